import type { P2, Ventana } from '../../../../kits/plano/tipos';
import { escalaEn } from '../../plano/escala';
import { aseguraPuntos, deVentana } from '../../plano/vista';
import type { VectoresRegion } from '../../region';
import { olvidaSitios } from '../../rotulos/plan';
import { type Cuadro, cuadroDe, puntosDe } from '../cuadro';
import { tallaInsignia } from '../encima/insignia';
import { type MontajePuesto, montajeDe, puntosDeMontaje } from '../montaje';
import { MEDIO, mas } from '../rampa';
import { veredictoDe } from '../veredictos';

/** Room round a set-up, in pixels: for its angles, for the scale below, for the badge above. */
const AIRE = { lado: 76, justo: 20, abajo: 44, arriba: 62, flecha: 24 };
/** Pixels per unit that are tried, the nearest view first. */
const ZOOM = { cerca: 64, lejos: 10, paso: 0.94 };

/** How high the tips of the normals reach, in units. */
function altoNormales({ cadena, k }: Cuadro, { g, mundo }: MontajePuesto, kF: number): number {
  if (!cadena || 'error' in cadena) return Number.NEGATIVE_INFINITY;
  const normales = [cadena.res.normal1, cadena.res.normal2];
  return Math.max(...g.bloques.map((b, i) => mundo(b.CM)[1] + (normales[i]![1] * kF) / k));
}

interface Vista {
  v: Ventana;
  /** Pixels per unit. */
  s: number;
}

/**
 * The nearest view that shows a rope set-up whole. How long its forces are drawn depends on the view, and how deep its
 * floor lies on the forces: so each is tried as it would be.
 */
function pruebaMontaje(r: VectoresRegion, q: Cuadro, conNormales: boolean, lado: number): Vista | null {
  const M = r._mapa()!;
  const [ancho, alto] = [M.caja.x1 - M.caja.x0, M.caja.y1 - M.caja.y0];
  for (let s = ZOOM.cerca; s > ZOOM.lejos; s *= ZOOM.paso) {
    const kF = 1 / (q.fisica.escalaF ?? escalaEn(r, { ...M, sx: s, sy: s }));
    const montaje = montajeDe(q, kF);
    if (!montaje) return null;
    const puntos = puntosDeMontaje(montaje);
    const [xs, ys] = [puntos.map((p) => p[0]), puntos.map((p) => p[1])];
    const [x0, x1, y0, y1] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
    const normales = conNormales ? s * (altoNormales(q, montaje, kF) - y0) + AIRE.flecha : 0;
    const pide = AIRE.abajo + Math.max(s * (y1 - y0) + AIRE.arriba, normales);
    if (pide > alto || s * (x1 - x0) + 2 * lado > ancho) continue;
    const [cx, base] = [(x0 + x1) / 2, y0 - (AIRE.abajo + (alto - pide) / 2) / s];
    return { v: { x0: cx - ancho / 2 / s, x1: cx + ancho / 2 / s, y0: base, y1: base + alto / s }, s };
  }
  return null;
}

/** At so many pixels per unit the blocks have room for their names. */
const COMODO = 32;

/** Where there is little room, what is asked for beside the set-up gives way first. */
function ventanaMontaje(r: VectoresRegion, q: Cuadro): Ventana | null {
  let mejor: Vista | null = null;
  for (const [normales, lado] of [
    [true, AIRE.lado],
    [true, AIRE.justo],
    [false, AIRE.justo],
  ] as const) {
    if (mejor && mejor.s >= COMODO) break;
    const otra = pruebaMontaje(r, q, normales, lado);
    if (otra && otra.s > 1.2 * (mejor?.s ?? 0)) mejor = otra;
  }
  return mejor?.v ?? null;
}

/** From the left, where the block stands: its incline is longer below than above. */
const BLOQUE = { piso: 0.5, plano: 0.66 };

/** The block has a size of its own: how near the plane is only decides how long the forces are. */
function ventanaBloque(r: VectoresRegion, q: Cuadro): Ventana | null {
  const M = r._mapa();
  const { cuerpo, fisica, centro, k, kF } = q;
  if (!cuerpo || q.poligono || !M) return null;
  // A force that was taken away from the block is framed as any vector is.
  const suelta = q.lista.some(({ v }) => {
    const [x, y] = r.colaDe(v);
    return Math.hypot(x - centro[0], y - centro[1]) * M.sx > 1.5 * MEDIO;
  });
  if (suelta) return null;
  const [ancho, alto] = [M.caja.x1 - M.caja.x0, M.caja.y1 - M.caja.y0];
  const alturas = [...q.lista.map((x) => x.comps[1]), cuerpo.normal[1] / k];
  const [arriba, abajo] = [Math.max(0, ...alturas), Math.max(0, ...alturas.map((y) => -y))];
  const enX = fisica.plantilla === 'piso' ? BLOQUE.piso : fisica.izquierda ? 1 - BLOQUE.plano : BLOQUE.plano;
  const punta = enX * ancho + Math.min(0, (cuerpo.normal[0] / k) * kF * M.sy);
  const aire = punta - AIRE.flecha > tallaInsignia(veredictoDe(q), M.caja).w + 8 ? AIRE.flecha : AIRE.arriba;
  const cabe = Math.max(alto / 2, alto - aire - AIRE.abajo);
  // The scale of the forces follows the view in steps, the same in every decade: of one, the view with the longest that fit.
  const { escalaF } = fisica;
  const larga = (s: number): number => ((arriba + abajo) * s) / (escalaF ?? escalaEn(r, { ...M, sx: s, sy: s }));
  const vistas = escalaF ? [cabe / (larga(1) || 1)] : Array.from({ length: 38 }, (_, i) => ZOOM.cerca * ZOOM.paso ** i);
  const s = vistas.reduce((a, b) => (Math.abs(cabe - larga(b)) < Math.abs(cabe - larga(a)) ? b : a));
  const cy = aire + (cabe * arriba) / (arriba + abajo || 1);
  const [x0, y1] = [centro[0] - (enX * ancho) / s, centro[1] + cy / s];
  return { x0, x1: x0 + ancho / s, y0: y1 - alto / s, y1 };
}

/** Shows a scene whole that has its own way of standing in the view; false when it has none. */
export function encuadra(r: VectoresRegion): boolean {
  olvidaSitios(r);
  const pon = (v: Ventana | null): boolean => {
    if (v) r.plano?.setView(v);
    return !!v;
  };
  const q = r._mapa() && cuadroDe(r);
  if (!q) return false;
  if (q.montaje) return pon(ventanaMontaje(r, q));
  return pon(ventanaBloque(r, q));
}

/** Shows a new scene whole; part of the step that made it. */
export function enfoca(r: VectoresRegion): void {
  if (encuadra(r)) r.cambiaVista(deVentana(r.plano!.getView()), 'Vista de la escena');
}

/** Brings what has left the view back into it, without a step. */
export function asegura(r: VectoresRegion): void {
  olvidaSitios(r);
  const q = cuadroDe(r);
  if (!q) return;
  const puntas = q.lista.flatMap(({ v, comps }): P2[] => {
    const cola = r.colaDe(v);
    return [cola, mas(cola, comps, q.kF)];
  });
  if (q.montaje && q.cadena && 'res' in q.cadena) puntas.push([q.montaje.ancla[0], altoNormales(q, q.montaje, q.kF)]);
  aseguraPuntos(r, [...puntas, ...puntosDe(q)]);
}
