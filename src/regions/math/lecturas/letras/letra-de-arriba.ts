import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { FIJOS } from '../../../../core/evaluador/factores';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { queMiden } from '../../../../core/evaluador/miden';
import { muestra } from '../../../../core/evaluador/muestra';
import { isMatrix, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import type { Resultado } from '../../../../core/grafo/tipos';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { parseUnit } from '../../../../core/unidades/lee';
import { quantity } from '../../../../core/unidades/magnitud';
import { type Dim, Quantity } from '../../../../core/unidades/tipos';
import { conConstantes } from '../../../../math/algebra/sympy/formula/constante-tapada';
import { partePegadas } from '../../../../math/algebra/sympy/formula/pegadas';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { ambitoAqui, ecuacion, valorAqui } from '../../definiciones/sitio';
import { nodos } from '../../graficas/ecuacion-diferencial';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';
import { ayudaDeUnidad, conUnidadEscrita } from '../unidades/escribe-unidad';
import { faltaUnidad } from '../unidades/falta-unidad';
import { botonDeConstante, conSuOtroNombre, constantesTapadas } from './constante-tapada';
import { loMide } from './letras-de-libro';

/** Letters that mean something by themselves, i, e, π, and the t of a transposed matrix, where the sheet has a value for them. */
interface Letra {
  /** Whether who wrote this part, of all of the formula's, hardly meant the variable. */
  parece(n: Nodo, valor: Valor, vale: (nombre: string) => Valor | undefined, todas: readonly Nodo[]): boolean;
  /** What it was not read as. */
  que: string;
  boton: string;
  /** The formula with the other meaning. */
  otra(latex: string): string;
}

const es = (n: Nodo, nombre: string): boolean =>
  n.type === 'group' ? es(n.arg, nombre) : n.type === 'id' && n.name === nombre && !n.unitHint;
const numero = (n: Nodo): number | null =>
  n.type === 'group' ? numero(n.arg) : n.type === 'num' ? n.value : n.type === 'neg' ? numero(n.arg) : null;
const usa = (n: Nodo | undefined, nombre: string): boolean => !!n && freeNames(n).vars.has(nombre);
const sinUnidad = (v: Valor): boolean => isQuantity(v) && v.isDimensionless();
/** 1 − e² */
const restaE = (n: Nodo): boolean => n.type === 'bin' && n.op === '-' && numero(n.left) === 1 && usa(n.right, 'e');
const esOtra = (n: Nodo): boolean => n.type === 'id' && n.name !== 'e';
const suelta = (letra: string): RegExp => new RegExp(`(?<!\\\\[a-zA-Z]*|[a-zA-Z])${letra}(?![a-zA-Z_])`, 'g');

const LETRAS: Readonly<Record<string, Letra>> = {
  i: {
    // 3i, i¹⁵, 2 + i and e^(iπ), but not the interest of C(1 + i)³
    parece: (n, valor) =>
      sinUnidad(valor) &&
      ((n.type === 'bin' && n.implicit === true && es(n.right, 'i') && numero(n.left) !== null) ||
        (n.type === 'bin' && /^[+-]$/.test(n.op) && es(n.right, 'i') && ![null, 1].includes(numero(n.left))) ||
        (n.type === 'pow' && ((es(n.base, 'i') && numero(n.exp) !== null) || (es(n.base, 'e') && usa(n.exp, 'i'))))),
    que: 'la unidad imaginaria',
    boton: 'Es la imaginaria',
    otra: (latex) => latex.replace(suelta('i'), '\\imaginaryI '),
  },
  e: {
    // e^t, f(e) and ln x = e, but neither the eccentricity of √(1 − e²) nor the error of z²·p·q/e²
    parece: (n, valor, _, todas) =>
      sinUnidad(valor) &&
      ((n.type === 'pow' &&
        es(n.base, 'e') &&
        (numero(n.exp) === null || !todas.some(esOtra)) &&
        !todas.some(restaE)) ||
        (n.type === 'call' && usa(n, 'e') && n.args.some((a) => es(a, 'e'))) ||
        (es(n, 'e') && todas.some((otra) => otra.type === 'call' && otra.name === 'ln'))),
    que: 'el número e',
    boton: 'Es el número e',
    otra: (latex) =>
      latex
        .replace(/([_^])e(?![a-zA-Z_])/g, '$1{e}')
        // N·e^(−λt), glued too
        .replace(/(?<!\\[a-zA-Z]*)(?<=[a-zA-Z])e(?=\^)/g, '\\cdot e')
        .replace(suelta('e'), '\\exp\\left(1\\right)'),
  },
  pi: {
    // 3.14 is the same number
    parece: (n, valor) => es(n, 'pi') && isQuantity(valor) && Math.abs(valor.si - Math.PI) > 0.01,
    que: 'el número π',
    boton: '',
    otra: (latex) => latex,
  },
  t: {
    parece(n, valor, vale) {
      const base = n.type === 'pow' && es(n.exp, 't') && n.base.type === 'id' ? vale(n.base.name) : undefined;
      return sinUnidad(valor) && base !== undefined && isMatrix(base);
    },
    que: 'la matriz traspuesta',
    boton: 'Es la traspuesta',
    otra: (latex) => latex.replace(/\^(?:t(?![a-z])|\{t\})/g, '^{T}'),
  },
};

const escrito = (v: Valor): string => comaEnTexto(muestra(v, { sig: 4 }).texto);

/** PV = nRT below R := 5 Ω, and E = h·f below a height. */
function constantes(e: EstadoFormula, lee: Lee): Duda[] {
  const tapadas = e.lastResult?.error ? [] : constantesTapadas(e);
  const latex = conSuOtroNombre(e, tapadas, lee);
  const otra = latex === null ? {} : { otra: { ...botonDeConstante(tapadas), latex } };
  return tapadas.flatMap(({ nombre, suya, fisica }) => {
    if (!suya) return [];
    const aviso = `«${nombre}» es aquí tu variable, ${escrito(suya)}, y no la constante, ${escrito(fisica)}.`;
    return [{ aviso: latex === null ? `${aviso} Ponle otro nombre a una de las dos.` : aviso, ...otra }];
  });
}

interface Buscada {
  nombre: string;
  mide: Dim | null;
  /** What it would measure below other values. */
  mediria(ambito: Ambito): Dim | null;
}

const dimDe = (v: Valor | undefined): Dim | null => (v && isQuantity(v) ? v.dim : null);

/** What a formula gives or looks for. */
export function queBusca(e: EstadoFormula): Buscada | null {
  const { _st: s, lastResult, id, doc } = e;
  if (s?.type === 'define' && typeof lastResult?.writes === 'string') {
    const mediria = (ambito: Ambito): Dim | null => dimDe(Evaluator.runStatement(s, ambito).value);
    return { nombre: lastResult.writes, mide: dimDe(lastResult.value), mediria };
  }
  const igualdad = lastResult?.needsSymbolic
    ? ecuacion(conConstantes(partePegadas(s!, { id, doc }).st, ambitoAqui(e)).st)
    : null;
  if (!igualdad) return null;
  const cmp: NodoCmp = { type: 'cmp', op: '=', left: igualdad.left, right: igualdad.right };
  const libres = [...freeNames(cmp).vars].filter((n) => !FIJOS.has(n) && valorAqui(n, e) === undefined);
  const [nombre, ...mas] = libres.length > 1 ? libres.filter((n) => !constanteFisica(n)) : libres;
  if (nombre === undefined || mas.length > 0) return null;
  const mediria = (ambito: Ambito): Dim | null => queMiden([cmp], [nombre], ambito)?.get(nombre)?.dim ?? null;
  return { nombre, mide: mediria(ambitoAqui(e)), mediria };
}

/** What was found about a result: it is painted more often than calculated. */
const halladas = new WeakMap<Resultado, Duda[]>();

/**
 * Q = m·c·ΔT below a side c := 12 cm of another exercise gives no temperature: with what laws call c it does. Plain
 * numbers that lack their unit are told elsewhere.
 */
function deOtroEjercicio(e: EstadoFormula): Duda[] {
  const { lastResult } = e;
  const dudas = (lastResult && halladas.get(lastResult)) ?? buscaDeOtro(e);
  if (lastResult) halladas.set(lastResult, dudas);
  return dudas;
}

function buscaDeOtro(e: EstadoFormula): Duda[] {
  const { _st, id, doc } = e;
  if (!_st) return [];
  const buscada = queBusca(e);
  if (!buscada?.mide || loMide(buscada.nombre, buscada.mide) !== false || faltaUnidad(e)?.segura) return [];
  const ambito = ambitoAqui(e);
  const { st } = partePegadas(_st, { id, doc });
  const conValor = [...new Set(nodosDe(st).flatMap((n) => [...freeNames(n).vars]))].flatMap((nombre) => {
    const valor = valorAqui(nombre, e);
    return nombre !== buscada.nombre && isQuantity(valor) ? [{ nombre, valor }] : [];
  });
  // ax = b below plain numbers is no law
  if (conValor.length < 2 || conValor.every(({ valor }) => valor.isDimensionless())) return [];
  return conValor.flatMap(({ nombre, valor }) => {
    // beside a value of its own that is told elsewhere
    const esLlano = valor.isDimensionless();
    if (esLlano && (valor.unit || !e.lastResult?.needsSymbolic)) return [];
    const cuadra = letraDeLey(nombre)?.mide.find((unidad) => {
      const u = parseUnit(unidad);
      const suyo = buscada.mediria(conLocales(ambito, { [nombre]: new Quantity(valor.si, u.dim, u) }));
      return suyo !== null && loMide(buscada.nombre, suyo) !== false;
    });
    if (cuadra && esLlano) {
      // the 27 of a gas are degrees Celsius
      const unidad = cuadra === 'K' && valor.si < 200 ? 'degC' : cuadra;
      const cambia = conUnidadEscrita(nombre, unidad, e);
      const boton = `Son ${escrito(quantity(valor.si, unidad))}`;
      const otra = cambia && { otra: { boton, ayuda: ayudaDeUnidad(nombre), ...cambia } };
      return [
        {
          aviso: `A «${nombre}» le falta su unidad, y por eso el resultado tampoco tiene la suya.`,
          aLaVista: true,
          ...otra,
        },
      ];
    }
    const aviso = `«${nombre}» es aquí tu variable, ${escrito(valor)}. Si en esta fórmula es otra cosa, dale su valor justo encima o ponle otro nombre.`;
    return cuadra ? [{ aviso, aLaVista: true }] : [];
  });
}

/** Says which i, e or t was taken, where the sheet has one and another was likelier meant. */
export function letraDeArriba(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { latex, _st } = e;
  if (!_st) return null;
  const vale = (n: string): Valor | undefined => valorAqui(n, e);
  const partes = nodosDe(_st).flatMap((n) => [...nodos(n)]);
  const dudas = Object.entries(LETRAS).flatMap(([letra, { parece, que, boton, otra }]): Duda[] => {
    // the i of Σ i² from 1 to 5 is that sum's own
    const valor = nodosDe(_st).some((n) => nombresLibres(n).letras.has(letra)) ? vale(letra) : undefined;
    if (valor === undefined || !partes.some((n) => parece(n, valor, vale, partes))) return [];
    const nombre = letra === 'pi' ? 'π' : letra;
    const otro = otra(latex);
    return [
      {
        aviso: `«${nombre}» es aquí tu variable, ${escrito(valor)}, y no ${que}.`,
        ...(otro !== latex && { otra: { boton, latex: otro, ayuda: `Lee «${nombre}» como ${que}` } }),
      },
    ];
  });
  const fisicas = constantes(e, lee);
  const todas = [...dudas, ...(fisicas.length > 0 ? fisicas : deOtroEjercicio(e))];
  return todas.length > 0 ? todas : null;
}
