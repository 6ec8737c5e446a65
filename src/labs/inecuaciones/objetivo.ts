import { Inecuaciones, type Region } from '../../math/algebra/inecuaciones';

/** a·x + b·y + c, to make as large or as small as the region allows. */
export interface Objetivo {
  a: number;
  b: number;
  c: number;
  tex: string;
}

/** «Máx z = 3x + 2y» names what it is, and the rest is what counts. */
const NOMBRE = /^(?:m[aáií][xn]\p{L}*\.?\s*:?)?\s*(?:(?:[zZ]|[fFzZ]\s*\(\s*x\s*,\s*y\s*\))\s*=)?/u;

export function leeObjetivo(escrito: string): Objetivo | null {
  const texto = escrito.trim().replace(NOMBRE, '').trim();
  if (!texto) return null;
  try {
    const { a, b, c, tex } = Inecuaciones.region([`${texto} <= 0`]).restricciones[0]!;
    return { a, b, c, tex: tex.replace(/ \\le 0$/, '') };
  } catch (error) {
    throw new Error(`«${texto}» no sirve de función objetivo: escribe una suma con x e y, como 3x + 2y.`, {
      cause: error,
    });
  }
}

export const valeEn = ({ a, b, c }: Objetivo, { x, y }: { x: number; y: number }): number => a * x + b * y + c;

type Direccion = readonly [dx: number, dy: number];

/** a·dx + b·dy, 0 when it is only rounding. */
function avance(a: number, b: number, [dx, dy]: Direccion): number {
  const s = a * dx + b * dy;
  return Math.abs(s) <= 1e-12 * (Math.abs(a * dx) + Math.abs(b * dy)) ? 0 : s;
}

/** Ways that never leave the region. The extreme ones run along borders or straight away from them. */
function salidas({ restricciones }: Region): Direccion[] {
  const queda = (d: Direccion): boolean =>
    restricciones.every(({ a, b, rel }) => avance(a, b, d) * (rel[0] === '<' ? 1 : -1) <= 0);
  return restricciones
    .flatMap(({ a, b }): Direccion[] => [
      [-b, a],
      [b, -a],
      [a, b],
      [-a, -b],
    ])
    .filter(queda);
}

export interface Optimo {
  valor: number;
  /** The corners where it is, or one point of the border where a region without corners has it. */
  en: readonly { x: number; y: number }[];
  /** It is there along a whole side, half-line or line, and not only at the corner. */
  largo: boolean;
  /** Borders that do not belong to the region are only approached. */
  alcanza: boolean;
}

const casi = (u: number, v: number, talla: number): boolean => Math.abs(u - v) <= 1e-9 * talla;

/** In a region without corners all borders run side by side, and the nearest one holds the objective back. */
function enBorde({ restricciones }: Region, f: Objetivo, signo: 1 | -1): Optimo {
  const frenan = restricciones
    .filter(({ a, b, rel }) => (a * f.a + b * f.b) * signo * (rel[0] === '<' ? 1 : -1) > 0)
    .map(({ a, b, c, estricta }) => {
      const p = { x: (-a * c) / (a * a + b * b) + 0, y: (-b * c) / (a * a + b * b) + 0 };
      return { p, valor: valeEn(f, p), estricta };
    })
    .sort((u, v) => signo * (u.valor - v.valor));
  const { p, valor } = frenan[0]!;
  const talla = Math.abs(valor) + Math.abs(f.c);
  const alcanza = frenan.every((b) => !b.estricta || !casi(b.valor, valor, talla));
  return { valor, en: [p], largo: true, alcanza };
}

/** The largest value that an objective has in a region, with `signo` −1 the smallest. Null when there is no end to it. */
export function optimo(r: Region, f: Objetivo, signo: 1 | -1): Optimo | null {
  const fuera = salidas(r);
  if (fuera.some((d) => signo * avance(f.a, f.b, d) > 0)) return null;
  if (!r.vertices.length) return enBorde(r, f, signo);
  const valores = r.vertices.map((p) => valeEn(f, p));
  const valor = signo * Math.max(...valores.map((v) => signo * v));
  const talla = Math.max(...r.vertices.map(({ x, y }) => Math.abs(f.a * x) + Math.abs(f.b * y)), Math.abs(f.c));
  const en = r.vertices.filter((_, i) => casi(valores[i]!, valor, talla));
  const paralela = en.length === 1 ? fuera.find((d) => avance(f.a, f.b, d) === 0) : undefined;
  const media = (eje: 'x' | 'y'): number => en.reduce((s, p) => s + p[eje] / en.length, 0);
  const [dx, dy] = paralela ?? [0, 0];
  return {
    valor,
    en,
    largo: en.length > 1 || paralela !== undefined,
    alcanza: r.cumple(media('x') + dx, media('y') + dy),
  };
}
