import { numEs } from '../../../core/comun/texto';
import { cosPi, signoGamma, sinPi } from '../../../core/numerico/gamma';
import { par } from './series';

/** J_ν(x), Y_ν(x) and their derivatives with respect to x. */
export interface Bessel {
  J: number;
  Y: number;
  dJ: number;
  dY: number;
  /** A Spanish warning about lost digits. */
  aviso: string | null;
}

export const NU_MAX = 60;
const INF = Number.POSITIVE_INFINITY;

/** The other order ν → −ν, from the angle νπ; whole angles give exact signs. */
function gira(b: Bessel, c: number, s: number): Bessel {
  // A factor 0 takes its term away, even an infinite one; adding 0 leaves no −0.
  const mezcla = (p: number, x: number, q: number, y: number) => (p && p * x) + (q && q * y) + 0;
  return {
    J: mezcla(c, b.J, -s, b.Y),
    Y: mezcla(s, b.J, c, b.Y),
    dJ: mezcla(c, b.dJ, -s, b.dY),
    dY: mezcla(s, b.dJ, c, b.dY),
    aviso: b.aviso,
  };
}

function limitesEnCero(nu: number): Bessel {
  const aviso = null;
  if (nu === 0) return { J: 1, Y: -INF, dJ: 0, dY: INF, aviso };
  if (nu > 0) return { J: 0, Y: -INF, dJ: nu < 1 ? INF : nu === 1 ? 0.5 : 0, dY: INF, aviso };
  if (Number.isInteger(nu)) return gira(limitesEnCero(-nu), cosPi(nu), 0);
  const J = INF * signoGamma(nu + 1);
  const c = cosPi(nu);
  // Of a half-whole order only J of the positive order is left in Y.
  if (c === 0) return { J, Y: 0, dJ: -J, dY: nu === -0.5 ? INF : 0, aviso };
  return { J, Y: -INF * c, dJ: -J, dY: INF * c, aviso };
}

function avisoDeOrden(nu: number): string | null {
  const mu = nu - Math.floor(nu);
  const d = Math.min(mu, 1 - mu);
  if (mu === 0 || d >= 2e-3) return null;
  return (
    `El orden ν = ${numEs(nu, 6)} está muy cerca del entero ${Math.round(nu)} (a ${numEs(d, 2)}), y Y_ν se calcula ` +
    'restando dos números casi iguales: Y y Y′ pierden cifras y su error absoluto puede llegar a ' +
    `${numEs(2e-12 / d, 2)} (lo peor, cerca de x = 12; menos para x pequeño). J y J′ no están afectados. ` +
    'Si lo que querías era el orden entero, escríbelo entero.'
  );
}

function comprueba(nu: number, x: number): void {
  if (typeof nu !== 'number' || typeof x !== 'number' || Number.isNaN(nu + x)) {
    throw new Error('Bessel: el orden ν y el argumento x tienen que ser números.');
  }
  if (Math.abs(nu) > NU_MAX) {
    throw new Error(`Bessel: el orden ν tiene que estar entre −60 y 60 (aquí ν = ${numEs(nu, 6)}).`);
  }
  if (x < 0) {
    throw new Error(
      'Bessel: x tiene que ser ≥ 0 (para ν no entero J_ν(x) es compleja si x < 0; para ν = n entero usa ' +
        'J_n(−x) = (−1)ⁿ J_n(x)).',
    );
  }
}

function enPunto(nu: number, x: number): Bessel {
  if (x === 0) return limitesEnCero(nu);
  if (x === INF) return { J: 0, Y: 0, dJ: 0, dY: 0, aviso: null };
  if (nu < 0) return gira(enPunto(-nu, x), cosPi(nu), -sinPi(nu));
  const n = Math.floor(nu);
  const { J, Y } = par(nu - n, n, x);
  const dY = nu * (Y[0] / x) - Y[1];
  return {
    J: J[0],
    Y: Y[0],
    dJ: nu * (J[0] / x) - J[1],
    // Where Y is beyond the doubles it rises from −∞.
    dY: Number.isNaN(dY) ? INF : dY,
    aviso: avisoDeOrden(nu),
  };
}

/** Bessel functions of both kinds, of any real order from −60 to 60, for x ≥ 0. */
export function besselJY(nu: number, x: number): Bessel {
  comprueba(nu, x);
  return enPunto(nu, x);
}

export const besselJ = (nu: number, x: number): number => besselJY(nu, x).J;
export const besselY = (nu: number, x: number): number => besselJY(nu, x).Y;
