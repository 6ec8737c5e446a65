import type { P2 } from '../../../kits/plano/tipos';
import { dirDe } from '../fuerzas/numeros';
import { arco, bloque, cruz, faldaDe, largo, medida, por, punto, resta, suma } from './piezas';
import type { MontajeCuerdas, ResultadoMontaje } from './tipos';

interface Comunes {
  /** Half the side of a block on a plane. */
  h?: number;
  /** Of the pulley. */
  r?: number;
  /** How far the floor lies below the lowest block. */
  suelo?: number;
  /** Planes of 2° and less, down to a table. */
  llanos?: boolean;
}

export interface OpDoble extends Comunes {
  theta1?: number;
  theta2?: number;
  /** From the summit down to the foot of each block. */
  s1?: number;
  s2?: number;
}

export interface OpPolea extends Comunes {
  theta?: number;
  s?: number;
  /** Half the side of the block that hangs, the rope above it, and the air between it and the plane. */
  hc?: number;
  L?: number;
  holgura?: number;
}

const enRango = (theta: number, max: number, llanos = false): boolean =>
  theta < max && (llanos ? theta >= 0 : theta > 2);

function tamanos(o: Comunes): { h: number; r: number } {
  const h = medida(o.h, 22);
  const dado = medida(o.r, 0);
  return { h, r: dado ? Math.min(dado, 0.8 * h) : Math.min(11, 0.5 * h) };
}

/** A block on each of two planes, and the pulley on their summit. */
export function planoDoble(o: OpDoble = {}): ResultadoMontaje {
  const theta = [Number(o.theta1) || 0, Number(o.theta2) || 0];
  if (!theta.every((t) => enRango(t, 88, o.llanos))) return { ok: false, error: 'Los dos planos van de 2° a 88°.' };
  const { h, r } = tamanos(o);
  const s = [medida(o.s1, 130), medida(o.s2, 130)];
  const [c1, s1] = dirDe(theta[0]!);
  const [c2, s2] = dirDe(theta[1]!);
  const [u1, n1, u2, n2]: P2[] = [
    [c1, s1],
    [0 - s1, c1],
    [0 - c2, s2],
    [s2, c2],
  ] as [P2, P2, P2, P2];
  const b1 = bloque(por(u1!, -s[0]!), u1!, n1!, h);
  const b2 = bloque(por(u2!, -s[1]!), u2!, n2!, h);
  // The wheel's centre lies at one height over both planes; over one flat table, anywhere: above the summit.
  const d = h - r;
  const det = cruz(n1!, n2!);
  const O: P2 = Math.abs(det) < 1e-9 ? [0, d] : [(d * (n2![1] - n1![1])) / det, (d * (n1![0] - n2![0])) / det];
  const [T1, T2] = [suma(O, por(n1!, r)), suma(O, por(n2!, r))];
  const suelo = Math.min(b1.S[1], b2.S[1]) - medida(o.suelo, 46);
  const faldas = [faldaDe(u1!, s[0]!, h, suelo), faldaDe(u2!, s[1]!, h, suelo)];
  const vuelta = arco(O, r, T1, T2);
  const tramos: MontajeCuerdas['tramos'] = [
    [b1.A, T1],
    [T2, b2.A],
  ];
  const ok = punto(resta(T1, b1.A), u1!) > 0 && punto(resta(T2, b2.A), u2!) > 0;
  const C: P2 = [0, 0];
  return {
    ok,
    error: ok ? null : 'Un bloque está tan cerca de la cumbre que su cuerda no llega a la polea.',
    tipo: 'doble',
    ...{ C, suelo, faldas, O, r, h, theta, tramos },
    ...(s1 > 0 && { B1: por(u1!, suelo / s1) }),
    ...(s2 > 0 && { B2: por(u2!, suelo / s2) }),
    cuerpo: [...piePlano(faldas[0]!.pie, suelo), C, ...piePlano(faldas[1]!.pie, suelo).reverse()],
    bloques: [b1, b2],
    T: [T1, T2],
    arco: vuelta,
    soporte: [C, O],
    largo: largo(resta(T1, b1.A)) + largo(resta(T2, b2.A)) + vuelta.largo,
  };
}

/** The foot of a slope, with the point of the floor below one that was cut off. */
const piePlano = (pie: P2, suelo: number): P2[] => (pie[1] > suelo + 1e-9 ? [[pie[0], suelo], pie] : [pie]);

/** A block on a plane, the pulley at its upper corner, and a second block that hangs. */
export function planoPolea(o: OpPolea = {}): ResultadoMontaje {
  const theta = Number(o.theta) || 0;
  if (!enRango(theta, 80, o.llanos)) return { ok: false, error: 'El plano va de 2° a 80°.' };
  const { h, r } = tamanos(o);
  const [s, hc, L] = [medida(o.s, 140), medida(o.hc, 18), medida(o.L, 70)];
  const holgura = medida(o.holgura, 0.3 * h);
  const [cos, sen] = dirDe(theta);
  const [u, n]: [P2, P2] = [
    [cos, sen],
    [0 - sen, cos],
  ];
  const b = bloque(por(u, -s), u, n, h);
  const e = Math.max(hc - r + holgura, 0.7 * holgura);
  const O: P2 = [e, (h - r + sen * e) / cos];
  const [T1, T2]: [P2, P2] = [suma(O, por(n, r)), [O[0] + r, O[1]]];
  const gancho: P2 = [T2[0], T2[1] - L];
  const CM: P2 = [gancho[0], gancho[1] - hc];
  const suelo = Math.min(b.S[1], CM[1] - hc) - medida(o.suelo, 30);
  const falda = faldaDe(u, s, h, suelo);
  const esquina: P2 = [0, suelo];
  const vuelta = arco(O, r, T1, T2);
  const ok = punto(resta(T1, b.A), u) > 0;
  const C: P2 = [0, 0];
  return {
    ok,
    error: ok ? null : 'El bloque está tan arriba que su cuerda no llega a la polea.',
    tipo: 'polea',
    ...{ C, esquina, suelo, O, r, h },
    ...(sen > 0 && { B: por(u, suelo / sen) }),
    cuerpo: [...piePlano(falda.pie, suelo), C, esquina],
    faldas: [falda],
    bloques: [b],
    T: [T1, T2],
    arco: vuelta,
    colgante: {
      ...{ gancho, CM, hc },
      esquinas: [
        [CM[0] - hc, CM[1] - hc],
        [CM[0] + hc, CM[1] - hc],
        [CM[0] + hc, CM[1] + hc],
        [CM[0] - hc, CM[1] + hc],
      ],
    },
    soporte: [C, O],
    tramos: [
      [b.A, T1],
      [T2, gancho],
    ],
    largo: largo(resta(T1, b.A)) + vuelta.largo + L,
    theta: [theta],
  };
}

/** What vanishes where every rope touches its wheel and runs along its plane. */
export function verifica(m: MontajeCuerdas): {
  tangente: number[];
  radio: number[];
  paralela: number[];
  vertical?: number;
} {
  const dir = ([a, b]: [P2, P2]): P2 => por(resta(b, a), 1 / largo(resta(b, a)));
  const tramos = m.tramos.map(dir);
  const radios = m.T.map((T) => resta(T, m.O));
  return {
    tangente: tramos.map((t, i) => punto(t, radios[i]!) / largo(radios[i]!)),
    radio: radios.map((R) => largo(R) - m.r),
    paralela: m.bloques.map((b, i) => cruz(tramos[i]!, b.u)),
    ...(m.tipo === 'polea' && { vertical: tramos[1]![0] }),
  };
}
