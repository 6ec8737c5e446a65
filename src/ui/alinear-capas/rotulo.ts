import type { Region } from '../../core/documento/tipos';

/** Name and icon of each region type; the others are listed under their type. */
const TIPOS: Record<string, [nombre: string, icono: string]> = {
  math: ['Fórmula', 'fa-solid fa-square-root-variable'],
  text: ['Texto', 'fa-solid fa-align-left'],
  plot: ['Gráfica', 'fa-solid fa-chart-line'],
  plot3d: ['Gráfica 3D', 'fa-solid fa-cube'],
  matrix: ['Matriz', 'fa-solid fa-table-cells'],
  table: ['Tabla', 'fa-solid fa-table'],
  solve: ['Resolver', 'fa-solid fa-equals'],
  code: ['Código', 'fa-solid fa-code'],
  image: ['Imagen', 'fa-regular fa-image'],
  dibujo: ['Dibujo', 'fa-solid fa-pen-nib'],
  slider: ['Deslizador', 'fa-solid fa-sliders'],
  controles: ['Controles', 'fa-solid fa-gauge'],
};

const deTipo = (tipo: string): [string, string] =>
  Object.hasOwn(TIPOS, tipo) ? TIPOS[tipo]! : [tipo, 'fa-solid fa-shapes'];

/** What a region type is called: "math" → "Fórmula". */
export const nombreTipo = (tipo: string): string => deTipo(tipo)[0];

export const icono = (r: Region): string => deTipo(r.type)[1];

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
  const [nombre] = deTipo(r.type);
  let detalle = '';
  try {
    detalle = corta(r.data.name, 40) || (Object.hasOwn(DETALLE, r.type) ? DETALLE[r.type]!(r) : '');
  } catch {
    // the type's name is enough
  }
  return detalle ? `${nombre} · ${detalle}` : nombre;
}
