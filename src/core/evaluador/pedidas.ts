import { toText } from '../lenguaje/imprime';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, Sentencia, SentenciaEval } from '../lenguaje/tipos';
import { dimEq } from '../unidades/dimension';
import { parseUnit } from '../unidades/lee';
import type { Ambito } from './contexto';
import { soloUnidades } from './corrientes';
import { Lugar } from './lugar';
import { conMedidas } from './medidas';
import { enMolesPorLitro } from './molar';
import { esUnidadConCifra, potencia } from './sin-sombrero';
import { isQuantity } from './valores';
import { variableOFallo } from './variables';

/** What is a unit only behind «=», and a name elsewhere: m3, kg/m3, M. */
const unidades = new WeakMap<Nodo, Nodo | null>();

function unidadEn(n: Nodo): Nodo | null {
  let unidad = unidades.get(n);
  if (unidad !== undefined) return unidad;
  const conCifra = [...freeNames(n).vars].some(esUnidadConCifra) ? potencia(n) : null;
  unidad = enMolesPorLitro(n) ?? (conCifra && soloUnidades(conCifra, []) !== null ? conCifra : null);
  unidades.set(n, unidad);
  return unidad;
}

/** Whether what stands behind «=» may be such a unit. */
export const puedePedirse = (n: Nodo): boolean => unidadEn(n) !== null;

/** «V = m3» below a volume V and «c = M» below a concentration ask for their value in that unit; null for any other equation. */
export function comoUnidadPedida(s: Sentencia, ambito: Ambito | null): SentenciaEval | null {
  const unit = s.type === 'equation' && !s.symbolic ? unidadEn(s.right) : null;
  if (!unit || s.type !== 'equation') return null;
  const dim = new Lugar(s, ambito, conMedidas).dim(s.left);
  const pedida = parseUnit(toText(unit)).dim;
  if (!dim || !dimEq(dim, pedida, true)) return null;
  const otra = [...freeNames(s.right).vars].some((n) => {
    const v = variableOFallo(n, ambito, undefined);
    return v !== undefined && (esUnidadConCifra(n) || (isQuantity(v) && dimEq(v.dim, pedida, true)));
  });
  return otra ? null : { type: 'eval', expr: s.left, unit, alt: s };
}
