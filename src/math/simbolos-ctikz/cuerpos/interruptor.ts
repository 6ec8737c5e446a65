import type { P2 } from '../../circuito-comun/tipos';
import { MEDIDAS } from '../medidas';
import type { CuerpoPieza } from './tipos';

const { ancho, alto } = MEDIDAS.interruptor;

/** A lever that hangs from the side of terminal a. */
export function cuerpoInterruptor(R: number, cerrado: boolean): CuerpoPieza {
  const [u, v] = [(ancho * R) / 2, alto * R];
  const palanca: P2[] = [[-u, 0], cerrado ? [u, 0] : [0.8 * u, v]];
  return {
    prims: [{ t: 'l', p: palanca, c: 'cuerpo' }],
    ancho: 2 * u,
    fuera: [cerrado ? 0.1 : v, 0.1],
    arriba: v,
    abajo: 0.1,
  };
}
