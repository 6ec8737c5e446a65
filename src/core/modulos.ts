import { type Modulos, pide, TORV } from '../torv';

/** Does something with a part of the program that is on its way. When it cannot come the user is told. */
export function conParte<P>(parte: Promise<P>, fn: (parte: P) => unknown): void {
  parte.then(fn).catch((error) => {
    console.error('TORV', error);
    const aviso = 'Esa parte del programa no llegó. Comprueba la conexión y vuelve a intentarlo.';
    TORV.App?.toast(aviso, { tipo: 'warn', ms: 5000 });
  });
}

/** The same with a module, at once when it is there, since what a press allows is lost after a wait. */
export function conModulo<K extends keyof Modulos>(nombre: K, fn: (modulo: NonNullable<Modulos[K]>) => unknown): void {
  const modulo = TORV[nombre];
  if (modulo) fn(modulo);
  else conParte(pide(nombre) as Promise<NonNullable<Modulos[K]>>, fn);
}
