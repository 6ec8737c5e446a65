import type { EntradaPaleta, ObjetoEscena, TipoEscena } from './tipos';
import { claveDe } from './vivo';

export const CLASES: Record<TipoEscena, string> = {
  vector: 'vector',
  punto: 'punto',
  texto: 'texto',
  linea: 'línea',
  poligono: 'polígono',
  superficie: 'superficie',
  arco: 'arco',
};

export const seEstiliza = (o: ObjetoEscena): boolean => o.seleccionable !== false;

/** What the palette offers for these objects: an entry for each group, in their order. */
export function candidatosPaleta(lista?: readonly ObjetoEscena[] | null): EntradaPaleta[] {
  const entradas = new Map<string, EntradaPaleta>();
  const cuentas = new Map<string, number>();
  for (const o of lista ?? []) {
    const clave = claveDe(o);
    if (!clave || !seEstiliza(o)) continue;
    const ya = entradas.get(clave);
    const id = o.id ?? clave;
    if (ya) {
      ya.ids.push(id);
      continue;
    }
    let nombre = o.etiqueta || o.nombre;
    const propio = !!nombre;
    if (!nombre) {
      const n = (cuentas.get(o.tipo) ?? 0) + 1;
      cuentas.set(o.tipo, n);
      nombre = `${CLASES[o.tipo] ?? o.tipo} ${n}`;
    }
    entradas.set(clave, { clave, id, tipo: o.tipo, nombre, propio, ids: [id] });
  }
  return [...entradas.values()];
}
