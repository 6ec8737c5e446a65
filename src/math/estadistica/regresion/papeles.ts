/*
 * Redraws the data on axes where a chosen law becomes a straight line, and fits that line. Each
 * entry of the table pairs one function for x with one for y, plus the labels to show; transforma
 * looks the entry up, maps the points, refuses the whole set if one of them has no finite image,
 * and only then fits. The a, b and r it returns belong to the transformed coordinates, not to x
 * and y.
 */
import { ajusteBase } from './base';
import { pearson } from './momentos';
import { type Curva, type Fallo, fallo, type Lista } from './tipos';

/** Axes on which one law becomes a straight line Y = a + b·X. */
export interface Papel {
  clave: string;
  nombre: string;
  fx: Curva;
  fy: Curva;
  X: string;
  Y: string;
  /** The law on ordinary axes, in LaTeX. */
  ley: string;
  /** The model whose shortcut is this line. */
  modelo?: string;
}

const igual: Curva = (v) => v;
const inverso: Curva = (v) => 1 / v;

/**
 * The modelo names are keys of MOD in modelos.ts and must change with them; the last three entries
 * have none.
 */
const PAPELES: Papel[] = [
  {
    clave: 'lin',
    nombre: 'Ejes normales',
    fx: igual,
    fy: igual,
    X: 'x',
    Y: 'y',
    ley: '\\hat{y} = a + b\\,x',
    modelo: 'lineal',
  },
  {
    clave: 'semilog',
    nombre: 'Semilogarítmico (ln y)',
    fx: igual,
    fy: Math.log,
    X: 'x',
    Y: 'ln y',
    ley: '\\hat{y} = e^{a}\\,e^{b x}',
    modelo: 'exponencial',
  },
  {
    clave: 'loglog',
    nombre: 'Doble logarítmico',
    fx: Math.log,
    fy: Math.log,
    X: 'ln x',
    Y: 'ln y',
    ley: '\\hat{y} = e^{a}\\,x^{b}',
    modelo: 'potencial',
  },
  {
    clave: 'logx',
    nombre: 'Semilogarítmico (ln x)',
    fx: Math.log,
    fy: igual,
    X: 'ln x',
    Y: 'y',
    ley: '\\hat{y} = a + b\\,\\ln x',
    modelo: 'logaritmica',
  },
  {
    clave: 'inv',
    nombre: 'Inverso (1/x)',
    fx: inverso,
    fy: igual,
    X: '1/x',
    Y: 'y',
    ley: '\\hat{y} = a + \\frac{b}{x}',
    modelo: 'hiperbolica',
  },
  {
    clave: 'dobleinv',
    nombre: 'Doble inverso',
    fx: inverso,
    fy: inverso,
    X: '1/x',
    Y: '1/y',
    ley: '\\hat{y} = \\frac{x}{a\\,x + b}',
  },
  {
    clave: 'raiz',
    nombre: 'Raíz (√x)',
    fx: Math.sqrt,
    fy: igual,
    X: '√x',
    Y: 'y',
    ley: '\\hat{y} = a + b\\,\\sqrt{x}',
  },
  {
    clave: 'cuad',
    nombre: 'Cuadrado (x²)',
    // The sign of x is lost: −2 and 2 land on the same abscissa 4.
    fx: (v) => v * v,
    fy: igual,
    X: 'x²',
    Y: 'y',
    ley: '\\hat{y} = a + b\\,x^{2}',
  },
];

export const TRANS: Record<string, Papel> = Object.fromEntries(PAPELES.map((p) => [p.clave, p]));
export const ORDEN_TRANS = PAPELES.map((p) => p.clave);

export interface Linealizado {
  T: Papel;
  X: number[];
  Y: number[];
  r: number;
  a: number;
  b: number;
}

/** The data on a linearising paper and the straight line there. */
export function transforma(clave: string, x: Lista, y: Lista): Linealizado | (Fallo & { T?: Papel }) {
  // Searches the array and not TRANS, so a key such as toString finds nothing instead of an
  // inherited member.
  const T = PAPELES.find((p) => p.clave === clave);
  if (!T) return { error: 'Transformación desconocida.' };
  const pares = x.map((v, i) => [T.fx(v), T.fy(y[i]!)] as const);
  // Counts points, not coordinates: (0, 0) on the log-log axes is one, though both logarithms are
  // −Infinity.
  const fuera = pares.filter(([a, b]) => !Number.isFinite(a) || !Number.isFinite(b)).length;
  if (fuera) {
    const cuantos = fuera === 1 ? '1 dato que no se puede' : `${fuera} datos que no se pueden`;
    return { error: `Con «${T.nombre}» hay ${cuantos} transformar (logaritmo o raíz de un número ≤ 0, o 1/0).`, T };
  }
  if (pares.length < 3) return { error: 'Hacen falta al menos tres puntos.', T };
  const [X, Y] = [pares.map((p) => p[0]), pares.map((p) => p[1])];
  const linea = ajusteBase(X, Y, null, 1);
  // T goes with the error so that the caller can still name the axes.
  if (fallo(linea)) return { error: linea.error, T };
  return { T, X, Y, r: pearson(X, Y), a: linea.coef[0]!, b: linea.coef[1]! };
}
