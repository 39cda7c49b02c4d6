/** Hands over what follows the "#" of the page's address, now and whenever it is changed, and clears it. */
export const watchPageAddress = (open: (place: string) => void) => {
  const read = () => {
    const place = location.hash.slice(1);
    if (!place) return;
    history.replaceState(null, '', location.pathname + location.search);
    open(place);
  };
  read();
  addEventListener('hashchange', read);
};
