import { Alert } from 'react-native';

/** The system's own dialog, for developers: users get the messages and windows of the app. */
export const showAlert = (message: string) => Alert.alert(message);
