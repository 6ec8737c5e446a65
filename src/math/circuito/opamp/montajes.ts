/** Resistors in ohms, capacitors in farads. Rf is infinite where there is none. */
export type PiezasOpAmp = Partial<Record<'R1' | 'R2' | 'Rf' | 'R' | 'C' | 'Rs', number>>;

export interface Amplificador {
  /** The ideal one is only limited by its supply; the real one also by its bandwidth and its slew rate. */
  modo: 'ideal' | 'real';
  /** The output stays within ±Vsat. */
  Vsat: number;
  /** In Hz. */
  GBW?: number;
  /** In V/s. */
  SR?: number;
  Vref?: number;
}

export interface Montaje {
  nombre: string;
  /** What must be above 0. */
  usa: readonly (keyof PiezasOpAmp)[];
  entradas: 1 | 2;
  /** The output is a formula of the inputs. */
  lineal: boolean;
}

/** The circuits in the order in which they are offered. */
export const CONFIGS = {
  seguidor: { nombre: 'seguidor de tensión', usa: [], entradas: 1, lineal: true },
  inversor: { nombre: 'inversor', usa: ['R1', 'R2'], entradas: 1, lineal: true },
  noinversor: { nombre: 'no inversor', usa: ['R1', 'R2'], entradas: 1, lineal: true },
  sumador: { nombre: 'sumador inversor', usa: ['R1', 'R2', 'Rf'], entradas: 2, lineal: true },
  restador: { nombre: 'restador (diferencial)', usa: ['R1', 'R2'], entradas: 2, lineal: true },
  integrador: { nombre: 'integrador', usa: ['R', 'C'], entradas: 1, lineal: false },
  derivador: { nombre: 'derivador', usa: ['R', 'C', 'Rs'], entradas: 1, lineal: false },
  comparador: { nombre: 'comparador', usa: [], entradas: 1, lineal: false },
  schmitt: { nombre: 'disparador de Schmitt (inversor)', usa: ['R1', 'R2'], entradas: 1, lineal: false },
} as const satisfies Record<string, Montaje>;
export type ClaveOpAmp = keyof typeof CONFIGS;

const esMontaje = (id: string): id is ClaveOpAmp => Object.hasOwn(CONFIGS, id);

const SIMBOLOS: Readonly<Record<keyof PiezasOpAmp, string>> = {
  R1: 'R₁',
  R2: 'R₂',
  Rf: 'R_f',
  R: 'R',
  C: 'C',
  Rs: 'R_s',
};

/** The first impossible value, in words; null when there is none. */
export function valida(id: string, p: PiezasOpAmp, op: Amplificador): string | null {
  if (!esMontaje(id)) return 'Elige un montaje.';
  const mala = (CONFIGS[id].usa as Montaje['usa']).find((k) => !(p[k]! > 0 && Number.isFinite(p[k])));
  if (mala) return `${SIMBOLOS[mala]} tiene que ser positiva.`;
  if (id === 'integrador' && !((p.Rf ?? Number.POSITIVE_INFINITY) > 0)) {
    return 'R_f tiene que ser positiva (o «sin R_f»).';
  }
  if (!(op.Vsat > 0)) return 'La tensión de saturación V_sat tiene que ser positiva.';
  if (op.modo !== 'real') return null;
  if (!(op.GBW! > 0)) return 'El producto ganancia-ancho de banda (GBW) tiene que ser positivo.';
  return op.SR! > 0 ? null : 'El slew rate (SR) tiene que ser positivo.';
}

interface Formula {
  salida(v1: number, v2: number): number;
  ganancia: number;
  ruido: number;
}

/** The textbook's output of a linear circuit. */
export function formula(id: string, p: PiezasOpAmp): Formula | null {
  const { R1 = Number.NaN, R2 = Number.NaN, Rf = Number.NaN } = p;
  const k = R2 / R1;
  switch (id) {
    case 'seguidor':
      return { salida: (v1) => v1, ganancia: 1, ruido: 1 };
    case 'inversor':
      return { salida: (v1) => -k * v1, ganancia: -k, ruido: 1 + k };
    case 'noinversor':
      return { salida: (v1) => (1 + k) * v1, ganancia: 1 + k, ruido: 1 + k };
    case 'sumador':
      return {
        salida: (v1, v2) => -Rf * (v1 / R1 + v2 / R2),
        ganancia: -Rf / R1,
        ruido: 1 + Rf * (1 / R1 + 1 / R2),
      };
    case 'restador':
      return { salida: (v1, v2) => k * (v2 - v1), ganancia: -k, ruido: 1 + k };
    default:
      return null;
  }
}

/** What the inputs' own noise is multiplied by; the bandwidth is the GBW through it. */
export const gananciaRuido = (id: string, p: PiezasOpAmp): number | null => formula(id, p)?.ruido ?? null;
/** For the first input, where there are two. */
export const ganancia = (id: string, p: PiezasOpAmp): number | null => formula(id, p)?.ganancia ?? null;
/** As if the supply had no limits. */
export const salidaIdeal = (id: string, p: PiezasOpAmp, v1: number, v2 = 0): number | null =>
  formula(id, p)?.salida(v1, v2) ?? null;

/** Where a Schmitt trigger turns over, upwards and downwards. */
export function umbrales(
  { R1 = 0, R2 = 0 }: PiezasOpAmp,
  Vsat: number,
  Vref = 0,
): { alto: number; bajo: number; ancho: number } {
  const [a, b] = [R1 / (R1 + R2), R2 / (R1 + R2)];
  return { alto: Vsat * a + Vref * b, bajo: -Vsat * a + Vref * b, ancho: 2 * Vsat * a };
}

/** The fastest sine of an amplitude that the output can follow, in Hz. */
export const anchoPotencia = (SR: number, V: number): number => SR / (2 * Math.PI * V);
