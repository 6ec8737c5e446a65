/*
 * Writes the velocity of a boat seen from land as sheet rows: the vector sum, its speed, its
 * bearing and the heading for a straight crossing. The engine runs first on the numbers of the
 * drawing, and its answer decides which rows exist. The rows themselves quote the drawn velocities
 * by name, so their values follow the sheet, but that choice of rows stays as it was when written.
 */
import type { FilasDeBloques } from '../../../core/ajenos';
import { escalar, tex, vector } from '../../vectores/hoja/nombre';
import { define, elemento, enGrados, modulo, RUMBO, vale, vuelta } from '../../vectores/hoja/piezas';
import { velocidadRelativa } from '../fuerzas/rumbo';
import { type Encargo, type Escrito, enTexto, fraccion, igualA, midiendo, paso } from './comun';

export const FALTAN =
  'Hacen falta las dos velocidades (la del bote respecto al agua y la del agua respecto a tierra), con valores que se entiendan.';

/** A boat on a river: the first vector over the water, the second that of the water. */
export function relativa({ fisica, fuerzas: [bote, agua], unidad, k, cx }: Encargo): Escrito {
  // The second one can be missing when the caller has dropped a vector that is not a velocity.
  if (!bote || !agua) return { ok: false, error: FALTAN };
  // From SI to the unit of the sheet: 3 m/s becomes 10.8 when that unit is km/h.
  const en = (v: readonly number[]): number[] => v.map((c) => c / k);
  const res = velocidadRelativa(en(bote.comps), en(agua.comps), { ancho: fisica.ancho });
  if (!res.ok) return res;
  // The three names are reserved here, before it is known whether the bearing and the crossing
  // angle get a row.
  const v = cx.define(vector('v', 'bt'));
  const beta = cx.define(escalar('beta', 'bt'));
  const phi = cx.define(escalar('varphi', 'r'));
  const filas: FilasDeBloques = [
    [
      paso(
        'datos',
        `${enTexto(bote.n)} (el bote respecto al agua) y ${enTexto(agua.n)} (el agua respecto a tierra) los define el dibujo. Los subíndices se encadenan: b/a + a/t = b/t.`,
      ),
    ],
    [paso('incognita', `La velocidad del bote respecto a tierra, ${enTexto(v)}: su rapidez y su rumbo.`)],
    [
      paso(
        'formulas',
        '$\\vec{v}_{bt}=\\vec{v}_{ba}+\\vec{v}_{at}$ (suma de vectores, no de rapideces). El rumbo se mide desde el NORTE hacia el este: $\\beta=\\operatorname{atan2}(v_x,\\,v_y)$.',
      ),
    ],
    [paso('procedimiento', 'La suma, la rapidez y el rumbo:')],
    [define(v, `${tex(bote.n)}+${tex(agua.n)}`, unidad), vale(modulo(v), unidad)],
  ];
  if (res.rumbo) {
    // Without a velocity there is no bearing either.
    const rumbo = vuelta(`\\operatorname{atan2}\\left(${elemento(v, 1)},${elemento(v, 2)}\\right)`);
    // The x component goes first in atan2, which measures the angle from north towards east:
    // [10.8; 14.4] gives 36.87°, not the 53.13° from the x axis.
    filas.push(
      [enGrados(`${tex(beta)}\\coloneq ${rumbo}`)],
      [paso('resultado', `${midiendo(v)}, con azimut ${igualA(beta)}. ${RUMBO}`)],
    );
  }
  const { recta } = res;
  // A river of 10.8 km/h and a boat of 14.4 km/h give sin φ = 0.75, so φ = 48.59°. With a faster
  // river the inverse sine would have no real value, hence the other branch writes only text.
  if (recta?.posible) {
    filas.push(
      [
        paso(
          'validacion',
          'Por otro camino, cruzar en LÍNEA RECTA: el bote tiene que apuntar aguas arriba un ángulo φ con sen φ = |v_at|/|v_ba|. Si el río es más rápido que el bote, no lo hay.',
        ),
      ],
      [enGrados(`${tex(phi)}\\coloneq \\sin^{-1}\\left(${fraccion(modulo(agua.n), modulo(bote.n))}\\right)`)],
    );
  } else {
    const porque = recta ? 'no lo era' : 'faltaba una de las velocidades';
    filas.push([
      paso(
        'validacion',
        `Cruzar en línea recta solo es posible si el bote es más rápido que el río. Con el dibujo como estaba, ${porque}. Al cambiarlo, escriba la solución otra vez.`,
      ),
    ]);
  }
  return { ok: true, filas, resultado: res };
}
