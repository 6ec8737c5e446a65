/*
 * Turns the strokes of a piece into SVG markup. Letters are dropped, the rest is cleaned and
 * measured, and one scale for both axes fits it round the middle of the frame before each stroke
 * becomes a path or a circle.
 */
import type { TrazoNuevo } from '../../../core/ajenos';
import type { P2 } from '../../../kits/plano/tipos';
import { caminoDe, marcoIcono } from '../figuras/iconos';
import { cajaDe, limpiaLista } from '../trazos';

const fijo = (v: number): string => v.toFixed(1);

const ANCHO = 36;

/** A small picture of a piece, without its letters: they would not fit. Most pieces are longer than they are high. */
export function iconoDePieza(hijos: readonly TrazoNuevo[]): string {
  const trazos = limpiaLista(hijos.filter((h) => h.t !== 'texto'));
  const [x0, y0, x1, y1] = cajaDe(trazos) ?? [0, 0, 1, 1];
  // The tighter side decides: a spring 150 by 24 gets 34 / 150, about 0.23, not 18 / 24. The floor
  // of 1 keeps a flat piece from dividing by zero.
  const k = Math.min((ANCHO - 2) / Math.max(x1 - x0, 1), 18 / Math.max(y1 - y0, 1));
  const en = ([x, y]: P2): P2 => [ANCHO / 2 + (x - (x0 + x1) / 2) * k, 10 + (y - (y0 + y1) / 2) * k];
  const partes = (trazos as TrazoNuevo[]).map((t) => {
    const ancho = fijo(Math.min(1.6, Math.max(0.8, 0.6 * Number(t.g ?? 2))));
    const lleno = t.relleno ? `fill="currentColor" fill-opacity="${Number(t.ra) >= 1 ? 1 : 0.2}"` : '';
    const raya = `${lleno} stroke="currentColor" stroke-width="${ancho}" stroke-linecap="round" stroke-linejoin="round"`;
    if (t.t === 'poli') return `<path d="${caminoDe((t.pts as P2[]).map(en), 1, t.cerrado === true)}" ${raya}/>`;
    if (t.t === 'seg') {
      const [a, b, c, d] = t.p as [number, number, number, number];
      return `<path d="${caminoDe([en([a, b]), en([c, d])], 1, false)}" ${raya}/>`;
    }
    const [o, r] = [t.o as P2, Number(t.r)];
    if (t.t === 'circ') {
      const [x, y] = en(o);
      return `<circle cx="${fijo(x)}" cy="${fijo(y)}" r="${fijo(Math.max(0.8, r * k))}" ${raya}/>`;
    }
    // An SVG arc needs its end points. The flags 0 0 1 take the short way, clockwise on the page,
    // which suits arcs of less than half a turn with growing angles.
    const [ini, fin] = [Number(t.a0), Number(t.a1)].map((a) =>
      en([o[0] + r * Math.cos(a), o[1] + r * Math.sin(a)]).map(fijo),
    );
    return `<path d="M${ini!.join(' ')}A${fijo(r * k)} ${fijo(r * k)} 0 0 1 ${fin!.join(' ')}" ${raya}/>`;
  });
  return marcoIcono(partes.join(''), ANCHO, 22);
}
