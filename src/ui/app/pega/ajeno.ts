import { Document, type Region } from '../../../core/documento';
import { type Contenido, pegadosEnOrden } from '../../../core/entradas';
import { motivoDe } from '../../../kits/comun';
import { urlSuelta } from '../../../math/documentos/direccion-web';
import { formulasDePagina, origen } from '../../../math/documentos/pegado-ajeno/origen';
import type { Aplicacion } from '../app';
import { leeImagen } from '../inserta';
import { deCeldas, pistaImagen, tabular } from './celdas';
import { esFormula, pegarTexto } from './texto';

export const contenido = (img: Blob | null, html: string, txt: string): Contenido => ({
  img,
  html,
  txt,
  origen: origen(html),
});

export async function pegaImagen(app: Aplicacion, img: Blob): Promise<void> {
  try {
    app.insertRegion('image', { ...(await leeImagen(img)) });
  } catch (error) {
    app.toast(motivoDe(error), { tipo: 'bad' });
  }
}

type RegionQuePega = { cuerpo?: HTMLElement; pegaDatos?(html: string, txt: string, pista: string): void };

/** Rich text through a new text region, which converts and cleans it. */
export function pegaComoTexto(app: Aplicacion, html: string, txt: string, pista: string): boolean {
  if (!Document.hay('text')) return false;
  void app.nuevaRegion('text').then((region: (Region & RegionQuePega) | null) => {
    if (!region?.cuerpo) return;
    region.focus();
    region.pegaDatos?.(html, txt, pista);
  });
  return true;
}

/** From a program of documents. Cells that nobody took go as their picture or their plain text. */
function pegaOffice(app: Aplicacion, c: Contenido): boolean {
  if (deCeldas(c) && tabular(c.txt)) return false;
  if (deCeldas(c) && c.origen !== 'libreoffice') return pegarTexto(app, c.txt);
  return pegaComoTexto(app, c.html, c.txt, pistaImagen(c));
}

export const pegadoEspecial = async (app: Aplicacion, c: Contenido): Promise<void> =>
  (await import('./especial')).pegadoEspecial(app, c);

/** The plain text of a page would lose its lists, tables and raised letters; a formula or an address loses nothing. */
const conFormato = ({ html, txt }: Contenido): boolean =>
  /<(?:h[1-6]|[uo]l|table|blockquote|su[bp])[\s>]/i.test(html) ||
  (/<(?:a|b|strong|i|em)[\s>]/i.test(html) && !esFormula(txt) && urlSuelta(txt) === null);

/** One formula alone, copied in a text of the sheet or in a page that copies LaTeX: on the sheet it calculates. */
const soloFormula = (txt: string): boolean => /^(?:\$|\\[([])/.test(txt.trim()) && esFormula(txt.trim());

/** Decides what foreign content becomes; false leaves it to the plain text. */
export function pegaEnHoja(app: Aplicacion, c: Contenido): boolean {
  const { img, html, txt, origen } = c;
  if (pegadosEnOrden().some((p) => p.contenido?.(c, app))) return true;
  if (origen && origen !== 'web' && pegaOffice(app, c)) return true;
  if (img) {
    void pegaImagen(app, img);
    return true;
  }
  if (origen !== 'web' || soloFormula(txt)) return false;
  return (formulasDePagina(html) || conFormato(c)) && pegaComoTexto(app, html, txt, '');
}
