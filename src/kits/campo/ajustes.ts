import { porFotograma } from '../dom';
import { ENTRE_FILAS } from '../tipografia';
import { desviaTexto } from './acentos';
import { ATAJOS_CAMPO, atajoDePalabra, olvidaEspacio } from './atajos';
import { anotaSinExponente, corta, olvidaExponente, quitaExponente } from './borra';
import { sacaPotencias } from './coeficiente';
import { revisaComa } from './comas';
import { saleDeOrden } from './cursor';
import { bajaMedida, olvidaFraccion } from './denominador';
import { type Campo, type Nucleo, nucleo, sumidero } from './nucleo';
import { revisaIndice } from './subindices';
import { antesDeTecla, teclea } from './teclas';
import { escapaTextos } from './textos';
import { borraHueco } from './unidades';
import { hablaEspanol } from './voz';

/** Commands that the sheet writes and the field lacks, or draws with a sign that the typesetter's fonts lack. */
const MACROS_CAMPO = {
  coloneq: { def: '\\mathrel{:=}', captureSelection: true },
  doubleprime: '\\prime\\prime',
  sen: '\\operatorname{sen}',
};

// Bindings that write go away: they name places of the keyboard, and the place of a sign changes from one to another.
const SE_QUEDA = /^(move|extend|delete|select|undo|redo|cut|copy|paste|add|next|previous|complete)/;
const orden = (comando: unknown): string => String(Array.isArray(comando) ? comando[0] : comando);

const OPCIONES = {
  mathVirtualKeyboardPolicy: 'sandboxed',
  smartFence: true,
  smartMode: false,
  smartSuperscript: false,
  removeExtraneousParentheses: false,
  popoverPolicy: 'off',
  environmentPopoverPolicy: 'off',
  maxMatrixCols: 40,
  inlineShortcuts: ATAJOS_CAMPO,
  // a letter typed after an upright unit is no part of the unit
  onInsertStyle: () => undefined,
  // see below
  onScrollIntoView: () => {},
  // what is copied is LaTeX, and no sentence with a formula in it
  onExport: ({ model }: Nucleo, _: string, rango: unknown) => model.getValue(rango, 'latex'),
};

const aplicados = new WeakSet<Nucleo>();

function aplica(mf: Campo): void {
  const n = nucleo(mf);
  if (!n || aplicados.has(n)) return;
  aplicados.add(n);
  const atajos = mf.keybindings.filter((a) => SE_QUEDA.test(orden(a.command)));
  // new settings make the field read its own formula again
  escapaTextos(mf);
  n.setOptions({
    ...OPCIONES,
    onInlineShortcut: (_: Nucleo, palabra: string) => atajoDePalabra(mf, palabra),
    keybindings: atajos,
    macros: { ...mf.macros, ...MACROS_CAMPO },
    registers: { ...mf.registers, arraystretch: ENTRE_FILAS },
  });
  mf.menuItems = [];
  n.updateToggleLayout = () => {};
  // once a frame, when the formula is drawn anyway: measured at every key it would be drawn twice
  const muestraCursor = n.scrollIntoView.bind(n);
  n.scrollIntoView = porFotograma(() => {
    if (!mf.isConnected) return;
    muestraCursor();
    // after the field has been drawn: before, the page would be laid out for what is on its way out
    mf.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  });
  desviaTexto(mf, n, teclea);
}

/** After a press that the field has heard of: the second of two chooses a word. */
export async function cuentaPulsacion(mf: Campo, ev: PointerEvent): Promise<void> {
  if (ev.button !== 0 || ev.shiftKey) return;
  const ahora = Date.now();
  const { value } = mf;
  const { eligePalabra } = await import('./doble');
  // on a slow line somebody may have typed meanwhile
  if (mf.value === value) eligePalabra(mf, ev, ahora);
}

const ajustados = new WeakSet<Campo>();

/**
 * Gives a field the sheet's way of typing. Once for each field, in the page or not: the field forgets its settings
 * whenever it is moved, and gets them again.
 */
export function ajustaCampo(mf: Campo): void {
  if (ajustados.has(mf)) return;
  ajustados.add(mf);
  aplica(mf);
  hablaEspanol(mf);
  mf.addEventListener('mount', () => aplica(mf));
  mf.addEventListener('pointerdown', (ev) => {
    olvidaEspacio(mf);
    olvidaFraccion(mf);
    // the field takes the focus some moments after a press: the first keys would go to whatever had it
    if (ev.button === 0 && !mf.disabled) sumidero(mf)?.focus({ preventScroll: true });
  });
  mf.addEventListener(
    'keydown',
    (ev) => {
      // a key may be typed by program before the field says that it is mounted
      aplica(mf);
      antesDeTecla(mf, ev);
    },
    { capture: true },
  );
  mf.addEventListener('beforeinput', ({ inputType }) => {
    borraHueco(mf, inputType);
    // «2*», a pasted 3 and «*» are no «**»
    if (inputType === 'insertFromPaste') nucleo(mf)?.flushInlineShortcutBuffer();
    if (inputType.startsWith('delete')) anotaSinExponente(mf);
  });
  mf.addEventListener('cut', (ev) => corta(mf, ev), { capture: true });
  // after the field, which chooses with the second press too
  mf.addEventListener('pointerdown', (ev) => cuentaPulsacion(mf, ev));
  mf.addEventListener('selection-change', () => saleDeOrden(mf));
  // before anybody reads what was typed
  mf.addEventListener('input', (ev) => {
    escapaTextos(mf);
    olvidaExponente(mf);
    if ((ev as InputEvent).inputType?.startsWith('delete')) revisaComa(mf);
  });
  // left with a press elsewhere; a window that goes to the back leaves nothing
  const acaba = (): void => {
    if (document.activeElement === mf) return;
    quitaExponente(mf);
    revisaIndice(mf);
    sacaPotencias(mf);
    bajaMedida(mf);
  };
  mf.addEventListener('focusout', acaba, { capture: true });
}
