/*
 * Solves a linear programme of two unknowns by its corners and draws it. Each line of text is
 * reduced to coefficients by evaluating it at a few points, and every restriction ends up as a·p
 * compared with b. Border lines are crossed in pairs, the crossings that meet all restrictions
 * become the corners, and the best corner is the optimum. An empty region is ruled out before an
 * unbounded one, because the test for the latter looks only at directions. The chart reuses the
 * solved programme without reading the text again.
 */
import type { ContextoOperacion, EspecGrafica } from '../../../../core/ajenos';
import { capa } from '../../../../core/evaluador/contexto';
import { isQuantity } from '../../../../core/evaluador/valores';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import { scalar } from '../../../../core/unidades/magnitud';
import { lee, valor } from '../../../formulas/lectura-llana';
import { conDecimales, exacto, num } from './escribe';
import { llano, renglonesDe } from './lee';
import { marca } from './plano';

/** a₀·x + a₁·y + c */
interface Forma {
  a: [number, number];
  c: number;
}

/**
 * Holds a[0]·x + a[1]·y on the left and the constant b on the right, whichever side the terms were
 * written on.
 */
export interface Restriccion {
  a: [number, number];
  signo: '<=' | '>=' | '=';
  b: number;
  /** As it was written. */
  txt: string;
}

interface Vertice {
  p: [number, number];
  /** What the goal is worth there. */
  z: number;
}

/** A solved linear programme of two variables. */
export interface Programa {
  sentido: 'max' | 'min';
  vars: [string, string];
  obj: Forma;
  restricciones: Restriccion[];
  /** The best one first. */
  vertices: Vertice[];
  /**
   * The same object as vertices[0], not a copy.
   */
  optimo: Vertice;
}

/**
 * Two-character signs must come before the single ones; otherwise «<=» would match as «<» and
 * leave «=» in the right-hand side.
 */
const SIGNO = /<=|>=|=<|=>|[≤≥<>=]/;
/**
 * Strict signs are read as their closed versions, so the border belongs to the region.
 */
const LECTURA: Readonly<Record<string, Restriccion['signo']>> = {
  '<=': '<=',
  '=<': '<=',
  '≤': '<=',
  '<': '<=',
  '>=': '>=',
  '=>': '>=',
  '≥': '>=',
  '>': '>=',
  '=': '=',
};

const NO_LINEAL = 'En un problema lineal las variables van sueltas: sin productos entre ellas ni potencias';

/** Reads an expression by its values, which tell whether it is a plane. */
function forma(texto: string, vars: readonly [string, string], ctx: ContextoOperacion): Forma {
  const en = (x: number, y: number): number => {
    // The two unknowns are layered over the sheet's scope, so these values win over any the sheet
    // gives them.
    const ambito = capa(ctx.scope ?? null, vars[0], scalar(x));
    const v = valor(texto, { ambito: capa(ambito, vars[1], scalar(y)) });
    if (!isQuantity(v) || !Number.isFinite(v.si)) throw new Error(`«${texto.trim()}» no da un número.`);
    return v.si;
  };
  // For 3x + 5y + 2 the values 2, 5 and 7 give c = 2 and a = [3, 5].
  const c = en(0, 0);
  const a: [number, number] = [en(1, 0) - c, en(0, 1) - c];
  // A fourth point tells a plane from anything else: x·y gives c = 0 and a = [0, 0], yet is worth
  // -6 here instead of 0. The tolerance scales with the terms, so that rounding alone does not
  // reject a linear expression.
  const lejos = en(3, -2);
  if (Math.abs(lejos - (3 * a[0] - 2 * a[1] + c)) > 1e-9 * (Math.abs(3 * a[0]) + Math.abs(2 * a[1]) + Math.abs(c))) {
    throw new Error(`${NO_LINEAL}. «${texto.trim()}» no lo cumple.`);
  }
  return { a, c };
}

function restriccion(txt: string, vars: readonly [string, string], ctx: ContextoOperacion): Restriccion {
  const [signo] = SIGNO.exec(txt) ?? [];
  if (!signo) throw new Error(`«${txt}» no es una restricción: falta ≤, ≥ o =.`);
  const corte = txt.indexOf(signo);
  const izquierda = forma(txt.slice(0, corte), vars, ctx);
  const derecha = forma(txt.slice(corte + signo.length), vars, ctx);
  // Variables move to the left and constants to the right: 2x + 3 ≤ y + 7 becomes a = [2, -1], b =
  // 4.
  return {
    a: [izquierda.a[0] - derecha.a[0], izquierda.a[1] - derecha.a[1]],
    signo: LECTURA[signo]!,
    b: derecha.c - izquierda.c,
    txt,
  };
}

/** The letters of the problem that the sheet gives no value to. z names the goal. */
function variables(lineas: readonly string[], { scope }: ContextoOperacion): string[] {
  const todas = new Set<string>();
  for (const linea of lineas) {
    for (const lado of linea.split(SIGNO)) {
      try {
        for (const n of nodosDe(lee(lado))) freeNames(n, { vars: todas, funcs: new Set() });
      } catch {
        // whoever reads the line tells what is wrong with it
      }
    }
  }
  const tieneValor = (n: string): boolean => {
    try {
      return scope?.get(n) !== undefined;
    } catch {
      // A name whose lookup throws counts as having no value, so it stays among the unknowns.
      return false;
    }
  };
  // Sorting fixes which unknown is vars[0], and so the horizontal axis. Sheet values matter only
  // beyond two letters: with a, x and y, a is dropped if it has a value, while x and y alone stay
  // unknowns even when the sheet defines them.
  const letras = [...todas].filter((n) => n !== 'z' && n !== 'Z').sort();
  return letras.length > 2 ? letras.filter((n) => !tieneValor(n)) : letras;
}

const largo = ([x, y]: readonly [number, number]): number => Math.hypot(x, y);
const porPunto = (a: readonly [number, number], p: readonly [number, number]): number => a[0] * p[0] + a[1] * p[1];

/** Within what rounding leaves of terms of this size. */
function cumple({ a, signo, b }: Restriccion, p: readonly [number, number]): boolean {
  const sobra = porPunto(a, p) - b;
  // The margin follows the size of the terms, so when all of them are zero the comparison is
  // exact.
  const margen = 1e-9 * (Math.abs(a[0] * p[0]) + Math.abs(a[1] * p[1]) + Math.abs(b));
  if (signo === '=') return Math.abs(sobra) <= margen;
  return signo === '<=' ? sobra <= margen : sobra >= -margen;
}

/** Where two border lines cross; null when they are parallel. */
function cruce(r: Restriccion, s: Restriccion): [number, number] | null {
  // Cramer's rule: x + y = 4 and x - y = 2 give det = -2 and the point (3, 1). Dividing by both
  // lengths in the test makes it independent of how each line is scaled, and a restriction without
  // variables counts as parallel to everything.
  const det = r.a[0] * s.a[1] - r.a[1] * s.a[0];
  if (Math.abs(det) <= 1e-12 * largo(r.a) * largo(s.a)) return null;
  // Adding 0 turns a negative zero into a plain 0.
  return [(r.b * s.a[1] - r.a[1] * s.b) / det + 0, (r.a[0] * s.b - r.b * s.a[0]) / det + 0];
}

/** The corners of what all the restrictions leave. */
function esquinas(restricciones: readonly Restriccion[]): [number, number][] {
  const halladas: [number, number][] = [];
  for (const [i, r] of restricciones.entries()) {
    for (const s of restricciones.slice(i + 1)) {
      const p = cruce(r, s);
      if (!p || !restricciones.every((q) => cumple(q, p))) continue;
      const talla = Math.max(Math.abs(p[0]), Math.abs(p[1]));
      // Three borders through one corner find it three times, so near-equal points are kept once.
      // At the origin the tolerance is 0, which still matches an exact repeat.
      if (!halladas.some((q) => Math.hypot(q[0] - p[0], q[1] - p[1]) <= 1e-9 * talla)) halladas.push(p);
    }
  }
  return halladas;
}

/** A direction along which the goal improves without end; the best one lies on an edge of the region. */
function sinTope(restricciones: readonly Restriccion[], obj: Forma, signo: number): [number, number] | null {
  const peso = largo(obj.a);
  // A constant goal cannot improve in any direction, and its zero length would break the division
  // below.
  if (peso === 0) return null;
  let mejor: [number, number] | null = null;
  let ganancia = 1e-12;
  for (const { a } of restricciones) {
    const n = largo(a);
    if (n === 0) continue;
    for (const s of [1, -1]) {
      // The normal turned a quarter and scaled to length 1 runs along the border; both senses are
      // tried.
      const d: [number, number] = [(-s * a[1]) / n + 0, (s * a[0]) / n + 0];
      // A direction stays inside for ever only if it pushes no restriction past its sign. The
      // constants b play no part, so this says nothing about whether the region has points.
      const dentro = restricciones.every((q) => {
        const v = porPunto(q.a, d) / (largo(q.a) || 1);
        return q.signo === '=' ? Math.abs(v) <= 1e-12 : q.signo === '<=' ? v <= 1e-12 : v >= -1e-12;
      });
      const gana = (signo * porPunto(obj.a, d)) / peso;
      // Ties keep the first direction found. With only x ≥ 0 and y ≥ 0, maximising x + y gains
      // about 0.707 along (0, 1) and the same along (1, 0), so (0, 1) is returned.
      if (!dentro || gana <= ganancia) continue;
      mejor = d;
      ganancia = gana;
    }
  }
  return mejor;
}

/**
 * The lookahead rejects «maxz», where a letter follows the word directly; an optional «z =» is
 * skipped, so the second group holds only the function.
 */
const OBJETIVO = /^((?:m[aá]x|m[ií]n)(?:im\p{L}+)?)(?!\p{L})\.?:?\s*(?:\p{L}\s*=)?\s*(.+)$/isu;

/** x ≥ 0 as it is written: «2x ≥ 0» does not count. */
const yaEsPositiva = ({ a, signo, b }: Restriccion, i: number): boolean =>
  signo === '>=' && b === 0 && a[i] === 1 && a[1 - i] === 0;

export function programaLineal(problema: string | undefined, ctx: ContextoOperacion): Programa {
  const lineas = renglonesDe(problema).map(llano);
  const [cabeza = '', ...resto] = lineas;
  if (lineas.length < 2) {
    throw new Error('Escribe el objetivo («max z = 3x + 5y») y al menos una restricción, uno por renglón.');
  }
  const [, palabra, funcion] = OBJETIVO.exec(cabeza) ?? [];
  if (!palabra || !funcion) {
    throw new Error('El primer renglón debe empezar por «max» o «min»: por ejemplo «max z = 3x + 5y».');
  }
  const nombres = variables([funcion, ...resto], ctx);
  if (nombres.length !== 2) {
    throw new Error(
      `Este método gráfico es para DOS incógnitas; aquí hay ${nombres.length} (${nombres.join(', ')}). Usa «Programación lineal (vértices)», que resuelve cualquier número.`,
    );
  }
  const vars = nombres as [string, string];
  const obj = forma(funcion, vars, ctx);
  const restricciones = resto.map((linea) => restriccion(linea, vars, ctx));
  for (const [i, nombre] of vars.entries()) {
    // An unknown without its own x ≥ 0 gets one, even if another line such as x ≥ -5 bounds it, so
    // both unknowns end up non-negative.
    if (restricciones.some((r) => yaEsPositiva(r, i))) continue;
    restricciones.push({ a: i === 0 ? [1, 0] : [0, 1], signo: '>=', b: 0, txt: `${nombre} ≥ 0 (añadida)` });
  }
  const maximo = /^m[aá]/i.test(palabra);
  // Since the region lies in the first quadrant it contains no whole line, so if it has any point
  // it has a corner; no corners therefore means no solution.
  const puntos = esquinas(restricciones);
  if (puntos.length === 0) {
    throw new Error('La región factible está vacía: no hay ningún punto que cumpla todas las restricciones a la vez.');
  }
  const libre = sinTope(restricciones, obj, maximo ? 1 : -1);
  if (libre) {
    const [hace, que] = maximo ? ['crece', 'máximo'] : ['decrece', 'mínimo'];
    throw new Error(
      `El problema NO está acotado: la región factible sigue sin fin en la dirección (${num(libre[0], 4)}, ${num(libre[1], 4)}) y por ella z ${hace} sin límite, así que no hay ${que}. Revisa si falta alguna restricción.`,
    );
  }
  // The sort puts the best corner first for either sense, which vertices[0] below relies on.
  const vertices = puntos
    .map((p): Vertice => ({ p, z: porPunto(obj.a, p) + obj.c }))
    .sort((u, v) => (maximo ? v.z - u.z : u.z - v.z));
  return { sentido: maximo ? 'max' : 'min', vars, obj, restricciones, vertices, optimo: vertices[0]! };
}

/** The restrictions and the level line through the best corner. */
export function graficaLineal({ obj, restricciones, vertices, optimo, vars }: Programa): EspecGrafica {
  // Solves a0·x + a1·y = b for y, always in terms of x whatever the unknowns are called. With a1 =
  // 0 the line is vertical at b / a0, so callers must leave out the case where both are zero.
  const recta = ([a0, a1]: readonly [number, number], b: number, mas: Parameters<typeof marca>[2]) =>
    a1 !== 0
      ? { tipo: 'fx', expr: `(${exacto(b)} - (${exacto(a0)})*x)/(${exacto(a1)})`, variable: 'x', ...mas }
      : marca(b / a0, '', { style: 'solid', color: null, ...mas });
  // At least 1 on each axis keeps the window open when the only corner is the origin. Corners
  // reaching x = 4 give a view from -0.6 to 5.4.
  const [X, Y] = [0, 1].map((i) => Math.max(1, ...vertices.map((v) => v.p[i]!))) as [number, number];
  const rectas = restricciones.flatMap(({ a, b, txt }) =>
    a[0] === 0 && a[1] === 0 ? [] : [recta(a, b, { label: txt, grosor: 1.6 })],
  );
  const [x, y] = optimo.p;
  const rojo = { color: '#dc2626' };
  const nivel =
    largo(obj.a) === 0
      ? []
      : [
          recta(obj.a, porPunto(obj.a, optimo.p), {
            label: `z = ${num(optimo.z, conDecimales(optimo.z))}`,
            style: 'dash',
            grosor: 2.4,
            ...rojo,
          }),
        ];
  return {
    traces: [
      ...rectas,
      {
        tipo: 'puntos',
        datos: `${exacto(x)},${exacto(y)}`,
        marcador: 'circle',
        label: `óptimo (${[x, y].map((v) => num(v, conDecimales(v))).join(', ')})`,
        grosor: 3,
        ...rojo,
      },
      ...nivel,
    ],
    view: { x0: -0.15 * X, x1: 1.35 * X, y0: -0.15 * Y, y1: 1.35 * Y, auto: false },
    titulo: `Región factible y recta de nivel del óptimo (${vars.join(', ')})`,
    pie: 'cada recta continua es una restricción; la discontinua es la recta de nivel del objetivo',
  };
}
