import type { OpcionMenu } from '../../core/documento/tipos';
import type { ModoZoom } from '../../core/servicios';
import { campoDeTexto, conDedo, focoHondo, porFotograma, sinFoco } from '../../kits/dom';
import { MUESCA } from '../../kits/gestos';
import { NIVELES, ZMAX, ZMIN } from './constantes';
import { diseno, pageSize } from './diseno';
import type { Sheet } from './sheet';
import { ponVelo } from './velo';

const entre = (n: number): number => Math.min(ZMAX, Math.max(ZMIN, n));
const porciento = (z: number): string => `${Math.round(z * 100)} %`;

/** On a canvas this narrow a whole page is a miniature: it is for looking, not for reading or writing. */
export const ESTRECHO = 700;

/** After this the zoom has come to rest. */
const REPOSO = 140;

/**
 * Tells the paper its zoom, for what keeps its size on the screen. The style of all that lies on the paper is worked
 * out again then, so it is done once, and never in the middle of measuring.
 */
export function publicaZoom(hoja: Sheet): (espera: boolean) => void {
  const { style } = hoja.els.paper;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const publica = porFotograma(() => style.setProperty('--torv-z', String(hoja.zoom)));
  return (espera) => {
    clearTimeout(reloj);
    if (style.getPropertyValue('--torv-z') === String(hoja.zoom)) publica.cancela();
    else if (espera) reloj = setTimeout(publica, REPOSO);
    else publica();
  };
}

/** Scales the paper and gives the canvas exactly that much to scroll. */
export function aplicaCaja(hoja: Sheet, enMarcha = false): void {
  const { w, h } = pageSize(hoja);
  const { zoom } = hoja.els;
  const [W, H, mas] = [hoja._W ?? w, hoja._H ?? h, hoja.zoom - 1];
  // Its own size is scaled too: what the scale adds is room beside it, or one could scroll past the paper.
  Object.assign(zoom.style, {
    transform: `scale(${hoja.zoom})`,
    width: `${W}px`,
    height: `${H}px`,
    margin: `0 ${W * mas}px ${H * mas}px 0`,
  });
  hoja._publicaZoom(enMarcha);
  hoja._drawRulers();
}

export function setZoom(
  hoja: Sheet,
  factor: number,
  ancla: { clientX: number; clientY: number } | null,
  { modo = false, enMarcha = false, cerca = false } = {},
): number {
  const z = Math.round(entre(Number(factor) || 1) * 1000) / 1000;
  const fijo = ancla && hoja.paperPoint(ancla);
  hoja.zoom = z;
  hoja._cerca = cerca;
  if (!modo) hoja.zoomModo = 'fijo';
  // how a phone reads the sheet is not how its author left it
  if (!cerca) hoja.doc.meta.zoom = z;
  hoja.doc.meta.zoomModo = hoja.zoomModo;
  aplicaCaja(hoja, enMarcha);
  if (ancla && fijo) {
    // The paper is centred, so the shift is measured, not computed.
    const papel = hoja.els.paper.getBoundingClientRect();
    hoja.els.canvas.scrollBy(papel.left + fijo.x * z - ancla.clientX, papel.top + fijo.y * z - ancla.clientY);
  }
  hoja.emit('zoom', z);
  hoja.updateCtxbar();
  return z;
}

/** What stays free beside the lines that are read. */
const ORILLA = 8;

/** Room for the paper inside the canvas. */
function disponible(hoja: Sheet): { w: number; h: number } {
  const { canvas, zoomBox } = hoja.els;
  const caja = getComputedStyle(zoomBox);
  const px = (v: string): number => Number.parseFloat(v) || 0;
  return {
    w: Math.max(160, canvas.clientWidth - px(caja.paddingLeft) - px(caja.paddingRight) - 4),
    h: Math.max(160, canvas.clientHeight - px(caja.paddingTop) - px(caja.paddingBottom) - 4),
  };
}

function anchoContenido(hoja: Sheet): number {
  const cajas = [...hoja.doc.regions.values()].map((r) => r.bounds());
  if (cajas.length === 0) {
    const { w } = pageSize(hoja);
    const m = diseno()?.margenesPx();
    return m ? Math.max(120, w - m.izq - m.der) : w;
  }
  const izq = Math.min(...cajas.map((b) => b.x));
  return Math.max(120, Math.max(...cajas.map((b) => b.x + b.w)) - izq + 48);
}

const AJUSTES: Record<Exclude<ModoZoom, 'fijo'>, (hoja: Sheet) => number> = {
  ajustar: (h) => Math.min(1, disponible(h).w / pageSize(h).w),
  'ancho-pagina': (h) => Math.min(2, disponible(h).w / pageSize(h).w),
  'ancho-contenido': (h) => Math.min(2.5, disponible(h).w / anchoContenido(h)),
  'pagina-completa': (h) => Math.min(disponible(h).w / pageSize(h).w, disponible(h).h / pageSize(h).h),
};

const PASOS: Record<string, (z: number) => number> = {
  mas: (z) => Math.min(ZMAX, Math.round((z + 0.25) * 4) / 4),
  menos: (z) => Math.max(ZMIN, Math.round((z - 0.25) * 4) / 4),
  100: () => 1,
  real: () => 1,
};

export function zoomA(hoja: Sheet, q: number | string): number {
  if (typeof q === 'string' && Object.hasOwn(PASOS, q)) return setZoom(hoja, PASOS[q]!(hoja.zoom), null);
  if (typeof q === 'string' && Object.hasOwn(AJUSTES, q)) {
    hoja.zoomModo = q as ModoZoom;
    return setZoom(hoja, AJUSTES[q as keyof typeof AJUSTES](hoja), null, { modo: true });
  }
  if (typeof q === 'string' && !/^[\d.]+$/.test(q)) return hoja.zoom;
  const n = Number(q);
  return setZoom(hoja, n > 5 ? n / 100 : n, null);
}

/** What is written on a page as wide as the screen, whose edges cut off the margins that are empty. */
export function paraLeer(hoja: Sheet): void {
  const { canvas, rulerV, paper } = hoja.els;
  const { w } = pageSize(hoja);
  const m = diseno()?.margenesPx() ?? { izq: 0, der: 0 };
  const regiones = [...hoja.doc.regions.values()];
  const izq = Math.min(m.izq, ...regiones.map((r) => r.x));
  const der = Math.min(w, Math.max(w - m.der, ...regiones.map((r) => r.x + (r.w ?? 0))));
  const ancho = canvas.clientWidth - rulerV.offsetWidth;
  setZoom(hoja, Math.min(1, (ancho - 2 * ORILLA) / (der - izq)), null, { modo: true, cerca: true });
  const papel = paper.getBoundingClientRect().left - canvas.getBoundingClientRect().left;
  canvas.scrollLeft += papel + izq * hoja.zoom - ORILLA - rulerV.offsetWidth;
}

/** A fitted mode is applied again whenever the canvas changes; a fixed zoom stays. */
export function reajusta(hoja: Sheet): void {
  const { zoomModo } = hoja;
  if (zoomModo === 'fijo') return;
  // The paper came near for writing: a keyboard that opens does not take it away again.
  if (hoja._cerca && AJUSTES[zoomModo](hoja) < hoja.zoom) return;
  if (hoja.els.canvas.clientWidth < ESTRECHO && zoomModo !== 'pagina-completa') paraLeer(hoja);
  else zoomA(hoja, zoomModo);
}

export function menuZoom(hoja: Sheet, x: number, y: number): void {
  const entrada = (label: string, q: string | number, hint?: string, icon?: string): OpcionMenu => ({
    label,
    hint,
    icon,
    run: () => void zoomA(hoja, q),
  });
  const actual = porciento(hoja.zoom);
  const marca = (si: boolean): string => (si ? 'fa-solid fa-check' : 'fa-regular fa-circle');
  const modo = (label: string, q: ModoZoom): OpcionMenu => entrada(label, q, undefined, marca(hoja.zoomModo === q));
  hoja.app.menu?.(
    [
      entrada('Acercar (+25 %)', 'mas', 'Ctrl +', 'fa-solid fa-magnifying-glass-plus'),
      entrada('Alejar (−25 %)', 'menos', 'Ctrl −', 'fa-solid fa-magnifying-glass-minus'),
      entrada('100 %', '100', 'Ctrl 0', 'fa-solid fa-magnifying-glass'),
      { sep: true },
      modo('Ajustar a la ventana', 'ajustar'),
      modo('Ancho de página', 'ancho-pagina'),
      modo('Ancho del contenido', 'ancho-contenido'),
      modo('Página completa', 'pagina-completa'),
      { sep: true },
      ...NIVELES.map((n) => entrada(porciento(n), n, undefined, marca(porciento(n) === actual))),
    ],
    x,
    y,
  );
}

interface Punto {
  clientX: number;
  clientY: number;
}

/** One step of a zoom that goes on, around wheel or fingers. */
export const zoomEnMarcha = (hoja: Sheet, z: number, ancla: Punto): number =>
  setZoom(hoja, z, ancla, { enMarcha: true });

function conRueda(hoja: Sheet): void {
  /** Where the steps since the last frame lead. */
  let meta: number | null = null;
  const aplica = porFotograma((ancla: Punto) => {
    zoomEnMarcha(hoja, meta ?? hoja.zoom, ancla);
    meta = null;
  });
  hoja.els.canvas.addEventListener(
    'wheel',
    (ev) => {
      if (!ev.ctrlKey && !ev.metaKey) return;
      ev.preventDefault();
      const z = meta ?? hoja.zoom;
      const muesca = Math.abs(ev.deltaY) >= MUESCA || ev.deltaMode !== 0;
      const factor = muesca ? 1.1 ** -Math.sign(ev.deltaY) : Math.exp(-ev.deltaY / 100);
      meta = entre(muesca ? Math.round(z * factor * 100) / 100 : z * factor);
      aplica(ev);
    },
    { passive: false },
  );
}

const TECLAS: Record<string, string> = { '0': '100', '+': 'mas', '=': 'mas', '-': 'menos', _: 'menos' };

function conTeclas(hoja: Sheet): void {
  document.addEventListener(
    'keydown',
    (ev) => {
      if (!(ev.ctrlKey || ev.metaKey) || ev.altKey || !Object.hasOwn(TECLAS, ev.key)) return;
      // The browser enlarges the dialog that is being read.
      if (hoja.app.modalOpen()) return;
      const en = (editor: string): boolean => ev.target instanceof Element && ev.target.closest(editor) !== null;
      if (en('.torv-hc-rejilla') && ev.key !== '0') return;
      // raised and lowered letters
      if (en('.torv-hf.is-editando') && '=+'.includes(ev.key)) return;
      ev.preventDefault();
      zoomA(hoja, TECLAS[ev.key]!);
    },
    { capture: true },
  );
}

function conBarraDeEstado(hoja: Sheet): void {
  const nivel = document.getElementById('st-zoom');
  const barra = document.getElementById('torv-status');
  if (!nivel || !barra) return;
  const abre = (): void => {
    const caja = nivel.getBoundingClientRect();
    menuZoom(hoja, caja.right - 210, caja.top - 12);
  };
  for (const [k, v] of Object.entries({ role: 'button', tabindex: '0', 'aria-haspopup': 'menu' })) {
    nivel.setAttribute(k, v);
  }
  sinFoco(nivel);
  nivel.title = 'Zoom: pulsa para elegir el nivel (Ctrl+rueda, Ctrl+0)';
  const toma = (ev: Event): void => {
    ev.preventDefault();
    ev.stopPropagation();
    abre();
  };
  barra.addEventListener('click', (ev) => nivel.contains(ev.target as Node) && toma(ev), { capture: true });
  nivel.addEventListener('keydown', (ev) => (ev.key === 'Enter' || ev.key === ' ') && toma(ev));
}

/** After a change of the browser's own zoom, the panels take this long to find their widths. */
const ASIENTO = 400;

/** Follows the window: fitted modes again, rulers, and the content still while the ribbon changes height. */
function conVentana(hoja: Sheet): void {
  const { canvas } = hoja.els;
  ponVelo(canvas, () => hoja.updateCtxbar());
  const pinta = (): void => {
    hoja.updateCtxbar();
    hoja._drawRulers();
  };
  canvas.addEventListener('scroll', pinta);
  let densidad = devicePixelRatio;
  let ampliada = Number.NEGATIVE_INFINITY;
  const ajusta = (): void => {
    // Who enlarges the page in the browser wants larger formulas: fitted again, they would shrink.
    if (devicePixelRatio !== densidad) ampliada = performance.now();
    densidad = devicePixelRatio;
    if (performance.now() - ampliada < ASIENTO) return;
    // The window of a tablet shrinks above its keyboard: the page that is being written on stays as large.
    if (!conDedo() || !campoDeTexto(focoHondo())) reajusta(hoja);
  };
  window.addEventListener('resize', () => {
    pinta();
    ajusta();
  });
  if (typeof ResizeObserver === 'undefined') return;
  let ancho = canvas.offsetWidth;
  let arriba = canvas.getBoundingClientRect().top;
  new ResizeObserver(() => {
    const caja = canvas.getBoundingClientRect();
    const d = caja.top - arriba;
    arriba = caja.top;
    if (Math.abs(d) >= 1 && Math.abs(d) <= 60) canvas.scrollTop += d;
    // A keyboard that comes or goes changes the height alone.
    pinta();
    // The zoom itself changes the scroll bars: small changes must not start a loop.
    if (Math.abs(Math.round(caja.width) - ancho) < 5) return;
    ancho = Math.round(caja.width);
    ajusta();
  }).observe(canvas);
}

export function enlazaZoom(hoja: Sheet): void {
  conRueda(hoja);
  conTeclas(hoja);
  conBarraDeEstado(hoja);
  conVentana(hoja);
}
