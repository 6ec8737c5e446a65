import { centro } from './catalogo';
import type { Ley } from './tipos';

/** Most masses that one sum may evaluate. */
export const TOPE_TERMINOS = 200000;
/** A side is closed when what it leaves out is at most this part of the sum. */
const EPS_MASA = 1e-15;

/** How far a sum got: filled while it runs. */
export interface Avance {
  completo: boolean;
  terminos: number;
}

/** One side of the walk. `t` is the mass that would come next. */
interface Lado {
  paso: 1 | -1;
  fin: number;
  k: number;
  t: number;
  anterior: number;
}

/** Whether the masses still ahead on that side, which decrease from here on, no longer count. */
function seAcaba({ fin, k, t, anterior }: Lado, suma: number): boolean {
  if (t === 0) return true;
  if (!(t < anterior)) return false;
  const r = t / anterior;
  const resto = Math.min(Math.abs(fin - k) * t, (t * r) / (1 - r));
  return resto <= EPS_MASA * suma;
}

/** The masses from k0 to k1, from the centre outwards, the larger one first, until nothing is left that counts. */
export function sumaAgotada(d: Ley, pars: readonly number[], k0: number, k1: number, avance: Avance): number {
  const medio = Math.round(centro(d, pars));
  const inicio = Number.isFinite(medio) ? medio : Number.isFinite(k0) ? k0 : Number.isFinite(k1) ? k1 : 0;
  const c = Math.min(k1, Math.max(k0, inicio));
  let suma = d.d(c, ...pars);
  avance.terminos = 1;
  avance.completo = true;
  const avanza = (lado: Lado): boolean => {
    lado.k += lado.paso;
    const dentro = lado.paso > 0 ? lado.k <= lado.fin : lado.k >= lado.fin;
    lado.t = dentro ? d.d(lado.k, ...pars) : 0;
    if (!Number.isFinite(lado.t)) suma = Number.NaN;
    return dentro;
  };
  const nuevo = (paso: 1 | -1, fin: number): Lado => ({ paso, fin, k: c, t: 0, anterior: suma });
  let lados = [nuevo(1, k1), nuevo(-1, k0)].filter(avanza);
  while (lados.length && Number.isFinite(suma)) {
    if (avance.terminos >= TOPE_TERMINOS) {
      avance.completo = false;
      break;
    }
    const lado = lados.length > 1 && lados[1]!.t > lados[0]!.t ? lados[1]! : lados[0]!;
    suma += lado.t;
    avance.terminos++;
    const acabado = seAcaba(lado, suma);
    lado.anterior = lado.t;
    if (acabado || !avanza(lado)) lados = lados.filter((l) => l !== lado);
  }
  return suma;
}
