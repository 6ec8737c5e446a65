import { numeroEscrito } from '../../../core/comun/bloque';
import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import { evaluate } from '../../../core/evaluador/despacho';
import { conCorrientes, conMedidas } from '../../../core/evaluador/medidas';
import { isComplex, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { convert } from '../../../core/unidades/convierte';
import { dimIsZero } from '../../../core/unidades/dimension';
import { comoAngulo, cuentaAngulos } from './angulo';
import { type Hoja, hojaDe, ladosDe, lee } from './lee';

/** Where a text is read: what it sees, and how its field counts. */
export interface Lugar {
  ambito?: Ambito | null;
  ctx?: Contexto;
  /** What the scope answers when missing. */
  hoja?: Hoja;
  /** The unit in which the field counts: "30°" in degrees is 30, "15 %" in "%" is 15, and a bare number stays as it is. */
  unidad?: string;
}

/** «x = 3» is 3 where x has no value. */
function expresionDe(s: Sentencia, hoja: Hoja): Nodo | null {
  const [left, right] = ladosDe(s) ?? [];
  if (left?.type === 'id' && right && !hoja.esVariable?.(left.name)) return right;
  return s.type === 'equation' ? s.left : s.type === 'empty' ? null : s.expr;
}

/** The value of a text: of a definition its right side, of an equation the side that has one. Throws sentences. */
export function valor(texto: string, { ambito = null, ctx, hoja = hojaDe(ambito), unidad }: Lugar = {}): Valor {
  const escrita = lee(texto, hoja);
  const medida = conMedidas(escrita, ambito);
  const vale = (s: Sentencia): Valor => {
    const expr = expresionDe(s, hoja);
    if (!expr) throw new Error('Escribe una expresión.');
    const evalua = (n: Nodo): Valor => evaluate(n, ambito, { ...ctx, depth: 0 });
    return evalua(cuentaAngulos(unidad) ? comoAngulo(expr, evalua, unidad) : expr);
  };
  try {
    return vale(medida);
  } catch (error) {
    if (medida === escrita) throw error;
    // «5 m + 2 kg» below a mass m
    return vale(conCorrientes(escrita));
  }
}

/** Takes away the last digit, where a conversion leaves its rounding: 30° is 30, not 29.999999999999996. */
const redondo = (x: number): number => Number(x.toPrecision(15));

/** A value of the sheet as the number that a field holds; NaN when it is no real number. Throws when the unit is of another kind. */
function enSuUnidad(v: Valor, unidad?: string): number {
  if (isComplex(v)) return Math.abs(v.im) < 1e-12 ? v.re : Number.NaN;
  if (!isQuantity(v)) return Number.NaN;
  if (!unidad || (dimIsZero(v.dim) && !v.unit?.texto)) return v.si;
  return redondo(convert(v, unidad).value());
}

/** «12 500 €» and «10 000 N»: the blank that parts thousands, before a unit. */
const conUnidad = (texto: string): string =>
  /^\s*[+\-−]?[1-9]\d{0,2}(?:\s\d{3})+(?!\d)/.test(texto) ? texto.replace(/(?<=\d)\s(?=\d{3}(?!\d))/g, '') : texto;

/** The number that a text holds; NaN when its value is none. Throws a sentence when it cannot be read. */
export function numeroO(texto: string, lugar: Lugar = {}): number {
  const llano = numeroEscrito(texto);
  return Number.isNaN(llano) ? enSuUnidad(valor(conUnidad(texto), lugar), lugar.unidad) : llano;
}

/** The number of a plain field. Throws a sentence that says what to write. */
export function numero(texto: string, lugar: Lugar = {}): number {
  if (!texto.trim()) throw new Error('Falta un número.');
  const n = numeroO(texto, lugar);
  if (Number.isNaN(n)) throw new Error(`«${texto.trim()}» no es un número.`);
  return n;
}

/** A number as a field shows it, in at most so many digits: `numero` reads it back unchanged. */
export const escribeNumero = (x: number, cifras = 15): string => String(Number(x.toPrecision(cifras)) + 0);
