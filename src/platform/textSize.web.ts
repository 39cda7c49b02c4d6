const USUAL_SIZE = 16;
const rootSize =
  globalThis.document && Number.parseFloat(getComputedStyle(document.documentElement).fontSize);

export const wantedTextScale = rootSize ? rootSize / USUAL_SIZE : 1;

/** Browsers leave sizes in points as they are. */
export const systemScalesTexts: boolean = false;
