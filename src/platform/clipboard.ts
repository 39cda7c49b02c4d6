/** Its code is loaded when somebody first copies. */
export const copyText = async (text: string) => {
  const { setStringAsync } = await import('expo-clipboard');
  await setStringAsync(text);
};
