import { esDos, recorre } from '../../../../core/lenguaje/arbol';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Quantity } from '../../../../core/unidades/tipos';

type Solucionada = ReadonlyMap<string, Quantity>;

const [LONGITUD, RAPIDEZ, CANTIDAD, TIEMPO] = ['una longitud', 'una rapidez', 'una cantidad', 'un tiempo'] as const;

/** What is never negative, by its unit; a position is, and a change too. */
const POR_UNIDAD = [
  ['m', LONGITUD],
  ['m^2', 'un área'],
  ['m^3', 'un volumen'],
  ['m/s', RAPIDEZ],
].map(([u, que]) => ({ dim: parseUnit(u!).dim, que: que! }));
/** The constant of an acid, a base or a salt: what is looked for beside one is how much of something is dissolved. */
const DE_DISOLUCION = /^K_(?:[abhsw]|ps|sp)\d*$/;
const CON_SIGNO = /^(?:[xyzs](?:_\w+)?|Delta.*|Δ.*)$/;

/** And by its letter where no unit stands. */
const POR_LETRA: Readonly<Record<string, string>> = {
  n: CANTIDAD,
  N: CANTIDAD,
  t: TIEMPO,
  v: RAPIDEZ,
  h: LONGITUD,
  r: LONGITUD,
  d: LONGITUD,
  l: LONGITUD,
  L: LONGITUD,
};

const [SEGUNDO, MASA, SUSTANCIA] = ['s', 'kg', 'mol'].map((u) => parseUnit(u).dim);
const NO_BAJA_DE_CERO = [SEGUNDO!, MASA!, SUSTANCIA!];

/** Of several solutions, those where no time, mass or amount of substance is negative; all of them when that leaves none. */
export function posibles<S extends Solucionada>(valores: readonly S[]): readonly S[] {
  const quedan = valores.filter((s) =>
    [...s.values()].every((q) => q.si >= 0 || !NO_BAJA_DE_CERO.some((dim) => dimEq(dim, q.dim))),
  );
  return quedan.length > 0 ? quedan : valores;
}

/** c² = a² + b²: the letters are sides. */
function sonLados(ecuaciones: readonly NodoCmp[]): boolean {
  const cuadrados = new Set<string>();
  for (const e of ecuaciones) {
    recorre(e, (n) => {
      if (n.type === 'pow' && n.base.type === 'id' && esDos(n.exp)) cuadrados.add(n.base.name);
      return undefined;
    });
  }
  return ['a', 'b', 'c'].every((l) => cuadrados.has(l));
}

function que(letra: string, q: Quantity, ecuaciones: readonly NodoCmp[]): string | undefined {
  const nombres = ecuaciones.flatMap((e) => [...freeNames(e).vars]);
  if (nombres.some((n) => n !== letra && DE_DISOLUCION.test(n))) return 'una concentración';
  if (CON_SIGNO.test(letra)) return undefined;
  if (!q.isDimensionless()) return POR_UNIDAD.find(({ dim }) => dimEq(dim, q.dim))?.que;
  if (/^[abc]$/.test(letra)) return sonLados(ecuaciones) ? LONGITUD : undefined;
  // an interest rate is called r too
  return letra === 'r' && !nombres.includes('pi') ? undefined : POR_LETRA[letra];
}

/** The solutions that are meant where a letter speaks of something that is never negative, and why the others are not. */
export interface ConSentido<S> {
  letra: string;
  es: string;
  porque: string;
  buenas: S[];
}

/** Null where nothing tells the solutions apart. */
export function conSentido<S extends Solucionada>(
  valores: readonly S[],
  ecuaciones: readonly NodoCmp[],
): ConSentido<S> | null {
  for (const [letra, q] of valores[0] ?? []) {
    const buenas = valores.filter((s) => (s.get(letra)?.si ?? 0) >= 0);
    const es = que(letra, q, ecuaciones);
    if (!es || buenas.length === 0 || buenas.length === valores.length) continue;
    const porque = es === RAPIDEZ ? 'el signo menos solo dice que va en sentido contrario' : 'no puede ser negativo';
    return { letra, es, porque, buenas };
  }
  return null;
}
