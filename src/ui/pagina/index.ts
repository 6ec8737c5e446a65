/*
 * Gathers the page design functions into one object, registers it as 'Pagina' and queues `init` in
 * `TORV._uiPend`. Its readers work on the records of the current sheet, and the dialog module is
 * imported at the moment a menu or modal is asked for.
 */
import type { Pagina as TipoPagina } from '../../core/ajenos';
import { PX_CM } from '../../core/medidas';
import { registra, TORV } from '../../torv';
import { aplicar, hojaActual, init, parteFondo, pintaFondo, pintaMargenes, registros } from './aplica';
import { anchoEstandar, set, setAnchoCm, setFondo } from './cambia';
import { copia, FONDOS, MAX_CM, MIN_CM, margenesPx, medidas, normaliza } from './registro';

export const Pagina: TipoPagina = {
  /** The document whose pages are designed; null until there is a sheet view. */
  get doc() {
    return hojaActual()?.doc ?? null;
  },
  PX_CM,
  MIN_CM,
  MAX_CM,
  FONDOS,
  init,
  // Cleans the sheet's own meta in place; without a sheet it works on a passing empty object and
  // gives the defaults.
  normaliza: () => normaliza(hojaActual()?.doc.meta ?? {}).pagina,
  medidas: () => medidas(registros().pagina),
  margenesPx: () => margenesPx(registros().pagina),
  get() {
    const { pagina, fondo } = registros();
    return copia({ ...pagina, fondo });
  },
  // Hands over the record as `registros` gives it, without the copy that `get` makes.
  fondo: () => registros().fondo,
  set,
  setAnchoCm,
  anchoEstandar,
  setFondo,
  aplicar,
  pintaMargenes,
  pintaFondo,
  parteFondo,
  menuFondos: async (x, y) => (await import('./dialogo')).menuFondos(x, y),
  abrirModal: async () => (await import('./dialogo')).abrirModal(),
};

registra('Pagina', Pagina);
TORV._uiPend ??= [];
TORV._uiPend.push(init);
