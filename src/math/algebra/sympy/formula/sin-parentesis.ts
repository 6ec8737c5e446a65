import { type Fn, isFn } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from '../tareas/derivadas';
import { CONSTANTES_PY } from '../texto/nombres';
import { type Busca, type Lugar, miraHoja } from '../texto/prepara';

/** df/dx = 2x takes its function by the name alone. */
const TOMA_FUNCION = /^(?:Derivative|Integral|Limit|deriv|integ)$/;

const esNombre = (n: Nodo, nombre: string): boolean => n.type === 'id' && n.name === nombre;

/** v = 8 and f = g speak of functions. */
function esLado({ left, right }: NodoCmp, nombre: string): boolean {
  const [a, b] = [pela(left), pela(right)];
  const estaEn = (n: Nodo): boolean => nombresLibres(n).letras.has(nombre);
  return (esNombre(a, nombre) && !estaEn(b)) || (esNombre(b, nombre) && !estaEn(a));
}

/**
 * v = d/t below v(t) := 3 + 4t and f = 1/T below f(x) := 2x + 1 are laws of books, and say what a magnitude is; f = 2x asks
 * where the function of x is cut.
 */
function esLeyDeLibro({ left, right }: NodoCmp, valorDe: Busca): boolean {
  const dice = (lado: Nodo, otro: Nodo): boolean => {
    const f = lado.type === 'id' ? valorDe(lado.name) : undefined;
    if (!f || !isFn(f) || otro.type === 'id') return false;
    return [...nombresLibres(otro).letras].some((n) => {
      const valor = valorDe(n);
      return !(valor && isFn(valor)) && !CONSTANTES_PY.has(n) && (n === 't' || !f.params.includes(n));
    });
  };
  const [a, b] = [pela(left), pela(right)];
  return dice(a, b) || dice(b, a);
}

/** What everybody calculates with. */
const esDeEjes = ({ name }: Fn): boolean => /^[xyz]$/.test(name);

/**
 * The functions of the sheet that stand in a formula as letters: below x(t) := t² + 1, 2x + 3 = 7 asks for an x, and
 * factor(x² − 9) speaks of none. Without its brackets only what is a whole side is a function, unless a law says there what
 * it is, or what stands beside another: f − g = 0.
 */
export function funcionesComoLetras(formula: Nodo, lugar: Lugar): Fn[] {
  const nodos: Nodo[] = [];
  recorre(formula, (n) => void nodos.push(n));
  if (nodos.some((n) => n.type === 'call' && TOMA_FUNCION.test(n.name))) return [];
  const valorDe = miraHoja(lugar);
  const { letras, funciones } = nombresLibres(formula);
  const comparadas = nodos.filter((n) => n.type === 'cmp');
  const esLey = comparadas.some((c) => esLeyDeLibro(c, valorDe));
  const halladas = [...letras].flatMap((n) => {
    const esFuncion =
      funciones.has(n) || esNombre(pela(formula), n) || (!esLey && comparadas.some((c) => esLado(c, n)));
    const valor = esFuncion ? undefined : valorDe(n);
    return valor && isFn(valor) ? [valor] : [];
  });
  return esLey || (comparadas.length > 0 && halladas.length < 2) || halladas.every(esDeEjes) ? halladas : [];
}

export const avisosDeLetra = (funciones: readonly Fn[]): string[] =>
  funciones.flatMap((f) =>
    esDeEjes(f) ? [] : [`«${f.name}» se leyó como una letra: la función se escribe ${f.name}(${f.params.join('; ')}).`],
  );
