declare module '*.png' {
  import type { ImageSourcePropType } from 'react-native';

  const picture: ImageSourcePropType;
  export default picture;
}

declare module '*.ttf' {
  /** The number of an asset on the phones, its address in the browser. */
  const font: number | string;
  export default font;
}
