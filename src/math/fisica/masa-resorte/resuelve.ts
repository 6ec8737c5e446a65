/*
 * Solves the motion of a mass on a spring by exact formulas, one stretch at a time, instead of in
 * small time steps. The checked data give the constants, and `conSeco` among them decides between
 * a single endless free stretch and a chain that dry friction breaks at each stop. `estado` looks
 * up the stretch of an instant and evaluates it, and energies and series are built on it. The
 * lookup needs the stretches in order of `t0`, the first at 0.
 */
import { osciladorLibre, primeraParada, regimen } from '../oscilador-exacto';
import { normaliza } from './revisa';
import type {
  DatosResorte,
  EnergiaResorte,
  EstadoResorte,
  FinalResorte,
  ModeloResorte,
  Montaje,
  TramoResorte,
} from './tipos';

const DOS_PI = 2 * Math.PI;
const PARADAS_MAX = 100_000;

function datosDe(q: Required<Montaje>): DatosResorte {
  const { m, k, b, g, x0, v0, colgado, mus, muk } = q;
  const [w0, gam] = [Math.sqrt(k / m), b / (2 * m)];
  // The product keeps the digits that w0² − gam² would lose near critical damping. Above 0 the
  // mass oscillates, and only then is there a `wd`.
  const D = (w0 - gam) * (w0 + gam);
  const conSeco = !colgado && mus + muk > 0;
  const [fs, fk] = [mus * m * g, muk * m * g];
  return {
    m,
    k,
    b,
    g,
    w0,
    T0: DOS_PI / w0,
    f0: w0 / DOS_PI,
    gam,
    D,
    regimen: regimen(m, k, b),
    bc: 2 * Math.sqrt(k * m),
    ...(D > 0 && b > 0 && { wd: Math.sqrt(D), Td: DOS_PI / Math.sqrt(D) }),
    A0: Math.hypot(x0, v0 / w0),
    fase: Math.atan2(-v0 / w0, x0),
    dl: colgado ? (m * g) / k : 0,
    colgado,
    fs,
    fk,
    conSeco,
    zonaMuerta: conSeco ? fs / k : 0,
    ...(conSeco && b === 0 && { caidaSemiciclo: (2 * fk) / k }),
    E0: (m * v0 * v0 + k * x0 * x0) / 2,
  };
}

/** The motion from stop to stop: dry friction changes its side there, or holds the mass for good. */
function conRozamiento(
  q: Required<Montaje>,
  { fs, fk }: DatosResorte,
): { tramos: TramoResorte[]; final: FinalResorte } {
  const { m, k, b, tf } = q;
  const tramos: TramoResorte[] = [];
  let [t, x, v, Q0] = [0, q.x0, q.v0, 0];
  while (t < tf) {
    if (tramos.length >= PARADAS_MAX) {
      throw new Error(
        'Con estos datos la masa se para más de 100 000 veces en ese tiempo: pon una duración más corta.',
      );
    }
    const tira = Math.abs(k * x);
    // `v` is exactly 0 after a stop, so it can be compared like this. The small margin lets a pull
    // equal to the static limit hold the mass.
    if (v === 0 && tira <= fs + 1e-12 * (tira + fs)) {
      tramos.push({ t0: t, t1: Number.POSITIVE_INFINITY, x0: x, v0: 0, c: x, sigma: 0, tipo: 'reposo', Q0 });
      return { tramos, final: { motivo: 'reposo', t, x } };
    }
    // From rest the mass sets off towards the centre, against the sign of x; otherwise it keeps
    // its direction.
    const sigma = v === 0 ? -Math.sign(x) : Math.sign(v);
    // Constant friction just moves the centre of the swing. With k = 100, fk = 5 and a start at
    // 0.5, `sigma` is −1 and c = 0.05, so the mass stops at −0.4.
    const c = (-sigma * fk) / k;
    const gira = osciladorLibre(m, k, b, x - c, v);
    const f = (tau: number): [number, number] => {
      const [u, w] = gira(tau);
      return [u + c, w];
    };
    const dura = primeraParada(m, k, b, x - c, v);
    const t1 = t + dura;
    tramos.push({ t0: t, t1, x0: x, v0: v, c, sigma, tipo: 'desliza', Q0, f });
    // A motion that creeps without stopping has no next stretch.
    if (dura === Number.POSITIVE_INFINITY) break;
    const [lugar] = f(dura);
    // At the equilibrium itself, and not a rounding beside it.
    const para = Math.abs(lugar) <= 1e-13 * Math.abs(x - c) ? 0 : lugar;
    // Between two stops the mass moves one way, so the distance between them is its whole path.
    Q0 += fk * Math.abs(para - x);
    [t, x, v] = [t1, para, 0];
  }
  return { tramos, final: { motivo: 'fin', t: tf } };
}

/** The last one that has begun. */
function indiceEn(tramos: readonly TramoResorte[], t: number): number {
  let [lo, hi] = [0, tramos.length - 1];
  while (lo < hi) {
    // Rounding up is needed: with two left, rounding down would give `lo` again and the loop would
    // not end. At the very instant of a stop the later stretch wins.
    const m = Math.ceil((lo + hi) / 2);
    if (tramos[m]!.t0 <= t) lo = m;
    else hi = m - 1;
  }
  return lo;
}

/** A mass on a spring, on a table or hanging, known at any instant. */
export function resuelve(p: Montaje): ModeloResorte {
  const q = normaliza(p);
  const datos = datosDe(q);
  const { m, k, b, g, x0, v0, tf, colgado } = q;
  const { dl, fk, conSeco } = datos;
  const { tramos, final } = conSeco
    ? conRozamiento(q, datos)
    : {
        tramos: [
          {
            t0: 0,
            t1: Number.POSITIVE_INFINITY,
            x0,
            v0,
            c: 0,
            sigma: Math.sign(v0),
            tipo: 'libre' as const,
            Q0: 0,
            f: osciladorLibre(m, k, b, x0, v0),
          },
        ],
        final: { motivo: 'fin' as const, t: tf },
      };

  const estado = (cuando: number): EstadoResorte => {
    const t = Number.isFinite(cuando) ? Math.max(0, cuando) : 0;
    const tramo = indiceEn(tramos, t);
    const { t0, t1, x0: xi, sigma, tipo, Q0, f } = tramos[tramo]!;
    // An instant beyond the last known stop gives the place of that stop, and the next line sets
    // its velocity to 0.
    const [x, rapidez] = f ? f(Math.min(t, t1) - t0) : [xi, 0];
    const v = t >= t1 ? 0 : rapidez;
    const [Fe, Fb] = [-k * x, -b * v];
    // At rest friction is as large as the spring's pull needs, not `fk`.
    const Fr = tipo === 'reposo' ? -Fe : tipo === 'desliza' ? -sigma * fk : 0;
    const Qseco = Q0 + (tipo === 'desliza' ? fk * Math.abs(x - xi) : 0);
    // Adding 0 turns −0 into 0.
    return { t, x, v, a: (Fe + Fb + Fr) / m, Fe: Fe + 0, Fb: Fb + 0, Fr: Fr + 0, tipo, tramo, Qseco };
  };

  const mecanica = (x: number, v: number): { K: number; Ue: number; Ug: number } => ({
    K: (m * v * v) / 2,
    Ue: (k * (dl + x) ** 2) / 2,
    Ug: colgado ? -m * g * x : 0,
  });
  const inicio = mecanica(x0, v0);
  // As m·g = k·dl, the terms linear in x cancel: for a hanging mass this is `datos.E0` plus
  // k·dl²/2.
  const E0 = inicio.K + inicio.Ue + inicio.Ug;

  const energiaDe = ({ x, v, Qseco }: EstadoResorte): EnergiaResorte => {
    const { K, Ue, Ug } = mecanica(x, v);
    const Emec = K + Ue + Ug;
    const falta = E0 - Emec;
    // A difference as small as rounding counts as 0, so a motion without losses doesn't show tiny
    // ones of either sign.
    const dis = Math.abs(falta) < 1e-13 * (Math.abs(E0) + K + Ue + Math.abs(Ug)) ? 0 : falta;
    return { K, Ue, Ug, dis, total: Emec + dis, Eseco: Qseco, Emec };
  };

  return {
    datos,
    tramos,
    final,
    tf,
    estado,
    energia: (t) => energiaDe(estado(t)),
    serie(n) {
      // 0 or NaN becomes 500, and fewer than 2 becomes 2.
      const N = Math.max(2, Math.round(n || 500));
      const rejilla = Array.from({ length: N + 1 }, (_, i) => (i === N ? tf : (tf * i) / N));
      const paradas = tramos.map((s) => s.t0).filter((t) => t > 0 && t < tf);
      // The stops join the even grid so that turning points aren't cut off between samples; there
      // can thus be more than N + 1 instants, unevenly spaced.
      const ts = [...new Set([...rejilla, ...paradas])].sort((a, c) => a - c);
      const estados = ts.map(estado);
      const energias = estados.map(energiaDe);
      const de = (c: 't' | 'x' | 'v' | 'a') => estados.map((e) => e[c]);
      const en = (c: 'K' | 'Ue' | 'Ug' | 'dis' | 'total') => energias.map((e) => e[c]);
      return {
        t: de('t'),
        x: de('x'),
        v: de('v'),
        a: de('a'),
        K: en('K'),
        Ue: en('Ue'),
        Ug: en('Ug'),
        dis: en('dis'),
        total: en('total'),
      };
    },
    q,
  };
}
