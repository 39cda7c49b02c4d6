/** A piece of an address as it was meant; as it stands where it isn't properly encoded. */
export const decoded = (text: string) => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};
