import { cif } from './numeros';

/** «2A − 3B»: coefficients against names. Those that are 0 are left out, unless all are wanted. */
export function terminos(coef: readonly number[], nombres: readonly string[], todos = false): string {
  const partes = coef.flatMap((k, i) => {
    const talla = Math.abs(k);
    if (talla === 0 && !todos) return [];
    return `${k < 0 ? ' − ' : ' + '}${Math.abs(talla - 1) < 1e-12 ? '' : cif(talla)}${nombres[i]}`;
  });
  return partes.join('').replace(/^ \+ /, '').replace(/^ − /, '−') || '0';
}
