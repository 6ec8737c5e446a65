/** The minus sign of formulas: a typographic one, upright. */
export const MENOS = '\\text{−}';

/** What a laboratory writes: a number of any size, a text that is written already, or nothing. */
export type Escribible = number | bigint | string | null | undefined;

const CIFRAS = 6;
/** From here up, and below the other, powers of ten. */
const [GRANDE, PEQUENO] = [1e15, 1e-4];
const MAX_DECIMALES = 12;

/** How a number is put together in formulas, and in plain text. */
interface Signos {
  menos: string;
  miles: string;
  coma: string;
  nada: string;
  indefinido: string;
  infinito: string;
  potencia(exponente: string): string;
}

const LATEX: Signos = {
  menos: MENOS,
  miles: '\\,',
  coma: '{,}',
  nada: '\\text{—}',
  indefinido: '\\text{indefinido}',
  infinito: '\\infty',
  potencia: (e) => `\\times 10^{${e}}`,
};

const LLANO: Signos = {
  menos: '−',
  miles: '\u2009',
  coma: ',',
  nada: '—',
  indefinido: 'indefinido',
  infinito: '∞',
  potencia: (e) => `×10^${e}`,
};

const agrupa = (cifras: string, s: Signos): string =>
  cifras.length < 5 ? cifras : cifras.replace(/\B(?=(\d{3})+$)/g, () => s.miles);

const conSigno = (negativo: boolean, texto: string, s: Signos): string => (negativo ? s.menos + texto : texto);

function fijo(a: number, n: number, s: Signos): string {
  const orden = Number(a.toExponential().split('e')[1]);
  const decimales = Math.min(MAX_DECIMALES, Math.max(0, n - 1 - orden));
  const [entera = '', resto = ''] = a.toFixed(decimales).split('.');
  const parte = resto.replace(/0+$/, '');
  return agrupa(entera, s) + (parte && s.coma + parte);
}

function cientifico(a: number, n: number, s: Signos): string {
  const [mantisa = '', orden = ''] = a.toExponential(Math.max(0, n - 1)).split('e');
  const corta = mantisa.replace(/\.?0+$/, '').replace('.', s.coma);
  return corta + s.potencia(orden.replace('+', '').replace('-', s.menos));
}

function escribe(x: Escribible, cifras: number | undefined, s: Signos): string {
  if (x === null || x === undefined) return s.nada;
  if (typeof x === 'bigint') return conSigno(x < 0n, agrupa(String(x < 0n ? -x : x), s), s);
  if (typeof x !== 'number') return String(x);
  if (Number.isNaN(x)) return s.indefinido;
  if (x === 0) return '0';
  const a = Math.abs(x);
  if (a === Number.POSITIVE_INFINITY) return conSigno(x < 0, s.infinito, s);
  const n = cifras || CIFRAS;
  return conSigno(x < 0, a >= GRANDE || a < PEQUENO ? cientifico(a, n, s) : fijo(a, n, s), s);
}

/** A number as LaTeX, in `n` significant digits. A text stays as it is. */
export const num = (x: Escribible, n?: number): string => escribe(x, n, LATEX);

/** The same as plain text. */
export const txt = (x: Escribible, n?: number): string => escribe(x, n, LLANO);
