// Each function adds one thing to the state, whole and linked to what it belongs to. Only what matters to the
// caller needs to be given; the rest gets the value that a new thing of this kind has.
export * from './people';
export * from './projects';
export * from './tasks';
