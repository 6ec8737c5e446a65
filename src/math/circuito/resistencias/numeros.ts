import { volado } from '../../../core/comun/texto';
import { PREFIJOS as DEL_SI } from '../comun/si';

const CIFRAS = 4;
/** Four digits: from five on an integer part is cut in threes. */
const SIN_GRUPOS = 4;

interface Escritura {
  coma: string;
  miles: string;
  menos: string;
  potencia(e: number): string;
}

const LLANA: Escritura = { coma: ',', miles: '\u2009', menos: '−', potencia: (e) => `×10${volado(e)}` };
const LATEX: Escritura = { coma: '{,}', miles: '\\,', menos: '-', potencia: (e) => `\\times 10^{${e}}` };

function escribe(v: number, cifras: number | undefined, como: Escritura): string {
  const talla = Math.abs(v);
  const signo = v < 0 ? como.menos : '';
  const cs = cifras || CIFRAS;
  if (talla !== 0 && (talla >= 1e6 || talla < 1e-3)) {
    const [mantisa, e] = talla.toExponential(cs - 1).split('e');
    return signo + String(Number(mantisa)).replace('.', como.coma) + como.potencia(Number(e));
  }
  const [entera = '', decimal] = String(Number(talla.toPrecision(cs))).split('.');
  const grupos = entera.length > SIN_GRUPOS ? entera.replace(/\B(?=(\d{3})+$)/g, como.miles) : entera;
  return signo + grupos + (decimal ? como.coma + decimal : '');
}

/** A number for reading: 12 500, 4,7×10⁶, −3,3. */
export function numTxt(v: number, cifras?: number): string {
  if (Number.isNaN(v)) return '—';
  return Number.isFinite(v) ? escribe(v, cifras, LLANA) : v > 0 ? '∞' : '−∞';
}

/** The same as LaTeX. */
export function numTex(v: number, cifras?: number): string {
  if (Number.isNaN(v)) return '\\text{—}';
  return Number.isFinite(v) ? escribe(v, cifras, LATEX) : v > 0 ? '\\infty' : '-\\infty';
}

/** The prefixes that values are written with, from the largest: factor and symbol. */
const PREFIJOS: readonly (readonly [factor: number, simbolo: string])[] = DEL_SI.map(
  ({ p, e }) => [Number(`1e${e}`), p] as const,
).toReversed();

/** A value as a number and an SI prefix: 999 600 with three digits is 1 M. */
export function partes(v: number, cifras?: number): [mantisa: number, prefijo: string] {
  const hallado = PREFIJOS.findIndex(([factor]) => factor * 0.99995 <= Math.abs(v));
  const cual = hallado < 0 ? PREFIJOS.length - 1 : hallado;
  const con = (k: number): number => Number((v / PREFIJOS[k]![0]).toPrecision(cifras || CIFRAS));
  const k = Math.abs(con(cual)) >= 1000 && cual > 0 ? cual - 1 : cual;
  return [con(k), PREFIJOS[k]![1]];
}

const conPrefijo = (v: number, cifras?: number): [number, string] =>
  v === 0 || !Number.isFinite(v) ? [v, ''] : partes(v, cifras);

/** «4,7 kΩ». */
export function conUnidad(v: number, unidad: string, cifras?: number): string {
  const [m, prefijo] = conPrefijo(v, cifras);
  return `${numTxt(m, cifras)} ${prefijo}${unidad}`;
}

const PREFIJO_TEX: Readonly<Record<string, string>> = { '': '', µ: '\\mu ' };
const UNIDAD_TEX: Readonly<Record<string, string>> = { Ω: '\\Omega' };

/** The same as LaTeX. */
export function conUnidadTex(v: number, unidad: string, cifras?: number): string {
  const [m, prefijo] = conPrefijo(v, cifras);
  const p = PREFIJO_TEX[prefijo] ?? `\\mathrm{${prefijo}}`;
  return `${numTex(m, cifras)}\\,${p}${UNIDAD_TEX[unidad] ?? `\\mathrm{${unidad}}`}`;
}

/** Without the last digits that only rounding put there: 4.7 × 1000 is 4700. */
export const limpio = (x: number): number => Number(x.toPrecision(12));
