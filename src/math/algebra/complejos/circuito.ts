import { EvalError } from '../../../core/comun/errores';
import { type Complejo, limpia, limpio, modulo } from '../../../core/numerico/complejo';
import { polar } from './operaciones';

const numero = (x: unknown): number => Number(x) || 0;

export interface Impedancia {
  z: Complejo;
  modulo: number;
  faseGrados: number;
  X: number;
  caracter: string;
}

/** Series RLC circuit from its resistance and its two reactances. */
export function impedancia(R: number, XL: number, XC: number): Impedancia {
  const [r, l, c] = [numero(R), numero(XL), numero(XC)];
  // What rounding leaves of two equal reactances is resonance, whatever their unit.
  const X = Math.abs(l - c) <= 1e-12 * Math.max(Math.abs(l), Math.abs(c)) ? 0 : l - c;
  const z = limpia({ re: r, im: X });
  const caracter =
    X > 0
      ? 'inductivo: la corriente se atrasa respecto del voltaje'
      : X < 0
        ? 'capacitivo: la corriente se adelanta al voltaje'
        : 'resistivo puro (está en resonancia)';
  return { z, modulo: modulo(z), faseGrados: polar(z).grados, X: limpio(X), caracter };
}

/** Angular frequency and reactances of a coil and a capacitor; an absent capacitor has none. */
export function reactancias(f: number, L: number, Cap: number): { w: number; XL: number; XC: number } {
  const w = 2 * Math.PI * numero(f);
  const c = numero(Cap);
  if (c !== 0 && w === 0) {
    throw new EvalError('Con frecuencia cero, un condensador no deja pasar corriente: su reactancia es infinita.');
  }
  return { w: limpio(w), XL: limpio(w * numero(L)), XC: c === 0 ? 0 : limpio(1 / (w * c)) };
}
