import { diaDe } from '../../../math/hojacalc/libro/fechas';
import { colNum } from '../../../math/hojacalc/libro/notacion';
import type { CeldaCal, HojaCal, Rectangulo } from '../../../math/hojacalc/libro/tipos';
import { copiaMovida } from './rellena';

/** The block of data around a cell, up to the first empty row and column on each side. */
export function regionActual({ celdas, nfil, ncol }: HojaCal, r: number, c: number): Rectangulo {
  const R = { r0: r, r1: r, c0: c, c1: c };
  const hay = (r0: number, r1: number, c0: number, c1: number): boolean => {
    for (let i = Math.max(0, r0); i <= r1; i++) {
      for (let j = Math.max(0, c0); j <= c1; j++) if (celdas[i]?.[j]) return true;
    }
    return false;
  };
  for (let crece = true; crece; ) {
    crece = false;
    if (R.r0 > 0 && hay(R.r0 - 1, R.r0 - 1, R.c0 - 1, R.c1 + 1)) [R.r0, crece] = [R.r0 - 1, true];
    if (R.r1 + 1 < nfil && hay(R.r1 + 1, R.r1 + 1, R.c0 - 1, R.c1 + 1)) [R.r1, crece] = [R.r1 + 1, true];
    if (R.c0 > 0 && hay(R.r0 - 1, R.r1 + 1, R.c0 - 1, R.c0 - 1)) [R.c0, crece] = [R.c0 - 1, true];
    if (R.c1 + 1 < ncol && hay(R.r0 - 1, R.r1 + 1, R.c1 + 1, R.c1 + 1)) [R.c1, crece] = [R.c1 + 1, true];
  }
  return R;
}

/** The first row of a block holds only texts and the second one something else. */
export function pareceEncabezado({ celdas }: HojaCal, { r0, r1, c0, c1 }: Rectangulo): boolean {
  if (r0 === r1) return false;
  let datos = false;
  for (let c = c0; c <= c1; c++) {
    const [titulo, dato] = [celdas[r0]?.[c], celdas[r0 + 1]?.[c]];
    if (titulo && titulo[0] !== 's') return false;
    datos ||= !!dato && dato[0] !== 's';
  }
  return datos;
}

/** A range of the same sheet. */
const TRAMO = /(?<![!$A-Z])\$?([A-Z]{1,3})\$?(\d+):\$?([A-Z]{1,3})\$?(\d+)/g;

/** How many rows at the end of a block sum up those above them: a total, a mean. */
export function filasDeResumen({ celdas }: HojaCal, { r0, r1, c0, c1 }: Rectangulo): number {
  // a table beside the block is looked up in, not summed up
  const suyo = (de: string, a: string): boolean => colNum(de) <= c1 && colNum(a) >= c0;
  const resume = (r: number): boolean =>
    (celdas[r]?.slice(c0, c1 + 1) ?? []).some((celda) =>
      // two rows at least, and not its own: that would be a running sum
      [...(celda?.[3] ?? '').matchAll(TRAMO)].some(
        ([, ca = '', de, cb = '', a]) => suyo(ca, cb) && Number(a) > Number(de) && Number(a) <= r,
      ),
    );
  let n = 0;
  while (r1 - n > r0 && resume(r1 - n)) n++;
  // where most rows look back, none of them stands apart
  return n > 0 && n < (r1 - r0) / 2 ? n : 0;
}

const CLASES = ['n', 's', 'b', 'e'];

/** A day as its number, like those that formulas give. */
function clave(celda: CeldaCal | null): CeldaCal | null {
  const dia = celda?.[0] === 'd' ? diaDe(String(celda[1])) : Number.NaN;
  return Number.isNaN(dia) ? celda : ['n', dia];
}

const clase = ([t]: CeldaCal): number => (CLASES.indexOf(t) + 5) % 5;
const vacia = (celda: CeldaCal | null): boolean => !celda || celda[0] === 'f';

// Case and accents do not part words, and item2 comes before item10.
const alfabeto = new Intl.Collator('es', { sensitivity: 'base', numeric: true });

function compara(a: CeldaCal, b: CeldaCal): number {
  if (clase(a) !== clase(b)) return clase(a) - clase(b);
  if (a[0] === 's') return alfabeto.compare(String(a[1]), String(b[1]));
  return a[0] === 'n' || a[0] === 'b' ? Number(a[1]) - Number(b[1]) : 0;
}

/** The rows of a block in the order of one of its columns, and where each one was. Empty keys go last. */
export function ordena(
  { celdas }: HojaCal,
  { r0, r1, c0, c1 }: Rectangulo,
  col: number,
  asc: boolean,
): { filas: (CeldaCal | null)[][]; origen: number[] } {
  const claves = celdas.slice(r0, r1 + 1).map((fila) => clave(fila[col] ?? null));
  const origen = Array.from({ length: r1 - r0 + 1 }, (_, i) => r0 + i).sort((p, q) => {
    const [a, b] = [claves[p - r0] ?? null, claves[q - r0] ?? null];
    if (vacia(a) || vacia(b)) return Number(vacia(a)) - Number(vacia(b));
    return asc ? compara(a!, b!) : compara(b!, a!);
  });
  const filas = origen.map((de, i) =>
    Array.from({ length: c1 - c0 + 1 }, (_, j) => {
      const celda = celdas[de]?.[c0 + j] ?? null;
      return celda && de !== r0 + i ? copiaMovida(celda, r0 + i - de, 0) : celda;
    }),
  );
  return { filas, origen };
}
