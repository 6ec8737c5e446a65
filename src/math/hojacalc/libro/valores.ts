import { punto } from '../../../core/comun/texto';
import { AMBIGUO } from './csv';
import { colLetras, ref } from './notacion';
import { rangoTxt } from './rangos';
import type { CeldaCal, HojaCal, Libro, Rango, Rectangulo } from './tipos';

const MAX_VALORES = 200_000;

export interface Valores {
  forma: 'escalar' | 'columna' | 'fila' | 'matriz';
  nfil: number;
  ncol: number;
  /** Row by row. */
  valores: number[];
  /** The headings that were skipped, one for each column. */
  encabezado: string[] | null;
  /** What was really read. */
  rango: string;
}

function hojaDe({ hojas }: Libro, { hoja }: Rango, activa: number): HojaCal {
  const encontrada = hoja === null ? hojas[activa] : hojas.find((h) => h.nombre === hoja);
  if (encontrada) return encontrada;
  throw new Error(hoja === null ? 'El libro no tiene hojas.' : `El libro no tiene ninguna hoja llamada «${hoja}».`);
}

const llenaEn = (fila: HojaCal['celdas'][number] | undefined, { c0, c1 }: Rectangulo): boolean => {
  for (let c = c0; c <= c1; c++) if (fila?.[c]) return true;
  return false;
};

/** Whole columns end with their data and begin below their heading. */
function recorta(hoja: HojaCal, rango: Rango): { caja: Rectangulo; encabezado: string[] | null } {
  const caja = { c0: rango.c0, c1: rango.c1, r0: 0, r1: hoja.nfil - 1 };
  while (caja.r1 >= 0 && !llenaEn(hoja.celdas[caja.r1], caja)) caja.r1--;
  if (caja.r1 < 0) {
    const [a, b] = [colLetras(caja.c0), colLetras(caja.c1)];
    throw new Error(`La columna ${a === b ? a : `${a}:${b}`} de «${hoja.nombre}» está vacía.`);
  }
  while (!llenaEn(hoja.celdas[caja.r0], caja)) caja.r0++;
  const primera = Array.from({ length: caja.c1 - caja.c0 + 1 }, (_, j) => hoja.celdas[caja.r0]?.[caja.c0 + j]);
  if (caja.r0 === caja.r1 || !primera.every((celda) => celda?.[0] === 's')) return { caja, encabezado: null };
  return { caja: { ...caja, r0: caja.r0 + 1 }, encabezado: primera.map((celda) => String(celda![1])) };
}

const NUMERO = /^[+-]?\d+(?:[.,]\d+)?(?:e[+-]?\d+)?$/i;

function deTexto(texto: string, sitio: string): number {
  const limpio = texto.trim();
  const n = NUMERO.test(limpio) ? Number(punto(limpio)) : Number.NaN;
  if (!Number.isFinite(n)) throw new Error(`${sitio} dice «${texto.slice(0, 30)}»: no es un número.`);
  if (AMBIGUO.test(limpio)) {
    throw new Error(
      `${sitio} dice «${limpio}» como texto, y se puede leer de dos maneras: escribe el número de nuevo.`,
    );
  }
  return n;
}

function numero(celda: CeldaCal | null | undefined, sitio: string): number {
  if (!celda) {
    throw new Error(`${sitio} está vacía: en un rango enlazado no puede haber huecos (una celda vacía no es un cero).`);
  }
  const [t, v, , formula] = celda;
  switch (t) {
    case 'n':
      return v as number;
    case 's':
      return deTexto(String(v), sitio);
    case 'b':
      throw new Error(`${sitio} es VERDADERO/FALSO, no un número.`);
    case 'e':
      throw new Error(`${sitio} tiene un error de Excel (${v}).`);
    case 'd':
      throw new Error(`${sitio} es una fecha, no un número.`);
    case 'f':
      throw new Error(
        `${sitio} tiene la fórmula =${formula} pero el archivo no trae su resultado (guárdalo en Excel y vuelve a abrirlo).`,
      );
  }
}

/** The numbers of a range, in its shape. A cell without one is an error that names it. */
export function valores(libro: Libro, rango: Rango, { activa = 0 } = {}): Valores {
  const hoja = hojaDe(libro, rango, activa);
  const { caja, encabezado } = rango.columnaEntera ? recorta(hoja, rango) : { caja: rango, encabezado: null };
  const [nfil, ncol] = [caja.r1 - caja.r0 + 1, caja.c1 - caja.c0 + 1];
  if (nfil * ncol > MAX_VALORES) {
    throw new Error(`El rango tiene ${nfil * ncol} celdas: demasiadas para llevarlas a la hoja (máximo 200 000).`);
  }
  const lista: number[] = [];
  for (let r = caja.r0; r <= caja.r1; r++) {
    const fila = hoja.celdas[r];
    for (let c = caja.c0; c <= caja.c1; c++) {
      const celda = fila?.[c];
      if (celda?.[0] === 'n') lista.push(celda[1] as number);
      else lista.push(numero(celda, (rango.hoja === null ? '' : `${hoja.nombre}!`) + ref(c, r)));
    }
  }
  const forma = ncol === 1 ? (nfil === 1 ? 'escalar' : 'columna') : nfil === 1 ? 'fila' : 'matriz';
  const { c0, c1, r0, r1 } = caja;
  return { forma, nfil, ncol, valores: lista, encabezado, rango: rangoTxt({ hoja: rango.hoja, c0, c1, r0, r1 }) };
}
