import type { SeccionManual } from '../../../core/ajenos/ayudas';
import { escapaXml } from '../../../kits/dom';

type Cuerpo = SeccionManual['html'];

/** A section of a chapter: id, icon, title and text. */
export const capitulo = (
  nombre: string,
  ...secciones: [id: string, icono: string, titulo: string, html: Cuerpo][]
): SeccionManual[] =>
  secciones.map(([id, icono, titulo, html]) => ({
    id,
    titulo,
    icono: `fa-solid ${icono}`,
    capitulo: nombre,
    html: /^(?:circuito|vectores)/.test(id) ? conSubHtml(html) : html,
  }));

/** Some faces lack the small digits of R₁, and would show a box. */
function conSubHtml(html: Cuerpo): Cuerpo {
  if (typeof html === 'function') return () => conSubHtml(html()) as string;
  return html.replace(/[₀-₉]+/g, (s) => `<sub>${[...s].map((c) => c.codePointAt(0)! - 0x2080).join('')}</sub>`);
}

export const tabla = (cabezas: readonly string[], ...filas: readonly (readonly string[])[]): string => {
  const fila = (tag: string, celdas: readonly string[]): string =>
    `<tr>${celdas.map((c) => `<${tag}>${c}</${tag}>`).join('')}</tr>`;
  return `<table class="man-tabla torv-man-tabla"><thead>${fila('th', cabezas)}</thead><tbody>${filas.map((f) => fila('td', f)).join('')}</tbody></table>`;
};

export const demo = (...lineas: string[]): string =>
  `<div class="man-demo torv-man-demo">${lineas.join('\n').replaceAll('<', '&lt;')}</div>`;
export const clave = (html: string): string => `<p class="man-clave torv-man-clave">${html}</p>`;
export const aparte = (html: string): string => `<p class="man-nota torv-man-nota">${html}</p>`;
/** What others call it: the search finds it, and nobody reads it. */
export const tambien = (palabras: string): string => `<span hidden> ${escapaXml(palabras)} </span>`;
export const c = (texto: string): string => `<code>${texto.replaceAll('<', '&lt;')}</code>`;
export const k = (...teclas: string[]): string =>
  `<span class="torv-man-teclas">${teclas.map((t) => `<kbd class="torv-tecla">${t}</kbd>`).join('+')}</span>`;
/** A link to an example sheet, to another section, to a chapter of the film counted from 1. */
export const ejemplo = (id: string, texto: string): string => `<a href="#" data-man-ejemplo="${id}">${texto}</a>`;
export const ver = (id: string, texto: string): string => `<a href="#" data-man-seccion="${id}">${texto}</a>`;
export const video = (n: number, texto: string): string => `<a href="#" data-man-video="${n - 1}">${texto}</a>`;
