import type { Hoja } from '../../core/documento';
import { textoATurnos } from './a-turnos';
import { get, put } from './almacen';
import { clavesPesadas, tamano } from './pesadas';
import { resumenDeHoja } from './resumen';

/** A store takes smaller things faster than anybody could write them as text. */
const MUCHO = 200_000;

interface Parte {
  region: number;
  clave: string;
  texto: Blob;
}

interface Guardada {
  json?: Hoja;
  /** What the store would hold up the page for, as text. */
  partes?: Parte[];
  sesion?: string;
  /** All of it was in a file too when it was written. */
  enArchivo?: true;
}

/** The last write of each id: one that began earlier and ends later does not replace it. */
const escrituras = new Map<string, { fin?: Promise<boolean> }>();

const grandes = ({ regions }: Hoja): Omit<Parte, 'texto'>[] =>
  regions.flatMap((r, region) =>
    clavesPesadas(r.type)
      .filter((clave) => typeof r[clave] === 'object' && tamano(r[clave], MUCHO) >= MUCHO)
      .map((clave) => ({ region, clave })),
  );

async function enPartes(json: Hoja, cuales: readonly Omit<Parte, 'texto'>[]): Promise<Guardada> {
  const regions = json.regions.map((r) => ({ ...r }));
  const partes: Parte[] = [];
  for (const { region, clave } of cuales) {
    partes.push({ region, clave, texto: await textoATurnos(regions[region]![clave]) });
    delete regions[region]![clave];
  }
  return { json: { ...json, regions }, partes };
}

/** Stores a sheet as the document gave it, with what lists need to show it. */
export function guardaDoc(
  id: string,
  hoja: Hoja,
  { saved = Date.now(), ...resto }: Pick<Guardada, 'sesion' | 'enArchivo'> & { saved?: number } = {},
): Promise<boolean> {
  const ficha = {
    id,
    saved,
    title: hoja.title,
    regiones: hoja.regions.length,
    resumen: resumenDeHoja(hoja),
    ...resto,
  };
  const esta: { fin?: Promise<boolean> } = {};
  escrituras.set(id, esta);
  const escribe = async (): Promise<boolean> => {
    // A page that is closing has no more turns.
    const cuales = document.visibilityState === 'visible' ? grandes(hoja) : [];
    const cuerpo = cuales.length > 0 ? await enPartes(hoja, cuales) : { json: hoja };
    const ultima = escrituras.get(id)!;
    return ultima === esta ? put('docs', { ...ficha, ...cuerpo }) : ultima.fin!;
  };
  esta.fin = escribe();
  return esta.fin;
}

/** A stored sheet, whole. */
export async function leeDoc(id: string): Promise<Guardada | null> {
  const guardada = await get<Guardada>('docs', id);
  for (const { region, clave, texto } of guardada?.partes ?? []) {
    const suya = guardada!.json?.regions[region];
    if (suya) suya[clave] = JSON.parse(await texto.text());
  }
  return guardada;
}

/** Does it unless a window has the sheet open, which takes care of it itself. */
export const siEstaLibre = (sesion: string, fn: () => Promise<boolean>): Promise<boolean> =>
  navigator.locks?.request(`torv-${sesion}`, { ifAvailable: true }, (candado) => (candado ? fn() : false)) ??
  Promise.resolve(false);
