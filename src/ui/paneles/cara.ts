import { el, faltanLetras } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { conCasillas } from '../huecos';

/** Faces typeset once: a search shows the same cards again and again. */
const hechas = new Map<string, HTMLElement>();
/** Formulas being written pass through here too. */
const MAXIMO = 2000;
const pendientes = new WeakMap<Element, string>();
/** LaTeX this short fits any place. */
const CORTA = 12;
/** Around the face of a card. */
const AIRE = 4;
const SE_AJUSTAN = '.se-ajusta, .torv-carta, .torv-fam-cabeza';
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

/** How much wider than its card a face must be for the card to take more places of its row. */
const DEMASIADO = 1.35;

/** Gives a card the places that its face asks for; answers how much room there is then. */
function ensancha(carta: HTMLElement, ancho: number, sitio: number): number {
  if (!carta.matches('.torv-carta') || ancho <= DEMASIADO * sitio) return sitio;
  const entera = ancho > 2 * DEMASIADO * sitio;
  carta.style.gridColumn = entera ? '1 / -1' : 'span 2';
  return entera ? carta.parentElement!.clientWidth : 2 * sitio;
}

/** Makes the formulas that are larger than their place fit; all are measured before any changes. */
function ajusta(caras: HTMLElement[]): void {
  const medidas = caras
    .filter((cara) => cara.clientWidth > 0 && cara.closest(SE_AJUSTAN))
    .map((cara) => {
      const carta = cara.closest('.torv-carta');
      return {
        cara,
        ancho: cara.scrollWidth,
        sitio: carta ? carta.clientWidth - AIRE : cara.clientWidth,
        cabeAlto: carta ? (carta.clientHeight - AIRE) / cara.scrollHeight : 1,
      };
    });
  // the signs of a face that is drawn for the first time may still be on their way
  if (faltanLetras(() => ajusta(caras.filter((c) => c.isConnected)))) return;
  for (const { cara, ancho, sitio, cabeAlto } of medidas) {
    const cabeAncho = ancho > sitio ? (ensancha(cara.parentElement!, ancho, sitio) / ancho) * 0.98 : 1;
    const parte = Math.min(cabeAncho, cabeAlto);
    if (parte < 1) cara.style.fontSize = `${Math.max(MENOR, parte)}em`;
  }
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
  // one that is there already may still have to fit
  if (!molde || latex.length > CORTA) {
    pendientes.set(nodo, latex);
    vigia.observe(nodo);
  }
  return nodo;
}
