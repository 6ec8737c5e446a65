import type { GraficaLab, ObjetoPlano, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, claveDe, linea, puntos, rangoDe, unidadTiempo } from '../../comun';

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

export function curvasTiempo(
  curvas: readonly CurvaTiempo[],
  tFin: number,
  n = PASOS,
): { objs: ObjetoPlano[]; vista: Ventana } {
  const [por] = unidadTiempo(tFin);
  const ts = Array.from({ length: n + 1 }, (_, k) => (tFin * k) / n);
  const valores = curvas.map(({ f }) => ts.map(f));
  const objs = curvas.map(({ id, nombre, color, grosor = 2, trazo }, j) =>
    linea(
      id,
      valores[j]!.map((y, k) => (Number.isFinite(y) ? [por * ts[k]!, y] : null)),
      color,
      { nombre, grosor, encuadrar: false, ...(trazo && { trazo }) },
    ),
  );
  const [y0, y1] = rangoDe(valores.flat());
  return { objs, vista: { x0: 0, x1: por * tFin, y0, y1 } };
}

/** A line at an instant, with a ring to take hold of. */
export function cursorDe({ y0, y1 }: Ventana, x: number, { tinta }: ColoresCircuito): ObjetoPlano[] {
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
  ylab: string,
  T: ColoresCircuito,
  enVentana: (a: number) => number,
  extra: (vista: Ventana, por: number) => ObjetoPlano[] = () => [],
): GraficaLab {
  const { objs, vista } = curvasTiempo(curvas, tFin);
  const [por, unidad] = unidadTiempo(tFin);
  return {
    vista,
    clave: claveDe(vista, ylab),
    alineada: false,
    xlab: `t (${unidad})`,
    ylab,
    leyenda: true,
    opciones: { reglas: false },
    objetos: [...objs, ...extra(vista, por)],
    cursor: (a) => cursorDe(vista, por * enVentana(a), T),
  };
}
