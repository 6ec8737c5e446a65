import { limpia } from './limpia';
import type { Coeficientes, Elementos } from './tipos';

const GRADO = Math.PI / 180;
const numero = (v: unknown): number => (Number.isFinite(Number(v)) ? Number(v) : 0);

/** αX² + βY² + γX + φ = 0, with X along the principal axis. */
function enSusEjes({ tipo, a = 0, b = 0, p = 0 }: Elementos): { al: number; be: number; ga: number; fi: number } {
  switch (tipo) {
    case 'circunferencia':
      if (!(a > 0)) throw new Error('El radio tiene que ser positivo.');
      return { al: 1, be: 1, ga: 0, fi: -a * a };
    case 'elipse':
      if (!(a > 0 && b > 0)) throw new Error('Los semiejes a y b tienen que ser positivos.');
      return { al: 1 / (a * a), be: 1 / (b * b), ga: 0, fi: -1 };
    case 'hiperbola':
      if (!(a > 0 && b > 0)) throw new Error('a y b tienen que ser positivos.');
      return { al: 1 / (a * a), be: -1 / (b * b), ga: 0, fi: -1 };
    case 'parabola':
      if (!p || !Number.isFinite(p)) throw new Error('El parámetro p no puede ser 0 (sería una recta).');
      return { al: 0, be: 1, ga: -4 * p, fi: 0 };
    default:
      throw new Error(`Tipo de cónica desconocido: ${tipo satisfies never}`);
  }
}

export function desdeElementos(o: Elementos): Coeficientes {
  const { al, be, ga, fi } = enSusEjes(o);
  const [h, k] = [numero(o.h), numero(o.k)];
  const g = numero(o.giro) * GRADO + (o.eje === 'y' ? Math.PI / 2 : 0);
  const [co, si] = [Math.cos(g), Math.sin(g)];
  const A = al * co * co + be * si * si;
  const B = 2 * (al - be) * co * si;
  const C = al * si * si + be * co * co;
  const [Dl, El] = [ga * co, ga * si];
  const talla = Math.max(
    ...(o.tipo === 'parabola' ? [o.p] : [o.a, o.b]).map((v) => Math.abs(numero(v))),
    Math.abs(h),
    Math.abs(k),
  );
  return limpia(
    {
      A,
      B,
      C,
      D: -2 * A * h - B * k + Dl,
      E: -2 * C * k - B * h + El,
      F: A * h * h + B * h * k + C * k * k - Dl * h - El * k + fi,
    },
    talla,
  );
}

type Funcion2 = (x: number, y: number) => number;

function valorEn(f: Funcion2, x: number, y: number): number {
  const v = f(x, y);
  if (!Number.isFinite(v)) throw new Error(`La ecuación no da un número en (${x}, ${y}).`);
  return v;
}

/** The coefficients of f in x/s and y/s. */
function muestrea(f: Funcion2, s: number): Coeficientes {
  const F = valorEn(f, 0, 0);
  const [px, mx] = [valorEn(f, s, 0), valorEn(f, -s, 0)];
  const [py, my] = [valorEn(f, 0, s), valorEn(f, 0, -s)];
  const pp = valorEn(f, s, s);
  const [A, D] = [(px + mx) / 2 - F, (px - mx) / 2];
  const [C, E] = [(py + my) / 2 - F, (py - my) / 2];
  return { A, B: pp - A - C - D - E - F, C, D, E, F };
}

/** Where a large conic is sampled: near the origin its quadratic terms would drown in rounding. */
function aEscala(f: Funcion2): { c: Coeficientes; s: number } {
  const cerca = muestrea(f, 1);
  let c = cerca;
  for (let s = 1; ; c = muestrea(f, s)) {
    const cuadratico = Math.max(Math.abs(c.A), Math.abs(c.B), Math.abs(c.C));
    if (cuadratico >= Math.max(Math.abs(c.D), Math.abs(c.E), Math.abs(c.F)) / 100) return { c, s };
    s *= 16;
    // A sine has no value that far out: it is no conic, which is found out near the origin.
    if (s > 2 ** 80 || !Number.isFinite(f(s, s))) return { c: cerca, s: 1 };
  }
}

const PRUEBAS = [
  [2, -3],
  [-1.5, 2.5],
  [3, 1.7],
  [-2.2, -0.9],
] as const;

/** The coefficients of an equation f(x, y) = 0, however it is written. Throws when it is not of second degree. */
export function coefDe(f: Funcion2): Coeficientes {
  const { c, s } = aEscala(f);
  const talla = Math.max(...Object.values(c).map(Math.abs));
  for (const [x, y] of PRUEBAS) {
    const dif = valorEn(f, x * s, y * s) - evalua(c, x, y);
    // The second term allows for what an identity leaves: (x + 0.1)² − x² − 0.2x − 0.01.
    if (!(Math.abs(dif) <= (1e-7 * talla + 1e-13) * (1 + x * x + y * y))) {
      throw new Error(
        'Esa ecuación no es de segundo grado en x e y (no es una cónica). Una cónica tiene solo x², xy, y², x, y y números.',
      );
    }
  }
  const q = s * s;
  return limpia({ A: c.A / q, B: c.B / q, C: c.C / q, D: c.D / s, E: c.E / s, F: c.F }, s);
}

export const evalua = ({ A, B, C, D, E, F }: Coeficientes, x: number, y: number): number =>
  A * x * x + B * x * y + C * y * y + D * x + E * y + F;
