import { compruebaVentana } from './malla';
import type { Punto } from './nivel';
import { rk4Paso } from './rk4';
import type { Campo, Funcion2, Ventana } from './tipos';

export interface Curva {
  pts: Punto[];
  /** In a window much wider than high, or the reverse, lengths are those of the window drawn as a square. */
  largo: number;
  /** It stopped inside the window. */
  cortada: boolean;
  cerrada: boolean;
  motivo: string | null;
  /** The arc-length step of a curve that is not closed. */
  h?: number;
}

export interface OpcionesCurva {
  h?: number;
  largoMax?: number;
}

/** What a run from the start point needs; y is multiplied by `k` in it. */
interface Marcha {
  M: Funcion2;
  N: Funcion2;
  inicio: Punto;
  k: number;
  h: number;
  largoMax: number;
  dentro: (u: Punto) => boolean;
}

interface Recorrido {
  pts: Punto[];
  largo: number;
  cortada: boolean;
  cerrada: boolean;
  motivo: string | null;
}

const INTENTOS = 12;
const PASOS_MAX = 100_000;
const cifras = (x: number, n: number): string => String(Number(x.toPrecision(n)));

/** The unit direction (N, −M) of the curve and the length that it had; null where M or N is not defined. */
function direccion({ M, N }: Marcha, [x, y]: Punto): { d: Punto; r: number } | null {
  const [m, n] = [M(x, y), N(x, y)];
  const r = Math.hypot(m, n);
  return Number.isFinite(r) ? { d: [n / r, -m / r], r } : null;
}

const producto = (a: Punto, b: Punto): number => a[0] * b[0] + a[1] * b[1];
const distancia = (a: Punto, b: Punto): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

type Paso = { u: Punto; largo: number } | { fallo: 'sin definir' | 'equilibrio'; u: Punto };

/**
 * One step along the curve. Across an equilibrium a step stalls or comes out reversed: it is halved until it does not,
 * or until the equilibrium is beyond doubt.
 */
function paso(m: Marcha, campo: Campo, u: Punto, desde: Punto): Paso {
  let ultimo = u;
  for (let i = 0, largo = m.h; i < INTENTOS; i++, largo /= 2) {
    const nuevo = rk4Paso(campo, 0, u, largo) as Punto | null;
    if (!nuevo) return { fallo: 'sin definir', u };
    ultimo = nuevo;
    const hacia = direccion(m, nuevo);
    if (hacia && producto(hacia.d, desde) >= 0 && distancia(u, nuevo) >= largo / 2) return { u: nuevo, largo };
  }
  return { fallo: 'equilibrio', u: ultimo };
}

/** Places this far from where a curve stalled, in steps, are still its end. */
const ALCANCE = 5;

/** The place near u where M and N are both 0, by Newton's method; null where there is none. */
function equilibrioEn({ M, N, h }: Marcha, u: Punto): Punto | null {
  let [x, y] = u;
  const d = h / 100;
  for (let i = 0; i < 60; i++) {
    const [m, n] = [M(x, y), N(x, y)];
    if (m === 0 && n === 0) break;
    const [mx, my] = [M(x + d, y) - M(x - d, y), M(x, y + d) - M(x, y - d)];
    const [nx, ny] = [N(x + d, y) - N(x - d, y), N(x, y + d) - N(x, y - d)];
    const det = mx * ny - my * nx;
    const [dx, dy] = [(2 * d * (m * ny - n * my)) / det, (2 * d * (n * mx - m * nx)) / det];
    if (!Number.isFinite(dx + dy)) break;
    [x, y] = [x - dx, y - dy];
    if (Math.hypot(dx, dy) < 1e-9 * h) break;
  }
  const [lejos, aqui, alLado] = [
    distancia(u, [x, y]),
    ...[0, h].map((s) => Math.hypot(M(x + s, y + s), N(x + s, y + s))),
  ];
  return lejos <= ALCANCE * h && aqui! <= 1e-6 * alLado!
    ? ([x, y].map((v) => (Math.abs(v) < d ? 0 : v)) as Punto)
    : null;
}

/** Whether a curve so long is back at its start point in the direction in which it left; a spiral is not. */
const haVuelto = (m: Marcha, u: Punto, largo: number, salida: Punto): boolean =>
  largo > 10 * m.h && distancia(u, m.inicio) < m.h / 2 && producto(direccion(m, u)?.d ?? [0, 0], salida) > 0.99;

/** The curve from the start point on, forwards (signo 1) or backwards. */
function recorre(m: Marcha, signo: 1 | -1): Recorrido {
  const r: Recorrido = { pts: [], largo: 0, cortada: false, cerrada: false, motivo: null };
  // The last halved step tells a place no better than this.
  const cerca = (v: number) => (Math.abs(v) < m.h / 1000 ? 0 : v);
  const en = ([x, y]: Punto) => `(${cifras(cerca(x), 5)}, ${cifras(cerca(y) / m.k, 5)})`;
  const corta = (motivo: string): Recorrido => ({ ...r, cortada: true, motivo });
  const para = (u: Punto): Recorrido => {
    const e = equilibrioEn(m, u);
    return corta(
      e
        ? `la curva llega a un equilibrio (M = N = 0) en ${en(e)} y ahí se para.`
        : `la curva gira en ${en(u)} más deprisa de lo que el trazado puede seguir, y ahí se para.`,
    );
  };
  const campo: Campo = (_, u) => {
    const aqui = direccion(m, u as Punto);
    return aqui ? [signo * aqui.d[0], signo * aqui.d[1]] : [Number.NaN, Number.NaN];
  };
  const salida = direccion(m, m.inicio)!;
  let u = m.inicio;
  let mayor = salida.r;
  for (let i = Math.min(Math.ceil(m.largoMax / m.h) + 1, PASOS_MAX); i > 0; i--) {
    const aqui = direccion(m, u);
    if (!aqui) return corta(`M o N dejan de estar definidas en ${en(u)}.`);
    mayor = Math.max(mayor, aqui.r);
    if (aqui.r <= 1e-9 * mayor) return para(u);
    const p = paso(m, campo, u, aqui.d);
    if ('fallo' in p) {
      return p.fallo === 'equilibrio' ? para(p.u) : corta(`M o N dejan de estar definidas cerca de ${en(p.u)}.`);
    }
    u = p.u;
    r.largo += p.largo;
    r.pts.push(u);
    if (!m.dentro(u)) return r;
    if (signo > 0 && haVuelto(m, u, r.largo, salida.d)) {
      r.pts.push(m.inicio);
      return { ...r, cerrada: true };
    }
    if (r.largo >= m.largoMax) {
      return corta(`se recorrió el largo máximo (${cifras(m.largoMax, 4)}) sin salir de la ventana: la curva sigue.`);
    }
  }
  return r;
}

/** Why no single curve passes through the start point; null when one does. */
function sinSalida(m: Marcha, x0: number, y0: number): string | null {
  const salida = direccion(m, m.inicio);
  if (!salida) return `M o N no están definidas en (${x0}, ${y0}): cambia el punto inicial.`;
  if (salida.r > 0) return null;
  return `En (${x0}, ${y0}) se tiene M = N = 0: es un punto de equilibrio y por él no pasa una curva única.`;
}

/**
 * What y is multiplied by, so that a step means the same in both directions: 1 in a window of usual shape, else the
 * power of two that makes it a square.
 */
function escalaY(ancho: number, alto: number): number {
  const razon = Math.log2(ancho / alto);
  return Math.abs(razon) <= 3 ? 1 : 2 ** Math.round(razon);
}

function prepara(M: Funcion2, N: Funcion2, x0: number, y0: number, v: Ventana, o: OpcionesCurva): Marcha {
  const ancho = v.x1 - v.x0;
  const k = escalaY(ancho, v.y1 - v.y0);
  const alto = k * (v.y1 - v.y0);
  const diagonal = Math.hypot(ancho, alto);
  const positivo = (x: number | undefined, normal: number) => (x !== undefined && x > 0 ? x : normal);
  return {
    M: (x, y) => M(x, y / k),
    N: (x, y) => N(x, y / k) / k,
    inicio: [x0, k * y0],
    k,
    h: Math.max(positivo(o.h, diagonal / 600), diagonal / 20_000),
    largoMax: positivo(o.largoMax, 6 * diagonal),
    dentro: ([x, y]) =>
      x >= v.x0 - 0.05 * ancho &&
      x <= v.x1 + 0.05 * ancho &&
      y >= k * v.y0 - 0.05 * alto &&
      y <= k * v.y1 + 0.05 * alto,
  };
}

/** The solution curve of M dx + N dy = 0 through a point, by its direction field: no potential is needed. */
export function curvaSolucion(
  M: Funcion2,
  N: Funcion2,
  x0: number,
  y0: number,
  ventana: Ventana,
  opciones: OpcionesCurva = {},
): Curva {
  compruebaVentana(ventana);
  const m = prepara(M, N, x0, y0, ventana, opciones);
  const motivo = sinSalida(m, x0, y0);
  if (motivo) return { pts: [[x0, y0]], largo: 0, cortada: true, cerrada: false, motivo };
  const enDatos = (pts: Punto[]) => pts.map(([x, y]): Punto => [x, y / m.k]);
  const delante = recorre(m, 1);
  if (delante.cerrada) {
    const pts = enDatos([m.inicio, ...delante.pts]);
    return {
      pts,
      largo: delante.largo,
      cortada: false,
      cerrada: true,
      motivo: 'la curva es cerrada: vuelve al punto de partida.',
    };
  }
  const detras = recorre(m, -1);
  return {
    pts: enDatos([...detras.pts.reverse(), m.inicio, ...delante.pts]),
    largo: detras.largo + delante.largo,
    cortada: detras.cortada || delante.cortada,
    cerrada: false,
    motivo: [...new Set([delante.motivo, detras.motivo])].filter((t) => t !== null).join(' ') || null,
    h: m.h,
  };
}
