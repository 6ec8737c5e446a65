import { Evaluator } from '../../../core/evaluador';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import { soloUnidades } from '../../../core/evaluador/corrientes';
import { conMolares } from '../../../core/evaluador/molar';
import { valueText } from '../../../core/evaluador/muestra';
import { dimDeUnidad } from '../../../core/evaluador/unidad-de-libro';
import { isFn, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Resultado } from '../../../core/grafo/tipos';
import { AST } from '../../../core/lenguaje';
import { medidasDe } from '../../../core/lenguaje/medidas';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { dimDiv, dimEq } from '../../../core/unidades/dimension';
import { unidadesDe } from '../graficas/dibuja';
import { mismaMedida } from '../lecturas/a-la-vista';
import { nombreDe } from '../lecturas/con-sentido';
import { sistemaDe } from '../lecturas/ecuaciones/sistema';
import { loMide } from '../lecturas/letras/letras-de-libro';
import type { EstadoFormula } from '../vista';
import { nombreAsignado } from './asigna';
import { DOS_IGUALES } from './forma';
import { DE_ALGEBRA, incognitas } from './incognitas';
import { comoSiContara, dadoEnDato, type LoDado, loDado } from './lo-dado';
import { esMedidaDada } from './medida-dada';
import { porSuLey } from './por-su-ley';
import { pideMarcada } from './pregunta';
import { funcionDeNuevo } from './reglas';
import { ambitoAqui, deDonde, ecuacion, type Igualdad, unaVez, valorAqui } from './sitio';

/** «d = 5 m» and «t = 2 s» give no value: what a formula below them would answer if they did. */
export interface SinContar {
  nombres: string[];
  /** Those with no value at all: the letter was read as a unit, a constant or nothing. */
  sinValor: string[];
  /** The formula that gives a function another rule, where nothing else was given with «=». */
  regla?: string;
}

/** A formula, and what was given above it. */
interface Caso {
  e: EstadoFormula;
  dado: LoDado;
  /** The formula as it is read where that counts. */
  leida: Sentencia | null;
  /** What a name would be worth, and what it is worth. */
  daria(nombre: string): Valor | undefined;
  vale(nombre: string): Valor | undefined;
}

const texto = ({ value, display }: Resultado): string | undefined =>
  value === undefined ? display?.texto : valueText(value, { sig: 6 });

/** E_c in joules and in electronvolts gives one answer. */
const respondeIgual = (a: Resultado, b: Resultado): boolean =>
  texto(a) === texto(b) || (isQuantity(a.value) && isQuantity(b.value) && mismaMedida(a.value, b.value));

const lee = (s: Sentencia | null): string[] => {
  const { vars, funcs } = AST.statementReads(s);
  return [...new Set([...vars, ...funcs])];
};

const faltan = (nombres: string[]): SinContar | null => (nombres.length > 0 ? { nombres, sinValor: nombres } : null);
const sonOtros = (nombres: string[]): SinContar | null => (nombres.length > 0 ? { nombres, sinValor: [] } : null);

const esFuncion = (v: Valor | undefined): boolean => v !== undefined && isFn(v);

/**
 * f′(x), ∫f(x)dx, P(x)·Q(x) and the a of a₁₀ and aₙ need the functions and no value of x, and |M| = 0 below «M = [m, 1; 4, m]»
 * asks for the letter inside, never for a matrix.
 */
function funcionesSinValor({ dado, leida, daria, vale }: Caso): SinContar | null {
  const { funcs } = AST.statementReads(leida);
  // the A of A′(x) is no function yet, whatever area or matrix A was before
  const falta = (n: string): boolean =>
    vale(n) === undefined || (funcs.has(n) && esFuncion(daria(n)) && !esFuncion(vale(n)));
  const nombres = lee(leida)
    .filter(falta)
    .map((n) => (daria(n) ? n : n.replace(/^([a-z])_(?:\d+|[nkm])$/, '$1')))
    .filter((n) => falta(n) && (esFuncion(daria(n)) || dado.nombres.get(n)?.esMatriz));
  return faltan([...new Set(nombres)]);
}

/** f′(x) and f(x) = 0 below «f(x) = 3x − 2» are answered with the f that has its rule by «:=». */
function funcionesDeNuevo({ e, dado, leida, daria, vale }: Caso): SinContar | null {
  if (funcionDeNuevo(e.latex, e) !== null) return null;
  const otras = sonOtros(lee(leida).filter((n) => esFuncion(daria(n)) && esFuncion(vale(n))));
  return otras && { ...otras, ...(dado.regla && { regla: dado.regla }) };
}

/** The letters that count with an older value: F = m·a below F = 20 N has the force of another exercise. */
const conOtroValor = (letras: readonly string[], { daria, vale }: Caso): string[] =>
  letras.filter((n) => {
    const [antes, ahora] = [vale(n), daria(n)];
    return antes !== undefined && ahora !== undefined && valueText(antes) !== valueText(ahora);
  });

/**
 * 1/f = 1/p + 1/q below f = 10 cm and p = 15 cm: with its data it has one letter left to look for, or none, where another
 * exercise gave that one a value. A line y = 2x + 1 asks for none.
 */
function paraDespejar(escrita: Igualdad, c: Caso): SinContar | null {
  const { e, dado, daria, vale } = c;
  const { left, right } = escrita;
  // 3x + 2y = 12 below the x = 5 of another exercise may begin a system, and L = 2πr is a law
  const esRegla = left.type === 'id' || right.type === 'id';
  const conCoeficiente = new Set(esRegla ? [] : [...unidadesDe(left), ...unidadesDe(right)]);
  // ax² + bx + c = 0 below a = 1: its letters are glued
  const todas = incognitas(escrita, e, undefined, (n) => (daria(n) ?? vale(n)) !== undefined);
  const letras = todas.filter((n) => !conCoeficiente.has(n));
  const libres = letras.filter((n) => vale(n) === undefined);
  const nombres = libres.filter((n) => daria(n) !== undefined);
  if (escrita.left.type === 'id' && escrita.left.name === 'y' && libres.includes('x')) return null;
  const viejos = conOtroValor(letras, c);
  const quedan = libres.filter((n) => !nombres.includes(n));
  // «T = 2 s =» is an answer, and T² = 4π²L/g may look for it
  const esDato = (n: string): boolean => dado.nombres.get(n)?.esRespuesta === false;
  const letrasDadas = nombres.length + viejos.length;
  // x + y = S is one equation of two
  const cuantas = nombres.some((n) => DE_ALGEBRA.test(n)) ? 1 : 2;
  // the R of P·V = n·R·T has its value
  const quedaUna =
    quedan.length > 0
      ? quedan.filter((n) => CONSTANTES[n] === undefined).length <= cuantas
      : letras.length > 1 && nombres.some((n) => !DE_ALGEBRA.test(n) && (letrasDadas > 1 || esDato(n)));
  if (nombres.length > 0) return quedaUna ? faltan(nombres) : null;
  return letras.length > 1 ? sonOtros(viejos) : null;
}

/**
 * N = 2 g/m below «m = M/N_A =» has that mass as often as it goes into two grams: no N is measured in grams by the metre,
 * though that is how it is read with its value as well.
 */
function entreLoDado({ e, leida, daria }: Caso, { value }: Resultado): SinContar | null {
  const nombre = nombreDe(e);
  if (!leida || nombre === undefined || !isQuantity(value) || loMide(nombre, value) !== false) return null;
  const [ultimo, ...otros] = medidasDe(leida).flatMap(({ simbolos }) => simbolos.filter((s) => s.exponente < 0));
  const dada = ultimo && otros.length === 0 ? daria(ultimo.nombre) : undefined;
  return isQuantity(dada) && dimEq(dimDiv(value.dim, dimDeUnidad(ultimo!)), dada.dim) ? faltan([ultimo!.nombre]) : null;
}

/** W = 3F = below «m = 4» and F = 2m =, which shows no force while m has no value, and no two metres. */
function callaSuValor(n: string, { e, dado }: Caso): boolean {
  const id = dado.nombres.get(n)?.id;
  const suya = id !== undefined && deDonde(n, e).some((de) => de.id === id) && e.doc.regions?.get(id);
  return !!suya && !!datosSinContar(suya as unknown as EstadoFormula)?.sinValor.length;
}

/** v = d/t = below d = 5 m: the data on which the answer hangs; undefined where there is none with them either. */
function enCuenta(c: Caso): SinContar | null | undefined {
  const { e, dado, leida, daria, vale } = c;
  const leidos = new Set<string>();
  const con = Evaluator.runStatement(leida, comoSiContara(dado, e, (n) => leidos.add(n)).ambito);
  // C(5, 2) below a cost «C(x) = x²» is no cost
  if (con.motivo?.clase === 'argumentos') return null;
  const base = ambitoAqui(e);
  const sin = Evaluator.runStatement(e._st, base);
  // with its data E = E_0 − 0,0592/n·log Q lacks nothing but a unit
  const faltaUnidad = con.errorName === 'ErrorDimensional' && [...leidos].some((n) => vale(n) === undefined);
  if (con.needsSymbolic || leidos.size === 0 || (con.error && sin.error && !faltaUnidad)) return undefined;
  if (!con.error && !sin.error && respondeIgual(con, sin)) return entreLoDado(c, sin);
  // E = h·f below «h = 3 m» is the energy of a photon, and with that height none
  const mide = ({ value }: Resultado): boolean | null => (isQuantity(value) ? loMide(nombreDe(e), value) : null);
  if ([...leidos].every((n) => vale(n) === undefined) && mide(sin) && mide(con) === false) return null;
  // the a in the rule of f is the number that it was, not the sequence a(n) = 2n + 1
  const { funcs } = AST.statementReads(leida);
  const esNumero = (n: string): boolean => esFuncion(daria(n)) && !funcs.has(n) && isQuantity(vale(n));
  if (con.error && [...leidos].some(esNumero)) return null;
  // the M of 0,1 M is a concentration, whatever mass somebody called M
  const escritos = lee(leida);
  const molares = leida && conMolares(leida, base);
  const enLetras = molares && molares.siFalla !== 'otra medida' ? lee(molares.leida) : escritos;
  // x = [2, 4, 7] below x² − 5x + 6 = 0 is another x; «x = 3» is one of the two, and which is meant is still asked
  const porElegir = e.lastResult?.varias?.flat() ?? [];
  const esRespuesta = (n: string): boolean =>
    porElegir.some(({ nombre, valor }) => nombre === n && valueText(valor) === valueText(daria(n)!));
  const nombres = [...leidos].filter(
    (n) => !con.unidades?.includes(n) && (enLetras.includes(n) || !escritos.includes(n)) && !esRespuesta(n),
  );
  // f(2) below f(x) = x² is no product, whatever number f was before, and of two answers none counts yet
  const esOtraCosa = (n: string): boolean =>
    vale(n) === undefined ||
    callaSuValor(n, c) ||
    porElegir.some((h) => h.nombre === n) ||
    (esFuncion(daria(n)) && !esFuncion(vale(n)));
  return nombres.length > 0
    ? { nombres, sinValor: nombres.filter(esOtraCosa), ...(dado.regla && { regla: dado.regla }) }
    : null;
}

/** What a formula asks: a value, a letter, or where it holds. «→» asks for letters, and so does f(x) > 0. */
function quePregunta({ _st: s, latex }: EstadoFormula): 'valor' | 'letra' | null {
  // «v = km/h» asks for the v that «v = g·t» has given
  const pideUnidad = s?.type === 'eval' && s.expr.type === 'id' && s.unit && soloUnidades(s.unit, []) !== null;
  if (s?.type === 'define') return s.params ? null : 'valor';
  if (s?.type === 'eval' && (/=\s*$|=[^=]+=/.test(latex) || pideUnidad || pideMarcada(s))) return 'valor';
  const compara = s?.type === 'eval' && (s.expr.type === 'cmp' || s.expr.type === 'logic');
  return ecuacion(s) || s?.type === 'symbolic' || s?.type === 'equation' || compara ? 'letra' : null;
}

/** «F =» below F = m·a has a button of its own. */
function tieneSuLey(e: EstadoFormula): boolean {
  const { _st: s, lastResult: r } = e;
  if (s?.type !== 'eval' || s.expr.type !== 'id' || r?.errorName === 'ErrorDimensional' || r?.needsSymbolic)
    return false;
  return valorAqui(s.expr.name, e) === undefined && porSuLey(s.expr.name, e) !== null;
}

/** x = 2y above z = y + 20 gives no x where they belong to one system. */
function sinBuscadas(hay: SinContar | null, e: EstadoFormula): SinContar | null {
  const buscadas = hay && sistemaDe(e)?.letras;
  if (!buscadas) return hay;
  const quedan = (nombres: readonly string[]): string[] => nombres.filter((n) => !buscadas.includes(n));
  const nombres = quedan(hay.nombres);
  return nombres.length > 0 ? { ...hay, nombres, sinValor: quedan(hay.sinValor) } : null;
}

/** The names whose last value above was written with «=», if the formula's answer hangs on them. */
export const datosSinContar = unaVez((e: EstadoFormula): SinContar | null => sinBuscadas(dadosSinContar(e), e));

function dadosSinContar(e: EstadoFormula): SinContar | null {
  const pregunta = e.doc.regions ? quePregunta(e) : null;
  const dado = pregunta && loDado(e);
  const daria = (n: string): Valor | undefined => dado?.nombres.get(n)?.valor;
  if (!dado || tieneSuLey(e) || esMedidaDada(e._st, e.lastResult?.value, e, dadoEnDato(e._st, dado))) return null;
  const c: Caso = {
    e,
    dado,
    leida: comoSiContara(dado, e).lee(e.latex),
    daria,
    vale: (n) => valorAqui(n, e),
  };
  const daNombre = nombreAsignado(e.latex, e) !== null;
  const enValor = pregunta === 'valor' ? enCuenta(c) : undefined;
  if (enValor !== undefined) return enValor;
  // S₁₀ = 5·(a₁ + a₁₀) = asks too
  const funciones = !daNombre || DOS_IGUALES.test(e.latex) ? funcionesSinValor(c) : null;
  const otras = funciones ?? funcionesDeNuevo(c);
  const { _st: s } = e;
  const igualdad = s?.type === 'equation' ? s : ecuacion(s);
  // a letter that is given is not looked for
  if (otras || daNombre || !igualdad) return otras;
  // «F = m·a → a» asks for the a, whatever the sheet has for it
  const pedidas = (s?.type === 'equation' && s.symbolic && s.tail?.trim().split(/[\s,]+/)) || [''];
  if (!pedidas[0]) return paraDespejar(igualdad, c);
  return sonOtros(
    conOtroValor(
      incognitas(igualdad, e).filter((n) => !pedidas.includes(n)),
      c,
    ),
  );
}
