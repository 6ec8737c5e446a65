import { difumina } from './difumina';
import type { Patron, PatronCirc, PatronRect } from './patrones';
import { pinta } from './tono';

type Terna = readonly [number, number, number];

export interface PeticionPantalla {
  /** Half of its width and height, in m; without height it is square. */
  X: number;
  Y?: number;
  /** For each wavelength its pattern, its linear light and how much of it there is. */
  pats: readonly Patron[];
  colores: readonly Terna[];
  pesos?: readonly number[];
  /** Its height in pixels. */
  n: number;
  /** 1 makes the brightest place just as bright as the screen can be. */
  expo?: number;
  log?: boolean;
  halo?: boolean;
}

export interface ImagenPantalla {
  ancho: number;
  alto: number;
  X: number;
  Y: number;
  /** Row by row from above. */
  rgba: Uint8ClampedArray;
  /** The part of the pixels with more light than can be shown. */
  quemado: number;
}

/** Each pixel is looked at in so many places a side. */
const FINURA = 3;
/** Of the table of a round pattern, in one of those places. */
const POR_SITIO = 4;

/** A quarter of the picture: the light is the same on both sides of each axis. */
interface Cuarto {
  w: number;
  h: number;
  /** Red, green and blue, row by row from the corner. */
  canales: [Float32Array, Float32Array, Float32Array];
}

interface Trama {
  ancho: number;
  alto: number;
  /** Half of what the whole pixels cover. */
  X: number;
  Y: number;
  /** The side of a pixel. */
  p: number;
}

/** The places of a row or a column of pixels, from the edge to the middle. */
const sitios = (medio: number, p: number, pixeles: number): Float64Array =>
  Float64Array.from({ length: FINURA * pixeles }, (_, k) => -medio + p * ((k + 0.5) / FINURA));

const nuevo = (w: number, h: number): Cuarto => ({
  w,
  h,
  canales: [new Float32Array(w * h), new Float32Array(w * h), new Float32Array(w * h)],
});

/** The mean of a factor over each pixel. */
function medias(f: (s: number) => number, en: Float64Array): Float64Array {
  const m = new Float64Array(en.length / FINURA);
  for (let k = 0; k < en.length; k++) m[Math.floor(k / FINURA)]! += f(en[k]!) / FINURA;
  return m;
}

/** Both factors of a crossed slit are independent: the mean of their product is the product of their means. */
function rectangulos(t: Trama, pats: readonly PatronRect[], luces: readonly Terna[]): Cuarto {
  const c = nuevo(Math.ceil(t.ancho / 2), Math.ceil(t.alto / 2));
  const [xs, ys] = [sitios(t.X, t.p, c.w), sitios(t.Y, t.p, c.h)];
  for (const [n, pat] of pats.entries()) {
    const [fx, fy] = [medias(pat.fx, xs), medias(pat.fy, ys)];
    for (const [k, canal] of c.canales.entries()) {
      const luz = luces[n]![k]!;
      if (!luz) continue;
      for (let j = 0, en = 0; j < c.h; j++) {
        const fila = luz * fy[j]!;
        for (let i = 0; i < c.w; i++, en++) canal[en]! += fila * fx[i]!;
      }
    }
  }
  return c;
}

/** The light by the distance to the middle, calculated once and read in between. */
function circulos(t: Trama, pats: readonly PatronCirc[], luces: readonly Terna[]): Cuarto {
  const c = nuevo(Math.ceil(t.ancho / 2), Math.ceil(t.alto / 2));
  const paso = t.p / (FINURA * POR_SITIO);
  const entradas = Math.ceil((1.01 * Math.hypot(t.X, t.Y)) / paso) + 2;
  const tablas = [0, 1, 2].map(() => new Float64Array(entradas)) as [Float64Array, Float64Array, Float64Array];
  for (const [n, pat] of pats.entries()) {
    const [r, g, b] = luces[n]!;
    for (let k = 0; k < entradas; k++) {
      const I = pat.I(k * paso);
      tablas[0][k]! += r * I;
      tablas[1][k]! += g * I;
      tablas[2][k]! += b * I;
    }
  }
  const [xs, ys] = [sitios(t.X / paso, t.p / paso, c.w), sitios(t.Y / paso, t.p / paso, c.h)];
  const [[R, G, B], [rojo, verde, azul]] = [tablas, c.canales];
  for (let v = 0; v < ys.length; v++) {
    const y2 = ys[v]! * ys[v]!;
    const fila = Math.floor(v / FINURA) * c.w;
    for (let u = 0; u < xs.length; u++) {
      const f = Math.sqrt(xs[u]! * xs[u]! + y2);
      const k = Math.min(entradas - 2, Math.floor(f));
      const [lejos, cerca] = [(f - k) / FINURA ** 2, (k + 1 - f) / FINURA ** 2];
      const en = fila + Math.floor(u / FINURA);
      rojo[en]! += cerca * R[k]! + lejos * R[k + 1]!;
      verde[en]! += cerca * G[k]! + lejos * G[k + 1]!;
      azul[en]! += cerca * B[k]! + lejos * B[k + 1]!;
    }
  }
  return c;
}

function trama({ X, Y = X, n }: PeticionPantalla): Trama {
  if (!(X > 0 && Y > 0 && Number.isFinite(X + Y))) throw new Error('El tamaño de la pantalla tiene que ser positivo.');
  const alto = Math.trunc(n);
  const ancho = Math.round((alto * X) / Y);
  if (!(alto >= 8 && alto <= 2048 && ancho >= 8 && ancho <= 4096)) {
    throw new Error('El tamaño de la imagen tiene que estar entre 8 y 2048 píxeles de alto (y 4096 de ancho).');
  }
  const p = (2 * Y) / alto;
  return { ancho, alto, X: (p * ancho) / 2, Y, p };
}

/** How much light there is of each wavelength. */
function lucesDe({ pats, colores, pesos }: PeticionPantalla): Terna[] {
  if (!pats.length || colores.length !== pats.length || (pesos && pesos.length !== pats.length)) {
    throw new Error('Cada longitud de onda necesita su patrón, su color y su peso.');
  }
  return colores.map((c, k) => {
    const peso = pesos?.[k] ?? 1;
    return [c[0] * peso, c[1] * peso, c[2] * peso];
  });
}

/** Brings the brightest place to 1, or to the exposure. */
function expone({ canales }: Cuarto, { expo = 1, log }: PeticionPantalla): void {
  let mayor = 0;
  for (const canal of canales) for (const v of canal) if (v > mayor) mayor = v;
  const entre = mayor > 0 ? mayor : 1;
  const por = expo > 0 && Number.isFinite(expo) ? expo : 1;
  for (const canal of canales) {
    for (let k = 0; k < canal.length; k++) {
      const v = canal[k]! / entre;
      canal[k] = log ? Math.log1p(99 * v) / Math.log(100) : v * por;
    }
  }
}

/** How many pixels of the whole picture one of the quarter stands for, in a row or a column. */
const veces = (k: number, largo: number): number => (2 * k === largo - 1 ? 1 : 2);

function cuentaQuemados({ w, h, canales: [r, g, b] }: Cuarto, { ancho, alto }: Trama): number {
  let cuantos = 0;
  for (let j = 0, k = 0; j < h; j++) {
    for (let i = 0; i < w; i++, k++) {
      if (Math.max(r[k]!, g[k]!, b[k]!) > 1 + 1e-9) cuantos += veces(i, ancho) * veces(j, alto);
    }
  }
  return cuantos;
}

function resplandor(c: Cuarto, t: Trama): void {
  const sigma = Math.max(1, 0.012 * t.alto);
  for (const canal of c.canales) {
    const alrededor = difumina(
      canal.map((v) => Math.max(0, v - 1)),
      t.ancho,
      t.alto,
      sigma,
    );
    for (let k = 0; k < canal.length; k++) canal[k]! += 0.35 * alrededor[k]!;
  }
}

/** The quarter as bytes, and its mirror images. */
function revela({ w, h, canales: [r, g, b] }: Cuarto, { ancho, alto }: Trama): Uint8ClampedArray {
  const rgba = new Uint8ClampedArray(4 * ancho * alto);
  const pixeles = new Uint32Array(rgba.buffer);
  for (let j = 0, k = 0; j < h; j++) {
    const fila = j * ancho;
    for (let i = 0; i < w; i++, k++) {
      pinta(r[k]!, g[k]!, b[k]!, rgba, 4 * (fila + i));
      pixeles[fila + ancho - 1 - i] = pixeles[fila + i]!;
    }
    pixeles.copyWithin((alto - 1 - j) * ancho, fila, fila + ancho);
  }
  return rgba;
}

/** The lit screen as a picture. */
export function imagenPantalla(o: PeticionPantalla): ImagenPantalla {
  const t = trama(o);
  const luces = lucesDe(o);
  const c =
    o.pats[0]!.forma === 'rect'
      ? rectangulos(t, o.pats as readonly PatronRect[], luces)
      : circulos(t, o.pats as readonly PatronCirc[], luces);
  expone(c, o);
  const quemados = cuentaQuemados(c, t);
  if (o.halo && quemados) resplandor(c, t);
  return { ancho: t.ancho, alto: t.alto, X: t.X, Y: t.Y, rgba: revela(c, t), quemado: quemados / (t.ancho * t.alto) };
}
