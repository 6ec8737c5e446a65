/*
 * Solves an inequality whose tree is a sum of logarithms by merging them into one power product
 * per side and comparing those products without logarithms. The tree is first flattened into
 * factors, bases and arguments, then brought to one base and scaled to whole exponents. What
 * remains is a fraction inequality, whose solution is cut with the domain where the arguments are
 * positive. A null at a stage means that the tree does not fit this method, and it reaches the
 * caller as null.
 */
import { escrito, menos, nodoTxt, num, tieneVar } from './arbol';
import { aRac, constanteDe } from './fraccion';
import { corta, dentro, TODO } from './intervalos';
import { conCero, relTxt, txtIntervalos, voltea } from './notacion';
import { finito, sinRepetir } from './punto';
import {
  R0,
  R1,
  type Rac,
  rac,
  rCmp,
  rDeNumero,
  rDiv,
  rEs,
  rMul,
  rNeg,
  rNum,
  rPotSiCabe,
  rSig,
  rSuma,
  rTex,
} from './rac';
import { marca, resuelveFraccion } from './racional';
import type { Base, Estima, Nodo, NodoFn, Paso, Rel } from './tipos';

/** k·log_b(w); b is null for e. */
interface Sumando {
  k: Rac;
  b: Rac | null;
  w: Nodo;
}

/**
 * The value is the sum of logs plus resto: 2·log_3(x) − 1 has one entry with k = 2 and b = 3, and
 * resto = −1.
 */
interface Suma {
  logs: Sumando[];
  resto: Rac;
}

const por = (s: Suma, c: Rac): Suma => ({
  logs: s.logs.map((l) => ({ ...l, k: rMul(l.k, c) })),
  resto: rMul(s.resto, c),
});

/**
 * The exact baseR wins over the double in base, and a log with neither is decimal.
 */
const baseDe = (n: NodoFn): Rac | null => (n.n === 'ln' ? null : (n.baseR ?? rDeNumero(n.base ?? 10)));

/** The tree as a sum of logarithms, each times a number, and one more number; null when it is none. */
function enSuma(n: Nodo, estima: Estima): Suma | null {
  // Tried before anything else, so a subtree with a constant value goes whole into resto.
  const c = constanteDe(n, estima);
  if (c) return { logs: [], resto: c };
  if (n.t === 'fn' && (n.n === 'ln' || n.n === 'log')) return { logs: [{ k: R1, b: baseDe(n), w: n.a }], resto: R0 };
  if (n.t === 'neg') {
    const a = enSuma(n.a, estima);
    return a && por(a, rac(-1));
  }
  if (n.t !== 'op') return null;
  const [a, b] = [enSuma(n.a, estima), enSuma(n.b, estima)];
  if (!a || !b) return null;
  const signo = rac(n.o === '-' ? -1 : 1);
  if (n.o === '+' || n.o === '-') {
    const otra = por(b, signo);
    return { logs: [...a.logs, ...otra.logs], resto: rSuma(a.resto, otra.resto) };
  }
  // A product stays a sum of logarithms only if one side has none; that side is then just its
  // resto, which scales the other. log(x)·log(y) gives null.
  if (n.o === '*' && !(a.logs.length && b.logs.length)) return a.logs.length ? por(a, b.resto) : por(b, a.resto);
  // Only a nonzero number may divide; a logarithm below the bar gives null.
  return n.o === '/' && !b.logs.length && rSig(b.resto) ? por(a, rDiv(R1, b.resto)) : null;
}

const EXPONENTE_MAX = 12;

/** One base for all, so that b^k is each of theirs: log_4(x) is log_2(x)/2. */
function aUnaBase(logs: readonly Sumando[]): { b: Rac | null; ks: Rac[] } | null {
  // Each base is tried as the common one. With bases 4 and 2, 4 fails because no whole power of it
  // is 2; then 2 works, and the factor of log_4 is halved.
  for (const { b } of logs) {
    const ks = logs.map((l) => {
      // null stands for e, so ln matches only ln: mixed with a numeric base it gives no common
      // base.
      if (!l.b || !b) return l.b === b ? l.k : null;
      // The quotient of doubles only guesses the exponent; rEs confirms it exactly. A guess of 0
      // is dropped, as k is divided by n.
      const n = Math.round(Math.log(rNum(l.b)) / Math.log(rNum(b)));
      const potencia = n === 0 ? null : rPotSiCabe(b, n);
      return potencia && rEs(potencia, l.b) ? rDiv(l.k, rac(n)) : null;
    });
    if (ks.every((k) => k !== null)) return { b, ks };
  }
  return null;
}

const mcm = (numeros: readonly bigint[]): bigint =>
  numeros.reduce((m, n) => {
    let [x, y] = [m, n];
    // Euclid's algorithm: x ends as the greatest common divisor, and dividing by it first keeps
    // the product exact.
    while (y) [x, y] = [y, x % y];
    return (m / x) * n;
  }, 1n);

/** A product of powers; 1 when there is none. */
function producto(factores: readonly { w: Nodo; k: number }[]): Nodo {
  const potencias = factores.map(({ w, k }): Nodo => (k === 1 ? w : { t: 'op', o: '^', a: w, b: num(rac(k)) }));
  const [primera = num(R1), ...resto] = potencias;
  return resto.reduce<Nodo>((a, b) => ({ t: 'op', o: '*', a, b }), primera);
}

/**
 * rel compares the logarithms and relf their arguments; they differ only for an order relation
 * with a base below 1.
 */
interface Junta {
  logs: readonly Sumando[];
  b: Rac | null;
  izq: Nodo;
  der: Nodo;
  rel: Rel;
  relf: Rel;
  D: string;
}

function pasosDe({ logs, b, izq, der, rel, relf, D }: Junta, v: string): Paso[] {
  const [p, q] = [nodoTxt(izq, true), nodoTxt(der, true)];
  const log = b ? `\\log_{${rTex(b)}}` : '\\ln';
  const positivos = logs.filter(({ w }) => tieneVar(w, v)).map(({ w }) => `${nodoTxt(w, true)} > 0`);
  return [
    {
      tex: [...new Set(positivos)].join(',\\quad '),
      nota: `EL DOMINIO PRIMERO: solo se puede tomar logaritmo de un número ESTRICTAMENTE positivo. Dominio: ${D}.`,
      clase: 'clave',
    },
    {
      tex: `${log}\\left(${p}\\right) ${relTxt(rel, true)} ${log}\\left(${q}\\right)`,
      nota: 'Se junta todo en un logaritmo a cada lado: la suma es el logaritmo del producto, y el número de delante sube como exponente.',
    },
    {
      tex: `${p} ${relTxt(relf, true)} ${q}`,
      nota:
        rel === relf
          ? 'Se quitan los logaritmos. Base mayor que 1: el sentido se mantiene.'
          : 'Se quitan los logaritmos. ¡OJO! Base entre 0 y 1: la desigualdad CAMBIA DE SENTIDO.',
      ...(rel === relf ? {} : { clase: 'clave' as const }),
    },
    {
      txt: 'Se corta con el dominio',
      nota: `Las soluciones que se salen de ${D} se tiran: ahí algún logaritmo no existe.`,
    },
  ];
}

/** Logarithms of several things that add up: they become one, and go. Null when the tree is no such sum. */
export function resuelveSumaDeLogs(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base | null {
  const suma = enSuma(nodo, estima);
  const comun = suma?.logs.length ? aUnaBase(suma.logs) : null;
  if (!suma || !comun) return null;
  const { b } = comun;
  // Whole exponents, on the side where they are positive.
  const d = rac(mcm([suma.resto.d, ...comun.ks.map((k) => k.d)]));
  // d is a multiple of every denominator, so these are whole. log_2(x) + log_4(x) − 3 has factors
  // 1 and 1/2, d = 2, exponents 2 and 1, and c = 6: x²·x against 2⁶. rel is left as it is, which
  // relies on d being positive.
  const ks = comun.ks.map((k) => rNum(rMul(k, d)));
  const c = rNum(rMul(rNeg(suma.resto), d));
  // The limit applies after scaling: with log_2(x) + log_4(x) − 7, c is 14 and the method gives
  // up.
  if ([...ks, c].some((k) => Math.abs(k) > EXPONENTE_MAX)) return null;
  // Negative factors change side with their sign turned. A factor of 0 lands on neither side, yet
  // its argument still counts for the domain.
  const lado = (signo: 1 | -1) =>
    suma.logs.flatMap(({ w }, i) => (ks[i]! * signo > 0 ? [{ w, k: ks[i]! * signo }] : []));
  const base: Nodo = b ? num(b) : { t: 'cte', n: 'e' };
  // Unlike the arguments, the base may carry a negative exponent: log_2(x) + 3 > 0 becomes x >
  // 2^(−3).
  const [izq, der] = [producto(lado(1)), producto([...(c ? [{ w: base, k: c }] : []), ...lado(-1)])];
  const f = aRac(menos(izq, der), v, estima);
  const dominios = suma.logs.map(({ w }) => aRac(w, v, estima));
  if (!f || !dominios.every((w) => w !== null)) return null;
  // Needed because a product can be positive with both factors negative. log_2(x) + log_2(x − 2) >
  // 3 becomes x(x − 2) > 8, true for x < −2 or x > 4; the domain x > 2 leaves only x > 4.
  const D = dominios.reduce((s, w) => corta(s, resuelveFraccion(w.P, w.Q, '>').solucion), TODO);
  const crece = !b || rCmp(b, R1) > 0;
  const relf = crece ? rel : voltea(rel);
  const r = resuelveFraccion(f.P, f.Q, relf);
  const solucion = corta(r.solucion, D);
  const bordes = [...D.flatMap((t) => [t.a, t.b]), ...r.criticos.map((m) => m.punto)].filter(finito);
  return {
    tipo: 'logaritmica',
    variable: v,
    solucion,
    dominio: D,
    criticos: sinRepetir(bordes, (p) => p).map((p) => marca(p, 'frontera', !dentro(solucion, p))),
    tablaSignos: null,
    pasos: pasosDe({ logs: suma.logs, b, izq, der, rel, relf, D: txtIntervalos(D) }, v),
    normalizada: conCero(escrito(nodo), rel),
    aprox: r.aprox || estima.aprox,
  };
}
