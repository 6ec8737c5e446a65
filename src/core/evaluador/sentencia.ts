import { esPilaLlena, motivoDe } from '../../kits/comun';
import { ErrorDimensional, EvalError, NecesitaSimbolico, nombreSinValor } from '../comun/errores';
import type { Resultado } from '../grafo/tipos';
import { contiene, esNumero, recorre } from '../lenguaje/arbol';
import { seCancela } from '../lenguaje/cancela';
import { letrasDe } from '../lenguaje/letras';
import { cadenaNumerica, freeNames, statementReads } from '../lenguaje/nombres';
import type {
  ConSustancias,
  Nodo,
  NodoBin,
  NodoId,
  Sentencia,
  SentenciaDefine,
  SentenciaEquation,
  SentenciaEval,
} from '../lenguaje/tipos';
import { letraDeLey, mideComo, puedeMedir } from '../unidades/de-ley';
import { D, dimEq, dimMul, SIN_DIMENSION } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { resolveSym } from '../unidades/lee';
import { quantity } from '../unidades/magnitud';
import { Quantity } from '../unidades/tipos';
import { esDeLetras, letraBuscada, palabraTrasNumero } from './buscada';
import { calcula } from './calcula';
import { conSusVueltas } from './como-formula';
import { comoLaMedida, comprueba, esMedidaEscrita, igualdadDicha } from './comprueba';
import type { Ambito, Contexto } from './contexto';
import { COMPUESTAS_CORRIENTES, DE_DOS_LETRAS, sinGrupo } from './corrientes';
import { evaluate } from './despacho';
import { aplicaUnidad, textoDestino } from './destino';
import { sinVeces } from './en-partes';
import { enSuEscala } from './escala';
import { pideFormula, sonDeSuFuncion } from './formulas';
import { mismoElemento } from './igualdad';
import { tieneConjuntos } from './logica';
import { conCorrientes, conMedidas } from './medidas';
import { conMolares, esDeMolares } from './molar';
import { muestra as escribe } from './muestra';
import { comoUnidadPedida } from './pedidas';
import { conSombrero, esUnidadConCifra } from './sin-sombrero';
import { SIN_VALOR } from './sueltas';
import { conTrasNumero } from './tras-numero';
import { unaUnidad } from './unidad';
import { tieneNombre } from './unidad-de-libro';
import { Bool, Fn, isBool, isConjunto, isFn, isLetra, isMatrix, isQuantity, tipo, type Valor } from './valores';
import { funcionDeLaHoja, masAbajo, variableOFallo } from './variables';

type Copia = Contexto & Required<Pick<Contexto, 'avisos' | 'marcas'>>;

/** Each statement has its own notices and counts; the caller's context is shared by the whole sheet. */
function copia(ctx: Contexto): Copia {
  // The fields stand first and are filled after: spreading the context into a literal takes a hundred times longer.
  const propia: Copia = { depth: 0, avisos: [], marcas: { infinito: false }, _pegada: null };
  const { avisos, marcas } = propia;
  Object.assign(propia, ctx);
  propia.depth = 0;
  propia.avisos = avisos;
  propia.marcas = marcas;
  return propia;
}

/** The value of an expression in a context whose notices are thrown away. */
const aPrueba = (expr: Nodo, ambito: Ambito | null, ctx: Contexto): Valor => calcula(expr, ambito, copia(ctx));

/** A quantity is written out when somebody reads it: while a slider moves, most formulas of a sheet are out of sight. */
function escritaLuego(valor: Valor, ctx: Contexto): NonNullable<Resultado['display']> {
  let hecha: { latex: string; texto: string } | undefined;
  const escrita = (): { latex: string; texto: string } => (hecha ??= escribe(valor, ctx));
  return {
    get latex() {
      return escrita().latex;
    },
    get texto() {
      return escrita().texto;
    },
  };
}

const muestra = (resultado: Resultado, valor: Valor, ctx: Contexto): void => {
  resultado.value = valor;
  if (isQuantity(valor)) {
    resultado.display = escritaLuego(valor, ctx);
    return;
  }
  const { latex, texto } = escribe(valor, ctx);
  resultado.display = { latex, texto };
};

/** The letters of a formula that carry a mark, as f′, and those without one; and whether a mark stands below a stroke. */
function conPrimas(expr: Nodo): { conPrima: NodoId[]; otras: string[]; debajo: boolean } {
  const hay = { conPrima: [] as NodoId[], otras: [] as string[], debajo: false };
  recorre(expr, (n) => {
    if (n.type === 'id' && !n.unitHint && n.name !== 'pi') hay.otras.push(n.name);
    if (n.type === 'bin' && n.op === '/') hay.debajo ||= conPrimas(n.right).conPrima.length > 0;
    if (n.type !== 'prime' || n.arg.type !== 'id' || n.args) return undefined;
    hay.conPrima.push(n.arg);
    return [];
  });
  return hay;
}

/**
 * The f of «s·f′/(s + f′)» where nobody has a function f: a number is asked for, and no differential equation, so f′ is a
 * letter that lacks its value.
 */
function letraConPrima(expr: Nodo, ambito: Ambito | null): NodoId | null {
  const { conPrima, otras, debajo } = conPrimas(expr);
  const vale = (nombre: string): boolean => variableOFallo(nombre, ambito, undefined) !== undefined;
  const seCuenta = otras.length > 0 && (debajo || otras.every(vale));
  return (seCuenta && conPrima.find((n) => !vale(n.name) && !funcionDeLaHoja(n.name, ambito))) || null;
}

/** The value of a formula in the scale of its temperatures, and with its turns and percentages as books count them. */
function valorDe(
  escrita: Nodo,
  ambito: Ambito | null,
  ctx: Copia,
  unidad: Nodo | null | undefined,
  nombre?: string,
): Valor {
  const expr = sinVeces(escrita, unidad);
  let calculado: Valor;
  try {
    calculado = calcula(expr, ambito, ctx);
  } catch (error) {
    const letra = error instanceof NecesitaSimbolico ? letraConPrima(expr, ambito) : null;
    if (!letra) throw error;
    throw new EvalError(`«${letra.name}′» ${SIN_VALOR}.`, letra, { clase: 'letra-con-prima', letra: letra.name });
  }
  return conSusVueltas(enSuEscala(calculado, expr, ambito, ctx), expr, ambito, ctx, unidad, nombre);
}

/** g := s and «h =» below s(t) and h(t): alone the name is the function, and neither the second nor Planck's constant. */
const funcionNombrada = ({ expr, unit }: SentenciaDefine | SentenciaEval, ambito: Ambito | null): Fn | null =>
  expr?.type === 'id' && !expr.unitHint && !unit ? funcionDeLaHoja(expr.name, ambito) : null;

/** The 0,8 of cos φ := 0,8, which is read as φ := arccos 0,8. */
const escritoEn = (n: Nodo): Nodo => (n.type === 'call' ? n.args[0]! : n.type === 'pow' ? n.exp : n);

const enGrados = (v: Valor): Valor =>
  isQuantity(v) && v.unit?.texto === 'rad' ? new Quantity(v.si, v.dim, unaUnidad('deg')!.unit) : v;

const DIFERENCIA: Readonly<Record<string, string>> = { degC: 'deltaC', degF: 'deltaF' };

const esIncremento = (nombre: string): boolean => /^(?:Delta|Δ)./.test(nombre);

/** ΔT := 40 °C is a difference, and no temperature of 313 K. */
function enDiferencia({ name, expr }: SentenciaDefine): Nodo | null {
  const medida = expr && esIncremento(name) ? sinGrupo(expr) : null;
  if (medida?.type !== 'bin' || !medida.implicit || !esNumero(medida.left)) return expr;
  return { ...medida, right: unidadDeIncremento(name, medida.right) };
}

/** °C as a unit of difference; any other unit as it is. */
export function deDiferencia(unidad: Nodo): Nodo {
  const suya = unidad.type === 'id' && DIFERENCIA[resolveSym(unidad.name)?.sym ?? ''];
  return suya ? { type: 'id', name: suya, unitHint: true } : unidad;
}

/** «ΔT = Q/(m·c) = °C»: the unit of what is asked for under this name. */
const unidadDeIncremento = (nombre: string, unidad: Nodo): Nodo =>
  esIncremento(nombre) ? deDiferencia(unidad) : unidad;

function define(s: SentenciaDefine, ambito: Ambito | null, ctx: Copia, resultado: Resultado): void {
  resultado.writes = s.name;
  if (s.incomplete || !s.expr) {
    resultado.error = s.ilegible ?? 'Falta la expresión después de «:=».';
    resultado.motivo = { clase: 'incompleta' };
  } else if (s.params) {
    resultado.value = new Fn(s.name, s.params, s.expr);
  } else if (s.symbolic) {
    resultado.needsSymbolic = true;
  } else {
    const valor = funcionNombrada(s, ambito) ?? valorDe(enDiferencia(s)!, ambito, ctx, s.unit, s.name);
    const escrito = s.deFuncion && s.show ? evaluate(escritoEn(s.expr), ambito, ctx) : valor;
    let mostrado = escrito;
    if (s.unit && esMedidaEscrita(s.unit)) mostrado = comoLaMedida(escrito, s.unit, ambito, ctx);
    else if (s.unit) mostrado = aplicaUnidad(escrito, unidadDeIncremento(s.name, s.unit), ambito, ctx);
    if (s.show) muestra(resultado, mostrado, ctx);
    if (s.deFuncion) resultado.value = enGrados(valor);
    else if (!s.show) resultado.value = mostrado;
  }
}

/** Values whose equality is a question with an answer, not an equation to solve. */
const seCompara = (v: Valor | null): v is Valor => v !== null && (isConjunto(v) || isBool(v) || isLetra(v));

function izquierdaComparable(s: SentenciaEquation, ambito: Ambito | null, ctx: Copia): Valor | null {
  if (tieneConjuntos(s.left) || tieneConjuntos(s.right)) return evaluate(s.left, ambito, ctx);
  try {
    const valor = aPrueba(s.left, ambito, ctx);
    return seCompara(valor) ? valor : null;
  } catch {
    return null;
  }
}

function iguala(s: SentenciaEquation, ambito: Ambito | null, ctx: Copia, resultado: Resultado): void {
  const palabra = s.symbolic ? null : palabraTrasNumero(s);
  if (palabra) evaluate(palabra, ambito, ctx);
  const izquierda = s.symbolic ? null : izquierdaComparable(s, ambito, ctx);
  const respuesta =
    izquierda !== null
      ? new Bool(mismoElemento(izquierda, evaluate(s.right, ambito, ctx)))
      : s.symbolic
        ? null
        : igualdadDicha(s, ambito, ctx);
  if (respuesta) muestra(resultado, respuesta, ctx);
  else resultado.needsSymbolic = true;
}

/** A comparison, or several that have to hold at once: x > 0 ∧ 3x < 5. */
const esDesigualdad = (n: Nodo): boolean =>
  n.type === 'group'
    ? esDesigualdad(n.arg)
    : n.type === 'logic'
      ? esDesigualdad(n.left) && esDesigualdad(n.right)
      : n.type === 'cmp' && n.op !== '=';

/** Without a value for its letters a comparison is an inequality to solve. */
function esInecuacion(s: SentenciaEval, ambito: Ambito | null, ctx: Copia): boolean {
  if (!esDesigualdad(s.expr) || s.unit) return false;
  try {
    aPrueba(s.expr, ambito, ctx);
    return false;
  } catch (error) {
    return nombreSinValor(error) !== null;
  }
}

/** "v = 20 m/s" typed by somebody who wanted to define v. */
function conDefinicion(error: unknown, { expr, unit }: SentenciaEval): unknown {
  const esValor = unit !== null && (cadenaNumerica(unit) || tieneNumero(unit));
  if (!(error instanceof EvalError) || expr.type !== 'id' || !esValor) return error;
  const { name } = expr;
  if (nombreSinValor(error) === null) return error;
  const como = `Para dárselo aquí, escribe «:=» en lugar de «=»: ${name} := …`;
  return new EvalError(`«${name}» ${SIN_VALOR}. ${como}`, expr, {
    clase: 'sin-valor',
    nombre: name,
    calculable: true,
  });
}

/** x = 20·t: nobody writes a sign between a number and a unit in which that name is not measured. */
function esFactor(nombre: string, unit: Nodo): boolean {
  const producto = sinGrupo(unit);
  if (producto.type !== 'bin' || producto.op !== '*' || producto.implicit || !esNumero(producto.left)) return false;
  const letra = producto.right.type === 'pow' ? producto.right.base : producto.right;
  const medida = letra.type === 'id' && !letra.unitHint && letra.name.length === 1 ? resolveSym(letra.name) : null;
  return !!medida && !dimEq(medida.dim, D.longitud) && mideComo(nombre, medida.dim) !== true;
}

/** x = 20 m/s·t: with a time it is a length, as x is, and by a tonne nothing that anybody calls so. E = 3 kW·h stays a datum. */
function esMedidaPorLetra(nombre: string, unit: Nodo): boolean {
  const producto = sinGrupo(unit);
  if (producto.type !== 'bin' || producto.op !== '*' || producto.implicit) return false;
  const letra = producto.right.type === 'pow' ? producto.right.base : producto.right;
  if (letra.type !== 'id' || letra.unitHint || !tieneNumero(producto.left)) return false;
  const mide = (ambito: Ambito | null): boolean => {
    try {
      const valor = evaluate(unit, ambito, {});
      return isQuantity(valor) && mideComo(nombre, valor.dim) === true;
    } catch {
      return false;
    }
  };
  const conMedida = (unidad: string): Ambito => ({ get: (n) => (n === letra.name ? quantity(1, unidad) : undefined) });
  return !mide(null) && !!letraDeLey(letra.name)?.mide.some((unidad) => mide(conMedida(unidad)));
}

/**
 * F = m·a and v = d/t, with no F and no v above: nobody asks for farads in «metres by years» nor for days by tonne. What
 * stands there is a unit only when people use it as one, as in v = m/s. Nor does E = ½CV², h = 5t² or P = mg measure what
 * is called so.
 */
export function esLey({ expr, unit, alt }: SentenciaEval, ambito: Ambito | null, letrasMinimas = 2): boolean {
  if (!unit || !alt || expr.type !== 'id' || expr.unitHint) return false;
  const valor = variableOFallo(expr.name, ambito, undefined);
  if (!valor && (esFactor(expr.name, unit) || esMedidaPorLetra(expr.name, unit))) return true;
  const conNumero = cadenaNumerica(unit);
  let [letras, pegadas, son] = [0, false, true];
  recorre(unit, (n) => {
    if (n.type === 'id') {
      letras++;
      pegadas ||= n.name.length > 1;
      son &&= !n.unitHint && (n.name.length < 2 || DE_DOS_LETRAS.has(n.name));
      // laws multiply by 0,5 and by 2, and have no «300 g»
    } else if ((n as NodoBin).aparte) son = false;
    else if (conNumero && n.type === 'num') son &&= /^(?:0|.$)/.test(n.text!);
    return undefined;
  });
  if (!son) return false;
  if (!conNumero && !pegadas) {
    // IR = V and ma = F: nobody asks for a current in volts. The IVA in coulombs is no product either
    const pedida = textoDestino(unit);
    const esNombre = /^[A-Z]{3}$/.test(expr.name) || expr.name.includes(pedida);
    const factores = letras === 1 && !esNombre && letrasDe(expr.name)?.length;
    const mide = factores && resolveSym(pedida);
    if (mide && !puedeMedir(expr.name[0]!, mide.dim)) letras = factores;
    return !valor && letras >= letrasMinimas && !COMPUESTAS_CORRIENTES.has(pedida);
  }
  try {
    const { dim } = evaluate(unit, null, {}) as Quantity;
    const mide = isQuantity(valor) && valor.unit ? dimEq(valor.dim, dim) : mideComo(expr.name, dim);
    return !magnitudDe(dim) || (pegadas && (conNumero ? mide === false : !mide));
  } catch {
    // the a of ½·a·t² is no unit there
    return true;
  }
}

/** F = m·a below the values of F and m, where the right side was tried as a unit of another kind. */
function esLeyConValores({ unit, alt }: SentenciaEval, error: unknown): boolean {
  let es = !!alt && error instanceof EvalError && error.motivo?.clase === 'letra-tapada';
  recorre(unit!, (n) => void (es &&= n.type !== 'id' || (!n.unitHint && /^.(?:_.*|\d*)$/u.test(n.name))));
  return es;
}

/** The m³ of V = m/1000 = m³ as a power of the sheet's m. */
function potenciaDe(unit: Nodo | null, ambito: Ambito | null): Valor | null {
  if (unit?.type !== 'pow' || unit.base.type !== 'id') return null;
  try {
    return evaluate(unit, ambito, {});
  } catch {
    return null;
  }
}

/** F = m and 340·t = m below a force F, a time t and a mass m: neither metres nor kilograms of it can be shown. */
function esOtraCosa(valor: Valor, { expr, unit }: SentenciaEval, ambito: Ambito | null): boolean {
  const otra = unit?.type === 'id' ? variableOFallo(unit.name, ambito, undefined) : potenciaDe(unit, ambito);
  const seSabe = isQuantity(valor) && (expr.type === 'id' || !valor.isDimensionless());
  return seSabe && isQuantity(otra) && !dimEq(valor.dim, otra.dim, true);
}

/** m·a = F below a mass and an acceleration: laws call a force so, and nobody asks for one in farads. */
const esSuLetra = (valor: Valor, { expr, unit }: SentenciaEval, ambito: Ambito | null): boolean =>
  sinGrupo(expr).type === 'bin' &&
  unit?.type === 'id' &&
  !unit.unitHint &&
  unit.name.length === 1 &&
  isQuantity(valor) &&
  mideComo(unit.name, valor.dim) === true &&
  variableOFallo(unit.name, ambito, undefined) === undefined;

function tieneNumero(unidad: Nodo): boolean {
  let hay = false;
  recorre(unidad, (x) => (x.type === 'pow' ? [x.base] : void (hay ||= x.type === 'num' && x.value !== 1)));
  return hay;
}

/** F = μN below the values of μ and N: no micronewtons. The μm of λ = μm are micrometres, also below a friction and a mass. */
function esRozamiento(valor: Valor, { unit }: SentenciaEval, ambito: Ambito | null): boolean {
  if (unit?.type !== 'id' || !unit.name.startsWith('μ') || !isQuantity(valor)) return false;
  const normal = unit.name === 'μN' ? variableOFallo('N', ambito, undefined) : undefined;
  if (isQuantity(normal) && dimEq(normal.dim, valor.dim)) return true;
  const factores = letrasDe(unit.name)?.map((l) => variableOFallo(l, ambito, undefined));
  if (!factores?.every(isQuantity)) return false;
  const dim = factores.reduce((d, v) => dimMul(d, v.dim), SIN_DIMENSION);
  return unit.name === 'μN' || dimEq(dim, valor.dim, true);
}

/** Why a value cannot be shown in the unit behind «=»; null when it can. */
function falloEnUnidad(valor: Valor, unidad: Nodo, ambito: Ambito | null, ctx: Contexto): unknown {
  try {
    aplicaUnidad(valor, unidad, ambito, copia(ctx));
    return null;
  } catch (error) {
    return error;
  }
}

const RAZONES = /^(?:sin|cos|tan)$/;

/** cm/m, g/kg: both are the same unit, but for their prefixes. */
const sonLaMisma = (a: Nodo, b: Nodo): boolean => a.type === 'id' && b.type === 'id' && a.name.at(-1) === b.name.at(-1);

/** tan 48° = h/d: a slope is told in cm/m, and no ratio in hours per day. g·sin α = m/s² is none. */
function esRazonDeLetras(valor: Valor, { expr, unit }: SentenciaEval): boolean {
  const cociente = unit && sinGrupo(unit);
  if (!isQuantity(valor) || !valor.isDimensionless() || cociente?.type !== 'bin' || cociente.op !== '/') return false;
  let [deAngulo, escritas] = [false, false];
  recorre(expr, (n) => void (deAngulo ||= n.type === 'call' && RAZONES.test(n.name)));
  recorre(cociente, (n) => void (escritas ||= n.type === 'id' && !!n.unitHint));
  return deAngulo && !escritas && !sonLaMisma(sinGrupo(cociente.left), sinGrupo(cociente.right));
}

/**
 * Q = C·V below a capacity, a voltage and an older Q in joules: a law, and no heat in coulombs by volt. A speed in m/s is
 * asked for below a mass m too.
 */
function esDeVariables(valor: Valor, { expr, unit }: SentenciaEval, ambito: Ambito | null): boolean {
  const escrita = unit && sinGrupo(unit);
  if (expr.type !== 'id' || escrita?.type !== 'bin' || COMPUESTAS_CORRIENTES.has(textoDestino(escrita))) return false;
  if (!isQuantity(valor) || !tapada(escrita, ambito)) return false;
  try {
    const otro = evaluate(escrita, ambito, {});
    return isQuantity(otro) && !dimEq(otro.dim, valor.dim, true);
  } catch {
    return false;
  }
}

/**
 * What «a = b» asks for, when b can be read as a unit: the value in it, the answer to an equation, whether two things are the
 * same, or whether a measure holds.
 */
type Lectura = 'unidad' | 'ecuacion' | 'iguales' | 'medida';

/** The one place that decides it. */
function lectura(valor: Valor, s: SentenciaEval & { unit: Nodo }, ambito: Ambito | null, ctx: Contexto): Lectura {
  if (esRozamiento(valor, s, ambito)) return 'ecuacion';
  if (!s.alt) return 'unidad';
  if (seCompara(valor)) return 'iguales';
  // f = 1/T below f(x) := 2x + 1: no function is asked for by teslas
  if (isFn(valor) && sinGrupo(s.unit).type === 'bin' && !COMPUESTAS_CORRIENTES.has(textoDestino(s.unit)))
    return 'ecuacion';
  // A·X = B below a matrix B: nobody asks for bels
  if (isMatrix(valor) && s.unit.type === 'id' && !s.unit.unitHint) {
    const otra = variableOFallo(s.unit.name, ambito, undefined);
    if (otra !== undefined && isMatrix(otra)) return 'ecuacion';
  }
  if (esMedidaEscrita(s.unit) && !esLey(s, ambito)) return 'medida';
  if (esRazonDeLetras(valor, s)) return tapada(s.unit, ambito) ? 'medida' : 'ecuacion';
  if (s.nombre === undefined && esDeVariables(valor, s, ambito)) return 'ecuacion';
  const fallo = falloEnUnidad(valor, s.unit, ambito, ctx);
  // «v = √(2·g·h) = m/s» asks for a value with its name
  if (!fallo || s.nombre !== undefined) return 'unidad';
  // 5000 = C·1,04^t: no unit has a letter for its exponent
  if (contiene(s.unit, (n) => n.type === 'pow' && freeNames(n.exp).vars.size > 0)) return 'ecuacion';
  // 20 m = t·5 m/s: no unit has a number in the middle
  const conNumero = fallo instanceof ErrorDimensional && tieneNumero(s.unit);
  // A = B: amperes in bytes are asked for by nobody either, nor F in metres by years below a value of m
  return conNumero ||
    esDeLetras(s.unit) ||
    esSuLetra(valor, s, ambito) ||
    esLey(s, ambito, 1) ||
    (esLeyConValores(s, fallo) && !esOtraCosa(valor, s, ambito))
    ? 'ecuacion'
    : 'unidad';
}

/** The value behind «=»; null where a letter has none, as in 10 N = 2 kg·a. */
function ladoDerecho({ right }: SentenciaEquation, ambito: Ambito | null, ctx: Copia): Valor | null {
  try {
    return evaluate(right, ambito, ctx);
  } catch (error) {
    if (nombreSinValor(error) === null) throw error;
    ctx.avisos.length = 0;
    return null;
  }
}

/** 5 m/s·t = 20 m: beside measures of another kind what was taken for a tonne is the letter that is looked for. */
function conIncognita(error: unknown, { avisos }: Copia): boolean {
  return error instanceof ErrorDimensional && avisos.some((a) => /^(?:suelta|constante):/.test(a.clave));
}

/** v² = 2·g·h below all their values speaks of letters, though units are called so; h = 2·g may give a name its value. */
function esEntreLetras({ expr, alt }: SentenciaEval, ambito: Ambito | null): boolean {
  let [letras, son] = [0, expr.type !== 'id'];
  recorre(alt!.right, (n) => {
    if (n.type === 'id' && ++letras) son &&= tapada(n, ambito);
    // «5 m» may be a measure also below a number m
    else if ((n as NodoBin).aparte) son = false;
  });
  return son && letras > 0;
}

function coteja(valor: Valor, s: SentenciaEval, ambito: Ambito | null, ctx: Copia, resultado: Resultado): void {
  const otra = ladoDerecho(s.alt!, ambito, ctx);
  try {
    const es = otra && comprueba(valor, otra, s.alt!.right, ctx);
    resultado.needsSymbolic = !es || esEntreLetras(s, ambito);
    if (es && resultado.needsSymbolic) ctx.avisos.length = 0;
    else if (es) muestra(resultado, es, ctx);
  } catch (error) {
    if (!conIncognita(error, ctx)) throw error;
    ctx.avisos.length = 0;
    resultado.needsSymbolic = true;
  }
}

/** x²/(C − x) = K and 20 N + F = m·a below values of K, m and a: nobody asks for kelvins, nor for metres by years. */
function tapada(escrita: Nodo, ambito: Ambito | null): boolean {
  const unit = sinGrupo(escrita);
  if (unit.type === 'bin') return tapada(unit.left, ambito) && tapada(unit.right, ambito);
  return unit.type === 'id' && !unit.unitHint && variableOFallo(unit.name, ambito, undefined) !== undefined;
}

/** h(t) = 10 m below h(t) := … asks when. */
const esValorDeFuncion = ({ expr }: SentenciaEval, ambito: Ambito | null): boolean =>
  expr.type === 'call' && funcionDeLaHoja(expr.name, ambito) !== null;

/** x² = a and 2x + 3y = m: nobody asks for an x without value in years. */
function conParametro({ expr }: SentenciaEval, unit: Nodo): boolean {
  if (unit.type !== 'id' || unit.unitHint || unit.name.length > 1) return false;
  let hay = false;
  recorre(expr, (n) => void (hay ||= n.type === 'id' && /^[xyz]$/.test(n.name)));
  return hay;
}

/** AX = B below a matrix A. */
const porMatriz = (n: Nodo, ambito: Ambito | null): boolean =>
  n.type === 'id' &&
  !!letrasDe(n.name)?.some((l) => {
    const v = variableOFallo(l, ambito, undefined);
    return v !== undefined && isMatrix(v);
  });

/** sen α = h/L below a height and a length: nobody asks for a sine in hours per litre. */
const esRazon = ({ expr }: SentenciaEval, unit: Nodo): boolean =>
  expr.type === 'call' && RAZONES.test(expr.name) && sinGrupo(unit).type === 'bin' && !tieneNumero(unit);

/** 2 kg·a = 10 N, or T − m·g = m·3 m/s²; who writes a = 10 N wants to define it. */
const seDespeja = (s: SentenciaEval, ambito: Ambito | null): boolean =>
  !!s.alt &&
  !!s.unit &&
  (esRazon(s, s.unit) ||
    ((/^(?:bin|pow)$/.test(sinGrupo(s.expr).type) || esValorDeFuncion(s, ambito) || porMatriz(s.expr, ambito)) &&
      (esMedidaEscrita(s.unit) || tieneNumero(s.unit) || tapada(s.unit, ambito) || conParametro(s, s.unit))));

/** "f(g(x)) =" asks for the composed function. */
const esFormula = ({ expr, unit, bare }: SentenciaEval, ambito: Ambito | null): boolean =>
  !unit && !bare && pideFormula(expr, ambito);

function evalua(s: SentenciaEval, ambito: Ambito | null, ctx: Copia, resultado: Resultado): void {
  if (esInecuacion(s, ambito, ctx)) {
    resultado.needsSymbolic = true;
    return;
  }
  let valor: Valor;
  try {
    valor = funcionNombrada(s, ambito) ?? valorDe(s.expr, ambito, ctx, s.unit, s.nombre);
    // f(t), where t was taken for a tonne
    if (ctx.avisos.some((a) => a.clave.startsWith('suelta:')) && esFormula(s, ambito)) throw new NecesitaSimbolico();
  } catch (error) {
    // v² = 2g·h above v := √(2g·h) is the law that it was
    const abajo = masAbajo(error);
    const falta = nombreSinValor(error);
    const sinValor = falta !== null;
    // m·g·h + ½·m·v² = 100 J: with Planck's constant there the sum makes no sense
    const buscada = conIncognita(error, ctx);
    const simbolico =
      error instanceof NecesitaSimbolico ||
      esLey(s, ambito) ||
      ((sinValor || (abajo && sonDeSuFuncion(s.expr, ambito))) && esFormula(s, ambito)) ||
      ((sinValor || abajo || buscada) && seDespeja(s, ambito)) ||
      // the m of m·g·sen 30° = m·a needs none
      (sinValor && s.expr.type !== 'id' && !!s.alt && seCancela(s.alt, falta));
    if (!simbolico) throw conDefinicion(error, s);
    // For the algebra engine its letters are letters.
    ctx.avisos = ctx.avisos.filter(
      (a) => !a.clave.startsWith('suelta:') && !(buscada && a.clave.startsWith('constante:')),
    );
    resultado.needsSymbolic = true;
    return;
  }
  if (!s.unit) {
    muestra(resultado, valor, ctx);
    return;
  }
  const unit = unidadDeIncremento(s.nombre ?? (s.expr.type === 'id' ? s.expr.name : ''), s.unit);
  switch (lectura(valor, { ...s, unit }, ambito, ctx)) {
    case 'ecuacion':
      resultado.needsSymbolic = true;
      ctx.avisos.length = 0;
      break;
    case 'iguales':
      muestra(resultado, new Bool(mismoElemento(valor, evaluate(s.alt!.right, ambito, ctx))), ctx);
      break;
    case 'medida':
      coteja(valor, s, ambito, ctx, resultado);
      break;
    case 'unidad':
      if (isConjunto(valor) || isBool(valor)) {
        resultado.error = `Tras «=» va la unidad de destino, y ${tipo(valor)} no tiene unidades.`;
      } else {
        muestra(resultado, aplicaUnidad(valor, unit, ambito, ctx), ctx);
        // 5 t = kg: the answer says that the letter is the unit
        if (cadenaNumerica(s.expr)) ctx.avisos = ctx.avisos.filter((a) => !a.clave.startsWith('suelta:'));
      }
  }
}

function ejecuta(s: Sentencia, ambito: Ambito | null, ctx: Copia, resultado: Resultado): void {
  if (s.type === 'define') define(s, ambito, ctx, resultado);
  else if (s.type === 'equation') iguala(s, ambito, ctx, resultado);
  else if (s.type === 'eval') evalua(s, ambito, ctx, resultado);
  else if (s.type === 'symbolic') resultado.needsSymbolic = true;
}

const DE_LA_MAQUINA = /^(?:Type|Range|Reference|Internal)Error$/;

function anota(error: unknown, resultado: Resultado): void {
  const { name, message } = error instanceof Error ? error : { name: 'Error', message: String(error) };
  resultado.value = undefined;
  resultado.display = null;
  if (name === 'NecesitaSimbolico') {
    resultado.needsSymbolic = true;
    return;
  }
  // What the machine itself throws is written in English and says nothing to the user.
  if (esPilaLlena(error)) resultado.error = 'La expresión está demasiado anidada para calcularla: pártela en varias.';
  else if (DE_LA_MAQUINA.test(name)) resultado.error = `No se pudo calcular: ${motivoDe(error)}.`;
  else resultado.error = message || String(error);
  resultado.errorName = name;
  if (error instanceof EvalError && error.motivo) resultado.motivo = error.motivo;
  if (masAbajo(error)) resultado.sinValor = true;
}

function unidadesMarcadas({ expr }: SentenciaDefine): string[] {
  const nombres: string[] = [];
  if (expr) recorre(expr, (n) => void (n.type === 'id' && n.unitHint && nombres.push(n.name)));
  return nombres;
}

/** Evaluates one statement. An error inside it becomes the result's error; nothing is thrown. */
export function runStatement(
  sentencia: Sentencia | null | undefined,
  ambito: Ambito | null,
  contexto: Contexto = {},
): Resultado {
  const { sustancias = null } = (sentencia ?? {}) as ConSustancias;
  if (sustancias?.nombres.every((n) => variableOFallo(n, ambito, undefined) === undefined))
    return runStatement(sustancias.leida, ambito, contexto);
  const pedida = sentencia ? comoUnidadPedida(sentencia, ambito) : null;
  if (pedida) return comoEsta(conMedidas(pedida, ambito), ambito, contexto);
  const contada = sentencia ? conTrasNumero(sentencia, ambito) : null;
  if (contada) return comoEsta(conMedidas(contada, ambito), ambito, contexto);
  const molares = sentencia ? conMolares(sentencia, ambito) : null;
  if (!molares) return sinMolares(sentencia, ambito, contexto);
  const escrito = molares.siFalla ? sinMolares(sentencia, ambito, contexto) : null;
  if (escrito && isQuantity(escrito.value) && tieneNombre(escrito.value.dim)) return escrito;
  const { leida } = molares;
  const otro = comoEsta(conMedidas(leida, ambito), ambito, contexto);
  return esDeMolares(leida, otro.value, molares.siFalla) ? otro : (escrito ?? sinMolares(sentencia, ambito, contexto));
}

function sinMolares(sentencia: Sentencia | null | undefined, ambito: Ambito | null, contexto: Contexto): Resultado {
  const busca = letraBuscada(sentencia, ambito) !== null;
  const medida = sentencia && !busca ? conMedidas(sentencia, ambito) : sentencia;
  const medido = busca ? porResolver(sentencia!) : comoEsta(medida, ambito, contexto);
  if (medida === sentencia || !medido.error) return medido;
  // «5 m + 2 kg» below a mass m
  const otro = comoEsta(conCorrientes(sentencia!), ambito, contexto);
  return otro.error || otro.needsSymbolic ? medido : otro;
}

/** 20 = 4m: the algebra engine looks for the letter. */
const porResolver = ({ type }: Sentencia): Resultado => ({
  writes: null,
  value: undefined,
  display: null,
  error: null,
  needsSymbolic: true,
  kind: type,
});

/** The same without looking for measures: behind a number too, a letter with a value is the sheet's. */
export function comoEsta(
  sentencia: Sentencia | null | undefined,
  ambito: Ambito | null,
  contexto: Contexto = {},
): Resultado {
  const resultado: Resultado = {
    writes: null,
    value: undefined,
    display: null,
    error: null,
    needsSymbolic: false,
    kind: sentencia?.type ?? 'empty',
  };
  if (!sentencia || sentencia.type === 'empty') return resultado;
  const ctx = copia(contexto);
  try {
    ejecuta(sentencia, ambito, ctx, resultado);
  } catch (error) {
    const falta = nombreSinValor(error);
    if (falta !== null && esUnidadConCifra(falta)) {
      const otra = conSombrero(sentencia);
      const medida = statementReads(otra).vars.has(falta) ? null : runStatement(otra, ambito, contexto);
      if (medida && !medida.error) return medida;
    }
    anota(error, resultado);
  }
  if (ctx.avisos.length) {
    resultado.avisos = ctx.avisos;
  }
  if (ctx.marcas.unidades) resultado.unidades = ctx.marcas.unidades;
  else if (sentencia.type === 'define' && sentencia.params) resultado.unidades = unidadesMarcadas(sentencia);
  return resultado;
}
