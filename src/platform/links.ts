import { Linking } from 'react-native';

/** Hands over the link that launched the app, then every later one. Settles when the launch has been asked about. */
export const watchLinks = async (open: (url: string) => void) => {
  Linking.addEventListener('url', ({ url }) => open(url));
  const launchUrl = await Linking.getInitialURL().catch(() => null);
  if (launchUrl) open(launchUrl);
};
