import { R3 } from '../../../math/vectores/base/aritmetica';
import type { Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { avisa } from '../avisa';
import { esFuncion } from '../lecturas';
import type { VectoresRegion } from '../region';
import type { Cambio } from '../tipos';

export function borra(r: VectoresRegion, id: string): void {
  const v = r._vector(id);
  if (!v) return;
  if (r._tarjeta?.abierta && r._tarjeta.vid === id) r._tarjeta.cierra(true);
  const m = r._copia();
  if (r.selId === id) r.selId = null;
  const cambio = {
    vectores: m.vectores.filter((x) => x.id !== id),
    operaciones: m.operaciones.filter((o) => !o.args.includes(id)),
  };
  r._guarda({ ...m, ...cambio }, `Borrar el vector ${v.nombre}`);
}

const definida = <T extends object>(o: T): T =>
  Object.fromEntries(Object.entries(o).filter(([, v]) => v !== undefined)) as T;

/** Changes fields of a vector; one that is given as undefined goes. A name that cannot stand in the sheet is refused. */
export function cambiaVector(r: VectoresRegion, id: string, pedido: Partial<Vector>, etiqueta?: string): Cambio {
  const m = r._copia();
  const cambio = { ...pedido };
  const v = m.vectores.find((x) => x.id === id);
  if (!v) return { ok: false, error: 'Ese vector ya no está.' };
  if (cambio.nombre !== undefined) {
    const revisado = T.nombreValido(cambio.nombre, { usados: r._usados(id), esFuncion });
    if (revisado.ok) cambio.nombre = revisado.nombre;
    else if (v.deHoja) cambio.nombre = T.plano(cambio.nombre);
    else {
      avisa(revisado.error, 'warn', 7000);
      return revisado;
    }
  }
  const nuevo = definida({ ...v, ...cambio });
  if (nuevo.desde) delete nuevo.pos;
  r._guarda({ ...m, vectores: m.vectores.map((x) => (x === v ? nuevo : x)) }, etiqueta ?? 'Cambiar el vector');
  return { ok: true };
}

/** The text that was typed for a vector. It may be longer than the view; a physics scene has its own. */
export function escribeValor(r: VectoresRegion, id: string, valor: string, etiqueta: string): void {
  r.cambiaVector(id, { valor }, etiqueta);
  if (r._esp || !r.modelo.fisica) r.aseguraVisible(id);
}

/** With a point of application, or free; either way it stays where it is drawn. */
export function fijaVector(r: VectoresRegion, id: string, fijo: boolean): void {
  const v = r._vector(id);
  if (!v) return;
  const cola = r.modelo.modo === '3d' ? R3(v.desde ?? v.pos ?? []) : r.colaDe(v);
  if (fijo) r.cambiaVector(id, { desde: cola, pos: undefined }, 'Vector fijo (con punto de aplicación)');
  else r.cambiaVector(id, { desde: null, pos: cola.some(Boolean) ? cola : undefined }, 'Vector libre');
}
