import { esNumeroConUnidad, soloUnidades } from '../../../../core/evaluador/corrientes';
import { unidadesCorrientes } from '../../../../core/evaluador/medidas';
import { esNumero, recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo, NodoId } from '../../../../core/lenguaje/tipos';

/** The units of 9·10⁹ N·m²/C² and of 4.18 J/(g·K), each with the number that it stands behind: nobody means letters there. */
export function compuestasTras(nodo: Nodo): ReadonlyMap<NodoId, Nodo> {
  const todas = new Map(unidadesCorrientes(nodo));
  recorre(nodo, (n) => {
    if (n.type !== 'bin' || n.op !== '/' || esNumero(n.left) || !esNumeroConUnidad(n.left)) return undefined;
    const unidades: NodoId[] = [];
    if (soloUnidades(n.right, unidades) !== null && unidades.length > 1) for (const u of unidades) todas.set(u, n.left);
    return undefined;
  });
  return todas;
}
