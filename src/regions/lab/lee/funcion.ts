import { sinRastro } from '../../../core/comun/errores';
import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import { evaluate } from '../../../core/evaluador/despacho';
import { compilaReal, type FuncionReal } from '../../../core/evaluador/real';
import type { Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { recorre } from '../../../core/lenguaje/arbol';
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

/** Functions that may leave the real numbers. */
const CON_DOMINIO = new Set(['ln', 'log', 'log10', 'log2', 'sqrt']);

/** The roots and logarithms in an expression that is more than one of them. */
function partesConDominio(raiz: Nodo): Nodo[] {
  const partes: Nodo[] = [];
  recorre(raiz, (n) => {
    if (n.type === 'call' && n.args.length !== 1) return [];
    if (n !== raiz && n.type === 'call' && CON_DOMINIO.has(n.name)) partes.push(n);
    return undefined;
  });
  return partes;
}

/** The function where all its roots and logarithms are real: √x·√x has no value at −4, though the product has one. */
function soloReal(f: FuncionReal, expr: Nodo, locales: readonly string[], { ambito, ctx }: Lugar): FuncionReal {
  const partes = partesConDominio(expr).flatMap((n) => compilaReal(n, locales, ambito, ctx) ?? []);
  if (partes.length === 0) return f;
  return (...v) => (partes.some((g) => Number.isNaN(g(...v))) ? Number.NaN : f(...v));
}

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
      const entera = compilaReal(expr, locales, lugar.ambito, lugar.ctx) ?? despacio(expr, locales, lugar);
      f = soloReal(entera, expr, locales, lugar);
    }
    return f(...v);
  };
}
