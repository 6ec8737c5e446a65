import { nameToLatex } from '../../../../core/escritura';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { isQuantity } from '../../../../core/evaluador/valores';
import { statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { comoEscrita } from '../../../../math/algebra/sympy/formula/incognita';
import { conUnidadesEscritas } from '../../../../math/algebra/sympy/formula/medida';
import { preguntaDe } from '../../../../math/algebra/sympy/formula/numero-escrito';
import { funcionesDerivadas } from '../../../../math/algebra/sympy/tareas/derivadas';
import { separaPegadas } from '../../../../math/algebra/sympy/texto/pegadas';
import { preparaExpresion } from '../../../../math/algebra/sympy/texto/prepara';
import { nombreAsignado, seEncuentran } from '../../definiciones/asigna';
import { DE_ALGEBRA, nombresDe } from '../../definiciones/incognitas';
import { loDado } from '../../definiciones/lo-dado';
import { datoDe, datosDelEjercicio } from '../../definiciones/pregunta';
import { funcionDeNuevo } from '../../definiciones/reglas';
import {
  ambitoAqui,
  ecuacion,
  esFuncionAqui,
  formulaDe,
  type Igualdad,
  nodosAntes,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { comoEnClase } from '../otra-lectura';

/** An equation that waits for others, as the algebra engine will read it. */
interface Abierta {
  id: string;
  latex: string;
  /** Its letters without a value, those in the rules of its functions too, and what algebra looks for below an older x. */
  libres: ReadonlySet<string>;
  dadas: ReadonlySet<string>;
  /** The functions whose rules have such letters. */
  funciones: ReadonlySet<string>;
  /** The name of which it says what it is: a line y = 2x + 1, or a law. */
  regla: string | null;
}

const comoNodo = ({ left, right }: Igualdad): NodoCmp => ({ type: 'cmp', op: '=', left, right });

/** «r: 2x + y = 5» without the name of the line: in a system it would divide. */
const sinNombre = (latex: string): string => (/:|\\equiv/.test(latex) ? comoEnClase(latex) : null) ?? latex;

/** Whether the unit behind the number of one formula is a letter that another one has without a number of its own. */
function compartenLetra(dato: Sentencia | null | undefined, otra: Sentencia | null | undefined): boolean {
  const { right } = ecuacion(dato) ?? {};
  const unidad = right?.type === 'bin' && right.implicit && right.right.type === 'id' ? right.right.name : '';
  return unidad.length === 1 && dato !== otra && statementReads(otra).vars.has(unidad);
}

function abierta(id: string, statement: Sentencia | null | undefined, e: Sitio): Abierta | null {
  const latex = formulaDe(id, e);
  const lastResult = e.doc.regions!.get(id)?.lastResult ?? null;
  // x = 20·t asks for a letter, and b = 2a gives no years where 2a + 2b = 36 looks for the a
  const seCruza = id !== e.id && seEncuentran(statement, e);
  const esDato =
    !seCruza && datoDe(statement) !== null && !lastResult?.needsSymbolic && !compartenLetra(statement, e._st);
  if (!statement || latex === null || !ecuacion(statement) || esDato) return null;
  // «t = s» has answered in seconds
  if (statement.type === 'eval' && lastResult?.value !== undefined && !seCruza) return null;
  const valorDe = (n: string) => valorAqui(n, e);
  const sitio = { id, doc: e.doc, _st: statement, lastResult };
  // «f(x) = x³ + kx» gives an older f another rule
  if (funcionDeNuevo(latex, sitio) !== null) return null;
  const asignado = nombreAsignado(latex, sitio);
  // b = 2a says nothing of b alone while a is looked for
  const seSabe = (n: string): boolean =>
    valorDe(n) !== undefined && !(DE_ALGEBRA.test(n) && !e.doc.graph.esVariable(n));
  if (asignado !== null && !seCruza && nombresDe(ecuacion(statement)!.right, e).every(seSabe)) return null;
  const ambito = ambitoAqui(e);
  // the t of x = 20 m/s·t is no tonne there
  const pregunta = preguntaDe(statement, ambito)?.s;
  const leida = ecuacion(pregunta) ? pregunta! : conMedidas(statement, ambito);
  const lados = ecuacion(separaPegadas(leida, valorDe).st);
  if (!lados) return null;
  try {
    const lugar = { id: e.id, doc: e.doc, conUnidades: [], enSI: true };
    const { libres, sustituidas, fns } = preparaExpresion(conUnidadesEscritas(comoNodo(lados), ambito), lugar);
    const sola = lados.left.type === 'id' ? lados.left.name : null;
    const dadas = Object.keys(sustituidas);
    const deNuevo = dadas.filter((n) => {
      const v = DE_ALGEBRA.test(n) ? valorDe(n) : undefined;
      return isQuantity(v) && v.isDimensionless();
    });
    return {
      id,
      latex,
      libres: new Set([...deNuevo, ...libres]),
      dadas: new Set(dadas.filter((n) => !deNuevo.includes(n))),
      funciones: new Set(Object.keys(fns)),
      regla: sola !== null && (DE_ALGEBRA.test(sola) || valorDe(sola) === undefined) ? sola : null,
    };
  } catch {
    return null;
  }
}

const comparten = (a: ReadonlySet<string>, b: ReadonlySet<string>): boolean => [...a].some((l) => b.has(l));

const union = (conjuntos: readonly ReadonlySet<string>[]): Set<string> => new Set(conjuntos.flatMap((c) => [...c]));

/** Whether each of them has something to do with the others. */
function seTocan(grupo: readonly Abierta[]): boolean {
  const [primera, ...otras] = grupo.map((a) => union([a.libres, a.dadas, a.funciones]));
  const todas = primera!;
  for (let quedan = otras; quedan.length > 0; ) {
    const lejos = quedan.filter((c) => !comparten(c, todas));
    if (lejos.length === quedan.length) return false;
    for (const c of quedan) if (!lejos.includes(c)) for (const l of c) todas.add(l);
    quedan = lejos;
  }
  return true;
}

/** x = 20·t and x = 100 − 30·t meet somewhere; of two lines y = 2x + 1 nobody says so, nor of V = I·R and P = V·I. */
const sonReglas = (grupo: readonly Abierta[]): boolean =>
  grupo.every((a) => a.regla !== null) &&
  (grupo[0]!.regla === 'y' || new Set(grupo.map((a) => a.regla)).size === grupo.length);

/**
 * The letters that some equations ask for together; null where they are not as many, or where each is found by itself.
 * `[]`: those without a value, and no others.
 */
function letrasDe(grupo: readonly Abierta[], e: Sitio): string[] | null {
  if (!seTocan(grupo) || sonReglas(grupo)) return null;
  const libres = union(grupo.map((a) => a.libres));
  const deFuncion = grupo.every((a) => a.funciones.size > 0);
  if (libres.size === grupo.length && (deFuncion || grupo.every((a) => a.libres.size > 1)))
    return [...libres].some((n) => valorAqui(comoEscrita(n), e) !== undefined) ? [...libres] : [];
  if (libres.size >= grupo.length) return null;
  const dadas = [...union(grupo.map((a) => a.dadas))].filter((n) => valorAqui(n, e) !== undefined);
  if (libres.size + dadas.length === grupo.length) return [...dadas, ...libres];
  // two tensions for one rope: an older exercise had another T, which is none of the data of this one
  const datos = datosDelEjercicio({ ...e, id: grupo[0]!.id });
  const otras = dadas.filter((n) => !datos.has(n));
  return libres.size + otras.length === grupo.length ? [...otras, ...libres] : null;
}

const MAX_JUNTAS = 6;

/** The equations right above a formula that ask for something, and the formula itself. */
function seguidas(e: EstadoFormula): Abierta[] {
  const halladas: Abierta[] = [];
  const propia = abierta(e.id, e._st, e);
  for (let [una, arriba] = [propia, nodosAntes(e, [Number.NEGATIVE_INFINITY, 0])]; una; ) {
    halladas.unshift(una);
    const otra = halladas.length < 2 * MAX_JUNTAS ? arriba.pop() : undefined;
    una = otra ? abierta(otra.id, otra.statement, e) : null;
  }
  return halladas;
}

/** The system that a formula ends: below one that is whole already, another one begins. */
function sistemaDe(e: EstadoFormula): { grupo: Abierta[]; letras: string[] } | null {
  const todas = seguidas(e);
  const hasta = (i: number, desde: number): { grupo: Abierta[]; letras: string[] } | null => {
    for (let k = i - 1; k >= desde && i - k < MAX_JUNTAS; k--) {
      const grupo = todas.slice(k, i + 1);
      const letras = letrasDe(grupo, e);
      if (letras) return { grupo, letras };
    }
    return null;
  };
  let desde = 0;
  for (const [i, { funciones }] of todas.entries()) {
    // f′(−1) = 0, f′(3) = 0 and f(0) = 2 belong together, although two of them would do for a and b
    const deFuncion = todas.slice(0, i).some((a) => comparten(a.funciones, funciones));
    const sistema = hasta(i, deFuncion ? 0 : desde);
    if (i === todas.length - 1) return sistema;
    if (sistema) desde = i + 1;
  }
  return null;
}

const juntas = (escritas: readonly string[], letras: readonly string[] = []): Duda => ({
  aviso: escritas.length > 2 ? 'Con las de arriba forma un sistema' : 'Con la de arriba forma un sistema',
  aLaVista: true,
  otra: {
    boton: 'Resolverlas juntas',
    latex: `\\begin{cases}${escritas.map(sinNombre).join('\\\\')}\\end{cases}${
      letras.length > 0 ? `\\to ${letras.map((l) => nameToLatex(comoEscrita(l))).join(',')}` : ''
    }`,
    ayuda: 'Escribe aquí el sistema; las de arriba se quedan como están',
  },
});

/** q = a − 2p and q = 20 + 3p below «a = 100» and an older a: the system would be solved with that one. */
const sinCambiar = (nombres: readonly string[], { latex }: EstadoFormula): Duda => ({
  aviso: `Con la de arriba forma un sistema, y ${nombres.map((n) => `«${n}»`).join(', ')} sigue con su valor de antes`,
  aLaVista: true,
  otra: { boton: 'Cambiar todas', latex, ayuda: 'Cambia «=» por «:=» en los datos', todas: true },
});

/** The f of «f(0) = 3» and of «f′(1) = 2», where no function of the sheet is called so. */
function funcionEnPunto({ left }: Igualdad, e: Sitio): string | null {
  const esPunto = (n: Nodo | undefined): boolean => {
    const dentro = n?.type === 'group' ? n.arg : n;
    return dentro?.type === 'num' || (dentro?.type === 'neg' && dentro.arg.type === 'num');
  };
  // further down there may be a function of that name
  if (left.type === 'call')
    return left.args.length === 1 && esPunto(left.args[0]) && !esFuncionAqui(left.name, e) ? left.name : null;
  const f =
    left.type === 'prime' && esPunto(left.args?.[0])
      ? left.arg
      : left.type === 'bin' && left.implicit && left.right.type === 'group' && esPunto(left.right)
        ? left.left
        : null;
  return f?.type === 'id' && !esFuncionAqui(f.name, e) ? f.name : null;
}

/** «f(0) = 3» below f′(x) = 2x says which of its solutions is meant: all that belongs to that equation, as it is written. */
export function condicionDe(e: Sitio): string[] | null {
  const propia = ecuacion(e._st);
  const f = propia ? funcionEnPunto(propia, e) : null;
  if (f === null) return null;
  const escritas = [formulaDe(e.id, e)];
  for (const { id, statement } of nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).toReversed()) {
    const suya = ecuacion(statement);
    escritas.unshift(formulaDe(id, e));
    if (!suya || escritas.includes(null)) return null;
    if (funcionEnPunto(suya, e) === f) continue;
    return funcionesDerivadas(comoNodo(suya), e).includes(f) ? (escritas as string[]) : null;
  }
  return null;
}

/**
 * «x + y = 5» and below it «x − y = 1»: who writes a system one equation a line is offered to solve them together, where
 * they ask for as many letters as they are.
 */
export function ecuacionesJuntas(e: EstadoFormula): Duda[] | null {
  if (!ecuacion(e._st) || !e.doc.regions) return null;
  const condicion = condicionDe(e);
  if (condicion) return [juntas(condicion)];
  // the one above has answered by itself, and this one counts with its answer
  const { nodes } = e.doc.graph;
  const contesta = e.lastResult?.hallados?.some((h) => !h.antes && !nodes.get(h.de)?.hallazgo?.deLinea);
  const sistema = e.lastResult?.needsSymbolic && !contesta ? sistemaDe(e) : null;
  const dado = sistema && loDado(e);
  const sinCambio = (n: string): boolean => dado?.nombres.get(comoEscrita(n))?.esRespuesta === false;
  const conOtro = dado && [...union(sistema.grupo.map((a) => a.dadas))].filter(sinCambio);
  if (conOtro?.length) return [sinCambiar(conOtro.map(comoEscrita), e)];
  return (
    sistema && [
      juntas(
        sistema.grupo.map((a) => a.latex),
        sistema.letras,
      ),
    ]
  );
}
