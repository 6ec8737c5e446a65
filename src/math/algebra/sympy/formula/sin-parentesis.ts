import { type Fn, isFn } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from '../tareas/derivadas';
import { type Lugar, miraHoja } from '../texto/prepara';

/** df/dx = 2x takes its function by the name alone. */
const TOMA_FUNCION = /^(?:Derivative|Integral|Limit|deriv|integ)$/;

/** v = 8 and f = g speak of functions. */
function esLado({ left, right }: NodoCmp, nombre: string): boolean {
  const esEl = (n: Nodo): boolean => n.type === 'id' && n.name === nombre;
  const [a, b] = [pela(left), pela(right)];
  return (esEl(a) && !nombresLibres(b).letras.has(nombre)) || (esEl(b) && !nombresLibres(a).letras.has(nombre));
}

/**
 * The functions of the sheet that stand in an equation as letters: below x(t) := t² + 1, 2x + 3 = 7 asks for an x. Without
 * its brackets only what is a whole side is a function, or what stands beside another: f − g = 0.
 */
export function funcionesComoLetras(ecuaciones: readonly Nodo[], lugar: Lugar): Fn[] {
  const nodos: Nodo[] = [];
  for (const e of ecuaciones) recorre(e, (n) => void nodos.push(n));
  if (nodos.some((n) => n.type === 'call' && TOMA_FUNCION.test(n.name))) return [];
  const valorDe = miraHoja(lugar);
  const [letras, llamadas] = [new Set<string>(), new Set<string>()];
  for (const nombres of ecuaciones.map((e) => nombresLibres(e))) {
    for (const n of nombres.letras) letras.add(n);
    for (const n of nombres.funciones) llamadas.add(n);
  }
  const comparadas = nodos.filter((n) => n.type === 'cmp');
  const halladas = [...letras].flatMap((n) => {
    const valor = llamadas.has(n) || comparadas.some((c) => esLado(c, n)) ? undefined : valorDe(n);
    return valor && isFn(valor) ? [valor] : [];
  });
  return halladas.length < 2 || halladas.every(esDeEjes) ? halladas : [];
}

/** What everybody looks for. */
const esDeEjes = ({ name }: Fn): boolean => /^[xyz]$/.test(name);

export const avisosDeLetra = (funciones: readonly Fn[]): string[] =>
  funciones.flatMap((f) =>
    esDeEjes(f) ? [] : [`«${f.name}» se leyó como una letra: la función se escribe ${f.name}(${f.params.join('; ')}).`],
  );
