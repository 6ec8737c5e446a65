import { junto, oyentes, ventanaLibre } from '../../../kits/dom';
import type { ProgramaRegion } from '../region';

const abiertos = new WeakMap<ProgramaRegion, () => void>();

/** Shows something beside an element until it is closed, another one opens, or somebody presses elsewhere. */
export function flota(r: ProgramaRegion, ancla: HTMLElement, caja: HTMLElement, ancho?: number): () => void {
  abiertos.get(r)?.();
  const vida = oyentes();
  const dentro = caja.ownerDocument.activeElement;
  const cierra = (): void => {
    if (vida.signal.aborted) return;
    vida.termina();
    abiertos.delete(r);
    const suyo = caja.contains(document.activeElement);
    caja.remove();
    if (suyo && dentro instanceof HTMLElement && dentro.isConnected) dentro.focus({ preventScroll: true });
  };
  if (ancho) caja.style.width = `${Math.min(ancho, innerWidth - 16)}px`;
  document.body.append(caja);
  const { left, top } = junto(
    ancla.getBoundingClientRect(),
    { w: caja.offsetWidth, h: caja.offsetHeight },
    ventanaLibre(),
    { hueco: 4, margen: 8 },
  );
  caja.style.left = `${left}px`;
  caja.style.top = `${top}px`;
  r.flotante(caja, cierra);
  abiertos.set(r, cierra);
  // the press or the key that opened it is not over yet
  setTimeout(() => {
    const opciones = { capture: true };
    vida.en(document, 'pointerdown', (ev) => void (caja.contains(ev.target as Node) || cierra()), opciones);
    vida.en(
      document,
      'keydown',
      (ev) => {
        if (ev.key !== 'Escape') return;
        ev.preventDefault();
        ev.stopPropagation();
        cierra();
      },
      opciones,
    );
  });
  return cierra;
}
