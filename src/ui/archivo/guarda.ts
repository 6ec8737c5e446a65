import type { Enlazado } from '../../core/documento';
import { MAX_REGIONES } from '../../core/hoja';
import { motivoDe } from '../../kits/comun';
import { descarga as bajaArchivo } from '../../kits/dom';
import { TORV } from '../../torv';
import { asienta } from '../app/ciclo';
import { MAX_BYTES } from '../storage/fichero';
import {
  cancelado,
  escritorio,
  estado,
  falla,
  handleDe,
  ID_SELECTOR,
  pintaEstado,
  recuerda,
  rutaDe,
  selectores,
  TIPOS,
  vincula,
} from './estado';
import { anotaVisto, cambioFuera } from './visto';

/** What the sheet was when a write began: only that much of it is saved when the write ends. */
interface Foto {
  texto: string;
  /** The file name that its title suggests. */
  nombre: string;
  regiones: number;
  cambios: number;
  cargas: number;
}

function foto(): Foto {
  const { app } = estado;
  asienta(app);
  return {
    texto: TORV.Storage!.textoDeHoja(app.doc),
    nombre: `${TORV.Storage!.slug(app.doc.title)}.torv`,
    regiones: app.doc.regions.size,
    cambios: app._cambios,
    cargas: app._cargas,
  };
}

const esLaMisma = (f: Foto): boolean => estado.app._cargas === f.cargas;

/** The sheet is in a file now. What was changed while it was being written still is not. */
function hecho(f: Foto, nombre: string, donde: string, enlace: Enlazado | null): true {
  const { app } = estado;
  if (esLaMisma(f)) {
    vincula(enlace);
    if (app._cambios === f.cambios) app._sinArchivo = false;
    app._lastSaved = Date.now();
    app._pintaSucio();
    app._updateStatus();
    pintaEstado();
    // the copy in the browser is written again, and says that it is in a file too
    app._dirty ||= enlace !== null;
    if (enlace) void recuerda(enlace);
  }
  app.toast(`Guardado «${nombre}»${donde && ` ${donde}`}.`, { tipo: 'ok', ms: 2600 });
  if (f.regiones > MAX_REGIONES) {
    app.toast(
      `La hoja tiene ${f.regiones} regiones y al abrirla solo se leen las ${MAX_REGIONES} primeras: repártela en varias hojas.`,
      { tipo: 'bad', ms: 12_000 },
    );
  }
  if (new Blob([f.texto]).size > MAX_BYTES) {
    app.toast('El archivo pasa de 50 MB y así no se podrá volver a abrir: quita imágenes y guárdalo otra vez.', {
      tipo: 'bad',
      ms: 12_000,
    });
  }
  return true;
}

async function enEscritorio(f: Foto, o: { nombre: string; ruta?: string; preguntar: boolean }): Promise<boolean> {
  const { ruta, ...resto } = o;
  const r = await escritorio()!.guardarArchivo!({
    ...resto,
    texto: f.texto,
    ...(o.preguntar ? { rutaSugerida: ruta } : { ruta }),
  });
  if (!r || r.cancelado) return false;
  if (!r.ok || !r.ruta) throw new Error(r.error || 'no se pudo escribir');
  const nombre = r.nombre ?? o.nombre;
  return hecho(f, nombre, `en ${r.ruta}`, { nombre, ruta: r.ruta });
}

/** Whether a file handle may be used; the user is asked when it was not settled. */
export async function permiso(handle: FileSystemFileHandle, mode: 'read' | 'readwrite' = 'read'): Promise<boolean> {
  const h = handle as FileSystemFileHandle & {
    queryPermission?(o: object): Promise<PermissionState>;
    requestPermission?(o: object): Promise<PermissionState>;
  };
  if (!h.queryPermission) return true;
  try {
    if ((await h.queryPermission({ mode })) === 'granted') return true;
    return (await h.requestPermission?.({ mode })) === 'granted';
  } catch {
    return false;
  }
}

/** The picker leaves an empty file: a write that never arrived must not pass for a save. */
async function comprueba(handle: FileSystemFileHandle, texto: string): Promise<void> {
  let file: File;
  try {
    file = await handle.getFile();
  } catch {
    return;
  }
  const escrito = file.size;
  if (escrito === new Blob([texto]).size) return anotaVisto(handle, file);
  throw new Error(
    `el archivo «${handle.name}» quedó ${escrito > 0 ? 'incompleto' : 'vacío'} en el disco. La hoja sigue abierta y en el autoguardado: prueba «Guardar como…» en otra carpeta`,
  );
}

/** Two windows may have the same file open: neither writes over the other without asking. */
const preguntaCambiado = (nombre: string): Promise<unknown> =>
  estado.app.modal({
    title: 'El archivo cambió',
    body: `«${nombre}» se guardó desde otra ventana u otro programa después de abrirlo aquí. Si lo reemplazas, se pierde lo que se guardó allí.`,
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Reemplazar', value: 'reemplaza', danger: true },
      { label: 'Guardar como…', value: 'otro', primary: true },
    ],
  });

/** The browser refuses to write in a file. */
class SinPermiso extends Error {}

async function enHandle(f: Foto, handle: FileSystemFileHandle): Promise<boolean> {
  if (!(await permiso(handle, 'readwrite'))) {
    throw new SinPermiso(`el navegador no dio permiso para escribir en «${handle.name}»`);
  }
  if (await cambioFuera(handle)) {
    const que = await preguntaCambiado(handle.name);
    if (que === 'otro') return eligeDestino(f);
    if (que !== 'reemplaza') return false;
  }
  const flujo = await handle.createWritable();
  try {
    await flujo.write(f.texto);
  } catch (error) {
    // The file stays as it was.
    await flujo.abort().catch(() => {});
    throw error;
  }
  await flujo.close();
  await comprueba(handle, f.texto);
  return hecho(f, handle.name, 'en tu equipo', { nombre: handle.name, handle });
}

const sinAcceso = (error: unknown): boolean =>
  error instanceof SinPermiso ||
  (error instanceof DOMException && ['NotAllowedError', 'NotFoundError'].includes(error.name));

/** The copy in the browser that the recent sheets open. The save is done already and does not wait for it. */
async function guardaCopia(f: Foto): Promise<void> {
  const { doc, _sesion } = estado.app;
  const Storage = TORV.Storage!;
  try {
    const suya = (await Storage.recents()).find((r) => r.sesion === _sesion && r.title === doc.title);
    if (esLaMisma(f)) await Storage.saveNamed(doc, _sesion, suya?.nombre);
  } catch (error) {
    console.warn('copia', error);
  }
}

/** Where no file can be written in place: Android's own dialog, or the downloads folder. */
async function descarga(f: Foto, nombre: string): Promise<boolean> {
  const { app } = estado;
  const { Android } = TORV;
  if (!Android?.activo) {
    try {
      bajaArchivo(f.nombre, new Blob([f.texto], { type: 'application/json' }));
    } catch (error) {
      return falla(error, 'No se pudo descargar');
    }
    void guardaCopia(f);
    return hecho(f, f.nombre, 'en la carpeta de descargas', null);
  }
  try {
    const conExtension = /\.torv$/i.test(nombre) ? nombre : `${nombre}.torv`;
    const r = await Android.guardaTexto(conExtension, f.texto, 'application/json');
    if (!r.ok) {
      app.toast('No se guardó: se cerró el cuadro de Android sin elegir dónde. La hoja sigue en el autoguardado.', {
        tipo: 'info',
        ms: 4600,
      });
      return false;
    }
    void guardaCopia(f);
    return hecho(f, r.nombre ?? conExtension, 'en la tableta', null);
  } catch (error) {
    return falla(error, 'No se pudo guardar');
  }
}

async function enDestino(f: Foto, destino: Enlazado): Promise<boolean> {
  const [ruta, handle] = [rutaDe(destino), handleDe(destino)];
  if (ruta && escritorio()?.guardarArchivo) return enEscritorio(f, { nombre: destino.nombre, ruta, preguntar: false });
  if (!handle) return eligeDestino(f);
  try {
    return await enHandle(f, handle);
  } catch (error) {
    if (!sinAcceso(error)) throw error;
    estado.app.toast(`No se pudo escribir en «${destino.nombre}»: ${motivoDe(error)}. Se descarga una copia.`, {
      tipo: 'warn',
      ms: 6000,
    });
    return descarga(f, destino.nombre);
  }
}

async function eligeDestino(f: Foto): Promise<boolean> {
  const { nombre } = f;
  if (escritorio()?.guardarArchivo) {
    return enEscritorio(f, { nombre, ruta: rutaDe(estado.actual), preguntar: true });
  }
  const elige = selectores().showSaveFilePicker;
  if (!elige) return descarga(f, nombre);
  let handle: FileSystemFileHandle;
  try {
    handle = await elige.call(globalThis, { suggestedName: nombre, types: TIPOS, id: ID_SELECTOR });
  } catch (error) {
    if (cancelado(error)) return false;
    // No gesture of the user, a frame, a policy.
    const rechazado =
      error instanceof TypeError ||
      (error instanceof DOMException && ['SecurityError', 'NotAllowedError'].includes(error.name));
    if (rechazado) return descarga(f, nombre);
    throw error;
  }
  return enDestino(f, { nombre: handle.name, handle });
}

/** One write at a time; a second request while one runs is ignored. */
async function guardando(escribe: (f: Foto) => Promise<boolean>): Promise<boolean> {
  if (estado.ocupado) return false;
  estado.ocupado = true;
  try {
    // Taken before any question: another sheet may be open by the time it is answered.
    const f = foto();
    return (await estado.app.confirmaVersionAntesDeGuardar()) && (await escribe(f));
  } catch (error) {
    return falla(error, 'No se pudo guardar');
  } finally {
    estado.ocupado = false;
  }
}

export function guardar(): Promise<boolean> {
  const { actual } = estado;
  return guardando((f) => (actual ? enDestino(f, actual) : eligeDestino(f)));
}

export const guardarComo = (): Promise<boolean> => guardando(eligeDestino);
