import type { GrafoHoja } from '../../../../core/documento/tipos';
import { cifra } from '../../../../core/evaluador/frase';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { enLados } from './halla';
import type { SinGrado } from './hallado';
import { lugarDe } from './lugar';

/** What is said of such an angle beside a press that makes it degrees. */
export function contadoEnRadianes({ funcion, valor }: Pick<SinGrado, 'funcion' | 'valor'>): string {
  const dice = `${cifra(valor)} ${Math.abs(valor) === 1 ? 'radián' : 'radianes'}`;
  return funcion ? `«${funcion}» se calculó con ${dice}, no con grados.` : `«${cifra(valor)}» se contó como ${dice}.`;
}

/** «x·tan α» below α := 30, in a plot or a table: what they say of it. `letras` run through values there. */
export function avisoDeRadianes(
  expr: Nodo,
  letras: readonly string[],
  id: string,
  graph: GrafoHoja,
): string | undefined {
  for (const { funcion, valor, conLetra, partes } of enLados([expr], lugarDe(graph, id, letras))) {
    // sen(x − 10) is a sine that was moved
    if (conLetra && partes.every((n) => n.type === 'num')) continue;
    const dice = funcion ? `«${funcion}» se calculó con` : `«${cifra(valor)}» se contó como`;
    return `${dice} ${cifra(valor)} radianes, no con grados. Si son grados, ponles el signo °.`;
  }
  return undefined;
}
