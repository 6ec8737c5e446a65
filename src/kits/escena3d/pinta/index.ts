/*
 * Turns each object into pieces with a depth and a deferred drawing call, so that a scene can be
 * painted from far to near. Surfaces fall into cells, and vectors or lines that may meet a surface
 * on the screen are cut as well; the rest become one piece with a painter from PINTORES. Painters
 * project through the frame's camera and leave their texts to rotula, which queues them. The
 * screen boxes of the surfaces are shared between the objects of a frame through a cache.
 */
import { hexDe } from '../../color';
import { acota } from '../../comun';
import { solapa } from '../../plano/geometria';
import type { Recuadro } from '../../plano/tipos';
import { finito, normal, punto, resta } from '../../proyeccion3d/vectores';
import { puntosDe } from '../objetos';
import type { Cuadro3D, De, ObjetoEscena, P3, Pts3, TipoEscena } from '../tipos';
import { pintaArco } from './arco';
import { rotula } from './rotulos';
import { type Pieza, piezasSuperficie } from './superficie';
import { css, DASH, disco, type PtsPx, type Px, realce, rellena, tinta, traza } from './trazos';
import { trozosLinea, trozosVector } from './trozos';
import { pintaVector } from './vector';

const nombre = (c: Cuadro3D, x: number, y: number, o: ObjetoEscena, color: string, size: number): void => {
  if (c.op.nombres) rotula(c, x, y, o.nombre, { color, size, italic: true, align: 'left' });
};

/**
 * A point behind the camera stays in its place as null, so callers can see the gap or filter it
 * out.
 */
const enPantalla = (c: Cuadro3D, pts: Pts3): PtsPx =>
  pts.map((p) => {
    const en = c.cam.proyecta(p);
    return en.detras ? null : [en.x, en.y];
  });

function pintaPunto(c: Cuadro3D, o: De<'punto'>): void {
  const { x, y, detras } = c.cam.proyecta(o.p);
  if (detras) return;
  const { escala, zoom } = c.cam.vista();
  const estilo = c.estiloDe(o);
  // The ratio compares the scale at the point with that of the whole view, zoom included, so
  // nearness changes the size and zooming does not. A radius of 5 at twice the view's scale gives
  // 10; at four times, 20 is cut to 14.
  const r = acota(((estilo.radio || 5) * c.cam.escalaEn(o.p)) / (escala * zoom), 2.5, 14);
  // Drawn before the ball, which then covers all but its rim.
  if (c.esSel(o)) disco(c.ctx, [x, y], r + 6, css(c.rgba(c.tema.acento), 0.3));
  const rgb = c.rgba(estilo.color);
  // The bright spot sits up and to the left, in keeping with the light over the viewer's left
  // shoulder.
  const esfera = c.ctx.createRadialGradient(x - 0.35 * r, y - 0.38 * r, 0.1 * r, x, y, r);
  esfera.addColorStop(0, css([rgb[0] * 1.5 + 60, rgb[1] * 1.5 + 60, rgb[2] * 1.5 + 60]));
  esfera.addColorStop(0.55, css(rgb));
  esfera.addColorStop(1, tinta(rgb, 0.45));
  disco(c.ctx, [x, y], r, esfera);
  c.ctx.strokeStyle = tinta(rgb, 0.45);
  c.ctx.lineWidth = 1;
  c.ctx.stroke();
  nombre(c, x + r + 7, y - r - 3, o, css(rgb), 12);
}

/**
 * The text is the object itself, not its name, so it is written even when names are turned off.
 * The offsets dx and dy are added after projection and do not scale with the zoom.
 */
function pintaTexto(c: Cuadro3D, o: De<'texto'>): void {
  const { x, y, detras } = c.cam.proyecta(o.p);
  if (detras) return;
  const { align, size = 11.5 } = o;
  const color = css(c.rgba(c.estiloDe(o).color));
  rotula(c, x + (o.dx ?? 0), y + (o.dy ?? 0), o.txt, { color, size, align });
}

/** Beside the last point of a line that is seen. */
function nombraLinea(c: Cuadro3D, o: De<'linea'>, pts: PtsPx): void {
  const fin = pts.findLast((p) => p !== null);
  if (fin) nombre(c, fin[0] + 8, fin[1] - 8, o, css(c.rgba(c.estiloDe(o).color)), 12);
}

function pintaLinea(c: Cuadro3D, o: De<'linea'>): void {
  const pts = enPantalla(c, o.pts);
  const estilo = c.estiloDe(o);
  // The highlight goes first, so that the line lies on top of it.
  realce(c, o, pts, o.cerrada);
  traza(c.ctx, pts, hexDe(c.rgba(estilo.color)), estilo.grosor, DASH[estilo.estilo], o.cerrada);
  nombraLinea(c, o, pts);
}

function pintaPoligono(c: Cuadro3D, o: De<'poligono'>): void {
  const vertices = o.pts.filter(finito);
  const pts = enPantalla(c, vertices).filter((p) => p !== null);
  // One corner behind the camera drops the whole face: of four corners three would remain, and
  // they would form a wrong shape.
  if (pts.length < 3 || pts.length < vertices.length) return;
  const estilo = c.estiloDe(o);
  const rgb = c.rgba(estilo.color);
  realce(c, o, pts, true);
  // Three vertices stand for the whole face, so it has to be flat and its first three must not lie
  // on one line.
  const N = normal(...(vertices.slice(0, 3) as [P3, P3, P3]));
  // Both sides are lit.
  const lam = Math.max(0, punto(N, c.luz) * (punto(N, c.cam.mira()) < 0 ? -1 : 1));
  // A face edge-on to the light keeps 0.45 of its colour, one square to it has all; a lam of 0.5
  // gives 0.725.
  rellena(c.ctx, pts, tinta(rgb, 0.45 + 0.55 * lam, estilo.opacidad));
  if (estilo.borde) traza(c.ctx, pts, css(rgb, 0.75), estilo.grosor, undefined, true);
  if (!c.op.nombres) return;
  const medio = (k: 0 | 1): number => pts.reduce((s, p) => s + p[k], 0) / pts.length;
  // Deeper than its face on light paper; on dark paper that would hide it.
  const color = c.tema.osc ? css(rgb) : tinta(rgb, 0.7);
  rotula(c, medio(0), medio(1), o.nombre, { color, size: 11.5, italic: true });
}

/**
 * Surfaces are excluded because piezasDe sends them to piezasSuperficie before it looks here.
 */
const PINTORES: { [T in Exclude<TipoEscena, 'superficie'>]: (c: Cuadro3D, o: De<T>) => void } = {
  vector: pintaVector,
  punto: pintaPunto,
  texto: pintaTexto,
  linea: pintaLinea,
  poligono: pintaPoligono,
  arco: pintaArco,
};

/**
 * The mean depth of the object's points. Those without a finite depth are ignored, and with none
 * left it is 0.
 */
function fondo(c: Cuadro3D, o: ObjetoEscena): number {
  const hondos = puntosDe(o)
    .map((p) => c.cam.proyecta(p).z)
    .filter(Number.isFinite);
  return hondos.length ? hondos.reduce((a, b) => a + b, 0) / hondos.length : 0;
}

/**
 * How deep a face lies: under everything that lies in its own plane, as the vectors that span a parallelogram do, or it
 * would be painted over them from half of all sides.
 */
function fondoDeCara(c: Cuadro3D, cara: De<'poligono'>, objs: readonly ObjetoEscena[]): number {
  const vertices = cara.pts.filter(finito);
  const N = normal(...(vertices.slice(0, 3) as [P3, P3, P3]));
  // The tolerance grows with the scene, so that rounding in large coordinates does not push a
  // point off the plane.
  const enElPlano = (p: P3 | null): boolean =>
    finito(p) && Math.abs(punto(N, resta(p, vertices[0]!))) < 1e-6 * c.caja.radio;
  // Every point must lie in the plane. An object without points passes too, but adds no depth.
  const suyos = objs.filter((o) => o.tipo !== 'poligono' && o.tipo !== 'superficie' && puntosDe(o).every(enElPlano));
  // On a tie a face lies under what is read on it.
  const hondos = suyos.flatMap((o) => puntosDe(o).map((p) => c.cam.proyecta(p).z));
  // Larger is farther. If the face averages 10 and a vector in its plane reaches 12, the face goes
  // just past 12, and the vector's own mean cannot exceed that.
  return Math.max(fondo(c, cara), ...hondos) + 1e-6 * c.caja.radio;
}

/** The boxes on the screen that the surfaces of a frame take. */
const cajas = new WeakMap<readonly ObjetoEscena[], Recuadro[]>();

/**
 * With no point in front of the camera the minimum is Infinity and the maximum -Infinity, so the
 * box comes out inverted.
 */
function cajaEnPantalla(c: Cuadro3D, o: ObjetoEscena): Recuadro {
  const pts = enPantalla(c, puntosDe(o)).filter((p) => p !== null);
  const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
  const aire = 8;
  return {
    ...{ x0: Math.min(...xs) - aire, x1: Math.max(...xs) + aire },
    ...{ y0: Math.min(...ys) - aire, y1: Math.max(...ys) + aire },
  };
}

/** Whether a surface may hide a part of an object, or lie behind it. */
function cruzaSuperficie(c: Cuadro3D, o: ObjetoEscena, objs: readonly ObjetoEscena[]): boolean {
  // The key is the array itself. The boxes hold for one camera position, so a new view needs a new
  // array or it would get the old boxes.
  let suyas = cajas.get(objs);
  if (!suyas) cajas.set(objs, (suyas = objs.filter((x) => x.tipo === 'superficie').map((x) => cajaEnPantalla(c, x))));
  // Without surfaces nothing has to be cut, and the object's own box is not computed.
  if (!suyas.length) return false;
  const caja = cajaEnPantalla(c, o);
  return suyas.some((s) => solapa(s, caja));
}

/** What an object adds to the picture, each piece at its depth among all objects. */
export function piezasDe(c: Cuadro3D, o: ObjetoEscena, objs: readonly ObjetoEscena[]): Pieza[] {
  if (o.tipo === 'superficie') return piezasSuperficie(c, o);
  if ((o.tipo === 'vector' || o.tipo === 'linea') && cruzaSuperficie(c, o, objs)) {
    if (o.tipo === 'vector') return trozosVector(c, o);
    // The name is queued here, once for the whole line, because pintaLinea does not run for a line
    // in pieces.
    nombraLinea(c, o, enPantalla(c, o.pts));
    return trozosLinea(c, o);
  }
  // An own-key check, so that an unknown kind yields no pieces, even one spelled like an inherited
  // property such as toString.
  if (!Object.hasOwn(PINTORES, o.tipo)) return [];
  const pinta = PINTORES[o.tipo] as (c: Cuadro3D, o: ObjetoEscena) => void;
  const z = o.tipo === 'poligono' ? fondoDeCara(c, o, objs) : fondo(c, o);
  // The depth is fixed now, but the painter runs only when dibuja is called, which leaves room for
  // sorting in between.
  return [{ z, dibuja: () => pinta(c, o) }];
}

export type { Pieza, Px };
