export const bottomInset = 0;
export const statusBarInset = 0;
