import { cifra } from '../../../../core/evaluador/frase';
import { isQuantity } from '../../../../core/evaluador/valores';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { ayudaDeUnidad, conUnidadEscrita } from '../unidades/escribe-unidad';

/** «α = º» below α := 30: nobody has an angle of thirty radians. */
export function gradosPedidos(e: EstadoFormula): Duda | null {
  const { _st: s, lastResult } = e;
  const valor = lastResult?.value;
  if (s?.type !== 'eval' || s.expr.type !== 'id' || !isQuantity(valor) || valor.unit?.texto !== 'deg') return null;
  const { name } = s.expr;
  const suyo = valorAqui(name, e);
  if (!isQuantity(suyo) || suyo.unit || !suyo.isDimensionless() || Math.abs(suyo.si) <= 2 * Math.PI) return null;
  const cambia = conUnidadEscrita(name, 'deg', e);
  const otra = cambia && { boton: 'Son grados', ayuda: ayudaDeUnidad(name), ...cambia };
  return {
    aviso: `«${name}» vale ${cifra(suyo.si)} sin unidad, que se leyó como radianes.`,
    aLaVista: true,
    ...(otra && { otra }),
  };
}
