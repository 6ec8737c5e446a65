import type { Ambito } from '../../core/evaluador/contexto';
import { isQuantity } from '../../core/evaluador/valores';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { conUnidadesEscritas, llevaUnidades } from '../../math/algebra/sympy/formula/medida';
import { escribeNodo, nodoDe } from '../../math/algebra/sympy/texto/aPython';
import { nombrePy } from '../../math/algebra/sympy/texto/nombres';
import { separaNodo } from '../../math/algebra/sympy/texto/pegadas';
import { miraHoja, preparaExpresion } from '../../math/algebra/sympy/texto/prepara';
import type { Tarea } from '../../math/algebra/sympy/tipos';
import { nombreDeHoja, nombresDeFormula } from '../../math/formulas/lectura-llana';
import { leeFormula } from '../math/lectura';
import type { SolveRegion } from './region';
import type { DatosResolver } from './tipos';

const escritas = (find: string): string[] => find.split(/[\s,;]+/).filter(Boolean);
const enFormulas = (n: string): string => nombresDeFormula(nombreDeHoja(n) ?? n);

/** The unknowns that were asked for, as the sheet's formulas call them. */
export const incognitasDe = (find: string): string[] => [...new Set(escritas(find).map(enFormulas))];

/** An unknown as it was typed: «λ», which formulas call lambda. */
export const comoSeEscribio = (find: string, nombre: string): string =>
  escritas(find).find((n) => enFormulas(n) === nombre) ?? nombre;

/** What was typed, as equations and inequalities. */
interface Leidas {
  ecuaciones: NodoCmp[];
  /** Names that were read as products of their letters. */
  partidas: string[];
}

const sobreCero = (nodo: Nodo): NodoCmp => ({
  type: 'cmp',
  op: '=',
  left: nodo,
  right: { type: 'num', value: 0, text: '0' },
});

const deFila = (error: string, fila: number): Error => new Error(`Ecuación ${fila}: ${error}`);

/** Throws the first row that is no equation, in words. */
export function leeEcuaciones(r: SolveRegion, { given, find }: DatosResolver): Leidas {
  const letras = incognitasDe(find);
  const partidas = new Set<string>();
  const deHoja = miraHoja(r);
  const ambito = { get: (n: string) => (letras.includes(n) ? undefined : deHoja(n)) };
  const ecuaciones = given.flatMap((latex, i): NodoCmp[] => {
    const { sentencia, error } = leeFormula(latex, (n) => r.doc.graph.isFunction(n));
    if (error !== null) throw deFila(error, i + 1);
    if (sentencia.type === 'empty') return [];
    if (sentencia.type === 'define') {
      throw deFila('aquí va una ecuación con «=», no una definición con «:=».', i + 1);
    }
    const leido = nodoDe(sentencia);
    if (!leido) throw deFila('no la entiendo como ecuación.', i + 1);
    const separada = separaNodo(conUnidadesEscritas(leido, ambito), letras, deHoja);
    for (const p of separada.partidas) partidas.add(p);
    const { nodo } = separada;
    return [nodo.type === 'cmp' ? nodo : sobreCero(nodo)];
  });
  return { ecuaciones, partidas: [...partidas] };
}

/** The names that the equations read of the sheet, and the functions that they call. */
export function lecturas(
  { ecuaciones }: Leidas,
  letras: readonly string[],
): { reads: Set<string>; funcs: Set<string> } {
  const libres = { vars: new Set<string>(), funcs: new Set<string>() };
  for (const e of ecuaciones) freeNames(e, libres);
  for (const letra of letras) libres.vars.delete(letra);
  return { reads: libres.vars, funcs: libres.funcs };
}

export interface Plan extends Leidas {
  incognitas: string[];
  tarea: Tarea;
  /** What is asked when the letter cannot be isolated step by step. */
  alterna?: Tarea;
  /** A value of the sheet that has a unit went in, or a unit stands in an equation. */
  conUnidad: boolean;
}

/** The question for the engine. Throws what is missing, in words. */
export function planea(r: SolveRegion, datos: DatosResolver, ambito: Ambito): Plan {
  const leidas = leeEcuaciones(r, datos);
  const incognitas = incognitasDe(datos.find);
  const { ecuaciones } = leidas;
  if (ecuaciones.length === 0) throw new Error('Escribe al menos una ecuación en «Dado».');
  if (incognitas.length === 0) throw new Error('Indica qué buscar (por ejemplo: x).');
  const nombres = new Set<string>();
  let conUnidad = false;
  // who tells what has units has the constants of a law too: the R of PV = nRT
  const lugar = { doc: r.doc, id: r.id, conUnidades: [], enSI: true };
  const lineas = ecuaciones.map((e) => {
    const p = preparaExpresion(e, lugar, { excluir: incognitas });
    conUnidad ||= llevaUnidades(e);
    for (const n of p.libres) nombres.add(n);
    for (const n of Object.keys(p.sustituidas)) {
      const v = ambito.get(n);
      conUnidad ||= !!v && isQuantity(v) && !v.isDimensionless();
    }
    return escribeNodo(e, p);
  });
  const enMotor = incognitas.map(nombrePy);
  for (const n of enMotor) nombres.add(n);
  const comun = { ...leidas, incognitas, conUnidad };
  const [unica = ''] = enMotor;
  const sola = ecuaciones.length === 1 && incognitas.length === 1;
  if (ecuaciones.some((e) => e.op !== '=')) {
    if (!sola) throw new Error('Las desigualdades se resuelven de una en una y con una sola incógnita.');
    return {
      ...comun,
      tarea: { operacion: 'desigualdad', expresion: lineas[0]!, variable: unica, nombres: [...nombres] },
    };
  }
  if (!sola) {
    const tarea = { ecuaciones: lineas.join('\n'), variables: enMotor.join(' '), nombres: [...nombres] };
    return { ...comun, tarea: { operacion: 'sistema', ...tarea } };
  }
  const campos = { expresion: lineas[0]!, variable: unica, nombres: [...nombres] };
  return {
    ...comun,
    tarea: { operacion: 'despejar_super', ...campos },
    alterna: { operacion: 'resolver', ...campos },
  };
}
