import { acota } from '../../kits/comun';
/** A box on the screen, in window pixels. */
export interface Caja {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Hueco {
  /** The table, which the bar should not cover. */
  tabla: Caja;
  /** The text that holds it: better not covered either. */
  texto: Caja;
  /** Other bars near it. */
  otras: readonly Caja[];
  /** What else stands on the sheet there: a press on it has to reach it. */
  regiones: readonly Caja[];
  /** Left and right edge of the room beside panels. */
  libre: readonly [izquierda: number, derecha: number];
  /** Where the sheet begins below the ribbon and its ruler. */
  cima: number;
  alto: number;
}

/** Under the ribbon's tabs. */
const CIELO = 56;
const MARGEN = 8;
/** Room for the buttons that stand round a table. */
const DEBAJO = 62;
const ENCIMA = 52;

const tapa = (a: Caja, b: Caja): number =>
  Math.max(0, Math.min(a.right, b.right) - Math.max(a.left, b.left)) *
  Math.max(0, Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top));

/**
 * Where a bar of `w` by `h` stands: below its table or its text, above, right, left, or at an end of the window, whichever
 * covers least.
 */
export function sitioDeBarra(
  { tabla, texto, otras, regiones, libre: [izq, der], cima, alto }: Hueco,
  w: number,
  h: number,
): [number, number] {
  const x = acota(tabla.right - w, izq + MARGEN, der - w - MARGEN);
  const suelo = Math.max(CIELO, alto - h - MARGEN);
  const y = acota(tabla.top, CIELO, suelo);
  // a finger's buttons over the table, or below it, are taller than a mouse's
  const sobreTabla = otras.filter((o) => o.bottom <= tabla.top + MARGEN && o.bottom > tabla.top - 2 * ENCIMA);
  const techo = Math.min(tabla.top - ENCIMA, ...sobreTabla.map((o) => o.top - MARGEN));
  const bajoTabla = otras.filter((o) => o.top >= tabla.bottom && o.top < tabla.bottom + DEBAJO);
  const fondo = Math.max(tabla.bottom + DEBAJO, ...bajoTabla.map((o) => o.bottom + MARGEN));
  const sitios: [number, number][] = [
    [x, fondo],
    [x, Math.max(fondo, texto.bottom + MARGEN)],
    [x, techo - h],
    [tabla.right + 12, y],
    [tabla.left - w - 12, y],
    [x, cima + MARGEN],
    [x, suelo],
  ];
  const cabe = ([left, top]: [number, number]): boolean =>
    top >= CIELO && top + h <= alto - MARGEN && left >= izq + 4 && left + w <= der - 4;
  const coste = ([left, top]: [number, number]): number => {
    const caja = { left, top, right: left + w, bottom: top + h };
    return 10 * tapa(caja, tabla) + [texto, ...otras, ...regiones].reduce((suma, otra) => suma + tapa(caja, otra), 0);
  };
  const posibles = sitios.filter(cabe);
  if (posibles.length === 0) return [x, acota(tabla.bottom + DEBAJO, CIELO, suelo)];
  return posibles.reduce((a, b) => (coste(b) < coste(a) ? b : a));
}
