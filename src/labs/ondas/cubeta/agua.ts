import { Cubeta, type Exposicion, type RejillaCubeta } from '../../../math/fisica/cubeta';

/** The tank in centimetres, and how far to the right the probe goes in it. */
export const TANQUE = { x0: 0, x1: 36, y0: -12, y1: 12 } as const;
export const XP = 35.5;
const [GX, GY] = [480, 320];

/** Radians of the wave for each second, and seconds for which incoherent sources keep their phases. */
const [OMEGA_VISUAL, TAU_C] = [5, 0.6];
const VUELTA = 2 * Math.PI;

export interface Fuentes {
  lam: number;
  a: number;
  xf: number;
  /** How far F₂ is behind, in radians: the tank's waves run as cos(kr + phase − ωt). */
  df: number;
  coh: boolean;
}

export interface Estado extends Fuentes {
  vista: 'inst' | 'int';
  pant: boolean;
}

/** A picture of its own, where there is a page. */
function lienzoDe(ancho: number, alto: number): HTMLCanvasElement | null {
  if (typeof document === 'undefined') return null;
  return Object.assign(document.createElement('canvas'), { width: ancho, height: alto });
}

/** A raster that is painted again and again into its own canvas. */
class Cuadro {
  readonly lienzo: HTMLCanvasElement | null;
  readonly rgba: Uint8ClampedArray<ArrayBuffer>;

  constructor(
    private readonly ancho: number,
    alto: number,
  ) {
    this.lienzo = lienzoDe(ancho, alto);
    this.rgba = new Uint8ClampedArray(4 * ancho * alto);
  }

  vuelca(): void {
    this.lienzo?.getContext('2d')?.putImageData(new ImageData(this.rgba, this.ancho), 0, 0);
  }
}

/** The water of a card and the film at its right edge: what they were a moment ago decides what they are now. */
export class Agua {
  readonly cuadro = new Cuadro(GX, GY);
  readonly franja = new Cuadro(1, GY);
  readonly expo: Exposicion = Cubeta.Exposicion(GY);
  /** The mean of E² down the right edge, from the top, and the largest of it that coherent sources would give. */
  teoria: Float64Array = new Float64Array(GY);
  tope = 1;
  private G: RejillaCubeta | null = null;
  private e: Estado | null = null;
  private th = 0;
  private desdeSalto = 0;
  private azar: [number, number] = [0, 0];
  private readonly E = new Float32Array(GX * GY);
  private readonly columna = new Float64Array(GY);

  /** The heights of the rows, from the top. */
  get ys(): ArrayLike<number> {
    return this.G?.ys ?? [];
  }

  /** Takes other data. What the film saw counts only while the waves stay the same. */
  toma(e: Estado): void {
    const { lam, a, xf, df, coh } = e;
    const antes = this.e;
    const mismas = antes && antes.lam === lam && antes.a === a && antes.xf === xf;
    this.e = e;
    if (!mismas || !this.G) {
      const fuentes = [a / 2, -a / 2].map((y) => ({ x: xf, y }));
      const G = Cubeta.prepara({ fuentes, lam, region: TANQUE, gx: GX, gy: GY });
      if ('error' in G) throw new Error(G.error);
      this.G = G;
    }
    if (mismas && antes.df === df && antes.coh === coh) return;
    this.expo.reinicia();
    const fases = [0, df];
    this.teoria = Cubeta.teorico(this.G, fases, coh, GX - 1);
    this.tope = Cubeta.teorico(this.G, fases, true, GX - 1).reduce((m, v) => Math.max(m, v), 0) || 1;
  }

  reinicia(): void {
    this.expo.reinicia();
    this.th = 0;
    this.desdeSalto = 0;
    this.azar = [0, 0];
  }

  /** Some time later. The mean does not move. */
  avanza(dt: number): void {
    const { e } = this;
    if (!this.G || e?.vista !== 'inst') return;
    const dth = OMEGA_VISUAL * dt;
    this.th = (this.th + dth) % (1e4 * VUELTA);
    if (!e.coh) {
      this.desdeSalto += dt;
      if (this.desdeSalto > TAU_C) {
        this.desdeSalto = 0;
        this.azar = [VUELTA * Math.random(), VUELTA * Math.random()];
      }
    }
    this.pinta();
    if (!e.pant) return;
    for (let j = 0; j < GY; j++) this.columna[j] = this.E[j * GX + GX - 1]!;
    this.expo.suma(this.columna, dth);
  }

  /** Paints the water as it is now. */
  pinta(): void {
    const { G, e, E, cuadro } = this;
    if (!G || !e) return;
    const quieta = e.vista === 'int';
    if (!quieta) {
      const [uno, otro] = e.coh ? [0, 0] : this.azar;
      Cubeta.campo(G, [uno, e.df + otro], this.th, E);
    }
    if (!cuadro.lienzo) return;
    if (quieta) Cubeta.pintaIntensidad(G, Cubeta.intensidad(G, [0, e.df], e.coh), cuadro.rgba);
    else Cubeta.pintaAgua(G, E, cuadro.rgba);
    cuadro.vuelca();
  }

  /** What the film shows, from the top: in the still view what it would show after a long time. */
  media(): Float64Array {
    return this.e?.vista === 'int' ? this.teoria : this.expo.media();
  }

  /** Paints the film: nearly black where nothing arrives, warm white where most does. */
  pintaFranja(M: Float64Array): void {
    const { rgba } = this.franja;
    M.forEach((v, j) => {
      const q = Math.min(1, Math.max(0, v / this.tope)) ** 0.6;
      rgba.set([18 + 237 * q, 12 + 196 * q, 26 + 110 * q * q, 255], 4 * j);
    });
    this.franja.vuelca();
  }
}
