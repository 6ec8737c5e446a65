/** Fingers are what this device has first: a field that takes the focus there brings up a keyboard over half the page. */
export const conDedo = (): boolean => matchMedia('(pointer: coarse)').matches;
