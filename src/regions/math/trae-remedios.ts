import type { Documento } from '../../core/documento/tipos';
import { alcanzable, pide, TORV } from '../../torv';
import { enSuTurno } from '../base/turno';
import type { MathRegion } from './region';

let pedidos = false;

/** With the first formula comes what is said and offered beside results; those that stand there already are painted again. */
export function traeRemedios(doc: Documento): void {
  if (pedidos || TORV.Remedios || !alcanzable('Remedios')) return;
  pedidos = true;
  const repinta = (): void => {
    for (const r of (TORV.App?.doc ?? doc).regions.values()) if (r.type === 'math') enSuTurno(r as MathRegion);
  };
  pide('Remedios').then(repinta, () => {
    // the next formula asks again
    pedidos = false;
  });
}
