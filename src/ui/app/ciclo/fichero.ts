import type { HojaLimpia } from '../../../core/documento';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

/** Opens a chosen or dropped file as the sheet. */
export async function openFile(app: Aplicacion, file: File): Promise<boolean> {
  if (TORV.Archivo) return TORV.Archivo.abreFile(file);
  try {
    const hoja = await TORV.Storage!.readFile(file);
    return await cargaJson(app, hoja);
  } catch (error) {
    const motivo = error instanceof Error ? error.message : String(error);
    app.toast(`No se pudo abrir «${file.name}»: ${motivo}`, { tipo: 'bad', ms: 6000 });
    return false;
  }
}

export async function cargaJson(app: Aplicacion, hoja: HojaLimpia): Promise<boolean> {
  if (!(await app._confirmDiscard(`¿Abrir «${hoja.title}»?`))) return false;
  app.cambiaHoja(hoja, { sinArchivo: true });
  avisaPerdidas(app, hoja);
  return true;
}

/** Tells what of a file did not make it into the sheet. */
export function avisaPerdidas(app: Aplicacion, { omitidas, desconocidas }: HojaLimpia): void {
  if (omitidas > 0) {
    const n = omitidas === 1 ? '1 región no se pudo cargar' : `${omitidas} regiones no se pudieron cargar`;
    app.toast(`${n} (datos dañados).`, { tipo: 'warn', ms: 5000 });
  }
  if (desconocidas > 0) {
    const n =
      desconocidas === 1
        ? '1 región de un tipo que esta versión no conoce se conserva como caja gris.'
        : `${desconocidas} regiones de un tipo que esta versión no conoce se conservan como cajas grises.`;
    app.toast(n, { tipo: 'warn', ms: 6000 });
  }
}
