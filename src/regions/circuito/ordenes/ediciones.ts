import type { TipoPieza } from '../../../datos/piezas-circuito';
import { motivoDe } from '../../../kits/comun';
import type { Elegida, ModeloCircuito, P2, Pieza } from '../../../math/circuito/comun/tipos';
import * as editor from '../../../math/circuito/editor';
import { nuevaPieza } from '../../../math/circuito/modelo';
import { TORV } from '../../../torv';
import type { CircuitoRegion } from '../region';
import { agrega } from './anotaciones';

const { limpia, LISTA_DE } = editor;

export function agregaPieza(r: CircuitoRegion, tipo: TipoPieza, a: P2, b: P2): void {
  const { id: _, ...dato } = nuevaPieza(r.modelo, tipo, a, b);
  agrega(r, 'pieza', dato, 'Poner una pieza');
}

/** Deletes elements, and the voltage marks of the parts that go. */
export function borra(r: CircuitoRegion, lista: readonly Elegida[]): void {
  if (lista.length === 0) return;
  const fuera = new Set(lista.map(({ k, id }) => `${k} ${id}`));
  const m = { ...r.modelo };
  const sin = (k: Elegida['k'], todos: readonly { id: string }[]) => todos.filter((x) => !fuera.has(`${k} ${x.id}`));
  for (const k of Object.keys(LISTA_DE) as Elegida['k'][]) Object.assign(m, { [LISTA_DE[k]]: sin(k, m[LISTA_DE[k]]) });
  const quedan = new Set(m.piezas.map((p) => p.id));
  m.tensiones = m.tensiones.filter((u) => quedan.has(u.pieza));
  r._guarda(m, lista.length === 1 ? 'Borrar del circuito' : `Borrar ${lista.length} cosas del circuito`);
}

/** The record with some fields changed; those without a value go. */
function con<T extends object>(x: T, cambio: Partial<Record<keyof T, unknown>>, quita: (v: unknown) => boolean): T {
  const entradas = Object.entries({ ...x, ...cambio }).filter(([clave, v]) => !(clave in cambio && quita(v)));
  return Object.fromEntries(entradas) as T;
}

const cambiado = (
  m: ModeloCircuito,
  { k, id }: Elegida,
  cambio: Record<string, unknown>,
  quita: (v: unknown) => boolean,
): ModeloCircuito => ({
  ...m,
  [LISTA_DE[k]]: (m[LISTA_DE[k]] as { id: string }[]).map((x) => (x.id === id ? con(x, cambio, quita) : x)),
});

const falta = (v: unknown): boolean => v === undefined || v === null;

/** Changes fields of a part; one that is given no value goes. */
export function cambiaPieza(
  r: CircuitoRegion,
  id: string,
  cambio: Partial<Record<keyof Pieza, unknown>>,
  etiqueta = 'Cambiar pieza',
): void {
  r._guarda(cambiado(r.modelo, { k: 'pieza', id }, cambio, falta), etiqueta);
}

/** The same for a note, where what is false goes too. */
export function cambiaAnotacion(
  r: CircuitoRegion,
  s: Elegida,
  cambio: Record<string, unknown>,
  etiqueta = 'Cambiar',
): void {
  r._guarda(
    cambiado(r.modelo, s, cambio, (v) => falta(v) || v === false),
    etiqueta,
  );
}

/** Saves what the editor made of the circuit; when it changed nothing, there is no step. */
function hecho(r: CircuitoRegion, m: ModeloCircuito, etiqueta: string): void {
  if (m === r.modelo) r.pinta();
  else r._guarda(limpia(m), etiqueta);
}

export const mueveElegidas = (r: CircuitoRegion, d: P2): void =>
  hecho(r, editor.mueve(r.modelo, r.sels, d), 'Mover en el circuito');
export const giraElegida = (r: CircuitoRegion, sentido: 1 | -1): void =>
  hecho(r, editor.gira(r.modelo, r.sels, sentido), 'Girar');
export const reflejaElegida = (r: CircuitoRegion, eje: 'h' | 'v' = 'h'): void => {
  if (r.sels.length > 0) hecho(r, editor.refleja(r.modelo, r.sels, eje), 'Reflejar');
};

export function inviertePieza(r: CircuitoRegion): void {
  if (r.sel?.k === 'pieza') r._guarda(editor.invierte(r.modelo, r.sel.id), 'Invertir la pieza');
}

/** The label of the selected part goes to the other side, and back into its place there. */
export function ladoElegida(r: CircuitoRegion): void {
  const p = r.sel?.k === 'pieza' ? r.modelo.piezas.find((x) => x.id === r.sel!.id) : undefined;
  if (p) cambiaPieza(r, p.id, { lado: p.lado === 1 ? -1 : 1, etq: undefined }, 'Letrero al otro lado');
}

// --- copy and paste ------------------------------------------------------------------------------------------------

/** What was copied last: one for all circuits of the page. */
let porta: editor.Recorte | null = null;

export const hayCopia = (): boolean => porta !== null;

export function copia(r: CircuitoRegion): boolean {
  if (r.sels.length === 0) return false;
  porta = editor.copia(r.modelo, r.sels);
  r._pegadas = 0;
  return true;
}

/** Pastes beside the last paste, or moved by `d`; false when nothing was copied. */
export function pega(r: CircuitoRegion, d?: P2): boolean {
  if (!porta) return false;
  r._pegadas++;
  const lejos = 2 * r._pegadas;
  try {
    const { modelo, sel } = editor.pega(r.modelo, porta, editor.aparte(r.modelo, porta, d ?? [lejos, lejos]));
    r._guarda(modelo, 'Pegar en el circuito');
    r.elige(sel);
  } catch (error) {
    TORV.App?.toast(`No se pudo pegar: ${motivoDe(error)}`, { tipo: 'warn' });
  }
  return true;
}

export const todo = (r: CircuitoRegion): void =>
  r.elige([...editor.lugares(r.modelo)].map(({ k, id }): Elegida => ({ k, id })));
