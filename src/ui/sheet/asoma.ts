import { porFotograma } from '../../kits/dom';
import type { Sheet } from './sheet';

/** Of a very long sheet, what comes into view gets its elements: by scrolling, another zoom or window, or because it moved. */
export function asomaLoQueSeVe({ doc, els }: Sheet): void {
  const mira = porFotograma((): void => {
    if (doc.asoma()) mira();
  });
  els.canvas.addEventListener('scroll', mira, { passive: true });
  const vigia = new ResizeObserver(mira);
  for (const el of [els.canvas, els.zoomBox]) vigia.observe(el);
  for (const ev of ['add', 'move', 'remove', 'reemplaza', 'load'] as const) doc.on(ev, () => mira());
}
