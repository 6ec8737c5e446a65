import type { OpcionesFormato, TextoNumero } from './tipos';

/** Relative: at 1e-10 the square root of 2 would be shown as 114243/80782. */
const TOL_FRACCION = 1e-12;

/** Without the zeros at the end of the decimals. Every result passes here, so no pattern is used. */
function limpia(t: string): string {
  if (!t.includes('.')) return t;
  let fin = t.length;
  while (t.charCodeAt(fin - 1) === 48) fin--;
  return t.slice(0, t.charCodeAt(fin - 1) === 46 ? fin - 1 : fin);
}

const noFinito = (x: number): string => (Number.isNaN(x) ? 'indefinido' : x > 0 ? '∞' : '−∞');

const cuantas = (sig: number | undefined): number => Math.min(Math.max(Math.trunc(sig || 6), 1), 100);

/** Mantissa and exponent, rounded: 9.9999995 with six digits is 1.00000 and 1. */
function exponencial(x: number, sig: number): [mantisa: string, exponente: number] {
  const [mantisa, e] = x.toExponential(sig - 1).split('e');
  return [mantisa!, Number(e)];
}

const potencia = (mantisa: string, e: number): string => `${limpia(mantisa)}×10^${e}`;

/** Every number as mantissa and power of ten. */
export function cientifica(x: number, sig?: number): string {
  if (!Number.isFinite(x)) return noFinito(x);
  return x === 0 ? '0' : potencia(...exponencial(x, cuantas(sig)));
}

/** From 1e-6 to 1e17, read and not calculated: a power of ten may be off by a rounding. */
const POTENCIAS = Array.from({ length: 24 }, (_, i) => Number(`1e${i - 6}`));

/** The power of ten just below a number between 1e-4 and 1e15: the logarithm alone errs beside the powers. */
function orden(abs: number): number {
  const e = Math.floor(Math.log10(abs));
  if (abs >= POTENCIAS[e + 7]!) return e + 1;
  return abs < POTENCIAS[e + 6]! ? e - 1 : e;
}

/** A number with so many significant digits; very large and very small ones as a power of ten. */
export function cifras(x: number, sig?: number): string {
  if (!Number.isFinite(x)) return noFinito(x);
  if (x === 0) return '0';
  const n = cuantas(sig);
  const abs = Math.abs(x);
  if (abs >= 999999999999999.5 || (abs < 1e-4 && Number(abs.toPrecision(n)) < 1e-4)) return cientifica(x, n);
  return limpia(x.toFixed(Math.min(Math.max(0, n - 1 - orden(abs)), 12)));
}

/** A power of ten that is a multiple of three: 47000 is 47×10^3. */
export function ingenieria(x: number, sig?: number): string {
  if (!Number.isFinite(x) || x === 0) return cifras(x, sig);
  const aparte = (e: number): number => ((e % 3) + 3) % 3;
  const antes = aparte(exponencial(x, 17)[1]);
  const [mantisa, e] = exponencial(x, Math.max(cuantas(sig), antes + 1));
  const corre = aparte(e);
  const [signo, digitos] = [mantisa.startsWith('-') ? '-' : '', mantisa.replace(/[-.]/g, '')];
  const entera = digitos.slice(0, corre + 1).padEnd(corre + 1, '0');
  const texto = limpia(`${signo}${entera}.${digitos.slice(corre + 1)}`.replace(/\.$/, ''));
  return e === corre ? texto : `${texto}×10^${e - corre}`;
}

/** The fraction that a number is, found by continued fractions; null when none is close enough. */
export function fraccionDe(x: number, tol = TOL_FRACCION, maxQ = 100000): { p: number; q: number } | null {
  const abs = Math.abs(x);
  if (!(abs <= 1e12)) return null;
  const margen = Math.min(tol * abs, 1e-6);
  let [p0, q0, p1, q1] = [0, 1, 1, 0];
  let v = abs;
  for (let i = 0; i < 40; i++) {
    const a = Math.floor(v);
    [p0, q0, p1, q1] = [p1, q1, a * p1 + p0, a * q1 + q0];
    if (q1 > (maxQ || 100000)) return null;
    if (Math.abs(p1 / q1 - abs) <= margen) return { p: x < 0 ? -p1 : p1, q: q1 };
    if (v - a < 1e-13) return null;
    v = 1 / (v - a);
  }
  return null;
}

/** The number rounded to so many decimals, zeros included; beyond fixed point, as a power of ten. */
function decimalesFijos(x: number, dec: number): string {
  if (!Number.isFinite(x)) return noFinito(x);
  if (Math.abs(x) >= 1e15) return cientifica(x, dec + 1);
  const texto = x.toFixed(Math.min(Math.max(0, Math.trunc(dec)), 100));
  return /[1-9]/.test(texto) ? texto : texto.replace('-', '');
}

const SIN_CIFRAS: Record<string, string> = { '∞': '\\infty', '−∞': '-\\infty', indefinido: '\\text{indefinido}' };

function enLatex(texto: string): string {
  const corte = texto.indexOf('×10^');
  if (corte > 0) return `${texto.slice(0, corte)}\\times 10^{${texto.slice(corte + 4)}}`;
  return SIN_CIFRAS[texto] ?? texto;
}

function enFraccion(x: number, opts: OpcionesFormato): TextoNumero {
  const f = fraccionDe(x, opts.tolFraccion);
  if (!f) {
    const texto = cifras(x, opts.sig);
    return { texto, latex: enLatex(texto), sinFraccion: true };
  }
  if (f.q === 1) return { texto: `${f.p}`, latex: `${f.p}` };
  return { texto: `${f.p}/${f.q}`, latex: `${f.p < 0 ? '-' : ''}\\frac{${Math.abs(f.p)}}{${f.q}}` };
}

/** A number in the form that the options ask for. */
export function escribeNumero(x: number, opts: OpcionesFormato = {}): TextoNumero {
  if (opts.modo === 'fraccion') return enFraccion(x, opts);
  let texto: string;
  if (opts.modo === 'cientifica') texto = cientifica(x, opts.sig);
  else if (opts.modo === 'ingenieria') texto = ingenieria(x, opts.sig);
  else if (typeof opts.dec === 'number') texto = decimalesFijos(x, opts.dec);
  else texto = cifras(x, opts.sig);
  return { texto, latex: enLatex(texto) };
}
