import { recorre } from '../lenguaje/arbol';
import { comoLista, letrasDe, MAX_NUMERADA, sinIndice, trasSigma } from '../lenguaje/letras';
import { freeNames, nodosDe, statementReads } from '../lenguaje/nombres';
import type { Nodo, NodoCall, Sentencia } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import { nombreUnico } from './nombres';
import type { EspecGrafo } from './tipos';

export interface Lecturas {
  reads: Set<string>;
  funcs: Set<string>;
  posibles: Set<string>;
}

const unicos = (nombres: Iterable<string>): Set<string> => new Set([...nombres].map(nombreUnico));

/** The names a node reads: those of its statement and those its region declares. */
export function lecturas(s: Sentencia | null, espec: Pick<EspecGrafo, 'reads' | 'funcs' | 'posibles'>): Lecturas {
  const escritos = statementReads(s);
  const nombrados = [...escritos.vars, ...(espec.reads ?? [])];
  const reads = unicos(nombrados);
  const funcs = unicos([...escritos.funcs, ...(espec.funcs ?? [])]);
  const posibles = unicos(espec.posibles ?? []);
  const anotaLetras = (n: string): void => {
    for (const letra of letrasDe(n) ?? (avisa(n) ? n : [])) posibles.add(letra);
    for (const lista of comoLista(trasSigma(n) ?? '')) if (lista) posibles.add(lista);
  };
  nombrados.forEach(anotaLetras);
  // Σx_i·f_i goes through the list f too
  if (nombrados.some((n) => trasSigma(n) !== null)) for (const n of nombrados) posibles.add(comoLista(n).at(-1)!);
  for (const nodo of nodosDe(s)) anotaLlamadas(nodo, posibles);
  for (const { nombre, f, de } of s?.hayMedidas ?? []) for (const n of [nombre, f, de]) posibles.add(nombreUnico(n));
  if ((s?.type === 'eval' || s?.type === 'define') && s.unit) {
    // The target may turn out to be the other side of an equality: {2} = mg
    for (const n of statementReads({ type: 'eval', expr: s.unit, unit: null }).vars) {
      posibles.add(n);
      anotaLetras(n);
    }
  }
  for (const n of posibles) if (reads.has(n) || funcs.has(n)) posibles.delete(n);
  return { reads, funcs, posibles };
}

/** Whether a longer name is a unit that warns about variables with its letters. */
const avisa = (n: string): boolean => /^[A-Za-z]{4,}$/.test(n) && isUnit(n);

/** A sheet may define a function with the name of a built-in one, or take such a name for a variable. */
function anotaLlamadas(nodo: Nodo, posibles: Set<string>): void {
  recorre(nodo, (n) => {
    if (n.type === 'call') {
      posibles.add(n.name);
      if (n.rawName) posibles.add(n.rawName);
      if (n.rawName === 'overline' && n.args[0]?.type === 'id') posibles.add(`${n.args[0].name}_bar`);
      if (n.name === 'Sum' || n.name === 'Product') anotaElementos(n, posibles);
      if (n.name === 'Limit') anotaTerminos(n, posibles);
    }
    return undefined;
  });
}

/** The limit of aₙ reads the function a. */
function anotaTerminos({ args: [cuerpo, indice] }: NodoCall, posibles: Set<string>): void {
  if (indice?.type !== 'id') return;
  for (const nombre of freeNames(cuerpo).vars) {
    const base = sinIndice(nombre, indice.name);
    if (base !== null) posibles.add(base);
  }
}

/** Σ x_i may read the list x, or the variables x_1, x_2… */
function anotaElementos({ args: [cuerpo, indice] }: NodoCall, posibles: Set<string>): void {
  const nombres = freeNames(cuerpo).vars;
  if (!indice) for (const nombre of nombres) posibles.add(comoLista(nombre).at(-1)!);
  if (indice?.type !== 'id') return;
  for (const nombre of nombres) {
    const base = sinIndice(nombre, indice.name);
    if (base === null) continue;
    posibles.add(base);
    for (let k = 0; k <= MAX_NUMERADA; k++) posibles.add(`${base}_${k}`);
  }
}
