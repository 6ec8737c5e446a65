/*
 * Turns a list of linear inequalities in x and y into the region of the plane where they all hold.
 * Each text is parsed and its coefficients are found by evaluating the tree at a few points. Two
 * forms then travel side by side: exact half-planes, which decide emptiness, boundedness and
 * vertices, and floating-point restrictions, which serve the drawing, the wording and the cumple
 * test.
 */
import { analiza } from './analiza';
import { menos, nodoTxt, num, recorre, sustituye } from './arbol';
import { err, InecuacionError } from './error';
import { constanteDe } from './fraccion';
import { relTxt } from './notacion';
import { numTxt, R0, type Rac, rac, rEs, rEs0, rMul, rNeg, rNum, rRes, rSuma } from './rac';
import { contiene, interior, type Semiplano, sinCota, vertices } from './semiplanos';
import type { Escrito, Nodo, Opciones, Paso, Rel } from './tipos';

/** a·x + b·y + c compared with 0. */
export interface Restriccion {
  /**
   * The coefficients belong to left side minus right side and keep the typed direction: x + y >= 2
   * is stored as 1, 1, −2 with '>='.
   */
  a: number;
  b: number;
  c: number;
  rel: Rel;
  texto: string;
  tex: string;
  estricta: boolean;
}

export interface Vertice {
  x: number;
  y: number;
  /** The positions of the two restrictions whose borders cross there. */
  de: [number, number];
  txt: string;
}

export interface Region {
  ok: true;
  tipo: 'region';
  variables: ['x', 'y'];
  restricciones: Restriccion[];
  vertices: Vertice[];
  /**
   * Also false for an empty region, so vacia has to be read first.
   */
  acotada: boolean;
  vacia: boolean;
  /**
   * The origin if it meets all the restrictions, otherwise the point found by interior.
   */
  puntoDentro: { x: number; y: number } | null;
  /**
   * Works on floating-point numbers with a small tolerance, unlike the exact tests behind vertices
   * and vacia.
   */
  cumple: (x: number, y: number) => boolean;
  pasos: Paso[];
  entrada: Escrito;
  nota: string;
}

interface Lineal {
  a: Rac;
  b: Rac;
  c: Rac;
}

function valorEn(nodo: Nodo, x: Rac, y: Rac): Rac | null {
  // The map is keyed by node, so each appearance of x and y gets its own entry and all are
  // replaced in one pass.
  const cambios = new Map<Nodo, Nodo>();
  for (const n of recorre(nodo)) {
    if (n.t === 'var' && (n.n === 'x' || n.n === 'y')) cambios.set(n, num(n.n === 'x' ? x : y));
  }
  try {
    return constanteDe(sustituye(nodo, cambios), { aprox: false });
  } catch (error) {
    // A point where the tree cannot be evaluated, such as 1/x at x = 0, counts as no value; other
    // errors are not swallowed.
    if (error instanceof InecuacionError) return null;
    throw error;
  }
}

/**
 * Points apart from the three that fix the coefficients. x·y is 0 at those three and would read as
 * 0x + 0y + 0, but at (2, 3) it is 6; |x| agrees with x there and parts from it at (−1, 4).
 */
const PRUEBAS: [Rac, Rac][] = [
  [rac(2), rac(3)],
  [rac(-1), rac(4)],
  [rac(5), rac(-2)],
  [rac(1, 2), rac(1, 4)],
];

/** a·x + b·y + c for a tree that is just that, else null. */
function lineal2(nodo: Nodo): Lineal | null {
  // The value at the origin is c, and one step along each axis adds a or b. For 2x + y − 6 the
  // values are −6, −4 and −5, so a = 2 and b = 1.
  const [c, conX, conY] = [valorEn(nodo, R0, R0), valorEn(nodo, rac(1), R0), valorEn(nodo, R0, rac(1))];
  if (!c || !conX || !conY) return null;
  const [a, b] = [rRes(conX, c), rRes(conY, c)];
  const plano = PRUEBAS.every(([x, y]) => {
    const v = valorEn(nodo, x, y);
    return v && rEs(v, rSuma(rSuma(rMul(a, x), rMul(b, y)), c));
  });
  return plano ? { a, b, c } : null;
}

interface Leida {
  dato: Restriccion;
  semiplano: Semiplano;
}

/**
 * Reads one text into both forms; k is its position counted from 1, used in the message.
 */
function lee(texto: string, k: number, opciones: Opciones): Leida {
  const r = analiza(texto, opciones);
  if (r.cadena) throw err('En la región del plano no se admiten inecuaciones dobles: escríbelas como dos.');
  if (r.rel === '!=' || r.rel === '=') {
    throw err(`«${relTxt(r.rel)}» no delimita una región del plano: usa <, ≤, > o ≥.`);
  }
  const l = lineal2(menos(r.izq, r.der));
  if (!l) {
    throw err(
      `La inecuación ${k}.ª («${texto}») no es lineal en x e y. La región del plano se dibuja con rectas: a·x + b·y ≤ c.`,
    );
  }
  // With both coefficients 0 there is no line to draw, and pasoRecta relies on at least one being
  // different from 0.
  if (rEs0(l.a) && rEs0(l.b)) throw err(`En «${texto}» no aparecen ni x ni y.`);
  // The strict signs < and > are one character long, <= and >= are two.
  const estricta = r.rel.length === 1;
  // The half-planes are all written as a·x + b·y + c below 0, so > and >= change every sign: x + y
  // − 2 ≥ 0 becomes −x − y + 2 ≤ 0.
  const signo = (q: Rac): Rac => (r.rel[0] === '<' ? q : rNeg(q));
  return {
    dato: {
      a: rNum(l.a),
      b: rNum(l.b),
      c: rNum(l.c),
      rel: r.rel,
      texto,
      tex: `${nodoTxt(r.izq, true)} ${relTxt(r.rel, true)} ${nodoTxt(r.der, true)}`,
      estricta,
    },
    semiplano: { a: signo(l.a), b: signo(l.b), c: signo(l.c), estricto: estricta },
  };
}

/** Whether a point of the drawing holds, with room for its rounding. */
function cumpleUna({ a, b, c, rel }: Restriccion, x: number, y: number): boolean {
  const s = (a * x + b * y + c) * (rel[0] === '<' ? 1 : -1);
  // The tolerance grows with the largest term. For 2x + 3y <= 6 at (3, 0) it is 6e-9, so a border
  // point that rounding moves a little still counts as border.
  const tol = 1e-9 * Math.max(Math.abs(a * x), Math.abs(b * y), Math.abs(c));
  // A border point passes a loose relation and fails a strict one, which must be below 0 by more
  // than the tolerance.
  return rel.length === 1 ? s < -tol : s <= tol;
}

/** The border in words of one line; the coefficient 1 is written too. */
function fraseRecta({ a, b, c }: Restriccion): string {
  const terminos = [
    [a, 'x'],
    [b, 'y'],
  ] as const;
  // A negative second coefficient brings its own sign from numTxt, so just a space goes before it;
  // a positive one needs the plus.
  const suma = terminos
    .filter(([k]) => k !== 0)
    .map(([k, letra], i) => `${i ? (k < 0 ? ' ' : ' + ') : ''}${numTxt(k)}${letra}`)
    .join('');
  // Subtracting from 0 avoids the negative zero that −c would give when c is 0.
  return `${suma} = ${numTxt(0 - c)}`;
}

function pasoRecta(r: Restriccion): Paso {
  const borde = r.estricta
    ? 'A TRAZOS (el borde NO entra, porque la desigualdad es estricta)'
    : 'CONTINUA (el borde SÍ entra)';
  // With c = 0 the origin lies on the line and tells nothing about the sides. (1, 0) is off the
  // line when a ≠ 0; otherwise b ≠ 0 and (0, 1) is.
  const enElBorde = r.c === 0;
  const [x, y] = enElBorde ? (r.a ? [1, 0] : [0, 1]) : [0, 0];
  const prueba = `(${x}, ${y}) ${cumpleUna(r, x, y) ? 'SÍ' : 'no'} cumple.`;
  return {
    tex: r.tex,
    nota: `Se dibuja la recta ${fraseRecta(r)} ${borde} y se sombrea el semiplano que cumple: se prueba con un punto cualquiera, por ejemplo el origen. ${enElBorde ? 'El origen está EN la recta, así que se prueba con otro: ' : ''}${prueba}`,
    hace: 'recta',
  };
}

function pasoFinal(vacia: boolean, acotada: boolean, esquinas: readonly Vertice[]): Paso {
  // Must come before the other cases: an empty region has acotada false and would be described as
  // unbounded.
  if (vacia) {
    return {
      txt: 'Región vacía',
      nota: 'No hay ningún punto del plano que cumpla todas: las condiciones se contradicen.',
    };
  }
  if (acotada) {
    return {
      txt: `Región acotada con ${esquinas.length} ${esquinas.length === 1 ? 'vértice' : 'vértices'}`,
      nota: `Es un polígono convexo. En programación lineal, el máximo y el mínimo de una función objetivo lineal se alcanzan SIEMPRE en un vértice: basta con evaluarla en ${esquinas.map((p) => p.txt).join(', ')}.`,
    };
  }
  return {
    txt: 'Región no acotada',
    nota: 'La región se extiende hasta el infinito. En programación lineal eso significa que puede no haber máximo (o no haber mínimo) según hacia dónde crezca la función objetivo.',
  };
}

/** Counter-clockwise around their middle, beginning at the left. */
function ordena(puntos: Vertice[]): Vertice[] {
  if (puntos.length < 3) return puntos;
  // Each coordinate is divided before adding, so the sum stays within the size of the coordinates.
  const cx = puntos.reduce((s, p) => s + p.x / puntos.length, 0);
  const cy = puntos.reduce((s, p) => s + p.y / puntos.length, 0);
  // atan2 runs from −π to π, so ascending angles go counter-clockwise starting from the left. The
  // sort changes the array it is given, which region has just built.
  return puntos.sort((p, q) => Math.atan2(p.y - cy, p.x - cx) - Math.atan2(q.y - cy, q.x - cx));
}

/**
 * The borders are cut two by two, so 40 restrictions already mean up to 780 crossings.
 */
const MAXIMO = 40;

/** The part of the plane where every linear inequality in x and y holds. */
export function region(entrada: string | readonly string[], opciones: Opciones = {}): Region {
  // A lone string becomes a list of one, and null becomes an empty list that gets the message
  // below.
  const textos = typeof entrada === 'string' ? [entrada] : [...(entrada ?? [])];
  if (!textos.length) throw err('Escribe al menos una inecuación de dos variables, por ejemplo 2x + 3y ≤ 6.');
  if (textos.length > MAXIMO) throw err(`Son demasiadas inecuaciones para una región: usa ${MAXIMO} o menos.`);
  const leidas = textos.map((t, i) => lee(t, i + 1, opciones));
  const restricciones = leidas.map((l) => l.dato);
  const semiplanos = leidas.map((l) => l.semiplano);
  const centro = interior(semiplanos);
  const vacia = !centro;
  // Boundedness is asked just when there is a region, and the vertices below are likewise skipped
  // for an empty one.
  const acotada = !vacia && !sinCota(semiplanos);
  const esquinas = ordena(
    (vacia ? [] : vertices(semiplanos)).map(({ x, y, de }) => {
      // Rounding to floating point happens here, after the vertices have been chosen with exact
      // numbers.
      const p = { x: rNum(x), y: rNum(y) };
      return { ...p, de, txt: `(${numTxt(p.x)}; ${numTxt(p.y)})` };
    }),
  );
  const origen = { x: R0, y: R0 };
  // The origin is preferred as the easier point to check by hand.
  const dentro = semiplanos.every((s) => contiene(s, origen)) ? origen : centro;
  const pasos = restricciones.map(pasoRecta);
  if (restricciones.length > 1) {
    pasos.push({
      txt: 'La región es la intersección',
      nota: `Hay que cumplir TODAS las inecuaciones a la vez: la región factible es lo que queda sombreado por todas.${
        esquinas.length
          ? ' Los vértices salen de cortar las rectas dos a dos y quedarse solo con los cortes que cumplen todo.'
          : ''
      }`,
    });
  }
  return {
    ok: true,
    tipo: 'region',
    variables: ['x', 'y'],
    restricciones,
    vertices: esquinas,
    acotada,
    vacia,
    puntoDentro: dentro && { x: rNum(dentro.x), y: rNum(dentro.y) },
    cumple: (x, y) => restricciones.every((r) => cumpleUna(r, x, y)),
    pasos: [...pasos, pasoFinal(vacia, acotada, esquinas)],
    entrada: { txt: textos.join('  ;  '), tex: restricciones.map((r) => r.tex).join(',\\quad ') },
    nota: 'Cada inecuación de dos variables es un SEMIPLANO: la recta lo parte en dos y se sombrea el lado que cumple. Un sistema es la intersección de semiplanos, que siempre es una región convexa.',
  };
}
