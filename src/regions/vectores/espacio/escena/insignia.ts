import { el } from '../../../../kits/dom';
import type { Recuadro } from '../../../../kits/plano/tipos';
import { Vectores3D } from '../../../../math/vectores/3d';
import { nombreVisto } from '../../pinta/pie';
import type { Construido, Pareja } from '../tipos';

const DICHAS = new Set(['perpendiculares', 'paralelos', 'antiparalelos']);

function parejaDe({ pareja, geo }: Construido): Pareja | null {
  if (pareja) return pareja;
  const [a, b] = geo.filter((g) => !g.nulo);
  return a && b ? { A: a.comps, B: b.comps, nA: a.v.nombre, nB: b.v.nombre } : null;
}

/** Over a corner of the scene: how two vectors lie to each other. The answer is the room that it takes. */
export function hazInsignia(): { el: HTMLElement; pinta(dibujo: Construido): Recuadro | null } {
  const caja = el('div', { class: 'torv-ve-insignia' });
  let firma = '';
  let ocupa: Recuadro | null = null;
  return {
    el: caja,
    pinta(dibujo) {
      const p = parejaDe(dibujo);
      const r = p && Vectores3D.relacion(p.A, p.B);
      const ahora = r && DICHAS.has(r.tipo) ? `${r.tipo} ${p.nA} ${p.nB}` : '';
      if (firma === ahora) return ocupa;
      firma = ahora;
      ocupa = null;
      caja.replaceChildren();
      if (!r || !ahora) return null;
      const [a, b] = [nombreVisto(p.nA), nombreVisto(p.nB)];
      const chip = { class: 'torv-vec-chip', dataset: { relacion: r.tipo } };
      caja.append(el('span', chip, a, ` ${r.simbolo} `, b, ` · ${r.tipo}`));
      ocupa = { x0: 0, y0: 0, x1: caja.offsetLeft + caja.offsetWidth, y1: caja.offsetTop + caja.offsetHeight };
      return ocupa;
    },
  };
}
