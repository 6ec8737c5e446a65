import type { GrafoHoja } from '../../../../core/documento/tipos';
import { isQuantity } from '../../../../core/evaluador/valores';
import { contiene } from '../../../../core/lenguaje/arbol';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { enExpresion } from './en-funciones';
import type { SinGrado } from './hallado';
import { enCocientes, enSumas } from './junto-a-angulos';
import { type Lugar, lugarDe, nombreEn } from './lugar';
import { DA_ANGULO } from './partes';

/** The angles of a formula that are as large as only degrees are, and have no unit. `buscadas`: letters that it is solved for. */
export function halla(
  graph: GrafoHoja,
  id: string,
  s: Sentencia | null | undefined,
  buscadas: readonly string[] = [],
): SinGrado[] {
  const lados = nodosDe(s);
  if (!s || lados.length === 0) return [];
  return enLados(lados, lugarDe(graph, id, s.type === 'define' ? s.params : buscadas));
}

/** The same of the sides of an equation, or of one expression alone. */
export function enLados(lados: readonly Nodo[], lugar: Lugar): SinGrado[] {
  const enFunciones = lados.flatMap((n) => [...enExpresion(n, lugar)]);
  return hayAngulos(lados, lugar)
    ? [...enFunciones, ...enSumas(lados, lugar), ...enCocientes(lados, lugar)]
    : enFunciones;
}

function hayAngulos(lados: readonly Nodo[], lugar: Lugar): boolean {
  if (lados.some((lado) => contiene(lado, (n) => n.type === 'call' && DA_ANGULO.test(n.name)))) return true;
  return lados.some((lado) =>
    [...freeNames(lado).vars].some((n) => {
      const v = nombreEn(n, lugar);
      return n === 'deg' || (isQuantity(v) && dimEq(v.dim, D.angulo) && !dimIsZero(v.dim));
    }),
  );
}
