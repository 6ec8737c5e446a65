import { numeroEscrito } from '../../../core/comun/bloque';

/** Directions in words. Azimuths go from north, clockwise. */

export type Cardinal = 'N' | 'S' | 'E' | 'O';

const AZIMUT: Readonly<Record<Cardinal, number>> = { N: 0, E: 90, S: 180, O: 270 };

/** Brings an angle into [0, 360). */
export const vuelta = (x: number): number => (((x % 360) + 360) % 360) + 0;

/** Between the angle from +x, counterclockwise, and the azimuth: the same rule both ways. */
export const anguloDeAzimut = (azimut: number): number => vuelta(90 - azimut);
export const azimutDeAngulo = anguloDeAzimut;

/** So many degrees from one axis towards the next. */
const desde = (eje: Cardinal, hacia: Cardinal, grados: number): number =>
  vuelta(AZIMUT[eje] + (vuelta(AZIMUT[hacia] - AZIMUT[eje]) === 90 ? grados : -grados));

/** The azimuth of N a E and the like. */
export const azimutDeRumbo = (a: 'N' | 'S', grados: number, b: 'E' | 'O'): number => desde(a, b, grados);

export interface DireccionHallada {
  azimut: number;
  forma: 'rumbo' | 'azimut';
  /** The text without the direction. */
  resto: string;
  /** The direction as it was written. */
  texto: string;
}

const NUMERO = String.raw`\d+(?:[.,]\d+)?`;
/** Degrees, or as surveyors write them: 30° 15' 20". */
const GRADOS = String.raw`(${NUMERO}\s*(?:[°º]|grados)?(?:\s*\d+\s*['′’](?:\s*${NUMERO}\s*(?:["″”]|''))?)?)`;
const PUNTO = '(norte|sur|este|oeste|[NSEOW])';
// \b takes ñ and θ for blanks
const ANTES = String.raw`(?<![\p{L}\d_])`;
const DETRAS = String.raw`(?![\p{L}\d_])`;
const patron = (texto: string): RegExp => new RegExp(`${ANTES}(?:${texto})${DETRAS}`, 'iu');

/** Degrees, minutes and seconds as degrees; NaN for anything else. */
export function gradosDe(texto: string): number {
  const partes = texto
    .replace(/grados|''/gi, ' ')
    .split(/[°º'′’"″”\s]+/)
    .filter(Boolean)
    .map(numeroEscrito);
  return partes.length && partes.length < 4 ? partes.reduce((s, x, i) => s + x / 60 ** i, 0) : Number.NaN;
}

const letra = (palabra: string): Cardinal => {
  const l = palabra[0]!.toUpperCase();
  return (l === 'W' ? 'O' : l) as Cardinal;
};

const mismoEje = (a: Cardinal, b: Cardinal): boolean => AZIMUT[a] % 180 === AZIMUT[b] % 180;

/** N 30° E; some books write E 30° N, from the other axis. */
function rumbo([texto, a, grados, b]: readonly string[]): number | null {
  const [eje, hacia] = [letra(a!), letra(b!)];
  if (mismoEje(eje, hacia)) return null;
  const g = gradosDe(grados!);
  if (g > 90) {
    throw new Error(
      `En el rumbo «${texto}» el ángulo pasa de 90°: un rumbo se mide desde el norte o el sur hacia el este o el oeste, entre 0° y 90°. Para más, use el azimut (0° a 360°).`,
    );
  }
  return desde(eje, hacia, g);
}

function desdeEje([texto, grados, palabraHacia, palabraEje]: readonly string[]): number {
  const [hacia, eje] = [letra(palabraHacia!), letra(palabraEje!)];
  if (mismoEje(eje, hacia)) {
    throw new Error(
      `«${texto}» no se entiende: «x° al N del E» se mide desde un eje (E) hacia el otro (N); los dos no pueden ser del mismo eje.`,
    );
  }
  const g = gradosDe(grados!);
  if (g > 90) {
    throw new Error(`En «${texto}» el ángulo pasa de 90°: se mide desde un eje hacia el siguiente, entre 0° y 90°.`);
  }
  return desde(eje, hacia, g);
}

function azimutal([texto, grados]: readonly string[]): number {
  const g = gradosDe(grados!);
  if (g < 360) return g;
  throw new Error(`El azimut va de 0° a 360° (desde el norte, en el sentido del reloj); «${texto}» se sale.`);
}

/** Where one points without an angle; NO is north-west in Spanish. */
const RECTAS: Readonly<Record<string, number>> = {
  ...{ n: 0, norte: 0, arriba: 0, e: 90, este: 90, derecha: 90, s: 180, sur: 180, abajo: 180 },
  ...{ o: 270, w: 270, oeste: 270, izquierda: 270, ne: 45, noreste: 45, nordeste: 45 },
  ...{ se: 135, sureste: 135, sudeste: 135, so: 225, sw: 225, suroeste: 225, sudoeste: 225 },
  ...{ no: 315, nw: 315, noroeste: 315 },
  ...{ nne: 22.5, ene: 67.5, ese: 112.5, sse: 157.5, sso: 202.5, ssw: 202.5 },
  ...{ oso: 247.5, wsw: 247.5, ono: 292.5, wnw: 292.5, nno: 337.5, nnw: 337.5 },
};

const recta = ([, donde]: readonly string[]): number => RECTAS[donde!.toLowerCase()]!;

const FORMAS: readonly [RegExp, DireccionHallada['forma'], (m: readonly string[]) => number | null][] = [
  [patron(String.raw`([NSEOW])\s*${GRADOS}\s*([NSEOW])`), 'rumbo', rumbo],
  [patron(String.raw`${GRADOS}\s*al\s+${PUNTO}\s+del\s+${PUNTO}`), 'rumbo', desdeEje],
  // az2 is a name: an acceleration along z
  [patron(String.raw`az(?:imut|\.|(?=\s|${NUMERO}(?:\s*[°º]|\s+\d)))\.?\s*(?:de\s+)?${GRADOS}`), 'azimut', azimutal],
  [patron(String.raw`(?:al|a\s+la|hacia(?:\s+el|\s+la)?)\s+(${Object.keys(RECTAS).join('|')})`), 'rumbo', recta],
  // «40 N arriba»
  [
    patron(
      String.raw`(?<=\d.*\s)(${Object.keys(RECTAS)
        .filter((k) => k.length > 2)
        .join('|')})`,
    ),
    'rumbo',
    recta,
  ],
];

/** The direction that a text gives in words, anywhere in it; null when there is none. Throws on one that cannot be. */
export function buscaDireccion(texto: string): DireccionHallada | null {
  for (const [cual, forma, lee] of FORMAS) {
    const m = cual.exec(texto);
    const azimut = m && lee(m);
    if (!m || azimut === null) continue;
    const detras = texto.slice(m.index + m[0].length).trim();
    return { azimut, forma, resto: `${texto.slice(0, m.index).trim()} ${detras}`.trim(), texto: m[0].trim() };
  }
  return null;
}
