import '../../../core/evaluador';
import { numEs } from '../../../core/comun/texto';
import { motivoDe } from '../../../kits/comun';
import { avisoDeBase } from './base';
import { avisoDeMiles } from './decimal-o-miles';
import { type Lugar, numeroO } from './numero';

export interface Exigencias extends Lugar {
  min?: number;
  max?: number;
  entero?: boolean;
  /** The field's label, which errors then begin with. */
  rot?: string;
}

/** `aviso` says how a number was taken that can be read in two ways, and how to write the other. */
export type NumeroLeido = { ok: true; n: number; aviso?: string } | { ok: false; error: string };

/** What a calculation leaves of a whole number: 0.1·30 is 3. */
const CASI = 1e-9;

/** What is wrong with a number, told of its field: «tiene que ser un número entero». */
function reparo(n: number, { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY, entero }: Exigencias) {
  if (entero && !Number.isInteger(n)) return 'tiene que ser un número entero';
  if (n >= min && n <= max) return null;
  if (max === Number.POSITIVE_INFINITY) return `tiene que ser ${numEs(min)} o más`;
  if (min === Number.NEGATIVE_INFINITY) return `tiene que ser ${numEs(max)} o menos`;
  return `tiene que estar entre ${numEs(min)} y ${numEs(max)}`;
}

const sinResto = (n: number): number => {
  const cerca = Math.round(n);
  return Math.abs(n - cerca) > CASI * Math.max(1, Math.abs(n)) ? n : cerca + 0;
};

/**
 * The one reader of numbers that people type, wherever it is: 2,5 and 2.5, 1/3, 2π, 3·10⁻⁴, 1.234,5, a quantity in the
 * field's unit, a value of the sheet. Never throws.
 */
export function leeNumero(texto: string, exige: Exigencias = {}): NumeroLeido {
  const { rot, entero } = exige;
  const escrito = texto.trim();
  const falla = (error: string): NumeroLeido => ({ ok: false, error });
  if (!escrito) return falla(rot ? `Falta «${rot}».` : 'Falta un número.');
  try {
    const leido = numeroO(escrito, exige);
    if (!Number.isFinite(leido)) return falla(`«${rot ?? escrito}» no da un número real.`);
    const n = entero ? sinResto(leido) : leido;
    const mal = reparo(n, exige);
    if (mal) return falla(rot ? `«${rot}» ${mal}.` : `«${escrito}» no vale: ${mal}.`);
    const aviso = avisoDeMiles(escrito) ?? avisoDeBase(escrito);
    return { ok: true, n, ...(aviso && { aviso }) };
  } catch (error) {
    return falla(rot ? `«${rot}»: ${motivoDe(error)}` : motivoDe(error));
  }
}
