import { hablanLosDeslizadores } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { enlazaMenus } from '../avisos';
import { enlazaAtajos } from './atajos';
import { apartaAlEscribir } from './escribiendo';
import { enlazaBarraSuperior } from './mas';
import { haceSitioAlTeclado } from './tableta';
import { enlazaVentana } from './ventana';

export { borrarSeleccion } from './borra';
export { command } from './command';

/** Top bar, window buttons, shortcuts, and menus that close by themselves. */
export function enlazaOrdenes(app: Aplicacion): void {
  enlazaBarraSuperior(app);
  enlazaVentana(app);
  enlazaAtajos(app);
  apartaAlEscribir();
  haceSitioAlTeclado();
  enlazaMenus();
  hablanLosDeslizadores();
}
