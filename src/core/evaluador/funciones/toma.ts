import type { Toma } from '../../../kits/coma-decimal';
import { ALIAS, DE_LIBRO, TAPABLES } from '../../lenguaje/funciones';
import { DE_CONJUNTOS } from './conjuntos';
import { INTERNAS } from './llama';
import { MATRICES } from './matrices';
import { MUCHOS } from './tipos';

const UNO: Toma = { minimo: 1, maximo: 1 };
const GRUPOS: Toma = { minimo: 2, maximo: 2, enteros: true };
const REPETIDOS: Toma = { minimo: 2, maximo: MUCHOS, enteros: true };

/** What the limits of a function don't tell, and those that count their arguments themselves. */
const APARTE: ReadonlyMap<string, Partial<Toma>> = new Map<string, Partial<Toma>>([
  ...['ln', 'log10', 'log2'].map((n) => [n, UNO] as const),
  ['log', { minimo: 1, maximo: 2, base: true }],
  ['round', { decimales: true }],
  ...['gcd', 'lcm'].map((n) => [n, { enteros: true }] as const),
  ...['comb', 'perm', 'VR', 'CR'].map((n) => [n, GRUPOS] as const),
  ...['PR', 'PCR'].map((n) => [n, REPETIDOS] as const),
  ['PC', UNO],
  ['fasor', { minimo: 2, maximo: 2 }],
  ['polar', { enLista: true }],
  ...[MATRICES, DE_CONJUNTOS].flatMap((t) => Object.keys(t).map((n) => [n, { enLista: true }] as const)),
]);

/** Names that say more than the function they stand for: «lg» has always the base 10. */
const ESCRITAS: ReadonlyMap<string, Toma> = new Map([['lg', UNO]]);

/** What a built-in function takes, by any of its written names; undefined where no number of values is fixed. */
export function queToma(escrito: string): Toma | undefined {
  const llano = escrito.replace(/^MC[DM]$/, (n) => n.toLowerCase());
  const nombre = ALIAS.get(llano) ?? TAPABLES.get(llano) ?? DE_LIBRO.get(llano) ?? llano;
  const [minimo = 0, maximo = 0] = INTERNAS.get(nombre) ?? [];
  const toma: Toma = ESCRITAS.get(escrito) ?? { minimo, maximo, ...APARTE.get(nombre) };
  return toma.maximo > 0 ? toma : undefined;
}
