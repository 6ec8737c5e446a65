import type { FilasDeBloques } from '../../../core/ajenos';
import { ponFilas, quitaFilas } from '../filas';
import { type ConCopias, dice, estan, huella, intacta } from './copia';

/**
 * Writes rows below a region that hold values of it: it tells from then on when they are of before. `enLugarDe`: lines that
 * go, and in whose place they stand.
 */
export function ponCopia(
  r: ConCopias,
  que: readonly string[],
  filas: FilasDeBloques,
  etiqueta: string,
  enLugarDe: readonly string[] = [],
): string[] {
  const { doc } = r;
  const copias = r.data.copias ?? [];
  const vieja = copias.find((c) => c.lineas[0] === enLugarDe[0]);
  // what writes them took its time: they may be replaced or changed by now
  if (enLugarDe.length > 0 && !(vieja && intacta(doc, vieja))) return [];
  return doc.history.batch(etiqueta, () => {
    const sitio = vieja && quitaFilas(doc, vieja.lineas);
    const lineas = ponFilas(r, filas, etiqueta, undefined, sitio);
    const otras = copias.filter((c) => c.de === r.id && estan(doc, c).length > 0);
    const tal = estan(doc, { lineas }).map(dice);
    const copia = { de: r.id, que, lineas, valores: huella(r.valoresCopiados(que)), tal };
    r.comoPropio(() => r.commit({ copias: [...otras, copia] }, etiqueta));
    return lineas;
  });
}
