import { TORV } from '../../torv';
import { cajaGris } from './caja-gris';
import { claseDe } from './registro';
import type { Documento, Region } from './tipos';

/**
 * Beyond so many regions the page gets slow for whoever writes on it. From then on the types that can do without (`sinPapel`
 * of their class) have an element only where somebody has looked: they are calculated, saved and exported all the same.
 */
const EN_PAPEL = 1000;
/** For so long, in ms, those that come into view are put there in one frame. */
const FOTOGRAMA = 12;
/** So many are put on the paper between two looks at the clock. */
const PUNADO = 6;
/** So long a turn is, in ms, for who waits for all of them. */
const TURNO = 60;

const seMira = (doc: Documento): boolean => TORV.Sheet?.instancia?.doc === doc;
const esLarga = (doc: Documento): boolean => doc.regions.size > EN_PAPEL && seMira(doc);

/** Whether a region may get its element in one of the next frames, when `asoma` finds it in view. */
export const puedeEsperar = (doc: Documento, { type }: Region): boolean => seMira(doc) && !!claseDe(type)?.sinPapel;

/** Whether it does without until somebody comes near. */
export const quedaLejos = (doc: Documento, r: Region): boolean => esLarga(doc) && puedeEsperar(doc, r);

/** How far a region stands from the middle of what is seen, in parts of the window's height. */
function distancia(): (r: Region) => number {
  const enPapel = (clientY: number): number => TORV.Sheet!.instancia!.paperPoint({ clientX: 0, clientY }).y;
  const [arriba, abajo] = [enPapel(0), enPapel(innerHeight)];
  const [medio, alto] = [(arriba + abajo) / 2, abajo - arriba];
  return ({ y, h }) => Math.max(0, y - medio, medio - y - (h ?? 0)) / alto;
}

/** In view, or as far from it as the window is high. */
const CERCA = 1.5;

/** Whether somebody is looking there; on an ordinary sheet all is near. */
export const seVe = (doc: Documento): ((r: Region) => boolean) => {
  if (!esLarga(doc)) return () => true;
  const dista = distancia();
  return (r) => dista(r) < CERCA;
};

/** Those that a long sheet holds without an element. */
const lejanas = ({ regions }: Documento): Region[] => [...regions.values()].filter((r) => r.lejana);

function ponUna(doc: Documento, r: Region, delante: Element | null): void {
  const { cargando } = doc;
  // it stands where it was left, and moves nobody
  doc.cargando = true;
  r.lejana = false;
  let region = r;
  try {
    r.mount(doc.layer!, delante);
  } catch (error) {
    console.error('No se pudo mostrar la región', r.id, error);
    r.el?.remove();
    region = cajaGris(doc, r.serialize());
    doc.regions.set(r.id, region);
    region.mount(doc.layer!, delante);
  } finally {
    doc.cargando = cargando;
  }
  if (r.selected) region.setSelected(true);
  if (r.lastResult) region.onResult?.(r.lastResult);
  doc.emit('reemplaza', { antes: r, region });
}

/** Gives some regions their elements, each in its place: equal levels are stacked in the order of the sheet. */
function pon(doc: Documento, cuales: ReadonlySet<Region>): void {
  let delante: Element | null = null;
  for (const r of [...doc.regions.values()].reverse()) {
    if (cuales.has(r)) ponUna(doc, r, delante);
    const el = doc.regions.get(r.id)?.el;
    if (el && el.parentNode === doc.layer) delante = el;
  }
}

/** Puts a region on the paper that somebody is going to use. Answers the one that stands there now: it may be a grey box. */
export function muestra(doc: Documento, r: Region): Region {
  if (r.lejana && doc.layer) pon(doc, new Set([r]));
  return doc.regions.get(r.id) ?? r;
}

/** Puts on the paper what has come near the view, the nearest first. Whether more is left to put there in the next frame. */
export function asoma(doc: Documento): boolean {
  const quedan = lejanas(doc);
  if (quedan.length === 0 || !doc.layer) return false;
  const dista = esLarga(doc) ? distancia() : () => 0;
  const cerca = quedan
    .map((r) => ({ r, d: dista(r) }))
    .filter(({ d }) => d < CERCA)
    .sort((a, b) => a.d - b.d);
  const fin = performance.now() + FOTOGRAMA;
  while (cerca.length > 0 && performance.now() < fin) pon(doc, new Set(cerca.splice(0, PUNADO).map(({ r }) => r)));
  return cerca.length > 0;
}

/** Puts all of them there, for paper and pictures, which show the whole sheet. */
export function muestraTodas(doc: Documento): void {
  if (doc.layer) pon(doc, new Set(lejanas(doc)));
}

/** The same, or some of them, with time for the page in between; whoever waits for it may give up. */
export async function muestraPorTurnos(
  doc: Documento,
  senal?: AbortSignal,
  cuales?: ReadonlySet<Region>,
): Promise<void> {
  const faltan = (): Region[] => lejanas(doc).filter((r) => !cuales || cuales.has(r));
  for (let quedan = faltan(); quedan.length > 0 && doc.layer; quedan = faltan()) {
    senal?.throwIfAborted();
    const fin = performance.now() + TURNO;
    while (quedan.length > 0 && performance.now() < fin) pon(doc, new Set(quedan.splice(0, 5 * PUNADO)));
    await new Promise((sigue) => setTimeout(sigue));
  }
}
