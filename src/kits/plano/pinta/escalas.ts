import type { Paso } from '../../proyeccion3d/marcas';
import { bajaEscalon, enPasos, pasoBonito, subeEscalon } from '../../proyeccion3d/marcas';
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

/** The order in which parts of a decade get a number of their own when the decades alone are too few to read a scale. */
const REDONDAS = [1, 5, 2, 3, 4, 6, 7, 8, 9];

/** Writes numbers at the roundest of these marks until there are two. */
function completaDos(marcas: readonly (MarcaEje & { m: number })[], hueco: number): void {
  const escritas = marcas.filter(({ texto }) => texto);
  for (const parte of REDONDAS) {
    for (const marca of marcas) {
      if (escritas.length >= 2) return;
      if (marca.m !== parte || escritas.some(({ px }) => Math.abs(px - marca.px) < hueco)) continue;
      marca.texto = conMenos(numeroLog(marca.v));
      escritas.push(marca);
    }
  }
}

/** Inside a part of a decade the numbers go in even steps, as close as it takes to see two of them. */
function entreDecadas(a: number, b: number, aPx: (v: number) => number, hueco: number): MarcaEje[] {
  const [desde, hasta] = [10 ** a, 10 ** b];
  if (!(hasta > desde) || !Number.isFinite(hasta)) return [];
  let { paso } = pasoBonito(hasta - desde, Math.abs(aPx(b) - aPx(a)), 2 * hueco);
  while (Math.floor(hasta / paso) - Math.ceil(desde / paso) < 1) ({ paso } = bajaEscalon(paso));
  const cifras = Math.min(15, Math.ceil(Math.log10(hasta / paso)) + 1);
  return enPasos(desde, hasta, { paso, sub: 1 }, MAX_MARCAS, (valor) => {
    const v = Math.log10(valor);
    return { v, px: aPx(v), mayor: true, texto: numeroLog(v, cifras) };
  });
}

/**
 * Decades with their nine parts; numbers at the decades and, when few are seen, at 2 and 5 too. `hueco`: what a number
 * takes along the axis; where decades stand closer, only some of them have theirs. Two at least: one tells no scale.
 */
function logaritmicas(a: number, b: number, aPx: (v: number) => number, hueco: number): MarcaEje[] {
  const marcas: (MarcaEje & { m: number })[] = [];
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
      marcas.push({ v, m, px: aPx(v), mayor: m === 1, texto: escrito ? conMenos(numeroLog(v)) : '' });
    }
  }
  completaDos(marcas, hueco);
  return marcas.filter(({ texto }) => texto).length < 2 ? entreDecadas(a, b, aPx, hueco) : marcas;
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
  if (op.logX) {
    const ancho = Math.max(ANCHO_LOG, ...[v.x0, v.x1].map((x) => c.mide(numeroLog(Math.round(x)), TAM) + 8));
    return { x: logaritmicas(v.x0, v.x1, c.X, ancho), y: enY(pasoY) };
  }
  const pasoX = queCaben(c, v.x0, v.x1, caja.x1 - caja.x0);
  // With equal scales the grid is one of squares.
  return { x: lineales(v.x0, v.x1, c.X, pasoX), y: enY(op.iguales ? pasoX : pasoY) };
}
