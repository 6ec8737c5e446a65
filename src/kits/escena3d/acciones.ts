import { revisaEstilos } from '../paleta/entradas';
import { firmaDe } from './estilo';
import { cambioDeMarco, completa, marcoDe, seDibuja } from './objetos';
import type { ObjetoEscena } from './tipos';
import type { Vivo3D } from './vivo';

/** The rectangle of the screen that the framing points take; null when none is in front of the eye. */
function rectangulo(s: Vivo3D): { x: number; y: number; w: number; h: number } | null {
  const pts = s.puntos.map((p) => s.cam.proyecta(p)).filter((p) => !p.detras);
  if (!pts.length) return null;
  const [xs, ys] = [pts.map((p) => p.x), pts.map((p) => p.y)];
  const [x0, x1, y0, y1] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  return { x: (x0 + x1) / 2, y: (y0 + y1) / 2, w: x1 - x0, h: y1 - y0 };
}

/** Fills the canvas with what is seen, which in perspective is not what the box says. */
function aprieta(s: Vivo3D): void {
  const antes = rectangulo(s);
  if (!antes || s.caja.vacia || s.W <= 40 || s.H <= 40) return;
  const cabe = (lado: number, largo: number): number => (largo > 1 ? (0.92 * lado) / largo : Infinity);
  const k = Math.min(cabe(s.W, antes.w), cabe(s.H, antes.h));
  if (Number.isFinite(k) && k > 0) {
    const centro = s.cam.proyecta(s.cam.vista().centro);
    s.cam.acerca(Math.min(4, Math.max(0.25, k)), centro.x, centro.y);
  }
  const ahora = rectangulo(s);
  if (ahora) s.cam.desplaza(s.W / 2 - ahora.x, s.H / 2 - ahora.y);
}

/** Fits the scene into the canvas under the angles that hold. */
export function enmarca(s: Vivo3D): void {
  s.porEncuadrar = s.W === 0;
  if (s.W) s.cam.mide(s.W, s.H);
  s.cam.encuadraEn(s.caja, undefined, s.puntos);
  if (s.op.apretar) aprieta(s);
}

export function ponObjetos(s: Vivo3D, lista: readonly (ObjetoEscena | null | undefined)[]): void {
  const presentes = completa(lista);
  revisaEstilos(s, presentes, firmaDe);
  s.objs = presentes.filter(seDibuja);
  s.faltan = presentes.length - s.objs.length;
  const { caja, puntos } = marcoDe(s.objs, (o) => s.estilos.get(o.id!)?.visible ?? o.visible !== false);
  const otra = cambioDeMarco(s.hayCaja ? s.caja : null, caja);
  Object.assign(s, { caja, puntos, hayCaja: true });
  if (otra && s.op.autoEncuadre) enmarca(s);
  if (s.sel !== null && !s.objs.some((o) => o.id === s.sel)) selecciona(s, null);
  else s.repintaPaleta();
  s.pide();
}

/** Chooses an object and opens the palette on it; without one it closes. */
export function selecciona(s: Vivo3D, id: string | null | undefined): void {
  s.sel = s.objs.some((o) => o.id === id) ? id! : null;
  s.pide();
  s.muestraPaleta(s.sel !== null);
}

/** Turns to a named view and frames: framed before turning, the scene would be measured from where it was seen. */
export function ponPreset(s: Vivo3D, nombre?: string): void {
  s.cam.preset(nombre);
  enmarca(s);
  s.sincroniza();
  s.pide();
  s.notifica();
}

export function restablece(s: Vivo3D): void {
  s.cam.setVista(s.inicial);
  enmarca(s);
  s.sincroniza();
  s.pide();
  s.notifica();
}

export function encuadra(s: Vivo3D): void {
  enmarca(s);
  s.pide();
  s.notifica();
}

export function acerca(s: Vivo3D, f: number, px?: number, py?: number): void {
  s.cam.acerca(f, px, py);
  s.pide();
  s.notifica();
}

/** About the middle of the canvas: the middle of the scene may lie outside it. */
export const acercaAlMedio = (s: Vivo3D, f: number): void => acerca(s, f, s.W / 2, s.H / 2);
