import { mul, type Poli, suma } from '../../../core/numerico/polinomio';
import { type ElementoFiltro, type RamaFiltro, redDe, type ValoresFiltro, valida } from './redes';

/** V_out/V_in as polynomials in s, the constant term first. */
export interface Transferencia {
  num: number[];
  den: number[];
}

type Fraccion = readonly [num: Poli, den: Poli];

/** The impedance of a part. */
function impedancia(que: ElementoFiltro, { R = 0, L = 0, C = 0 }: ValoresFiltro): Fraccion {
  switch (que) {
    case 'R':
      return [[R], [1]];
    case 'L':
      return [[0, L], [1]];
    case 'C':
      return [[1], [0, C]];
    case 'LC':
      return [
        [1, 0, L * C],
        [0, C],
      ];
  }
}

/**
 * From the output back to the input. Voltage and current keep one denominator between them: with one each, the zero of a
 * notch would stay above and below, and vanish.
 */
function escalera(ramas: readonly RamaFiltro[], v: ValoresFiltro): Transferencia {
  let V: Poli = [1];
  let I: Poli = v.RL ? [1 / v.RL] : [];
  let den: Poli = [1];
  for (const [como, que] of ramas.toReversed()) {
    const [arriba, abajo] = impedancia(que, v);
    const [x, entre] = como === 'serie' ? [arriba, abajo] : [abajo, arriba];
    const [V0, I0] = [mul(V, entre), mul(I, entre)];
    if (como === 'serie') [V, I] = [suma(V0, mul(x, I)), I0];
    else [V, I] = [V0, suma(I0, mul(x, V))];
    den = mul(den, entre);
  }
  if (v.Rs) V = suma(V, mul([v.Rs], I));
  return { num: [...den], den: [...V] };
}

/** Without the factors s that stand above and below. */
function sinComunes({ num, den }: Transferencia): Transferencia {
  let k = 0;
  while (k < Math.min(num.length, den.length) - 1 && num[k] === 0 && den[k] === 0) k++;
  return { num: num.slice(k), den: den.slice(k) };
}

export function transferencia(id: string, v: ValoresFiltro): Transferencia {
  const error = valida(id, v);
  if (error) throw new Error(error);
  const { R = 0, C = 0, K = 0, Rs = 0, RL = Number.POSITIVE_INFINITY } = v;
  const t = R * C;
  if (id === 'sallen') return { num: [K], den: [1, (3 - K) * t, t * t] };
  if (id === 'twinT') {
    const [rho, gamma] = [Rs / R, R / RL];
    const carga = 1 + rho * gamma;
    return {
      num: [1, 0, t * t],
      den: [carga + 2 * gamma, (4 * carga + 4 * rho + 2 * gamma) * t, (carga + 4 * rho) * t * t],
    };
  }
  return sinComunes(escalera(redDe(id)!.ramas!, v));
}
