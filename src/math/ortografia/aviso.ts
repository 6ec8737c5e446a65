import { finPalabra, inicioPalabra, NBSP } from './letras';
import type { Aviso } from './tipos';

type Cambio = readonly [a: number, b: number, por: string];

/** What a rule found, with its changes; each shows how the words around it read then. */
export function aviso(t: string, a: number, b: number, mensaje: string, ...cambios: Cambio[]): Aviso {
  const [desde, hasta] = [inicioPalabra(t, a), finPalabra(t, b)];
  return {
    a,
    b,
    mensaje,
    sugerencias: cambios.map(([ca, cb, por]) => ({
      a: ca,
      b: cb,
      por,
      ver: (t.slice(Math.min(desde, ca), ca) + por + t.slice(cb, Math.max(hasta, cb))).replaceAll(NBSP, ' '),
    })),
  };
}
