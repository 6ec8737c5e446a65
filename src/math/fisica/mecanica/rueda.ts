/*
 * Follows a point fixed to a rolling wheel, inside, on or beyond the rim, with closed formulas in
 * the angle turned, th = w·t. The point starts at its lowest position, and the ratio of d to R
 * decides the kind of curve.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import { completa } from './modelo';
import { DOS_PI, exige, menosSeno, numeroDe, type Pedido } from './numerico';
import type { Modelo } from './tipos';

export interface DatosRueda {
  /**
   * Takes the sign of v; T uses its magnitude.
   */
  w: number;
  T: number;
  tipo: 'normal' | 'acortada' | 'alargada';
  /** How far it rolls in a turn. */
  avance: number;
  vCentro: number;
  vMax: number;
  vMin: number;
  /**
   * Signed, unlike vCentro: 0 when d = R, and against v when d > R.
   */
  vAbajo: number;
  /** Of an arch, and what lies under it. */
  longitud: number;
  /**
   * 2πR² + πd² for one arch, so 3πR² when d = R; the length is then 8R.
   */
  area: number;
}

const tipoDe = (d: number, R: number): DatosRueda['tipo'] => {
  // Relative to R, so the size of the wheel does not change the verdict.
  if (Math.abs(d - R) <= 1e-12 * R) return 'normal';
  return d < R ? 'acortada' : 'alargada';
};

/** A point at a distance d from the centre of a wheel that rolls on y = 0. */
export function cicloideRueda(p: Pedido<'R' | 'd' | 'v' | 'tf'>): Modelo<DatosRueda> {
  const [R, d] = [numeroDe(p, 'R', 'radio'), numeroDe(p, 'd', 'distancia al centro')];
  const [v, tf] = [numeroDe(p, 'v', 'velocidad'), numeroDe(p, 'tf', 'duración')];
  exige(R > 0, 'El radio de la rueda tiene que ser mayor que cero.');
  exige(d >= 0, 'La distancia del punto al centro no puede ser negativa.');
  // With w = 0 the period would divide by 0.
  exige(v !== 0, 'Con la rueda quieta no hay curva: dale una velocidad.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  const w = v / R;
  return completa({
    tipo: 'cicloide',
    dim: 2,
    tf,
    // The x below equals R·th − d·sin th; when d = R its first term vanishes.
    estado(t) {
      const th = w * t;
      const [co, si] = [Math.cos(th), Math.sin(th)];
      return {
        t,
        x: (R - d) * th + d * menosSeno(th),
        y: R - d * co,
        vx: v - d * w * co,
        vy: d * w * si,
        ax: d * w * w * si,
        ay: d * w * w * co,
        th,
        xc: R * th,
      };
    },
    eventos: [],
    avisos: [],
    // No mass or gravity is asked for, so there is no energy to give.
    energiaDe: () => ({ Ec: Number.NaN, Ep: Number.NaN, Em: Number.NaN }),
    p: { R, d, v, tf, m: Number.NaN, g: 0 },
    datos: {
      w,
      T: DOS_PI / Math.abs(w),
      tipo: tipoDe(d, R),
      avance: DOS_PI * R,
      vCentro: Math.abs(v),
      vMax: Math.abs(w) * (R + d),
      vMin: Math.abs(w) * Math.abs(R - d),
      vAbajo: v * (1 - d / R),
      longitud: 4 * (R + d) * elipticaE((4 * R * d) / (R + d) ** 2),
      area: DOS_PI * R * R + Math.PI * d * d,
    },
  });
}
