import type { Direccion, Documento, Region } from '../../core/documento/tipos';
import { el, sinFoco } from '../../kits/dom';
import { TORV } from '../../torv';
import { vigilaCuadros } from './cuadro';
import { entero } from './datos';
import { muestraCaja } from './herramientas';
import { anchoPagina, anchoUtil, margenes, sangrias } from './kit/medidas';
import { atiende, sincronizaHueco } from './panel';
import type { TextRegion } from './region';
import { ajustaTabs } from './tabs';
import type { DatosTexto } from './tipos';

const DESCANSA = 'es-largo';

const deTexto = (regiones: Iterable<Region>): TextRegion[] =>
  Array.from(regiones).filter((r) => r.type === 'text' && !r.pendiente && r.el) as TextRegion[];

const vigilados = new WeakSet<Documento>();

/** Texts follow the paper, its margins, what lies over them and what is chosen: one watch for all those of a sheet. */
function vigilaHoja(doc: Documento): void {
  if (vigilados.has(doc)) return;
  vigilados.add(doc);
  const todas = (): void => {
    for (const r of deTexto(doc.regions.values())) aplica(r);
  };
  let pedida = false;
  const envuelven = (): void => {
    pedida = false;
    for (const r of deTexto(doc.regions.values())) if (r.data.envolver) r.pideEnvoltura();
  };
  doc.on('load', todas);
  doc.on('change', () => {
    // what pushes hundreds of regions down tells of each
    if (!pedida) queueMicrotask(envuelven);
    pedida = true;
  });
  vigilaCuadros(doc);
  doc.on('select', () => atiende(deTexto(doc.selected()).at(-1)));
  TORV.Regla?.on('cambio', todas);
  if (!doc.layer || typeof ResizeObserver === 'undefined') return;
  let ancho = doc.layer.clientWidth;
  new ResizeObserver(([entrada]) => {
    const ahora = entrada!.contentRect.width;
    if (ahora !== ancho) todas();
    ancho = ahora;
  }).observe(doc.layer);
}

/** Makes the text as wide as the record says, and shows it on the controls. */
export function aplica(r: TextRegion): void {
  const { caja } = r.data;
  const dePagina = caja === 'pagina';
  r.el?.classList.toggle('is-pagina', dePagina);
  muestraCaja(r);
  const { primera, izquierda } = dePagina ? sangrias() : { primera: 0, izquierda: 0 };
  r.cuerpo.style.paddingLeft = izquierda ? `${izquierda}px` : '';
  r.cuerpo.style.textIndent = primera ? `${primera}px` : '';
  if (dePagina) {
    const [x, w] = [margenes(r.doc).izq, anchoUtil(r.doc)];
    // where the page puts it, nobody did anything that could be undone
    if (r.x !== x) r.doc.move(r.id, x, r.y, true);
    if (r.w !== w) r.doc.resize(r.id, w, r.h, true);
  }
  alMedir(r);
}

/** Its place or size changed: lines may break elsewhere. */
export function alMedir(r: TextRegion): void {
  r.el?.classList.toggle('is-altofijo', r.h !== null);
  // a text that grows with its words ends at the margin of the page
  const hasta = (): number => anchoPagina(r.doc) - margenes(r.doc).der - r.x;
  r.body?.style.setProperty('--tx-max', r.w === null ? `${Math.max(160, hasta())}px` : null);
  if (sitios.get(r) !== sitioDe(r)) despierta(r);
  ajustaTabs(r);
  avisaDesborde(r);
}

export function pon(r: TextRegion, modo: DatosTexto['caja']): void {
  if (r.data.caja === modo) aplica(r);
  else if (modo === 'libre') r.commit({ caja: modo }, 'Texto de ancho variable');
  else r.commit({ caja: modo, x: margenes(r.doc).izq, w: anchoUtil(r.doc) }, 'Texto al ancho de la página');
}

/** Shows what changed in the record. */
export function alCambiar(r: TextRegion, claves: ReadonlySet<string>): void {
  if (claves.has('caja')) aplica(r);
  if (claves.has('html')) {
    // who writes in it sees it: the browser follows its size
    if (!r.cuerpo.contains(document.activeElement)) despierta(r);
    descansaLuego(r);
  }
  r.envuelve = r.data.envolver;
  if (claves.has('envolver')) r.pideEnvoltura();
  if (claves.has('columnas') || claves.has('hueco') || claves.has('rayaColumnas')) aplicaColumnas(r);
}

// --- columns -------------------------------------------------------------------------------------------------------

export function ponColumnas(
  r: TextRegion,
  cuantas: number | null,
  hueco?: number | string | null,
  raya?: boolean | null,
): void {
  const parche: Partial<DatosTexto> = {};
  if (cuantas !== null && cuantas !== undefined) parche.columnas = entero(cuantas, 1, 4, 1);
  if (hueco !== null && hueco !== undefined) parche.hueco = hueco === '' ? null : entero(hueco, 0, 80, 0);
  if (raya !== null && raya !== undefined) parche.rayaColumnas = raya;
  if (Object.keys(parche).length > 0) r.commit(parche, 'Columnas del texto');
}

function aplicaColumnas(r: TextRegion): void {
  const { columnas, hueco, rayaColumnas } = r.data;
  const varias = columnas > 1;
  r.el?.classList.toggle('is-columnas', varias);
  r.cuerpo.style.columnCount = varias ? String(columnas) : '';
  r.cuerpo.style.columnGap = varias && hueco !== null ? `${hueco}px` : '';
  r.cuerpo.style.columnRule = varias && rayaColumnas ? '1px solid var(--line)' : '';
  sincronizaHueco(r);
  ajustaTabs(r);
}

// --- height --------------------------------------------------------------------------------------------------------

const anchoAntes = new WeakMap<TextRegion, number | null>();

/** Keeps the size as it is seen, or lets the text grow again. True when it is kept. */
export function alternaTamanoFijo(r: TextRegion): boolean {
  if (r.h !== null) {
    const w = anchoAntes.has(r) && anchoAntes.get(r) === null ? null : r.w;
    anchoAntes.delete(r);
    r.doc.resize(r.id, w, null);
    TORV.App?.toast('Tamaño automático: el cuadro crece con el texto (asas redondas).', { tipo: 'info', ms: 2600 });
    return false;
  }
  const min = r.minSize();
  const { offsetWidth, offsetHeight } = r.el!;
  anchoAntes.set(r, r.w);
  if (r.data.caja === 'pagina') pon(r, 'libre');
  r.doc.resize(r.id, r.w ?? Math.max(min.w, offsetWidth || 140), Math.max(min.h, offsetHeight || 40));
  TORV.App?.toast('Tamaño fijo (asas cuadradas). Doble clic otra vez en una esquina para volver a automático.', {
    tipo: 'info',
    ms: 3200,
  });
  return true;
}

const NO_CABE = 'El texto no cabe en el alto fijado. Estira la caja o pulsa para volver al alto automático.';
const HOLGURA = 2;

/** Tells when words are hidden below the lower edge. */
export function avisaDesborde(r: TextRegion): void {
  const { cuerpo, ui, h } = r;
  const desborda = h !== null && cuerpo.scrollHeight - cuerpo.clientHeight > HOLGURA;
  r.el?.classList.toggle('is-desborda', desborda);
  if (desborda && !ui.avisoAlto) {
    const icono = el('i', { class: 'fa-solid fa-ellipsis', 'aria-hidden': 'true' });
    const aviso = el(
      'button',
      { type: 'button', class: 'torv-tx-desborde', title: NO_CABE, aria: { label: NO_CABE } },
      icono,
    );
    aviso.addEventListener('click', () => r.doc.resize(r.id, r.w, null));
    ui.avisoAlto = sinFoco(aviso);
    ui.env.append(aviso);
  }
  if (ui.avisoAlto instanceof HTMLElement) ui.avisoAlto.hidden = !desborda;
}

// --- handles -------------------------------------------------------------------------------------------------------

const ejes = new WeakMap<TextRegion, { solo: 'x' | 'xy'; w: number | null }>();

/** A corner makes a text wider; only its upper and lower edge fix the height, which then hides what does not fit. */
export const ejesDe = (r: TextRegion): 'x' | 'xy' => ejes.get(r)?.solo ?? 'xy';

export function alEmpezarEstirar(r: TextRegion, d: Direccion): void {
  ejes.set(r, { solo: d === 'n' || d === 's' || r.h !== null ? 'xy' : 'x', w: r.w });
}

export function alAcabarEstirar(r: TextRegion): void {
  const antes = ejes.get(r);
  ejes.delete(r);
  if (!antes || r.data.caja !== 'pagina' || r.w === antes.w) return;
  // a width set by hand is not taken back to the margins, and both are one step
  r.commit({ caja: 'libre' }, 'Cambiar tamaño');
  r.doc.history.une('Cambiar tamaño');
}

/** A body with so many characters of HTML costs something when nobody sees it. */
const LARGO = 3000;

/** The room for which resting texts were measured. */
const sitios = new WeakMap<TextRegion, string>();
const sitioDe = (r: TextRegion): string => `${r.w} ${r.body?.style.getPropertyValue('--tx-max')}`;

/**
 * Long texts far from view are neither laid out nor painted until they come near. Until then they keep the size that they
 * were measured with.
 */
function descansan(textos: Iterable<TextRegion>): void {
  const cambian = Array.from(textos).filter(({ cuerpo, data }) => {
    return cuerpo.isConnected && data.html.length > LARGO !== cuerpo.classList.contains(DESCANSA);
  });
  // all is read before anything is written
  const cajas = cambian.map(({ cuerpo }) => [cuerpo.offsetWidth, cuerpo.offsetHeight] as const);
  cambian.forEach((r, i) => {
    const { cuerpo } = r;
    const largo = !cuerpo.classList.contains(DESCANSA);
    const [w, h] = cajas[i]!;
    if (largo && h === 0) return;
    sitios.set(r, sitioDe(r));
    cuerpo.style.containIntrinsicSize = largo ? `auto ${w}px auto ${h}px` : '';
    cuerpo.classList.toggle(DESCANSA, largo);
  });
}

const cansados = new Set<TextRegion>();

/** On one of the next frames, all together. Other letters than those still on their way would give them another height. */
function descansaLuego(r: TextRegion): void {
  cansados.add(r);
  if (cansados.size > 1) return;
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      void document.fonts.ready.then(() => {
        descansan(cansados);
        cansados.clear();
      });
    }),
  );
}

/** The text is measured again: its lines break elsewhere, or they are others. */
function despierta(r: TextRegion): void {
  const { cuerpo } = r;
  if (!cuerpo.classList.contains(DESCANSA)) return;
  cuerpo.classList.remove(DESCANSA);
  cuerpo.style.containIntrinsicSize = '';
  // the browser forgets the old size with the frame in which nothing rests
  descansaLuego(r);
}

export function vigila(r: TextRegion): void {
  descansaLuego(r);
  vigilaHoja(r.doc);
  aplicaColumnas(r);
  r.envuelve = r.data.envolver;
  if (r.envuelve) r.pideEnvoltura();
}
