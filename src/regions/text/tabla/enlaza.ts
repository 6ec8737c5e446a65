import { type Oyentes, porFotograma } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { rangoActual } from '../kit/seleccion';
import type { TextRegion } from '../region';
import { asasDeToque, ocultaTablaTools, ocultaTablaToolsLuego, sigueEnTabla, tablaHover } from './asas';
import { subeOBaja } from './flechas';
import { entraCelda, saleCelda } from './formulas';
import { type Celda, celdaDe, marcadas, tablaDe } from './lugar';
import { vaciaCeldas } from './pega';
import { alternaCelda, celdasDeArrastre, eligeHasta, marcaCeldas, saltaCelda } from './seleccion';

const enModo = (r: TextRegion, modo: string): boolean => r.cuerpo.classList.contains(modo);

const celdaBajo = (r: TextRegion, ev: Event): Celda | null => {
  const celda = celdaDe(ev.target as Node);
  return celda && r.cuerpo.contains(celda) && tablaDe(celda) ? celda : null;
};

/** A click chooses one cell more, a rectangle, or none. */
function alClic(r: TextRegion, ev: MouseEvent): void {
  const celda = celdaBajo(r, ev);
  if (!celda) return;
  if (ev.ctrlKey || ev.metaKey) {
    if (enModo(r, 'is-pincel')) return;
    alternaCelda(r, celda);
    ev.preventDefault();
  } else if (ev.shiftKey) {
    if (!enModo(r, 'is-elige-raya') && eligeHasta(r, celda)) ev.preventDefault();
  } else if (getSelection()?.isCollapsed !== false) {
    marcaCeldas(r, []);
    r._anclaCelda = celda;
  }
}

/** The handles stay while the pointer is on the text or on its way to them. */
function enlazaPuntero(r: TextRegion, vida: Oyentes): void {
  const { cuerpo } = r;
  const { overlay } = r.ui;
  const pasa = porFotograma((ev: PointerEvent) => tablaHover(r, ev));
  const sale = (ev: PointerEvent): void => {
    // a finger leaves when it is lifted, and what it tapped stays
    if (ev.pointerType === 'touch') return;
    pasa.cancela();
    const hacia = ev.relatedTarget as Node | null;
    if (hacia && (cuerpo.contains(hacia) || overlay.contains(hacia))) return;
    ocultaTablaToolsLuego(r);
    TORV.TablaWord?.alPasar(r);
  };
  vida.en(cuerpo, 'pointermove', (ev) => ev.pointerType !== 'touch' && pasa(ev));
  vida.en(cuerpo, 'pointerleave', sale);
  vida.en(overlay, 'pointerleave', sale);
  vida.en(overlay, 'pointerenter', () => sigueEnTabla(r));
  vida.en(cuerpo, 'pointerdown', (ev) => {
    if (!enModo(r, 'is-pincel')) TORV.TablaWord?.alBajar(r, ev);
  });
  vida.en(cuerpo, 'pointerup', (ev) => {
    // the browser's choice is final one turn later
    setTimeout(() => celdasDeArrastre(r));
    asasDeToque(r, ev);
  });
}

/** Out of a table that stands at the edge of the text there is no line to go to: it gets one. */
function abreLinea(r: TextRegion, celda: Celda, key: string): boolean {
  const tabla = tablaDe(celda);
  const tr = celda.parentElement as HTMLTableRowElement;
  const fila = tabla ? Array.from(tabla.rows).indexOf(tr) : -1;
  if (!tabla || tabla.parentElement !== r.cuerpo || r.locked) return false;
  const arriba = key === 'ArrowUp' && fila === 0 && !tabla.previousElementSibling;
  const abajo = key === 'ArrowDown' && fila === tabla.rows.length - 1 && !tabla.nextElementSibling;
  if (!arriba && !abajo) return false;
  const p = document.createElement('p');
  p.append(document.createElement('br'));
  if (arriba) tabla.before(p);
  else tabla.after(p);
  getSelection()?.collapse(p, 0);
  r.onInput();
  return true;
}

/** Keys that belong to the cell with the caret, or to the chosen ones; true when the key was taken. */
export function teclaEnTabla(r: TextRegion, ev: KeyboardEvent): boolean {
  // who types fast is in the next cell before the browser tells of this one
  miraCelda(r);
  const nodo = rangoActual(r.cuerpo)?.startContainer ?? null;
  const celda = celdaDe(nodo);
  if (!celda || !r.cuerpo.contains(celda)) return false;
  const elegidas = marcadas(r);
  if (elegidas.length > 0 && /^(?:Delete|Backspace)$/.test(ev.key)) {
    vaciaCeldas(r, elegidas);
    return true;
  }
  // whoever goes on writing or moves away has done with them
  if (elegidas.length > 0 && !/^(?:Shift|Control|Alt|Meta|ContextMenu)$/.test(ev.key)) marcaCeldas(r, []);
  if (abreLinea(r, celda, ev.key)) return true;
  if (subeOBaja(r, celda, ev)) {
    miraCelda(r);
    return true;
  }
  const item = nodo instanceof Element ? nodo.closest('li') : nodo?.parentElement?.closest('li');
  if (ev.key !== 'Tab' || (item && celda.contains(item))) return false;
  ocultaTablaTools(r);
  saltaCelda(r, celda, ev.shiftKey);
  miraCelda(r);
  return true;
}

/** The caret went from one cell to another, or out of the table. */
export function cambiaDeCelda(r: TextRegion, nueva: Celda | null): void {
  const antes = r._celdaCursor;
  if (antes === nueva) return;
  r._celdaCursor = nueva;
  if (antes && r.cuerpo.contains(antes)) {
    if (saleCelda(antes)) r.onInput();
    r.alDia();
  }
  entraCelda(nueva);
  // a formula is wider than its value, and may move the columns
  if (antes?.dataset.f !== undefined || nueva?.dataset.f !== undefined) TORV.TablaWord?.tras(r);
}

/** Tells the cells of a text where its caret is. */
export function miraCelda(r: TextRegion): void {
  if (!r.cuerpo || r._ime || document.activeElement !== r.cuerpo) return;
  const celda = celdaDe(rangoActual(r.cuerpo)?.startContainer ?? null);
  cambiaDeCelda(r, celda && r.cuerpo.contains(celda) ? celda : null);
}

let siguiendo = false;

/** Follows the caret through the cells of whatever text has it. */
export function sigueCeldas(enfocada: () => TextRegion | null): void {
  if (siguiendo) return;
  siguiendo = true;
  document.addEventListener('selectionchange', () => {
    const r = enfocada();
    if (r) miraCelda(r);
  });
}

export function enlazaTablas(r: TextRegion, vida: Oyentes): void {
  enlazaPuntero(r, vida);
  vida.en(r.cuerpo, 'click', (ev) => alClic(r, ev));
}
