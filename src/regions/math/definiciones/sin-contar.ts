import { Evaluator } from '../../../core/evaluador';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import type { Ambito } from '../../../core/evaluador/contexto';
import { soloUnidades } from '../../../core/evaluador/corrientes';
import { conMolares } from '../../../core/evaluador/molar';
import { valueText } from '../../../core/evaluador/muestra';
import { isFn, isMatrix, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Resultado } from '../../../core/grafo/tipos';
import { AST } from '../../../core/lenguaje';
import { recorre } from '../../../core/lenguaje/arbol';
import { nodosDe } from '../../../core/lenguaje/nombres';
import type { Nodo, NodoId, Sentencia } from '../../../core/lenguaje/tipos';
import { mismaMedida } from '../lecturas/a-la-vista';
import { sinMoneda } from '../lecturas/escrituras/moneda';
import { leeFormula } from '../lecturas/lectura';
import type { EstadoFormula } from '../vista';
import { nombreAsignado, nombreConTodoDado } from './asigna';
import { comoDefinicion } from './como-definicion';
import { DOS_IGUALES } from './forma';
import { DE_ALGEBRA, incognitas } from './incognitas';
import { porSuLey } from './por-su-ley';
import { daIgual, primerIgual } from './primer-igual';
import { funcionDeNuevo } from './reglas';
import { ecuacion, formulaDe, type Igualdad, nodosAntes, valorAqui } from './sitio';

/** «d = 5 m» and «t = 2 s» give no value: what a formula below them would answer if they did. */
export interface SinContar {
  nombres: string[];
  /** Those with no value at all: the letter was read as a unit, a constant or nothing. */
  sinValor: string[];
  /** The formula that gives a function another rule, where nothing else was given with «=». */
  regla?: string;
}

const PREGUNTA = /=\s*$|=[^=]+=/;

const texto = ({ value, display }: Resultado): string | undefined =>
  value === undefined ? display?.texto : valueText(value, { sig: 6 });

/** E_c in joules and in electronvolts gives one answer. */
const respondeIgual = (a: Resultado, b: Resultado): boolean =>
  texto(a) === texto(b) || (isQuantity(a.value) && isQuantity(b.value) && mismaMedida(a.value, b.value));

const lee = (s: Sentencia | null): Set<string> => {
  const { vars, funcs } = AST.statementReads(s);
  return new Set([...vars, ...funcs]);
};

/** The function that a name without value stands for: f itself, and the a of a₁₀ and aₙ. */
function funcionDe(nombre: string, dados: ReadonlyMap<string, Valor>, e: EstadoFormula): string[] {
  if (valorAqui(nombre, e) !== undefined) return [];
  const f = dados.has(nombre) ? nombre : nombre.replace(/^([a-z])_(?:\d+|[nkm])$/, '$1');
  return isFn(dados.get(f)!) && valorAqui(f, e) === undefined ? [f] : [];
}

/** C(5, 2) below a cost «C(x) = x²» is no cost. */
function cuentaGrupos(leida: Sentencia | null, nombre: string, f: Valor | undefined): boolean {
  let otra = false;
  const caben = f !== undefined && isFn(f) ? f.params.length : 0;
  const esGrupo = (n: Nodo): boolean =>
    n.type === 'call' && (n.rawName ?? n.name) === nombre && /^[CVP]$/.test(nombre) && n.args.length > caben;
  for (const nodo of nodosDe(leida)) recorre(nodo, (n) => void (otra ||= esGrupo(n)));
  return otra;
}

/** f′(x), ∫f(x)dx and P(x)·Q(x) are for the algebra engine, which needs the functions and no value of x. */
function funcionesSinContar(
  leida: Sentencia | null,
  dados: ReadonlyMap<string, Valor>,
  e: EstadoFormula,
): SinContar | null {
  const nombres = [...new Set([...lee(leida)].flatMap((n) => funcionDe(n, dados, e)))].filter(
    (n) => !cuentaGrupos(leida, n, dados.get(n)),
  );
  return nombres.length > 0 ? { nombres, sinValor: nombres } : null;
}

/** The X of AX + B = I is looked for, whatever an older exercise called so. */
const esX = (nombre: string): boolean => /^[XYZ]$/.test(nombre);

/** |M| = 0 below «M = [m, 1; 4, m]» asks for the letter inside, never for a matrix. */
function matricesSinContar(leida: Sentencia | null, matrices: ReadonlySet<string>, e: EstadoFormula): SinContar | null {
  if (matrices.size === 0 || nombreAsignado(e.latex, e) !== null) return null;
  const nombres = [...lee(leida)].filter((n) => matrices.has(n) && !esX(n) && valorAqui(n, e) === undefined);
  return nombres.length > 0 ? { nombres, sinValor: nombres } : null;
}

/** f′(x) and f(x) = 0 below «f(x) = 3x − 2» are answered with the f that has its rule by «:=». */
function funcionesDeNuevo(
  leida: Sentencia | null,
  dados: ReadonlyMap<string, Valor>,
  e: EstadoFormula,
): SinContar | null {
  if (funcionDeNuevo(e.latex, e) !== null) return null;
  const esFuncion = (v: Valor | undefined): boolean => v !== undefined && isFn(v);
  const nombres = [...lee(leida)].filter((n) => esFuncion(dados.get(n)) && esFuncion(valorAqui(n, e)));
  return nombres.length > 0 ? { nombres, sinValor: [] } : null;
}

/** The letters that count with an older value: F = m·a below F = 20 N has the force of another exercise. */
const conOtroValor = (letras: readonly string[], dados: ReadonlyMap<string, Valor>, e: EstadoFormula): string[] =>
  letras.filter((n) => {
    const [antes, ahora] = [valorAqui(n, e), dados.get(n)];
    return antes !== undefined && ahora !== undefined && valueText(antes) !== valueText(ahora);
  });

/** «F = m·a → a» asks for the a, whatever the sheet has for it. */
function paraLetras(
  { left, right, tail }: Igualdad & { tail?: string | null },
  dados: ReadonlyMap<string, Valor>,
  e: EstadoFormula,
): SinContar | null {
  const pedidas = new Set((tail ?? '').split(/[\s,]+/));
  const letras = incognitas({ left, right }, e).filter((n) => !pedidas.has(n));
  const nombres = conOtroValor(letras, dados, e);
  return nombres.length > 0 ? { nombres, sinValor: [] } : null;
}

/**
 * 1/f = 1/p + 1/q below f = 10 cm and p = 15 cm: with its data it has one letter left to look for, or none, where another
 * exercise gave that one a value. A line y = 2x + 1 asks for none.
 */
function paraDespejar(escrita: Igualdad, dados: ReadonlyMap<string, Valor>, e: EstadoFormula): SinContar | null {
  if (nombreAsignado(e.latex, e) !== null) return null;
  // ax² + bx + c = 0 below a = 1: its letters are glued
  const vale = (n: string): boolean => dados.has(n) || valorAqui(n, e) !== undefined;
  const letras = incognitas(escrita, e, undefined, vale);
  const libres = letras.filter((n) => valorAqui(n, e) === undefined);
  const nombres = libres.filter((n) => dados.has(n));
  if (nombres.some((n) => esX(n) && isMatrix(dados.get(n)!))) return null;
  if (escrita.left.type === 'id' && escrita.left.name === 'y' && libres.includes('x')) return null;
  const viejos = conOtroValor(letras, dados, e);
  const faltan = libres.filter((n) => !dados.has(n));
  // the R of P·V = n·R·T; «x = 3» may be what another equation has answered
  const quedaUna =
    faltan.length > 0
      ? faltan.filter((n) => CONSTANTES[n] === undefined).length < 2 && faltan.length < 3
      : nombres.length + viejos.length > 1 && !nombres.every((n) => DE_ALGEBRA.test(n));
  if (nombres.length > 0) return quedaUna ? { nombres, sinValor: nombres } : null;
  return viejos.length > 0 && letras.length > 1 ? { nombres: viejos, sinValor: [] } : null;
}

/** «v = km/h» asks for the v that «v = g·t =» has given, and for no letter of its units; undefined where it asks for none of these. */
function enOtraUnidad(con: Resultado, { name }: NodoId, dados: ReadonlyMap<string, Valor>, e: EstadoFormula) {
  if (!isQuantity(con.value)) return undefined;
  const sin = e.lastResult;
  if (!dados.has(name) || (sin && !sin.error && respondeIgual(con, sin))) return null;
  return { nombres: [name], sinValor: valorAqui(name, e) === undefined ? [name] : [] };
}

/** The names whose last value above was written with «=», if the formula's answer hangs on them. */
export function datosSinContar(e: EstadoFormula): SinContar | null {
  const { id, doc, latex, _st } = e;
  const pregunta = _st?.type === 'define' ? !_st.params : _st?.type === 'eval' && PREGUNTA.test(latex);
  const igualdad = pregunta ? undefined : ecuacion(_st);
  // f(x) > 0 asks as «→» does
  const conFlecha =
    _st?.type === 'symbolic' ||
    (_st?.type === 'equation' && _st.symbolic) ||
    (_st?.type === 'eval' && (_st.expr.type === 'cmp' || _st.expr.type === 'logic'));
  if (!(pregunta || igualdad || conFlecha) || !doc.regions) return null;
  const desde = primerIgual(e);
  if (!desde) return null;
  // «F =» below F = m·a has a button of its own
  const noMide = e.lastResult?.errorName === 'ErrorDimensional' || e.lastResult?.needsSymbolic;
  if (
    _st?.type === 'eval' &&
    _st.expr.type === 'id' &&
    !noMide &&
    valorAqui(_st.expr.name, e) === undefined &&
    porSuLey(_st.expr.name, e)
  )
    return null;
  const escritas = nodosAntes(e, desde).flatMap(({ id: suyo, writes, statement, hallazgo }) => {
    const escrita = writes ? null : formulaDe(suyo, e);
    const halla = hallazgo?.soluciones ? hallazgo.nombres : [];
    return writes || halla.length > 0 || (escrita && daIgual(escrita))
      ? [{ suyo, writes, statement, escrita, halla, deLinea: hallazgo?.deLinea }]
      : [];
  });
  if (!escritas.some((n) => n.escrita)) return null;

  const { graph } = doc;
  const base = graph.scopeFor(id);
  const dados = new Map<string, Valor>();
  const matrices = new Set<string>();
  /** «M = n/V =» has answered what somebody asked for. */
  const resultados = new Set<string>();
  /** The data that a calculation asked for: «mv» is a product of two of them. */
  const leidos = new Set<string>();
  const ambito: Ambito = {
    get(n) {
      const dado = dados.get(n);
      if (dado !== undefined) leidos.add(n);
      return dado ?? base.get(n);
    },
    isLocal: (n) => base.isLocal?.(n) ?? false,
  };
  const isFunction = (n: string): boolean => {
    const dado = dados.get(n);
    return dado === undefined ? graph.isFunction(n) : isFn(dado);
  };
  const supuesto = { graph: { nodes: graph.nodes, scopeFor: () => ambito, isFunction } } as unknown as typeof doc;
  const da = (s: Sentencia | null): void => {
    if (s?.type !== 'define') return;
    if (s.expr?.type === 'matrix') matrices.add(s.name);
    const { value, error } = Evaluator.runStatement(s, ambito, {});
    if (value !== undefined && !error) dados.set(s.name, value);
  };

  let hayDatos = false;
  let regla: string | undefined;
  for (const { suyo, writes, statement, escrita, halla, deLinea } of escritas) {
    const depende = [...lee(statement)].some((n) => dados.has(n));
    // what a line has found counts by itself, and not what was written before it; «v = d/t =» below d = 5 m has found nothing
    if (halla.length > 0 && !(deLinea && depende)) {
      for (const n of halla) dados.delete(n);
      continue;
    }
    if (writes) {
      for (const n of [writes].flat()) {
        dados.delete(n);
        matrices.delete(n);
      }
      if (depende) da(statement);
    } else if (escrita) {
      const sitio = { id: suyo, doc: supuesto, _st: statement, lastResult: doc.regions.get(suyo)?.lastResult ?? null };
      const esDato = !!(nombreAsignado(escrita, sitio) ?? nombreConTodoDado(sitio));
      if (!esDato && funcionDeNuevo(escrita, sitio) === null) continue;
      if (esDato) hayDatos = true;
      else regla = suyo;
      const conValor = comoDefinicion(escrita, sitio, true);
      const definida = leeFormula(sinMoneda(conValor) ?? conValor, isFunction).sentencia;
      da(definida);
      if (definida?.type === 'define') resultados[DOS_IGUALES.test(escrita) ? 'add' : 'delete'](definida.name);
    }
  }
  if (dados.size === 0 && matrices.size === 0) return null;
  const conRegla = regla !== undefined && !hayDatos && { regla };

  const { sentencia } = leeFormula(latex, isFunction);
  if (igualdad && _st?.type === 'eval' && _st.expr.type === 'id' && _st.unit && soloUnidades(_st.unit, []) !== null) {
    const pedida = enOtraUnidad(Evaluator.runStatement(sentencia, ambito, {}), _st.expr, dados, e);
    if (pedida !== undefined) return pedida;
  }
  const deLetras = igualdad || conFlecha ? matricesSinContar(sentencia, matrices, e) : null;
  if (deLetras) return deLetras;
  // S₁₀ = 5·(a₁ + a₁₀) = asks too
  const pide = DOS_IGUALES.test(latex) || nombreAsignado(latex, e) === null;
  const funciones = pide ? funcionesSinContar(sentencia, dados, e) : null;
  if (funciones) return funciones;
  const cambiadas = funcionesDeNuevo(sentencia, dados, e);
  const deNuevo = cambiadas && { ...cambiadas, ...conRegla };
  if (igualdad) return deNuevo ?? paraDespejar(igualdad, dados, e);
  if (conFlecha) {
    if (deNuevo || _st.type !== 'equation') return deNuevo;
    return _st.tail?.trim() ? paraLetras(_st, dados, e) : paraDespejar(_st, dados, e);
  }
  leidos.clear();
  const con = Evaluator.runStatement(sentencia, ambito, {});
  if (con.needsSymbolic) return deNuevo;
  if (leidos.size === 0) return null;
  const sin = Evaluator.runStatement(_st, base, {});
  if (con.error ? sin.error : !sin.error && respondeIgual(con, sin)) return null;
  if (con.motivo?.clase === 'argumentos' && [...leidos].some((n) => cuentaGrupos(sentencia, n, dados.get(n))))
    return null;
  // the a in the rule of f is the number that it was, not the sequence a(n) = 2n + 1
  const { funcs } = AST.statementReads(sentencia);
  const esNumero = (n: string): boolean => isFn(dados.get(n)!) && !funcs.has(n) && isQuantity(valorAqui(n, e));
  if (con.error && !sin.error && [...leidos].some((n) => esNumero(n) || resultados.has(n))) return null;
  // the M of 0,1 M is a concentration, whatever mass somebody called M
  const escritos = lee(sentencia);
  const enLetras = sentencia ? lee(conMolares(sentencia, base)?.leida ?? sentencia) : escritos;
  const nombres = [...leidos].filter((n) => !con.unidades?.includes(n) && (enLetras.has(n) || !escritos.has(n)));
  // f(2) below f(x) = x² is no product, whatever number f was before
  const esOtraCosa = (n: string): boolean => {
    const vale = valorAqui(n, e);
    return vale === undefined || (isFn(dados.get(n)!) && !isFn(vale));
  };
  return nombres.length > 0 ? { nombres, sinValor: nombres.filter(esOtraCosa), ...conRegla } : null;
}
