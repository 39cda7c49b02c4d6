import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts under keys, kept on the device between runs. */
export interface TextStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string, onWritten?: (error?: Error | null) => void): Promise<void>;
  removeItem(key: string): Promise<void>;
}

export interface SettingsStorage extends TextStorage {
  clear(): Promise<void>;
}

export const storage: SettingsStorage = AsyncStorage;
