import { sitioHecho } from './hueco-guardado';
import { copia } from './parches';
import { type Documento, FORMATO, type Hoja, type Meta, type Region } from './tipos';

const RE_VERSION = /^\d{1,3}\.\d{1,3}\.\d{1,3}$/;

/** Version of the running program, when the page carries one. */
function versionActual(): string | null {
  const version = (globalThis as { TORV_VERSION?: unknown }).TORV_VERSION;
  return typeof version === 'string' && RE_VERSION.test(version) ? version : null;
}

/**
 * True when sorting by position would put a region under one that it covers today: both have the same level, and
 * equal levels stack in the order of the file.
 */
function seCruzan(ordenadas: Region[], lugar: Map<Region, number>): boolean {
  // Written from top to bottom, as most sheets are, there is nothing to measure.
  if (ordenadas.every((r, i) => i === 0 || lugar.get(ordenadas[i - 1]!)! < lugar.get(r)!)) return false;
  const cajas = ordenadas.map((r) => r.bounds());
  return ordenadas.some((a, i) => {
    for (let j = i + 1; j < ordenadas.length && cajas[j]!.y < cajas[i]!.y + cajas[i]!.h; j++) {
      const b = ordenadas[j];
      const solapan = cajas[j]!.x < cajas[i]!.x + cajas[i]!.w && cajas[i]!.x < cajas[j]!.x + cajas[j]!.w;
      if (a.z === b!.z && solapan && lugar.get(b!)! < lugar.get(a)!) return true;
    }
    return false;
  });
}

/** The settings in one order, whoever set them first: a sheet that did not change is written as the same text. */
const escribeMeta = ({ grid, page, zoom, snap, rulers, created, pagina, fondo, regla, ...resto }: Meta): Meta => ({
  grid,
  page,
  zoom,
  snap: snap !== false,
  rulers: rulers !== false,
  ...(created !== undefined && { created }),
  ...(pagina !== undefined && { pagina }),
  ...(fondo !== undefined && { fondo }),
  ...(regla !== undefined && { regla }),
  ...resto,
});

/**
 * The sheet as it is saved: regions in reading order, and stacked on reopening as they are seen now. Later edits do not
 * reach it, so that a store may take its time.
 */
export function escribeHoja(doc: Documento): Hoja {
  const regiones = [...doc.regions.values()];
  const lugar = new Map(regiones.map((r, i) => [r, i]));
  const ordenadas = regiones.toSorted((a, b) => a.y - b.y || a.x - b.x);
  const registros = ordenadas.map((r) => r.serialize());
  if (seCruzan(ordenadas, lugar)) {
    const vistas = regiones.toSorted((a, b) => a.z - b.z || lugar.get(a)! - lugar.get(b)!);
    const nivel = new Map(vistas.map((r, i) => [r, i]));
    ordenadas.forEach((r, i) => {
      registros[i]!.z = nivel.get(r)!;
    });
  }
  const version = versionActual();
  const sitio = sitioHecho(doc);
  return {
    formato: FORMATO,
    app: 'Torvaly',
    title: doc.title,
    meta: { ...copia(escribeMeta(doc.meta)), ...(sitio && { sitio }) },
    saved: new Date().toISOString(),
    regions: registros,
    ...(version && { version }),
  };
}
