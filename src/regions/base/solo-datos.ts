import '../../core/comun/solo-datos';
import { TORV } from '../../torv';
import type { CampoCorto } from './campos';
import { datosPegados } from './datos-pegados';

/** A text in place of what is chosen in a field, as if it had been typed. */
export function ponEnCampo(campo: CampoCorto, texto: string): void {
  campo.setRangeText(texto, campo.selectionStart ?? 0, campo.selectionEnd ?? campo.value.length, 'end');
  campo.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Lines that a field still lays out at once. */
const MAX_DATOS = 20_000;

/** A field whose example has only numbers takes only those of a table. */
export function tomaSoloDatos<C extends CampoCorto>(campo: C, ejemplo: string): C {
  if (/\p{L}/u.test(ejemplo)) return campo;
  campo.addEventListener('paste', (ev) => {
    const { texto } = datosPegados(ev as ClipboardEvent);
    if (texto.split('\n').length > MAX_DATOS + 1) {
      ev.preventDefault();
      TORV.App?.toast(`Lo copiado tiene más de ${MAX_DATOS} datos, y aquí no caben.`, { tipo: 'warn', ms: 6000 });
      return;
    }
    if (texto === (ev as ClipboardEvent).clipboardData?.getData('text/plain')) return;
    ev.preventDefault();
    ponEnCampo(campo, campo.type === 'textarea' ? texto : texto.replaceAll('\n', '; '));
  });
  return campo;
}
