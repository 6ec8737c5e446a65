/*
 * Cleans one saved operation against the ids of the vectors that exist. A wrong type or operand
 * rejects it whole, with null; a wrong detail only loses its key or takes a default.
 */
import { uno } from '../../../core/hoja/copia';
import {
  type OperacionVector,
  type PuntoOperacion,
  TIPOS_OPERACION,
  type TipoOperacion,
} from '../../../math/vectores/base/modelo';
import { COLORES } from '../../../math/vectores/resultados/colores';
import { saneaMapa } from '../../../math/vectores/rotulos/sanea';
import { colorDe } from './colores';
import { conValor, escalarOk, punto } from './piezas';

const opcional = <T extends string>(v: unknown, opciones: readonly T[]): T | undefined =>
  opciones.includes(v as T) ? (v as T) : undefined;

const texto = (v: unknown, tope: number): string | undefined => (typeof v === 'string' ? v.slice(0, tope) : undefined);

/**
 * A point is given by coordinates or by a text of up to 60 characters; an empty text is none.
 */
const unPunto = (p: unknown): PuntoOperacion | undefined => punto(p) ?? (texto(p, 60) || undefined);

/** The operands: vectors that exist, and before them the factor of a multiple. Null when one is missing. */
function operandos(tipo: TipoOperacion, args: unknown, hay: ReadonlySet<string>): (string | number)[] | null {
  if (!Array.isArray(args) || args.length > 20) return null;
  // ['k_1', 'v1'] in a multiple is a factor and an id; in other types both must be ids.
  const limpios = args.map((a, i) =>
    tipo === 'escalar' && i === 0 ? escalarOk(a) : hay.has(a) ? (a as string) : null,
  );
  // Compared with null, so a factor of 0 stays.
  return limpios.includes(null) ? null : (limpios as (string | number)[]);
}

export function saneaOperacion(
  o: Readonly<Record<string, unknown>>,
  id: string,
  hay: ReadonlySet<string>,
): OperacionVector | null {
  const tipo = uno(o.tipo, TIPOS_OPERACION, '' as TipoOperacion);
  const args = tipo && operandos(tipo, o.args, hay);
  if (!args) return null;
  // A bad coefficient becomes 1 instead of going away, which would shift those after it: ['?', 2]
  // gives [1, 2].
  const coef = Array.isArray(o.coef) ? o.coef.slice(0, 20).map((c) => escalarOk(c) ?? 1) : undefined;
  // Here one bad point drops the whole list further down, since their places could not be kept.
  const puntos = Array.isArray(o.puntos) ? o.puntos.slice(0, 3).map(unPunto) : undefined;
  return conValor<OperacionVector>({
    id,
    tipo,
    args,
    nombre: texto(o.nombre, 40),
    color: colorDe(o.color, COLORES.resultante),
    metodo: opcional(o.metodo, ['puntaCola', 'paralelogramo', 'componentes']),
    estilo: opcional(o.estilo, ['triangulo', 'paralelogramo', 'proyeccion']),
    coef,
    punto: unPunto(o.punto),
    puntos: puntos?.every((p) => p !== undefined) ? puntos : undefined,
    constante: escalarOk(o.constante) ?? undefined,
    puntoPlano: unPunto(o.puntoPlano),
    rotulos: saneaMapa(o.rotulos) ?? undefined,
  });
}
