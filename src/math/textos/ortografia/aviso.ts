import { esDigito, esLetra, NBSP } from './letras';
import type { Aviso } from './tipos';

type Cambio = readonly [a: number, b: number, por: string];

const dePalabra = (c: string | undefined): boolean => esLetra(c) || esDigito(c);

/** What a rule found, with its changes; each shows how the words around it read then. */
export function aviso(t: string, a: number, b: number, mensaje: string, ...cambios: Cambio[]): Aviso {
  let [desde, hasta] = [a, b];
  while (dePalabra(t[desde - 1])) desde--;
  while (dePalabra(t[hasta])) hasta++;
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
