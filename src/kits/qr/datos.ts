import { ladoDe, type NivelQR, type Reparto, reparto, VERSION_MAXIMA } from './tablas';

const MODO_BYTES = 0b0100;
const RELLENO = [0xec, 0x11] as const;

const bitsDeCuenta = (version: number): number => (version < 10 ? 8 : 16);

const cabe = (bytes: number, version: number, nivel: NivelQR): boolean =>
  Math.ceil((4 + bitsDeCuenta(version) + 8 * bytes) / 8) <= reparto(version, nivel).datos;

/** The smallest version, from one on, that holds so many bytes. */
export function versionPara(bytes: number, nivel: NivelQR, desde: number): number {
  for (let v = desde; v <= VERSION_MAXIMA; v++) if (cabe(bytes, v, nivel)) return v;
  const tope = reparto(VERSION_MAXIMA, nivel).datos;
  throw new Error(
    `El texto es demasiado largo para un código QR (${bytes} bytes; el máximo con corrección ${nivel} ronda los ${tope}).`,
  );
}

/** The data codewords: mode, count, the bytes, and padding up to what the symbol holds. */
function bitsDe(bytes: Uint8Array, version: number, tope: number): Uint8Array {
  const salida = new Uint8Array(tope);
  let i = 0;
  const pon = (valor: number, bits: number): void => {
    for (let b = bits - 1; b >= 0; b--, i++) salida[i >> 3]! |= ((valor >> b) & 1) << (7 - (i & 7));
  };
  pon(MODO_BYTES, 4);
  pon(bytes.length, bitsDeCuenta(version));
  for (const byte of bytes) pon(byte, 8);
  // The end mark and the rest of its byte are zeros, which stand there already.
  const lleno = Math.ceil(Math.min(i + 4, 8 * tope) / 8);
  for (let k = lleno; k < tope; k++) salida[k] = RELLENO[(k - lleno) % 2]!;
  return salida;
}

// GF(256) with x^8 + x^4 + x^3 + x^2 + 1
const EXP = new Uint8Array(512);
const LOG = new Uint8Array(256);
for (let i = 0, x = 1; i < 255; i++) {
  EXP[i] = EXP[i + 255] = x;
  LOG[x] = i;
  x = (x << 1) ^ (x & 0x80 ? 0x11d : 0);
}
const por = (a: number, b: number): number => (a && b ? EXP[LOG[a]! + LOG[b]!]! : 0);

/** (x − α^0)(x − α^1)…, highest power first and without its 1. */
function generador(grado: number): Uint8Array {
  const g = new Uint8Array(grado);
  g[grado - 1] = 1;
  for (let i = 0; i < grado; i++) {
    for (let j = 0; j < grado; j++) g[j] = por(g[j]!, EXP[i]!) ^ (g[j + 1] ?? 0);
  }
  return g;
}

/** What is left of a block divided by the generator. */
function correccion(bloque: Uint8Array, g: Uint8Array): Uint8Array {
  const resto = new Uint8Array(g.length);
  for (const byte of bloque) {
    const factor = byte ^ resto[0]!;
    resto.copyWithin(0, 1);
    resto[g.length - 1] = 0;
    for (let i = 0; i < g.length; i++) resto[i]! ^= por(g[i]!, factor);
  }
  return resto;
}

function porColumnas(bloques: readonly Uint8Array[]): number[] {
  const largo = bloques.at(-1)!.length;
  return Array.from({ length: largo }, (_, i) => bloques.flatMap((b) => (i < b.length ? [b[i]!] : []))).flat();
}

/** Cuts the data into blocks, the shorter ones first, and mixes them with their correction. */
function entrelaza(datos: Uint8Array, r: Reparto): Uint8Array {
  const corto = Math.floor(r.datos / r.bloques);
  const cortos = r.bloques - (r.datos % r.bloques);
  const bloques = Array.from({ length: r.bloques }, (_, i) => {
    const desde = i * corto + Math.max(0, i - cortos);
    return datos.subarray(desde, desde + corto + (i < cortos ? 0 : 1));
  });
  const g = generador(r.correccion);
  return Uint8Array.from([...porColumnas(bloques), ...porColumnas(bloques.map((b) => correccion(b, g)))]);
}

/** All codewords of a symbol, in the order in which they are placed. */
export function palabras(bytes: Uint8Array, version: number, nivel: NivelQR): Uint8Array {
  const r = reparto(version, nivel);
  return entrelaza(bitsDe(bytes, version, r.datos), r);
}

/** The symbol's modules row by row: 1 is dark. */
export interface Simbolo {
  n: number;
  celdas: Uint8Array;
  /** 1 where a fixed pattern stands: neither data nor masks touch it. */
  fijas: Uint8Array;
}

export const vacio = (version: number): Simbolo => {
  const n = ladoDe(version);
  return { n, celdas: new Uint8Array(n * n), fijas: new Uint8Array(n * n) };
};
