import { ponCaret } from './cursor';
import { estaVacio, SITIO } from './kit/atomos';
import { componeTex } from './kit/formulas';
import { conservaEleccion, rangoActual } from './kit/seleccion';
import { enBlanco, enInerte } from './limpia';
import { preparaTablas } from './tabla/prepara';
import { preparaTareas } from './tareas';

const DE_RAIZ = /^(?:p|h[1-3]|ul|ol|table|blockquote|hr)$/;

function parrafoVacio(): HTMLElement {
  const p = document.createElement('p');
  p.append(document.createElement('br'));
  return p;
}

/** Keeps every word inside a paragraph. The caret stays where it is. */
export function normaliza(cuerpo: HTMLElement): void {
  if (!cuerpo.firstChild) cuerpo.append(parrafoVacio());
  const sueltos = Array.from(cuerpo.childNodes).filter(
    (n) => !enBlanco(n) && !(n instanceof Element && DE_RAIZ.test(n.localName)),
  );
  if (sueltos.length === 0) return;
  // Moving nodes takes the caret to the top, where the next key would begin a paragraph of its own.
  const enRaiz = rangoActual(cuerpo)?.startContainer === cuerpo;
  let grupo: HTMLElement | null = null;
  conservaEleccion(cuerpo, () => {
    for (const nodo of sueltos) {
      if (grupo === null || grupo.nextSibling !== nodo) {
        grupo = document.createElement('p');
        nodo.before(grupo);
      }
      grupo.append(nodo);
    }
  });
  if (enRaiz && grupo) ponCaret(grupo, (grupo as HTMLElement).childNodes.length);
}

const bloquesDe = (html: string): Element[] | null => {
  const nodos = Array.from(enInerte(html)?.childNodes ?? []);
  return nodos.every((n) => n instanceof Element) ? (nodos as Element[]) : null;
};

/**
 * Shows a text in the place of another. The blocks that both have stay as they are: a long lesson is not laid out again
 * for one word.
 */
export function escribe(cuerpo: HTMLElement, ahora: string, antes: string | null): void {
  const viejos = antes ? bloquesDe(antes) : null;
  const nuevos = viejos && bloquesDe(ahora);
  const enPagina = Array.from(cuerpo.children);
  if (!nuevos || viejos.length !== enPagina.length || cuerpo.childNodes.length !== enPagina.length) {
    cuerpo.innerHTML = ahora;
    return;
  }
  const tope = Math.min(viejos.length, nuevos.length);
  let a = 0;
  while (a < tope && viejos[a]!.isEqualNode(nuevos[a]!)) a++;
  let z = 0;
  while (z < tope - a && viejos.at(-1 - z)!.isEqualNode(nuevos.at(-1 - z)!)) z++;
  const sigue = enPagina[enPagina.length - z] ?? null;
  for (const viejo of enPagina.slice(a, enPagina.length - z)) viejo.remove();
  for (const nuevo of nuevos.slice(a, nuevos.length - z)) cuerpo.insertBefore(document.importNode(nuevo, true), sigue);
}

/** An empty text shows what can be written in it. */
export const marcaVacio = (cuerpo: HTMLElement): boolean =>
  cuerpo.classList.toggle('is-vacio', cuerpo.childElementCount < 2 && estaVacio(cuerpo));

/** Makes freshly written content ready to be edited. */
export function prepara(cuerpo: HTMLElement): void {
  componeTex(cuerpo);
  preparaTareas(cuerpo);
  for (const tab of cuerpo.querySelectorAll<HTMLElement>('span.torv-tab')) {
    tab.contentEditable = 'false';
    if (!tab.textContent) tab.textContent = SITIO;
  }
  preparaTablas(cuerpo);
  normaliza(cuerpo);
  marcaVacio(cuerpo);
}
