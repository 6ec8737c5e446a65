import { anuncia } from '../../../kits/dom';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { P2 } from '../../../math/circuito/comun/tipos';
import { cerca } from '../../../math/circuito/editor';
import { nombrePieza } from '../pinta/nombres';
import type { CircuitoRegion } from '../region';
import { clicCableado, RADIO, terminaCableado } from './cableado';

type Accion = (() => unknown) | null;

const bornes = ({ modelo: m }: CircuitoRegion): P2[] => {
  const todos = [...m.piezas.flatMap((p) => [p.a, p.b]), ...m.tierras.map((t) => t.p)];
  return todos.filter((p, i) => todos.findIndex((q) => mismo(p, q)) === i);
};

/** Where the keyboard stands while it draws a wire. */
const lugar = (r: CircuitoRegion): P2 | null => (r._cableado?.conTeclas ? r._cableado.hasta : r._enTeclas);

function dice(r: CircuitoRegion, p: P2): void {
  const hay = cerca(r.modelo, p, RADIO);
  let en = hay ? 'Cable' : 'Cuadrícula';
  if (hay?.tipo === 'borne') {
    const pieza = r.modelo.piezas.find((x) => x.id === hay.pieza);
    en = `Borne ${hay.borne}${pieza ? ` de ${nombrePieza(pieza)}` : ''}`;
  }
  anuncia('circuito', `${en}, columna ${p[0]}, fila ${p[1]}`);
}

function va(r: CircuitoRegion, p: P2): void {
  if (r._cableado) r._cableado = { ...r._cableado, hasta: p, conTeclas: true };
  else r._enTeclas = p;
  r.pinta();
  dice(r, p);
}

function pasaBorne(r: CircuitoRegion, atras: boolean): Accion {
  const todos = bornes(r);
  const aqui = lugar(r);
  const i = aqui ? todos.findIndex((p) => mismo(p, aqui)) : -1;
  const otro = todos[i + (atras ? -1 : 1)] ?? (r._cableado ? todos.at(atras ? -1 : 0) : undefined);
  // before the wire begins, Tab leads on to the buttons
  if (otro) return () => va(r, otro);
  return atras ? null : () => r.enfocaBarra();
}

function fija(r: CircuitoRegion, p: P2): void {
  const c = r._cableado;
  if (!c) {
    r._enTeclas = null;
    r._cableado = { pts: [p], hasta: p, mayus: false, conTeclas: true };
    r.pinta();
    anuncia('circuito', 'Empieza el cable');
    return;
  }
  const antes = r.modelo.cables.length;
  if (mismo(p, c.pts.at(-1)!)) terminaCableado(r);
  else clicCableado(r, p, false);
  // whoever goes to a ground with the keys means to end there
  if (r._cableado && r.modelo.tierras.some((t) => mismo(t.p, p))) terminaCableado(r);
  if (r._cableado) r._cableado.conTeclas = true;
  else r._enTeclas = p;
  r.pinta();
  anuncia('circuito', r.modelo.cables.length === antes ? 'Esquina' : 'Cable puesto');
}

/** The wire tool was chosen with its key: the wire can begin at the part that was selected. */
export function tomaCable(r: CircuitoRegion): void {
  const pieza = r.sel?.k === 'pieza' ? r.modelo.piezas.find((p) => p.id === r.sel!.id) : null;
  r.elige([]);
  r.eligeHerramienta('cable');
  if (pieza) va(r, pieza.b);
}

/** Wires without a pointer: Tab goes from terminal to terminal, the arrows over the grid, Enter begins and fixes. */
export function cableConTeclas(r: CircuitoRegion, tecla: string, mayus: boolean, flecha: P2 | undefined): Accion {
  // a wire that the mouse is drawing has its own keys
  if (r.herramienta !== 'cable' || r.sels.length > 0 || (r._cableado && !r._cableado.conTeclas)) return null;
  const aqui = lugar(r);
  if (tecla === 'tab') return aqui || !mayus ? pasaBorne(r, mayus) : null;
  if (tecla === 'enter') return aqui ? () => fija(r, aqui) : pasaBorne(r, false);
  if (!flecha || !aqui) return null;
  const paso = mayus ? 4 : 1;
  return () => va(r, [aqui[0] + paso * flecha[0], aqui[1] + paso * flecha[1]]);
}
