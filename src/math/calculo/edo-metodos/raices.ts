import type { Complejo } from '../../../core/numerico/complejo';
import { raicesEnteras } from '../../../core/numerico/enteros';

/** Coefficients from the highest degree down, as the equations are written. */
export function limpiaCoefs(c: readonly unknown[], quien: string): number[] {
  if (!Array.isArray(c) || !c.length) {
    throw new Error(`${quien}: faltan los coeficientes del polinomio (de mayor a menor grado).`);
  }
  const numeros = c.map(Number);
  const mal = numeros.findIndex((x) => !Number.isFinite(x));
  if (mal >= 0) throw new Error(`${quien}: el coeficiente ${mal + 1} no es un número finito.`);
  return numeros;
}

/** The coefficients as written in decimals, times the power of ten that makes all of them whole. */
function enteros(c: readonly number[]): bigint[] {
  const partes = c.map((x) => {
    const [mantisa, exp] = x.toExponential().split('e') as [string, string];
    const cifras = mantisa.replace('.', '');
    return { cifras: BigInt(cifras), exp: Number(exp) - (mantisa.split('.')[1]?.length ?? 0) };
  });
  const menor = Math.min(...partes.filter((p) => p.cifras !== 0n).map((p) => p.exp));
  return partes.map((p) => (p.cifras === 0n ? 0n : p.cifras * 10n ** BigInt(p.exp - menor)));
}

/** All complex roots, each as often as its multiplicity, by real part and then by imaginary part. */
export function raicesPolinomio(coefs: readonly unknown[]): Complejo[] {
  const limpios = limpiaCoefs(coefs, 'raicesPolinomio');
  const primero = limpios.findIndex((x) => x !== 0);
  if (primero < 0) {
    throw new Error(
      'El polinomio es idénticamente nulo: no tiene raíces definidas. Escribe al menos un coeficiente distinto de cero.',
    );
  }
  return raicesEnteras(enteros(limpios.slice(primero)).reverse())
    .flatMap(({ re, im, mult }) => Array.from({ length: mult }, () => ({ re: re + 0, im: im + 0 })))
    .sort((a, b) => a.re - b.re || a.im - b.im);
}
