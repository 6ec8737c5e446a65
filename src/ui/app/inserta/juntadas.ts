import { bajaElevado, separaTecla } from '../../../kits/campo/acentos';
import { escribeEnCampo } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { regionOf } from './campos';
import './perdidos';

/** Whether a plain field holds an expression or a number, where «2⁻x» says nothing. In a name or a title it stays. */
function esExpresion(campo: HTMLInputElement): boolean {
  if (campo.matches('.torv-hc-editor')) return /^\s*=/.test(campo.value);
  const region = TORV.App && regionOf(TORV.App, campo);
  // only fields for numbers ask for a keyboard
  return !!region && (campo.inputMode !== '' || !!region.enTexto?.(campo, 'x'));
}

/** The last key and the one before it. */
let teclas = ['', ''];

/** "2^-x" and "2^a" stand in a plain field as they were typed, where the keyboard has joined them: «2⁻x», «2â». */
function separa({ target: campo, data }: InputEvent | CompositionEvent): void {
  const conAcento = teclas.some((tecla) => /^(?:Dead|Process)$/.test(tecla));
  if (!data || !conAcento || !(campo instanceof HTMLInputElement) || !esExpresion(campo)) return;
  const escrito = separaTecla(data) ?? bajaElevado(data);
  if (escrito === data) return;
  const fin = campo.selectionStart ?? 0;
  campo.setSelectionRange(fin - data.length, fin);
  escribeEnCampo(campo, escrito);
}

document.addEventListener(
  'keydown',
  ({ key }) => {
    if (!/^(?:Shift|AltGraph)$/.test(key)) teclas = [teclas[1]!, key];
  },
  { capture: true },
);
document.addEventListener('compositionend', separa);
document.addEventListener('input', (ev) => {
  if (ev instanceof InputEvent && ev.inputType === 'insertText') separa(ev);
});
