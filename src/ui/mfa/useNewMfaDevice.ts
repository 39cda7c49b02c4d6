import { useState } from 'react';
import type { NewMfaDevice } from '@/data/model/server';
import { createMfaDevice, verifyMfaDevice } from '@/data/store/accounts/mfaDevices.records';
import { logError } from '@/shell/logError';
import { takeRefusal, useApiData } from '@/shell/requests';

export const CODE_LENGTH = 6;

/** A text that is typed and confirmed. */
export interface MfaStep {
  text: string;
  change: (text: string) => void;
  canConfirm: boolean;
  isRunning: boolean;
  /** Does nothing unless it can. */
  confirm: () => void;
}

const secretOf = (uri = '') => new URLSearchParams(uri.split('?')[1]).get('secret');

/** The steps to a second factor: the device is named, gets a secret, and proves it with a first code. */
export const useNewMfaDevice = (onVerified?: () => void) => {
  const { modify, modifying, isConnected } = useApiData({ modifiers: [createMfaDevice, verifyMfaDevice] });
  const [name, setName] = useState('');
  const [device, setDevice] = useState<NewMfaDevice>();
  const [code, setCode] = useState('');
  const [isCodeWrong, setIsCodeWrong] = useState(false);

  const { createMfaDevice: isCreating, verifyMfaDevice: isVerifying } = modifying;
  const canCreate = isConnected && !device && !isCreating && name !== '';
  const canVerify = isConnected && !!device?.id && !isVerifying && code.length === CODE_LENGTH;

  const create = () => {
    if (canCreate) modify('createMfaDevice', { name }).then(({ result }) => setDevice(result), logError);
  };
  const verify = async () => {
    if (!canVerify) return;
    setIsCodeWrong(false);
    try {
      await modify('verifyMfaDevice', { mfaDeviceId: device.id, otpToken: code });
      onVerified?.();
    } catch (error) {
      const isAboutCode = error instanceof Error && error.message.includes('OTP_TOKEN_NOT_VERIFIED');
      if (isAboutCode && takeRefusal(error, 'unauthorized')) setIsCodeWrong(true);
      else logError(error);
    }
  };
  const changeCode = (text: string) => {
    setCode(text);
    setIsCodeWrong(false);
  };

  return {
    naming: { text: name, change: setName, canConfirm: canCreate, isRunning: isCreating, confirm: create },
    proving: {
      text: code,
      change: changeCode,
      canConfirm: canVerify,
      isRunning: isVerifying,
      confirm: verify,
    },
    device,
    secret: secretOf(device?.uri),
    isCodeWrong,
  };
};
