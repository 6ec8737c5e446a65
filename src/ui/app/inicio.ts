import { Document } from '../../core/documento';
import { escritorio } from '../../core/puentes';
import type { ElementosHoja } from '../../core/servicios';
import { prefs, repinta } from '../../kits/dom';
import { cuando, TORV } from '../../torv';
import { Sheet } from '../sheet';
import type { Aplicacion } from './app';
import { programaBienvenida } from './bienvenida';
import { HOJA_EN_BLANCO } from './ciclo';
import { copiaSola } from './copia-sola';
import { duraderoAlEmpezar } from './duradero';
import { enlazaBarra, enlazaMotores, enlazaTema } from './estado';
import { recuerdaCampo } from './inserta';
import { enlazaOrdenes } from './ordenes';
import { enlazaPortapapeles } from './pega';

/** Narrower than this, the side bar starts folded so that the paper keeps most of the width. */
const ESTRECHA = 1400;

const dame = <E extends HTMLElement>(id: string): E => {
  const nodo = document.getElementById(id);
  if (!nodo) throw new Error(`falta «${id}» en la página`);
  return nodo as E;
};

const elementos = (): ElementosHoja => ({
  canvas: dame('torv-canvas'),
  zoomBox: dame('torv-zoom-box'),
  zoom: dame('torv-zoom'),
  paper: dame('torv-paper'),
  layer: dame('torv-layer'),
  cuts: dame('torv-cuts'),
  guides: dame('torv-guides'),
  marquee: dame('torv-marquee'),
  crosshair: dame('torv-crosshair'),
  ctxbar: dame('torv-ctxbar'),
  rulers: dame('torv-rulers'),
  rulerH: dame<HTMLCanvasElement>('torv-ruler-h'),
  rulerV: dame<HTMLCanvasElement>('torv-ruler-v'),
});

function barras(app: Aplicacion): void {
  const { doc, sheet } = app;
  if (TORV.Palettes) app.palettes = new TORV.Palettes({ el: dame('torv-side'), doc, app });
  if (TORV.Ribbon) app.ribbon = new TORV.Ribbon({ el: dame('torv-ribbon'), app, doc, sheet });
  const plegada = prefs.lee('torv-side');
  if (plegada === '0') app.palettes?.toggleCollapsed(true);
  else if (plegada === null && innerWidth < ESTRECHA) app.palettes?.toggleCollapsed(true, { sinGuardar: true });
}

/** A helper that follows the user; without it the program goes on. */
function acompana(app: Aplicacion, nombre: 'GuiaFormula' | 'AutoUnidades'): void {
  cuando(nombre, (modulo) => {
    try {
      modulo.sigue(app);
    } catch (error) {
      console.warn(nombre, error);
    }
  });
}

function sigueCambios(app: Aplicacion): void {
  const { doc, sheet } = app;
  acompana(app, 'GuiaFormula');
  acompana(app, 'AutoUnidades');
  // A drag moves hundreds of regions at once.
  const estado = repinta(() => app._updateStatus());
  doc.on('change', () => {
    // What regions do by themselves while a sheet opens is no change of the user's.
    if (!doc.cargando && !doc.apartando) app.markDirty();
    estado();
  });
  doc.on('select', () => {
    app._updateStatus();
    app._botones();
  });
  doc.on('load', () => app._afterLoad());
  doc.history.onChange(() => app._botones());
  for (const ev of ['crosshair', 'zoom', 'pages'] as const) sheet.on(ev, () => app._updateStatus());
  for (const ev of ['zoom', 'view'] as const) sheet.on(ev, () => app.ribbon?.sync());
}

function escuchaEscritorio(app: Aplicacion): void {
  const shell = escritorio();
  shell?.alAviso?.(({ texto, tipo = 'info', ms = 6000 }) => {
    if (texto) app.toast(texto, { tipo, ms });
  });
  shell?.alRescate?.(({ recientes = [], hojas = 0 }) => {
    for (const r of recientes) {
      if (!r.ruta) continue;
      const title = r.title || r.nombre;
      void TORV.Storage?.addRecent({ ...r, id: TORV.Storage.idDeCopia(title, r.nombre), title });
    }
    if (hojas > 0) {
      app.toast(
        `Se recuperaron ${hojas} ${hojas === 1 ? 'hoja' : 'hojas'} de sesiones anteriores que el programa no podía mostrar. Están en Archivo → Hojas autoguardadas y recuperadas.`,
        { tipo: 'ok', ms: 12_000 },
      );
    }
  });
}

/** Builds everything on the page, once, and opens a blank sheet. */
export function inicia(app: Aplicacion): void {
  const els = elementos();
  app.doc = new Document({ layer: els.layer });
  app.sheet = new Sheet({ doc: app.doc, app, els });
  barras(app);
  enlazaTema(app);
  enlazaOrdenes(app);
  enlazaBarra(app);
  enlazaMotores(app);
  enlazaPortapapeles(app);
  recuerdaCampo(app);
  sigueCambios(app);
  TORV.Archivo?.init(app);
  app.cambiaHoja(HOJA_EN_BLANCO);
  programaBienvenida(app);
  escuchaEscritorio(app);
  duraderoAlEmpezar();
  copiaSola(app);
  const { TORV_FALTAN } = globalThis as { TORV_FALTAN?: string[] };
  if (TORV_FALTAN?.length) console.info('Módulos aún no disponibles:', TORV_FALTAN.join(', '));
}
