import { motivoDe } from '../../kits/comun';
import { registra } from '../../torv';
import { toast } from '../../ui/app/avisos';
import type { Reproductor } from '../reproductor';
import type { EscenaVideo } from '../tipos';

type Escenas = Promise<{ escenas: readonly EscenaVideo[] }>;

const ESCENAS: readonly (() => Escenas)[] = [
  () => import('../escenas-1'),
  () => import('../escenas-2'),
  () => import('../escenas-3'),
  () => import('../escenas-4'),
  () => import('../escenas-5'),
  () => import('../escenas-6'),
  () => import('../escenas-7'),
  () => import('../escenas-8'),
  () => import('../escenas-9'),
  () => import('../escenas-10'),
];

/** What the film is made of, by the names under which other parts of the program know it. */
const ARCHIVOS = [
  'js/ui/video-tutorial.js',
  'js/video/voz.js',
  'js/video/guion.js',
  ...ESCENAS.map((_, i) => `js/video/escenas-${i + 1}.js`),
  'css/video-tutorial.css',
];

const TOPE = 30_000;

/** A piece of the film, or the reason why it is not there. */
async function trae<T>(ruta: string, pide: () => Promise<T>): Promise<T> {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const tarde = new Promise<never>((_, falla) => {
    reloj = setTimeout(() => falla(new Error(`el archivo ${ruta} no llegó en ${TOPE / 1000} s`)), TOPE);
  });
  const llega = pide().catch((error) => {
    (globalThis.TORV_FALTAN ??= []).push(ruta.replace(/^js\/|\.js$/g, ''));
    const nombre = ruta.split('/').at(-1);
    const pista = '¿sin conexión y sin la copia guardada? Abra el programa una vez con red';
    throw new Error(`no llegó ${nombre} (${pista})`, { cause: error });
  });
  try {
    return await Promise.race([llega, tarde]);
  } finally {
    clearTimeout(reloj);
  }
}

let pedido: Promise<Reproductor> | undefined;

async function monta(): Promise<Reproductor> {
  const [{ Reproductor: Suyo, PUBLICO }, ...partes] = await Promise.all([
    trae(ARCHIVOS[0]!, () => import('../reproductor')),
    ...ESCENAS.map((pide, i) => trae(ARCHIVOS[i + 3]!, pide)),
  ]);
  const porParte = Object.fromEntries(partes.map(({ escenas }, i) => [String(i + 1), escenas]));
  const film = new Suyo(porParte);
  Object.assign(VideoTutorial, PUBLICO, {
    partes: porParte,
    cerrar: () => film.cerrar(),
    dibujar: film.dibujar.bind(film),
  });
  return film;
}

/** Fetches the whole film, once; after a failure the next call tries again. */
function cargar(): Promise<Reproductor> {
  pedido ??= monta().catch((error) => {
    pedido = undefined;
    throw error;
  });
  return pedido;
}

/** Opens the film. It never fails: what is missing is told to the user. */
async function abrir(opciones?: { capitulo?: number }): Promise<void> {
  try {
    await (await cargar()).abrir(opciones);
  } catch (error) {
    toast(`No se pudo abrir el video tutorial: ${motivoDe(error)}`, { tipo: 'warn', ms: 9000 });
  }
}

export const VideoTutorial = { abrir, cargar, ARCHIVOS };
registra('VideoTutorial', VideoTutorial);
