import { constantesDe } from '../../../../core/evaluador/constante-o-letra';
import { CONSTANTES } from '../../../../core/evaluador/constantes';
import {
  esNumeroConUnidad,
  PREFIJADAS_CORRIENTES,
  SIN_PREFIJO_CORRIENTES,
} from '../../../../core/evaluador/corrientes';
import { FIJOS } from '../../../../core/evaluador/factores';
import { comoEnLeyes, queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos, esNumero, recorre } from '../../../../core/lenguaje/arbol';
import { ALIAS, BUILTIN_FUNCTIONS } from '../../../../core/lenguaje/funciones';
import { letrasDe, sinSubindice } from '../../../../core/lenguaje/letras';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { cadenaNumerica } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoBin, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { letraDeLey, mideComo, puedeMedir } from '../../../../core/unidades/de-ley';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { compuestasTras } from './tras-numero';

/** The node without the parentheses around it. */
export const pela = (n: Nodo): Nodo => (n.type === 'group' ? pela(n.arg) : n);

/** Short names that are one thing: Greek letters as words, the engine's constants. */
const NO_PARTIR = new Set('pi mu nu xi eta rho tau phi chi psi oo inf iu eps'.split(' '));
/** Words that nobody means as a product: mas, eje, IMC. */
const PALABRA = /^(?:[^aeiou][aeiou][^aeiou]|[aeiou][^aeiou][aeiou]|[A-Z]{3})$/;
const LETRA = /^[A-Za-z](?:\d+|_\w+)?$/;
const DIFERENCIAL = /^d([A-Za-z])$/;

/** What the sheet has under a name: false or nothing where it has no value. */
type DeHoja = (nombre: string) => Valor | boolean | undefined;

/** What a statement shows about its letters. */
interface Vistas {
  /** Letters that stand alone somewhere. */
  sueltas: Set<string>;
  candidatas: Set<string>;
  /** Names that are no product, as the sheet says what they are. */
  enteras: Set<string>;
  /** Names written upright. */
  unidades: Set<string>;
  /** Bases of powers that end in e: P·e^(rt) typed without a sign. */
  conEuler: Set<string>;
  /** Function under a prime → the variable that the prime carries. */
  deFuncion: Map<string, string>;
  /** Names glued to a number, where a unit could stand. */
  trasNumero: Set<string>;
  /** The name that is the whole left side of an equation. */
  definida: string | null;
  /** What it is said to be. */
  loQueEs: Nodo | null;
  /** What stands behind the arrow. */
  pedida: string | undefined;
}

const nombreDe = (nodo: Nodo): string | null => (nodo.type === 'id' ? nodo.name : null);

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
    enteras: new Set(),
    unidades: new Set(),
    conEuler: new Set(),
    deFuncion: new Map(),
    trasNumero: new Set(),
    definida: null,
    loQueEs: null,
    pedida: 'tail' in st ? st.tail?.trim() : undefined,
  };
  const apunta = (nombre: string): void => {
    const diferencial = DIFERENCIAL.exec(nombre)?.[1];
    if (LETRA.test(nombre)) v.sueltas.add(nombre);
    else {
      if (diferencial) v.sueltas.add(diferencial);
      v.candidatas.add(nombre);
    }
  };
  const define = ({ left, right }: Pick<NodoCmp, 'left' | 'right'>): void => {
    v.definida ??= nombreDe(left);
    if (v.definida === nombreDe(left)) v.loQueEs ??= right;
  };
  if (st.type === 'equation') define(st);
  let primas = false;
  /** The name whose value is being read. */
  let dada: string | null = null;
  for (const raiz of nodosDe(st)) {
    for (const { name } of compuestasTras(raiz).keys()) v.trasNumero.add(name);
    recorre(raiz, (n) => {
      if (n.type === 'cmp' && n.op === '=') {
        define(n);
        dada = nombreDe(n.left);
      }
      if (n.type === 'bin' && n.implicit && cadenaNumerica(n.left)) {
        // 5 cm² is no c·m²
        const detras = nombreDe(n.right.type === 'pow' ? n.right.base : n.right);
        if (detras) {
          v.trasNumero.add(detras);
          // m = 5 mg; V = 2mL: in one piece T = 3mg is three times a weight
          const seMideEn = (): boolean => dada !== null && mideComo(dada, parseUnit(detras).dim) === true;
          if (seEscribeADiario(detras) && (n.aparte || seMideEn())) v.unidades.add(detras);
        }
      }
      if (n.type === 'bin' && n.op === '/' && !esNumero(n.left) && esNumeroConUnidad(n.left)) {
        // 40 g/mol
        const debajo = nombreDe(pela(n.right));
        if (debajo) v.trasNumero.add(debajo);
      }
      if (n.type === 'pow' && n.base.type === 'id' && n.base.name.endsWith('e') && pela(n.exp).type !== 'num') {
        v.conEuler.add(n.base.name);
      }
      if (n.type === 'id') {
        if (n.entero) v.enteras.add(n.name);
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
  if (v.pedida?.length === 1) v.sueltas.add(v.pedida);
  // The independent variable of x′ = x − vt stands nowhere alone.
  if (primas) for (const letra of 'tx') v.sueltas.add(letra);
  return v;
}

/** Units that nobody takes for a product of letters behind a number, as 3mg and 3ft may be. */
export const SIN_DUDA = /^(?:K[gm]|k(?:g|m|N|J|W|Pa)|[cm]m|Pa|Hz|mol|atm|eV|ohm|Ω)$/;

/** Units that people write every day, also those that laws write as a product too: mg, ft. */
export const seEscribeADiario = (unidad: string): boolean =>
  PREFIJADAS_CORRIENTES.has(unidad) || SIN_PREFIJO_CORRIENTES.has(unidad);

/** Subscripts typed in one go with their letter: the final speed vf, the potential energy Ep, the whole resistance Rt. */
const CON_SUBINDICE = /^(?:[A-Za-z][fio]|[Fv][xy]|F[cegnrN]|E[ackmp]|[CIPRV][et]|[RZ][ps])$/;
/** Energies, and resistances in parallel or in series: whatever else the formula has. */
const SIEMPRE_JUNTA = /^(?:E.|[RZ][ps])$/;

const LADO = 'y_0';

/**
 * Whether a name that an equation says something of is a letter with its subscript, by what the other side measures: the vm
 * of vm = d/t is a speed, and the hf of hf = W_0 + ½mv² no height but the energy of a photon. Null where nothing tells.
 */
function esDeSuLetra(nombre: string, loQueEs: Nodo | null, valorDe: DeHoja): boolean | null {
  const [letra = '', marca = ''] = nombre;
  if (!loQueEs || !/^[a-zA-Z][a-w]$/.test(nombre)) return null;
  const medida = (n: string): Valor | undefined => {
    const v = valorDe(n);
    return typeof v === 'object' && isQuantity(v) && !v.isDimensionless() ? v : undefined;
  };
  const { nodo: right } = separaNodo(loQueEs, [], valorDe);
  const letras = [...nombresLibres(right).letras].filter((n) => !FIJOS.has(n) && n !== letra && !medida(n));
  const [lado, ...suyas] = [LADO, letra, marca].map((name): Nodo => ({ type: 'id', name }));
  let esProducto = false;
  for (const ambito of comoEnLeyes(letras, { get: medida })) {
    const mide = queMiden([{ type: 'cmp', op: '=', left: lado!, right }], [LADO], ambito)?.get(LADO);
    if (!mide || mide.isDimensionless()) continue;
    if (letraDeLey(letra) && puedeMedir(letra, mide.dim)) return true;
    esProducto ||= constantesDe({ left: producto(suyas), right }, ambito).includes(letra);
  }
  return esProducto ? false : null;
}

/** The letter stands in the formula with another subscript, or without any: vf beside vi, v_0 or v. */
function esSubindice(nombre: string, { sueltas, candidatas, definida, loQueEs }: Vistas, valorDe: DeHoja): boolean {
  const [letra = '', marca = ''] = nombre;
  // C_a beside a C_b that the sheet has
  if ([...candidatas].some((n) => n !== nombre && n.length === 2 && n[0] === letra && valorDe(n))) return true;
  const conSubindice = CON_SUBINDICE.test(nombre);
  if (conSubindice && SIEMPRE_JUNTA.test(nombre)) return true;
  const deSuLetra = nombre === definida ? esDeSuLetra(nombre, loQueEs, valorDe) : null;
  if (!conSubindice) return deSuLetra === true;
  // below a frequency f the energy hf of a photon is no final height
  const porConstante = /[a-z]/.test(letra) && CONSTANTES[letra] && !valorDe(letra) && valorDe(marca);
  if (nombre === definida && deSuLetra !== false && !porConstante) return true;
  const numerada = [...sueltas].some((l) => l.length > 1 && l.startsWith(letra));
  // VI + Vt: a product beside a sum of voltages
  if ('et'.includes(marca)) return numerada;
  return (
    numerada ||
    sueltas.has(letra) ||
    [...candidatas].some((n) => n !== nombre && n[0] === letra && CON_SUBINDICE.test(n))
  );
}

function pegadasDe(vistas: Vistas, valorDe: DeHoja): string[] {
  const { sueltas, candidatas, unidades, conEuler, trasNumero } = vistas;
  const diferenciales = [...candidatas].filter((n) => DIFERENCIAL.test(n));
  // dy/dx has two of them; the d of m = dV is a density
  const [unico] = diferenciales.length === 1 ? diferenciales.filter((n) => /[A-Z]$/.test(n)) : [];
  const cortas = [...candidatas].filter((n) => letrasDe(n) && (!DIFERENCIAL.test(n) || n === unico));
  return cortas.filter((n) => {
    const letras = letrasDe(n)!;
    if (NO_PARTIR.has(sinSubindice(n)) || CONSTANTES[n] || BUILTIN_FUNCTIONS.has(n) || ALIAS.has(n)) return false;
    if (valorDe(n) || vistas.enteras.has(n) || n === vistas.pedida || esSubindice(n, vistas, valorDe)) return false;
    // P = 101325 Pa + d·g·h
    if (trasNumero.has(n) && SIN_DUDA.test(n)) return false;
    if (conEuler.has(n) || letras.some((l) => sueltas.has(l))) return !unidades.has(n);
    if (isUnit(n)) return !unidades.has(n) && !(trasNumero.has(n) && seEscribeADiario(n));
    return !PALABRA.test(n) || cortas.some((otra) => otra !== n && letras.some((l) => otra.includes(l)));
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
      return n.unitHint || !partidas.has(n.name) ? null : letrasDe(n.name)!.map((name): Nodo => ({ type: 'id', name }));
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

export function conNodos(st: Sentencia, va: (n: Nodo) => Nodo): Sentencia {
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

/**
 * The same for an expression or an equation by itself. `letras` are names that stand alone somewhere: in «xy» the y is a
 * letter too when the question is about x.
 */
export function separaNodo(nodo: Nodo, letras: readonly string[], valorDe: DeHoja): { nodo: Nodo; partidas: string[] } {
  const sueltas = letras.map((name): Nodo => ({ type: 'id', name }));
  const juntos: Sentencia = { type: 'eval', unit: null, expr: { type: 'matrix', rows: [[nodo, ...sueltas]] } };
  const { st, partidas } = separaPegadas(juntos, valorDe);
  return { nodo: st.type === 'eval' && st.expr.type === 'matrix' ? st.expr.rows[0]![0]! : nodo, partidas };
}

/** Products between the signs of a sum need no parentheses. */
export const sinSobras = (n: Nodo): Nodo => {
  if (n.type === 'group' && n.arg.type === 'bin' && n.arg.op === '*') return n.arg;
  return n.type === 'bin' && '+-'.includes(n.op) ? { ...n, left: sinSobras(n.left), right: sinSobras(n.right) } : n;
};
