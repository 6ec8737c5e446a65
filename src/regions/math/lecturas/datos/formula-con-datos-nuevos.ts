import { isQuantity } from '../../../../core/evaluador/valores';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { sinPregunta } from '../../definiciones/forma';
import { nombresDe, sinMedidas } from '../../definiciones/incognitas';
import { datoDe } from '../../definiciones/pregunta';
import {
  antes,
  deDonde,
  deQueCuelga,
  ecuacion,
  formulaDe,
  type NodoHoja,
  nodosAntes,
  resultadoAqui,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { esElMismo, type Ley, sigueDe } from './otra-ley';

/** T = C + I below a newer C, where the I still comes of the older one: no press mends both. */
function mezclaria(letras: readonly string[], desde: NodoHoja, aqui: Sitio): boolean {
  const { doc } = aqui;
  const esNueva = (n: string): boolean => deDonde(n, aqui).some((de) => antes(desde.order, de.order));
  const viejas = letras.filter((n) => !esNueva(n)).flatMap((n) => deDonde(n, aqui));
  const deAntes = viejas.flatMap((de) => deQueCuelga({ id: de.id, doc }, true).filter((id) => id !== de.id));
  return deAntes.some((id) => [doc.graph.nodes.get(id)?.writes ?? []].flat().some((n) => esNueva(n)));
}

/** What a line calculates for a name: F := m·a, «F = m·a =», and F = m·a where that F was looked for. */
function calculoDe(nombre: string, s: Sentencia | null | undefined): Nodo | null {
  if (s?.type === 'define') return s.name === nombre && !s.params && datoDe(s) === null ? s.expr : null;
  if (s?.type === 'eval' && s.nombre === nombre) return s.expr;
  const { left, right } = ecuacion(s) ?? {};
  return left?.type === 'id' && left.name === nombre && right ? right : null;
}

/** «F =» below F := m·a, whose m has been given anew since: another exercise by the same formula. */
export function formulaConDatosNuevos(nombre: string, aqui: Sitio): Ley | null {
  const { doc } = aqui;
  const [suya] = deDonde(nombre, aqui).sort((a, b) => (antes(a.order, b.order) ? 1 : -1));
  const calculo = suya && calculoDe(nombre, suya.statement);
  const formula = calculo && formulaDe(suya.id, aqui);
  if (!formula) return null;
  const alli = { id: suya.id, doc };
  const letras = nombresDe(sinMedidas(calculo, alli), alli);
  const nuevos = letras.flatMap((n) => deDonde(n, aqui)).filter((de) => antes(suya.order, de.order));
  // x := y, where y := x + 1 stands above, goes on from that y
  if (nuevos.length === 0 || nuevos.some((de) => sigueDe(de, alli))) return null;
  const { statement } = suya;
  // «P = V·I = W» asked for watts: who asks anew says his own unit
  const enUnidad = !!statement && 'unit' in statement && !!statement.unit;
  const escrita = enUnidad ? formula.replace(/((?:\\coloneqq?|=).*)=[^=]*$/s, '$1') : sinPregunta(formula);
  const definida = statement?.type === 'define' ? escrita : comoDefinicion(escrita, aqui, true);
  const { value } = resultadoAqui(lecturaEn(aqui)(definida), aqui);
  const vale = valorAqui(nombre, aqui);
  // below r := 5 % the volume of an older radius r is meant
  if (!isQuantity(value) || !isQuantity(vale) || !dimEq(value.dim, vale.dim) || esElMismo(vale, value)) return null;
  // below I_2 := V/R, with the newer R, the I is the older one
  const conOtroNombre = nodosAntes(aqui, suya.order).some(
    ({ id, statement, result }) =>
      id !== suya.id &&
      statement?.type === 'define' &&
      datoDe(statement) === null &&
      !!result?.value &&
      esElMismo(result.value, value),
  );
  return conOtroNombre ? null : { escrita, definida, conDatos: false, mezcla: mezclaria(letras, suya, aqui) };
}
