import { conMedidas } from '../../../../core/evaluador/medidas';
import { isNumber, isQuantity } from '../../../../core/evaluador/valores';
import { loQueVale } from '../../../../core/evaluador/variables';
import { freeNames, statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, NodoId, Sentencia } from '../../../../core/lenguaje/tipos';
import { comoEscrita } from '../../../../math/algebra/sympy/formula/incognita';
import { conUnidadesEscritas } from '../../../../math/algebra/sympy/formula/medida';
import { type Contada, preguntaDe } from '../../../../math/algebra/sympy/formula/numero-escrito';
import { separaPegadas } from '../../../../math/algebra/sympy/texto/pegadas';
import { preparaExpresion } from '../../../../math/algebra/sympy/texto/prepara';
import { sinFlecha } from '../../definiciones/forma';
import { conFactor } from '../../definiciones/incognitas';
import { datoDe, pideMarcada } from '../../definiciones/pregunta';
import { funcionAsignada, funcionDeNuevo } from '../../definiciones/reglas';
import {
  ambitoAqui,
  ecuacion,
  formulaDe,
  type NodoHoja,
  nodosAntes,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import { nodos } from '../../graficas/ecuacion-diferencial';
import { leyConValor } from './pasos';

/** An equation on a line of its own. */
export interface Linea {
  id: string;
  latex: string;
  nodo: NodoCmp;
  /** All names in it, those of units too. */
  nombres: ReadonlySet<string>;
  /** A quantity that enters it with its number alone. */
  contada: Contada | null | undefined;
  /** The name of which it says what it is: a line y = 2x + 1, or a law. */
  regla: string | null;
}

/** What an equation may ask for. */
export interface Letras {
  letras: ReadonlySet<string>;
  /** Those of them that stand only in the rules of its functions. */
  deReglas: ReadonlySet<string>;
  funciones: ReadonlySet<string>;
}

type Escrita = Pick<NodoHoja, 'id' | 'statement'>;

/** x + y = 10 → x, which a press has asked for an x with the y of an older exercise, is still the equation that it was. */
function sinPedir({ id, statement: s }: Escrita): Escrita {
  const pedidas = s?.type === 'equation' && s.tail ? s.tail.split(',').map((l) => l.trim()) : [];
  if (s?.type !== 'equation' || pedidas.length === 0) return { id, statement: s };
  const { vars } = statementReads(s);
  const { left, right } = s;
  return { id, statement: pedidas.every((l) => vars.has(l)) ? { type: 'equation', left, right } : s };
}

const escritaDe = (id: string, e: Sitio): string | null => {
  const latex = formulaDe(id, e);
  return latex === null ? null : sinFlecha(latex);
};

/** IT := 50Q, where nothing gives the Q a value, says of both what IT = 50Q does. */
export function comoEcuacion({ id, statement: s, result }: NodoHoja): Escrita {
  const espera = s?.type === 'define' && !s.params && s.expr && result?.sinValor;
  return {
    id,
    statement: espera
      ? { type: 'equation', left: { type: 'id', name: s.name, unitHint: false, entero: true }, right: s.expr! }
      : s,
  };
}

/** x/2 = y/3 = z/5 is read as its equations, each with the two sides that it has on the paper. */
function deCadena(s: Sentencia | null | undefined, latex: string): { igualdad: NodoCmp; latex: string }[] {
  const expr = s?.type === 'eval' && s.expr.type === 'call' && s.expr.name === 'resolver' ? s.expr : null;
  const lados = latex.split('=');
  if (!expr || lados.length !== expr.args.length + 1 || /[,;]|\\begin/.test(latex.replaceAll('{,}', ''))) return [];
  return expr.args.flatMap((a, i) =>
    a.type === 'cmp' && a.op === '=' ? [{ igualdad: a, latex: `${lados[i]}=${lados[i + 1]}` }] : [],
  );
}

/** Whether a formula is an equation, or several in a row. */
export const iguala = (e: Sitio): boolean => !!ecuacion(e._st) || deCadena(e._st, formulaDe(e.id, e) ?? '').length > 0;

/** In 100 − 30·t the t behind its number. */
function letrasTrasNumero(s: Sentencia): { name: string; conPunto: boolean }[] {
  const { left, right } = ecuacion(s)!;
  return [...nodos(right)].flatMap((n) => {
    if (n.type !== 'bin' || n.op !== '*' || n.left.type !== 'num') return [];
    const { name, unitHint } = n.right as NodoId;
    // 4180 J has a blank before its unit, and V = 12V are volts
    const esLetra = name?.length === 1 && name !== (left as NodoId).name && !unitHint && !n.aparte;
    return esLetra ? { name, conPunto: !n.implicit } : [];
  });
}

/**
 * Whether a line gives a name a number. Behind that of x = 20·t and b = 2a stands a letter and no unit: a dot parts them,
 * another equation has it by itself, or the sheet has it.
 */
function esDato(s: Sentencia, e: Sitio, otras: readonly Sentencia[]): boolean {
  if (datoDe(s) === null || conFactor(s)) return false;
  const ambito = ambitoAqui(e);
  // the grams of 88 g are no letter of another one
  const enOtra = (nombre: string): boolean =>
    otras.some((otra) => statementReads(conMedidas(otra, ambito)).vars.has(nombre));
  return !(
    letrasTrasNumero(s).some((l) => l.conPunto || enOtra(l.name)) ||
    letrasTrasNumero(conMedidas(s, ambito)).some((l) => valorAqui(l.name, e) !== undefined)
  );
}

/** Whether a line above is an equation that may wait for others. */
function espera({ id, statement: s }: Escrita, e: Sitio, otras: readonly Sentencia[]): boolean {
  const latex = escritaDe(id, e);
  if (latex !== null && deCadena(s, latex).length > 0) return true;
  const igualdad = ecuacion(s);
  // |M| = 0 asks for the m in the matrix M, and M = [m, 1; 4, m] for none
  if (!s || latex === null || !igualdad || igualdad.right.type === 'matrix' || esDato(s, e, otras)) return false;
  const sitio = { id, doc: e.doc, _st: s, lastResult: e.doc.regions!.get(id)?.lastResult ?? null };
  // «t = s» and «2πr = cm» have answered in their unit, and «f(x) = x³ + kx» says what f is
  const contesta = s.type === 'eval' && isQuantity(sitio.lastResult?.value);
  return !pideMarcada(s) && !contesta && (funcionDeNuevo(latex, sitio) ?? funcionAsignada(latex, sitio)) === null;
}

/** So many lines above are looked at, and none that stands further away. */
const MAX_LINEAS = 12;
const LEJOS = 3000;

/** What stands right above a formula. */
export function cercanas(e: Sitio): NodoHoja[] {
  const [y = 0] = e.doc.graph.nodes.get(e.id)?.order ?? [];
  return nodosAntes(e, [y - LEJOS, 0]).slice(-MAX_LINEAS);
}

/** Whether an equation was asked for a letter, and stands below once more; or with the value of another exercise. */
function esOtraVez(id: string, lineas: readonly Escrita[], e: Sitio): boolean {
  const escrita = escritaDe(id, e);
  const pedida = escrita !== formulaDe(id, e);
  const debajo = lineas.map((l) => escritaDe(l.id, e)!);
  return debajo.some((otra) => (pedida && otra === escrita) || leyConValor(otra)?.ley === escrita);
}

/** The equations right above a formula that wait for something, and the formula itself. */
function escritas(e: Sitio, cerca: readonly NodoHoja[]): Escrita[] {
  const arriba = [...cerca];
  const lineas: Escrita[] = [];
  const leidas: Sentencia[] = [];
  const previa = arriba.at(-1)?.statement;
  // «F =» is answered by the law right above it, and read there as that law
  if (!previa || previa === e._st) return [];
  const sube = (): Escrita | undefined => {
    const nodo = arriba.pop();
    return nodo && sinPedir(comoEcuacion(nodo));
  };
  for (let nodo: Escrita | undefined = sinPedir({ id: e.id, statement: e._st! }); nodo; nodo = sube()) {
    // V = I·R → I and below it V = I·R are two exercises
    if (esOtraVez(nodo.id, lineas, e) || !espera(nodo, e, leidas.length > 0 ? leidas : [previa])) break;
    lineas.unshift(nodo);
    leidas.push(nodo.statement!);
  }
  return lineas;
}

/** These equations, each as it is read by itself. */
export const seguidas = (e: Sitio, cerca: readonly NodoHoja[]): Linea[] =>
  escritas(e, cerca).flatMap(({ id, statement }) => {
    const ambito = ambitoAqui(e);
    const cadena = deCadena(statement, escritaDe(id, e)!);
    if (cadena.length > 0)
      return cadena.map(({ igualdad, latex }) => {
        const { vars, funcs } = freeNames(igualdad);
        return { id, latex, nodo: igualdad, nombres: new Set([...vars, ...funcs]), contada: null, regla: null };
      });
    // the t of x = 20 m/s·t is no tonne there
    const { s, contada } = preguntaDe(statement, ambito) ?? {};
    const leida = s && ecuacion(s) ? s : conMedidas(statement!, ambito);
    const lados = ecuacion(separaPegadas(leida, (n) => valorAqui(n, e)).st);
    if (!lados) return [];
    const nodo: NodoCmp = { type: 'cmp', op: '=', left: lados.left, right: lados.right };
    const { vars, funcs } = freeNames(nodo);
    const regla = lados.left.type === 'id' ? lados.left.name : null;
    const escrita = escritaDe(id, e)!;
    return {
      id,
      latex: leyConValor(escrita)?.valor ?? escrita.replace(/\\coloneqq?(?![a-zA-Z])\s*/, '='),
      nodo,
      nombres: new Set([...vars, ...funcs]),
      contada,
      regla,
    };
  });

/** What they look for. Which names are units is asked of all together: F₁ + F₂ = 600 N, F₁ = 3·F₂. */
export function letrasDe(lineas: readonly Linea[], e: Sitio): Letras[] | null {
  const vale = loQueVale(ambitoAqui(e));
  // below an older x = 0,3 the g of x + y = 500 g are grams all the same
  const vistas = { get: (n: string) => (isNumber(vale(n)) ? undefined : vale(n)) };
  const args = lineas.map((l) => l.nodo);
  const juntas = conUnidadesEscritas({ type: 'call', name: 'resolver', args }, vistas) as { args: Nodo[] };
  const lugar = { id: e.id, doc: e.doc, conUnidades: [], enSI: true };
  try {
    return lineas.map(({ nombres, contada }, i) => {
      const { libres, sustituidas, fns } = preparaExpresion(juntas.args[i]!, lugar);
      // 12 = 4·I₁ + 2·(I₁ + I₂) counts with the number of an older I₂
      const letras = [...Object.keys(sustituidas), ...libres, ...(contada ? [contada.nombre] : [])].map(comoEscrita);
      const deReglas = new Set(letras.filter((n) => !nombres.has(n)));
      return { letras: new Set(letras), deReglas, funciones: new Set(Object.keys(fns)) };
    });
  } catch {
    return null;
  }
}
