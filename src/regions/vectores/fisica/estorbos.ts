/*
 * Collects the lines that vector names should keep away from: ropes, computed forces, and the
 * resulting velocity of the boat. They are built in plane units from the current state, then
 * turned into pixels and cut into pieces. Without a physics set-up the list is empty.
 */
import type { P2, TramoObstaculo } from '../../../kits/plano/tipos';
import { tramosLinea } from '../../../math/vectores/rotulos/tramos';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';
import { type Cuadro, cuadroDe } from './cuadro';
import { largoDe } from './fuerzas';
import { mas } from './rampa';
import { relativaDe } from './veredictos';

type Linea = [P2, P2];

/** Ropes go on behind the tensions that run along them. */
const cuerdas = ({ fisica, lista, centro }: Cuadro, lejos: number): Linea[] =>
  fisica.vista === 'escena' && (fisica.plantilla === 'semaforo' || fisica.plantilla === 'nudo')
    ? lista
        .filter((x) => x.papel === 'T' && x.comps[1] > 0)
        .map((x) => [centro, mas(centro, x.comps, lejos / largoDe(x.comps))])
    : [];

function calculadas(q: Cuadro): Linea[] {
  // Computed forces are in the unit that `q.k` converts from, so the scale of the drawn ones is
  // divided by it.
  const k = q.kF / q.k;
  const { cuerpo, cadena, montaje, centro } = q;
  if (cuerpo && !q.poligono) return [cuerpo.normal, cuerpo.rozamiento].map((F) => [centro, mas(centro, F, k)]);
  // A chain that failed carries an error instead of `res` and adds no lines.
  if (montaje && cadena && 'res' in cadena) {
    const { normal1, normal2, cuelga } = cadena.res;
    const { g, mundo } = montaje;
    // A hanging second block has no plane to press on, so its normal is left out. The index also
    // picks the block, hence the first normal must stay first.
    const normales = (cuelga ? [normal1] : [normal1, normal2]).map((F, i): Linea => {
      const { CM } = g.bloques[i]!;
      return [mundo(CM), mundo(mas(CM, F, k))];
    });
    return [...normales, ...g.tramos.map(([a, b]): Linea => [mundo(a), mundo(b)])];
  }
  const v = relativaDe(q);
  return q.fisica.plantilla === 'bote' && v?.ok ? [[centro, mas(centro, v.v, q.kF)]] : [];
}

/** The lines of the scene and of what is computed, which the names of the vectors keep away from. */
export function estorbos(r: VectoresRegion, M: MapaPlano): TramoObstaculo[] {
  const q = cuadroDe(r);
  if (!q) return [];
  const px = ([x, y]: P2): P2 => [M.X(x), M.Y(y)];
  // The width of the frame in plane units, long enough for a rope to run on well past the tip of
  // its tension.
  const lejos = (M.caja.x1 - M.caja.x0) / M.sx;
  return [...cuerdas(q, lejos), ...calculadas(q)].flatMap((l) => tramosLinea(l.map(px), 3));
}
