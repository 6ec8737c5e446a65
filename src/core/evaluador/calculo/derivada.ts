import { DependencyError, ErrorDimensional, EvalError, nombreSinValor } from '../../comun/errores';
import { coma } from '../../comun/texto';
import { div, sub } from '../../unidades/aritmetica';
import { cifras } from '../../unidades/formato';
import type { Quantity } from '../../unidades/tipos';
import type { Contexto } from '../contexto';
import { isQuantity, type Valor } from '../valores';
import { derivadaNumN } from './orden';
import { AL_MOTOR, type FuncionReal, lugar, magnitud, noExiste, tallas } from './punto';

const EPS = Number.EPSILON;
const SIN_LADOS = 'la función no tiene un valor real y finito a los dos lados de ese punto.';
/** Relative error that a nested numeric derivative leaves in its value, and one that holds another. */
const [RUIDO_UNA, RUIDO_VARIAS] = [1e-11, 1e-8];
/** A step must be much longer than those of the derivatives inside the function. */
const paso = (ctx: Contexto, sola: number, conUna: number, conVarias: number): number => {
  const ruido = ctx.ruidoDerivada ?? 0;
  return ruido === 0 ? sola : ruido <= RUIDO_UNA ? conUna : conVarias;
};

const finita = (v: Valor | null): v is Quantity => isQuantity(v) && Number.isFinite(v.si);

/** What a look at the function around the point tells. */
type Mirada =
  | { clase: 'derivable'; d: Quantity }
  /** No jump nor corner, but the slope still changes with the step. */
  | { clase: 'inquieta'; d: Quantity }
  | { clase: 'no'; motivo: string };

/** The first derivative at a point, with its units. It refuses a number where the function has no derivative. */
export function derivadaNum(f: FuncionReal, x0: Quantity, ctx: Contexto): Quantity {
  const anidada = (ctx.enDerivada ?? 0) > 0;
  const ruidoFuera = ctx.ruidoDerivada ?? 0;
  ctx.enDerivada = (ctx.enDerivada ?? 0) + 1;
  ctx.ruidoDerivada = 0;
  try {
    return anidada ? deprisa(f, x0, ctx) : conCuidado(f, x0, ctx);
  } finally {
    ctx.enDerivada--;
    const dentro = ctx.ruidoDerivada ? RUIDO_VARIAS : RUIDO_UNA;
    ctx.ruidoDerivada = anidada ? Math.max(ruidoFuera, dentro) : ruidoFuera;
  }
}

function conCuidado(f: FuncionReal, x0: Quantity, ctx: Contexto): Quantity {
  const f0 = valorEnElPunto(f, x0);
  const miradas: Mirada[] = [];
  for (const talla of tallas(x0)) {
    const mirada = mira(f, x0, f0, paso(ctx, 1e-5, 1e-3, 3e-2) * talla, ctx);
    if (mirada.clase === 'derivable') return mirada.d;
    miradas.push(mirada);
  }
  const inquieta = miradas.find((m) => m.clase === 'inquieta');
  if (inquieta) return lugar(inquieta.d, derivadaNumN(f, x0, 1, ctx).si);
  throw noExiste(x0, miradas.flatMap((m) => (m.clase === 'no' ? m.motivo : [])).at(-1)!);
}

/** y(t) := 20 m/s·t − 5t² has its derivative: what is missing is a unit, or the value of a letter. */
const faltaAlgo = (error: unknown): boolean =>
  error instanceof ErrorDimensional || error instanceof DependencyError || nombreSinValor(error) !== null;

function valorEnElPunto(f: FuncionReal, x0: Quantity): Valor {
  try {
    return f(x0);
  } catch (error) {
    if (!(error instanceof EvalError) || faltaAlgo(error)) throw error;
    const causa = error.message.replace(/\.$/, '');
    throw noExiste(x0, `ahí la función no tiene valor (${causa}). Una función solo es derivable donde está definida.`);
  }
}

/** The value next to the point, or null where there is none. */
function cerca(f: FuncionReal, x0: Quantity, paso: number): Valor | null {
  try {
    return f(lugar(x0, x0.si + paso));
  } catch (error) {
    if (error instanceof EvalError && !faltaAlgo(error)) return null;
    throw error;
  }
}

/**
 * The central difference gives a number whether or not there is a derivative. Two steps, one ten times smaller, tell:
 * in a differentiable function the jump shrinks like the step and the bend like its square.
 */
function mira(f: FuncionReal, x0: Quantity, f0: Valor, h: number, ctx: Contexto): Mirada {
  const [mas, menos] = [cerca(f, x0, h), cerca(f, x0, -h)];
  if (mas) magnitud(mas);
  const h2 = h / 10;
  const [mas2, menos2] = [cerca(f, x0, h2), cerca(f, x0, -h2)];
  if (!finita(f0) || !finita(mas) || !finita(menos) || !finita(mas2) || !finita(menos2)) {
    return { clase: 'no', motivo: SIN_LADOS };
  }
  const escala = Math.max(...[f0, mas, menos, mas2, menos2].map((v) => Math.abs(v.si)));
  const eps = Math.max(EPS, ctx.ruidoDerivada ?? 0);
  const ruido = 64 * eps * escala;
  const [salto, salto2] = [mas.si - menos.si, mas2.si - menos2.si].map(Math.abs);
  const [pico, pico2] = [mas.si - 2 * f0.si + menos.si, mas2.si - 2 * f0.si + menos2.si].map(Math.abs);
  const derecha = (mas2.si - f0.si) / h2;
  const izquierda = (f0.si - menos2.si) / h2;
  if (salto2! > 0.3 * salto! && salto2! > Math.max(4 * ruido, 1e-9 * escala)) {
    const motivo =
      'al acercarse, la pendiente no se asienta en ningún número: la función salta ahí o tiene la tangente vertical (como el escalón o ∛x en 0).';
    return { clase: 'no', motivo: `${motivo} ${AL_MOTOR}` };
  }
  const doblez = 1e-4 * (Math.abs(derecha) + Math.abs(izquierda));
  if (pico2! > 0.05 * pico! && pico2! > 4 * ruido && pico2! / h2 > doblez) {
    const [izq, der] = [izquierda, derecha].map((p) => coma(cifras(p, 4)));
    const motivo = `por la izquierda la pendiente se acerca a ${izq} y por la derecha a ${der}, y no coinciden (hay un pico, como |x| en 0).`;
    return { clase: 'no', motivo: `${motivo} ${AL_MOTOR}` };
  }
  const d = cociente(x0, mas, menos, h);
  const d2 = cociente(x0, mas2, menos2, h2);
  // For a smooth function the two agree to about ten digits.
  const calmada = Math.abs(d.si - d2.si) <= 1e-7 * Math.abs(d.si) + (1000 * EPS * escala) / h2;
  if (!calmada || eps > EPS) return { clase: 'inquieta', d };
  const fina = cincoPuntos(f, x0, 100 * h);
  // Four wider places give three more digits, unless something happens between them.
  const sirve = fina !== null && Math.abs(fina - d.si) <= 1e-8 * Math.abs(d.si) + (100 * EPS * escala) / h;
  const pendiente = sirve ? fina : d.si;
  // A slope within the rounding of f, or within what the two measures differ, is none: the top of a curve.
  const duda = 2 * Math.abs((sirve ? fina : d2.si) - d.si);
  const nula = Math.abs(pendiente) <= Math.max((0.2 * EPS * escala) / h, duda);
  return { clase: 'derivable', d: lugar(d, nula ? 0 : pendiente) };
}

/** The slope by four places around the point, or null where one of them has no value. */
function cincoPuntos(f: FuncionReal, x0: Quantity, h: number): number | null {
  const v = [-2, -1, 1, 2].map((k) => cerca(f, x0, k * h));
  if (!v.every(finita)) return null;
  const [m2, m1, p1, p2] = v.map((q) => (q as Quantity).si);
  return (m2! - 8 * m1! + 8 * p1! - p2!) / (12 * h);
}

/** The slope between two places at the same distance from the point, with the unit of one side over the other. */
const cociente = (x0: Quantity, mas: Quantity, menos: Quantity, h: number): Quantity =>
  div(sub(mas, menos), sub(lugar(x0, x0.si + h), lugar(x0, x0.si - h)));

/** Inside another derivative there are no checks, and the noise must be one that the outer one can bear. */
function deprisa(f: FuncionReal, x0: Quantity, ctx: Contexto): Quantity {
  for (const talla of tallas(x0)) {
    const corto = 1e-5 * talla;
    const [mas, menos] = [cerca(f, x0, corto), cerca(f, x0, -corto)];
    if (!finita(mas) || !finita(menos)) continue;
    const d = cociente(x0, mas, menos, corto);
    return lugar(d, cincoPuntos(f, x0, paso(ctx, 2e-5, 1e-3, 1e-2) * talla) ?? d.si);
  }
  throw noExiste(x0, SIN_LADOS);
}
