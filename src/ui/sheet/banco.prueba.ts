import { Document } from '../../core/documento';
import type { OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import type { ElementosHoja, ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import { BaseRegion } from '../../regions/base';
import '../../css/index.css';
import { Sheet } from './sheet';

/** A plain box for the tests of the sheet; what it can do stands in its record. */
class Caja extends BaseRegion {
  clics: number[][] = [];
  override render(): void {
    const { boton, texto } = this.data;
    this.body!.append(boton ? el('button', { type: 'button' }, 'B') : String(texto ?? ''));
  }
  resizable = (): boolean => true;
  keepAspect = (): boolean => Boolean(this.data.razon);
  resizeAxes = (): 'x' | 'xy' => (this.data.soloAncho ? 'x' : 'xy');
  alClicSinArrastre = (x: number, y: number): void => void this.clics.push([x, y]);
}

/** The sheet view on a page of its own, with the services that it asks of the application written down. */
export function banco() {
  Document.register('caja', Caja as never);
  const els = Object.fromEntries(
    ['cuts', 'layer', 'guides', 'marquee', 'crosshair', 'ctxbar', 'rulers'].map((k) => [
      k,
      el('div', { class: `torv-${k}`, hidden: ['marquee', 'crosshair', 'ctxbar'].includes(k) }),
    ]),
  ) as unknown as ElementosHoja;
  els.rulerH = el('canvas', { class: 'torv-ruler-h' });
  els.rulerV = el('canvas', { class: 'torv-ruler-v' });
  els.rulers.append(els.rulerH, els.rulerV);
  els.paper = el('div', { class: 'torv-paper' }, els.cuts, els.layer, els.guides, els.marquee, els.crosshair);
  els.zoom = el('div', { class: 'torv-zoom' }, els.paper);
  els.zoomBox = el('div', { class: 'torv-zoom-box' }, els.zoom);
  els.canvas = el(
    'div',
    { class: 'torv-canvas', tabindex: 0, style: { position: 'fixed', inset: '0', width: '1000px', height: '700px' } },
    els.rulers,
    els.zoomBox,
  );
  document.body.replaceChildren(els.canvas, els.ctxbar);

  const dicho: string[] = [];
  const menus: OpcionMenu[][] = [];
  const doc = new Document({ layer: els.layer });
  const app = {
    doc,
    toast: (texto: string) => void dicho.push(texto),
    menu: (opciones: OpcionMenu[]) => void menus.push(opciones),
    createMathAt: (x: number, y: number, tecla?: string) => void dicho.push(`fórmula ${x},${y} ${tecla ?? ''}`.trim()),
    closeMenus: () => undefined,
    modalOpen: () => false,
  } as unknown as ServiciosApp;
  const hoja = new Sheet({ doc, app, els });
  hoja.zoomA('100');
  const pon = (registro: Partial<RegionRecord> = {}): Region =>
    doc.add({ type: 'caja', w: 120, h: 48, ...registro }, { select: false });
  return { doc, hoja, els, app, dicho, menus, pon, pasos: () => doc.history.pila.map((c) => c.label) };
}

export const fotograma = (): Promise<unknown> => new Promise((listo) => requestAnimationFrame(listo));

interface OpcionesArrastre extends PointerEventInit {
  /** What happens before the pointer is released. */
  antes?(): unknown;
}

/** Presses an element, in its middle unless told where, and drags it by so many screen pixels. */
export async function arrastra(
  nodo: Element,
  dx: number,
  dy: number,
  { antes, ...o }: OpcionesArrastre = {},
): Promise<void> {
  const caja = nodo.getBoundingClientRect();
  const [x, y] = [o.clientX ?? caja.left + caja.width / 2, o.clientY ?? caja.top + caja.height / 2];
  // No real pointer is down: there is nothing to capture.
  nodo.setPointerCapture = () => undefined;
  const comunes = { bubbles: true, cancelable: true, isPrimary: true, pointerId: 7, pointerType: 'mouse', ...o };
  const di = (tipo: string, parte: number): void => {
    const donde = { clientX: x + dx * parte, clientY: y + dy * parte };
    nodo.dispatchEvent(new PointerEvent(tipo, { ...comunes, ...donde }));
  };
  di('pointerdown', 0);
  if (dx || dy) for (const parte of [0.3, 0.6, 1]) di('pointermove', parte);
  await fotograma();
  await antes?.();
  di('pointerup', 1);
  await fotograma();
}
