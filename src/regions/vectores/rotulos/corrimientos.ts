import type { P2 } from '../../../kits/plano/tipos';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { type Corrimiento, saneaCorrimiento, saneaMapa } from '../../../math/vectores/rotulos/sanea';
import type { VectoresRegion } from '../region';
import type { PlanRotulos } from './plan';

/** A label's key: "v:" and its vector, or "o:" and its operation, and after another colon which of its labels. */
export interface ClaveRotulo {
  clave: string;
  tipo: 'v' | 'o';
  id: string;
  sub?: string;
}

export function parteClave(clave: string): ClaveRotulo {
  const [tipo, id = '', sub] = clave.split(':');
  return { clave, tipo: tipo === 'o' ? 'o' : 'v', id, ...(sub !== undefined && { sub }) };
}

const duenoDe = (m: Modelo, { tipo, id }: ClaveRotulo) =>
  (tipo === 'v' ? m.vectores : m.operaciones).find((x) => x.id === id);

/** Where the user moved a label; null: nowhere. */
export function corrimiento(m: Modelo, clave: string): Corrimiento | null {
  const partes = parteClave(clave);
  const dueno = duenoDe(m, partes);
  if (!dueno) return null;
  if (partes.sub !== undefined) return dueno.rotulos?.[partes.sub] ?? null;
  return ('etq' in dueno && dueno.etq) || null;
}

/** Writes a label's place into a copy of the model; null takes it away. */
export function ponCorrimiento(m: Modelo, clave: string, c: Partial<Corrimiento> | null): Modelo {
  const partes = parteClave(clave);
  const dueno = duenoDe(m, partes);
  const limpio = saneaCorrimiento(c);
  if (!dueno) return m;
  if (partes.sub === undefined) {
    if (!('ver' in dueno)) return m;
    if (limpio) dueno.etq = limpio;
    else delete dueno.etq;
    return m;
  }
  const { [partes.sub]: _, ...otros } = dueno.rotulos ?? {};
  const mapa = saneaMapa(limpio ? { ...otros, [partes.sub]: limpio } : otros);
  if (mapa) dueno.rotulos = mapa;
  else delete dueno.rotulos;
  return m;
}

/** How far from its default place a label stands now: a drag that begins there does not make it jump. */
export function corrimientoActual(plan: PlanRotulos | null, clave: string): Corrimiento {
  const sitio = plan?.porClave.get(clave);
  if (!sitio?.c) return { dx: 0, dy: 0 };
  return { dx: Math.round(sitio.c[0] - sitio.base[0]), dy: Math.round(sitio.c[1] - sitio.base[1]) };
}

export type RotuloBajo = ClaveRotulo & { c: P2; base: P2 };

/** The label under a point; of two the one painted later. */
export function bajo(plan: PlanRotulos | null, [x, y]: P2, margen = 3): RotuloBajo | null {
  const sitio = plan?.lista.findLast(
    ({ caja: q }) => q && x >= q.x0 - margen && x <= q.x1 + margen && y >= q.y0 - margen && y <= q.y1 + margen,
  );
  return sitio?.c ? { ...parteClave(sitio.clave), c: sitio.c, base: sitio.base } : null;
}

/** The label goes back to its automatic place. */
export function restablece(r: VectoresRegion, clave: string): void {
  if (corrimiento(r.modelo, clave)) r._guarda(ponCorrimiento(r._copia(), clave, null), 'Rótulo en su sitio');
}

/** All labels of a vector go back. */
export function restableceVector(r: VectoresRegion, id: string): void {
  const m = r._copia();
  const v = m.vectores.find((x) => x.id === id);
  if (!v?.etq && !v?.rotulos) return;
  delete v.etq;
  delete v.rotulos;
  r._guarda(m, `Rótulos de ${v.nombre} en su sitio`);
}
