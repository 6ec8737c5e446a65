/*
 * Draws scatter, line, area and bubble charts as one string of SVG markup. `puntos` first settles
 * the box, then builds the scales, and from them the functions from value to pixel that the later
 * steps share. Each series then goes through `pinta`, which leaves out its gaps and gives an area,
 * a line and marks as the kind of chart asks. Trend curves are fitted to the data themselves and
 * turned into pixels only at the end. When x holds categories, a row stands in the middle of its
 * band and has no trend.
 */
import { ajuste } from '../ajuste';
import { escala, num } from '../escala';
import type { Datos, OpcionesDibujo, Serie } from '../tipos';
import { categorias } from './barras';
import { colorDe, letra, marca, px, rotulo, turno } from './marca';
import {
  bandas,
  type Caja,
  cero,
  conNombres,
  ejeX,
  ejeY,
  type Lugar,
  nombreX,
  nombreY,
  rotulosDeBandas,
} from './marco';

/**
 * Places in pixels. `fila` is the row in the data: gaps are dropped from the lists, so a position
 * in a list does not tell the row.
 */
interface Punto {
  x: number;
  y: number;
  fila: number;
}

/** More points than these are one mark: nobody can point at one of them, and each would cost time at every key. */
const MAX_MARCAS = 1500;
/**
 * 61 samples make 60 equal steps, with one sample on each end of the axis.
 */
const MUESTRAS = 61;

/** The least and the greatest of some numbers; there can be more of them than a call takes arguments. */
function extremos(listas: readonly (readonly (number | null)[])[]): [number, number] {
  // Lists without a number leave Infinity and -Infinity, so the first is then greater than the
  // second.
  let [lo, hi] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const lista of listas) {
    for (const v of lista) {
      // `Math.min` would take null for 0 and stretch the range to zero.
      if (v === null) continue;
      lo = Math.min(lo, v);
      hi = Math.max(hi, v);
    }
  }
  return [lo, hi];
}

const camino = (puntos: readonly Punto[]): string => puntos.map((p) => `${px(p.x)},${px(p.y)}`).join(' ');

function tendencia(
  { y }: Serie,
  k: number,
  datos: Datos,
  grado: number,
  ejes: { x: Lugar; y: Lugar; de: number; a: number; bajo: number; alto: number },
  caja: Caja,
): string {
  const hallado = ajuste(datos.x as (number | null)[], y, grado);
  if (!hallado) return '';
  const { ecuacion, r2, f } = hallado;
  const margen = ejes.alto - ejes.bajo;
  // The curve spans the whole axis, not just the data. Samples further out than one axis height
  // are dropped: with an axis from 0 to 10, values from -10 to 20 stay, enough to cross the border
  // without huge coordinates.
  const puntos = Array.from({ length: MUESTRAS }, (_, i) => ejes.de + (i * (ejes.a - ejes.de)) / (MUESTRAS - 1))
    .map((x) => ({ x, y: f(x) }))
    .filter((p) => p.y >= ejes.bajo - margen && p.y <= ejes.alto + margen)
    .map((p, fila) => ({ x: ejes.x(p.x), y: ejes.y(p.y), fila }));
  const linea = marca(
    'polyline',
    {
      class: 'gr-tendencia',
      points: camino(puntos),
      fill: 'none',
      stroke: colorDe(k),
      'stroke-width': 1.6,
      'stroke-dasharray': '6 4',
    },
    rotulo(`${ecuacion}  ·  R² = ${num(r2)}`),
  );
  // Equations stand one below the other by series index: with k = 2 the text is at y0 + 46.
  const lugar = letra(caja.x0 + 8, caja.y0 + 14 + 16 * k, `${ecuacion}\u00a0\u00a0\u00a0R² = ${num(r2)}`, {
    class: 'gr-ecuacion',
    fill: colorDe(k),
    'font-weight': 600,
  });
  // The viewBox repeats the rectangle, so coordinates mean the same inside and outside the window.
  const [width, height] = [caja.x1 - caja.x0, caja.y1 - caja.y0];
  // A drawing inside the drawing cuts what leaves it, and needs no id.
  const ventana = {
    x: caja.x0,
    y: caja.y0,
    width,
    height,
    viewBox: [caja.x0, caja.y0, width, height].map(px).join(' '),
  };
  // A curve with fewer than two samples in reach is left out, but its equation still shows.
  return (puntos.length > 1 ? marca('svg', ventana, linea) : '') + lugar;
}

/** Many points as one line of dots. */
const nube = (puntos: readonly Punto[], color: string, r: number, texto: string): string =>
  marca(
    'path',
    {
      class: 'gr-punto',
      d: puntos.map((p) => `M${px(p.x)} ${px(p.y)}h0`).join(''),
      fill: 'none',
      stroke: color,
      'stroke-width': 2 * r,
      'stroke-linecap': 'round',
    },
    rotulo(texto),
  );

/**
 * `marco` is the full box and `caja` what category names leave of it; the axis name needs
 * `marco.y1` to stand below them. Bubbles need at least one series.
 */
export function puntos(datos: Datos, opciones: OpcionesDibujo, marco: Caja): string {
  const caja = datos.xTexto ? conNombres(categorias(datos), marco) : marco;
  const { tipo, hasta = datos.x.length } = opciones;
  const burbujas = tipo === 'burbujas';
  // The last of several series says how big the bubbles are.
  const tallas = burbujas ? datos.series.at(-1)!.y : [];
  // A lone bubble series gives both the heights and the sizes.
  const series = burbujas && datos.series.length > 1 ? datos.series.slice(0, -1) : datos.series;
  // The 1 keeps the division for the radius from being 0 / 0 when no size differs from zero.
  const mayor = tallas.reduce<number>((m, v) => Math.max(m, Math.abs(v ?? 0)), 0) || 1;
  // Ranges come from all rows, whatever `hasta` says, so the axes stand still while the data
  // appear.
  const [bajo, alto] = extremos(series.map((s) => s.y));
  const deArea = tipo === 'area';
  const eje = escala(deArea ? Math.min(0, bajo) : bajo, deArea ? Math.max(0, alto) : alto);
  const { y, dibujo } = ejeY(eje, caja);
  const nombres = categorias(datos);
  const horizontal = datos.xTexto ? null : escala(...extremos([datos.x as (number | null)[]]));
  const numerico = horizontal && ejeX(horizontal, caja);
  const banda = bandas(nombres, caja.x0, caja.x1);
  const sitio = (i: number): number => (numerico ? numerico.x(datos.x[i] as number) : banda.centro(i));
  const muchos = series.length * datos.x.length > MAX_MARCAS;

  const pinta = ({ nombre, y: valores, calculada }: Serie, k: number): string => {
    if (opciones.taller && (calculada || (burbujas && datos.series.at(-1)!.calculada))) return '';
    const color = colorDe(k);
    // Gaps and rows without a finite x vanish here, so a line runs straight across them: 10, null,
    // 30 gives one segment from 10 to 30.
    const lista: Punto[] = valores.slice(0, hasta).flatMap((v, fila) => {
      const vale = v !== null && (datos.xTexto || Number.isFinite(datos.x[fila]));
      return vale ? [{ x: sitio(fila), y: y(v), fila }] : [];
    });
    if (lista.length === 0) return '';
    // Zero, held within the axis: one from 5 to 20 would put the base at 5.
    const base = y(Math.min(eje.hi, Math.max(eje.lo, 0)));
    const relleno = deArea
      ? marca('polygon', {
          class: 'gr-area',
          points: `${px(lista[0]!.x)},${px(base)} ${camino(lista)} ${px(lista.at(-1)!.x)},${px(base)}`,
          fill: color,
          'fill-opacity': 0.22,
        })
      : '';
    const conLinea = (deArea || tipo === 'lineas') && lista.length > 1;
    const linea = conLinea
      ? marca('polyline', {
          class: 'gr-linea',
          points: camino(lista),
          fill: 'none',
          stroke: color,
          'stroke-width': 2.2,
          'stroke-linejoin': 'round',
          pathLength: 1,
        })
      : '';
    const r = tipo === 'dispersion' ? 4 : 3;
    // Bubbles keep their own circles, since a cloud has one radius for all its dots.
    if (muchos && !burbujas) {
      return relleno + linea + nube(lista, color, conLinea ? 1.5 : 2, `${nombre}: ${lista.length} puntos`);
    }
    const marcas = lista.map((p, i) => {
      const talla = tallas[p.fila] ?? 0;
      const texto = `${nombre}: (${nombres[p.fila]}; ${num(valores[p.fila])})${burbujas ? ` · tamaño ${num(talla)}` : ''}`;
      // The root ties the area to the size, over a base of 4 pixels: if the greatest is 100, a
      // size of 25 gives radius 15 and 100 gives 26.
      const forma: Record<string, string | number> = burbujas
        ? { r: 4 + 22 * Math.sqrt(Math.abs(talla) / mayor), 'fill-opacity': 0.45, stroke: color }
        : { r };
      return marca(
        'circle',
        { class: 'gr-punto', cx: p.x, cy: p.y, fill: color, ...forma, style: turno(Math.min(i, 60)) },
        rotulo(texto),
      );
    });
    return relleno + linea + marcas.join('');
  };

  const grado = opciones.tendencia === 'cuadratica' ? 2 : 1;
  const conTendencia = opciones.tendencia && horizontal && !burbujas;
  const ejes = horizontal && { x: numerico!.x, y, de: horizontal.lo, a: horizontal.hi, bajo: eje.lo, alto: eje.hi };
  // Later parts cover earlier ones: the grid lies lowest and the trends on top.
  return [
    dibujo,
    numerico ? numerico.dibujo : rotulosDeBandas(nombres, caja),
    nombreX(datos.xNombre, caja, marco.y1),
    nombreY(datos, caja),
    eje.lo < 0 && eje.hi > 0 ? cero(caja.x0, y(0), caja.x1, y(0)) : '',
    ...series.map(pinta),
    ...(conTendencia ? series.map((s, k) => tendencia(s, k, datos, grado, ejes!, caja)) : []),
  ].join('');
}
