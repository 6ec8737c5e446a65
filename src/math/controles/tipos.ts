export type ClaseControl =
  | 'deslizador'
  | 'numero'
  | 'casilla'
  | 'interruptor'
  | 'lista'
  | 'opciones'
  | 'texto'
  | 'rango'
  | 'perilla'
  | 'pad'
  | 'tiempo'
  | 'onda'
  | 'boton';

export type Accion = 'reiniciar' | 'poner' | 'sumar' | 'alternar' | 'azar' | 'inicial' | 'siguiente' | 'reproducir';

/** One control, as it is saved. It is flat because its class changes in place. */
export interface ItemControl {
  clase: ClaseControl;
  etiqueta: string;
  /** What the sheet calls its value. */
  name?: string;
  /** The second value of a range or a pad. */
  name2?: string;
  unidad?: string;
  valor?: number | string | boolean;
  valor2?: number;
  /** What it goes back to. */
  inicial?: ItemControl['valor'];
  inicial2?: number;
  min?: number;
  max?: number;
  paso?: number;
  xmin?: number;
  xmax?: number;
  ymin?: number;
  ymax?: number;
  /** «9.81=Tierra; 1.62=Luna»: what the sheet gets, and what people read. */
  opciones?: string;
  estilo?: 'botones' | 'segmentado';
  giro?: 'vuelta' | 'tope';
  marcas?: number;
  rejilla?: boolean;
  flecha?: boolean;
  velocidad?: number;
  alFinal?: 'bucle' | 'parar';
  accion?: Accion;
  destino?: string;
  valorAccion?: string;
}

/** What a control with one number between two ends has for certain. */
export interface ConNumero {
  valor: number;
  inicial: number;
  min: number;
  max: number;
  paso: number;
}

/** The double range: «desde» and «hasta». */
export interface ConRango extends ConNumero {
  valor2: number;
  inicial2: number;
}

export interface ConAngulo extends ConNumero {
  unidad: 'deg' | 'rad';
  giro: 'vuelta' | 'tope';
  marcas: number;
}

export interface ConPlano extends Pick<ConRango, 'valor' | 'valor2' | 'inicial' | 'inicial2' | 'paso'> {
  xmin: number;
  xmax: number;
  ymin: number;
  ymax: number;
  rejilla: boolean;
  flecha: boolean;
}

export interface ConTiempo extends ConNumero {
  velocidad: number;
  alFinal: 'bucle' | 'parar';
}

export interface DatosControles {
  titulo: string;
  items: ItemControl[];
  columnas: number;
}

export interface Opcion {
  /** What the sheet gets. */
  v: string;
  /** What people read. */
  t: string;
}
