/*
 * Chooses the CSS cursor over the drawing from the tool in use, what lies under the pointer, the
 * gesture under way and whether a wire is half drawn. It reads the region's state and changes only
 * the canvas style.
 */
import { esTipoPieza } from '../../../datos/piezas-circuito';
import { cerca, puntaSuelta } from '../../../math/circuito/editor';
import { TORV } from '../../../torv';
import type { CircuitoRegion } from '../region';
import { RADIO } from './cableado';

function zonaDe(r: CircuitoRegion, ev: PointerEvent | null): string {
  // The end of a drag looks up the element by screen position, since the event's target need not
  // be what now lies under the pointer.
  const suelta = ev?.type === 'pointerup' || ev?.type === 'pointercancel';
  const blanco = ev && suelta ? document.elementFromPoint(ev.clientX, ev.clientY) : ev?.target;
  const nodo = blanco instanceof Element ? blanco.closest<SVGElement>('[data-k]') : null;
  if (nodo?.dataset.k === 'asa') return nodo.classList.contains('es-v') ? 'asa-v' : 'asa-h';
  if (nodo?.dataset.k === 'etq') return 'etq';
  const sobre = r.gesto?.tipo === 'cable' && ev ? cerca(r.modelo, r.enRejilla(ev), RADIO) : r._sobre;
  // With the selecting tool only a terminal or a loose wire end counts, the places where that tool
  // can begin a wire; other tools accept whatever is near.
  const empalma =
    sobre &&
    (r.herramienta !== 'sel' || sobre.tipo === 'borne' || (sobre.tipo === 'vertice' && puntaSuelta(r.modelo, sobre.p)));
  return empalma ? 'borne' : nodo ? 'elemento' : 'vacio';
}

function gestoDe({ gesto: g, modelo }: CircuitoRegion): string {
  if (g?.tipo !== 'estira') return g?.tipo ?? '';
  const p = modelo.piezas.find((x) => x.id === g.pieza);
  // Equal x at both terminals means an upright part.
  return p && p.a[0] === p.b[0] ? 'estira-v' : 'estira-h';
}

/** The pointer tells what a press will do. */
export function ponCursor(r: CircuitoRegion, ev: PointerEvent | null): void {
  const util = esTipoPieza(r.herramienta) ? 'pieza' : r.herramienta;
  const cursor = TORV.Cursores?.circuito(util, zonaDe(r, ev), gestoDe(r), { cableado: r._cableado !== null }) ?? '';
  if (r.lienzo.style.cursor !== cursor) r.lienzo.style.cursor = cursor;
}
