import { biseca } from '../../../core/numerico/ceros';
import { TexFmt } from '../../formulas/texfmt';
import type { Funcion, Opciones } from './tipos';

/** Whether g takes both signs strictly inside; touching 0 is no change. */
export function cambiaDeSigno(g: Funcion, a: number, b: number, n = 200): boolean {
  let [sube, baja] = [false, false];
  for (let i = 1; i < n; i++) {
    const y = g(a + ((b - a) * i) / n);
    if (!Number.isFinite(y)) continue;
    sube ||= y > 0;
    baja ||= y < 0;
  }
  return sube && baja;
}

/** Where g changes its sign between a and b, in order. */
export function ceros(g: Funcion, a: number, b: number, n = 400): number[] {
  const lista: number[] = [];
  let previo: { x: number; y: number } | null = null;
  for (let i = 0; i <= n; i++) {
    const x = a + ((b - a) * i) / n;
    const y = g(x);
    if (!Number.isFinite(y)) previo = null;
    // A place where g is exactly 0 waits for the sign that follows.
    else if (y !== 0) {
      if (previo && previo.y > 0 !== y > 0) {
        const cero = biseca(g, previo.x, x);
        if (cero !== null && cero > a && cero < b) lista.push(cero);
      }
      previo = { x, y };
    }
  }
  return lista;
}

export interface Revision {
  /** The function cannot be used. */
  error?: string;
  /** It can, but what comes out may mislead. */
  aviso?: string;
}

/** Whether a function has a value all over the interval, and a sensible one. */
export function revisa(f: Funcion, a: number, b: number, op: Opciones = {}): Revision {
  const { puntos: n = 240, nombre = 'f', variable = 'x' } = op;
  if (!Number.isFinite(a) || !Number.isFinite(b)) {
    return { error: 'Los extremos del intervalo tienen que ser números.' };
  }
  if (b <= a) {
    return {
      error: `El intervalo está al revés: «desde» vale ${TexFmt.txt(a)} y «hasta» vale ${TexFmt.txt(b)}. Escribe primero el extremo menor.`,
    };
  }
  const s = Math.max(1, b - a);
  let [polo, dispara, previo]: [number | null, boolean, [number, number] | null] = [null, false, null];
  for (let i = 0; i <= n; i++) {
    const x = a + (b - a) * (0.0001 + (0.9998 * i) / n);
    const y = f(x);
    if (!Number.isFinite(y)) {
      return {
        error: `${nombre} no está definida en todo el intervalo: en ${variable} = ${TexFmt.txt(x)} no da un número. Cambia los límites o la función.`,
      };
    }
    dispara ||= Math.abs(y) > 1e8;
    if (previo && previo[1] > 0 !== y > 0) {
      const salta = Math.min(Math.abs(previo[1]), Math.abs(y)) > 10 * s && Math.abs(y - previo[1]) > 100 * s;
      if (salta) polo ??= (previo[0] + x) / 2;
    }
    previo = [x, y];
  }
  if (polo !== null) {
    return {
      aviso: `${nombre} tiene una asíntota vertical cerca de ${variable} = ${TexFmt.txt(polo)}, dentro del intervalo: salta de muy grande y positiva a muy grande y negativa. La integral es IMPROPIA y el volumen puede ser infinito, por mucho que el número de abajo parezca razonable. Parte el intervalo en la asíntota.`,
    };
  }
  if (!dispara) return {};
  return {
    aviso: `${nombre} se dispara dentro del intervalo (pasa de 10⁸). Puede que haya una asíntota: el volumen que salga puede ser infinito aunque el número parezca razonable.`,
  };
}
