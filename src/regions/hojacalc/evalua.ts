/*
 * Turns the links of a workbook into values that formulas can use. evalua goes through the links
 * one by one and has valorEnlace read the range and attach the unit. What that throws is caught
 * per link and becomes its error text. The outcome goes two ways: a state for display under the
 * link's own name, and an answer whose values and errors are keyed by the name formulas use.
 */
import { type Celda, Matrix, type Valor } from '../../core/evaluador/valores';
import type { Respuesta } from '../../core/grafo/tipos';
import { parseUnit } from '../../core/unidades/lee';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { motivoDe } from '../../kits/comun';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { leeRango } from '../../math/hojacalc/libro/rangos';
import type { Libro } from '../../math/hojacalc/libro/tipos';
import { type Valores, valores } from '../../math/hojacalc/libro/valores';
import type { Enlace } from './puro/enlaces';
import type { EstadoEnlace } from './tipos';

export interface ValorEnlace extends Valores {
  valor: Valor;
}

/** What formulas read under a link's name: a quantity, or a matrix in the shape of its range. Throws in words. */
export function valorEnlace(libro: Libro | null, { rango, unidad }: Omit<Enlace, 'nombre'>, activa = 0): ValorEnlace {
  if (!libro) throw new Error('No hay ninguna hoja de cálculo abierta.');
  const leidos = valores(libro, leeRango(rango), { activa });
  const una = unidad ? unidadDe(unidad) : null;
  const cantidad = (n: number): Celda => (una ? quantity(n, una) : scalar(n));
  if (leidos.forma === 'escalar') return { ...leidos, valor: cantidad(leidos.valores[0]!) };
  // The values come row by row, so cell (i, j) stands at i * ncol + j: in a range of 2 by 3 the
  // last one, (1, 2), is number 5.
  const { nfil, ncol, valores: lista } = leidos;
  const filas = Array.from({ length: nfil }, (_, i) =>
    Array.from({ length: ncol }, (__, j) => cantidad(lista[i * ncol + j]!)),
  );
  return { ...leidos, valor: new Matrix(filas) };
}

/**
 * Puts a sentence with the unit's text in place of the parser's own error, since evalua shows the
 * message as the link's state.
 */
function unidadDe(texto: string): ReturnType<typeof parseUnit> {
  try {
    return parseUnit(texto);
  } catch {
    throw new Error(`La unidad «${texto}» no se reconoce.`);
  }
}

function corto({ forma, nfil, ncol }: Valores): string {
  if (forma === 'escalar') return '1 valor';
  return forma === 'matriz' ? `${nfil}×${ncol}` : `${nfil * ncol} valores`;
}

/** The name under which the sheet's formulas know a link. */
export const nombreEnFormulas = (nombre: string): string => nombreDeHoja(nombre) ?? nombre;

/** Reads every link. One that fails tells why under its own name, and leaves the others their values. */
export function evalua(
  libro: Libro | null,
  enlaces: readonly Enlace[],
): { estados: Map<string, EstadoEnlace>; respuesta: Respuesta } {
  const estados = new Map<string, EstadoEnlace>();
  const dados: Record<string, Valor> = {};
  const errores: Record<string, string> = {};
  const fallos: string[] = [];
  for (const enlace of enlaces) {
    const { nombre } = enlace;
    try {
      // Goes first because it may throw: a failed link then has neither a good state nor a value
      // when the catch records it.
      const leido = valorEnlace(libro, enlace);
      const sin = leido.encabezado ? ' (sin el encabezado)' : '';
      estados.set(nombre, { ok: true, texto: `${nombre} ← ${leido.rango}${sin}`, corto: corto(leido) });
      dados[nombreEnFormulas(nombre)] = leido.valor;
    } catch (error) {
      const texto = motivoDe(error);
      estados.set(nombre, { ok: false, texto, corto: 'error' });
      errores[nombreEnFormulas(nombre)] = texto;
      fallos.push(`«${nombre}»: ${texto}`);
    }
  }
  // With exactly one link its value is also the value of the whole answer. If that link failed,
  // dados is empty and value is left out.
  const unico = enlaces.length === 1 ? Object.values(dados)[0] : undefined;
  return {
    estados,
    respuesta: {
      valores: dados,
      errores,
      ...(unico && { value: unico }),
      display: null,
      kind: 'hojacalc',
      extra: { avisos: fallos },
    },
  };
}
