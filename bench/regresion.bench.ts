import Matrix, { solve } from 'ml-matrix';
import { linearRegression, linearRegressionLine, rSquared } from 'simple-statistics';
import { elimina } from '../src/core/numerico/eliminacion';
import { Regresion } from '../src/math/estadistica/regresion';
import { fallo } from '../src/math/estadistica/regresion/tipos';
import type { Medida } from './medida';

const { u, normal } = Regresion.azar(2024);
const x = Array.from({ length: 10_000 }, () => 100 * u());
const y = x.map((v) => 3 + 0.25 * v + normal());
const pares = x.map((v, i) => [v, y[i]!]);

const N = 200;
const A = Array.from({ length: N }, () => Array.from({ length: N }, normal));
const b = Array.from({ length: N }, normal);
const [matriz, columna] = [new Matrix(A), Matrix.columnVector(b)];

function recta() {
  const aj = Regresion.ajustar('lineal', x, y);
  if (fallo(aj)) throw new Error(aj.error);
  return aj;
}

export default [
  {
    nombre: 'recta por 10.000 puntos',
    corre: () => recta().coef,
    contra: { 'simple-statistics': () => linearRegression(pares) },
  },
  {
    nombre: 'recta por 10.000 puntos con su R²',
    corre: () => recta().est.r2,
    contra: { 'simple-statistics': () => rSquared(pares, linearRegressionLine(linearRegression(pares))) },
  },
  { nombre: 'curva logística por 100 puntos', corre: logistica(100), limite: 100 },
  {
    nombre: 'sistema de 200 × 200',
    corre: () => elimina(A, b).x,
    contra: { 'ml-matrix': () => solve(matriz, columna) },
  },
] satisfies Medida[];

function logistica(n: number): () => unknown {
  const t = x.slice(0, n);
  const w = t.map((v) => 50 / (1 + Math.exp(-0.1 * (v - 40))) + 0.5 * normal());
  return () => Regresion.ajustar('logistica', t, w);
}
