import { el, sinFoco } from '../../kits/dom';
import { VINETAS } from './catalogo';
import { abreEmergente, ventana } from './emergente';
import type { TextRegion } from './region';

const abiertos = new WeakMap<TextRegion, { cierra(): void; el: HTMLElement }>();

/** Opens the kinds of lists under a button, or closes them. */
export function abreSelectorListas(r: TextRegion, ancla?: Element | null): void {
  r.guardaRango();
  const abierto = abiertos.get(r);
  if (abierto?.el.isConnected) {
    abierto.cierra();
    return;
  }
  const boton = (muestra: string, nombre: string, run: () => void, quitar = false): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: ['torv-tx-lista', quitar && 'is-quitar'],
        title: nombre,
        aria: { label: nombre },
        onclick: () => {
          cierra();
          run();
        },
      },
      el('b', { 'aria-hidden': 'true' }, muestra),
      el('span', null, nombre),
    );
  const selector = ventana(
    'torv-tx-listas',
    'Elegir el tipo de lista',
    VINETAS.map((v) => boton(v.muestra, v.nombre, () => r.aplicaLista(v))),
    boton('✕', 'Quitar la lista', () => r.quitaLista(), true),
  );
  const cierra = abreEmergente(r, sinFoco(selector), ancla);
  abiertos.set(r, { cierra, el: selector });
}
