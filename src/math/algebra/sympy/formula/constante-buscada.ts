import { isComplex } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { CONSTANTES_PY } from '../texto/nombres';
import { pela } from '../texto/pegadas';
import type { Busca } from '../texto/prepara';
import { puedeSerLetra } from './tasa';

/** e^x, ln x = e and f(e) speak of the number e. */
function esNumeroE(e: NodoCmp): boolean {
  let es = false;
  recorre(e, (n) => {
    const base = n.type === 'pow' ? pela(n.base) : null;
    es ||=
      n.type === 'call' ||
      (base?.type === 'id' && base.name === 'e' && pela((n as { exp: typeof base }).exp).type !== 'num');
  });
  return es;
}

/** A space e = 80t is no number: it stands alone there, before what it is. */
const esDato = ({ op, left, right }: NodoCmp): boolean => {
  const sola = pela(left);
  return op === '=' && sola.type === 'id' && sola.name === 'e' && nombresLibres(right).letras.size > 0;
};

/** P = i²·R with an open R: an i that stands there once, in what another letter is, is a letter too. */
function esCorriente(e: NodoCmp, valorDe: Busca): boolean {
  const dentro = [...nombresLibres(e.right).letras];
  let veces = 0;
  recorre(e.right, (n) => void (veces += n.type === 'id' && n.name === 'i' ? 1 : 0));
  return (
    pela(e.left).type === 'id' &&
    veces === 1 &&
    puedeSerLetra(e, valorDe) &&
    dentro.some((l) => !CONSTANTES_PY.has(l) && valorDe(l) === undefined) &&
    ![...nombresLibres(e).letras].some((l) => isComplex(valorDe(l)))
  );
}

/**
 * Which of e and i are looked for, as in e = 80t, e = 300 − 120t and i + j = 10, i − j = 2: the equations would have more
 * conditions than letters without them.
 */
export function constantesBuscadas(ecuaciones: readonly NodoCmp[], valorDe: Busca): string[] {
  const letras = new Set(ecuaciones.flatMap((e) => [...nombresLibres(e).letras]));
  const corriente = ecuaciones.length === 1 && ecuaciones.some((e) => esCorriente(e, valorDe));
  const posibles = ['e', ...(corriente || ecuaciones.length > 1 ? ['i'] : [])].filter(
    (n) => letras.has(n) && valorDe(n) === undefined,
  );
  if (posibles.length === 0) return [];
  const abiertas = [...letras].filter((n) => !CONSTANTES_PY.has(n) && valorDe(n) === undefined);
  const sobran = abiertas.length < ecuaciones.length;
  return posibles.filter((n) =>
    n === 'e' ? !ecuaciones.some(esNumeroE) && (sobran || ecuaciones.some(esDato)) : corriente || sobran,
  );
}
