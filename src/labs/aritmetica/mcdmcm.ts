/*
 * Finds the MCD and MCM of a typed list from its prime factors and lays out the table of exponents
 * and the written steps. The list is checked and made non-negative first, and everything after
 * that relies on it. Both results come from one list of primes, taking the lowest or the highest
 * exponent. Euclid's divisions are added just for two non-zero numbers, and they receive the
 * results already worked out.
 */
import type { ChipLab, PasoLab, ResultadoLab } from '../../regions/lab';
import { LabRegion } from '../../regions/lab';
import type { AritmeticaLab } from '.';
import { big, bigTex, facTex, factoriza, type Potencia, tablaTex } from './enteros';

const [MAX, MUCHOS] = [1e12, 100];

function leeNumeros(lab: AritmeticaLab): { numeros: number[]; aviso?: string } {
  const escritos = lab.lista('lista');
  if (escritos.length > MUCHOS) throw new Error(`Hasta ${MUCHOS} números.`);
  // NaN is caught too: find returns it, and NaN is not undefined.
  const malo = escritos.find((x) => !Number.isInteger(x));
  if (malo !== undefined) throw new Error(`«${LabRegion.cif(malo)}» no es un entero.`);
  if (escritos.length < 2) throw new Error('Escribe al menos dos números separados por comas.');
  const numeros = escritos.map(Math.abs);
  // Below 2^53, so each integer is exact as a number and converts to BigInt without loss.
  if (numeros.some((x) => x > MAX)) throw new Error('Hasta 10¹² cada uno.');
  // With nothing but zeros there would be no primes at all, and the empty product would report an
  // MCD of 1.
  if (numeros.every((x) => x === 0)) {
    throw new Error('MCD(0, 0) no está definido: escribe algún número distinto de cero.');
  }
  const avisos = [
    escritos.some((x) => x < 0) && 'Los signos no cuentan: se toman los valores absolutos.',
    numeros.includes(0) && 'El 0 es múltiplo de todos: MCD(0, a) = a y el MCM es 0.',
  ].filter(Boolean);
  return { numeros, aviso: avisos.join(' ') || undefined };
}

/**
 * An empty list gives 1; [[2, 2], [3, 1]] gives 12. BigInt is needed because the MCM of many
 * numbers soon passes what a double holds exactly.
 */
const producto = (f: readonly Potencia[]): bigint => f.reduce((m, [p, e]) => m * BigInt(p) ** BigInt(e), 1n);

/** Euclid's divisions, and the combination of both numbers that gives their MCD. */
function euclides(x: number, y: number, mcd: bigint, mcm: bigint): PasoLab[] {
  // The larger number goes first, which spares a first division with quotient 0.
  const [A, B] = [BigInt(Math.max(x, y)), BigInt(Math.min(x, y))];
  const filas: string[][] = [];
  let [a, b] = [A, B];
  let [s0, s1, t0, t1] = [1n, 0n, 0n, 1n];
  // On each turn a = s0·A + t0·B and b = s1·A + t1·B. For 18 and 12 the quotients are 1 and 2, and
  // it ends with a = 6, s0 = 1, t0 = -1: 6 = 1·18 - 1·12.
  while (b) {
    const q = a / b;
    filas.push([a, b, q, a % b].map(bigTex));
    // Uses the quotient of the current a and b, so q must be taken before they move on.
    [s0, s1, t0, t1] = [s1, s0 - q * s1, t1, t0 - q * t1];
    [a, b] = [b, a % b];
  }
  const par = (k: bigint): string => (k < 0n ? `(${bigTex(k)})` : bigTex(k));
  return [
    {
      tex: tablaTex('rrrr', ['a', 'b', '\\text{cociente}', '\\text{resto}'], filas),
      nota: 'Algoritmo de Euclides: se divide y el resto pasa a ser el divisor; el último resto no nulo es el MCD.',
    },
    {
      tex: `${bigTex(mcd)} = ${par(s0)} \\cdot ${bigTex(A)} + ${par(t0)} \\cdot ${bigTex(B)}`,
      nota: 'Identidad de Bézout: el MCD siempre se escribe como combinación entera de los dos números (Euclides extendido).',
    },
    {
      tex: `\\operatorname{MCM}(a, b) = \\frac{a \\cdot b}{\\operatorname{MCD}(a, b)} = \\frac{${bigTex(A * B)}}{${bigTex(mcd)}} = ${bigTex(mcm)}`,
    },
  ];
}

/** Greatest common divisor and least common multiple, by primes and by Euclid. */
export function mcdmcm(lab: AritmeticaLab): ResultadoLab {
  const { numeros, aviso } = leeNumeros(lab);
  const factores = numeros.map((x) => new Map(x ? factoriza(x).f : []));
  // Zeros stay out of the choice of exponents; their empty maps would pull each minimum down to 0,
  // and MCD(0, 12) would come out as 1 instead of 12.
  const enteros = factores.filter((_, i) => numeros[i] !== 0);
  const todos = [...new Set(factores.flatMap((f) => [...f.keys()]))].sort((a, b) => a - b);
  // A prime that a number lacks counts as exponent 0, and primes left at 0 are dropped. For 24,
  // 36, 60 the minimum keeps 2²·3 = 12 and the maximum 2³·3²·5 = 360.
  const con = (elige: (...e: number[]) => number): Potencia[] =>
    todos.map((p) => [p, elige(...enteros.map((f) => f.get(p) ?? 0))] as const).filter(([, e]) => e > 0);
  const [comunes, mayores] = [con(Math.min), con(Math.max)];
  const conCero = numeros.includes(0);
  const [mcd, mcm] = [producto(comunes), conCero ? 0n : producto(mayores)];
  const [a, b] = numeros as [number, number];
  const dos = numeros.length === 2;
  const resultados: ChipLab[] = [
    { rot: 'MCD', txt: big(mcd), clase: 'ok' },
    { rot: 'MCM', txt: big(mcm), clase: 'ok' },
  ];
  // The product rule holds for two numbers, not for longer lists.
  if (dos) resultados.push({ rot: 'MCD · MCM', txt: `${big(mcd * mcm)} = ${big(a)} · ${big(b)} ✓` });
  // of three numbers, two may share a prime that the third lacks
  const sinComunes = dos ? 'No comparten ningún primo' : 'Ningún primo los divide a todos';
  if (mcd === 1n) resultados.push({ rot: 'coprimos', txt: `sí: ${sinComunes.toLowerCase()}` });
  const igual = (f: readonly Potencia[], valor: bigint): string => (f.length ? `${facTex(f)} = ${bigTex(valor)}` : '1');
  return {
    resultados,
    aviso,
    tabla: {
      cab: ['número', ...todos.map(String)],
      // the primes are part of the answer
      cabResuelta: true,
      dadas: [0],
      filas: numeros.map((x, i) => [
        big(x),
        ...todos.map((p) => {
          const e = factores[i]!.get(p);
          return x === 0 ? '—' : e ? { txt: String(e), clase: 'v' } : '·';
        }),
      ]),
    },
    pasos: [
      ...numeros.flatMap((x, i) => (x ? [{ tex: `${bigTex(x)} = ${facTex([...factores[i]!])}` }] : [])),
      {
        tex: `\\operatorname{MCD} = ${igual(comunes, mcd)}`,
        nota: comunes.length ? 'Los primos COMUNES con el MENOR exponente.' : `${sinComunes}: el MCD es 1.`,
      },
      {
        tex: `\\operatorname{MCM} = ${conCero ? '0' : igual(mayores, mcm)}`,
        nota: conCero
          ? 'Con un 0 en la lista el único múltiplo común es 0.'
          : 'TODOS los primos con el MAYOR exponente.',
      },
      ...(dos && !conCero ? euclides(a, b, mcd, mcm) : []),
    ],
    nota: 'La tabla muestra el exponente de cada primo en cada número.',
  };
}
