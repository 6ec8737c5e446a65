import { motivoDe } from '../../../kits/comun';
import { analiza } from './analiza';
import { PEREZOSAS, SABE } from './funciones';
import { nombreEs } from './nombres';
import type { NodoHC, TokenRef } from './tipos';
import { tokens } from './tokens';

/** A formula read once, whatever cells hold it. */
export interface Compilada {
  arbol: NodoHC | null;
  /** Why it cannot be read. */
  fallo: string | null;
  /** The names in it that are not calculated here. */
  faltan: readonly string[];
  /** The references that are read whatever the others give. */
  siempre: readonly (TokenRef | Extract<NodoHC, { t: 'rng' }>)[];
  /** It reads another workbook. */
  ajena: boolean;
}

const esAjena = (nodo: NodoHC): boolean =>
  (nodo.t === 'ref' || nodo.t === 'rng') && nodo.a.hoja?.includes('[') === true;

/** The range that is added up begins where it says, and is as large as the one that is looked at. */
function iguala(nodo: NodoHC): void {
  if (nodo.t !== 'fn' || (nodo.n !== 'SUMIF' && nodo.n !== 'AVERAGEIF')) return;
  const [mira, , suma] = nodo.args;
  if ((mira?.t !== 'rng' && mira?.t !== 'ref') || (suma?.t !== 'rng' && suma?.t !== 'ref')) return;
  const fin = mira.t === 'rng' ? mira.b : mira.a;
  const otro = suma.t === 'rng' ? suma.b : suma.a;
  const [r, c] = [Math.min(suma.a.r, otro.r), Math.min(suma.a.c, otro.c)];
  const [alto, ancho] = [Math.abs(fin.r - mira.a.r), Math.abs(fin.c - mira.a.c)];
  nodo.args[2] = { t: 'rng', a: { ...suma.a, r, c }, b: { ...suma.a, r: r + alto, c: c + ancho } };
}

function hijos(nodo: NodoHC): readonly NodoHC[] {
  if (nodo.t === 'fn') return nodo.args;
  if (nodo.t === 'bin') return [nodo.l, nodo.r];
  return nodo.t === 'par' || nodo.t === 'neg' || nodo.t === 'pct' ? [nodo.a] : [];
}

/** Every node, each before its operands and these from left to right. */
function recorre(raiz: NodoHC, ve: (nodo: NodoHC) => boolean): void {
  const pila = [raiz];
  for (let nodo = pila.pop(); nodo; nodo = pila.pop()) if (ve(nodo)) pila.push(...hijos(nodo).toReversed());
}

function compila(formula: string): Compilada {
  const nada = { faltan: [], siempre: [], ajena: false };
  let arbol: NodoHC;
  try {
    arbol = analiza(tokens(formula, 'en'));
  } catch (error) {
    return { arbol: null, fallo: motivoDe(error), ...nada };
  }
  const faltan = new Set<string>();
  let ajena = false;
  const siempre: Compilada['siempre'][number][] = [];
  recorre(arbol, (nodo) => {
    iguala(nodo);
    ajena ||= esAjena(nodo);
    if (nodo.t === 'nombre') faltan.add(nodo.v);
    if (nodo.t === 'fn' && !SABE.has(nodo.n)) faltan.add(nodo.n);
    return true;
  });
  recorre(arbol, (nodo) => {
    if (nodo.t === 'ref' || nodo.t === 'rng') siempre.push(nodo);
    return nodo.t !== 'fn' || !Object.hasOwn(PEREZOSAS, nodo.n);
  });
  return {
    arbol,
    fallo: null,
    faltan: [...faltan],
    siempre,
    ajena,
  };
}

/** As many formulas as the biggest workbook that is edited at ease. */
const MAX_LEIDAS = 200_000;
const leidas = new Map<string, Compilada>();

export function lee(formula: string): Compilada {
  const hecha = leidas.get(formula);
  if (hecha) return hecha;
  if (leidas.size >= MAX_LEIDAS) leidas.clear();
  const nueva = compila(formula);
  leidas.set(formula, nueva);
  return nueva;
}

/** The names in a formula that are not calculated here, in the order met. */
export const noSoportadas = (formula: string): readonly string[] => lee(formula).faltan;

/** The same names as users know them. */
export const noSoportadasEs = (formula: string): string[] => noSoportadas(formula).map(nombreEs);
