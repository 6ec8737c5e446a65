import type { P2, Ventana } from '../../../../kits/plano/tipos';
import { tipoDe } from '../../../../math/vectores-fisica/plantillas';
import { escalaEn } from '../../plano/escala';
import { aseguraPuntos, deVentana } from '../../plano/vista';
import { olvidaSitios } from '../../rotulos/plan';
import type { RegionVectores } from '../../tipos';
import { type Cuadro, cuadroDe, puntosDe } from '../cuadro';
import { largoDe } from '../fuerzas';
import { type MontajePuesto, montajeDe, puntosDeMontaje } from '../montaje';
import { mas } from '../rampa';

/** Room round a set-up, in pixels: for its angles, for the scale below, for the badge above. */
const AIRE = { lado: 76, abajo: 44, arriba: 62, flecha: 24 };
/** Pixels per unit that are tried, the nearest view first. */
const ZOOM = { cerca: 64, lejos: 10, paso: 0.94 };

/** How high the tips of the normals reach, in units. */
function altoNormales({ cadena, k }: Cuadro, { g, mundo }: MontajePuesto, kF: number): number {
  if (!cadena || 'error' in cadena) return Number.NEGATIVE_INFINITY;
  const normales = [cadena.res.normal1, cadena.res.normal2];
  return Math.max(...g.bloques.map((b, i) => mundo(b.CM)[1] + (normales[i]![1] * kF) / k));
}

/**
 * The nearest view that shows a rope set-up whole. How long its forces are drawn depends on the view, and how deep its
 * floor lies on the forces: so each is tried as it would be.
 */
function ventanaMontaje(r: RegionVectores, q: Cuadro): Ventana | null {
  const M = r._mapa();
  if (!M || !q.montaje) return null;
  const [ancho, alto] = [M.caja.x1 - M.caja.x0, M.caja.y1 - M.caja.y0];
  for (const conNormales of [true, false]) {
    for (let s = ZOOM.cerca; s > ZOOM.lejos; s *= ZOOM.paso) {
      const kF = 1 / (q.fisica.escalaF ?? escalaEn(r, { ...M, sx: s, sy: s }));
      const montaje = montajeDe(q, kF);
      if (!montaje) return null;
      const puntos = puntosDeMontaje(montaje);
      const [xs, ys] = [puntos.map((p) => p[0]), puntos.map((p) => p[1])];
      const [x0, x1, y0, y1] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
      const normales = conNormales ? s * (altoNormales(q, montaje, kF) - y0) + AIRE.flecha : 0;
      const pide = AIRE.abajo + Math.max(s * (y1 - y0) + AIRE.arriba, normales);
      if (pide > alto || s * (x1 - x0) + 2 * AIRE.lado > ancho) continue;
      const [cx, base] = [(x0 + x1) / 2, y0 - (AIRE.abajo + (alto - pide) / 2) / s];
      return { x0: cx - ancho / 2 / s, x1: cx + ancho / 2 / s, y0: base, y1: base + alto / s };
    }
  }
  return null;
}

/** Part of the height that the longest force takes: it starts in the middle. */
const LARGA = 0.38;

/** The block has a size of its own: how near the plane is only decides how long the forces are. */
function ventanaBloque(r: RegionVectores, q: Cuadro): Ventana | null {
  const M = r._mapa();
  if (!q.cuerpo || !M) return null;
  const mayor = Math.max(q.cuerpo.N / q.k, ...q.lista.map((x) => largoDe(x.comps)));
  const f = (mayor * q.kF * M.sy) / (LARGA * (M.caja.y1 - M.caja.y0));
  const { xmin, xmax, ymin, ymax } = r.modelo.vista;
  return f > 0.9 && f < 1.1 ? null : { x0: xmin * f, x1: xmax * f, y0: ymin * f, y1: ymax * f };
}

/** The scale follows the view in steps: a few rounds settle both. */
const VUELTAS = 4;

/** Shows a new scene whole; part of the step that made it. */
export function enfoca(r: RegionVectores): void {
  const pon = (v: Ventana | null): boolean => {
    if (v) r.cambiaVista(deVentana(v), 'Vista de la escena');
    return !!v;
  };
  olvidaSitios(r);
  const q = cuadroDe(r);
  if (q?.montaje) pon(ventanaMontaje(r, q));
  else for (let i = 0; i < VUELTAS && pon(ventanaBloque(r, cuadroDe(r)!)); i++);
}

/** Brings what has left the view back into it, without a step. */
export function asegura(r: RegionVectores): void {
  olvidaSitios(r);
  const q = cuadroDe(r);
  if (!q) return;
  const puntas = q.lista.flatMap(({ v, comps }): P2[] => {
    const cola = r.colaDe(v);
    return [cola, mas(cola, comps, q.kF)];
  });
  if (q.montaje && q.cadena && 'res' in q.cadena) puntas.push([q.montaje.ancla[0], altoNormales(q, q.montaje, q.kF)]);
  if (!aseguraPuntos(r, [...puntas, ...puntosDe(q)]) || tipoDe(q.fisica) !== 'cadena') return;
  const v = ventanaMontaje(r, q);
  if (v) r.plano?.setView(v);
}
