import { decide, type Trato } from './sw/decide';

/** Written in by the build: the version, the program's own files and the hosts of the optional Python packages. */
declare const SW_VERSION: string;
declare const SW_PROPIOS: string[];
declare const SW_AJENOS: string[];

interface Trabajador extends EventTarget {
  skipWaiting(): Promise<void>;
  clients: { claim(): Promise<void> };
  registration: { scope: string; active: unknown };
}
type Extendible = Event & { waitUntil(p: Promise<unknown>): void };
type Pedida = Extendible & { request: Request; respondWith(r: Promise<Response>): void };

const sw = globalThis as unknown as Trabajador;
const PROPIA = `torv-v${SW_VERSION}`;
const BIBLIOTECAS = 'torv-cdn';
const VOZ = 'torv-voz';

const texto = (status: number, mensaje: string): Response =>
  new Response(mensaje, { status, headers: { 'content-type': 'text/plain; charset=utf-8' } });

/** Stores a file; one that the server lacks does not cost the others. False when the network failed. */
async function trae(caja: Cache, ruta: string): Promise<boolean> {
  try {
    const respuesta = await fetch(new Request(ruta, { cache: 'reload' }));
    if (respuesta.ok) await caja.put(ruta, respuesta);
    return true;
  } catch {
    return false;
  }
}

async function instala(): Promise<void> {
  const caja = await caches.open(PROPIA);
  const llegan = await Promise.all(SW_PROPIOS.map((ruta) => trae(caja, ruta)));
  // Cut off half way, an update must not take the place of what starts without a network. The next visit tries again.
  if (sw.registration.active && llegan.includes(false)) throw new Error('la versión nueva no llegó entera');
  await sw.skipWaiting();
}

/** The own files that are not stored: the network may have failed during the first visit. */
async function faltan(): Promise<string[]> {
  const hay = new Set((await (await caches.open(PROPIA)).keys()).map(({ url }) => url.split('?')[0]));
  return SW_PROPIOS.map((ruta) => new URL(ruta, sw.registration.scope).href).filter((url) => !hay.has(url));
}

async function activa(): Promise<void> {
  const viejas = (await caches.keys()).filter((n) => ![PROPIA, BIBLIOTECAS, VOZ].includes(n));
  await Promise.all(viejas.map((n) => caches.delete(n)));
  await sw.clients.claim();
}

async function estricta(destino: string): Promise<Response> {
  const guardada = await (await caches.open(BIBLIOTECAS)).match(destino, { ignoreVary: true });
  return guardada ?? texto(504, `No está guardado para usar sin conexión: ${destino}`);
}

async function biblioteca(peticion: Request): Promise<Response> {
  const caja = await caches.open(BIBLIOTECAS);
  const guardada = await caja.match(peticion, { ignoreVary: true });
  if (guardada) return guardada;
  const respuesta = await fetch(peticion);
  if (respuesta.ok && respuesta.status !== 206) void caja.put(peticion, respuesta.clone()).catch(() => {});
  return respuesta;
}

async function voz(peticion: Request): Promise<Response> {
  try {
    const caja = await caches.open(VOZ);
    const clave = peticion.url.split('?')[0]!;
    const guardada = await caja.match(clave);
    if (guardada) return guardada;
    // The whole clip: a media element takes it also when it asked for a piece.
    const respuesta = await fetch(clave, { credentials: 'same-origin' });
    if (respuesta.status === 200) void caja.put(clave, respuesta.clone()).catch(() => {});
    return respuesta;
  } catch {
    return fetch(peticion);
  }
}

/** The stored copy of an own file; a folder is its page. */
async function copia(peticion: Request): Promise<Response | undefined> {
  const caja = await caches.open(PROPIA);
  const url = peticion.url.split(/[?#]/)[0]!;
  const sinQuery = { ignoreSearch: true };
  return (
    (await caja.match(url, sinQuery)) ?? (url.endsWith('/') ? caja.match(`${url}index.html`, sinQuery) : undefined)
  );
}

/** The network first, so that a new version shows at once. */
async function propia(peticion: Request, documento: boolean): Promise<Response> {
  try {
    const respuesta = await fetch(peticion, documento ? { cache: 'no-cache' } : undefined);
    // A server in trouble, or one that was updated and no longer has the pieces of the page that is open.
    if (!respuesta.ok && (!documento || respuesta.status >= 500)) return (await copia(peticion)) ?? respuesta;
    if (respuesta.ok && respuesta.status !== 206) {
      const guardada = respuesta.clone();
      void caches
        .open(PROPIA)
        .then((c) => c.put(peticion, guardada))
        .catch(() => {});
    }
    return respuesta;
  } catch {
    const ruta = new URL(peticion.url).pathname;
    return (await copia(peticion)) ?? texto(503, `Sin conexión y sin copia guardada de ${ruta}`);
  }
}

function atiende(trato: Trato, peticion: Request): Promise<Response> | null {
  switch (trato.clase) {
    case 'navegador':
      return null;
    case 'estricta':
      return estricta(trato.destino);
    case 'red':
      return fetch(peticion);
    case 'biblioteca':
      return biblioteca(peticion);
    case 'voz':
      return voz(peticion);
    case 'propia':
      return propia(peticion, trato.documento);
  }
}

sw.addEventListener('install', (ev) => (ev as Extendible).waitUntil(instala()));
sw.addEventListener('activate', (ev) => (ev as Extendible).waitUntil(activa()));
sw.addEventListener('message', (ev) => {
  const { data, ports } = ev as MessageEvent;
  if (data === 'skipWaiting') void sw.skipWaiting();
  const contesta = async (): Promise<void> => ports[0]?.postMessage({ version: SW_VERSION, faltan: await faltan() });
  if (data === 'faltan') (ev as Extendible).waitUntil(contesta());
});
sw.addEventListener('fetch', (ev) => {
  const { request, respondWith } = ev as Pedida;
  const respuesta = atiende(decide(request, new URL(sw.registration.scope), SW_AJENOS), request);
  if (respuesta) respondWith.call(ev, respuesta);
});
