/**
 * For the keys of what is no field, as listener of "keydown" and "keypress": the letter behind an accent is handed over
 * once both have written theirs, «Á».
 */
export function conAcentos(alTeclear: (ev: KeyboardEvent) => void): (ev: KeyboardEvent) => void {
  let acento = false;
  let espera = false;
  return (ev) => {
    const { type, key, ctrlKey, metaKey } = ev;
    if (type === 'keypress') {
      if (espera) alTeclear(ev);
      espera = false;
      return;
    }
    espera = acento && [...key].length === 1 && !ctrlKey && !metaKey;
    acento = /^(?:Dead|Process)$/.test(key) || (acento && key === 'Shift');
    if (espera) ev.stopPropagation();
    else alTeclear(ev);
  };
}
