/*
 * Joins the function tables of the neighbouring modules into one lookup by internal name. FUN
 * holds the functions that receive values, PEREZOSAS those that receive expressions and evaluate
 * them as needed, and SABE the names of both.
 */
import type { Funcion } from './base';
import { busqueda } from './busqueda';
import { condicionales } from './condicionales';
import { contrastes } from './contrastes';
import { convierte } from './convierte';
import { distribuciones } from './distribuciones';
import { estadistica, subtotal } from './estadistica';
import { fechas } from './fechas';
import { financiera } from './financiera';
import { logica, perezosas } from './logica';
import { matematicas } from './matematicas';
import { numeracion } from './numeracion';
import { crecimiento, estimacionLineal, tendencia } from './recta';
import { texto } from './texto';

export { DAN_FECHA, DAN_HORA } from './fechas';

/**
 * Kept apart from FUN because subtotal takes this table to build SUBTOTAL, which is therefore not
 * in what it receives. If two modules share a name, the one spread later wins.
 */
const comunes: Record<string, Funcion> = {
  ...matematicas,
  ...numeracion,
  ...logica,
  ...texto,
  ...fechas,
  ...busqueda,
  ...condicionales,
  ...estadistica,
  ...distribuciones,
  ...contrastes,
  ...financiera,
  LINEST: estimacionLineal,
  TREND: tendencia,
  GROWTH: crecimiento,
  CONVERT: convierte,
};

/** What is calculated, by internal name. */
export const FUN: Readonly<Record<string, Funcion>> = { ...comunes, SUBTOTAL: subtotal(comunes) };

/** The functions that do not need the value of every argument. */
export const PEREZOSAS = perezosas;

/**
 * Derived from both tables, so a function added to either is known here without a second list.
 */
export const SABE: ReadonlySet<string> = new Set([...Object.keys(FUN), ...Object.keys(PEREZOSAS)]);

/** These are asked about errors, and so receive them. */
export const RECIBEN_ERRORES: ReadonlySet<string> = new Set([
  'COUNT',
  'COUNTA',
  'ISNUMBER',
  'ISBLANK',
  'ISTEXT',
  'ISNONTEXT',
  'ISLOGICAL',
]);
