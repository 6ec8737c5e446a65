import { multiplos, pasoBonito } from '../../proyeccion3d/marcas';
import { numeroEje, numeroLog } from '../numeros';
import type { Cuadro } from './cuadro';

export interface MarcaEje {
  v: number;
  /** Its pixel on the axis. */
  px: number;
  mayor: boolean;
  texto: string;
}

/** The size of the numbers of axes. */
export const TAM = 10.5;
/** Between two numbers that stand side by side. */
const HUECO = 16;
const SEPARA = { x: 62, y: 40 };
const MAX_MARCAS = 600;
/** What the marks of a paint are; the grid, the axes and the rulers share them. */
export interface Escalas {
  x: MarcaEje[];
  y: MarcaEje[];
}

/** A hyphen is too short beside digits. */
const conMenos = (t: string): string => t.replaceAll('-', '−');

function lineales(a: number, b: number, px: number, separa: number, aPx: (v: number) => number): MarcaEje[] {
  const { paso, sub } = pasoBonito(b - a, px, separa);
  const [desde, hasta] = multiplos(a, b, paso / sub);
  return Array.from({ length: Math.max(0, Math.min(MAX_MARCAS, hasta - desde + 1)) }, (_, i) => {
    const v = ((desde + i) * paso) / sub || 0;
    const mayor = (desde + i) % sub === 0;
    return { v, px: aPx(v), mayor, texto: mayor ? conMenos(numeroEje(v, paso)) : '' };
  });
}

/** Decades with their nine parts; numbers at the decades and, when few are seen, at 2 and 5 too. */
function logaritmicas(a: number, b: number, aPx: (v: number) => number): MarcaEje[] {
  const marcas: MarcaEje[] = [];
  const desde = Math.floor(a);
  const hasta = Math.min(Math.ceil(b), desde + 60);
  const pocas = b - a <= 2.5;
  for (let k = desde; k <= hasta; k++) {
    for (let m = 1; m <= 9; m++) {
      const v = k + Math.log10(m);
      if (v < a - 1e-9 || v > b + 1e-9) continue;
      const escrito = m === 1 || (pocas && (m === 2 || m === 5));
      marcas.push({ v, px: aPx(v), mayor: m === 1, texto: escrito ? conMenos(numeroLog(v)) : '' });
    }
  }
  return marcas;
}

export function escalas(c: Cuadro): Escalas {
  const { v, caja, op } = c;
  const ancho = caja.x1 - caja.x0;
  const y = lineales(v.y0, v.y1, caja.y1 - caja.y0, SEPARA.y, c.Y);
  if (op.logX) return { x: logaritmicas(v.x0, v.x1, c.X), y };
  const x = lineales(v.x0, v.x1, ancho, SEPARA.x, c.X);
  const masAncho = Math.max(
    0,
    ...[x.find((m) => m.texto), x.findLast((m) => m.texto)].map((m) => c.mide(m?.texto ?? '', TAM)),
  );
  // Long numbers ask for a wider step, or they would run into each other.
  return { x: masAncho + HUECO > SEPARA.x ? lineales(v.x0, v.x1, ancho, masAncho + HUECO, c.X) : x, y };
}
