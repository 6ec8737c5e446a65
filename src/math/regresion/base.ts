import { estadisticos } from './estadisticos';
import { mayorAbs, media, productos } from './momentos';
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
function centrado(z: Lista): Centro {
  const n = z.length;
  const x0 = media(z);
  const szz = productos(z, x0, z, x0);
  const esc = szz > (4 * Number.EPSILON) ** 2 * (n * x0 * x0 + szz) ? Math.sqrt(szz / (n - 1)) : 0;
  return { x0, esc, u: (v) => (v - x0) / esc };
}

/** Turns coefficients in u = (z − x0)/s into coefficients in z. */
export function matrizExpande(g: number, x0: number, s: number): number[][] {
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

/** The line has a closed form: in u its two columns are orthogonal, of squared lengths n and n − 1. */
function recta(z: Lista, y: Lista, { x0, esc }: Centro): Minimos {
  const n = z.length;
  const my = media(y);
  const XtXinv = [
    [1 / n, 0],
    [0, 1 / (n - 1)],
  ];
  return { coef: [my, productos(z, x0, y, my) / esc / (n - 1)], XtXinv };
}

function resuelve(z: Lista, y: Lista, g: number, centro: Centro): Minimos | Fallo {
  const n = z.length;
  if (n <= g) return { error: `Hacen falta al menos ${g + 1} puntos para ajustar ${g + 1} coeficientes; hay ${n}.` };
  if (centro.esc === 0) return { error: DEPENDIENTES };
  if (g === 1) return recta(z, y, centro);
  const u = Float64Array.from(z, centro.u);
  const columnas = Array.from({ length: g + 1 }, (_, k) => u.map((v) => v ** k));
  return minimos(columnas, Float64Array.from(y));
}

/** Whether the coefficients in z give the fitted values back. */
function pierdeCifras(coef: Lista, z: Lista, pred: Lista, { x0, esc }: Centro): boolean {
  if (Math.abs(x0) / esc > 50) return true;
  const talla = mayorAbs(pred);
  return !z.every((v, i) => Math.abs(horner(coef, v) - pred[i]!) <= 1e-6 * (Math.abs(pred[i]!) + 1e-6 * talla));
}

/** A polynomial of degree g in z = phi(x), fitted by least squares in the centred variable. */
export function ajusteBase(x: Lista, y: Lista, phi: Curva | null, g: number): AjusteBase | Fallo {
  const z = phi ? x.map(phi) : x;
  const centro = centrado(z);
  const m = resuelve(z, y, g, centro);
  if (fallo(m)) return m;
  const { coef: coefU, XtXinv: covU } = m;
  const T = matrizExpande(g, centro.x0, centro.esc);
  // A coefficient that is only the rounding of what cancels in it is 0.
  const ruido = 16 * Number.EPSILON * coefU.reduce((s, c) => s + Math.abs(c), 0);
  const coef = T.map((f) => {
    const c = f.reduce((s, t, i) => s + t * coefU[i]!, 0);
    return Math.abs(c) <= ruido * f.reduce((s, t) => s + Math.abs(t), 0) ? 0 : c;
  });
  const TC = T.map((f) => covU.map((_, j) => f.reduce((s, t, i) => s + t * covU[i]![j]!, 0)));
  const predice = (v: number) => {
    const w = phi ? phi(v) : v;
    return Number.isFinite(w) ? horner(coefU, centro.u(w)) : Number.NaN;
  };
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
