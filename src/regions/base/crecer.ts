import type { Region } from '../../core/documento/tipos';

const enFotograma: (fn: () => void) => void =
  typeof requestAnimationFrame === 'function' ? (fn) => void requestAnimationFrame(fn) : (fn) => void setTimeout(fn);

/** Makes room below a region whenever its element grows, at most once per frame. Answers the watcher, or null. */
export function vigilaCrecimiento(region: Region): ResizeObserver | null {
  if (typeof ResizeObserver === 'undefined' || !region.el) return null;
  let pendiente = false;
  const vigila = new ResizeObserver(() => {
    if (pendiente) return;
    pendiente = true;
    enFotograma(() => {
      pendiente = false;
      if (region.el?.isConnected) region.doc.apartaDebajo(region);
    });
  });
  try {
    vigila.observe(region.el);
    return vigila;
  } catch {
    return null;
  }
}
