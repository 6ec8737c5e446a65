import { compuestaCorrienteCalcula, esNumeroConUnidad, soloUnidades } from '../../../../core/evaluador/corrientes';
import { conHijos, esNumero, recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo, NodoBin, NodoId } from '../../../../core/lenguaje/tipos';

/** The units of 9·10⁹ N·m²/C² and of 4.18 J/(g·K), with the number that they stand behind: nobody means letters there. */
export function compuestaTras(n: NodoBin): { unidades: readonly NodoId[]; cifra: Nodo } | null {
  const corriente = compuestaCorrienteCalcula(n);
  if (corriente) return { unidades: corriente.ids, cifra: corriente.cifra };
  const unidades: NodoId[] = [];
  const junta = n.op === '/' && esNumeroConUnidad(n.left) && soloUnidades(n.right, unidades) !== null;
  return junta && unidades.length > 1 && !esNumero(n.left) ? { unidades, cifra: n.left } : null;
}

/** The same tree, where the units of 9.8 m/s² are written upright: no curve runs over them. */
export function conCompuestas(nodo: Nodo): Nodo {
  const unidades = new Set<Nodo>();
  recorre(nodo, (n) => {
    if (n.type === 'bin') for (const u of compuestaCorrienteCalcula(n)?.ids ?? []) unidades.add(u);
    return undefined;
  });
  const va = (n: Nodo): Nodo => (n.type === 'id' && unidades.has(n) ? { ...n, unitHint: true } : conHijos(n, va));
  return unidades.size === 0 ? nodo : va(nodo);
}
