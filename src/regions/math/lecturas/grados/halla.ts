import type { GrafoHoja } from '../../../../core/documento/tipos';
import { isQuantity } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe, statementReads } from '../../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { enExpresion } from './en-funciones';
import type { SinGrado } from './hallado';
import { enCocientes, enSumas } from './junto-a-angulos';
import { type Lugar, lugarDe, nombreEn } from './lugar';
import { DA_ANGULO } from './partes';

/** The angles of a formula that are as large as only degrees are, and have no unit. */
export function halla(graph: GrafoHoja, id: string, s: Sentencia | null | undefined): SinGrado[] {
  const lados = nodosDe(s);
  if (!s || lados.length === 0) return [];
  const lugar = lugarDe(graph, id, s.type === 'define' ? s.params : null);
  const enFunciones = lados.flatMap((n) => [...enExpresion(n, lugar)]);
  return hayAngulos(s, lugar) ? [...enFunciones, ...enSumas(lados, lugar), ...enCocientes(lados, lugar)] : enFunciones;
}

function hayAngulos(s: Sentencia, lugar: Lugar): boolean {
  let daAngulo = false;
  for (const lado of nodosDe(s))
    recorre(lado, (n) => {
      daAngulo ||= n.type === 'call' && DA_ANGULO.test(n.name);
    });
  if (daAngulo) return true;
  return [...statementReads(s).vars].some((n) => {
    const v = nombreEn(n, lugar);
    return n === 'deg' || (isQuantity(v) && dimEq(v.dim, D.angulo) && !dimIsZero(v.dim));
  });
}
