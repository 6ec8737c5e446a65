/** Zeros of J₁, and of J₂, where the first ring of the Airy pattern is brightest. */
export const J11 = 3.8317059702075125;
export const J12 = 7.015586669815619;
export const J13 = 10.173468135062722;
export const U_ANILLO1 = 5.135622301840683;
/** The first root of tan β = β: the brightest place beside the middle of a slit's pattern. */
export const B_SINC1 = 4.493409457909064;

/** From here on the series would lose digits that the expansion keeps. */
const LEJOS = 12;
const TERMINOS = 20;

function serie(orden: 0 | 1, x: number): number {
  const cuarto = -(x * x) / 4;
  let termino = orden ? x / 2 : 1;
  let suma = termino;
  for (let k = 1; k < 80; k++) {
    termino *= cuarto / (k * (k + orden));
    suma += termino;
    if (Math.abs(termino) < 1e-17 * Math.abs(suma)) break;
  }
  return suma;
}

/** Hankel's expansion for large arguments. */
function asintotica(orden: 0 | 1, x: number): number {
  const mu = 4 * orden;
  const z = 8 * x;
  let termino = 1;
  let P = 1;
  let Q = 0;
  for (let k = 1; k <= TERMINOS; k++) {
    termino *= (mu - (2 * k - 1) ** 2) / (k * z);
    const signo = k & 2 ? -1 : 1;
    if (k & 1) Q += signo * termino;
    else P += signo * termino;
  }
  const chi = x - (orden / 2 + 0.25) * Math.PI;
  return Math.sqrt(2 / (Math.PI * x)) * (P * Math.cos(chi) - Q * Math.sin(chi));
}

const bessel = (orden: 0 | 1, x: number): number => (x <= LEJOS ? serie(orden, x) : asintotica(orden, x));

/** The Bessel functions of the first kind. A white picture asks for them a hundred thousand times. */
export const J0 = (x: number): number => bessel(0, Math.abs(x));
export const J1 = (x: number): number => (x < 0 ? -bessel(1, -x) : bessel(1, x));

/** The light behind a round hole, relative to its middle. */
export const airy = (u: number): number => (Math.abs(u) < 1e-8 ? 1 : ((2 * J1(u)) / u) ** 2);
export const sinc = (b: number): number => (Math.abs(b) < 1e-9 ? 1 : Math.sin(b) / b);
