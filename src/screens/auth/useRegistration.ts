import { useState } from 'react';
import type { Registration } from '@/data/api/authentication';
import { register } from '@/data/store/accounts/session.records';
import { logError } from '@/shell/logError';
import { takeRefusal, useModifiers } from '@/shell/requests';
import { validateEmailRegexp, validatePasswordRegexp } from '@/ui/forms/validation';
import { useExclusiveDomainNotice } from './useExclusiveDomainNotice';

type Fields = Omit<Registration, 'tosAccept'>;

/** Makes an account. Whoever has succeeded is led away from the screen, which goes on loading until then. */
export const useRegistration = () => {
  const { modify } = useModifiers([register]);
  const isSentElsewhere = useExclusiveDomainNotice('registerScreen.specialEmailRegisterError');
  const [step, setStep] = useState<'form' | 'processing' | 'alreadyUsed'>('form');
  const [registerError, setRegisterError] = useState('');

  const handleRegister = async (fields: Fields) => {
    // The fields say it themselves.
    if (!validateEmailRegexp(fields.email) || !validatePasswordRegexp(fields.password1)) return;
    if (isSentElsewhere(fields.email)) return;
    setRegisterError('');
    setStep('processing');
    try {
      await modify('register', { ...fields, tosAccept: true });
    } catch (error) {
      setStep(takeRefusal(error, 'taken') ? 'alreadyUsed' : 'form');
      if (takeRefusal(error, 'invalid')) setRegisterError(error.message);
      else logError(error);
    }
  };

  return { step, registerError, handleRegister, resetRegisterError: () => setRegisterError('') };
};
