import { claveDe, nombreDeClase } from '../pinta/estilo';
import type { ClaseObjeto, ObjetoPlano } from '../tipos';

/** What the palette styles at once: one object, or all of a group. */
export interface EntradaPaleta {
  clave: string;
  /** The first of its objects. */
  id: string;
  tipo: ClaseObjeto;
  nombre: string;
  /** The name is the object's own. */
  propio: boolean;
  ids: string[];
}

/** Loose texts are captions that their owner writes by the dozen. */
const seEstiliza = (o: ObjetoPlano): boolean => o.tipo !== 'texto' || !!o.nombre || !!o.grupo;

/** The entries of the palette, in drawing order; unnamed ones are counted by kind. */
export function candidatosPaleta(objs: readonly ObjetoPlano[]): EntradaPaleta[] {
  const entradas = new Map<string, EntradaPaleta>();
  const cuentas = new Map<ClaseObjeto, number>();
  for (const o of objs) {
    const clave = claveDe(o);
    if (o.id === undefined || clave === null || !seEstiliza(o)) continue;
    const ya = entradas.get(clave);
    if (ya) {
      ya.ids.push(o.id);
      continue;
    }
    const n = (cuentas.get(o.tipo) ?? 0) + 1;
    if (!o.nombre) cuentas.set(o.tipo, n);
    const nombre = o.nombre || `${nombreDeClase(o.tipo)} ${n}`;
    entradas.set(clave, { clave, id: o.id, tipo: o.tipo, nombre, propio: !!o.nombre, ids: [o.id] });
  }
  return [...entradas.values()];
}
