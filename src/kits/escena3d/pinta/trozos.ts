import { hexDe } from '../../color';
import { lerp } from '../../proyeccion3d/vectores';
import { ORIGEN } from '../objetos';
import type { Cuadro3D, De } from '../tipos';
import type { Pieza } from './superficie';
import { DASH, type PtsPx, pol, realce, traza } from './trazos';
import { pintaVector } from './vector';

/** How far the paint of an arrow reaches from its axis, its highlight included. */
const VUELO = 40;
/** Seen shorter than this, an arrow points at the viewer or away: its near end hides the rest. */
const DE_FRENTE = 16;
const TROZOS_LINEA = 240;

/**
 * An arrow that a surface may hide in part: the same picture in slices across it, each at its own depth. One depth for
 * all of it would hide the tip that comes out of a ball.
 */
export function trozosVector(c: Cuadro3D, o: De<'vector'>): Pieza[] {
  const n = c.rapido ? 6 : 12;
  const cortes = Array.from({ length: n + 1 }, (_, i) => c.cam.proyecta(lerp(o.de ?? ORIGEN, o.a, i / n)));
  const [a, b] = [cortes[0]!, cortes[n]!];
  const largo = Math.hypot(b.x - a.x, b.y - a.y);
  if (largo < DE_FRENTE) return [{ z: Math.min(a.z, b.z), dibuja: () => pintaVector(c, o) }];
  const [ux, uy] = [(b.x - a.x) / largo, (b.y - a.y) / largo];
  return cortes.slice(1).map((hasta, i): Pieza => {
    const desde = cortes[i]!;
    // Names and measures are noted once.
    const cuadro = i === 0 ? c : { ...c, rotulos: [], medidasFinas: [] };
    const [antes, despues] = [i === 0 ? VUELO : 0.5, i === n - 1 ? VUELO : 0.5];
    const borde = (x: number, y: number, lado: number): [number, number] => [x - uy * lado, y + ux * lado];
    const [x0, y0] = [desde.x - ux * antes, desde.y - uy * antes];
    const [x1, y1] = [hasta.x + ux * despues, hasta.y + uy * despues];
    return {
      z: (desde.z + hasta.z) / 2,
      dibuja: () => {
        c.ctx.save();
        pol(c.ctx, [borde(x0, y0, VUELO), borde(x1, y1, VUELO), borde(x1, y1, -VUELO), borde(x0, y0, -VUELO)], true);
        c.ctx.clip();
        pintaVector(cuadro, o);
        c.ctx.restore();
      },
    };
  });
}

/** A line among surfaces, in stretches that each lie at their own depth. */
export function trozosLinea(c: Cuadro3D, o: De<'linea'>): Pieza[] {
  const estilo = c.estiloDe(o);
  const rgba = c.rgba(estilo.color);
  const color = hexDe(rgba);
  const raya = DASH[estilo.estilo] ?? [];
  const puntos = (o.cerrada ? [...o.pts, o.pts[0] ?? null] : o.pts).map((p) => c.cam.proyecta(p));
  const px: PtsPx = puntos.map((p) => (p.detras ? null : [p.x, p.y]));
  const salto = Math.max(1, Math.ceil(puntos.length / TROZOS_LINEA));
  // On a surface the line wins.
  const encima = 0.02 * c.caja.radio;
  const piezas: Pieza[] = [];
  let recorrido = 0;
  for (let i = 0; i < px.length - 1; i += salto) {
    const pts = px.slice(i, i + salto + 1);
    const hondos = puntos.slice(i, i + salto + 1).filter((p) => !p.detras);
    const inicio = recorrido;
    for (let j = 1; j < pts.length; j++) {
      const [a, b] = [pts[j - 1], pts[j]];
      if (a && b) recorrido += Math.hypot(b[0] - a[0], b[1] - a[1]);
    }
    if (hondos.length < 2) continue;
    piezas.push({
      z: hondos.reduce((suma, p) => suma + p.z, 0) / hondos.length - encima,
      dibuja: () => {
        // The pattern goes on from the stretch before.
        c.ctx.lineDashOffset = inicio;
        traza(c.ctx, pts, color, estilo.grosor, raya, false, rgba[3] < 1 ? 'butt' : undefined);
        c.ctx.lineDashOffset = 0;
      },
    });
  }
  if (c.esSel(o)) piezas.push({ z: Math.max(...piezas.map((p) => p.z)), dibuja: () => realce(c, o, px) });
  return piezas;
}
