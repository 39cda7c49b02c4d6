import { useState } from 'react';
import { useModifier } from '@/data/manager/useModifiers';
import { uploadAvatar } from '@/data/store/accounts/pictures.records';
import { t } from '@/i18n';
import type { Sent } from '@/platform/fetchFile';
import type { FilePicker, PickedFile } from '@/platform/pickedFile';
import { useGlobalMessage } from '@/shell/globalMessage';
import { logError } from '@/shell/logError';
import { failureOf } from '@/shell/requests';
import { getEnvVariable } from '@/shell/settings';
import { type Saving, wasSaved } from '@/shell/wasSaved';

const NOTHING_SENT: Sent = { written: 0, total: 0 };

/** Sends a picture to the picture host, and hands its path to the owner, who says if it can't be saved. */
export const useAvatarUpload = (onUpload: (path: string) => Saving) => {
  // Without the global handling: what another host refuses says nothing about the session or the service.
  const { modify, modifying: isSending, abort: cancel } = useModifier(uploadAvatar);
  const globalMessage = useGlobalMessage();
  const [isUploading, setIsUploading] = useState(false);
  const [progress, setProgress] = useState(NOTHING_SENT);

  const send = async (file: PickedFile) => {
    setProgress(NOTHING_SENT);
    setIsUploading(true);
    const host = getEnvVariable('IMAGE_UPLOAD_URL');
    const preset = getEnvVariable('IMAGE_UPLOAD_PRESET');
    const { path } = await modify({ host, preset, file, onSent: setProgress });
    await wasSaved(onUpload(path));
  };

  const upload = async (getFile: FilePicker) => {
    try {
      const file = await getFile();
      if (file === 'denied') globalMessage.display({ message: t('userScreen.profile.photosAccessDenied') });
      else if (file !== 'cancelled') await send(file);
    } catch (error) {
      const failure = failureOf(error);
      if (failure === 'aborted' || failure === 'sessionEnded') return;
      logError(error);
      globalMessage.say(t('failures.notSaved'), { isFailure: true });
    } finally {
      setIsUploading(false);
    }
  };

  return { upload, cancel, isUploading, isSending, progress };
};
