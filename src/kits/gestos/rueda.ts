/** A notch of a mouse wheel; a touchpad sends many small steps instead. */
export const MUESCA = 40;
