/*
 * Builds truth tables and uses the same rows to compare propositions and test arguments. filasDe
 * yields the assignments in a fixed order; a table collects them all, while busca stops at the
 * first that refutes, so a counterexample is the earliest such row. The number of variables is
 * checked against VARS_MAX before rows are asked for, because each variable doubles them.
 */
import { union } from './conjuntos';
import { type Arbol, analiza, aTexto, evalua, opera, type Proposicion, type Valores } from './proposicion';

/**
 * val gives the values by name, valores the same ones in the order of vars, and r is the result of
 * the whole proposition.
 */
export interface Fila {
  val: Valores;
  valores: boolean[];
  r: boolean;
}

export interface TablaVerdad {
  vars: string[];
  filas: Fila[];
  clase: 'tautología' | 'contradicción' | 'contingencia';
  ciertas: number;
  total: number;
  texto: string;
  /** The compound parts from the inside out, with their value on each row. */
  columnas?: { texto: string; valores: boolean[] }[];
}

/**
 * At most 2¹² = 4096 rows.
 */
const VARS_MAX = 12;

/** Every row of truth values: the first variable changes slowest, true first. */
function* filasDe(vars: readonly string[]): Generator<{ val: Valores; valores: boolean[] }> {
  const n = vars.length;
  for (let m = 0; m < 2 ** n; m++) {
    // A 0 bit means true and the first variable takes the highest bit: with n = 2, m = 1 is 01, so
    // true, false. Without variables there is one empty row.
    const valores = vars.map((_, k) => ((m >> (n - 1 - k)) & 1) === 0);
    yield { val: Object.fromEntries(vars.map((v, k) => [v, valores[k]!])), valores };
  }
}

/** Every different part, each after its own parts. */
function partes(raiz: Arbol): Map<string, Arbol> {
  const r = new Map<string, Arbol>();
  const baja = (n: Arbol): void => {
    if ('op' in n) {
      baja(n.a);
      if (n.b) baja(n.b);
    }
    // A repeated part keeps its first place in the Map, so parts still come before whatever
    // contains them.
    r.set(aTexto(n), n);
  };
  baja(raiz);
  return r;
}

/** The value of each compound part on each row: every part once, from those of its own. */
function columnas(raiz: Arbol, filas: readonly Fila[]): { texto: string; valores: boolean[] }[] {
  const hechas = new Map<string, boolean[]>();
  const r: { texto: string; valores: boolean[] }[] = [];
  for (const [texto, n] of partes(raiz)) {
    // Variables and constants are kept for the parts that use them but get no column of their own.
    if (!('op' in n)) {
      hechas.set(
        texto,
        filas.map((f) => evalua(n, f.val)),
      );
      continue;
    }
    const a = hechas.get(aTexto(n.a))!;
    const b = n.b && hechas.get(aTexto(n.b));
    const valores = a.map((x, i) => opera(n.op, x, b?.[i] ?? false));
    hechas.set(texto, valores);
    r.push({ texto, valores });
  }
  return r;
}

export function tablaVerdad(entrada: string | Proposicion, { pasos = false }: { pasos?: boolean } = {}): TablaVerdad {
  const { arbol, vars } = typeof entrada === 'string' ? analiza(entrada) : entrada;
  const n = vars.length;
  if (n > VARS_MAX) {
    throw new Error(`Con ${n} variables la tabla tendría ${2 ** n} filas: demasiadas. Prueba con ${VARS_MAX} o menos.`);
  }
  const filas = [...filasDe(vars)].map((f) => ({ ...f, r: evalua(arbol, f.val) }));
  const ciertas = filas.filter((f) => f.r).length;
  // With no variables there is one row, so a proposition made of constants is a tautology or a
  // contradiction.
  return {
    vars,
    filas,
    clase: ciertas === filas.length ? 'tautología' : ciertas ? 'contingencia' : 'contradicción',
    ciertas,
    total: filas.length,
    texto: aTexto(arbol),
    ...(pasos ? { columnas: columnas(arbol, filas) } : {}),
  };
}

/** The first row where something holds. */
function busca(vars: readonly string[], como: (val: Valores) => boolean): Valores | null {
  for (const { val } of filasDe(vars)) if (como(val)) return val;
  return null;
}

export interface Equivalencia {
  iguales: boolean;
  vars: string[];
  contraejemplo?: Valores;
}

export function equivalentes(e1: string, e2: string): Equivalencia {
  const [p, q] = [analiza(e1), analiza(e2)];
  // A variable found in only one of the two still takes both values, so p and p ∧ (q ∨ ¬q) are
  // compared on four rows.
  const vars = union(p.vars, q.vars);
  if (vars.length > VARS_MAX) throw new Error(`Demasiadas variables para comparar (${vars.length}).`);
  const difieren = busca(vars, (val) => evalua(p.arbol, val) !== evalua(q.arbol, val));
  return difieren ? { iguales: false, vars, contraejemplo: difieren } : { iguales: true, vars };
}

export interface Argumento {
  valido: boolean;
  vars: string[];
  contraejemplo?: Valores;
}

/** Valid when the conclusion holds on every row where all the premises do. */
export function argumentoValido(premisas: readonly string[], conclusion: string): Argumento {
  const leidas = premisas.map(analiza);
  const c = analiza(conclusion);
  const vars = leidas.reduce((v, p) => union(v, p.vars), c.vars);
  if (vars.length > VARS_MAX) throw new Error(`Demasiadas variables (${vars.length}).`);
  // With no premises, every gives true and the conclusion must be a tautology; premises that are
  // never true together make the argument valid whatever it concludes.
  const falla = busca(vars, (val) => !evalua(c.arbol, val) && leidas.every((p) => evalua(p.arbol, val)));
  return falla ? { valido: false, vars, contraejemplo: falla } : { valido: true, vars };
}
