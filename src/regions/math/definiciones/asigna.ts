import type { RespuestaSimbolica } from '../../../core/ajenos';
import { esSoloConstante } from '../../../core/evaluador/constante-o-letra';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import { soloUnidades } from '../../../core/evaluador/corrientes';
import { constanteFisica } from '../../../core/evaluador/fisicas';
import { isComplex, isMatrix, isNumber, isQuantity, type Valor } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import { letrasDe as letrasDeProducto } from '../../../core/lenguaje/letras';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo, NodoId } from '../../../core/lenguaje/tipos';
import { dimEq, dimIsZero, dimMul } from '../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import { TORV } from '../../../torv';
import { textoLlano } from '../a-texto';
import { unidadesDe } from '../graficas/dibuja';
import { nodos } from '../graficas/ecuacion-diferencial';
import { listaRedonda } from '../lecturas/datos/punto';
import { acabaEnCuenta, cuentaConResultado, empiezaEnNumero, sinPasos } from '../lecturas/ecuaciones/pasos';
import { leeRotulo } from '../lecturas/escrituras/rotulo';
import { hojaAqui, lecturaEn } from '../lecturas/lectura';
import { deSustancias } from '../lecturas/letras/de-que';
import { loMide } from '../lecturas/letras/letras-de-libro';
import { conNombresDeLibro } from '../lecturas/letras/nombres-de-libro';
import { variasEcuaciones } from '../lecturas/otra-lectura';
import { estaEnSistema } from './en-sistema';
import { ASIGNA, ORDEN } from './forma';
import { NUMEROS, nombresDe, sinMedidas } from './incognitas';
import { esDatoDeLey, letraPorHallar, pedidaDeNuevo, pideUnidad, yaLaDio } from './pregunta';
import { deSucesion, funcionAsignada } from './reglas';
import {
  ambitoAqui,
  dadaConIgual,
  ecuacion,
  esFuncionAqui,
  formulaDe,
  nombrePedido,
  type Sitio,
  unaVez,
  valorAqui,
  valorCon,
} from './sitio';
import { conLetras, daConcentracion, esValor } from './valor-escrito';

/** G and ε_0 are constants in every law; c, k and R are heats, springs and resistances too. */
const esConstante = (n: string): boolean => n === 'G' || esSoloConstante(n);

/** AX = B below a matrix A asks for the X. */
const porMatriz = (nombre: string, sitio: Sitio): boolean =>
  !!letrasDeProducto(nombre)?.some((l) => {
    const v = valorAqui(l, sitio);
    return v !== undefined && isMatrix(v);
  });

/** P·V below a pressure and a volume measures what n·R·T does: an equation, and no name of its own as in Ec = ½mv². */
function esProducto(nombre: string, otro: Nodo, sitio: Sitio): boolean {
  const letras = letrasDeProducto(nombre) ?? [];
  const valores = letras.map((l) => valorAqui(l, sitio)).filter(isQuantity);
  if (letras.length < 2 || valores.length < letras.length) return false;
  const dim = valores.map((v) => v.dim).reduce(dimMul);
  const value = valorCon(otro, ambitoAqui(sitio));
  return !dimIsZero(dim, true) && isQuantity(value) && dimEq(value.dim, dim, true);
}

/**
 * Whether a formula closes a system with those right above it: x = 100 − 30·t below x = 20·t says where both meet, and gives
 * no x, whatever older exercises called so.
 */
export const cierraSistema = (sitio: Sitio): boolean => !!TORV.Remedios?.sistemaDe(sitio);

const enSistema = (sitio: Sitio): boolean => estaEnSistema(formulaDe(sitio.id, sitio) ?? '', sitio);

interface ConTodoDado {
  nombre: string;
  /** Its data are plain numbers. */
  enNumeros: boolean;
}

/** n = m/M below values of m and M, and pH = −log 0.01, whatever else the formula may ask for there. */
export function conTodoDado(sitio: Sitio): ConTodoDado | null {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || left.unitHint || !right || porMatriz(left.name, sitio)) return null;
  if (pideUnidad(sitio)) return null;
  const vars = new Set(nombresDe(sinMedidas(right, sitio), sitio));
  const buscada = letraPorHallar(sitio)?.letra;
  // T = °C gives no value, also where T has none yet, nor r = mm below a mass m; P = mg is a weight
  const unidad = right.type === 'id' && isUnit(right.name) ? right.name : null;
  const enSuUnidad = unidad !== null && unidad.length > 1 && loMide(left.name, parseUnit(unidad).dim) === true;
  if (enSuUnidad || (vars.size === 0 && soloUnidades(right, []) !== null)) return null;
  const unidades = unidadesDe(right);
  // the f of T = 1/f is no function of the sheet; g = f gives it another name
  const vale = (n: string): Valor | undefined =>
    right.type !== 'id' && esFuncionAqui(n, sitio) ? undefined : valorAqui(n, sitio);
  const dados = [...vars].filter((n) => !NUMEROS.has(n)).map((n) => [n, vale(n)] as const);
  const valen = dados.flatMap(([, v]) => v ?? []);
  const faltan = dados.some(([n, v]) => v === undefined && !unidades.has(n) && !esConstante(n));
  // E = h·f has come to an E without any value of h: there it was the constant, and is again
  const yaSalio = (): boolean =>
    valorAqui(left.name, sitio) !== undefined && yaLaDio(left.name, [...vars, buscada ?? left.name], sitio);
  // so where the line asks for the E, and that measures an energy
  const sePide = (): boolean => {
    const value = valorCon(right, ambitoAqui(sitio));
    const seSabe = dados.every(([n, v]) => v !== undefined || unidades.has(n) || CONSTANTES[n] !== undefined);
    return seSabe && isQuantity(value) && loMide(left.name, value) === true;
  };
  const pedido = nombrePedido(sitio.doc.graph.nodes.get(sitio.id)?.statement);
  if ((buscada !== undefined || faltan) && !yaSalio() && !(pedido === left.name && sePide())) return null;
  if ((valen.length === 0 && dados.length > 0) || vars.has(left.name)) return null;
  if (valen.length > 0 && esProducto(left.name, right, sitio)) return null;
  // x = (−b ± √Δ)/2a has two answers
  if ([...nodos(right)].some((n) => n.type === 'bin' && n.op === '+-')) return null;
  return { nombre: left.name, enNumeros: valen.every(isNumber) };
}

/** The same where the formula can only give that name its value. */
export function nombreConTodoDado(sitio: Sitio): ConTodoDado | null {
  const dado = conTodoDado(sitio);
  return dado && !esDatoDeLey(sitio) && !cierraSistema(sitio) && !enSistema(sitio) ? dado : null;
}

/** «v (m/s) = 20» */
function nombreDeRotulo(latex: string, sitio: Sitio): string | null {
  const rotulo = leeRotulo(latex);
  const nombre = rotulo?.numero ? textoLlano(rotulo.nombre) : null;
  return nombre === null || esFuncionAqui(nombre, sitio) ? null : nombre;
}

/**
 * v = 0,8·c is how fast a ship goes: a part of the speed of light, where the sheet calls nothing else c. Below a plain number v
 * it asks for that c.
 */
function esParteDeLaLuz(sitio: Sitio): boolean {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || !/^[uv](?:_.*|\d)?$/.test(left.name)) return false;
  if (right?.type !== 'bin' || right.op !== '*' || right.left.type !== 'num' || right.right.type !== 'id') return false;
  const { left: parte, right: luz } = right;
  if (luz.name !== 'c' || !(parte.value > 0 && parte.value <= 1)) return false;
  if (valorAqui('c', sitio) !== undefined || dadaConIgual('c', sitio)) return false;
  const vale = valorAqui(left.name, sitio);
  return vale === undefined || (isQuantity(vale) && dimEq(vale.dim, constanteFisica('c')!.dim, true));
}

/** «V = (3 + 4i) V», as the program itself writes such a value: the unit of a voltage is no V to look for. */
function esComplejo(sitio: Sitio): boolean {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || right?.type !== 'bin' || !right.implicit) return false;
  const letras: NodoId[] = [];
  const unidad = soloUnidades(right.right, letras);
  if (unidad === null || loMide(left.name, parseUnit(unidad).dim) !== true) return false;
  if (letras.some(({ name }) => name !== left.name && valorAqui(name, sitio))) return false;
  const value = valorCon(right.left, ambitoAqui(sitio));
  return !!value && isComplex(value) && [...freeNames(right.left).vars].join() === 'i';
}

/**
 * «name = …» is an equation too. It gives the name its value when it asks for nothing else, and what stands behind the sign
 * is a value by itself or a calculation whose letters all have theirs.
 */
function nombreDeIgualdad(latex: string, sitio: Sitio): string | null {
  const [escrito, nombre] = ASIGNA.exec(latex) ?? [];
  if (escrito && (daConcentracion(sitio) || esParteDeLaLuz(sitio) || esComplejo(sitio))) return textoLlano(nombre!);
  if (!escrito || pideUnidad(sitio) || letraPorHallar(sitio) || cierraSistema(sitio)) return null;
  const llano = textoLlano(nombre!);
  // the next term of a recurrence
  if (llano.endsWith('_')) return null;
  const valor = latex.slice(escrito.length);
  // the two solutions of an equation; L = 3 ± 0,1 is one datum
  if (/\\pm(?![a-z])[^=]*\\sqrt/.test(valor)) return null;
  const yaVale = valorAqui(llano, sitio) !== undefined;
  // h = ½·g·t² right above «t =»
  if (yaVale && (pedidaDeNuevo(sitio) ?? llano) !== llano) return null;
  if (listaRedonda(latex) || esValor(valor, yaVale, sitio)) return llano;
  const dado = nombreConTodoDado(sitio);
  // i = z₁/z₂, the ratio of two gears: no equation can ask for a letter that is a number
  const esNumero = (llano === 'i' || llano === 'e') && conLetras(valor);
  // below a number x, y = 2x + 1 is still a line
  const esRecta = dado?.enNumeros && !yaVale && !esNumero;
  return dado && !esRecta ? dado.nombre : null;
}

/** e^(−k·t): the e of v = e/t is a space, and that of k·e²/r² a charge. */
const EXPONENCIAL = /e\^(?:[a-zA-Z]|\{[^{}]*[a-zA-Z])/;

/** Whether every name of an expression has a value where it stands, be it that of π. */
export function tieneDatos(latex: string, sitio: Sitio): boolean {
  const { vars } = AST.statementReads(lecturaEn(sitio)(`${latex}=`));
  const letras = [...vars].filter((n) => !NUMEROS.has(n) || (n === 'e' && !EXPONENCIAL.test(latex)));
  return letras.length > 0 && letras.every((n) => valorAqui(n, sitio) !== undefined);
}

/** «Q = 2·4 = 8 J», and «A = b·h/2 = 12 cm²» below b and h: with an A it would be a check. */
function daResultado(latex: string, sitio: Sitio): boolean {
  const cuenta = cuentaConResultado(latex);
  if (cuenta === null || empiezaEnNumero(cuenta)) return cuenta !== null;
  return valorAqui(textoLlano(ASIGNA.exec(latex)![1]!), sitio) === undefined && tieneDatos(cuenta, sitio);
}

const asignado = unaVez(({ latex: escrita, sitio }: Sitio & { latex: string; sitio: Sitio }): string | null => {
  const medida = deSustancias(escrita);
  const sinNombres = medida?.nombres.every((n) => valorAqui(n, sitio) === undefined) ? medida.latex : escrita;
  const latex = deSucesion(conNombresDeLibro(sinNombres, hojaAqui(sitio)), sitio);
  if (ORDEN.test(latex) || estaEnSistema(escrita, sitio)) return null;
  const ultimo = sinPasos(latex);
  if (ultimo) return nombreAsignado(ultimo, sitio);
  if (acabaEnCuenta(latex) || daResultado(latex, sitio)) return textoLlano(ASIGNA.exec(latex)![1]!);
  // x = v·t, 0 = h − g·t²/2 asks for both letters, and a = 3, b = 5 gives two values
  if (variasEcuaciones(latex).length > 1) return null;
  return funcionAsignada(latex, sitio) ?? nombreDeRotulo(latex, sitio) ?? nombreDeIgualdad(latex, sitio);
});

/** The name that somebody gives a value with «=» alone, as everybody does the first time. */
export function nombreAsignado(latex: string, sitio: Sitio): string | null {
  const { id, doc, lastResult } = sitio;
  return asignado({ id, doc, lastResult, latex, sitio });
}

/** The name in «V = R·I» below the values of R and I: it wants «:=». */
export const nombreCalculable = (s: RespuestaSimbolica | null): string | null => {
  const motivo = s && 'motivo' in s ? s.motivo : undefined;
  return motivo?.clase === 'sin-valor' && motivo.calculable ? motivo.nombre : null;
};
