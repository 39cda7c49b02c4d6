/** The least width and height of what a finger has to hit. */
export const TOUCH_SIZE = 44;
