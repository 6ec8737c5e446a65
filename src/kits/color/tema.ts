/** A letter colour that somebody chose, as light as the dark theme needs it where that one shows. Nothing of it is saved. */
export const tintaEnTema = (color: string): string => `light-dark(${color}, oklch(from ${color} max(l, 0.74) c h))`;
