import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { soloUnidades } from '../../../../core/evaluador/corrientes';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { cientificaVolada } from '../../../../core/evaluador/frase';
import { conArticulo } from '../../../../core/evaluador/unidad';
import { isQuantity } from '../../../../core/evaluador/valores';
import { nombresSueltos } from '../../../../core/lenguaje/medidas';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { type Dim, Quantity } from '../../../../core/unidades/tipos';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { ambitoAqui, medidaAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Remedio } from '../lecturas';
import { faltaUnidad } from '../unidades/falta-unidad';

/** «No se puede convertir 9 A·L a W»: the letter that stands for something else on this sheet, or for nothing yet. */

export const escrito = (q: Quantity): string => cientificaVolada(comaEnTexto(Units.format(q, { sig: 4 }).texto));

/** P = I·V = W below a volume V, and n = P·V/(R·T) = mol below a resistance R. */
function deOtroEjercicio(expr: Nodo, pedida: Dim, ambito: Ambito, e: EstadoFormula): Remedio | null {
  const sale = (nombre: string, q: Quantity): boolean => {
    const value = valorCon(expr, capa(ambito, nombre, q));
    return isQuantity(value) && dimEq(value.dim, pedida, true);
  };
  for (const nombre of freeNames(expr).vars) {
    const suya = medidaAqui(nombre, e);
    if (!suya) continue;
    const fisica = constanteFisica(nombre);
    const vale = `«${nombre}» es aquí tu variable, ${escrito(suya)}`;
    if (fisica && sale(nombre, fisica))
      return { explica: `${vale}, y no la constante, ${escrito(fisica)}. Ponle otro nombre a una de las dos.` };
    const otra = letraDeLey(nombre)?.mide.find((unidad) => {
      const u = parseUnit(unidad);
      return sale(nombre, new Quantity(suya.si, u.dim, u));
    });
    if (otra) return { explica: `${vale}. En esta fórmula es otra cosa: dale su valor justo encima.`, define: nombre };
  }
  return null;
}

/** The T of f = 1/T = Hz, which nobody means as the tesla. */
function sinValor(expr: Nodo, e: EstadoFormula): Remedio | null {
  const letra = nombresSueltos({ type: 'eval', expr, unit: null }).find(
    ({ name }) => UNIDADES_DE_LETRA.has(name) && valorAqui(name, e) === undefined,
  )?.name;
  return letra
    ? { explica: `«${letra}» no tiene valor más arriba y se leyó como ${conArticulo(letra)}.`, define: letra }
    : null;
}

export function letraDeOtraCosa(e: EstadoFormula): Remedio | null {
  const { _st: s, lastResult } = e;
  const pide = (s?.type === 'eval' || s?.type === 'define') && s.unit && s.expr ? s : null;
  const unidad = lastResult?.errorName === 'ErrorDimensional' && pide ? soloUnidades(pide.unit!, []) : null;
  if (!unidad || !pide?.expr || pide.expr.type === 'id') return null;
  const { dim } = parseUnit(unidad);
  const suelta = sinValor(pide.expr, e);
  // m = n·M = g below a plain n
  if (suelta || faltaUnidad(e)?.segura) return suelta;
  return deOtroEjercicio(pide.expr, dim, ambitoAqui(e), e);
}
