import { redondeaTex } from '../../kits/campo';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { latexAtexto } from '../../math/formulas/texto-llano';
import { texHTML } from '../../math/textos/html';
import { pide, TORV } from '../../torv';
import { comoSeImprime, simbolosDe } from '../math/lecturas/escrituras/reaccion';
import { recuerdaTras } from './alcance';
import { enLatex, formulaEscrita } from './escrita';
import { insertaAtomo } from './inserta';
import { SITIO } from './kit/atomos';
import { componeTex } from './kit/formulas';
import { elige, rangoActual } from './kit/seleccion';
import { enInerte } from './limpia';
import type { TextRegion } from './region';

type Modo = 'inline' | 'block';
interface Editada {
  latex: string;
  display: Modo;
}

/** A plain field for the LaTeX, where the formula editor is missing. */
async function pideLatex(titulo: string, valor: string, display: Modo): Promise<Editada | null> {
  const vista = el('div', { class: 'torv-tx-vista', 'aria-live': 'polite' });
  const campo = el('input', {
    type: 'text',
    class: 'torv-campo is-mono',
    value: valor,
    spellcheck: 'false',
    autocomplete: 'off',
    aria: { label: 'Código LaTeX de la fórmula' },
    oninput: () => pinta(),
  });
  const pinta = (): void => {
    const latex = campo.value.trim();
    if (latex) tex(vista, latex, { display: display === 'block' });
    else vista.textContent = 'La vista previa aparece aquí.';
  };
  pinta();
  const respuesta = await TORV.App?.modal({
    title: titulo,
    body: [el('label', { class: 'torv-campo-rotulo' }, el('span', null, 'LaTeX (sin los signos $):'), campo), vista],
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Aceptar', value: 'ok', primary: true },
    ],
    focus: campo,
  });
  return respuesta === 'ok' ? { latex: campo.value.trim(), display } : null;
}

/** A reaction stands in a text as on a line of its own; anything else, as P₁V₁ → P₂V₂, as it was written. */
function conReaccion(latex: string): string {
  // among words brackets that grow would stand apart: «Fe (OH)₃»
  const reaccion = comoSeImprime(latex)?.replace(/\\(?:left|right)(?=[()])/g, '');
  return reaccion && !/_1(?!\d)|P_\dV/.test(reaccion) ? redondeaTex(reaccion, new Set(simbolosDe(reaccion))) : latex;
}

/** Asks for a formula; null when the user thought better of it. */
async function modalLatex(titulo: string, valor: string, display: Modo): Promise<Editada | null> {
  const editor = await pide('EditorFormula').catch(() => null);
  if (!editor) return pideLatex(titulo, valor, display);
  const etiqueta = valor ? 'Aplicar' : 'Insertar';
  const escrita = await editor.abre({ titulo, latex: valor, display, permiteBloque: true, etiqueta });
  return escrita && { ...escrita, latex: conReaccion(escrita.latex) };
}

/** The element of a formula inside a text. */
function nuevaFormula(latex: string, display: Modo = 'inline'): HTMLElement {
  const inerte = enInerte(texHTML(latex, display))!.firstElementChild!;
  return document.importNode(inerte, true) as HTMLElement;
}

function inserta(r: TextRegion, latex: string, display: Modo): void {
  insertaAtomo(r.cuerpo, nuevaFormula(latex, display));
  r.prepara();
  r.guardaRango();
  r.onInput();
}

export async function pideFormula(r: TextRegion, clase?: string): Promise<void> {
  const display = clase === 'block' ? 'block' : 'inline';
  r.guardaRango();
  const nueva = await modalLatex(display === 'block' ? 'Fórmula en bloque' : 'Insertar fórmula', '', display);
  if (!nueva?.latex) return;
  r.restauraGuardado();
  inserta(r, nueva.latex, nueva.display);
}

const HUECO = /\\placeholder|#[?@0]/;

/** Signs of logic or of sets in a field of expressions, and themselves in a sentence: a gas ↑, similar triangles. */
const DE_FRASE: Readonly<Record<string, string>> = {
  '\\uparrow': '↑',
  '\\downarrow': '↓',
  '\\sim': '∼',
  '\\oplus': '⊕',
  '\\ominus': '⊖',
  '\\Rightarrow': '⇒',
  '\\Leftrightarrow': '⇔',
  '\\circ': '∘',
};

/** Letters, figures, a unit or one sign, which a sentence takes as they are; null for what is a formula. */
function signoDe(latex: string): string | null {
  const limpio = latex.replace(/^(?:\\[,;:! ])+/, '').replaceAll('{,}', ',');
  if (!/[\\^_{}#]/.test(limpio)) return limpio;
  const unidad = /^\\mathrm\{([^{}\\^]+)\}$/.exec(limpio)?.[1];
  const signo = unidad ?? DE_FRASE[limpio] ?? latexAtexto(limpio) ?? '';
  return unidad || (signo.length === 1 && signo > '\u007F') ? signo : null;
}

/** Writes what LaTeX stands for: a sign or a unit as text, a template through the dialog that fills it. */
export async function insertaLatex(r: TextRegion, latex: string): Promise<void> {
  r.restaura();
  const signo = signoDe(latex);
  if (signo) {
    r.insertaTexto(signo);
    return;
  }
  r.guardaRango();
  const abierta = latex.replace(/#[?@0]/g, '\\placeholder{}');
  const nueva = HUECO.test(latex)
    ? await modalLatex('Insertar fórmula', abierta, 'inline')
    : { latex, display: 'inline' as const };
  if (!nueva?.latex) return;
  r.restauraGuardado();
  inserta(r, nueva.latex, nueva.display);
}

export async function editaFormula(r: TextRegion, formula: HTMLElement): Promise<void> {
  const { latex = '', display } = formula.dataset;
  recuerdaTras(r, formula);
  const nueva = await modalLatex('Corregir la fórmula', latex, display === 'block' ? 'block' : 'inline');
  if (!r.cuerpo.contains(formula)) return;
  if (!nueva) {
    r.restauraGuardado();
    return;
  }
  if (nueva.latex) {
    formula.dataset.latex = nueva.latex;
    if (nueva.display === 'block') formula.dataset.display = 'block';
    else delete formula.dataset.display;
    componeTex(r.cuerpo);
  } else formula.remove();
  r.restauraGuardado();
  r.onInput();
}

/** Turns what was just typed between dollar signs into a formula. */
export function intentaFormulaEscrita(r: TextRegion): boolean {
  const rango = rangoActual(r.cuerpo);
  const nodo = rango?.startContainer;
  if (!rango?.collapsed || !(nodo instanceof Text)) return false;
  const hasta = rango.startOffset;
  const latex = nodo.data[hasta - 1] === '$' ? formulaEscrita(nodo.data.slice(0, hasta).replaceAll(SITIO, ' ')) : null;
  if (!latex) return false;
  // undoing it gives back what was typed
  r.commitNow();
  rango.setStart(nodo, hasta - latex.length - 2);
  rango.deleteContents();
  elige(rango);
  inserta(r, enLatex(latex), 'inline');
  return true;
}
