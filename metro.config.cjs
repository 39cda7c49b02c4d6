const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

config.transformer.getTransformOptions = async (_entries, { dev, platform }) => {
  // Without it the app would talk to the phone that it runs on. Browsers have the page's own address.
  if (!dev && platform !== 'web' && !process.env.EXPO_PUBLIC_API_URL) {
    throw new Error('A build for the stores needs the address of the service in EXPO_PUBLIC_API_URL.');
  }
  // Modules run when they are first used, so that the start runs no more than the first screen needs.
  return { transform: { experimentalImportSupport: true, inlineRequires: true } };
};

module.exports = config;
