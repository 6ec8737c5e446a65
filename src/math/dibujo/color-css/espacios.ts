/**
 * Converts colours to gamma-encoded sRGB, without rounding or clipping, so that callers can still
 * tell when one does not fit. Apart from the two sRGB entries, the RGB spaces undo their transfer
 * curve, pass by matrix to XYZ and end in deXYZ. Values relative to the D50 white go through
 * deXYZ50 first, as those of deLab do. Polar colours must pass through dePolar before deLab or
 * deOKLab.
 */
export type Tres = readonly [number, number, number];
type Matriz = readonly [Tres, Tres, Tres];

// The figures are those of the standard on colours, in its own rational form where it gives one.
const P3_A_XYZ: Matriz = [
  [608311 / 1250200, 189793 / 714400, 198249 / 1000160],
  [35783 / 156275, 247089 / 357200, 198249 / 2500400],
  [0, 32229 / 714400, 5220557 / 5000800],
];
const A98_A_XYZ: Matriz = [
  [573536 / 994567, 263643 / 1420810, 187206 / 994567],
  [591459 / 1989134, 6239551 / 9945670, 374412 / 4972835],
  [53769 / 1989134, 351524 / 4972835, 4929758 / 4972835],
];
const REC2020_A_XYZ: Matriz = [
  [63426534 / 99577255, 20160776 / 139408157, 47086771 / 278816314],
  [26158966 / 99577255, 472592308 / 697040785, 8267143 / 139408157],
  [0, 19567812 / 697040785, 295819943 / 278816314],
];
/**
 * Its result is relative to D50, unlike that of the other RGB matrices, so it has to be followed
 * by deXYZ50.
 */
const PROPHOTO_A_XYZ50: Matriz = [
  [0.7977666449006423, 0.13518129740053308, 0.0313477341283922],
  [0.2880748288194013, 0.711835234241873, 0.00008993693872564],
  [0, 0, 0.8251046025104602],
];
/**
 * Gives linear light; the sRGB curve comes after it.
 */
const XYZ_A_SRGB: Matriz = [
  [12831 / 3959, -329 / 214, -1974 / 3959],
  [-851781 / 878810, 1648619 / 878810, 36519 / 878810],
  [705 / 12673, -2585 / 12673, 705 / 667],
];
/**
 * Adapts the white point; without this step a D50 white would come out tinted.
 */
const D50_A_D65: Matriz = [
  [0.955473421488075, -0.02309845494876471, 0.06325924320057072],
  [-0.0283697093338637, 1.0099953980813041, 0.021041441191917323],
  [0.012314014864481998, -0.020507649298898964, 1.330365926242124],
];
const OKLAB_A_LMS: Matriz = [
  [1, 0.3963377773761749, 0.2158037573099136],
  [1, -0.1055613458156586, -0.0638541728258133],
  [1, -0.0894841775298119, -1.2914855480194092],
];
const LMS_A_XYZ: Matriz = [
  [1.2268798758459243, -0.5578149944602171, 0.2813910456659647],
  [-0.0405757452148008, 1.112286803280317, -0.0717110580655164],
  [-0.0763729366746601, -0.4214933324022432, 1.5869240198367816],
];

const BLANCO_D50: Tres = [0.3457 / 0.3585, 1, (1 - 0.3457 - 0.3585) / 0.3585];
/**
 * KAPPA × EPSILON is 8, the lightness at which the cube gives way to a straight line.
 */
const KAPPA = 24389 / 27;
const EPSILON = 216 / 24389;

/**
 * The casts are needed because map forgets the fixed length of a tuple.
 */
const por = (m: Matriz, [x, y, z]: Tres): Tres => m.map(([a, b, c]) => a * x + b * y + c * z) as unknown as Tres;
const cada = (t: Tres, f: (x: number) => number): Tres => t.map(f) as unknown as Tres;

/** A curve that a negative component follows mirrored. */
const espejo =
  (f: (x: number) => number) =>
  (x: number): number =>
    Math.sign(x) * f(Math.abs(x));

/**
 * Mirroring keeps out-of-range components finite: a fractional power of a negative number would be
 * NaN.
 */
const curvaSrgb = espejo((x) => (x > 0.0031308 ? 1.055 * x ** (1 / 2.4) - 0.055 : 12.92 * x));
const rectaSrgb = espejo((x) => (x <= 0.04045 ? x / 12.92 : ((x + 0.055) / 1.055) ** 2.4));
const rectaA98 = espejo((x) => x ** (563 / 256));
const rectaProPhoto = espejo((x) => (x <= 16 / 512 ? x / 16 : x ** 1.8));
const [ALFA, BETA] = [1.09929682680944, 0.018053968510807];
/**
 * BETA is the break in linear light; times 4.5 it is the same break on the encoded side, about
 * 0.081.
 */
const recta2020 = espejo((x) => (x < BETA * 4.5 ? x / 4.5 : ((x + ALFA - 1) / ALFA) ** (1 / 0.45)));

/**
 * The matrix holds only for linear light, so the curve must come last.
 */
const deXYZ = (xyz: Tres): Tres => cada(por(XYZ_A_SRGB, xyz), curvaSrgb);
const deXYZ50 = (xyz: Tres): Tres => deXYZ(por(D50_A_D65, xyz));

/** The spaces of `color()`: three components as those of sRGB, which may lie outside 0 to 1. */
export const ESPACIOS: ReadonlyMap<string, (c: Tres) => Tres> = new Map([
  ['srgb', (c) => c],
  ['srgb-linear', (c) => cada(c, curvaSrgb)],
  ['display-p3', (c) => deXYZ(por(P3_A_XYZ, cada(c, rectaSrgb)))],
  ['a98-rgb', (c) => deXYZ(por(A98_A_XYZ, cada(c, rectaA98)))],
  ['prophoto-rgb', (c) => deXYZ50(por(PROPHOTO_A_XYZ50, cada(c, rectaProPhoto)))],
  ['rec2020', (c) => deXYZ(por(REC2020_A_XYZ, cada(c, recta2020)))],
  ['xyz', deXYZ],
  ['xyz-d65', deXYZ],
  ['xyz-d50', deXYZ50],
]);

/**
 * Lightness 100 with a and b at 0 makes all three ratios 1, which is the D50 white and ends as
 * sRGB white.
 */
export function deLab([l, a, b]: Tres): Tres {
  const fy = (l + 16) / 116;
  const de = (f: number): number => (f ** 3 > EPSILON ? f ** 3 : (116 * f - 16) / KAPPA);
  const y = l > KAPPA * EPSILON ? fy ** 3 : l / KAPPA;
  return deXYZ50([de(fy + a / 500) * BLANCO_D50[0], y * BLANCO_D50[1], de(fy - b / 200) * BLANCO_D50[2]]);
}

/**
 * A cube keeps its sign, so negative components need no mirroring here.
 */
export const deOKLab = (lab: Tres): Tres =>
  deXYZ(
    por(
      LMS_A_XYZ,
      cada(por(OKLAB_A_LMS, lab), (x) => x ** 3),
    ),
  );

/**
 * Takes the hue in degrees and leaves lightness alone, so it serves both Lab and OKLab.
 */
export function dePolar([l, croma, tono]: Tres): Tres {
  const h = (tono * Math.PI) / 180;
  return [l, croma * Math.cos(h), croma * Math.sin(h)];
}

export function deHWB([tono, blanco, negro]: Tres): Tres {
  // Too much white and black leave no hue and are scaled to sum to 1: 0.6 and 0.6 give a grey of
  // 0.5. This also keeps the factor below from going negative.
  if (blanco + negro >= 1) {
    const gris = blanco / (blanco + negro);
    return [gris, gris, gris];
  }
  // The remainder keeps the sign of its operand, so a turn is added and reduced again: −30 becomes
  // 330.
  const h = ((tono % 360) + 360) % 360;
  // The offsets are for red, green and blue. At hue 120, k is 4, 0 and 8, which gives 0, 1 and 0:
  // pure green.
  return cada([0, 8, 4], (n) => {
    const k = (n + h / 30) % 12;
    const puro = 0.5 - 0.5 * Math.max(-1, Math.min(k - 3, 9 - k, 1));
    return puro * (1 - blanco - negro) + blanco;
  });
}
