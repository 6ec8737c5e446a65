import { el, esPapel, ponIndices } from '../../../kits/dom';
import { enPalabras } from '../../../kits/hablada';
import { sinManos } from '../papel';
import type { PasoLab } from '../tipos';
import { formula } from './formula';
import { alDia, aMedias, CON_MANO, type Plazo } from './turnos';

const cajas = new WeakMap<HTMLElement, HTMLElement>();

function hazPaso(): HTMLElement {
  return el('li', { class: 'torv-lab-paso' }, el('div', { role: 'math' }), el('p'), el('small'));
}

function ponPaso(nodo: HTMLElement, paso: PasoLab): void {
  const [calculo, texto, nota] = nodo.children as unknown as [HTMLElement, HTMLElement, HTMLElement];
  calculo.hidden = !paso.tex;
  if (paso.tex) {
    formula(calculo, paso.tex, true);
    calculo.ariaLabel = enPalabras(paso.tex);
  }
  for (const [parte, t] of [
    [texto, paso.txt],
    [nota, paso.nota],
  ] as const) {
    parte.hidden = !t;
    ponIndices(parte, t ?? '');
  }
}

/** The steps of a large matrix take longer to typeset than a key may wait for its result. */
const EN_CALMA: Plazo = { entradas: Infinity, ms: 20 };
/** What is left then comes in larger parts: the page is laid out anew after each. */
const DESPUES: Plazo = { entradas: Infinity, ms: 60 };

/** What the steps may take of a frame. On paper they have to be there at once. */
function plazoDe(lista: HTMLElement, conPrisa: boolean): Plazo | null {
  if (conPrisa) return CON_MANO;
  if (esPapel()) return null;
  return aMedias(lista) ? DESPUES : EN_CALMA;
}

/** False while there are steps left to write. */
export function pintaPasos(caja: HTMLElement, pasos: readonly PasoLab[], conPrisa: boolean, primero = 1): boolean {
  if (pasos.length === 0) {
    caja.replaceChildren();
    return true;
  }
  const lista = cajas.get(caja) ?? el('ol', { class: 'torv-lab-lista-pasos' });
  cajas.set(caja, lista);
  lista.style.counterReset = `paso ${primero - 1}`;
  if (lista.parentNode !== caja) caja.replaceChildren(el('h4', { 'aria-level': 3 }, 'Paso a paso'), lista);
  const escritos = esPapel() ? pasos.map((p) => ({ ...p, nota: sinManos(p.nota) })) : pasos;
  return alDia(lista, escritos, () => hazPaso, ponPaso, plazoDe(lista, conPrisa));
}
