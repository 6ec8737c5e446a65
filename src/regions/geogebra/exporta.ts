/*
 * Writes a construction as HTML, LaTeX or Markdown for the sheet's exports. HTML carries the saved
 * picture; the other two leave a line of text with the name and the material's address, if it has
 * one.
 */
import { GEOGEBRA } from '../../datos/sitios';
import { escapaXml } from '../../kits/dom';
import type { DatosGeoGebra } from '../../math/documentos/geogebra/registro';

export const paginaDe = (material: string): string => `${GEOGEBRA.sitio}/m/${material}`;

export function aHTML({ foto, material }: DatosGeoGebra, nombre: string): string {
  const titulo = escapaXml(nombre);
  // An empty picture or material yields an empty string, which adds nothing.
  const imagen = foto && `<img src="${foto}" alt="${titulo}" style="max-width:100%">`;
  const enlace = material && ` · <a href="${paginaDe(material)}">${GEOGEBRA.nombre}/m/${material}</a>`;
  const pie = `<p style="font:13px sans-serif;color:#5a6b7e">${titulo} · GeoGebra${enlace}</p>`;
  return `<div class="reg img geogebra">${imagen}${pie}</div>`;
}

export function aLatex({ material }: DatosGeoGebra, nombre: string): string {
  // Characters special to LaTeX are dropped, not escaped: a_b comes out as ab.
  const titulo = nombre.replace(/[&%$#_{}~^\\]/g, '');
  const enlace = material && `; material: \\url{${paginaDe(material)}}`;
  const nota = 'La imagen no viaja en el .tex (sí en «Página web» y en el PDF)';
  return `\\par\\noindent\\textit{[GeoGebra: ${titulo}. ${nota}${enlace}.]}\\par\n`;
}

export function aMarkdown({ material }: DatosGeoGebra, nombre: string): string {
  // Line breaks become spaces first, since a break would end the quoted line; then a*b turns into
  // a\*b.
  const titulo = nombre.replace(/\s+/g, ' ').replace(/[\\[\]<>`*_]/g, '\\$&');
  const enlace = material && ` — ${paginaDe(material)}`;
  return `> *[GeoGebra: ${titulo}${enlace}; la imagen no viaja en Markdown, sí en «Página web».]*`;
}
