import { unidadEnFormula } from '../../core/escritura';
import type { Lectura } from '../../core/evaluador/contexto';
import { conArticulo } from '../../core/evaluador/unidad';
import { isQuantity } from '../../core/evaluador/valores';
import { isUnit } from '../../core/unidades/lee';
import type { OtraLectura } from './cociente';

/** «h := 5 m» typed with its blank, below a variable m. */
const MEDIDA = /^(.*\\coloneq\s*-?(?:\d|\{,\}|\.)+)\\,([a-zA-Z])(?=\s*(?:=[^=]*)?$)/;

/** The measure with its letter as the unit that it is; anything else as it was. */
export const conMedida = (latex: string): string =>
  latex.replace(MEDIDA, (todo, antes: string, letra: string) =>
    isUnit(letra) ? `${antes}\\,\\mathrm{${letra}}` : todo,
  );

/** The measure as a number times the variable of that name, and what tells that it was not read so. */
export function comoProducto(latex: string, esVariable: (nombre: string) => boolean): OtraLectura | null {
  const letra = conMedida(latex) === latex ? undefined : MEDIDA.exec(latex)?.[2];
  if (!letra || !esVariable(letra)) return null;
  return {
    unidad: `tu variable ${letra}`,
    latex: latex.replace(MEDIDA, '$1$2'),
    aviso: `«${letra}» se leyó como ${conArticulo(letra)}, no como tu variable.`,
  };
}

/** «h := 2 m», with a variable m above. In «2g·h» nobody thinks of the gram. */
const SOLO_UNIDAD = /^(.*\\coloneq\s*-?(?:\d|\{,\}|\.)+)\s*([a-zA-Z]+)(\s*=?\s*)$/;

/**
 * The same definition with its letters written as the unit, and how that unit is called; null where none was hidden.
 * In «b := 2a» with a plain number a nobody thinks of the year.
 */
export function comoUnidad(
  latex: string,
  lecturas: readonly Lectura[],
  valor: unknown,
): { unidad: string; latex: string } | null {
  const [, antes, sym = '', cola = ''] = SOLO_UNIDAD.exec(latex) ?? [];
  if (!antes || !isQuantity(valor) || valor.isDimensionless()) return null;
  const unidad = lecturas.find((l) => l.nombre === sym)?.unidad;
  return unidad ? { unidad, latex: `${antes}\\,${unidadEnFormula(sym).replace(/^\\,/, '')}${cola}` } : null;
}
