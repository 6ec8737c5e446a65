import { el } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { tex } from '../../kits/tipografia';
import { type Oferta, ofertasDe } from './ofertas';
import { botonDeFormula, icono, siCambia } from './piezas';
import type { Vista } from './vista';

/** What a result is when it is a formula and nothing else: another one only takes its place. */
const soloFormula = ({ titulo: _t, latex, ...resto }: Vista): boolean => !!latex && Object.keys(resto).length === 0;

function ponFormula(formula: HTMLElement, { titulo, latex }: Vista): void {
  formula.ariaLabel = cifrasHabladas(titulo);
  tex(formula, latex, { muda: true });
}

function llena(pill: HTMLElement, vista: Vista): void {
  if (vista.icono) pill.append(icono(vista.icono));
  if (vista.texto) pill.append(el('span', { class: 'torv-result-txt' }, vista.texto));
  if (vista.latex) {
    // read aloud as the text of the tooltip, without the typesetter's copy of every formula
    const formula = el('span', { role: 'img' });
    ponFormula(formula, vista);
    pill.append(formula);
  }
  if (vista.svg) pill.innerHTML = vista.svg;
}

const AIRE = 8;

/** The bubble of an error stays on the canvas: near its edge, as on any phone, it begins farther left. */
function asoma(pill: HTMLElement): void {
  const globo = pill.querySelector<HTMLElement>('.torv-globe');
  if (!globo) return;
  globo.style.left = '';
  const { right, width } = globo.getBoundingClientRect();
  const sobra = right + AIRE - (pill.closest('.torv-canvas')?.getBoundingClientRect().right ?? innerWidth);
  if (width > 0 && sobra > 0) globo.style.left = `${(-sobra * globo.offsetWidth) / width}px`;
}

/** The element with the result. */
export function creaPildora(pulsa: (hace: Oferta['hace']) => void) {
  const pill = el('div', { class: 'torv-result', hidden: true });
  // a finger's own events come while the formula is still being written, and not yet an error
  for (const ev of ['mouseenter', 'focus']) pill.addEventListener(ev, () => asoma(pill));
  /** The formula of a result that is nothing else. */
  let sola: HTMLElement | null = null;
  const pinta = siCambia((vista: Vista | null) => {
    const seguia = sola;
    sola = null;
    if (vista && seguia && soloFormula(vista)) {
      pill.title = vista.titulo;
      ponFormula((sola = seguia), vista);
      return;
    }
    pill.hidden = !vista;
    pill.className = vista?.clase ? `torv-result ${vista.clase}` : 'torv-result';
    pill.title = vista?.titulo ?? '';
    pill.removeAttribute('tabindex');
    pill.replaceChildren();
    if (!vista) return;
    llena(pill, vista);
    if (soloFormula(vista)) sola = pill.querySelector<HTMLElement>('[role="img"]');
    if (vista.error) {
      pill.tabIndex = 0;
      // the bubble tells it whole; a tooltip over it would tell it twice
      pill.title = '';
      pill.append(el('span', { class: 'torv-globe', role: 'tooltip' }, vista.titulo));
    }
    for (const { texto, titulo, aLaVista, hace } of ofertasDe(vista))
      pill.append(botonDeFormula(`torv-err-fix${aLaVista ? ' a-la-vista' : ''}`, titulo, [texto], () => pulsa(hace)));
  });
  return { el: pill, pinta };
}
