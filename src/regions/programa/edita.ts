import { type ArbolPrograma, type NodoPrograma, Programa, type TipoBloque } from '../../math/programa/bloques';
import type { Como } from '../../math/programa/bloques/mueve';
import { avisa } from './avisa';
import type { ProgramaRegion } from './region';

const LABEL: Readonly<Record<Como, string>> = {
  subir: 'Subir bloque',
  bajar: 'Bajar bloque',
  meter: 'Meter bloque',
  sacar: 'Sacar bloque',
};

const enBlanco = (nodo: NodoPrograma | undefined): boolean => nodo?.t === 'linea' && !nodo.txt.trim();

/** A place in the tree: before the block that stands there, or at the end. */
export interface Hueco {
  lista: NodoPrograma[];
  i: number;
}

/** Puts a block at a place. The empty line on which it falls goes. */
function pon(prog: ArbolPrograma, { lista, i }: Hueco, nodo: NodoPrograma): boolean {
  const hay = Programa.cabe(prog, lista, nodo);
  if (!hay.ok) {
    avisa(hay.motivo);
    return false;
  }
  const sobra = lista.length === 1 && enBlanco(lista[0]) && nodo.t !== 'linea';
  lista.splice(sobra ? 0 : i, sobra ? 1 : 0, nodo);
  return true;
}

/** A new block. Inside it there is a line to write in at once. */
function nuevo(tipo: TipoBloque): NodoPrograma {
  const nodo = Programa.plantilla(tipo) as NodoPrograma;
  for (const cuerpo of Programa.cuerposDe(nodo)) if (cuerpo.length === 0) cuerpo.push(Programa.plantilla('linea'));
  return nodo;
}

/** A new block, with the caret in its first field. */
export function anade(r: ProgramaRegion, tipo: TipoBloque, hueco: Hueco): void {
  const nodo = nuevo(tipo);
  if (pon(r.prog, hueco, nodo)) r._guarda(undefined, true, nodo.id);
}

/** Takes a block to another place of its program. */
export function lleva(r: ProgramaRegion, id: string, { lista, i }: Hueco): void {
  const lugar = Programa.ubica(r.prog, id);
  const nodo = lugar?.lista[lugar.i];
  if (!lugar || !nodo) return;
  const mismaLista = lugar.lista === lista;
  if (mismaLista && (i === lugar.i || i === lugar.i + 1)) return;
  lugar.lista.splice(lugar.i, 1);
  const destino = mismaLista && i > lugar.i ? i - 1 : i;
  if (!pon(r.prog, { lista, i: destino }, nodo)) {
    lugar.lista.splice(lugar.i, 0, nodo);
    return;
  }
  if (lugar.lista.length === 0) lugar.lista.push(Programa.plantilla('linea'));
  r._guarda('Mover bloque', true);
}

const FLECHAS: Readonly<Record<string, Como>> = {
  ArrowUp: 'subir',
  ArrowDown: 'bajar',
  ArrowRight: 'meter',
  ArrowLeft: 'sacar',
};

/** Alt with an arrow moves the block in which the key was pressed, before the field there sees it. */
export function alPulsarFlecha(r: ProgramaRegion, ev: KeyboardEvent): void {
  const como = FLECHAS[ev.key];
  const id = (ev.target as Element).closest<HTMLElement>('.torv-pb')?.dataset.id;
  if (!como || !id || !ev.altKey || ev.ctrlKey || ev.metaKey || ev.shiftKey) return;
  ev.preventDefault();
  ev.stopPropagation();
  muevelo(r, id, como);
}

/**
 * Where a block goes that nobody pointed a place for: inside what the field with the caret begins, as after a condition;
 * else under its block, and without a caret at the end.
 */
export function trasElFoco(r: ProgramaRegion): Hueco {
  const campo = r.campos.find((c) => c.caja.contains(document.activeElement));
  let dentro: NodoPrograma[] | undefined;
  Programa.recorre(r.prog.cuerpo, (n) => {
    if (n.id === campo?.id && 'cuerpo' in n) dentro = n.cuerpo;
  });
  if (dentro) return { lista: dentro, i: dentro.length };
  const lugar = campo && Programa.ubica(r.prog, campo.id);
  return lugar ? { lista: lugar.lista, i: lugar.i + 1 } : { lista: r.prog.cuerpo, i: r.prog.cuerpo.length };
}

export function muevelo(r: ProgramaRegion, id: string, como: Como): void {
  const hecho = Programa.mueve(r.prog, id, como);
  if (hecho.ok) r._guarda(LABEL[como], true, id);
  else avisa(hecho.motivo);
}

export function quita(r: ProgramaRegion, id: string): void {
  const lugar = Programa.ubica(r.prog, id);
  if (!lugar) return;
  lugar.lista.splice(lugar.i, 1);
  if (lugar.lista.length === 0) lugar.lista.push(Programa.plantilla('linea'));
  r._guarda('Quitar bloque', true);
}

/** Takes an empty line away, unless it is alone; the caret goes to the block before it, or to the one that now is first. */
export function quitaRenglon(r: ProgramaRegion, id: string): boolean {
  const lugar = Programa.ubica(r.prog, id);
  if (!lugar || lugar.lista.length < 2) return false;
  lugar.lista.splice(lugar.i, 1);
  r._guarda('Quitar renglón', true, lugar.lista[Math.max(0, lugar.i - 1)]!.id);
  return true;
}

/** Puts a new empty line behind a block. */
export function lineaTras(r: ProgramaRegion, id: string): void {
  const lugar = Programa.ubica(r.prog, id);
  if (lugar) anade(r, 'linea', { lista: lugar.lista, i: lugar.i + 1 });
}

/** Makes a block of another kind out of a line. */
export function convierte(r: ProgramaRegion, id: string, tipo: TipoBloque): void {
  const lugar = Programa.ubica(r.prog, id);
  if (!lugar) return;
  const nodo = nuevo(tipo);
  const hay = Programa.cabe(r.prog, lugar.lista, nodo);
  if (!hay.ok) {
    avisa(hay.motivo);
    return;
  }
  lugar.lista[lugar.i] = nodo;
  r._guarda(undefined, true, nodo.id);
}
