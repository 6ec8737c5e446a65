/** A point or a vector of the world. */
export type P3 = [x: number, y: number, z: number];

/** What the camera keeps. Sheets store it: keys and projection names are fixed. */
export interface VistaCamara {
  /** Degrees; where the eye stands seen from above, from +x towards +y. */
  azimut: number;
  /** Degrees of the eye above the xy-plane, within ±`EL_MAX`. */
  elevacion: number;
  tipo: 'perspectiva' | 'ortografica';
  /** The point that is looked at. */
  centro: P3;
  /** From `centro` to the eye, in world units. */
  distancia: number;
  /** Pixels per world unit on the plane through `centro` that faces the eye, before `zoom`. */
  escala: number;
  zoom: number;
  panX: number;
  panY: number;
  /** The canvas, in CSS pixels. */
  ancho: number;
  alto: number;
}

/** Unit vectors: towards the eye, to the right of the screen, up on the screen. */
export interface BaseCamara {
  d: P3;
  r: P3;
  u: P3;
}

export interface Proyeccion {
  x: number;
  y: number;
  /** Depth: larger is farther from the eye. */
  z: number;
  /** At or behind the eye, or not a point at all. */
  detras: boolean;
}

export interface Caja3 {
  min: P3;
  max: P3;
  centro: P3;
  tamano: P3;
  /** Half the diagonal. */
  radio: number;
  /** Made of no points: there is nothing to frame. */
  vacia: boolean;
}

/** Operations that change the camera answer the camera. */
export interface Camara {
  vista(): VistaCamara;
  base(): BaseCamara;
  /** Towards the eye. */
  mira(): P3;
  proyecta(p: P3 | null | undefined): Proyeccion;
  /** Pixels per world unit at a point. */
  escalaEn(p: P3): number;
  /** What the canvas shows of the world, measured on the plane through `centro`. */
  cajaVista(): { min: P3; max: P3 } | null;
  setVista(v?: Partial<VistaCamara> | null): Camara;
  mide(ancho: number, alto: number): Camara;
  gira(azimut: number, elevacion: number): Camara;
  desplaza(dx: number, dy: number): Camara;
  /** Zooms; what lies under the pixel stays there. */
  acerca(f: number, px?: number, py?: number): Camara;
  /** `xy`, `xz`, `yz`; every other name is the oblique view. */
  preset(nombre?: string): Camara;
  /** Centres the box and fits the points, or else its corners, into the canvas. */
  encuadraEn(caja: Caja3 | null | undefined, margen?: number, puntos?: readonly P3[]): Camara;
}
