import { hayVersionNueva } from '../../core/version-nueva';

/** A file that has not come by then is told as missing. */
const ESPERA = 30_000;

const enCamino = new Map<string, Promise<true>>();

async function trae(ruta: string, importa: () => Promise<unknown>): Promise<true> {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const tarde = new Promise<never>((_, falla) => {
    reloj = setTimeout(() => falla(new Error(`el archivo ${ruta} no llegó en ${ESPERA / 1000} s`)), ESPERA);
  });
  const llegada = importa().catch(async (error: unknown) => {
    const nombre = ruta.slice(ruta.lastIndexOf('/') + 1);
    const motivo = (await hayVersionNueva())
      ? 'hay una versión nueva de Torvaly. Guarda la hoja y recarga la página'
      : `no se pudo cargar ${nombre} (¿sin conexión y sin la copia guardada? Recarga con red una vez)`;
    throw new Error(motivo, { cause: error });
  });
  try {
    await Promise.race([llegada, tarde]);
    return true;
  } catch (error) {
    // asked for again, it is fetched again
    enCamino.delete(ruta);
    (globalThis.TORV_FALTAN ??= []).push(ruta.slice(ruta.lastIndexOf('/') + 1));
    throw error;
  } finally {
    clearTimeout(reloj);
  }
}

/**
 * Brings a file whose code comes late: once, however many ask for it, within 30 seconds, and with a sentence for the user
 * when it fails. `ruta` names it.
 */
export function traeArchivo(ruta: string, importa: () => Promise<unknown>): Promise<true> {
  const llegada = enCamino.get(ruta) ?? trae(ruta, importa);
  enCamino.set(ruta, llegada);
  return llegada;
}
