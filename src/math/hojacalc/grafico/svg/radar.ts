/*
 * Draws rows as spokes and series as closed shapes around one centre. A single scale serves all
 * the series, and two helpers place everything: `radio` turns a value into a distance and `en`
 * turns a row and a distance into a point. The centre stands for the lowest value of the scale,
 * which is not zero when there are negative values.
 */
import { abrevia } from '../../../../core/comun/texto';
import { escala, num } from '../escala';
import type { Datos, OpcionesDibujo } from '../tipos';
import { categorias } from './barras';
import { colorDe, letra, marca, px, rotulo, turno } from './marca';
import { type Caja, enEje } from './marco';

/** Each row is a spoke; each series goes round them. */
export function radar(datos: Datos, { taller }: OpcionesDibujo, { x1, y0, y1 }: Caja): string {
  const nombres = categorias(datos);
  const n = nombres.length;
  const valores = datos.series.flatMap((s) => s.y).filter((v) => v !== null);
  if (n === 0 || valores.length === 0) return '';
  // Both searches start at 0, so zero is within the range asked for even when all values are far
  // from it.
  const eje = escala(
    valores.reduce((m, v) => Math.min(m, v), 0),
    valores.reduce((m, v) => Math.max(m, v), 0),
    4,
  );
  const [cx, cy] = [(14 + x1) / 2, (y0 + y1 + 24) / 2];
  const R = Math.max(10, Math.min((x1 - 14) / 2 - 40, (y1 - y0 + 24) / 2 - 18));
  const radio = enEje(eje, 0, R);
  // Taking off a quarter turn puts row 0 at the top; y grows downwards, so rows go clockwise. Of
  // four rows, row 1 points right.
  const en = (i: number, r: number): [number, number] => {
    const angulo = (2 * Math.PI * i) / n - Math.PI / 2;
    return [cx + r * Math.cos(angulo), cy + r * Math.sin(angulo)];
  };
  const anillo = (r: (i: number) => number): string => nombres.map((__, i) => en(i, r(i)).map(px).join(',')).join(' ');
  const malla = { fill: 'none', stroke: 'currentColor', 'stroke-opacity': 0.18 };
  const redes = eje.ticks.map((t) => marca('polygon', { points: anillo(() => radio(t)), ...malla }));
  // The outermost one would lie on the first name.
  const marcas = eje.ticks
    .slice(0, -1)
    .map((t) => letra(cx + 4, cy - radio(t) - 2, num(t), { 'font-size': 10, opacity: 0.75 }));
  // Each name wants 14 pixels of the rim: 60 names at R = 100 need 840 of some 628, so every
  // second one is written.
  const salto = Math.max(1, Math.ceil((n * 14) / (2 * Math.PI * R)));
  const radios = nombres.map((nombre, i) => {
    const [x, y] = en(i, R);
    const [tx, ty] = en(i, R + 10);
    const ancla = Math.abs(tx - cx) < 8 ? 'middle' : tx > cx ? 'start' : 'end';
    const texto = i % salto ? '' : letra(tx, ty + 4, abrevia(nombre, 12), { 'text-anchor': ancla });
    return marca('line', { x1: cx, y1: cy, x2: x, y2: y, ...malla }) + texto;
  });
  const figuras = datos.series.map(({ nombre, y, calculada }, k) => {
    if (taller && calculada) return '';
    const color = colorDe(k);
    // A gap is drawn at zero so that the shape stays closed, but it gets no circle below.
    const figura = marca('polygon', {
      class: 'gr-area',
      points: anillo((i) => radio(y[i] ?? Math.max(eje.lo, 0))),
      fill: color,
      'fill-opacity': 0.15,
      stroke: color,
      'stroke-width': 2,
    });
    const puntos = y.map((v, i) => {
      if (v === null) return '';
      const [px_, py] = en(i, radio(v));
      return marca(
        'circle',
        { class: 'gr-punto', cx: px_, cy: py, r: 3, fill: color, style: turno(Math.min(i, 60)) },
        rotulo(`${nombre} · ${nombres[i]}: ${num(v)}`),
      );
    });
    return figura + puntos.join('');
  });
  return [...redes, ...radios, ...marcas, ...figuras].join('');
}
