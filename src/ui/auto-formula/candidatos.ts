import { pelado } from '../../core/comun/texto';
import type { Documento } from '../../core/documento/tipos';
import { nameToLatex } from '../../core/escritura';
import { isFn } from '../../core/evaluador/valores';
import type { Definicion } from '../../core/grafo/tipos';
import { SIMBOLOS_ES } from '../../datos/simbolos';
import { CatalogoComandos, type TipoComando } from '../../math/formulas/catalogo-comandos';
import { valorDicho } from '../../math/formulas/texfmt/coma';

export interface Candidato {
  n: string;
  rot: string;
  desc: string;
  tex: string;
  tipo: TipoComando | 'variable' | 'simbolo';
  /** How many of the typed letters it replaces. */
  borra: number;
}

export const MINIMO = 2;
const CUANTOS = 8;
/** A symbol is found behind other letters from this many on: "xpert" is x ∈. */
const COLA_MINIMA = 3;

const alfabeto = new Intl.Collator('es');

function comoTexto(d: Definicion): string {
  try {
    return valorDicho(d.value!) || '?';
  } catch {
    return '?';
  }
}

function describe(d: Definicion): string {
  if (d.error) return `De esta hoja. Ahora mismo da error: ${d.error}`;
  if (d.value === undefined) {
    return 'De esta hoja. Todavía sin valor: puede ser una función o depender de algo que falta.';
  }
  if (isFn(d.value) && d.value.esPrograma) {
    const { firma, doc } = d.value;
    return `Programa de esta hoja: ${firma || `${d.name}()`}.${doc ? ` ${doc}` : ''}`;
  }
  return `De esta hoja. Vale ${comoTexto(d)}.`;
}

function deLaHoja(d: Definicion, borra: number): Candidato {
  const fn = !d.error && isFn(d.value) ? d.value : null;
  const huecos = fn?.params.map(() => '#?').join(',');
  return {
    n: d.name,
    rot: fn ? 'función de la hoja' : 'variable de la hoja',
    desc: describe(d),
    tex: nameToLatex(d.name) + (fn ? `\\left(${huecos}\\right)` : ''),
    tipo: 'variable',
    borra,
  };
}

/** The names of the sheet that begin with the letters, the shortest first. */
function definiciones(letras: string, doc: Documento | null, propia: string | null): Definicion[] {
  const q = letras.toLowerCase();
  const porNombre = new Map<string, Definicion>();
  for (const d of doc?.graph.definitions() ?? []) {
    // a formula does not complete its own name
    if (d.id !== propia && !porNombre.has(d.name) && d.name.toLowerCase().startsWith(q)) porNombre.set(d.name, d);
  }
  return [...porNombre.values()].sort((a, b) => a.name.length - b.name.length || alfabeto.compare(a.name, b.name));
}

/** Set and logic symbols by their Spanish names. */
function simbolos(letras: string): Candidato[] {
  const q = pelado(letras);
  const colas = [q];
  for (let i = 1; q.length - i >= COLA_MINIMA; i++) colas.push(q.slice(i));
  return SIMBOLOS_ES.flatMap(({ n, rot, desc, tex, claves }) => {
    const cola = colas.find((c) => claves.some((clave) => clave.startsWith(c)));
    return cola ? [{ n, rot, desc, tex, tipo: 'simbolo' as const, borra: cola.length }] : [];
  });
}

/** What the typed letters may be the beginning of: names of the sheet, then symbols, then functions and commands. */
export function candidatos(letras: string, doc: Documento | null = null, propia: string | null = null): Candidato[] {
  if (!letras) return [];
  const nombres = definiciones(letras, doc, propia);
  const tomados = new Set(nombres.map((d) => d.name));
  // written to its end, with nothing longer to offer
  if (nombres.length === 1 && nombres[0]!.name === letras) nombres.pop();
  const hoja = nombres.slice(0, CUANTOS).map((d) => deLaHoja(d, letras.length));
  const catalogo = CatalogoComandos.empiezanPor(letras)
    .filter(({ n }) => !tomados.has(n))
    .map(({ n, rot, desc, tex, tipo }) => ({ n, rot, desc, tex, tipo, borra: letras.length }));
  // two letters begin the name of some symbol nearly always, and "simpl" ends like "implica"
  const directos = letras.length < COLA_MINIMA ? 0 : letras.length;
  const [primero, despues] = [true, false].map((d) => simbolos(letras).filter((s) => (s.borra === directos) === d));
  return [...hoja, ...primero!, ...catalogo, ...despues!].slice(0, CUANTOS);
}
