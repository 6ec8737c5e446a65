import { aliasGriego } from '../../../core/lenguaje/griegas';
import { isUnit } from '../../../core/unidades/registro';
import { type Nombre, nombreDe, plano } from '../../vectores/hoja/nombre';
import { rotuloDeLibro } from '../tarjeta-pieza/rotulo';

export { con, escalar, type Nombre, plano, tex } from '../../vectores/hoja/nombre';

/** A source called i would define i for the whole sheet below it. */
const CONSTANTES: ReadonlySet<string> = new Set(['i', 'j', 'e', 'pi', 'iu']);

/** A label or a value as a name of the sheet; null when it is none, or a unit. */
export function leeNombre(texto: string): Nombre | null {
  const n = nombreDe(rotuloDeLibro(texto.replace(/\s/g, '')).texto);
  return n && !isUnit(plano(n)) && !CONSTANTES.has(plano(n)) ? n : null;
}

const LATINAS: Readonly<Record<string, string>> = {
  alpha: 'a',
  beta: 'b',
  gamma: 'g',
  delta: 'd',
  eps: 'e',
  varepsilon: 'e',
  theta: 'th',
  kappa: 'k',
  lambda: 'l',
  mu: 'm',
  rho: 'r',
  sigma: 's',
  tau: 't',
  phi: 'f',
  omega: 'w',
};

/** A text for a subscript: Latin letters and digits alone. */
export const latino = (t: string): string => t.replace(/[^A-Za-z\d]/gu, (c) => LATINAS[aliasGriego(c) ?? ''] ?? '');

/** A name in one piece, for the subscript of what belongs to it: R1 for Z_{R1}, E1 for E_1, b1 for β_1. */
export function subDe({ crudo, base, sub }: Nombre): string {
  if (crudo) return subDe(crudo);
  if (base !== 'Z') return (LATINAS[base] ?? base) + sub;
  return /^\d*$/.test(sub) ? `Z${sub}` : sub;
}
