import { coma } from '../../core/comun/texto';
import type { Caja, Lienzo } from '../tipos';
import { F } from './escenario';
import { anchoDe, type Letra } from './letras';
import { C } from './paletas';
import { brilla, con } from './pincel';
import { txt } from './texto';
import { clamp, suave } from './tiempo';
import type { CajasFormula, Pieza } from './tipos';

/** A piece with its size: `pinta` takes its left end and its baseline. */
export interface PiezaMedida {
  w: number;
  asc: number;
  desc: number;
  pinta(x: number, y: number, color: string): void;
}

export interface ListaMedida extends PiezaMedida {
  ms: PiezaMedida[];
  /** Where each begins. */
  xs: number[];
}

/** Room on both sides of a sign, in sizes of the letters. */
const AIRE: Readonly<Record<string, number>> = {
  '=': 0.28,
  ':=': 0.28,
  '→': 0.3,
  '≈': 0.28,
  '≤': 0.28,
  '≥': 0.28,
  '<': 0.28,
  '>': 0.28,
  '·': 0.14,
  '/': 0.06,
  '^': 0.04,
  ',': 0,
  ';': 0,
  '.': 0,
  ':': 0.1,
  '!': 0.02,
  "'": 0,
  '▫': 0.04,
  '%': 0.08,
  '∫': 0.1,
  '∞': 0.04,
  '∂': 0.02,
  '∇': 0.04,
};

const ASC = 0.72;
const DESC = 0.24;

const capital = (s: string): boolean => s === s.toUpperCase() && s !== s.toLowerCase();

export function medidaLista(c: Lienzo, piezas: readonly Pieza[], tam: number): ListaMedida {
  const ms = piezas.map((pieza) => medidaPieza(c, pieza, tam));
  let w = 0;
  const xs = ms.map((m) => {
    const x = w;
    w += m.w;
    return x;
  });
  return {
    w,
    xs,
    ms,
    asc: Math.max(ASC * tam, ...ms.map(({ asc }) => asc)),
    desc: Math.max(DESC * tam, ...ms.map(({ desc }) => desc)),
    pinta: (x, y, color) => {
      for (const [i, m] of ms.entries()) m.pinta(x + xs[i]!, y, color);
    },
  };
}

/** The equals sign of small letters: drawn by the typeface its bars would melt into one. */
function igual(c: Lienzo, x: number, y: number, w: number, tam: number, color: string): void {
  const grueso = Math.max(1.1, 0.07 * tam);
  const medio = Math.max(3.2, 0.24 * tam) / 2;
  c.fillStyle = color;
  for (const dy of [-medio, medio]) c.fillRect(x, y - 0.25 * tam + dy - grueso / 2, w, grueso);
}

export function medidaPieza(c: Lienzo, pieza: Pieza, tam: number): PiezaMedida {
  const asc = ASC * tam;
  const desc = DESC * tam;
  const simple = (s: string, font: string, antes: number, despues: number): PiezaMedida => {
    const l: Letra = { size: tam, w: 400, font };
    return {
      w: (antes + despues) * tam + anchoDe(c, s, l),
      asc,
      desc,
      pinta: (x, y, color) => txt(c, s, x + antes * tam, y, { ...l, base: 'alphabetic', color }),
    };
  };

  if ('v' in pieza) return simple(pieza.v, F.math, 0, 0.04);
  if ('vec' in pieza) return vectorial(c, simple(pieza.vec, F.math, 0, 0.04), tam);
  if ('griega' in pieza) return simple(pieza.griega, capital(pieza.griega) ? F.main : F.math, 0, 0.03);
  if ('n' in pieza) return simple(String(pieza.n), F.main, 0, 0);
  if ('t' in pieza) return simple(pieza.t, F.main, 0, 0);
  if ('f' in pieza) return simple(pieza.f, F.main, 0.06, 0.12);
  if ('p' in pieza) return simple(pieza.p, F.main, 0, 0);
  if ('u' in pieza) return simple(pieza.u, F.main, 0.2, 0);
  // the typeface's prime is as tall as a letter: it stands raised
  if ('op' in pieza && pieza.op === '′') return medidaPieza(c, { sup: [{ t: '′' }] }, tam);
  if ('op' in pieza) {
    const op = pieza.op === '-' ? '−' : pieza.op;
    const e = AIRE[op] ?? 0.22;
    const signo = simple(op, F.main, e, op === ',' || op === ';' ? 0.25 : e);
    if (op !== '=' || tam >= 24) return signo;
    const w = signo.w - 2 * e * tam;
    return { ...signo, pinta: (x, y, color) => igual(c, x + e * tam, y, w, tam, color) };
  }
  if ('sup' in pieza || 'sub' in pieza) {
    const alto = 'sup' in pieza;
    const lista = medidaLista(c, alto ? pieza.sup : pieza.sub, 0.7 * tam);
    return {
      w: lista.w + 0.04 * tam,
      asc: alto ? Math.max(asc, 0.42 * tam + lista.asc) : asc,
      desc: alto ? desc : Math.max(desc, 0.22 * tam + lista.desc),
      pinta: (x, y, color) => lista.pinta(x + 0.02 * tam, y + (alto ? -0.42 : 0.22) * tam, color),
    };
  }
  if ('frac' in pieza) return fraccion(c, pieza.frac, tam);
  if ('raiz' in pieza) return raiz(c, pieza.raiz, tam);
  return { w: 0, asc, desc, pinta: () => {} };
}

/** A letter with its arrow. */
function vectorial(c: Lienzo, letra: PiezaMedida, tam: number): PiezaMedida {
  return {
    ...letra,
    asc: letra.asc + 0.32 * tam,
    pinta: (x, y, color) => {
      letra.pinta(x, y, color);
      const yy = y - 0.84 * tam;
      const fin = x + letra.w;
      con(c, 1, () => {
        c.strokeStyle = color;
        c.fillStyle = color;
        c.lineWidth = Math.max(1.2, tam / 18);
        c.beginPath();
        c.moveTo(x + 0.1 * tam, yy);
        c.lineTo(fin + 0.02 * tam, yy);
        c.stroke();
        c.beginPath();
        c.moveTo(fin + 0.04 * tam, yy);
        c.lineTo(fin - 0.14 * tam, yy - 0.09 * tam);
        c.lineTo(fin - 0.14 * tam, yy + 0.09 * tam);
        c.fill();
      });
    },
  };
}

function fraccion(c: Lienzo, [arriba, abajo]: readonly [readonly Pieza[], readonly Pieza[]], tam: number): PiezaMedida {
  const N = medidaLista(c, arriba, 0.82 * tam);
  const D = medidaLista(c, abajo, 0.82 * tam);
  const w = Math.max(N.w, D.w) + 0.3 * tam;
  const eje = 0.26 * tam;
  const g = 0.14 * tam;
  return {
    w: w + 0.12 * tam,
    asc: eje + g + N.desc + N.asc,
    desc: Math.max(DESC * tam, -eje + g + D.asc + D.desc),
    pinta: (x, y, color) => {
      const x0 = x + 0.06 * tam;
      N.pinta(x0 + (w - N.w) / 2, y - eje - g - N.desc, color);
      D.pinta(x0 + (w - D.w) / 2, y - eje + g + D.asc, color);
      c.fillStyle = color;
      c.fillRect(x0, y - eje - Math.max(0.6, tam / 34), w, Math.max(1.2, tam / 17));
    },
  };
}

function raiz(c: Lienzo, dentro: readonly Pieza[], tam: number): PiezaMedida {
  const R = medidaLista(c, dentro, tam);
  const sw = 0.62 * tam;
  const alto = R.asc + 0.14 * tam;
  return {
    w: sw + R.w + 0.12 * tam,
    asc: alto + 0.06 * tam,
    desc: Math.max(DESC * tam, R.desc),
    pinta: (x, y, color) => {
      con(c, 1, () => {
        c.strokeStyle = color;
        c.lineWidth = Math.max(1.2, tam / 17);
        c.lineJoin = 'round';
        c.beginPath();
        c.moveTo(x + 0.04 * tam, y - 0.28 * tam);
        c.lineTo(x + 0.18 * tam, y - 0.36 * tam);
        c.lineTo(x + 0.34 * tam, y + 0.6 * R.desc);
        c.lineTo(x + sw - 0.04 * tam, y - alto);
        c.lineTo(x + sw + R.w + 0.08 * tam, y - alto);
        c.stroke();
      });
      R.pinta(x + sw + 0.04 * tam, y, color);
    },
  };
}

export interface OpcionesFormula {
  tam?: number;
  /** How much of it is typed: its pieces come one after the other. */
  p?: number;
  a?: number;
  color?: string;
  /** Colours of single pieces. */
  colores?: Readonly<Record<number, string>>;
  /** Pieces that glow in copper. */
  marca?: number | readonly number[];
  align?: 'left' | 'center' | 'right';
}

/** A formula on a baseline. Its boxes are answered although nothing is seen of it yet, so that something can aim at them. */
export function formula(
  c: Lienzo,
  piezas: readonly Pieza[],
  x: number,
  y: number,
  o: OpcionesFormula = {},
): CajasFormula {
  const tam = o.tam ?? 30;
  const lista = medidaLista(c, piezas, tam);
  const x0 = x - (o.align === 'center' ? lista.w / 2 : o.align === 'right' ? lista.w : 0);
  const marcadas = [o.marca ?? []].flat();
  con(c, o.a, () => {
    const llegan = (o.p ?? 1) * piezas.length;
    for (const [i, m] of lista.ms.entries()) {
      const k = clamp(llegan - i, 0, 1);
      con(c, k, () => {
        const marcada = marcadas.includes(i);
        if (marcada) brilla(c, C.cobre, 12);
        const color = marcada ? C.cobre : (o.colores?.[i] ?? o.color ?? C.ink);
        m.pinta(x0 + lista.xs[i]!, y + (1 - suave(k)) * 8, color);
      });
    }
  });
  return {
    w: lista.w,
    caja: [x0, y - lista.asc, lista.w, lista.asc + lista.desc],
    cajas: lista.ms.map((m, i): Caja => [x0 + lista.xs[i]!, y - m.asc, m.w, m.asc + m.desc]),
  };
}

export const anchoFormula = (c: Lienzo, piezas: readonly Pieza[], tam: number): number => medidaLista(c, piezas, tam).w;

/** A result as the program writes it: with the decimal comma, and semicolons between the entries of its lists. */
export function conComa(piezas: readonly Pieza[]): readonly Pieza[] {
  if (!piezas.some((una) => 'n' in una && /\d\.\d/.test(String(una.n)))) return piezas;
  return piezas.map((una) => {
    if ('n' in una) return { n: coma(String(una.n)) };
    return 'op' in una && una.op === ',' ? { op: ';' } : una;
  });
}
