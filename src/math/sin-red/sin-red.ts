import { coma } from '../../core/comun/texto';
import { escritorio } from '../../core/puentes';
import type { ArchivoSinRed, CatalogoSinRed } from '../../datos/sin-red-catalogo';
import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { urlEstricta as escribeEstricta, deEstricta as leeEstricta } from './direccion';

/** The cache that the service worker serves the runtime from. */
export const CAJA = 'torv-cdn';

const MB = 2 ** 20;
const GB = 2 ** 30;

const conComa = (n: number): string => coma(n.toFixed(1));

/** A size as people read it: 12,4 MB. */
export function megas(bytes: number): string {
  const b = Number(bytes) || 0;
  if (b < MB) return `${Math.max(1, Math.round(b / 1024))} kB`;
  return b >= GB ? `${conComa(b / GB)} GB` : `${conComa(b / MB)} MB`;
}

export type Entorno = 'archivo' | 'escritorio' | 'android' | 'web';

export function entorno(): Entorno {
  if (location.protocol === 'file:') return 'archivo';
  if (escritorio()) return 'escritorio';
  return TORV.Android?.activo ? 'android' : 'web';
}

/** The runtime's folder inside the program, where the shell carries one; on a web server it is on the server. */
export function indiceLocal(documento: Document = document, base = documento.baseURI): string | null {
  const carpeta = documento.querySelector<HTMLMetaElement>('meta[name="torv-python"]')?.content ?? '';
  if (!/^[\w./@-]+\/$/.test(carpeta) || carpeta.includes('..')) return null;
  try {
    return new URL(carpeta, base).href;
  } catch {
    return null;
  }
}

export const catalogo = (): CatalogoSinRed | null => TORV.SIN_RED_CATALOGO ?? null;

const hostDe = (url: string | undefined): string[] => {
  try {
    return url ? [new URL(url).host] : [];
  } catch {
    return [];
  }
};

export const urlEstricta = (publica: string, pagina = location.href): string => escribeEstricta(publica, pagina);

export const deEstricta = (ruta: string): string | null =>
  leeEstricta(ruta, hostDe(catalogo()?.paquetes), globalThis.location ?? { host: '', protocol: '' });

export interface Plan {
  grupos: CatalogoSinRed['grupos'];
  archivos: (ArchivoSinRed & { grupo: string })[];
  bytes: number;
}

const suma = (archivos: { bytes: number }[]): number => archivos.reduce((s, a) => s + a.bytes, 0);

/** The files of some groups, each once: two groups may build on the same package. */
export const archivosDe = (grupos: CatalogoSinRed['grupos']): Plan['archivos'] => [
  ...new Map(grupos.flatMap((g) => g.archivos.map((a) => [a.url, { ...a, grupo: g.id }] as const))).values(),
];

/** What the chosen groups need; the core always goes. */
export function plan(cat: CatalogoSinRed | null = catalogo(), elegidos: string[] = []): Plan {
  const grupos = (cat?.grupos ?? []).filter((g) => g.obligatorio || elegidos.includes(g.id));
  const archivos = archivosDe(grupos);
  return { grupos, archivos, bytes: suma(archivos) };
}

type Digestor = Pick<SubtleCrypto, 'digest'>;

/** The digest of some bytes, of the same kind as the one that it will be compared with. */
export async function huella(subtle: Digestor, bytes: BufferSource, esperada = 'sha384-'): Promise<string> {
  const bits = esperada.slice(3, 6);
  const cifras = new Uint8Array(await subtle.digest(`SHA-${bits}`, bytes));
  return `sha${bits}-${btoa(String.fromCharCode(...cifras))}`;
}

type Estado = 'bien' | 'falta' | 'mala';

async function mira(caja: Cache, subtle: Digestor, a: ArchivoSinRed): Promise<Estado> {
  const guardado = await caja.match(a.url, { ignoreVary: true });
  if (!guardado) return 'falta';
  return (await huella(subtle, await guardado.arrayBuffer(), a.sri)) === a.sri ? 'bien' : 'mala';
}

/** How large a file is that the catalogue cannot tell of: as it is stored, or as its server says. 0 when nobody knows. */
export async function peso({ caja, fetch }: Pick<Descarga, 'caja' | 'fetch'>, url: string): Promise<number> {
  const guardado = await caja.match(url, { ignoreVary: true });
  if (guardado) return (await guardado.blob()).size;
  const respuesta = await fetch(url, { method: 'HEAD', credentials: 'omit' }).catch(() => null);
  return (respuesta?.ok && Number(respuesta.headers.get('content-length'))) || 0;
}

export interface Revision {
  estan: number;
  faltan: string[];
  malas: string[];
  bytes: number;
  total: number;
}

/** What is stored with the right digest, what is missing and what is damaged. */
export async function revisa({
  caja,
  subtle,
  archivos,
}: {
  caja: Cache;
  subtle: Digestor;
  archivos: ArchivoSinRed[];
}): Promise<Revision> {
  const estados = await Promise.all(archivos.map((a) => mira(caja, subtle, a)));
  const con = (...que: Estado[]) => archivos.filter((_, i) => que.includes(estados[i]!));
  const buenos = con('bien');
  return {
    estan: buenos.length,
    faltan: con('falta', 'mala').map((a) => a.url),
    malas: con('mala').map((a) => a.url),
    bytes: suma(buenos),
    total: archivos.length,
  };
}

export interface Informe {
  ok: boolean;
  cancelado: boolean;
  bajados: number;
  yaEstaban: number;
  fallos: { url: string; msg: string }[];
  bytes: number;
}

interface Descarga {
  archivos: ArchivoSinRed[];
  caja: Cache;
  subtle: Digestor;
  fetch: typeof fetch;
  alProgreso?(hechos: number, total: number, nombre: string): void;
  cancelado?(): boolean;
}

/** The body of a response, told chunk by chunk. */
async function lee(respuesta: Response, llegan: (bytes: number) => void): Promise<Uint8Array<ArrayBuffer>> {
  if (!respuesta.body) {
    const todo = new Uint8Array(await respuesta.arrayBuffer());
    llegan(todo.length);
    return todo;
  }
  const trozos: Uint8Array[] = [];
  for (const lector = respuesta.body.getReader(); ; ) {
    const { done, value } = await lector.read();
    if (done) break;
    trozos.push(value);
    llegan(value.length);
  }
  return new Uint8Array(await new Blob(trozos as BlobPart[]).arrayBuffer());
}

async function baja(d: Descarga, a: ArchivoSinRed, llegan: (bytes: number) => void): Promise<void> {
  // Neither the browser's cache nor the service worker may keep a copy that nobody checked.
  const respuesta = await d.fetch(a.url, { mode: 'cors', credentials: 'omit', cache: 'no-store' });
  if (!respuesta?.ok) throw new Error(`el servidor contestó ${respuesta?.status || 'nada'}`);
  const bytes = await lee(respuesta, llegan);
  if ((await huella(d.subtle, bytes, a.sri)) !== a.sri) {
    await d.caja.delete(a.url, { ignoreVary: true });
    throw new Error(`la huella no cuadra (llegó otra cosa: ${bytes.length} bytes)`);
  }
  const headers = {
    'content-type': respuesta.headers.get('content-type') ?? 'application/octet-stream',
    'content-length': String(bytes.length),
  };
  await d.caja.put(a.url, new Response(bytes, { status: 200, headers }));
}

/** Stores what is missing, one file after another. A file enters the cache whole and checked, or not at all. */
export async function descarga(d: Descarga): Promise<Informe> {
  const total = suma(d.archivos);
  const informe: Informe = { ok: false, cancelado: false, bajados: 0, yaEstaban: 0, fallos: [], bytes: total };
  let hechos = 0;
  for (const a of d.archivos) {
    if (d.cancelado?.()) {
      informe.cancelado = true;
      break;
    }
    const nombre = a.url.split('/').at(-1) ?? a.url;
    const avisa = (): void => d.alProgreso?.(Math.min(hechos, total), total, nombre);
    const tope = hechos + a.bytes;
    avisa();
    const estado = await mira(d.caja, d.subtle, a);
    if (estado === 'bien') informe.yaEstaban++;
    else {
      if (estado === 'mala') await d.caja.delete(a.url, { ignoreVary: true });
      try {
        await baja(d, a, (n) => {
          hechos = Math.min(tope, hechos + n);
          avisa();
        });
        informe.bajados++;
      } catch (error) {
        informe.fallos.push({ url: a.url, msg: motivoDe(error) });
      }
    }
    hechos = tope;
    avisa();
  }
  informe.ok = informe.fallos.length === 0 && !informe.cancelado;
  return informe;
}

/** Removes stored files; answers how many there were. */
export async function borra({ caja, archivos }: { caja: Cache; archivos: ArchivoSinRed[] }): Promise<number> {
  const quitados = await Promise.all(archivos.map((a) => caja.delete(a.url, { ignoreVary: true })));
  return quitados.filter(Boolean).length;
}

const pegado = (texto: string | undefined): string => String(texto ?? '').replace(/\s/g, '');

export const factorBueno = (texto?: string): boolean => ['(x-1)*(x+1)', '(x+1)*(x-1)'].includes(pegado(texto));

export const derivadaBuena = (texto?: string): boolean => pegado(texto) === '3*x**2';
