import { EvalError } from '../../../core/comun/errores';
import type { Complejo } from '../../../core/numerico/complejo';
import { type RaizExacta, raicesEnteras } from '../../../core/numerico/enteros';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { junta } from './agrupa';
import { caracteristico, coeficientes, polinomioLatex, polinomioTexto } from './caracteristico';
import { exigeCuadrada, type Filas, sinMotas } from './revisa';

export interface PolinomioCaracteristico {
  /** From the constant term up; the last is 1. */
  coeficientes: number[];
  grado: number;
  texto: string;
  latex: string;
}

/** The determinant of entries near 10³⁰⁰ is beyond what a number holds, and nothing that it is needed for would be right. */
function exigeFinitos(numeros: readonly number[], n: number): void {
  if (numeros.every(Number.isFinite)) return;
  throw new EvalError(
    `El cálculo de los valores propios no ha convergido en esta matriz ${n}×${n}. Prueba con números más pequeños o con el motor simbólico: aquí no se enseñan valores inventados.`,
  );
}

export function polinomioCaracteristico(A: Filas): PolinomioCaracteristico {
  exigeCuadrada(A, 'El polinomio característico');
  const c = coeficientes(caracteristico(A));
  exigeFinitos(c, A.length);
  return { coeficientes: c, grado: A.length, texto: polinomioTexto(c), latex: polinomioLatex(c) };
}

const porOrden = (a: Complejo, b: Complejo): number => b.re - a.re || Math.abs(a.im) - Math.abs(b.im) || b.im - a.im;

/** The distinct eigenvalues with their multiplicities, in reading order. */
export function valoresDistintos(A: Filas): RaizExacta[] {
  const suyo = caracteristico(sinMotas(A));
  const { p, ruido } = suyo;
  const raices = raicesEnteras(p);
  exigeFinitos([...coeficientes(suyo), ...raices.flatMap(({ re, im }) => [re, im])], A.length);
  const valores = ruido ? junta(raices, p, ruido) : raices;
  const limpia = (x: number, z: Complejo) => limpiaCon(x, Math.max(RUIDO, 16 * ruido) * Math.hypot(z.re, z.im));
  return valores.map((z) => ({ re: limpia(z.re, z), im: limpia(z.im, z), mult: z.mult })).sort(porOrden);
}

/** All eigenvalues of a real square matrix, each as often as its multiplicity, the largest real part first. */
export function valoresPropios(A: Filas): Complejo[] {
  exigeCuadrada(A, 'Los valores propios');
  return valoresDistintos(A)
    .flatMap(({ re, im, mult }) => Array.from({ length: mult }, () => ({ re, im })))
    .sort(porOrden);
}

export type Eigen2 =
  | { reales: true; valores: [number, number]; discriminante: number }
  | { reales: false; parteReal: number; parteImag: number; discriminante: number };

/** The two eigenvalues of a 2×2 matrix, with the discriminant of their equation. */
export function eigen2(A: Filas): Eigen2 {
  exigeCuadrada(A, 'Los valores propios');
  if (A.length !== 2) {
    throw new EvalError('Este cálculo rápido es para matrices 2×2. Para tamaños mayores usa el motor simbólico.');
  }
  const [x, y] = valoresPropios(A) as [Complejo, Complejo];
  if (x.im === 0) return { reales: true, valores: [x.re, y.re], discriminante: limpiaCon((x.re - y.re) ** 2, 0) };
  return { reales: false, parteReal: x.re, parteImag: x.im, discriminante: limpiaCon(-4 * x.im ** 2, 0) };
}
