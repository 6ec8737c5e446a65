import type { Ambito } from '../../core/evaluador/contexto';
import { conMedidas } from '../../core/evaluador/medidas';
import { vale } from '../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import { recorre } from '../../core/lenguaje/arbol';
import { nombresLibres } from '../../core/lenguaje/libres';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { dimIsZero } from '../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../core/unidades/lee';
import type { Quantity } from '../../core/unidades/tipos';
import { constantesBuscadas } from '../../math/algebra/sympy/formula/constante-buscada';
import { deNuevo } from '../../math/algebra/sympy/formula/de-nuevo';
import { puedeSerLetra } from '../../math/algebra/sympy/formula/letra-i';
import { avisoMedidas, conUnidadesEscritas } from '../../math/algebra/sympy/formula/medida';
import { preguntaDe } from '../../math/algebra/sympy/formula/numero-escrito';
import { unidadesDelSistema } from '../../math/algebra/sympy/formula/unidades-sistema';
import { pela } from '../../math/algebra/sympy/tareas/derivadas';
import { conSusMatrices } from '../../math/algebra/sympy/tareas/en-letras';
import { conLetraDePrima } from '../../math/algebra/sympy/tareas/letra-propia';
import { escribeNodo } from '../../math/algebra/sympy/texto/aPython';
import { CONSTANTES_PY, nombrePy } from '../../math/algebra/sympy/texto/nombres';
import { separaNodo } from '../../math/algebra/sympy/texto/pegadas';
import { miraHoja, preparaExpresion } from '../../math/algebra/sympy/texto/prepara';
import type { Tarea } from '../../math/algebra/sympy/tipos';
import { nombreDeHoja, nombresDeFormula } from '../../math/formulas/lectura-llana';
import { comoConto } from '../math/lecturas/ecuaciones/letra-buscada';
import { type Fila, leeFila } from './filas';
import { sinPrimas } from './primas';
import type { SolveRegion } from './region';
import type { DatosResolver } from './tipos';

const escritas = (find: string): string[] => find.split(/[\s,;]+/).filter(Boolean);
const enFormulas = (n: string): string => nombresDeFormula(nombreDeHoja(n) ?? n);

/** What a new block looks for while its equations don't tell. */
export const SIN_ECUACIONES = 'x';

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
  /** All names as they were written: |M| = 0 hangs on M, which is written out as its letters. */
  escritos: string[];
  /** Letters behind which somebody wrote a question mark. */
  preguntas: string[];
  /** How the rest was read, where there are two ways. */
  notas: string[];
  /** The units in each row, but for those that are a letter there too. */
  unidades: string[][];
}

/**
 * The names in equations that are no units and no numbers, in order of appearance. The i of V = R·i and C = C₀(1 + i)³ is a
 * letter like any other, and so are e and i where they are looked for.
 */
export function letrasEn(
  ecuaciones: readonly NodoCmp[],
  deHoja: (n: string) => Valor | undefined,
  pedidas: readonly string[] = [],
): string[] {
  const buscadas = constantesBuscadas(ecuaciones, deHoja);
  const esLetra = (n: string): boolean =>
    !CONSTANTES_PY.has(n) ||
    pedidas.includes(n) ||
    deHoja(n) !== undefined ||
    buscadas.includes(n) ||
    (n === 'i' && ecuaciones.every((e) => !nombresLibres(e).letras.has(n) || puedeSerLetra(e, deHoja)));
  return [...new Set(ecuaciones.flatMap((e) => [...nombresLibres(e).letras]))].filter(esLetra);
}

function unidadesDe(ecuaciones: readonly NodoCmp[]): string[] {
  const [unidades, letras] = [new Set<string>(), new Set<string>()];
  for (const e of ecuaciones) {
    recorre(e, (n) => void (n.type === 'id' && (n.unitHint ? unidades : letras).add(n.name)));
  }
  return [...unidades].filter((u) => !letras.has(u)).map((u) => u.replace(/^deg(?=[CF]$)/, '°'));
}

const SUELTA = /^\p{L}(?:\d+|_\w+)?$/u;

/** An equation with its measures as such: «x = 5 m + 3 m» adds lengths, also below a mass m. */
function conSusMedidas(e: NodoCmp, ambito: Ambito): NodoCmp {
  const s = conMedidas({ type: 'equation', left: e.left, right: e.right }, ambito);
  return s.type === 'equation' ? { ...e, left: s.left, right: s.right } : e;
}

/** Throws the first row that is no equation, in words. */
export function leeEcuaciones(r: SolveRegion, { given, find }: Pick<DatosResolver, 'given' | 'find'>): Leidas {
  const letras = incognitasDe(find);
  const deHoja = miraHoja(r);
  const filas = given.map((latex, i): Fila => {
    try {
      return leeFila(latex, (n) => r.doc.graph.isFunction(n));
    } catch (error) {
      throw new Error(`Ecuación ${i + 1}: ${(error as Error).message}`);
    }
  });
  const ambito = { get: (n: string) => (letras.includes(n) ? undefined : deHoja(n)) };
  const comoEstan = filas.flatMap((f) =>
    f.ecuaciones.map((e) => conSusMatrices(conLetraDePrima(e, deHoja) as NodoCmp, r)),
  );
  const crudas = comoEstan.map((e) => conSusMedidas(e, ambito));
  const deFilaEs = filas.flatMap((f, i) => f.ecuaciones.map(() => i));
  const notas = filas.flatMap((f) => f.notas);
  const conUnidades = crudas.map((e) => conUnidadesEscritas(e, ambito) as NodoCmp);
  const juntas = crudas.length > 1 ? unidadesDelSistema(crudas, letras, ambito) : null;
  // what stands alone in one equation parts the names of the others
  const sueltas = [...new Set([...letras, ...letrasEn(crudas, deHoja).filter((n) => SUELTA.test(n))])];
  const partidas = new Set<string>();
  const medidas = juntas?.ecuaciones ?? conUnidades;
  const ecuaciones = medidas.map((e) => {
    const separada = separaNodo(e, crudas.length > 1 ? sueltas : letras, deHoja);
    for (const p of separada.partidas) partidas.add(p);
    return separada.nodo as NodoCmp;
  });
  // nobody doubts a·t where a and t stand elsewhere
  const dudosa = (n: string): boolean => crudas.length < 2 || ![...n].some((l) => sueltas.includes(l));
  return {
    ecuaciones,
    partidas: [...partidas].filter(dudosa),
    escritos: filas.flatMap((f) => f.ecuaciones.flatMap((e) => [...nombresLibres(e).letras])),
    preguntas: filas.flatMap((f) => f.pregunta ?? []),
    notas: [
      ...new Set([
        ...notas,
        ...(juntas?.lecturas ?? []),
        ...comoEstan.flatMap((e, i) => avisoMedidas(e, medidas[i]!, ambito)),
      ]),
    ],
    unidades: filas.map((_, i) => unidadesDe(ecuaciones.filter((__, k) => deFilaEs[k] === i))),
  };
}

/** The names that the equations read of the sheet, and the functions that they call. */
export function lecturas(
  { ecuaciones }: Pick<Leidas, 'ecuaciones'>,
  letras: readonly string[],
): { reads: Set<string>; funcs: Set<string> } {
  const libres = { vars: new Set<string>(), funcs: new Set<string>() };
  for (const e of ecuaciones) freeNames(e, libres);
  for (const letra of letras) libres.vars.delete(letra);
  return { reads: libres.vars, funcs: libres.funcs };
}

const sinLetras = (n: Nodo): boolean => [...nombresLibres(n).letras].every((l) => CONSTANTES_PY.has(l));

/** What the equations themselves say that a letter is worth: m = 4 kg. */
export function datosDe(ecuaciones: readonly NodoCmp[], ambito: Ambito): Map<string, Quantity> {
  const datos = new Map<string, Quantity>();
  for (const { op, left, right } of ecuaciones) {
    for (const [letra, lado] of [
      [pela(left), right],
      [pela(right), left],
    ] as const) {
      const valor = op === '=' && letra.type === 'id' && !letra.unitHint && sinLetras(lado) ? vale(lado, ambito) : null;
      if (valor && letra.type === 'id' && !datos.has(letra.name)) datos.set(letra.name, valor);
    }
  }
  return datos;
}

export interface Plan extends Leidas {
  incognitas: string[];
  /** Every letter that has no value of the sheet here. */
  libres: string[];
  /** Letters whose values of the sheet went in. */
  deHoja: string[];
  /** What the sheet has, and over it what the equations say themselves. */
  ambito: Ambito;
  /** What the equations themselves say that letters are worth. */
  sabidos: ReadonlyMap<string, Quantity>;
  tarea: Tarea;
  /** What is asked when the letter cannot be isolated step by step. */
  alterna?: Tarea;
  /** A value of the sheet that has a unit went in, or a unit stands in an equation. */
  conUnidad: boolean;
}

/** A letter was asked for that the equations do not hold. `letras`: those that they do. */
export class NoEsta extends Error {
  constructor(
    message: string,
    readonly letras: readonly string[],
  ) {
    super(message);
  }
}

/** The equations in engine text, where some letters keep no value of the sheet. */
function escribe(ecuaciones: readonly NodoCmp[], r: SolveRegion, ambito: Ambito, fijas: readonly string[]) {
  const graph = { scopeFor: () => ambito };
  // who tells what has units has the constants of a law too: the R of PV = nRT
  const lugar = { doc: { graph }, id: r.id, conUnidades: [], enSI: true };
  const nombres = new Set<string>();
  const sustituidas = new Set<string>();
  const lineas = ecuaciones.map((e) => {
    const p = preparaExpresion(e, lugar, { excluir: fijas });
    for (const n of p.libres) nombres.add(n);
    for (const n of Object.keys(p.sustituidas)) sustituidas.add(n);
    return escribeNodo(e, p);
  });
  return { lineas, nombres, sustituidas };
}

/** Units that measure something: 15 % is a number. */
function llevaMedidas(nodo: Nodo): boolean {
  let hay = false;
  recorre(
    nodo,
    (n) => void (hay ||= n.type === 'id' && !!n.unitHint && isUnit(n.name) && !dimIsZero(parseUnit(n.name).dim)),
  );
  return hay;
}

/** Letters that a class measures. */
const MEDIDAS = /^(?:[mtvaghdFVIRPTQ]|v_?[0if])$/;

/** m = 4 beside F = 20 N: it counts as a number, which somebody may have forgotten to say. */
function sinUnidad(sabidos: ReadonlyMap<string, Quantity>): string[] {
  const numeros = [...sabidos].filter(([n, q]) => MEDIDAS.test(n) && q.si !== 0 && dimIsZero(q.dim));
  const conMedida = [...sabidos.values()].some((q) => !dimIsZero(q.dim, true));
  return conMedida ? numeros.map(([n]) => `«${n}» no lleva unidad: se ha tomado como un número.`) : [];
}

/** The constants of physics that the equations are read with: the R of PV = nRT where a temperature is given. */
export function constantesEn(ecuaciones: readonly NodoCmp[], r: SolveRegion, ambito: Ambito): Set<string> {
  const { sustituidas } = escribe(ecuaciones, r, ambito, []);
  return new Set([...sustituidas].filter((n) => ambito.get(n) === undefined));
}

/** h = 5t² below h := 20 m was written for numbers: it counts 20 there, as in a formula of the sheet, and that is told. */
function conNumeros(leidas: Leidas, [letra, otra]: readonly string[], ambito: Ambito): Leidas {
  const [ecuacion, mas] = leidas.ecuaciones;
  if (!ecuacion || mas || !letra || otra || ecuacion.op !== '=') return leidas;
  const { left, right } = ecuacion;
  // d = 3v is calculated as it stands
  if ([left, right].map(pela).some((lado) => lado.type === 'id' && lado.name === letra)) return leidas;
  const suya = preguntaDe({ type: 'equation', left, right, tail: letra }, ambito);
  if (!suya?.contada || suya.s.type !== 'equation') return leidas;
  return {
    ...leidas,
    ecuaciones: [{ ...ecuacion, left: suya.s.left, right: suya.s.right }],
    notas: [...leidas.notas, comoConto(suya.contada)],
  };
}

/** The question for the engine. Throws what is missing, in words. */
export function planea(r: SolveRegion, datos: DatosResolver, deFuera: Ambito): Plan {
  const incognitas = incognitasDe(datos.find);
  const leidas = conNumeros(leeEcuaciones(r, datos), incognitas, deFuera);
  const { ecuaciones } = leidas;
  if (ecuaciones.length === 0) throw new Error('Escribe al menos una ecuación en «Dado».');
  if (incognitas.length === 0) throw new Error('Indica qué buscar (por ejemplo: x).');
  sinPrimas(r, ecuaciones, incognitas);
  const valores = miraHoja(r);
  const letras = letrasEn(ecuaciones, valores, incognitas);
  const faltan = incognitas.filter((n) => !letras.includes(n));
  if (faltan.length > 0 && letras.length > 0) {
    if (letras.every((n) => valores(n) !== undefined) && datos.find === SIN_ECUACIONES)
      throw new NoEsta('Todas las letras ya tienen valor en la hoja. ¿Cuál buscas?', letras);
    const cuales = faltan.map((n) => `«${comoSeEscribio(datos.find, n)}»`).join(', ');
    throw new NoEsta(`${cuales} no aparece en lo que has escrito en «Dado». ¿Qué letra buscas?`, letras);
  }
  const sabidos = ecuaciones.length > 1 ? datosDe(ecuaciones, deFuera) : new Map<string, Quantity>();
  const ambito = conLocales(deFuera, Object.fromEntries(sabidos));
  const constantes = letras.filter((n) => CONSTANTES_PY.has(n) && valores(n) === undefined);
  const fijas = [...new Set([...incognitas, ...sabidos.keys(), ...constantes])];
  const primero = escribe(ecuaciones, r, ambito, fijas);
  const conValor = letras.filter((n) => !fijas.includes(n) && primero.sustituidas.has(n));
  const nuevas = ecuaciones.length > 1 ? deNuevo(ecuaciones, primero.nombres.size, conValor) : [];
  const escrito = nuevas.length > 0 ? escribe(ecuaciones, r, ambito, [...fijas, ...nuevas]) : primero;
  const { lineas, nombres, sustituidas } = escrito;
  const deHoja = letras.filter((n) => sustituidas.has(n) && valores(n) !== undefined);
  const medida = (n: string): boolean => {
    const v = deFuera.get(n);
    return !!v && isQuantity(v) && !v.isDimensionless();
  };
  const conUnidad = ecuaciones.some(llevaMedidas) || [...sustituidas].some(medida);
  const enMotor = incognitas.map(nombrePy);
  for (const n of enMotor) nombres.add(n);
  const comun = {
    ...leidas,
    notas: [
      ...leidas.notas,
      ...(conUnidad ? sinUnidad(sabidos) : []),
      ...nuevas.map((n) => `«${n}» es aquí una incógnita más: no cuenta el valor que tiene arriba en la hoja.`),
    ],
    incognitas,
    libres: letras.filter((n) => nombres.has(nombrePy(n))),
    deHoja,
    sabidos,
    ambito: { ...ambito, get: (n: string) => (nuevas.includes(n) ? undefined : ambito.get(n)) },
    conUnidad,
  };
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
