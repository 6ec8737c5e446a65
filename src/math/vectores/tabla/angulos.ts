import { sinRuido } from '../../../core/numerico/ruido';
import { modulo, polarAComps, redondo } from '../base/aritmetica';
import { directores as deEjes } from '../base/cuentas';
import { direccion } from '../base/direccion';
import { fmt } from './escribe';

const GR = 180 / Math.PI;

export interface Directores {
  alfa: number;
  beta: number;
  /** Only in space. */
  gamma?: number;
  cosenos: number[];
}

/** The angles with the axes; null for the null vector. */
export function directores(c: readonly number[]): Directores | null {
  const d = deEjes(c);
  if (!d) return null;
  const [alfa, beta, gamma] = d.angulos;
  return { alfa: alfa!, beta: beta!, ...(gamma !== undefined && { gamma }), cosenos: d.cosenos };
}

/** From +x in the plane, in [0°, 360°); null for the null vector. */
export const polar2 = (c: readonly number[]): number | null => direccion(c).angulo;

/** θ from +x in the xy plane, φ from +z. */
export function cartesianas(r: number, theta: number, phi: number): [number, number, number] {
  const [alto, ancho] = polarAComps(r, phi);
  const [x, y] = polarAComps(ancho, theta);
  return [x, y, alto];
}

/** θ is null on the z axis, and both are for the null vector. */
export function esfericas(c: readonly number[]): { r: number; theta: number | null; phi: number | null } {
  const r = modulo(c);
  if (!(r > 0)) return { r: 0, theta: null, phi: null };
  const [x = 0, y = 0, z = 0] = c;
  const ancho = sinRuido(Math.hypot(x, y), r);
  return { r, theta: ancho ? polar2([x, y]) : null, phi: redondo(Math.atan2(ancho, z) * GR) };
}

export type DeCosenos =
  { ok: true; comps: number[]; suma: number; avisos: string[] } | { ok: false; error: string; suma?: number };

/** What three cosines written with three digits may be off. */
const HOLGURA = 0.002;

/** A vector from its modulus and its direction cosines, or the angles that have them. None is made up. */
export function deCosenos(r: number, valores: readonly number[], op: { angulos?: boolean } = {}): DeCosenos {
  const falla = (error: string): DeCosenos => ({ ok: false, error });
  if (!(Number.isFinite(r) && r >= 0)) return falla('El módulo tiene que ser un número mayor o igual que 0.');
  if (valores.length !== 3 || !valores.every(Number.isFinite)) {
    return falla(op.angulos ? 'Faltan los tres: α, β y γ.' : 'Faltan los tres: cos α, cos β y cos γ.');
  }
  if (op.angulos && !valores.every((v) => v >= 0 && v <= 180)) {
    return falla('Los ángulos directores van de 0° a 180°.');
  }
  const cosenos = op.angulos ? valores.map((v) => sinRuido(Math.cos(v / GR), 1)) : valores;
  if (!cosenos.every((c) => Math.abs(c) <= 1)) return falla('Un coseno director está entre −1 y 1.');
  const suma = cosenos.reduce((s, c) => s + c * c, 0);
  const falta = Math.abs(suma - 1);
  if (falta > HOLGURA) {
    const error = `cos²α + cos²β + cos²γ da ${fmt(suma, 5)} y tiene que dar 1: esos tres no son los cosenos directores de ningún vector. Revise uno de ellos.`;
    return { ok: false, error, suma };
  }
  const ajusta = falta > 1e-9;
  const avisos = ajusta ? [`cos²α + cos²β + cos²γ daba ${fmt(suma)} (redondeo): se ajustaron para que dé 1.`] : [];
  const k = ajusta ? r / Math.sqrt(suma) : r;
  return { ok: true, comps: cosenos.map((c) => sinRuido(k * c, r)), suma, avisos };
}
