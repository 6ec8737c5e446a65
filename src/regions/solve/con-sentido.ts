import { recorre } from '../../core/lenguaje/arbol';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { dimEq } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/lee';
import type { Quantity } from '../../core/unidades/tipos';
import { pela } from '../../math/algebra/sympy/tareas/derivadas';
import { comoSeVe } from './busca';
import { escrita } from './magnitudes';

type Solucionada = ReadonlyMap<string, Quantity>;

const [LONGITUD, RAPIDEZ, CANTIDAD, TIEMPO] = ['una longitud', 'una rapidez', 'una cantidad', 'un tiempo'] as const;

/** What is never negative, by its unit; a position is, and a change too. */
const POR_UNIDAD = [
  ['m', LONGITUD],
  ['m^2', 'un área'],
  ['m^3', 'un volumen'],
  ['m/s', RAPIDEZ],
].map(([u, que]) => ({ dim: parseUnit(u!).dim, que: que! }));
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

const esDos = (n: Nodo): boolean => n.type === 'num' && n.value === 2;

/** c² = a² + b²: the letters are sides. */
function sonLados(ecuaciones: readonly NodoCmp[]): boolean {
  const cuadrados = new Set<string>();
  for (const e of ecuaciones) {
    recorre(e, (n) => {
      if (n.type === 'pow' && n.base.type === 'id' && esDos(pela(n.exp))) cuadrados.add(n.base.name);
      return undefined;
    });
  }
  return ['a', 'b', 'c'].every((l) => cuadrados.has(l));
}

function que(letra: string, q: Quantity, ecuaciones: readonly NodoCmp[]): string | undefined {
  if (CON_SIGNO.test(letra)) return undefined;
  if (!q.isDimensionless()) return POR_UNIDAD.find(({ dim }) => dimEq(dim, q.dim))?.que;
  if (/^[abc]$/.test(letra)) return sonLados(ecuaciones) ? LONGITUD : undefined;
  // an interest rate is called r too
  return letra === 'r' && !ecuaciones.some((e) => freeNames(e).vars.has('pi')) ? undefined : POR_LETRA[letra];
}

/** Of several solutions, which one is meant where a letter speaks of something that is never negative. */
export function conSentido(valores: readonly Solucionada[], ecuaciones: readonly NodoCmp[]): string {
  for (const [letra, q] of valores[0] ?? []) {
    const buenas = valores.filter((s) => (s.get(letra)?.si ?? 0) >= 0);
    const es = que(letra, q, ecuaciones);
    if (!es || buenas.length === 0 || buenas.length === valores.length) continue;
    const sirven = `${buenas.length > 1 ? 'sirven' : 'sirve'} ${buenas.map((s) => escrita(new Map(s))).join('; ')}`;
    const porque = es === RAPIDEZ ? 'el signo menos solo dice que va en sentido contrario' : 'no puede ser negativo';
    return `Si «${comoSeVe(letra)}» es ${es}, ${sirven}: ${porque}.`;
  }
  return '';
}
