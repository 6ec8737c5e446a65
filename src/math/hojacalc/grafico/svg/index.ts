import { abrevia } from '../../../../core/comun/texto';
import type { Datos, OpcionesDibujo, TipoGrafico } from '../tipos';
import { barras, categorias } from './barras';
import { cajas, clases } from './clases';
import { colorDe, letra, marca } from './marca';
import { type Caja, cajaDe } from './marco';
import { puntos } from './puntos';
import { radar } from './radar';
import { sectores } from './sectores';

type Dibuja = (datos: Datos, opciones: OpcionesDibujo, caja: Caja) => string;

const DIBUJOS: Readonly<Record<TipoGrafico, Dibuja>> = {
  dispersion: puntos,
  lineas: puntos,
  area: puntos,
  burbujas: puntos,
  columnas: barras,
  apiladas: barras,
  barras,
  circular: sectores,
  anillo: sectores,
  histograma: clases,
  caja: cajas,
  radar,
};

const MAX_LEYENDA = 12;

function nombres(datos: Datos, tipo: TipoGrafico): string[] {
  if (tipo === 'circular' || tipo === 'anillo') return categorias(datos);
  const series = datos.series.map((s) => s.nombre);
  return tipo === 'burbujas' && series.length > 1 ? series.slice(0, -1) : series;
}

function leyenda(textos: readonly string[], W: number, y0: number): string {
  const derecha = W - 12;
  const filas = textos.slice(0, MAX_LEYENDA).map((texto, i) => {
    const y = y0 + 4 + 15 * i;
    const muestra = marca('rect', { x: derecha - 110, y, width: 10, height: 10, rx: 2, fill: colorDe(i) });
    return muestra + letra(derecha - 96, y + 9, abrevia(texto, 16), { class: 'gr-ley' });
  });
  return marca('g', { class: 'gr-leyenda' }, filas.join(''));
}

/** The chart as a drawing that stands by itself: on the page, in an export or in print. */
export function svg(datos: Datos, opciones: OpcionesDibujo, W: number, H: number): string {
  const caja = cajaDe(W, H, opciones);
  const hay = datos.series.some((s) => s.y.some((v) => v !== null));
  const cuerpo = hay ? DIBUJOS[opciones.tipo](datos, opciones, caja) : '';
  const dibujo = [
    opciones.titulo &&
      letra((caja.x0 + caja.x1) / 2, 20, abrevia(opciones.titulo, Math.floor(W / 8)), {
        'text-anchor': 'middle',
        'font-size': 14,
        'font-weight': 600,
      }),
    cuerpo ||
      letra((caja.x0 + caja.x1) / 2, (caja.y0 + caja.y1) / 2, 'No hay números que dibujar.', {
        'text-anchor': 'middle',
        'font-size': 13,
      }),
    cuerpo && opciones.leyenda && leyenda(nombres(datos, opciones.tipo), W, caja.y0),
  ];
  return marca(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      viewBox: `0 0 ${W} ${H}`,
      width: W,
      height: H,
      role: 'img',
      'aria-label': opciones.titulo || 'Gráfico',
      'font-family': 'IBM Plex Sans, sans-serif',
    },
    dibujo.filter(Boolean).join(''),
  );
}
