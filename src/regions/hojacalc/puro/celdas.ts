import { corta } from '../../../core/hoja/copia';
import { canonica } from '../../../math/hojacalc/formulas/escribe';
import {
  AMBIGUO,
  type Convenio,
  convenioCsv,
  esCodigo,
  numeroCsv,
  registrosCsv,
} from '../../../math/hojacalc/libro/csv';
import { celdaEscrita } from '../../../math/hojacalc/libro/fechas';
import { medidas, sinCola } from '../../../math/hojacalc/libro/filas';
import { LIM } from '../../../math/hojacalc/libro/limites';
import { celdaPorcentaje } from '../../../math/hojacalc/libro/porcentaje';
import type { CeldaCal, FilaCal, HojaCal, Libro } from '../../../math/hojacalc/libro/tipos';
import { hereda } from '../../../math/hojacalc/libro/valida';

export const hojaVacia = (nombre: string): HojaCal => ({ nombre, nfil: 0, ncol: 0, celdas: [] });

/** A new workbook with one empty sheet. */
export const libroVacio = (): Libro => ({ hojas: [hojaVacia('Hoja1')] });

export const conHoja = ({ hojas }: Libro, i: number, hoja: HojaCal): Libro => ({ hojas: hojas.with(i, hoja) });

/** One number as people write it, with either mark: the last of both is the decimal one, and so is one alone. */
export function numeroSuelto(texto: string): number | null {
  const [comas, puntos] = [texto.split(',').length - 1, texto.split('.').length - 1];
  const ultima = texto.lastIndexOf(',') > texto.lastIndexOf('.') ? ',' : '.';
  const decimal = comas > 0 && puntos > 0 ? ultima : comas === 1 || puntos > 1 ? ',' : '.';
  return numeroCsv(texto, decimal);
}

const LOGICOS: Readonly<Record<string, boolean>> = { VERDADERO: true, TRUE: true, FALSO: false, FALSE: false };

export const esFormula = (texto: string): boolean => /^\s*=/.test(texto) && texto.trim().length > 1;

/** The internal form; what cannot be read stays as it was written, so that nothing typed is lost. */
function formulaDe(texto: string): string {
  try {
    return canonica(texto);
  } catch {
    return texto.replace(/^\s*=/, '');
  }
}

/** What a typed text becomes; null when there is nothing in it. `convenio`: how the pasted block writes its decimals. */
export function celdaDe(
  texto: string,
  convenio?: Pick<Convenio, 'decimal' | 'seguro' | 'mesPrimero'>,
): CeldaCal | null {
  const limpio = texto.trim();
  if (!limpio) return null;
  if (esFormula(texto)) return ['f', null, null, corta(formulaDe(texto), LIM.formula)];
  const lee = (cifras: string): number | null =>
    convenio ? numeroCsv(cifras, convenio.decimal, !convenio.seguro) : numeroSuelto(cifras);
  const n = convenio && esCodigo(texto) ? null : lee(texto);
  if (n !== null) return ['n', n];
  const mayusculas = limpio.toUpperCase();
  if (Object.hasOwn(LOGICOS, mayusculas)) return ['b', LOGICOS[mayusculas]!];
  return celdaPorcentaje(limpio, lee) ?? celdaEscrita(limpio, convenio) ?? ['s', corta(texto, LIM.texto)];
}

export type BloqueCeldas = readonly (readonly (CeldaCal | null)[])[];

/** The sheet with a block written into it; a null cell erases. Rows that the block does not touch are shared. */
export function conCeldas(hoja: HojaCal, r0: number, c0: number, bloque: BloqueCeldas): HojaCal {
  const celdas: FilaCal[] = [...hoja.celdas];
  for (const [i, nuevas] of bloque.slice(0, Math.max(0, LIM.filas - r0)).entries()) {
    while (celdas.length <= r0 + i) celdas.push([]);
    const fila = [...celdas[r0 + i]!];
    for (const [j, celda] of nuevas.slice(0, Math.max(0, LIM.cols - c0)).entries()) {
      while (fila.length <= c0 + j) fila.push(null);
      fila[c0 + j] = celda;
    }
    celdas[r0 + i] = sinCola(fila);
  }
  return hereda(hoja, { ...hoja, ...medidas(celdas) });
}

/** Says how much of a block written at a cell finds a place; empty when all of it does. Empty cells need none. */
export function recorte(bloque: readonly (readonly unknown[])[], r0 = 0, c0 = 0): string {
  const lleno = (celda: unknown): boolean => celda !== null && celda !== '';
  const filas = bloque.findLastIndex((fila) => fila.some(lleno)) + 1;
  const ancho = bloque.reduce((n, fila) => Math.max(n, fila.findLastIndex(lleno) + 1), 0);
  const [caben, anchas] = [LIM.filas - r0, LIM.cols - c0];
  const partes = [
    filas > caben && `${caben} de sus ${filas} filas`,
    ancho > anchas && `${anchas} de sus ${ancho} columnas`,
  ].filter(Boolean);
  return partes.length > 0 ? `Lo pegado no cabe entero: entran ${partes.join(' y ')}.` : '';
}

/** `ambiguos` counts what stayed text because it reads two ways; `corte` says what was left out. */
export type Pegadas = (CeldaCal | null)[][] & { ambiguos: number; corte: string };

/** Tabular text from another program as rows of cells, as many as fit below this one and beside it. */
export function leePegado(texto: string, r0 = 0, c0 = 0): Pegadas {
  const lineas = texto.replace(/\r\n?/g, '\n').replace(/\n$/, '');
  const sep = lineas.includes('\t') || !lineas.includes(';') ? '\t' : ';';
  const todos = sep === '\t' ? registrosCsv(`${lineas}\n`, sep) : lineas.split('\n').map((linea) => linea.split(sep));
  const registros = todos.slice(0, LIM.filas - r0);
  const convenio = convenioCsv(registros, sep);
  let ambiguos = 0;
  const filas = registros.map((registro) =>
    registro.slice(0, LIM.cols - c0).map((campo) => {
      const celda = celdaDe(campo, convenio);
      if (celda?.[0] === 's' && !convenio.seguro && AMBIGUO.test(campo)) ambiguos++;
      return celda;
    }),
  );
  return Object.assign(filas, { ambiguos, corte: recorte(todos, r0, c0) });
}
