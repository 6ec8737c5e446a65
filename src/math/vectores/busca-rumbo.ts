/** Directions in words. Azimuths go from north, clockwise. */

export type Cardinal = 'N' | 'S' | 'E' | 'O';

const AZIMUT: Readonly<Record<Cardinal, number>> = { N: 0, E: 90, S: 180, O: 270 };

/** Brings an angle into [0, 360). */
export const vuelta = (x: number): number => (((x % 360) + 360) % 360) + 0;

/** Between the angle from +x, counterclockwise, and the azimuth: the same rule both ways. */
export const anguloDeAzimut = (azimut: number): number => vuelta(90 - azimut);
export const azimutDeAngulo = anguloDeAzimut;

/** The azimuth of N a E and the like. */
export const azimutDeRumbo = (a: 'N' | 'S', grados: number, b: 'E' | 'O'): number => {
  const desdeNorte = a === 'N' ? grados : 180 - grados;
  return vuelta(b === 'E' ? desdeNorte : -desdeNorte);
};

export interface DireccionHallada {
  azimut: number;
  forma: 'rumbo' | 'azimut';
  /** The text without the direction. */
  resto: string;
  /** The direction as it was written. */
  texto: string;
}

const GRADOS = String.raw`(\d+(?:[.,]\d+)?)\s*(?:[°º]|grados)?`;
const PUNTO = '(norte|sur|este|oeste|[NSEOW])';
// \b takes ñ and θ for blanks
const ANTES = String.raw`(?<![\p{L}\d_])`;
const DETRAS = String.raw`(?![\p{L}\d_])`;
const patron = (texto: string): RegExp => new RegExp(`${ANTES}(?:${texto})${DETRAS}`, 'iu');

const RUMBO = patron(String.raw`([NS])\s*${GRADOS}\s*([EOW])`);
const DESDE_EJE = patron(String.raw`${GRADOS}\s*al\s+${PUNTO}\s+del\s+${PUNTO}`);
const AZIMUTAL = patron(String.raw`az(?:imut)?\.?\s*(?:de\s+)?${GRADOS}`);
const CARDINAL = patron(String.raw`(?:al|hacia\s+el)\s+${PUNTO}`);

const numero = (texto: string): number => Number(texto.replace(',', '.'));
const letra = (palabra: string): Cardinal => {
  const l = palabra[0]!.toUpperCase();
  return (l === 'W' ? 'O' : l) as Cardinal;
};

function rumbo([texto, a, grados, b]: readonly string[]): number {
  const g = numero(grados!);
  if (g > 90) {
    throw new Error(
      `En el rumbo «${texto}» el ángulo pasa de 90°: un rumbo se mide desde el norte o el sur hacia el este o el oeste, entre 0° y 90°. Para más, use el azimut (0° a 360°).`,
    );
  }
  return azimutDeRumbo(letra(a!) as 'N' | 'S', g, letra(b!) as 'E' | 'O');
}

function desdeEje([texto, grados, hacia, eje]: readonly string[]): number {
  const [a, b] = [letra(hacia!), letra(eje!)];
  if (AZIMUT[a] % 180 === AZIMUT[b] % 180) {
    throw new Error(
      `«${texto}» no se entiende: «x° al N del E» se mide desde un eje (E) hacia el otro (N); los dos no pueden ser del mismo eje.`,
    );
  }
  const g = numero(grados!);
  if (g > 90) {
    throw new Error(`En «${texto}» el ángulo pasa de 90°: se mide desde un eje hacia el siguiente, entre 0° y 90°.`);
  }
  return vuelta(AZIMUT[b] + (vuelta(AZIMUT[a] - AZIMUT[b]) === 90 ? g : -g));
}

function azimutal([texto, grados]: readonly string[]): number {
  const g = numero(grados!);
  if (g < 360) return g;
  throw new Error(`El azimut va de 0° a 360° (desde el norte, en el sentido del reloj); «${texto}» se sale.`);
}

const FORMAS: readonly [RegExp, DireccionHallada['forma'], (m: readonly string[]) => number][] = [
  [RUMBO, 'rumbo', rumbo],
  [DESDE_EJE, 'rumbo', desdeEje],
  [AZIMUTAL, 'azimut', azimutal],
  [CARDINAL, 'rumbo', ([, punto]) => AZIMUT[letra(punto!)]],
];

/** The direction that a text gives in words, anywhere in it; null when there is none. Throws on one that cannot be. */
export function buscaDireccion(texto: string): DireccionHallada | null {
  for (const [cual, forma, azimut] of FORMAS) {
    const m = cual.exec(texto);
    if (!m) continue;
    const detras = texto.slice(m.index + m[0].length).trim();
    return {
      azimut: azimut(m),
      forma,
      resto: `${texto.slice(0, m.index).trim()} ${detras}`.trim(),
      texto: m[0].trim(),
    };
  }
  return null;
}
