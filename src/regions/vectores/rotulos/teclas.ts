import type { Comando } from '../../../core/documento/tipos';
import type { Corrimiento } from '../../../math/vectores/rotulos/sanea';
import type { VectoresRegion } from '../region';
import { corrimiento, ponCorrimiento } from './corrimientos';

const FLECHAS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
/** Presses closer to each other than this are one step. */
const RACHA = 1500;

/** Who has a chosen label: the plane of a region, or its space. */
export interface DuenoRotulo {
  _rotElegido: string | null;
}

interface Racha {
  clave: string;
  t: number;
  paso: Comando | undefined;
}
const rachas = new WeakMap<DuenoRotulo, Racha>();

/** Moves the chosen label with the arrow keys; whether it did. */
export function tecla(
  dueno: DuenoRotulo,
  r: VectoresRegion,
  ev: KeyboardEvent,
  actual: (clave: string) => Corrimiento | null,
): boolean {
  const flecha = Object.hasOwn(FLECHAS, ev.key) ? FLECHAS[ev.key]! : null;
  const clave = dueno._rotElegido;
  if (!flecha || !clave || ev.ctrlKey || ev.metaKey || ev.altKey) return false;
  ev.preventDefault();
  ev.stopPropagation();
  const { history } = r.doc;
  const desde = corrimiento(r.modelo, clave) ?? actual(clave) ?? { dx: 0, dy: 0 };
  const racha = rachas.get(dueno);
  const sigue = racha?.clave === clave && Date.now() - racha.t < RACHA && racha.paso === history.pila.at(-1);
  if (sigue && racha.paso) history.olvida();
  const paso = ev.shiftKey ? 10 : 1;
  const nuevo = { dx: desde.dx + flecha[0] * paso, dy: desde.dy + flecha[1] * paso };
  r._guarda(ponCorrimiento(r._copia(), clave, nuevo), 'Correr un rótulo con el teclado');
  rachas.set(dueno, { clave, t: Date.now(), paso: history.pila.at(-1) });
  return true;
}
