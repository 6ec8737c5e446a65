/*
 * Solves line and plane problems given by a point and a vector: the equations of a line or plane,
 * where a line meets a plane, and how far a point lies from one. Each operation resolves its
 * vectors and points, throws a Falla when they do not define the figure, and returns data, shapes
 * and written steps. A plane is handled throughout as n·r = k, which in two dimensions is a line,
 * drawn along the normal turned by a quarter. Its constant may be given directly or obtained from
 * one of its points.
 */
import { punto as dot, hasta, largo, porK, resta, suma } from '../../base/cuentas';
import { corta, enteros, normalDe } from '../../base/planos';
import { COLORES } from '../colores';
import { Falla } from '../falla';
import { angRecto, flecha, poligono, punto, recta, rotulo, segmento } from '../geometria';
import { enUnidad, puntoDe } from '../lee';
import { comprobacion, type Encargo, type Hecho, paso, paso0, prepara, tinta } from '../marco';
import { cif, numero, vecTexto } from '../numeros';
import { terminos } from '../terminos';
import type { Operando, PrimitivaOperacion } from '../tipos';

const P0 = { base: 'P', sub: '0', vec: false };
const EJES = ['x', 'y', 'z'];

/** The given point, else where the vector is applied, else the origin. */
function puntoInicial({ o, m, op }: Encargo, v: Operando, n: number): number[] {
  // The vector's own starting point is consulted when no point was given at all. A given point
  // that puntoDe resolves to null leads to the origin, not to that starting point. The spread
  // hands over a fresh array instead of the operand's own.
  return puntoDe(o.punto ?? (v.desde ? [...v.desde] : undefined), m, op, n) ?? hasta([], n);
}

/**
 * Quarter turn anticlockwise: (3, 4) becomes (−4, 3), whose dot with the original is 0. Adding 0
 * turns the −0 that comes from negating y = 0 into a plain 0.
 */
const girado = ([x = 0, y = 0]: readonly number[]): number[] => [-y + 0, x];

/** The line in which a plane cuts the drawing. */
const traza = (p: number[], normal: number[], color: string): PrimitivaOperacion =>
  recta(p, girado(normal), { color, papel: 'plano' });

export function opRecta(c: Encargo): Hecho<'recta'> {
  const { vectores, n, N, avisos } = prepara(c, 1, 1);
  const [v] = vectores as [Operando];
  const d = enUnidad(v);
  // Written as a negated comparison so that a NaN length is refused along with 0.
  if (!(largo(d) > 0)) throw new Falla('El director de una recta no puede ser el vector nulo.');
  const P = puntoInicial(c, v, n);
  const D = N[0]!;
  let general: [number, number, number] | null = null;
  if (n === 2) {
    // The director turned by a quarter is a normal of the line, and its components are the
    // coefficients of x and y.
    const [a, b] = [d[1]!, -d[0]!];
    // Makes the first non-zero coefficient positive, flipping the constant too so that the line
    // stays the same. For d = (2, −3) through (1, 1), a = −3, b = −2 and the constant is −5; the
    // flip gives 3x + 2y = 5. The + 0 below removes any −0. In 3D general stays null, and the
    // second step is not written.
    const signo = a < 0 || (a === 0 && b < 0) ? -1 : 1;
    general = [signo * a + 0, signo * b + 0, signo * dot([a, b], P) + 0];
  }
  return {
    nombre: c.o.nombre || 'r',
    avisos,
    datos: { punto: P, director: d, general },
    geometria: [
      recta(P, d, { color: tinta(c), papel: 'recta' }),
      punto(P, { color: tinta(c), papel: 'punto', rotulo: P0 }),
      flecha(P, suma(P, d), {
        color: v.color,
        trazo: 'trazos',
        alfa: 0.8,
        papel: 'trasladado',
        rotulo: rotulo(v.nombre),
      }),
    ],
    pasos: [
      paso0(
        `Una recta queda dada por un punto P₀ y un vector director ${D}: sus puntos son P₀ + t·${D}, con t cualquier número.`,
      ),
      paso('Paso 1 · la ecuación vectorial', `r(t) = ${vecTexto(P)} + t·${vecTexto(d)}`),
      ...(general
        ? [
            paso(
              'Paso 2 · la ecuación general',
              `${cif(general[0])}x ${general[1] < 0 ? '−' : '+'} ${cif(Math.abs(general[1]))}y = ${cif(general[2])}`,
            ),
          ]
        : []),
    ],
  };
}

/** The same plane with small integers, the first of them positive; null when there are none. */
function simple(coefs: readonly number[]): number[] | null {
  // The constant is one of the coefficients, so changing every sign keeps the same plane: [−1, 2,
  // 3] becomes [1, −2, −3]. find(Boolean) skips leading zeros, and the fallback 1 leaves an
  // all-zero list unflipped.
  const suyos = enteros(coefs);
  return suyos && (suyos.find(Boolean) ?? 1) < 0 ? porK(-1, suyos) : suyos;
}

/**
 * Expects the constant as the last entry; the entries before it are matched with x, y and z by
 * position.
 */
const ecuacion = (numeros: readonly number[]): string =>
  `${terminos(numeros.slice(0, -1), EJES)} = ${cif(numeros.at(-1)!)}`;

/**
 * A plane ready to draw, whichever way it was given. Either puntos holds the three points and v is
 * null, or v is the operand that gave the normal and puntos is null. The drawing and the steps
 * choose their form by which one is present.
 */
interface Plano {
  normal: number[];
  P: number[];
  puntos: number[][] | null;
  v: Operando | null;
  avisos: string[];
}

/**
 * Call it only once puntos is known to hold three entries, as opPlano checks, since the list is
 * read without a guard. Points are resolved in three dimensions, the first becomes P, and
 * collinear points are rejected because they give no normal. The warnings are empty because
 * prepara is not called on this path.
 */
function tresPuntos({ o, m, op }: Encargo): Plano {
  const puntos = o.puntos!.map((p) => puntoDe(p, m, op, 3));
  if (!puntos.every((p) => p !== null)) throw new Falla('No entiendo los tres puntos del plano.');
  const vertices = puntos as [number[], number[], number[]];
  const normal = normalDe(vertices);
  if (!normal) {
    throw new Falla('Los tres puntos están en una misma recta: por ellos pasan infinitos planos.');
  }
  return { normal, P: vertices[0], puntos: vertices, v: null, avisos: [] };
}

const NORMAL_NULA = 'La normal de un plano no puede ser el vector nulo.';

/**
 * Builds the plane from a single vector taken as its normal, in the vector's own unit, and from
 * the point puntoInicial settles on.
 */
function conNormal(c: Encargo): Plano {
  const { vectores, n, avisos } = prepara(c, 1, 1);
  const [v] = vectores as [Operando];
  const normal = enUnidad(v);
  if (!(largo(normal) > 0)) throw new Falla(NORMAL_NULA);
  return { normal, P: puntoInicial(c, v, n), puntos: null, v, avisos };
}

function dibujaPlano(c: Encargo, { normal, P, puntos, v }: Plano): PrimitivaOperacion[] {
  const enPlano = normal.length === 2;
  const color = enPlano && v ? v.color : COLORES.A;
  const perpendicular = flecha(P, suma(P, normal), {
    color,
    papel: 'normal',
    rotulo: v ? rotulo(v.nombre) : { base: 'n', vec: true },
  });
  const pie = punto(P, { color: tinta(c), papel: 'punto', rotulo: P0 });
  // In a 2D drawing the plane appears as a line, so the normal can be shown with its right angle.
  // In 3D a surface is drawn only when three points bound it; a plane given by its normal shows
  // just the arrow and the foot point.
  if (enPlano) return [traza(P, normal, tinta(c)), perpendicular, angRecto(P, normal, girado(normal)), pie];
  return [perpendicular, ...(puntos ? [poligono(puntos, 0.16, { papel: 'plano' })] : []), pie];
}

export function opPlano(c: Encargo): Hecho<'plano'> {
  const p = c.o.puntos?.length === 3 ? tresPuntos(c) : conNormal(c);
  const { normal, P, puntos } = p;
  const constante = dot(normal, P);
  const cruda = [...normal, constante];
  // Hides the imported enteros inside this function; simple, declared outside, still calls the
  // import. It is null when no integer form exists, and datos then keeps the raw equation.
  const enteros = simple(cruda);
  // The second form is appended only if some coefficient differs, so an equation already in simple
  // integers is not printed twice.
  const otra = enteros?.some((x, i) => x !== cruda[i]) ? ` → ${ecuacion(enteros)}` : '';
  return {
    nombre: c.o.nombre || 'n',
    avisos: p.avisos,
    datos: { normal, punto: P, puntos, constante, ecuacion: ecuacion(enteros ?? cruda) },
    geometria: dibujaPlano(c, p),
    pasos: [
      paso0(
        puntos
          ? 'Dos vectores que van de un punto a los otros dos están en el plano; su producto cruz es perpendicular a ambos: la normal n.'
          : 'Un plano queda dado por un punto P₀ y una normal n: sus puntos r cumplen n·(r − P₀) = 0.',
      ),
      paso('Paso 1 · la normal', `n = ${puntos ? 'PQ × PR = ' : ''}${vecTexto(normal)}`),
      paso('Paso 2 · la ecuación', `n·(r − P₀) = 0 → ${ecuacion(cruda)}${otra}`),
      ...(puntos
        ? [
            comprobacion(
              `Los tres puntos cumplen la ecuación: ${puntos.map((q) => cif(dot(normal, q))).join(', ')} = ${cif(constante)}`,
            ),
          ]
        : []),
    ],
  };
}

/** The k of n·r = k, and the point that gave it. */
function constanteDe({ o, m, op }: Encargo, normal: number[]): { constante: number; puntoPlano: number[] | null } {
  // NaN stands for "no usable number yet", whether the constant is missing or numero cannot read
  // it.
  const dada = o.constante === undefined ? Number.NaN : numero(o.constante);
  // Text that is not a number gets a second chance through op.escalar, if that function is
  // provided; should it find nothing, NaN is kept.
  const deHoja = Number.isNaN(dada) && typeof o.constante === 'string' ? (op.escalar?.(o.constante) ?? dada) : dada;
  // Tested for finiteness rather than truthiness because k = 0 is a valid plane through the
  // origin. A finite constant wins over a given point; otherwise the point must supply k as n·Q.
  if (Number.isFinite(deHoja)) return { constante: deHoja, puntoPlano: null };
  const Q = puntoDe(o.puntoPlano, m, op, normal.length);
  if (!Q) throw new Falla('Falta el plano: dé su constante (n·r = k) o un punto del plano.');
  return { constante: dot(normal, Q), puntoPlano: Q };
}

export function opInterseccion(c: Encargo): Hecho<'interseccion'> {
  const { vectores, n, N, avisos } = prepara(c, 2, 2);
  // The order of the arguments matters: the first vector is the line's director and the second the
  // plane's normal.
  const [vd, vn] = vectores as [Operando, Operando];
  const [D, NN] = N as [string, string];
  const [d, normal] = [enUnidad(vd), enUnidad(vn)];
  const P = puntoInicial(c, vd, n);
  const { constante: k, puntoPlano } = constanteDe(c, normal);
  // Only for the written formula t = (k − n·P) / (n·d); corta finds the cut itself. With P = (1,
  // 2), d = (1, 1), n = (0, 1) and k = 5, n·P is 2 and n·d is 1, so t = 3 and X = (4, 5).
  const [nd, nP] = [dot(normal, d), dot(normal, P)];
  // A string means there is no single cutting point: "dentro" when the line lies in the plane,
  // otherwise parallel and apart. Both must be ruled out before t and the point can be read.
  const corte = corta(P, d, normal, k);
  if (typeof corte === 'string') {
    throw new Falla(
      corte === 'dentro'
        ? 'La recta está DENTRO del plano: lo corta en todos sus puntos.'
        : 'La recta es paralela al plano (n·d = 0) y no lo toca: no hay intersección.',
    );
  }
  const { t, punto: X } = corte;
  const nombre = c.o.nombre || 'X';
  return {
    nombre,
    avisos,
    datos: { t, comps: X, punto: P, constante: k, puntoPlano },
    geometria: [
      recta(P, d, { color: COLORES.A, papel: 'recta' }),
      punto(P, { color: COLORES.A, rotulo: P0 }),
      punto(X, { papel: 'interseccion', rpx: 5, color: tinta(c), rotulo: rotulo(nombre, { vec: false }) }),
      ...(n === 2 ? [traza(X, normal, tinta(c))] : []),
    ],
    pasos: [
      paso0(
        `El punto de corte es de la recta (r = P₀ + t·${D}) y del plano (${NN}·r = ${cif(k)}): se reemplaza la recta en el plano y se despeja t.`,
      ),
      paso(
        'Paso 1 · el parámetro',
        `t = (${cif(k)} − ${NN}·P₀) / (${NN}·${D}) = (${cif(k)} − ${nP < 0 ? `(${cif(nP)})` : cif(nP)}) / ${nd < 0 ? `(${cif(nd)})` : cif(nd)} = ${cif(t)}`,
      ),
      paso('Paso 2 · el punto', `X = P₀ + t·${D} = ${vecTexto(X)}`),
      comprobacion(`${NN}·X = ${cif(dot(normal, X))} = ${cif(k)} ✓`),
    ],
  };
}

export function opDistancia(c: Encargo): Hecho<'distancia'> {
  const { vectores, n, N, avisos } = prepara(c, 1, 1);
  const [v] = vectores as [Operando];
  const NN = N[0]!;
  const normal = enUnidad(v);
  const m = largo(normal);
  if (!(m > 0)) throw new Falla(NORMAL_NULA);
  // There is no fallback to the origin here, unlike in the line and plane operations: without a
  // point there is nothing to measure from.
  const P = puntoDe(c.o.punto, c.m, c.op, n);
  if (!P) throw new Falla('Falta el punto P del que se mide la distancia.');
  const { constante: k, puntoPlano } = constanteDe(c, normal);
  const nP = dot(normal, P);
  // Signed excess of n·P over k, set to 0 when it is mere rounding noise relative to the larger of
  // both. With 0.1 + 0.2 against 0.3 the gap is about 5.6e−17, well under 3e−13, so the point
  // counts as lying on the plane. Being relative, the margin vanishes when k is 0 and leaves n·P
  // as it is.
  const falta = Math.abs(nP - k) <= 1e-12 * Math.max(Math.abs(nP), Math.abs(k)) ? 0 : nP - k;
  const distancia = Math.abs(falta) / m;
  // Divides by m twice: once to make the normal a unit vector and once to turn the excess into a
  // length. For normal (3, 4), P = (5, 5) and k = 10, the excess is 25 and m is 5, so the distance
  // is 5 and the foot is (5, 5) − (3, 4) = (2, 1). At distance 0 the right angle below is omitted,
  // as one of its sides would have no direction.
  const pie = resta(P, porK(falta / (m * m), normal));
  return {
    nombre: c.o.nombre || 'd',
    avisos,
    datos: { distancia, pie, punto: P, constante: k, puntoPlano },
    geometria: [
      punto(P, { color: COLORES.A, rotulo: { base: 'P', vec: false } }),
      segmento(P, pie, { color: tinta(c), grosor: 2, papel: 'distancia' }),
      punto(pie, { rpx: 3, color: tinta(c) }),
      ...(n === 2 ? [traza(pie, normal, COLORES.resultante)] : []),
      ...(n === 2 && distancia > 0 ? [angRecto(pie, resta(P, pie), girado(normal))] : []),
    ],
    pasos: [
      paso0(
        `La distancia más corta del punto al plano va por la perpendicular, es decir, por la dirección de la normal ${NN}.`,
      ),
      paso(
        'Paso 1 · la fórmula',
        `d = |${NN}·P − ${cif(k)}| / |${NN}| = |${cif(nP)} − ${k < 0 ? `(${cif(k)})` : cif(k)}| / ${cif(m)} = ${cif(distancia)}`,
      ),
      comprobacion(
        `El pie de la perpendicular, ${vecTexto(pie)}, está en el plano (${NN}·pie = ${cif(dot(normal, pie))}) y dista ${cif(largo(resta(P, pie)))} de P.`,
      ),
    ],
  };
}
