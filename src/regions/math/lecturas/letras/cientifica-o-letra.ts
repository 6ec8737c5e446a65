import { coma } from '../../../../core/comun/texto';
import { esAviso } from '../../../../core/evaluador/contexto';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** A number whose letter may be one of the sheet's: 3E+1. What follows tells a measure: 1,6E-19 C. */
const CON_LETRA =
  /(?<![\d._]|\{,\}|(?<!\\[a-zA-Z]*)[a-zA-Z])(\d+(?:\{,\}\d*|\.\d*)?)([eE])([+-])(\d+)(\s*\\(?:,|mathrm|frac)|[a-zA-Z])?/g;

/** Nobody multiplies a letter by 1,6 to take 19 away. */
const esDeCuenta = (numero: string, exponente: string): boolean => /^\d+$/.test(numero) || exponente.length < 2;

/** «3E+1» below E := 6 is 30, and 3·E + 1 would be 19. */
export function cientificaOLetra(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult } = e;
  if (!lastResult?.avisos?.some((a) => esAviso(a, 'cientifica'))) return null;
  const dudosos = [...latex.matchAll(CON_LETRA)].filter(
    ([, numero, letra, , exponente, unidad]) =>
      !unidad && esDeCuenta(numero!, exponente!) && valorAqui(letra!, e) !== undefined,
  );
  const [primero] = dudosos;
  if (!primero) return null;
  const [todo, numero, letra, signo, resta] = primero;
  const escrito = coma(todo.replace('{,}', '.'));
  const veces = coma(numero!.replace('{,}', '.'));
  const menos = signo === '-' ? '−' : '';
  return [
    {
      aviso: `«${escrito}» se leyó en notación científica, ${veces}·10^(${menos}${resta}), y no con tu variable «${letra}».`,
      aLaVista: true,
      calla: ['cientifica'],
      otra: {
        boton: `Es ${veces}·${letra} ${menos || '+'} ${resta}`,
        latex: dudosos.reduce((t, [d, n, l, s, k]) => t.replace(d, `${n}\\cdot ${l}${s}${k}`), latex),
        ayuda: `Lee «${letra}» como tu variable`,
      },
    },
  ];
}
