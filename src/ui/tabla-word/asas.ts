/*
 * Builds the buttons that float round a table and wires what they do. Positions are measured in
 * window pixels and turned into the overlay's own units before any button is made. The list always
 * holds the handle that chooses the whole table and the one that resizes it; grips for a column
 * and a row join it only for fingers. A press runs `eligeTabla` or hands the pointer to one of the
 * drags in `arrastra`. Apart from that, buttons that insert a column or row can be tied to a
 * preview line.
 */
import { conDedo, el } from '../../kits/dom';
import { di, eligeCeldas, escala } from '../../regions/text/tabla';
import { arrastraColumna, arrastraEsquina, arrastraFila } from './arrastra';
import { linea } from './capas';
import { ocultaLineas } from './estado';
import { geometria, type Texto } from './geometria';

/** Chooses every cell of a table. */
export function eligeTabla(r: Texto, tabla: HTMLTableElement): void {
  const celdas = Array.from(tabla.rows).flatMap((tr) => Array.from(tr.cells));
  // A table without cells is left alone: no choice is changed and no message appears.
  if (celdas.length === 0) return;
  eligeCeldas(r, celdas);
  di(
    `Toda la tabla elegida (${celdas.length} celdas): los bordes, el sombreado, la alineación y el color se aplican a todas.`,
    'ok',
  );
}

/**
 * Half of this centres a grip on its line; the whole of it sets the row grip clear of the table's
 * left side.
 */
const BORDE = 28;

/**
 * `left` and `top` are in overlay units, with the zoom already divided out. A handle with
 * `alPulsar` acts on click and gets the icon; one with `alBajar` starts a drag at pointerdown.
 */
interface Asa {
  clase: string;
  titulo: string;
  rotulo: string;
  left: number;
  top: number;
  alPulsar?(): void;
  alBajar?(ev: PointerEvent): void;
}

function nodoDe({ clase, titulo, rotulo, left, top, alPulsar, alBajar }: Asa): HTMLElement {
  // Preventing the default of mousedown keeps the focus where it is, so pressing a handle doesn't
  // take it from the text being edited.
  const para = (ev: Event): void => {
    ev.preventDefault();
    ev.stopPropagation();
  };
  return el(
    'button',
    {
      type: 'button',
      class: `torv-tt-asa ${clase}`,
      title: titulo,
      tabindex: -1,
      aria: { label: rotulo },
      style: { left: `${Math.round(left)}px`, top: `${Math.round(top)}px` },
      onmousedown: para,
      onclick: (ev) => {
        para(ev);
        alPulsar?.();
      },
      onpointerdown: (ev) => {
        // Without a drag to start, or with another button than the main one, the event goes on
        // untouched.
        if (!alBajar || ev.button !== 0) return;
        para(ev);
        alBajar(ev);
      },
    },
    alPulsar && el('i', { class: 'fa-solid fa-up-down-left-right', 'aria-hidden': 'true' }),
  );
}

/** Fingers cannot press a line: they drag grips that stand outside the table, where the cell's lines end. */
function asasDeDedo(
  r: Texto,
  tabla: HTMLTableElement,
  celda: HTMLTableCellElement,
  X: (x: number) => number,
  Y: (y: number) => number,
): Asa[] {
  const g = conDedo() ? geometria(tabla) : null;
  const sitio = g?.m.celdas[g.m.de(celda)];
  if (!g || !sitio) return [];
  const { right, bottom } = celda.getBoundingClientRect();
  const t = tabla.getBoundingClientRect();
  const [j, i] = [sitio.c + sitio.cs, sitio.f + sitio.rs];
  const orilla = document.getElementById('torv-canvas')?.getBoundingClientRect().left ?? 0;
  const columna: Asa = {
    clase: 'is-borde',
    titulo: 'Cambiar el ancho de la columna (arrastra)',
    rotulo: 'Cambiar el ancho de la columna',
    left: X(right) - BORDE / 2,
    top: Y(t.bottom) + 2,
    alBajar: (ev) => arrastraColumna(r, { tabla, g, fr: { tipo: 'col', j } }, ev),
  };
  // `Math.max` stops this grip at the canvas's left edge when the table lies too close to it, or
  // beyond it.
  const fila: Asa = {
    clase: 'is-borde is-fila',
    titulo: 'Cambiar el alto de la fila (arrastra)',
    rotulo: 'Cambiar el alto de la fila',
    left: Math.max(X(t.left) - BORDE, X(orilla)),
    top: Y(bottom) - BORDE / 2,
    alBajar: (ev) => arrastraFila(r, { tabla, g, fr: { tipo: 'fila', i } }, ev),
  };
  // the last column ends where the grip of the whole table is
  return j === g.m.cols ? [fila] : [columna, fila];
}

/** Adds the handles of the whole table, and for fingers those of a cell, to the tools that float round it. */
export function asas(r: Texto, tabla: HTMLTableElement, celda: HTMLTableCellElement, overlay: HTMLElement): void {
  const marco = overlay.getBoundingClientRect();
  const k = escala(r);
  // At zoom 2, a point 100 window pixels right of the overlay's corner gets a `left` of 50.
  const X = (x: number): number => (x - marco.left) / k;
  const Y = (y: number): number => (y - marco.top) / k;
  const t = tabla.getBoundingClientRect();
  const lista: Asa[] = [
    {
      clase: 'is-todo',
      titulo: 'Elegir toda la tabla (luego: bordes, sombreado, alinear… para todas las celdas)',
      rotulo: 'Elegir toda la tabla',
      left: X(t.left) - 46,
      top: Y(t.top) - 30,
      alPulsar: () => eligeTabla(r, tabla),
    },
    {
      clase: 'is-tam',
      titulo: 'Cambiar el tamaño de toda la tabla (arrastra)',
      rotulo: 'Cambiar el tamaño de la tabla',
      left: X(t.right) - 11,
      top: Y(t.bottom) + 2,
      alBajar: (ev) => arrastraEsquina(r, tabla, ev),
    },
    ...asasDeDedo(r, tabla, celda, X, Y),
  ];
  // The handle of the whole table must stay first in `lista`: it is taken out by position and goes
  // to the front of the tool strip, or of the overlay if there is no strip.
  const [todo, ...otras] = lista.map(nodoDe);
  overlay.append(...otras);
  (overlay.querySelector('.torv-tt-tira') ?? overlay).prepend(todo!);
}

/** While the pointer is over a button that adds a column or a row, a line shows where it will go. */
export function enlazaInsercion(boton: HTMLElement, tabla: HTMLTableElement, tipo: 'col' | 'fila', pos: number): void {
  // `pos` is a window pixel fixed when the button is wired, while the table's box is measured anew
  // each time the pointer enters.
  boton.addEventListener('pointerenter', () => {
    const { left, right, top, bottom } = tabla.getBoundingClientRect();
    if (tipo === 'col') linea(pos, top, null, bottom, 'is-inserta');
    else linea(left, pos, right, 0, 'is-inserta');
  });
  boton.addEventListener('pointerleave', ocultaLineas);
}
