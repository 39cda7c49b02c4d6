export * from './colorMaths';
export * from './defaultColor';
export * from './fonts';
export * from './itemColors';
export * from './layoutSizes';
export * from './scaling';
export * from './shadows';
export * from './themeColors';
