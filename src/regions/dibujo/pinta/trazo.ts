import type { Trazo } from '../../../core/ajenos';
import { svg } from '../../../kits/dom';
import { cajaBase, centroDe, conocido, detL, type L2, linealDe, mulL, xfDe } from '../../../math/dibujo/trazos';
import { transformSVG } from './camino';
import { type Par, pintaHoja, type Trama } from './forma';

export const transformDe = (t: Trazo): string => {
  const base = t.xf ? cajaBase(t) : null;
  return t.xf && base ? transformSVG(t.xf, centroDe(base)) : '';
};

const n6 = (v: number): number => Math.round(v * 1e6) / 1e6;

/** Undoes the turns and mirrors of the groups around a label, and keeps their mean scale. */
function derecho([x, y]: readonly [number, number], L: L2): string {
  const det = detL(L);
  if (Math.abs(det) <= 1e-12) return '';
  const k = Math.sqrt(Math.abs(det)) / det;
  const K = { a: L.d * k, b: -L.b * k, c: -L.c * k, d: L.a * k };
  return `matrix(${[K.a, K.b, K.c, K.d, x - K.a * x - K.c * y, y - K.b * x - K.d * y].map(n6).join(' ')})`;
}

const envuelve = ({ visible, agarre }: Par, transform: string): Par =>
  transform
    ? { visible: svg('g', { transform }, visible), agarre: svg('g', { transform }, agarre) }
    : { visible, agarre };

/** Any stroke. `L`: what the groups around it do to it, undefined when none does anything. */
export function pintaPar(t: Trazo, trama: Trama, clase = 'torv-dib-hijo', arriba = false, L?: L2): Par {
  if (t.t !== 'grupo') {
    const par = pintaHoja(t, clase, L !== undefined || t.xf !== undefined, trama);
    if (arriba) return par;
    const suyo = envuelve(par, transformDe(t));
    return t.t === 'texto' && L ? envuelve(suyo, derecho(t.o, L)) : suyo;
  }
  const suya = t.xf ? linealDe(xfDe(t)) : null;
  const dentro = suya && L ? mulL(L, suya) : (suya ?? L);
  const hijos = t.hijos.filter(conocido).map((h) => pintaPar(h, trama, undefined, false, dentro));
  const par = {
    visible: svg(
      'g',
      { class: `${clase} is-grupo` },
      hijos.map((h) => h.visible),
    ),
    agarre: svg(
      'g',
      { class: 'torv-dib-agarres' },
      hijos.map((h) => h.agarre),
    ),
  };
  return arriba ? par : envuelve(par, transformDe(t));
}
