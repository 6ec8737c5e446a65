import { enOrdenDeLectura } from '../grafo/filas';
import { leeRegistro } from './lectura';
import { quedaLejos, seVe } from './lejanas';
import { asegura, claseDe } from './registro';
import type { Documento, Region, RegionRecord } from './tipos';

/** The box that stands for a region until its code arrives, or for good when it cannot be shown. */
export interface RegionEnEspera extends Region {
  pendiente: boolean;
  /** It came with a sheet that was opened: the real one stands where it was left, and moves nobody. */
  readonly deHoja: boolean;
  /** Turns the box into one that tells the failure; its record stays intact. */
  falla(error: unknown): void;
}

/** More regions than these are put on the sheet in turns with the page: see `addMuchas`. */
export const DE_UNA_VEZ = 300;

const enEspera = (r: Region): r is RegionEnEspera => r.pendiente === true;

/** The record as its own type reads it, or as it came when the type cannot. */
function revisa(registro: RegionRecord): RegionRecord {
  const Clase = claseDe(registro.type);
  return (Clase && leeRegistro(Clase, registro)) ?? registro;
}

/** Those whose code is there. */
const listas = ({ regions }: Documento): RegionEnEspera[] =>
  [...regions.values()].filter((r): r is RegionEnEspera => enEspera(r) && !!claseDe(r.type));

/** Puts the real region in the place of its placeholder; whether it could. */
function reemplaza(doc: Documento, antes: RegionEnEspera): boolean {
  let region: Region;
  try {
    region = doc.create({ ...revisa(antes.serialize()), id: antes.id });
    monta(doc, antes, region);
  } catch (error) {
    console.error('No se pudo montar la región que acaba de cargar', antes.type, error);
    // its box may not be there yet, and has to tell it
    if (doc.layer && !antes.el) antes.mount(doc.layer, sitioDe(doc, antes));
    antes.falla(error);
    return false;
  }
  doc._registra(region);
  if (antes.selected) region.setSelected(true);
  doc.emit('reemplaza', { antes, region });
  return true;
}

/** Puts the real regions of a type in the place of the placeholders, now that its code has arrived. */
export function reemplazaPendientes(doc: Documento, tipo: string): number {
  const cuenta = listas(doc).filter((r) => r.type === tipo && reemplaza(doc, r)).length;
  if (cuenta > 0) doc.scheduleRecompute();
  return cuenta;
}

/** For so long, in ms, regions are built in one go; laying them out takes the browser twice as long. */
const TURNO = 20;
/** For so long, in ms, the order in which they come holds: others may have been put on the sheet. */
const ORDENADA = 250;
/** Between two turns the page answers its user. */
const PAUSA = 8;

/** The sheets whose regions are coming. */
const enTurnos = new WeakMap<Documento, Promise<void>>();

const pausa = (): Promise<void> => new Promise((sigue) => setTimeout(sigue, PAUSA));

/** So many boxes are laid out in one go. */
const TANDA = 60;

/** Shows some of the boxes that were left out when the sheet was opened; of thousands, those that somebody sees. */
function asoma(doc: Documento): void {
  const { layer, regions } = doc;
  if (!layer) return;
  const vista = seVe(doc);
  let quedan = TANDA;
  let delante: Element | null = null;
  for (const r of [...regions.values()].reverse()) {
    if (!r.el && enEspera(r) && vista(r)) {
      if (quedan-- === 0) return;
      r.mount(layer, delante);
    }
    delante = r.el?.parentNode === layer ? r.el : delante;
  }
}

/**
 * The same for the many regions of an opened sheet, in turns with the page. They come in reading order: each finds the
 * values that it reads.
 */
async function reemplazaPorTurnos(doc: Documento): Promise<void> {
  const fallidas = new WeakSet<Region>();
  // what an opened sheet has built already is painted first
  if (listas(doc).some((r) => !r.el)) await pausa();
  let cola: RegionEnEspera[] = [];
  let puesta = Number.NEGATIVE_INFINITY;
  for (;;) {
    // of thousands, putting them in order takes longer than a turn
    if (cola.length === 0 || performance.now() - puesta > ORDENADA) {
      cola = enOrdenDeLectura(listas(doc), (r) => r.order()).filter((r) => !fallidas.has(r));
      puesta = performance.now();
    }
    if (cola.length === 0) return;
    const fin = performance.now() + TURNO;
    let hechas = 0;
    while (hechas < cola.length && (hechas === 0 || performance.now() <= fin)) {
      const r = cola[hechas++]!;
      if (doc.regions.get(r.id) === r && !reemplaza(doc, r)) fallidas.add(r);
    }
    cola = cola.slice(hechas);
    doc.recompute();
    asoma(doc);
    await pausa();
  }
}

/** Answers when every region has come whose code is there. */
export function llegan(doc: Documento): Promise<void> {
  const yaVienen = enTurnos.get(doc);
  if (yaVienen) return yaVienen;
  const vienen = reemplazaPorTurnos(doc).finally(() => enTurnos.delete(doc));
  enTurnos.set(doc, vienen);
  return vienen;
}

/** Before which element of the paper the region of this box stands: equal levels are stacked in the order of the sheet. */
function sitioDe({ layer, regions }: Documento, antes: RegionEnEspera): Element | null {
  if (antes.el?.parentNode === layer) return antes.el;
  let detras = false;
  for (const r of regions.values()) {
    if (detras && r.el?.parentNode === layer) return r.el;
    detras ||= r === antes;
  }
  return null;
}

function monta(doc: Documento, antes: RegionEnEspera, region: Region): void {
  region.lejana = quedaLejos(doc, region);
  if (region.lejana) antes.unmount();
  else if (doc.layer) {
    const { cargando } = doc;
    doc.cargando = antes.deHoja;
    try {
      // moved afterwards, a long text would be laid out twice
      region.mount(doc.layer, sitioDe(doc, antes));
    } catch (error) {
      region.el?.remove();
      throw error;
    } finally {
      doc.cargando = cargando;
    }
    antes.unmount();
  }
  // Setting an existing key keeps its place in the map, and with it the order of stacking.
  doc.regions.set(antes.id, region);
  antes._sustituta = region;
}

const pedidos = new WeakMap<Documento, Set<string>>();

/** Asks for the code of a type that a placeholder waits for, once per type while it is on its way. */
export function pideCodigo(doc: Documento, tipo: string): void {
  const enCamino = pedidos.get(doc) ?? new Set<string>();
  pedidos.set(doc, enCamino);
  if (enCamino.has(tipo)) return;
  enCamino.add(tipo);
  asegura(tipo)
    .then(
      () => llegan(doc),
      (error) => {
        for (const r of doc.regions.values()) if (r.type === tipo && enEspera(r)) r.falla(error);
      },
    )
    .finally(() => enCamino.delete(tipo));
}
