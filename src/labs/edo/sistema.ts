/*
 * Integrates a pair of equations x′ = f(t, x, y), y′ = g(t, x, y) from t = 0 and shows the result
 * either as an orbit in the phase plane or as two curves over time. The range of the orbit fixes
 * the phase window, and that same window bounds the search for equilibria and the grid of arrows.
 * A line of equilibria is looked for before separate points, because the point search needs to
 * know whether there is one. Chips, steps and table are built from the same nodes in both views.
 */
import { sinRuido } from '../../core/numerico/ruido';
import type { P2 } from '../../kits/plano/tipos';
import {
  type ChipLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
  type Ventana,
} from '../../regions/lab';
import { type Colores, flecha, funcionTex, linea, PLANO, puntos, texto } from '../comun';
import type { EdoLab } from '.';
import { matriz, rangoSolucion, TRAS_DESBORDE } from './comun';
import { type Equilibrio, equilibrios, type Funcion3, lineaDeEquilibrios } from './equilibrios';
import { integra, type Nodo } from './integra';

const { cif, cifTex } = LabRegion;
/**
 * These count the gaps, not the points, so the grid has 15 by 11 nodes and at most 165 arrows.
 */
const [COLUMNAS, FILAS] = [14, 10];

/** Arrows along the field, longer where it is faster. */
function campoVectores(f: Funcion3, g: Funcion3, v: Ventana, color: string): ObjetoPlano[] {
  const [dx, dy] = [(v.x1 - v.x0) / COLUMNAS, (v.y1 - v.y0) / FILAS];
  const nudos: { x: number; y: number; vx: number; vy: number; n: number }[] = [];
  for (let i = 0; i <= COLUMNAS; i++) {
    for (let j = 0; j <= FILAS; j++) {
      const [x, y] = [v.x0 + i * dx, v.y0 + j * dy];
      // The field is frozen at t = 0. For a system that depends on t the arrows show its
      // directions at the start, not along the whole orbit.
      const [vx, vy] = [f(0, x, y), g(0, x, y)];
      // Speed is measured in grid cells rather than in units of x and y. The axes may have very
      // different scales, and a raw length would let the wider one dominate.
      const n = Math.hypot(vx / dx, vy / dy);
      // Drops nodes where f or g has no finite value, such as a division by zero; one of them
      // would spoil the maximum below.
      if (Number.isFinite(n)) nudos.push({ x, y, vx, vy, n });
    }
  }
  // If the field is zero at every node the maximum is 0, and 1 takes its place to avoid 0/0 in the
  // scaling.
  const tope = Math.max(...nudos.map(({ n }) => n)) || 1;
  return nudos.map(({ x, y, vx, vy, n }, i) => {
    // Makes the arrow 0.147 to 0.42 cells long, so neighbours don't overlap and slow ones stay
    // visible. The fastest gets 0.42; one at a quarter of that speed gets 0.42 · (0.35 + 0.65 ·
    // 0.5) = 0.28. Where n is 0 the divisor becomes 1, and the arrow has no length because vx and
    // vy are 0.
    const e = (0.42 * (0.35 + 0.65 * Math.sqrt(n / tope))) / (n || 1);
    return flecha(`fl${i}`, [x, y], [x + e * vx, y + e * vy], color, {
      grosor: 1,
      grupo: 'fl',
      nombre: 'campo de vectores',
      leyenda: false,
      encuadrar: false,
    });
  });
}

const parTxt = ({ x, y }: { x: number; y: number }): string => `(${cif(x, 4)}; ${cif(y, 4)})`;

/**
 * Derived from the function that finds the line, so a change in what it returns shows up here as a
 * type error.
 */
type Linea = NonNullable<ReturnType<typeof lineaDeEquilibrios>>;

const enLinea = ([a, b]: Linea): string =>
  `hay toda una línea de ellos, que pasa por ${parTxt({ x: a[0], y: a[1] })} y ${parTxt({ x: b[0], y: b[1] })}`;

function pasosEquilibrios(eq: readonly Equilibrio[], recta: Linea | null): PasoLab[] {
  const condicion = '\\text{Equilibrios: } f(x, y) = 0 \\text{ y } g(x, y) = 0 \\text{ a la vez}';
  // Just for a line with no separate points. If there are both, the steps go on to the points
  // below, and the line is named in the result chips.
  if (recta && !eq.length) {
    return [
      { tex: condicion, nota: `Las dos condiciones se cumplen a la vez en infinitos puntos: ${enLinea(recta)}.` },
    ];
  }
  if (!eq.length) {
    return [
      {
        tex: condicion,
        nota: 'No se encontró ningún equilibrio dentro de la ventana del dibujo (o las funciones no dependen de x e y como para tenerlo).',
      },
    ];
  }
  // One step per point, after the shared condition. For x′ = x − 0.5xy, y′ = 0.25xy − 0.75y the
  // Jacobian at (0, 0) has determinant −0.75, a saddle; at (3, 2) its trace is 0 and its
  // determinant 0.75, the case that the linear part can't settle.
  return [
    {
      tex: condicion,
      nota: 'Se buscan en la ventana del dibujo (barrido de la rejilla y Newton en dos variables, con t = 0). Donde las flechas se apagan hay uno; la órbita gira alrededor o se acerca a él.',
    },
    ...eq.map(({ x, y, J, tr, det, tipo }) => ({
      tex: `J(${cifTex(x, 4)},\\ ${cifTex(y, 4)}) = \\begin{pmatrix} f_x & f_y \\\\ g_x & g_y \\end{pmatrix} = ${matriz(J, 4)},\\quad \\operatorname{tr} J = ${cifTex(tr, 4)},\\quad \\det J = ${cifTex(det, 4)}`,
      nota: `Linealización: ${tipo}. Regla: det < 0 → punto de silla; det > 0 y traza < 0 → estable (nodo si tr² ≥ 4·det, foco si no); traza > 0 → inestable; traza = 0 → centro o foco (hay que mirar más allá del jacobiano).`,
    })),
  ];
}

export function sistema(lab: EdoLab, T: Colores): ResultadoLab {
  // The order t, x, y must match Funcion3, since campoVectores and the equilibrium search call the
  // functions by position.
  const [f, g] = [lab.funcion('sf', 't', 'x', 'y'), lab.funcion('sg', 't', 'x', 'y')] as [Funcion3, Funcion3];
  const inicio: P2 = [lab.numero('sx0'), lab.numero('sy0')];
  const [tf, h] = [lab.numero('stf'), lab.numero('sh')];
  if (tf === 0) throw new Error('«hasta t» debe ser distinto de 0 (se integra desde t = 0).');
  // The independent variable is t here, but the nodes still call it x. Code below renames it on
  // unpacking, so don't mistake n.x for the first unknown, which is u[0].
  const r = integra('rk4', (t, [x, y]) => [f(t, x!, y!), g(t, x!, y!)], 0, inicio, tf, h);
  const { nodos } = r;
  const fin = nodos.at(-1)!;
  const [xs, ys] = [0, 1].map((i) => nodos.map((n) => n.u[i]!)) as [number[], number[]];
  const [fx, fy] = [rangoSolucion(xs, r.explota, 0), rangoSolucion(ys, r.explota, 0)];
  const fase: Ventana = { x0: fx[0], x1: fx[1], y0: fy[0], y1: fy[1] };
  const busca = lab.val('sequi') === '1';
  // Null means either that the search is off or that no line was found; pasosEquilibrios isn't
  // called in the first case.
  const recta = busca ? lineaDeEquilibrios(f, g, fase) : null;
  // those on the line are no places of their own
  const eq = busca ? equilibrios(f, g, fase, recta !== null) : [];
  const enTiempo = lab.val('svista') === 'tiempo';
  const conFlechas = !enTiempo && lab.val('sflechas') === '1';
  const TF = cif(tf, 4);
  const entre = (vs: readonly number[]): string => {
    // Folds over the values instead of spreading them into Math.min, since a small step can make
    // more nodes than a call accepts as arguments.
    const [lo, hi] = [vs.reduce((a, b) => Math.min(a, b)), vs.reduce((a, b) => Math.max(a, b))];
    const escala = Math.max(Math.abs(lo), Math.abs(hi));
    return `${cifTex(sinRuido(lo, escala), 4)}\\text{ y }${cifTex(sinRuido(hi, escala), 4)}`;
  };
  const resultados: ChipLab[] = [
    { rot: `x(${TF})`, tex: cifTex(fin.u[0], 6) },
    { rot: `y(${TF})`, tex: cifTex(fin.u[1], 6) },
    { rot: 'x entre', tex: entre(xs) },
    { rot: 'y entre', tex: entre(ys) },
    { rot: 'método', pide: false, txt: `Runge-Kutta 4, ${nodos.length - 1} pasos de h = ${cif(r.h, 5)}` },
    ...(recta ? [{ rot: 'una línea de equilibrios', txt: enLinea(recta), clase: 'ok ancho' }] : []),
    ...(eq.length
      ? [{ rot: 'equilibrios', txt: eq.map((e) => `${parTxt(e)}: ${e.tipo}`).join(' · '), clase: 'ok ancho' }]
      : []),
  ];
  // Thins long tables to about 30 rows: 1001 nodes give every 34th. The last node is added by
  // identity in the filter, as 1000 is not a multiple of 34, which makes 31 rows.
  const cada = nodos.length > 50 ? Math.ceil(nodos.length / 30) : 1;
  const en = (de: (n: Nodo) => P2): P2[] => nodos.map(de);
  // This and deFase are functions so that just the chosen view is built, and the arrows aren't
  // computed for the time view.
  const delTiempo = (): ObjetoPlano[] => [
    linea(
      'x',
      en(({ x: t, u }) => [t, u[0]!]),
      T.a,
      { grosor: 2.2, nombre: 'x(t)', respuesta: true },
    ),
    linea(
      'y',
      en(({ x: t, u }) => [t, u[1]!]),
      T.b,
      { grosor: 2.2, nombre: 'y(t)', respuesta: true },
    ),
  ];
  const deFase = (): ObjetoPlano[] => [
    ...(conFlechas ? campoVectores(f, g, fase, T.s) : []),
    linea(
      'orb',
      en(({ u }) => [u[0]!, u[1]!]),
      T.a,
      { grosor: 2.2, nombre: 'órbita (x(t), y(t))' },
    ),
    ...(eq.length
      ? [
          puntos(
            'eq',
            eq.map((e) => [e.x, e.y]),
            T.b,
            { radio: 6, simbolo: 'diamond', nombre: 'equilibrios (f = g = 0)' },
          ),
          ...eq.map((e, i) => texto(`eqt${i}`, [e.x, e.y], parTxt(e), T.b, { dx: 8, dy: -6, leyenda: false })),
        ]
      : []),
    puntos('p0', [inicio], T.d, { radio: 5, nombre: 'inicio' }),
    puntos('pf', [[fin.u[0]!, fin.u[1]!]], T.c, { radio: 5, simbolo: 'diamond', nombre: 'final' }),
  ];
  // A negative «hasta t» integrates backwards, so the ends are put in order first. With tf = −5
  // the axis runs from −5.15 to 0.15 once the 3 % margin is added.
  const [t0, t1] = [Math.min(0, tf), Math.max(0, tf)];
  const aire = 0.03 * (t1 - t0);
  const todos = rangoSolucion([...xs, ...ys], r.explota);
  return {
    resultados,
    pasos: [
      {
        tex: `\\begin{cases} x' = ${funcionTex(lab.val('sf'))} \\\\ y' = ${funcionTex(lab.val('sg'))} \\end{cases} \\qquad u = (x\\text{,}\\,y),\\quad u' = F(t\\text{,}\\,u)`,
        nota: 'Las dos ecuaciones se integran a la vez con RK4: cada k es un par de números.',
      },
      ...(busca ? pasosEquilibrios(eq, recta) : []),
    ],
    tabla: {
      cab: ['t', 'x', 'y'],
      filas: nodos
        .filter((n, i) => i % cada === 0 || n === fin)
        .map(({ x: t, u }) => [cif(t, 4), cif(u[0], 6), cif(u[1], 6)]),
    },
    objetos: enTiempo ? delTiempo() : deFase(),
    vista: enTiempo ? { x0: t0 - aire, x1: t1 + aire, y0: todos[0], y1: todos[1] } : fase,
    aviso: r.explota ? `La solución se desbordó en t = ${cif(fin.x, 4)}: ${TRAS_DESBORDE}` : '',
    opcionesPlano: {
      ...PLANO,
      menor: !conFlechas,
      xlab: enTiempo ? 't' : 'x',
      ylab: enTiempo ? 'x, y' : 'y',
    },
  };
}
