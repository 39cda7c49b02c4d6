import { useState } from 'react';
import { type TextKey, t } from '@/i18n';
import { logError } from '@/shell/logError';
import { takeRefusal } from '@/shell/requests';

/** The text that takes the place of a form once the service has answered: that it is done, or why it won't be. */
export const useResultText = (successKey: TextKey) => {
  const [result, setResult] = useState<{ refusal?: string }>();
  const showResultOf = async (request: Promise<unknown>) => {
    try {
      await request;
      setResult({});
    } catch (error) {
      if (takeRefusal(error, 'invalid')) setResult({ refusal: error.message });
      else logError(error);
    }
  };
  return { resultText: result && (result.refusal ?? t(successKey)), showResultOf };
};
