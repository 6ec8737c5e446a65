import type { SeccionManual } from '../../../core/ajenos/ayudas';
import { el, pela } from '../../../kits/dom';
import { uneMedidasHtml } from '../../../kits/medidas';
import { SECCIONES } from '../secciones';

/** A section with its body, which is made once. */
export interface Entrada extends SeccionManual {
  articulo: HTMLElement;
  /** What the search looks through: in lower case, without accents. */
  buscado: string;
}

/** The manual's own texts: nothing of a user is in them. */
function cuerpo({ html }: SeccionManual): HTMLElement {
  const nodo = el('div', { class: 'torv-man-cuerpo' });
  nodo.innerHTML = uneMedidasHtml(typeof html === 'string' ? html : html());
  return nodo;
}

export const entradas = (): Entrada[] =>
  SECCIONES.map((s) => {
    const articulo = el(
      'article',
      { id: `torv-man-art-${s.id}` },
      el('h2', null, el('i', { class: s.icono, 'aria-hidden': 'true' }), ' ', s.titulo),
      cuerpo(s),
    );
    const buscado = pela(`${s.titulo} ${articulo.textContent}`);
    // words that only the search reads; left in, each key would mark them too
    for (const oculto of articulo.querySelectorAll('[hidden]')) oculto.remove();
    return { ...s, articulo, buscado };
  });
