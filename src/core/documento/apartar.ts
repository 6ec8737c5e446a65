import { lleva, type Pieza } from './arrastre';
import { mideUnaVez, ROCE, seCruzan, sitioDe } from './ocupado';
import type { Caja, Documento, Region } from './tipos';

/** More room than this above what begins a page is only left over from the page before it. */
const AIRE = 24;

/** A line that was there before begins at least so far above the next one. */
const LINEA = 30;

/** What is drawn from farther above its first line has room for another one there. */
const HOLGURA = 40;

/** What lies on a text that flows round it stays there; what its new lines reach moves. */
const rodeada = (otra: Pieza, { r, y }: Pieza): boolean => !!r.envuelve && otra.y < y + (r._altoVisto ?? 0);

/**
 * Moves down, in the list, all that follows. What begins a page gives way only when the room is full that the page before
 * it has left: else that would come to lie between the lines.
 */
function corre(doc: Documento, siguen: Pieza[], delta: number, mide: (r: Region) => Caja): void {
  const orden = siguen.toSorted((a, b) => a.y - b.y);
  const conPaginas = orden.some((p) => doc.empiezaPagina(p.y));
  let cuanto = delta;
  /** Where what has been moved ends, before and now. */
  let arriba: { fin: number; ahora: number } | undefined;
  for (const p of orden) {
    const { y } = p;
    if (arriba && y > arriba.fin && doc.empiezaPagina(y)) {
      const falta = Math.ceil(arriba.ahora + Math.min(AIRE, y - arriba.fin) - y);
      cuanto = Math.min(cuanto, Math.max(0, falta));
    }
    p.y += cuanto;
    p.sigue = true;
    if (!conPaginas || cuanto === 0 || p.r.calco) continue;
    const fin = y + mide(p.r).h;
    arriba = { fin: Math.max(fin, arriba?.fin ?? fin), ahora: Math.max(fin + cuanto, arriba?.ahora ?? 0) };
  }
}

/**
 * What moves down from a height on. What is drawn round its first line begins a little above that, and goes along; what marks
 * lines that stay as well, stays.
 */
function desde(piezas: Pieza[], umbral: number, mide: (r: Region) => Caja): Pieza[] {
  const abajo = (p: Pieza): boolean => p.y >= umbral - 1;
  const rodea = ({ r, y }: Pieza): boolean => {
    const marco = mide(r);
    const fin = y + marco.h;
    const suyas = piezas.filter((p) => {
      if (p.r.calco || p.y >= fin) return false;
      const b = mide(p.r);
      return seCruzan(b, marco) && 2 * (Math.min(fin, p.y + b.h) - Math.max(y, p.y)) >= b.h;
    });
    return fin > umbral && y > umbral - HOLGURA && suyas.length > 0 && suyas.every(abajo);
  };
  return piezas.filter((p) => abajo(p) || (p.r.calco && rodea(p)));
}

/** Moves down, in the list, everything from the first region that a grown one covers; answers by how much. */
function baja(doc: Documento, piezas: Pieza[], crecida: Pieza, mide: (r: Region) => Caja, margen: number): number {
  const b = mide(crecida.r);
  const linea = crecida.y + b.h + margen;
  let umbral = Number.POSITIVE_INFINITY;
  for (const otra of piezas) {
    // The top is known without measuring; only candidates are measured.
    if (otra === crecida || otra.r.calco || rodeada(otra, crecida)) continue;
    if (otra.y <= crecida.y + ROCE || otra.y >= linea || otra.y >= umbral) continue;
    if (seCruzan(mide(otra.r), b)) umbral = otra.y;
  }
  const delta = Math.ceil(linea - umbral);
  if (!(delta > 0)) return 0;
  // one that has just come takes the place of the line that it sends down, also within a ring
  const otras = umbral - crecida.y < LINEA ? piezas.filter((p) => p !== crecida) : piezas;
  corre(doc, desde(otras, umbral, mide), delta, mide);
  return delta;
}

/**
 * Makes room below regions that grew: everything from the first region that one would cover moves down together, so the
 * sheet keeps its arrangement. It is no step of its own: undoing what made them grow brings the others back. Returns the
 * pixels moved.
 */
export function apartaDebajo(doc: Documento, crecidas: Region[], margen = 14): number {
  const piezas = [...doc.regions.values()].map((r) => ({ r, y: r.y }));
  const mide = mideUnaVez();
  const suyas = piezas.filter((p) => crecidas.includes(p.r) && !p.r.calco).toSorted((a, b) => a.y - b.y);
  const por = new Map(suyas.map((p) => [p.r, baja(doc, piezas, p, mide, margen)]));
  lleva(doc, piezas, por);
  const empujan = [...por].flatMap(([r, cuanto]) => (cuanto > 0 ? r : []));
  if (empujan.length > 0) doc.emit('empuja', empujan);
  return [...por.values()].reduce((suma, cuanto) => suma + cuanto, 0);
}

/**
 * Makes room for regions that have come together and keep their places among themselves: from the first region that one of
 * them covers, everything that follows goes on below the last. Part of a step like any room. Returns the pixels moved.
 */
export function apartaJuntas(doc: Documento, juntas: readonly Region[], margen = 14): number {
  const nuevas = juntas.filter((r) => !r.calco).map(sitioDe);
  if (nuevas.length === 0) return 0;
  const arriba = Math.min(...nuevas.map((b) => b.y));
  const otras = [...doc.regions.values()].filter((r) => !juntas.includes(r));
  const tapada = (r: Region): boolean => {
    if (r.calco || r.y <= arriba + ROCE) return false;
    const b = sitioDe(r);
    return nuevas.some((n) => seCruzan(n, b) && b.y < n.y + n.h + margen && n.y < b.y + b.h);
  };
  const umbral = Math.min(...otras.filter(tapada).map((r) => r.y));
  const delta = Math.ceil(Math.max(...nuevas.map((b) => b.y + b.h)) + margen - umbral);
  if (!(delta > 0)) return 0;
  const mide = mideUnaVez();
  const siguen = desde(
    otras.map((r) => ({ r, y: r.y })),
    umbral,
    mide,
  );
  corre(doc, siguen, delta, mide);
  lleva(doc, siguen, new Map([[juntas.at(-1)!, delta]]));
  return delta;
}
