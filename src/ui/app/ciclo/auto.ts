import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { asienta } from './asienta';

/** After how many failures in a row the user is told, and after how many more again: every five minutes. */
const FALLOS_AVISO = 3;
const FALLOS_RECUERDO = 60;

/** What has to go was announced. */
let avisado = false;

/** Old copies that nobody misses go when there is no room for this one, a turn after saying so. Whether there were any. */
async function buscaSitio(app: Aplicacion): Promise<boolean> {
  const sobran = (await TORV.Storage?.prescindibles(app._sesion)) ?? [];
  if (sobran.length === 0) return false;
  if (avisado) return TORV.Storage!.hazSitio(app._sesion);
  avisado = true;
  app.toast(
    'El navegador no tiene más sitio para autoguardar. Se van a quitar las copias más antiguas, solo de hojas que también están en un archivo o que tienen más de un año.',
    { tipo: 'warn', ms: 12_000 },
  );
  return true;
}

async function falla(app: Aplicacion): Promise<void> {
  app._fallosAuto++;
  if ((await buscaSitio(app)) || app._fallosAuto % FALLOS_RECUERDO !== FALLOS_AVISO) return;
  app.toast(
    'La hoja no se está autoguardando: el navegador no deja guardar o no queda espacio. Guárdala en un archivo con Ctrl+S.',
    { tipo: 'warn', ms: 12_000 },
  );
}

/**
 * Copies the sheet when it has changes. A second caller gets the running write. `aMedias`: what is being written in a
 * short field is left out, since it would be taken for what was meant.
 */
export function autosaveTick(app: Aplicacion, aMedias = false): Promise<boolean> {
  if (!aMedias) asienta(app);
  if (!app._dirty) return Promise.resolve(true);
  if (app._guardando) return app._guardando;
  const [cambios, cargas] = [app._cambios, app._cargas];
  const escritura = (async () => {
    let resultado: true | 'vacia' | null = null;
    try {
      resultado = (await TORV.Storage?.autosave(app.doc, app._sesion, { enArchivo: !app._sinArchivo })) ?? null;
    } catch (error) {
      console.warn('autoguardado', error);
    }
    // The sheet was replaced meanwhile: this result says nothing of the new one.
    if (app._cargas !== cargas) return resultado !== null;
    if (resultado === null) await falla(app);
    app._guardando = null;
    if (resultado === null) return false;
    app._fallosAuto = 0;
    avisado = false;
    if (resultado === true) app._lastSaved = Date.now();
    if (app._cambios === cambios) app._dirty = false;
    app._pintaSucio();
    app._updateStatus();
    return true;
  })();
  app._guardando = escritura;
  return escritura;
}

export function markDirty(app: Aplicacion): void {
  app._dirty = true;
  app._cambios++;
  app._sinArchivo = true;
  app._pintaSucio();
}
