import { Linking } from 'react-native';

/** Hands over the link that has launched the app. On Android that is the present activity, not the process. */
export const takeLaunchLink = async (open: (url: string) => void) => {
  const url = await Linking.getInitialURL().catch(() => null);
  if (url) open(url);
};

/** Hands over every link that comes later. */
export const watchLinks = (open: (url: string) => void) =>
  void Linking.addEventListener('url', ({ url }) => open(url));
