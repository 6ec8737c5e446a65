import { enLienzo, esDeLaPagina, Punteros, ruedaLaPagina } from '../../kits/dibujo/punteros';
import type { Oyentes } from '../../kits/dom';

type Px = [x: number, y: number];

interface Escena {
  /** By how much, in radians: to the side, and upwards. */
  orbita(lado: number, arriba: number): void;
  acerca(f: number): void;
}

const RADIANES = 0.0075;
/** Fingers closer than this say nothing of a size. */
const MINIMO = 8;

const abertura = ([a, b]: Px[]): number => (a && b ? Math.hypot(a[0] - b[0], a[1] - b[1]) : 0);

/** One finger turns the scene and two zoom it. The package takes a touch for the jump of a mouse: it never hears of one. */
export function conDedos(host: HTMLElement, { en: oye }: Oyentes, escena: Escena): void {
  const activos = new Punteros(host);
  host.dataset.dedos = '';
  /** The finger scrolls the page. */
  let libre = false;
  for (const tipo of ['touchstart', 'touchmove', 'touchend'] as const) {
    oye(
      host,
      tipo,
      (ev) => {
        if (tipo === 'touchstart') libre = ruedaLaPagina(host);
        ev.stopPropagation();
        // nor of the mouse events that a browser makes of it
        if (ev.cancelable && (!libre || tipo === 'touchend')) ev.preventDefault();
      },
      { capture: true, passive: false },
    );
  }
  oye(host, 'pointerdown', (ev) => {
    if (ev.pointerType === 'touch' && !esDeLaPagina(host, ev)) activos.toma(ev.pointerId, enLienzo(host, ev));
  });
  oye(host, 'pointermove', (ev) => {
    const antes = activos.get(ev.pointerId);
    if (!antes) return;
    const abria = abertura([...activos.values()]);
    const en = enLienzo(host, ev);
    activos.set(ev.pointerId, en);
    if (activos.size === 1) escena.orbita(RADIANES * (antes[0] - en[0]), RADIANES * (en[1] - antes[1]));
    else if (abria > MINIMO) escena.acerca(abertura([...activos.values()]) / abria);
  });
  for (const tipo of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) {
    oye(host, tipo, (ev) => void activos.suelta(ev.pointerId));
  }
}
