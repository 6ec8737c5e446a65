import type { Oyentes } from './oyentes';

const EDITABLES = 'input, textarea, [contenteditable]:not([contenteditable="false" i])';
const SIN_TEXTO = new Set(['button', 'checkbox', 'color', 'file', 'image', 'radio', 'range', 'reset', 'submit']);

/** The focused element, followed into shadow roots. */
export function focoHondo(documento: Document = document): Element | null {
  let actual = documento.activeElement;
  while (actual?.shadowRoot?.activeElement) actual = actual.shadowRoot.activeElement;
  return actual;
}

/** Whether something inside an element has the focus. One that is only chosen has it as a whole. */
export function focoDentro(elemento: Element | null | undefined, foco = document.activeElement): boolean {
  return foco !== elemento && !!elemento?.contains(foco);
}

/** The nearest element that matches, looking also outside the shadow trees around the node. */
function cercano(nodo: EventTarget | null, selector: string): HTMLElement | null {
  let actual = nodo instanceof Node ? nodo : null;
  while (actual) {
    const elemento: Element | null = actual instanceof Element ? actual : actual.parentElement;
    const hallado = elemento?.closest<HTMLElement>(selector);
    if (hallado) return hallado;
    const raiz = actual.getRootNode();
    actual = raiz instanceof ShadowRoot ? raiz.host : null;
  }
  return null;
}

/** The formula field that a node belongs to. */
export const campoFormulaDe = (nodo: EventTarget | null): HTMLElement | null => cercano(nodo, 'math-field');

/** The editable field that a node belongs to: formula field, input, text area or editable text. */
export const campoDe = (nodo: EventTarget | null): HTMLElement | null =>
  // A formula field edits through an editable element of its own, which is not what callers mean.
  campoFormulaDe(nodo) ?? cercano(nodo, EDITABLES);

/** As `campoDe`, without the inputs where nobody types: sliders, boxes, buttons. */
export function campoDeTexto(nodo: EventTarget | null): HTMLElement | null {
  const campo = campoDe(nodo);
  return campo instanceof HTMLInputElement && SIN_TEXTO.has(campo.type) ? null : campo;
}

/** A mouse press on the element leaves the focus where it was, except on a field inside it. */
export function sinFoco<E extends HTMLElement>(elemento: E): E {
  elemento.addEventListener('mousedown', (ev) => {
    // A drop-down opens with the press itself.
    if (!campoDe(ev.target) && !cercano(ev.target, 'select')) ev.preventDefault();
  });
  return elemento;
}

/** What is chosen in a text, or its caret: a field that takes the focus makes the browser forget it. The answer gives it back. */
export function recuerdaEleccion(): () => void {
  const eleccion = getSelection();
  const rango = eleccion?.rangeCount ? eleccion.getRangeAt(0).cloneRange() : null;
  return () => {
    if (!rango?.startContainer.isConnected) return;
    eleccion?.removeAllRanges();
    eleccion?.addRange(rango);
  };
}

/**
 * Called before a small window opens. The answer, called before it goes, gives the focus and what was chosen back to where
 * they were: removed with the focus in it, the window would send it to the page.
 */
export function recuerdaFoco(): (ventana: HTMLElement) => void {
  const foco = focoHondo();
  // what a text has chosen while the keys go elsewhere would take them
  const elige = foco?.contains(getSelection()?.anchorNode ?? null) ? recuerdaEleccion() : null;
  return (ventana) => {
    const actual = document.activeElement;
    if (!ventana.contains(actual)) return;
    if (foco instanceof HTMLElement && foco.isConnected && foco !== document.body) foco.focus({ preventScroll: true });
    else (actual as HTMLElement).blur();
    elige?.();
  };
}

/** Whether a key takes away what is chosen: a part of what a field holds, or something on the sheet. */
function quitaLoElegido({ key, target }: KeyboardEvent): boolean {
  const borra = key === 'Delete' || key === 'Backspace';
  // in a text these write in place of the words
  if (!borra && key !== 'Enter' && key !== 'Tab') return false;
  const campo = campoDeTexto(target);
  if (!campo) return borra;
  if (campo instanceof HTMLInputElement || campo instanceof HTMLTextAreaElement)
    return borra && campo.selectionStart !== campo.selectionEnd;
  if ('selectionIsCollapsed' in campo) return borra && !campo.selectionIsCollapsed;
  return getSelection()?.isCollapsed === false;
}

const SOLAS = new Set(['Shift', 'Control', 'Alt', 'AltGraph', 'Meta', 'CapsLock']);

/**
 * A small window that was opened with the mouse leaves the focus where it was, and what is chosen there is what it was
 * opened for: a first key that takes it away closes the window and does no more. Whoever types on is not held up.
 */
export function cierraConTeclas(vida: Oyentes, fuera: (n: Node) => boolean, cierra: () => void): void {
  let primera = true;
  vida.en(
    document,
    'keydown',
    (ev) => {
      if (!primera || SOLAS.has(ev.key) || !fuera(ev.target as Node)) return;
      primera = false;
      if (ev.isComposing || !quitaLoElegido(ev)) return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      cierra();
    },
    { capture: true },
  );
}

/** By how many windows each element is held back: they may close in any order. */
const apartados = new WeakMap<HTMLElement, number>();

/** What lies under a window of the page takes no focus and is not read out. The answer gives it back. */
export function aparta(debajo: readonly HTMLElement[]): () => void {
  const cuentas = (n: HTMLElement): number => apartados.get(n) ?? 0;
  const suyos = debajo.filter((n) => !n.inert || cuentas(n) > 0);
  const suma = (cuanto: 1 | -1): void => {
    for (const n of suyos) {
      apartados.set(n, cuentas(n) + cuanto);
      n.inert = cuentas(n) > 0;
    }
  };
  suma(1);
  return () => suma(-1);
}

/** What the Tab key may stop at. */
export const ENFOCABLES =
  'a[href], button:enabled, input:enabled, select:enabled, textarea:enabled, summary, math-field, [tabindex], [contenteditable="true"]';

/** Tab goes round inside a window of the page instead of out to what lies under it. */
export function daLaVuelta(ev: KeyboardEvent, ventana: HTMLElement): void {
  const paradas = [...ventana.querySelectorAll<HTMLElement>(ENFOCABLES)].filter(
    (n) => n.tabIndex >= 0 && n.offsetParent !== null,
  );
  const [primera, ultima] = [paradas[0], paradas.at(-1)];
  const actual = document.activeElement;
  const sale = ev.shiftKey ? actual === primera || actual === ventana : actual === ultima;
  if (!sale || !primera) return;
  ev.preventDefault();
  (ev.shiftKey ? ultima : primera)?.focus();
}

const FLECHAS: Record<string, readonly [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** In a gallery the arrows go from the button with the focus to the nearest one in their direction. */
export function conFlechas(ev: KeyboardEvent, galeria: HTMLElement): void {
  const sentido = FLECHAS[ev.key];
  const actual = (ev.target as Element).closest('button');
  if (!sentido || !actual) return;
  ev.preventDefault();
  ev.stopPropagation();
  const centro = (b: Element): [number, number] => {
    const { left, top, width, height } = b.getBoundingClientRect();
    return [left + width / 2, top + height / 2];
  };
  const [x, y] = centro(actual);
  const [mas] = [...galeria.querySelectorAll('button')]
    .flatMap((b) => {
      const [dx, dy] = [centro(b)[0] - x, centro(b)[1] - y];
      const [lejos, aparte] = sentido[0] ? [dx * sentido[0], Math.abs(dy)] : [dy * sentido[1], Math.abs(dx)];
      return lejos > 1 && (!sentido[0] || aparte < 2) ? [{ b, lejos: lejos + 2 * aparte }] : [];
    })
    .sort((a, b) => a.lejos - b.lejos);
  mas?.b.focus();
}
