import type { P2 } from '../../comun/tipos';
import { MEDIDAS } from '../medidas';
import type { CuerpoPieza, PrimitivaCuerpo } from './tipos';

const M = MEDIDAS.interruptor;

/** A lever between two contacts: raised it is open, and closed it lies on both, as a wire would. */
export function cuerpoInterruptor(R: number, cerrado: boolean): CuerpoPieza {
  const u = (M.ancho * R) / 2;
  const alto = (cerrado ? M.altoCerrado : M.alto) * R;
  const contacto = (en: number): PrimitivaCuerpo => ({ t: 'o', u: en, v: 0, r: M.contacto * R, c: 'cuerpo' });
  const fin: P2 = cerrado ? [u, 0] : [M.punta * R, alto];
  return {
    prims: [{ t: 'l', p: [[-u, 0], fin], c: 'cuerpo' }, contacto(-u), contacto(u)],
    ancho: 2 * u,
    fuera: [alto, 0],
    arriba: alto,
    abajo: M.abajo * R,
  };
}
