import { conArticulo } from '../../core/evaluador/unidad';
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
