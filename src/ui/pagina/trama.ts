/** Lines of the two patterns that are no plain grid, as path data in paper pixels. */

const n = (v: number): string => String(Math.round(v * 100) / 100);
const raya = (x1: number, y1: number, x2: number, y2: number): string => `M${n(x1)} ${n(y1)}L${n(x2)} ${n(y2)}`;

/** Three families of lines at the same distance from each other: equilateral triangles over the whole paper. */
export function isometrica(W: number, H: number, paso: number): string {
  const lineas: string[] = [];
  for (let y = paso; y < H; y += paso) lineas.push(raya(0, y, W, y));
  const separacion = paso / Math.cos(Math.PI / 6);
  const corre = H / Math.tan(Math.PI / 3);
  // Both slanted families start at the top edge, so that they cross on the level lines whatever the height.
  const izquierda = -Math.ceil(corre / separacion);
  for (let k = izquierda; k * separacion <= W + corre; k++) {
    const x = k * separacion;
    if (x <= W) lineas.push(raya(x, 0, x + corre, H));
    if (x >= 0) lineas.push(raya(x, 0, x - corre, H));
  }
  return lineas.join('');
}

const circulo = (x: number, y: number, r: number): string =>
  `M${n(x - r)} ${n(y)}a${n(r)} ${n(r)} 0 1 0 ${n(2 * r)} 0a${n(r)} ${n(r)} 0 1 0 ${n(-2 * r)} 0`;

export interface Polar {
  circulos: string;
  /** Every 15°. */
  radios: string;
  ejes: string;
}

/** Circles and diameters around the middle of a page. */
export function polar(W: number, H: number, paso: number): Polar {
  const [x, y] = [W / 2, H / 2];
  const maximo = Math.hypot(x, y);
  const circulos: string[] = [];
  for (let r = paso; r <= maximo; r += paso) circulos.push(circulo(x, y, r));
  const radios: string[] = [];
  for (let grados = 15; grados < 180; grados += 15) {
    if (grados === 90) continue;
    const dx = maximo * Math.cos((grados * Math.PI) / 180);
    const dy = maximo * Math.sin((grados * Math.PI) / 180);
    radios.push(raya(x - dx, y - dy, x + dx, y + dy));
  }
  return { circulos: circulos.join(''), radios: radios.join(''), ejes: raya(0, y, W, y) + raya(x, 0, x, H) };
}
