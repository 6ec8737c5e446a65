import { EvalError } from '../../comun/errores';
import { coma } from '../../comun/texto';
import { cifras, format } from '../../unidades/formato';
import type { Quantity } from '../../unidades/tipos';
import { type FuncionReal, lugar, magnitud, tallas } from './punto';

const VUELTAS = 60;

/** A root near a starting value, by Newton's method, with its units. */
export function raizNum(f: FuncionReal, x0: Quantity): Quantity {
  const valor = (si: number): number => magnitud(f(lugar(x0, si))).si;
  const cero = x0.unit?.offset ?? 0;
  // Steps are measured by the size of what is sought: 2 pF is as far from 0 as 2 F.
  const talla = tallas(x0).at(-1)!;
  const alcance = (x: number): number => Math.max(Math.min(talla, x0.unit?.factor ?? 1), Math.abs(x - cero));
  const esCero = (x: number): boolean => Math.abs(x - cero) < 1e-9 * alcance(cero) && valor(cero) === 0;
  let x = x0.si;
  let previo = Number.POSITIVE_INFINITY;
  let razon = 0;
  for (let i = 0; i < VUELTAS && Number.isFinite(x); i++) {
    const y = valor(x);
    if (y === 0) return lugar(x0, x);
    const h = 1e-6 * alcance(x);
    const pendiente = (valor(x + h) - valor(x - h)) / (2 * h);
    if (Math.abs(pendiente) < 1e-300) {
      const donde = coma(cifras(lugar(x0, x).value(), 6));
      throw new EvalError(
        `La derivada se anula en x = ${donde}: Newton no puede seguir; prueba otro punto de partida.`,
      );
    }
    let siguiente = x - y / pendiente;
    let paso = Math.abs(siguiente - x);
    // Towards a root of multiplicity m each step is (m - 1)/m of the one before: m steps at once arrive.
    const q = paso / previo;
    if (q > 0.4 && q < 0.95 && Math.abs(q - razon) < 1e-3) {
      siguiente = x - (Math.round(1 / (1 - q)) * y) / pendiente;
      paso = Math.abs(siguiente - x);
    }
    razon = q;
    // At a double root the last digits are noise, and the steps stop shrinking before they are tiny.
    const parado = paso < 1e-7 * alcance(siguiente) && paso >= previo;
    if (paso < 1e-12 * alcance(siguiente) || parado) return lugar(x0, esCero(siguiente) ? cero : siguiente);
    previo = paso;
    x = siguiente;
  }
  throw new EvalError(`No se encontró la raíz desde x = ${coma(format(x0).texto)}: prueba con otro valor inicial.`);
}
