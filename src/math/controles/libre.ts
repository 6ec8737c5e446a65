import { CONST_FIS } from '../../core/evaluador/constantes';
import { isUnit } from '../../core/unidades/registro';

const LETRAS = [...'xyzkpqnwrb'];
const CONSTANTES: ReadonlySet<string> = new Set(CONST_FIS.map(([nombre]) => nombre));

/** A name that nobody uses, and that formulas do not read as a unit or a constant. */
export function nombreLibre(usados: ReadonlySet<string>): string {
  const letra = LETRAS.find((n) => !usados.has(n) && !isUnit(n) && !CONSTANTES.has(n));
  if (letra) return letra;
  let k = 1;
  while (usados.has(`v${k}`)) k++;
  return `v${k}`;
}
