import { coma, volado } from '../../../core/comun/texto';
import { comaTex } from '../../../kits/comun';
import { absoluto, CERO, entre, neg, por, Q, resta, suma, UNO, valor } from '../gauss-jordan/fraccion';
import { Crecido, err } from './error';
import type { Escrito } from './tipos';

/**
 * The solver's exact fraction. Its parts are whole numbers of any length up to a bound that no classroom reaches:
 * the products of a discriminant, or a coefficient of 10⁻¹⁹, pass the 15 digits of a double at once.
 */
export type Rac = Q;

const TOPE = 10n ** 300n;
const cabe = (n: bigint): boolean => n <= TOPE && n >= -TOPE;

/** The same fraction, refused when it has grown beyond the bound. */
function acota(q: Rac): Rac {
  if (!cabe(q.n) || !cabe(q.d)) throw new Crecido();
  return q;
}

export function rac(n: bigint | number, d: bigint | number = 1n): Rac {
  if (!d) throw err('Ha salido una división entre cero al operar con fracciones.');
  return acota(Q(BigInt(n), BigInt(d)));
}

export const R0 = CERO;
export const R1 = UNO;

export const rSuma = (a: Rac, b: Rac): Rac => acota(suma(a, b));
export const rRes = (a: Rac, b: Rac): Rac => acota(resta(a, b));
export const rMul = (a: Rac, b: Rac): Rac => acota(por(a, b));
export function rDiv(a: Rac, b: Rac): Rac {
  if (b.n === 0n) throw err('Ha salido una división entre cero al operar con fracciones.');
  return acota(entre(a, b));
}
export const rNeg = neg;
export const rAbs = absoluto;
export const rNum = valor;
export const rSig = (a: Rac): -1 | 0 | 1 => (a.n > 0n ? 1 : a.n < 0n ? -1 : 0);
export const rEs0 = (a: Rac): boolean => a.n === 0n;
export const rEs1 = (a: Rac): boolean => a.n === 1n && a.d === 1n;
export const rEs = (a: Rac, b: Rac): boolean => a.n === b.n && a.d === b.d;
export const rEntero = (a: Rac): boolean => a.d === 1n;

/** The sign of a − b. */
export function rCmp(a: Rac, b: Rac): -1 | 0 | 1 {
  const dif = a.n * b.d - b.n * a.d;
  return dif > 0n ? 1 : dif < 0n ? -1 : 0;
}

/** A whole power, negative ones included; null when it grows too large, judged before the work is done. */
export function rPotSiCabe(a: Rac, k: number): Rac | null {
  const base = k < 0 ? rDiv(R1, a) : a;
  const e = Math.abs(k);
  if (rEs0(base)) return e === 0 ? R1 : R0;
  if (rEs1(absoluto(base))) return e % 2 ? base : R1;
  const cifras = Math.max(String(absoluto(base).n).length, String(base.d).length) - 1;
  if (e > 1100 || cifras * e > 300) return null;
  const r = { n: base.n ** BigInt(e), d: base.d ** BigInt(e) };
  return cabe(r.n) && cabe(r.d) ? r : null;
}

export function rPot(a: Rac, k: number): Rac {
  const r = rPotSiCabe(a, k);
  if (!r) throw new Crecido();
  return r;
}

/** A double to its last bit. */
export function rDeDoble(x: number): Rac {
  let [n, e] = [x, 0];
  while (!Number.isInteger(n)) [n, e] = [n * 2, e + 1];
  return rac(BigInt(n), 2n ** BigInt(e));
}

/** The simplest reading of a double: its shortest decimal. */
export const rDeNumero = (x: number): Rac => {
  if (!Number.isFinite(x)) throw err('No se puede operar con un número infinito.');
  return rDeTexto(String(x));
};

const NUMERO = /^([+-]?)(\d*)(?:[.,](\d*))?(?:e([+-]?\d+))?$/i;

/** A number as typed, with every decimal it has: "0,25", ".5", "3.", "1.6e-19". */
export function rDeTexto(texto: string): Rac {
  const m = NUMERO.exec(texto.trim());
  const [, signo, entera = '', decimal = '', exponente = '0'] = m ?? [];
  if (!m || !(entera + decimal)) throw err(`No entiendo el número «${texto}».`);
  const lugar = Number(exponente) - decimal.length;
  if (Math.abs(lugar) > 300) throw new Crecido();
  const n = BigInt(`${signo === '-' ? '-' : ''}${entera}${decimal}`);
  return lugar >= 0 ? rac(n * 10n ** BigInt(lugar)) : rac(n, 10n ** BigInt(-lugar));
}

// π and e to 25 decimals: more than a double holds, so that what is computed with them is right in every digit shown.
const DIEZ25 = 10n ** 25n;
export const CTES: Record<'pi' | 'e', { v: Rac; x: number } & Escrito> = {
  pi: { v: rac(31415926535897932384626434n, DIEZ25), x: Math.PI, txt: 'π', tex: '\\pi' },
  e: { v: rac(27182818284590452353602875n, DIEZ25), x: Math.E, txt: 'e', tex: 'e' },
};

// --- writing -----------------------------------------------------------------------------------------------------

const LARGO = 10n ** 12n;
/** Its two parts are too long to be read as a fraction. */
export const rLargo = (a: Rac): boolean => a.d >= LARGO || (a.d > 1n && rAbs(a).n >= LARGO) || rAbs(a).n >= LARGO ** 2n;

/** A double with so many digits: "0,333333", "1,6×10⁻¹⁹". */
export function decimal(x: number, cifras = 6): Escrito {
  if (!Number.isFinite(x)) return x > 0 ? { txt: '+∞', tex: '+\\infty' } : { txt: '−∞', tex: '-\\infty' };
  const [m, e] = x.toExponential(cifras - 1).split('e') as [string, string];
  const potencia = Number(e);
  const llano = potencia >= -5 && potencia < 15;
  const cuerpo = String(llano ? Number(x.toPrecision(cifras)) : Number(m));
  return {
    txt: coma(cuerpo.replace('-', '−')) + (llano ? '' : `×10${volado(potencia)}`),
    tex: comaTex(cuerpo) + (llano ? '' : `\\cdot 10^{${potencia}}`),
  };
}

/** A multiple of π or e, when the fraction is one. */
function multiploDeCte(a: Rac): Escrito | null {
  for (const cte of Object.values(CTES)) {
    const k = entre(a, cte.v);
    if (rLargo(k) || rEs0(k)) continue;
    const n = rAbs(k).n === 1n ? '' : String(rAbs(k).n);
    const menos = k.n < 0n;
    const abajo = k.d === 1n ? '' : `/${k.d}`;
    const arriba = `${n}${cte.tex}`;
    return {
      txt: `${menos ? '−' : ''}${n}${cte.txt}${abajo}`,
      tex: `${menos ? '-' : ''}${k.d === 1n ? arriba : `\\dfrac{${arriba}}{${k.d}}`}`,
    };
  }
  return null;
}

/** As a fraction; one with parts too long to read, by its name or its decimals. */
export function escribe(a: Rac): Escrito {
  if (rLargo(a)) return multiploDeCte(a) ?? decimal(valor(a), 12 - (a.d > LARGO ** 2n ? 6 : 0));
  const { n, d } = rAbs(a);
  const menos = a.n < 0n;
  return {
    txt: `${menos ? '−' : ''}${n}${d === 1n ? '' : `/${d}`}`,
    tex: `${menos ? '-' : ''}${d === 1n ? n : `\\dfrac{${n}}{${d}}`}`,
  };
}
export const rTxt = (a: Rac): string => escribe(a).txt;
export const rTex = (a: Rac): string => escribe(a).tex;

/** A computed double for reading: what rounding leaves around a whole number is taken away. */
export function numTxt(x: number): string {
  if (Math.abs(x) < 1e-13) return '0';
  const entero = Math.round(x);
  const llano = Number.isFinite(x) && entero !== 0 && Math.abs(x - entero) <= 1e-11 * Math.max(1, Math.abs(x));
  return decimal(llano ? entero : x, llano ? 15 : 6).txt;
}
