import type { GraficaLab, ObjetoPlano, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, claveDe, linea, puntos, rangoDe, unidadEje, unidadTiempo } from '../../comun';

/** A magnitude over time, in seconds. */
export interface CurvaTiempo {
  id: string;
  nombre: string;
  color: string;
  f(t: number): number;
  grosor?: number;
  trazo?: number[];
}

const PASOS = 400;

/** How many units of each axis make one second, and one of the magnitude. */
export interface Escala {
  x: number;
  y: number;
}

interface CurvasTiempo {
  objs: ObjetoPlano[];
  vista: Ventana;
  escala: Escala;
  xlab: string;
  ylab: string;
}

/** «i (A)»: a label with one unit, which may take a prefix. */
const CON_UNIDAD = /^([^()]*)\((.)\)$/u;

function ejeY(ylab: string, mayor: number): [por: number, ylab: string] {
  const [, que, unidad] = CON_UNIDAD.exec(ylab) ?? [];
  if (!unidad) return [1, ylab];
  const [por, suya] = unidadEje(mayor, unidad);
  return [por, `${que}(${suya})`];
}

/** Curves from 0 to `tFin` seconds, on axes whose numbers are neither tiny nor huge. */
export function curvasTiempo(curvas: readonly CurvaTiempo[], tFin: number, que: string, n = PASOS): CurvasTiempo {
  const [x, segundos] = unidadTiempo(tFin);
  const ts = Array.from({ length: n + 1 }, (_, k) => (tFin * k) / n);
  const valores = curvas.map(({ f }) => ts.map(f));
  const todos = valores.flat().filter(Number.isFinite);
  const [y, ylab] = ejeY(
    que,
    todos.reduce((m, v) => Math.max(m, Math.abs(v)), 0),
  );
  const objs = curvas.map(({ id, nombre, color, grosor = 2, trazo }, j) =>
    linea(
      id,
      valores[j]!.map((v, k) => (Number.isFinite(v) ? [x * ts[k]!, y * v] : null)),
      color,
      { nombre, grosor, encuadrar: false, ...(trazo && { trazo }) },
    ),
  );
  const [y0, y1] = rangoDe(todos.map((v) => y * v));
  return { objs, vista: { x0: 0, x1: x * tFin, y0, y1 }, escala: { x, y }, xlab: `t (${segundos})`, ylab };
}

/** A line at an instant, with a ring to take hold of. */
function cursorDe({ y0, y1 }: Ventana, x: number, { tinta }: ColoresCircuito): ObjetoPlano[] {
  const fuera = { leyenda: false, encuadrar: false } as const;
  return [
    linea(
      'cur',
      [
        [x, y0],
        [x, y1],
      ],
      tinta,
      { ...fuera, grosor: 1.3, trazo: [5, 4], seleccionable: false },
    ),
    puntos('curP', [[x, y1 - 0.06 * (y1 - y0)]], tinta, {
      ...fuera,
      radio: 9,
      simbolo: 'aro',
      drag: true,
      nombre: 'cursor de tiempo',
    }),
  ];
}

/** The graph below a schematic, whose cursor follows the clock. */
export function graficaTiempo(
  curvas: readonly CurvaTiempo[],
  tFin: number,
  que: string,
  T: ColoresCircuito,
  enVentana: (a: number) => number,
  extra: (vista: Ventana, escala: Escala) => ObjetoPlano[] = () => [],
): GraficaLab {
  const { objs, vista, escala, ...ejes } = curvasTiempo(curvas, tFin, que);
  return {
    vista,
    clave: claveDe(vista, ejes.ylab),
    alineada: false,
    ...ejes,
    leyenda: true,
    opciones: { reglas: false },
    objetos: [...objs, ...extra(vista, escala)],
    cursor: (a) => cursorDe(vista, escala.x * enVentana(a), T),
  };
}
