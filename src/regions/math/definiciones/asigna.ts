import type { RespuestaSimbolica } from '../../../core/ajenos';
import type { Motivo } from '../../../core/comun/errores';
import { abrevia, volado } from '../../../core/comun/texto';
import type { Documento } from '../../../core/documento/tipos';
import { comoSeTecleo, nameToLatex } from '../../../core/escritura';
import { letraBuscada, sonMedida } from '../../../core/evaluador/buscada';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import { sinGrupo, soloUnidades } from '../../../core/evaluador/corrientes';
import { dimDeUnidades } from '../../../core/evaluador/unidad-de-libro';
import { isFn, isMatrix, isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { GraphNode, Posicion } from '../../../core/grafo/tipos';
import { conHijos } from '../../../core/lenguaje/arbol';
import { toText } from '../../../core/lenguaje/imprime';
import { sumaConE } from '../../../core/lenguaje/letra-e';
import { letrasDe as letrasDeProducto } from '../../../core/lenguaje/letras';
import { conUnidades, esMarcado, type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo, NodoBin, NodoId, Sentencia } from '../../../core/lenguaje/tipos';
import { mideComo } from '../../../core/unidades/de-ley';
import { dimEq } from '../../../core/unidades/dimension';
import { magnitudDe } from '../../../core/unidades/familias';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import { recuerda } from '../../../core/unidades/memo';
import type { Dim } from '../../../core/unidades/tipos';
import { textoLlano } from '../a-texto';
import { unidadesDe } from '../graficas/dibuja';
import { seguidoDeUnidad, variasEcuaciones } from '../lecturas/otra-lectura';
import { sinSobrantes } from '../lecturas/parentesis';
import { listaRedonda } from '../lecturas/punto';
import { leeRotulo } from '../lecturas/rotulo';
import { conSucesos, sinSucesos } from '../lecturas/suceso';

/** «m = 5 kg»: what gives a value to a name with «=» alone, and the definition that was meant. */

const ASIGNA = /^((?!\\(?:frac|sqrt))(?:\\Delta\s*)?(?:\\?\p{L}+ ?\d*)(?:_(?:\w|\{[^{}]*\}))?)\s*=(?!=)/u;
const ORDEN = /\\(?:to|rightarrow|coloneq)/;

/** What follows «name =» when the sign should have been «:=». */
const VALORES = [
  // m = 5 kg
  /^\s*-?(?:\d|\\frac\{?-?\d)[^=]*$/,
  // v = d/t =
  /^\s*[^=\s][^=]*=\s*$/,
  // E = 3·k = eV, but not a₁ = b₂ = c
  /^[^=]*(?<!_\{?\w*)\d[^=]*=\s*(?![-\s\d])[^=]+$/,
];
/** [1, 2; 3, 4], made of numbers and their units. */
const LISTA = /^\s*(?:\\left\s*)?(?:\[|\\lbrack)(?=[^=]*\d)[^=]*(?:\]|\\rbrack)\s*$/;

/** c = n/V = mol/L. */
const pideEnUnidad = (valor: string): boolean => seguidoDeUnidad(valor) !== null;

/** «f(x) = 2x + 1», «y = f(x) = 2x + 1»: the letter in parentheses is used behind the sign. */
const FUNCION = /^(?:y\s*=\s*)?((p(?:H|OH)|[a-zA-Z])(?:_(?:\w|\{\w+\}))?\\left\(([a-zA-Z]|\\[a-z]+)\\right\))\s*=(?!=)/;

/** Where a formula stands. */
export interface Sitio {
  id?: string;
  doc?: Pick<Documento, 'graph'> & Partial<Pick<Documento, 'regions'>>;
  /** What its calculation came to: whether a letter is still to be found. */
  lastResult?: { needsSymbolic?: boolean } | null;
  _st?: Sentencia | null;
}

/** What a name is worth above: a definition further down changes nothing here. */
export function valorAqui(nombre: string, { id, doc }: Sitio): Valor | undefined {
  try {
    return id === undefined ? undefined : doc?.graph.scopeFor(id).get(nombre);
  } catch {
    return undefined;
  }
}

function esFuncionAqui(f: string, sitio: Sitio): boolean {
  const valor = valorAqui(f, sitio);
  return valor !== undefined && isFn(valor);
}

/** aₙ = 3n − 1 as a(n) = 3n − 1, where n has no value: a term that hangs on the ones before it is no formula of n. */
function deSucesion(latex: string, sitio: Sitio): string {
  const [cabeza, a, corto, largo] = /^([a-z])_(?:([nkm])|\{([nkm])\})\s*=(?!=)/.exec(latex) ?? [];
  const n = corto ?? largo;
  if (!cabeza || !n || [n, a!].some((l) => valorAqui(l, sitio) !== undefined || dadaConIgual(l, sitio))) return latex;
  const cuerpo = latex.slice(cabeza.length);
  return cuerpo.includes(`${a}_{${n}`) || cuerpo.includes('=') ? latex : `${a}\\left(${n}\\right)=${cuerpo}`;
}

/** What «f(x) = 2x + 1» says that a function is; null for f(x) = 0 and every other equation. */
function reglaEscrita(latex: string): { cabeza: string; f: string } | null {
  const [escrito, cabeza, f, x] = FUNCION.exec(latex) ?? [];
  if (!escrito) return null;
  const cuerpo = latex.slice(escrito.length);
  const letra = x!.startsWith('\\') ? `\\${x}(?![a-zA-Z])` : `(?<!\\\\[a-zA-Z]*)${x}(?![a-zA-Z]*\\{)`;
  const usaLetra = new RegExp(letra).test(cuerpo);
  return usaLetra && !cuerpo.includes('=') ? { cabeza: cabeza!, f: f! } : null;
}

/** «f(x)» when somebody defines it with «=» alone; «f(x) = g(x)» with a known f is an equation. */
function funcionAsignada(latex: string, sitio: Sitio): string | null {
  const regla = reglaEscrita(latex);
  return regla && !esFuncionAqui(regla.f, sitio) ? textoLlano(regla.cabeza) : null;
}

/** The f of «f(x) = 3x − 2» where it has another rule: an equation, and the next exercise's function too. */
export function funcionDeNuevo(latex: string, sitio: Sitio): string | null {
  const { f } = ORDEN.test(latex) ? {} : (reglaEscrita(latex) ?? {});
  const { right } = ecuacion(sitio._st) ?? {};
  const suya = f === undefined ? undefined : valorAqui(f, sitio);
  if (!suya || !isFn(suya) || !right || [...freeNames(right).funcs].some((g) => esFuncionAqui(g, sitio))) return null;
  return suya.body && toText(suya.body) === toText(right) ? null : f!;
}

/** The rule of a function, as the sheet has it above: x² + 1. */
export function reglaDe(f: string, sitio: Sitio): string {
  const en = ultimoAntes(sitio, ({ writes }) => [writes].flat().includes(f));
  const regla = /\\coloneqq?(?![a-z])\s*(.+)$/s.exec((en && formulaDe(en.id, sitio)) ?? '')?.[1];
  return regla ? comoSeTecleo(`«${enCorto(regla).replace(/\^(\d)/g, (_, n: string) => volado(n))}»`).slice(1, -1) : '';
}

/** Whether a formula says what a name or a function is, with «=» alone. */
export const iguala = recuerda(
  (latex: string): boolean => !ORDEN.test(latex) && (ASIGNA.test(conSucesos(latex)) || FUNCION.test(latex)),
);

/** The formulas of each sheet that say so; on most sheets there are none, and nobody has to look for them. */
const iguales = new WeakMap<object, Map<string, string>>();

/** Keeps in mind what a formula is now. Answers whether other formulas may have something else to say of their data. */
export function apunta(doc: object, id: string, latex: string): boolean {
  let suyas = iguales.get(doc);
  if (!suyas) iguales.set(doc, (suyas = new Map()));
  const antes = suyas.get(id);
  const ahora = iguala(latex) ? latex : undefined;
  if (ahora === undefined) suyas.delete(id);
  else suyas.set(id, ahora);
  return antes !== ahora;
}

/** Whether a formula of this sheet says what a name is with «=» alone. */
export const esIgual = (doc: object, id: string): boolean => iguales.get(doc)?.has(id) ?? false;

/** Where the data of a sheet begin that were written with «=»: null when none are above a formula. */
export function primerIgual({ id, doc }: Sitio): Posicion | null {
  const aqui = id === undefined ? undefined : doc?.graph.nodes.get(id);
  const suyas = doc && iguales.get(doc);
  if (!aqui) return null;
  if (!suyas) return [Number.NEGATIVE_INFINITY, 0];
  let primero: Posicion | null = null;
  for (const suyo of suyas.keys()) {
    const nodo = doc.graph.nodes.get(suyo);
    if (!nodo) suyas.delete(suyo);
    else if (antes(nodo.order, primero ?? aqui.order)) primero = nodo.order;
  }
  return primero;
}

/** The names that such formulas begin with. */
export const nombresIgualados = (doc: object): Set<string> =>
  new Set([...(iguales.get(doc)?.values() ?? [])].map((latex) => textoLlano(ASIGNA.exec(latex)?.[1] ?? '')));

/** «2x + 1» is no value: of the letters behind a number only units may be meant. */
const soloConUnidades = (valor: string): boolean => letrasDe(valor).every((l) => isUnit(l) || l === 'M');

/** The words of a value, without subscripts, commands and the letters that are numbers. */
const letrasDe = (valor: string): string[] =>
  (
    valor
      .replace(/\\Omega(?![a-zA-Z])/g, 'Ω')
      .replace(/(?<=\d)[eE](?=[-+]\d)/g, ' ')
      .replace(/_(?:\w|\{[^{}]*\})|\\[a-zA-Z]+/g, ' ')
      .match(/\p{L}+/gu) ?? []
  ).filter((l) => l !== 'e' && l !== 'i');
const conLetras = (valor: string): boolean => letrasDe(valor).length > 0;

const NUMEROS: ReadonlySet<string> = new Set(['e', 'pi', 'π']);

/** G and ε_0 are constants in every law; c, k and R are heats, springs and resistances too. */
const esConstante = (n: string): boolean => (n === 'G' || n.includes('_')) && Object.hasOwn(CONSTANTES, n);

export interface Igualdad {
  left: Nodo;
  right: Nodo;
}

/** The equation that somebody wrote; with units alone on its right side it was read as a question. */
export const ecuacion = (s: Sentencia | null | undefined): Igualdad | undefined =>
  s?.type === 'eval' ? s.alt : s?.type === 'equation' && !s.symbolic ? s : undefined;

/** F = μ·m·g below a mass and a friction: no micrometres. */
function sinMicro(nombre: string, vale: (l: string) => boolean): string[] | null {
  const [, resto] = /^[μµ](\p{L})$/u.exec(nombre) ?? [];
  return resto && !vale(nombre) && vale('mu') && vale(resto) ? ['mu', resto] : null;
}

/** The names of an expression, where «mv» below values of m and v is two of them; so is «kx» for who asks for the k. */
function nombresDe(
  n: Nodo,
  sitio: Sitio,
  pedido?: string,
  vale = (l: string): boolean => valorAqui(l, sitio) !== undefined,
): string[] {
  return [...freeNames(n).vars].flatMap((nombre) => {
    const conMu = sinMicro(nombre, vale);
    if (conMu) return conMu;
    const letras = vale(nombre) || NUMEROS.has(nombre) ? null : letrasDeProducto(nombre);
    const juntas = letras?.every((l) => l === pedido || vale(l)) || (letras?.some(vale) && !isUnit(nombre));
    return juntas ? letras! : [nombre];
  });
}

/** The letters of an equation that are neither numbers nor units. */
export function incognitas(
  { left, right }: Igualdad,
  sitio: Sitio,
  pedida?: string,
  vale?: (n: string) => boolean,
): string[] {
  const unidades = new Set([...unidadesDe(left), ...unidadesDe(right)]);
  const todas = [left, right].flatMap((n) => nombresDe(n, sitio, pedida, vale));
  return [...new Set(todas)].filter((n) => !NUMEROS.has(n) && !unidades.has(n));
}

const SIN_UNIDAD: Nodo = { type: 'num', value: 1, text: '1' };
const sinUnidades = (n: Nodo): Nodo => (n.type === 'id' && n.unitHint ? SIN_UNIDAD : conHijos(n, sinUnidades));

/**
 * How many of the symbols behind a number are its unit: in F = 4 kg·a and x = 20 m/s·t the last, which would make of a mass
 * and of a speed something that nobody measures, is a letter.
 */
function cuantasUnidades({ simbolos }: Medida): number {
  const menos = simbolos.length - 1;
  const mide = (k: number): boolean => magnitudDe(dimDeUnidades(simbolos.slice(0, k))) !== '';
  const { nodo, nombre, exponente } = simbolos[menos]!;
  if (menos === 0 || exponente < 0 || esMarcado(nodo)) return simbolos.length;
  // behind the stroke nobody goes on with metres or tonnes
  const trasRaya = /^[a-z]$/.test(nombre) && simbolos.some((s) => s.exponente < 0);
  return mide(menos) && (trasRaya || !mide(menos + 1)) ? menos : simbolos.length;
}

/** F = 4 kg·a: behind its measure stands a letter that has a unit of the same name. */
const conFactor = (s: Sentencia | null | undefined): boolean => {
  const { right } = ecuacion(s) ?? {};
  const medidas = right ? medidasDe({ type: 'eval', expr: right, unit: null }) : [];
  return medidas.some((m) => cuantasUnidades(m) < m.simbolos.length);
};

/** An expression without the units of its measures: m = P/9,8 m/s² asks for no other m. */
function sinMedidas(expr: Nodo, sitio: Sitio): Nodo {
  const s: Sentencia = { type: 'eval', expr, unit: null };
  const esNumero = (v: Valor): boolean => isQuantity(v) && v.isDimensionless();
  const esUnidad = (nombre: string, trasBlanco: boolean): boolean => {
    const v = valorAqui(nombre, sitio);
    return isUnit(nombre) && (v === undefined || (trasBlanco && !esNumero(v)));
  };
  const unidades = medidasDe(s).flatMap((medida) =>
    medida.simbolos
      .slice(0, cuantasUnidades(medida))
      .filter(({ nombre }, i) => esUnidad(nombre, medida.aparte && i === 0)),
  );
  const marcada = conUnidades(s, unidades);
  return sinUnidades('expr' in marcada && marcada.expr ? marcada.expr : expr);
}

/** AX = B below a matrix A asks for the X. */
const porMatriz = (nombre: string, sitio: Sitio): boolean =>
  !!letrasDeProducto(nombre)?.some((l) => {
    const v = valorAqui(l, sitio);
    return v !== undefined && isMatrix(v);
  });

/** 12 V, √2·10^3 m: a number and its unit. */
function esSoloMedida(expr: Nodo): boolean {
  const s: Sentencia = { type: 'eval', expr, unit: null };
  const marcada = conUnidades(
    s,
    medidasDe(s).flatMap((m) => m.simbolos),
  );
  return 'expr' in marcada && !!marcada.expr && freeNames(sinUnidades(marcada.expr)).vars.size === 0;
}

/** The name that a formula gives a number and nothing else: V := 12 V, or «V = 12 V». */
function datoDe(s: Sentencia | null | undefined): string | null {
  if (s?.type === 'define') return s.expr && esSoloMedida(s.expr) ? s.name : null;
  const { left, right } = ecuacion(s) ?? {};
  return left?.type === 'id' && right && esSoloMedida(right) ? left.name : null;
}

/** The data that stand together right above a formula: those of its exercise. */
function datosDelEjercicio(sitio: Sitio): Set<string> {
  const datos = new Set<string>();
  for (const { statement } of nodosAntes(sitio, [Number.NEGATIVE_INFINITY, 0]).toReversed()) {
    const nombre = datoDe(statement);
    if (nombre === null) break;
    datos.add(nombre);
  }
  return datos;
}

/**
 * V = I·R right below V = 12 V and R = 4 Ω asks for the I, also where another exercise had one: the letter that is not among
 * the data.
 */
export function letraPedida(sitio: Sitio): string | null {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (!left || !right) return null;
  const datos = datosDelEjercicio(sitio);
  const letras = [left, right].flatMap((lado) => nombresDe(sinMedidas(lado, sitio), sitio));
  const vars = [...new Set(letras)].filter((n) => !NUMEROS.has(n));
  const otras = vars.filter((n) => !datos.has(n));
  const dada = left.type === 'id' && datos.has(left.name);
  return otras.length < vars.length && (dada || otras.length === 1) ? (otras[0] ?? null) : null;
}

/** n = m/M below values of m and M, and pH = −log 0.01: the name, and whether the values are plain numbers. */
export function nombreConTodoDado(sitio: Sitio): { nombre: string; enNumeros: boolean } | null {
  const { left, right } = ecuacion(sitio._st) ?? {};
  if (left?.type !== 'id' || left.unitHint || !right || porMatriz(left.name, sitio)) return null;
  if (pideUnidad(sitio) || letraPorHallar(sitio)) return null;
  const vars = new Set(nombresDe(sinMedidas(right, sitio), sitio));
  const unidades = unidadesDe(right);
  const dados = [...vars].filter((n) => !NUMEROS.has(n)).map((n) => [n, valorAqui(n, sitio)] as const);
  const valen = dados.flatMap(([, v]) => v ?? []);
  const faltan = dados.some(([n, v]) => v === undefined && !unidades.has(n) && !esConstante(n));
  if (faltan || (valen.length === 0 && dados.length > 0) || vars.has(left.name)) return null;
  if (valorAqui(left.name, sitio) !== undefined && (letraPedida(sitio) ?? left.name) !== left.name) return null;
  return { nombre: left.name, enNumeros: valen.every((v) => isQuantity(v) && v.isDimensionless()) };
}

/** «−92,2 kJ»: a number and, apart from it, a unit in which something is measured. */
function esMedida(s: Sentencia | null | undefined): boolean {
  const { right } = ecuacion(s) ?? {};
  const [medida, ...mas] = right ? medidasDe({ type: 'eval', expr: right, unit: null }) : [];
  if (!medida?.aparte || mas.length > 0) return false;
  const { producto, simbolos } = medida;
  return producto.length === simbolos.length + 1 && magnitudDe(dimDeUnidades(simbolos)) !== '';
}

/** v = km/h below a speed v: its value is shown in those units. */
const pideUnidad = (sitio: Sitio): boolean => {
  const { _st, lastResult } = sitio;
  if (_st?.type !== 'eval' || !_st.unit || lastResult?.needsSymbolic) return false;
  // 1/s
  const unidad = sinGrupo(_st.unit);
  const arriba = unidad.type === 'bin' && unidad.op === '/' ? sinGrupo(unidad.left) : null;
  const debajo = arriba?.type === 'num' && arriba.value === 1 ? (unidad as NodoBin).right : unidad;
  if (soloUnidades(debajo, []) === null) return false;
  return _st.expr.type === 'id' && valorAqui(_st.expr.name, sitio) !== undefined;
};

/** What would be measured behind the sign if its letter were a unit: four watts in «P = 4W»; null beside anything else. */
function medidaSola(expr: Nodo): { aparte: boolean; esMedida: boolean; dim: Dim } | null {
  const [medida, ...mas] = medidasDe({ type: 'eval', expr, unit: null });
  const todo = sinGrupo(expr);
  if (
    !medida ||
    mas.length > 0 ||
    todo.type !== 'bin' ||
    '+-'.includes(todo.op) ||
    medida.producto.length !== medida.simbolos.length + 1
  )
    return null;
  return {
    aparte: medida.aparte,
    esMedida: sonMedida(medida.simbolos),
    dim: dimDeUnidades(medida.simbolos),
  };
}

/**
 * The letter that P = 4l asks for below a value of P. Of a name that is called so, a number with its unit is a new datum:
 * d = 20 m. P is a perimeter too, and only a blank tells that watts are meant.
 */
export function letraPorHallar(sitio: Sitio): { letra: string; oMedida: boolean } | null {
  const { _st, id, doc } = sitio;
  const letra = id === undefined || !doc ? null : letraBuscada(_st, doc.graph.scopeFor(id));
  if (letra === null) return null;
  const { left, right } = ecuacion(_st) ?? {};
  if (letra === 'E' && left?.type === 'id' && right && sumaConE(right)) return { letra, oMedida: true };
  const sola = left?.type === 'id' && right ? medidaSola(right) : null;
  if (!sola) return { letra, oMedida: false };
  const { name } = left as NodoId;
  const seLlama = mideComo(name, sola.dim);
  const vale = valorAqui(name, sitio);
  const esDato =
    sola.aparte && sola.esMedida
      ? seLlama !== false || (isQuantity(vale) && !vale.isDimensionless())
      : seLlama && name !== 'P';
  return esDato ? null : { letra, oMedida: seLlama === true };
}

/** The name that somebody gives a value with «=» alone, as everybody does the first time. */
export function nombreAsignado(escrita: string, sitio: Sitio): string | null {
  const latex = deSucesion(
    conSucesos(escrita, (n) => esFuncionAqui(n, sitio)),
    sitio,
  );
  if (ORDEN.test(latex)) return null;
  // x = v·t, 0 = h − g·t²/2 asks for both letters
  if (variasEcuaciones(latex).some((e) => nombreAsignado(e, sitio) === null)) return null;
  const funcion = funcionAsignada(latex, sitio);
  if (funcion) return funcion;
  const rotulo = leeRotulo(latex);
  if (rotulo?.numero && !esFuncionAqui(textoLlano(rotulo.nombre), sitio)) return textoLlano(rotulo.nombre);
  const [escrito, nombre] = ASIGNA.exec(latex) ?? [];
  if (!escrito || !nombre || pideUnidad(sitio) || letraPorHallar(sitio)) return null;
  const valor = latex.slice(escrito.length);
  const cual = pideEnUnidad(valor) ? 1 : VALORES.findIndex((v) => v.test(valor));
  const llano = textoLlano(nombre);
  const yaVale = valorAqui(llano, sitio) !== undefined;
  // below a matrix A, A = [x, 1; 2, 3] asks for the x
  if ((LISTA.test(valor) && (!yaVale || soloConUnidades(valor))) || listaRedonda(latex)) return llano;
  // below a value of h, h = ½ g t² asks for the t
  const pide =
    cual === 0 &&
    !SEGUNDOS_2.test(valor) &&
    (conLetraEnRaiz(valor) || (yaVale && sitio.lastResult?.needsSymbolic && conLetras(valor) && !esMedida(sitio._st)));
  if (cual > 0 || (cual === 0 && !pide && soloConUnidades(valor) && !conFactor(sitio._st))) return llano;
  const dado = nombreConTodoDado(sitio);
  // i = z₁/z₂, the ratio of two gears: no equation can ask for a letter that is a number
  const esNumero = (llano === 'i' || llano === 'e') && conLetras(valor);
  return dado && (yaVale || !dado.enNumeros || esNumero) ? dado.nombre : null;
}

/** What stands under a root, with the braces of a fraction and its powers. */
const RAIZ = /\\sqrt(?:\[[^\]]*\])?\{((?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*)\}/g;

/** T = 2π√(L/g): no unit stands under a root. One may stand behind it, as in d = 2√2 m. */
const conLetraEnRaiz = (valor: string): boolean =>
  [...valor.matchAll(RAIZ)].some(([, dentro]) => /[a-zA-Z]/.test(dentro!.replace(/\\[a-zA-Z]+/g, ' ')));

/** «h = 12m», a number and one letter. */
const CON_UNA_LETRA = /^(\s*-?(?:\d|\{,\}|\.)+)([a-zA-Z])(\^\{?\d\}?)?\s*$/;

/** «9,8 m/s2», as a keyboard writes it. */
const SEGUNDOS_2 = /(m\}\{s)_?2\}/;

/** Four litres are no perimeter: in P = 4l below l := 3 cm the letter is the side. */
function noMideEso(nombre: string, letra: string, sitio: Sitio): boolean {
  const { dim } = parseUnit(letra);
  const [suyo, otro] = [valorAqui(nombre, sitio), valorAqui(letra, sitio)];
  if (isQuantity(suyo) && isQuantity(otro) && dimEq(suyo.dim, otro.dim) && !dimEq(suyo.dim, dim)) return true;
  return mideComo(nombre, dim) === false;
}

/** Metres stay metres when a mass m gets its value by the same press; «b = 2a» below a = 3 is a product. */
function conSuUnidad(nombre: string, valor: string, sitio: Sitio): string {
  const [, numero, letra, potencia = ''] = CON_UNA_LETRA.exec(valor) ?? [];
  if (SEGUNDOS_2.test(valor) && valorAqui('s2', sitio) === undefined) return valor.replace(SEGUNDOS_2, '$1^2}');
  if (!letra || !isUnit(letra) || (!potencia && noMideEso(nombre, letra, sitio))) return valor;
  const da = (l: string | null): RegExpExecArray | null => {
    const asigna = l === null ? null : ASIGNA.exec(l);
    return asigna && textoLlano(asigna[1]!) === letra ? asigna : null;
  };
  const dado = ultimoAntes(sitio, (n) => da(formulaDe(n.id, sitio)) !== null);
  const escrito = dado && formulaDe(dado.id, sitio);
  const vale = valorAqui(letra, sitio);
  const conUnidad = escrito
    ? conLetras(escrito.slice(da(escrito)![0].length))
    : isQuantity(vale) && !vale.isDimensionless();
  return conUnidad ? `${numero}\\,${letra}${potencia}` : valor;
}

/** The same formula as a definition; `pedida` when a message already asks for it. */
export function comoDefinicion(latex: string, sitio: Sitio, pedida = false): string {
  if (!pedida && nombreAsignado(latex, sitio) === null) return latex;
  const sucesion = deSucesion(latex, sitio);
  if (sucesion !== latex) return comoDefinicion(sucesion, sitio, pedida);
  const conNombres = conSucesos(latex, (n) => esFuncionAqui(n, sitio));
  if (conNombres !== latex) return sinSucesos(comoDefinicion(conNombres, sitio, pedida));
  const rotulo = leeRotulo(latex);
  if (rotulo?.numero) return `${rotulo.nombre}\\coloneq ${rotulo.numero}${rotulo.unidad}`;
  if (FUNCION.test(latex)) return latex.replace(FUNCION, '$1\\coloneq ');
  const [escrito, nombre] = ASIGNA.exec(latex) ?? [];
  const lista = escrito ? listaRedonda(latex) : null;
  if (lista) return lista;
  return escrito ? `${nombre}\\coloneq ${conSuUnidad(textoLlano(nombre!), latex.slice(escrito.length), sitio)}` : latex;
}

type NodoHoja = Pick<GraphNode, 'id' | 'order' | 'statement' | 'writes'>;

/** Whether a region stands before this one in reading order. */
export const antes = ([y, x]: Posicion, [suY, suX]: Posicion): boolean => y < suY || (y === suY && x < suX);

/** What stands above a formula, in reading order. */
export function nodosAntes({ id, doc }: Sitio, desde: Posicion): NodoHoja[] {
  const aqui = id === undefined ? undefined : doc?.graph.nodes.get(id);
  if (!aqui) return [];
  const arriba = [...doc!.graph.nodes.values()].filter((n) => antes(n.order, aqui.order) && !antes(n.order, desde));
  return arriba.sort((a, b) => (antes(a.order, b.order) ? -1 : 1));
}

/** The last region above that has something to say of a name: a law F = …, or its definition. */
export function ultimoAntes({ id, doc }: Sitio, sirve: (nodo: NodoHoja) => boolean): NodoHoja | undefined {
  const aqui = id === undefined ? undefined : doc?.graph.nodes.get(id);
  if (!aqui) return undefined;
  const vale = [...doc!.graph.nodes.values()].filter((n) => antes(n.order, aqui.order) && sirve(n));
  return vale.reduce<NodoHoja | undefined>((a, b) => (a && antes(b.order, a.order) ? a : b), undefined);
}

/** The formula of a region. */
export function formulaDe(id: string, { doc }: Sitio): string | null {
  const latex = doc?.regions?.get(id)?.data.latex;
  return typeof latex === 'string' ? latex : null;
}

const enCorto = (latex: string): string => abrevia(sinSobrantes(textoLlano(latex)).replace(/\s*=\s*/, ' = '), 30);

/** What gives a name a value with «=», above a formula. */
const dadaConIgual = (n: string, e: Sitio): NodoHoja | undefined =>
  ultimoAntes(e, ({ statement }) => {
    const { left } = ecuacion(statement) ?? {};
    return left?.type === 'id' && left.name === n;
  });

/** 1/f = 1/p + 1/q for a q: the last equation above that holds the name, when every other letter is given. */
function leyCon(nombre: string, e: Sitio, dada: (n: string) => boolean): NodoHoja | undefined {
  // the R of P·V = n·R·T needs no value of the sheet's own
  const vale = (n: string): boolean => dada(n) || CONSTANTES[n] !== undefined;
  return ultimoAntes(e, ({ statement }) => {
    const lados = ecuacion(statement);
    const letras = lados ? incognitas(lados, e, nombre, vale) : [];
    return letras.length > 1 && letras.includes(nombre) && letras.every((n) => n === nombre || vale(n));
  });
}

/** E_p = m·g·h below m = 5 kg: the law of a name, and its data, were all written with «=». */
export function esperaSusDatos(nombre: string, e: Sitio): boolean {
  const sinContar = (n: string): boolean => valorAqui(n, e) === undefined && dadaConIgual(n, e) !== undefined;
  const { right } = ecuacion(dadaConIgual(nombre, e)?.statement) ?? {};
  if (right) return [...freeNames(right).vars].some(sinContar);
  return esPregunta(nombre, e) && !!leyCon(nombre, e, (n) => valorAqui(n, e) !== undefined || sinContar(n));
}

/** «q =» */
const esPregunta = (nombre: string, { _st }: Sitio): boolean =>
  _st?.type === 'eval' && _st.expr.type === 'id' && _st.expr.name === nombre;

/** «q =» below 1/f = 1/p + 1/q and the values of its other letters: the law solved for it. */
function despejada(nombre: string, e: Sitio): { ley: string; latex: string } | null {
  const ley = esPregunta(nombre, e) ? leyCon(nombre, e, (n) => valorAqui(n, e) !== undefined) : undefined;
  const escrita = ley && formulaDe(ley.id, e);
  return escrita ? { ley: enCorto(escrita), latex: `${escrita}\\to ${nameToLatex(nombre)}` } : null;
}

/**
 * A name without value, and the law F = m·a above that gives it one: in the place of «F =», else where it stands, if its
 * letters have their values there.
 */
export function porSuLey(
  nombre: string,
  e: Sitio & { latex: string },
): { ley: string; latex: string; en?: string } | null {
  const ley = ultimoAntes(e, ({ statement }) => {
    const { left } = ecuacion(statement) ?? {};
    // f(x) = x² is a product until f is a function
    const cabeza = left?.type === 'bin' && left.implicit && left.right.type === 'group' ? left.left : left;
    return cabeza?.type === 'id' && cabeza.name === nombre;
  });
  const escrita = ley && formulaDe(ley.id, e);
  if (!escrita) return despejada(nombre, e);
  const sitio = { id: ley.id, doc: e.doc! };
  if (funcionAsignada(escrita, sitio))
    return { ley: enCorto(escrita), latex: comoDefinicion(escrita, sitio, true), en: ley.id };
  const { statement } = ley;
  const definida = comoDefinicion(escrita, e, true);
  const dicha = { ley: enCorto(escrita), latex: definida };
  const { id, doc } = e;
  if (esPregunta(nombre, e) && nombreConTodoDado({ id: id!, doc: doc!, _st: statement }))
    return { ...dicha, latex: `${definida}=${/=([^=]*)$/.exec(e.latex)?.[1] ?? ''}` };
  return nombreConTodoDado({ id: ley.id, doc: doc!, _st: statement }) ? { ...dicha, en: ley.id } : null;
}

/** The name in «V = R·I» below the values of R and I: it wants «:=». */
export const nombreCalculable = (s: RespuestaSimbolica | null): string | null => {
  const motivo = s && 'motivo' in s ? s.motivo : undefined;
  return motivo?.clase === 'sin-valor' && motivo.calculable ? motivo.nombre : null;
};

/** Two things are said to be equal, and nothing is asked. */
const afirma = (latex: string): boolean =>
  !latex.includes('\\coloneq') && /^[^=]+=[^=]*[^=\s][^=]*$/.test(latex) && !/\\(?:to|rightarrow)(?![a-z])/.test(latex);

/** P(A∪B) = P(A) + P(B) − P(A∩B), where A and B are any sets. */
export const esLeyDeConjuntos = (latex: string): boolean => /\\(?:cup|cap)(?![a-z])/.test(latex) && afirma(latex);

/** A law written below its letters' values, F = m·a: its right side was tried as a unit, and nobody asked for one. */
export const esLeyConValores = (latex: string, motivo?: Motivo): boolean =>
  motivo?.clase === 'letra-tapada' && afirma(latex);
