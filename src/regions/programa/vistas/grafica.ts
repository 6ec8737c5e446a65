import { mayorDe, menorDe } from '../../../core/comun/mayor';
import { coma } from '../../../core/comun/texto';
import { svg } from '../../../kits/dom';
import type { TablaCiclo } from '../../../math/programa/bloques';

const ANCHO = 240;
const ALTO = 120;
const IZQ = 44;
const ARRIBA = 8;
const W = 188;
const H = 90;
const PUNTOS_MAX = 60;

/** A range without width is widened by one on each side. */
function extremos(valores: readonly number[]): [number, number] {
  const [a, b] = [menorDe(valores), mayorDe(valores)];
  return a === b ? [a - 1, b + 1] : [a, b];
}

const corto = (x: number): string =>
  coma(Math.abs(x) >= 1e5 || (x !== 0 && Math.abs(x) < 1e-3) ? x.toExponential(1) : String(Number(x.toPrecision(4))));

/** A column of a loop's table against its rounds. */
export function grafica({ filas }: Pick<TablaCiclo, 'filas'>, columna: string): SVGSVGElement {
  const puntos = filas.flatMap(({ vuelta, nums }): [number, number][] => {
    const y = nums[columna];
    return typeof y === 'number' && Number.isFinite(y) ? [[vuelta, y]] : [];
  });
  const lienzo = svg('svg', {
    class: 'torv-pr-grafica',
    width: ANCHO,
    height: ALTO,
    viewBox: `0 0 ${ANCHO} ${ALTO}`,
    role: 'img',
    'aria-label': `Gráfica de ${columna} frente a la vuelta`,
  });
  if (puntos.length === 0) return lienzo;
  const [x0, x1] = extremos([puntos[0]![0], puntos.at(-1)![0]]);
  const [y0, y1] = extremos(puntos.map(([, y]) => y));
  const px = (x: number): number => IZQ + ((x - x0) / (x1 - x0)) * W;
  const py = (y: number): number => ARRIBA + (1 - (y - y0) / (y1 - y0)) * H;
  const raya = (a: [number, number], b: [number, number], clase: string): SVGLineElement =>
    svg('line', { class: clase, x1: a[0], y1: a[1], x2: b[0], y2: b[1] });
  const rotulo = (x: number, y: number, texto: string, lado: 'start' | 'end'): SVGTextElement =>
    svg('text', { x, y, 'text-anchor': lado }, texto);
  const base = ARRIBA + H;
  lienzo.append(
    raya([IZQ, base], [IZQ + W, base], 'is-eje'),
    raya([IZQ, ARRIBA], [IZQ, base], 'is-eje'),
    ...(y0 < 0 && y1 > 0 ? [raya([IZQ, py(0)], [IZQ + W, py(0)], 'is-cero')] : []),
    rotulo(40, 16, corto(y1), 'end'),
    rotulo(40, 98, corto(y0), 'end'),
    rotulo(IZQ, 114, String(x0), 'start'),
    rotulo(IZQ + W, 114, String(x1), 'end'),
    svg('polyline', { points: puntos.map(([x, y]) => `${px(x).toFixed(1)},${py(y).toFixed(1)}`).join(' ') }),
    ...(puntos.length > PUNTOS_MAX ? [] : puntos.map(([x, y]) => svg('circle', { cx: px(x), cy: py(y), r: 2.2 }))),
  );
  return lienzo;
}
