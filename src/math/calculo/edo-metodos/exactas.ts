import { adaptativa } from '../../../core/numerico/cuadratura';
import { compruebaVentana } from './malla';
import type { Funcion, Funcion2, Ventana } from './tipos';

export interface PuntoRejilla {
  x: number;
  y: number;
  /** Column and row, from 0. */
  i: number;
  j: number;
}

export interface Muestra {
  x: number;
  y: number;
  /** ∂M/∂y and ∂N/∂x */
  My: number;
  Nx: number;
}

export interface Exactitud {
  exacta: boolean;
  /** The largest |My − Nx| and the largest of either; NaN without samples. */
  maxDif: number;
  escala: number;
  muestras: Muestra[];
  /** How many points had no derivatives. */
  saltados: number;
  motivo: string | null;
}

export interface OpcionesRejilla {
  /** Points along each side. */
  lado?: number;
}

/** Points inside the window, none on its middle lines, where a pole often lies. */
export function rejilla({ x0, x1, y0, y1 }: Ventana, { lado = 12 }: OpcionesRejilla = {}): PuntoRejilla[] {
  const n = Math.min(Math.max(2, Math.round(lado) || 12), 100);
  const en = (a: number, b: number, k: number) => a + ((b - a) * (k + 0.47)) / n;
  return Array.from({ length: n * n }, (_, k) => {
    const [i, j] = [Math.floor(k / n), k % n];
    return { x: en(x0, x1, i), y: en(y0, y1, j), i, j };
  });
}

/** f′(x) by two central differences, the second to take the error out of the first. */
function derivada(f: Funcion, x: number, paso: number): number {
  const cociente = (h: number) => (f(x + h) - f(x - h)) / (x + h - (x - h));
  return (4 * cociente(paso) - cociente(2 * paso)) / 3;
}

/** The step of the differences beside the side of the window. */
const PASO = 5e-5;

export function cruzadas(M: Funcion2, N: Funcion2, v: Ventana, x: number, y: number): { My: number; Nx: number } {
  return {
    My: derivada((t) => M(x, t), y, PASO * (v.y1 - v.y0)),
    Nx: derivada((t) => N(t, y), x, PASO * (v.x1 - v.x0)),
  };
}

/**
 * What can be left in a derivative that is 0, by the sizes of M and N themselves: rounding, and with an integrating
 * factor in them the error of its integral.
 */
function ruido(M: Funcion2, N: Funcion2, v: Ventana, muestras: readonly Muestra[]): number {
  const mayor = (f: Funcion2) => muestras.reduce((m, { x, y }) => Math.max(m, Math.abs(f(x, y)) || 0), 0);
  return 1e-8 * (mayor(M) / (v.y1 - v.y0) + mayor(N) / (v.x1 - v.x0));
}

/** Whether M dx + N dy = 0 is exact in the window, judged by the size of its own derivatives. */
export function exactitud(M: Funcion2, N: Funcion2, ventana: Ventana, opciones?: OpcionesRejilla): Exactitud {
  compruebaVentana(ventana);
  const puntos = rejilla(ventana, opciones);
  const muestras = puntos
    .map(({ x, y }) => ({ x, y, ...cruzadas(M, N, ventana, x, y) }))
    .filter(({ My, Nx }) => Number.isFinite(My) && Number.isFinite(Nx));
  const saltados = puntos.length - muestras.length;
  if (!muestras.length) {
    const motivo = 'M o N (o sus derivadas) no están definidas en ningún punto de la ventana: cambia la ventana.';
    return { exacta: false, maxDif: Number.NaN, escala: Number.NaN, muestras, saltados, motivo };
  }
  const maxDif = muestras.reduce((m, p) => Math.max(m, Math.abs(p.My - p.Nx)), 0);
  const escala = muestras.reduce((m, p) => Math.max(m, Math.abs(p.My), Math.abs(p.Nx)), 0);
  const exacta = maxDif <= 1e-6 * escala + ruido(M, N, ventana, muestras);
  return { exacta, maxDif, escala, muestras, saltados, motivo: null };
}

export interface Potencial {
  F: Funcion2;
  origen: [number, number];
}

const COLUMNAS = 1000;

/** F with F_x = M and F_y = N for an exact equation, 0 at the origin; NaN where an integral is not defined. */
export function potencial(M: Funcion2, N: Funcion2, origen: readonly [number, number] = [0, 0]): Potencial {
  const [ox, oy] = origen;
  if (!Number.isFinite(ox) || !Number.isFinite(oy)) throw new Error('potencial: el origen debe ser un punto finito.');
  const hechos = new Map<number, number>();
  // Level curves ask for every y of a column in turn.
  const hasta = (x: number): number => {
    const hecho = hechos.get(x);
    if (hecho !== undefined) return hecho;
    if (hechos.size >= COLUMNAS) hechos.clear();
    const nuevo = adaptativa((s) => M(s, oy), ox, x);
    hechos.set(x, nuevo);
    return nuevo;
  };
  const F = (x: number, y: number): number => {
    const horizontal = hasta(x);
    return Number.isFinite(horizontal) ? horizontal + adaptativa((t) => N(x, t), oy, y) : Number.NaN;
  };
  return { F, origen: [ox, oy] };
}
