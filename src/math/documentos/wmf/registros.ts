/** Reads numbers of a metafile, which are little-endian. */
export class Datos {
  private readonly vista: DataView;

  constructor(readonly b: Uint8Array) {
    this.vista = new DataView(b.buffer, b.byteOffset, b.byteLength);
  }

  i16(i: number): number {
    return i + 2 <= this.b.length ? this.vista.getInt16(i, true) : 0;
  }

  u16(i: number): number {
    return this.i16(i) & 0xffff;
  }

  u32(i: number): number {
    return this.u16(i) + this.u16(i + 2) * 0x10000;
  }
}

export interface Registro {
  funcion: number;
  /** Its parameters. */
  d: Datos;
}

export const LIM = { bytes: 4 * 1024 * 1024, registros: 20_000 } as const;

/** The frame that may stand before the drawing: its corners, and how many of its units an inch has. */
export interface Marco {
  x: number;
  y: number;
  w: number;
  h: number;
  pulgada: number;
}

const CON_MARCO = 0x9ac6cdd7;
const LARGO_MARCO = 22;

export interface Metarchivo {
  marco: Marco | null;
  registros: Registro[];
  /** There were more records than are read. */
  cortado: boolean;
}

/** The orders of a metafile. */
export function leeMetarchivo(b: Uint8Array): Metarchivo {
  if (b.length > LIM.bytes) throw new Error('El dibujo (WMF) es demasiado grande.');
  const d = new Datos(b);
  const conMarco = d.u32(0) === CON_MARCO;
  const inicio = conMarco ? LARGO_MARCO : 0;
  const tipo = d.u16(inicio);
  if ((tipo !== 1 && tipo !== 2) || d.u16(inicio + 2) !== 9) throw new Error('No es un dibujo de Windows (WMF).');
  const marco = conMarco
    ? { x: d.i16(6), y: d.i16(8), w: d.i16(10) - d.i16(6), h: d.i16(12) - d.i16(8), pulgada: d.u16(14) || 1440 }
    : null;
  const registros: Registro[] = [];
  for (let i = inicio + 18; i + 6 <= b.length; ) {
    const palabras = d.u32(i);
    const funcion = d.u16(i + 4);
    if (funcion === 0) return { marco, registros, cortado: false };
    // a shorter record would be read for ever
    if (palabras < 3 || registros.length >= LIM.registros) return { marco, registros, cortado: true };
    registros.push({ funcion, d: new Datos(b.subarray(i + 6, i + 2 * palabras)) });
    i += 2 * palabras;
  }
  return { marco, registros, cortado: true };
}

/** Orders that are not followed, and what they draw. */
export const SIN_DIBUJAR: ReadonlyMap<number, string> = new Map([
  [0x0418, 'óvalos'],
  [0x0817, 'arcos'],
  [0x081a, 'sectores'],
  [0x0830, 'cuerdas'],
  [0x061c, 'rectángulos redondeados'],
  [0x0538, 'polígonos múltiples'],
  ...[0x0f43, 0x0b41, 0x0940, 0x0922, 0x0b23, 0x0d33].map((f): [number, string] => [f, 'una imagen incrustada']),
  [0x0548, 'rellenos'],
  [0x0419, 'rellenos'],
  [0x041f, 'puntos sueltos'],
  [0x0228, 'regiones rellenas'],
  [0x0416, 'recortes'],
]);
