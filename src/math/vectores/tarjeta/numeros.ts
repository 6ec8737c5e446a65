import { numeroEscrito } from '../../../core/comun/bloque';
import { coma as conComa, menos } from '../../../core/comun/texto';
import { redondoDesde } from '../../../kits/proyeccion3d/marcas';
import { num as deMotor } from '../base/escribe';

/** A typed number, with decimal comma or point; NaN when it is none. */
export const num = numeroEscrito;

/** A number to be read by people, with at most so many decimals; a small one with three digits, or 0.005 would be 0.01. */
export function coma(x: number, decimales: number): string {
  if (Math.abs(x) >= 1e15) return deMotor(x);
  const corto = Number(x.toFixed(decimales));
  return Math.abs(corto - x) > 0.01 * Math.abs(x) ? deMotor(x, 3) : menos(conComa(String(corto + 0)));
}

const iguales = (a: number, b: number, tolerancia: number): boolean => Math.abs(a - b) <= tolerancia;

/** A number to be read again: the fewest decimals that give it back, and of a small one its digits with an exponent. */
export function cifrasJustas(x: number, max = 6): string {
  if (!Number.isFinite(x)) return '—';
  const pequeno = x !== 0 && Math.abs(x) < 1e-3;
  const tolerancia = (max > 9 ? 1e-15 : 1e-9) * (pequeno ? Math.abs(x) : Math.max(1, Math.abs(x)));
  for (let d = 0; d <= max; d++) {
    if (iguales(Number(x.toFixed(d)), x, tolerancia)) return conComa(String(Number(x.toFixed(d)) + 0));
  }
  if (!pequeno) return conComa(String(Number(x.toFixed(max))));
  let sig = 1;
  while (sig < 9 && !iguales(Number(x.toPrecision(sig)), x, tolerancia)) sig++;
  return conComa(Number(x.toPrecision(sig)).toExponential());
}

export interface Recorrido {
  min: number;
  max: number;
  step: number;
}

/** A hundred steps on each side of 0. */
const pasoDe = (tope: number): number => Number((tope / 100).toPrecision(3));

/** The value, limits and step of a slider around a number. A modulus does not go below 0. */
export function rangoDeslizador(x: number, desdeCero = false): Recorrido & { value: number } {
  const value = Number(x.toPrecision(6));
  if (value === 0) return { value, min: desdeCero ? 0 : -5, max: 5, step: 0.05 };
  const talla = Math.abs(value) * 2;
  const tope = redondoDesde(talla);
  return { value, min: desdeCero ? 0 : -tope, max: tope, step: pasoDe(tope) };
}

/**
 * The limits with which a number that was typed can be moved: the first touch would lose 30 on a track that ends at 10.
 * Null where it can be moved already, and for limits that are not of the program's own making.
 */
export function recorridoPara(x: number, { min, max, step }: Recorrido): Recorrido | null {
  const propio = step === pasoDe(max) && (min === 0 || min === -max);
  if (!propio || x === 0 || (x >= min && x <= max && Math.abs(x) >= step)) return null;
  const { value: _, ...recorrido } = rangoDeslizador(x, min === 0 && x > 0);
  return recorrido;
}
