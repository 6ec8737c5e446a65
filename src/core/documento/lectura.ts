import type { ClaseRegion, RegionRecord, RegistroComun } from './tipos';

const finito = (v: unknown): number => (typeof v === 'number' && Number.isFinite(v) ? v : 0);

const comunes = (r: RegionRecord): Omit<RegistroComun, 'id'> & { id?: string } => ({
  id: r.id,
  type: r.type,
  x: finito(r.x),
  y: finito(r.y),
  w: r.w || null,
  h: r.h || null,
  z: finito(r.z),
  locked: Boolean(r.locked),
  style: r.style ?? {},
});

/** What each record that came through the reader was read into: a big one is read once from the file to the sheet. */
const leidos = new WeakMap<object, object>();

/**
 * The one reader of records, wherever they come from: the common keys, complete, and after them those of the type as it
 * reads them. Null when the record is of no use. `avisa` takes what was cut, in Spanish.
 */
export function leeRegistro(
  Clase: Partial<Pick<ClaseRegion, 'validateData'>>,
  r: RegionRecord,
  avisa: (texto: string) => void = () => {},
): RegionRecord | null {
  const suyas = leidos.get(r) ?? (Clase.validateData ? Clase.validateData(r, avisa) : r);
  if (typeof suyas !== 'object' || suyas === null) return null;
  const suyo = { ...comunes(r), ...suyas, ...comunes(r) };
  leidos.set(suyo, suyas);
  return suyo;
}
