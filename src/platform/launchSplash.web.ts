/** Browsers show the page as it is. */
export const launchSplash = { keep: () => {}, hide: () => {} };
