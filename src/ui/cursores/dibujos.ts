/*
 * Builds the table of drawn pointers once, at load. Shapes are listed as pieces, pinta turns them
 * into paths with halos, and centro or en wraps these into an SVG with a hot spot and a system
 * pointer to fall back on. css in valor.ts looks entries up by key, and instala.ts derives a style
 * variable from each key, so manoCerrada becomes --torv-cur-mano-cerrada; renaming a key also
 * breaks the style sheets that use its variable.
 */
import { mano } from './mano';
import {
  arcoConFlecha,
  circulo,
  conHalo,
  dibujo,
  dobleFlecha,
  PIEL,
  type Pieza,
  pinta,
  punta,
  rayaConHalo,
} from './pinceles';

export interface Dibujo {
  /**
   * A whole svg element. valorDe rewrites its width and height, and contorno measures only path
   * elements with the commands M, L, H, V, Q, C, A and Z; a shape drawn in another way would not
   * count towards the size.
   */
  svg: string;
  /** The hot spot, in the units of the drawing. */
  x: number;
  y: number;
  /** The system's pointer, where the picture is refused. */
  alterno: string;
}

/**
 * Colours shared by the pieces below. A piece that names no stroke colour is inked with TINTA.
 */
const MADERA = '#f3bf4f';
const GOMA = '#f0a3ad';
const METAL = '#dfe6ee';
const AZUL = '#3d6fd6';

/** A pencil whose point is at (x, y). */
const lapiz = (x: number, y: number): Pieza[] => [
  { d: `M${x} ${y}l2.2-7L${x + 15.5} ${y - 20.3}l4.8 4.8L${x + 7} ${y - 2.2}z`, f: MADERA },
  { d: `M${x} ${y}l2.2-7 4.8 4.8z`, f: PIEL, sinHalo: true },
  { d: `M${x + 12.6} ${y - 17.4}l4.8 4.8`, g: 1.4, sinHalo: true },
];

/**
 * Arms of 5 units around the point, which the drawings that use it also take as their hot spot:
 * (9, 9) gives M4 9h10M9 4v10.
 */
const crucecita = (x: number, y: number): Pieza => ({ d: `M${x - 5} ${y}h10M${x} ${y - 5}v10`, g: 1.8 });

/**
 * The order matters, since inks are painted as listed: the glass covers the inner end of the
 * handle, and the sign lies on the glass. The sign has no halo, as the glass is its background.
 */
const lupa = (signo: string): string =>
  pinta([
    { d: 'M19.5 19.5L26.5 26.5', g: 3 },
    { d: circulo(13, 13, 8), f: '#f4f8fd', g: 1.8 },
    { d: signo, g: 1.8, sinHalo: true },
  ]);

/**
 * A double arrow with three ticks. With its halo the x version spans 29.7 units, more than the 24
 * allowed, so valorDe draws it at 26 pixels and moves the hot spot from 16 to 13.
 */
const escala = (eje: 'x' | 'y'): string => {
  const marcas = [10, 16, 22].map((p) => (eje === 'x' ? `M${p} 16v3.6` : `M16 ${p}h3.6`)).join('');
  const asta = eje === 'x' ? 'M3.6 16H28.4' : 'M16 3.6V28.4';
  // Directions run clockwise because y grows downwards: 0 looks right, 90 down, 180 left and 270
  // up.
  const puntas = eje === 'x' ? punta(28.6, 16, 0) + punta(3.4, 16, 180) : punta(16, 28.6, 90) + punta(16, 3.4, 270);
  return pinta([
    { d: asta + marcas, g: 1.7 },
    { d: puntas, g: 1.9 },
  ]);
};

/**
 * Takes bare paths and adds the svg element itself. The two hands are written out in the table
 * instead, because mano already returns a complete svg.
 */
const centro = (contenido: string, alterno: string): Dibujo => ({ svg: dibujo(contenido), x: 16, y: 16, alterno });
/**
 * Nothing ties the hot spot to the picture: a drawing that moves needs its x and y moved too, as
 * with the pencil, whose point and hot spot are both (5, 27).
 */
const en = (x: number, y: number, contenido: string, alterno: string): Dibujo => ({
  svg: dibujo(contenido),
  x,
  y,
  alterno,
});

/** Every drawn pointer, under the name by which the program asks for it. */
export const DIBUJOS: Record<string, Dibujo> = {
  mano: { svg: mano(false), x: 16, y: 16, alterno: 'grab' },
  manoCerrada: { svg: mano(true), x: 16, y: 16, alterno: 'grabbing' },
  cruz: centro(rayaConHalo('M16 5V27M5 16H27', 2), 'crosshair'),
  girar: centro(pinta([{ d: arcoConFlecha(16, 16, 9, -50, 220, 5), g: 2 }]), 'grab'),
  mover: centro(
    pinta([
      { d: 'M16 5V27M5 16H27', g: 1.8 },
      { d: punta(16, 4.5, 270) + punta(16, 27.5, 90) + punta(4.5, 16, 180) + punta(27.5, 16, 0), g: 1.8 },
    ]),
    'move',
  ),

  lapiz: en(5, 27, pinta(lapiz(5, 27)), 'crosshair'),
  pluma: en(
    5,
    27,
    pinta([
      { d: 'M17.5 9.5L22.5 4.5L27.5 9.5L22.5 14.5z', f: AZUL },
      { d: 'M5 27L8.5 14.5L17.5 9.5L22.5 14.5L17.5 23.5z', f: METAL },
      { d: 'M5 27L13.2 18.8', g: 1.3, sinHalo: true },
    ]),
    'crosshair',
  ),
  lapizRegla: en(
    5,
    22,
    pinta([
      { d: 'M3 23.5H29V29.5H3z', f: METAL },
      { d: 'M8 23.5v2.5M13 23.5v2.5M18 23.5v2.5M23 23.5v2.5', g: 1.2, sinHalo: true },
      ...lapiz(5, 22),
    ]),
    'crosshair',
  ),
  borrador: en(
    8,
    26,
    pinta([
      { d: 'M5 20.5L16 7L27 15.5L16 28H9.5z', f: GOMA },
      { d: 'M11 13.2L22 21.3L27 15.5L16 7z', f: METAL, sinHalo: true },
    ]),
    'cell',
  ),
  figura: en(9, 9, pinta([crucecita(9, 9), { d: 'M16 16H27V27H16z', f: '#cfe0fb' }]), 'crosshair'),
  emoji: en(
    9,
    9,
    pinta([
      crucecita(9, 9),
      { d: circulo(21.5, 21.5, 6.5), f: '#ffd766' },
      { d: 'M18.5 23.2a3.4 3.4 0 0 0 6 0M19.4 19.5v.6M23.6 19.5v.6', g: 1.5, sinHalo: true },
    ]),
    'crosshair',
  ),
  escribir: centro(
    rayaConHalo('M11 5C14 5 16 6 16 9C16 6 18 5 21 5M16 9V23M11 27C14 27 16 26 16 23C16 26 18 27 21 27M13 17H19', 2),
    'text',
  ),

  conectar: centro(
    pinta([
      { d: 'M16 4V8.5M16 23.5V28M4 16H8.5M23.5 16H28', g: 1.8 },
      { d: circulo(16, 16, 5), g: 2, c: '#0a7b5c' },
    ]),
    'crosshair',
  ),
  cablear: en(
    9,
    9,
    pinta([crucecita(9, 9), { d: 'M15 21H21V27H26', g: 2, c: AZUL }, { d: circulo(15, 21, 1.2), g: 1.8, c: AZUL }]),
    'crosshair',
  ),

  laser: centro(conHalo(circulo(16, 16, 5), '#ef2f2f', 1.2), 'crosshair'),
  resaltador: en(
    6,
    27,
    pinta([
      { d: 'M12 17L21 5.5L27.5 10.5L18.5 22z', f: '#ffe14d' },
      { d: 'M12 17L18.5 22L15 25L9 24.5L10 19.5z', f: METAL },
      { d: 'M9 24.5L6 27.3H12L13 24.8z', f: '#ffe14d' },
    ]),
    'crosshair',
  ),

  estirarX: centro(escala('x'), 'ew-resize'),
  estirarY: centro(escala('y'), 'ns-resize'),
  largo0: centro(rayaConHalo(dobleFlecha(0)), 'ew-resize'),
  largo45: centro(rayaConHalo(dobleFlecha(45)), 'nwse-resize'),
  largo90: centro(rayaConHalo(dobleFlecha(90)), 'ns-resize'),
  largo135: centro(rayaConHalo(dobleFlecha(135)), 'nesw-resize'),
  acercar: en(13, 13, lupa('M9.5 13h7M13 9.5v7'), 'zoom-in'),
  alejar: en(13, 13, lupa('M9.5 13h7'), 'zoom-out'),
};
