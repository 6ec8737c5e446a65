import type { Lugar, Zona } from '../../../core/ajenos';

export const ZONAS: readonly Zona[] = ['izq', 'centro', 'der'];
export const LUGARES: readonly Lugar[] = ['enc', 'pie'];

/** Of one zone. */
export const TOPE_TROZOS = 40;
export const TOPE_TEXTO = 200;
export const TOPE_AUTOR = 120;
export const MAX_NUMERO = 9999;

/** Font sizes of a band, in paper pixels. */
export const TAM = { min: 7, max: 48 };

export const ALTO_LOGO = { min: 12, max: 240, def: 40 };
const TOPE_LOGO = 400_000;
const TOPE_LOGOS = 4;
const TOPE_LOGOS_TOTAL = 1_520_000;

/** How many logos a sheet has, and how much they weigh, each and together. */
export const TOPES = { logos: TOPE_LOGOS, logo: TOPE_LOGO, logosTotal: TOPE_LOGOS_TOTAL, alto: ALTO_LOGO };

export const RE_HEX = /^#[0-9a-f]{6}$/i;
/** Fonts of the program, and nothing else that a style could hold. */
export const RE_LETRA = /^var\(--(?:sans|serif|mono|letra-[a-z0-9-]{1,40})\)$/;
/** A design that a newer version may know. */
export const RE_ID = /^[a-z][a-z0-9]*(?:-[a-z0-9]+){0,7}$/i;
/** Bitmaps only: a drawing could hold more than a picture. */
export const RE_LOGO = /^data:image\/(?:png|jpeg|webp|gif);base64,[a-z0-9+/]+={0,2}$/i;

/** What the row of a band and its letters may be, told from white and from each other on paper. */
export const COLORES: readonly (readonly [valor: string, nombre: string])[] = [
  ['#22262c', 'Tinta'],
  ['#3a6096', 'Azul'],
  ['#1f7a8c', 'Petróleo'],
  ['#2f7d4f', 'Verde'],
  ['#8a6d1f', 'Ocre'],
  ['#b4551d', 'Teja'],
  ['#b3322f', 'Rojo'],
  ['#7a4aa0', 'Morado'],
];
