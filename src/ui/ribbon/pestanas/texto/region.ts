import type { RegionTexto } from '../../../../core/ajenos';
import type { CintaPropia } from '../../tipos';

/** The chosen region, when it is one of text. */
export function textoElegido(cinta: CintaPropia): RegionTexto | null {
  const [r] = cinta.doc.selected();
  return r?.type === 'text' ? (r as RegionTexto) : null;
}

/** The same, with the caret inside. */
export function textoConCursor(cinta: CintaPropia): RegionTexto | null {
  const r = textoElegido(cinta);
  return r?.cuerpo?.contains(document.activeElement) ? r : null;
}
