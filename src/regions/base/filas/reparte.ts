import type { Punto } from '../../../core/servicios';

export interface Medida {
  w: number;
  h: number;
  /** A heading: it stays on the page of what follows. */
  titulo?: boolean;
}

/** The pages that lines must not straddle. */
export interface Paginas {
  /** Height of one; 0 on a sheet without pages. */
  alto: number;
  /** They have headers and footers. */
  bandas: boolean;
}

/** Between the pieces of a line, between lines, and what a row leaves besides. */
const HUECO = 28;
const LINEA = 10;
const FILA = 2;
/** Between a row and what follows it. */
export const TRAS_FILA = LINEA + FILA;
/** A page lower than this, or a line that nearly fills one, is not respected. */
const PAGINA_MINIMA = 200;
const CASI_PAGINA = 120;
/** What stays free above and below a page break. */
const MARGENES = { sin: [24, 34], con: [90, 96] } as const;

/** Where a line goes that would begin at a height: there, or on the next page. */
export function trasSalto(y: number, h: number, { alto, bandas }: Paginas): number {
  if (alto <= PAGINA_MINIMA || h >= alto - CASI_PAGINA) return y;
  const [antes, despues] = bandas ? MARGENES.con : MARGENES.sin;
  const corte = (Math.floor(y / alto) + 1) * alto;
  return y + h > corte - antes ? corte + despues : y;
}

/** A row's pieces in lines that are no wider than they may. */
function enLineas<T extends Medida>(fila: readonly T[], ancho: number): T[][] {
  const lineas: T[][] = [];
  let usado = Number.POSITIVE_INFINITY;
  for (const pieza of fila) {
    if (usado + pieza.w > ancho) {
      lineas.push([]);
      usado = 0;
    }
    lineas.at(-1)!.push(pieza);
    usado += pieza.w + HUECO;
  }
  return lineas;
}

const altoDe = (linea: readonly Medida[]): number => Math.max(...linea.map((m) => m.h));

/** The place of every piece, row by row, and where the next thing below may begin. */
export function reparte(
  filas: readonly (readonly Medida[])[],
  { x, y, ancho, paginas }: Punto & { ancho: number; paginas: Paginas },
): { sitios: Punto[]; fin: number } {
  const sitios: Punto[] = [];
  let fin = y;
  const lineas = filas.map((fila) => enLineas(fila, ancho));
  for (const [i, fila] of lineas.entries()) {
    for (const linea of fila) {
      const alto = altoDe(linea);
      const sigue = linea.some((m) => m.titulo) ? lineas[i + 1]?.[0] : undefined;
      const arriba = trasSalto(fin, sigue ? alto + LINEA + FILA + altoDe(sigue) : alto, paginas);
      let izquierda = x;
      for (const { w } of linea) {
        sitios.push({ x: izquierda, y: arriba });
        izquierda += w + HUECO;
      }
      fin = arriba + alto + LINEA;
    }
    fin += FILA;
  }
  return { sitios, fin };
}
