import { PEGADAS } from '../unidades/alias';
import { isUnit, parseUnit, resolveSym } from '../unidades/lee';
import { UnaUnidad } from '../unidades/magnitud';
import { recuerda } from '../unidades/memo';
import { type Quantity, Unit } from '../unidades/tipos';

const ESCALAS = new WeakMap<Quantity, Unit>();

/**
 * One of the unit of that name, or null. The shifted scales count as one degree of difference, as they do inside
 * J/(kg·°C); a temperature written as a number and its scale is put right where the two are multiplied.
 */
export const unaUnidad = recuerda((nombre: string): Quantity | null => {
  if (!isUnit(nombre)) return null;
  const unidad = parseUnit(nombre);
  const { dim, factor, offset, texto } = unidad;
  const una = new UnaUnidad(factor, dim, offset ? new Unit(dim, factor, 0, texto) : unidad);
  if (offset) ESCALAS.set(una, unidad);
  return una;
});

/** The shifted scale of a value that `unaUnidad` made from its name: 25 of it is a temperature, not 25 degrees more. */
export const escalaDe = (una: Quantity): Unit | undefined => ESCALAS.get(una);

/** The unit's Spanish name, or its symbol. */
export const nombreUnidad = (sym: string): string => resolveSym(sym)?.nombre || sym;

const FEMENINA = /(a|ón|dad)$/;
const MASCULINAS = new Set(['tesla', 'día']);

/** The unit's Spanish name with its article: "la hora", "el tesla". */
export function conArticulo(sym: string): string {
  const nombre = resolveSym(sym)?.nombre;
  if (!nombre || PEGADAS.has(sym)) return `la unidad «${sym}»`;
  const primera = nombre.split(' ')[0]!;
  return `${FEMENINA.test(primera) && !MASCULINAS.has(primera) ? 'la' : 'el'} ${nombre}`;
}
