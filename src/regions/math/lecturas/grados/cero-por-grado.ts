import { isNumber } from '../../../../core/evaluador/valores';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { conEstandar } from '../letras/estado-estandar';

/** «60^0»; but 10^0, 100^0 and 5^0 are powers. */
const DE_ANGULO = /(?<![\d}.,])(?!10+\^)\d{2,3}(?:\{,\}\d+)?\^0(?![\d{])/;
const ELEVADO = /(?<=\d)\^0(?![\d{])\s*/g;

/**
 * «60^0 + 30^0», «A := 30^0»: who finds no ° writes a zero. In «sen 30^0» it was read so already; among other powers, and
 * alone as in «25^0 =», it is what everybody learns of powers.
 */
export function ceroPorGrado({ latex, lastResult }: EstadoFormula): Duda | null {
  const [suyo] = lastResult?.error ? [] : (DE_ANGULO.exec(conEstandar(latex)) ?? []);
  const otro = latex.replace(ELEVADO, '\\degree ');
  const valor = lastResult?.value;
  if (!suyo || otro.includes('^') || /^[\d{},]+\^0\s*=?\s*$/.test(latex)) return null;
  if (valor !== undefined && !isNumber(valor)) return null;
  const otra = { boton: 'Son grados', latex: otro, ayuda: 'Cambia el exponente 0 por el signo de los grados' };
  return {
    aviso: `«${suyo.replace('{,}', ',').replace('^0', '⁰')}» se leyó como una potencia, que vale 1.`,
    aLaVista: true,
    otra,
  };
}
