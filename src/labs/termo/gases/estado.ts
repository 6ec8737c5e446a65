import { type EstadoGas, Gases, type LeyGas, type Magnitud } from '../../../math/fisica/gases';
import type { TermoLab } from '..';
import { enEscala } from '../lee';
import { HOJA_U } from './unidades';

const { PRESION, VOLUMEN, aK, aM3, aPa, aplica, compruebaEstado, deK, dePa, ideal, moles } = Gases;

/** Over what hands move things, and to what the scene and the graph are scaled. */
export interface Dominio {
  ley: string;
  Vlo: number;
  Vhi: number;
  Tlo: number;
  Thi: number;
  /** The volume of the whole cylinder. */
  Vfull: number;
  /** The top of the pressure scale, in `uP`. */
  Pmax: number;
  uP: string;
}

export interface EstadoTab {
  ley: LeyGas | 'ideal';
  inc: Magnitud | null;
  s1: EstadoGas;
  s2: EstadoGas;
  n: number;
  uP: string;
  uV: string;
  uT: string;
  dom: Dominio;
}

const MAGNITUDES = ['P', 'V', 'T', 'n'] as const;
const FRIO = 5;

/** The next round value: 1, 1,5, 2, 3, 4, 5, 6, 8 or 10 times a power of ten. */
function redondo(x: number): number {
  const p = 10 ** Math.floor(Math.log10(x));
  const m = [1, 1.5, 2, 3, 4, 5, 6, 8].find((r) => r * p >= x * (1 - 1e-9)) ?? 10;
  return Number((m * p).toPrecision(12));
}

const unidad = (lab: TermoLab, k: 'uP' | 'uV', tabla: object, siNo: string): string =>
  Object.hasOwn(tabla, lab.val(k)) ? lab.val(k) : siNo;

/** A bare number counts in the tab's unit; a quantity of the sheet is brought to it. */
const leeNum = (lab: TermoLab, k: 'P1' | 'V1' | 'V2', u: string): number => lab.numeroEn(k, HOJA_U[u] ?? u);

function dominio(lab: TermoLab, ley: string, s1: EstadoGas, s2: EstadoGas, uP: string): Dominio {
  const antes = lab._estadoGas?.dom;
  // under the hand nothing changes its scale
  if (antes && lab.quieto('gases') && antes.ley === ley) {
    return antes.uP === uP ? antes : { ...antes, uP, Pmax: redondo(dePa(aPa(antes.Pmax, antes.uP), uP)) };
  }
  const Vlo = Math.min(0.25 * s1.V, s2.V);
  const Vhi = Math.max(3 * s1.V, s2.V);
  const Tlo = Math.max(FRIO, Math.min(0.25 * s1.T, s2.T));
  const Thi = Math.max(3 * s1.T, s2.T);
  const lleno = ley === 'gay' ? 1.9 * s1.V : ley === 'charles' ? (s1.V * Thi) / s1.T : Vhi;
  const techo =
    {
      boyle: (s1.P * s1.V) / Vlo,
      charles: 1.25 * s1.P,
      gay: (s1.P * Thi) / s1.T,
    }[ley] ?? 1.6 * Math.max(s1.P, s2.P);
  return { ley, Vlo, Vhi, Tlo, Thi, Vfull: 1.05 * lleno, Pmax: redondo(dePa(techo, uP)), uP };
}

/** What the fields say, worked out. */
export function estado(lab: TermoLab): EstadoTab {
  const ley = lab.val('ley') || 'boyle';
  const [uP, uV] = [unidad(lab, 'uP', PRESION, 'atm'), unidad(lab, 'uV', VOLUMEN, 'L')];
  const uT = lab.val('uT') || 'C';
  const lee: Record<Magnitud, () => number> = {
    P: () => aPa(leeNum(lab, 'P1', uP), uP),
    V: () => aM3(leeNum(lab, 'V1', uV), uV),
    T: () => aK(enEscala(lab, 'T1', uT), uT),
    n: () => lab.numeroEn('n', 'mol'),
  };
  const final = {
    V: () => aM3(leeNum(lab, 'V2', uV), uV),
    T: () => aK(enEscala(lab, 'T2', uT), uT),
  };
  const inc = ley === 'ideal' ? lab.val('inc') || 'P' : null;
  let [s1, s2, n]: [EstadoGas, EstadoGas, number] = [{ P: 0, V: 0, T: 0 }, { P: 0, V: 0, T: 0 }, 0];
  if (inc) {
    const d = Object.fromEntries(MAGNITUDES.filter((k) => k !== inc).map((k) => [k, lee[k]()]));
    const todas = { ...d, [inc]: ideal(inc, d) } as Record<Magnitud, number>;
    s1 = s2 = compruebaEstado({ P: todas.P, V: todas.V, T: todas.T });
    n = compruebaEstado({ n: todas.n }).n;
  } else {
    s1 = compruebaEstado({ P: lee.P(), V: lee.V(), T: lee.T() }, 'inicial');
    s2 = aplica(ley, s1, {
      ...((ley === 'boyle' || ley === 'general') && { V: final.V() }),
      ...(ley !== 'boyle' && { T: final.T() }),
    });
    n = moles(s1.P, s1.V, s1.T);
  }
  lab._estadoGas = { ley, inc, s1, s2, n, uP, uV, uT, dom: dominio(lab, ley, s1, s2, uP) };
  return lab._estadoGas;
}

type Campo = 'V1' | 'V2' | 'T1' | 'T2';

/** The fields that a hand on the piston or on the thermometer writes. */
export function libres({ ley, inc }: Pick<EstadoTab, 'ley' | 'inc'>): { V?: Campo; T?: Campo } {
  switch (ley) {
    case 'boyle':
      return { V: 'V2' };
    case 'charles':
    case 'gay':
      return { T: 'T2' };
    case 'general':
      return { V: 'V2', T: 'T2' };
    case 'ideal':
      return { ...(inc !== 'V' && { V: 'V1' }), ...(inc !== 'T' && { T: 'T1' }) };
  }
}

/** A state's values in the tab's units. */
export const enUnidades = ({ uP, uV, uT }: EstadoTab) => ({
  P: (s: EstadoGas): number => dePa(s.P, uP),
  V: (s: EstadoGas): number => Gases.deM3(s.V, uV),
  T: (s: EstadoGas): number => limpio(deK(s.T, uT)),
});

/** 100 °C in kelvin and back are 100 °C. */
export const limpio = (x: number): number => Number(x.toPrecision(12));
