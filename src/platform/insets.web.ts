export const topInset = 0;
export const bottomInset = 0;
