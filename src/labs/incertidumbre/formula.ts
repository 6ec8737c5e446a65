import type { Aviso } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import type { FuncionReal } from '../../core/evaluador/real';
import { isQuantity } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import { conHijos } from '../../core/lenguaje/arbol';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo } from '../../core/lenguaje/tipos';
import { scalar } from '../../core/unidades/magnitud';
import { type Dim, Quantity } from '../../core/unidades/tipos';
import { motivoDe } from '../../kits/comun';
import { latexDe, lee, valor } from '../../math/formulas/lectura-llana';
import type { LabRegion } from '../../regions/lab';

export type Valores = Readonly<Record<string, number>>;
export type Funcion = (v: Valores) => number;

export interface Formula {
  f: Funcion;
  /** The formula, typeset, and the name that it gives its result. */
  tex: string | null;
  nombre: string;
  /** What the result measures when each measurement has its unit; null where that makes no sense. */
  mide(dims: Readonly<Record<string, Dim>>): Dim | null;
  /** What the sheet says of angles such as sen(30), with these values in the place of their names. */
  enGrados(v: Valores): string[];
  /** Names that are read as units or constants: in m·g·h, where only m and h are measured, g is the gram. */
  ajenos: string[];
}

type Lab = Pick<LabRegion, 'funcionTexto' | 'doc' | 'order'>;

/** Constants that nobody measures. */
const SEGURAS = new Set(['pi', 'π', 'e']);

/** «ρ = m/V» is m/V, and its result is called ρ. */
const CON_NOMBRE = /^([\p{L}_][\p{L}\d_]*)\s*:?=\s*/u;

const expresion = (texto: string, hoja: Parameters<typeof lee>[1]): Nodo | null => {
  const s = lee(texto, hoja);
  if (s.type === 'equation') throw new Error('escribe una expresión, sin el signo «=».');
  return s.type === 'empty' ? null : s.expr;
};

/** The formula of a result as a function of what was measured; every other name is the sheet's. */
export function compila(lab: Lab, texto: string, nombres: readonly string[], ejemplo: string): Formula {
  const [, nombre = ''] = CON_NOMBRE.exec(texto.trim()) ?? [];
  const escrita = texto.trim().replace(CON_NOMBRE, '');
  if (!escrita) throw new Error(`Escribe la fórmula del resultado, por ejemplo  ${ejemplo}`);
  const { graph } = lab.doc;
  const hoja = {
    isFunction: (n: string) => !nombres.includes(n) && graph.isFunction(n),
    esVariable: (n: string) => nombres.includes(n) || graph.esVariable(n),
  };
  let expr: Nodo | null;
  try {
    expr = expresion(escrita, hoja);
  } catch (error) {
    throw new Error(`La fórmula: ${motivoDe(error)}`, { cause: error });
  }
  if (!expr) throw new Error('La fórmula está vacía.');
  const real: FuncionReal = lab.funcionTexto(escrita, 'fórmula', nombres);
  const ambito = graph.scopeFor(lab.order());
  const f: Funcion = (v) => real(...nombres.map((n) => v[n]!));
  const ajenos = [...freeNames(expr, null, new Set(nombres)).vars].filter(
    (n) => !SEGURAS.has(n) && !graph.esVariable(n),
  );
  return {
    ajenos,
    nombre,
    tex: latexDe(escrita, nombres, hoja),
    enGrados: (v) => {
      const conValor = (n: Nodo): Nodo =>
        n.type === 'id' && Object.hasOwn(v, n.name) ? { type: 'num', value: v[n.name]! } : conHijos(n, conValor);
      const ctx = { avisos: [] as Aviso[] };
      evaluate(conValor(expr), ambito, ctx);
      return ctx.avisos.filter(({ clave }) => clave === 'grados').map(({ texto }) => texto);
    },
    mide: (dims) => {
      const locales = Object.fromEntries(nombres.map((n) => [n, new Quantity(1, dims[n]!)]));
      try {
        const q = valor(escrita, { ambito: conLocales(ambito, locales), hoja });
        return isQuantity(q) ? q.dim : null;
      } catch {
        return null;
      }
    },
    // where there is no number, the evaluator knows why
    f: (v) => {
      const y = f(v);
      if (!Number.isNaN(y)) return y;
      const locales = Object.fromEntries(nombres.map((n) => [n, scalar(v[n]!)]));
      valor(escrita, { ambito: conLocales(ambito, locales), hoja });
      return y;
    },
  };
}

/** ∂f/∂nombre at x, from steps that follow the uncertainty. */
export function derivada(f: Funcion, valores: Valores, nombre: string, x: number, u: number): number {
  const en = (v: number): number => {
    try {
      return f({ ...valores, [nombre]: v });
    } catch {
      return Number.NaN;
    }
  };
  // never so fine that the difference is lost in rounding, nor so wide that the charge of an electron changes its sign
  const h = Math.max(Math.abs(u) / 8, Math.abs(x) * 1e-6) || 1e-8;
  const D = (paso: number): number => {
    const d = (en(x + paso) - en(x - paso)) / (2 * paso);
    return Number.isFinite(d) ? d : Number.NaN;
  };
  const [d1, d2] = [D(h), D(h / 2)];
  return Number.isNaN(d1) || Number.isNaN(d2) ? d1 : (4 * d2 - d1) / 3;
}
