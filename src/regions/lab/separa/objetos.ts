import type { ObjetoPlano } from '../tipos';

const finito = (p: unknown): boolean =>
  Array.isArray(p) && typeof p[0] === 'number' && Number.isFinite(p[0]) && Number.isFinite(p[1]);
const hueco = (p: unknown): boolean => p === null;

/** The object as it can be drawn, itself when nothing is wrong with it; null when nothing is left. */
function limpio(o: ObjetoPlano): ObjetoPlano | null {
  if (typeof o !== 'object' || o === null) return null;
  switch (o.tipo) {
    case 'linea':
      if (!Array.isArray(o.pts)) return o;
      if (!o.pts.some(finito)) return null;
      return o.pts.every((p) => hueco(p) || finito(p)) ? o : { ...o, pts: o.pts.map((p) => (finito(p) ? p : null)) };
    case 'puntos':
      if (!Array.isArray(o.pts) || (o.pts.length > 0 && o.pts.every(finito))) return o;
      return o.pts.some(finito) ? { ...o, pts: o.pts.filter(finito) } : null;
    case 'area':
      return !Array.isArray(o.pts) || o.pts.every((p) => hueco(p) || finito(p)) ? o : null;
    case 'vector':
      return [o.de, o.a].every((p) => p === undefined || finito(p)) ? o : null;
    case 'texto':
      return Number.isFinite(o.x) && Number.isFinite(o.y) ? o : null;
    default:
      return o;
  }
}

/** What can be drawn of a list. A sound list comes back itself: who animates its objects moves them in place. */
export function limpiaObjetos(lista: ObjetoPlano[]): ObjetoPlano[] {
  const limpios = lista.map(limpio);
  return limpios.every((o, i) => o === lista[i]) ? lista : limpios.filter((o) => o !== null);
}
