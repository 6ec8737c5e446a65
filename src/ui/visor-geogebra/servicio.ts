/*
 * Brings GeoGebra's applet script into the page and turns the id of a published material into
 * something that can be opened or into a message for the user. The two halves share only the
 * settings in GEOGEBRA. On the script side, callers share one pending promise in enCamino, and the
 * constructor is read from the global scope once the script has run. On the material side, the
 * type decides the path: a book is searched page by page, anything else is judged by its own
 * elements. Refusals come back as values, whereas a failed first request rejects.
 */
import { GEOGEBRA } from '../../datos/sitios';

/** GeoGebra in the page, as its makers publish it. */
export interface Applet {
  getAllObjectNames(): string[];
  getObjectType(nombre: string): string;
  getValue(nombre: string): number;
  getXcoord(nombre: string): number;
  getYcoord(nombre: string): number;
  getBase64(): string;
  getPNGBase64(escala: number, transparente: boolean, dpi: number): string;
  setValue(nombre: string, v: number): void;
  setCoords(nombre: string, x: number, y: number): void;
  setSize(w: number, h: number): void;
  registerAddListener?(fn: () => void): void;
  registerRemoveListener?(fn: () => void): void;
  registerUpdateListener?(fn: () => void): void;
  registerRenameListener?(fn: () => void): void;
  registerClearListener?(fn: () => void): void;
}

type Constructor = new (parametros: Record<string, unknown>, html5: boolean) => { inject(id: string): void };

/** How long its script may take, in ms. */
const ESPERA = 30_000;
const MAX_PAGINAS = 40;

const constructora = (): Constructor | undefined => (globalThis as { GGBApplet?: Constructor }).GGBApplet;

let enCamino: Promise<Constructor> | null = null;

/**
 * The promise settles once, so whichever comes first of load, error and time limit decides and the
 * later ones change nothing. A script that loads without leaving GGBApplet behind counts as a
 * failure too.
 */
function trae(): Promise<Constructor> {
  return new Promise((resuelve, rechaza) => {
    const guion = document.createElement('script');
    const falla = (): void => rechaza(new Error('GeoGebra no llegó'));
    const reloj = setTimeout(falla, ESPERA);
    guion.async = true;
    guion.src = GEOGEBRA.guion;
    guion.onerror = falla;
    guion.onload = () => {
      clearTimeout(reloj);
      const Clase = constructora();
      if (Clase) resuelve(Clase);
      else falla();
    };
    document.head.append(guion);
  });
}

/** Fetched once for all constructions of the page; when it failed, asked for again. */
export function deploy(): Promise<Constructor> {
  // Asking the global first means that a script which arrives after its time limit is still used
  // by the next call, with no second tag.
  const hecha = constructora();
  if (hecha) return Promise.resolve(hecha);
  // Only an explicit false refuses at once; true does not prove a connection, so the request
  // itself must decide.
  if (navigator.onLine === false) return Promise.reject(new Error('sin conexión'));
  // The slot is filled before anything is awaited, so two calls in a row add a single script tag.
  // It is emptied before the error is passed on, so a caller who retries on rejection starts a new
  // download.
  enCamino ??= trae().catch((error: unknown) => {
    enCamino = null;
    throw error;
  });
  return enCamino;
}

interface Pagina {
  id?: string;
  title?: string;
}

export interface Material {
  type?: string;
  title?: string;
  elements?: { type?: string }[];
  chapters?: { pages?: Pagina[] }[];
}

async function pideMaterial(id: string): Promise<Material> {
  // The inner route is encoded whole to travel as the value of one parameter; an & or # in the id
  // would otherwise cut it short.
  const path = encodeURIComponent(`/materials/${id}?scope=basic`);
  const respuesta = await fetch(`${GEOGEBRA.consulta}?path=${path}`, { credentials: 'omit' });
  if (!respuesta.ok) throw new Error(`http ${respuesta.status}`);
  return respuesta.json() as Promise<Material>;
}

const tieneConstruccion = ({ type, elements = [] }: Material): boolean =>
  type === 'ggb' || elements.some((e) => e.type === 'G' || e.type === 'E');

export type Resuelto = { id: string; titulo: string; aviso?: string } | { error: string };

/** The first page of a book that holds a construction. */
async function enLibro({ title = '', chapters = [] }: Material): Promise<Resuelto> {
  const sitio = GEOGEBRA.nombre;
  // Pages without an id cannot be asked for and go before the cut, so MAX_PAGINAS counts real
  // requests. The number of pages in the notice is also taken from this filtered list: with 60
  // usable pages it says 60, though at most 40 are tried.
  const paginas = chapters.flatMap((c) => c.pages ?? []).filter((p) => p.id);
  for (const { id = '', title: listado = '' } of paginas.slice(0, MAX_PAGINAS)) {
    // Pages are asked for one after another, so the first match in reading order wins and later
    // ones cost no request. A page that fails becomes null and is skipped, without ending the
    // search.
    const pagina = await pideMaterial(id).catch(() => null);
    if (!pagina || !tieneConstruccion(pagina)) continue;
    const libro = `«${title.trim()}», ${paginas.length} páginas`;
    const aviso = `Ese enlace es un libro de ${sitio} (${libro}): se abrió su primera construcción. Para otra, abre esa página en ${sitio} y pega su enlace.`;
    return { id, titulo: pagina.title || listado, aviso };
  }
  return {
    error: `Ese enlace es un LIBRO de ${sitio} y no se encontró ninguna construcción en sus páginas. Abre la página concreta en ${sitio} y pega su enlace.`,
  };
}

/** What a published material leads to. */
export async function resuelveMaterial(id: string): Promise<Resuelto> {
  const material = await pideMaterial(id);
  if (material.type === 'book') return enLibro(material);
  // Only a 'ws' without a construction is refused. Another type, or none at all, is let through
  // with its id.
  if (tieneConstruccion(material) || material.type !== 'ws') return { id, titulo: material.title ?? '' };
  const sitio = GEOGEBRA.nombre;
  return {
    error: `Esa actividad de ${sitio} no tiene ninguna construcción de GeoGebra (solo texto o preguntas): aquí no hay nada que mostrar. Ábrela en ${sitio}.`,
  };
}
