/*
 * Lists the figures that a drag can make, with the names, search words and icon of each. Most rows
 * go through `de`, which draws the icon with the same point function that the drag uses, so the
 * two cannot differ in shape. Ellipses, arrows and solids have no point function here: their
 * `tipo` tells the caller what to make, and their icons are built separately. All icons are made
 * once, while the module loads.
 */
import type { CuentasFigura, Figura } from '../../../core/ajenos';
import type { P2 } from '../../../kits/plano/tipos';
import { SOLIDOS } from '../solidos/tabla';
import { GRADO } from './caja';
import { extremo, flecha, flechaDoble } from './flechas';
import * as f from './formas';
import { iconoDe, iconoSolido } from './iconos';
import { engranaje, estrella, poligonoRegular } from './regulares';

/**
 * The counts are optional because each figure falls back to its own: 6 sides, 5 points or 12
 * teeth. `giro` is passed on by the regular polygon alone.
 */
export type OpcionesFigura = Partial<CuentasFigura> & { giro?: number };

/** What a drag makes. "abierta": a line without fill. */
export type TipoFigura = 'cerrada' | 'abierta' | 'flecha' | 'flecha2' | 'elipse' | 'circulo' | 'solido';

/**
 * `pts` is missing for ellipses, circles, arrows and solids, so a caller must test for it before
 * calling.
 */
export interface FiguraCatalogo extends Figura {
  tipo: TipoFigura;
  /**
   * Names the count that the figure depends on, for instance `lados` for the polygon. Figures with
   * a fixed outline leave it out.
   */
  param?: keyof CuentasFigura;
  icono: string;
  /** The corners of the drag, whether it is to be regular, and the counts of the tool. */
  pts?(x0: number, y0: number, x1: number, y1: number, regular?: boolean, op?: OpcionesFigura): P2[];
}

const BASICAS = 'Líneas y figuras básicas';
const REGULARES = 'Polígono, estrella y engranaje';
const CLASE = 'Formas para clase';
const SOLIDAS = 'Sólidos platónicos';

/**
 * The sixth argument carries the counts. A shape whose own sixth argument means something else
 * must be wrapped, as `trapecio` is: otherwise the counts would arrive as its ratio.
 */
type Pts = NonNullable<FiguraCatalogo['pts']>;
/**
 * The drag that icons are drawn from, leaving 1.5 free on each side of a frame 20 wide.
 */
const VISTA = [1.5, 1.5, 18.5, 18.5] as const;

function de(grupo: string, id: string, nombre: string, pts: Pts, clave = '', resto: Partial<FiguraCatalogo> = {}) {
  const tipo: TipoFigura = resto.tipo ?? 'cerrada';
  // The counts are for the icon only: a gear shows 10 teeth here, though a drag without counts
  // makes 12. Only closed figures get a closed path.
  const icono = iconoDe(pts(...VISTA, false, { lados: 6, puntas: 5, dientes: 10 }), tipo === 'cerrada');
  // `tipo` comes last so that the default stands even if `resto` carries the key with an undefined
  // value.
  return { id, nombre, grupo, clave, icono, pts, ...resto, tipo };
}

/**
 * 40 points, 9° apart, go once round the centre (10, 10) without repeating the first.
 */
const ronda = (rx: number, ry: number): string =>
  iconoDe(Array.from({ length: 40 }, (_, i) => [10 + rx * Math.cos(9 * i * GRADO), 10 + ry * Math.sin(9 * i * GRADO)]));

/**
 * Draws the arrow without lifting the pen: along the shaft to the base of the head, then one side,
 * the tip, the other side and back to the base.
 */
const conPuntas = (astil: P2[], puntas: P2[][]): string =>
  iconoDe([...astil, ...puntas.flatMap((p) => [p[1]!, p[0]!, p[2]!, astil.at(-1)!])], false);

/**
 * The start stays where the drag began; a regular drag turns only the end, to a multiple of 45°,
 * and keeps the length. Like the helpers around it, this constant must stand above `FIGURAS`,
 * which uses it while it is being built.
 */
const recta: Pts = (x0, y0, x1, y1, regular) => [[x0, y0], extremo(x0, y0, x1, y1, regular)];

const una = flecha(2, 17, 18, 3, 8);
/**
 * Its icon is also a single line: round the rear head, along the shaft, then round the front head.
 * Each head repeats its first side point to close its outline.
 */
const doble = flechaDoble(2, 17, 18, 3, 7);

/** Every figure that is drawn by dragging a box; those of a group stand together. */
export const FIGURAS: readonly FiguraCatalogo[] = [
  de(BASICAS, 'rect', 'Rectángulo', f.rectangulo, 'cuadrado cuadrilátero'),
  { id: 'elipse', nombre: 'Elipse', grupo: BASICAS, tipo: 'elipse', clave: 'óvalo', icono: ronda(8.5, 5.5) },
  { id: 'circulo', nombre: 'Círculo', grupo: BASICAS, tipo: 'circulo', clave: 'circunferencia', icono: ronda(8, 8) },
  de(BASICAS, 'triangulo', 'Triángulo', f.triangulo, 'isósceles equilátero'),
  de(BASICAS, 'triangulorec', 'Triángulo rectángulo', f.trianguloRectangulo, 'cateto hipotenusa pitágoras'),
  de(BASICAS, 'rombo', 'Rombo', f.rombo, 'diamante'),
  de(BASICAS, 'paralelogramo', 'Paralelogramo', f.paralelogramo, 'romboide'),
  de(BASICAS, 'trapecio', 'Trapecio', (x0, y0, x1, y1, regular) => f.trapecio(x0, y0, x1, y1, regular), ''),
  de(BASICAS, 'recta', 'Recta', recta, 'línea segmento raya', { tipo: 'abierta' }),
  {
    ...{ id: 'flecha', nombre: 'Flecha', grupo: BASICAS, tipo: 'flecha', clave: 'vector' },
    icono: conPuntas(una.astil, [una.punta]),
  },
  {
    ...{ id: 'flecha2', nombre: 'Flecha doble', grupo: BASICAS, tipo: 'flecha2', clave: 'cota distancia' },
    icono: iconoDe(
      [
        ...doble.puntas[0]!.slice(1),
        ...doble.puntas[0]!.slice(0, 2),
        ...doble.astil,
        ...doble.puntas[1]!.slice(1),
        doble.puntas[1]![0]!,
        doble.puntas[1]![1]!,
      ],
      false,
    ),
  },
  de(BASICAS, 'onda', 'Onda', f.onda, 'seno sinusoide', { tipo: 'abierta' }),
  de(BASICAS, 'llave', 'Llave', f.llave, 'corchete agrupa', { tipo: 'abierta' }),

  de(
    REGULARES,
    'poligono',
    'Polígono regular',
    (x0, y0, x1, y1, regular, op) => poligonoRegular(op?.lados ?? 6, x0, y0, x1, y1, regular, op?.giro),
    'pentágono hexágono octógono',
    { param: 'lados' },
  ),
  de(
    REGULARES,
    'estrella',
    'Estrella',
    (x0, y0, x1, y1, regular, op) => estrella(op?.puntas ?? 5, x0, y0, x1, y1, regular),
    '',
    { param: 'puntas' },
  ),
  de(
    REGULARES,
    'engranaje',
    'Engranaje',
    (x0, y0, x1, y1, regular, op) => engranaje(op?.dientes ?? 12, x0, y0, x1, y1, regular),
    'rueda dentada piñón',
    { param: 'dientes' },
  ),

  de(CLASE, 'redondeado', 'Rectángulo redondeado', f.redondeado, 'botón cuadro'),
  de(CLASE, 'corazon', 'Corazón', f.corazon, 'amor'),
  de(CLASE, 'nube', 'Nube', f.nube, 'pensamiento clima'),
  de(CLASE, 'rayo', 'Rayo', f.rayo, 'electricidad relámpago'),
  de(CLASE, 'luna', 'Luna', f.luna, 'creciente noche'),
  de(CLASE, 'gota', 'Gota', f.gota, 'agua líquido'),
  de(CLASE, 'globo', 'Globo de diálogo', f.globo, 'bocadillo hablar'),
  de(CLASE, 'cruz', 'Cruz', f.cruz, 'más suma'),
  de(CLASE, 'visto', 'Visto bueno', f.visto, 'correcto bien'),
  de(CLASE, 'equis', 'Equis', f.equis, 'incorrecto mal error'),
  de(CLASE, 'flechacurva', 'Flecha curva', f.flechaCurva, 'girar rotación'),

  ...SOLIDOS.map(({ id, nombre, cara }) => ({
    ...{ id, nombre, grupo: SOLIDAS, tipo: 'solido' as const },
    clave: `poliedro platónico 3d ${cara}`,
    icono: iconoSolido(id),
  })),
];

/**
 * Looks through the list in order, so ids must be unique for every row to be reachable.
 */
export const figura = (id: string): FiguraCatalogo | null => FIGURAS.find((x) => x.id === id) ?? null;
