import { lista } from '../../core/comun/texto';
import type { Region } from '../../core/documento/tipos';
import { aliasGriego } from '../../core/lenguaje/griegas';
import type { ServiciosApp } from '../../core/servicios';
import { daOtrosNombres } from './renombra';

type Aplicacion = Pick<ServiciosApp, 'doc' | 'toast'>;

/** Their names come with a drawing or a whole program: nobody wrote them to have them twice. */
const CON_NOMBRES_PROPIOS = new Set(['vectores', 'programa']);

export const conNombresPropios = ({ type }: Pick<Region, 'type'>): boolean => CON_NOMBRES_PROPIOS.has(type);

/** The names that copies define, and another region too. */
function repetidos({ doc }: Aplicacion, copias: readonly string[], cuenta: (r: Region) => boolean): string[] {
  const veces = new Map<string, number>();
  for (const { writes } of doc.graph.nodes.values())
    for (const n of new Set([writes ?? []].flat())) veces.set(n, (veces.get(n) ?? 0) + 1);
  const todos = copias.flatMap((id) => {
    const r = doc.regions.get(id);
    if (!r || !cuenta(r)) return [];
    const suyos = [doc.graph.nodes.get(id)?.writes ?? []].flat();
    const alias = suyos.map(aliasGriego);
    return suyos.filter((n) => veces.get(n)! > 1 && !alias.includes(n));
  });
  return [...new Set(todos)];
}

/** Part of the step that makes the copies: a force dragged in one drawing changes nothing in the other. */
export function separaCopias(app: Aplicacion, copias: readonly string[]): void {
  const nombres = repetidos(app, copias, conNombresPropios);
  if (nombres.length > 0) daOtrosNombres(app.doc, copias, nombres);
}

/** So many names are told one by one. */
const CABEN = 6;

/**
 * A copy defines the names of its original, and the last one above a reader counts: another number in the copy changes
 * answers of the original. Nobody sees that, so it is told.
 */
export function avisaNombresCopiados(app: Aplicacion, copias: readonly string[]): void {
  const dobles = repetidos(app, copias, () => true);
  if (dobles.length === 0) return;
  const quedan = dobles.length - CABEN;
  const nombres = dobles.slice(0, quedan > 1 ? CABEN : undefined).map((n) => `«${n}»`);
  if (quedan > 1) nombres.push(`${quedan} más`);
  const estan = nombres.length === 1 ? 'está' : 'están';
  app.toast(`Ahora ${lista(nombres)} ${estan} dos veces en la hoja: en cada fórmula vale la última que tiene encima.`, {
    tipo: 'info',
    ms: 8000,
    accion: {
      rotulo: nombres.length === 1 ? 'Otro nombre en la copia' : 'Otros nombres en la copia',
      run: () => app.doc.history.batch('Otros nombres en la copia', () => daOtrosNombres(app.doc, copias, dobles)),
    },
  });
}
