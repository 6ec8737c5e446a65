import type { Documento, Region } from '../../../core/documento/tipos';
import { alcanzable, pide, TORV } from '../../../torv';
import { enSuTurno } from '../../base/turno';
import type { MathRegion } from '../region';

let pedidos = false;

/** One far below may only be on its way: it is painted when it comes. */
export const yaEsta = (r: Region): r is MathRegion => r.type === 'math' && '_paint' in r;

/** With the first formula comes what is said and offered beside results; those that stand there already are painted again. */
export function traeRemedios(doc: Documento): void {
  if (pedidos || TORV.Remedios || !alcanzable('Remedios')) return;
  pedidos = true;
  const repinta = (): void => {
    for (const r of (TORV.App?.doc ?? doc).regions.values()) {
      if (!yaEsta(r)) continue;
      r.cuentaLoHallado();
      enSuTurno(r);
    }
  };
  pide('Remedios').then(repinta, () => {
    // the next formula asks again
    pedidos = false;
  });
}
