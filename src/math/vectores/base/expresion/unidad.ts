import { mul } from '../../../../core/unidades/aritmetica';
import { format } from '../../../../core/unidades/formato';
import { bonito } from '../../../../core/unidades/rotulo';
import { type Dim, Quantity, type Unit } from '../../../../core/unidades/tipos';
import { dimCero, sumaDim, unidadDe } from '../dimension';

/** What a quantity is the result of: a newton-metre is a joule of work, and a joule of moment is a newton-metre. */
export type Papel = 'punto' | 'cruz' | 'momento';

const DE_TRABAJO: Readonly<Record<string, string>> = { N·m: 'J', m·N: 'J' };
const DE_MOMENTO: Readonly<Record<string, string>> = { J: 'N·m', kJ: 'kN·m', MJ: 'MN·m' };

function elegida(si: number, dim: Dim): string {
  try {
    return format(new Quantity(si || 1, dim)).unidadCruda;
  } catch {
    return '';
  }
}

/** The unit in which a computed quantity is shown. */
export function nombreUnidad(si: number, dim: Dim | null, unit: Unit | null, papel?: Papel): string {
  const dada = unit?.texto ?? '';
  if (dimCero(dim)) return /rad|°|deg/.test(dada) ? bonito(dada) : '';
  const texto = (dada || elegida(si, dim!)).replaceAll('*', '·');
  const suya = papel === 'punto' ? DE_TRABAJO[texto] : papel ? DE_MOMENTO[texto] : undefined;
  return bonito(suya ?? texto);
}

export interface UnidadProducto {
  dim: Dim | null;
  unidad: string;
  unit: Unit | null;
}

/** The unit of a product of two quantities. */
export function productoUnidad(
  ua: Unit | null,
  da: Dim | null,
  ub: Unit | null,
  db: Dim | null,
  papel?: Papel,
): UnidadProducto {
  const dim = sumaDim(da, db);
  const uno = (unit: Unit | null, d: Dim | null): Quantity => new Quantity(1, d ?? unit?.dim ?? [], unit);
  let unit: Unit | null = null;
  try {
    unit = mul(uno(ua, da), uno(ub, db)).unit;
  } catch {
    // shown in the unit of the dimension
  }
  const unidad = nombreUnidad(1, dim, unit, papel);
  return { dim, unidad, unit: unidadDe(unidad) };
}
