import { biseca } from '../../../core/numerico/ceros';
import { airy } from './airy';
import { besselJY, NU_MAX } from './bessel';

type Funcion = (x: number) => number;

export interface Barrido {
  f: Funcion;
  df: Funcion;
  x0: number;
  /** The step at x; negative to go leftwards. */
  paso: Funcion;
  k: number;
  xMax: number;
}

/** A zero between a and b: halved down, then brought to its last digits. */
function afina(f: Funcion, df: Funcion, a: number, b: number): number {
  const r = biseca(f, a, b, { ancho: 1e-9 * Math.max(1, Math.abs(a)), vueltas: 60 }) ?? (a + b) / 2;
  const [min, max] = [Math.min(a, b) - 1e-6, Math.max(a, b) + 1e-6];
  let x = r;
  for (let i = 0; i < 6; i++) {
    const d = f(x) / df(x);
    if (!Number.isFinite(d)) break;
    if (x - d < min || x - d > max) return r;
    x -= d;
    if (Math.abs(d) <= 4e-16 * Math.abs(x)) break;
  }
  return x;
}

/** Up to k zeros of f in the order met; fewer when the sweep reaches xMax first. */
function buscaCeros({ f, df, x0, paso, k, xMax }: Barrido): number[] {
  const ceros: number[] = [];
  let [x, fx] = [x0, f(x0)];
  while (ceros.length < k) {
    const x2 = x + paso(x);
    if (Math.abs(x2) > xMax) break;
    const f2 = f(x2);
    if (fx === 0) ceros.push(x);
    else if (f2 !== 0 && fx > 0 !== f2 > 0) ceros.push(afina(f, df, x, x2));
    [x, fx] = [x2, f2];
  }
  return ceros;
}

function cuantos(k: number, funcion: string): number {
  const n = Math.floor(k);
  if (n >= 1 && n <= 1000) return n;
  throw new Error(`Ceros de ${funcion}: pide entre 1 y 1000 ceros.`);
}

function completos(ceros: number[], k: number, funcion: string, hasta: string): number[] {
  if (ceros.length === k) return ceros;
  throw new Error(
    `Ceros de ${funcion}: solo se encontraron ${ceros.length} de los ${k} pedidos antes de x = ${hasta}, ` +
      'donde se para el barrido.',
  );
}

/** The first k positive zeros of J_ν, ascending. */
export function cerosBessel(nu: number, k: number): number[] {
  if (typeof nu !== 'number' || !(Math.abs(nu) <= NU_MAX)) {
    throw new Error('Ceros de Bessel: el orden ν tiene que ser un número entre −60 y 60.');
  }
  const n = cuantos(k, 'Bessel');
  // J has no zero up to ν. Of a negative order it can have one beside 0, the closer the nearer ν is to a whole number.
  const x0 = nu >= 0 || Number.isInteger(nu) ? Math.max(1e-3, Math.abs(nu)) : 1e-9;
  const ceros = buscaCeros({
    f: (x) => besselJY(nu, x).J,
    df: (x) => besselJY(nu, x).dJ,
    x0,
    paso: () => 0.5,
    k: n,
    xMax: 100_000,
  });
  return completos(ceros, n, 'Bessel', '100 000');
}

/** Ai″ = x·Ai and the same for Bi, so every derivative is at hand. */
const DE_AIRY = {
  Ai: { f: (x: number) => airy(x).Ai, df: (x: number) => airy(x).dAi },
  dAi: { f: (x: number) => airy(x).dAi, df: (x: number) => x * airy(x).Ai },
  Bi: { f: (x: number) => airy(x).Bi, df: (x: number) => airy(x).dBi },
  dBi: { f: (x: number) => airy(x).dBi, df: (x: number) => x * airy(x).Bi },
};

/** The first k zeros of Ai, Ai′, Bi or Bi′: all negative, the nearest to 0 first. */
export function cerosAiry(k: number, cual?: string): number[] {
  const n = cuantos(k, 'Airy');
  const nombre = cual || 'Ai';
  if (!Object.hasOwn(DE_AIRY, nombre)) {
    throw new Error(`Ceros de Airy: «cual» tiene que ser Ai, dAi, Bi o dBi (aquí «${nombre}»).`);
  }
  const ceros = buscaCeros({
    ...DE_AIRY[nombre as keyof typeof DE_AIRY],
    x0: 0,
    // The zeros crowd together like π/√|x|.
    paso: (x) => -0.5 / Math.sqrt(1 + Math.abs(x)),
    k: n,
    xMax: 2000,
  });
  return completos(ceros, n, 'Airy', '−2 000');
}
