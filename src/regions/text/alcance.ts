import type { Alcance } from '../../core/ajenos';
import { TORV } from '../../torv';
import { cursorAlFinal } from './cursor';
import { bloquesSel, elige, palabraEn, rangoActual } from './kit/seleccion';
import type { TextRegion } from './region';
import { esVacia, marcadas, ponCaretEnCelda } from './tabla/lugar';

const conFoco = ({ cuerpo }: TextRegion): boolean => cuerpo.contains(document.activeElement);
const enfoca = ({ cuerpo }: TextRegion): void => cuerpo.focus({ preventScroll: true });

/** What was chosen last, while it still lies in the text. */
const guardado = ({ cuerpo, _rango }: TextRegion): Range | null =>
  _rango && cuerpo.contains(_rango.startContainer) ? _rango : null;

export function guardaRango(r: TextRegion): void {
  r._rango = rangoActual(r.cuerpo)?.cloneRange() ?? r._rango;
}

/** Whoever has looked at an atom goes on writing after it. */
export function recuerdaTras(r: TextRegion, atomo: Element): void {
  r._rango = document.createRange();
  r._rango.setStartAfter(atomo);
}

export function restaura(r: TextRegion): void {
  if (conFoco(r) && rangoActual(r.cuerpo)) return;
  restauraGuardado(r);
}

export function restauraGuardado(r: TextRegion): void {
  // Taking the focus may choose something else; what was remembered must not follow.
  const antes = guardado(r)?.cloneRange();
  if (!conFoco(r)) enfoca(r);
  if (antes) elige(antes);
  else if (!rangoActual(r.cuerpo)) cursorAlFinal(r.cuerpo);
}

/** Picked as a block, with no caret: the focus is on the sheet. */
function comoBloque(r: TextRegion): boolean {
  const foco = document.activeElement;
  const lienzo = TORV.Sheet?.instancia?.els.canvas;
  return r.selected && !conFoco(r) && (!foco || foco === document.body || foco === lienzo || foco === r.el);
}

/** Chooses the text that a format is meant for, and tells which it is. */
export function alcanceFormato(r: TextRegion): Alcance {
  const entero = comoBloque(r);
  if (entero) {
    enfoca(r);
    const todo = document.createRange();
    todo.selectNodeContents(r.cuerpo);
    elige(todo);
    return 'todo';
  }
  restaura(r);
  const rango = rangoActual(r.cuerpo);
  if (!rango) return 'cursor';
  if (!rango.collapsed) return 'eleccion';
  const palabra = palabraEn(rango);
  if (!palabra) return 'cursor';
  elige(palabra);
  return 'palabra';
}

const EN_LINEA = new Set(['bold', 'italic', 'underline', 'strikeThrough', 'superscript', 'subscript']);
const ALINEA: Record<string, string> = {
  justifyLeft: 'left',
  justifyCenter: 'center',
  justifyRight: 'right',
  justifyFull: 'justify',
};

export function ordena(orden: string, valor?: string): void {
  try {
    document.execCommand('styleWithCSS', false, 'false');
    document.execCommand(orden, false, valor);
  } catch {
    // a browser without that command leaves the text as it is
  }
}

/** A command of the browser's editor on the text. */
export function cmd(r: TextRegion, orden: string, valor?: string): void {
  if (orden === 'indent' || orden === 'outdent') {
    sangra(r, orden === 'indent' ? 1 : -1);
    return;
  }
  if (ALINEA[orden]) {
    r.aplicaBloque('text-align', ALINEA[orden]);
    return;
  }
  if (EN_LINEA.has(orden)) {
    const quita = tienenTodas(r, orden);
    enAlcance(r, () => (quita === null || document.queryCommandState(orden) === quita) && ordena(orden, valor));
  } else {
    restaura(r);
    ordena(orden, valor);
  }
  guardaRango(r);
  r.onInput();
}

/** The words of each chosen cell are chosen in turn. */
function enCadaCelda(r: TextRegion, celdas: readonly HTMLTableCellElement[], fn: () => void): void {
  enfoca(r);
  for (const celda of celdas) {
    const dentro = document.createRange();
    dentro.selectNodeContents(celda);
    elige(dentro);
    fn();
  }
  ponCaretEnCelda(celdas[0]);
}

const conPalabras = (r: TextRegion): HTMLTableCellElement[] => marcadas(r).filter((celda) => !esVacia(celda));

/** Whether all chosen cells have a format already: then it goes from all of them. Null without chosen cells. */
function tienenTodas(r: TextRegion, orden: string): boolean | null {
  const celdas = conPalabras(r);
  if (celdas.length === 0) return null;
  let todas = true;
  enCadaCelda(r, celdas, () => {
    todas &&= document.queryCommandState(orden);
  });
  return todas;
}

/**
 * Runs a format on the text that it is meant for: that of the chosen cells, when there are any. A word that was only pointed
 * at is not left chosen.
 */
export function enAlcance(r: TextRegion, fn: (alcance: Alcance) => void): void {
  if (marcadas(r).length > 0) {
    enCadaCelda(r, conPalabras(r), () => fn('eleccion'));
    return;
  }
  const n = conFoco(r) ? r.offsetCaret() : null;
  const alcance = alcanceFormato(r);
  fn(alcance);
  if (alcance === 'palabra') r.ponCaretEn(n);
}

const PASO = 36;
const MAX_SANGRIA = 360;

/** Moves the chosen paragraphs in or out; a list item goes one level deeper or back. */
function sangra(r: TextRegion, sentido: 1 | -1): void {
  restaura(r);
  const bloques = bloquesSel(r.cuerpo);
  if (bloques.some((b) => b.closest('li'))) {
    r.anidaLista(sentido);
    return;
  }
  for (const b of bloques) {
    const antes = Number.parseFloat(b.style.marginLeft) || 0;
    const margen = Math.min(MAX_SANGRIA, Math.max(0, antes + PASO * sentido));
    b.style.marginLeft = margen ? `${margen}px` : '';
    if (!b.getAttribute('style')) b.removeAttribute('style');
  }
  guardaRango(r);
  r.onInput();
}
