import { DOMINIO_PROPIO } from '../../../datos/sitios';

const PAGINA = 'visor-geogebra.html';

export interface Visor {
  url: string;
  /** To which origin its messages go. */
  origen: string;
  /** It runs where it cannot reach the sheet. */
  aislado: boolean;
}

/** Each host by its other name: for a browser they are two sites. */
const OTRO_NOMBRE: Readonly<Record<string, string>> = {
  '127.0.0.1': 'localhost',
  localhost: '127.0.0.1',
  ...(DOMINIO_PROPIO && { [DOMINIO_PROPIO]: `www.${DOMINIO_PROPIO}`, [`www.${DOMINIO_PROPIO}`]: DOMINIO_PROPIO }),
};

/** Where the page is in which GeoGebra runs, for a sheet at this address. */
export function visorUrl({ protocol, hostname, href }: Pick<Location, 'protocol' | 'hostname' | 'href'>): Visor {
  const u = new URL(PAGINA, href);
  // Each local file is a site of its own.
  if (protocol === 'file:') return { url: u.href, origen: '*', aislado: true };
  const otro = OTRO_NOMBRE[hostname.toLowerCase()];
  if (otro) u.hostname = otro;
  return { url: u.href, origen: u.origin, aislado: otro !== undefined };
}

/**
 * Whether the viewer's page, at this address, may hear a message from this origin: only a sheet for which it is the viewer
 * sends one. What a construction contains runs with the rights of the page's own address.
 */
export function esDeLaHoja(aqui: Pick<Location, 'protocol' | 'hostname' | 'href'>, origen: string): boolean {
  // Pages opened from disk have no origin to name, and no page of a site can hold them in a frame.
  if (aqui.protocol === 'file:') return origen === 'null' || origen === 'file://';
  // The two names are each other's viewer.
  return origen === visorUrl(aqui).origen;
}
