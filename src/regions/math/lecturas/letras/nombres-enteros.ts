import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { medidasDe } from '../../../../core/lenguaje/medidas';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoId, Sentencia } from '../../../../core/lenguaje/tipos';
import { conNodos } from '../../../../math/algebra/sympy/texto/pegadas';

/**
 * Economics writes IT = 50Q and CT = 500 + 20Q, and then IT = CT: a name of several letters that one line says what it is, and
 * another one reads, is no product. The graph knows of both.
 */
export function conNombresEnteros(s: Sentencia, seDice: (nombre: string) => boolean): Sentencia {
  const puede = (n: Nodo): n is NodoId =>
    n.type === 'id' && !n.unitHint && /^[A-Z][A-Za-z]/.test(n.name) && letrasDe(n.name) !== null;
  const nombres = new Set<string>();
  let unidades: Set<Nodo> | undefined;
  // IT = CT asks for no unit, and f = Hz does
  for (const lado of nodosDe(s.type === 'eval' && s.alt && puede(s.alt.left) ? s.alt : s))
    recorre(lado, (n) => {
      if (!puede(n)) return undefined;
      unidades ??= new Set(medidasDe(s).flatMap((m) => m.simbolos.map((x) => x.nodo)));
      if (!unidades.has(n)) nombres.add(n.name);
      return undefined;
    });
  if (nombres.size === 0) return s;
  const enteros = new Set([...nombres].filter(seDice));
  const leida = { trasNumero: [...(s.trasNumero ?? []), ...nombres] };
  if (enteros.size === 0) return { ...s, ...leida };
  const va = (n: Nodo): Nodo =>
    n.type === 'id' && enteros.has(n.name) && !unidades!.has(n)
      ? { ...n, unitHint: false, entero: true }
      : conHijos(n, va);
  const escrita = s.type === 'eval' && s.alt && s.unit?.type === 'id' && enteros.has(s.unit.name) ? s.alt : s;
  return { ...conNodos(escrita, va), ...leida };
}
