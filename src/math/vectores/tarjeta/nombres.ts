import { isUnit, resolveSym } from '../../../core/unidades/registro';
import type { Dim } from '../../../core/unidades/tipos';
import { unidadDe } from '../base/dimension';

export type Usados = Readonly<Record<string, unknown>>;

/** A vector's name as the sheet writes it: F_{1} is F_1. */
export const plano = (nombre: string): string => nombre.normalize('NFC').replace(/\\vec|[{}\s\\]/g, '');

const VARIABLE = /^[A-Za-z\u0370-\u03ff][A-Za-z\d]*(?:_[A-Za-z\d]+)?$/;

/** The first of F_1, F_2… that nobody has. */
export function siguiente(base: string, usados: Usados): string {
  let k = 1;
  while (Object.hasOwn(usados, `${base}_${k}`)) k++;
  return `${base}_${k}`;
}

export interface OpNombre {
  /** The names of the region's other vectors. */
  usados?: Usados;
  esUnidad?(nombre: string): boolean;
  esFuncion?(nombre: string): boolean;
  /** What the sheet takes a unit's name for. */
  nombreUnidad?(nombre: string): string;
}

export type NombreRevisado =
  { ok: true; nombre: string } | { ok: false; error: string; propuesta: string; unidad?: true };

const describeUnidad = (nombre: string): string => `la hoja la lee como ${resolveSym(nombre)?.nombre ?? 'unidad'}`;

/** A vector's name is a name of the sheet, and never a unit: «2 A» has to go on being two amperes. */
export function nombreValido(escrito: string, op: OpNombre = {}): NombreRevisado {
  const { usados = {}, esUnidad = isUnit, esFuncion, nombreUnidad = describeUnidad } = op;
  const nombre = plano(escrito);
  const niega = (error: string, base: string): NombreRevisado => ({
    ok: false,
    error,
    propuesta: siguiente(base, usados),
  });
  if (!nombre) return niega('El vector necesita un nombre (por ejemplo F_1).', 'v');
  if (!VARIABLE.test(nombre)) {
    return niega(
      `El nombre «${escrito}» no vale para una variable: letras, cifras y un subíndice con _ (por ejemplo F_1, v_A).`,
      'v',
    );
  }
  const [base] = nombre.split('_') as [string];
  const propuesta = siguiente(base, usados);
  if (esUnidad(nombre)) {
    const error = `«${nombre}» es una unidad (${nombreUnidad(nombre)}): si un vector se llamara así, «2 ${nombre}» dejaría de ser lo que es en toda la hoja. Le propongo ${propuesta}.`;
    return { ok: false, error, propuesta, unidad: true };
  }
  if (esFuncion?.(nombre)) {
    return niega(`«${nombre}» es el nombre de una función de la hoja. Le propongo ${propuesta}.`, base);
  }
  if (Object.hasOwn(usados, nombre)) return niega(`Ya hay otro vector llamado ${nombre} en esta región.`, base);
  return { ok: true, nombre };
}

export type UnidadRevisada =
  { ok: true; unidad: string; factor: number; dim: Dim | null; offset: number } | { ok: false; error: string };

export function unidadValida(escrita: string): UnidadRevisada {
  const unidad = escrita.trim();
  if (!unidad) return { ok: true, unidad, factor: 1, dim: null, offset: 0 };
  const u = unidadDe(unidad);
  return u
    ? { ok: true, unidad, factor: u.factor, dim: u.dim, offset: u.offset }
    : { ok: false, error: `No conozco la unidad «${unidad}».` };
}
