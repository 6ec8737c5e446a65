import { LADOS, type Lado, MAX_COLS, MAX_FILAS, type Mapa } from './mapa';
import { intervalo, type Rect } from './medidas';
import { MUCHAS_COLUMNAS, MUCHAS_FILAS, type Rechazo } from './planes';

/** Where the pointer went down, and where it is. */
export interface Trazo {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

export interface PlanParte {
  /** Into columns, or into rows. */
  dir: 'v' | 'h';
  /** The new column or row; null when the cut follows a line that exists. */
  nueva: number | null;
  /** The line along which the cells split. */
  corte: number;
  /** What the column or row that was cut measures before and after the stroke. */
  medidas?: [number, number];
  /** The cells that split, with what each keeps and what its new part gets. */
  parte: { k: number; a: number; b: number }[];
  /** The cells that grow to go on covering what they covered. */
  ensancha: number[];
}

export interface RayaDeCelda {
  k: number;
  lado: Lado;
}

export type Diagonal = 'db' | 'ds';

export type PlanLapiz =
  | { tipo: 'diagonal'; k: number; dir: Diagonal }
  | { tipo: 'parte'; plan: PlanParte; vert: boolean; pos: number; a0: number; a1: number }
  | { tipo: 'bordes'; vert: boolean; j: number; a0: number; a1: number; rayas: RayaDeCelda[] };

const TOL = 6;
const CORTO = 8;

interface Recta {
  vert: boolean;
  pos: number;
  a0: number;
  a1: number;
}

function rectaDe({ x0, y0, x1, y1 }: Trazo): Recta {
  const vert = Math.abs(x1 - x0) <= Math.abs(y1 - y0);
  const [a, b] = vert ? [y0, y1] : [x0, x1];
  return { vert, pos: vert ? (x0 + x1) / 2 : (y0 + y1) / 2, a0: Math.min(a, b), a1: Math.max(a, b) };
}

interface Tramo {
  ini: number;
  n: number;
}

/** What a cell covers across a stroke and along it, in columns and rows. */
function tramosDe(m: Mapa, k: number, vert: boolean): { cruza: Tramo; sigue: Tramo } {
  const { f, c, cs, rs } = m.celdas[k]!;
  const [cols, filas] = [
    { ini: c, n: cs },
    { ini: f, n: rs },
  ];
  return vert ? { cruza: cols, sigue: filas } : { cruza: filas, sigue: cols };
}

const comun = (a0: number, a1: number, b0: number, b1: number): number => Math.min(a1, b1) - Math.max(a0, b0);

/** The cells that a stroke goes through from side to side. */
function cruzadas(m: Mapa, F: readonly number[], G: readonly number[], { vert, pos, a0, a1 }: Recta, tol: number) {
  return m.celdas.flatMap((_, k) => {
    const { cruza, sigue } = tramosDe(m, k, vert);
    const [g0, g1] = [G[sigue.ini]!, G[sigue.ini + sigue.n]!];
    const dentro = pos > F[cruza.ini]! + tol && pos < F[cruza.ini + cruza.n]! - tol;
    return dentro && comun(a0, a1, g0, g1) >= (g1 - g0) / 2 ? [k] : [];
  });
}

/** How a stroke across the inside of cells splits them. */
export function planDibuja(
  m: Mapa,
  X: readonly number[],
  Y: readonly number[],
  trazo: Trazo,
  tol = TOL,
): PlanParte | Rechazo {
  const recta = rectaDe(trazo);
  const { vert, pos } = recta;
  const dir = vert ? 'v' : 'h';
  if (recta.a1 - recta.a0 < CORTO)
    return { error: 'La raya es muy corta: arrastra de un lado a otro de la celda para partirla.' };
  const [F, G] = vert ? [X, Y] : [Y, X];
  const ks = cruzadas(m, F, G, recta, tol);
  if (ks.length === 0) {
    return {
      error:
        'Traza la raya DENTRO de una celda, de un lado a otro, para partirla (una raya sobre un borde que ya existe no parte nada: para pintarla, usa el pincel).',
    };
  }
  const n = vert ? m.cols : m.filas;
  const hecha = F.findLastIndex((x, i) => i > 0 && i < n && Math.abs(x - pos) <= tol);
  if (hecha > 0) {
    const parte = ks.map((k) => {
      const { ini, n: largo } = tramosDe(m, k, vert).cruza;
      return { k, a: hecha - ini, b: ini + largo - hecha };
    });
    return { dir, nueva: null, corte: hecha, parte, ensancha: [] };
  }
  const c = intervalo(F, pos);
  if (c < 0) return { error: 'La raya cae fuera de la tabla.' };
  const parte: PlanParte['parte'] = [];
  const ensancha: number[] = [];
  m.celdas.forEach((_, k) => {
    const { ini, n: largo } = tramosDe(m, k, vert).cruza;
    if (ini > c || c >= ini + largo) return;
    if (ks.includes(k)) parte.push({ k, a: c - ini + 1, b: ini + largo - c });
    else ensancha.push(k);
  });
  const tope = vert ? MAX_COLS : MAX_FILAS;
  if (ensancha.some((k) => tramosDe(m, k, vert).cruza.n >= tope))
    return { error: vert ? MUCHAS_COLUMNAS : MUCHAS_FILAS };
  return { dir, nueva: c + 1, corte: c + 1, medidas: [pos - F[c]!, F[c + 1]! - pos], parte, ensancha };
}

/** The sides that lie on one line of the grid, along a stretch of it, on both of its sides. */
export function bordesEnLinea(
  m: Mapa,
  X: readonly number[],
  Y: readonly number[],
  vert: boolean,
  j: number,
  a0: number,
  a1: number,
): RayaDeCelda[] {
  const G = vert ? Y : X;
  return m.celdas.flatMap((_, k) => {
    const { cruza, sigue } = tramosDe(m, k, vert);
    const antes = cruza.ini === j;
    if (!antes && cruza.ini + cruza.n !== j) return [];
    const [g0, g1] = [G[sigue.ini]!, G[sigue.ini + sigue.n]!];
    const toca = comun(a0, a1, g0, g1);
    if (toca <= 0 || toca < Math.min((g1 - g0) / 2, 0.6 * (a1 - a0))) return [];
    const lado: Lado = vert ? (antes ? 'left' : 'right') : antes ? 'top' : 'bottom';
    return [{ k, lado }];
  });
}

const GRADOS = 180 / Math.PI;

/** The diagonal that a stroke means, judged by the shape of the cell that it lies in. */
function diagonalDe(m: Mapa, X: readonly number[], Y: readonly number[], { x0, y0, x1, y1 }: Trazo): PlanLapiz | null {
  const k = m.ocupa[intervalo(Y, (y0 + y1) / 2)]?.[intervalo(X, (x0 + x1) / 2)] ?? -1;
  const celda = m.celdas[k];
  if (!celda) return null;
  const ancho = X[celda.c + celda.cs]! - X[celda.c]!;
  const alto = Y[celda.f + celda.rs]! - Y[celda.f]!;
  if (!(ancho > 0 && alto > 0)) return null;
  const [dx, dy] = [(x1 - x0) / ancho, (y1 - y0) / alto];
  const angulo = Math.atan2(Math.abs(dy), Math.abs(dx)) * GRADOS;
  if (angulo <= 28 || angulo >= 62 || Math.hypot(dx, dy) < 0.6) return null;
  return { tipo: 'diagonal', k, dir: dx * dy > 0 ? 'db' : 'ds' };
}

/** What a stroke of the pencil means: a diagonal, a split, or the paint of a line. */
export function planLapiz(
  m: Mapa,
  X: readonly number[],
  Y: readonly number[],
  trazo: Trazo,
  tol = TOL,
): PlanLapiz | Rechazo {
  const { x0, y0, x1, y1 } = trazo;
  if (Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0)) < CORTO)
    return { error: 'La raya es muy corta: arrastra el lápiz de un lado a otro.' };
  if (!m.cols || !m.filas) return { error: 'La tabla no tiene celdas.' };
  const diagonal = diagonalDe(m, X, Y, trazo);
  if (diagonal) return diagonal;
  const recta = rectaDe(trazo);
  const plan = planDibuja(m, X, Y, trazo, tol);
  if (!('error' in plan)) return { tipo: 'parte', plan, ...recta };
  const { vert, pos, a0, a1 } = recta;
  const lejos = (vert ? X : Y).map((x) => Math.abs(x - pos));
  const j = lejos.indexOf(Math.min(...lejos));
  const rayas = lejos[j]! <= tol ? bordesEnLinea(m, X, Y, vert, j, a0, a1) : [];
  if (rayas.length > 0) return { tipo: 'bordes', vert, j, a0, a1, rayas };
  return {
    error:
      'Traza SOBRE un borde para pintarlo, DENTRO de una celda (de lado a lado) para partirla, o EN DIAGONAL para cruzarla.',
  };
}

/** The side of a cell that a point means. */
export function ladoCercano(r: Rect, x: number, y: number, tol?: number): Lado | null {
  const t = tol || TOL;
  if (x < r.left - t || x > r.right + t || y < r.top - t || y > r.bottom + t) return null;
  const lejos = (lado: Lado): number => Math.abs((lado === 'top' || lado === 'bottom' ? y : x) - r[lado]);
  const cerca = LADOS.filter((lado) => lejos(lado) <= t);
  return cerca.reduce<Lado | null>((a, b) => (a === null || lejos(b) < lejos(a) ? b : a), null);
}
