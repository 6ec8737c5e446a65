import { type Modulos, pide, TORV } from '../torv';

/**
 * Does something with a module that may still be on its way: at once when it is there, since what a press allows is lost
 * after a wait. When it cannot come the user is told.
 */
export function conModulo<K extends keyof Modulos>(nombre: K, fn: (modulo: NonNullable<Modulos[K]>) => unknown): void {
  const modulo = TORV[nombre];
  if (modulo) {
    fn(modulo);
    return;
  }
  pide(nombre)
    .then((llegado) => fn(llegado as NonNullable<Modulos[K]>))
    .catch((error) => {
      console.error(nombre, error);
      const aviso = 'Esa parte del programa no llegó. Comprueba la conexión y vuelve a intentarlo.';
      TORV.App?.toast(aviso, { tipo: 'warn', ms: 5000 });
    });
}
