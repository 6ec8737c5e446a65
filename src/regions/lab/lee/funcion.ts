import { sinRastro } from '../../../core/comun/errores';
import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import { evaluate } from '../../../core/evaluador/despacho';
import { compilaReal, type FuncionReal } from '../../../core/evaluador/real';
import type { Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { scalar } from '../../../core/unidades/magnitud';
import { aNumero } from './numero';

/** Where an expression is read: what it sees of the sheet. */
export interface Lugar {
  ambito: Ambito;
  ctx: Contexto;
}

/** The evaluator's own way, for what is beyond the compiled one. */
const despacio =
  (expr: Nodo, locales: readonly string[], { ambito, ctx }: Lugar): FuncionReal =>
  (...v) => {
    try {
      const valores = Object.fromEntries(locales.map((n, i) => [n, scalar(v[i]!)]));
      return sinRastro(() =>
        aNumero(evaluate(expr, conLocales(ambito, valores), { ...ctx, depth: 0, avisos: undefined })),
      );
    } catch {
      return Number.NaN;
    }
  };

/**
 * An expression as a function of some names of its own. It follows the sheet: when a value that it reads has changed, the
 * next call knows. Where there is no real number, NaN.
 */
export function hazFuncion(expr: Nodo, locales: readonly string[], lugar: Lugar): FuncionReal {
  const libres = { vars: new Set<string>(), funcs: new Set<string>() };
  freeNames(expr, libres, new Set(locales));
  const nombres = [...libres.vars, ...libres.funcs];
  const valor = (n: string): Valor | undefined => {
    try {
      return lugar.ambito.get(n);
    } catch {
      return undefined;
    }
  };
  let vistos: (Valor | undefined)[] = [];
  let f: FuncionReal | null = null;
  return (...v) => {
    if (!f || nombres.some((n, i) => valor(n) !== vistos[i])) {
      vistos = nombres.map(valor);
      f = compilaReal(expr, locales, lugar.ambito, lugar.ctx) ?? despacio(expr, locales, lugar);
    }
    return f(...v);
  };
}
