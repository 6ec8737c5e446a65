import type { Dim } from '../../../core/unidades/tipos';
import type { Direccion, SinDireccion } from '../base/direccion';
import type { OperacionVector, TipoOperacion } from '../base/modelo';

/** How a result is labelled on a drawing. */
export interface RotuloOperacion {
  base?: string;
  sub?: string;
  /** Before the base: a sign, a coefficient. */
  pre?: string;
  /** A plain text. */
  texto?: string;
  /** An arrow, or a hat, over the base. */
  vec?: boolean;
  sombrero?: boolean;
}

/** One piece of the drawing of an operation, in units of the plane; sizes that end in `px` are pixels. */
export type PrimitivaOperacion = {
  color?: string;
  /** What it stands for: «resultante», «trasladado»… */
  papel?: string;
  grosor?: number;
  alfa?: number;
  trazo?: 'trazos' | 'puntos';
} & (
  | {
      t: 'flecha';
      de: number[];
      a: number[];
      rotulo?: RotuloOperacion;
      desplazaPx?: 'perpendicular' | [number, number];
    }
  | { t: 'segmento'; de: number[]; a: number[] }
  | {
      t: 'arco';
      centro: number[];
      /** Degrees. */
      desde: number;
      hasta: number;
      rpx: number;
      flecha?: 'inicio' | 'fin';
      rotulo?: RotuloOperacion;
    }
  | { t: 'referencia'; p: number[]; lpx: number }
  | { t: 'poligono'; pts: number[][]; relleno: number }
  | { t: 'angRecto'; vertice: number[]; u: number[]; w: number[]; lpx: number }
  | { t: 'punto'; p: number[]; rpx: number; rotulo?: RotuloOperacion }
  | { t: 'simbolo'; p: number[]; cual: 'sale' | 'entra'; rpx: number }
  | { t: 'texto'; p: number[]; texto: string }
  | { t: 'recta'; p: number[]; d: number[] }
);

/** One step of a worked operation, in plain text. */
export interface PasoResultado {
  clase: 'paso0' | 'paso' | 'comprobacion' | 'sensatez' | 'aviso';
  titulo: string;
  texto: string;
}

/** A vector that takes part in an operation. */
export interface Operando {
  id: string;
  nombre: string;
  color: string;
  /** Its point of application; null for a free vector. */
  desde: readonly number[] | null;
  /** Where its tail is drawn. */
  cola: readonly number[];
  /** In SI units. */
  comps: number[];
  /** As many as it was written with. */
  n: number;
  /** The unit that it is shown in, its size and its dimension. */
  unidad: string;
  factor: number;
  dim: Dim | null;
}

export type EscalarLeido = { k: number; texto: string; nombre?: string };

/** A reading that the caller has already made: components in SI. */
export interface LecturaDada {
  comps: readonly number[];
  unidad?: string;
  legible?: string;
}

export interface OpcionesResultados {
  /** By vector id: these win over the vectors' texts. */
  valores?: Readonly<Record<string, LecturaDada>>;
  /** A scalar of the sheet; NaN when there is none. */
  escalar?(nombre: string): number;
  /** Copies in a chain carry neither the horizontal nor their angle. */
  sinReferencia?: boolean;
}

interface DeVector {
  comps: number[];
  modulo: number;
  /** Null in space. */
  direccion: Direccion | SinDireccion | null;
  /** The angles with the axes, of space vectors that have a direction. */
  directores: number[] | null;
}

export interface DeProducto {
  escalar: number;
  /** Degrees; null when one vector is null. */
  angulo: number | null;
  perpendiculares: boolean;
  paralelos: boolean;
}

interface DePunto extends DeProducto {
  /** The projections of the first vector on the second, in the first one's unit. */
  compEscalar: number;
  proy: number[];
  perp: number[];
  unidadA: string;
}

interface DeDistanciaAlPlano {
  punto: number[];
  /** The k of n·r = k. */
  constante: number;
  /** The point of the plane that gave it. */
  puntoPlano: number[] | null;
}

/** What each operation gives. Its written solution and the table read it by name. */
export interface Datos {
  suma: DeVector & { leyCoseno: number | null };
  equilibrante: DeVector & { resultante: number[] };
  resta: DeVector & { minimo: number; sumaModulos: number; sensato: boolean };
  escalar: DeVector & { escalar: EscalarLeido };
  componentes: DeVector & { estilo: NonNullable<OperacionVector['estilo']> };
  punto: DePunto;
  proyeccion: DePunto;
  angulo: DeProducto & { angulo: number; moduloA: number; moduloB: number };
  cruz: {
    comps: number[];
    area: number;
    angulo: number | null;
    /** Null in space. */
    sentido: 'antihorario' | 'horario' | 'ninguno' | null;
  };
  mixto: { escalar: number; volumen: number; coplanares: boolean; enPlano: boolean };
  unitario: DeVector;
  ecuacion: DeVector & { coeficientes: EscalarLeido[] };
  independencia: {
    rango: number;
    det: number | null;
    independientes: boolean;
    /** A coefficient for each vector, the first one 1; null when they are independent. */
    relacion: number[] | null;
    relacionTexto: string;
  };
  cambioBase: { comps: number[]; det: number };
  recta: { punto: number[]; director: number[]; general: [number, number, number] | null };
  plano: { normal: number[]; punto: number[]; puntos: number[][] | null; constante: number; ecuacion: string };
  interseccion: DeDistanciaAlPlano & { t: number; comps: number[] };
  distancia: DeDistanciaAlPlano & { distancia: number; pie: number[] };
}

interface Comun {
  id: string;
  titulo: string;
}

export type ResultadoBueno<T extends TipoOperacion = TipoOperacion> = {
  [K in T]: Comun & {
    ok: true;
    tipo: K;
    /** The name of what comes out; empty when it has none. */
    nombre: string;
    /** Its unit; empty when it has none. */
    unidad: string;
    datos: Datos[K];
    /** In a fixed order: saved labels count on it. */
    geometria: PrimitivaOperacion[];
    pasos: PasoResultado[];
    avisos: string[];
    vectores: Operando[];
  };
}[T];

export type ResultadoFallido = Comun & {
  ok: false;
  tipo: TipoOperacion;
  error: string;
  geometria: PrimitivaOperacion[];
  pasos: PasoResultado[];
};

export type ResultadoVectores = ResultadoBueno | ResultadoFallido;
