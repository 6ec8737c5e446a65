/*
 * Holds the fixed tables of boxes: types, shapes, colours, shadows and limits. The styles on offer
 * are not written out but built from them while the module loads, one for each entry of DE_TIPO
 * and one for each shape. sanea checks ids against these tables and resuelve takes colours and
 * measures from them, with the first shape and the first colour as their last resort.
 */
import type { FormaCuadro } from '../../../core/ajenos';

/**
 * What a box is for, as opposed to how it looks; its shape is a default that a record or a style
 * can override.
 */
export interface Tipo {
  id: string;
  /** The word of its label; none for a free box. */
  nombre?: string;
  /** Icon classes. */
  icono: string;
  /**
   * Whether its boxes are numbered when the record does not say.
   */
  numera: boolean;
  /** What stands at the end of its text. */
  fin?: string;
  /**
   * The id of an entry in FORMAS, used when neither record nor style names a shape.
   */
  aspecto: string;
}

/**
 * resto is spread last, so it can replace the numera: false set here or add an end mark.
 */
const tipo = (id: string, nombre: string, icono: string, aspecto: string, resto: Partial<Tipo> = {}): Tipo => ({
  id,
  nombre,
  icono: `fa-solid ${icono}`,
  numera: false,
  aspecto,
  ...resto,
});

const CUENTA = { numera: true };

/**
 * The free box is written by hand because it has no name and no icon, which the helper would add.
 * Its id is also the literal that sanea falls back on, so the two must stay the same.
 */
export const TIPOS: readonly Tipo[] = [
  { id: 'libre', icono: '', numera: false, aspecto: 'banda' },
  tipo('definicion', 'Definición', 'fa-book-open', 'banda', CUENTA),
  tipo('teorema', 'Teorema', 'fa-landmark', 'banda', CUENTA),
  tipo('proposicion', 'Proposición', 'fa-scale-balanced', 'banda', CUENTA),
  tipo('lema', 'Lema', 'fa-link', 'barra', CUENTA),
  tipo('corolario', 'Corolario', 'fa-code-branch', 'barra', CUENTA),
  tipo('demostracion', 'Demostración', 'fa-list-ol', 'barra', { fin: '∎' }),
  tipo('ejemplo', 'Ejemplo', 'fa-lightbulb', 'etiqueta', CUENTA),
  tipo('ejercicio', 'Ejercicio', 'fa-pencil', 'pestana', CUENTA),
  tipo('problema', 'Problema', 'fa-puzzle-piece', 'pestana', CUENTA),
  tipo('solucion', 'Solución', 'fa-check', 'barra', { fin: '□' }),
  tipo('ley', 'Ley', 'fa-atom', 'banda'),
  tipo('formula', 'Fórmula', 'fa-square-root-variable', 'tarjeta'),
  tipo('experimento', 'Experimento', 'fa-flask', 'etiqueta', CUENTA),
  tipo('idea', 'Idea clave', 'fa-key', 'tarjeta'),
  tipo('recuerda', 'Recuerda', 'fa-thumbtack', 'postit'),
  tipo('nota', 'Nota', 'fa-note-sticky', 'barra'),
  tipo('atencion', 'Atención', 'fa-triangle-exclamation', 'etiqueta'),
  tipo('curiosidad', 'Curiosidad', 'fa-magnifying-glass', 'trazos'),
  tipo('objetivos', 'Objetivos', 'fa-bullseye', 'minimal'),
  tipo('resumen', 'Resumen', 'fa-list-check', 'tarjeta'),
];

/** Where the title stands: in a strip, on the frame, in a tab above it, or as the first line. */
export type ModoTitulo = 'banda' | 'etiqueta' | 'pestana' | 'linea';

/**
 * How a box looks before the user's own measures are laid over it.
 */
export interface Forma {
  id: string;
  nombre: string;
  tit: ModoTitulo;
  /**
   * Required, so that every shape brings all these measures and marcoDe never meets a missing one.
   * The side of the tab is left out; it starts as izq there.
   */
  forma: Required<Omit<FormaCuadro, 'pestana'>>;
}

/**
 * Each shape below gives just what differs from this: barra sets radius, thickness and side, and
 * takes the solid line and the missing shadow from here.
 */
const LLANA: Forma['forma'] = { radio: 8, grosor: 1, linea: 'solid', sombra: 0, lado: 'todo' };

const forma = (id: string, nombre: string, tit: ModoTitulo, resto: FormaCuadro = {}): Forma => ({
  id,
  nombre,
  tit,
  forma: { ...LLANA, ...resto },
});

/**
 * Keep banda first, since sanea and resuelve use the first entry when no shape is found.
 */
export const FORMAS: readonly Forma[] = [
  forma('banda', 'título en banda', 'banda'),
  forma('pestana', 'título en pestaña', 'pestana', { grosor: 1.5, radio: 4 }),
  forma('etiqueta', 'etiqueta sobre el borde', 'etiqueta', { grosor: 1.5 }),
  forma('barra', 'barra lateral', 'linea', { radio: 2, grosor: 4, lado: 'izq' }),
  forma('recortada', 'esquinas recortadas', 'linea', { radio: 18, lado: 'ninguno' }),
  forma('sombra', 'sombra suave', 'linea', { sombra: 2 }),
  forma('degradado', 'degradado', 'linea', { radio: 10 }),
  forma('trazos', 'a trazos', 'linea', { grosor: 2, linea: 'dashed' }),
  forma('doble', 'doble línea', 'linea', { radio: 3, grosor: 4, linea: 'double' }),
  forma('pizarra', 'pizarra', 'linea', { radio: 6, grosor: 8 }),
  forma('cuaderno', 'papel de cuaderno', 'linea', { radio: 4, sombra: 1 }),
  forma('postit', 'post-it', 'linea', { radio: 0, sombra: 2, lado: 'ninguno' }),
  forma('neon', 'neón', 'linea', { radio: 12, grosor: 2 }),
  forma('tarjeta', 'tarjeta moderna', 'linea', { radio: 12, sombra: 1 }),
  forma('cita', 'cita con comillas', 'linea', { radio: 2, grosor: 3, lado: 'izq' }),
  forma('cinta', 'cinta en la esquina', 'linea'),
  forma('minimal', 'rayas arriba y abajo', 'linea', { radio: 0, grosor: 2, lado: 'arriba-abajo' }),
  forma('esquinas', 'esquinas marcadas', 'linea', { radio: 0, lado: 'ninguno' }),
];

export interface ColorCuadro {
  id: string;
  nombre: string;
  /**
   * Also the starting colour of the band, the title letters and the decoration, and the source of
   * the hue for shapes that mix their own colours.
   */
  marco: string;
  /**
   * A pale ground; some shapes lighten it further or replace it.
   */
  fondo: string;
}

/** Every frame carries white letters. */
export const PALETA: readonly ColorCuadro[] = [
  { id: 'azul', nombre: 'Azul', marco: '#1f5fa8', fondo: '#eef4fc' },
  { id: 'indigo', nombre: 'Índigo', marco: '#4446a6', fondo: '#f0f0fb' },
  { id: 'violeta', nombre: 'Violeta', marco: '#73419f', fondo: '#f6f0fb' },
  { id: 'rosa', nombre: 'Rosa', marco: '#a8326b', fondo: '#fcf0f5' },
  { id: 'rojo', nombre: 'Rojo', marco: '#ab2f2b', fondo: '#fcf0ef' },
  { id: 'naranja', nombre: 'Naranja', marco: '#a84b10', fondo: '#fdf3ea' },
  { id: 'ambar', nombre: 'Ámbar', marco: '#8a5a00', fondo: '#fdf6e3' },
  { id: 'verde', nombre: 'Verde', marco: '#2b7334', fondo: '#eff8ef' },
  { id: 'esmeralda', nombre: 'Esmeralda', marco: '#0d7260', fondo: '#ebf7f4' },
  { id: 'cian', nombre: 'Cian', marco: '#0e6e87', fondo: '#ebf6f9' },
  { id: 'marron', nombre: 'Marrón', marco: '#77502e', fondo: '#f8f3ed' },
  { id: 'gris', nombre: 'Gris', marco: '#4d5b6b', fondo: '#f2f4f7' },
];

/**
 * A ready choice of type, shape and colour. A record stores its id, and sanea fills in from it
 * what the record leaves open.
 */
export interface Estilo {
  id: string;
  nombre: string;
  /**
   * Tells the styles made from types from those made from shapes.
   */
  grupo: 'didactico' | 'forma';
  tipo: string;
  aspecto: string;
  color: string;
}

/** The colour that each type comes in. */
const DE_TIPO: readonly (readonly [tipo: string, color: string])[] = [
  ['definicion', 'azul'],
  ['teorema', 'violeta'],
  ['proposicion', 'indigo'],
  ['lema', 'indigo'],
  ['corolario', 'violeta'],
  ['demostracion', 'gris'],
  ['ejemplo', 'verde'],
  ['ejercicio', 'naranja'],
  ['problema', 'rojo'],
  ['solucion', 'esmeralda'],
  ['ley', 'cian'],
  ['formula', 'azul'],
  ['experimento', 'esmeralda'],
  ['idea', 'ambar'],
  ['recuerda', 'ambar'],
  ['nota', 'cian'],
  ['atencion', 'rojo'],
  ['curiosidad', 'rosa'],
  ['objetivos', 'marron'],
  ['resumen', 'indigo'],
];

/** The colour in which each shape is shown. */
const DE_FORMA: Readonly<Record<string, string>> = {
  pestana: 'cian',
  etiqueta: 'verde',
  barra: 'naranja',
  recortada: 'esmeralda',
  sombra: 'indigo',
  degradado: 'violeta',
  trazos: 'rojo',
  doble: 'marron',
  pizarra: 'verde',
  postit: 'ambar',
  neon: 'cian',
  cita: 'gris',
  cinta: 'rojo',
  minimal: 'gris',
};

/**
 * Takes the name and the shape from the type, so DE_TIPO adds no more than the colour.
 */
const didactico = ([id, color]: (typeof DE_TIPO)[number]): Estilo => {
  // Each id in DE_TIPO must exist in TIPOS; a missing one would throw while the module loads.
  const t = TIPOS.find((uno) => uno.id === id)!;
  return { id, nombre: t.nombre!, grupo: 'didactico', tipo: id, aspecto: t.aspecto, color };
};

/**
 * The prefix keeps these ids apart from the types: barra becomes forma-barra, with the name "Barra
 * lateral". Shapes without an entry in DE_FORMA, such as banda and tarjeta, are shown in azul.
 */
const deForma = ({ id, nombre }: Forma): Estilo => ({
  id: `forma-${id}`,
  nombre: nombre.charAt(0).toUpperCase() + nombre.slice(1),
  grupo: 'forma',
  tipo: 'libre',
  aspecto: id,
  color: DE_FORMA[id] ?? 'azul',
});

/**
 * Types first, then shapes. It is computed on loading, so it has to stand below the tables it
 * reads.
 */
export const ESTILOS: readonly Estilo[] = [...DE_TIPO.map(didactico), ...FORMAS.map(deForma)];

/** Shadows from none to marked. */
export const SOMBRAS = [
  'none',
  '0 1px 3px rgba(22, 32, 43, 0.18)',
  '0 3px 10px rgba(22, 32, 43, 0.2)',
  '0 8px 24px rgba(22, 32, 43, 0.3)',
] as const;

/** The least contrast of any letters in a box. */
export const MINIMO = 4.5;

/**
 * Counted in string units, where an emoji takes two: 159 letters and one emoji make 161 and are
 * over it.
 */
export const TOPE_TITULO = 160;
