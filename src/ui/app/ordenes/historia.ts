import { campoDeTexto } from '../../../kits/dom';
import type { Aplicacion } from '../app';

/** What is being typed is the last step: a button takes that back, not the one before. */
export function historia(app: Aplicacion, sentido: 'undo' | 'redo'): void {
  const foco = document.activeElement;
  const region = app._regionOf(foco);
  if (sentido === 'undo' && region?.declina?.()) return;
  // a plain field tells of its change when it is left, and is written anew only then
  const campo = region && foco?.matches('input, textarea') ? campoDeTexto(foco) : null;
  campo?.blur();
  app.doc.history[sentido]();
  if (campo?.isConnected) campo.focus();
}
