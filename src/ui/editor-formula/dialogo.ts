/*
 * Runs the dialog in which a formula is written and answers with its LaTeX and display mode. One
 * record, estado, is shared by the writing field, the LaTeX box, the palette, the quick row and
 * the mode buttons. A change of text passes through cambia, which stores it and repaints the
 * preview, while a change of mode writes estado.display and repaints by itself. The field has to
 * exist before the body is mounted, and the modal opens only after a first painting.
 */
import { el, oyentes, sinFoco } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { TORV } from '../../torv';
import { conGlobos } from '../globo';
import { cara } from '../paneles/cara';
import { creaEntrada, type Entrada } from './entrada';
import { creaPaleta, enRejilla, unaParada } from './paleta';
import { RAPIDAS } from './rapidas';

export type ModoFormula = 'inline' | 'block';

export interface FormulaEditada {
  /**
   * Trimmed, and empty when the user accepts without a formula; giving up is told apart by a null
   * in place of the whole record.
   */
  latex: string;
  display: ModoFormula;
}

export interface OpcionesEditor {
  titulo?: string;
  /** The formula to start from. */
  latex?: string;
  /**
   * The starting mode, inline when absent. It holds even without permiteBloque, when the user gets
   * no buttons to change it.
   */
  display?: ModoFormula;
  /** Whether the user may choose between a line of its own and inside the text. */
  permiteBloque?: boolean;
  ayuda?: string;
  /** Label of the button that accepts. */
  etiqueta?: string;
}

const MODOS: readonly (readonly [ModoFormula, string, string])[] = [
  ['inline', 'En el texto', 'La fórmula va dentro del renglón'],
  ['block', 'En su renglón', 'La fórmula va sola, centrada y más grande'],
];

/** Slots that nobody filled are no formula. */
const limpia = (latex: string): string => (latex.replaceAll(/\\placeholder\{\}|\s/g, '') ? latex.trim() : '');

const boton = (icono: string, titulo: string, onclick: () => void): HTMLElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn', 'aria-label': titulo, dataset: { tip: titulo }, onclick },
    el('i', { class: `fa-solid ${icono}`, 'aria-hidden': 'true' }),
  );

function selectorModo(actual: ModoFormula, alElegir: (modo: ModoFormula) => void): HTMLElement {
  const botones = MODOS.map(([modo, rotulo, titulo]) =>
    el(
      'button',
      {
        type: 'button',
        'aria-pressed': String(modo === actual),
        dataset: { tip: titulo },
        onclick: () => {
          // The buttons are not rebuilt on a press, so each pressed state is set by hand. Position
          // i fits both lists because botones is mapped from MODOS.
          for (const [i, b] of botones.entries()) b.ariaPressed = String(MODOS[i]![0] === modo);
          alElegir(modo);
        },
      },
      rotulo,
    ),
  );
  return el('div', { class: 'torv-segmento', role: 'group', 'aria-label': 'Dónde va la fórmula' }, botones);
}

/**
 * The row is one stop for Tab; its arrow keys arrive through the tecla that montaCuerpo returns.
 */
const filaRapida = (inserta: (latex: string) => void): HTMLElement =>
  el(
    'div',
    { class: 'torv-ef-rapidas', role: 'group', 'aria-label': 'Plantillas rápidas' },
    unaParada(
      RAPIDAS.map(([muestra, latex, nombre]) =>
        el(
          'button',
          {
            type: 'button',
            'aria-label': `Insertar ${nombre}`,
            dataset: { tip: nombre },
            onclick: () => inserta(latex),
          },
          cara(muestra, { ancha: true }),
        ),
      ),
    ),
  );

function montaCuerpo(entrada: Entrada, estado: FormulaEditada, o: OpcionesEditor, alCambiar: (latex: string) => void) {
  const vista = el('div', { class: 'torv-ef-vista', 'aria-label': 'Vista previa', role: 'img' });
  const fuente = el('textarea', {
    class: ['torv-campo', 'is-mono'],
    rows: 2,
    spellcheck: 'false',
    oninput: () => {
      // Setting the field by program does not call the change callback, so the next line has to
      // report the text itself. Without it the preview would stay behind what is typed here.
      entrada.pon(fuente.value);
      alCambiar(fuente.value);
    },
  });
  const pinta = (): void => {
    // Only spaces and bare slots count as empty: "\placeholder{} " becomes '' and shows the hint,
    // while "\frac{\placeholder{}}{2}" still leaves "\frac{}{2}" and is drawn.
    const latex = limpia(estado.latex);
    // The class is written whole, so is-bloque and is-vacia never outlast the state that called
    // for them.
    vista.className = `torv-ef-vista${estado.display === 'block' ? ' is-bloque' : ''}${latex ? '' : ' is-vacia'}`;
    if (latex) tex(vista, latex, { display: estado.display === 'block' });
    else vista.textContent = 'La vista previa aparece aquí.';
    // what is being written there keeps its caret
    if (document.activeElement !== fuente) fuente.value = estado.latex;
  };
  // Unlike pon, inserta reports the change by itself, so no call to alCambiar follows.
  const escribe = (latex: string): void => entrada.inserta(latex);
  const paleta = creaPaleta(escribe);
  const lado = el(
    'div',
    { class: 'torv-ef-lado' },
    entrada.orden && [
      boton('fa-rotate-left', 'Deshacer', () => entrada.orden?.('undo')),
      boton('fa-rotate-right', 'Rehacer', () => entrada.orden?.('redo')),
    ],
    boton('fa-eraser', 'Borrar todo', () => {
      entrada.pon('');
      alCambiar('');
      entrada.enfoca();
    }),
  );
  const rapidas = sinFoco(filaRapida(escribe));
  const modo =
    o.permiteBloque &&
    selectorModo(estado.display, (elegido) => {
      estado.display = elegido;
      pinta();
    });
  const cuerpo = el(
    'div',
    { class: 'torv-ef' },
    o.ayuda && el('p', { class: 'torv-pista' }, o.ayuda),
    el('div', { class: 'torv-ef-escribe' }, entrada.el, sinFoco(lado)),
    rapidas,
    el('div', { class: 'torv-ef-resultado' }, vista, modo && sinFoco(modo)),
    paleta.el,
    el(
      'details',
      { class: 'torv-ef-latex' },
      el('summary', null, 'LaTeX'),
      el('label', null, el('span', { class: 'torv-oculto' }, 'LaTeX de la fórmula'), fuente),
    ),
  );
  conGlobos(cuerpo, 'debajo');
  // The palette is asked first and the quick row only if it declines; true means that one of them
  // took the key.
  return { cuerpo, pinta, tecla: (ev: KeyboardEvent) => paleta.tecla(ev) || enRejilla(ev, rapidas) };
}

/** Asks for a formula. Null when the user gives it up. */
export async function abre(o: OpcionesEditor = {}): Promise<FormulaEditada | null> {
  const estado: FormulaEditada = { latex: o.latex ?? '', display: o.display ?? 'inline' };
  const cambia = (latex: string): void => {
    estado.latex = latex;
    pinta();
  };
  // The callback looks up entrada when it runs, not when it is passed. It must not run before the
  // body is mounted, because entrada and pinta have no value until then.
  const entrada = await creaEntrada(estado.latex, () => cambia(entrada.latex()));
  const { cuerpo, pinta, tecla } = montaCuerpo(entrada, estado, o, cambia);
  pinta();
  // A fresh symbol equals nothing else, so only the accepting button can lead to a formula; any
  // other answer ends as null.
  const aceptada = Symbol('aceptada');
  // Not awaited here, since the answer comes with the closing: the focus and the key listener have
  // to be set up while the dialog is open.
  const respuesta = TORV.App!.modal({
    title: o.titulo ?? 'Fórmula',
    body: cuerpo,
    wide: true,
    cls: 'torv-ef-dialogo',
    focus: entrada.el,
    buttons: [
      { label: 'Cancelar', value: null },
      { label: o.etiqueta ?? 'Insertar', value: aceptada, primary: true },
    ],
  });
  entrada.enfoca();
  const vida = oyentes();
  const responde = (ev: KeyboardEvent): void => {
    // Keys that belong to an input method's composition are left alone, and so are those that
    // neither grid nor tabs take.
    if (ev.isComposing || !tecla(ev)) return;
    ev.preventDefault();
    ev.stopPropagation();
  };
  // Capturing on the window comes before any handler further in, so a key taken here is stopped
  // before the dialog or the field can act on it too.
  vida.en(window, 'keydown', responde, { capture: true });
  const elegida = await respuesta;
  vida.termina();
  if (elegida !== aceptada) return null;
  // the field tells of its last key a moment later
  return { latex: limpia(entrada.latex()), display: estado.display };
}
