import type { Documento, Region } from '../../../core/documento/tipos';
import { campoDeTexto, oyentes } from '../../../kits/dom';

/** Formulas are typeset, plots drawn and the first exact answers there. */
const REPASOS = [900, 2600];
const TRAS_CRECER = 300;
const TOPE = 600_000;
const ESPERA = 400;

let anterior: (() => void) | null = null;

/** The user is moving a region or typing: nothing may move under the hand. */
const ocupado = (doc: Documento): boolean =>
  [...doc.regions.values()].some((r) => r._gesto) || Boolean(doc.layer?.contains(campoDeTexto(document.activeElement)));

/**
 * Runs a layout twice after a sheet was opened, and again when a region changes its size until somebody touches the
 * sheet. Another sheet ends it all. The layout is told whether nobody did so far.
 */
export function vigila(doc: Documento, acomodo: (intacta: boolean) => void): void {
  anterior?.();
  const vida = oyentes();
  const toques = oyentes();
  const acaba = (): void => {
    toques.termina();
    vida.termina();
  };
  anterior = acaba;
  vida.alAcabar(doc.on('load', acaba));

  const trasUn = (ms: number, fn: () => void): void => {
    const reloj = setTimeout(fn, ms);
    vida.alAcabar(() => clearTimeout(reloj));
  };
  const repasa = (): void => (ocupado(doc) ? trasUn(ESPERA, repasa) : acomodo(!toques.signal.aborted));
  for (const ms of REPASOS) trasUn(ms, repasa);

  let pedido = false;
  const observador = new ResizeObserver(() => {
    if (pedido) return;
    pedido = true;
    trasUn(TRAS_CRECER, () => {
      pedido = false;
      if (!toques.signal.aborted) acomodo(true);
    });
  });
  toques.alAcabar(() => observador.disconnect());
  trasUn(TOPE, () => toques.termina());
  const mira = ({ el }: Region): void => {
    if (el) observador.observe(el);
  };
  // a long sheet comes in turns: each region takes its placeholder's place when it is built
  toques.alAcabar(doc.on('reemplaza', ({ region }) => mira(region)));
  for (const r of doc.regions.values()) mira(r);
  if (!doc.layer) return;
  for (const tipo of ['pointerdown', 'keydown'] as const) {
    toques.en(doc.layer, tipo, () => toques.termina(), { capture: true });
  }
}
