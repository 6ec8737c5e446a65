import type { P2 } from '../../../kits/plano/tipos';
import { dirDe, type EnUnidad, GRAVEDAD, type Voz, vozDe } from './numeros';
import { type Rozado, rozamiento } from './rozamiento';

/** Two blocks on two planes, tied by a rope over the pulley at their top. */
export interface DatosPlanoDoble {
  m1: number;
  m2: number;
  /** The left plane. */
  theta1: number;
  /** The right plane; 90: the second block hangs. */
  theta2: number;
  muS?: number;
  muK?: number | null;
  g?: number;
  /** In which its sentences tell forces; in newtons when absent. */
  en?: EnUnidad;
}

/** Positive motion lowers the second block. What statics cannot tell is null. */
export interface Cadena extends Rozado {
  N1: number;
  N2: number;
  normal1: P2;
  normal2: P2;
  /** Up each plane, and out of it. */
  ejes: { u1: P2; n1: P2; u2: P2; n2: P2 };
  /** Of each weight, down its plane. */
  componente1: number;
  componente2: number;
  tension: number | null;
  tension1?: P2;
  tension2?: P2;
  /** The same from the other block. */
  tensionPorEl1?: number;
  roz1: P2 | null;
  roz2: P2 | null;
  f1: number | null;
  f2: number | null;
  /** The tensions that hold both at rest. */
  intervaloT: [number, number] | null;
  cuelga: boolean;
  unica?: true;
  porqueT?: string;
}

export type ResultadoCadena = Cadena | { ok: false; error: string };

const por = (k: number, [x, y]: P2): P2 => [k * x + 0, k * y + 0];

interface Lados {
  W1: number;
  W2: number;
  /** Down each plane. */
  baja1: number;
  baja2: number;
  N1: number;
  N2: number;
  muS: number;
  muK: number;
  u1: P2;
  u2: P2;
}

function enQue({ baja1, baja2, N1, N2, muS }: Lados): [number, number] | null {
  const bajo = Math.max(baja1 - muS * N1, baja2 - muS * N2, 0);
  const alto = Math.min(baja1 + muS * N1, baja2 + muS * N2);
  return bajo <= alto + 1e-9 * Math.max(1, alto) ? [bajo, alto] : null;
}

type Cuerda = Pick<Cadena, 'tension' | 'roz1' | 'roz2' | 'f1' | 'f2' | 'unica' | 'porqueT' | 'tensionPorEl1'>;

function enMovimiento(r: Rozado, l: Lados, m1: number, m2: number): Cuerda {
  const desliza = r.estado === 'desliza';
  const sg = desliza ? Math.sign(r.aceleracion) : r.sentido;
  const mu = desliza ? l.muK : l.muS;
  const [f1, f2] = [mu * l.N1, mu * l.N2];
  return {
    ...{ f1, f2, roz1: por(-sg * f1, l.u1), roz2: por(sg * f2, l.u2) },
    tension: l.baja2 - sg * f2 - m2 * r.aceleracion,
    ...(desliza && { tensionPorEl1: m1 * r.aceleracion + l.baja1 + sg * f1 }),
  };
}

function enReposo(r: Rozado, l: Lados, intervalo: [number, number] | null, { fuerza }: Voz): Cuerda {
  const talla = Math.max(l.W1, l.W2);
  if (intervalo && intervalo[1] - intervalo[0] <= 1e-9 * talla) {
    const T = (intervalo[0] + intervalo[1]) / 2;
    const roce = (baja: number, u: P2): [P2 | null, number] => {
      const f = baja - T;
      return Math.abs(f) < 1e-12 * talla ? [null, 0] : [por(f, u), Math.abs(f)];
    };
    const [roz1, f1] = roce(l.baja1, l.u1);
    const [roz2, f2] = roce(l.baja2, l.u2);
    return { tension: T, roz1, roz2, f1, f2, unica: true };
  }
  const [bajo, alto] = intervalo ?? [0, 0];
  const porqueT = `Con los dos quietos, la estática solo fija la SUMA de los rozamientos (${fuerza(Math.abs(r.motriz))}): ni cada uno ni la tensión se pueden saber sin más datos. La tensión tiene que estar entre ${fuerza(bajo)} y ${fuerza(alto)} (cada bloque, solo, se quedaría quieto).`;
  return { tension: null, roz1: null, roz2: null, f1: null, f2: null, porqueT };
}

export function planoDoble(d: DatosPlanoDoble): ResultadoCadena {
  const { m1, m2, theta1, theta2 } = d;
  const g = Number.isFinite(d.g) && d.g! > 0 ? d.g! : GRAVEDAD;
  const muS = Number(d.muS) || 0;
  const muK = Number(d.muK ?? muS);
  if (!(theta1 >= 0 && theta1 < 90 && theta2 >= 0 && theta2 <= 90)) {
    return { ok: false, error: 'El plano va de 0° a menos de 90° (90° es la masa que cuelga).' };
  }
  const r = rozamiento(
    [
      { nombre: 'el bloque 1', m: m1, theta: theta1, sentido: -1, muS, muK },
      { nombre: 'el bloque 2', m: m2, theta: theta2, sentido: 1, muS, muK },
    ],
    { g, en: d.en },
  );
  if (!r.ok) return r;
  const [c1, s1] = dirDe(theta1);
  const [c2, s2] = dirDe(theta2);
  const ejes: Cadena['ejes'] = { u1: [c1, s1], n1: [0 - s1, c1], u2: [0 - c2, s2], n2: [s2, c2] };
  const [W1, W2] = [m1 * g, m2 * g];
  const [N1, N2] = [W1 * c1, W2 * c2];
  const lados: Lados = { W1, W2, N1, N2, muS, muK, baja1: W1 * s1, baja2: W2 * s2, u1: ejes.u1, u2: ejes.u2 };
  const intervaloT = enQue(lados);
  const sinSaber: Cuerda = { tension: null, roz1: null, roz2: null, f1: null, f2: null };
  const cuerda =
    r.estado === 'desliza' || r.sentido
      ? enMovimiento(r, lados, m1, m2)
      : r.estado === 'quieto' || intervaloT
        ? enReposo(r, lados, intervaloT, vozDe(d.en))
        : sinSaber;
  const { tension } = cuerda;
  return {
    ...r,
    ...{ N1, N2, normal1: por(N1, ejes.n1), normal2: por(N2, ejes.n2), ejes },
    ...{ componente1: lados.baja1, componente2: lados.baja2, intervaloT, cuelga: theta2 >= 90 - 1e-12 },
    ...cuerda,
    ...(tension !== null && { tension1: por(tension, ejes.u1), tension2: por(tension, ejes.u2) }),
  };
}
