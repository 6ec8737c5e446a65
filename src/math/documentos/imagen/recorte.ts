export interface Caja {
  x: number;
  y: number;
  w: number;
  h: number;
}

type Pixel = readonly [r: number, g: number, b: number, a: number];

/** Largest sum of the colour differences that still counts as the background. */
const TOLERANCIA = 24;
/** A trim that would leave less is not made: a picture of one colour stays whole. */
const MINIMO = 8;
const TRANSPARENTE = 16;
const OPACO = 240;

/** Opaque or transparent alike: what lies between is drawing. */
function iguales([r, g, b, a]: Pixel, [r2, g2, b2, a2]: Pixel, tol: number): boolean {
  if (a < TRANSPARENTE && a2 < TRANSPARENTE) return true;
  if (a < OPACO || a2 < OPACO) return false;
  return Math.abs(r - r2) + Math.abs(g - g2) + Math.abs(b - b2) <= tol;
}

const claridad = ([r, g, b, a]: Pixel): number => (a < TRANSPARENTE ? 1e9 : r + g + b);

/** White, or nothing at all. */
const esPagina = ([r, g, b, a]: Pixel): boolean => a < TRANSPARENTE || Math.min(r, g, b) > 240;

/** The colour that most corners share; the lighter of two that share as many. */
function fondoDe(esquinas: readonly Pixel[], tol: number): Pixel | null {
  const [votos, fondo] = esquinas
    .map((p): [number, Pixel] => [esquinas.filter((q) => iguales(p, q, tol)).length, p])
    .reduce((a, b) => (b[0] > a[0] || (b[0] === a[0] && claridad(b[1]) > claridad(a[1])) ? b : a));
  // Two corners of a flag are a band of it; two of a photo on a page are the page.
  return votos < 2 || (votos === 2 && !esPagina(fondo)) ? null : fondo;
}

/** The part of a picture that is not an empty margin, from its pixels. */
export function bordesUtiles(d: ArrayLike<number>, w: number, h: number, tol = TOLERANCIA): Caja {
  const todo = { x: 0, y: 0, w: Math.max(w, 0), h: Math.max(h, 0) };
  if (!(w > 0 && h > 0)) return todo;
  const pixel = (x: number, y: number): Pixel => {
    const i = 4 * (y * w + x);
    return [d[i]!, d[i + 1]!, d[i + 2]!, d[i + 3]!];
  };
  const esquinas = [pixel(0, 0), pixel(w - 1, 0), pixel(0, h - 1), pixel(w - 1, h - 1)];
  const fondo = fondoDe(esquinas, tol);
  if (!fondo) return todo;
  // A drawing that reaches one of its corners reaches that edge.
  const [si, sd, ii, id] = esquinas.map((p) => iguales(p, fondo, tol));
  const [r, g, b, a] = fondo;
  // Millions of pixels pass here: they are read where they lie.
  const esFondo = (i: number): boolean =>
    a < TRANSPARENTE
      ? d[i + 3]! < TRANSPARENTE
      : d[i + 3]! >= OPACO && Math.abs(d[i]! - r) + Math.abs(d[i + 1]! - g) + Math.abs(d[i + 2]! - b) <= tol;
  const vacio = (x0: number, y0: number, x1: number, y1: number): boolean => {
    for (let y = y0; y <= y1; y++) for (let x = x0; x <= x1; x++) if (!esFondo(4 * (y * w + x))) return false;
    return true;
  };
  let [arriba, abajo, izq, der] = [0, h - 1, 0, w - 1];
  while (si && sd && arriba < abajo && vacio(0, arriba, w - 1, arriba)) arriba++;
  while (ii && id && abajo > arriba && vacio(0, abajo, w - 1, abajo)) abajo--;
  while (si && ii && izq < der && vacio(izq, arriba, izq, abajo)) izq++;
  while (sd && id && der > izq && vacio(der, arriba, der, abajo)) der--;
  // A colour that is not on every side is a band of the picture, as in many flags.
  if (!esPagina(fondo) && !(arriba > 0 && izq > 0 && abajo < h - 1 && der < w - 1)) return todo;
  return { x: izq, y: arriba, w: der - izq + 1, h: abajo - arriba + 1 };
}

/** Whether what is left by a trim is worth it. */
export const convieneRecortar = (util: Caja, w: number, h: number): boolean =>
  (util.w < w || util.h < h) && util.w >= MINIMO && util.h >= MINIMO;
