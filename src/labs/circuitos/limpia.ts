import type { EstadoDC } from '../../math/circuito/regimen';

/** So small beside the others of its kind, a value is what rounding left of 0. */
const NADA = 1e-9;

export const cero = (x: number, escala: number): number => (Math.abs(x) <= NADA * escala ? 0 : x);

/** The state of a circuit without the crumbs that would be written as 2·10⁻¹⁷ V. */
export function limpiaRes<E extends EstadoDC>(r: E, V: number, R: number): E {
  const deV = Math.abs(V) || 1;
  const deE = Math.max(1e-300, ...[r.UC, r.UL, r.Wf, r.WR].map(Math.abs));
  return {
    ...r,
    i: cero(r.i, deV / (R || 1)),
    VC: cero(r.VC, deV),
    VR: cero(r.VR, deV),
    VL: cero(r.VL, deV),
    UC: cero(r.UC, deE),
    UL: cero(r.UL, deE),
    Wf: cero(r.Wf, deE),
    WR: cero(r.WR, deE),
  };
}
