import { deEsteEquipo, desdeDisco } from '../../../../kits/gemelo';
import { CAJA, indiceLocal } from '../../../sin-red/sin-red';

const direccion = (indexURL: string): string => `${indexURL}memoria.bin`;

/**
 * Whether the engine can start from the stored memory of one that was started before. It is as large as a third of all the
 * rest: nobody waits for it on a slow line, where the first start does without.
 */
export async function hayMemoria(indexURL: string | null): Promise<boolean> {
  if (!indexURL || desdeDisco()) return false;
  if (deEsteEquipo(new URL(indexURL).hostname)) return true;
  try {
    return !!(await caches.match(direccion(indexURL), { ignoreVary: true }));
  } catch {
    return false;
  }
}

/** Fetches it for the next start, which finds it where the service worker keeps the runtime. */
export async function guardaMemoria(): Promise<void> {
  const indexURL = indiceLocal();
  if (!indexURL || !navigator.serviceWorker?.controller || (await hayMemoria(indexURL))) return;
  await fetch(direccion(indexURL), { priority: 'low' }).then((r) => r.arrayBuffer());
}

/** Forgets the runtimes of earlier versions of this program, tens of MB each, once that of today has started. */
export async function olvidaAnteriores(indexURL = indiceLocal()): Promise<void> {
  if (!indexURL || desdeDisco() || !(await caches.has(CAJA))) return;
  const caja = await caches.open(CAJA);
  const todas = new URL('../', indexURL).href;
  const viejas = (await caja.keys()).filter(({ url }) => url.startsWith(todas) && !url.startsWith(indexURL));
  await Promise.all(viejas.map((peticion) => caja.delete(peticion)));
}
