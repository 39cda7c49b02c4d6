import { getDocumentAsync } from 'expo-document-picker';
import {
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';
import { type FilePicker, UNKNOWN_TYPE } from './pickedFile';

const photoOptions: ImagePickerOptions = {
  mediaTypes: ['images'],
  // JPEG in place of Apple's own format, which not everybody can open.
  preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

const toPhoto = ({ assets }: ImagePickerResult) => {
  if (!assets?.[0]) return 'cancelled';
  const { uri, fileName, fileSize: size, mimeType: type = UNKNOWN_TYPE } = assets[0];
  return { uri, name: fileName || uri.slice(uri.lastIndexOf('/') + 1), size, type };
};

export const takePhoto: FilePicker = async () => {
  const { granted } = await requestCameraPermissionsAsync();
  return granted ? toPhoto(await launchCameraAsync(photoOptions)) : 'denied';
};

/** The system's own picker hands over one photo without any permission, unless the phone is locked down. */
export const pickPhoto: FilePicker = async () => {
  try {
    return toPhoto(await launchImageLibraryAsync(photoOptions));
  } catch (error) {
    if (/PERMISSION/.test(String((error as { code?: unknown }).code))) return 'denied';
    throw error;
  }
};

export const pickDocument: FilePicker = async () => {
  const { assets } = await getDocumentAsync();
  if (!assets?.[0]) return 'cancelled';
  const { uri, name, size, mimeType: type = UNKNOWN_TYPE } = assets[0];
  return { uri, name, size, type };
};
