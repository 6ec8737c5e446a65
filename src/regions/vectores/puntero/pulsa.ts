import { esDoble, olvidaToque, sigue } from '../../../kits/gestos';
import type { P2 } from '../../../kits/plano/tipos';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import { type Escena, escenaDe } from '../pinta/capa';
import type { VectoresRegion } from '../region';
import { corrimiento, corrimientoActual, restablece } from '../rotulos/corrimientos';
import type { MapaPlano } from '../tipos';
import { type Agarre, arrastra } from './arrastra';
import { type Bajo, busca, claveDe, diez, iman, RADIO, tiradorDe } from './busca';
import type { Puntero } from './estado';

/** Pixels that a pressed pointer may wander and still be a press. */
export const TEMBLOR = { raton: 3, dedo: 8 };

/** The plane's own buttons, and any other control. */
const DE_OTROS = '.ggl-panel, .ggl-pal, button, select, input';

function eligeRegion(r: VectoresRegion): void {
  if (!r.selected) r.doc.select([r.id]);
  r.plano?.canvas.focus({ preventScroll: true });
}

/** Follows the pointer from its press; `alFinal` knows whether it moved. */
function sigueGesto(
  r: VectoresRegion,
  p: Puntero,
  ev: PointerEvent,
  g: Agarre,
  mueve: (mundo: P2, px: P2, M: MapaPlano) => void,
  alFinal: (movio: boolean) => void,
): void {
  const umbral = ev.pointerType === 'touch' ? TEMBLOR.dedo : TEMBLOR.raton;
  let movio = false;
  r.gesto = g;
  p.corta = sigue(ev, r.plano!.canvas, {
    arrastra: () => movio,
    mueve(en) {
      movio ||= Math.hypot(en.clientX - ev.clientX, en.clientY - ev.clientY) > umbral;
      const [pixel, M] = [r._px(en), r._mapa()];
      if (!movio || !pixel || !M) return;
      const mundo: P2 = [M.iX(pixel.p[0]), M.iY(pixel.p[1])];
      mueve(mundo, pixel.p, M);
      p.lee(...mundo);
    },
    acaba(_, anula) {
      p.corta = null;
      r.gesto = null;
      p.nuevo = null;
      if (anula) r.deja();
      else alFinal(movio);
      r._ponCursor();
      r.pintaLuego();
    },
  });
  r._ponCursor();
}

function suelta(r: VectoresRegion): void {
  r.suelta();
  // Its forces have a new scale now, and the scene follows them.
  if (r.modelo.fisica && !r._esp) ajeno('VectoresFisicaUI')?.asegura(r);
}

const mismo = (a: P2, b: P2): boolean => a[0] === b[0] && a[1] === b[1];

/** A drag of no vector that is there. */
const agarre = (tipo: Agarre['tipo'], inicio: P2, px0: P2): Agarre => ({
  ...{ tipo, id: '', inicio, px0, comps0: null, f: 1, cola0: inicio },
  etq0: { dx: 0, dy: 0 },
});

/** Chooses what was pressed; a second press opens its card, or puts its label back. True for the second. */
function toca(r: VectoresRegion, p: Puntero, ev: PointerEvent, b: Bajo): boolean {
  const clave = claveDe(b);
  if (b.asa !== 'rotuloOp') r.elige(b.id);
  if (!esDoble(p, clave, ev)) return false;
  if (b.asa.startsWith('rotulo')) restablece(r, clave);
  else r.abreTarjeta(b.id);
  return true;
}

/** Draws an arrow from tail to tip. The vectors that are there attract both and stay; a press on one chooses it. */
function dibujaNuevo(
  r: VectoresRegion,
  p: Puntero,
  ev: PointerEvent,
  { M }: Escena,
  b: Bajo | null,
  px0: P2,
  radio: number,
): void {
  const { vista } = r.modelo;
  const inicio: P2 = [M.iX(px0[0]), M.iY(px0[1])];
  const desde = iman(r, M, px0, radio) ?? T.ajustaPunto(inicio, vista);
  const g = agarre('nuevo', inicio, px0);
  let hasta = desde;
  let exacto = false;
  const mueve = (mundo: P2, px: P2, mapa: MapaPlano): void => {
    const atrae = iman(r, mapa, px, radio);
    exacto = !!atrae && !mismo(atrae, desde);
    hasta = exacto ? atrae! : mundo;
    p.nuevo = { desde, hasta };
    r.pintaLuego();
  };
  sigueGesto(r, p, ev, g, mueve, (movio) => {
    if (b && !movio) {
      toca(r, p, ev, b);
      return;
    }
    const k = r._kF();
    const libres: P2 = [(hasta[0] - desde[0]) / k, (hasta[1] - desde[1]) / k];
    const comps = exacto ? libres.map(diez) : T.ajusta(libres, vista);
    r.agregaVector({ desde, ...(movio && Math.hypot(...comps) > 1e-9 && { comps }) });
  });
}

function coge(r: VectoresRegion, p: Puntero, ev: PointerEvent, { M, plan }: Escena, b: Bajo, px0: P2): void {
  if (toca(r, p, ev, b)) return;
  const clave = claveDe(b);
  const enRotulo = b.asa.startsWith('rotulo');
  const leido = r.leidos().find(({ v }) => v.id === b.id);
  const g: Agarre = {
    tipo: b.asa,
    id: b.id,
    inicio: [M.iX(px0[0]), M.iY(px0[1])],
    px0,
    comps0: leido?.comps ?? null,
    f: leido?.f ?? 1,
    cola0: leido ? r.colaDe(leido.v) : [0, 0],
    etq0: corrimiento(r.modelo, clave) ?? (enRotulo ? corrimientoActual(plan, clave) : { dx: 0, dy: 0 }),
  };
  sigueGesto(
    r,
    p,
    ev,
    g,
    (mundo, px, mapa) => arrastra(r, g, mundo, px, mapa),
    () => suelta(r),
  );
}

/**
 * Whether two fingers press the plane: they zoom it, wherever they lie. What the first one took along has gone back; the
 * plane, which never saw it pressed, hears of it now.
 */
function conDosDedos(r: VectoresRegion, { dedos }: Puntero, ev: PointerEvent): boolean {
  if (ev.pointerType !== 'touch') return false;
  if (dedos.has(ev.pointerId)) return true;
  const [primero] = dedos.values();
  dedos.set(ev.pointerId, ev);
  if (!primero) return false;
  const { pointerId, clientX, clientY } = primero;
  const visto = { pointerId, clientX, clientY, pointerType: 'touch', isPrimary: true, cancelable: true };
  if (dedos.size === 2) r.plano!.canvas.dispatchEvent(new PointerEvent('pointerdown', visto));
  return true;
}

/** A press on the plane, before the plane sees it. What is not taken pans, pinches and zooms there. */
export function pulsa(r: VectoresRegion, p: Puntero, ev: PointerEvent): void {
  const { plano } = r;
  if (!plano || ev.button !== 0 || (ev.target as Element).closest(DE_OTROS)) return;
  if (conDosDedos(r, p, ev)) return;
  if (p.mano || r.herramienta === 'mano') {
    p.panea = true;
    if (!r.selected) r.doc.select([r.id]);
    r._ponCursor();
    return;
  }
  if (r.gesto) return;
  const [pixel, M] = [r._px(ev), r._mapa()];
  if (!pixel || !M) return;
  const escena = escenaDe(r, M);
  const dibujando = r.herramienta === 'nuevo';
  const radio = (ev.pointerType === 'touch' ? RADIO.dedo : RADIO.raton) * pixel.f;
  const tira = dibujando ? null : tiradorDe(r, M, pixel.p, radio);
  if (tira) {
    ev.preventDefault();
    ev.stopPropagation();
    eligeRegion(r);
    sigueGesto(r, p, ev, agarre('cuerpo', [M.iX(pixel.p[0]), M.iY(pixel.p[1])], pixel.p), tira, () => suelta(r));
    return;
  }
  const hallado = busca(escena, pixel.p, radio);
  const b = dibujando && hallado?.asa.startsWith('rotulo') ? null : hallado;
  r._rotElegido = b?.asa.startsWith('rotulo') ? claveDe(b) : null;
  if (!b && !dibujando) {
    olvidaToque(p);
    r.elige(null);
    return;
  }
  const [px, py] = pixel.p;
  const { x0, x1, y0, y1 } = M.caja;
  if (px < x0 || px > x1 || py < y0 || py > y1) return;
  ev.preventDefault();
  ev.stopPropagation();
  eligeRegion(r);
  if (dibujando) dibujaNuevo(r, p, ev, escena, b, pixel.p, radio);
  else if (b) coge(r, p, ev, escena, b, pixel.p);
}
