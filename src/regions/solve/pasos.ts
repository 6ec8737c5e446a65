import type { Paso } from '../../core/ajenos';
import { el, enIndices } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { pintaLatex } from './formula';

/** Row operations come as words with signs: F2 → F2 + (-\frac{5}{2})·F1. */
const COMO_FORMULA: readonly [RegExp, string][] = [
  [/F(\d+)/g, 'F_{$1}'],
  [/→/g, '\\to '],
  [/↔/g, '\\leftrightarrow '],
  [/÷/g, '\\div '],
  [/·/g, '\\cdot '],
  [/×/g, '\\times '],
  [/Δ/g, '\\Delta '],
];

function nombreDe(nombre: string): (HTMLElement | string)[] {
  if (!nombre.includes('\\')) return enIndices(nombre);
  const sitio = el('span', { class: 'torv-solve-paso-tex' });
  tex(
    sitio,
    COMO_FORMULA.reduce((t, [de, a]) => t.replace(de, a), nombre),
  );
  return [sitio];
}

const fila = ({ nombre, latex }: Paso, i: number): HTMLElement =>
  el(
    'li',
    { class: 'torv-solve-paso' },
    el('span', { class: 'torv-solve-paso-n', 'aria-hidden': 'true' }, i + 1),
    el('div', { class: 'torv-solve-paso-nombre' }, nombreDe(nombre)),
    latex && pintaLatex(el('div', { class: 'torv-solve-paso-latex torv-solve-encoge' }), latex, true),
  );

/** Steps that open with a press, and are typeset only then. */
export function pasosPlegados(titulo: string, pasos: readonly Paso[], abierto = false): HTMLDetailsElement {
  const lista = el('ol');
  const pinta = (): void => {
    if (caja.open && !lista.firstChild) lista.append(...pasos.map(fila));
  };
  const caja = el('details', { class: 'torv-solve-pasos', ontoggle: pinta }, el('summary', null, titulo), lista);
  caja.open = abierto;
  pinta();
  return caja;
}
