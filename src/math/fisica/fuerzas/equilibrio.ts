import { lista } from '../../../core/comun/texto';
import type { P2 } from '../../../kits/plano/tipos';
import { anguloEntre, modulo } from '../../vectores/base/aritmetica';
import { escalona } from './escalona';
import { dirDe } from './numeros';

/** A force that is known, or what of it is looked for. `en`: where it acts, when moments count. */
export type FuerzaEquilibrio = { nombre: string; en?: P2 } & (
  | { comps: P2; incognita?: undefined }
  /** Its direction is known, in degrees or as that of a vector. */
  | { incognita: 'modulo'; dir?: number; comps?: P2 }
  /** The reaction of a hinge: two unknowns, along x and y. */
  | { incognita: 'ambas' }
);

export type ResultadoEquilibrio =
  | { ok: false; error: string }
  | {
      ok: true;
      estado: 'unica' | 'incompatible' | 'hiperestatico';
      /** Why there is not exactly one answer. */
      porque?: string;
      /** `fuerza`: its place in the list. A negative value points the other way. */
      incognitas: { fuerza: number; nombre: string; valor: number }[];
      avisos: string[];
      /** What is left over with the answer put in. */
      suma: P2;
      momento: number | null;
    };

interface Columna {
  fuerza: number;
  nombre: string;
  u: P2;
  en: P2;
  /** A modulus, and no component. */
  cable: boolean;
}

const deEje = (nombre: string, eje: 'x' | 'y'): string => nombre + (nombre.includes('_') ? eje : `_${eje}`);

/** The unknowns of a force; a text when its direction is missing. */
function columnas(f: FuerzaEquilibrio, fuerza: number): Columna[] | string {
  const { nombre, en = [0, 0] } = f;
  if (f.incognita === 'ambas') {
    const ejes = [
      ['x', [1, 0]],
      ['y', [0, 1]],
    ] as const;
    return ejes.map(([eje, u]) => ({ fuerza, nombre: deEje(nombre, eje), u: [...u], en, cable: false }));
  }
  if (f.incognita !== 'modulo') return [];
  const [x = 0, y = 0] = f.dir === undefined ? (f.comps ?? []) : dirDe(f.dir);
  const largo = Math.hypot(x, y);
  if (!(largo > 0) || !Number.isFinite(largo)) {
    return `No se sabe hacia dónde va ${nombre}: de una incógnita hace falta la dirección.`;
  }
  return [{ fuerza, nombre, u: [x / largo, y / largo], en, cable: true }];
}

const momentoDe = ([x, y]: P2, [fx, fy]: P2, [px, py]: P2): number => (x - px) * fy - (y - py) * fx;

function sinSolucion(cols: readonly Columna[], rango: number): string {
  const nombres = lista(cols.map((c) => c.nombre));
  return rango < 2
    ? `${nombres} ${cols.length > 1 ? 'tiran a lo largo de una misma recta' : 'solo tira a lo largo de su recta'}, y lo que las demás fuerzas empujan de través no lo compensa nadie. Gire ${cols.length > 1 ? 'una de ellas' : 'su dirección'} o marque otra incógnita.`
    : 'Con esas direcciones ningún módulo anula a la vez la suma de las fuerzas y la de los momentos.';
}

const indeterminado = (cols: readonly Columna[], rango: number): string =>
  `Hay ${cols.length} incógnitas (${lista(cols.map((c) => c.nombre))}) y solo ${rango} ${rango === 1 ? 'ecuación independiente' : 'ecuaciones independientes'}: la estática sola no las determina. Deje ${rango === 1 ? 'una incógnita' : `${rango} incógnitas`}, o dé un dato más.`;

/**
 * Finds the unknown forces that hold a body at rest, as one system of equations: Σ F = 0 along x and y, and with a pivot
 * also Σ M = 0 about it.
 */
export function equilibrio(
  fuerzas: readonly FuerzaEquilibrio[],
  { pivote }: { pivote?: P2 } = {},
): ResultadoEquilibrio {
  const cols: Columna[] = [];
  const dadas: { F: P2; en: P2 }[] = [];
  for (const [i, f] of fuerzas.entries()) {
    const suyas = columnas(f, i);
    if (typeof suyas === 'string') return { ok: false, error: suyas };
    cols.push(...suyas);
    if (f.incognita) continue;
    const [x = Number.NaN, y = Number.NaN] = f.comps ?? [];
    if (!Number.isFinite(x + y)) return { ok: false, error: `${f.nombre} no tiene un valor que se entienda.` };
    dadas.push({ F: [x, y], en: f.en ?? [0, 0] });
  }
  if (!cols.length) return { ok: false, error: 'No hay ninguna incógnita: marque las fuerzas que hay que hallar.' };
  // The matrix holds cosines: beside them the loads have to be of the same size, whatever their unit.
  const carga = Math.max(...dadas.map(({ F }) => modulo(F)), 0) || 1;
  const puntos = [...cols, ...dadas].map(({ en }) => en);
  const brazo = pivote ? Math.max(...puntos.map(([x, y]) => Math.hypot(x - pivote[0], y - pivote[1]))) || 1 : 1;
  const filas = (F: P2, en: P2): number[] => [...F, ...(pivote ? [momentoDe(en, F, pivote) / brazo] : [])];
  const columnasA = cols.map(({ u, en }) => filas(u, en));
  const cargas = dadas.map(({ F: [x, y], en }) => filas([x / carga, y / carga], en));
  const eje = Array.from({ length: pivote ? 3 : 2 }, (_, i) => i);
  const b = eje.map((i) => 0 - cargas.reduce((s, c) => s + c[i]!, 0));
  const { M, pivotes, rango, rangoAmpliado } = escalona(
    eje.map((i) => columnasA.map((c) => c[i]!)),
    b,
  );
  const vacio = { incognitas: [], avisos: [], suma: [0, 0] as P2, momento: null };
  if (rangoAmpliado > rango) {
    return { ok: true, estado: 'incompatible', porque: sinSolucion(cols, rango), ...vacio };
  }
  if (rango < cols.length) {
    return { ok: true, estado: 'hiperestatico', porque: indeterminado(cols, rango), ...vacio };
  }
  const crudos = pivotes.map((_, i) => M[i]!.at(-1)!);
  const nada = 1e-12 * Math.max(1, ...crudos.map(Math.abs));
  const valores = crudos.map((x) => (Math.abs(x) <= nada ? 0 : x * carga));
  const todas = [...dadas, ...cols.map(({ u, en }, i) => ({ F: [u[0] * valores[i]!, u[1] * valores[i]!] as P2, en }))];
  const empujan = cols.filter((c, i) => c.cable && valores[i]! < 0).map((c) => c.nombre);
  return {
    ok: true,
    estado: 'unica',
    incognitas: cols.map(({ fuerza, nombre }, i) => ({ fuerza, nombre, valor: valores[i]! })),
    avisos: empujan.map(
      (n) => `${n} sale negativa: para que haya equilibrio tendría que EMPUJAR, y una cuerda solo puede tirar.`,
    ),
    suma: [todas.reduce((s, { F }) => s + F[0], 0), todas.reduce((s, { F }) => s + F[1], 0)],
    momento: pivote ? todas.reduce((s, { F, en }) => s + momentoDe(en, F, pivote), 0) : null,
  };
}

export type ResultadoLamy =
  | { ok: false; error: string }
  | {
      ok: true;
      /** Opposite each force: the one between the other two, in degrees. */
      angulos: number[];
      /** Each modulus over the sine of its angle. */
      cocientes: number[];
      iguales: boolean;
    };

/** Three forces hold each other when each is to the sine of the angle between the other two as the rest are. */
export function lamy(f1: readonly number[], f2: readonly number[], f3: readonly number[]): ResultadoLamy {
  const F = [f1, f2, f3];
  if (!F.every((f) => Array.isArray(f) && modulo(f.slice(0, 2)) > 0)) {
    return { ok: false, error: 'Lamy necesita tres fuerzas no nulas.' };
  }
  const otras = (i: number): [readonly number[], readonly number[]] => [F[(i + 1) % 3]!, F[(i + 2) % 3]!];
  const seno = ([a, b]: readonly (readonly number[])[]): number =>
    Math.abs(a![0]! * b![1]! - a![1]! * b![0]!) / (modulo(a!) * modulo(b!));
  const cocientes = F.map((f, i) => modulo(f) / seno(otras(i)));
  const primero = cocientes[0]!;
  return {
    ok: true,
    angulos: F.map((_, i) => anguloEntre(...otras(i))),
    cocientes,
    iguales: cocientes.every((c) => Number.isFinite(c) && Math.abs(c - primero) <= 1e-6 * Math.abs(primero)),
  };
}
