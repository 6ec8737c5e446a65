import { coma } from '../../core/comun/texto';
import { nameToLatex } from '../../core/escritura';
import type { Ambito } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity, type Valor, vec } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { format } from '../../core/unidades/formato';
import type { Quantity } from '../../core/unidades/tipos';
import type { Comprobacion, Solucion } from './tipos';

type Solucionada = ReadonlyMap<string, Quantity>;

const escrita = (q: Quantity): string => coma(format(q, { sig: 6 }).texto);

/** Written as a short decimal already: 3, −1.25. */
const YA_DECIMAL = /^-?\d+(?:\.\d{1,4})?$/;

/** The decimal values of solutions that are exact expressions, or that have a unit. */
export function decimales(valores: readonly Solucionada[], exactas: readonly (readonly string[])[]): string {
  return valores
    .flatMap((s, i) =>
      [...s].flatMap(([nombre, q], j) => {
        const exacta = YA_DECIMAL.test(exactas[i]?.[j]?.trim() ?? '');
        // the answer itself says it, with its unit when there is only one
        if (exacta && (q.isDimensionless() || valores.length === 1)) return [];
        return [`${nombre} ${exacta ? '=' : '≈'} ${escrita(q)}`];
      }),
    )
    .join(' · ');
}

const COMPRUEBA = 4;

function lado(nodo: Nodo, ambito: Ambito): Quantity | null {
  try {
    const v = evaluate(nodo, ambito, {});
    return isQuantity(v) && Number.isFinite(v.si) ? v : null;
  } catch {
    return null;
  }
}

/** Each solution put into its equations: both sides with their values. */
export function comprueba(
  ecuaciones: readonly NodoCmp[],
  valores: readonly Solucionada[],
  ambito: Ambito,
): Comprobacion[] {
  return valores.slice(0, COMPRUEBA).flatMap((s) => {
    const con = conLocales(ambito, Object.fromEntries(s));
    const quien = [...s].map(([n, q]) => `${nameToLatex(n)} = ${format(q, { sig: 6 }).latex}`).join(',\\ ');
    return ecuaciones.flatMap(({ op, left, right }) => {
      const [a, b] = [lado(left, con), lado(right, con)];
      if (op !== '=' || !a || !b) return [];
      const bien = Math.abs(a.si - b.si) <= 1e-6 * Math.max(1, Math.abs(a.si), Math.abs(b.si));
      const [izquierda, derecha] = [a, b].map((q) => format(q, { sig: 6 }).latex);
      return [{ bien, latex: `${quien}:\\quad ${izquierda} ${bien ? '=' : '\\neq'} ${derecha}` }];
    });
  });
}

/**
 * What the sheet gets, by name. A single solution defines every unknown, or the name that was given. Several do not
 * define the unknown anew: they need a name of their own, and are its column.
 */
export function publicables({ valores, incognitas }: Solucion, nombre: string | undefined): Record<string, Valor> {
  if (!nombre) return valores.length === 1 ? Object.fromEntries(valores[0]!) : {};
  const cual = incognitas.includes(nombre) ? nombre : incognitas[0]!;
  const [uno, ...mas] = valores.flatMap((s) => s.get(cual) ?? []);
  return uno ? { [nombre]: mas.length > 0 ? vec([uno, ...mas]) : uno } : {};
}
