import type { P2 } from '../../comun/tipos';
import { MEDIDAS } from '../medidas';
import type { CuerpoPieza, PrimitivaCuerpo } from './tipos';

const M = MEDIDAS.interruptor;

/** A lever that hangs from the side of terminal a; closed, it lies on a contact of the other side. */
export function cuerpoInterruptor(R: number, cerrado: boolean): CuerpoPieza {
  const u = (M.ancho * R) / 2;
  const [punta, alto] = cerrado ? [M.puntaCerrado * R, M.altoCerrado * R] : [M.punta * R, M.alto * R];
  const linea = (...p: P2[]): PrimitivaCuerpo => ({ t: 'l', p, c: 'cuerpo' });
  const contacto = M.contacto * R;
  return {
    prims: [linea([-u, 0], [punta, alto]), ...(cerrado ? [linea([u, 0], [contacto, 0], [contacto, alto])] : [])],
    ancho: 2 * u,
    fuera: [alto, 0],
    arriba: alto,
    abajo: M.abajo * R,
  };
}
