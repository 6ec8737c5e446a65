import { coma } from '../comun';
import { decimalesDe } from '../proyeccion3d/marcas';

const MINIMO_LOG: [desde: number, letra: string][] = [
  [1e9, 'G'],
  [1e6, 'M'],
  [1e3, 'k'],
];

// Not the zeros of an exponent.
const sinCeros = (t: string): string => t.replace(/\.(\d*?)0*$/, (_, queda) => (queda ? `.${queda}` : ''));

/** Decimals for multiples of a step. A step that is no round number does not ask for all of its own. */
const decimales = (paso: number): number =>
  Math.min(decimalesDe(paso), Math.max(6, Math.ceil(-Math.log10(Math.abs(paso)))));

/** A value on an axis whose numbers stand `paso` apart: no two neighbours read the same. */
export function numeroEje(v: number, paso: number): string {
  if (!Number.isFinite(v)) return '';
  const tamano = Math.abs(v);
  // by the step: atoms have their places in metres
  if (tamano < 1e-6 * Math.abs(paso)) return '0';
  if (tamano >= 1e5 || tamano < 1e-4) {
    const potencia = Number(`1e${Math.floor(Math.log10(tamano))}`);
    return coma(v.toExponential(Math.min(20, Math.max(2, decimales(paso / potencia)))));
  }
  return coma(sinCeros(v.toFixed(Math.min(20, decimales(paso)))));
}

const ALTOS: Record<string, string> = Object.fromEntries([...'-0123456789'].map((c, i) => [c, '⁻⁰¹²³⁴⁵⁶⁷⁸⁹'[i]!]));

/** 3·10⁻⁷; a power alone is written without the 1. */
function conPotencia(a: number, cifras: number): string {
  const [mantisa = '', exponente = ''] = a.toExponential(cifras - 1).split('e');
  const potencia = `10${[...exponente.replace('+', '')].map((c) => ALTOS[c]).join('')}`;
  const delante = coma(sinCeros(mantisa));
  return delante === '1' ? potencia : `${delante}·${potencia}`;
}

/** The magnitude whose decimal logarithm is `v`. */
export function numeroLog(v: number, cifras = 3): string {
  const a = 10 ** v;
  if (!Number.isFinite(a) || a === 0) return '';
  if (a < 0.9999e-4 || a >= 0.9999e12) return conPotencia(a, cifras);
  const grande = MINIMO_LOG.find(([desde]) => a >= 0.9999 * desde);
  const texto = coma(sinCeros((a / (grande?.[0] ?? 1)).toPrecision(cifras)));
  return grande ? `${texto} ${grande[1]}` : texto;
}

/** The step that a read-out needs so that neighbouring pixels differ. */
export const pasoDeLectura = (tramo: number): number => Number(`1e${Math.floor(Math.log10(tramo / 400))}`);
