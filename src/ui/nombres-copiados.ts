import { lista } from '../core/comun/texto';
import { aliasGriego } from '../core/lenguaje/griegas';
import type { ServiciosApp } from '../core/servicios';
import { nombresDeOtros } from '../regions/base/filas';

/**
 * A copy defines the names of its original, and the last one above a reader counts: another number in the copy changes
 * answers of the original. Nobody sees that, so it is told.
 */
export function avisaNombresCopiados(app: Pick<ServiciosApp, 'doc' | 'toast'>, copias: readonly string[]): void {
  const { doc } = app;
  const repetidos = copias.flatMap((id) => {
    const r = doc.regions.get(id);
    if (!r) return [];
    const suyos = [doc.graph.nodes.get(id)?.writes ?? []].flat();
    const alias = suyos.map(aliasGriego);
    const { definidos } = nombresDeOtros(r);
    return suyos.filter((n) => definidos.has(n) && !alias.includes(n));
  });
  const nombres = [...new Set(repetidos)].map((n) => `«${n}»`);
  if (nombres.length === 0) return;
  const [estan, uno] = nombres.length === 1 ? ['está', 'Ponle'] : ['están', 'Ponles'];
  app.toast(
    `Ahora ${lista(nombres)} ${estan} dos veces en la hoja: cada fórmula toma el valor de la última que tiene encima. ${uno} otro nombre en la copia si han de ser dos cosas distintas.`,
    { tipo: 'info', ms: 8000 },
  );
}
