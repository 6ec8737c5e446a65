import { fraccionDe } from '../../core/unidades/numero';
import { Complejos } from '../../math/algebra/complejos';
import { raizTex } from '../../math/curvas/conicas/escribe';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';
import { exacto } from '../comun';

export type Z = ReturnType<typeof Complejos.C>;

const { cif, cifCampo, cifTex } = LabRegion;

/** A number that a few digits write whole. */
const termina = (x: number, n: number): boolean => Math.abs(Number(x.toPrecision(n)) - x) <= 1e-13 * Math.abs(x);

/** A square whose root is worth writing: √13, √3/2. */
const [MAX_RADICANDO, MAX_DIVISOR] = [99999, 60];

/** √13 and √3/2, when the number is one of these. */
function radical(x: number): string | null {
  const cuadrado = x * x;
  if (termina(x, 10) || !(cuadrado <= MAX_RADICANDO)) return null;
  const f = fraccionDe(cuadrado, 1e-13, MAX_DIVISOR);
  if (!f || f.p === 0 || f.p > MAX_RADICANDO) return null;
  const tex = raizTex(f.p / f.q)?.replaceAll('\\tfrac', '\\frac');
  return tex?.includes('sqrt') ? (x < 0 ? TexFmt.MENOS : '') + tex : null;
}

/** A real number as it is written in class: 1/3, √2, √3/2, and only then decimals. */
export const real = (x: number, n = 6): string => radical(x) ?? exacto(x, n);

/** Whether `real` writes all of it. */
export const entero = (x: number, n: number): boolean => termina(x, n) || /frac|sqrt/.test(real(x, n));

/** Whether what `cifTex` writes is the number itself. */
export const signo = (x: number, n = 6): string => (termina(x, n) ? '=' : '\\approx');

/** The end of a calculation: «= √13 ≈ 3,60555», «= 5», «≈ 0,841471». */
export function vale(x: number, n = 6): string {
  if (termina(x, n)) return `= ${cifTex(x, n)}`;
  return `${entero(x, n) ? `= ${real(x, n)} ` : ''}\\approx ${cifTex(x, n)}`;
}

/** √r with its value: «√25 = 5», «√2 ≈ 1,41421». */
export function raizDe(cuadrado: number, r: number, n = 6): string {
  const raiz = `\\sqrt{${real(cuadrado, n)}}`;
  return `${raiz} ${vale(r, n).replace(`= ${raiz} `, '')}`;
}

const cierra = (t: string): string => (/frac|sqrt/.test(t) ? `\\left(${t}\\right)` : `(${t})`);

/** A real number after an operator. */
export const par = (x: number, n = 6): string => (x < 0 ? cierra(real(x, n)) : real(x, n));

/** Before an exponent. */
export const base = (x: number, n = 6): string => TexFmt.base(real(x, n));

/** Binomial form, each part as `escrito` writes it. */
function binomica({ re, im }: Z, escrito: (x: number) => string): string {
  const i: [string | number, string] = Math.abs(im) === 1 ? [im, 'i'] : [escrito(im), '\\,i'];
  return TexFmt.terminos([...(re === 0 ? [] : [escrito(re)]), ...(im === 0 ? [] : [i])]);
}

/** Binomial form: 3 + 4i, 1/2 + √3/2 i. */
export const ztex = (z: Z, n = 6): string => binomica(z, (x) => real(x, n));

/** As a factor or a base: in parentheses, unless it is a positive real number. */
export const paren = (z: Z, n = 6): string => (z.im === 0 && z.re >= 0 ? ztex(z, n) : cierra(ztex(z, n)));

/** As a term: in parentheses only when a sign or a sum would be read wrongly. */
export const sumando = (z: Z, n = 6): string => TexFmt.par(ztex(z, n));

const ambos = (z: Z, que: (x: number) => boolean): boolean => que(z.re) && que(z.im);

/** A complex result with its decimals, where it has others: «= 1/3 + i ≈ 0,3333 + i». */
export function zvale(z: Z, n = 6): string {
  if (ambos(z, (x) => termina(x, n))) return `= ${ztex(z, n)}`;
  return `${ambos(z, (x) => entero(x, n)) ? `= ${ztex(z, n)} ` : ''}\\approx ${binomica(z, (x) => cifTex(x, n))}`;
}

/** The same for a value that stands alone. */
export const solo = (igualdad: string): string => igualdad.replace(/^(?:=|\\approx) /, '');

/** The same without what rounding leaves of parts that cancelled each other, in numbers as large as those given. */
export function sinRestos({ re, im }: Z, ...de: Z[]): Z {
  const ruido = 4 * Number.EPSILON * de.reduce((m, z) => Math.max(m, Complejos.modulo(z)), 0);
  const parte = (x: number): number => (Math.abs(x) <= ruido ? 0 : Complejos.limpio(x));
  return Complejos.C(parte(re), parte(im));
}

/** For labels: 4 + 2i. */
export function ztxt({ re, im }: Z, n = 4): string {
  const i = Math.abs(im) === 1 ? 'i' : `${cif(Math.abs(im), n)}i`;
  if (im === 0) return cif(re, n);
  if (re === 0) return (im < 0 ? '−' : '') + i;
  return `${cif(re, n)} ${im < 0 ? '−' : '+'} ${i}`;
}

/** For the sheet, which reads a decimal point: 4+2.5i. */
export const zcampo = ({ re, im }: Z): string =>
  im === 0
    ? cifCampo(re)
    : `${re === 0 ? '' : cifCampo(re)}${im < 0 ? '-' : re === 0 ? '' : '+'}${cifCampo(Math.abs(im))}i`;

export const grados = (g: number, n = 6): string => TexFmt.grados(g, n);
export const parGrados = (g: number, n = 6): string => (g < 0 ? `(${grados(g, n)})` : grados(g, n));

/** cos 45° + i sen 45° */
export const girado = (angulo: string): string => `\\cos ${angulo} + i \\operatorname{sen} ${angulo}`;

const MAX_PARTES = 24;

/** An angle in radians: 3π/4, or its decimals. */
export function radianes(theta: number, n = 6): string {
  const f = theta === 0 ? null : fraccionDe(theta / Math.PI, 1e-13, MAX_PARTES);
  if (!f || f.p === 0) return cifTex(theta, n);
  const arriba = `${Math.abs(f.p) === 1 ? '' : Math.abs(f.p)}\\pi`;
  return (f.p < 0 ? TexFmt.MENOS : '') + (f.q === 1 ? arriba : `\\frac{${arriba}}{${f.q}}`);
}

/** 4,472 ∠ 26,57° */
export const polarTxt = (z: Z, n = 4): string => {
  const { r, grados } = Complejos.polar(z);
  return `${cif(r, n)}\u00a0∠\u00a0${cif(grados, n)}°`;
};

/** The same direction, in (−180°, 180°]. */
export function reduce(g: number): number {
  const resto = g % 360;
  return Complejos.limpio(resto > 180 ? resto - 360 : resto <= -180 ? resto + 360 : resto);
}

/** « ≡ −90°», for an angle that goes beyond half a turn. */
export const equivale = (g: number): string => (Math.abs(reduce(g) - g) > 1e-9 ? ` \\equiv ${grados(reduce(g))}` : '');
