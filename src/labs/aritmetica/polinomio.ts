/*
 * Writes a list of coefficients as a readable polynomial, leaving out terms that are practically
 * zero.
 */
import { volado } from '../../core/comun/texto';
import { LabRegion } from '../../regions/lab';

const { cif } = LabRegion;

const CASI_CERO = 1e-12;

/** A polynomial in plain text, for legends: coefficients from the highest degree down. */
export function poliTxt(coefs: readonly number[], v: string): string {
  const mayor = Math.max(...coefs.map(Math.abs));
  let txt = '';
  for (const [i, c] of coefs.entries()) {
    const [a, grado] = [Math.abs(c), coefs.length - 1 - i];
    // The limit shrinks with small polynomials, so [1e-13, 2e-13] keeps both terms. If all are
    // zero, each is skipped and '0' is returned.
    if (a <= CASI_CERO * Math.min(1, mayor)) continue;
    const letra = grado > 1 ? v + volado(grado) : grado ? v : '';
    const cuerpo = letra && Math.abs(a - 1) < CASI_CERO ? letra : cif(a) + letra;
    txt += txt ? ` ${c < 0 ? '−' : '+'} ${cuerpo}` : (c < 0 ? '−' : '') + cuerpo;
  }
  return txt || '0';
}
