import type { Documento, Region } from './tipos';

/**
 * Gives regions that came back the places they had among the others: equal levels stack in the document's order.
 * Only they are moved on the page, for a field that moves loses what is being typed.
 */
export function reordena(doc: Documento, orden: string[], vueltas: Region[]): void {
  const vivas = new Map(doc.regions);
  doc.regions.clear();
  for (const id of [...orden, ...vivas.keys()]) {
    const region = vivas.get(id);
    if (region) doc.regions.set(id, region);
  }
  let siguiente: Element | null = null;
  for (const { el } of [...doc.regions.values()].reverse().filter((r) => r.el?.isConnected)) {
    if (el!.nextElementSibling !== siguiente && vueltas.some((r) => r.el === el))
      el!.parentElement!.insertBefore(el!, siguiente);
    siguiente = el;
  }
}
