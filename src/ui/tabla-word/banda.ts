/*
 * Chooses whole columns or rows while the pointer is dragged along a table's edge. The press sets
 * a fixed start, from Shift's anchor or from the band pressed, and each move to another band marks
 * everything from that start to the pointer again. On release the marked cells become the real
 * choice and a message counts them. `ancla` outlives the gesture, so a later Shift press can
 * extend from it.
 */
import { sigue } from '../../kits/gestos';
import { type Celda, di, eligeCeldas, marcaCeldas, marcadas } from '../../regions/text/tabla';
import { ocultaBanda } from './capas';
import { estado } from './estado';
import type { Texto } from './geometria';
import { bandaDe, type ZonaElegir } from './pasa';

/** From where Shift extends a choice. */
let ancla: Pick<ZonaElegir, 'tabla' | 'tipo' | 'i'> | null = null;

const CLIC = 400;

/** The click that follows a drag would take back what was chosen; under a finger it comes late. */
function tragaClic(): void {
  const traga = (ev: MouseEvent): void => {
    ev.preventDefault();
    ev.stopPropagation();
    acaba();
  };
  const acaba = (): void => {
    clearTimeout(reloj);
    document.removeEventListener('click', traga, true);
  };
  const reloj = setTimeout(acaba, CLIC);
  // Listening in the capture phase stops the click before it reaches handlers further down. Either
  // that click or the timer removes the listener, so only one click is lost.
  document.addEventListener('click', traga, true);
}

function celdasDeBanda({ tipo, g: { m } }: ZonaElegir, a: number, b: number): Celda[] {
  const dentro = (i: number): boolean => i >= Math.min(a, b) && i <= Math.max(a, b);
  // `ocupa` names a merged cell at every place it covers, hence the `Set` below. The ends may come
  // in either order: 3 and 1 take 1 to 3.
  const ks = m.ocupa.flatMap((fila, f) => fila.filter((_, c) => dentro(tipo === 'col' ? c : f)));
  return [...new Set(ks)].flatMap((k) => m.els[k] ?? []);
}

function cuenta({ tipo }: ZonaElegir, a: number, b: number, celdas: number): string {
  const n = Math.abs(b - a) + 1;
  const [una, varias] = tipo === 'col' ? ['Columna', 'columnas'] : ['Fila', 'filas'];
  const que = n === 1 ? `${una} ${Math.min(a, b) + 1} elegida` : `${n} ${varias} elegidas`;
  const cuantas = `${celdas} celda${celdas === 1 ? '' : 's'}`;
  return `${que} (${cuantas}). Arrastra para más, Mayús+clic alarga, Ctrl+clic añade.`;
}

/** Chooses whole columns or rows, from the one that was pressed to where the pointer goes. */
export function eligeBanda(r: Texto, zona: ZonaElegir, ev: PointerEvent): void {
  const { tipo, tabla, g } = zona;
  const sigueDeAntes = ev.shiftKey && ancla?.tabla === tabla && ancla.tipo === tipo;
  const desde = sigueDeAntes ? ancla!.i : zona.i;
  // Shift leaves the anchor where it was, so several Shift presses in a row all measure from the
  // same start.
  if (!ev.shiftKey) ancla = { tabla, tipo, i: zona.i };
  // With Ctrl or Meta, cells already marked in this table stay in the choice; those of other
  // tables drop out.
  const otras = ev.ctrlKey || ev.metaKey ? marcadas(r).filter((celda) => tabla.contains(celda)) : [];
  let hasta = zona.i;
  const elige = (): void => {
    marcaCeldas(r, [...new Set([...otras, ...celdasDeBanda(zona, desde, hasta)])]);
    bandaDe({ ...zona, i: desde }, hasta);
  };
  estado.eligiendo = true;
  elige();
  sigue(ev, null, {
    mueve({ clientX, clientY }) {
      const [v, p] = tipo === 'col' ? [g.X, clientX] : [g.Y, clientY];
      // `v` has one line more than there are bands. With lines at 100, 150 and 220, a pointer at
      // 230 finds index 2 and is held to band 1; left of 100 the search gives -1, which becomes 0.
      const i = Math.max(
        0,
        Math.min(
          v.length - 2,
          v.findLastIndex((inicio) => inicio <= p),
        ),
      );
      if (i === hasta) return;
      hasta = i;
      elige();
    },
    acaba() {
      estado.eligiendo = false;
      ocultaBanda();
      tragaClic();
      const celdas = marcadas(r);
      eligeCeldas(r, celdas);
      di(cuenta(zona, desde, hasta, celdas.length), 'ok');
    },
  });
}
