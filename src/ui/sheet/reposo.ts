import type { Documento, Region } from '../../core/documento/tipos';
import { campoDeTexto } from '../../kits/dom';
import { alSoltar, atiende, haDadoSitio, trasDeshacer } from '../../regions/base/crecer';
import { esperaTurno, seMueve } from '../../regions/base/turno';

/** So long after the last press or key a hand rests, in ms; one that holds a pen may only be thinking. */
const REPOSO = 500;
const PENSANDO = 2500;

/**
 * Closes the holes that regions leave which had made room below themselves and are shorter now: once the hand rests, since
 * a result that is now tall, now short would make the sheet below it jump.
 */
export function cierraHuecos(doc: Documento): void {
  let movida = 0;
  let pulsando = false;
  let esperando = false;
  /** Those that have become shorter or taller since the sheet last rested, and when. */
  const cambiadas = new Map<Region, number>();
  const empujan = new Map<Element, Region>();

  const falta = (): number => {
    const pausa = campoDeTexto(document.activeElement) ? PENSANDO : REPOSO;
    // what has no answer yet, or does not show it, will need its room
    const porVenir = [...cambiadas.keys()].some((r) => r.pendiente || r.aunCalcula || esperaTurno(r));
    const ocupada =
      porVenir || pulsando || seMueve() || [...doc.regions.values()].some((r) => r._gesto || r.conBorrador);
    return ocupada ? REPOSO : movida + pausa - performance.now();
  };
  const mira = (): void => {
    const espera = falta();
    if (espera > 0) {
      setTimeout(mira, espera);
      return;
    }
    esperando = false;
    for (const [r, momento] of cambiadas)
      if (r.el?.isConnected && !trasDeshacer(doc) && doc.recogeDebajo(r, momento) > 0) haDadoSitio(r);
    cambiadas.clear();
  };
  const observador = new ResizeObserver((cambios) => {
    // as it is on paper it shows more or less, and the sheet is no other for that
    if (document.body.classList.contains('torv-calco')) return;
    const regiones = cambios.map(({ target }) => empujan.get(target)!);
    alSoltar(() => {
      for (const r of regiones) cambiadas.set(r, Date.now());
      if (!esperando) setTimeout(mira, REPOSO);
      esperando = true;
    });
  });
  const mide = (regiones: readonly Region[]): void => {
    for (const r of regiones) {
      if (!r.el) continue;
      empujan.set(r.el, r);
      observador.observe(r.el, { box: 'border-box' });
    }
  };
  doc.on('empuja', mide);
  doc.on('reemplaza', ({ antes, region }) => {
    if (!antes.el || !region.el || !empujan.has(antes.el)) return;
    // the box that has waited for its region would be waited for, for good
    observador.unobserve(antes.el);
    if (cambiadas.delete(antes)) cambiadas.set(region, Date.now());
    mide([region]);
  });
  doc.on('load', () => {
    observador.disconnect();
    empujan.clear();
    cambiadas.clear();
  });

  atiende();
  const nota = (ev: Event): void => {
    movida = performance.now();
    if (ev instanceof PointerEvent) pulsando = ev.type === 'pointerdown';
  };
  for (const tipo of ['pointerdown', 'pointerup', 'pointercancel', 'keydown'] as const) {
    document.addEventListener(tipo, nota, { capture: true, passive: true });
  }
}
