import { repinta, vigilaAspecto } from '../../kits/dom';
import type { Barra } from './barra';
import { reparteEn } from './disposicion';
import { pinta } from './pinta';
import { paneles } from './registro';
import { reparte } from './reparto';
import { ajustaTiras, rehazTira } from './tiras';

/** Makes the bar show what the registry and the arrangement say. */
export function sincronizador(barra: Barra): () => void {
  // Tabs are measured once they are laid out.
  const ajusta = repinta(() => ajustaTiras(barra));
  // Late letters change their width.
  vigilaAspecto(() => ajusta());
  return () => {
    const { estado, docks } = barra;
    barra.tabs.clear();
    estado.dobleDock = reparteEn(estado, 'b', paneles()).length > 0;
    docks.b.seccion.hidden = !estado.dobleDock;
    barra.asaMuelles.hidden = !estado.dobleDock;
    for (const muelle of ['a', 'b'] as const) {
      rehazTira(barra, muelle);
      pinta(barra, estado.activo[muelle]);
    }
    reparte(barra, estado.reparto, true);
    for (const id of Object.keys(estado.flot)) pinta(barra, id);
    barra.guarda();
    ajusta();
  };
}
