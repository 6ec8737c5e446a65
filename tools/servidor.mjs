// Serves a folder of files, as any plain web server would.
import { createHash } from 'node:crypto';
import { createReadStream, realpathSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { extname, join, sep } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';

const TIPOS = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.torv': 'application/json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
  '.zip': 'application/zip',
};
const SE_COMPRIMEN = new Set(['.css', '.html', '.js', '.json', '.mjs', '.svg', '.wasm']);
// These carry a digest in their names: what they hold never changes.
const FIJOS = /^\/(assets|python|letras)\//;
const INTENTOS = 20;

const comprime = promisify(brotliCompress);
const comprimidos = new Map();

/** The file behind an address, or null when it is none of the folder's. */
function busca(carpeta, direccion) {
  try {
    const ruta = decodeURIComponent(new URL(direccion, 'http://local').pathname);
    const fichero = join(carpeta, ruta.endsWith('/') ? `${ruta}index.html` : ruta);
    if (!fichero.startsWith(carpeta + sep) || fichero.includes('\0')) return null;
    const datos = statSync(fichero);
    return datos.isFile() ? { ruta, fichero, datos } : null;
  } catch {
    return null;
  }
}

/** The part of a file that a media element asks for: first and last byte, or null for all of it. */
export function tramo(rango, bytes) {
  const partes = /^bytes=(\d*)-(\d*)$/.exec(rango ?? '');
  if (!partes || (!partes[1] && !partes[2])) return null;
  const desde = partes[1] ? Number(partes[1]) : Math.max(0, bytes - Number(partes[2]));
  const hasta = partes[1] && partes[2] ? Math.min(Number(partes[2]), bytes - 1) : bytes - 1;
  return desde <= hasta ? { desde, hasta } : null;
}

function cabeceras(peticion, { ruta, fichero, datos }) {
  const salida = {
    'content-type': TIPOS[extname(fichero).toLowerCase()] ?? 'application/octet-stream',
    'cache-control': FIJOS.test(ruta) ? 'max-age=31536000, immutable' : 'no-cache',
    etag: `"${datos.size.toString(36)}-${Math.round(datos.mtimeMs).toString(36)}"`,
    'accept-ranges': 'bytes',
    'x-content-type-options': 'nosniff',
  };
  // With these the page may share memory with its workers, so a calculation can be stopped without losing the
  // engine. Embedded pages then need the frame attribute "credentialless", which only this family of browsers knows.
  if (/Chrome\//.test(peticion.headers['user-agent'] ?? '')) {
    salida['cross-origin-opener-policy'] = 'same-origin';
    salida['cross-origin-embedder-policy'] = 'credentialless';
  }
  return salida;
}

async function comprimido(fichero, etag) {
  const clave = fichero + etag;
  if (!comprimidos.has(clave)) {
    const calidad = { [constants.BROTLI_PARAM_QUALITY]: 5 };
    comprimidos.set(clave, comprime(await readFile(fichero), { params: calidad }));
  }
  return comprimidos.get(clave);
}

// Within one machine compressing takes longer than sending.
const vieneDeFuera = (peticion) => !/^(::1|(::ffff:)?127\.)/.test(peticion.socket.remoteAddress ?? '');

async function responde(carpeta, peticion, respuesta) {
  const hallado = busca(carpeta, peticion.url);
  if (!hallado) return respuesta.writeHead(404, { 'content-type': 'text/plain' }).end('No está');
  const { fichero, datos } = hallado;
  const comunes = cabeceras(peticion, hallado);
  if (peticion.headers['if-none-match'] === comunes.etag) return respuesta.writeHead(304, comunes).end();
  if (peticion.method === 'HEAD') return respuesta.writeHead(200, { ...comunes, 'content-length': datos.size }).end();

  const parte = tramo(peticion.headers.range, datos.size);
  if (parte) {
    const { desde, hasta } = parte;
    const rango = `bytes ${desde}-${hasta}/${datos.size}`;
    respuesta.writeHead(206, { ...comunes, 'content-range': rango, 'content-length': hasta - desde + 1 });
    return pipeline(createReadStream(fichero, { start: desde, end: hasta }), respuesta);
  }
  const acepta = /\bbr\b/.test(peticion.headers['accept-encoding'] ?? '');
  if (acepta && SE_COMPRIMEN.has(extname(fichero)) && vieneDeFuera(peticion)) {
    const cuerpo = await comprimido(fichero, comunes.etag);
    const extra = { 'content-encoding': 'br', vary: 'accept-encoding', 'content-length': cuerpo.length };
    return respuesta.writeHead(200, { ...comunes, ...extra }).end(cuerpo);
  }
  respuesta.writeHead(200, { ...comunes, 'content-length': datos.size });
  return pipeline(createReadStream(fichero), respuesta);
}

const escucha = (servidor, puerto, anfitrion) =>
  new Promise((listo, falla) => {
    servidor.once('error', falla);
    servidor.listen(puerto, anfitrion, () => {
      servidor.off('error', falla);
      listo(servidor.address().port);
    });
  });

/** Which folder a server shows, without telling anybody where it lies. */
const SENA = 'x-torv-carpeta';
const senaDe = (carpeta) => createHash('sha256').update(realpathSync(carpeta)).digest('hex').slice(0, 16);

/** Whether this address shows the same folder. */
async function esLaMisma(url, sena) {
  try {
    const { headers } = await fetch(url, { method: 'HEAD', signal: AbortSignal.timeout(2000) });
    return headers.get(SENA) === sena;
  } catch {
    return false;
  }
}

/**
 * Serves the folder on the first free port from this one on; gives its address and how to stop. `unico`: when another
 * server shows the folder already, gives that one's address, with `ya`; browsers keep what they store by the port.
 */
export async function sirve(carpeta, { puerto = 0, anfitrion = '127.0.0.1', unico = false } = {}) {
  const sena = unico && senaDe(carpeta);
  const servidor = createServer((peticion, respuesta) => {
    if (sena) respuesta.setHeader(SENA, sena);
    responde(carpeta, peticion, respuesta).catch(() => respuesta.destroy());
  });
  for (let intento = 0; ; intento++) {
    try {
      const abierto = await escucha(servidor, puerto && puerto + intento, anfitrion);
      return { url: `http://localhost:${abierto}/`, cierra: () => servidor.close() };
    } catch (error) {
      if (error.code !== 'EADDRINUSE' || intento >= INTENTOS) throw error;
      const url = `http://localhost:${puerto + intento}/`;
      if (sena && (await esLaMisma(url, sena))) return { url, ya: true, cierra: () => {} };
    }
  }
}
