import { ErrorDimensional, EvalError, NecesitaSimbolico } from '../../comun/errores';
import type { Nodo, NodoId } from '../../lenguaje/tipos';
import { scalar } from '../../unidades/magnitud';
import type { Quantity } from '../../unidades/tipos';
import { derivadaEn, integralNum, raizNum, seApaga } from '../calculo';
import { type Ambito, type Contexto, capa } from '../contexto';
import { evaluate } from '../despacho';
import { isQuantity, type Valor } from '../valores';
import { funcionDeLaHoja, variableQueTapa } from '../variables';
import { comoFuncion } from './aplica';
import { avisoCuerpoSuelto, punto } from './series';
import type { Perezosa } from './tipos';

const enVariable =
  (cuerpo: Nodo, variable: string, ambito: Ambito | null, ctx: Contexto) =>
  (x: Quantity): Valor =>
    evaluate(cuerpo, capa(ambito, variable, x), ctx);

/** deriv(f, 2), deriv(x^2, x, 2). Without a point there is nothing to compute with numbers. */
const deriv: Perezosa = ({ args }, ambito, ctx) => {
  const { fn, forma, usados } = comoFuncion(args, ambito, ctx, 'deriv', 1);
  const donde = args[usados];
  if (!fn || !donde) throw new NecesitaSimbolico();
  return derivadaEn(fn, forma, punto(donde, ambito, ctx, 'deriv'), 1, ctx);
};

const integ: Perezosa = ({ args }, ambito, ctx) => {
  const { fn, forma, usados } = comoFuncion(args, ambito, ctx, 'integ', 2);
  const [a, b] = args.slice(usados);
  if (!fn || !a || !b) throw new NecesitaSimbolico();
  const [desde, hasta] = [a, b].map((n) => punto(n, ambito, ctx, 'integ')) as [Quantity, Quantity];
  return integralNum(fn, desde, hasta, ctx, { seApaga: !forma || seApaga(forma.cuerpo, forma.ambito) });
};

/** root(f, 1): the zero that Newton's method finds from there. */
const root: Perezosa = ({ args }, ambito, ctx) => {
  const { fn, usados } = comoFuncion(args, ambito, ctx, 'root', 1);
  const desde = args[usados];
  if (!fn || !desde) {
    throw new EvalError('root necesita un valor desde el que empezar a buscar: root(f, 1) o root(x^2 - 2, x, 1).');
  }
  return raizNum(fn, punto(desde, ambito, ctx, 'root'));
};

/** The integral sign. Without limits it is a function, not a number. */
const Integral: Perezosa = ({ args }, ambito, ctx) => {
  const [cuerpo, variable, a, b] = args;
  if (!cuerpo || variable?.type !== 'id' || !a || !b) throw new NecesitaSimbolico();
  const [desde, hasta] = [a, b].map((n) => punto(n, ambito, ctx, 'La integral')) as [Quantity, Quantity];
  const multiple = cuerpo.type === 'call' && cuerpo.name === 'Integral';
  const f = enVariable(cuerpo, variable.name, ambito, ctx);
  return integralNum(f, desde, hasta, ctx, { multiple, seApaga: seApaga(cuerpo, ambito) });
};

const tieneValor = (f: (x: Quantity) => Valor, x: Quantity): boolean => {
  try {
    return isQuantity(f(x));
  } catch {
    return false;
  }
};

/** d/dx of an expression: a number where x has one, a formula for the algebra engine elsewhere. */
const Derivative: Perezosa = ({ args: [escrito, variable, veces, otra] }, ambito, ctx) => {
  if (!escrito || variable?.type !== 'id' || otra) throw new NecesitaSimbolico();
  // ∂f/∂x is that of f(x, y)
  const f = escrito.type === 'id' ? funcionDeLaHoja(escrito.name, ambito) : null;
  const args = f?.params.map((name): NodoId => ({ type: 'id', name })) ?? [];
  const cuerpo: Nodo = f ? { type: 'call', name: f.name, args } : escrito;
  const orden = veces === undefined ? 1 : veces.type === 'num' ? veces.value : 0;
  const x = variableQueTapa(variable.name, ambito);
  const faltan = args.some(({ name }) => !variableQueTapa(name, ambito));
  if (!x || !isQuantity(x) || !Number.isInteger(orden) || orden < 1 || faltan) throw new NecesitaSimbolico();
  avisoCuerpoSuelto(cuerpo, `d/d${variable.name}`, 'derivada', ctx);
  const en = enVariable(cuerpo, variable.name, ambito, ctx);
  try {
    return derivadaEn(en, { cuerpo, variable: variable.name, ambito }, x, orden, ctx);
  } catch (error) {
    // x² + 3x below x := 20 m speaks of another x
    if (error instanceof ErrorDimensional && !x.isDimensionless() && tieneValor(en, scalar(x.si)))
      throw new NecesitaSimbolico();
    throw error;
  }
};

const Limit: Perezosa = () => {
  throw new NecesitaSimbolico();
};

const lim: Perezosa = () => {
  throw new EvalError('Los límites se calculan en el bloque simbólico: escribe la expresión y termina con «→».');
};

export const CALCULO: Record<string, Perezosa> = { deriv, integ, root, Integral, Derivative, Limit, lim };
