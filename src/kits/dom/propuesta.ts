/**
 * What a field holds is a proposal: who enters it, by key or by press, finds it selected and types another in its place.
 * A second press puts the caret.
 */
export function comoPropuesta<C extends HTMLInputElement>(campo: C): C {
  let entra = false;
  campo.addEventListener('focus', () => {
    entra = true;
    campo.select();
  });
  campo.addEventListener('blur', () => {
    entra = false;
  });
  // the press that brought the focus put a caret, unless it dragged over a part of the text
  campo.addEventListener('click', () => {
    const { selectionStart: a, selectionEnd: b } = campo;
    if (entra && a === b) campo.select();
    entra = false;
  });
  return campo;
}
