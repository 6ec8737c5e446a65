export interface Tamano {
  w: number;
  h: number;
}

/** The window without what a keyboard covers, the system's or the program's own. */
export function ventanaLibre(): Tamano {
  const propio = document.querySelector('.torv-kbd.es-pie')?.getBoundingClientRect().top;
  return { w: innerWidth, h: Math.min(visualViewport?.height ?? innerHeight, propio || innerHeight) };
}

interface Caja {
  left: number;
  top: number;
  bottom: number;
}

/**
 * Where a floating box goes: under another one, above it where there is no room, never out of the window.
 * `hueco` stands between the two, `margen` between the box and the window's edges.
 */
export function junto(
  caja: Caja,
  { w, h }: Tamano,
  ventana: Tamano,
  { hueco = 6, margen = 8 } = {},
): { left: number; top: number } {
  const debajo = caja.bottom + hueco;
  const top = debajo + h > ventana.h - margen ? Math.max(margen, caja.top - h - hueco) : debajo;
  const left = Math.max(margen, Math.min(caja.left, ventana.w - w - margen));
  return { left: Math.round(left), top: Math.round(top) };
}
