import { nameToLatex } from '../../../../core/escritura';
import { Evaluator } from '../../../../core/evaluador';
import { constantesDe } from '../../../../core/evaluador/constante-o-letra';
import { CONSTANTES, NOMBRE_PROPIO } from '../../../../core/evaluador/constantes';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { soloUnidades } from '../../../../core/evaluador/corrientes';
import { FIJOS } from '../../../../core/evaluador/factores';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { soloAbajo } from '../../../../core/evaluador/variables';
import { conLocales } from '../../../../core/grafo/ambito';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { quantity } from '../../../../core/unidades/magnitud';
import type { Dim, Quantity } from '../../../../core/unidades/tipos';
import { partePegadas } from '../../../../math/algebra/sympy/formula/pegadas';
import { valorEscrito } from '../../../../math/formulas/texfmt/coma';
import { ambitoAqui, ecuacion, unaVez, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion, nombreDe } from '../con-sentido';
import type { Duda, Otra } from '../lecturas';
import { comoSeDa } from '../unidades/como-se-da';
import { avisoDeFalta, deDato, faltaUnidad } from '../unidades/falta-unidad';
import { loMide } from './letras-de-libro';

/**
 * A letter with a value above that stands for something else in a formula which makes no sense with it: the R of nRT below
 * R := 5 Ω is the constant, and the V of P = I·V below a volume a voltage.
 */

const escrito = (q: Quantity): string => valorEscrito(Units.format(q, { sig: 4 }).texto);

const dimDe = (v: Valor | undefined): Dim | null => (isQuantity(v) ? v.dim : null);

/** What the letters of constants are called where the sheet has them; F alone is otherwise the farad. */
const SU_NOMBRE: Readonly<Record<string, string>> = { ...NOMBRE_PROPIO, F: 'F_c' };

interface Buscada {
  nombre: string | undefined;
  mide: Dim | null;
  /** What it would measure below other values. */
  mediria(ambito: Ambito): Dim | null;
}

const unidadPedida = ({ _st: s }: EstadoFormula): string | null =>
  s && 'unit' in s && s.unit ? soloUnidades(s.unit, []) : null;

/** A formula whose glued letters are products. */
export const enLetras = (e: EstadoFormula): Sentencia | null => (e._st ? partePegadas(e._st, e).st : null);

/** What a formula gives or looks for. */
export function queBusca(e: EstadoFormula): Buscada | null {
  const { _st: s, lastResult } = e;
  if (!lastResult?.needsSymbolic) {
    const mediria = (ambito: Ambito): Dim | null => dimDe(Evaluator.runStatement(s, ambito).value);
    return expresion(s) && { nombre: nombreDe(e), mide: dimDe(lastResult?.value), mediria };
  }
  const igualdad = ecuacion(enLetras(e));
  if (!igualdad) return null;
  const cmp: NodoCmp = { type: 'cmp', op: '=', left: igualdad.left, right: igualdad.right };
  const sinDuda = constantesDe(cmp, ambitoAqui(e));
  // n = P·V/(R·T) is asked for below a plain T as well
  const constantes = sinDuda.length > 0 ? sinDuda : constantesDe(cmp, ambitoAqui(e), undefined, () => true);
  const conEllas = (ambito: Ambito): Ambito =>
    conLocales(ambito, Object.fromEntries(constantes.map((n) => [n, constanteFisica(n)!])));
  const [nombre, ...mas] = [...freeNames(cmp).vars].filter(
    (n) => !FIJOS.has(n) && !constantes.includes(n) && valorAqui(n, e) === undefined,
  );
  if (nombre === undefined || mas.length > 0) return null;
  const mediria = (ambito: Ambito): Dim | null => queMiden([cmp], [nombre], conEllas(ambito))?.get(nombre)?.dim ?? null;
  return { nombre, mide: mediria(ambitoAqui(e)), mediria };
}

/** The formula with constants by their other names: mc² is m·c_luz². */
const conSuNombre = (latex: string, constantes: readonly string[]): string =>
  latex.replace(
    /\\(?:mathrm|text|operatorname)\{[^{}]*\}|\\[a-zA-Z]+|_(?:\w|\{[^{}]*\})|([a-zA-Z])(?!_)/g,
    (todo, letra: string | undefined, en: number) => {
      if (!letra || !constantes.includes(letra)) return todo;
      const otro = nameToLatex(SU_NOMBRE[letra]!);
      const antes = latex.slice(0, en);
      if (/\\frac(?:\{[^{}]*\}|\s*[a-z\d])?\s*$/i.test(antes)) return `{${otro}}`;
      return /(?<!\\[a-zA-Z]*)[a-zA-Z]$/.test(antes) ? `\\cdot ${otro}` : otro;
    },
  );

/** The press that takes some letters for the constants of physics. */
function sonConstantes(letras: readonly string[], e: EstadoFormula): Otra {
  // the c of Ec = hc/λ − W is none
  const [cabeza = ''] = nombreDe(e) === undefined ? [] : (/^.*?(?:=|\\coloneq)/.exec(e.latex) ?? []);
  return {
    boton: 'Es la constante',
    ayuda: letras.map((n) => CONSTANTES[SU_NOMBRE[n] ?? n]!.desc).join('. '),
    latex: cabeza + conSuNombre(e.latex.slice(cabeza.length), letras),
  };
}

/**
 * v = c/n beside a plain n, above another c: with the constant it measures what is called so, or asked for, and without it
 * not. The h of 75 km/h above a height h is the hour.
 */
function deMasAbajo(expr: Nodo, cabe: (q: Quantity) => boolean, ambito: Ambito): string[] {
  const letras = [...freeNames(expr).vars].filter((n) => Object.hasOwn(NOMBRE_PROPIO, n) && soloAbajo(n, ambito));
  const saleCon = (constantes: readonly string[]): boolean => {
    const suyas = Object.fromEntries(constantes.map((n) => [n, constanteFisica(n)!]));
    const valor = valorCon(expr, conLocales(ambito, suyas));
    return isQuantity(valor) && cabe(valor);
  };
  return letras.length > 0 && saleCon(letras) ? letras.filter((n) => !saleCon(letras.filter((l) => l !== n))) : [];
}

/** PV = nRT below R := 5 Ω, E = h·f = J below a height, and f = c/λ above a heat c. */
function constantes(e: EstadoFormula): Duda[] {
  const s = enLetras(e);
  const expr = expresion(s);
  // h alone asks for no constant
  if (!expr || expr.type === 'id' || e.lastResult?.needsSymbolic) return [];
  const [nombre, ambito, pedida] = [nombreDe(e), ambitoAqui(e), unidadPedida(e)];
  const valores = [...freeNames(expr).vars].map((n) => dimDe(valorAqui(n, e)));
  // R·(1/4 − 1/9) is something of the same kind as R
  const mide = (_: string, dim: Dim): boolean =>
    pedida
      ? dimEq(parseUnit(pedida).dim, dim, true)
      : loMide(nombre, dim) !== false || (nombre === undefined && valores.some((d) => d && dimEq(d, dim)));
  const name = nombre ?? 'x_0';
  const todas = constantesDe({ left: { type: 'id', name }, right: expr }, ambito, name, mide);
  const conSuValor = todas.filter((n) => valorAqui(n, e) !== undefined || soloAbajo(n, ambito));
  const cabe = ({ dim }: Quantity): boolean => (pedida ? mide(name, dim) : loMide(nombre, dim) === true);
  const tapadas = conSuValor.length > 0 ? conSuValor : deMasAbajo(expr, cabe, ambito);
  const otra = sonConstantes(tapadas, e);
  return tapadas.map((n) => {
    const suya = valorAqui(n, e);
    const aviso = isQuantity(suya)
      ? `«${n}» es aquí tu variable, ${escrito(suya)}, y no la constante.`
      : `«${n}» está definido más abajo.`;
    return { aviso, pide: true, otra };
  });
}

/** P = I·V below a volume V, and Q = m·c·ΔT below a side c := 12 cm of another exercise: with what laws call so they make sense. */
function deOtroEjercicio(e: EstadoFormula): Duda[] {
  const { lastResult } = e;
  const buscada = queBusca(e);
  const noSale = lastResult?.errorName === 'ErrorDimensional';
  if (!buscada || (buscada.mide ? loMide(buscada.nombre, buscada.mide) !== false : !noSale) || faltaUnidad(e))
    return [];
  const ambito = ambitoAqui(e);
  const conValor = [...new Set(nodosDe(enLetras(e)).flatMap((n) => [...freeNames(n).vars]))].flatMap((nombre) => {
    const valor = valorAqui(nombre, e);
    return nombre !== buscada.nombre && isQuantity(valor) ? [{ nombre, valor }] : [];
  });
  // ax = b below plain numbers is no law
  if ((conValor.length < 2 && !noSale) || conValor.every(({ valor }) => valor.isDimensionless())) return [];
  return conValor.flatMap(({ nombre, valor }): Duda[] => {
    const esLlano = valor.isDimensionless();
    // beside a value of its own that is told elsewhere
    if (esLlano && (valor.unit || !lastResult?.needsSymbolic)) return [];
    // (T_1 + T_2)/2 of two temperatures in °C lacks no other temperature
    const cuadra = (q: Quantity): boolean => {
      if (dimEq(q.dim, valor.dim)) return false;
      const suyo = buscada.mediria(conLocales(ambito, { [nombre]: q }));
      return suyo !== null && loMide(buscada.nombre, suyo) !== false;
    };
    const vale = `«${nombre}» es aquí tu variable, ${escrito(valor)}`;
    const fisica = constanteFisica(SU_NOMBRE[nombre] ?? nombre);
    if (fisica && cuadra(fisica))
      return [{ aviso: `${vale}, y no la constante.`, pide: true, otra: sonConstantes([nombre], e) }];
    const unidad = letraDeLey(nombre)?.mide.find((u) => cuadra(quantity(valor.si, u)));
    if (!unidad) return [];
    if (!esLlano) {
      const aviso = `${vale}. Si en esta fórmula es otra cosa, dale su valor justo encima o ponle otro nombre.`;
      return [{ aviso, aLaVista: true, pide: true, define: nombre }];
    }
    const llano = { letra: nombre, que: nombre, valor: valor.si };
    return [avisoDeFalta(deDato([[llano, comoSeDa(nombre, unidad, valor.si, [])]], e))];
  });
}

export const otraCosa = unaVez((e: EstadoFormula): Duda[] => {
  if (!e.lastResult || !e._st) return [];
  const tapadas = constantes(e);
  return tapadas.length > 0 ? tapadas : deOtroEjercicio(e);
});
