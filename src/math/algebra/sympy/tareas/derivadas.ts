import { isFn, isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { BUILTIN_FUNCTIONS } from '../../../../core/lenguaje/funciones';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoPrima } from '../../../../core/lenguaje/tipos';
import { GRIEGAS } from '../texto/nombres';
import { pela } from '../texto/pegadas';
import { type Lugar, miraHoja } from '../texto/prepara';

/** Every way to write a derivative, y′, dy/dx, d²y/dx², d/dx y and y⁽⁴⁾, brought to the prime. */

export { pela };

const DIFERENCIAL = new RegExp(`^d(\\p{L}|${[...new Set(GRIEGAS.values())].join('|')}|lambda)$`, 'u');
const trasLaD = (nombre: string): string | null => DIFERENCIAL.exec(nombre)?.[1] ?? null;

/** A name that may stand for a function or a variable. */
const letra = (n: Nodo | undefined): string | null => {
  const p = n && pela(n);
  return p?.type === 'id' && !p.unitHint && !BUILTIN_FUNCTIONS.has(p.name) ? p.name : null;
};

/** A whole number from 1 to 9: nobody writes a higher order. */
const orden = (n: Nodo | undefined): number | null => {
  const p = n && pela(n);
  return p?.type === 'num' && Number.isInteger(p.value) && p.value >= 1 && p.value <= 9 ? p.value : null;
};

/** dx, dx² */
function abajoLeibniz(nodo: Nodo): { variable: string; orden: number } | null {
  const n = pela(nodo);
  const [base, veces] = n.type === 'pow' ? [pela(n.base), orden(n.exp)] : [n, 1];
  const variable = base.type === 'id' ? trasLaD(base.name) : null;
  return variable && veces ? { variable, orden: veces } : null;
}

/** dy, and d²y, which is read as d² times y. */
function arribaLeibniz(nodo: Nodo): { funcion: string; orden: number } | null {
  const n = pela(nodo);
  if (n.type === 'id') {
    const funcion = trasLaD(n.name);
    return funcion ? { funcion, orden: 1 } : null;
  }
  if (n.type !== 'bin' || n.op !== '*') return null;
  const d = pela(n.left);
  const funcion = letra(n.right);
  if (d.type !== 'pow' || !funcion) return null;
  const base = pela(d.base);
  const veces = orden(d.exp);
  return base.type === 'id' && base.name === 'd' && veces ? { funcion, orden: veces } : null;
}

const nodoPrima = (nombre: string, variable: string | null, veces: number): NodoPrima => ({
  type: 'prime',
  arg: { type: 'id', name: nombre },
  orden: veces,
  args: variable ? [{ type: 'id', name: variable }] : null,
});

type Ocupado = (nombre: string) => boolean;
/** Nobody derives a number: below y := 5 the y of dy/dx is another one. */
const ocupadoEn = (region: Lugar): Ocupado => {
  const valorDe = miraHoja(region);
  return (nombre) => {
    const valor = valorDe(nombre);
    return valor !== undefined && (nombre.length > 1 || !isQuantity(valor));
  };
};

function cociente(arriba: Nodo, abajo: Nodo, ocupado: Ocupado): NodoPrima | null {
  const a = arribaLeibniz(arriba);
  const b = abajoLeibniz(abajo);
  if (!a || !b || a.orden !== b.orden || a.funcion === b.variable) return null;
  // Somebody has a variable called dy: then dy/dx is a quotient.
  if ([a.funcion, b.variable, `d${a.funcion}`, `d${b.variable}`].some(ocupado)) return null;
  return nodoPrima(a.funcion, b.variable, a.orden);
}

/** y⁽⁴⁾ arrives with its parentheses inside those of the exponent; y⁴ without. */
function potencia(base: Nodo, exp: Nodo, ocupado: Ocupado): NodoPrima | null {
  const nombre = base.type === 'id' && base.name.length === 1 ? letra(base) : null;
  const doble = exp.type === 'group' && exp.arg.type === 'group';
  const veces = doble ? orden(exp) : null;
  return nombre && veces && !ocupado(nombre) ? nodoPrima(nombre, null, veces) : null;
}

function llamada(args: readonly Nodo[], ocupado: Ocupado): NodoPrima | null {
  const [funcion, variable] = [letra(args[0]), letra(args[1])];
  const veces = args.length <= 2 ? 1 : args.length === 3 ? orden(args[2]) : null;
  if (!funcion || !variable || !veces || funcion === variable || ocupado(funcion)) return null;
  return nodoPrima(funcion, variable, veces);
}

function comoPrima(n: Nodo, ocupado: Ocupado): NodoPrima | null {
  if (n.type === 'bin' && n.op === '/') return cociente(n.left, n.right, ocupado);
  if (n.type === 'pow') return potencia(n.base, n.exp, ocupado);
  return n.type === 'call' && n.name === 'Derivative' ? llamada(n.args, ocupado) : null;
}

/** The tree with every derivative of an unknown function as a prime. */
export function normalizaDerivadas(nodo: Nodo, region: Lugar): Nodo {
  const ocupado = ocupadoEn(region);
  const va = (n: Nodo): Nodo => comoPrima(n, ocupado) ?? conHijos(n, va);
  return va(nodo);
}

/** The unit step as it is written on paper, u(t − a) or H(t − a), in the tree of a formula in t. */
export function escalonYDerivadas(nodo: Nodo, variable: string, region: Lugar): Nodo {
  const valorDe = miraHoja(region);
  const esEscalon = (n: Nodo): boolean =>
    n.type === 'id' && (n.name === 'u' || n.name === 'H') && valorDe(n.name) === undefined;
  const escalon = (arg: Nodo): Nodo => ({ type: 'call', name: 'heaviside', args: [va(arg)] });

  const va = (n: Nodo): Nodo => {
    if (n.type !== 'bin' || !n.implicit || n.right.type !== 'group') return conHijos(n, va);
    const { left, right } = n;
    if (!nombresLibres(right).letras.has(variable)) return conHijos(n, va);
    if (esEscalon(left)) return escalon(right.arg);
    // t·u(t − 2): products lean left, so the step's letter ends the left side.
    if (left.type === 'bin' && left.implicit && esEscalon(left.right)) {
      return { ...n, left: va(left.left), right: escalon(right.arg) };
    }
    return conHijos(n, va);
  };
  return va(normalizaDerivadas(nodo, region));
}

export interface Incognitas {
  /** Unknown functions, in order of appearance. */
  nombres: string[];
  /** Variables written as the argument of their primes. */
  variables: string[];
  hay: boolean;
}

/** The functions under a prime that the sheet does not define. */
export function derivadasIncognitas(nodo: Nodo, region: Lugar): Incognitas {
  const valorDe = miraHoja(region);
  const nombres = new Set<string>();
  const variables = new Set<string>();
  recorre(nodo, (n) => {
    const nombre = n.type === 'prime' ? letra(n.arg) : null;
    if (n.type !== 'prime' || !nombre) return undefined;
    const valor = valorDe(nombre);
    if (valor && isFn(valor)) return undefined;
    nombres.add(nombre);
    const [unica] = n.args ?? [];
    if (n.args?.length === 1 && unica?.type === 'id') variables.add(unica.name);
    return undefined;
  });
  return { nombres: [...nombres], variables: [...variables], hay: nombres.size > 0 };
}

/** The unknown functions of a differential equation, however their derivatives are written: y in y″ + y = 0. */
export const funcionesDerivadas = (nodo: Nodo, region: Lugar): string[] =>
  derivadasIncognitas(normalizaDerivadas(nodo, region), region).nombres;
