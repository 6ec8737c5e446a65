import type { FilasDeBloques } from '../../../core/ajenos';
import { ponFilas, quitaFilas } from '../filas';
import { type ConCopias, dicen, huella } from './copia';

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
  const estan = (ids: readonly string[]) => ids.flatMap((id) => doc.regions.get(id) ?? []);
  return doc.history.batch(etiqueta, () => {
    const sitio = enLugarDe.length > 0 ? quitaFilas(doc, enLugarDe) : undefined;
    const lineas = ponFilas(r, filas, etiqueta, undefined, sitio);
    const otras = (r.data.copias ?? []).filter((c) => c.de === r.id && estan(c.lineas).length > 0);
    const copia = { de: r.id, que, lineas, valores: huella(r.valoresCopiados(que)), tal: dicen(estan(lineas)) };
    r.comoPropio(() => r.commit({ copias: [...otras, copia] }, etiqueta));
    return lineas;
  });
}
