import { anguloCritico, fuerzas, loSostiene } from './fuerzas';
import type { EnergiaPlano, EstadoPlano, FinalPlano, Fuerzas, ModeloPlano, Montaje, TramoPlano } from './tipos';

const NUNCA = Number.POSITIVE_INFINITY;
const TRAMOS_MAX = 16;

/** When v·τ + a·τ²/2 is ds for the first time from 0 on. */
export function tiempoHasta(ds: number, v: number, a: number): number {
  if (a === 0) {
    const t = v === 0 ? NUNCA : ds / v;
    return t > 0 ? t : ds === 0 ? 0 : NUNCA;
  }
  const d = v * v + 2 * a * ds;
  if (d < 0) return NUNCA;
  const q = -(v >= 0 ? v + Math.sqrt(d) : v - Math.sqrt(d)) / 2;
  return Math.min(...[(2 * q) / a, q === 0 ? NUNCA : -ds / q].filter((t) => t >= 0), NUNCA);
}

/** The slides and the rest that follow each other, and how it all ends. */
function recorre(F: Fuerzas): { tramos: TramoPlano[]; final: FinalPlano } {
  const { q, D, M, fk, fsMax } = F;
  const escala = F.P + Math.abs(F.Fpar) + F.P2 + F.N;
  const tramos: TramoPlano[] = [];
  let [t, s, v, Q0] = [0, q.s0, q.v0, 0];
  while (tramos.length < TRAMOS_MAX) {
    if (v === 0 && loSostiene(D, fsMax)) {
      tramos.push({ t0: t, t1: NUNCA, s0: s, v0: 0, a: 0, f: 0 - D, tipo: 'reposo', sentido: 0, Q0 });
      return { tramos, final: { motivo: 'reposo', t: NUNCA, s, v: 0 } };
    }
    const sentido = Math.sign(v || D);
    const f = 0 - sentido * fk;
    // At the critical angle what is left is rounding, and the block keeps its velocity.
    const a = Math.abs(D + f) <= 1e-12 * escala ? 0 : (D + f) / M;
    const [borde, motivo] = sentido > 0 ? [q.sMax, q.motivoMax] : [q.sMin, q.motivoMin];
    if (sentido * (borde - s) <= 0) return { tramos, final: { motivo, t, s: borde, v } };
    const alBorde = tiempoHasta(borde - s, v, a);
    const parada = v !== 0 && a * v < 0 ? -v / a : NUNCA;
    const dura = Math.min(alBorde, parada);
    tramos.push({ t0: t, t1: t + dura, s0: s, v0: v, a, f, tipo: 'desliza', sentido, Q0 });
    if (dura === NUNCA) break;
    if (alBorde <= parada) return { tramos, final: { motivo, t: t + dura, s: borde, v: v + a * dura } };
    const para = s + (v * dura) / 2;
    Q0 += fk * Math.abs(para - s);
    [t, s, v] = [t + dura, para, 0];
  }
  return { tramos, final: { motivo: 'sin-fin', t: NUNCA, s, v } };
}

/** It stands at an edge and is pushed outwards: a slide of no length, so that there is a state. */
function pegado({ D, fk }: Fuerzas, { s, v }: FinalPlano): TramoPlano {
  const sentido = Math.sign(v || D);
  return { t0: 0, t1: 0, s0: s, v0: v, a: 0, f: 0 - sentido * fk, tipo: 'desliza', sentido, Q0: 0 };
}

/** A block on an inclined plane, known at any instant. */
export function resuelve(p: Montaje): ModeloPlano {
  const F = fuerzas(p);
  const { q, N, fk, P2, Ppar, Fpar, M } = F;
  const { tramos, final } = recorre(F);
  if (!tramos.length) tramos.push(pegado(F, final));
  const tFin = final.t;

  const estado = (cuando: number, izq = false): EstadoPlano => {
    const t = Number.isFinite(cuando) ? Math.min(Math.max(0, cuando), tFin) : 0;
    const tramo = Math.max(
      0,
      tramos.findLastIndex((x) => (izq ? x.t0 < t : x.t0 <= t)),
    );
    const { t0, t1, s0, v0, a, f, tipo, sentido, Q0 } = tramos[tramo]!;
    const tau = Math.max(0, Math.min(t, t1) - t0);
    // At the edge itself, and not a rounding beside it.
    const llega = Number.isFinite(tFin) && t >= tFin;
    const s = llega ? final.s : s0 + v0 * tau + (a * tau * tau) / 2;
    return {
      t,
      s,
      v: v0 + a * tau,
      a,
      f,
      N,
      tipo,
      sentido,
      tramo,
      T: q.m2 > 0 ? q.m2 * (q.g - a) : 0,
      Q: Q0 + (tipo === 'desliza' ? fk * Math.abs(s - s0) : 0),
      fin: cuando >= tFin,
    };
  };

  const energiaDe = ({ s, v, Q }: EstadoPlano): EnergiaPlano => {
    const K = (M * v * v) / 2;
    const U = Ppar * s - P2 * (s - q.s0);
    const W = Fpar * (s - q.s0);
    return { K, U, Q, W, E: K + U, total: K + U + Q - W };
  };

  return {
    datos: { ...F, thc: anguloCritico(q.mus), sostiene: loSostiene(F.D, F.fsMax), cU: Ppar - P2 },
    tramos,
    final,
    tFin,
    estado,
    energia: (t) => energiaDe(estado(t)),
    serie(tf, n) {
      const N0 = Math.max(2, Math.round(n || 400));
      const saltos = [...tramos.slice(1).map((x) => x.t0), tFin].filter((t) => t > 0 && t < tf);
      const marcas = [
        ...Array.from({ length: N0 + 1 }, (_, i) => ({ t: i === N0 ? tf : (tf * i) / N0, izq: false })),
        ...saltos.flatMap((t) => [true, false].map((izq) => ({ t, izq }))),
      ].sort((x, y) => x.t - y.t || Number(y.izq) - Number(x.izq));
      const unicas = marcas.filter(({ t, izq }, i) => !i || t !== marcas[i - 1]!.t || izq !== marcas[i - 1]!.izq);
      const estados = unicas.map(({ t, izq }) => {
        const e = estado(t, izq);
        // Beyond the edge there is no plane to slide on; an arrival at the very end is still the slide.
        const quieto = Number.isFinite(tFin) && (t > tFin || (t === tFin && !izq && tf > tFin));
        return quieto ? { ...e, t, a: 0, f: 0 } : { ...e, t };
      });
      const energias = estados.map(energiaDe);
      const de = (c: 't' | 's' | 'v' | 'a' | 'f') => estados.map((e) => e[c]);
      const en = (c: 'K' | 'U' | 'Q' | 'W' | 'total') => energias.map((e) => e[c]);
      return {
        t: de('t'),
        s: de('s'),
        v: de('v'),
        a: de('a'),
        f: de('f'),
        K: en('K'),
        U: en('U'),
        Q: en('Q'),
        W: en('W'),
        total: en('total'),
      };
    },
    q,
  };
}
