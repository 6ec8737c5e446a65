import type { Enlazado, HojaLimpia } from '../../core/documento';
import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { avisaPerdidas } from '../app/ciclo';
import type { Reciente } from '../storage';
import {
  cancelado,
  escritorio,
  estado,
  falla,
  handleDe,
  ID_SELECTOR,
  recuerda,
  rutaDe,
  selectores,
  TIPOS_ABRIR,
} from './estado';
import { permiso } from './guarda';
import { anotaVisto } from './visto';

/** Opens a checked sheet; it stays linked to the file it came from. */
async function cargaJson(hoja: HojaLimpia, origen: Partial<Enlazado> | null): Promise<boolean> {
  const { app } = estado;
  if (!(await app._confirmDiscard(`¿Abrir «${hoja.title}»?`))) return false;
  // What could not be read is still in the file, and maybe in the browser's copy of it: neither is written over.
  const entera = hoja.omitidas === 0;
  const conSitio = origen && (rutaDe(origen as Enlazado) || handleDe(origen));
  const enlazable = entera && conSitio ? (origen as Enlazado) : undefined;
  const desde = origen?.nombre ? ` desde ${origen.nombre}` : '';
  // Before the warnings: only so many notices fit, and the oldest leaves.
  app.toast(`Abierta «${hoja.title}»${desde}.`, { tipo: 'ok', ms: 2400 });
  app.cambiaHoja(hoja, { origen: enlazable, sucia: !entera, sinArchivo: !entera });
  avisaPerdidas(app, hoja);
  if (entera) void recuerda(origen ?? {});
  return true;
}

export async function abreTexto(texto: string, origen: Enlazado): Promise<boolean> {
  try {
    return await cargaJson(await TORV.Storage!.leeTexto(texto), origen);
  } catch (error) {
    return falla(error, `No se pudo abrir «${origen.nombre}»`);
  }
}

export async function abreFile(file: File, handle?: FileSystemFileHandle): Promise<boolean> {
  try {
    const hoja = await TORV.Storage!.readFile(file);
    if (handle) await anotaVisto(handle, file);
    return await cargaJson(hoja, handle ? { nombre: file.name, handle } : { nombre: file.name });
  } catch (error) {
    return falla(error, `No se pudo abrir «${file.name}»`);
  }
}

/** Opens a file that can be written again. It fails when the file cannot be had any more. */
export const abreHandle = async (handle: FileSystemFileHandle): Promise<boolean> =>
  abreFile(await handle.getFile(), handle);

function conEntrada(): Promise<boolean> {
  const entrada = document.getElementById('torv-file-open');
  if (!(entrada instanceof HTMLInputElement)) return Promise.resolve(false);
  entrada.value = '';
  return new Promise((resuelve) => {
    entrada.onchange = () => {
      const file = entrada.files?.[0];
      resuelve(file ? abreFile(file) : false);
    };
    entrada.oncancel = () => resuelve(false);
    entrada.click();
  });
}

/** Asks for a file and opens it. */
export async function abrirArchivo(): Promise<boolean> {
  const shell = escritorio();
  try {
    if (shell?.abrirArchivo) {
      const r = await shell.abrirArchivo();
      if (!r || r.cancelado) return false;
      if (!r.ok) throw new Error(r.error || 'no se pudo leer');
      return await abreTexto(r.texto ?? '', { nombre: r.nombre ?? '', ruta: r.ruta ?? '' });
    }
    const elige = selectores().showOpenFilePicker;
    if (!elige) return await conEntrada();
    const [handle] = await elige.call(globalThis, { types: TIPOS_ABRIR, id: ID_SELECTOR, multiple: false });
    return handle ? await abreHandle(handle) : false;
  } catch (error) {
    return cancelado(error) ? false : falla(error, 'No se pudo abrir');
  }
}

/** The copy kept in the browser, when the file itself cannot be had. */
async function desdeNavegador(entrada: Reciente, aviso?: string): Promise<boolean> {
  const { app } = estado;
  const hoja = await TORV.Storage!.loadNamed(entrada.id, entrada.sesion);
  if (!hoja) {
    app.toast('No se encontró ese documento.', { tipo: 'bad' });
    return false;
  }
  if (entrada.title && hoja.title !== entrada.title) {
    app.toast(
      `La copia guardada en el programa es de «${hoja.title}», no de «${entrada.title}»: no se abre para no confundirlas. Busca «${entrada.title}» en Hojas autoguardadas.`,
      { tipo: 'warn', ms: 8000 },
    );
    return false;
  }
  if (aviso) app.toast(aviso, { tipo: 'warn', ms: 5000 });
  return cargaJson(hoja, null);
}

/** The file is there and holds no sheet any more: what the program kept of it is tried. */
function desdeCopia(entrada: Reciente, motivo: string): Promise<boolean> {
  const nombre = entrada.nombre || entrada.title;
  const aviso = `«${nombre}»: ${motivo.replace(/\.$/, '')}. Se intenta abrir la copia guardada en el programa.`;
  estado.app.toast(aviso, { tipo: 'warn', ms: 9000 });
  return desdeNavegador(entrada);
}

/** What is missing in a damaged file is in the copy, if there is one. */
const mejorLaCopia = async ({ id, sesion }: Reciente, { danada }: HojaLimpia): Promise<boolean> =>
  danada === true && (await TORV.Storage!.loadNamed(id, sesion)) !== null;

async function porRuta(entrada: Reciente): Promise<boolean> {
  const nombre = entrada.nombre || entrada.title;
  const r = (await escritorio()!.leerArchivo!(entrada.ruta!)) ?? { ok: false };
  if (r.ok) {
    let hoja: HojaLimpia;
    try {
      hoja = await TORV.Storage!.leeTexto(r.texto ?? '');
    } catch (error) {
      return desdeCopia(entrada, motivoDe(error));
    }
    if (await mejorLaCopia(entrada, hoja)) return desdeCopia(entrada, 'está dañado');
    return cargaJson(hoja, { nombre: r.nombre ?? nombre, ruta: r.ruta ?? entrada.ruta! });
  }
  if (r.cancelado) return false;
  if (r.error && !r.noEsta) return desdeCopia(entrada, r.error);
  return desdeNavegador(
    entrada,
    `No se encontró «${nombre}» en ${entrada.ruta}. Se abre la copia guardada en el programa.`,
  );
}

export async function abrirReciente(entrada: Reciente): Promise<boolean> {
  const nombre = entrada.nombre || entrada.title;
  const { handle } = entrada;
  if (entrada.ruta && escritorio()?.leerArchivo) return porRuta(entrada);
  if (!handle) return desdeNavegador(entrada);
  if (!(await permiso(handle))) {
    return desdeNavegador(
      entrada,
      `El navegador no dio permiso para leer «${nombre}». Se abre la copia guardada en el navegador.`,
    );
  }
  let file: File;
  try {
    file = await handle.getFile();
  } catch {
    return desdeNavegador(
      entrada,
      `No se encontró «${nombre}» en tu equipo. Se abre la copia guardada en el navegador.`,
    );
  }
  let hoja: HojaLimpia;
  try {
    hoja = await TORV.Storage!.readFile(file);
  } catch (error) {
    return desdeCopia(entrada, motivoDe(error));
  }
  if (await mejorLaCopia(entrada, hoja)) return desdeCopia(entrada, 'está dañado');
  await anotaVisto(handle, file);
  return cargaJson(hoja, { nombre: file.name, handle });
}
