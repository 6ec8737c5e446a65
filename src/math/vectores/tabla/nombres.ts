import type { OperacionVector, TipoOperacion } from '../base/modelo';

/** The letter of each result's name: C_1, since C is a unit. */
export const BASES: Partial<Record<TipoOperacion, string>> = {
  suma: 'R',
  resta: 'R',
  escalar: 'Q',
  equilibrante: 'E',
  punto: 'P',
  proyeccion: 'P',
  cruz: 'C',
  mixto: 'V',
  unitario: 'u',
  ecuacion: 'c',
  independencia: 'M',
  cambioBase: 'c',
  recta: 'r',
  plano: 'n',
  interseccion: 'X',
  distancia: 'd',
};

const TOPE = 999;

/** R, then R_2, R_3…; a letter that is a unit begins with _1. The used names come as a set, or as keys that are true. */
export function nombreEnOrden(
  base: string,
  usados: Set<string | undefined> | Readonly<Record<string, boolean>>,
  esUnidad = (_: string) => false,
): string {
  const suyos = usados instanceof Set ? usados : new Set(Object.keys(usados).filter((n) => usados[n]));
  const unidad = esUnidad(base);
  if (!unidad && !suyos.has(base)) return base;
  for (let k = unidad ? 1 : 2; k <= TOPE; k++) if (!suyos.has(`${base}_${k}`)) return `${base}_${k}`;
  return base;
}

/** Operations whose vectors may come in any order. */
const CONMUTA: readonly TipoOperacion[] = ['suma', 'punto'];

const clave = (tipo: TipoOperacion, args: readonly (string | number)[]): string => {
  const textos = args.map(String);
  return (CONMUTA.includes(tipo) ? textos.toSorted() : textos).join('|');
};

/** The operation that already does the same; null when none does. */
export const mismaOperacion = (
  ops: readonly OperacionVector[],
  tipo: TipoOperacion,
  args: readonly (string | number)[],
): OperacionVector | null => ops.find((o) => o.tipo === tipo && clave(tipo, o.args) === clave(tipo, args)) ?? null;
