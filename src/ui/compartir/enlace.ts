import { DOMINIO_PROPIO } from '../../datos/sitios';
import { aBase64, motivoDe } from '../../kits/comun';
import { deEsteEquipo } from '../../kits/gemelo';
import { infla } from '../../math/documentos/zip/infla';
import { TORV } from '../../torv';

/** A sheet in a link, once it is out of it. */
export const TOPE_ENLACE = 20 * 1024 * 1024;

const GRANDE = 'La hoja del enlace es demasiado grande (más de 20 MB) y no se abre.';
const AJENO = 'Ese enlace no lleva una hoja de Torvaly.';
const INCOMPLETO = 'El enlace está incompleto o se cortó al copiarlo. Cópialo entero, de principio a fin.';
const DANADO = 'El enlace está dañado: lo que lleva dentro no es una hoja válida.';

export interface Enlace {
  url: string;
  /** What the link carries, and the sheet's text before it was compressed. */
  bytes: number;
  crudo: number;
  comprimido: boolean;
  regiones: number;
  /** It opens the published program, while this one runs elsewhere. */
  web: boolean;
  /** No other device can open it. */
  soloAqui: boolean;
}

/** Where the program is published; empty while it is nowhere. */
export const WEB = DOMINIO_PROPIO && `https://${DOMINIO_PROPIO}/`;

/** The address that a link begins with: the page's own one, unless others cannot open that and there is a published one. */
export function baseDe(pagina: URL, web: string): Pick<Enlace, 'url' | 'web' | 'soloAqui'> {
  const propia = pagina.href.split('#')[0]!;
  const cerrada = !/^https?:$/.test(pagina.protocol) || deEsteEquipo(pagina.hostname);
  return cerrada && web ? { url: web, web: true, soloAqui: false } : { url: propia, web: false, soloAqui: cerrada };
}

const aBase64url = (bytes: Uint8Array): string =>
  aBase64(bytes).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');

function deBase64url(texto: string): Uint8Array {
  if (!/^[\w-]*$/.test(texto) || texto.length % 4 === 1) throw new Error(INCOMPLETO);
  return Uint8Array.from(atob(texto.replace(/-/g, '+').replace(/_/g, '/')), (c) => c.charCodeAt(0));
}

/** Null where the browser cannot. */
async function comprime(bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array | null> {
  try {
    const flujo = new Blob([bytes]).stream().pipeThrough(new CompressionStream('deflate-raw'));
    return new Uint8Array(await new Response(flujo).arrayBuffer());
  } catch {
    return null;
  }
}

/** A sheet, or the one on the screen, as a link that holds it whole. */
export async function enlace(json?: object): Promise<Enlace> {
  const hoja = json ?? TORV.App?.doc?.serialize();
  if (!hoja) throw new Error('No hay hoja que compartir.');
  const crudo = new TextEncoder().encode(JSON.stringify(hoja));
  const comprimidos = await comprime(crudo);
  const bytes = comprimidos ?? crudo;
  const base = baseDe(new URL(location.href), WEB);
  const { regions } = hoja as { regions?: unknown };
  return {
    ...base,
    url: `${base.url}#h=${comprimidos ? 'z' : 'p'}${aBase64url(bytes)}`,
    bytes: bytes.length,
    crudo: crudo.length,
    comprimido: comprimidos !== null,
    regiones: Array.isArray(regions) ? regions.length : 0,
  };
}

async function bytesDe(frag: string): Promise<Uint8Array> {
  const [marca, resto] = [frag[0], frag.slice(1)];
  if (marca !== 'z' && marca !== 'p') throw new Error(AJENO);
  // measured before anything is made of it
  if (resto.length * 0.75 > TOPE_ENLACE) throw new Error(GRANDE);
  const bytes = deBase64url(resto);
  return marca === 'p' ? bytes : infla(bytes, TOPE_ENLACE, { danado: INCOMPLETO, grande: GRANDE });
}

/** The sheet in a link, from what follows «h=». It is only read: nothing in it has been checked. */
export async function lee(frag: string): Promise<unknown> {
  try {
    const texto = new TextDecoder().decode(await bytesDe(frag));
    try {
      return JSON.parse(texto);
    } catch (cause) {
      throw new Error(DANADO, { cause });
    }
  } catch (cause) {
    throw new Error(motivoDe(cause) || 'No se pudo leer la hoja del enlace.', { cause });
  }
}
