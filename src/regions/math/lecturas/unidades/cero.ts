import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { sumas } from '../../../../math/formulas/dato-llano';
import { ambitoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion } from '../con-sentido';
import type { Duda } from '../lecturas';
import { ayudaDeUnidad, conUnidadEscrita } from './escribe-unidad';

const esGrado = (q: Valor | undefined): boolean => isQuantity(q) && dimEq(q.dim, D.temperatura);

/** T − T₀ below T₀ := 0: beside kelvins that is the zero of the absolute scale, and a class may mean 0 °C. */
export function ceroSinEscala(e: EstadoFormula): Duda[] | null {
  const expr = e.lastResult?.error || e.lastResult?.needsSymbolic ? null : expresion(e._st);
  const esCero = (n: Nodo): boolean => {
    const q = n.type === 'id' && !n.name.startsWith('Delta') ? valorAqui(n.name, e) : undefined;
    return isQuantity(q) && q.si === 0 && !q.unit && dimIsZero(q.dim);
  };
  const suma = expr && sumas(expr).find((t) => t.some(esCero) && t.some((n) => esGrado(valorCon(n, ambitoAqui(e)))));
  const cero = suma?.find(esCero);
  if (cero?.type !== 'id') return null;
  const cambia = conUnidadEscrita(cero.name, 'degC', e);
  const otra = cambia && { otra: { boton: 'Son 0 °C', ayuda: ayudaDeUnidad(cero.name), ...cambia } };
  return [{ aviso: `«${cero.name}» vale 0 sin unidad, y aquí se leyó como 0 K.`, ...otra }];
}
