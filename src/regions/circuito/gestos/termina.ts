/*
 * Shows a drag while it moves and turns it into an edit when it ends. During the drag, the gesture
 * held by the region yields a trial model that is displayed without being saved. At the end the
 * same calculation gives the model to store for moves and stretches, while labels, boxes, wires,
 * new parts and annotations each go their own way.
 */
import { esTipoPieza } from '../../../datos/piezas-circuito';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { Elegida, ModeloCircuito, P2, Pieza } from '../../../math/circuito/comun/tipos';
import { enCaja, estira, limpia, mueve } from '../../../math/circuito/editor';
import { ponAnotacion } from '../ordenes/anotaciones';
import { agregaPieza, cambiaPieza } from '../ordenes/ediciones';
import type { CircuitoRegion } from '../region';
import type { Gesto } from '../tipos';
import { agregaCable, rutaDe } from './cableado';
import { bornesDe } from './medidas';

type De<T extends Gesto['tipo']> = Extract<Gesto, { tipo: T }>;

/** Moved less than this, a label or a box was only clicked. */
const QUIETO = { etq: 0.15, caja: 0.2 };

/**
 * Rounds to quarters of a grid unit within -8 and 8: 1.3 gives 1.25, and 9 gives 8. Adding 0 turns
 * a negative zero into a plain one.
 */
const cuarto = (x: number): number => Math.max(-8, Math.min(8, Math.round(4 * x) / 4)) + 0;

/**
 * The offset is the one held at the start plus the whole drag, so rounding doesn't pile up from
 * move to move. Undefined stands for a label at its default place.
 */
function etqDe({ etq, desde, hasta }: De<'etq'>): Pieza['etq'] {
  const [dx, dy] = [cuarto(etq.dx + hasta[0] - desde[0]), cuarto(etq.dy + hasta[1] - desde[1])];
  return dx || dy ? { dx, dy } : undefined;
}

const avance = ({ desde, hasta }: Gesto): P2 => [hasta[0] - desde[0], hasta[1] - desde[1]];

/** The circuit as the drag would leave it; null for those that only show something over it. */
function previa(r: CircuitoRegion, g: Gesto): ModeloCircuito | null {
  const { modelo: m } = r;
  if (g.tipo === 'mover') return mueve(m, r.sels, avance(g));
  // A stretch that goes nowhere returns the model itself, which terminaGesto recognises by
  // identity as nothing to save.
  if (g.tipo === 'estira') return mismo(g.desde, g.hasta) ? m : estira(m, g.pieza, g.borne, g.hasta);
  if (g.tipo !== 'etq') return null;
  const etq = etqDe(g);
  const piezas = m.piezas.map((p) => {
    if (p.id !== g.pieza) return p;
    // The old offset is taken out first, so a label back at its default place keeps no such field.
    const { etq: _, ...resto } = p;
    return etq ? { ...resto, etq } : resto;
  });
  return { ...m, piezas };
}

export function actualizaPrevia(r: CircuitoRegion): void {
  const m = r.gesto && previa(r, r.gesto);
  // A null model must still be shown when a trial is on display, or the old trial would stay, as
  // when a stretched handle turns into a wire.
  if (m || r._previa) r.muestra(m);
  else r._pintaCapa();
}

function dejaEtq(r: CircuitoRegion, g: De<'etq'>): void {
  const [dx, dy] = avance(g);
  const etq = etqDe(g);
  const igual = (etq?.dx ?? 0) === g.etq.dx && (etq?.dy ?? 0) === g.etq.dy;
  r.muestra(null);
  // Both axes are added up: a slip of 0.1 and 0.04 makes 0.14, under the limit, so the part is
  // selected instead of edited.
  if (Math.abs(dx) + Math.abs(dy) < QUIETO.etq || igual) r.elige([{ k: 'pieza', id: g.pieza }]);
  else cambiaPieza(r, g.pieza, { etq }, 'Mover el rótulo');
}

function dejaCaja(r: CircuitoRegion, { desde, hasta, suma }: De<'caja'>): void {
  const clic = Math.abs(hasta[0] - desde[0]) < QUIETO.caja && Math.abs(hasta[1] - desde[1]) < QUIETO.caja;
  const dentro = clic ? [] : enCaja(r.modelo, [...desde, ...hasta]);
  const ya = (e: Elegida): boolean => r.sels.some((s) => s.k === e.k && s.id === e.id);
  // An adding box keeps the selection and skips what is already in it, so nothing is listed twice;
  // a plain click with it changes nothing.
  r.elige(suma ? [...r.sels, ...dentro.filter((e) => !ya(e))] : dentro);
}

function dejaCable(r: CircuitoRegion, { desde, hasta, mayus }: De<'cable'>): void {
  // A press that ends where it began starts a wire drawn click by click, with this point as its
  // first corner.
  if (mismo(desde, hasta)) {
    r._cableado = { pts: [desde], hasta, mayus };
    r.pinta();
  } else agregaCable(r, rutaDe(r.modelo, desde, hasta, mayus) ?? []);
}

/** Makes a finished drag into its edit, which is one undo step. */
export function terminaGesto(r: CircuitoRegion, g: Gesto): void {
  switch (g.tipo) {
    case 'mover':
    case 'estira': {
      const m = previa(r, g);
      if (!m || m === r.modelo) r.muestra(null);
      else r._guarda(limpia(m), g.tipo === 'mover' ? 'Mover en el circuito' : 'Estirar la pieza');
      break;
    }
    case 'etq':
      dejaEtq(r, g);
      break;
    case 'caja':
      dejaCaja(r, g);
      break;
    case 'cable':
      dejaCable(r, g);
      break;
    case 'pieza':
      if (esTipoPieza(r.herramienta)) agregaPieza(r, r.herramienta, ...bornesDe(r.herramienta, g.desde, g.hasta));
      break;
    default:
      ponAnotacion(r, g.tipo, g.desde, g.hasta);
  }
}
