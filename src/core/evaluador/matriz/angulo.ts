import { ErrorDimensional, EvalError } from '../../comun/errores';
import { describe as descrita } from '../../unidades/describe';
import { avisa, type Contexto } from '../contexto';
import { cifra } from '../frase';
import { isQuantity, type Valor } from '../valores';

/** From this size on an angle's last digits may show in the result. */
const ANGULO_AVISO = 1e9;
const INCERTIDUMBRE = 1e-3;

/** An angle so large that its rounding alone could give any sine. */
export const sinSentido = (x: number): boolean => Number.EPSILON * Math.abs(x) > INCERTIDUMBRE;

function anguloEnorme(x: number, nombre: string, ctx: Contexto): void {
  const error = Number.EPSILON * Math.abs(x);
  if (sinSentido(x)) {
    throw new EvalError(
      `${nombre} de un ángulo de ${cifra(x, 4)} rad no se puede calcular con sentido: con las ~16 cifras de la máquina, ese ángulo ya lleva un error de ±${cifra(error, 2)} rad solo por redondeo, y el resultado podría ser cualquier número entre −1 y 1. Reduce el ángulo antes (réstale las vueltas enteras de forma exacta) o revisa de dónde sale.`,
    );
  }
  avisa(
    ctx,
    'angulo-enorme',
    `El ángulo de ${nombre} es muy grande (${cifra(x, 4)} rad): con las ~16 cifras de la máquina lleva un error de ±${cifra(error, 2)} rad si viene de una cuenta, así que las últimas cifras del resultado pueden no ser exactas.`,
  );
}

/** The argument of a trigonometric function in radians. */
export function angulo(v: Valor, nombre: string, ctx: Contexto): number {
  if (!isQuantity(v)) throw new EvalError(`${nombre} necesita un ángulo.`);
  if (!v.isDimensionless()) {
    throw new ErrorDimensional(`El argumento de ${nombre} debe ser un ángulo o un número, no ${descrita(v)}.`);
  }
  if (Math.abs(v.si) > ANGULO_AVISO && Number.isFinite(v.si)) anguloEnorme(v.si, nombre, ctx);
  return v.si;
}
