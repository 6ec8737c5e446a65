import type { CeldaCal, FilaCal, Libro } from './tipos';

/**
 * Some rows on their way. In one piece a big workbook would hold the page while it is unpacked; and cells cost ten times
 * what the numbers and texts in them do.
 */
export interface Trozo {
  id: number;
  hoja: number;
  /** How many cells each row has. */
  largos: Uint16Array;
  /** Of each cell, which of the lists below it comes from. */
  clases: Uint8Array;
  numeros: Float64Array;
  /** All texts in one, and where each ends. */
  texto: string;
  fines: Uint32Array;
  /** Cells with more than a number or a text. */
  otras: CeldaCal[];
}

/** What the page asks of the worker. The rows of a workbook travel before. */
export type Pedido =
  { id: number; op: 'lee'; buf: ArrayBuffer; nombre: string } | { id: number; op: 'xlsx'; libro: Libro };

export type Respuesta =
  | { id: number; ok: true; libro: Libro }
  | { id: number; ok: true; buf: ArrayBuffer }
  | { id: number; ok: false; msg: string };

export const esTrozo = (mensaje: object): mensaje is Trozo => 'clases' in mensaje;

/** Some milliseconds of work for whoever unpacks them. */
const CELDAS = 20_000;

/** The workbook without its rows; these go in parts. */
export const armazon = <L extends Libro>(libro: L): L => ({
  ...libro,
  hojas: libro.hojas.map((hoja) => ({ ...hoja, celdas: [] })),
});

const [NADA, NUMERO, TEXTO, OTRA] = [0, 1, 2, 3];

const claseDe = (celda: CeldaCal | null | undefined): number => {
  if (!celda) return NADA;
  if (celda.length > 2) return OTRA;
  return celda[0] === 'n' ? NUMERO : celda[0] === 's' ? TEXTO : OTRA;
};

function empaqueta(id: number, hoja: number, filas: readonly FilaCal[]): Trozo {
  const clases: number[] = [];
  const numeros: number[] = [];
  const textos: string[] = [];
  const fines: number[] = [];
  const otras: CeldaCal[] = [];
  let fin = 0;
  for (const fila of filas) {
    for (const celda of fila) {
      const clase = claseDe(celda);
      clases.push(clase);
      if (clase === NUMERO) numeros.push(celda![1] as number);
      else if (clase === OTRA) otras.push(celda!);
      else if (clase === TEXTO) {
        textos.push(celda![1] as string);
        fines.push((fin += (celda![1] as string).length));
      }
    }
  }
  return {
    id,
    hoja,
    largos: Uint16Array.from(filas, (fila) => fila.length),
    clases: Uint8Array.from(clases),
    numeros: Float64Array.from(numeros),
    texto: textos.join(''),
    fines: Uint32Array.from(fines),
    otras,
  };
}

function desempaqueta({ largos, clases, numeros, texto, fines, otras }: Trozo): FilaCal[] {
  let [i, n, s, o, desde] = [0, 0, 0, 0, 0];
  const siguiente = (): CeldaCal | null => {
    switch (clases[i++]) {
      case NUMERO:
        return ['n', numeros[n++]!];
      case TEXTO:
        return ['s', texto.slice(desde, (desde = fines[s++]!))];
      case OTRA:
        return otras[o++]!;
      default:
        return null;
    }
  };
  return Array.from(largos, (largo) => {
    const fila: (CeldaCal | null)[] = [];
    for (let c = 0; c < largo; c++) fila.push(siguiente());
    return fila;
  });
}

export function* trocea(id: number, { hojas }: Libro): Generator<Trozo> {
  for (const [hoja, { celdas }] of hojas.entries()) {
    for (let r = 0; r < celdas.length; ) {
      const desde = r;
      for (let n = 0; r < celdas.length && n < CELDAS; r++) n += celdas[r]!.length + 1;
      yield empaqueta(id, hoja, celdas.slice(desde, r));
    }
  }
}

/** Rows that have arrived, ready to be put into their workbook. */
export interface Llegadas {
  hoja: number;
  filas: FilaCal[];
}

export const recibe = (trozo: Trozo): Llegadas => ({ hoja: trozo.hoja, filas: desempaqueta(trozo) });

/** Puts the rows that came before into their workbook. */
export function arma<L extends Libro>(libro: L, llegadas: readonly Llegadas[]): L {
  const filas = libro.hojas.map((): FilaCal[] => []);
  for (const { hoja, filas: suyas } of llegadas) for (const fila of suyas) filas[hoja]!.push(fila);
  return { ...libro, hojas: libro.hojas.map((hoja, i) => ({ ...hoja, celdas: filas[i]! })) };
}
