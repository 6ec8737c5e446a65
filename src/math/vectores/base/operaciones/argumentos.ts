import type { Dim, Unit } from '../../../../core/unidades/tipos';
import { dimEnPalabras, magnitudComun, oNada } from '../dimension';
import { legible, num } from '../escribe';
import { lee } from '../lee';
import { leeMagnitud } from '../magnitud';
import { rotuloTex } from '../nombre';
import { pareja } from '../pareja';
import { normaliza } from '../texto';
import type { FallaVector, LecturaVector, OpLectura } from '../tipos';

export interface OpcionesOperacion extends OpLectura {
  /** Of the vectors, in order, as steps and messages call them. */
  nombres?: readonly string[];
  /** Of a sum's result; "R" when absent. */
  nombreResultado?: string;
  /** The area of the triangle, not of the parallelogram. */
  triangulo?: boolean;
}

/** A reading, plain components, or a text. */
export type Argumento = LecturaVector | FallaVector | readonly number[] | string | number | Escalar;

/** A factor or a constant, with how it is written in steps. */
export interface Escalar {
  si: number;
  dim?: Dim | null;
  unit?: Unit | null;
  texto?: string;
}

const LETRAS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';

export const nombres = (op: OpcionesOperacion, k: number): string[] =>
  Array.from({ length: k }, (_, i) => op.nombres?.[i] || LETRAS[i] || `A_${i + 1}`);

export const esLectura = (a: unknown): a is LecturaVector | FallaVector =>
  typeof a === 'object' && a !== null && 'avisos' in a && 'ok' in a;

function deNumeros(lista: readonly number[], quien: string): LecturaVector {
  const comps = lista.map(Number);
  if (!comps.every(Number.isFinite)) {
    throw new Error(`${quien || 'El vector'} tiene una componente que no es un número.`);
  }
  return {
    ok: true,
    n: comps.length as 2 | 3,
    comps,
    valores: comps,
    dim: null,
    unidad: '',
    factor: 1,
    unit: null,
    forma: 'componentes',
    avisos: [],
    error: null,
    legible: legible(comps, ''),
  };
}

/** An argument as a vector. Throws what is wrong with it, under its name. */
export function comoVector(a: Argumento | undefined, op: OpLectura, quien = ''): LecturaVector {
  if (Array.isArray(a)) return deNumeros(a, quien);
  const r = esLectura(a) ? a : lee(a, op);
  if (r.ok) return r;
  throw new Error(quien ? `${quien}: ${r.error}` : r.error);
}

export function comoEscalar(k: Argumento | undefined, op: OpLectura): Required<Escalar> {
  if (typeof k === 'number') return { si: k, dim: null, unit: null, texto: num(k) };
  if (typeof k === 'object' && 'si' in k) {
    return { si: k.si, dim: oNada(k.dim), unit: k.unit ?? null, texto: k.texto ?? num(k.si) };
  }
  const texto = normaliza(k);
  const { si, dim, unit } = leeMagnitud(texto, op);
  return { si, dim, unit, texto };
}

/** All in space as soon as one is: a plane vector has z = 0 there. */
export function igualaN(vs: readonly LecturaVector[], noms: readonly string[], avisos: string[]): LecturaVector[] {
  const n = Math.max(...vs.map((v) => v.n)) as 2 | 3;
  return vs.map((v, i) => {
    if (v.n === n) return v;
    avisos.push(`${noms[i]} es un vector del plano: en el espacio se tomó con z = 0, que es lo que es.`);
    return { ...v, n, comps: [...v.comps, 0], valores: [...v.valores, 0] };
  });
}

/** The two vectors of an operation, with their names in texts and formulas and what they say of each other. */
export function dos(args: readonly Argumento[], op: OpcionesOperacion, avisos: string[], falta: string) {
  if (args.length !== 2) throw new Error(falta);
  const noms = nombres(op, 2) as [string, string];
  const leidos = noms.map((n, i) => comoVector(args[i], op, n));
  const [a, b] = igualaN(leidos, noms, avisos) as [LecturaVector, LecturaVector];
  return { noms, a, b, par: pareja(a.comps, b.comps), tA: rotuloTex(noms[0]), tB: rotuloTex(noms[1]) };
}

export interface UnidadComun {
  dim: Dim | null;
  unit: Unit | null;
  unidad: string;
}

/** The unit of a sum: all terms are of one magnitude. */
export function unidadDeSuma(
  vs: readonly LecturaVector[],
  noms: readonly string[],
  verbo: 'sumar' | 'restar',
): UnidadComun {
  const { una: k, otra: i } = magnitudComun(vs);
  const una = vs[k] ?? { dim: null, unit: null, unidad: '' };
  if (i >= 0) {
    const [v, suya, otra] = [vs[i]!, noms[k], noms[i]];
    throw new Error(
      `No se puede ${verbo} ${suya} (${dimEnPalabras(una.dim, una.unidad)}) con ${otra} (${dimEnPalabras(v.dim, v.unidad)}): solo se ${verbo === 'restar' ? 'restan' : 'suman'} vectores de la misma magnitud física. Al ponerlos punta con cola, la flecha de ${otra} tendría que medirse con la misma regla que la de ${suya}, y una fuerza no se mide en metros.`,
    );
  }
  return { dim: una.dim, unit: una.unit, unidad: una.unidad };
}
