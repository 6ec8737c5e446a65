import { acota } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { Termometria } from '../../math/fisica/termometria';
import { LabRegion, type ObjetoPlano, type Ventana } from '../../regions/lab';
import { area, linea, ptsArco, puntos, rgba, texto } from '../comun';
import { liquido, type Paleta } from './colores';

const { marcas, pasosMarcas } = Termometria;
const { cif } = LabRegion;

/** In units of the plane: half the tube's width, the bulb's radius, and how many pixels a unit has. */
const HW = 0.13;
const RB = 0.3;
export const PX = 44;

const [BULBO, TOPE] = [0.62, 0.3];
const COLUMNA = 0.06;
const MENISCO = 0.035;
const MOVIDO = 0.02;

const QUIETO = { seleccionable: false, leyenda: false } as const;
const FUERA = { ...QUIETO, encuadrar: false } as const;

/** A fixed point on a thermometer: its value in the tab's own quantity, and how high its label stands. */
export interface Referencia {
  b: number;
  color: string;
  ly: number;
}

export interface DatosTermometro {
  id: string;
  x: number;
  /** The heights of `lo` and `hi`, which are °C or K, as all the tab's thermometers are drawn. */
  y0: number;
  y1: number;
  lo: number;
  hi: number;
  /** To the thermometer's own scale, and back. */
  deB(b: number): number;
  aB(v: number): number;
  b: number;
  color: string;
  titulo: string;
  lectura: string;
  /** What it reads was worked out. */
  hallada?: boolean;
  asa?: string;
  refs: readonly Referencia[];
  gap: number;
  /** How wide its texts may be: on a small screen their letters are smaller. */
  ancho: number;
  /** The size of its reading. */
  letra?: number;
}

/** The outline of the glass: up, over the top, down and round the bulb. */
function contorno(x: number, yTope: number, yb: number, hw: number, rb: number): P2[] {
  const giro = Math.asin(hw / rb);
  const union = yb + rb * Math.cos(giro);
  return [
    [x - hw, union],
    [x - hw, yTope],
    ...ptsArco([x, yTope], hw, (11 * Math.PI) / 12, Math.PI / 12, 10),
    [x + hw, yTope],
    [x + hw, union],
    ...ptsArco([x, yb], rb, Math.PI / 2 - giro, Math.PI / 2 + giro - 2 * Math.PI, 36),
  ];
}

/** The ticks as one line each kind, and their numbers where no fixed point is named. */
function escala(o: DatosTermometro, Y: (b: number) => number, T: Paleta): ObjetoPlano[] {
  const { id, x, lo, hi, y0, y1 } = o;
  const [vlo, vhi] = [o.deB(lo), o.deB(hi)].sort((a, b) => a - b) as [number, number];
  const { mayor, menor } = pasosMarcas(((y1 - y0) * PX) / (vhi - vlo), 26);
  const xa = x + HW + 0.06;
  const rayas = marcas(vlo, vhi, mayor, menor).map((m) => ({ ...m, y: Y(o.aB(m.v)) }));
  const unidas = (grandes: boolean, largo: number): (P2 | null)[] =>
    rayas.filter((m) => m.mayor === grandes).flatMap(({ y }): (P2 | null)[] => [[xa, y], [xa + largo, y], null]);
  const libre = (y: number): boolean => o.refs.every((r) => Math.abs(r.ly - y) >= o.gap);
  return [
    linea(`${id}mm`, unidas(false, 0.13), T.eje, { ...FUERA, grosor: 0.9, alpha: 0.8 }),
    linea(`${id}mM`, unidas(true, 0.24), T.eje, { ...FUERA, grosor: 1.3 }),
    ...rayas
      .filter((m) => m.mayor && libre(m.y))
      .map(({ v, k, y }) =>
        texto(`${id}n${k}`, [xa + 0.34, y], cif(v, 8), T.num, { ...FUERA, size: 10, dx: 0, dy: 0 }),
      ),
  ];
}

function fijos(o: DatosTermometro, Y: (b: number) => number): ObjetoPlano[] {
  const xa = o.x + HW + 0.06;
  return o.refs.flatMap(({ b, color, ly }, j) => {
    const yr = Y(b);
    const raya: P2[] = [
      [xa, yr],
      [xa + 0.3, yr],
      ...(Math.abs(ly - yr) > MOVIDO ? [[xa + 0.33, ly] satisfies P2] : []),
    ];
    return [
      linea(`${o.id}r${j}`, raya, color, { ...FUERA, grosor: 2 }),
      texto(`${o.id}rt${j}`, [xa + 0.36, ly], cif(o.deB(b), 6), color, { ...FUERA, size: 10.5, dx: 0, dy: 0 }),
    ];
  });
}

/** On a drawing narrower than this, that of a phone, numbers stand at the marks alone. */
const ESTRECHO = 440;

export const esEstrecho = (lab: Pick<LabRegion, 'planoVisto'>): boolean =>
  (lab.planoVisto?.el.clientWidth || ESTRECHO) < ESTRECHO;

/** A window with room for the names above and below, which take more of it where it is small. */
export const conRotulos = (v: Ventana, estrecho: boolean): Ventana =>
  estrecho ? { ...v, y0: v.y0 - 0.5, y1: v.y1 + 0.7 } : v;

/** A reading with its name a line above, in every size of the drawing: letters don't shrink with it. */
export function conRotulo(
  id: string,
  p: P2,
  {
    titulo,
    lectura,
    color,
    ancho,
    letra = 15,
  }: Pick<DatosTermometro, 'titulo' | 'lectura' | 'color' | 'ancho' | 'letra'>,
  T: Paleta,
): ObjetoPlano[] {
  const centrado = { ...FUERA, align: 'center', dx: 0, ancho } as const;
  return [
    texto(`${id}tt`, p, titulo, T.tinta3, { ...centrado, size: 10.5, dy: 10 + 0.9 * letra }),
    texto(`${id}tl`, p, lectura, color, { ...centrado, size: letra, dy: 0 }),
  ];
}

export interface Alturas {
  Y(b: number): number;
  yb: number;
  yTope: number;
  yl: number;
}

/** Draws a thermometer into `objs`, and answers where its things stand. */
export function termometro(objs: ObjetoPlano[], o: DatosTermometro, T: Paleta): Alturas {
  const { id, x, y0, y1, lo, hi } = o;
  const Y = (b: number): number => y0 + ((b - lo) / (hi - lo)) * (y1 - y0);
  const [yb, yTope] = [y0 - BULBO, y1 + TOPE];
  const yl = Y(acota(o.b, lo, hi));
  const vidrio = contorno(x, yTope, yb, HW, RB);
  const rojo = liquido(T);
  const columna: P2[] = [
    [x - COLUMNA, yb],
    [x - COLUMNA, yl],
    [x, yl - MENISCO],
    [x + COLUMNA, yl],
    [x + COLUMNA, yb],
  ];
  objs.push(
    area(`${id}v`, vidrio, T.vidrio, {
      ...QUIETO,
      fill: rgba(T.vidrio, T.oscuro ? 0.13 : 0.1, 'rgb(2, 132, 199)', 2),
      borde: true,
    }),
    ...escala(o, Y, T),
    ...fijos(o, Y),
    area(`${id}lb`, ptsArco([x, yb], RB - 0.075, 0, 2 * Math.PI, 28), rojo, { ...QUIETO, fill: rojo }),
    area(`${id}lc`, columna, rojo, { ...QUIETO, fill: rojo, respuesta: o.hallada }),
    linea(`${id}vb`, [...vidrio, vidrio[0]!], T.vidrio, { ...QUIETO, grosor: 1.4, alpha: 0.6 }),
    ...conRotulo(id, [x, yTope + 0.55], o, T),
  );
  if (o.asa) {
    const nombre = 'columna del termómetro';
    const aspecto = { ...QUIETO, simbolo: 'aro', radio: 11, nombre, respuesta: o.hallada } as const;
    objs.push(puntos(o.asa, [[x, yl]], T.tinta, { ...aspecto, drag: true }));
  }
  return { Y, yb, yTope, yl };
}

export interface PuntoFijo {
  y: number;
  ly: number;
  color: string;
  txt: string;
}

/** The fixed points across all the thermometers, named on the left, where the window begins at `x0`. */
export const rayasFijas = (
  objs: ObjetoPlano[],
  refs: readonly PuntoFijo[],
  xIni: number,
  xFin: number,
  x0: number,
): void => {
  const rotulo = { ...FUERA, size: 11, ancho: xIni - 0.25 - x0, align: 'right', dx: 0, dy: 0 } as const;
  for (const [j, { y, ly, color, txt }] of refs.entries()) {
    const raya: P2[] = [
      [xIni, y],
      [xFin, y],
    ];
    objs.push(
      linea(`pf${j}`, raya, color, { ...FUERA, trazo: [6, 4], grosor: 1.2, alpha: 0.8 }),
      texto(`pft${j}`, [xIni - 0.18, ly], txt, color, rotulo),
    );
    if (Math.abs(ly - y) > MOVIDO) {
      const guia: P2[] = [
        [xIni - 0.15, ly],
        [xIni, y],
      ];
      objs.push(linea(`pfp${j}`, guia, color, { ...FUERA, grosor: 1, alpha: 0.7 }));
    }
  }
};

/** Heights for labels that would touch: from the lowest up, each at least `gap` above the one before. */
export function separa(ys: readonly number[], gap: number, techo: number): number[] {
  const orden = ys.map((y, i) => ({ y, i })).sort((a, b) => a.y - b.y);
  for (let k = 1; k < orden.length; k++) orden[k]!.y = Math.max(orden[k]!.y, orden[k - 1]!.y + gap);
  let tope = techo;
  for (const o of orden.toReversed()) {
    o.y = Math.min(o.y, tope);
    tope = o.y - gap;
  }
  const salida = [...ys];
  for (const { y, i } of orden) salida[i] = y;
  return salida;
}
