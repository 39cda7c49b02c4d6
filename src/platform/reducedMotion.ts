/** Phones calm the movements of their windows by themselves. */
export const prefersReducedMotion = () => false;
