import { Linking } from 'react-native';

/** Opens an address outside the app. Answers whether anything on the device can. */
export const openAddress = async (url: string) => {
  const isSupported = await Linking.canOpenURL(url);
  if (isSupported) await Linking.openURL(url);
  return isSupported;
};
