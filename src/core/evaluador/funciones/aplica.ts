import { EvalError } from '../../comun/errores';
import type { Nodo } from '../../lenguaje/tipos';
import type { Quantity } from '../../unidades/tipos';
import type { Forma } from '../calculo';
import { type Ambito, type Contexto, capa } from '../contexto';
import { evaluate } from '../despacho';
import { type Fn, isFn, type Valor } from '../valores';
import { masAbajo, variableQueTapa } from '../variables';
import { cuentaVueltas } from '../vueltas';

/** The parameters over what the function sees. They hide the sheet's names while the body is evaluated. */
class Parametros implements Ambito {
  constructor(
    private readonly fn: Fn,
    private readonly args: readonly Valor[],
    private readonly fondo: Ambito | null,
  ) {}

  get(nombre: string): Valor | undefined {
    const i = this.fn.params.indexOf(nombre);
    if (i >= 0) return this.args[i];
    if (nombre !== this.fn.name) return this.fondo?.get(nombre);
    // An earlier definition of its own name wins; without one the function sees itself.
    try {
      return this.fondo?.get(nombre) ?? this.fn;
    } catch (error) {
      if (masAbajo(error)) return this.fn;
      throw error;
    }
  }

  isLocal(nombre: string): boolean {
    return this.fn.params.includes(nombre) || (this.fondo?.isLocal?.(nombre) ?? false);
  }

  hint(nombre: string): string | undefined {
    return this.fondo?.hint?.(nombre);
  }
}

/** The value of a function for the values of its arguments. */
export function aplicar(fn: Fn, args: Valor[], ambito: Ambito | null, ctx: Contexto): Valor {
  if (fn.aridadLibre && fn.nativo) return fn.nativo(args, ambito, ctx);
  if (args.length !== fn.params.length) {
    throw new EvalError(
      `La función ${fn.name} espera ${fn.params.length} argumento(s) y recibió ${args.length}.`,
      undefined,
      { clase: 'argumentos', caben: fn.params.length, hay: args.length },
    );
  }
  if (fn.nativo) return fn.nativo(args, ambito, ctx);
  const dentro = new Parametros(fn, args, fn.scope ?? ambito);
  return cuentaVueltas(evaluate(fn.body, dentro, ctx), fn.body, dentro, ctx);
}

/** A function that a built-in takes, and how many arguments it was written with. */
export interface Leida {
  /** Null when its point is missing. */
  fn: ((x: Quantity) => Valor) | null;
  /** Its formula, where it has one. */
  forma: Forma | null;
  usados: 1 | 2;
}

/**
 * Reads the function of deriv(f, 2), deriv(f(x), 2), deriv(f(x), x, 2) and deriv(x^2, x, 2). The forms are told apart
 * by counting the arguments, `puntos` of which are numbers: in deriv(f(x), x, 2) x is the variable even when the sheet
 * defines an x.
 */
export function comoFuncion(args: Nodo[], ambito: Ambito | null, ctx: Contexto, nombre: string, puntos: number): Leida {
  const [a0, a1] = args;
  const valorDe = (n: Nodo | undefined): Valor | undefined => (n?.type === 'id' ? ambito?.get(n.name) : undefined);
  const aplicada = (f: Fn): Pick<Leida, 'fn' | 'forma'> => {
    const [variable] = f.params;
    const conFormula = variable !== undefined && f.params.length === 1 && !f.nativo;
    return {
      fn: (x) => aplicar(f, [x], ambito, ctx),
      forma: conFormula ? { cuerpo: f.body, variable, ambito: f.scope ?? ambito } : null,
    };
  };
  const conVariable = (cuerpo: Nodo, variable: string): Pick<Leida, 'fn' | 'forma'> => ({
    fn: (x) => evaluate(cuerpo, capa(ambito, variable, x), ctx),
    forma: { cuerpo, variable, ambito },
  });

  const f = a0 && valorDe(a0);
  const variable = a1?.type === 'id' ? a1.name : null;
  if (a0 && variable && args.length >= 2 + puntos) {
    return { ...(f && isFn(f) ? aplicada(f) : conVariable(a0, variable)), usados: 2 };
  }
  const llamada = a0?.type === 'call' && a0.args.length === 1 && a0.args[0]!.type === 'id' ? a0 : null;
  if (variable && args.length === 2 && variableQueTapa(variable, ambito) === undefined) {
    const dentro = llamada?.args[0];
    const deLaMisma = dentro?.type === 'id' && dentro.name === variable;
    const conEseParametro = f && isFn(f) && f.params.length === 1 && f.params[0] === variable;
    if (deLaMisma || conEseParametro) return { fn: null, forma: null, usados: 2 };
  }
  if (f && isFn(f)) return { ...aplicada(f), usados: 1 };
  const g = llamada && ambito?.get(llamada.name);
  if (g && isFn(g)) return { ...aplicada(g), usados: 1 };
  if (a0 && variable) return { ...conVariable(a0, variable), usados: 2 };
  throw new EvalError(
    `${nombre} espera una función f o «expresión, variable»: ${nombre}(f, …) o ${nombre}(x^2, x, …).`,
  );
}
