// Browsers have no store of their own for credentials.
export { storage as secureStorage } from './storage';
