import { isNumber, isQuantity } from '../../../../core/evaluador/valores';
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

/**
 * Whether a number was given before all the others of an equation: S = a + b → below S := 5 and newer values of a and b asks for
 * the S that these come to.
 */
export function esElMasViejo(nombre: string, otros: readonly string[], lugar: Lugar): boolean {
  const valorDe = miraHoja(lugar);
  const nodes = lugar?.doc?.graph.nodes;
  const aqui = lugar?.id === undefined ? undefined : nodes?.get(lugar.id)?.order;
  if (!nodes || !aqui || otros.length === 0 || ![nombre, ...otros].every((n) => isNumber(valorDe(n)))) return false;
  const [suyos, ajenos] = [[nombre], otros].map((nombres) =>
    nombres.map((n) => {
      const lineas = [...nodes.values()].filter(
        ({ writes, hallazgo, order: [y, x] }) =>
          (y < aqui[0] || (y === aqui[0] && x < aqui[1])) &&
          ([writes].flat().includes(n) || hallazgo?.nombres.includes(n)),
      );
      return lineas.map(({ order }) => order).sort(([y, x], [suY, suX]) => suY - y || suX - x)[0];
    }),
  );
  const [suyo] = suyos!;
  return !!suyo && ajenos!.every((de) => !!de && (suyo[0] < de[0] || (suyo[0] === de[0] && suyo[1] < de[1])));
}
