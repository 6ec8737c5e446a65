import type { P2, Ventana } from '../../../kits/plano/tipos';
import { TrazosPlano } from '../../../math/curvas/trazos-plano';
import type { ObjetoPlano } from '../../../regions/lab';
import { area, flecha, linea, puntos, rgba, texto } from '../../comun';
import type { ColoresOptica } from './colores';
import { muros } from './escena';
import { formaLente } from './lente';
import { type Candidato, colocaRotulo, type Estorbos, segmentosDe } from './rotulos';

export const MUDO = { seleccionable: false, encuadrar: false, leyenda: false } as const;
/** Heights at which an arc is drawn. */
const ARCO = 30;
const [SUPERFICIE, IMAGEN] = [3, 3];

/** Heights from above to below. */
const alturas = (H: number): number[] => Array.from({ length: 2 * ARCO + 1 }, (_, k) => (H * (ARCO - k)) / ARCO);

/** An arc with its vertex at x: to the left of its centre for `lado` 1. An infinite radius is a straight line. */
export const arcoDe = (x: number, R: number, H: number, lado: 1 | -1): P2[] =>
  Number.isFinite(R)
    ? alturas(H).map((y): P2 => [x + lado * (R - Math.sign(R) * Math.sqrt(Math.max(0, R * R - y * y))), y])
    : [
        [x, H],
        [x, -H],
      ];

/** Pixels of a plane unit, along the axis and across it. */
export type Pixeles = readonly [s: number, sy: number];

/** The marks on the back of a mirror, which runs from above to below. */
function rayado(id: string, pts: readonly P2[], lado: 1 | -1, [s, sy]: Pixeles, color: string): ObjetoPlano {
  const { rayas } = TrazosPlano.rayado(
    pts.map(([x, y]): P2 => [x * s, -y * sy]),
    { lado },
  );
  const marcas = rayas.flatMap(([a, b]): (P2 | null)[] => [[a[0] / s, -a[1] / sy], [b[0] / s, -b[1] / sy], null]);
  return linea(id, marcas, color, { ...MUDO, grosor: 1 });
}

/** A mirror at x whose silver looks left (`lado` 1) or right; R above 0 is concave. */
export function espejoEn(
  id: string,
  x: number,
  R: number,
  H: number,
  lado: 1 | -1,
  s: Pixeles,
  nombre: string,
  T: ColoresOptica,
): ObjetoPlano[] {
  const arco = arcoDe(x, -R, H, lado);
  return [rayado(`${id}h`, arco, lado, s, T.s), linea(id, arco, T.sup, { grosor: SUPERFICIE, nombre })];
}

export function lenteEn(
  id: string,
  x: number,
  f: number,
  H: number,
  span: number,
  nombre: string,
  T: ColoresOptica,
): ObjetoPlano[] {
  const borde = formaLente(x, H, f > 0, span);
  return [
    area(id, borde, T.sup, { fill: rgba(T.sup, 0.13), borde: true, nombre, grupo: id }),
    linea(`${id}b`, [...borde, borde[0]!], T.sup, { grosor: 1.6, grupo: id }),
  ];
}

/** An object or an image: a dart from the axis, filled when it is real. */
export const dardo = (
  id: string,
  x: number,
  h: number,
  color: string,
  real: boolean,
  o: { nombre?: string; grosor?: number; leyenda?: boolean; encuadrar?: boolean } = {},
): ObjetoPlano => flecha(id, [x, 0], [x, h], color, { grosor: IMAGEN, punta: real ? 'dardo' : 'dardo-hueco', ...o });

/** Half the room that a dart takes, in pixels. */
const DARDO = 5;

/** What labels keep away from: the edges of the window, rays, and darts, each given by its tip. */
export const estorbosDe = (
  vista: Ventana,
  rayos: readonly ObjetoPlano[],
  dardos: readonly (P2 | null)[],
  s: number,
): Estorbos => ({
  cajas: [
    ...muros(vista),
    ...dardos
      .filter((d) => d !== null)
      .map(([x, h]) => ({ x0: x - DARDO / s, x1: x + DARDO / s, y0: Math.min(0, h), y1: Math.max(0, h) })),
  ],
  segmentos: segmentosDe(rayos),
});

/** The object with its two handles: the ring at its tip moves it all, the point at its foot only along the axis. */
export const objetoEn = (x: number, h: number, punta: string, pie: string, T: ColoresOptica): ObjetoPlano[] => [
  puntos(punta, [[x, h]], T.obj, { simbolo: 'aro', radio: 11, drag: true, leyenda: false, nombre: 'punta del objeto' }),
  puntos(pie, [[x, 0]], T.obj, { radio: 5, drag: true, leyenda: false, nombre: 'pie del objeto' }),
  dardo(`${punta}d`, x, h, T.obj, true, { nombre: 'objeto' }),
];

/** The optical axis. */
export const eje = (x0: number, x1: number, T: ColoresOptica): ObjetoPlano =>
  linea(
    'eje',
    [
      [x0, 0],
      [x1, 0],
    ],
    T.eje,
    { ...MUDO, grosor: 1.2, estilo: 'dashdot' },
  );

const lugar = (x: number, y: number, dx: number, dy: number, align: Candidato['align']): Candidato => ({
  x,
  y,
  dx,
  dy,
  align,
});

/** A text at the best of its places. */
export function rotulo(
  id: string,
  txt: string,
  color: string,
  cands: readonly Candidato[],
  estorbos: Estorbos,
  s: number,
  size = 12,
): ObjetoPlano {
  const { x, y, dx, dy, align } = colocaRotulo(txt, cands, estorbos, s);
  return texto(id, [x, y], txt, color, { ...MUDO, dx, dy, align, size });
}

/** A point of the axis with its name, below it or above. */
export function enEje(id: string, x: number, txt: string, color: string, estorbos: Estorbos, s: number): ObjetoPlano[] {
  const cands = [
    lugar(x, 0, 0, -14, 'center'),
    lugar(x, 0, 0, 14, 'center'),
    lugar(x, 0, 8, -14, 'left'),
    lugar(x, 0, -8, -14, 'right'),
    lugar(x, 0, 8, 14, 'left'),
    lugar(x, 0, -8, 14, 'right'),
  ];
  return [
    puntos(id, [[x, 0]], color, { radio: 3.5, seleccionable: false, leyenda: false, encuadrar: false }),
    rotulo(`${id}t`, txt, color, cands, estorbos, s),
  ];
}

/** The name of a dart, at its tip or beside it. */
export function enPunta(
  id: string,
  x: number,
  h: number,
  txt: string,
  color: string,
  estorbos: Estorbos,
  s: number,
): ObjetoPlano {
  const fuera = h < 0 ? -14 : 14;
  const cands = [
    lugar(x, h, 0, fuera, 'center'),
    lugar(x, h, 12, 0, 'left'),
    lugar(x, h, -12, 0, 'right'),
    lugar(x, h / 2, 10, 0, 'left'),
    lugar(x, h / 2, -10, 0, 'right'),
  ];
  return rotulo(id, txt, color, cands, estorbos, s);
}
