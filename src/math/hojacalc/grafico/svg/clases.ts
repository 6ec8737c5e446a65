import { type Cuartiles, cuartiles, cuentaEn, histograma } from '../clases';
import { escala, num } from '../escala';
import type { Datos, OpcionesDibujo } from '../tipos';
import { categorias } from './barras';
import { colorDe, letra, marca, rotulo, turno } from './marca';
import { bandas, type Caja, cero, conNombres, ejeY, enEje, type Lugar, nombreX, rotulosDeBandas } from './marco';

/** How often the values of each series fall into the same classes. */
export function clases({ series }: Datos, opciones: OpcionesDibujo, caja: Caja): string {
  const { bordes } = histograma(
    series.flatMap((s) => s.y),
    opciones.clases,
  );
  if (bordes.length === 0) return '';
  const cuentas = series.map((s) => cuentaEn(bordes, s.y));
  const { y, dibujo } = ejeY(escala(0, Math.max(1, ...cuentas.flat())), caja);
  const [lo, hi] = [bordes[0]!, bordes.at(-1)!];
  const x = enEje({ lo, hi, paso: 0, ticks: [] }, caja.x0, caja.x1);
  const ancho = (caja.x1 - caja.x0) / (bordes.length - 1);
  const grueso = ancho / series.length;
  const salto = Math.max(1, Math.ceil(48 / ancho));
  const marcas = bordes.map((b, i) =>
    i % salto ? '' : letra(x(b), caja.y1 + 15, num(b), { 'text-anchor': 'middle' }),
  );
  const barras = cuentas.flatMap((lista, k) =>
    lista.map((n, i) => {
      if (opciones.taller && series[k]!.calculada) return '';
      const alto = caja.y1 - y(n);
      const sitio = { x: x(bordes[i]!) + k * grueso + 0.5, y: y(n), width: Math.max(1, grueso - 1), height: alto };
      const texto = `${series[k]!.nombre}: ${n} de ${num(bordes[i])} a ${num(bordes[i + 1])}`;
      return n === 0
        ? ''
        : marca(
            'rect',
            { class: 'gr-barra', ...sitio, fill: colorDe(k), 'fill-opacity': 0.85, style: turno(i) },
            rotulo(texto),
          );
    }),
  );
  const nombre = series.length === 1 ? series[0]!.nombre : '';
  return [dibujo, ...marcas, nombreX(nombre, caja), ...barras, cero(caja.x0, caja.y1, caja.x1, caja.y1)].join('');
}

interface Grupo {
  nombre: string;
  q: Cuartiles;
  calculada?: true;
}

/** A box for each series; for one whose categories repeat, a box for each of these. */
function grupos(datos: Datos): Grupo[] {
  const nombres = categorias(datos);
  const distintos = [...new Set(nombres)];
  const porCategoria = datos.xTexto && datos.series.length === 1 && distintos.length < nombres.length;
  const listas = porCategoria
    ? distintos.map((nombre) => ({
        ...datos.series[0]!,
        nombre,
        y: datos.series[0]!.y.filter((_, i) => nombres[i] === nombre),
      }))
    : datos.series;
  return listas.flatMap(({ y, ...serie }) => {
    const q = cuartiles(y);
    return q ? [{ ...serie, q }] : [];
  });
}

function caja({ nombre, q }: Grupo, i: number, centro: number, ancho: number, y: Lugar): string {
  const color = colorDe(i);
  const trazo = { stroke: color, 'stroke-width': 1.5 };
  const [a, b] = [centro - ancho / 2, centro + ancho / 2];
  const linea = (x1: number, y1: number, x2: number, y2: number, grueso = 1.5): string =>
    marca('line', { x1, y1, x2, y2, ...trazo, 'stroke-width': grueso });
  const partes = [
    linea(centro, y(q.max), centro, y(q.q3)),
    linea(centro, y(q.q1), centro, y(q.min)),
    ...[q.max, q.min].map((v) => linea(centro - ancho / 4, y(v), centro + ancho / 4, y(v))),
    marca('rect', {
      x: a,
      y: y(q.q3),
      width: ancho,
      height: Math.max(1, y(q.q1) - y(q.q3)),
      fill: color,
      'fill-opacity': 0.22,
      ...trazo,
    }),
    linea(a, y(q.mediana), b, y(q.mediana), 2.5),
    ...q.atipicos.map((v) => marca('circle', { cx: centro, cy: y(v), r: 3, fill: 'none', ...trazo })),
  ];
  const texto = `${nombre}: mín ${num(q.min)} · Q1 ${num(q.q1)} · mediana ${num(q.mediana)} · Q3 ${num(q.q3)} · máx ${num(q.max)}`;
  return marca('g', { class: 'gr-caja', style: turno(i) }, rotulo(texto) + partes.join(''));
}

export function cajas(datos: Datos, { taller }: OpcionesDibujo, marco: Caja): string {
  const lista = grupos(datos);
  if (lista.length === 0) return '';
  const todos = lista.flatMap(({ q }) => [q.min, q.max, ...q.atipicos]);
  const [lo, hi] = todos.reduce(([a, b], v) => [Math.min(a, v), Math.max(b, v)], [todos[0]!, todos[0]!]);
  const nombres = lista.map((g) => g.nombre);
  const hueco = conNombres(nombres, marco);
  const { y, dibujo } = ejeY(escala(lo, hi), hueco);
  const banda = bandas(nombres, marco.x0, marco.x1);
  const ancho = Math.min(60, banda.ancho / 2);
  return (
    dibujo +
    rotulosDeBandas(nombres, hueco) +
    lista.map((g, i) => (taller && g.calculada ? '' : caja(g, i, banda.centro(i), ancho, y))).join('')
  );
}
