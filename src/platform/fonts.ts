import { loadAsync } from 'expo-font';

/** Makes the fonts known by their families, and settles when the first ones can be drawn. */
export const provideFonts = async (files: Record<string, string | number>, first: string[]) => {
  await Promise.all(first.map((family) => loadAsync(family, files[family])));
  // At once, since a phone doesn't draw a text again when its font arrives. One that fails is drawn in the system's.
  loadAsync(files).catch(() => undefined);
};
