/*
 * Deletes the unlocked part of the selection in one call; an empty selection is tested first,
 * since it too leaves nothing unlocked and needs its own message.
 */
import type { Aplicacion } from '../app';

/** Removes what is selected; locked regions stay. */
export function borrarSeleccion(app: Aplicacion): void {
  const elegidas = app.doc.selected();
  const libres = elegidas.filter((r) => !r.locked).map((r) => r.id);
  if (elegidas.length === 0) app.toast('Selecciona una región primero.', { tipo: 'warn' });
  else if (libres.length === 0) {
    app.toast('La selección está bloqueada: desbloquéala (Ctrl+L) para borrarla.', { tipo: 'info' });
  } else app.doc.remove(libres);
}
