import { isFn, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoPrima } from '../../../../core/lenguaje/tipos';
import { INDEPENDIENTES } from '../letras';
import { CONSTANTES_PY } from '../texto/nombres';
import { pela } from '../texto/pegadas';

type ValorDe = (nombre: string) => Valor | undefined;

export interface LetraPropia {
  letra: string;
  /** Others that may have been meant. */
  otras: string[];
}

/** Beside one of these the others are coefficients: ax² + b. */
const VARIABLES: readonly string[] = ['x', 't', 'y', 'z'];

/**
 * The letter by which (3t²)′ and ∫ t² are taken, where nobody says it. A value that the sheet has for it changes nothing,
 * but letters without one come first.
 */
export function letraPropia(nodo: Nodo, valorDe: ValorDe): LetraPropia {
  const letras = [...freeNames(nodo).vars].flatMap((n) => {
    const valor = valorDe(n);
    if (valor && isFn(valor)) return valor.params;
    return CONSTANTES_PY.has(n) && valor === undefined ? [] : [n];
  });
  const abiertas = letras.filter((n) => valorDe(n) === undefined);
  const primera = (de: readonly string[]): string | undefined => INDEPENDIENTES.find((n) => de.includes(n));
  const letra = primera(abiertas) ?? primera(letras) ?? abiertas[0] ?? letras[0] ?? 'x';
  const posibles = letra === 'x' || letra === 't' ? letras.filter((n) => VARIABLES.includes(n)) : abiertas;
  return { letra, otras: [...new Set(posibles)].filter((n) => n !== letra) };
}

/** ∇f and taylor(f, 0, 3) take a function by its name: f(x, y) is what stands there. */
export function conSusLetras(nodo: Nodo, valorDe: ValorDe): Nodo {
  if (nodo.type !== 'id') return conHijos(nodo, (h) => conSusLetras(h, valorDe));
  const valor = nodo.unitHint ? undefined : valorDe(nodo.name);
  if (!valor || !isFn(valor)) return nodo;
  return { type: 'call', name: nodo.name, args: valor.params.map((name): Nodo => ({ type: 'id', name })) };
}

/** (3t²)′ and not f′: its letter is nowhere written. */
export const esPrimaDeFormula = (n: Nodo): n is NodoPrima => n.type === 'prime' && pela(n.arg).type !== 'id';

/** The tree with every such prime as a derivative by its letter; (3t²)′(2) is its value there. */
export function conLetraDePrima(nodo: Nodo, valorDe: ValorDe): Nodo {
  const va = (n: Nodo): Nodo => {
    if (!esPrimaDeFormula(n) || (n.args && n.args.length !== 1)) return conHijos(n, va);
    const letra: Nodo = { type: 'id', name: letraPropia(n.arg, valorDe).letra };
    const derivada = (de: Nodo, veces: number): Nodo => {
      const orden: Nodo[] = veces > 1 ? [{ type: 'num', value: veces, text: `${veces}` }] : [];
      return { type: 'call', name: 'Derivative', args: [de, letra, ...orden] };
    };
    const de = va(n.arg);
    const [donde] = n.args ?? [];
    if (!donde) return derivada(de, n.orden);
    return { type: 'call', name: 'deriv', args: [n.orden > 1 ? derivada(de, n.orden - 1) : de, letra, va(donde)] };
  };
  return va(nodo);
}
