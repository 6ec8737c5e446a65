import { abrevia } from '../../../../core/comun/texto';
import { valueText } from '../../../../core/evaluador/muestra';
import { isTexto, type Valor } from '../../../../core/evaluador/valores';
import type { Formato } from '../../../../core/unidades/tipos';

const CORTO = 40;

/** A value as the trace, the tables and the output show it. */
export const escrito = (v: Valor, ctx: Formato = {}): string =>
  isTexto(v) ? v.texto : valueText(v, { ...ctx, sinPolar: true });

/** A value or a text inside a message. */
export const corto = (v: Valor | string): string => abrevia(typeof v === 'string' ? v : escrito(v), CORTO);

/** A value in the middle of a sentence: a text says that it is one. */
export const dicho = (v: Valor): string => (isTexto(v) ? `el texto «${corto(v)}»` : corto(v));
