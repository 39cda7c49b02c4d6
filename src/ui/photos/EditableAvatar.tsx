import { useRef, useState } from 'react';
import { t } from '@/i18n';
import { photoLibrary } from '@/platform/photoLibrary';
import type { Photo } from '@/platform/photos';
import { pickPhoto } from '@/platform/pickers';
import type { Saving } from '@/shell/wasSaved';
import { AvatarBadge, type AvatarBadgeProps } from '../avatars/AvatarBadge';
import { Touchable } from '../basics/Touchable';
import { PhotoPickerModal } from './PhotoPickerModal';
import { UploadProgressModal } from './UploadProgressModal';
import { useAvatarUpload } from './useAvatarUpload';

interface EditableAvatarProps extends Pick<AvatarBadgeProps, 'member' | 'dimension' | 'borderColor'> {
  /** Saves the path of the stored picture. Without it the badge is a picture only. */
  onUpload: ((path: string) => Saving) | undefined;
}

/** A badge whose picture a press replaces by a photo. */
export const EditableAvatar = ({ onUpload, ...badge }: EditableAvatarProps) => {
  const { upload, cancel, isUploading, isSending, progress } = useAvatarUpload((path) => onUpload?.(path));
  const [displayPhotoPicker, setDisplayPhotoPicker] = useState(false);
  const chosen = useRef<Photo>(undefined);
  if (!onUpload) return <AvatarBadge {...badge} />;

  const library = photoLibrary;
  const title = t('avatarBadge.photoPickerTitle');
  return (
    <>
      <Touchable
        isPicture
        aria-label={title}
        onPress={() => (library ? setDisplayPhotoPicker(true) : upload(pickPhoto))}
      >
        <AvatarBadge {...badge} hasEditMark />
      </Touchable>
      {library && (
        <PhotoPickerModal
          title={title}
          library={library}
          isVisible={displayPhotoPicker}
          setIsVisible={setDisplayPhotoPicker}
          onSelectImage={(photo) => {
            chosen.current = photo;
            setDisplayPhotoPicker(false);
          }}
          onClosed={() => {
            const photo = chosen.current;
            chosen.current = undefined;
            if (photo) upload(() => library.toFile(photo));
          }}
        />
      )}
      <UploadProgressModal
        isVisible={isUploading}
        progress={progress}
        canCancel={isSending}
        onCancel={cancel}
      />
    </>
  );
};
