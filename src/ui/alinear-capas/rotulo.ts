import { tituloTipo } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';

/** Icon of each region type; the others share one. */
const ICONOS: Record<string, string> = {
  math: 'fa-solid fa-square-root-variable',
  text: 'fa-solid fa-align-left',
  plot: 'fa-solid fa-chart-line',
  plot3d: 'fa-solid fa-cube',
  matrix: 'fa-solid fa-table-cells',
  table: 'fa-solid fa-table',
  solve: 'fa-solid fa-equals',
  code: 'fa-solid fa-code',
  image: 'fa-regular fa-image',
  dibujo: 'fa-solid fa-pen-nib',
  slider: 'fa-solid fa-sliders',
  controles: 'fa-solid fa-gauge',
};

export const icono = (r: Region): string => (Object.hasOwn(ICONOS, r.type) ? ICONOS[r.type]! : 'fa-solid fa-shapes');

const corta = (v: unknown, n: number): string =>
  String(v ?? '')
    .trim()
    .slice(0, n);

const DETALLE: Record<string, (r: Region) => string> = {
  text: (r) => corta(r.body?.textContent, 28),
  math: (r) => corta(String(r.data.latex ?? '').replace(/\\(?:[a-z]+|[,;:! ])|[{}\\]/gi, ''), 24),
  solve: (r) => corta(r.data.op, 40),
};

/** How a region is called in a list: its type, and what tells it from others of its type. */
export function rotulo(r: Region): string {
  const nombre = tituloTipo(r.type);
  let detalle = '';
  try {
    detalle = corta(r.data.name, 40) || (Object.hasOwn(DETALLE, r.type) ? DETALLE[r.type]!(r) : '');
  } catch {
    // the type's name is enough
  }
  return detalle ? `${nombre} · ${detalle}` : nombre;
}
