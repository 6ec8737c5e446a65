import { D, dimEq, dimMul, dimName, SIN_DIMENSION } from '../../../core/unidades/dimension';
import { familiaDe } from '../../../core/unidades/familias';
import type { Dim } from '../../../core/unidades/tipos';
import { dimCero, magnitudComun, unidadDe } from '../base/dimension';
import { Falla } from './falla';
import { bonito } from './numeros';
import type { Operando } from './tipos';

export interface UnidadLeida {
  unidad: string;
  factor: number;
  dim: Dim | null;
}

export function unidad(escrita: string): UnidadLeida {
  const texto = escrita.trim();
  if (!texto) return { unidad: '', factor: 1, dim: null };
  const u = unidadDe(texto);
  if (!u) throw new Falla(`No conozco la unidad «${texto}».`);
  if (u.offset) {
    throw new Falla(`«${texto}» es una escala con cero corrido (°C, °F): un vector no se mide así. Use K.`);
  }
  return { unidad: texto, factor: u.factor, dim: dimCero(u.dim) ? null : u.dim };
}

const entera = (t: string): string => (/[·/]/.test(t) ? `(${t})` : t);

/** Three units multiplied: cm³, or N·m². */
export function unidadVolumen(unidades: readonly string[]): string {
  const veces = new Map<string, number>();
  for (const u of unidades) if (u) veces.set(u, (veces.get(u) ?? 0) + 1);
  return [...veces].map(([u, n]) => `${veces.size > 1 || n > 1 ? entera(u) : u}${['', '', '²', '³'][n]}`).join('·');
}

/** The unit of a product, made of the units as written: a force along a way gives joules, its moment newton-metres. */
export function unidadProducto(a: UnidadLeida, b: UnidadLeida, tipo: 'punto' | 'cruz'): UnidadLeida {
  const dim = dimMul(a.dim ?? SIN_DIMENSION, b.dim ?? SIN_DIMENSION);
  const factor = a.factor * b.factor;
  // A moment is written in N·m, also as r × F.
  const momento = tipo === 'cruz' && dimEq(dim, D.energia) && dimEq(a.dim ?? SIN_DIMENSION, D.longitud);
  const [ua, ub] = momento ? [b.unidad, a.unidad] : [a.unidad, b.unidad];
  const texto = !ua || !ub ? ua || ub : ua === ub ? `${entera(ua)}²` : `${entera(ua)}·${entera(ub)}`;
  const trabajo = tipo === 'punto' && ua !== ub && factor === 1 && dimEq(dim, D.energia);
  return { unidad: trabajo ? 'J' : texto, factor, dim };
}

function describe({ unidad: u, dim }: Operando): string {
  const clase = dimCero(dim) ? '' : familiaDe(dim!)?.toLowerCase() || dimName(dim!);
  return `(${u || 'sin unidad'}${clase && `, ${clase}`})`;
}

/** The unit in which vectors are put together: the first one's, unless it has none. Refuses different kinds. */
export function unidadComun(ops: readonly Operando[], verbo = 'sumar'): Operando {
  const { una, otra } = magnitudComun(ops);
  if (otra < 0) return ops.find((o) => o.dim) ?? ops[0]!;
  const [a, b] = [una, otra].sort((i, j) => i - j).map((i) => ops[i]!) as [Operando, Operando];
  throw new Falla(
    `No se puede ${verbo} «${bonito(a.nombre)}» ${describe(a)} con «${bonito(b.nombre)}» ${describe(b)}: son magnitudes de distinta clase. Un vector solo se suma con otro de su misma clase: fuerza con fuerza, desplazamiento con desplazamiento.`,
  );
}
