import type { Valor } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from '../texto/pegadas';

/** Where an i without a value is no imaginary unit: the rate of an interest, a current. */

type Busca = (nombre: string) => Valor | undefined;

const lleva = (n: Nodo, letra: string): boolean => nombresLibres(n).letras.has(letra);

const esUno = (n: Nodo): boolean => pela(n).type === 'num' && (pela(n) as { value?: number }).value === 1;

/** The 1 + i of (1 + i)³, (1 + i·t) and (1 + i/12)^n. */
const esFactor = (n: Nodo): boolean => {
  const suma = n.type === 'group' ? pela(n) : null;
  return suma?.type === 'bin' && '+-'.includes(suma.op) && esUno(suma.left) && lleva(suma.right, 'i');
};

/** z = 2 + 3i, x + yi = 5 and r = |a + bi| speak of complex numbers. */
function esCompleja(n: Nodo): boolean {
  let es = [...nombresLibres(n).letras].some((l) => /^[w-z]/.test(l));
  const esI = (x: Nodo): boolean => pela(x).type === 'id' && lleva(x, 'i');
  recorre(n, (x) => {
    es ||= x.type === 'bin' && x.op === '*' && x.left.type === 'num' && esI(x.right);
    es ||= x.type === 'call' && /^(?:abs|arg|Re|Im|conj)$/.test(x.name) && lleva(x, 'i');
    return undefined;
  });
  return es;
}

/** C = C₀(1 + i)³: no money has an imaginary part. */
export function esTasa({ left, right }: NodoCmp, valorDe: Busca): boolean {
  if (valorDe('i') !== undefined || esCompleja(left) || esCompleja(right)) return false;
  const [conI, dinero] = lleva(left, 'i') ? [left, right] : [right, left];
  let hay = false;
  recorre(conI, (n) => void (hay ||= esFactor(n)));
  return hay && pela(dinero).type !== 'neg' && !lleva(dinero, 'i');
}

/** V = R·i: nothing there speaks of complex numbers. */
export const puedeSerLetra = (n: NodoCmp, valorDe: Busca): boolean =>
  lleva(n, 'i') && valorDe('i') === undefined && !esCompleja(n);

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
