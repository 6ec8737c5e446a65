import { coma as conComa, menos, numEs } from '../../../core/comun/texto';
import { polarAComps } from '../../vectores/base/aritmetica';

/** Gravity when nobody says otherwise, in m/s². */
export const GRAVEDAD = 9.8;

const esNumero = (x: unknown): x is number => typeof x === 'number' && Number.isFinite(x);

/** A number as people read it, with at most so many decimals; what does not exist is a dash. */
export const coma = (x: unknown, decimales = 2): string =>
  esNumero(x) ? menos(conComa(String(Number(x.toFixed(decimales)) + 0))) : '—';

/** The same, but a small number keeps three digits: 0,0814 kN, and what is not 0 never reads as 0. */
export function visible(x: unknown, decimales = 2): string {
  if (!esNumero(x) || x === 0 || Math.abs(x) >= 1) return coma(x, decimales);
  const cifras = 2 - Math.floor(Math.log10(Math.abs(x)));
  return cifras > 6 ? numEs(x, 3) : coma(x, Math.max(decimales, cifras));
}

/** The unit in which sentences tell forces, and its size in newtons. */
export interface EnUnidad {
  unidad: string;
  k: number;
}

/** How sentences write what is known in newtons. */
export interface Voz {
  fuerza(F: number): string;
  /** The quotient that gives an acceleration. */
  entreMasa(empuje: number, roce: number, masa: number): string;
}

/** Beside other units than newtons and kilograms, a quotient needs all of them. */
export function vozDe({ unidad, k }: EnUnidad = { unidad: 'N', k: 1 }): Voz {
  if (unidad === 'N' || !unidad) {
    return {
      fuerza: (F) => `${coma(F)}${unidad && ' N'}`,
      entreMasa: (empuje, roce, masa) => `(${coma(empuje)} − ${coma(roce)})/${coma(masa)}`,
    };
  }
  const fuerza = (F: number): string => `${numEs(F / k, 4)} ${unidad}`;
  return {
    fuerza,
    entreMasa: (empuje, roce, masa) => `(${fuerza(empuje)} − ${fuerza(roce)})/(${numEs(masa, 4)} kg)`,
  };
}

/** Degrees from +x in [0, 360); null for what has no direction. */
export function angulo([x = 0, y = 0]: readonly number[]): number | null {
  if (!(Math.hypot(x, y) > 0)) return null;
  const g = (Math.atan2(y, x) * 180) / Math.PI;
  const vuelta = g < 0 ? g + 360 : g;
  return vuelta >= 360 - 1e-12 ? 0 : vuelta;
}

export const dirDe = (grados: number): [number, number] => polarAComps(1, grados);

/** What a force is: weight, normal, friction, tension, reaction, velocity or applied force. */
export type Papel = 'w' | 'N' | 'f' | 'T' | 'R' | 'v' | 'F' | '';

const PAPELES: Readonly<Record<string, Papel>> = {
  ...{ w: 'w', W: 'w', N: 'N', n: 'N', f: 'f', T: 'T', R: 'R', v: 'v', F: 'F', P: 'F' },
};

/** The first letter of its name tells it. */
export const papelDe = (nombre: string): Papel =>
  PAPELES[
    nombre
      .replace(/^\s*\\vec\s*\{?/, '')
      .trim()
      .charAt(0)
  ] ?? '';
