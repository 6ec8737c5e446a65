import { coma } from '../../../core/comun/texto';
import { calendarioDe } from '../libro/fechas';
import { textoCelda } from '../libro/texto';
import type { CeldaCal } from '../libro/tipos';
import type { Datos, Serie } from './tipos';

type Celda = CeldaCal | null | undefined;

const numero = (celda: Celda): number | null =>
  celda?.[0] === 'n' && Number.isFinite(celda[1]) ? (celda[1] as number) : null;
const esTexto = (celda: Celda): boolean => celda?.[0] === 's';
/** Days stand under a chart as they are written. */
const esRotulo = (celda: Celda): boolean => esTexto(celda) || calendarioDe(celda) !== null;

function esCabecera([primera = [], ...resto]: readonly (readonly Celda[])[]): boolean {
  const conTexto = primera.some(esTexto) && primera.every((celda) => !celda || esTexto(celda));
  return conTexto && resto.some((fila) => fila.some((celda) => numero(celda) !== null));
}

const categoria = (celda: Celda): string => {
  if (!celda) return '';
  if (calendarioDe(celda)) return textoCelda(celda);
  return celda[0] === 'n' ? coma(String(celda[1])) : String(celda[1] ?? '');
};

/**
 * What a block of cells draws: its first column is X, the others are series. `titulos`: the first row holds their names.
 * `sinX`: every column of numbers is a series.
 */
export function datosDe(
  bloque: readonly (readonly Celda[])[],
  nombresCol: readonly (string | undefined)[] = [],
  { titulos = false, sinX = false } = {},
): Datos {
  const filas = bloque.filter((fila) => fila.some(Boolean));
  const ancho = filas.reduce((n, fila) => Math.max(n, fila.length), 0);
  if (ancho === 0) return { x: [], xTexto: false, xNombre: '', series: [], huecos: 0 };
  const cabecera = titulos || esCabecera(filas) ? filas[0]! : [];
  const datos = cabecera.length > 0 ? filas.slice(1) : filas;
  const nombre = (k: number): string =>
    (esTexto(cabecera[k]) && String(cabecera[k]![1])) || nombresCol[k] || `Serie ${k + 1}`;
  const conTexto = datos.some((fila) => esRotulo(fila[0]));
  const conX = ancho > 1 && (conTexto || !sinX);
  let huecos = 0;
  const serie = (k: number): Serie => {
    const y = datos.map((fila) => numero(fila[k]));
    for (const v of y) if (v === null) huecos++;
    const calculada = datos.some((fila) => fila[k]?.[3] || (conX && !conTexto && fila[0]?.[3]));
    return { nombre: nombre(k), y, ...(calculada && { calculada }) };
  };
  const series = Array.from({ length: conX ? ancho - 1 : ancho }, (_, i) => serie(conX ? i + 1 : i));
  return {
    x: datos.map((fila, i) => (conX ? (conTexto ? categoria(fila[0]) : numero(fila[0])) : i + 1)),
    xTexto: conX && conTexto,
    xNombre: conX ? nombre(0) : 'n.º',
    series,
    huecos,
  };
}

/** So many steps has the playback. */
export const pasosDe = (datos: Datos): number => datos.x.length;
