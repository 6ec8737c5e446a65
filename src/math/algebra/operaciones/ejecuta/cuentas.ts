/*
 * Solves three kinds of exercise with ordinary floating-point numbers: the rule of three,
 * percentages and the roots of a polynomial. The fields are read by lista and numero, values that
 * would cause a division by zero are refused, and the result is returned both as LaTeX and as
 * plain text. The rule of three and the roots also show their steps; percentages give just the
 * sentence with its result. The exported table links operation names to these runners.
 */
import type { Paso } from '../../../../core/ajenos';
import type { Complejo } from '../../../../core/numerico/complejo';
import { raicesPolinomio } from '../../../calculo/edo-metodos/raices';
import { binomica } from './complejo';
import { enFilas, factor, num, suma, tex } from './escribe';
import { lista, numero } from './lee';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

const A_DE = '\\;\\Rightarrow\\; x = ';

/**
 * Direct: if 2 cost 10, then 4 cost 10 · 4 / 2 = 20. Inverse: if 2 workers take 10 days, 4 take 2
 * · 10 / 4 = 5. The divisor is a in the first and c in the second, so c is checked only for the
 * inverse, while a = 0 is refused in both.
 */
function reglaDeTres(a: number, b: number, c: number, inversa: boolean): Respuesta {
  if (a === 0) throw new Error('El primer valor no puede ser cero.');
  if (inversa && c === 0) throw new Error('En la regla de tres inversa el tercer valor no puede ser cero.');
  const [A, B, C] = [a, b, c].map((x) => factor(x)) as [string, string, string];
  const x = inversa ? (a * b) / c : (b * c) / a;
  const planteo = inversa ? `${A} \\cdot ${B} = ${C} \\cdot x` : `\\frac{${A}}{${C}} = \\frac{${B}}{x}`;
  const despejada = inversa ? `x = \\frac{${A} \\cdot ${B}}{${C}}` : `x = \\frac{${B} \\cdot ${C}}{${A}}`;
  const nombre = inversa ? 'Proporción inversa (el producto es constante)' : 'Proporción directa';
  return {
    latex: `${planteo}${A_DE}${tex(x)}`,
    texto: `x = ${num(x)}`,
    numero: x,
    pasos: [paso(nombre, planteo), paso('Se despeja x', `${despejada} = ${tex(x)}`)],
  };
}

/**
 * One percentage question: x calculates, and dice builds the LaTeX sentence from numbers already
 * formatted. An entry that divides by a or b must declare it in divisor, because the check runs on
 * that field before x is called.
 */
interface Porcentaje {
  x(a: number, b: number): number;
  dice(a: string, b: string, x: string): string;
  /** The value that may not be 0, and what to say then. */
  divisor?: ['a' | 'b', string];
}

const PORCENTAJES: Readonly<Record<string, Porcentaje>> = {
  porcentaje_de: { x: (a, b) => (a * b) / 100, dice: (a, b, x) => `${b}\\,\\% \\text{ de } ${a} = ${x}` },
  que_porcentaje: {
    // The part comes first and the whole second: 30 out of 120 is 25 %.
    x: (a, b) => (a / b) * 100,
    dice: (a, b, x) => `${a} \\text{ es el } ${x}\\,\\% \\text{ de } ${b}`,
    divisor: ['b', 'El segundo valor no puede ser cero.'],
  },
  aumentar: {
    x: (a, b) => a * (1 + b / 100),
    dice: (a, b, x) => `${a} \\text{ aumentado un } ${b}\\,\\% = ${x}`,
  },
  descontar: {
    // 200 with 25 % off is 200 · 0.75 = 150.
    x: (a, b) => a * (1 - b / 100),
    dice: (a, b, x) => `${a} \\text{ con } ${b}\\,\\% \\text{ de descuento} = ${x}`,
  },
  variacion: {
    // The change is measured against the starting value: from 80 to 100 is 20 / 80 = 25 %, whereas
    // from 100 to 80 is −20 %.
    x: (a, b) => ((b - a) / a) * 100,
    dice: (_a, _b, x) => `\\text{variación} = ${x}\\,\\%`,
    divisor: ['a', 'El valor inicial no puede ser cero.'],
  },
};

/** Percentages count in per cent: "15 %" and "15" are the same there, and only there. */
const EN_PORCIENTO = new Set(['porcentaje_de', 'aumentar', 'descontar']);

const porcentajes: Ejecuta = (d, ctx) => {
  // A missing or unknown type falls back to the variation between two values instead of failing.
  const tipo = d.tipo && Object.hasOwn(PORCENTAJES, d.tipo) ? d.tipo : 'variacion';
  const { x: calcula, dice, divisor } = PORCENTAJES[tipo]!;
  // The unit option applies to b alone, since a is an ordinary amount in all the types.
  const valores = {
    a: numero(d.a, ctx),
    b: numero(d.b, ctx, EN_PORCIENTO.has(tipo) ? { unidad: '%' } : {}),
  };
  if (divisor && valores[divisor[0]] === 0) throw new Error(divisor[1]);
  const x = calcula(valores.a, valores.b);
  return { latex: dice(tex(valores.a), tex(valores.b), tex(x)), texto: num(x), numero: x };
};

/** Above this the exact work takes longer than a frame. */
const GRADO_MAX = 40;

/**
 * Writes a term the way it is read: 1 and −1 lose their digit before x, giving x^{2} or -x^{2},
 * but the constant term keeps it.
 */
const terminoDe = (c: number, potencia: number): string =>
  potencia === 0 ? tex(c) : `${c === 1 ? '' : c === -1 ? '-' : tex(c)}x${potencia === 1 ? '' : `^{${potencia}}`}`;

/**
 * Substitutes the coefficients and then simplifies: for 1, −3, 2 the root holds 9 − 8 = 1 and the
 * denominator is 2. A negative value under the root is shown as it is, since the roots may be
 * complex.
 */
function deSegundoGrado([a, b, c]: number[]): Paso {
  const dentro = `${factor(b!)}^{2} - 4 \\cdot ${factor(a!)} \\cdot ${factor(c!)}`;
  const formula = `x = \\frac{-b \\pm \\sqrt{b^{2} - 4ac}}{2a} = \\frac{${tex(-b!)} \\pm \\sqrt{${dentro}}}{2 \\cdot ${factor(a!)}}`;
  return paso(
    'Fórmula de segundo grado',
    `${formula} = \\frac{${tex(-b!)} \\pm \\sqrt{${tex(b! * b! - 4 * a! * c!)}}}{${tex(2 * a!)}}`,
  );
}

/**
 * Key for grouping equal roots. Both parts must match exactly, so two roots that differ in a last
 * decimal are counted apart.
 */
const clase = ({ re, im }: Complejo): string => `${re} ${im}`;

const raices: Ejecuta = ({ coeficientes }, ctx) => {
  const todos = lista(coeficientes, ctx);
  const primero = todos.findIndex((c) => c !== 0);
  // Leading zeros do not raise the degree: 0, 0, 1, −3, 2 becomes 1, −3, 2, of degree 2. If every
  // coefficient is zero, the list ends up empty and the next check refuses it.
  const c = primero < 0 ? [] : todos.slice(primero);
  if (c.length < 2) throw new Error('Eso no es un polinomio: da al menos dos coeficientes (grado 1).');
  if (c.length > GRADO_MAX + 1) throw new Error(`Hasta grado ${GRADO_MAX}; este es de grado ${c.length - 1}.`);
  const zs = raicesPolinomio(c);
  // Coefficients run from the highest power down, so position i has exponent length − 1 − i. Zero
  // terms are dropped.
  const polinomio = suma(c.flatMap((v, i) => (v === 0 ? [] : [terminoDe(v, c.length - 1 - i)])));
  const distintas = new Map<string, [Complejo, number]>();
  // Counts appearances of each root, keeping the root itself for the note. For x² − 2x + 1, two
  // identical roots of 1 lead to the word «doble». The numero field is filled only when there is a
  // single root and it is real.
  for (const z of zs) distintas.set(clase(z), [z, (distintas.get(clase(z))?.[1] ?? 0) + 1]);
  const multiples = [...distintas.values()].filter(([, veces]) => veces > 1);
  return {
    latex: enFilas(zs.map((z, i) => `x_{${i + 1}} = ${binomica(z, 8, tex)}`)),
    texto: zs.map((z) => binomica(z, 6, num)).join(', '),
    numero: zs.length === 1 && zs[0]!.im === 0 ? zs[0]!.re : null,
    pasos: [
      paso('Polinomio', polinomio),
      paso('Grado', `${c.length - 1}`),
      ...(c.length === 3 ? [deSegundoGrado(c)] : []),
    ],
    nota: multiples
      .map(([z, veces]) => `${binomica(z, 6, num)} es una raíz ${veces === 2 ? 'doble' : `de multiplicidad ${veces}`}.`)
      .join(' '),
  };
};

export const cuentas: Readonly<Record<string, Ejecuta>> = {
  regla_de_tres: (d, ctx) => reglaDeTres(numero(d.a, ctx), numero(d.b, ctx), numero(d.c, ctx), d.tipo === 'inversa'),
  porcentajes,
  raices_polinomio: raices,
};
