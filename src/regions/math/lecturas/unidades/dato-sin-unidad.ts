import type { Contexto } from '../../../../core/evaluador/contexto';
import { cientificaVolada } from '../../../../core/evaluador/frase';
import { isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { toText } from '../../../../core/lenguaje/imprime';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { D, dimDiv, dimEq, dimIsZero, dimPow } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { type Dim, Quantity, Unit } from '../../../../core/unidades/tipos';
import { datosDe, datosLlanos, seDa, sumas } from '../../../../math/formulas/dato-llano';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { ambitoAqui, formulaDe, ultimoAntes, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { trasNumeros } from '../grados/marca';
import type { Duda, Remedio } from '../lecturas';
import { loMide } from '../letras/letras-de-libro';
import { ayudaDeUnidad, conUnidadEscrita } from './sin-su-unidad';

/** The unit that a name lacks whatever stands beside it, where one word tells it. */
function suUnidad(nombre: string): string | undefined {
  const letra = letraDeLey(nombre);
  const [unidad, ...otras] = letra?.falta ? letra.mide : [];
  return otras.length === 0 && unidad && /^[\w/^]+$/.test(unidad) ? unidad : undefined;
}

/** The unit that a plain number lacks, in the form of the registry. */
function unidadPara(dim: Dim, junto: Quantity, otros: Quantity, { si }: Quantity, esDiferencia: boolean): string {
  const [suma, resto] = [junto, otros].map((q) => Units.format(q).unidadCruda);
  // 20 beside kelvins is the temperature of a room
  if (dimEq(dim, parseUnit('K').dim) && !esDiferencia) return junto.unit?.offset ? suma! : si < 200 ? 'degC' : 'K';
  if (!resto) return suma!;
  // km over h, where the sheet counts in them
  const dicha = /^[a-zA-Z]+$/.test(resto) && /^[a-zA-Z]+$/.test(suma!) ? parseUnit(`${suma}/${resto}`) : null;
  return dicha && dicha.factor !== 1 && dimEq(dicha.dim, dim)
    ? `${suma}/${resto}`
    : Units.format(new Quantity(1, dim)).unidadCruda;
}

interface Falta {
  nombre: string;
  unidad: string;
}

interface Termino {
  q: Quantity | null;
  /** What it comes to when a name counts for something else. */
  con(nombre: string, q: Quantity): Quantity | null;
  /** Its plain numbers that have a name. */
  dudosos: [nombre: string, q: Quantity][];
}

function terminoDe(n: Nodo, e: EstadoFormula): Termino {
  const ambito = ambitoAqui(e);
  const valor = (en: typeof ambito): Quantity | null => {
    const value = valorCon(n, en);
    return isQuantity(value) ? value : null;
  };
  const dudosos = [...freeNames(n).vars].flatMap((nombre): Termino['dudosos'] => {
    const q = valorAqui(nombre, e);
    return isQuantity(q) && !q.unit && dimIsZero(q.dim) ? [[nombre, q]] : [];
  });
  return { q: valor(ambito), dudosos, con: (nombre, q) => valor(conLocales(ambito, { [nombre]: q })) };
}

/** The datum without unit of a term, and the one with which that can be added to another. */
function faltaEn({ q, dudosos, con }: Termino, junto: Quantity): Falta | null {
  if (!q || dimEq(q.dim, junto.dim, true)) return null;
  for (const [nombre, suyo] of dudosos) {
    // how often the name is a factor: twice in v²
    const metros = con(nombre, new Quantity(suyo.si, parseUnit('m').dim));
    const veces = metros ? dimDiv(metros.dim, q.dim)[0]! : 0;
    const dim = veces ? dimPow(dimDiv(junto.dim, q.dim), 1 / veces) : [Number.NaN];
    const solo = dudosos.length === 1 && dimIsZero(q.dim, true);
    if (!dim.every(Number.isInteger) || !((solo && seDa(dim, junto.dim)) || loMide(nombre, dim))) continue;
    const otros = veces === 1 ? q : junto;
    return { nombre, unidad: unidadPara(dim, junto, otros, suyo, nombre.startsWith('Delta')) };
  }
  return null;
}

/** v₀·t + ½·a·t² below v₀ := 0: the terms without such a datum tell what the others have to measure. */
function loQueFalta(e: EstadoFormula, expr: Nodo): Falta | null {
  for (const suma of sumas(expr)) {
    const terminos = suma.map((n) => terminoDe(n, e));
    const seguros = terminos.flatMap(({ q, dudosos }) => (q && dudosos.length === 0 ? [q] : []));
    const junto = seguros.find(({ dim }) => !dimIsZero(dim, true)) ?? seguros[0];
    for (const t of terminos) {
      const falta = junto ? faltaEn(t, junto) : null;
      if (falta) return falta;
    }
    // where all of them have one, its letter tells: v in m/s
    for (const [nombre] of junto ? [] : terminos.flatMap((t) => t.dudosos)) {
      const unidad = suUnidad(nombre);
      if (unidad) return { nombre, unidad };
    }
  }
  return null;
}

/** «20 °C», as it is read. */
function conEsaUnidad({ si }: Quantity, unidad: string): string {
  const { dim, factor, offset } = parseUnit(unidad);
  const q = new Quantity(si * factor + offset, dim, new Unit(dim, factor, offset, unidad));
  return cientificaVolada(comaEnTexto(Units.format(q).texto));
}

/** Says which datum of a sum lacks its unit, and writes it where the datum has its value. */
export function datoSinUnidad(e: EstadoFormula): Remedio | null {
  const { _st: s, lastResult } = e;
  if (lastResult?.errorName !== 'ErrorDimensional' || !s || !('expr' in s) || !s.expr) return null;
  const falta = loQueFalta(e, s.expr);
  if (!falta) return null;
  const { nombre, unidad } = falta;
  const escrito = conEsaUnidad(valorAqui(nombre, e) as Quantity, unidad);
  const cambia = conUnidadEscrita(nombre, unidad, e);
  return cambia
    ? { pide: `a «${nombre}» le falta su unidad`, boton: `Son ${escrito}`, ayuda: ayudaDeUnidad(nombre), ...cambia }
    : { explica: `A «${nombre}» le falta su unidad: aquí tendría que valer ${escrito}. ${lastResult.error}` };
}

/** A letter or a parenthesis that a number multiplies without a sign. */
const PEGADO = /(\\mathrm\{[^{}]*\}) ?(?=[a-zA-Z(]|\\(?!cdot|times|right|,|degree)[a-z])/;

export const enLatex = (unidad: string): string =>
  `\\,\\mathrm{${unidad.replace('ohm', 'Ω').replace(/[*·]/g, '\\cdot ')}}`;

/** «\frac Q2»: the figure that is all of a numerator or denominator gets the braces that its unit needs. */
const ARRIBA = /\\frac\s*(\d)/g;
const ABAJO = /(\\frac\s*(?:\{(?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*\}|\\[a-zA-Z]+|[a-zA-Z]))\s*(\d)/g;
const conLlaves = (latex: string): string => latex.replace(ARRIBA, '\\frac{$1}').replace(ABAJO, '$1{$2}');

/** The formula with a unit behind one of its numbers. */
export const conUnidadTras = (latex: string, s: Sentencia, numero: Nodo, unidad: string): string | null =>
  trasNumeros(toText(numero).length > 1 ? latex : conLlaves(latex), s, new Set([numero]), enLatex(unidad))?.replace(
    PEGADO,
    '$1\\cdot ',
  ) ?? null;

/** v·t − 4,9·t² among measures: the unit that a written number lacks, here or in the rule of the function that is called. */
export function numeroSinUnidad(e: EstadoFormula): Remedio | null {
  const { _st: s, lastResult, id, doc, latex } = e;
  if (lastResult?.errorName !== 'ErrorDimensional' || !s || !('expr' in s) || !s.expr) return null;
  const { expr } = s;
  const f = expr.type === 'call' ? valorAqui(expr.name, e) : undefined;
  const esRegla = f !== undefined && isFn(f) && f.body !== undefined && expr.type === 'call';
  const donde = esRegla ? ultimoAntes(e, ({ writes }) => writes === expr.name) : { id, statement: s };
  const suya = donde && (donde.id === id ? latex : formulaDe(donde.id, e));
  const ctx = doc.graph.ctx as Contexto;
  const datos = esRegla
    ? (datosLlanos(f.body, f.params[0]!, f.scope ?? null, ctx)?.datos ?? [])
    : datosDe(expr, ambitoAqui(e), ctx);
  const [dato, otro] = datos;
  if (!dato?.numero || otro || !suya || !donde?.statement) return null;
  const nueva = conUnidadTras(suya, donde.statement, dato.numero, dato.unidad);
  if (!nueva) return null;
  const escrito = comaEnTexto(dato.escrito);
  return {
    pide: `a «${escrito}» le falta su unidad`,
    boton: `Son ${escrito} ${Units.bonito(dato.unidad)}`,
    ayuda: donde.id === id ? 'Pone la unidad en esta fórmula' : 'Pone la unidad en la fórmula de la función',
    latex: nueva,
    ...(donde.id !== id && { en: donde.id }),
  };
}

const esGrado = (q: Valor | undefined): boolean => isQuantity(q) && dimEq(q.dim, D.temperatura);

/** T − T₀ below T₀ := 0: beside kelvins that is the zero of the absolute scale, and a class may mean 0 °C. */
export function ceroSinEscala(e: EstadoFormula): Duda[] | null {
  const { _st: s, lastResult } = e;
  if (!s || !('expr' in s) || !s.expr || lastResult?.error || lastResult?.needsSymbolic) return null;
  for (const suma of sumas(s.expr)) {
    const cero = suma.find((n) => {
      const q = n.type === 'id' && !n.name.startsWith('Delta') ? valorAqui(n.name, e) : undefined;
      return isQuantity(q) && q.si === 0 && !q.unit && dimIsZero(q.dim);
    });
    if (cero?.type !== 'id' || !suma.some((n) => esGrado(terminoDe(n, e).q ?? undefined))) continue;
    const cambia = conUnidadEscrita(cero.name, 'degC', e);
    const otra = cambia && { otra: { boton: 'Son 0 °C', ayuda: ayudaDeUnidad(cero.name), ...cambia } };
    return [{ aviso: `«${cero.name}» vale 0 sin unidad, y aquí se leyó como 0 K.`, ...otra }];
  }
  return null;
}
