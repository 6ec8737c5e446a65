/*
 * Takes a positive whole number apart into its divisors. One factorization feeds nearly
 * everything: the ladder of divisions, the list of divisors, their count and sum, and the class of
 * the number. The divisors are also laid out in pairs, while the table of divisibility rules is
 * worked out from the decimal digits of the number.
 */
import type { CeldaLab, PasoLab, ResultadoLab } from '../../regions/lab';
import type { AritmeticaLab } from '.';
import { big, bigTex, divisoresDe, facTex, factoriza, type Potencia, tablaTex } from './enteros';

/**
 * Trial division goes up to the square root, so this limit means candidates up to a million.
 */
const MAX = 1e12;
/**
 * Pairs written out before the table is cut short. The note in parejas spells out this 30 in its
 * text, so the two must change together.
 */
const PAREJAS = 30;

/** Each rule of divisibility as it reads for one number. */
function criterios(n: number): (readonly [k: number, texto: string])[] {
  // Numbers up to MAX are written in plain digits, without an exponent, so the string can be cut
  // and summed digit by digit.
  const cifras = String(n);
  const ultima = cifras.at(-1)!;
  // A shorter number comes back whole: for 7 both are '7'.
  const [dos, tres] = [cifras.slice(-2), cifras.slice(-3)];
  const suma = [...cifras].reduce((s, c) => s + Number(c), 0);
  // Signs alternate starting from the units, which keeps the sum congruent to n modulo 11: 209
  // gives 9 - 0 + 2 = 11.
  const alterna = [...cifras].reverse().reduce((s, c, i) => s + (i % 2 ? -Number(c) : Number(c)), 0);
  // The verdicts test n itself; the digit sums and endings only supply the wording.
  const si = (k: number): boolean => n % k === 0;
  const multiplo = (k: number): string => `${si(k) ? ', múltiplo' : ', que no es múltiplo'} de ${k}`;
  const son = (k: number): string => `${si(k) ? ' son' : ' no son'} múltiplo de ${k}`;
  // The rule needs a digit to remove and something left over, so numbers of one digit get a
  // sentence of their own.
  const siete = (): string => {
    if (n === 7) return 'es 7';
    if (n < 7) return 'es menor que 7';
    if (n < 10) return 'es de una cifra y no es 7';
    // 343 gives 34 − 2·3 = 28, a multiple of 7 like 343. The test carries over because ten times
    // the new number is n − 21c. It can be negative: 19 gives 1 − 18 = −17.
    const [resto, c] = [Math.floor(n / 10), n % 10];
    return `se quita la última cifra y se le resta su doble: ${resto} − 2·${c} = ${resto - 2 * c}${multiplo(7)}`;
  };
  return [
    [2, `termina en ${ultima}, cifra ${si(2) ? 'par' : 'impar'}`],
    [3, `la suma de cifras es ${suma}${multiplo(3)}`],
    [4, `las dos últimas cifras (${dos})${son(4)}`],
    [5, `termina en ${ultima}${si(5) ? ' (0 o 5)' : ', no en 0 ni 5'}`],
    [6, si(6) ? 'es divisible por 2 y por 3' : 'no es divisible por 2 y por 3 a la vez'],
    [7, siete()],
    [8, `las tres últimas cifras (${tres})${son(8)}`],
    [9, `la suma de cifras es ${suma}${multiplo(9)}`],
    [10, `termina en ${ultima}${si(10) ? '' : ', no en 0'}`],
    [11, `la suma alternada de cifras es ${alterna}${multiplo(11)}`],
    [25, `termina en ${dos}${si(25) ? ' (00, 25, 50 o 75)' : ', no en 00, 25, 50 ni 75'}`],
  ];
}

/**
 * Fixing n first gives a function that map can apply to each rule. Hyphens become real minus signs
 * here, which covers the negative values of the rules for 7 and 11.
 */
const filaDe =
  (n: number) =>
  ([k, texto]: readonly [number, string]): (string | CeldaLab)[] => [
    String(k),
    n % k === 0 ? { txt: 'sí', clase: 'v' } : { txt: 'no', clase: 'f' },
    texto.replaceAll('-', '−'),
  ];

/**
 * The quotient in each step is ignored because it is the left number of the next row. The last
 * quotient is 1, added by hand: 12 gives 12|2, 6|2, 3|3, 1. For n = 1 there is nothing to divide
 * and no step.
 */
function escalera(pasos: readonly (readonly [number, number, number])[]): PasoLab[] {
  if (!pasos.length) return [];
  const filas = [...pasos.map(([m, p]) => `${bigTex(m)} & ${bigTex(p)}`), '1 &'];
  return [
    {
      tex: `\\begin{array}{r|l}${filas.join(' \\\\ ')}\\end{array}`,
      nota: 'Divisiones sucesivas por el primo más pequeño que quepa: a la izquierda lo que va quedando, a la derecha el primo.',
    },
  ];
}

function formulas(f: readonly Potencia[], tau: number, sigma: number): PasoLab[] {
  if (!f.length) return [{ tex: '\\tau(1) = 1', nota: 'El 1 solo tiene un divisor: él mismo.' }];
  // For 12 = 2²·3, τ is (2 + 1)(1 + 1) = 6 and σ is 7 · 4 = 28. The totals are passed in from the
  // list of divisors, and the products are only written out.
  return [
    {
      tex: `\\tau(n) = ${f.map(([, e]) => `(${e} + 1)`).join('')} = ${tau}`,
      nota: 'Cuántos divisores: cada exponente más uno, multiplicados. Cada divisor es una elección de exponente para cada primo.',
    },
    {
      tex: `\\sigma(n) = ${f.map(([p, e]) => `\\frac{${bigTex(p)}^{${e + 1}} - 1}{${bigTex(p)} - 1}`).join(' \\cdot ')} = ${bigTex(sigma)}`,
      nota: 'La suma de todos los divisores, con la fórmula de la serie geométrica por cada primo.',
    },
  ];
}

function parejas(n: number, d: readonly number[]): PasoLab {
  // Rounding up keeps the middle divisor of a square: 36 has 9 divisors and 5 pairs, the last
  // being 6 · 6.
  const cuantas = Math.ceil(d.length / 2);
  // Relies on d being ascending: the i-th smallest and the i-th largest multiply to n.
  const filas = d.slice(0, Math.min(cuantas, PAREJAS)).map((x, i) => [x, d.at(-1 - i)!, n].map(bigTex));
  if (cuantas > PAREJAS) filas.push(['\\vdots', '\\vdots', '\\vdots']);
  return {
    tex: tablaTex('rrr', ['d', 'n/d', 'd \\cdot n/d'], filas),
    nota:
      n === 1
        ? 'Una sola pareja: el 1 consigo mismo.'
        : `Los ${d.length} divisores van por parejas cuyo producto es n${cuantas > PAREJAS ? ' (se muestran las 30 primeras)' : ''}; si n es un cuadrado, la del medio se repite.`,
  };
}

/** Everything about the divisors of a whole number. */
export function divisores(lab: AritmeticaLab): ResultadoLab {
  const n = lab.entero('n');
  if (n < 1) throw new Error('Escribe un entero positivo.');
  if (n > MAX) throw new Error('Hasta 10¹² (un billón): más grande tarda demasiado en factorizar aquí.');
  const { f, pasos } = factoriza(n);
  const d = divisoresDe(f);
  const sigma = d.reduce((s, x) => s + x, 0);
  const propios = sigma - n;
  // One prime with exponent 1. The number 1 has no factors, so it fails this test and gets its own
  // wording below.
  const primo = f.length === 1 && f[0]![1] === 1;
  // Compares n with the sum of its divisors other than itself: 6 gives 6, perfect; 12 gives 16,
  // abundant; 8 gives 7, deficient. The 1 leaves first, or its sum of 0 would class it as
  // deficient.
  const clase = (): string => {
    if (n === 1) return '—';
    if (propios === n) return 'perfecto (la suma de los propios es n)';
    return propios > n ? 'abundante (σ − n > n)' : 'deficiente (σ − n < n)';
  };
  return {
    resultados: [
      { rot: 'n', txt: big(n) },
      primo
        ? { rot: 'primo', txt: 'sí', clase: 'ok' }
        : { rot: 'primo', txt: n === 1 ? 'no (el 1 no es primo ni compuesto)' : 'no (compuesto)' },
      { rot: 'factorización', tex: facTex(f) },
      { rot: 'divisores τ(n)', txt: String(d.length) },
      { rot: 'suma σ(n)', txt: big(sigma) },
      { rot: 'clase', txt: clase() },
    ],
    pasos: [
      ...escalera(pasos),
      {
        tex: `${bigTex(n)} = ${facTex(f)}`,
        nota: 'La descomposición es única (teorema fundamental de la aritmética).',
      },
      ...formulas(f, d.length, sigma),
      parejas(n, d),
    ],
    tabla: { cab: ['divisible por', '¿sí?', 'criterio'], filas: criterios(n).map(filaDe(n)) },
    nota: 'La tabla es la de los criterios de divisibilidad; los divisores por parejas están en el paso a paso.',
  };
}
