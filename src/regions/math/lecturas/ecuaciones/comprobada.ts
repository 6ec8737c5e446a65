import { nameToLatex, nombreTecleado } from '../../../../core/escritura';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { isBool, isFn, isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { hijos } from '../../../../core/lenguaje/arbol';
import { freeNames, nodosDe, statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { esRango, formaDe } from '../../../../math/algebra/sympy/formula/forma';
import { PREFERIDAS } from '../../../../math/algebra/sympy/letras';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { cierraSistema } from '../../definiciones/asigna';
import { paraLetra, sinPregunta } from '../../definiciones/forma';
import { hallazgoDe } from '../../definiciones/hallazgo';
import { nombresDe } from '../../definiciones/incognitas';
import { datosDelEjercicio, esDeFisica, esFalsaPorVieja, letraPedida } from '../../definiciones/pregunta';
import { ambitoAqui, ecuacion, igualdadDe, nodosAntes, valorAqui } from '../../definiciones/sitio';
import { arbol, nodos } from '../../graficas/ecuacion-diferencial';
import type { EstadoFormula } from '../../vista';
import type { Duda, Otra } from '../lecturas';
import { comoInecuaciones } from '../otra-lectura';

/** The comparisons that a condition is made of; null when it holds something else. */
function comparaciones(n: Nodo): NodoCmp[] | null {
  if (n.type === 'group') return comparaciones(n.arg);
  if (n.type === 'cmp') return [n];
  if (n.type !== 'logic') return null;
  const partes = hijos(n).map(comparaciones);
  return partes.includes(null) ? null : partes.flatMap((p) => p!);
}

function condicionDe(s: Sentencia | null | undefined): NodoCmp[] | null {
  const igualdad = ecuacion(s);
  if (igualdad) return [{ type: 'cmp', op: '=', left: igualdad.left, right: igualdad.right }];
  return s?.type === 'eval' && !s.unit ? comparaciones(s.expr) : null;
}

/** «x > 3» asks nothing about x. */
const esSola = ({ left, right }: NodoCmp, conValor: (n: Nodo) => string[]): boolean =>
  (left.type === 'id' && conValor(right).length === 0) || (right.type === 'id' && conValor(left).length === 0);

/**
 * The letters that somebody may look for in a condition that was checked with their values, the likeliest first. `letraDeLey`:
 * the one that sen α = h/L asks for, where it came out false.
 */
function buscables(
  condicion: readonly NodoCmp[],
  vale: (n: string) => Valor | undefined,
  letraDeLey: () => string | null,
): string[] {
  const conValor = (n: Nodo): string[] => {
    const letras = new Set([...nodos(n)].flatMap((x) => (x.type === 'id' && !x.unitHint ? [x.name] : [])));
    return [...freeNames(n).vars].filter((l) => letras.has(l) && isQuantity(vale(l)));
  };
  const [primera, segunda] = condicion;
  if (!segunda && esSola(primera!, conValor)) return [];
  const letras = [...new Set(condicion.flatMap(conValor))];
  if (letras.length < 2) return letras;
  if (segunda) return [];
  const letra = letraDeLey();
  return letra === null ? PREFERIDAS.filter((l) => letras.includes(l)).slice(0, 1) : [...new Set([letra, ...letras])];
}

/** «2x − 1 > 7» below a value of x was checked with it, and whoever wrote it may want to know for which x it holds. */
export function comprobada(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st } = e;
  if (!_st || !lastResult?.value || !isBool(lastResult.value) || esFalsaPorVieja(e)) return null;
  const esFalsa = !lastResult.value.bool;
  // 72 km/h = 20 m/s has no letter, whatever m is
  const condicion = condicionDe(conMedidas(_st, ambitoAqui(e)));
  const letras = condicion
    ? buscables(
        condicion,
        (n) => valorAqui(n, e),
        () => (esFalsa && ecuacion(_st) ? letraPedida(e) : null),
      )
    : [];
  const [letra, otra] = letras;
  if (!letra) return null;
  const valor = valorDicho(valorAqui(letra, e)!);
  const pregunta = comoInecuaciones(sinPregunta(latex)) ?? latex;
  return [
    {
      aviso: `Se comprobó con ${nombreTecleado(letra)} = ${valor}, su valor de más arriba.`,
      otra: { ...paraLetra(pregunta, letra), ...(otra && { ademas: paraLetra(pregunta, otra) }) },
    },
  ];
}

const INCOGNITAS = ['x', 'y', 'z'];

const PARAMETRO = /^(?:[a-z]|alpha|beta|lambda|mu)$/;

/** mx + y = 1, x + my = 1 is discussed for every m: a number that stands more than once in a system. */
function parametroDe(e: EstadoFormula, halladas: readonly string[]): string | undefined {
  const todos = e._st ? [...nodos(arbol(e._st))] : [];
  const esSistema = todos.some((n) => n.type === 'matrix' || (n.type === 'call' && n.name === 'resolver'));
  const escritas = todos.flatMap((n) => (n.type === 'id' && !n.unitHint ? nombresDe(n, e) : []));
  const repetidas = esSistema ? escritas.filter((n, i) => escritas.indexOf(n) < i && PARAMETRO.test(n)) : [];
  return repetidas.find((n) => !halladas.includes(n) && !INCOGNITAS.includes(n) && isNumber(valorAqui(n, e)));
}

/** A system with one letter more: the unknowns of every book come first, and what is left over stays in the answer. */
function conEsaLetra(latex: string, letra: string, halladas: readonly string[]): Otra {
  const todas = [...new Set([...halladas, letra])];
  const orden = (l: string): number => (INCOGNITAS.includes(l) ? INCOGNITAS.indexOf(l) : INCOGNITAS.length);
  // the line y = f′(1)(x − 1) + f(1) is solved already
  const letras = halladas.length > 1 ? todas.toSorted((a, b) => orden(a) - orden(b)) : todas;
  return {
    boton: `Con la letra ${nombreTecleado(letra)}`,
    latex: `${sinPregunta(latex)}\\to ${letras.map(nameToLatex).join(',')}`,
    ayuda: 'No cuenta el valor de más arriba',
  };
}

/**
 * The price of Q_d = 8250 − 325p, where that comes out below zero: nothing is bought or sold less than not at all, so the price is
 * another one's and the law was meant. The same of P = 100 − 2Q.
 */
function precioAjeno(nombre: string, usadas: ReadonlySet<string>, e: EstadoFormula): string | null {
  const [letra, otra] = [...usadas].filter((n) => n !== nombre);
  const esDeMercado = /^(?:[QDO](?:_?\w+)?|q_?[dos]) [pP]$|^P Q$/.test(`${nombre} ${letra}`);
  if (letra === undefined || otra !== undefined || !esDeMercado || !isNumber(valorAqui(letra, e))) return null;
  const valor = hallazgoDe(e)?.soluciones?.[0]?.[nombre];
  return isNumber(valor) && valor.si < 0 ? letra : null;
}

/** «kx = 6» below a number x was solved for k: whoever wrote it may look for the x. */
export function resueltaConValor(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st, _symbolic: s } = e;
  if (!lastResult?.needsSymbolic || !s || s.pending || !s.ok) return null;
  const halladas = [...s.texto.matchAll(/(?<![\p{L}\d_])(\p{L}[\p{L}\d_]*) = /gu)].map(([, n]) => n!);
  // «→ k» asks for it, and so does b = a + 2; y = x² is a curve in every book
  const sola = _st?.type === 'equation' && _st.left.type === 'id' ? _st.left.name : null;
  const despejada = sola !== null && halladas.includes(sola);
  // the x of ax² + bx + 6 = 0 is glued to its numbers
  const usadas = new Set(nodosDe(_st).flatMap((n) => nombresDe(n, e)));
  const precio = despejada ? precioAjeno(sola, usadas, e) : null;
  if ((despejada && sola !== 'y' && !precio) || /\\to\s*\S/.test(latex)) return null;
  // x₁ and x₂ are the x of A·x = b
  const buscadas = new Set(halladas.flatMap((n) => [n, n.replace(/_?\d+$/, '')]));
  // the x in which f⁻¹(x) is answered has no value there
  const quedan = new Set(s.texto.match(/(?<![\p{L}\d_])\p{L}[\p{L}\d_]*/gu));
  const incognita = INCOGNITAS.find(
    (n) => usadas.has(n) && !buscadas.has(n) && !quedan.has(n) && isNumber(valorAqui(n, e)),
  );
  const letra = precio ?? ((halladas.length > 0 && incognita) || parametroDe(e, halladas));
  if (!letra || (despejada && letra !== 'x' && !precio)) return null;
  const valor = valorDicho(valorAqui(letra, e)!);
  const esUna = _st?.type === 'equation' || _st?.type === 'symbolic';
  const otra =
    despejada || new Set(halladas).size > 1
      ? conEsaLetra(latex, letra, halladas)
      : esUna && letra === incognita && halladas.length === 1 && paraLetra(latex, letra);
  return [{ aviso: `«${letra}» entró con su valor de más arriba, ${valor}.`, ...(otra && { otra }) }];
}

/**
 * v = a·t below an acceleration that F = m·a has found: it was looked for once more, with the time of an older exercise, and
 * that time may be what is asked for.
 */
export function buscadaDeNuevo(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st } = e;
  const [nombre, otro] = (lastResult?.needsSymbolic && hallazgoDe(e)?.nombres) || [];
  if (nombre === undefined || otro !== undefined || !ecuacion(_st) || /\\to\s*\S/.test(latex)) return null;
  // with the lines above it is solved for more letters
  if (cierraSistema(e)) return null;
  const letras = (de: Sentencia | null | undefined): string => [...statementReads(de).vars].sort().join(' ');
  const deLey = (de: Sentencia | null | undefined): string => {
    const lados = igualdadDe(de);
    return letras(lados ? { ...lados, type: 'equation' } : de);
  };
  const antes = nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).findLast((n) => n.hallazgo?.nombres.includes(nombre));
  if (!antes || antes.hallazgo!.deLinea) return null;
  // the same law again, with other data, also where an arrow asked it for the letter
  if ([letras, deLey].some((de) => de(antes.statement) === de(_st))) return null;
  const letra = letraPedida(e);
  if (letra === null || letra === nombre || datosDelEjercicio(e).has(letra) || esDeFisica(letra, e)) return null;
  const valor = valorDicho(valorAqui(letra, e)!);
  const aviso = `«${nombreTecleado(nombre)}» ya se encontró más arriba: aquí se buscó de nuevo, con ${nombreTecleado(letra)} = ${valor}.`;
  return [{ aviso, aLaVista: true, otra: paraLetra(latex, letra) }];
}

/** f′(a) and f′(x₀) of an f(x) ask for the number there: the function itself is written with its own letter. */
function esEnUnPunto(funcion: Nodo, letra: string, e: EstadoFormula): boolean {
  const f = funcion.type === 'id' ? valorAqui(funcion.name, e) : undefined;
  return f !== undefined && isFn(f) && !f.params.includes(letra) && !INCOGNITAS.includes(letra);
}

/** «f′(x) =» and «d/dx x³ =» ask for a function, and below a number x they are numbers too. */
function letraDerivada(e: EstadoFormula): string | null {
  const { _st, lastResult } = e;
  if (_st?.type !== 'eval' || lastResult?.value === undefined) return null;
  const { expr } = _st;
  const deCall = expr.type === 'call' && expr.name === 'Derivative' ? expr.args[1] : undefined;
  const letra = expr.type === 'prime' ? expr.args?.[0] : deCall;
  if (letra?.type !== 'id') return null;
  return expr.type === 'prime' && esEnUnPunto(expr.arg, letra.name, e) ? null : letra.name;
}

/** «(x + 1)² →» and «f′(x) =» below a number x are numbers: whoever wrote it may have meant the x. */
export function calculadaConValor(e: EstadoFormula): Duda[] | null {
  const { latex, _st, _symbolic: s } = e;
  const conFlecha = _st?.type === 'symbolic' && !_st.tail?.trim() && s && !s.pending;
  const derivada = letraDerivada(e);
  const expr = (conFlecha || derivada) && _st && 'expr' in _st ? _st.expr : null;
  if (!expr || expr.type === 'id') return null;
  const letras = derivada ? [derivada] : (conFlecha && s.entraron) || [];
  const valores = letras.map((n) => valorAqui(n, e));
  if (letras.length === 0 || !valores.every((v) => v !== undefined && isQuantity(v))) return null;
  const dichos = letras.map((n, i) => `${n} = ${valorDicho(valores[i]!)}`);
  const cola = esRango(expr) ? letras.map(nameToLatex).join(', ') : formaDe(expr);
  return [
    {
      aviso: `Se calculó con ${dichos.join(', ')}.`,
      otra: {
        boton: letras.length > 1 ? 'Con sus letras' : `Con la letra ${letras[0]}`,
        latex: `${derivada ? sinPregunta(latex).replace(/^[^=]*=/, '') : sinPregunta(latex)}\\to ${cola}`,
        ayuda: 'No cuenta el valor de más arriba',
      },
    },
  ];
}
