/** A browser blocks a window that opens after an answer and not at a press, so the page itself goes there. */
export const leaveFor = async (url: string) => {
  location.assign(url);
  return true;
};
