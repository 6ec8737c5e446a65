import { conDedo, el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { rejillaDe } from '../kit/rejilla';
import type { TextRegion } from '../region';
import { insertaColumna, insertaFila, quitaColumna, quitaFila } from './estructura';
import { type Celda, celdaDe, celdaDeSeleccion, escala, ponCaretEnCelda, tablaDe } from './lugar';
import { comoPaso } from './paso';
import { eligeCeldas } from './seleccion';
import { sigueTira, tira } from './tira';

interface Boton {
  clase: string;
  titulo: string;
  icono: string;
  left: number;
  top: number;
  accion(): void;
  /** It stands beside a row, and not over a column. */
  deFila?: boolean;
  /** Where on the screen the new column or row will begin. */
  marca?: readonly [tipo: 'col' | 'fila', pos: number];
}

/** Time to cross the few pixels between a table and its buttons. */
const PAUSA = 350;

export function ocultaTablaTools(r: TextRegion): void {
  clearTimeout(relojes.get(r));
  vistas.get(r)?.deja?.();
  vistas.delete(r);
  r.ui.overlay.replaceChildren();
  r.ui.overlay.classList.remove('is-on');
}

const relojes = new WeakMap<TextRegion, ReturnType<typeof setTimeout>>();
/** What the buttons were made for: they stay while the pointer stays there. */
const vistas = new WeakMap<TextRegion, { clave: string; sitio: Sitio; deja?(): void }>();

export function ocultaTablaToolsLuego(r: TextRegion): void {
  clearTimeout(relojes.get(r));
  relojes.set(
    r,
    setTimeout(() => ocultaTablaTools(r), PAUSA),
  );
}

export const sigueEnTabla = (r: TextRegion): void => clearTimeout(relojes.get(r));

const unicas = (celdas: (Celda | undefined)[]): Celda[] => [...new Set(celdas)].filter((c): c is Celda => !!c);

interface Sitio {
  r: TextRegion;
  tabla: HTMLTableElement;
  celda: Celda;
  /** The pointer is on the right half of the cell, on its lower half. */
  derecha: boolean;
  abajo: boolean;
}

/** After a row or column went with the caret in it, the caret goes to a cell that stayed. */
function cambia(r: TextRegion, tabla: HTMLTableElement, fn: () => void): void {
  comoPaso(r, () => {
    fn();
    if (!celdaDeSeleccion(r)) ponCaretEnCelda(tabla.rows[0]?.cells[0]);
  });
  ocultaTablaTools(r);
}

const LADO = 20;

function botonesDe({ r, tabla, celda, derecha, abajo }: Sitio): Boton[] {
  const m = rejillaDe(tabla);
  const x = m.celdas[m.de(celda)];
  if (!x) return [];
  const k = escala(r);
  const B = LADO;
  const marco = r.ui.overlay.getBoundingClientRect();
  const X = (v: number): number => (v - marco.left) / k;
  const Y = (v: number): number => (v - marco.top) / k;
  const [c, t] = [celda.getBoundingClientRect(), tabla.getBoundingClientRect()];
  const [centro, medio] = [X(c.left + c.width / 2) - B / 2, Y(c.top + c.height / 2) - B / 2];
  const [encima, debajo] = [Y(t.top) - B - 4, Y(t.bottom) + 4];
  const [izquierda, detras] = [X(t.left) - B - 4, X(t.right) + 4];
  const estrecha = c.width / k < 2 * B + 4;
  const [bordeX, bordeY] = [derecha ? c.right : c.left, abajo ? c.bottom : c.top];
  const primera = !derecha && x.c === 0;
  return [
    {
      clase: 'is-sel',
      titulo: 'Elegir toda la columna',
      icono: 'fa-grip-lines-vertical',
      left: centro,
      top: estrecha ? encima - B - 2 : encima,
      accion: () => eligeCeldas(r, unicas(m.ocupa.map((fila) => m.els[fila[x.c]!]))),
    },
    {
      clase: 'is-col is-mas',
      titulo: `Añadir una columna a la ${derecha ? 'derecha' : 'izquierda'}`,
      icono: 'fa-plus',
      left: X(bordeX) - B / 2,
      top: primera ? Y(t.top) - B - 2 : Y(t.top) - B / 2,
      accion: () => cambia(r, tabla, () => insertaColumna(tabla, derecha ? x.c + x.cs - 1 : x.c, derecha ? 1 : -1)),
      marca: ['col', bordeX],
    },
    {
      clase: 'is-col',
      titulo: 'Quitar esta columna',
      icono: 'fa-minus',
      left: centro,
      top: estrecha && x.c + x.cs === m.cols ? debajo + B + 2 : debajo,
      accion: () => cambia(r, tabla, () => quitaColumna(tabla, x.c)),
    },
    {
      clase: 'is-sel',
      titulo: 'Elegir toda la fila',
      deFila: true,
      icono: 'fa-grip-lines',
      left: izquierda,
      top: medio,
      accion: () => eligeCeldas(r, unicas(m.ocupa[x.f]!.map((otra) => m.els[otra]))),
    },
    {
      clase: 'is-fila is-mas',
      titulo: `Añadir una fila ${abajo ? 'debajo' : 'encima'}`,
      icono: 'fa-plus',
      left: izquierda - B - 2,
      top: Y(bordeY) - B / 2,
      accion: () => cambia(r, tabla, () => void insertaFila(m.trs[abajo ? x.f + x.rs - 1 : x.f], abajo ? 1 : -1)),
      marca: ['fila', bordeY],
    },
    {
      clase: 'is-fila',
      titulo: 'Quitar esta fila',
      deFila: true,
      icono: 'fa-minus',
      left: detras,
      top: medio,
      accion: () => cambia(r, tabla, () => quitaFila(m.trs[x.f])),
    },
  ];
}

/** Buttons give way to the handles of the text itself, which may stand at the same edge. */
function esquiva(r: TextRegion, botones: Boton[]): Boton[] {
  const marco = r.ui.overlay.getBoundingClientRect();
  const k = escala(r);
  const asas = Array.from(r.el!.querySelectorAll(':scope > .torv-handle'), (asa) => {
    const c = asa.getBoundingClientRect();
    const [left, top] = [(c.left - marco.left) / k, (c.top - marco.top) / k];
    return { left, top, right: left + c.width / k, bottom: top + c.height / k };
  });
  const choca = ({ left, top }: Boton): boolean =>
    asas.some((a) => left < a.right && left + LADO > a.left && top < a.bottom && top + LADO > a.top);
  return botones.map((b) => {
    const paso = b.marca || !choca(b) ? 0 : LADO + 6;
    return b.deFila ? { ...b, top: b.top + paso } : { ...b, left: b.left + paso };
  });
}

function nodoDe(r: TextRegion, tabla: HTMLTableElement, b: Boton): HTMLElement {
  const nodo = el(
    'button',
    {
      type: 'button',
      class: `torv-tt-btn ${b.clase}`,
      title: b.titulo,
      tabindex: -1,
      aria: { label: b.titulo },
      style: { left: `${Math.round(b.left)}px`, top: `${Math.round(b.top)}px` },
      onmousedown: (ev) => {
        ev.preventDefault();
        ev.stopPropagation();
      },
      onclick: (ev) => {
        ev.preventDefault();
        ev.stopPropagation();
        b.accion();
        ocultaTablaTools(r);
        TORV.TablaWord?.ocultaLineas();
        if (conDedo()) muestraEnCursor(r);
      },
    },
    el('i', { class: `fa-solid ${b.icono}`, 'aria-hidden': 'true' }),
  );
  if (b.marca) TORV.TablaWord?.enlazaInsercion(nodo, tabla, ...b.marca);
  return nodo;
}

/** Under a finger what is new comes after the cell, wherever it was tapped. */
const DETRAS = { derecha: true, abajo: true };

/** With the caret in a table, a finger goes on with the same buttons. */
function muestraEnCursor(r: TextRegion): void {
  const celda = celdaDeSeleccion(r);
  const tabla = tablaDe(celda);
  if (celda && tabla) muestra({ r, tabla, celda, ...DETRAS });
}

function muestra(sitio: Sitio): void {
  const { r, tabla, celda, derecha, abajo } = sitio;
  const { left, top, width, height } = celda.getBoundingClientRect();
  const t = tabla.getBoundingClientRect();
  const dedo = conDedo();
  const clave = [left, top, width, height, t.right, t.bottom, derecha, abajo].join();
  if (vistas.get(r)?.clave === clave) return;
  const { overlay } = r.ui;
  const botones = (dedo ? botonesDe({ ...sitio, ...DETRAS }) : esquiva(r, botonesDe(sitio))).map((b) =>
    nodoDe(r, tabla, b),
  );
  overlay.replaceChildren(...(dedo ? [tira(botones)] : botones));
  TORV.TablaWord?.asas(r, tabla, celda, overlay);
  overlay.classList.add('is-on');
  vistas.get(r)?.deja?.();
  vistas.set(r, { clave, sitio, deja: dedo ? sigueTira(r, tabla, celda) : undefined });
}

/** The table changed under the buttons that are shown: they go where its cells are now. */
export function recolocaTablaTools(r: TextRegion): void {
  const sitio = vistas.get(r)?.sitio;
  if (!sitio) return;
  if (r.cuerpo.contains(sitio.celda)) muestra(sitio);
  else ocultaTablaTools(r);
}

const esPincel = (r: TextRegion): boolean => r.cuerpo.classList.contains('is-pincel');

/** The pointer passes over the text: the cell under it shows what can be done with its row and column. */
export function tablaHover(r: TextRegion, ev: PointerEvent): void {
  // who only reads has nothing in the way
  if (!r.selected) return;
  // what a press would choose or drag is for a pointer that passes on: a finger would leave it behind on the sheet
  if (ev.pointerType !== 'touch') TORV.TablaWord?.alPasar(r, ev);
  const celda = celdaDe(ev.target as Node);
  const tabla = tablaDe(celda);
  if (!celda || !tabla || !r.cuerpo.contains(tabla)) {
    ocultaTablaToolsLuego(r);
    return;
  }
  sigueEnTabla(r);
  if (esPincel(r) || r.locked) {
    ocultaTablaTools(r);
    return;
  }
  const caja = celda.getBoundingClientRect();
  const derecha = ev.clientX >= caja.left + 0.4 * caja.width;
  const abajo = ev.clientY >= caja.top + 0.4 * caja.height;
  muestra({ r, tabla, celda, derecha, abajo });
}

/** A finger has no hover: what it taps shows the same. */
export function asasDeToque(r: TextRegion, ev: PointerEvent): void {
  if (ev.pointerType === 'touch') tablaHover(r, ev);
}
