import { numeroEscrito } from '../../core/comun/bloque';
import { nombreTecleado } from '../../core/escritura';
import { calcula } from '../../core/evaluador/calcula';
import { conSusVueltas } from '../../core/evaluador/como-formula';
import { type Ambito, type Aviso, type Contexto, capa } from '../../core/evaluador/contexto';
import { sinGrupo, soloUnidades } from '../../core/evaluador/corrientes';
import { evaluate, MAX_GASTO } from '../../core/evaluador/despacho';
import { aplicaUnidad } from '../../core/evaluador/destino';
import { muestra } from '../../core/evaluador/muestra';
import { isFn, isMatrix, isNumber, isQuantity, type Valor, vec } from '../../core/evaluador/valores';
import type { Respuesta } from '../../core/grafo/tipos';
import { recorre } from '../../core/lenguaje/arbol';
import { ALIAS } from '../../core/lenguaje/funciones';
import { freeNames } from '../../core/lenguaje/nombres';
import type { Nodo, NodoCall, NodoId, Sentencia } from '../../core/lenguaje/tipos';
import { format } from '../../core/unidades/formato';
import { scalar } from '../../core/unidades/magnitud';
import { isUnit } from '../../core/unidades/registro';
import type { Quantity } from '../../core/unidades/tipos';
import { avisoDeDatos, datosLlanos } from '../../math/formulas/dato-llano';
import { conEuler } from '../../math/formulas/euler';
import {
  avisoDeEscritura,
  avisoDeLetra,
  avisosDeLectura,
  compruebaLlamadas,
  type Hoja,
  lecturasDe as lecturasDeTextos,
  leeMedidas,
  nombreDeHoja,
  nombresDeFormula,
  partirLista,
  sinParentesis,
  valor,
} from '../../math/formulas/lectura-llana';
import {
  admiteUnidad,
  enPlural,
  enSuMedida,
  gradosJuntoA,
  seMide,
  type UnidadDicha,
  unidadPorSuLetra,
  unidadQueFalta,
} from '../../math/formulas/unidad-de-variable';
import { avisoDeQuietas, letrasQuietas } from '../../math/formulas/variable-sugerida';
import { columnaExportada, tituloDe } from './datos';
import { demasiados, esListaDeNumeros, listaDeNumeros, MAX_FILAS, valoresDeRango } from './filas';
import { sinNombre } from './sin-nombre';
import { consejoDeUnidad, tituloPorNombre, unidadEscrita } from './sin-valores';
import type { CeldaTabla, DatosTabla, ExtraTabla } from './tipos';

/** Significant digits of the cells and of the exported vector. */
const SIG = 6;
/** Node evaluations that one table may spend: about a second, since it is computed again while somebody types. */
const PRESUPUESTO = 2e6;

/** What a column computes. */
export interface Calculada {
  expr: Nodo;
  /** The unit written behind "=". */
  unit: Nodo | null;
}

type Calculo = Pick<DatosTabla, 'name' | 'variable' | 'from' | 'to' | 'step' | 'values' | 'columns' | 'exportCol'> & {
  /** The unit with which somebody has typed the numbers of the range, which keep none. */
  escrita?: string;
};

const variableDe = (t: Pick<DatosTabla, 'variable'>): string =>
  nombresDeFormula(nombreDeHoja(t.variable) ?? t.variable);

const motivo = (error: unknown): string => {
  if (!(error instanceof Error)) return String(error);
  if (error.name !== 'NecesitaSimbolico') return error.message;
  return 'Esto lo responde el motor simbólico, y la tabla solo calcula con números.';
};

// --- reading -----------------------------------------------------------------------------------------------------

const sonDatos = (x: string): string =>
  `Aquí va una expresión en ${x}. Unos datos medidos se escriben más arriba en una fórmula, «D := [1.2; 1.5; 1.9]», y aquí «D[${x}]», con ${x} desde 1.`;

/** The expression of a column; null when it is empty. Throws a sentence when it cannot be used. */
function nodoDe(
  escrito: string,
  t: Pick<DatosTabla, 'variable'>,
  hoja: Hoja,
  ambito: Ambito | null = null,
): Calculada | null {
  const texto = sinNombre(escrito, t.variable, hoja).trim();
  if (!texto) return null;
  if (esListaDeNumeros(texto)) throw new Error(sonDatos(t.variable));
  let sentencia: Sentencia;
  try {
    sentencia = leeMedidas(texto, ambito, hoja);
  } catch (error) {
    throw new Error(`No entiendo «${texto}»: ${motivo(error).replace(/\.$/, '')}.`);
  }
  if (sentencia.type !== 'eval') throw new Error('Escribe solo la expresión (sin «:=»).');
  compruebaLlamadas(texto, [t.variable], hoja);
  const { unit } = sentencia;
  const variable = variableDe(t);
  const expr = hoja.esVariable?.(`${variable}e`) ? sentencia.expr : conEuler(sentencia.expr, [variable]);
  if (expr.type !== 'id' || expr.name === variable || !hoja.isFunction?.(expr.name)) return { expr, unit };
  // A function alone is meant at each row.
  return { expr: { type: 'call', name: expr.name, args: [{ type: 'id', name: variable }] }, unit };
}

/** Whether a column only says the variable again, maybe in a unit: t, t·min. Nobody has to work that out. */
export function soloVariable(escrito: string, t: Pick<DatosTabla, 'variable'>, hoja: Hoja): boolean {
  const variable = variableDe(t);
  const esElla = (n: Nodo): boolean => n.type === 'id' && n.name === variable;
  const esUnidad = (n: Nodo): boolean => {
    const ids: NodoId[] = [];
    return soloUnidades(n, ids) !== null && !ids.some(({ name }) => hoja.esVariable?.(name));
  };
  const dice = (nodo: Nodo): boolean => {
    const n = sinGrupo(nodo);
    if (n.type !== 'bin') return esElla(n);
    if (n.op !== '*' && n.op !== '/') return false;
    return (dice(n.left) && esUnidad(n.right)) || (n.op === '*' && esUnidad(n.left) && dice(n.right));
  };
  try {
    const expr = nodoDe(escrito, t, hoja)?.expr;
    if (!expr) return false;
    return dice(expr);
  } catch {
    return false;
  }
}

/** The names that the table reads of its sheet. A text that does not parse reads nothing. */
export function lecturasDe(t: Calculo, hoja: Hoja): ReturnType<typeof lecturasDeTextos> {
  const variable = [variableDe(t)];
  return lecturasDeTextos(
    [...t.columns.map(({ expr }) => [sinNombre(expr, t.variable, hoja), variable] as const), [t.values, []]],
    hoja,
  );
}

/** A number as people write it in a field: "0,5", "2*pi". Null when it is none. */
export function leeNumero(texto: string): number | null {
  try {
    const escrito = numeroEscrito(texto);
    if (Number.isFinite(escrito)) return escrito;
    const v = valor(texto, { hoja: {} });
    return isNumber(v) && Number.isFinite(v.si) ? v.si : null;
  } catch {
    return null;
  }
}

// --- rows --------------------------------------------------------------------------------------------------------

const CON_UNIDAD = /^\s*[+\-−]?\d[\d.,]*(?:e[+-]?\d+)?\s*[^\d\s.,;]/i;

/** A comma with a blank behind it is none of a number. */
const SEPARADA = /;|,\s/;

function valoresDeExpresion(texto: string, ambito: Ambito | null, ctx: Contexto, hoja: Hoja): Valor[] {
  const partes = partirLista(texto);
  // 10 mA; 20 mA; 30 mA, and also 0; 1/2; π
  if (partes.length > 1 && (SEPARADA.test(sinParentesis(texto)) || partes.every((p) => CON_UNIDAD.test(p)))) {
    if (partes.length > MAX_FILAS) throw demasiados(partes.length);
    return partes.flatMap((p) => valoresDeExpresion(p, ambito, ctx, hoja));
  }
  const s = leeMedidas(texto, ambito, hoja);
  if (!('expr' in s) || !s.expr) {
    throw new Error('La lista de valores debe ser números o una expresión que dé un vector.');
  }
  const valor = evaluate(s.expr, ambito, ctx);
  if (isQuantity(valor)) return [valor];
  if (!isMatrix(valor)) throw new Error('La lista de valores debe dar un vector o números.');
  const entradas = valor.data.flat();
  if (entradas.length > MAX_FILAS) throw demasiados(entradas.length);
  return entradas;
}

/** The value of the variable in each row. Throws a sentence when the list or the range gives none. */
function valoresX(t: Calculo, ambito: Ambito | null, ctx: Contexto, hoja: Hoja): Valor[] {
  const texto = t.values.trim();
  if (!texto) return valoresDeRango(t).map(scalar);
  return listaDeNumeros(texto)?.map(scalar) ?? valoresDeExpresion(texto, ambito, ctx, hoja);
}

// --- cells -------------------------------------------------------------------------------------------------------

const VACIA: CeldaTabla = { texto: '', completo: '', num: Number.NaN, error: null };
const fallida = (error: string): CeldaTabla => ({ texto: '—', completo: '', num: Number.NaN, error });

/** One column while the rows are computed. */
class ColumnaEnCuenta {
  readonly magnitudes: (Quantity | null)[] = [];
  unidad = '';
  private cruda = '';
  private fallo = '';
  falta: UnidadDicha | null = null;

  constructor(
    readonly formula: Calculada | null,
    readonly error: string | null,
  ) {}

  /** Why no row at all has a value but 0; null when one has, or when the expression itself is at fault. */
  sinValores(t: Calculo, hoja: Hoja, valores: readonly Valor[], ambito: Ambito | null, ctx: Contexto): string | null {
    const variable = variableDe(t);
    // 0 goes with every unit: its row says nothing of the others
    const dicen = valores.map((v) => !isQuantity(v) || v.si !== 0);
    const x = valores[dicen.lastIndexOf(true)];
    const escribible = (falta: UnidadDicha | null): UnidadDicha | null =>
      falta && this.escribible(enSuMedida(falta, this.formula!.expr, ambito, ctx, variable, t.escrita), hoja);
    const llana = isNumber(x) ? x.si : null;
    if (this.formula && llana !== null && this.magnitudes.some((q) => q && !seMide(q))) {
      this.falta = escribible(unidadQueFalta(this.formula.expr, variable, llana, ambito, ctx));
      if (this.falta) return consejoDeUnidad(variable, this.falta);
    }
    if (!this.formula || !this.fallo || this.magnitudes.some((q, i) => q !== null && dicen[i])) return null;
    const { expr } = this.formula;
    const titulo = tituloPorNombre(expr, variable, t.columns, hoja.esVariable);
    if (titulo) return titulo;
    if (llana !== null) this.falta = escribible(unidadQueFalta(expr, variable, llana, ambito, ctx));
    if (this.falta) return consejoDeUnidad(variable, this.falta);
    const llanos = llana === null ? null : datosLlanos(expr, variable, ambito, ctx);
    return llanos ? avisoDeDatos(llanos) : this.fallo;
  }

  /** What its unit says of the variable where every row has a value: ½·g·t² in m/s² counts no seconds. */
  duda(t: Calculo, hoja: Hoja, valores: readonly Valor[], ambito: Ambito | null, ctx: Contexto): string | null {
    const x = valores.at(-1);
    if (!this.formula || this.falta || !x || !isQuantity(x) || !x.isDimensionless()) return null;
    const variable = variableDe(t);
    const grados = gradosJuntoA(this.formula.expr, variable, ambito, ctx);
    if (grados || (parecenGrados(valores) && seVeEnGrados(this.formula.expr, variable, ambito))) {
      this.falta = this.escribible({ unidad: 'deg', nombre: 'grados' }, hoja);
      const letra = nombreTecleado(variable);
      return `«${letra}» cuenta aquí radianes: si son grados, escribe «${letra}*${this.falta!.unidad}» en su lugar.`;
    }
    if (!this.unidad) return null;
    const falta = unidadPorSuLetra(this.formula.expr, variable, ambito, ctx);
    this.falta = this.escribible(falta && enSuMedida(falta, this.formula.expr, ambito, ctx, variable, t.escrita), hoja);
    return this.falta && consejoDeUnidad(variable, this.falta);
  }

  /** «5m» below a mass m: how its letters were taken, where another reading is near. */
  lectura(
    escrita: string,
    variable: string,
    fila: Ambito,
    ctx: Contexto,
    conUnidad: ReadonlySet<string>,
  ): string | null {
    const avisos: Aviso[] = [];
    try {
      if (this.formula) evaluate(this.formula.expr, fila, { ...ctx, avisos });
    } catch {
      // its cells say why they have no value
    }
    const suyas = new Set([...conUnidad, ...unidadesDeVariable(this.formula?.expr, variable)]);
    const dudosos = avisos.filter(({ clave }) => !suyas.has(clave.replace(/^suelta:/, '')));
    return avisosDeLectura(dudosos, escrita)[0] ?? null;
  }

  private escribible(falta: UnidadDicha | null, hoja: Hoja): UnidadDicha | null {
    return falta && { ...falta, unidad: unidadEscrita(falta.unidad, hoja.esVariable) };
  }

  celda(ambito: Ambito, ctx: Contexto): CeldaTabla {
    let magnitud: Quantity | null = null;
    let celda = VACIA;
    if (this.error !== null) celda = fallida(this.error);
    else if (this.formula) {
      try {
        magnitud = this.calcula(this.formula, ambito, ctx);
        celda = this.escribe(magnitud);
      } catch (error) {
        magnitud = null;
        this.fallo = motivo(error);
        celda = fallida(this.fallo);
      }
    }
    this.magnitudes.push(magnitud);
    return celda;
  }

  private calcula({ expr, unit }: Calculada, ambito: Ambito, ctx: Contexto): Quantity {
    ctx.marcas = { infinito: false };
    const valor = conSusVueltas(calcula(expr, ambito, ctx), expr, ambito, ctx, unit);
    const v = unit ? aplicaUnidad(valor, unit, ambito, ctx) : valor;
    if (isQuantity(v)) return v;
    const clase = isMatrix(v) ? 'una matriz' : isFn(v) ? 'una función' : 'otro tipo';
    throw new Error(`el valor no es un número sino ${clase}`);
  }

  /** The unit stands in the header, so every cell is written in the column's. */
  private escribe(q: Quantity): CeldaTabla {
    let f = format(q, { sig: SIG });
    if (!this.unidad && Number.isFinite(f.valor)) {
      this.unidad = f.unidad;
      this.cruda = f.unidadCruda;
    } else if (f.unidad && f.unidadCruda !== this.cruda) f = format(q, { sig: SIG, unidad: this.cruda });
    const celda = { completo: f.texto, num: f.valor, error: null };
    if (f.unidad && f.unidad !== this.unidad) return { ...celda, texto: f.texto, ajena: true };
    return { ...celda, texto: f.texto.slice(0, f.texto.length - f.unidad.length).trimEnd() };
  }
}

/** The units of v·(t*segundo): whoever wrote them there meant them. */
function unidadesDeVariable(expr: Nodo | undefined, variable: string): string[] {
  const ids: NodoId[] = [];
  if (expr)
    recorre(expr, (n) => {
      if (n.type === 'bin' && n.op === '*' && n.left.type === 'id' && n.left.name === variable)
        soloUnidades(n.right, ids);
      return undefined;
    });
  return ids.map(({ name }) => name);
}

/** 0, 30, 60, 90: nobody counts radians so. */
const parecenGrados = (valores: readonly Valor[]): boolean =>
  valores.every((v) => isNumber(v) && v.si % 5 === 0) && valores.some((v) => isQuantity(v) && Math.abs(v.si) >= 30);

const esDeAngulo = ({ name }: NodoCall): boolean => /^(?:sin|cos|tan|cot|sec|csc)$/.test(ALIAS.get(name) ?? name);

function soloDe(expr: Nodo, variable: string): boolean {
  const { vars } = freeNames(expr);
  return vars.size === 1 && vars.has(variable);
}

/** sen x and cos 2x, whose angle is the plain variable; in sen(πx/180) somebody has seen to it. */
function seVeEnGrados(expr: Nodo, variable: string, ambito: Ambito | null): boolean {
  let hay = false;
  recorre(expr, (n) => {
    if (n.type !== 'call') return undefined;
    if (esDeAngulo(n)) hay ||= n.args.some((a) => soloDe(a, variable));
    else hay ||= ambito !== null && enSuFuncion(n, variable, ambito);
    return undefined;
  });
  return hay;
}

/** f(x) below f(x) := 5·sen x, whose letter stands nowhere else than in the sine. */
function enSuFuncion({ name, rawName = name, args }: NodoCall, variable: string, ambito: Ambito): boolean {
  const f = ambito.get(rawName);
  if (!f || !isFn(f) || !f.body) return false;
  return f.params.some((p, i) => {
    const dado = args[i];
    return !!dado && soloDe(dado, variable) && seVeEnGrados(f.body, p, null) && !fueraDeAngulos(f.body, p);
  });
}

function fueraDeAngulos(expr: Nodo, letra: string): boolean {
  let fuera = false;
  recorre(expr, (n) => {
    fuera ||= n.type === 'id' && n.name === letra;
    return n.type === 'call' && esDeAngulo(n) ? [] : undefined;
  });
  return fuera;
}

/** Below V := 2 L a table of 12/V over x has the same number in each row: what could have been meant. */
function quietas(
  t: Calculo,
  columnas: readonly ColumnaEnCuenta[],
  filas: number,
  ambito: Ambito | null,
): Pick<ExtraTabla, 'duda' | 'recorre'> | null {
  const variable = variableDe(t);
  const suyas = columnas.flatMap((c, j) => (c.formula && c.formula.expr.type !== 'id' ? [{ j, ...c.formula }] : []));
  const letras =
    filas < 2
      ? []
      : letrasQuietas(
          suyas.map(({ expr }) => expr),
          variable,
          ambito,
        );
  if (letras.length === 0) return null;
  const dicen = avisoDeQuietas(`La columna «${tituloDe(t.columns[suyas[0]!.j]!)}»`, t.variable, letras);
  return letras.length === 1
    ? { duda: dicen, recorre: letras[0]! }
    : { duda: `${dicen} Escribe en «Variable» la letra que cambia.` };
}

type DeRadianes = (expr: Nodo, variable: string) => string | undefined;

function enGrados(
  t: Calculo,
  columnas: readonly ColumnaEnCuenta[],
  dice: DeRadianes = () => undefined,
): Pick<ExtraTabla, 'duda'> | null {
  for (const [j, { formula }] of columnas.entries()) {
    const duda = formula && dice(formula.expr, variableDe(t));
    if (duda) return { duda: `Columna «${tituloDe(t.columns[j]!)}»: ${duda}` };
  }
  return null;
}

function enCuenta(expr: string, t: Calculo, hoja: Hoja, ambito: Ambito | null): ColumnaEnCuenta {
  try {
    return new ColumnaEnCuenta(nodoDe(expr, t, hoja, ambito), null);
  } catch (error) {
    return new ColumnaEnCuenta(null, motivo(error));
  }
}

/** Somebody typed «60 min» as the end of the range, and the column of the variable counts plain numbers. */
function delRango({ escrita = '', variable, columns }: Calculo): UnidadDicha | null {
  const sola = isUnit(escrita) && columns.some(({ expr }) => expr.trim() === variable);
  return sola ? { unidad: escrita, nombre: enPlural(escrita) } : null;
}

/** The units in which a column of its own counts the variable, «t*min»: its heading shows them, and nobody doubts them. */
const unidadesEnCabecera = (t: Calculo, hoja: Hoja): ReadonlySet<string> =>
  new Set(t.columns.flatMap(({ expr }) => (soloVariable(expr, t, hoja) ? expr.match(/[\p{L}°%]+/gu) : null) ?? []));

// --- the whole table ---------------------------------------------------------------------------------------------

function exporta(t: Calculo, columnas: ColumnaEnCuenta[], ctx: Contexto): Respuesta {
  if (!t.name) return {};
  if (!nombreDeHoja(t.name)) {
    const regla = 'letras, dígitos y guion bajo, empezando por letra';
    return { error: `El nombre «${t.name}» no es válido (${regla}).` };
  }
  const j = columnaExportada(t);
  const magnitudes = columnas[j]!.magnitudes;
  if (magnitudes.length === 0) return { error: `La tabla no tiene filas: «${t.name}» queda sin valor.` };
  const completas = magnitudes.filter((q) => q !== null);
  if (completas.length < magnitudes.length) {
    const titulo = tituloDe(t.columns[j]!) || String(j + 1);
    return {
      error: `La columna «${titulo}» tiene celdas sin valor: «${t.name}» no se puede exportar como vector.`,
    };
  }
  const value = vec(completas);
  const { latex, texto } = muestra(value, { ...ctx, sig: SIG });
  return { value, display: { latex, texto } };
}

/**
 * Computes the rows, and the vector when the table has a name. Every failure comes back as text. `enRadianes` tells of an
 * angle in a column that may be meant in degrees.
 */
export function evaluar(
  t: Calculo,
  ambito: Ambito | null,
  contexto: Contexto,
  hoja: Hoja,
  enRadianes?: DeRadianes,
): Respuesta {
  const extra: ExtraTabla = { rows: [], units: [], colErrors: [], sinValores: [] };
  // One depth below the top, where the count of the work goes on from cell to cell.
  const ctx: Contexto = { ...contexto, depth: 1, textoEn: 2, gasto: { n: MAX_GASTO - PRESUPUESTO }, avisos: undefined };
  let valores: Valor[];
  try {
    valores = valoresX(t, ambito, ctx, hoja);
  } catch (error) {
    return { error: motivo(error), extra };
  }
  const variable = variableDe(t);
  const alLeer = capa(ambito, variable, valores[0] ?? scalar(1));
  const columnas = t.columns.map(({ expr }) => enCuenta(expr, t, hoja, alLeer));
  extra.rows = valores.map((x) => {
    const fila = capa(ambito, variable, x);
    return columnas.map((c) => c.celda(fila, ctx));
  });
  extra.units = columnas.map((c) => c.unidad || undefined);
  extra.colErrors = columnas.map((c) => c.error);
  extra.sinValores = columnas.flatMap((c, j) => {
    const porque = c.sinValores(t, hoja, valores, ambito, ctx);
    return porque ? [`Columna «${tituloDe(t.columns[j]!)}»: ${porque}`] : [];
  });
  if (!extra.sinValores.length) {
    const conUnidad = unidadesEnCabecera(t, hoja);
    const dudas = columnas.map(
      (c, j) =>
        c.duda(t, hoja, valores, ambito, ctx) ??
        (c.error === null
          ? (avisoDeEscritura(t.columns[j]!.expr) ??
            avisoDeLetra(t.columns[j]!.expr, capa(ambito, variable, valores.at(-1))))
          : null) ??
        c.lectura(t.columns[j]!.expr, variable, capa(ambito, variable, valores.at(-1)), ctx, conUnidad),
    );
    const j = dudas.findIndex(Boolean);
    const { unidad = '' } = columnas[j] ?? {};
    if (j >= 0) extra.duda = `Columna «${tituloDe(t.columns[j]!)}»${unidad && ` en ${unidad}`}: ${dudas[j]}`;
    else Object.assign(extra, quietas(t, columnas, valores.length, ambito) ?? enGrados(t, columnas, enRadianes));
  }
  const falta = columnas.find((c) => c.falta)?.falta ?? (extra.sinValores.length || extra.duda ? null : delRango(t));
  if (falta) {
    const suyas = columnas.flatMap(({ formula, falta: suya }, j) =>
      suya?.unidad === falta.unidad || (formula && admiteUnidad(formula.expr, variable, falta.unidad, ambito, ctx))
        ? [j]
        : [],
    );
    extra.falta = { variable: t.variable, ...falta, columnas: suyas };
    if (!extra.sinValores.length) extra.duda ??= consejoDeUnidad(t.variable, falta);
  }
  return { ...exporta(t, columnas, ctx), extra };
}
