/**
 * The one way in which outside text becomes text of a sheet: without what runs, asks the network or hides. `enPartes` cuts
 * a long one into pieces in which one can type.
 */

import { escapaXml } from '../../../core/comun/texto';
import { registra } from '../../../torv';
import { SITIO } from '../kit/atomos';
import { ordena } from './estructura';
import { docInerte, enInerte } from './inerte';
import { descarta, limpiaNodo } from './nodo';
import { type OpcionesLimpia, recorta } from './recorta';

export { RE_ENLACE } from './atributos';
export { desenvuelve, enBlanco, esBloque, mete } from './estructura';
export { docInerte, enInerte } from './inerte';
export { enPartes } from './partes';
export { type OpcionesLimpia, principio, recorta } from './recorta';
export { BLOQUES, TOPES_TEXTO } from './tablas';

/** Clean texts met lately: opening a sheet asks for each of them twice. */
const limpios = new Set<string>();
const RECUERDA = 1000;

function recuerda(html: string): string {
  if (limpios.size >= RECUERDA) limpios.clear();
  limpios.add(html);
  return html;
}

function limpiaRaiz(raiz: HTMLElement, opciones: OpcionesLimpia): string {
  descarta(raiz);
  limpiaNodo(raiz, 0, opciones);
  ordena(raiz);
  return recuerda(raiz.innerHTML);
}

/**
 * The only door for the HTML of a text: what comes out holds nothing that runs, loads or covers the page, only what the
 * editor itself writes. Cleaning it again changes nothing.
 */
export function sanitizeHTML(html: string, opciones: OpcionesLimpia = {}): string {
  if (!html || (!opciones.externo && limpios.has(html))) return html || '';
  const texto = recorta(String(html), 'todo', opciones);
  const raiz = enInerte(texto);
  // parsed in the page itself, an image would already run what it carries
  return raiz ? limpiaRaiz(raiz, opciones) : escapaXml(texto);
}

/** What stands for more than its text is painted from its attributes: its content, by far the most, stays behind. */
const PINTADOS = new Set(['torv-tex', 'torv-vivo']);

/** A cell whose formula is only looked at goes with its value. */
function valorVisto({ classList, dataset, textContent }: HTMLElement): string | undefined {
  return classList.contains('is-f-edit') && textContent === dataset.f ? dataset.valor : undefined;
}

/** An item of tasks that became a paragraph keeps, before its words, the place for the caret behind its box. */
const palabrasDe = (t: Text): string =>
  !t.previousSibling && t.length > 1 && t.data.startsWith(SITIO) ? t.data.slice(1) : t.data;

function copia(de: Element, a: Element, documento: Document): void {
  for (const hijo of de.childNodes) {
    if (hijo.nodeType !== Node.ELEMENT_NODE) {
      if (hijo.nodeType === Node.TEXT_NODE) a.append(palabrasDe(hijo as Text));
      continue;
    }
    const nuevo = documento.importNode(hijo as Element, false);
    a.append(nuevo);
    const valor = valorVisto(hijo as HTMLElement);
    if (valor !== undefined) nuevo.textContent = valor;
    else if (![...(hijo as Element).classList].some((c) => PINTADOS.has(c))) copia(hijo as Element, nuevo, documento);
  }
}

/** The clean HTML of an element of the page, which stays as it is. */
export function limpiaCuerpo(cuerpo: HTMLElement, opciones: OpcionesLimpia = {}): string {
  const documento = docInerte();
  if (!documento) return '';
  const raiz = documento.createElement('div');
  copia(cuerpo, raiz, documento);
  return limpiaRaiz(raiz, opciones);
}

registra('sanitizeHTML', sanitizeHTML);
