import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { conCasillas } from '../huecos';

/** Faces typeset once: a search shows the same cards again and again. */
const hechas = new Map<string, HTMLElement>();
/** Formulas being written pass through here too. */
const MAXIMO = 2000;
const pendientes = new WeakMap<Element, string>();
/** Smallest size of a formula that does not fit its card. */
const MENOR = 0.62;

function compone(latex: string): HTMLElement {
  const molde = el('span');
  tex(molde, conCasillas(latex), { muda: true });
  if (hechas.size >= MAXIMO) hechas.clear();
  hechas.set(latex, molde);
  return molde;
}

function llena(cara: HTMLElement, molde: HTMLElement): void {
  cara.replaceChildren(...[...molde.childNodes].map((nodo) => nodo.cloneNode(true)));
}

/** Makes the formulas that are wider than their cards smaller; all are measured before any changes. */
function ajusta(caras: HTMLElement[]): void {
  const partes = caras
    .filter((cara) => cara.classList.contains('se-ajusta'))
    .map((cara) => [cara, cara.clientWidth / cara.scrollWidth] as const);
  for (const [cara, parte] of partes) if (parte < 1) cara.style.fontSize = `${Math.max(MENOR, parte * 0.99)}em`;
}

// Hundreds of cards stand in an open family: each formula is typeset when its card comes into sight.
const vigia = new IntersectionObserver((entradas) => {
  const llegan = entradas.filter((e) => e.isIntersecting).map((e) => e.target as HTMLElement);
  for (const cara of llegan) {
    vigia.unobserve(cara);
    const latex = pendientes.get(cara) ?? '';
    if (cara.childNodes.length === 0) llena(cara, hechas.get(latex) ?? compone(latex));
  }
  ajusta(llegan);
});

/**
 * The typeset face of a card, with its slots as empty squares. It says nothing to screen readers: the card has a name.
 * With `ancha` it takes the card's width, and a longer formula is made smaller.
 */
export function cara(formula: string, { ancha = false } = {}): HTMLElement {
  const latex = ancha ? `\\displaystyle ${formula}` : formula;
  const nodo = el('span', { class: ['torv-cara', ancha && 'se-ajusta'], 'aria-hidden': 'true' });
  const molde = hechas.get(latex);
  if (molde) llena(nodo, molde);
  if (!molde || ancha) {
    pendientes.set(nodo, latex);
    vigia.observe(nodo);
  }
  return nodo;
}
