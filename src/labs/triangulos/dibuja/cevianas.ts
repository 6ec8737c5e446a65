/*
 * Builds the drawable objects for a triangle's optional lines, circles and centres.
 * `construcciones` reads the options and joins the output of the helpers, which share one `Lienzo`
 * with the vertices, the finished analysis and the colours. Most of the geometry comes ready from
 * that analysis; the helpers mainly decide how far each line runs and when a mark is left out.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { linea, puntos } from '../../comun';
import type { Analisis } from '../calculo/analiza';
import { rincon, VERTICES, type Vertices } from '../calculo/tipos';
import type { OpcionesDibujo } from '.';
import type { Tinta } from './colores';
import { circulo, cuadrito, hacia, mas } from './piezas';

interface Lienzo {
  P: Vertices;
  X: Analisis;
  T: Tinta;
  /**
   * Begins each object's id, so two triangles in one drawing can be kept apart.
   */
  pref: string;
  /** The radius of the triangle's angle marks, which the others follow. */
  ra: number;
}

/** Of points on one line, the two that are farthest apart. */
function tramo(...pts: P2[]): [P2, P2] {
  // Needs at least two points. For points at 0, 4 and 6 along a line it returns those at 0 and 6;
  // if all coincide, the first pair stays.
  let mejor: [P2, P2] = [pts[0]!, pts[1]!];
  const largo = ([p, q]: [P2, P2]): number => Math.hypot(p[0] - q[0], p[1] - q[1]);
  for (const p of pts) for (const q of pts) if (largo([p, q]) > largo(mejor)) mejor = [p, q];
  return mejor;
}

/**
 * With `encuadrar` false these lines do not widen the window that `vistaDe` works out.
 */
const FINA = { grosor: 1.5, estilo: 'dash', encuadrar: false } as const;

/** A point of its own, with its letter beside it. */
const notable = ({ T, pref }: Lienzo, letra: string, donde: P2, color: string): ObjetoPlano[] => [
  puntos(`${pref}p${letra}`, [donde], color, { radio: 5, nombre: `punto ${letra}` }),
  {
    ...{ id: `${pref}t${letra}`, tipo: 'texto', x: donde[0], y: donde[1], txt: letra, size: 13.5, color: T.tinta },
    ...{ seleccionable: false, leyenda: false, encuadrar: false },
  },
];

function alturas(L: Lienzo, hastaH: boolean): ObjetoPlano[] {
  const { P, X, T, pref, ra } = L;
  const suyas = { nombre: 'alturas', grupo: `${pref}alturas`, encuadrar: false };
  return VERTICES.flatMap((V): ObjetoPlano[] => {
    const { pt } = X.pies[V];
    const [Q, R] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
    const lado = 0.4 * ra;
    // The square opens along the side towards Q, unless the foot is within one square's width of
    // Q. There the direction could vanish or the square run past the corner, so it opens towards
    // R.
    const hacia1 = Math.hypot(pt[0] - Q[0], pt[1] - Q[1]) > lado ? Q : R;
    // True only when none of the three angles is within 1e-5 of 90°. In a right triangle two of
    // the feet fall on the right-angled vertex, which has its own square from `marcaAngulo`.
    const recto = Math.abs(X[V] - 90) > 1e-5 && rincon(V).otros.every((W) => Math.abs(X[W] - 90) > 1e-5);
    // H lies outside an obtuse triangle, so with `hastaH` the altitude runs between the two
    // farthest of vertex, foot and H.
    return [
      // where the foot lies outside, the side goes on to meet it
      linea(`${pref}ext${V}`, tramo(Q, R, pt), T.gris, { ...suyas, grosor: 1, estilo: 'dot' }),
      linea(`${pref}alt${V}`, hastaH ? tramo(P[V], pt, X.H) : [P[V], pt], T.alt, { ...suyas, grosor: 1.6 }),
      ...(recto ? [linea(`${pref}esc${V}`, cuadrito(pt, hacia1, P[V], lado), T.alt, { ...suyas, grosor: 1 })] : []),
    ];
  });
}

const medianas = ({ P, X, T, pref }: Lienzo): ObjetoPlano[] =>
  VERTICES.map((V) =>
    linea(`${pref}med${V}`, [P[V], X.medios[V]], T.med, { ...FINA, nombre: 'medianas', grupo: `${pref}medianas` }),
  );

const bisectrices = ({ P, X, T, pref }: Lienzo): ObjetoPlano[] =>
  VERTICES.map((V) =>
    linea(`${pref}bis${V}`, [P[V], X.bis[V]], T.bis, { ...FINA, nombre: 'bisectrices', grupo: `${pref}bisectrices` }),
  );

function mediatrices({ P, X, T, pref }: Lienzo): ObjetoPlano[] {
  const mas0 = 0.12 * Math.max(X.a, X.b, X.c);
  return VERTICES.map((V) => {
    const [Q, R] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
    const u = hacia(Q, R);
    const normal: P2 = [-u[1], u[0]];
    const M = X.medios[V];
    // Signed distance from the middle of the side to the circumcentre along the normal. It is
    // negative when the centre lies on the other side.
    const t = (X.cc[0] - M[0]) * normal[0] + (X.cc[1] - M[1]) * normal[1];
    // Taking 0 into the minimum and maximum makes the line cover both the middle and the
    // circumcentre, with some spare at each end. With a longest side of 10 and t = −3 it runs from
    // −4.2 to 1.2.
    const pts = [mas(M, Math.min(0, t) - mas0, normal), mas(M, Math.max(0, t) + mas0, normal)];
    return linea(`${pref}mtz${V}`, pts, T.mtz, { ...FINA, nombre: 'mediatrices', grupo: `${pref}mediatrices` });
  });
}

function euler({ X, T, pref }: Lienzo): ObjetoPlano[] {
  const L = Math.max(X.a, X.b, X.c);
  // In an equilateral triangle the circumcentre and H coincide and fix no line. The limit grows
  // with the longest side, so scale does not matter.
  if (X.OH < 1e-9 * L) return [];
  const u = hacia(X.cc, X.H);
  // Goes a quarter of the longest side beyond each of the two centres.
  const pts = [mas(X.cc, -0.25 * L, u), mas(X.H, 0.25 * L, u)];
  return [linea(`${pref}euler`, pts, T.euler, { grosor: 2.4, nombre: 'recta de Euler', encuadrar: false })];
}

/** The lines, circles and points that somebody asked for. */
export function construcciones(L: Lienzo, o: OpcionesDibujo): ObjetoPlano[] {
  const { X, T, pref } = L;
  return [
    ...(o.inscrita ? [circulo(`${pref}ins`, X.inc, X.r, T.ins, { nombre: 'inscrita', encuadrar: false })] : []),
    ...(o.circunscrita ? [circulo(`${pref}cir`, X.cc, X.R, T.cir, { nombre: 'circunscrita' })] : []),
    ...(o.nueve ? [circulo(`${pref}nueve`, X.N, X.R9, T.nueve, { nombre: 'nueve puntos' })] : []),
    ...(o.alturas || o.ortocentro ? alturas(L, !!o.ortocentro) : []),
    ...(o.medianas ? medianas(L) : []),
    ...(o.mediatrices ? mediatrices(L) : []),
    ...(o.bisectrices ? bisectrices(L) : []),
    ...(o.euler ? euler(L) : []),
    ...(o.nueve ? [puntos(`${pref}nuevep`, nuevePuntos(X), T.nueve, { radio: 3, nombre: 'los nueve puntos' })] : []),
    ...(o.notables && o.medianas ? notable(L, 'G', X.G, T.med) : []),
    ...(o.ortocentro ? notable(L, 'H', X.H, T.alt) : []),
    ...(o.mediatrices ? notable(L, 'O', X.cc, T.mtz) : []),
    ...(o.notables && o.bisectrices ? notable(L, 'I', X.inc, T.bis) : []),
    ...(o.nueve ? notable(L, 'N', X.N, T.nueve) : []),
  ];
}

/** Middles of the sides, feet of the altitudes, and half way from each vertex to H. */
const nuevePuntos = (X: Analisis): P2[] => [
  ...VERTICES.map((V) => X.medios[V]),
  ...VERTICES.map((V) => X.pies[V].pt),
  // N is the centre of the circle: the third three lie across it from the first
  ...VERTICES.map((V): P2 => [2 * X.N[0] - X.medios[V][0], 2 * X.N[1] - X.medios[V][1]]),
];
