import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { CONSTANTES_PY } from '../texto/nombres';
import { pela } from '../texto/pegadas';
import type { Busca } from '../texto/prepara';
import { esIntensidad } from './letra-i';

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

/**
 * Which of e and i are looked for, as in e = 80t, e = 300 − 120t and i + j = 10, i − j = 2: the equations would have more
 * conditions than letters without them.
 */
export function constantesBuscadas(ecuaciones: readonly NodoCmp[], valorDe: Busca): string[] {
  const letras = new Set(ecuaciones.flatMap((e) => [...nombresLibres(e).letras]));
  const corriente = ecuaciones.length === 1 && ecuaciones.some((e) => esIntensidad(e, valorDe));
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
