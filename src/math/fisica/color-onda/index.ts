import { registra } from '../../../torv';

type Terna = [number, number, number];

/** Visible light, in nm. */
const VIS0 = 380;
const VIS1 = 780;
/** Beyond it the fit below turns deep red into green. */
const ROJO_DESDE = 650;
const ROJO_HASTA = 700;
/** x̄/ȳ of the spectral colours at those two wavelengths. */
const RAZON_DESDE = 2.65;
const RAZON_HASTA = 0.7347 / 0.2653;
const GRIS = 0.32;
const GAMMA = 1 / 2.2;
const LUMBRE = 0.7;
const PASO_BALANCE = 2;

const FRANJAS: readonly (readonly [desde: number, hasta: number, nombre: string])[] = [
  [380, 450, 'violeta'],
  [450, 485, 'azul'],
  [485, 500, 'cian'],
  [500, 565, 'verde'],
  [565, 590, 'amarillo'],
  [590, 625, 'naranja'],
  [625, 780.0001, 'rojo'],
];

type Lobulo = readonly [peso: number, centro: number, izquierda: number, derecha: number];

/** How the eye answers to a wavelength (CIE 1931), as sums of bells that are wider on one side than on the other. */
const AJUSTE: readonly (readonly Lobulo[])[] = [
  [
    [1.056, 599.8, 37.9, 31],
    [0.362, 442, 16, 26.7],
    [-0.065, 501.1, 20.4, 26.2],
  ],
  [
    [0.821, 568.8, 46.9, 40.5],
    [0.286, 530.9, 16.3, 31.1],
  ],
  [
    [1.217, 437, 11.8, 36],
    [0.681, 459, 26, 13.8],
  ],
];

/** To the three lights of a screen. */
const A_SRGB: readonly Terna[] = [
  [3.2406, -1.5372, -0.4986],
  [-0.9689, 1.8758, 0.0415],
  [0.0557, -0.204, 1.057],
];

const campana =
  (nm: number) =>
  (suma: number, [peso, centro, izquierda, derecha]: Lobulo): number =>
    suma + peso * Math.exp(-0.5 * ((nm - centro) / (nm < centro ? izquierda : derecha)) ** 2);

const xyzDeLambda = (nm: number): Terna => AJUSTE.map((lobulos) => lobulos.reduce(campana(nm), 0)) as Terna;

function xyzCorregido(nm: number): Terna {
  const [x, y, z] = xyzDeLambda(nm);
  if (!(nm > ROJO_DESDE)) return [x, y, z];
  const parte = Math.min(1, (nm - ROJO_DESDE) / (ROJO_HASTA - ROJO_DESDE));
  return [Math.max(x, y * (RAZON_DESDE + (RAZON_HASTA - RAZON_DESDE) * parte)), y, 0];
}

const esVisible = (nm: number): boolean => nm >= VIS0 && nm <= VIS1;

/** Towards its ends the eye sees less and less. */
function atenuaVis(nm: number): number {
  if (!esVisible(nm)) return 0;
  if (nm < 420) return 0.3 + (0.7 * (nm - VIS0)) / 40;
  return nm > 700 ? 0.3 + (0.7 * (VIS1 - nm)) / 80 : 1;
}

/** A colour by the three lights of a screen, between the faithful one, which leaves violet black, and the pure hue. */
function linealDe(xyz: Terna, nm: number): Terna {
  const c = A_SRGB.map((fila) => Math.max(0, fila[0] * xyz[0] + fila[1] * xyz[1] + fila[2] * xyz[2]));
  const k = (Math.max(...c) || 1) ** LUMBRE;
  return c.map((v) => (v / k) * atenuaVis(nm)) as Terna;
}

let balance: Terna | undefined;

/** What makes all the light together come out grey. */
function blanco(): Terna {
  if (balance) return balance;
  const suma: Terna = [0, 0, 0];
  for (let nm = VIS0; nm <= VIS1; nm += PASO_BALANCE) {
    for (const [i, v] of linealDe(xyzDeLambda(nm), nm).entries()) suma[i]! += v;
  }
  const mayor = Math.max(...suma) || 1;
  balance = suma.map((s) => s / mayor || 1) as Terna;
  return balance;
}

/** The light of a wavelength, ready to be added to others: all the visible ones together are grey. */
function rgbLineal(nm: number): Terna {
  if (!esVisible(nm)) return [GRIS, GRIS, GRIS];
  const b = blanco();
  return linealDe(xyzCorregido(nm), nm).map((v, i) => v / b[i]!) as Terna;
}

const aBytes = (c: readonly number[], esc = 1): Terna =>
  c.map((v) => Math.min(255, Math.round(255 * Math.max(0, v / (esc || 1)) ** GAMMA))) as Terna;

/** Light as a colour; what counts as `esc` is as bright as a screen can be. */
const cssGamma = (c: readonly number[], esc = 1): string => `rgb(${aBytes(c, esc).join(',')})`;

/** The colour that light of a wavelength has on a screen; grey where there is nothing to see. */
const css = (nm: unknown): string => cssGamma(rgbLineal(typeof nm === 'number' && Number.isFinite(nm) ? nm : -1));

const LUMINANCIA = [0.2126, 0.7152, 0.0722];
/** Brighter lines are lost on paper. */
const TOPE_TRAZO = 0.42;

/** The colour of a curve for one wavelength, dark enough for light paper; null where there is nothing to see. */
function trazo(nm: number): string | null {
  if (!esVisible(nm)) return null;
  const c = rgbLineal(nm);
  const mayor = Math.max(...c);
  const luz = c.reduce((s, v, i) => s + LUMINANCIA[i]! * v, 0) / mayor;
  return cssGamma(c, mayor * Math.max(1, luz / TOPE_TRAZO));
}

/** The spectrum between two wavelengths. */
function degradado(nm0: number, nm1: number): string {
  if (!(nm1 > nm0) || !Number.isFinite(nm1 - nm0)) return `linear-gradient(90deg, ${css(-1)}, ${css(-1)})`;
  const n = Math.min(60, Math.max(2, Math.round((nm1 - nm0) / 10)));
  const paradas = Array.from({ length: n + 1 }, (_, i) => {
    const color = css(nm0 + ((nm1 - nm0) * i) / n);
    return `${color} ${((100 * i) / n).toFixed(1)}%`;
  });
  return `linear-gradient(90deg, ${paradas.join(', ')})`;
}

function nombre(nm: number): string {
  if (!Number.isFinite(nm)) return '—';
  if (nm < VIS0) return 'ultravioleta (no se ve)';
  if (nm > VIS1) return 'infrarrojo (no se ve)';
  return FRANJAS.find(([desde, hasta]) => nm >= desde && nm < hasta)?.[2] ?? 'rojo';
}

/** The colour of light by its wavelength. */
export const ColorOnda = {
  VIS0,
  VIS1,
  ROJO_DESDE,
  FRANJAS,
  xyzDeLambda,
  xyzCorregido,
  esVisible,
  atenuaVis,
  linealDe,
  rgbLineal,
  cssGamma,
  trazo,
  aBytes,
  css,
  degradado,
  nombre,
};

declare module '../../../torv' {
  interface Modulos {
    ColorOnda: typeof ColorOnda;
  }
}
registra('ColorOnda', ColorOnda);
