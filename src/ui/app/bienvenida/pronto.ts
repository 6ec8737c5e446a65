/** A dialog waits this long for a list that is nearly always there at once. */
const ESPERA = 150;

/**
 * Paints what a store answers, before this resolves if it is quick; a slow or blocked one fills the open dialog later,
 * and nobody waits for it in front of a page that does nothing.
 */
export function prontoOLuego<T>(respuesta: Promise<T>, pinta: (valor: T) => void): Promise<void> {
  return Promise.race([respuesta.then(pinta), new Promise<void>((listo) => setTimeout(listo, ESPERA))]);
}
