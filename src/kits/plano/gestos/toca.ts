import { dentroPoli, distSegmento, esPunto } from '../geometria';
import type { ObjetoPlano, P2, PuntosPlano } from '../tipos';
import { cajaVista, estiloEn, mapasDe, type Vivo } from '../vivo';

export type Zona = 'plano' | 'reglaX' | 'reglaY';

/** On which ruler a pixel lies; the corner where both meet belongs to none. */
export function zona(p: Vivo, [px, py]: P2): Zona {
  if (!p.op.reglas) return 'plano';
  const caja = cajaVista(p);
  const [abajo, izquierda] = [py > caja.y1, px < caja.x0];
  if (abajo === izquierda) return 'plano';
  return abajo ? 'reglaX' : 'reglaY';
}

/** How far around a draggable point it can be taken. */
const ALCANCE = 7;
/** A finger takes it from as far as it covers, in pixels of the screen; a ring around a handle, which asks for it, from farther. */
const DEDO = 22;
const ARO_CON_DEDO = 26;

export interface PuntoTocado {
  o: PuntosPlano;
  id: string;
  k: number;
}

/**
 * The draggable point nearest to a pixel, within reach; of two in the same place the topmost. `pagina`: the finger may
 * be on its way down the sheet, which a point must not stop from farther than a mouse takes it.
 */
export function puntoBajo(p: Vivo, [px, py]: P2, tactil: boolean | 'pagina' = false): PuntoTocado | null {
  const { X, Y } = mapasDe(p);
  const zoom = tactil ? p.canvas.getBoundingClientRect().width / p.canvas.offsetWidth || 1 : 1;
  let mejor: PuntoTocado | null = null;
  let menor = Infinity;
  for (const o of p.objs.toReversed()) {
    if (o.tipo !== 'puntos' || !o.drag || o.id === undefined) continue;
    const e = estiloEn(p, o);
    if (!e.visible) continue;
    const deDedo = tactil === true ? DEDO / zoom : 0;
    const deAro = tactil && e.simbolo === 'aro' ? ARO_CON_DEDO : 0;
    const alcance = Math.max(e.radio + ALCANCE, deDedo, deAro);
    o.pts.forEach((q, k) => {
      const lejos = esPunto(q) ? Math.hypot(X(q[0]) - px, Y(q[1]) - py) : Infinity;
      if (lejos > alcance || lejos >= menor) return;
      mejor = { o, id: o.id!, k };
      menor = lejos;
    });
  }
  return mejor;
}

/** Farther than this nothing is under the pointer. */
const CERCA = 9;
/** An area under the pointer gives way to whatever else is nearer than this. */
const DE_AREA = 8.5;

/** The object under a pixel, or null. */
export function objetoBajo(p: Vivo, [px, py]: P2): ObjetoPlano | null {
  const { X, Y } = mapasDe(p);
  const pixel = ([x, y]: P2): P2 => [X(x), Y(y)];
  const aLinea = (pts: readonly (P2 | null)[]): number => {
    let menor = Infinity;
    let previo: P2 | null = null;
    for (const q of pts) {
      const actual: P2 | null = esPunto(q) ? pixel(q) : null;
      if (actual && previo) menor = Math.min(menor, distSegmento([px, py], previo, actual));
      previo = actual;
    }
    return menor;
  };
  const lejania = (o: ObjetoPlano): number => {
    if (o.tipo === 'linea') return aLinea(o.pts);
    if (o.tipo === 'vector') return aLinea([o.de, o.a]);
    if (o.tipo === 'area') {
      const pts = o.pts.filter(esPunto).map(pixel);
      return pts.length > 2 && dentroPoli([px, py], pts) ? DE_AREA : Infinity;
    }
    if (o.tipo !== 'puntos') return Infinity;
    const radio = estiloEn(p, o).radio + 4;
    return o.pts.some((q) => esPunto(q) && Math.hypot(X(q[0]) - px, Y(q[1]) - py) < radio) ? 0 : Infinity;
  };
  let mejor: ObjetoPlano | null = null;
  let menor = CERCA;
  for (const o of p.objs) {
    if (o.seleccionable === false || !estiloEn(p, o).visible) continue;
    const d = lejania(o);
    if (d < menor) [mejor, menor] = [o, d];
  }
  return mejor;
}
