import { campoFormulaDe, focoHondo } from '../dom';
import { despliega } from './largo';
import { type Campo, contenido, nucleo, sumidero } from './nucleo';
import { paraCampo } from './valor';

interface Atajo {
  key: string;
  ifLayout?: string[];
  command: unknown;
}

/** Ends the state in which a field believes it has the focus while the page's focus is elsewhere. */
function despierta(mf: Element): void {
  try {
    despliega(mf as Campo);
    const n = nucleo(mf);
    if (!n || n.blurred) return;
    const foco = focoHondo();
    if (foco && (foco === mf || mf.contains(foco) || mf.shadowRoot?.contains(foco))) return;
    n.onBlur({ dispatchEvents: false });
    n.blurred = true;
  } catch {
    // the field stays as it was
  }
}

const abreLatex = (command: unknown): boolean =>
  Array.isArray(command) ? command[0] === 'switchMode' : command === 'switchMode';

/**
 * The bindings without the one that gives the key beside the left Shift to the LaTeX mode: on Spanish
 * keyboards that key writes "<" and ">". One limited to a keyboard layout stays.
 */
const sinAtajoBarraIntl = <A extends Atajo>(atajos?: readonly A[]): A[] =>
  (atajos ?? []).filter((a) => !(a.key === '[IntlBackslash]' && !a.ifLayout && abreLatex(a.command)));

function curaTeclaMenor(mf: Element): void {
  try {
    const campo = mf as Campo;
    const limpios = sinAtajoBarraIntl(campo.keybindings as readonly Atajo[]);
    if (limpios.length !== campo.keybindings.length) campo.keybindings = limpios as Campo['keybindings'];
  } catch {
    // the key keeps its binding
  }
}

const CURADO = Symbol('curado');

/**
 * Every `focus()` of a field wakes it first, and is tried again when the package fails on the first one. The field
 * would take the focus 60 ms later, losing what is typed until then, so its receiver of keys takes it at once.
 */
function curaFoco(prototipo: Campo): void {
  const enfoca = prototipo.focus;
  prototipo.focus = function (this: Campo): void {
    despierta(this);
    try {
      enfoca.call(this);
    } catch {
      try {
        enfoca.call(this);
      } catch {
        // nobody waits for an answer
      }
    }
    if (!this.disabled) sumidero(this)?.focus({ preventScroll: true });
  };
}

/** Whoever inserts a unit: its exponent stays with its letter. */
function curaInsercion(prototipo: Campo): void {
  const inserta = prototipo.insert;
  prototipo.insert = function (this: Campo, texto, opciones) {
    return inserta.call(this, paraCampo(texto), opciones);
  };
}

function curaCampos(): void {
  const prototipo = customElements.get('math-field')?.prototype as (Campo & { [CURADO]?: true }) | undefined;
  if (!prototipo || Object.hasOwn(prototipo, CURADO)) return;
  prototipo[CURADO] = true;
  curaFoco(prototipo);
  curaInsercion(prototipo);
}

/**
 * A press in the field but outside its formula, which the field itself does not answer. After any press it would take the
 * focus 60 ms later, also from who has gone back by then to where the focus was before, unless it has it at once. A finger
 * may only be scrolling.
 */
function pulsaCampo(ev: PointerEvent): void {
  if (ev.button !== 0) return;
  const mf = campoFormulaDe(ev.target) as Campo | null;
  if (!mf || mf.disabled || mf.readOnly) return;
  despierta(mf);
  if (ev.pointerType !== 'touch') sumidero(mf)?.focus({ preventScroll: true });
  const caja = contenido(mf)?.getBoundingClientRect();
  if (!caja?.width || !caja.height) return;
  const { clientX: x, clientY: y } = ev;
  if (x >= caja.left && x <= caja.right && y >= caja.top && y <= caja.bottom) return;
  ev.preventDefault();
  try {
    mf.focus();
    mf.position = y < caja.top || (y <= caja.bottom && x < caja.left) ? 0 : mf.lastOffset;
  } catch {
    // a field that cannot take the caret stays as it is
  }
}

function teclaMenor(ev: KeyboardEvent): void {
  const mf = ev.code === 'IntlBackslash' && campoFormulaDe(ev.target);
  if (mf) curaTeclaMenor(mf);
}

/** Repairs for every formula field of the page, also those that other modules make. */
const arreglos = { despierta, sinAtajoBarraIntl, curaTeclaMenor };

export { arreglos as BRVMF };

declare global {
  var BRVMF: typeof arreglos;
}

if (typeof document !== 'undefined') {
  globalThis.BRVMF = arreglos;
  document.addEventListener('pointerdown', pulsaCampo, true);
  document.addEventListener('keydown', teclaMenor, true);
  customElements.whenDefined('math-field').then(curaCampos, () => {});
}
