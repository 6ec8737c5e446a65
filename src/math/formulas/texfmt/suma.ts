import { type Escribible, MENOS, num } from './numero';

const TOLERANCIA = 1e-12;

const SIGNO = /^\s*(?:\\text\{−\}|[-−])\s*/;
const EMPIEZA_CON_SIGNO = /^(?:\\text\{−\}|[-−+])/;

/** Whether a sum or a sign stands in a text outside every bracket, so that an operator before it needs parentheses. */
function conSigno(latex: string): boolean {
  const texto = latex.trim();
  if (EMPIEZA_CON_SIGNO.test(texto)) return true;
  let hondura = 0;
  // bars open and close like brackets
  const llano = texto
    .replaceAll(MENOS, '−')
    .replace(/\\left(?![a-z])/g, '{')
    .replace(/\\right(?![a-z])/g, '}');
  for (const signo of llano) {
    if ('{(['.includes(signo)) hondura++;
    else if ('})]'.includes(signo)) hondura--;
    else if (hondura === 0 && '+-−'.includes(signo)) return true;
  }
  return false;
}

const entreParentesis = (latex: string): string => `(${latex})`;

/** What follows a minus sign: the text without it, when nothing else in it would change its meaning. */
function sinMenos(latex: string): string | null {
  const resto = latex.replace(SIGNO, '');
  return resto.length < latex.length && !conSigno(resto) ? resto : null;
}

/** Puts factors side by side. A digit would join the number before it, a letter the command. */
export function junta(a: string, b: string): string {
  if (a && /^\d/.test(b)) return `${a} \\cdot ${b}`;
  return /\\[a-zA-Z]+$/.test(a) && /^[a-zA-Z]/.test(b) ? `${a} ${b}` : a + b;
}

/** As it is written after an operator: in parentheses when it begins with a sign or is a sum. */
export function par(x: Escribible, n?: number): string {
  const latex = num(x, n);
  const cierra = typeof x === 'string' ? conSigno(x) : (x ?? 0) < 0;
  return cierra ? entreParentesis(latex) : latex;
}

/** What can be raised as it stands: a plain number, a letter, something closed. */
const SE_ELEVA = /^(?:(?:[\d{},]|\\,)+|\\?[a-zA-Z]+|\([^()]*\))$/;

/** As it is written before an exponent: (1/3)², (−2)², (10⁻³)². */
export function base(x: Escribible, n?: number): string {
  const latex = num(x, n);
  if (SE_ELEVA.test(latex)) return latex;
  return latex.includes('\\frac') ? `\\left(${latex}\\right)` : entreParentesis(latex);
}

/** An angle in degrees. */
export function grados(x: number, n?: number): string {
  const latex = num(x, n);
  return `${latex.includes('^') ? `{${latex}}` : latex}^{\\circ}`;
}

/** The binomial v − r, with its sign resolved: (x + 2) for r = −2. */
export function bin(v: string, r: Escribible, n?: number): string {
  if (typeof r === 'number') {
    if (Math.abs(r) < TOLERANCIA) return v;
    return `(${v} ${r < 0 ? '+' : '-'} ${num(Math.abs(r), n)})`;
  }
  const latex = num(r, n);
  const positivo = latex.startsWith(MENOS) ? sinMenos(latex) : null;
  if (positivo !== null) return `(${v} + ${positivo})`;
  return `(${v} - ${conSigno(latex) ? entreParentesis(latex) : latex})`;
}

type Coeficiente = number | bigint | string;

/** A term: a coefficient with what it multiplies, or something alone. */
export type Termino = Coeficiente | readonly [coeficiente: Coeficiente, tex: string];

interface Sumando {
  negativo: boolean;
  cuerpo: string;
}

/** A few digits were meant, however small the number: rounding leaves all of them. */
const esCorto = (c: number): boolean => Math.abs(Number(c.toPrecision(8)) - c) <= 1e-14 * Math.abs(c);

const numeroDe = (t: Termino): number => {
  const c = typeof t === 'object' ? t[0] : t;
  // how large a text is cannot be seen
  return typeof c === 'string' ? Number(c.trim() !== '') : Math.abs(Number(c));
};

/** What counts as nothing in a sum: no number, or what rounding left of terms as large as its largest. */
function nulaEn(lista: readonly Termino[]): (c: number | bigint) => boolean {
  const ruido = TOLERANCIA * Math.min(1, Math.max(0, ...lista.map(numeroDe)) || 1);
  return (c) => {
    if (typeof c === 'bigint') return c === 0n;
    return !c || (Math.abs(c) < ruido && !esCorto(c));
  };
}

const esUno = (a: number | bigint): boolean => (typeof a === 'bigint' ? a === 1n : Math.abs(a - 1) < TOLERANCIA);
const magnitud = (c: number | bigint): number | bigint => (c < 0 ? -c : c);

function deNumero(c: number | bigint, tex: string | null, n?: number): Sumando {
  const a = magnitud(c);
  const cuerpo = tex !== null && esUno(a) ? tex.replace(/^\\,/, '') || '1' : junta(num(a, n), tex ?? '');
  return { negativo: c < 0, cuerpo };
}

/** A sum that multiplies something goes in parentheses, with its signs as they are. */
function deTexto(c: string, tex: string): Sumando {
  const positivo = sinMenos(c);
  const solo = positivo ?? c.trim();
  return {
    negativo: positivo !== null,
    cuerpo: junta(tex && conSigno(solo) ? entreParentesis(solo) : solo, tex) || '1',
  };
}

function sumando(t: Termino, esNula: ReturnType<typeof nulaEn>, n?: number): Sumando | null {
  if (typeof t !== 'string') {
    const [c, tex] = typeof t === 'object' ? t : [t, null];
    if (typeof c === 'string') return deTexto(c, tex ?? '');
    return esNula(c) ? null : deNumero(c, tex, n);
  }
  if (!t.trim()) return null;
  return { negativo: SIGNO.test(t), cuerpo: t.replace(SIGNO, '') };
}

/** A sum with one sign between its terms, without zeros and without ones that multiply. */
export function terminos(lista: readonly Termino[], n?: number): string {
  const esNula = nulaEn(lista);
  let suma = '';
  for (const t of lista) {
    const s = sumando(t, esNula, n);
    if (!s) continue;
    const signo = suma ? (s.negativo ? ' - ' : ' + ') : s.negativo ? '-' : '';
    suma += signo + s.cuerpo;
  }
  return suma || '0';
}

export interface OpcionesPoli {
  /** The coefficients come lowest degree first. */
  asc?: boolean;
  /** Written from the constant up, as a Taylor polynomial. */
  creciente?: boolean;
  /** Stands where the variable would: "(x - a)". */
  base?: string;
  cifras?: number;
}

/** A polynomial by its coefficients, highest degree first. */
export function poli(coefs: readonly (number | bigint | string)[], v = 'x', o: OpcionesPoli = {}): string {
  const base = o.base ?? v;
  const porGrado = o.asc ? coefs : coefs.toReversed();
  const lista = porGrado.map((c, k): Termino => (k === 0 ? c : [c, k === 1 ? base : `${base}^{${k}}`]));
  return terminos(o.creciente ? lista : lista.reverse(), o.cifras);
}
