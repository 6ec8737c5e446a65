/** The kinds of chart, in the order of every list of them. */
export const TIPOS = [
  { id: 'dispersion', nombre: 'Dispersión (XY)', icono: 'fa-solid fa-braille' },
  { id: 'lineas', nombre: 'Líneas', icono: 'fa-solid fa-chart-line' },
  { id: 'area', nombre: 'Área', icono: 'fa-solid fa-chart-area' },
  { id: 'columnas', nombre: 'Columnas', icono: 'fa-solid fa-chart-column' },
  { id: 'apiladas', nombre: 'Columnas apiladas', icono: 'fa-solid fa-layer-group' },
  { id: 'barras', nombre: 'Barras', icono: 'fa-solid fa-chart-bar' },
  { id: 'circular', nombre: 'Circular', icono: 'fa-solid fa-chart-pie' },
  { id: 'anillo', nombre: 'Anillo', icono: 'fa-solid fa-circle-notch' },
  { id: 'histograma', nombre: 'Histograma', icono: 'fa-solid fa-chart-simple' },
  { id: 'radar', nombre: 'Radar', icono: 'fa-solid fa-spider' },
  { id: 'burbujas', nombre: 'Burbujas', icono: 'fa-solid fa-circle-dot' },
  { id: 'caja', nombre: 'Cajas y bigotes', icono: 'fa-solid fa-grip-lines' },
] as const;

export type TipoGrafico = (typeof TIPOS)[number]['id'];
export type Tendencia = '' | 'lineal' | 'cuadratica';

/** What a chart keeps in its region's record. */
export interface DatosGrafico {
  /** The id of the spreadsheet region, its sheet, and the ranges in it. */
  fuente: string;
  hoja: string;
  rango: string;
  tipo: TipoGrafico;
  titulo: string;
  leyenda: boolean;
  tendencia: Tendencia;
  /** Classes of a histogram; 0 leaves their number to the data. */
  clases: number;
  animar: boolean;
}

export interface Serie {
  nombre: string;
  /** One for each row; null is a gap, never a zero. */
  y: (number | null)[];
  /** Formulas of the spreadsheet gave its values, or their places. */
  calculada?: true;
}

/** The data of a chart as they are drawn. */
export interface Datos {
  x: (number | string | null)[];
  /** `x` holds categories. */
  xTexto: boolean;
  xNombre: string;
  series: Serie[];
  huecos: number;
}

export interface OpcionesDibujo extends Pick<DatosGrafico, 'tipo' | 'titulo' | 'leyenda' | 'tendencia' | 'clases'> {
  /** So many rows while the data appear one by one. */
  hasta?: number;
  /** To be handed out: who gets it draws the calculated series. */
  taller?: boolean;
}
