import type { Contexto } from '../../core/evaluador/contexto';
import { muestra } from '../../core/evaluador/muestra';
import { Bool, Matrix, type Valor, vec } from '../../core/evaluador/valores';
import type { Respuesta } from '../../core/grafo/tipos';
import { scalar } from '../../core/unidades/magnitud';
import type { DatoPy } from '../../math/algebra/sympy/celdas/tipos';
import type { CodeRegion } from './region';

const RESULTADO = /(?<![\p{L}\p{N}_])resultado(?![\p{L}\p{N}_])/u;

/** Whether a program leaves something for the sheet. */
export const publica = (codigo: string): boolean => RESULTADO.test(codigo);

const esNumero = (v: unknown): v is number => typeof v === 'number' && Number.isFinite(v);
const sonNumeros = (v: DatoPy): v is number[] => Array.isArray(v) && v.length > 0 && v.every(esNumero);

/** What the program left in `resultado`, as a value of the sheet; null for what the sheet has no value for. */
export function valorDe(r: DatoPy): Valor | null {
  if (esNumero(r)) return scalar(r);
  if (typeof r === 'boolean') return new Bool(r);
  if (sonNumeros(r)) return vec(r.map(scalar));
  if (!Array.isArray(r) || r.length === 0 || !r.every(sonNumeros)) return null;
  const filas = r as number[][];
  return filas.every((f) => f.length === filas[0]!.length) ? new Matrix(filas.map((f) => f.map(scalar))) : null;
}

/** Why there is no value under the cell's name. */
function motivo({ name, resultado }: CodeRegion): string {
  if (resultado === null) return `Ejecuta la celda para obtener «${name}» (resultado = …).`;
  return `«${name}» no tiene valor en la hoja: el resultado de la celda no es un número, un valor lógico ni una lista o tabla de números.`;
}

/** What the cell defines in the sheet. */
export function respuesta(celda: CodeRegion, ctx: Contexto = {}): Respuesta {
  if (!publica(celda.code)) return { kind: 'code' };
  const value = valorDe(celda.resultado);
  if (!value) return { kind: 'code', error: motivo(celda) };
  const { latex, texto } = muestra(value, ctx);
  return { kind: 'code', value, display: { latex, texto } };
}
