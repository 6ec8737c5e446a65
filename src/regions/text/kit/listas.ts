import { enBlanco, enInerte } from '../limpia';
import { ATOMO } from './atomos';

const conTexto = (el: Element): boolean => (el.textContent ?? '').trim() !== '' || !!el.querySelector(`${ATOMO}, br`);

/** A paragraph for each item of a list, those of its inner lists included. The first one. */
export function listaAParrafos(lista: Element): HTMLElement | null {
  const documento = lista.ownerDocument;
  const parrafos: HTMLElement[] = [];
  const recorre = (l: Element): void => {
    for (const item of Array.from(l.children).filter((hijo) => hijo.localName === 'li')) {
      const p = documento.createElement('p');
      parrafos.push(p);
      const interiores: Element[] = [];
      for (const hijo of Array.from(item.childNodes)) {
        if (hijo instanceof Element && /^[uo]l$/.test(hijo.localName)) interiores.push(hijo);
        else if (!(hijo instanceof Element && hijo.classList.contains('torv-chk'))) p.append(hijo);
      }
      if (!conTexto(p)) p.append(documento.createElement('br'));
      interiores.forEach(recorre);
    }
  };
  recorre(lista);
  lista.before(...parrafos);
  lista.remove();
  return parrafos[0] ?? null;
}

const ROMANO = 'ivxlcdm';

/** The list that a typed mark stands for: its tag and the style of its marks. */
function claseDeMarca(marca: string): [tag: 'ul' | 'ol', estilo: string] {
  const numero = /^\(?(\d+|[a-z]+|[A-Z]+)[.)]$/.exec(marca)?.[1];
  if (!numero) return ['ul', marca === 'o' ? 'circle' : /^[§▪■]$/.test(marca) ? 'square' : ''];
  if (/^\d/.test(numero)) return ['ol', ''];
  const caja = numero === numero.toLowerCase() ? 'lower' : 'upper';
  const menor = numero.toLowerCase();
  const romano = [...menor].every((c) => ROMANO.includes(c)) && !/^[cdlm]$/.test(menor);
  if (romano) return ['ol', `${caja}-roman`];
  return ['ol', numero.length === 1 ? `${caja}-alpha` : ''];
}

/** «mso-list:none» is a paragraph that was taken out of its list. */
const RE_ITEM = /mso-list:\s*(l\d+)\s+level(\d+)/i;
const RE_MARCA = /mso-list\s*:\s*ignore/i;

function quitaMarca(p: Element): string {
  const marca = Array.from(p.querySelectorAll('span')).find((s) => RE_MARCA.test(s.getAttribute('style') ?? ''));
  if (!marca) return '';
  const texto = (marca.textContent ?? '').replaceAll('\u00A0', ' ').trim();
  const marco = marca.parentElement;
  marca.remove();
  // the span that only gave the mark its font
  if (marco && marco !== p && marco.localName === 'span' && !marco.textContent?.trim()) marco.remove();
  return texto;
}

interface Abierta {
  lista: Element;
  nivel: number;
}

/** A word processor pastes its lists as paragraphs with typed marks: here they become lists, with their levels. */
export function listasDeWord(html: string): string {
  const raiz = enInerte(html);
  if (!raiz) return html;
  let abiertas: Abierta[] = [];
  let ultima = '';
  for (const p of Array.from(raiz.querySelectorAll('p'))) {
    const leido = RE_ITEM.exec(p.getAttribute('style') ?? '');
    if (!leido && !/MsoListParagraph/i.test(p.className)) {
      abiertas = [];
      continue;
    }
    const [clase, nivel] = [leido?.[1] ?? 'l?', Number(leido?.[2]) || 1];
    const [tag, estilo] = claseDeMarca(quitaMarca(p));
    if (!abiertas[0] || p.previousElementSibling !== abiertas[0].lista || clase !== ultima) abiertas = [];
    while (abiertas.length > 0 && abiertas.at(-1)!.nivel > nivel) abiertas.pop();
    let actual = abiertas.at(-1);
    if (!actual || actual.nivel < nivel) {
      const lista = p.ownerDocument.createElement(tag);
      if (estilo) lista.style.listStyleType = estilo;
      if (actual) (actual.lista.lastElementChild ?? actual.lista).append(lista);
      else p.before(lista);
      actual = { lista, nivel };
      abiertas.push(actual);
    }
    const item = p.ownerDocument.createElement('li');
    item.append(...p.childNodes);
    actual.lista.append(item);
    p.remove();
    ultima = clase;
  }
  for (const nodo of Array.from(raiz.childNodes)) if (enBlanco(nodo)) nodo.remove();
  return raiz.innerHTML;
}
