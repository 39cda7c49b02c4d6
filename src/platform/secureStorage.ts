import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';
import type { TextStorage } from './storage';

/** The storage for credentials, which the device encrypts. */
export const secureStorage: TextStorage = {
  getItem: (key) => getItemAsync(key),
  setItem: (key, text) => setItemAsync(key, text),
  removeItem: (key) => deleteItemAsync(key),
};
