import { useState } from 'react';
import { logError } from '@/shell/logError';

/**
 * What the user has changed shows at once. It is held until the service has answered: the stored value then has
 * changed as well, or the change was refused.
 */
export const useHeldValue = <Value>(stored: Value) => {
  const [held, setHeld] = useState<{ value: Value }>();
  const hold = async (value: Value, answer: Promise<unknown>) => {
    setHeld({ value });
    await answer.catch(logError);
    setHeld(undefined);
  };
  return { value: held ? held.value : stored, isHeld: !!held, hold };
};
