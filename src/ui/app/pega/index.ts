import type { Aplicacion } from '../app';
import { enlazaCopia } from './clip';
import './lectores';
import { enlazaPegar } from './pegar';
import { enlazaSoltar } from './soltar';

export { pegaComoTexto } from './ajeno';
export { clipboard, clipboardTecla } from './clip';
export { pegarDelSistema } from './pegar';
export { insertaUrl, pegarTexto, urlPegada } from './texto';

/** Everything that enters and leaves the sheet through the clipboard or by dragging. */
export function enlazaPortapapeles(app: Aplicacion): void {
  enlazaCopia(app);
  enlazaPegar(app);
  enlazaSoltar(app);
}
