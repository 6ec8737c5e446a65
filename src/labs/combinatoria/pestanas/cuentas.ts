/*
 * Gives the exact value of six kinds of count and the written explanation of each, both keyed by
 * the codes in CUENTAS. cuantos does the arithmetic in bigint, and chips and steps both take their
 * number from it. For the steps, pasosDe writes that value in TeX and hands it to the entry of its
 * kind in PASOS, which adds the formula, the note and in most kinds an everyday example.
 */
import { big, bigTex, fact, nCR, nCr, nPr, producto } from '../../../math/estadistica/combinatoria';
import type { ChipLab, PasoLab } from '../../../regions/lab';
import { conPlural } from '../../comun/plural';

/** Variations, with repetition; permutations, in a circle; combinations, with repetition. */
export const CUENTAS = ['V', 'VR', 'P', 'PC', 'C', 'CR'] as const;
/**
 * Taken from the list, so a new code will not compile until ROTULOS and PASOS have it. cuantos and
 * ejemplo give no such warning: their last branch would treat it as CR.
 */
export type Cuenta = (typeof CUENTAS)[number];

/** Up to so many factors are written one by one. */
const A_MANO = 8;
/**
 * With 0 or 1 factors there is no product to show.
 */
const aMano = (r: number): boolean => r > 1 && r <= A_MANO;

/** How many there are. Nobody can be seated at no table. */
export function cuantos(que: Cuenta, n: number, r: number): bigint {
  switch (que) {
    case 'V':
      return nPr(n, r);
    case 'VR':
      // VR(0, 0) comes out as 1, the empty choice. A negative r would throw here, as bigint powers
      // take no negative exponent.
      return BigInt(n) ** BigInt(r);
    case 'P':
      return fact(n);
    case 'PC':
      return n === 0 ? 0n : fact(n - 1);
    case 'C':
      return nCr(n, r);
    default:
      return nCR(n, r);
  }
}

const ROTULOS: Record<Cuenta, string> = {
  V: 'V(n, r) = nPr',
  VR: 'VR(n, r) = nʳ',
  P: 'P(n) = n!',
  PC: 'PC(n) = (n−1)!',
  C: 'C(n, r) = nCr',
  CR: 'CR(n, r)',
};

/**
 * PC(0) is shown as a dash, though cuantos answers 0 for it.
 */
export const ficha = (que: Cuenta, n: number, r: number): ChipLab => ({
  rot: ROTULOS[que],
  txt: que === 'PC' && n === 0 ? '—' : big(cuantos(que, n, r)),
});

/**
 * Serves V, VR, C and CR, the last by falling through; the entries for P and PC word their own
 * notes.
 */
function ejemplo(que: Cuenta, n: number, r: number): string {
  if (que === 'V') {
    return r === 2
      ? `Ejemplo: elegir presidente y secretario entre ${conPlural(n, 'persona')}.`
      : `Ejemplo: repartir ${conPlural(r, 'cargo')}${r === 1 ? '' : ' distintos'} entre ${conPlural(n, 'persona')}.`;
  }
  if (que === 'VR')
    return `Ejemplo: claves de ${conPlural(r, 'cifra')} con ${conPlural(n, 'símbolo')} (se pueden repetir).`;
  if (que === 'C') return `Ejemplo: elegir un comité de ${conPlural(r, 'persona')} entre ${n} (sin cargos).`;
  return `Ejemplo: pedir ${conPlural(r, 'bola')} de helado entre ${conPlural(n, 'sabor', 'sabores')} (se pueden repetir).`;
}

/**
 * Carries its own equals sign, so that it can vanish from the formula: V(5, 3) writes its three
 * factors before 60, while V(20, 9) goes straight to the value.
 */
const conFactores = (n: number, r: number): string => (aMano(r) ? `${producto(n, r)} = ` : '');

type Escribe = (n: number, r: number, valor: string) => PasoLab[];

const PASOS: Record<Cuenta, Escribe> = {
  // With r > n the general formula would print the factorial of a negative number, so that case
  // has a step of its own. C does the same.
  V: (n, r, valor) =>
    r > n
      ? [
          {
            tex: `V_{${n},${r}} = 0`,
            nota: 'r > n: no se pueden tomar más elementos de los que hay (la fórmula con factoriales no se aplica).',
          },
        ]
      : [
          {
            tex: `V_{${n},${r}} = \\frac{n!}{(n-r)!} = \\frac{${n}!}{${n - r}!} = ${conFactores(n, r)}${valor}`,
            nota: `Importa el orden y no se repite: n opciones para el primero, n − 1 para el segundo… r factores. ${ejemplo('V', n, r)}`,
          },
        ],
  VR: (n, r, valor) => [
    {
      tex: `VR_{${n},${r}} = n^{r} = ${n}^{${r}} = ${valor}`,
      nota: `Importa el orden y se puede repetir: n opciones en cada uno de los r puestos. ${ejemplo('VR', n, r)}`,
    },
  ],
  // Takes no notice of r: all n elements are placed, so the factors are written as for V(n, n).
  P: (n, _r, valor) => [
    {
      tex: `P_{${n}} = n! = ${conFactores(n, n)}${valor}`,
      nota: `Se ordenan TODOS los elementos: es V(n, n). Ejemplo: formar una fila con ${conPlural(n, 'persona')}.`,
    },
  ],
  PC: (n, _r, valor) =>
    n === 0
      ? [{ txt: 'PC(0) no tiene sentido: no hay a quién sentar en la mesa.' }]
      : [
          {
            tex: `PC_{${n}} = (n - 1)! = ${n - 1}! = ${valor}`,
            nota: 'En círculo (mesa redonda) girar no cambia la disposición: se fija uno y se ordenan los demás.',
          },
        ],
  // The second step reaches the same value from the variations: V(5, 2) = 20 counts each pair 2!
  // times, and 20 / 2 = 10.
  C: (n, r, valor) =>
    r > n
      ? [
          {
            tex: `\\binom{${n}}{${r}} = 0`,
            nota: `r > n: no hay grupos de ${r} elementos entre ${n} (la fórmula con factoriales no se aplica).`,
          },
        ]
      : [
          {
            tex: `\\binom{${n}}{${r}} = \\frac{n!}{r!\\,(n-r)!} = \\frac{${n}!}{${r}!\\,${n - r}!} = ${valor}`,
            nota: `No importa el orden: cada grupo aparece r! veces entre las variaciones, así que se divide. ${ejemplo('C', n, r)}`,
          },
          {
            tex: `\\binom{${n}}{${r}} = \\frac{V_{${n},${r}}}{${r}!} = \\frac{${bigTex(nPr(n, r))}}{${bigTex(fact(r))}} = ${valor}`,
          },
        ],
  // CR(3, 2) is written as C(4, 2) = 6.
  CR: (n, r, valor) => [
    {
      tex: `CR_{${n},${r}} = \\binom{n + r - 1}{r} = \\binom{${n + r - 1}}{${r}} = ${valor}`,
      nota: `Sin orden y con repetición: es repartir r bolas en n cajas («barras y estrellas»). ${ejemplo('CR', n, r)}`,
    },
  ],
};

export const pasosDe = (que: Cuenta, n: number, r: number): PasoLab[] => PASOS[que](n, r, bigTex(cuantos(que, n, r)));
