export const bottomInset = 0;
