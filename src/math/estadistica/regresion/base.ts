import { estadisticos } from './estadisticos';
import { type Momentos, mayorAbs, momentos } from './momentos';
import { DEPENDIENTES, type Minimos, minimos } from './qr';
import { type Centro, type Curva, type Est, type Fallo, fallo, type Lista, perezoso } from './tipos';

export interface AjusteBase {
  /** Coefficients in the centred variable u, with their (XᵀX)⁻¹; and those in z with theirs. */
  coefU: number[];
  covU: number[][];
  coef: number[];
  cov: number[][];
  centro: Centro;
  predice: Curva;
  readonly est: Est;
  /** In z the coefficients would cancel each other's digits: show the polynomial in u. */
  enU: boolean;
}

/** Mean and standard deviation as the new origin and unit; a unit of 0 when z does not vary but by rounding. */
function centrado(n: number, { mx: x0, sxx }: Momentos): Centro {
  const varia = sxx > (4 * Number.EPSILON) ** 2 * (n * x0 * x0 + sxx);
  const esc = varia ? Math.sqrt(sxx / (n - 1)) : 0;
  return { x0, esc, u: (v) => (v - x0) / esc };
}

/** Turns coefficients in u = (z − x0)/s into coefficients in z. */
function matrizExpande(g: number, x0: number, s: number): number[][] {
  const T = Array.from({ length: g + 1 }, () => new Array<number>(g + 1).fill(0));
  for (let i = 0; i <= g; i++) {
    let binomio = 1;
    for (let j = i; j >= 0; j--) {
      T[j]![i] = (binomio * (-x0) ** (i - j)) / s ** i;
      binomio = (binomio * j) / (i - j + 1);
    }
  }
  return T;
}

const horner = (c: Lista, u: number): number => c.reduceRight((s, k) => s * u + k, 0);
const potencias = (u: number, g: number): number[] => Array.from({ length: g + 1 }, (_, k) => u ** k);

function resuelve(z: Lista, y: Lista, g: number, centro: Centro, m: Momentos): Minimos | Fallo {
  const n = z.length;
  if (n <= g) return { error: `Hacen falta al menos ${g + 1} puntos para ajustar ${g + 1} coeficientes; hay ${n}.` };
  if (centro.esc === 0) return { error: DEPENDIENTES };
  if (g > 1) {
    const u = Float64Array.from(z, centro.u);
    return minimos(
      Array.from({ length: g + 1 }, (_, k) => u.map((v) => v ** k)),
      Float64Array.from(y),
    );
  }
  // The line has a closed form: in u its two columns are orthogonal, of squared lengths n and n − 1.
  const XtXinv = [
    [1 / n, 0],
    [0, 1 / (n - 1)],
  ];
  return { coef: [m.my, m.sxy / centro.esc / (n - 1)], XtXinv };
}

/** Whether the coefficients in z give the fitted values back. */
function pierdeCifras(coef: Lista, z: Lista, pred: Lista, { x0, esc }: Centro): boolean {
  if (Math.abs(x0) / esc > 50) return true;
  const talla = mayorAbs(pred);
  return !z.every((v, i) => Math.abs(horner(coef, v) - pred[i]!) <= 1e-6 * (Math.abs(pred[i]!) + 1e-6 * talla));
}

/** The fitted curve. Most are lines in x itself, and those are asked for thousands of points at a time. */
function curva(c: Lista, { x0, esc, u }: Centro, phi: Curva | null): Curva {
  if (!phi && c.length === 2) {
    const [a, b] = [c[0]!, c[1]! / esc];
    return (v) => a + b * (v - x0);
  }
  return (v) => {
    const z = phi ? phi(v) : v;
    return Number.isFinite(z) ? horner(c, u(z)) : Number.NaN;
  };
}

/** A polynomial of degree g in z = phi(x), fitted by least squares in the centred variable. */
export function ajusteBase(x: Lista, y: Lista, phi: Curva | null, g: number): AjusteBase | Fallo {
  const z = phi ? x.map(phi) : x;
  const m = momentos(z, y);
  const centro = centrado(z.length, m);
  const r = resuelve(z, y, g, centro, m);
  if (fallo(r)) return r;
  const { coef: coefU, XtXinv: covU } = r;
  const T = matrizExpande(g, centro.x0, centro.esc);
  // A coefficient that is only the rounding of what cancels in it is 0.
  const ruido = 16 * Number.EPSILON * coefU.reduce((s, c) => s + Math.abs(c), 0);
  const coef = T.map((f) => {
    const c = f.reduce((s, t, i) => s + t * coefU[i]!, 0);
    return Math.abs(c) <= ruido * f.reduce((s, t) => s + Math.abs(t), 0) ? 0 : c;
  });
  const TC = T.map((f) => covU.map((_, j) => f.reduce((s, t, i) => s + t * covU[i]![j]!, 0)));
  const predice = curva(coefU, centro, phi);
  const gradiente = (v: number) => potencias(centro.u(phi ? phi(v) : v), g);
  const est = perezoso(() => estadisticos(x, y, predice, g + 1, gradiente, covU));
  return {
    coefU,
    covU,
    coef,
    cov: TC.map((f) => T.map((h) => f.reduce((s, t, i) => s + t * h[i]!, 0))),
    centro,
    predice,
    enU: g >= 2 && pierdeCifras(coef, z, x.map(predice), centro),
    get est() {
      return est();
    },
  };
}
