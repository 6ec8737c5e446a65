import { isQuantity } from '../../../../core/evaluador/valores';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { PREFERIDAS } from '../letras';
import { pela } from '../tareas/derivadas';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';

/**
 * Letters that have a value above, those first that are likelier unknowns here: what stands alone on one side, what more
 * equations hold, and x before k.
 */
export function porPreguntar(ecuaciones: readonly NodoCmp[], letras: readonly string[]): string[] {
  const peso = (n: string): number[] => [
    ecuaciones.some(({ left, right }) =>
      [left, right].some((l) => pela(l).type === 'id' && (pela(l) as { name?: string }).name === n),
    )
      ? 0
      : 1,
    -ecuaciones.filter((e) => nombresLibres(e).letras.has(n)).length,
    PREFERIDAS.includes(n) ? PREFERIDAS.indexOf(n) : PREFERIDAS.length,
  ];
  const pesos = new Map(letras.map((n) => [n, peso(n)]));
  return letras.toSorted((a, b) => {
    const [u, v] = [pesos.get(a)!, pesos.get(b)!];
    return u.map((x, i) => x - v[i]!).find((d) => d !== 0) ?? 0;
  });
}

/**
 * The letters that several equations ask for although they have a value above: below y := 7, x + y = 10 and x − y = 4 speak
 * of another y. Data stay data: there are as many unknowns as equations. `abiertas`: how many letters have no value.
 */
export const deNuevo = (ecuaciones: readonly NodoCmp[], abiertas: number, conValor: readonly string[]): string[] =>
  porPreguntar(ecuaciones, conValor).slice(0, Math.max(0, ecuaciones.length - abiertas));

/** The same for the equations of a formula, with what the sheet says there. */
export function deNuevoAqui(ecuaciones: readonly NodoCmp[], lugar: Lugar): string[] {
  const valorDe = miraHoja(lugar);
  const [abiertas, conValor] = [new Set<string>(), new Set<string>()];
  for (const e of ecuaciones) {
    const { libres, sustituidas } = preparaExpresion(e, lugar && { ...lugar, conUnidades: [], enSI: true });
    for (const n of libres) abiertas.add(n);
    for (const n of Object.keys(sustituidas)) {
      const valor = valorDe(n);
      if (valor && isQuantity(valor)) conValor.add(n);
    }
  }
  return deNuevo(ecuaciones, abiertas.size, [...conValor]);
}
