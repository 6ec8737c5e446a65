import type { Oyentes } from '../../kits/dom';
import { campoDeTexto, focoHondo } from '../../kits/dom';
import { sigueAlguno } from '../../kits/gestos';
import { DibujoRegion } from '../../regions/dibujo';
import type { Instrumentos } from './capa';

/** Something else is open, or in the middle of a step, that Escape belongs to. */
const deOtro = (c: Instrumentos): boolean =>
  c.app.modalOpen() ||
  sigueAlguno() ||
  DibujoRegion.editorTextoAbierto() ||
  [...document.querySelectorAll('.torv-menu, .torv-popover')].some((ventana) => ventana.checkVisibility());

/**
 * Escape, one thing at a time: the tool, then what is chosen on the sheet and its crosshair, which are the sheet's, and at
 * last the instruments.
 */
function suelta(c: Instrumentos): boolean {
  if (deOtro(c)) return false;
  const campo = campoDeTexto(focoHondo());
  // who took the tool while writing on the sheet goes on there
  if (c.modo !== 'puntero' && (!campo || document.activeElement?.closest('.torv-region'))) {
    c.setModo('puntero');
    return true;
  }
  if (campo) return false;
  const { doc, sheet } = c.app;
  if (!c.hayAlguno() || c.haySeleccion() || doc.selection.size > 0 || sheet.crosshair) return false;
  c.cierraTodo();
  return true;
}

export function enlazaTeclas(c: Instrumentos, vida: Oyentes): void {
  vida.en(
    window,
    'keydown',
    (ev) => {
      if (ev.key !== 'Escape' || ev.defaultPrevented || !suelta(c)) return;
      ev.preventDefault();
      ev.stopPropagation();
    },
    { capture: true },
  );
}
