import { el } from '../../../../kits/dom';
import { Vectores3D } from '../../../../math/vectores-3d';
import { nombreVisto } from '../../pinta/pie';
import type { Construido, Pareja } from '../tipos';

const DICHAS = new Set(['perpendiculares', 'paralelos', 'antiparalelos']);

function parejaDe({ pareja, geo }: Construido): Pareja | null {
  if (pareja) return pareja;
  const [a, b] = geo.filter((g) => !g.nulo);
  return a && b ? { A: a.comps, B: b.comps, nA: a.v.nombre, nB: b.v.nombre } : null;
}

/** Over the scene: how two vectors lie to each other, and what has to be known of the drawing. */
export function pintaInsignia(caja: HTMLElement, dibujo: Construido): void {
  const p = parejaDe(dibujo);
  const r = p && Vectores3D.relacion(p.A, p.B);
  const firma = JSON.stringify([r && DICHAS.has(r.tipo) && [r.tipo, p.nA, p.nB], dibujo.avisos]);
  if (caja.dataset.firma === firma) return;
  caja.dataset.firma = firma;
  const chip =
    r && DICHAS.has(r.tipo)
      ? el(
          'span',
          { class: 'torv-vec-chip', dataset: { relacion: r.tipo } },
          nombreVisto(p.nA),
          ` ${r.simbolo} `,
          nombreVisto(p.nB),
          ` · ${r.tipo}`,
        )
      : '';
  caja.replaceChildren(chip, ...dibujo.avisos.filter(Boolean).map((t) => el('p', { class: 'tv-aviso' }, t)));
}
