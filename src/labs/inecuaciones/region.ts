/*
 * Draws a system of linear inequalities in two unknowns as a region of the plane. `region` reads
 * and counts the lines, the solver returns a `Region`, and `pintaRegion` turns it into chips,
 * steps and objects. The window is chosen first, because the clipped polygon, the borders, the
 * arrows and the level lines are all measured from it. A large rectangle is then cut by one border
 * after another to get the fill, and the same cut at window size tells where each arrow stands. An
 * objective, if there is one and the region is not empty, adds its own chips, steps and level
 * lines.
 */
import type { P2, Ventana } from '../../kits/plano/tipos';
import { Inecuaciones, type Region, type Restriccion } from '../../math/algebra/inecuaciones';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { area, type Colores, exacto, flecha, linea, llano, PLANO, par, puntos, rgba, texto, vistaDe } from '../comun';
import type { InecuacionesLab } from '.';
import { bonita, limpia, lineas, pasosDe } from './escribe';
import { leeObjetivo, type Objetivo, type Optimo, optimo, valeEn } from './objetivo';

/**
 * Checked in `region` only; a caller that goes straight to `pintaRegion` is not held to it.
 */
const MAXIMO = 10;
/** How many windows to each side the drawing goes on: the window may be moved. */
const DE_MAS = 3;

const punto = ({ x, y }: { x: number; y: number }): P2 => [x, y];
/**
 * The no-break space keeps a corner on one line. Labels, chips and solver notes share this form,
 * so that a corner reads the same in each of them.
 */
const dicho = ({ x, y }: { x: number; y: number }): string => `(${llano(x)};\u00a0${llano(y)})`;

/** Where two borders cross. */
function cruces(rs: readonly Restriccion[]): P2[] {
  // `slice(0, i)` pairs each border with the earlier ones only, so a pair is solved once and a
  // border never meets itself.
  return rs.flatMap((p, i) =>
    rs.slice(0, i).flatMap((q): P2[] => {
      // Cramer's rule. With p: x − y = 0 and q: x + y − 4 = 0, det is 1·1 − 1·(−1) = 2, and the
      // point is (4/2, 4/2) = (2, 2).
      const det = p.a * q.b - q.a * p.b;
      // Parallel borders have no single crossing. The tolerance grows with the products, so
      // multiplying an inequality by a constant does not change the verdict, and `<=` also catches
      // the case where both products are 0.
      if (Math.abs(det) <= 1e-12 * (Math.abs(p.a * q.b) + Math.abs(q.a * p.b))) return [];
      return [[(p.b * q.c - q.b * p.c) / det, (q.a * p.c - p.a * q.c) / det]];
    }),
  );
}

/** Where a border meets the axes. */
const cortes = ({ a, b, c }: Restriccion): P2[] => [
  ...(a ? [[-c / a, 0] as P2] : []),
  ...(b ? [[0, -c / b] as P2] : []),
];

/** Sides so different that equal scales would leave a sliver of a region. */
const ESTRECHA = 8;

/**
 * A side of length 0 counts as not narrow, which also keeps the division away from 0. A window of
 * 100 by 10 has ratio 10 and is narrow; one of 40 by 10 has ratio 4 and is not.
 */
function esEstrecha({ x0, x1, y0, y1 }: Ventana): boolean {
  const [ancho, alto] = [x1 - x0, y1 - y0];
  return ancho > 0 && alto > 0 && Math.max(ancho / alto, alto / ancho) > ESTRECHA;
}

/** A window whose sides have each their own air. */
function suelta(pts: readonly P2[], aire: number): Ventana {
  // The air is a fraction of each side by itself: x from 0 to 10 with 0.22 becomes −2.2 to 12.2,
  // whatever y does. If the points share a coordinate, that side stays at length 0.
  const lados = [0, 1].map((eje) => {
    const xs = pts.map((p) => p[eje]!);
    const [a, b] = [Math.min(...xs), Math.max(...xs)];
    return [a - aire * (b - a), b + aire * (b - a)];
  });
  const [[x0, x1], [y0, y1]] = lados as [[number, number], [number, number]];
  return { x0, x1, y0, y1 };
}

/** A window that shows where the region begins; of an empty one, why it is empty. */
function ventana(r: Region): Ventana {
  // With two corners or more, the corners and the origin set the frame, and an unbounded region
  // gets more air to show that it goes on. The loose window is kept only when it is narrow;
  // otherwise `vistaDe` frames the same points.
  const esquinas = r.vertices.map(punto);
  if (!r.vacia && esquinas.length > 1) {
    const [pts, aire] = [[[0, 0] as P2, ...esquinas], r.acotada ? 0.22 : 0.5];
    const v = suelta(pts, aire);
    return esEstrecha(v) ? v : vistaDe(pts, aire);
  }
  // With no corners, a single one or an empty region, the corners alone say too little, so the
  // crossings and the axis intercepts also count.
  const claves = [...esquinas, ...cruces(r.restricciones), ...r.restricciones.flatMap(cortes)];
  // The square window is centred on the origin: x + y − 4 ≤ 0 meets the axes at 4, so it reaches
  // 6.4 each way. When all the points are at the origin the product is 0, and 5 takes its place to
  // keep the window from collapsing.
  const lejos = 1.6 * claves.reduce((m, [x, y]) => Math.max(m, Math.abs(x), Math.abs(y)), 0) || 5;
  return { x0: -lejos, x1: lejos, y0: -lejos, y1: lejos };
}

/** The part of a polygon on the right side of a border. */
function recorta(pts: readonly P2[], { a, b, c, rel }: Restriccion): P2[] {
  // The sign turns both directions into one test: a point is kept when `en` is 0 or less.
  // Strictness plays no part, so points on the border stay in the polygon even when the inequality
  // excludes them.
  const s = rel[0] === '<' ? 1 : -1;
  const en = ([x, y]: P2): number => s * (a * x + b * y + c);
  // Walks the edges in order, keeping the corners inside and adding a point where an edge changes
  // side. The polygon must be convex, and it stays so after each cut. An empty one stays empty.
  return pts.flatMap((p, i): P2[] => {
    const q = pts[(i + 1) % pts.length]!;
    const [u, v] = [en(p), en(q)];
    // The share of the edge before the border: u = −2 and v = 6 give t = 0.25. When u equals v
    // this is not a usable number, but then u · v is not negative and `corte` ignores it. A corner
    // exactly on the border gives product 0, so it is not added twice.
    const t = u / (u - v);
    const corte: P2[] = u * v < 0 ? [[p[0] + t * (q[0] - p[0]), p[1] + t * (q[1] - p[1])]] : [];
    return u <= 0 ? [p, ...corte] : corte;
  });
}

/**
 * `borde` goes round this list, so with ten borders the ninth and tenth repeat the first two
 * colours.
 */
const TINTAS = ['accent', 'copper', 'bad', 'torv-serie-5', 'torv-serie-7', 'torv-serie-8', 'torv-serie-6', 'ink-4'];

/** The middle of the side that a border gives to a polygon. */
function medioDe({ a, b, c }: Restriccion, pts: readonly P2[]): P2 | null {
  const lejos = Math.max(...pts.flat().map(Math.abs));
  // The tolerance follows the size of the coefficients and of the polygon, because clipped corners
  // miss the border by rounding.
  const suyos = pts.filter(([x, y]) => Math.abs(a * x + b * y + c) <= 1e-9 * (Math.abs(a) + Math.abs(b)) * lejos);
  // the two that lie furthest apart along it
  const enOrden = suyos.toSorted((u, v) => a * (u[1] - v[1]) - b * (u[0] - v[0]));
  const [p, q] = [enOrden[0], enOrden.at(-1)];
  // Null when the polygon has no point on this border or touches it at a single place;
  // `haciaDentro` then looks for another start.
  if (!p || !q || Math.hypot(q[0] - p[0], q[1] - p[1]) <= 1e-9 * lejos) return null;
  return [(p[0] + q[0]) / 2, (p[1] + q[1]) / 2];
}

/**
 * Just the coefficients, so that the level line of an objective, which has no relation, can use
 * the same geometry.
 */
type Recta = Pick<Restriccion, 'a' | 'b' | 'c'>;

/** The place of a line nearest to the middle of the window. */
function centroDe({ a, b, c }: Recta, v: Ventana): P2 {
  const [x, y] = [(v.x0 + v.x1) / 2, (v.y0 + v.y1) / 2];
  // Foot of the perpendicular: for x + y − 4 = 0 and a window centred at (0, 0), d is −4/2 = −2
  // and the point is (2, 2). It needs a or b to be other than 0.
  const d = (a * x + b * y + c) / (a * a + b * b);
  return [x - d * a, y - d * b];
}

/** A line from far to far. */
function deLadoALado(r: Recta, v: Ventana): P2[] {
  const [x, y] = centroDe(r, v);
  // (−b, a) runs along the line. Dividing by its length makes each half measure `DE_MAS` window
  // diagonals, whatever the scale of the coefficients.
  const lejos = (DE_MAS * Math.hypot(v.x1 - v.x0, v.y1 - v.y0)) / Math.hypot(r.a, r.b);
  return [-lejos, lejos].map((k) => [x - k * r.b, y + k * r.a]);
}

/** A small arrow that stands upright on a border, as it is seen, and points to the side that holds. */
function haciaDentro(r: Restriccion, v: Ventana, vistos: readonly P2[]): [de: P2, a: P2] {
  const [ancho, alto] = [v.x1 - v.x0, v.y1 - v.y0];
  const m = Math.min(ancho, alto);
  // Units on screen: a narrow window is drawn with a scale for each axis, any other with one for
  // both. This must agree with `iguales` in `pintaRegion`, or the arrow would look slanted.
  const [W, H] = esEstrecha(v) ? [ancho, alto] : [m, m];
  // The normal is taken in screen units and brought back to data, hence the squares of W and H
  // below. With W = H = 10 and x − 4 ≤ 0, k is −0.007 and the arrow goes 0.7 to the left, 7% of
  // the side.
  const k = ((r.rel[0] === '<' ? -1 : 1) * 0.07) / Math.hypot(r.a * W, r.b * H);
  // The middle of the visible side is preferred; a border that gives the visible region no side
  // has its arrow on the line itself.
  const de = medioDe(r, vistos) ?? centroDe(r, v);
  return [de, [de[0] + k * r.a * W * W, de[1] + k * r.b * H * H]];
}

/** A border with the side that holds. `vistos`: what the window shows of the region. */
function borde(r: Restriccion, i: number, v: Ventana, vistos: readonly P2[]): ObjetoPlano[] {
  const color = LabRegion.tok(`--${TINTAS[i % TINTAS.length]}`, '#1f4fb5');
  const suyo = { encuadrar: false, grupo: `r${i}` };
  // A dashed border is not part of the region.
  const estilo = r.estricta ? 'dash' : 'solid';
  return [
    linea(`r${i}`, deLadoALado(r, v), color, { ...suyo, grosor: 2, estilo, nombre: bonita(r.texto) }),
    flecha(`rf${i}`, ...haciaDentro(r, v, vistos), color, { ...suyo, grosor: 1.6, punta: 'tri', leyenda: false }),
  ];
}

function esquinas(r: Region, T: Colores): ObjetoPlano[] {
  // A corner can lie on a strict border and so not belong to the region: with x < 4 and y ≤ 3, (4;
  // 3) is drawn hollow. The order [true, false] decides which list is which.
  const [llenos, huecos] = [true, false].map((si) =>
    r.vertices.filter((p) => r.cumple(p.x, p.y) === si).map(punto),
  ) as [P2[], P2[]];
  const suyo = { leyenda: false, radio: 5, grupo: 'vertices', nombre: 'vértices' };
  return [
    ...(llenos.length ? [puntos('vl', llenos, T.tinta, { ...suyo, simbolo: 'circle' })] : []),
    ...(huecos.length ? [puntos('vh', huecos, T.tinta, { ...suyo, simbolo: 'circle-open' })] : []),
    ...r.vertices.map((p, i) =>
      texto(`vt${i}`, punto(p), dicho(p), T.tinta, { leyenda: false, encuadrar: false, seleccionable: false }),
    ),
  ];
}

/** The line on which an objective keeps a value. */
const nivel = (
  id: string,
  { a, b, c }: Objetivo,
  valor: number,
  v: Ventana,
  color: string,
  nombre: string,
): ObjetoPlano =>
  linea(id, deLadoALado({ a, b, c: c - valor }, v), color, {
    nombre,
    estilo: 'dashdot',
    grosor: 1.8,
    encuadrar: false,
  });

/**
 * The number is the direction passed to `optimo`; the verb is used only when z has no limit that
 * way.
 */
const SENTIDOS = [
  ['máximo', 1, 'crece'],
  ['mínimo', -1, 'baja'],
] as const;

/**
 * Without `largo` the optimum is one point. With it, two points mean a side, one a half-line, and
 * a region with no corners the whole border.
 */
function donde({ en, largo }: Optimo, r: Region): string {
  const lugares = en.map(dicho);
  if (!largo) return `en ${lugares[0]}`;
  if (en.length > 1) return `en todo el lado de ${lugares.slice(0, 2).join(' a ')}`;
  return r.vertices.length ? `en toda la semirrecta que sale de ${lugares[0]}` : 'en toda la recta del borde';
}

/**
 * Three outcomes: no optimum at all, one that is attained, and a limit that lies on an excluded
 * border. Only the second is marked as good.
 */
function fichaDe(r: Region, f: Objetivo, [rot, signo, va]: (typeof SENTIDOS)[number]): ChipLab {
  const o = optimo(r, f, signo);
  if (!o) return { rot, txt: `no hay: dentro de la región z ${va} sin límite`, clase: 'warn' };
  if (o.alcanza) return { rot, txt: `z = ${llano(o.valor)} ${donde(o, r)}`, clase: 'ok' };
  return {
    rot,
    txt: `no se alcanza: z se acerca a ${llano(o.valor)} ${donde(o, r)}, que no entra (borde a trazos)`,
    clase: 'warn',
  };
}

const nombreNivel = ({ valor, alcanza }: Optimo, que: string): string =>
  `z = ${llano(valor)} (${alcanza ? que : 'no se alcanza'})`;

/** The objective at each corner, and where it is best. */
function programa(r: Region, f: Objetivo, v: Ventana, T: Colores) {
  const termino = (k: number, x: number): string => (k === 1 ? par(x) : `${par(k)} \\cdot ${par(x)}`);
  const pasos = r.vertices.map((p): PasoLab => {
    // A coefficient of 0 is falsy and drops out of the sum, so z = 2x shows no term in y.
    const sumandos = [f.a && termino(f.a, p.x), f.b && termino(f.b, p.y), f.c && exacto(f.c)].filter(Boolean);
    // The set joins equal texts, so a sum that already reads as the result is not written twice.
    const cuenta = new Set([sumandos.join(' + '), exacto(valeEn(f, p))]);
    return { tex: `z(${exacto(p.x)};\\ ${exacto(p.y)}) = ${[...cuenta].join(' = ')}` };
  });
  // Either can be null. The sentence about the corners promises both optima only when both are
  // attained, and the second level line is left out when the two values coincide.
  const [mas, menos] = [optimo(r, f, 1), optimo(r, f, -1)];
  return {
    fichas: [{ rot: 'objetivo', tex: `z = ${limpia(f.tex)}` }, ...SENTIDOS.map((s) => fichaDe(r, f, s))],
    pasos: pasos.length
      ? [
          {
            txt: `Se evalúa la función objetivo en cada vértice: ${
              mas?.alcanza && menos?.alcanza
                ? 'el mayor valor es el máximo y el menor, el mínimo.'
                : 'si hay un máximo o un mínimo, es uno de estos valores.'
            }`,
          },
          ...pasos,
        ]
      : [],
    objetos: [
      ...(mas ? [nivel('zmax', f, mas.valor, v, T.c, nombreNivel(mas, 'máximo'))] : []),
      ...(menos && menos.valor !== mas?.valor
        ? [nivel('zmin', f, menos.valor, v, T.s, nombreNivel(menos, 'mínimo'))]
        : []),
    ],
  };
}

/** The corners as they are written here: (0; 4/3). */
const conFracciones = <P extends { nota: string }>(paso: P, { vertices }: Region): P => ({
  ...paso,
  nota: vertices.reduce((t, p) => t.replaceAll(p.txt, dicho(p)), paso.nota),
});

/** A region of the plane: its borders, its corners, and what an objective does in it. */
export function pintaRegion(r: Region, lab: InecuacionesLab, T: Colores, aviso?: string): ResultadoLab {
  const v = ventana(r);
  const [ancho, alto] = [v.x1 - v.x0, v.y1 - v.y0];
  /** The region within so many windows to each side. */
  const dentroDe = (n: number): P2[] => {
    // With n = 3, a window from 0 to 10 gives −30 to 40.
    const [x0, x1, y0, y1] = [v.x0 - n * ancho, v.x1 + n * ancho, v.y0 - n * alto, v.y1 + n * alto];
    const todo: P2[] = [
      [x0, y0],
      [x1, y0],
      [x1, y1],
      [x0, y1],
    ];
    // An empty region must not reach the cut: `recorta` keeps border points, so contradictory
    // strict inequalities could still leave a remnant.
    return r.vacia ? [] : r.restricciones.reduce<P2[]>(recorta, todo);
  };
  // The wide polygon is the fill, so that moving the window does not uncover its end. The one cut
  // to the window only places the arrows, which would otherwise start out of sight.
  const [pts, vistos] = [dentroDe(DE_MAS), dentroDe(0)];
  // Nothing can be optimised in an empty region, so its objective field is not read.
  const f = r.vacia ? null : leeObjetivo(lab.comoFormula(lab.val('obj')));
  const z = f && programa(r, f, v, T);
  const cuantos = r.vertices.length;
  // A polygon of fewer than three points gets no fill; its borders and corners are still drawn.
  return {
    resultados: [
      {
        rot: 'región',
        txt: r.vacia ? 'vacía: ningún punto cumple todas' : r.acotada ? 'acotada' : 'no acotada',
        clase: r.vacia ? 'bad' : 'ok',
      },
      ...(cuantos
        ? [
            {
              rot: `${cuantos} vértice${cuantos === 1 ? '' : 's'}`,
              pide: 'vértices',
              txt: r.vertices.map(dicho).join(', '),
            },
          ]
        : []),
      ...(z?.fichas ?? []),
    ],
    pasos: [...pasosDe({ pasos: r.pasos.map((p) => conFracciones(p, r)) }), ...(z?.pasos ?? [])],
    objetos: [
      ...(pts.length > 2
        ? [area('reg', pts, T.c, { fill: rgba(T.c, 0.22), borde: false, encuadrar: false, nombre: 'región' })]
        : []),
      ...r.restricciones.flatMap((c, i) => borde(c, i, v, vistos)),
      ...(z?.objetos ?? []),
      ...esquinas(r, T),
    ],
    vista: v,
    iguales: !esEstrecha(v),
    opcionesPlano: { ...PLANO, leyenda: true },
    ...(aviso !== undefined && { aviso }),
    nota: r.nota,
  };
}

export function region(lab: InecuacionesLab, T: Colores): ResultadoLab {
  // Both checks run before the solver, and the count is of the lines that `lineas` returns.
  const textos = lineas(lab.val('reg'));
  if (!textos.length) throw new Error('Escribe al menos una inecuación con x e y, por ejemplo 2x + 3y ≤ 6.');
  if (textos.length > MAXIMO)
    throw new Error(`Diez restricciones son de sobra para verlo; has escrito ${textos.length}.`);
  return pintaRegion(Inecuaciones.region(textos.map((t) => lab.comoFormula(t))), lab, T);
}
