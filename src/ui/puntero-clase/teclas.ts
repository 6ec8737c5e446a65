import { campoDeTexto, focoHondo } from '../../kits/dom';
import { type Mandos, otroGrosor } from './barra';
import { COLORES } from './trazos';

/** What a key does; null leaves it to the rest of the page. */
function accionDe(ev: KeyboardEvent, mandos: Mandos): (() => void) | null {
  // the way out, wherever the user is
  if (ev.key === 'Escape') return () => mandos.apaga();
  if (campoDeTexto(focoHondo()) || ev.ctrlKey || ev.metaKey) return null;
  const tecla = ev.key.toLowerCase();
  if (tecla === 'l') return () => mandos.activa('laser');
  if (tecla === 'm') return () => mandos.activa('resaltador');
  if (ev.altKey || ev.shiftKey) return null;
  if (tecla === 'g') return () => mandos.ponGrosor(otroGrosor(mandos.grosor));
  const color = /^[1-9]$/.test(tecla) && COLORES[Number(tecla) - 1];
  return color
    ? () => {
        mandos.ponColor(color.id);
        mandos.activa('resaltador');
      }
    : null;
}

export function alTeclear(ev: KeyboardEvent, mandos: Mandos): void {
  const hace = ev.isComposing ? null : accionDe(ev, mandos);
  if (!hace) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  hace();
}
