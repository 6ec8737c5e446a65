import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

/** Where new versions are, when whoever serves the page says so. */
const descarga = (): string =>
  document.querySelector<HTMLMetaElement>('meta[name="torv-descarga"]')?.content.trim() ?? '';

export const versionPrograma = (): string => (globalThis as { TORV_VERSION?: string }).TORV_VERSION ?? '0';

export function avisaRecortes(app: Aplicacion, recortes: string[]): void {
  if (recortes.length === 0) return;
  const n = recortes.length - 1;
  const otras = n === 0 ? '' : ` (y ${n} ${n === 1 ? 'cosa' : 'cosas'} más)`;
  app.toast(
    `Al abrir se recortó algo demasiado largo: ${recortes[0]}${otras}. Lo de origen sigue entero; si guardas encima, se guardará recortado.`,
    { tipo: 'warn', ms: 10_000 },
  );
}

export function avisaVersion(app: Aplicacion, version: string | null): void {
  const nueva = TORV.Storage?.comparaVersiones(version, versionPrograma()) === 1;
  app._hojaMasNueva = nueva ? version : null;
  app._versionConfirmada = false;
  if (!nueva) return;
  const donde = descarga();
  app.toast(
    `Esta hoja se hizo con Torvaly ${version} y aquí tiene la ${versionPrograma()}. Puede que algo no se vea como en la versión nueva, y si la guarda encima se perdería. Actualice el programa${donde && ` (${donde})`} antes de guardarla.`,
    { tipo: 'warn', ms: 14_000 },
  );
}

/** Before a newer sheet is written over: asked once for each sheet. */
export async function confirmaVersion(app: Aplicacion): Promise<boolean> {
  if (!app._hojaMasNueva || app._versionConfirmada) return true;
  app._versionConfirmada = await app.confirm(
    `Esta hoja se hizo con la versión ${app._hojaMasNueva} y este programa es la ${versionPrograma()}. Si la guarda aquí, lo que esta versión no conoce se perderá del archivo. ¿Guardarla de todos modos?`,
    { title: 'Hoja de una versión más nueva', ok: 'Guardar de todos modos', cancel: 'No guardar' },
  );
  return app._versionConfirmada;
}
