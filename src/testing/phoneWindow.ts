/** Gives the page the size of a phone. The client measures it once, so this is what such a test imports first. */
Object.defineProperties(document.documentElement, {
  clientWidth: { value: 390 },
  clientHeight: { value: 844 },
});
