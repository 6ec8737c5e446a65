import { numEs } from '../../../core/comun/texto';
import { CERO_C } from './unidades';

/** Of one mole, in J/(mol·K). */
export const R = 8.314462618;

/** In Pa, m³ and K. */
export interface EstadoGas {
  P: number;
  V: number;
  T: number;
}
export type Magnitud = 'P' | 'V' | 'T' | 'n';
/** Only what it holds is looked at. */
type EstadoParcial = Partial<Record<Magnitud, number | null>>;

export type LeyGas = 'boyle' | 'charles' | 'gay' | 'general';

const coma = (x: number): string => numEs(x, 10);

const QUE: Readonly<Record<Magnitud, string>> = {
  T: 'la temperatura',
  P: 'la presión',
  V: 'el volumen',
  n: 'la cantidad de gas',
};

function exige(x: number | null | undefined, que: string): number {
  if (x === null || x === undefined || Number.isNaN(x)) throw new Error(`Falta ${que}.`);
  if (Number.isFinite(x)) return x;
  throw new Error(`No cabe ${que}: sale un número demasiado grande.`);
}

const REPAROS: Readonly<Record<Magnitud, (quien: string, x: number) => string>> = {
  T: (quien, T) =>
    `La temperatura${quien} tiene que estar por encima del cero absoluto: ${coma(T)} K son ${coma(T - CERO_C)} °C, y no hay nada más frío que 0 K (−273,15 °C). Si la escribiste en °C, revisa la unidad.`,
  P: (quien) => `La presión${quien} tiene que ser positiva: un gas siempre empuja las paredes.`,
  V: (quien) => `El volumen${quien} tiene que ser positivo.`,
  n: () => 'La cantidad de gas n tiene que ser positiva (en moles).',
};

/** The same state, when a gas can be in it. `cual` names it in messages: "inicial", "final". */
export function compruebaEstado<E extends EstadoParcial>(s: E, cual = ''): E {
  const quien = cual && ` ${cual}`;
  for (const k of ['T', 'P', 'V', 'n'] as const) {
    if (!(k in s)) continue;
    const x = exige(s[k], QUE[k] + (k === 'n' ? '' : quien));
    if (!(x > 0)) throw new Error(REPAROS[k](quien, x));
  }
  return s;
}

/** PV = nRT, solved for one of the four. */
export function ideal(incognita: string, d: EstadoParcial): number {
  if (!Object.hasOwn(QUE, incognita)) throw new Error(`No sé despejar «${incognita}»: elige P, V, T o n.`);
  const todas = { P: d.P, V: d.V, T: d.T, n: d.n };
  const { P, V, T, n } = todas as Record<Magnitud, number>;
  compruebaEstado(Object.fromEntries(Object.entries(todas).filter(([k]) => k !== incognita)));
  switch (incognita as Magnitud) {
    case 'P':
      return (n * R * T) / V;
    case 'V':
      return (n * R * T) / P;
    case 'T':
      return (P * V) / (n * R);
    case 'n':
      return (P * V) / (R * T);
  }
}

const LEYES: ReadonlySet<string> = new Set<LeyGas>(['boyle', 'charles', 'gay', 'general']);

/** The state to which a law takes a gas when its volume or its temperature changes. */
export function aplica(ley: string, s1: EstadoGas, libre: { V?: number | null; T?: number | null }): EstadoGas {
  if (!LEYES.has(ley)) throw new Error(`No conozco la ley «${ley}».`);
  const { P, V, T } = compruebaEstado({ P: s1.P, V: s1.V, T: s1.T }, 'inicial');
  const final = (k: 'V' | 'T'): number => compruebaEstado({ [k]: libre[k] }, 'final')[k]!;
  const estado = (): EstadoGas => {
    switch (ley as LeyGas) {
      case 'boyle': {
        const V2 = final('V');
        return { P: (P * V) / V2, V: V2, T };
      }
      case 'charles': {
        const T2 = final('T');
        return { P, V: (V * T2) / T, T: T2 };
      }
      case 'gay': {
        const T2 = final('T');
        return { P: (P * T2) / T, V, T: T2 };
      }
      case 'general': {
        const [V2, T2] = [final('V'), final('T')];
        return { P: (P * V * T2) / (V2 * T), V: V2, T: T2 };
      }
    }
  };
  return compruebaEstado(estado(), 'final');
}

export const moles = (P: number, V: number, T: number): number => (P * V) / (R * T);

/** What the gas gives when it changes its volume at one temperature, in J. */
export const trabajoIsotermico = (P1: number, V1: number, V2: number): number => P1 * V1 * Math.log(V2 / V1);

export interface Recta {
  m: number;
  b: number;
  r2: number;
  n: number;
}

/** The line of least squares; null when there is none. */
export function regresion(xs: readonly number[], ys: readonly number[]): Recta | null {
  const n = Math.min(xs.length, ys.length);
  if (n < 2) return null;
  const media = (v: readonly number[]): number => v.slice(0, n).reduce((s, x) => s + x, 0) / n;
  const [mx, my] = [media(xs), media(ys)];
  let [sxx, syy, sxy] = [0, 0, 0];
  for (let i = 0; i < n; i++) {
    const [dx, dy] = [xs[i]! - mx, ys[i]! - my];
    sxx += dx * dx;
    syy += dy * dy;
    sxy += dx * dy;
  }
  // one temperature written in two ways is no slope
  if (!(sxx > 1e-18 * mx * mx * n)) return null;
  const m = sxy / sxx;
  return { m, b: my - m * mx, r2: syy > 0 ? (sxy * sxy) / (sxx * syy) : 1, n };
}
