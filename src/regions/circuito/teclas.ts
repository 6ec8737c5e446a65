/*
 * Turns a key press on a circuit into at most one action. alTeclear lets through what belongs to a
 * field, a button or an input method, asks accion for a function, and only when it gets one stops
 * the event and runs it. accion tries the contexts in a fixed order: something carried from the
 * palette, a wire being drawn, Ctrl or Cmd commands, the tools, and then the selection. The same
 * letter can therefore mean different things, according to the state that the region holds at that
 * moment.
 */
import { esTipoPieza } from '../../datos/piezas-circuito';
import type { P2 } from '../../math/circuito/comun/tipos';
import { lugares } from '../../math/circuito/editor';
import { cableConTeclas, tomaCable } from './gestos/cable-con-teclas';
import { retrocede, terminaCableado } from './gestos/cableado';
import {
  borra,
  copia,
  giraElegida,
  hayCopia,
  inviertePieza,
  mueveElegidas,
  pega,
  reflejaElegida,
  todo,
} from './ordenes/ediciones';
import { ponEnLibre } from './ordenes/libre';
import type { CircuitoRegion } from './region';
import type { Herramienta } from './tipos';

/** What a key does; null leaves it to the sheet. */
type Accion = (() => unknown) | null;

const FLECHAS: Readonly<Record<string, P2>> = {
  arrowleft: [-1, 0],
  arrowright: [1, 0],
  arrowup: [0, -1],
  arrowdown: [0, 1],
};

const HERRAMIENTAS: Readonly<Record<string, Herramienta>> = { v: 'sel', c: 'cable', x: 'borrar' };

const CAMPOS = 'input, select, textarea, [contenteditable]:not([contenteditable="false"])';

/**
 * Only these three keys act on an open wire. Any other gives null, and accion goes on to its later
 * cases.
 */
function delCableado(r: CircuitoRegion, tecla: string): Accion {
  const hace: Record<string, Accion> = {
    escape: () => {
      r._cableado = null;
      r.pinta();
    },
    enter: () => terminaCableado(r),
    backspace: () => retrocede(r),
  };
  return hace[tecla] ?? null;
}

function conControl(r: CircuitoRegion, tecla: string): Accion {
  const elegido = r.sels.length > 0;
  if (tecla === 'v') return hayCopia() ? () => pega(r) : null;
  if (tecla === 'a') return r.modelo.piezas.length + r.modelo.cables.length > 0 ? () => todo(r) : null;
  if (!elegido) return null;
  if (tecla === 'c') return () => copia(r);
  // The cut depends on the copy: if copia returns something falsy, nothing is erased.
  if (tecla === 'x') return () => copia(r) && borra(r, r.sels);
  return tecla === 'd' ? () => copia(r) && pega(r, [2, 2]) : null;
}

/** Puts the tool away and leaves nothing selected: from every terminal a wire can begin. */
function escape(r: CircuitoRegion): Accion {
  if (r.herramienta === 'sel' && r.sels.length === 0) return null;
  return () => {
    r.elige([]);
    r.eligeHerramienta('sel');
  };
}

/** With the keyboard alone: Enter takes the first thing, and Tab goes on to the next; after the last comes the bar. */
function siguiente(r: CircuitoRegion, atras: boolean): Accion {
  // With no match i is -1, and the test i >= 0 keeps todas[0] from passing as the next one. Going
  // back from the first, todas[-1] is undefined, so Shift+Tab gives null and stays with the sheet.
  const todas = [...lugares(r.modelo)];
  const i = todas.findIndex(({ k, id }) => r.sel?.k === k && r.sel.id === id);
  const otra = todas[i + (atras ? -1 : 1)];
  if (i >= 0 && otra) return () => r.elige([{ k: otra.k, id: otra.id }]);
  return atras ? null : () => r.enfocaBarra();
}

function conElegidas(r: CircuitoRegion, tecla: string, mayus: boolean): Accion {
  const flecha = FLECHAS[tecla];
  const paso = mayus ? 4 : 1;
  // The y axis grows downwards: Shift with the up arrow gives 4 · [0, -1], a move of [0, -4].
  if (flecha) return () => mueveElegidas(r, [paso * flecha[0], paso * flecha[1]]);
  switch (tecla) {
    case 'delete':
    case 'backspace':
      return () => borra(r, r.sels);
    case 'enter':
    case 'f2':
      return r.sel ? () => r.enfocaInspector() : null;
    case 'r':
      return () => giraElegida(r, mayus ? -1 : 1);
    case 'f':
      return () => (mayus ? inviertePieza(r) : reflejaElegida(r));
    case 'tab':
      return siguiente(r, mayus);
    default:
      return null;
  }
}

function accion(r: CircuitoRegion, ev: KeyboardEvent): Accion {
  const tecla = ev.key.toLowerCase();
  const { herramienta } = r;
  const fantasma = r._fantasma;
  if (fantasma && tecla === 'r')
    return () => r.llevaFantasma({ ...fantasma, giro: fantasma.giro + (ev.shiftKey ? 3 : 1) });
  const sinMas = !ev.ctrlKey && !ev.metaKey && !ev.altKey;
  // cableConTeclas has the first say on plain keys, even while a wire is open; delCableado is
  // asked only when it gives null. Shift is passed on as an argument instead of ruling the key
  // out.
  const conTeclas = sinMas ? cableConTeclas(r, tecla, ev.shiftKey, FLECHAS[tecla]) : null;
  const hilo = conTeclas ?? (r._cableado ? delCableado(r, tecla) : null);
  if (hilo) return hilo;
  // Ctrl with Alt or Shift is left alone. That covers AltGr too, which Windows reports as
  // Ctrl+Alt.
  if (ev.ctrlKey || ev.metaKey) return ev.altKey || ev.shiftKey ? null : conControl(r, tecla);
  if (ev.altKey) return null;
  if (tecla === 'escape') return escape(r);
  const otra = ev.shiftKey ? undefined : HERRAMIENTAS[tecla];
  if (otra) return () => (otra === 'cable' ? tomaCable(r) : r.eligeHerramienta(otra));
  // While the tool is a part, R is swallowed here, before it could turn what is selected.
  if (tecla === 'r' && esTipoPieza(herramienta)) return () => undefined;
  const nada = (): void => undefined;
  // a letter that means nothing here must not begin a formula on the sheet
  if (r.sels.length > 0) return conElegidas(r, tecla, ev.shiftKey) ?? (tecla.length === 1 ? nada : null);
  if (tecla !== 'enter') return tecla.length === 1 ? nada : null;
  // Enter with nothing selected: beyond these three names the tool is a part or an annotation.
  if (herramienta !== 'sel' && herramienta !== 'cable' && herramienta !== 'borrar') {
    return () => ponEnLibre(r, herramienta);
  }
  // Only the first step of the iterator is taken; in an empty circuit it gives undefined, and the
  // focus goes to the bar.
  const primera = lugares(r.modelo).next().value;
  return () => (primera ? r.elige([{ k: primera.k, id: primera.id }]) : r.enfocaBarra());
}

/** The keys of a circuit. With nothing selected most belong to the sheet, and mean the whole region. */
export function alTeclear(r: CircuitoRegion, ev: KeyboardEvent): void {
  if (ev.isComposing || r.locked || (ev.target as Element).matches(CAMPOS)) return;
  // a focused button answers Enter and the space bar by itself
  if ((ev.target as Element).closest('button, a') && ['Enter', ' ', 'Tab'].includes(ev.key)) return;
  const hace = accion(r, ev);
  if (!hace) return;
  ev.preventDefault();
  ev.stopPropagation();
  hace();
}
