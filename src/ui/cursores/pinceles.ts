/** Size of the square in which every pointer is drawn. */
const LADO = 32;
export const TINTA = '#16202b';
export const HALO = '#ffffff';
export const PIEL = '#fde8d3';

const trazo = (d: string, ancho: number, color: string, relleno = 'none'): string =>
  `<path d="${d}" fill="${relleno}" stroke="${color}" stroke-width="${ancho}"/>`;

/** A filled shape with its outline, over a light halo. */
export const conHalo = (d: string, relleno: string, ancho = 1.6): string =>
  trazo(d, ancho + 3.2, HALO, HALO) + trazo(d, ancho, TINTA, relleno);

/** A line over a light halo. */
export const rayaConHalo = (d: string, ancho = 2, color = TINTA): string =>
  trazo(d, ancho + 3.4, HALO) + trazo(d, ancho, color);

export interface Pieza {
  d: string;
  /** Stroke width, 1.6 when absent. */
  g?: number;
  /** Fill. */
  f?: string;
  /** Stroke colour. */
  c?: string;
  sinHalo?: boolean;
}

/** Several pieces, all halos first, so that none covers another piece's ink. */
export function pinta(piezas: Pieza[]): string {
  const halos = piezas
    .filter((p) => !p.sinHalo)
    .map(({ d, g = 1.6, f }) => trazo(d, Number((g + 2.6).toFixed(2)), HALO, f ? HALO : 'none'));
  const tintas = piezas.map(({ d, g = 1.6, f = 'none', c = TINTA }) => trazo(d, g, c, f));
  return [...halos, ...tintas].join('');
}

const n2 = (n: number): string => String(Number(n.toFixed(2)));
const polar = (x: number, y: number, r: number, grados: number): [number, number] => {
  const a = (grados * Math.PI) / 180;
  return [x + r * Math.cos(a), y + r * Math.sin(a)];
};
const punto = ([x, y]: [number, number]): string => `${n2(x)} ${n2(y)}`;

/** The two barbs of an arrow head whose tip is at a point and looks in a direction, in degrees clockwise. */
export const punta = (x: number, y: number, direccion: number, largo = 4): string =>
  `M${punto(polar(x, y, largo, direccion + 145))}L${punto([x, y])}L${punto(polar(x, y, largo, direccion - 145))}`;

/** An arc from one angle to another, clockwise on the screen, that ends in an arrow head. */
export function arcoConFlecha(cx: number, cy: number, r: number, a0: number, a1: number, largo = 4): string {
  const fin = polar(cx, cy, r, a1);
  const arco = `M${punto(polar(cx, cy, r, a0))}A${r} ${r} 0 ${a1 - a0 > 180 ? 1 : 0} 1 ${punto(fin)}`;
  return arco + punta(fin[0], fin[1], a1 + 90, largo);
}

/** A double arrow across the square, in a direction given in degrees clockwise. */
export function dobleFlecha(direccion: number, medio = 11): string {
  const a = polar(16, 16, medio, direccion);
  const b = polar(16, 16, medio, direccion + 180);
  return `M${punto(b)}L${punto(a)}${punta(a[0], a[1], direccion, 5)}${punta(b[0], b[1], direccion + 180, 5)}`;
}

export const circulo = (x: number, y: number, r: number): string =>
  `M${n2(x - r)} ${y}A${r} ${r} 0 1 1 ${n2(x + r)} ${y}A${r} ${r} 0 1 1 ${n2(x - r)} ${y}Z`;

export const dibujo = (contenido: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${LADO}" height="${LADO}" viewBox="0 0 ${LADO} ${LADO}" ` +
  `stroke-linecap="round" stroke-linejoin="round">${contenido}</svg>`;
