import { constantesDe } from '../../../../core/evaluador/constante-o-letra';
import { NOMBRE_PROPIO } from '../../../../core/evaluador/constantes';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { muestra } from '../../../../core/evaluador/muestra';
import { loQueVale } from '../../../../core/evaluador/variables';
import { conHijos } from '../../../../core/lenguaje/arbol';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { conNodos } from '../texto/pegadas';

/**
 * P·V = n·R·T below a resistance R := 4 Ω speaks of the constant of gases: the equation with the constant by its other name, and
 * what is said of it.
 */
export function conConstantes(s: Sentencia, ambito: Ambito): { st: Sentencia; avisos: string[] } {
  const ecuacion = s.type === 'equation' ? s : s.type === 'eval' ? s.alt : undefined;
  const vale = loQueVale(ambito);
  const tapadas = (ecuacion ? constantesDe(ecuacion, ambito, ecuacion.tail?.trim()) : []).flatMap((n) => {
    const suya = vale(n);
    return suya ? [{ n, suya }] : [];
  });
  const va = (n: Nodo): Nodo =>
    n.type === 'id' && !n.unitHint && tapadas.some((t) => t.n === n.name)
      ? { ...n, name: NOMBRE_PROPIO[n.name]! }
      : conHijos(n, va);
  const avisos = tapadas.map(
    ({ n, suya }) => `«${n}» es aquí la constante, y no tu variable, ${muestra(suya, { sig: 6 }).texto}.`,
  );
  return { st: tapadas.length > 0 ? conNodos(s, va) : s, avisos };
}
