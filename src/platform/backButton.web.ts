/** Browsers have no such button: their own leaves the page. */
export const onBackPress = (_listener: () => boolean) => () => {};
