import { piezasDe } from '../kit/piezas-de';
import { type OpcionesRegionMat, type ParteMat, regionMat } from '../kit/region';
import type { Lienzo, Zonas } from '../tipos';
import type { Cuando, Momento } from '../toma';

export type Fila = readonly [
  id: string,
  region: ParteMat,
  escribe: Cuando,
  responde?: Cuando,
  o?: Omit<OpcionesRegionMat, 'p' | 'pRes'>,
];

const cuantas = (parte: ParteMat): number =>
  Object.entries(parte).reduce(
    (n, [clave, s]) => (clave === 'res' ? n : n + (typeof s === 'string' ? piezasDe(s) : s).length),
    'def' in parte ? 1 : 0,
  );

/**
 * Formulas one below the other, typed and answered at their moments. Their places have their names; the answer's is
 * `NAME.res`, that of the sign «:=» `NAME.signo`.
 */
export function filas(c: Lienzo, m: Momento, x: number, y: number, paso: number, lista: readonly Fila[]): Zonas {
  const zonas: Zonas = {};
  for (const [i, [id, parte, escribe, responde, o]] of lista.entries()) {
    const p = m.teclea(escribe, cuantas(parte));
    const { caja, signo, res, error } = regionMat(c, x, y + i * paso, parte, {
      sel: p > 0 && p < 1,
      ...o,
      a: p > 0 ? 1 : 0,
      p,
      pRes: responde ? m.entra(responde) : 0,
    });
    zonas[id] = caja;
    zonas[`${id}.signo`] = signo;
    if (res) zonas[`${id}.res`] = res;
    if (error) zonas[`${id}.error`] = error;
  }
  return zonas;
}
