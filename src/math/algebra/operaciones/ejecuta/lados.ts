import type { ContextoOperacion, DatosOperacion } from '../../../../core/ajenos';
import { isQuantity } from '../../../../core/evaluador/valores';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { bonito, unitLatex } from '../../../../core/unidades/rotulo';
import { valor } from '../../../formulas/lectura-llana';
import { num, tex } from './escribe';
import { llano, numero, vacio } from './lee';
import type { Angulo, Datos, Lado } from './resuelve-triangulo';

const LADOS: readonly Lado[] = ['a', 'b', 'c'];
const ANGULOS: readonly Angulo[] = ['A', 'B', 'C'];

/** How the lengths and areas of a triangle are written: 7 km, 49 km². */
export interface Escala {
  largo(x: number): string;
  area(x: number): string;
  /** The same in plain text. */
  texto(x: number, cifras: number): string;
  /** The unit behind a number in plain text, with its blank. */
  unidad: string;
}

function escala(unidad: string): Escala {
  const u = unitLatex(unidad);
  const detras = unidad && ` ${bonito(unidad)}`;
  return {
    largo: (x) => tex(x) + u,
    area: (x) => tex(x) + (u && `${u}^{2}`),
    texto: (x, cifras) => num(x, cifras) + detras,
    unidad: detras,
  };
}

/** The unit that a side was typed in; empty for a bare number. What is no length is told so when it is read in metres. */
function unidadDe(escrito: string, ctx: ContextoOperacion): string {
  const v = valor(llano(escrito), { ambito: ctx.scope });
  if (!isQuantity(v) || dimIsZero(v.dim)) return '';
  return (dimEq(v.dim, D.longitud) && v.unit?.texto) || 'm';
}

/** The fields that were filled in: angles in degrees, and all sides in the unit of the first. */
export function datosDeTriangulo(d: DatosOperacion, ctx: ContextoOperacion): { datos: Datos; en: Escala } {
  const lados = LADOS.filter((k) => !vacio(d[k]));
  const unidades = lados.map((k) => unidadDe(d[k]!, ctx));
  const [unidad = ''] = unidades;
  if (unidades.some((u) => !u !== !unidad)) {
    throw new Error('Escribe la unidad en todos los lados, o en ninguno.');
  }
  const leidos = [
    ...lados.map((k) => [k, numero(d[k], ctx, unidad ? { unidad } : {})]),
    ...ANGULOS.filter((k) => !vacio(d[k])).map((k) => [k, numero(d[k], ctx, { unidad: '°' })]),
  ];
  return { datos: Object.fromEntries(leidos) as Datos, en: escala(unidad) };
}
