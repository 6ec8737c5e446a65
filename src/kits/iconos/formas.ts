/** Path data of a circle. */
export const circ = (x: number, y: number, r: number): string =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

/** Path data of a rectangle with rounded corners. */
export const caja = (x: number, y: number, w: number, h: number, r = 2): string =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}` +
  `h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}z`;

const cifra = (n: number): number => Math.round(n * 100) / 100;

/** Path data of an ellipse turned by an angle in degrees. */
export function elipse(x: number, y: number, rx: number, ry: number, giro = 0): string {
  const a = (giro * Math.PI) / 180;
  const [dx, dy] = [cifra(rx * Math.cos(a)), cifra(rx * Math.sin(a))];
  const mitad = `a${rx} ${ry} ${giro} 1 0`;
  return `M${cifra(x - dx)} ${cifra(y - dy)}${mitad} ${2 * dx} ${2 * dy}${mitad} ${-2 * dx} ${-2 * dy}z`;
}

/** One stroke of an icon: path data, or path data with a width of its own or filled. */
export type Trazo = string | { d: string; trazo?: number; lleno?: boolean };
export type Icono = Trazo | Trazo[];

/** Dots, thick enough to be seen. */
export const puntos = (...xy: [number, number][]): Trazo => ({
  d: xy.map(([x, y]) => `M${x} ${y}h.01`).join(''),
  trazo: 2.3,
});
