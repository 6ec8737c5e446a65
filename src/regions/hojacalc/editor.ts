import { mismosDatos, motivoDe } from '../../kits/comun';
import { conDedo, el, sentidoHistoria } from '../../kits/dom';
import { aEspanol, canonica } from '../../math/hojacalc/formulas/escribe';
import { recalcula } from '../../math/hojacalc/formulas/recalcula';
import { ref } from '../../math/hojacalc/libro/notacion';
import { porcentajeEntero } from '../../math/hojacalc/libro/porcentaje';
import { rangoTxt } from '../../math/hojacalc/libro/rangos';
import { numeroEntero, textoCelda } from '../../math/hojacalc/libro/texto';
import type { CeldaCal, Rectangulo } from '../../math/hojacalc/libro/tipos';
import { filasPintadas } from './filas';
import { celdaDe, conCeldas, conHoja, esFormula } from './puro/celdas';
import { geometria } from './puro/geometria';
import { cicloDolar } from './puro/teclas';
import type { HojaCalcRegion } from './region';
import { alaVista, colocaRelleno, dentro, mueve, siguienteRenglon, tabula } from './seleccion';
import type { DatosHojaCalc, Editor } from './tipos';

/** What somebody edits of a cell: its formula, all digits of its number, or its text. */
function textoParaEditar(celda: CeldaCal | null | undefined): string {
  if (!celda) return '';
  if (celda[3] !== undefined) return `=${aEspanol(celda[3])}`;
  return celda[0] === 'n' ? (porcentajeEntero(celda) ?? numeroEntero(celda[1] as number)) : textoCelda(celda);
}

function marcaApuntada(r: HojaCalcRegion, R: Rectangulo | null): void {
  if (r.editor) r.editor.apuntada = R;
  if (!r.ui) return;
  for (const [i, fila] of filasPintadas(r.ui)) {
    for (const nodo of fila.children) {
      const c = (nodo as HTMLElement).dataset.c;
      nodo.classList.toggle('apuntada', !!R && c !== undefined && dentro(R, i, Number(c)));
    }
  }
}

/** Shows in the formula bar what is being typed, and makes room for it. */
function eco(r: HojaCalcRegion): void {
  const { editor, ui } = r;
  if (!editor || !ui) return;
  const { campo, r: fila, c } = editor;
  const geo = geometria(r.hoja());
  ui.fx.textContent = campo.value;
  const ancho = geo.ancho(c);
  campo.style.width = `${ancho}px`;
  const cabe = ui.lienzo.offsetWidth - geo.x(c);
  if (campo.scrollWidth > ancho) campo.style.width = `${Math.max(ancho, Math.min(campo.scrollWidth + 6, cabe))}px`;
  campo.style.height = `${geo.alto(fila)}px`;
}

/** Puts the field over its cell again. */
export function colocaEditor(r: HojaCalcRegion): void {
  const { editor } = r;
  if (!editor) return;
  const geo = geometria(r.hoja());
  const { style } = editor.campo;
  style.left = `${geo.x(editor.c)}px`;
  style.top = `${geo.y(editor.r)}px`;
  eco(r);
  if (editor.apuntada) marcaApuntada(r, editor.apuntada);
}

/**
 * Opens the field on the active cell. Without a text of its own it shows what the cell holds, all chosen. `ofrecida`:
 * the text is the program's, and takes the place of what the cell holds once somebody confirms it.
 */
export function editaCelda(r: HojaCalcRegion, inicial: string | null, ofrecida = false): void {
  if (!r.ui || !r.editable()) return;
  const { ar, ac } = r.sel;
  const { rejilla } = r.ui;
  if (r.hoja().titulos && ar === 0) rejilla.scrollTop = 0;
  alaVista(r, ar, ac);
  r.pintaFilas();
  const campo = el('input', {
    type: 'text',
    class: 'torv-hc-editor',
    'aria-label': `Contenido de ${ref(ac, ar)}`,
    spellcheck: 'false',
    autocomplete: 'off',
    enterkeyhint: 'next',
    value: inicial ?? textoParaEditar(r.hoja().celdas[ar]?.[ac]),
    onkeydown: (ev) => teclaEditor(r, ev),
    oninput() {
      if (r.editor) Object.assign(r.editor, { punto: null, ofrecida: false });
      marcaApuntada(r, null);
      eco(r);
      // Not a step yet, and still something that is saved.
      r.doc.emit('change', { ev: 'hojacalc-escribe', payload: r.id });
    },
    onblur() {
      if (r.editor?.campo === campo) r.terminaEdicion(true);
    },
  });
  const vacia = !r.hoja().celdas[ar]?.[ac];
  const estrenada = inicial !== null;
  r.editor = { campo, r: ar, c: ac, punto: null, apuntada: null, estrenada, ofrecida: ofrecida && !vacia };
  r.ui.lienzo.append(campo);
  colocaRelleno(r);
  colocaEditor(r);
  campo.focus({ preventScroll: true });
  if (inicial === null) campo.select();
  else campo.setSelectionRange(campo.value.length, campo.value.length);
}

function teclaEditor(r: HojaCalcRegion, ev: KeyboardEvent): void {
  const campo = ev.currentTarget as HTMLInputElement;
  if (ev.isComposing) return;
  const ctrl = ev.ctrlKey || ev.metaKey;
  const sale = (guarda: boolean): void => {
    if (r.editor) r.editor.ofrecida = false;
    r.terminaEdicion(guarda);
    r.ui?.rejilla.focus({ preventScroll: true });
  };
  if (ctrl && !ev.altKey && /^[sp]$/i.test(ev.key)) {
    sale(true);
    return;
  }
  if (sentidoHistoria(ev) === 'undo' && r.declina()) {
    ev.preventDefault();
    ev.stopPropagation();
    return;
  }
  if (sentidoHistoria(ev) === 'undo' && r.editor?.estrenada) {
    const formula = /^\s*=/.test(campo.value);
    // What was typed goes at once, and comes back whole; a formula is taken back piece by piece.
    if (formula && campo.value.length > 1) return;
    ev.preventDefault();
    ev.stopPropagation();
    sale(!formula);
    if (!formula) r.doc.history.undo();
    return;
  }
  // Its own history, while there is something in it to take back.
  if (ctrl && /^[zyr]$/i.test(ev.key)) return;
  ev.stopPropagation();
  if (ev.key === 'Escape') {
    const guardado = r.editor?.guardado;
    if (guardado !== undefined) campo.value = guardado;
    sale(guardado !== undefined);
  } else if (ev.key === 'Enter' || ev.key === 'Tab') {
    ev.preventDefault();
    // the keyboard of a phone would go with the field, and each cell take two taps
    const sigue = ev.key === 'Enter' && conDedo() && !r.editor?.estrenada;
    sale(true);
    if (ev.key === 'Tab') tabula(r, ev.shiftKey ? -1 : 1);
    else if (ev.shiftKey) mueve(r, -1, 0);
    else siguienteRenglon(r);
    if (sigue) r.editaCelda(null);
  } else if (ev.key === 'F4' && /^\s*=/.test(campo.value)) {
    ev.preventDefault();
    const nuevo = cicloDolar(campo.value, campo.selectionStart ?? campo.value.length);
    if (!nuevo) return;
    campo.value = nuevo.txt;
    campo.setSelectionRange(nuevo.pos, nuevo.pos);
    if (r.editor) Object.assign(r.editor, { punto: null, ofrecida: false });
    eco(r);
  }
}

/** Whether a press on a cell now writes its reference into the formula. */
export function puedeApuntar({ editor }: HojaCalcRegion): boolean {
  if (!editor || !/^\s*=/.test(editor.campo.value)) return false;
  const { selectionStart, selectionEnd, value } = editor.campo;
  if (editor.punto && selectionStart === editor.punto.fin && selectionEnd === editor.punto.fin) return true;
  return selectionStart === selectionEnd && /[=(+\-*/^,;:<>&]\s*$/.test(value.slice(0, selectionStart ?? value.length));
}

/** Writes the reference of some cells into the formula, or rewrites the one that was pointed at last. */
export function apunta(r: HojaCalcRegion, r0: number, c0: number, r1: number, c1: number): void {
  const { editor } = r;
  if (!editor) return;
  const R = { r0: Math.min(r0, r1), r1: Math.max(r0, r1), c0: Math.min(c0, c1), c1: Math.max(c0, c1) };
  const { campo, punto } = editor;
  const [a, b] = [campo.selectionStart ?? campo.value.length, campo.selectionEnd ?? campo.value.length];
  const [ini, fin] = punto && punto.fin === a ? [punto.ini, punto.fin] : [a, b];
  const texto = rangoTxt(R);
  campo.setRangeText(texto, ini, fin, 'end');
  editor.punto = { ini, fin: ini + texto.length };
  editor.ofrecida = false;
  marcaApuntada(r, R);
  eco(r);
}

const igual = (a: CeldaCal | null, b: CeldaCal | null | undefined): boolean => mismosDatos(a, b ?? null);

/** Keys whose sign no formula of a cell knows: what it calls them, and where the caret stays. */
const EN_FORMULA: Readonly<Record<string, { texto: string; cursor: number }>> = {
  '\\pi': { texto: 'PI()', cursor: 4 },
  '\\mathrm{e}': { texto: 'EXP(1)', cursor: 6 },
  '\\Gamma': { texto: 'GAMMA()', cursor: 6 },
  '\\ne': { texto: '<>', cursor: 2 },
};

/** What a key writes in a cell when it is not what other fields take; π begins a formula where nothing stands yet. */
export function enCelda(campo: Element, latex: string): { texto: string; cursor: number } | null {
  const antes = campo instanceof HTMLInputElement ? campo.value.slice(0, campo.selectionStart ?? 0).trim() : '';
  if (antes.startsWith('=')) return EN_FORMULA[latex] ?? null;
  if (latex !== '\\pi') return null;
  return antes ? { texto: 'π', cursor: 1 } : { texto: '=PI()', cursor: 5 };
}

/** Takes the field away, and what is in it into the cell. */
export function terminaEdicion(r: HojaCalcRegion, guarda: boolean): void {
  const { editor } = r;
  if (!editor) return;
  marcaApuntada(r, null);
  r.editor = null;
  const texto = editor.campo.value;
  editor.campo.remove();
  colocaRelleno(r);
  if (guarda && !editor.ofrecida) guardaTexto(r, editor, texto);
  r.pintaCaja();
}

function guardaTexto(r: HojaCalcRegion, { r: fila, c }: Editor, texto: string): void {
  const sitio = ref(c, fila);
  if (esFormula(texto)) {
    try {
      canonica(texto);
    } catch (error) {
      r.avisa(`La fórmula de ${sitio} no se entiende: ${motivoDe(error)}`, 'warn', 6000);
    }
  }
  const vieja = r.hoja().celdas[fila]?.[c];
  // What was only looked at stays as it is, with the look and the kind that its file gave it.
  if (texto === textoParaEditar(vieja) && vieja?.[3] === undefined) return;
  const nueva = celdaDe(texto);
  if (/\d[.,]\d/.test(texto)) r.tecleadas = [...r.tecleadas.slice(-199), { hoja: r.hoja().nombre, r: fila, c, texto }];
  if (!igual(nueva, vieja)) r.ponCeldas(fila, c, [[nueva]], `Escribir en ${sitio}`);
}

/** The record with what stands in the open field, for whoever saves. Half a formula is left out. */
export function conLoEscrito(r: HojaCalcRegion, datos: DatosHojaCalc): DatosHojaCalc {
  const { editor } = r;
  if (!editor || editor.ofrecida || !datos.libro) return datos;
  const texto = editor.campo.value;
  const hoja = r.hoja();
  if (texto === textoParaEditar(hoja.celdas[editor.r]?.[editor.c])) return datos;
  const celda = celdaDe(texto);
  if (esFormula(texto)) {
    try {
      canonica(texto);
    } catch {
      return datos;
    }
  }
  const escrita = conCeldas(hoja, editor.r, editor.c, [[celda]]);
  return { ...datos, libro: recalcula(conHoja(datos.libro, datos.activa, escrita)) };
}
