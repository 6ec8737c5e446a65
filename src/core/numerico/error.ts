/** The error functions, by fixed rational formulas: simulations ask for them millions of times. */

const horner = (c: readonly number[], x: number): number => {
  let s = 0;
  for (let i = 0; i < c.length; i++) s = s * x + c[i]!;
  return s;
};

/** erf(z)/z in z², for |z| ≤ ½. */
const CERCA = [
  1.4725865480556744e-6, -1.4845849259707869e-5, 0.00012053335124353741, -0.0008548297753674966, 0.00522397737302147,
  -0.026866170632887928, 0.11283791670925353, -0.37612638903183476, 1.1283791670955126,
];
/** e^(z²)·erfc(z) as a quotient, from ½ to 4. */
const MEDIO = [
  7.717156040324074e-12, 0.0005650357192797929, 0.008507148284926528, 0.06113266718281179, 0.26805730002461975,
  0.7713805373133161, 1.462233575755, 1.7125909086890725, 0.9999999999409119,
];
const MEDIO_DEN = [
  0.001001500488257476, 0.015078507849364011, 0.10885591901594882, 0.4826543258529566, 1.4209517972817745,
  2.821473401738902, 3.667925028857504, 2.84097007489991, 1,
];
/** z·e^(z²)·erfc(z) in 1/z², from 4 on. */
const LEJOS = [
  18.095628728457065, 163.47249502903318, 207.73564374780346, 82.56124631689788, 12.093210395801552, 0.5641895835477563,
];
const LEJOS_DEN = [98.69338018994513, 422.8486998035103, 431.90251252429334, 156.553327637958, 21.934657335848947, 1];

/** e^(z²)·erfc(z) for z ≥ ½ */
function escalada(z: number): number {
  if (z < 4) return horner(MEDIO, z) / horner(MEDIO_DEN, z);
  const u = 1 / (z * z);
  return horner(LEJOS, u) / horner(LEJOS_DEN, u) / z;
}

/** e^(−z²): the square of the rounded part is exact, so the exponent keeps its digits. */
function campana(z: number): number {
  const corto = Math.fround(z);
  return Math.exp(-corto * corto) * Math.exp((corto - z) * (corto + z));
}

export function erf(z: number): number {
  if (Math.abs(z) <= 0.5) return z * horner(CERCA, z * z);
  return z < 0 ? erfc(-z) - 1 : 1 - erfc(z);
}

/** 1 − erf(z), right to the last digits in its tail. */
export function erfc(z: number): number {
  if (Math.abs(z) <= 0.5) return 1 - erf(z);
  if (z < 0) return 2 - erfc(-z);
  return z > 27 ? 0 : campana(z) * escalada(z);
}

/** ln erfc(z), finite where erfc itself is below the smallest double. */
export const lnErfc = (z: number): number => (z > 0.5 ? Math.log(escalada(z)) - z * z : Math.log1p(-erf(z)));
