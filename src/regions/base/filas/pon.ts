import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { Document } from '../../../core/documento';
import type { Documento, Region } from '../../../core/documento/tipos';
import { TORV } from '../../../torv';
import { medidaPrevista, registroDe } from './registros';
import { type Medida, type Paginas, reparte, TRAS_FILA } from './reparte';
import { baja, desde, hastaDonde, pasoBaja, recoloca } from './sitio';

/** Between the region and what is written, and between that and what follows. */
const AIRE = 18;
const [ESTRECHO, ANCHO] = [560, 760];
/** The widest line. */
const LINEA = 700;
/** For a region that cannot be measured. */
const ALTO = 380;
/** Formulas get their size when they are calculated, plots when they are drawn: then all is laid out again. */
const RETOQUES = [60, 400, 1200];

/** Where rows begin: their left side, and the foot of what they stand below. */
export interface Sitio {
  x: number;
  pie: number;
}

interface Escrita {
  region: Region;
  prevista: Medida;
}

export function paginas({ meta }: Documento): Paginas {
  const hoja = TORV.Sheet?.instancia;
  const diseno = meta.pagina as { hf?: unknown } | undefined;
  return { alto: !hoja || hoja.pageMode === 'libre' ? 0 : hoja.pageSize().h, bandas: Boolean(diseno?.hf) };
}

function anade(doc: Documento, b: Bloque, n: number, ancho: number, sitio: { x: number; y: number }): Escrita[] {
  if (!Document.types().includes(b.tipo)) return [];
  try {
    const region = doc.add({ ...registroDe(b, n, ancho), ...sitio }, { select: false });
    return [{ region, prevista: medidaPrevista(b, n, ancho) }];
  } catch (error) {
    console.warn('no se pudo escribir en la hoja', b.tipo, error);
    return [];
  }
}

function medida({ region, prevista }: Escrita): Medida {
  const { w, h } = region.bounds();
  return { ...prevista, w: w || prevista.w, h: h > 8 ? h : prevista.h };
}

/** Takes rows away, as a part of the step that writes others in their place; what stood below them comes up. */
export function quitaFilas(doc: Documento, ids: readonly string[]): Sitio {
  const cajas = ids.flatMap((id) => doc.regions.get(id)?.bounds() ?? []);
  const pie = Math.min(...cajas.map((b) => b.y)) - AIRE;
  const fin = Math.max(...cajas.map((b) => b.y + b.h));
  doc.remove([...ids]);
  const debajo = desde(doc, fin);
  const sigue = Math.min(fin + TRAS_FILA, ...debajo.map((r) => r.y));
  doc.history.push(pasoBaja(doc, debajo, pie - sigue));
  return { x: Math.min(...cajas.map((b) => b.x)), pie };
}

/**
 * Writes rows of formulas, texts, sliders and plots below a region, as one undo step in which all that stands lower
 * makes room. `antes` runs first in the same step. `sitio`: where rows stood that these replace. Answers the ids of what
 * was written.
 */
export function ponFilas(
  region: Region,
  filas: FilasDeBloques,
  etiqueta: string,
  antes?: (doc: Documento) => void,
  sitio?: Sitio,
): string[] {
  const { doc } = region;
  const ancho = Math.min(ANCHO, Math.max(ESTRECHO, region.w || 640));
  const linea = Math.max(ancho, LINEA);
  const { x, pie } = sitio ?? { x: region.x, pie: region.y + (region.bounds().h || ALTO) };
  const debajo = desde(doc, pie).filter((r) => r !== region);
  const alturas = new Map(debajo.map((r) => [r, r.y]));
  const y = hastaDonde(doc, pie, x, linea, region) + AIRE;
  let escritas: Escrita[][] = [];

  /** Puts everything written in its place; by how much what stands below has to be lower than at the start. */
  const coloca = (): number => {
    const { sitios, fin } = reparte(
      escritas.map((fila) => fila.map(medida)),
      { x, y, ancho: linea, paginas: paginas(doc) },
    );
    for (const [i, { region: r }] of escritas.flat().entries()) doc.move(r.id, sitios[i]!.x, sitios[i]!.y, true);
    return Math.ceil(fin - pie);
  };

  doc.history.batch(etiqueta, () => {
    antes?.(doc);
    escritas = filas.map((fila) => fila.flatMap((b) => anade(doc, b, fila.length, ancho, { x, y })));
    escritas = escritas.filter((fila) => fila.length > 0);
    if (escritas.length === 0) return;
    // in their order before anything is calculated: a definition counts only for what stands below it
    coloca();
    doc.recompute();
    doc.history.push(pasoBaja(doc, debajo, coloca()));
  });

  const ids = escritas.flat().map((e) => e.region.id);
  if (ids.length > 0) {
    const todas = [...ids, ...debajo.map((r) => r.id)];
    const ajusta = (): void => {
      const cuanto = coloca();
      // Texts push by themselves what they reach: the first one below tells how far that went.
      const [primera] = debajo.filter((r) => doc.regions.has(r.id)).sort((a, b) => alturas.get(a)! - alturas.get(b)!);
      if (primera) baja(doc, debajo, alturas.get(primera)! + cuanto - primera.y);
    };
    retoca(doc, ids, () => recoloca(doc, todas, ajusta));
  }
  return ids;
}

/** Lays out again while nothing else has been done on the sheet: from then on every region is where its user has it. */
function retoca(doc: Documento, ids: readonly string[], coloca: () => void): void {
  let paso: unknown;
  // An outer batch ends with the caller.
  queueMicrotask(() => {
    paso = doc.history.pila.at(-1);
  });
  for (const ms of RETOQUES) {
    setTimeout(() => {
      if (doc.history.pila.at(-1) === paso && ids.every((id) => doc.regions.has(id))) coloca();
    }, ms);
  }
}
