import type { Paso } from '../../proyeccion3d/marcas';
import { enPasos, pasoBonito, subeEscalon } from '../../proyeccion3d/marcas';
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
const HUECO = 12;
const SEPARA = { x: 56, y: 36 };
/** Fine lines that lie closer are a grey ground. */
const FINAS = 6.5;
const MAX_MARCAS = 600;
/** What a number of a logarithmic axis takes along it. */
const [ANCHO_LOG, ALTO_LOG] = [26, 16];

/** What the marks of a paint are; the grid, the axes and the rulers share them. */
export interface Escalas {
  x: MarcaEje[];
  y: MarcaEje[];
}

/** A hyphen is too short beside digits. */
const conMenos = (t: string): string => t.replaceAll('-', '−');

function lineales(a: number, b: number, aPx: (v: number) => number, { paso, sub }: Paso): MarcaEje[] {
  const entre = Math.abs(aPx(paso) - aPx(0));
  return enPasos(a, b, { paso, sub: entre / sub >= FINAS ? sub : 1 }, MAX_MARCAS, (v, mayor) => ({
    ...{ v, px: aPx(v), mayor },
    texto: mayor ? conMenos(numeroEje(v, paso)) : '',
  }));
}

/**
 * Decades with their nine parts; numbers at the decades and, when few are seen, at 2 and 5 too. `hueco`: what a number
 * takes along the axis; where decades stand closer, only some of them have theirs.
 */
function logaritmicas(a: number, b: number, aPx: (v: number) => number, hueco: number): MarcaEje[] {
  const marcas: MarcaEje[] = [];
  const desde = Math.floor(a);
  const hasta = Math.min(Math.ceil(b), desde + 60);
  const decada = Math.abs(aPx(1) - aPx(0));
  const cada = Math.max(1, Math.ceil(hueco / decada));
  const pocas = b - a <= 2.5 && 0.3 * decada >= hueco;
  const partes = decada >= 9 * FINAS ? 9 : 1;
  for (let k = desde; k <= hasta; k++) {
    for (let m = 1; m <= partes; m++) {
      const v = k + Math.log10(m);
      if (v < a - 1e-9 || v > b + 1e-9) continue;
      const escrito = m === 1 ? k % cada === 0 : pocas && (m === 2 || m === 5);
      marcas.push({ v, px: aPx(v), mayor: m === 1, texto: escrito ? conMenos(numeroLog(v)) : '' });
    }
  }
  return marcas;
}

/** Side by side, long numbers ask for a wider step. */
function queCaben(c: Cuadro, a: number, b: number, px: number): Paso {
  let paso = pasoBonito(b - a, px, SEPARA.x);
  const ancho = (v: number): number => c.mide(numeroEje(v, paso.paso), TAM);
  // Rounded to the step: what stands at the marks is shorter than the ends of the window.
  const enMarca = (v: number): number => Math.round(v / paso.paso) * paso.paso;
  while (Math.max(ancho(enMarca(a)), ancho(enMarca(b))) + HUECO > (paso.paso * px) / (b - a) && paso.paso < b - a) {
    paso = subeEscalon(paso.paso);
  }
  return paso;
}

export function escalas(c: Cuadro): Escalas {
  const { v, caja, op } = c;
  const pasoY = pasoBonito(v.y1 - v.y0, caja.y1 - caja.y0, SEPARA.y);
  const enY = (paso: Paso): MarcaEje[] =>
    op.logY ? logaritmicas(v.y0, v.y1, c.Y, ALTO_LOG) : lineales(v.y0, v.y1, c.Y, paso);
  if (op.logX) return { x: logaritmicas(v.x0, v.x1, c.X, ANCHO_LOG), y: enY(pasoY) };
  const pasoX = queCaben(c, v.x0, v.x1, caja.x1 - caja.x0);
  // With equal scales the grid is one of squares.
  return { x: lineales(v.x0, v.x1, c.X, pasoX), y: enY(op.iguales ? pasoX : pasoY) };
}
