import { Document, nombreTipo } from '../../../core/documento';
import { sitioDe } from '../../../core/documento/ocupado';
import type { Caja, Region, RegionRecord } from '../../../core/documento/tipos';
import type { Punto, ServiciosApp, VistaHoja } from '../../../core/servicios';
import { type Retenido, retieneTeclas, tecleaEnFoco } from '../../../kits/campo';
import { motivoDe } from '../../../kits/comun';
import { focoHondo } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { devuelveFoco } from '../../campo-con-foco';
import type { Aplicacion } from '../app';
import { pickImage } from './imagen';

function registro(tipo: string, extra: Partial<RegionRecord>, punto: Punto): RegionRecord {
  const base: RegionRecord = { type: tipo, x: punto.x, y: punto.y, ...extra };
  if (tipo !== 'image') return base;
  const { w, h, ...resto } = base;
  return { ...resto, nw: w, nh: h };
}

/** Narrowest that a region born too wide for its place becomes. */
const ESTRECHA = 380;
const AIRE = 8;
/** Overlaps up to this many pixels do not count. */
const ROCE = 4;

/** On a canvas this narrow, the screen of a phone, a region is made to be seen whole. */
const TELEFONO = 600;

/** From where to where the paper is written on. Who begins in a margin has it up to the paper's edge. */
function renglon(sheet: VistaHoja, r: Region): { desde: number; hasta: number } {
  if (sheet.pageMode === 'libre') return { desde: 0, hasta: Number.POSITIVE_INFINITY };
  const { izq, der } = TORV.Pagina?.margenesPx() ?? { izq: 0, der: 0 };
  const { w } = sheet.pageSize();
  const hasta = w - Math.max(AIRE, der);
  return { desde: Math.min(r.x, izq), hasta: r.x < hasta ? hasta : w - AIRE };
}

/** How wide a region wants to be: near the right edge of the paper it is squeezed. */
function anchoSuelto({ el }: Region): number {
  if (!el) return 0;
  const { left } = el.style;
  el.style.left = '0';
  const ancho = el.offsetWidth;
  el.style.left = left;
  return ancho;
}

/** What takes its own width begins farther left when it would leave the paper. */
function entra({ doc, sheet }: ServiciosApp, r: Region): void {
  const { desde, hasta } = renglon(sheet, r);
  const sobra = anchoSuelto(r) - (hasta - r.x);
  if (sobra > 0) doc.move(r.id, Math.max(Math.min(desde, r.x), r.x - sobra), r.y, true);
}

/** How far left a region may begin without lying over what stands there. */
function libreDesde({ doc }: ServiciosApp, r: Region, desde: number): number {
  const { x, y, h } = r.bounds();
  const vecinas = [...doc.regions.values()].filter((o) => o !== r && o.calco === r.calco).map(sitioDe);
  const aLaIzquierda = vecinas.filter((o) => o.x < x && o.y < y + h - ROCE && o.y + o.h > y + ROCE);
  return Math.min(x, Math.max(desde, ...aLaIzquierda.map((o) => o.x + o.w + AIRE)));
}

/**
 * A region that is wider than the paper on its right, or than a phone, is fitted there, in the step that inserts it: it
 * begins farther left, and is made narrower where that is not enough.
 */
function encaja(app: ServiciosApp, r: Region): void {
  const { doc, sheet } = app;
  const { w: ancho, h } = r;
  const { clientWidth: vista } = sheet.els.canvas;
  const pantalla = vista < TELEFONO ? vista - 4 * AIRE : Number.POSITIVE_INFINITY;
  const { desde, hasta } = renglon(sheet, r);
  if (!ancho) {
    // lines as long as the paper's would leave the screen while they are written
    if (r.parteLineas && pantalla < hasta - r.x) doc.resize(r.id, pantalla, h, true);
    else entra(app, r);
    return;
  }
  const quiere = Math.min(ancho, pantalla);
  const libre = hasta - libreDesde(app, r, desde);
  const cabe = Math.min(quiere, Math.max(libre, Math.min(quiere, ESTRECHA)));
  if (cabe < ancho) doc.resize(r.id, cabe, h, true);
  if (cabe > hasta - r.x) doc.move(r.id, Math.max(0, hasta - cabe), r.y, true);
}

/** What begins beside new regions or above them makes no room, so where they would lie over it they go below, together. */
function libra({ doc }: ServiciosApp, nuevas: readonly Region[]): void {
  const cruza = (a: number, b: number, c: number, d: number): boolean => Math.min(b, d) - Math.max(a, c) > ROCE;
  const tapa = (n: Caja, o: Caja): boolean =>
    cruza(o.x, o.x + o.w, n.x, n.x + n.w) && cruza(o.y, o.y + o.h, n.y, n.y + n.h);
  for (;;) {
    const cajas = nuevas.map((r) => ({ ...r.bounds(), calco: r.calco }));
    const arriba = Math.min(...cajas.map((b) => b.y));
    const quietas = [...doc.regions.values()].filter((o) => !nuevas.includes(o) && o.y <= arriba + ROCE);
    const baja = quietas.flatMap((o) => {
      const sitio = sitioDe(o);
      const n = cajas.find((b) => b.calco === o.calco && tapa(b, sitio));
      return n ? sitio.y + sitio.h + AIRE - n.y : [];
    })[0];
    if (baja === undefined) return;
    for (const r of nuevas) doc.move(r.id, r.x, r.y + baja, true);
  }
}

interface Acomodo {
  /** Its width is nobody's choice, and changes where the paper has not so much. */
  seEncaja?: boolean;
  /** Nor is its place, and it goes where it covers nothing. */
  suelta?: boolean;
}

/** A region that has just been put on the sheet fits there, and what it would cover makes room: all in the same step. */
export function acomoda(app: ServiciosApp, r: Region, { seEncaja = true, suelta = false }: Acomodo = {}): void {
  const { doc } = app;
  const { w, y } = r;
  if (seEncaja) encaja(app, r);
  if (suelta) libra(app, [r]);
  // made narrower for a row where it then did not fit: below there may be room for all of it
  if (seEncaja && w && r.w! < w && r.y > y) {
    doc.resize(r.id, w, r.h, true);
    encaja(app, r);
    libra(app, [r]);
  }
  doc.apartaDebajo(r);
}

/** The same for several that keep their places among themselves. */
export function acomodaJuntas(app: ServiciosApp, ids: readonly string[]): void {
  const nuevas = ids.flatMap((id) => app.doc.regions.get(id) ?? []);
  if (nuevas.length === 0) return;
  libra(app, nuevas);
  app.doc.apartaJuntas(nuevas);
}

/** With these keys who has put a region goes on elsewhere. */
const SIGUE = /^(Arrow|Page|Home|End|Tab|Enter|Escape)/;

let deja = (): void => {};

/**
 * At once, and again while it takes its size, a table has its rows only then, or a keyboard gives back the room it took. A
 * busy page is late with that by seconds, so what ends it is no clock but the first thing that the user does.
 */
function muestraEntera({ sheet }: Aplicacion, r: Region): void {
  sheet.scrollToRegion(r);
  deja();
  const fin = new AbortController();
  deja = () => fin.abort();
  let nace = true;
  const vigia = new ResizeObserver((cambios) => {
    if (r.el?.isConnected) sheet.scrollToRegion(r);
    // what grows by being written is no longer new
    if (!nace && r.conBorrador && cambios.some(({ target }) => target === r.el)) deja();
    nace = false;
  });
  vigia.observe(r.el!);
  vigia.observe(sheet.els.canvas);
  fin.signal.onabort = () => vigia.disconnect();
  const oye = { capture: true, passive: true, signal: fin.signal };
  document.addEventListener('pointerdown', deja, oye);
  document.addEventListener('wheel', deja, oye);
  document.addEventListener('keydown', ({ key }) => SIGUE.test(key) && deja(), oye);
  const sale = ({ target, relatedTarget }: FocusEvent): void => {
    const otra = (target as Element).closest('.torv-region');
    if (otra && otra !== r.el && r.el?.contains(relatedTarget as Node | null)) deja();
  };
  document.addEventListener('focusin', sale, oye);
}

/** `suelta`: see `Acomodo`. */
function pon(app: Aplicacion, tipo: string, extra: Partial<RegionRecord>, donde: Punto, suelta: boolean): Region {
  const region = app.doc.add(registro(tipo, extra, donde));
  const sinSitio = extra.x === undefined;
  acomoda(app, region, { seEncaja: sinSitio && extra.w === undefined, suelta: sinSitio && suelta });
  app.sheet.clearCrosshair();
  if (region.el) muestraEntera(app, region);
  return region;
}

const tomaFoco = (r: Region): void => {
  if (!Document.tarjetaDe(r.type)?.sinFoco) r.focus();
};

/** Puts a region whose code has just come. What was typed meanwhile goes into it; who pressed elsewhere goes on there. */
function ponTarde(app: Aplicacion, pon: () => Region, { texto, sigue }: Retenido): Region {
  const [foco, cruz] = [focoHondo(), app.sheet.crosshair];
  const region = pon();
  if (sigue || texto) tomaFoco(region);
  tecleaEnFoco(texto);
  if (!sigue) {
    devuelveFoco(foco);
    if (cruz) app.sheet.setCrosshair(cruz.x, cruz.y);
  }
  return region;
}

const sinImagen = (tipo: string, extra: Partial<RegionRecord>): boolean => tipo === 'image' && !extra.src;

/** «Texto», then a press on bare paper: that is the place, also while the code is on its way. */
function enPapel({ sheet }: Aplicacion, { target }: PointerEvent): boolean {
  return target instanceof Element && sheet.els.paper.contains(target) && !target.closest('.torv-region');
}

/** Fetches the code of the type first when it is not there yet. The place is that of the moment of asking. */
export async function nuevaRegion(
  app: Aplicacion,
  tipo: string,
  extra: Partial<RegionRecord> = {},
  punto?: Punto,
): Promise<Region | null> {
  if (!Document.pendiente(tipo) || sinImagen(tipo, extra)) return app.insertRegion(tipo, extra, punto);
  let donde: Punto | null = punto ?? app.sheet.insertPoint();
  const salvo = (ev: PointerEvent): boolean => {
    const elige = tipo === 'text' && !punto && enPapel(app, ev);
    if (elige) donde = null;
    return elige;
  };
  const acaba = retieneTeclas('', { renglones: true, salvo });
  try {
    await Document.asegura(tipo);
  } catch (error) {
    tecleaEnFoco(acaba().texto);
    const motivo = motivoDe(error);
    const que = tipo.startsWith('lab-') ? 'el laboratorio' : `«${nombreTipo(tipo)}»`;
    app.toast(`No se pudo abrir ${que}: ${motivo}.`, { tipo: 'warn' });
    return null;
  }
  // others of its type may have waited for the same code in vain
  app.doc.reemplazaPendientes(tipo);
  return ponTarde(app, () => pon(app, tipo, extra, donde ?? app.sheet.insertPoint(), !punto), acaba());
}

/** Puts a new region on the sheet; null when nothing was inserted at once. */
export function insertRegion(
  app: Aplicacion,
  tipo: string,
  extra: Partial<RegionRecord> = {},
  punto?: Punto,
): Region | null {
  if (!Document.hay(tipo)) {
    app.toast(`La región «${nombreTipo(tipo)}» todavía no está disponible en esta versión.`, { tipo: 'warn' });
    return null;
  }
  if (sinImagen(tipo, extra)) {
    pickImage(app, (imagen) => void app.insertRegion('image', { ...extra, ...imagen }, punto));
    return null;
  }
  if (Document.pendiente(tipo)) {
    void nuevaRegion(app, tipo, extra, punto);
    return null;
  }
  const region = pon(app, tipo, extra, punto ?? app.sheet.insertPoint(), !punto);
  // After the menu or the window from which it comes has given the focus back. On a busy machine the first keys are faster.
  const acaba = retieneTeclas('', { renglones: true });
  setTimeout(() => {
    const { texto } = acaba();
    tomaFoco(region);
    tecleaEnFoco(texto);
  });
  return region;
}
