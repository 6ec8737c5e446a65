/*
 * Infers the kind of value behind each name and formula of a program from its text, without
 * running it. Blocks that give a name a value yield a kind, formulas are read through their syntax
 * tree, and the names in them are looked up in the map of the round before. Rounds repeat because
 * a name may depend on one assigned further down. Which names hold matrices is found apart, from
 * the form of the rows.
 */
import { AST } from '../../../core/lenguaje';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { esBloque, type Registro, recorre } from '../bloques/arbol';
import { leeEn } from '../bloques/lee/caso';
import { literal, parteArriba, sacaTextos } from '../bloques/lee/comillas';
import { firmaSegura } from '../bloques/lee/firma';
import { asignaA, elementoDe, leeRenglon } from '../bloques/lee/renglon';
import type { ArbolPrograma } from '../bloques/tipos';

/**
 * What kind of value a name or a formula has in Python, as far as the text tells. `dato`: it comes from outside, as the
 * user gives it; `duda`: it may be anything.
 */
export type Clase = 'entero' | 'decimal' | 'texto' | 'lista' | 'conjunto' | 'dato' | 'duda';

const ENTERAS = new Set(
  'floor ceil round trunc intpart length factorial gcd lcm comb perm cociente cuenta cardinal sign'.split(' '),
);
const LISTAS = new Set('ordena arange linspace logspace transpose inv cross identidad'.split(' '));

const NUMEROS: ReadonlySet<Clase> = new Set(['entero', 'decimal', 'dato']);

/** Of two values that one name may have, or that one operation joins. */
function junta(a: Clase, b: Clase): Clase {
  if (a === b) return a;
  // Here dato counts as a number: entero with dato gives dato, entero with decimal gives decimal,
  // and texto with a number gives duda.
  if (!NUMEROS.has(a) || !NUMEROS.has(b)) return 'duda';
  return a === 'decimal' || b === 'decimal' ? 'decimal' : 'dato';
}

export type Clases = ReadonlyMap<string, Clase>;

export function claseDe(n: Nodo, clases: Clases): Clase {
  const de = (h: Nodo): Clase => claseDe(h, clases);
  switch (n.type) {
    case 'num':
      return Number.isInteger(n.value) ? 'entero' : 'decimal';
    case 'id':
      return n.name.startsWith('_tx') ? 'texto' : n.unitHint ? 'decimal' : (clases.get(n.name) ?? 'dato');
    case 'group':
    case 'neg':
      return de(n.arg);
    case 'pow':
      // A whole exponent keeps the kind of the base, as in 3^2; any other, as in 4^0.5, gives a
      // decimal.
      return n.exp.type === 'num' && Number.isInteger(n.exp.value) ? de(n.base) : 'decimal';
    case 'matrix':
      return 'lista';
    case 'set':
    case 'setop':
      return 'conjunto';
    case 'call':
      return ENTERAS.has(n.name)
        ? 'entero'
        : LISTAS.has(n.name)
          ? 'lista'
          : AST.BUILTIN_FUNCTIONS.has(n.name)
            ? 'decimal'
            : 'duda';
    case 'bin': {
      const [a, b] = [de(n.left), de(n.right)];
      if (a === 'lista' || b === 'lista') return 'lista';
      // Division in Python gives a float even for 4/2, so two whole numbers do not stay whole.
      return n.op === '/' && NUMEROS.has(a) && NUMEROS.has(b) ? 'decimal' : junta(a, b);
    }
    default:
      return 'duda';
  }
}

function lee(txt: string): Nodo | null {
  try {
    const st = AST.parse(sacaTextos(txt, 0).txt);
    return 'expr' in st ? st.expr : null;
  } catch {
    return null;
  }
}

const deTexto = (txt: string, clases: Clases): Clase => {
  const nodo = literal(txt) === null ? lee(txt) : null;
  return nodo ? claseDe(nodo, clases) : literal(txt) === null ? 'duda' : 'texto';
};

/** What a block gives to a name. */
function da(r: Registro, clases: Clases): [nombre: string, clase: Clase] | null {
  if (!esBloque(r)) return null;
  if (r.t === 'para') {
    // The end plays no part, since the variable takes the start plus multiples of the step: from 1
    // in steps of 0.5 it is decimal.
    const extremos = [r.desde.txt, r.paso?.txt.trim() || '1'].map((t) => deTexto(t, clases));
    return [r.var, extremos.reduce(junta)];
  }
  if (r.t === 'paracada') {
    const en = leeEn(r.en.txt);
    if (en.tipo === 'lista') return [r.var, en.partes.map((p) => deTexto(p, clases)).reduce(junta)];
    if (en.tipo === 'rango') return [r.var, deTexto(en.a, clases)];
    return [r.var, deTexto(en.txt, clases) === 'texto' ? 'texto' : 'duda'];
  }
  if (r.t !== 'linea') return null;
  const renglon = leeRenglon(r.txt);
  if (renglon.tipo === 'elemento') return [renglon.nombre, 'lista'];
  if (renglon.tipo === 'texto') return [renglon.nombre, 'texto'];
  const [, nombre, txt] = /^\s*([^\s(:=[]+)\s*:=(.*)$/s.exec(renglon.txt) ?? [];
  return nombre && txt ? [nombre, deTexto(txt, clases)] : null;
}

/** The kind of each name of a program, found by looking again until nothing changes. */
export function clasesDe(prog: ArbolPrograma): Clases {
  const inicio = new Map<string, Clase>(firmaSegura(prog.params).nombres.map((n) => [n, 'dato']));
  recorre(prog.cuerpo, (r) => {
    if (esBloque(r) && r.t === 'funcion') for (const n of firmaSegura(r.params).nombres) inicio.set(n, 'dato');
  });
  let clases = inicio;
  // Six rounds at most; a longer chain of names keeps the kinds of the last round.
  for (let vuelta = 0; vuelta < 6; vuelta++) {
    // Each round starts afresh, so that a first guess leaves no trace. For b := v above v := [1,
    // 2], b is dato in the first round and lista in the second; joined with the old dato it would
    // become duda.
    const nuevas = new Map(inicio);
    const vistas: Clases = clases;
    recorre(prog.cuerpo, (r) => {
      const [nombre, clase] = da(r, vistas) ?? [];
      if (!nombre || !clase) return;
      const antes = nuevas.get(nombre);
      nuevas.set(nombre, antes ? junta(antes, clase) : clase);
    });
    const igual = [...nuevas].every(([n, c]) => clases.get(n) === c);
    clases = nuevas;
    if (igual) break;
  }
  return clases;
}

/** The names that hold a matrix: written as one, or filled with two indexes. */
export function matricesDe({ cuerpo }: ArbolPrograma): Set<string> {
  const nombres = new Set<string>();
  recorre(cuerpo, (r) => {
    if (!esBloque(r) || r.t !== 'linea') return;
    const nombre = asignaA(r.txt);
    const conDos = parteArriba(elementoDe(r.txt)?.indices ?? '', ',').length > 1;
    // Either two opening brackets, as in [[1, 2], [3, 4]], or a semicolon before the first closing
    // one, as in [1, 2; 3, 4].
    if (nombre && (conDos || /:=\s*\[(?:\s*\[|[^\]]*;)/.test(r.txt))) nombres.add(nombre);
  });
  return nombres;
}
