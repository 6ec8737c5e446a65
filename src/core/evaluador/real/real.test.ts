/*
 * Holds the compiled functions of `compilaReal` against `evaluate` on one small sheet of numbers,
 * quantities, a list and functions. `distintos` runs both ways over the same points and returns
 * the differences as text, so an empty list means agreement. A fixed list of expressions and a run
 * of random ones go through it; two more tests cover refusals and a variable with a unit.
 */
import '..';
import { expect, test } from 'vitest';
import { parse } from '../../lenguaje/sentencia';
import { quantity, scalar } from '../../unidades/magnitud';
import { isUnit, parseUnit } from '../../unidades/registro';
import { evaluate } from '../despacho';
import { conMedidas } from '../medidas';
import { Fn, isFn, isQuantity, type Valor, vec } from '../valores';
import { compilaReal } from '.';

const valores = new Map<string, Valor>([
  ['a', scalar(2)],
  ['b', scalar(-0.5)],
  ['m', scalar(3)],
  ['v_0', quantity(20, 'm/s')],
  ['T_0', quantity(20, 'degC')],
  ['c_n', vec([scalar(1), scalar(4), scalar(9)])],
]);
/**
 * Reads the map at each call, so names that are set further down are found too.
 */
const ambito = { get: (n: string) => valores.get(n) };
const arbol = (texto: string) => {
  const opciones = {
    isUnit,
    // Parsing asks the sheet what each name is, so a function must be in the map before a text
    // that calls it is parsed: `f` comes before `g`.
    isFunction: (n: string) => isFn(valores.get(n)),
    esVariable: (n: string) => valores.has(n),
  };
  const s = conMedidas(parse(texto, opciones), ambito);
  if (s.type !== 'eval') throw new Error(texto);
  return s.expr;
};
const funcion = (name: string, params: string[], cuerpo: string) =>
  valores.set(name, new Fn(name, params, arbol(cuerpo), ambito));
funcion('f', ['x'], 'x^2 - a x + 1');
funcion('g', ['t', 's'], 'f(t + s)/s + y_0');
valores.set('y_0', scalar(7));
// Takes a plain number of seconds and gives a length: caída(2) is 40 m − 19.6 m = 20.4 m.
funcion('caída', ['t'], 'v_0 t s - 4.9 m/s^2·(t s)^2');

/** What `evaluate` gives at a point: a number, or nothing. */
function despacio(texto: string, x: number, y: number): number {
  // The locals hide sheet names. An error or a result that is no quantity becomes NaN, which is
  // also what the compiled function gives there.
  const locales: Record<string, Valor> = { x: scalar(x), y: scalar(y) };
  const esLocal = (n: string) => Object.hasOwn(locales, n);
  const capas = { get: (n: string) => (esLocal(n) ? locales[n] : valores.get(n)), isLocal: esLocal };
  try {
    const v = evaluate(arbol(texto), capas);
    return isQuantity(v) ? v.si : Number.NaN;
  } catch {
    return Number.NaN;
  }
}

const PUNTOS = [-2, -1, -0.3, 0, 0.5, 1, 2, 3.7];

/** The places where the compiled function gives another number. */
function distintos(texto: string): string[] {
  const f = compilaReal(arbol(texto), ['x', 'y'], ambito);
  if (!f) return ['no compila'];
  return PUNTOS.flatMap((x, i) => {
    // Steps of 3 through 8 points use each y once and mostly pair unlike numbers, such as (−1; 0)
    // and (−0.3; 2).
    const y = PUNTOS[(i * 3) % PUNTOS.length]!;
    const [rapida, lenta] = [f(x, y), despacio(texto, x, y)];
    const margen = 1e-12 * Math.max(1e-3, Math.abs(lenta));
    // `Object.is` accepts NaN with NaN and equal infinities, where the difference would be NaN;
    // adding 0 turns −0 into 0. The margin is relative, 1e-9 at 1000, but never under 1e-15.
    const iguales = Object.is(rapida + 0, lenta + 0) || Math.abs(rapida - lenta) <= margen;
    return iguales ? [] : [`(${x}; ${y}): ${rapida} en vez de ${lenta}`];
  });
}

test('what a class writes is the number that the sheet gives', () => {
  const textos = `
    x^2 - 5x + 6 | a x + b | 2 m x + 1 | sen(x)/x | tan x | e^(-x^2) | x·e^x | 2xy | xy^2 | ln(x) | x ln x | log(x, 3) | log2 x
    √x | |√x| | √x √x | √x - √x | (x + 1)√x | (-x)^(1/3) | x^y | ∛x | |x^2 - 1| | 1/(x - 1) | 1/x^2 | x^0 | 0^x | (1/x)^0
    f(x) | g(x, 2y) | f(f(x)) | f'(x) | deriv(f(x), x, x) | integ(t^2 + x, t, 0, x) | integ(1/t, t, -1, x) | caída(x) | v_0 x | 3x m + 2 m | x·20 m/s | v_0·x s + 5 cm
    si(x < 1, x^2, 2 - x) | trozos(x < 0, -x, 0 <= x < 2, x^2, 4) | trozos(x < 0 ∨ x > 1, 1) | heaviside(x - 1) | x mod 2
    sum(c_n) x | Sum(x^n/n!, n, 0, 8) | Sum(sen((2k + 1) x)/(2k + 1), k, 0, 5) | Product(x - k, k, 1, 3)
    arctan(x) | sen(arctan(x)) | cosh x + asinh x | arcsen(x) | floor(2.5x) | round(x, 1) | x! | erf(x) | max(x, y, 1) | 2[x + 1]
    sen(30°) x | π x | x^2/(2 a) | 1/2 x | -x^2 | (x+y)(x-y) | e^(i x) e^(-i x) x`;
  // Only a bar with spaces on both sides separates, so the bars of |√x| survive.
  const malos = textos
    .split(/ \| |\n/)
    .map((t) => t.trim())
    .filter(Boolean)
    .flatMap((t) => distintos(t).map((d) => `${t} ${d}`));
  // The last text needs complex numbers and must be refused; its entry also shows that a refusal
  // is reported and not passed over.
  expect(malos).toEqual(['e^(i x) e^(-i x) x no compila']);
});

test('what is beyond it says so', () => {
  // Among them are a list, a temperature in °C, a bare comparison, an unknown name and a plain
  // number added to a length.
  for (const texto of ['[x, 1]', 'T_0 + x', 'x > 1', 'z', 'solve(x = 1, x)', 'Sum(c_n x, n, 1, 3)', 'x + 2 cm']) {
    expect(compilaReal(arbol(texto), ['x'], ambito), texto).toBeNull();
  }
});

test('a variable may count in a unit', () => {
  const f = compilaReal(arbol('v_0·t + 100 cm'), ['t'], ambito, {}, { t: parseUnit('ms') });
  // The argument is in ms: 500 is stored as 0.5 s, and 20 m/s · 0.5 s + 1 m = 11 m.
  expect(f!(500)).toBeCloseTo(11, 12);
});

/** Mulberry32: the same trees in every run. */
function azar(semilla: number): () => number {
  let s = semilla;
  return () => {
    s = (s + 0x6d2b79f5) | 0;
    let t = Math.imul(s ^ (s >>> 15), 1 | s);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    // `>>> 0` makes the bits unsigned, so the result lies in [0, 1) and an index made from it
    // stays inside its list.
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}

function escribe(r: () => number, hondura: number): string {
  const de = <T>(lista: readonly T[]): T => lista[Math.floor(r() * lista.length)]!;
  if (hondura === 0 || r() < 0.15) return de(['x', 'y', 'a', 'b', '2', '0.5', '3', '0', 'π', 'x', 'm']);
  const sub = () => escribe(r, hondura - 1);
  // These are functions so that only the chosen form draws more numbers and goes deeper. The
  // repeated first entry doubles the chance of an arithmetic operation.
  const formas = [
    () => `(${sub()} ${de(['+', '-', '·', '/'])} ${sub()})`,
    () => `(${sub()} ${de(['+', '-', '·', '/'])} ${sub()})`,
    () => `(${sub()})^${de(['2', '3', '(-1)', '0.5', '(1/3)', 'x', '0'])}`,
    () =>
      `${de(['sin', 'cos', 'tan', 'exp', 'ln', 'sqrt', 'abs', 'atan', 'asin', 'f', 'log', 'cbrt', 'sign'])}(${sub()})`,
    () => `-(${sub()})`,
    () => `2 (${sub()})`,
    () => `si(${sub()} < ${sub()}, ${sub()}, ${sub()})`,
  ];
  return de(formas)();
}

test('random expressions', () => {
  const malos: string[] = [];
  let compiladas = 0;
  for (let semilla = 1; semilla <= 1500; semilla++) {
    // The depth runs from 1 to 4 with the seed, and the seed in a message is enough to build the
    // same text again.
    const texto = escribe(azar(semilla), 1 + (semilla % 4));
    const d = distintos(texto);
    if (d[0] === 'no compila') continue;
    compiladas++;
    if (d.length) malos.push(`${semilla}: ${texto} ${d[0]}`);
  }
  expect(malos).toEqual([]);
  // Refused texts are skipped above, so without this count the test would also pass if nothing
  // compiled.
  expect(compiladas).toBeGreaterThan(1000);
});
