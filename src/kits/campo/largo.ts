import { type Campo, contenido } from './nucleo';

const compuestas = new WeakMap<Campo, HTMLElement>();

/** Whether part of the formula is out of sight: the field keeps it on one line. */
function desborda(mf: Campo): boolean {
  const caja = contenido(mf);
  return caja !== null && caja.scrollWidth > caja.clientWidth + 2;
}

/** A formula longer than its line is typeset in several, whole, as long as nobody writes in it. Whether that was new. */
export function recogeLarga(mf: Campo, compuesta: HTMLElement, compone: () => void): boolean {
  if (mf.hidden || !mf.isConnected || document.activeElement === mf || !desborda(mf)) return false;
  compone();
  compuestas.set(mf, compuesta);
  compuesta.hidden = false;
  mf.hidden = true;
  return true;
}

/** Before the field takes the focus again. */
export function despliega(mf: Campo): void {
  const compuesta = mf.hidden && compuestas.get(mf);
  if (!compuesta) return;
  compuesta.hidden = true;
  mf.hidden = false;
  // a press on its beginning means its beginning
  contenido(mf)?.scrollTo({ left: 0 });
}
