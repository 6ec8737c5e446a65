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
