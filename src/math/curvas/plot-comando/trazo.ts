import type { ClaseTrazo, TrazoGrafica } from '../../../core/ajenos';

/** Kinds whose curves carry data instead of a formula. */
export const DE_DATOS: ReadonlySet<string> = new Set<ClaseTrazo>([
  'puntos',
  'vector',
  'argand',
  'histograma',
  'poligono',
  'ojiva',
  'barras',
]);

/** A curve of which nothing is known but its kind. */
export const trazo = (tipo: TrazoGrafica['tipo'], cambios: Partial<TrazoGrafica> = {}): TrazoGrafica => ({
  tipo,
  expr: '',
  expr2: '',
  datos: '',
  variable: 'x',
  variable2: 'y',
  t0: null,
  t1: null,
  n: 0,
  piezas: [],
  color: null,
  grosor: 2.2,
  style: 'solid',
  alpha: 1,
  marcador: 'ninguno',
  label: '',
  xunit: '',
  visible: true,
  notables: false,
  asintotas: false,
  relleno: false,
  ...cambios,
});
