/** The place of a text under a point of the window. */
export function lugarEn(x: number, y: number): { nodo: Node; n: number } | null {
  const lugar = document.caretPositionFromPoint?.(x, y);
  if (lugar) return { nodo: lugar.offsetNode, n: lugar.offset };
  // all that Safari knows before 26.2
  const rango = document.caretRangeFromPoint?.(x, y);
  return rango ? { nodo: rango.startContainer, n: rango.startOffset } : null;
}
