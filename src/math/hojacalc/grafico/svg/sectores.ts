/*
 * Draws the first series as slices of a circle, clockwise from the top, each with its share of the
 * total. The running angle `desde` carries the end of one slice to the start of the next, so the
 * slices must be made in row order. Nothing is drawn when the total is not above zero.
 */
import { num } from '../escala';
import type { Datos, OpcionesDibujo } from '../tipos';
import { categorias } from './barras';
import { colorDe, letra, marca, px, rotulo, turno } from './marca';
import type { Caja } from './marco';

const VUELTA = 2 * Math.PI;

/** A pie or a ring of the first series. What is not positive has no part in the whole. */
export function sectores(datos: Datos, { tipo, taller }: OpcionesDibujo, { x1, y0, y1 }: Caja): string {
  // Values become 0 instead of being removed, so an index still matches its name and colour: 3,
  // -1, 1 gives shares of 75 %, none and 25 %.
  const valores = (datos.series[0]?.y ?? []).map((v) => Math.max(0, v ?? 0));
  const total = valores.reduce((s, v) => s + v, 0);
  if (!(total > 0)) return '';
  const nombres = categorias(datos);
  const [cx, cy] = [(14 + x1) / 2, (y0 + y1 + 24) / 2];
  const R = Math.max(10, Math.min((x1 - 14) / 2, (y1 - y0 + 24) / 2) - 4);
  const r = tipo === 'anillo' ? R * 0.58 : 0;
  if (taller && datos.series[0]!.calculada) {
    return marca('circle', { cx, cy, r: R, fill: 'none', stroke: 'currentColor' });
  }
  const en = (radio: number, angulo: number): string =>
    `${px(cx + radio * Math.cos(angulo))} ${px(cy + radio * Math.sin(angulo))}`;
  let desde = -VUELTA / 4;
  return valores
    .map((v, i) => {
      if (v === 0) return '';
      const parte = v / total;
      // An arc that ends where it begins is none.
      const abre = Math.min(parte * VUELTA, VUELTA - 1e-4);
      const [a, b, medio] = [desde, desde + abre, desde + (parte * VUELTA) / 2];
      // The angle advances by the full share, not by the shortened arc, so the next slice starts
      // in its true place.
      desde += parte * VUELTA;
      // SVG needs to be told which of two arcs is meant: a share of 75 % turns 270 degrees and
      // takes the large one.
      const grande = abre > Math.PI ? 1 : 0;
      const arco = `M${en(R, a)}A${px(R)} ${px(R)} 0 ${grande} 1 ${en(R, b)}`;
      // A ring goes in to the inner circle and back along it the other way; a pie closes through
      // the centre.
      const cierra = r > 0 ? `L${en(r, b)}A${px(r)} ${px(r)} 0 ${grande} 0 ${en(r, a)}Z` : `L${px(cx)} ${px(cy)}Z`;
      const texto = `${nombres[i]}: ${num(v)} (${num(100 * parte)} %)`;
      const sector = marca(
        'path',
        {
          class: 'gr-sector',
          d: arco + cierra,
          fill: colorDe(i),
          stroke: '#fff',
          'stroke-width': valores.length > 1 ? 1 : 0,
          style: turno(i),
        },
        rotulo(texto),
      );
      const radio = r > 0 ? (R + r) / 2 : 0.65 * R;
      // Slices under 4 % are too narrow for a figure; their share is still in the title.
      const porciento =
        parte < 0.04
          ? ''
          : letra(cx + radio * Math.cos(medio), cy + radio * Math.sin(medio) + 4, `${Math.round(100 * parte)} %`, {
              class: 'gr-pct',
              'text-anchor': 'middle',
              fill: '#fff',
              'font-weight': 600,
              'pointer-events': 'none',
            });
      return sector + porciento;
    })
    .join('');
}
