import { ESTILOS_TABLA } from './catalogo';
import { ponCaret } from './cursor';
import { estaVacio, SITIO } from './kit/atomos';
import { componeTex } from './kit/formulas';
import { conservaEleccion, rangoActual } from './kit/seleccion';
import { enBlanco } from './limpia';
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
  for (const tabla of cuerpo.querySelectorAll('table')) {
    const conEstilo = Array.from(tabla.classList).some((c) => c.startsWith('torv-tt-'));
    tabla.classList.add('torv-tt', ...(conEstilo ? [] : [ESTILOS_TABLA[0].id]));
  }
  normaliza(cuerpo);
  marcaVacio(cuerpo);
}
