/** Whether an address is one of this machine, where the local service stands in for outside services. */
export const isLoopback = (origin: string) =>
  /^http:\/\/(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/.test(origin);
