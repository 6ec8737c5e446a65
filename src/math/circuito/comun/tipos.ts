import type { Complejo } from '../../../core/numerico/complejo';
import type { PapelPieza, TipoPieza } from '../../../datos/piezas-circuito';
import type { P2 } from '../../../kits/plano/tipos';

export type { P2, PapelPieza, TipoPieza };

/**
 * A circuit as its sheet keeps it. Points are in grid units, x to the right and y down: terminals, wires, grounds and
 * node labels on whole ones, the other notes on halves. Ids are unique across all lists.
 */
export interface ModeloCircuito {
  piezas: Pieza[];
  cables: Cable[];
  tierras: Tierra[];
  rotulos: RotuloNodo[];
  corrientes: FlechaCorriente[];
  lazos: Lazo[];
  textos: TextoLibre[];
  tensiones: MarcaTension[];
  analisis: Analisis;
  vista: { paso: number; resultados: boolean };
}

/** The lists of a circuit. */
export type ListaCircuito = Exclude<keyof ModeloCircuito, 'analisis' | 'vista'>;

export interface Pieza {
  id: string;
  tipo: TipoPieza;
  /** The current counts from a to b; on a source b is the + terminal. */
  a: P2;
  b: P2;
  valor: string;
  rotulo: string;
  /** Where its label stands: 1 on the left of the way from a to b. */
  lado: 1 | -1;
  /** The part that drives a dependent source; empty while none is chosen. */
  control?: string;
  /** The label's shift from its own place. */
  etq?: { dx: number; dy: number };
  /** What is written beside it; both name and value without this. */
  ver?: VerPieza;
  espejo?: true;
  letrero?: Letrero;
}

export type VerPieza = 'rotulo' | 'valor' | 'nada';

/** What the label says: the value that the sheet computes, or a text of the teacher and the value it was written for. */
export type Letrero = { modo: 'evaluado' } | { modo: 'libre'; texto: string; para?: string };

export interface Cable {
  id: string;
  pts: P2[];
}

export interface Tierra {
  id: string;
  p: P2;
}

export interface RotuloNodo {
  id: string;
  p: P2;
  texto: string;
}

export interface FlechaCorriente {
  id: string;
  a: P2;
  b: P2;
  texto: string;
  lado: 1 | -1;
}

export interface Lazo {
  id: string;
  c: P2;
  r: number;
  texto: string;
  sentido: 'horario' | 'antihorario';
}

export interface TextoLibre {
  id: string;
  p: P2;
  texto: string;
  tono: 'tinta' | 'cian';
}

export interface MarcaTension {
  id: string;
  pieza: string;
  texto: string;
  lado: 1 | -1;
  /** The + stands at b. */
  invertida?: true;
}

export type ModoAnalisis = 'cc' | 'ca';
/** What an amplitude of alternating current is. */
export type Convenio = 'pico' | 'eficaz';

export interface Analisis {
  modo: ModoAnalisis;
  /** The angular frequency, as typed. */
  w: string;
  convenio: Convenio;
  /** The node equations join parts in series. */
  serie?: true;
}

/** Something of a drawing that can be selected. */
export interface Elegida {
  k: 'pieza' | 'cable' | 'tierra' | 'rotulo' | 'corriente' | 'lazo' | 'texto' | 'tension';
  id: string;
}

/** A part's value in SI units. */
export interface ValorPieza extends Complejo {
  papel: PapelPieza | null;
}

/** Values by part id, in a record without prototype: ids come from files. */
export type Valores = Record<string, ValorPieza>;

export interface NodoCircuito {
  /** 0 is the ground. */
  n: number;
  puntos: P2[];
  tierra: boolean;
  rotulo: string | null;
}

/** What is wrong, in words, and the ids of what it concerns. */
export interface Falta {
  error: string;
  donde: string[];
}

export interface Topologia {
  /** The ground first, when there is one; then 1, 2… */
  nodos: NodoCircuito[];
  /** The nodes of the terminals a and b, by part id, in a record without prototype. */
  piezas: Record<string, { na: number; nb: number }>;
  avisos: string[];
  errores: string[];
  _errores: Falta[];
}

export interface OpcionesAnalisis {
  modo: ModoAnalisis;
  /** In rad/s; null in direct current. */
  w: number | null;
  convenio: Convenio;
}

export interface CircuitoResuelto {
  ok: true;
  avisos: string[];
  /** By node number. */
  V: Record<number, Complejo>;
  /** By part id, as Vp and S, in records without prototype: the current from a to b. */
  I: Record<string, Complejo>;
  /** V(a) − V(b). */
  Vp: Record<string, Complejo>;
  /** Absorbed when its real part is positive. */
  S: Record<string, Complejo>;
}

export interface CircuitoFallido extends Falta {
  ok: false;
  avisos: string[];
}

export type ResultadoCircuito = CircuitoResuelto | CircuitoFallido;
