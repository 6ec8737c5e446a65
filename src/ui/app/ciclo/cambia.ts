import type { Hoja, HojaLimpia } from '../../../core/documento';
import { enBlanco } from '../../../core/documento/en-blanco';
import type { OrigenHoja } from '../../../core/servicios';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { asienta } from './asienta';
import { autosaveTick } from './auto';
import { tomaSesion } from './sesion';
import { avisaRecortes, avisaVersion } from './version';

export const HOJA_EN_BLANCO: Hoja = {
  formato: 'torv-1',
  title: 'Hoja de trabajo',
  meta: { grid: 'cuadricula', page: 'carta', zoom: 1 },
  regions: [],
};

/** The one way in which a sheet replaces another, whoever asks. What was not saved of the old one is kept first. */
export function cambiaHoja(app: Aplicacion, hoja: Hoja | HojaLimpia, opciones: OrigenHoja = {}): void {
  const { doc } = app;
  asienta(app);
  if (app._dirty && !enBlanco(doc)) {
    // It takes its copy at once, before the document is replaced.
    void TORV.Storage?.autosave(doc, app._sesion).catch((error) => console.warn('autoguardado', error));
  }
  // also what the smallest zoom that one reads at shows of it
  doc.load(hoja, { alto: 2 * app.sheet.els.canvas.clientHeight });
  app._cargas++;
  tomaSesion(app, opciones.sesion);
  app._cambios = 0;
  app._guardando = null;
  app._dirty = Boolean(opciones.sucia);
  app._sinArchivo = Boolean(opciones.sinArchivo);
  app._lastSaved = opciones.origen ? Date.now() : null;
  TORV.Archivo?.vincula(opciones.origen ?? null);
  app._pintaSucio();
  app._afterLoad();
  avisaRecortes(app, 'recortes' in hoja ? hoja.recortes : []);
  avisaVersion(app, hoja.version ?? null);
}

export async function nuevo(app: Aplicacion): Promise<void> {
  if (!(await app._confirmDiscard('¿Crear una hoja nueva?'))) return;
  app.cambiaHoja(HOJA_EN_BLANCO);
  const { x, y } = app.sheet.nextFreeSpot();
  app.sheet.setCrosshair(x, y);
}

/**
 * Asks only when work would leave the screen that is in no file. `acordado`: the user has agreed to replace the sheet, and
 * is asked only when no copy of it could be kept.
 */
export async function confirmDiscard(app: Aplicacion, pregunta: string, acordado = false): Promise<boolean> {
  asienta(app);
  if (enBlanco(app.doc) || !app._sinArchivo) return true;
  // What is promised below is done first.
  const sinCopia = !(await autosaveTick(app));
  if (acordado && !sinCopia) return true;
  const queda = sinCopia
    ? ' y no se pudieron autoguardar: se perderían. Guárdala antes con Ctrl+S.'
    : '; queda una copia en las hojas autoguardadas.';
  return app.confirm(`${pregunta} La hoja actual tiene cambios que no están en un archivo${queda}`, {
    title: 'Hoja sin guardar en archivo',
    ok: sinCopia ? 'Perder los cambios' : 'Continuar',
    danger: sinCopia,
  });
}
