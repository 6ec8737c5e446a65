/** The paper's patterns as path data in paper pixels. Lines are drawn much faster than a repeated background. */

const n = (v: number): string => String(Math.round(v * 100) / 100);
const raya = (x1: number, y1: number, x2: number, y2: number): string => `M${n(x1)} ${n(y1)}L${n(x2)} ${n(y2)}`;

/** Lines every so many steps, in the fine or the strong colour. */
export interface Nivel {
  cada: number;
  grosor: number;
  fina?: boolean;
}

interface Rejilla {
  /** From fine to strong, each a multiple of the one before. */
  niveles: Nivel[];
  renglones?: boolean;
  /** Real millimetres, whatever the step. */
  enMm?: boolean;
}

export const REJILLAS: Record<string, Rejilla> = {
  cuadricula: {
    niveles: [
      { cada: 1, grosor: 1, fina: true },
      { cada: 5, grosor: 1 },
    ],
  },
  rayado: { niveles: [{ cada: 1, grosor: 1 }], renglones: true },
  milimetrado: {
    niveles: [
      { cada: 1, grosor: 0.5, fina: true },
      { cada: 5, grosor: 1, fina: true },
      { cada: 10, grosor: 1 },
    ],
    enMm: true,
  },
  ingenieria: {
    niveles: [
      { cada: 1, grosor: 1, fina: true },
      { cada: 5, grosor: 1 },
      { cada: 10, grosor: 1.6 },
    ],
  },
};

/** The lines of one level, without those that a stronger one draws. They end where their square ends. */
export function lineasDe({ niveles, renglones }: Rejilla, i: number, W: number, H: number, paso: number): string {
  const { cada, grosor } = niveles[i]!;
  const siguiente = niveles[i + 1]?.cada ?? Number.POSITIVE_INFINITY;
  const lineas: string[] = [];
  const eje = (largo: number, linea: (p: number) => string): void => {
    for (let k = cada; k * paso <= largo; k += cada) {
      if (k % siguiente !== 0) lineas.push(linea(k * paso - grosor / 2));
    }
  };
  if (!renglones) eje(W, (x) => `M${n(x)} 0V${H}`);
  eje(H, (y) => `M0 ${n(y)}H${W}`);
  return lineas.join('');
}

/** Rows of the dots' pattern: the dots are the dashes of each row. */
export function filas(W: number, H: number, paso: number): string {
  const lineas: string[] = [];
  for (let y = paso; y < H; y += paso) lineas.push(`M${n(paso)} ${n(y)}H${W}`);
  return lineas.join('');
}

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
