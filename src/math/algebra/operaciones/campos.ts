import type { CampoOperacion, Operacion, TipoCampo } from '../../../core/ajenos';

/** An operation as its family writes it: its search words and its area are given to it by the catalogue. */
export type Ficha = Required<Omit<Operacion, 'alias'>> & {
  /** It answers on the page, without the algebra engine. */
  alInstante?: true;
};

type Campo = (nombre: string, etiqueta: string, ayuda?: string, valor?: string) => CampoOperacion;

const de =
  (tipo: TipoCampo, porOmision = '', sinAyuda = ''): Campo =>
  (nombre, etiqueta, ayuda = sinAyuda, valor = porOmision) => ({ nombre, etiqueta, ayuda, tipo, valor });

/** A formula on one line. */
export const formula = de('expresion');
export const texto = de('texto');
/** Several lines. */
export const renglones = de('multilinea');
export const numero = de('numero');
/** A letter, or several separated by blanks. */
export const letra = de('variable', 'x');
export const matriz = de('matriz', '', 'Filas separadas por «;» y columnas por comas.');

/** Components: behind semicolons their commas are decimal. */
export const vector = de('vector');

/** A choice among the values of a record, which opens with its first one. */
export const eleccion = (
  nombre: string,
  etiqueta: string,
  opciones: Readonly<Record<string, string>>,
  ayuda = '',
): CampoOperacion => ({ nombre, etiqueta, ayuda, tipo: 'select', valor: Object.keys(opciones)[0]!, opciones });
