import { numEs } from '../../../core/comun/texto';
import { completa } from './modelo';
import { exige, numeroDe, opcional, type Pedido, raicesCuadratica } from './numerico';
import type { Estado, Modelo } from './tipos';

/** A sound that arrives: when it left, how it is heard and how far it came. A negative frequency arrives backwards. */
export interface Oida {
  te: number;
  f: number;
  R: number;
}

export interface Frente {
  n: number;
  /** Where the source was, and how far the front has come. */
  x: number;
  r: number;
}

export interface DatosDoppler {
  M: number;
  lambda: number;
  T: number;
  fDelante: number;
  fDetras: number;
  lambdaDelante: number;
  lambdaDetras: number;
  /** Half the opening of Mach's cone. */
  cono: number | null;
  llegadas: { n: number; te: number; t: number }[];
  nFrentes: number;
}

export interface ModeloDoppler extends Modelo<DatosDoppler> {
  /** When the sounds left that are heard at t. */
  retardados(t: number): number[];
  oidas(t: number): Oida[];
  /** The fronts emitted up to t: one of every `paso`, at most `max` unless the caller holds the step. */
  frentes(t: number, max?: number, paso?: number): { frentes: Frente[]; paso: number };
}

const FRENTES_MAX = 200_000;

/** A source and an observer that move along parallel lines, with every front between them. */
export function doppler(p: Pedido<'c' | 'f' | 'tf', 'vs' | 'vo' | 'xs0' | 'xo0' | 'yo'>): ModeloDoppler {
  const [c, f] = [numeroDe(p, 'c', 'rapidez del sonido'), numeroDe(p, 'f', 'frecuencia')];
  const tf = numeroDe(p, 'tf', 'duración');
  const [vs, vo, yo] = [opcional(p.vs), opcional(p.vo), opcional(p.yo)];
  const [xs0, xo0] = [opcional(p.xs0), opcional(p.xo0)];
  exige(c > 0, 'La rapidez del sonido tiene que ser positiva (340 m/s en el aire).');
  exige(f > 0, 'La frecuencia de la fuente tiene que ser positiva.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(Math.abs(vo) < c, 'En este modelo el observador va más despacio que el sonido (|v_o| < c).');
  exige(
    Math.abs(Math.abs(vs) - c) > 1e-9 * c,
    'Con la fuente JUSTO a la velocidad del sonido todos los frentes se amontonan en uno (la barrera del sonido): usa un valor un poco distinto.',
  );
  const nFrentes = Math.floor(f * tf + 1e-9) + 1;
  exige(nFrentes <= FRENTES_MAX, `Demasiados frentes (${nFrentes}): baja la frecuencia o la duración.`);
  const fuente = (t: number) => xs0 + vs * t;
  const observador = (t: number) => xo0 + vo * t;

  /** How long the sounds were on their way that arrive when the observer is X ahead: c·δ = √((X + v_s·δ)² + y²). */
  const viajes = (X: number): number[] =>
    raicesCuadratica((c - vs) * (c + vs), -2 * X * vs, -(X * X + yo * yo)).filter((d) => d >= 0);

  const oidas = (t: number): Oida[] => {
    const X0 = observador(t) - fuente(t);
    const casi = 1e-12 * Math.max(1, t);
    const lista: Oida[] = [];
    for (const d of viajes(X0)) {
      if (d > t + casi || lista.some((o) => Math.abs(t - d - o.te) <= casi)) continue;
      const [X, R] = [X0 + vs * d, c * d];
      const den = c * R - X * vs;
      // Without a way to go, nothing changes on it.
      lista.push({ te: Math.max(0, t - d), f: R === 0 ? f : (f * (c * R - X * vo)) / den, R });
    }
    return lista.sort((a, b) => a.te - b.te);
  };

  const llegadas: DatosDoppler['llegadas'] = [];
  for (let n = 0; n < nFrentes; n++) {
    const te = n / f;
    const X = observador(te) - fuente(te);
    const raiz = Math.sqrt(c * c * X * X + yo * yo * (c - vo) * (c + vo));
    // The one positive root, in the form that subtracts nothing.
    const d = X * vo < 0 ? (X * X + yo * yo) / (raiz - X * vo) : (raiz + X * vo) / ((c - vo) * (c + vo));
    if (te + d <= tf) llegadas.push({ n, te, t: te + d });
  }
  llegadas.sort((a, b) => a.t - b.t);

  const M = Math.abs(vs) / c;
  const s = vs < 0 ? -1 : 1;
  const modelo = completa<DatosDoppler>({
    tipo: 'doppler',
    dim: 2,
    tf,
    estado: (t): Estado => {
      const [una, otra] = oidas(t);
      return {
        t,
        x: fuente(t),
        y: 0,
        vx: vs,
        vy: 0,
        ax: 0,
        ay: 0,
        xo: observador(t),
        yo,
        fo: una?.f ?? Number.NaN,
        fo2: otra?.f ?? Number.NaN,
      };
    },
    eventos: [],
    avisos:
      M > 1
        ? [
            `La fuente va más rápido que el sonido (M = ${numEs(M, 3)}): los frentes forman un CONO de Mach. Delante no se oye nada hasta que el cono llega; al pasar el cono llega el estampido y después se oyen dos sonidos a la vez.`,
          ]
        : [],
    energiaDe: () => ({ Ec: Number.NaN, Ep: Number.NaN, Em: Number.NaN }),
    p: { c, f, vs, vo, xs0, xo0, yo, tf, m: Number.NaN, g: 0 },
    datos: {
      M,
      lambda: c / f,
      T: 1 / f,
      fDelante: (f * (c - vo * s)) / (c - Math.abs(vs)),
      fDetras: (f * (c + vo * s)) / (c + Math.abs(vs)),
      lambdaDelante: (c - Math.abs(vs)) / f,
      lambdaDetras: (c + Math.abs(vs)) / f,
      cono: M > 1 ? Math.asin(1 / M) : null,
      llegadas,
      nFrentes,
    },
  });
  return {
    ...modelo,
    retardados: (t) => oidas(t).map((o) => o.te),
    oidas,
    frentes(t, max = 60, fijo) {
      const cuantos = Math.max(0, Math.min(nFrentes, Math.floor(f * t + 1e-9) + 1));
      const paso = fijo ?? Math.max(1, Math.ceil(cuantos / max));
      const frentes = Array.from({ length: Math.ceil(cuantos / paso) }, (_, i): Frente => {
        const n = i * paso;
        return { n, x: fuente(n / f), r: Math.max(0, c * (t - n / f)) };
      });
      return { frentes, paso };
    },
  };
}
