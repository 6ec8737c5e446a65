import type { P2, Pts } from '../../../kits/plano/tipos';
import type { Energia, Estado } from '../../../math/fisica/mecanica';
import type { GraficaLab, ObjetoPlano, Ventana } from '../../../regions/lab';
import { claveDe, linea, puntos, rangoDe, texto } from '../../comun';
import type { Tinta } from '../tipos';
import type { Toma } from './tomas';

export interface Serie {
  /** A value for each abscissa. */
  ys: readonly number[];
  color: string;
  nombre?: string;
  grosor?: number;
  estilo?: string;
  /** Its exact value at an instant, which the cursor marks. */
  f?(t: number): number;
}

type Medida = 't' | 'v' | 'a' | keyof Energia | (string & {});

const ENERGIAS: Readonly<Record<string, keyof Energia>> = { Ec: 'Ec', Ep: 'Ep', Em: 'Em' };
const MODULOS: Readonly<Record<string, (e: Estado) => number>> = {
  v: (e) => Math.hypot(e.vx, e.vy),
  a: (e) => Math.hypot(e.ax, e.ay),
};

/** A column of a motion's samples as a series, in other units where `por` says so. */
export function serie(
  { mod, mu }: Toma,
  medida: Medida,
  color: string,
  nombre?: string,
  { por = 1, ...o }: Partial<Serie> & { por?: number } = {},
): Serie {
  const energia = ENERGIAS[medida];
  const valor = (t: number): number =>
    energia ? mod.energiaEn(t)[energia] : (MODULOS[medida]?.(mod.estado(t)) ?? mod.estado(t)[medida]!);
  const columna = mu[medida] ?? [];
  return {
    ys: por === 1 ? columna : columna.map((y) => y * por),
    color,
    nombre,
    f: (t) => valor(t) * por,
    ...o,
  };
}

/** Kinetic, potential and mechanical energy. */
export const energias = (toma: Toma, T: Tinta, Ec = 'Ec', Ep = 'Ep', Em = 'Em'): Serie[] => [
  serie(toma, 'Ec', T.a, Ec),
  serie(toma, 'Ep', T.ac, Ep),
  serie(toma, 'Em', T.v, Em, { grosor: 2.6 }),
];

interface Grafica {
  T: Tinta;
  xs: readonly number[];
  series: readonly Serie[];
  ylab: string;
  /** Names the quantity: another one takes its own window. */
  clave: string;
  xlab?: string;
  xRango?: readonly [number, number];
  /** What must also fit in its height. */
  extraY?: readonly number[];
  /** False: its height need not reach 0. */
  conCero?: boolean;
  /** What is drawn besides. */
  extra?: readonly ObjetoPlano[];
  leyenda?: boolean;
  iguales?: boolean;
  /** The cursor of a curve that is no function of time. */
  tray?(t: number): P2 | null;
  /** Too much to be drawn, and what is said in its place. */
  lleno?: boolean | string;
}

const LLENO = 'Demasiadas vueltas para dibujarlas: acorta la duración.';
const MARCA = { seleccionable: false, leyenda: false, encuadrar: false } as const;

const curvaDe = (xs: readonly number[], ys: readonly number[]): Pts =>
  xs.map((x, i): P2 | null => (Number.isFinite(x) && Number.isFinite(ys[i]) ? [x, ys[i]!] : null));

function rangoX(xs: readonly number[]): [number, number] {
  const [lo, hi] = [xs.reduce((a, b) => Math.min(a, b)), xs.reduce((a, b) => Math.max(a, b))];
  return hi > lo ? [lo, hi] : [lo - 1, hi + 1];
}

const conAire = ([lo, hi]: readonly [number, number], aire: number): [number, number] => [
  lo - aire * (hi - lo),
  hi + aire * (hi - lo),
];

/** The graph under a scene: curves that stand still, and a cursor that follows the instant. */
export function grafica(g: Grafica): GraficaLab {
  const { T, xs, series, xlab = 't (s)', extraY = [], conCero = true, extra = [], leyenda = false } = g;
  const [x0, x1] = conAire(g.xRango ?? rangoX(xs), 0.04);
  const alturas = [...series.flatMap(({ ys }) => ys), ...extraY];
  const [y0, y1] = rangoDe(alturas, ...(conCero ? [0] : []));
  const vista: Ventana = { x0, x1, y0, y1 };
  const curvas = series.map(({ ys, color, nombre, grosor = 2.2, estilo = 'solid' }, i) =>
    linea(`g${i}`, curvaDe(xs, ys), color, { nombre, grosor, estilo, leyenda: leyenda && Boolean(nombre) }),
  );
  const dice = typeof g.lleno === 'string' ? g.lleno : LLENO;
  const aviso = texto('glleno', [(x0 + x1) / 2, y0 + 0.72 * (y1 - y0)], dice, T.tinta, {
    ...MARCA,
    align: 'center',
    dx: 0,
    dy: 0,
  });
  const enTiempo = (t: number): ObjetoPlano[] => [
    linea(
      'gcurl',
      [
        [t, y0],
        [t, y1],
      ],
      T.s,
      { ...MARCA, grosor: 1.2, estilo: 'dash' },
    ),
    ...series.flatMap(({ f, color }, i) =>
      f ? [puntos(`gcur${i}`, [[t, f(t)]], color, { ...MARCA, radio: 4.5 })] : [],
    ),
  ];
  const enCurva = (p: P2 | null): ObjetoPlano[] => (p ? [puntos('gcur', [p], T.a, { ...MARCA, radio: 5 })] : []);
  return {
    vista,
    xlab,
    ylab: g.ylab,
    leyenda,
    alineada: false,
    clave: claveDe(vista, g.clave),
    opciones: { iguales: Boolean(g.iguales) },
    objetos: [...(g.lleno ? [aviso] : curvas), ...extra],
    cursor: g.tray ? (t) => enCurva(g.tray!(t)) : enTiempo,
  };
}

/** A graph over the time of a motion. */
export const enTiempo = (
  toma: Toma,
  T: Tinta,
  clave: string,
  ylab: string,
  series: readonly Serie[],
  o: Partial<Grafica> = {},
): GraficaLab => grafica({ T, xs: toma.mu.t!, lleno: toma.lleno, series, ylab, clave, ...o });

/** A level line of a graph, from one abscissa to another. */
export const nivel = (
  id: string,
  [x0, x1]: readonly [number, number],
  y: number,
  color: string,
  o: Partial<Parameters<typeof linea>[3]> = {},
): ObjetoPlano =>
  linea(
    id,
    [
      [x0, y],
      [x1, y],
    ],
    color,
    { grosor: 1.2, estilo: 'dash', seleccionable: false, leyenda: false, ...o },
  );

interface Foto extends Ventana {
  T: Tinta;
  xlab: string;
  ylab: string;
  clave: string;
  /** What never changes, and the picture of an instant. */
  fijos?: readonly ObjetoPlano[];
  dibuja(t: number): ObjetoPlano[];
}

/** A graph whose whole curve is that of an instant, such as the profile of a wave. */
export function foto({ T, xlab, ylab, clave, fijos = [], dibuja, x0, x1, y0, y1 }: Foto): GraficaLab {
  const vista = { x0, x1, y0, y1 };
  const eje = nivel('geje', [x0, x1], 0, T.s, { grosor: 1, estilo: 'dot', encuadrar: false });
  return {
    vista,
    xlab,
    ylab,
    alineada: false,
    clave: claveDe(vista, clave),
    objetos: [eje, ...fijos],
    cursor: dibuja,
  };
}
