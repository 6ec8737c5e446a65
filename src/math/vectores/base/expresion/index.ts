/*
 * Turns a written operation into a value in SI units plus the label, unit and factor needed to
 * show it. evalua cleans the signs, brings the vectors to one shape and gives Lector two lookups,
 * one for vectors and one for numbers. The unit is chosen afterwards from the dimension of the
 * result, so the lookups hand over no display units.
 */
import type { Dim, Unit } from '../../../../core/unidades/tipos';
import { modulo, R3 } from '../aritmetica';
import { mismaDim, oNada, unidadDe } from '../dimension';
import { Lector } from './analiza';
import { esVector, type ValorExpresion } from './cuenta';
import { nombreUnidad } from './unidad';

/** A vector of the list: plain numbers, or SI components with their dimension and unit. */
export type VectorDeLista =
  | readonly number[]
  | {
      v?: readonly number[];
      comps?: readonly number[];
      d?: Dim | null;
      dim?: Dim | null;
      unit?: Unit | null;
    };

export type ResultadoExpresion = ValorExpresion & {
  unidad: string;
  unit: Unit | null;
  /** SI value ÷ factor is the number to show. */
  factor: number;
};

type Escalar = (nombre: string) => number | { si: number; dim?: Dim | null } | null | undefined;

interface Entrada {
  v: number[];
  d: Dim | null;
  unit: Unit | null;
}

const entrada = (x: VectorDeLista): Entrada =>
  'length' in x
    ? { v: R3(x), d: null, unit: null }
    : { v: R3(x.v ?? x.comps ?? []), d: oNada(x.d ?? x.dim), unit: x.unit ?? null };

/** Computes an expression over named vectors, with units: «2A + 3B − C/2», «A·B», «AxB», «|A|». Throws sentences. */
export function evalua(escrito: string, vecs: Record<string, VectorDeLista>, escalar?: Escalar): ResultadoExpresion {
  const texto = escrito.replaceAll('−', '-').replaceAll('•', '·').trim();
  if (!texto) throw new Error('Escriba una operación: 2A + 3B, A·B, A×B, |A|…');
  const lista = new Map(Object.entries(vecs).map(([nombre, x]) => [nombre, entrada(x)]));
  const vector = (nombre: string): ValorExpresion | null => {
    const x = lista.get(nombre);
    return x ? { v: x.v, d: x.d } : null;
  };
  const numero = (nombre: string): ValorExpresion => {
    const x = escalar?.(nombre);
    const valor: ValorExpresion =
      typeof x === 'object' && x ? { s: x.si, d: oNada(x.dim) } : { s: x ?? Number.NaN, d: null };
    // A name the lookup does not know became NaN above, so this one test refuses unknown names and
    // infinite values alike.
    if (Number.isFinite(valor.s)) return valor;
    throw new Error(`«${nombre}» no es un vector de la lista ni un número de la hoja.`);
  };
  const valor = new Lector(texto, vector, numero).todo();
  // The first listed vector of the same dimension lends its unit: with A and B in cm, 2A + 3B is
  // shown in cm. For N by m there is no such vector, and the role of the product then picks J or
  // N·m.
  const suya = [...lista.values()].find((x) => x.unit && mismaDim(x.d, valor.d))?.unit;
  const unidad = nombreUnidad(
    esVector(valor) ? modulo(valor.v) : valor.s,
    valor.d,
    suya ?? null,
    suya ? undefined : valor.papel,
  );
  const unit = suya ?? unidadDe(unidad);
  // A unit of another dimension, or none, gives factor 1, so the number shown is the SI value.
  return { ...valor, unidad, unit, factor: unit && mismaDim(unit.dim, valor.d) ? unit.factor : 1 };
}
