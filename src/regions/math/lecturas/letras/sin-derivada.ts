import { isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { pela } from '../../../../math/algebra/sympy/texto/pegadas';
import { ecuacion, medidaAqui, nodosAntes, resultadoAqui, type Sitio, valorAqui } from '../../definiciones/sitio';

/** The letter of s′, but not of s″ nor s′(x). */
const letraDe = (n: Nodo): string | null =>
  n.type === 'prime' && n.orden === 1 && !n.args?.length && n.arg.type === 'id' ? n.arg.name : null;

/** Whether both sides measure the same with s′ as a length like s: in «m·v′ = −k·v» they do not, and v′ is a derivative. */
function cuadraComoLetra(dif: Nodo, e: Sitio): boolean {
  const va = (n: Nodo): Nodo => (letraDe(n) && n.type === 'prime' ? n.arg : conHijos(n, va));
  const { value, motivo } = resultadoAqui({ type: 'eval', expr: va(dif), unit: null }, e);
  return value !== undefined || motivo?.clase === 'sin-valor';
}

/**
 * The s of a law such as 1/s′ − 1/s = 1/f below its data. There s′ is another letter, for the slope of a length that the
 * sheet gives is nothing, and nobody divides by one. Null for every differential equation.
 */
function deLey(e: Sitio): string | null {
  const ley = e._st?.type === 'equation' ? e._st : ecuacion(e._st);
  if (!ley) return null;
  const dif: Nodo = { type: 'bin', op: '-', left: ley.left, right: ley.right };
  const derivadas = new Set<string>();
  const debajo = new Set<string>();
  recorre(dif, (n) => {
    const letra = letraDe(n);
    if (letra) derivadas.add(letra);
    const divisor = n.type === 'bin' && n.op === '/' && letraDe(pela(n.right));
    if (divisor) debajo.add(divisor);
    return undefined;
  });
  const [letra] = [...derivadas].filter((l) => medidaAqui(l, e) || (debajo.has(l) && isQuantity(valorAqui(l, e))));
  return letra && cuadraComoLetra(dif, e) ? letra : null;
}

/** What such a law asks before anything is calculated. */
export function otraLetraEnLey(e: Sitio): string | null {
  const letra = deLey(e);
  return letra && `¿es «${letra}′» otra letra?`;
}

/** Whether a law above a formula has the same s′: then that of A = s′/s is no derivative either. */
export const estaEnLey = (letra: string, e: Sitio): boolean =>
  nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).some(
    ({ id, statement }) => deLey({ id, doc: e.doc, _st: statement }) === letra,
  );
