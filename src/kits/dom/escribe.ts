/** Where a fallback may write: an editor of the page's own takes only what the browser types. */
const esLlano = (campo: HTMLElement): campo is HTMLInputElement | HTMLTextAreaElement =>
  campo instanceof HTMLInputElement || campo instanceof HTMLTextAreaElement;

/**
 * Types over what is selected in a field or an editor, as a person would: the browser's undo takes it back. `cursor` is
 * where in the text the caret stays.
 */
export function escribeEnCampo(campo: HTMLElement, texto: string, cursor = texto.length): void {
  campo.focus({ preventScroll: true });
  // Some kinds of input have no caret that a page may ask for: there the text goes to the end.
  const sinCursor = esLlano(campo) && campo.selectionStart === null;
  if (sinCursor || !document.execCommand('insertText', false, texto)) {
    if (!esLlano(campo)) return;
    const fin = campo.value.length;
    if (sinCursor) campo.value += texto;
    else campo.setRangeText(texto, campo.selectionStart ?? fin, campo.selectionEnd ?? fin, 'end');
    // No "change": that means leaving the field, and regions make an undo step of each.
    campo.dispatchEvent(new Event('input', { bubbles: true }));
  }
  if (cursor === texto.length || !esLlano(campo)) return;
  const lugar = (campo.selectionStart ?? 0) - texto.length + cursor;
  campo.setSelectionRange(lugar, lugar);
}
