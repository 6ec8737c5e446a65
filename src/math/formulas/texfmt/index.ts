import { registra } from '../../../torv';
import { ladosDe, lee } from '../lectura-llana/lee';
import { escribe } from './escribe';
import { MENOS, num, txt } from './numero';
import { respaldo } from './respaldo';
import { base, bin, grados, par, poli, terminos } from './suma';

export type { Escribible } from './numero';
export type { OpcionesPoli, Termino } from './suma';

/** A letter before parentheses multiplies them, or reads the same: k(x + 1), f(x). */
const LLAMADAS = { isFunction: (n: string): boolean => n.length > 1 };

/**
 * What a user typed as plain text, as LaTeX: the tree that is calculated, so that «1/2x» shows what it was taken for. Never
 * fails: half a formula is shown as far as it goes.
 */
function texto(expr: unknown): string {
  const escrito = String(expr ?? '').trim();
  if (!escrito) return '';
  try {
    const s = lee(escrito, LLAMADAS);
    const lados = ladosDe(s) ?? ('expr' in s && s.expr ? [s.expr] : []);
    return lados.map(escribe).join(' = ') || respaldo(escrito);
  } catch {
    return respaldo(escrito);
  }
}

/** Numbers, sums and typed formulas as the laboratories write them: decimal comma, typographic minus, resolved signs. */
export const TexFmt = { MENOS, num, txt, par, base, grados, bin, terminos, poli, texto };

declare module '../../../torv' {
  interface Modulos {
    TexFmt: typeof TexFmt;
  }
}
registra('TexFmt', TexFmt);
