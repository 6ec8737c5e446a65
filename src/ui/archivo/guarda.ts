import type { Enlazado } from '../../core/documento';
import { TORV } from '../../torv';
import {
  cancelado,
  escritorio,
  estado,
  falla,
  handleDe,
  ID_SELECTOR,
  motivoDe,
  pintaEstado,
  recuerda,
  rutaDe,
  selectores,
  TIPOS,
  vincula,
} from './estado';

/** What the sheet was when a write began: only that much of it is saved when the write ends. */
interface Foto {
  texto: string;
  cambios: number;
  cargas: number;
}

const foto = (): Foto => ({
  texto: TORV.Storage!.textoDeHoja(estado.app.doc),
  cambios: estado.app._cambios,
  cargas: estado.app._cargas,
});

const esLaMisma = (f: Foto): boolean => estado.app._cargas === f.cargas;

export const nombreSugerido = (): string => `${TORV.Storage!.slug(estado.app.doc.title)}.torv`;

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
    if (enlace) void recuerda(enlace);
  }
  app.toast(`Guardado «${nombre}»${donde && ` ${donde}`}.`, { tipo: 'ok', ms: 2600 });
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
  let escrito: number;
  try {
    escrito = (await handle.getFile()).size;
  } catch {
    return;
  }
  if (escrito === new TextEncoder().encode(texto).length) return;
  throw new Error(
    `el archivo «${handle.name}» quedó ${escrito > 0 ? 'incompleto' : 'vacío'} en el disco. La hoja sigue abierta y en el autoguardado: prueba «Guardar como…» en otra carpeta`,
  );
}

async function enHandle(f: Foto, handle: FileSystemFileHandle): Promise<boolean> {
  if (!(await permiso(handle, 'readwrite'))) {
    throw new Error(`el navegador no dio permiso para escribir en «${handle.name}»`);
  }
  const flujo = await handle.createWritable();
  await flujo.write(f.texto);
  await flujo.close();
  await comprueba(handle, f.texto);
  return hecho(f, handle.name, 'en tu equipo', { nombre: handle.name, handle });
}

const sinAcceso = (error: unknown): boolean =>
  (error instanceof DOMException && ['NotAllowedError', 'NotFoundError'].includes(error.name)) ||
  /permiso/.test(motivoDe(error));

/** Where no file can be written in place: Android's own dialog, or the downloads folder. */
async function descarga(f: Foto, nombre: string): Promise<boolean> {
  const { app } = estado;
  const { Storage, Android } = TORV;
  if (!Android?.activo) {
    try {
      await Storage!.download(app.doc, app._sesion);
      return hecho(f, nombreSugerido(), 'en la carpeta de descargas', null);
    } catch (error) {
      return falla(error, 'No se pudo descargar');
    }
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
    await Storage!.saveNamed(app.doc, app._sesion).catch(() => false);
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
  const nombre = nombreSugerido();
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
    if (!(await estado.app.confirmaVersionAntesDeGuardar())) return false;
    return await escribe(foto());
  } catch (error) {
    return falla(error, 'No se pudo guardar');
  } finally {
    estado.ocupado = false;
  }
}

export const guardar = (): Promise<boolean> =>
  guardando((f) => (estado.actual ? enDestino(f, estado.actual) : eligeDestino(f)));

export const guardarComo = (): Promise<boolean> => guardando(eligeDestino);
