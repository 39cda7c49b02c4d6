/** Whether the system can move what is drawn by itself, whatever the app is busy with. */
export const hasNativeDriver = true;
