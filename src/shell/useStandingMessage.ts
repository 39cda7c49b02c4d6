import { useEffect, useState } from 'react';
import { useGlobalMessage } from './globalMessage';

/** Shows a message until the user closes it, and is true once they have. Only a failure outlives the screen. */
export const useStandingMessage = (message: string | undefined, wasClosedBefore: boolean) => {
  const globalMessage = useGlobalMessage();
  const [isClosed, setIsClosed] = useState(wasClosedBefore);

  useEffect(() => {
    let isLeft = false;
    const onClose = () => !isLeft && setIsClosed(true);
    if (message && !isClosed) globalMessage.display({ message, isStanding: true, onClose });
    return () => {
      isLeft = true;
      globalMessage.closeUnlessFailure();
    };
  }, [message, isClosed, globalMessage]);
  return isClosed;
};
