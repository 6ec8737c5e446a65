import type { Escena3D } from '../../../kits/escena3d/tipos';
import { pasoBonito } from '../../../kits/proyeccion3d/marcas';
import type { VistaEspacio } from './espacio';
import { enPixeles } from './rotulos/plan';
import type { P3 } from './tipos';

/** A tip nearer to the edge than this is framed. */
const ORILLA = 28;
/** Dashed copies are cut by pixels: they are made anew when the view is another one. */
const OTRA_VISTA = { escala: 1.1, grados: 8 };

export function comoSeVe(esc: Escena3D): VistaEspacio['visto'] {
  const { escala, zoom, azimut, elevacion } = esc.getVista();
  return { escala: escala * zoom, azimut, elevacion };
}

/** The distance between two numbers of the axes. */
export const pasoRejilla = (esc: Escena3D): number => pasoBonito(1000 / comoSeVe(esc).escala, 1000, 58).paso;

/** Views that the program chose by itself: the sheet has not changed by them. */
const propias = new WeakSet<Escena3D>();
/** The view in which each scene was last shown whole. */
const enteras = new WeakMap<Escena3D, string>();

function firma(esc: Escena3D): string {
  const { ancho: _, alto: __, ...vista } = esc.getVista();
  return JSON.stringify(vista);
}

/** Pixels around all that there is, for names. */
const AIRE = 18;

/** Shows all that there is. */
export function encuadra({ esc }: VistaEspacio): void {
  if (!esc) return;
  esc.encuadrar();
  const { ancho, alto } = esc.getVista();
  esc.zoom(1 - (2 * AIRE) / Math.min(ancho, alto), ancho / 2, alto / 2);
  enteras.set(esc, firma(esc));
}

/** The saved view, or else all that there is. */
export function muestraVista(e: VistaEspacio): void {
  const { esc, r } = e;
  const guardada = r.modelo.vista3d;
  if (!esc) return;
  if (guardada?.escala) esc.setVista(guardada, true);
  else {
    propias.add(esc);
    encuadra(e);
  }
}

/** What was seen whole stays so when the scene gets another size. */
export function alMedir(e: VistaEspacio): void {
  const { esc, gesto } = e;
  if (!esc || gesto || enteras.get(esc) !== firma(esc)) return;
  propias.add(esc);
  encuadra(e);
}

/** After a drag: what was seen whole is so again. Meanwhile the scene would run away under the finger. */
export function sigueEntera(e: VistaEspacio): void {
  if (e.esc && enteras.get(e.esc) === firma(e.esc)) asegura(e);
}

/** The user looks from elsewhere: it is saved, and no step. */
export function guardaVista(e: VistaEspacio): void {
  const { esc, r, visto } = e;
  if (!esc) return;
  r._guardaCamara(esc.getVista(), propias.delete(esc));
  const ahora = comoSeVe(esc);
  const k = ahora.escala / visto.escala;
  const giro = Math.max(Math.abs(ahora.azimut - visto.azimut), Math.abs(ahora.elevacion - visto.elevacion));
  if (!e.gesto) e.reacomoda();
  const otra = k > OTRA_VISTA.escala || k < 1 / OTRA_VISTA.escala || giro > OTRA_VISTA.grados;
  if (otra && !e.gesto && e.dibujo.textos.some((t) => t.tipo === 'punta')) e.pinta();
  else e.alDia();
}

/** Frames the view when a point, or without one any arrow, is not well inside; true when it did. */
export function asegura(e: VistaEspacio, p?: P3): boolean {
  const { esc } = e;
  if (!esc || (p && !p.every(Number.isFinite))) return false;
  if (!p) e.pinta();
  const { ancho, alto } = esc.getVista();
  const px = enPixeles(esc.camara());
  const dentro = (q: P3): boolean => {
    const en = px(q);
    return !!en && en[0] >= ORILLA && en[0] <= ancho - ORILLA && en[1] >= ORILLA && en[1] <= alto - ORILLA;
  };
  const puntos = p ? [p] : e.dibujo.objs.flatMap((o) => (o.tipo === 'vector' ? [o.de!, o.a] : []));
  if (!(ancho > 0) || puntos.every(dentro)) return false;
  e.encuadra();
  return true;
}

export function centraEn(e: VistaEspacio, centro: P3): P3 {
  e.esc?.setVista({ centro: centro.map((c) => Number(c.toPrecision(12))) as P3 });
  e.centro.alDia();
  return centro;
}

/** Moves the middle of the view along an axis, by one step of the grid. */
export function mueveCentro(e: VistaEspacio, eje: number, sentido: number): P3 | null {
  const { esc } = e;
  if (!esc) return null;
  const { centro } = esc.getVista();
  return centraEn(e, centro.with(eje, centro[eje]! + sentido * pasoRejilla(esc)) as P3);
}
