/** Undo or redo, when a key asks for it: Ctrl+Z, Ctrl+Shift+Z, Ctrl+Y, or with Cmd. */
export function sentidoHistoria(ev: KeyboardEvent): 'undo' | 'redo' | null {
  if (!(ev.ctrlKey || ev.metaKey) || ev.altKey) return null;
  const tecla = ev.key.toLowerCase();
  if (tecla === 'z') return ev.shiftKey ? 'redo' : 'undo';
  // Ctrl+R, which would reload the page, redoes too
  return tecla === 'y' || (tecla === 'r' && !ev.shiftKey) ? 'redo' : null;
}
