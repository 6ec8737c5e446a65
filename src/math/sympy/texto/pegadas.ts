import { CONSTANTES } from '../../../core/evaluador/constantes';
import { PREFIJADAS_CORRIENTES, SIN_PREFIJO_CORRIENTES } from '../../../core/evaluador/corrientes';
import type { Valor } from '../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../core/lenguaje/arbol';
import { ALIAS, BUILTIN_FUNCTIONS } from '../../../core/lenguaje/funciones';
import type { Nodo, NodoBin, Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';

/** The node without the parentheses around it. */
export const pela = (n: Nodo): Nodo => (n.type === 'group' ? pela(n.arg) : n);

/** Short names that are one thing: Greek letters as words, the engine's constants and those of chemistry. */
const NO_PARTIR = new Set('pi mu nu xi eta rho tau phi chi psi oo inf iu eps pH pOH pKa'.split(' '));
const PEGADA = /^[A-Za-z]{2,3}$/;
const DIFERENCIAL = /^d([A-Za-z])$/;

type DeHoja = (nombre: string) => Valor | undefined;

/** What a statement shows about its letters. */
interface Vistas {
  /** Letters that stand alone somewhere. */
  sueltas: Set<string>;
  candidatas: Set<string>;
  /** Names written upright. */
  unidades: Set<string>;
  /** Bases of powers that end in e: P·e^(rt) typed without a sign. */
  conEuler: Set<string>;
  /** Function under a prime → the variable that the prime carries. */
  deFuncion: Map<string, string>;
  ecuacion: boolean;
}

function nodosDe(st: Sentencia): Nodo[] {
  if (st.type === 'empty') return [];
  if (st.type === 'equation') return [st.left, st.right];
  const unidad = 'unit' in st ? st.unit : null;
  return [st.expr, unidad].filter((n) => n !== null);
}

function mira(st: Sentencia): Vistas {
  const v: Vistas = {
    sueltas: new Set(),
    candidatas: new Set(),
    unidades: new Set(),
    conEuler: new Set(),
    deFuncion: new Map(),
    ecuacion: st.type === 'equation',
  };
  const apunta = (nombre: string): void => {
    const diferencial = DIFERENCIAL.exec(nombre)?.[1];
    if (nombre.length === 1) v.sueltas.add(nombre);
    else if (diferencial) v.sueltas.add(diferencial);
    else v.candidatas.add(nombre);
  };
  let primas = false;
  for (const raiz of nodosDe(st)) {
    recorre(raiz, (n) => {
      if (n.type === 'cmp' && n.op === '=') v.ecuacion = true;
      if (n.type === 'pow' && n.base.type === 'id' && n.base.name.endsWith('e') && pela(n.exp).type !== 'num') {
        v.conEuler.add(n.base.name);
      }
      if (n.type === 'id') {
        if (n.unitHint) v.unidades.add(n.name);
        else apunta(n.name);
      } else if (n.type === 'prime' && n.arg.type === 'id') {
        primas = true;
        const [unica] = n.args ?? [];
        if (n.args?.length === 1 && unica?.type === 'id') v.deFuncion.set(n.arg.name, unica.name);
      }
      return undefined;
    });
  }
  if (st.type === 'define') for (const p of st.params ?? []) apunta(p);
  // F = ma → a: the letter behind the arrow is one.
  const cola = 'tail' in st ? st.tail?.trim() : null;
  if (cola?.length === 1) v.sueltas.add(cola);
  // The independent variable of x′ = x − vt stands nowhere alone.
  if (primas) for (const letra of 'tx') v.sueltas.add(letra);
  return v;
}

const esCorriente = (unidad: string): boolean =>
  PREFIJADAS_CORRIENTES.has(unidad) || SIN_PREFIJO_CORRIENTES.has(unidad);

/** Two letters of an equation, one of them the x or the t that everybody solves for: v = v₀ + at. */
const conIncognita = (nombre: string): boolean =>
  /^(?:[xt][A-Za-z]|[A-Za-z][xt])$/.test(nombre) && !esCorriente(nombre);

function pegadasDe({ sueltas, candidatas, unidades, conEuler, ecuacion }: Vistas, valorDe: DeHoja): string[] {
  const cortas = [...candidatas].filter((n) => PEGADA.test(n));
  return cortas.filter((n) => {
    if (NO_PARTIR.has(n) || n.startsWith('d') || CONSTANTES[n] || BUILTIN_FUNCTIONS.has(n) || ALIAS.has(n))
      return false;
    if (valorDe(n) !== undefined) return false;
    const conSuelta = conEuler.has(n) || [...n].some((l) => sueltas.has(l)) || (ecuacion && conIncognita(n));
    if (isUnit(n)) return conSuelta && !unidades.has(n);
    return conSuelta || cortas.some((otra) => otra !== n && [...n].some((l) => otra.includes(l)));
  });
}

const producto = (factores: readonly Nodo[]): Nodo =>
  factores.reduce((left, right): NodoBin => ({ type: 'bin', op: '*', left, right, implicit: true }));

/** The right end of a chain of factors written side by side. */
const ultimo = (n: Nodo): Nodo => (n.type === 'bin' && n.implicit ? ultimo(n.right) : n);

/** Writes the names out as products. A power, a prime or an argument behind the name belongs to its last letter. */
function reescribe(raiz: Nodo, partidas: ReadonlySet<string>, deFuncion: ReadonlyMap<string, string>): Nodo {
  const factores = (n: Nodo): Nodo[] | null => {
    if (n.type === 'id') {
      return n.unitHint || !partidas.has(n.name) ? null : [...n.name].map((name): Nodo => ({ type: 'id', name }));
    }
    const dentro = n.type === 'pow' ? factores(n.base) : n.type === 'prime' ? factores(n.arg) : null;
    if (!dentro) return null;
    const letra = dentro.at(-1)!;
    const final: Nodo =
      n.type === 'pow' ? { ...n, base: letra, exp: va(n.exp) } : { ...(n as typeof n & { type: 'prime' }), arg: letra };
    return [...dentro.slice(0, -1), final];
  };
  /** y(t) where y′(t) says that y is a function of t. */
  const esArgumento = (n: NodoBin): boolean => {
    const funcion = ultimo(n.left);
    const dentro = n.right.type === 'group' ? pela(n.right) : null;
    return dentro?.type === 'id' && funcion.type === 'id' && deFuncion.get(funcion.name) === dentro.name;
  };
  const va = (n: Nodo): Nodo => {
    if (n.type === 'bin' && n.implicit) {
      if (esArgumento(n)) return va(n.left);
      return producto([...(factores(n.left) ?? [va(n.left)]), ...(factores(n.right) ?? [va(n.right)])]);
    }
    const partes = factores(n);
    return partes ? { type: 'group', arg: producto(partes) } : conHijos(n, va);
  };
  return va(raiz);
}

function conNodos(st: Sentencia, va: (n: Nodo) => Nodo): Sentencia {
  switch (st.type) {
    case 'empty':
      return st;
    case 'equation':
      return { ...st, left: va(st.left), right: va(st.right) };
    case 'symbolic':
      return { ...st, expr: va(st.expr) };
    case 'define':
      return { ...st, expr: st.expr && va(st.expr) };
    default:
      return {
        ...st,
        expr: va(st.expr),
        unit: st.unit && va(st.unit),
        ...(st.alt && { alt: { ...st.alt, left: va(st.alt.left), right: va(st.alt.right) } }),
      };
  }
}

/** Letters typed without a sign between them, at in v = v₀ + at, as products. The same statement when there are none. */
export function separaPegadas(st: Sentencia, valorDe: DeHoja): { st: Sentencia; partidas: string[] } {
  const vistas = mira(st);
  const partidas = pegadasDe(vistas, valorDe);
  if (partidas.length === 0 && vistas.deFuncion.size === 0) return { st, partidas };
  const nombres = new Set(partidas);
  return { st: conNodos(st, (n) => reescribe(n, nombres, vistas.deFuncion)), partidas };
}
