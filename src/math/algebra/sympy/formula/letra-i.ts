import { isComplex } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { CONSTANTES_PY } from '../texto/nombres';
import { pela } from '../texto/pegadas';
import type { Busca } from '../texto/prepara';

/** Where an i without a value is no imaginary unit: the rate of an interest, a current. */

const esI = (n: Nodo): boolean => n.type === 'id' && n.name === 'i';
const lleva = (n: Nodo): boolean => nombresLibres(n).letras.has('i');

const esUno = (n: Nodo): boolean => pela(n).type === 'num' && (pela(n) as { value?: number }).value === 1;

/** The 1 + i of (1 + i)³, (1 + i·t) and (1 + i/12)^n. */
const esFactor = (n: Nodo): boolean => {
  const suma = n.type === 'group' ? pela(n) : null;
  return suma?.type === 'bin' && '+-'.includes(suma.op) && esUno(suma.left) && lleva(suma.right);
};

/** z = 2 + 3i, x + yi = 5 and r = |a + bi| speak of complex numbers. */
function esCompleja(n: Nodo): boolean {
  let es = [...nombresLibres(n).letras].some((l) => /^[w-z]/.test(l));
  recorre(n, (x) => {
    es ||= x.type === 'bin' && x.op === '*' && x.left.type === 'num' && esI(pela(x.right));
    es ||= x.type === 'call' && /^(?:abs|arg|Re|Im|conj)$/.test(x.name) && lleva(x);
    return undefined;
  });
  return es;
}

/** C = C₀(1 + i)³: no money has an imaginary part. */
export function esTasa({ left, right }: NodoCmp, valorDe: Busca): boolean {
  if (valorDe('i') !== undefined || esCompleja(left) || esCompleja(right)) return false;
  const [conI, dinero] = lleva(left) ? [left, right] : [right, left];
  let hay = false;
  recorre(conI, (n) => void (hay ||= esFactor(n)));
  return hay && pela(dinero).type !== 'neg' && !lleva(dinero);
}

/** V = R·i: nothing there speaks of complex numbers. */
export const puedeSerLetra = (n: NodoCmp, valorDe: Busca): boolean =>
  lleva(n) && valorDe('i') === undefined && !esCompleja(n);

/** 1000(1 + i)⁵ and C(1 + i)^n: a capital with its interest, and no complex number. */
export function esCapital(n: Nodo): boolean {
  let [factor, capital] = [false, false];
  recorre(n, (x) => {
    factor ||= esFactor(x);
    capital ||= (x.type === 'num' && x.value >= 100) || (x.type === 'id' && /^[CKMPSV](?:_\w+|\d+)?$/.test(x.name));
    return undefined;
  });
  return factor && capital && !esCompleja(n);
}

/**
 * The i is a letter among others without a value (P = i²·R, V − i·r = i·R), as what another letter is (e = i·R), and as the
 * angle of n₁·sin i = n₂·sin r. The two of V = i·R + i·r are one current; where they meet, as in (a + i)(a − i), they are no
 * letter.
 */
export function esIntensidad(e: NodoCmp, valorDe: Busca): boolean {
  const abiertas = (n: Nodo): number =>
    [...nombresLibres(n).letras].filter((l) => !CONSTANTES_PY.has(l) && valorDe(l) === undefined).length;
  // a² = i asks for the roots of i
  const dice = (lado: Nodo, otro: Nodo): boolean => pela(lado).type === 'id' && !esI(pela(lado)) && abiertas(otro) > 0;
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
