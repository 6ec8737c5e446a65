import { isComplex } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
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

const esI = (n: Nodo): boolean => n.type === 'id' && n.name === 'i';

/**
 * The i is a letter too among others without a value (P = i²·R, V − i·r = i·R), as what another letter is (e = i·R), and as the angle of
 * n₁·sin i = n₂·sin r. The two of V = i·R + i·r are one current; where they meet, as in (a + i)(a − i), they are no letter.
 */
function esCorriente(e: NodoCmp, valorDe: Busca): boolean {
  const abiertas = (n: Nodo): number =>
    [...nombresLibres(n).letras].filter((l) => !CONSTANTES_PY.has(l) && valorDe(l) === undefined).length;
  // a² = i asks for the roots of i
  const dice = (lado: Nodo, otro: Nodo): boolean => pela(lado).type === 'id' && !esI(pela(lado)) && abiertas(otro) > 0;
  const lleva = (n: Nodo): boolean => nombresLibres(n).letras.has('i');
  let [veces, seCruzan, esAngulo] = [0, false, false];
  recorre(e, (n) => {
    veces += esI(n) ? 1 : 0;
    seCruzan ||= n.type === 'bin' && '*/'.includes(n.op) && lleva(n.right) && (n.op === '/' || lleva(n.left));
    esAngulo ||= n.type === 'call' && /^(?:sin|cos|tan)$/.test(n.name) && n.args.some((a) => esI(pela(a)));
    return undefined;
  });
  return (
    (veces === 1 || !seCruzan) &&
    (esAngulo || abiertas(e) > 1 || dice(e.left, e.right) || dice(e.right, e.left)) &&
    puedeSerLetra(e, valorDe) &&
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
