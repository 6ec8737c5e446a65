/** A millimetre of the page in paper pixels: printed, a grid is to scale. */
export const MM = 96 / 25.4;
