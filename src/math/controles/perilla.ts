import { acota } from '../../kits/comun';
import { ajustaPaso, redondea } from './numeros';
import type { ConAngulo } from './tipos';

type Perilla = Pick<ConAngulo, 'unidad' | 'giro' | 'min' | 'max' | 'paso' | 'valor'>;

export const vueltaDe = ({ unidad }: { unidad?: string }): number => (unidad === 'rad' ? 2 * Math.PI : 360);

/** As an angle from the positive x axis, counter-clockwise. */
export const aRad = (it: { unidad?: string }, v: number): number => (it.unidad === 'rad' ? v : (v * Math.PI) / 180);

/** Where a point lies from a centre, on the screen: straight above is a quarter of a turn. */
export const anguloDePunto = (cx: number, cy: number, x: number, y: number): number => Math.atan2(cy - y, x - cx);

/** Whole turns come back to where they began: 370° is 10°. With stops the ends hold. */
export function perillaNormaliza(it: Pick<Perilla, 'unidad' | 'giro' | 'min' | 'max'>, v: number): number {
  if (!Number.isFinite(v)) return it.min;
  if (it.giro === 'tope') return acota(v, it.min, it.max);
  const vuelta = vueltaDe(it);
  const resto = redondea((((v - it.min) % vuelta) + vuelta) % vuelta);
  return redondea(it.min + (resto >= vuelta * (1 - 1e-9) ? 0 : resto));
}

/** The value when the needle points somewhere. With stops it goes the short way from where it was, over full turns. */
export function perillaDesdeAngulo(it: Perilla, rad: number, previo: number): number {
  const angulo = it.unidad === 'rad' ? rad : (rad * 180) / Math.PI;
  if (it.giro !== 'tope') return perillaNormaliza(it, ajustaPaso(angulo, it.min, it.paso));
  const desde = Number.isFinite(previo) ? previo : it.valor;
  const vuelta = vueltaDe(it);
  const giro = angulo - desde;
  const corto = giro - vuelta * Math.floor(giro / vuelta + 0.5);
  return acota(ajustaPaso(desde + corto, it.min, it.paso), it.min, it.max);
}

export const perillaPasos = (it: Perilla, v: number, n: number): number =>
  perillaNormaliza(it, redondea(v + n * it.paso));
