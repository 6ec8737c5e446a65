import { lugarEn, type Oyentes } from '../../kits/dom';
import { abreviatura } from './abreviaturas';
import { ocultaBarra } from './barra';
import { normaliza } from './ciclo';
import { cursorDentroDeBloque, saleDeAtomo } from './cursor';
import { hastaElFin, trasLaCasilla } from './eleccion';
import { editaFormula, intentaFormulaEscrita } from './formulas';
import { ATOMO, atomoDe, conEstilo } from './kit/atomos';
import { conservaEleccion, rangoActual } from './kit/seleccion';
import { desenvuelve } from './limpia';
import { alArrastrar } from './pega';
import type { TextRegion } from './region';
import { enlazaTablas } from './tabla';
import { ajustaTabs } from './tabs';
import { alternaTarea, preparaTareas } from './tareas';
import { onKey, teclaDeElegido } from './teclas';

/** Joined paragraphs keep the look of the first: the browser would write that of the second on its words. */
function vigilaUniones(cuerpo: HTMLElement, vida: Oyentes): void {
  let antes = new Map<HTMLElement, string>();
  vida.en(cuerpo, 'beforeinput', ({ inputType }) => {
    antes = new Map(inputType.startsWith('delete') ? conEstilo(cuerpo).map((s) => [s, s.style.cssText]) : []);
  });
  vida.en(cuerpo, 'input', (ev) => {
    if (!(ev as InputEvent).inputType?.startsWith('delete')) return;
    for (const atomo of cuerpo.querySelectorAll(`:is(${ATOMO})[style]`)) atomo.removeAttribute('style');
    const estilos = new Set([...antes.values()].flatMap((css) => css.split('; ')));
    for (const s of conEstilo(cuerpo)) {
      if (antes.get(s) === s.style.cssText) continue;
      const queda = s.style.cssText.split('; ').filter((d) => estilos.has(d));
      if (queda.length > 0) s.style.cssText = queda.join('; ');
      else s.removeAttribute('style');
      if (s.localName === 'span' && s.attributes.length === 0) conservaEleccion(cuerpo, () => desenvuelve(s));
    }
  });
}

function alEscribir(r: TextRegion, ev: InputEvent): void {
  const { cuerpo } = r;
  // Nothing is touched while an accent is being composed, or on a phone a word: what it has so far counts all the same.
  if (r._ime) {
    r.onInput();
    return;
  }
  normaliza(cuerpo);
  const escrito = !ev.inputType || /^insert(?:Text|CompositionText)$/.test(ev.inputType);
  if (escrito && (intentaFormulaEscrita(r) || abreviatura(r, ev.data))) return;
  if (ev.inputType === 'insertParagraph') {
    preparaTareas(cuerpo);
    cursorDentroDeBloque(cuerpo);
  }
  ajustaTabs(r);
  r.onInput();
}

/** The formula on which a press began, and how far from its left. */
interface Pulsado {
  atomo: HTMLElement;
  x: number;
}

function pulsadoEn({ target, clientX }: MouseEvent, cuerpo: HTMLElement): Pulsado | null {
  const atomo = atomoDe(target as Element, cuerpo);
  return atomo && { atomo, x: clientX - atomo.getBoundingClientRect().left };
}

/** `desde`: the sheet may have rolled under the finger, to show where one writes. */
function alPulsar(r: TextRegion, ev: MouseEvent, desde: Pulsado | null): void {
  const blanco = ev.target as Element;
  const { atomo, x } = pulsadoEn(ev, r.cuerpo) ?? desde ?? {};
  // a finger on a formula leaves the caret where it was, also outside of the text
  if (atomo?.isConnected && getSelection()?.isCollapsed) {
    saleDeAtomo(atomo, atomo.getBoundingClientRect().left + x!);
    r.guardaRango();
  }
  const enlace = blanco.closest('a');
  const tarea = blanco.closest<HTMLElement>('span.torv-chk');
  // nothing in a text takes the sheet's place
  if (enlace) ev.preventDefault();
  if (enlace && (ev.ctrlKey || ev.metaKey)) r.abreEnlace(enlace);
  else if (tarea) {
    ev.preventDefault();
    alternaTarea(tarea);
    r.onInput();
  }
}

function alDobleClic(r: TextRegion, ev: MouseEvent): void {
  const atomo = (ev.target as Element).closest<HTMLElement>('span.torv-tex, span.torv-vivo');
  if (!atomo) return;
  ev.preventDefault();
  ev.stopPropagation();
  if (atomo.classList.contains('torv-tex')) void editaFormula(r, atomo);
  else r.editaVivo(atomo);
}

function enlazaPortapapeles(r: TextRegion, vida: Oyentes): void {
  const { cuerpo } = r;
  vida.en(cuerpo, 'paste', (ev) => {
    const datos = ev.clipboardData;
    if (!datos) return;
    ev.preventDefault();
    ev.stopPropagation();
    r.pegaDatos(datos.getData('text/html'), datos.getData('text/plain'));
  });
  vida.en(cuerpo, 'copy', (ev) => r.onCopy(ev, false));
  vida.en(cuerpo, 'cut', (ev) => r.onCopy(ev, true));
}

/** What is dragged inside the text moves. What comes from elsewhere is cleaned as if it were pasted. */
function enlazaArrastre(r: TextRegion, vida: Oyentes): void {
  const { cuerpo } = r;
  let propio = false;
  let conAtomos = false;
  vida.en(cuerpo, 'dragstart', (ev) => {
    propio = true;
    conAtomos = alArrastrar(r, ev);
  });
  vida.en(cuerpo, 'dragend', () => {
    propio = false;
  });
  vida.en(cuerpo, 'drop', (ev) => {
    if (propio && !conAtomos) {
      setTimeout(() => r.prepara());
      return;
    }
    const datos = ev.dataTransfer;
    if (!datos || datos.files.length > 0) return;
    ev.preventDefault();
    ev.stopPropagation();
    const lugar = lugarEn(ev.clientX, ev.clientY);
    // it stays at its words while others go
    const sitio = document.createRange();
    if (lugar && cuerpo.contains(lugar.nodo)) sitio.setStart(lugar.nodo, lugar.n);
    if (propio) {
      if (rangoActual(cuerpo)?.isPointInRange(sitio.startContainer, sitio.startOffset) !== false) return;
      if (!ev.ctrlKey) document.execCommand('delete');
    }
    r.guardaRango();
    cuerpo.focus({ preventScroll: true });
    if (cuerpo.contains(sitio.startContainer)) getSelection()?.collapse(sitio.startContainer, sitio.startOffset);
    r.pegaDatos(datos.getData('text/html'), datos.getData('text/plain'));
  });
}

function enlazaTeclado(r: TextRegion, vida: Oyentes): void {
  const { cuerpo } = r;
  vida.en(cuerpo, 'keydown', (ev) => onKey(r, ev));
  vida.en(r.el!, 'keydown', (ev) => teclaDeElegido(r, ev));
  vida.en(cuerpo, 'keyup', (ev) => {
    if (!ev.shiftKey) trasLaCasilla(cuerpo);
    r.guardaRango();
    if (ev.key === 'Shift' || ev.shiftKey || ev.key.startsWith('Arrow')) setTimeout(() => r.colocaBarra());
  });
  vida.en(cuerpo, 'beforeinput', (ev) => {
    // also from the browser's own menu: the sheet has one history
    const sentido = ev.inputType === 'historyUndo' ? 'undo' : ev.inputType === 'historyRedo' ? 'redo' : null;
    if (!sentido) {
      r._suprime = ev.inputType.endsWith('Forward');
      return;
    }
    ev.preventDefault();
    r.doc.history[sentido]();
  });
  vida.en(cuerpo, 'compositionstart', () => {
    r._ime = true;
  });
  vida.en(cuerpo, 'compositionend', () => {
    r._ime = false;
    alEscribir(r, new InputEvent('input', { inputType: 'insertCompositionText' }));
  });
  vida.en(cuerpo, 'input', (ev) => {
    alEscribir(r, ev as InputEvent);
    // written over, the chosen words are gone
    if (rangoActual(cuerpo)?.collapsed) ocultaBarra(r);
  });
}

/** Binds the body of a text to the user, once. */
export function enlazaEditor(r: TextRegion, vida: Oyentes): void {
  const { cuerpo } = r;
  vigilaUniones(cuerpo, vida);
  enlazaTeclado(r, vida);
  enlazaPortapapeles(r, vida);
  enlazaArrastre(r, vida);
  enlazaTablas(r, vida);
  vida.en(cuerpo, 'focus', () => r.alEntrar());
  vida.en(cuerpo, 'blur', () => r.onBlur());
  let desde: Pulsado | null = null;
  vida.en(cuerpo, 'pointerdown', (ev) => {
    desde = pulsadoEn(ev, cuerpo);
  });
  vida.en(cuerpo, 'click', (ev) => alPulsar(r, ev, desde));
  vida.en(cuerpo, 'dblclick', (ev) => alDobleClic(r, ev));
  // The browser's menu knows spelling.
  vida.en(cuerpo, 'contextmenu', (ev) => ev.stopPropagation());
  vida.en(cuerpo, 'mouseup', ({ detail }) => {
    if (detail > 2) setTimeout(() => hastaElFin(cuerpo));
  });
  vida.en(cuerpo, 'pointerup', ({ clientX }) =>
    setTimeout(() => {
      cursorDentroDeBloque(cuerpo, clientX);
      trasLaCasilla(cuerpo);
      r.guardaRango();
      r.colocaBarra();
    }),
  );
  vida.en(cuerpo, 'pointerover', ({ target }) => {
    const enlace = (target as Element).closest<HTMLAnchorElement>('a[href]');
    if (enlace && !enlace.title) enlace.title = `Ctrl+clic para abrir: ${enlace.href}`;
  });
}
