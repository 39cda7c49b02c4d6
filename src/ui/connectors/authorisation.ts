import { storageKeys } from '@/data/manager/LocalClient';

/** Under it the device keeps the id of the project that is exported as soon as this connector is authorised. */
export const pendingExportKey = (connectorName: string) =>
  `${storageKeys.EXPORTED_PROJECT_ID}-${connectorName}`;

/** Any other address could start another app. The service itself may run without https, on the developer's machine. */
export const isSafePage = (url: string, apiOrigin: string) =>
  /^https:\/\//i.test(url) || url.startsWith(`${apiOrigin.replace(/\/$/, '')}/`);
