/*
 * Reads the values of a tab's circuit from its number fields and checks them against a table that
 * pairs a unit with a test and a message. The first value that fails, in the order of cuales,
 * throws an Error with its message, so a caller gets all the values it asked for or none.
 */
import type { CircuitosLab } from '.';

type Sufijo = 1 | 2 | 3 | 4;

interface Componentes {
  /** Volts, ohms, henries, farads and hertz. */
  V: number;
  R: number;
  L: number;
  C: number;
  f: number;
}

type Lectores = { [K in keyof Componentes]: readonly [unidad: string, vale: (x: number) => boolean, porque: string] };

const LECTORES: Lectores = {
  V: ['V', Number.isFinite, 'Falta la tensión de la fuente.'],
  R: ['ohm', (x) => x >= 0, 'La resistencia no puede ser negativa.'],
  L: ['H', (x) => x > 0, 'La inductancia L tiene que ser mayor que 0.'],
  C: ['µF', (x) => x > 0, 'La capacidad C tiene que ser mayor que 0.'],
  f: [
    'Hz',
    (x) => x > 0,
    'La frecuencia tiene que ser mayor que 0 (con f = 0 es corriente continua: usa la pestaña «RLC en continua»).',
  ],
};

/** Why a circuit that is connected needs a resistance. */
const SIN_LIMITE = {
  condensador:
    'Con R = 0 la corriente no tendría límite al conectar (el condensador se cargaría de golpe): pon una R mayor que 0.',
  bobina: 'Con R = 0 la corriente crecería sin parar en la bobina: pon una R mayor que 0.',
};

/** The values of a tab's circuit, in SI units; what cannot be is told in words. */
export function componentes<K extends keyof Componentes>(
  lab: CircuitosLab,
  s: Sufijo,
  cuales: readonly K[],
  conR?: keyof typeof SIN_LIMITE,
): Pick<Componentes, K> {
  const leidos = cuales.map((k) => {
    const [unidad, vale, porque] = LECTORES[k];
    const x = lab.numeroEn(`${k}${s}` as Parameters<CircuitosLab['numeroEn']>[0], unidad);
    if (!vale(x)) throw new Error(porque);
    // Zero passes the table's own test for R, so only a caller that names a case in conR has it
    // rejected.
    if (conR && k === 'R' && x === 0) throw new Error(SIN_LIMITE[conR]);
    // C is read in µF and tested in that unit; only then is it scaled, so 10 becomes 0.00001 F.
    return [k, k === 'C' ? x * 1e-6 : x] as const;
  });
  return Object.fromEntries(leidos) as Pick<Componentes, K>;
}
