import type { DudaDeCampo } from '../../../core/ajenos';
import { cifra } from '../../../core/evaluador/frase';
import { isQuantity } from '../../../core/evaluador/valores';
import { dimIsZero } from '../../../core/unidades/dimension';
import { cuentaAngulos } from './angulo';
import { hojaDe } from './lee';
import { nombresDeFormula } from './nombres';
import { type Lugar, numeroO, valor } from './numero';

const NOMBRE = /\p{L}[\p{L}\d_]*/gu;

const conUnidad = (texto: string, unidad: string): string =>
  (/^[\p{L}\d_]+$/u.test(texto) ? texto : `(${texto})`) + unidad;

/**
 * A letter of the sheet without unit in a field of degrees. 0,5236 is the thirty degrees that everybody sees, and 360/n says
 * itself that it counts in degrees.
 */
export function dudaDeAngulo(escrito: string, lugar: Lugar): DudaDeCampo | null {
  const { ambito = null, hoja = hojaDe(ambito), unidad } = lugar;
  const texto = escrito.trim();
  const deHoja = (texto.match(NOMBRE) ?? []).some((n) => hoja.esVariable?.(nombresDeFormula(n)));
  if (!deHoja || !cuentaAngulos(unidad)) return null;
  try {
    const v = valor(texto, { ...lugar, unidad: undefined });
    if (!isQuantity(v) || !dimIsZero(v.dim) || v.si === 0) return null;
    const n = numeroO(texto, lugar);
    const dice = `«${texto}» vale ${cifra(v.si)} sin unidad, y aquí se leyó`;
    if (Math.abs(n - v.si) > 1e-9) {
      if (Math.abs(n - Number(n.toFixed(3))) < 1e-9) return null;
      const grados = numeroO(texto, { ...lugar, unidad: '°' });
      return {
        texto: escrito,
        aviso: `${dice} en radianes: son ${cifra(grados)}°.`,
        boton: 'Son grados',
        otra: conUnidad(texto, '°'),
      };
    }
    if ((texto.match(/\d+/g) ?? []).some((cifras) => Number(cifras) > 2 * Math.PI)) return null;
    return { texto: escrito, aviso: `${dice} en grados.`, boton: 'Son radianes', otra: conUnidad(texto, ' rad') };
  } catch {
    // whoever reads the field tells what is wrong with it
    return null;
  }
}
