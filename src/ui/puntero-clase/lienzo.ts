import { acota } from '../../kits/comun';
import { el, type Oyentes, ponTamano, repinta } from '../../kits/dom';
import { pinta } from './pinta';
import { Huella, type Punto, type Trazo } from './trazos';

/** The clock of what is drawn, in ms. */
export const ahora = (): number => performance.now();

const punto = ({ clientX: x, clientY: y }: PointerEvent): Punto => ({ x, y, t: ahora() });

/** What the browser gathered since the last frame: without it quick strokes have corners. */
function pasos(ev: PointerEvent): PointerEvent[] {
  const todos = ev.getCoalescedEvents?.() ?? [];
  return todos.length > 0 ? todos : [ev];
}

/** Wheel and pinch are meant for the sheet below. */
function pasaRueda(ev: WheelEvent): void {
  const hoja = document.getElementById('torv-canvas');
  if (!hoja) return;
  ev.preventDefault();
  if (ev.ctrlKey || ev.metaKey) {
    hoja.dispatchEvent(new WheelEvent('wheel', ev));
    return;
  }
  const paso = [1, 16, hoja.clientHeight][ev.deltaMode] ?? 1;
  const [dx, dy] = ev.shiftKey && !ev.deltaX ? [ev.deltaY, 0] : [ev.deltaX, ev.deltaY];
  hoja.scrollBy(dx * paso, dy * paso);
}

/**
 * The glass over the whole window: it takes every press. `pluma` answers what the highlighter draws with now, or null
 * for the laser; `alTocarMucho` hears of presses that look meant for the sheet.
 */
export function creaLienzo(
  fin: Oyentes,
  pluma: () => Pick<Trazo, 'color' | 'ancho'> | null,
  alTocarMucho: () => void,
): HTMLCanvasElement {
  const lienzo = el('canvas', { class: 'torv-puntero-lienzo', 'aria-hidden': 'true' });
  const ctx = lienzo.getContext('2d');
  const huella = new Huella();
  let ratio = 1;
  const dibuja = (): void => {
    const t = ahora();
    const sigue = huella.envejece(t);
    if (ctx) pinta(ctx, huella, t, ratio);
    if (sigue) pide();
  };
  const pide = repinta(dibuja);
  const ajusta = (): void => {
    ratio = acota(globalThis.devicePixelRatio || 1, 1, 3);
    ponTamano(lienzo, innerWidth || 1024, innerHeight || 768, ratio);
    dibuja();
  };
  ajusta();

  fin.en(lienzo, 'pointerdown', (ev) => {
    if (ev.button > 0) return;
    ev.preventDefault();
    ev.stopPropagation();
    try {
      lienzo.setPointerCapture(ev.pointerId);
    } catch {
      // it draws as far as the window goes
    }
    huella.baja(punto(ev), pluma());
    pide();
  });
  fin.en(lienzo, 'pointermove', (ev) => {
    for (const paso of pasos(ev)) huella.mueve(punto(paso), !pluma(), ev.pointerType === 'mouse');
    pide();
  });
  fin.en(lienzo, 'pointerup', (ev) => {
    if (huella.sube(punto(ev)) && huella.toca(ahora())) alTocarMucho();
    pide();
  });
  for (const tipo of ['pointercancel', 'pointerleave'] as const) {
    fin.en(lienzo, tipo, () => {
      huella.deja(ahora());
      pide();
    });
  }
  fin.en(lienzo, 'wheel', pasaRueda, { passive: false });
  fin.en(lienzo, 'contextmenu', (ev) => ev.preventDefault());
  fin.en(window, 'resize', ajusta);
  fin.alAcabar(() => {
    pide.cancela();
    lienzo.remove();
  });
  return lienzo;
}
