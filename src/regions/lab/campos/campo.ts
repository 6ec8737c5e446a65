/*
 * Builds the row of a field of any kind and later puts values into its editor. `hazCampo` lets
 * `hazFila` choose the builder, then sets width, help and visibility and notes the result in
 * `inputs` and `celdas`, where later passes over a form find it by key. What the user does goes
 * out through `lab.cambia`; what the laboratory holds comes back through `muestra`. Boxes show
 * values through `enCaja`, so their text may differ from what the field holds.
 */
import { el, enIndices } from '../../../kits/dom';
import { tomaSoloDatos } from '../../base/solo-datos';
import type { LabRegion } from '../region';
import type { CampoLab, CeldaCampo, Celdas, Editor, Editores } from '../tipos';
import { filaBotones } from './botones';
import { conIntro } from './intro';
import { filaMatrices } from './matrices';
import { ayuda, color, ejemplo, enCaja, rotulo, visible } from './segun';
import { elige, llena } from './selector';
import { filaVectores } from './vectores';

function cajaDeTexto(lab: LabRegion, c: CampoLab): HTMLInputElement | HTMLTextAreaElement {
  const comunes = {
    placeholder: ejemplo(lab, c),
    'aria-label': rotulo(lab, c),
    spellcheck: 'false',
    value: enCaja(lab.val(c.k), c.punto),
    dataset: { punto: c.punto && '' },
  };
  const caja =
    c.tipo === 'area'
      ? conIntro(el('textarea', { ...comunes, class: 'torv-lab-in torv-lab-area', rows: 3 }))
      : conIntro(
          el('input', {
            ...comunes,
            type: 'text',
            autocomplete: 'off',
            class: ['torv-lab-in', c.tipo !== 'txt' && 'is-mono'],
          }),
        );
  tomaSoloDatos(caja, `${c.def ?? ''}${c.ph ?? ''}`);
  // A box that still shows the held value as `enCaja` writes it answers with the held text itself.
  // For '2.5' the box reads '2,5'; without this test, leaving it untouched would store '2,5' as if
  // it had been edited.
  const escrito = (): string => (caja.value === enCaja(lab.val(c.k), c.punto) ? lab.val(c.k) : caja.value);
  caja.addEventListener('input', () => lab.cambia(c.k, escrito()));
  caja.addEventListener('change', () => lab.cambia(c.k, escrito(), true));
  return caja;
}

function selector(lab: LabRegion, c: CampoLab): HTMLSelectElement {
  const sel = el('select', { 'aria-label': rotulo(lab, c), class: 'torv-lab-sel' });
  // The options must be there before `elige`, which picks among them and does nothing when there
  // are none.
  llena(lab, sel, c);
  elige(lab, sel, c);
  sel.addEventListener('change', () => lab.cambia(c.k, sel.value, true));
  return sel;
}

/** A coloured disc, perhaps with a digit, that says which drawn thing a box stands for. */
function pastilla(lab: LabRegion, c: CampoLab): HTMLElement | null {
  // Without these characters the text cannot close the declaration it is put into; a colour left
  // empty gives no disc.
  const suyo = color(lab, c)
    .replace(/[;{}<>"]/g, '')
    .trim();
  if (!suyo) return null;
  const valor = suyo.startsWith('--') ? `var(${suyo})` : suyo;
  return el('span', { class: 'torv-lab-pastilla', 'aria-hidden': 'true', style: { '--pastilla': valor } }, c.num);
}

function casilla(lab: LabRegion, c: CampoLab): HTMLInputElement {
  const caja = el('input', { type: 'checkbox', 'aria-label': rotulo(lab, c), checked: lab.val(c.k) === '1' });
  caja.addEventListener('change', () => lab.cambia(c.k, caja.checked ? '1' : '0', true));
  return caja;
}

function filaSencilla(lab: LabRegion, c: CampoLab): CeldaCampo {
  const rot = el('span', { class: 'torv-lab-rot' }, enIndices(rotulo(lab, c)));
  if (c.tipo === 'chk') {
    const inp = casilla(lab, c);
    return { c, rot, inp, f: el('label', { class: 'torv-lab-fila es-casilla' }, inp, pastilla(lab, c), rot) };
  }
  const inp = c.tipo === 'sel' ? selector(lab, c) : cajaDeTexto(lab, c);
  return { c, rot, inp, f: el('label', { class: 'torv-lab-fila' }, rot, inp) };
}

interface Fila {
  celda: CeldaCampo;
  editor: Editor | null;
}

function hazFila(lab: LabRegion, c: CampoLab): Fila {
  switch (c.tipo) {
    case 'botones':
      return { celda: filaBotones(lab, c), editor: null };
    case 'vectores':
      return filaVectores(lab, c);
    case 'matrices':
      return filaMatrices(lab, c);
    default: {
      const celda = filaSencilla(lab, c);
      return { celda, editor: celda.inp };
    }
  }
}

/**
 * Counts only when a field names no width of its own. 'largo' is not among `ANCHOS`, so `anchoDe`
 * returns it as it is.
 */
const ANCHO_PROPIO: Partial<Record<NonNullable<CampoLab['tipo']>, string>> = {
  botones: 'ancho',
  area: 'ancho',
  vectores: 'largo',
  matrices: 'largo',
};

const ANCHOS = ['corto', '', 'medio', 'ancho'];
/** How many letters of an option can be read in a selector of each width. */
const LETRAS = [5, 18, 30];

/** And in one that has half of a narrow column. */
const EN_MEDIA = 8;

/**
 * With no options the maximum is -Infinity, which fits the narrowest width.
 */
const masLargo = ({ options }: HTMLSelectElement): number => Math.max(...[...options].map((o) => o.text.length));

/** A selector shows what it offers whole, if need be in a wider column than it asked for. */
function anchoDe(c: CampoLab, { inp }: CeldaCampo): string | undefined {
  const suyo = c.ancho ?? ANCHO_PROPIO[c.tipo ?? 'num'];
  if (!(inp instanceof HTMLSelectElement) || suyo === 'largo') return suyo;
  // A longest option of 20 letters passes 5 and 18 but fits 30, so this is 2, 'medio'; one of 40
  // fits none and takes 3, 'ancho'. The wider of this and the field's own width wins, so a
  // selector never shrinks below what it asked for.
  const pide = LETRAS.findIndex((caben) => masLargo(inp) <= caben);
  return ANCHOS[Math.max(ANCHOS.indexOf(suyo ?? ''), pide < 0 ? LETRAS.length : pide)];
}

/** The row of a field, noted in the maps of its form. */
export function hazCampo(lab: LabRegion, c: CampoLab, inputs: Editores, celdas: Celdas): HTMLElement {
  const { celda, editor } = hazFila(lab, c);
  const { f } = celda;
  const ancho = anchoDe(c, celda);
  if (ancho) f.classList.add(`is-${ancho}`);
  const largo =
    celda.inp instanceof HTMLSelectElement ? masLargo(celda.inp) : c.tipo === 'chk' && rotulo(lab, c).length;
  // A selector is long from 9 letters on, a checkbox from a label of 17. Other rows give false,
  // which counts as 0.
  f.classList.toggle('es-larga', Number(largo) > (c.tipo === 'chk' ? 2 : 1) * EN_MEDIA);
  f.title = ayuda(lab, c);
  f.hidden = !visible(lab, c);
  // Rows of buttons have no editor: they stay out of `inputs` and are reached through `celdas`
  // alone.
  if (editor) inputs[c.k] = editor;
  celdas[c.k] = celda;
  return f;
}

const esTexto = (ed: Editor): boolean =>
  ed instanceof HTMLTextAreaElement || (ed instanceof HTMLInputElement && ed.type !== 'checkbox');

/** Shows a value in an editor. `respeta`: a box that is being typed in keeps its text. */
export function muestra(ed: Editor | undefined, valor: string, respeta: boolean): void {
  if (!ed) return;
  if (ed instanceof HTMLInputElement && ed.type === 'checkbox') ed.checked = valor === '1';
  else if (!(respeta && esTexto(ed) && document.activeElement === (ed as unknown))) {
    // Only text boxes get the decimal comma: the value of a selector has to equal one of its
    // options. Here `data-punto` counts by being present, not by what it says.
    const texto = esTexto(ed) ? enCaja(valor, ed instanceof HTMLElement && 'punto' in ed.dataset) : valor;
    // For the editor of a list, setting the value redraws all its rows. The list notes its text
    // before telling the laboratory, so its own edits compare equal here and the box being typed
    // in is not replaced.
    if (ed.value !== texto) ed.value = texto;
  }
}
