import { Evaluator } from '../../../core/evaluador';
import { FIJOS } from '../../../core/evaluador/factores';
import { esCuadrado } from '../../../core/evaluador/unidad-de-libro';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { contiene } from '../../../core/lenguaje/arbol';
import { nodosDe } from '../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import type { Quantity } from '../../../core/unidades/tipos';
import { ambitoAqui, resultadoAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import { esDato, nombreDe } from './con-sentido';
import { estropeaDebajo, mideAlgo } from './debajo';
import type { Duda, Lee, Otra } from './lecturas';
import { loMide } from './letras/letras-de-libro';

export const mismaMedida = (a: Quantity, b: Quantity): boolean =>
  Math.abs(a.si - b.si) <= 1e-9 * Math.abs(a.si) && a.dim.every((e, i) => e === b.dim[i]);

/** Whether a letter stands there that somebody may look for: in 2 mol/L + 3 = 7 there is none. */
const hayLetras = (s: Sentencia): boolean =>
  nodosDe(s).some((n) => contiene(n, (x) => x.type === 'id' && !x.unitHint && !FIJOS.has(x.name)));

type Respuesta = Valor | null | undefined;
type Responde = (otra: Otra) => Respuesta;

/** What the formula comes to in its other reading; null where the algebra engine would have to tell. */
function otraRespuesta({ latex, en }: Otra, e: EstadoFormula, lee: Lee): Respuesta {
  const s = lee(latex);
  if (!s) return undefined;
  const dada = resultadoAqui(s, { id: en ?? e.id, doc: e.doc });
  if (en === undefined) {
    if (!dada.needsSymbolic) return dada.value;
    const ecuacion = s.type === 'eval' ? s.alt : s;
    return ecuacion?.type === 'equation' && !ecuacion.symbolic && !hayLetras(ecuacion) ? undefined : null;
  }
  // the press changes a datum above
  if (typeof dada.writes !== 'string' || !dada.value || !e._st) return undefined;
  return Evaluator.runStatement(e._st, conLocales(ambitoAqui(e), { [dada.writes]: dada.value })).value;
}

/**
 * Whether words about two readings stay in sight. A folded sign is none where the other reading makes sense too and gives
 * another answer. Only a row that knows better says so: nobody takes a table of pairs for decimals.
 */
function sorprende(d: Duda, e: EstadoFormula, responde: Responde): boolean {
  if (d.aLaVista !== undefined) return d.aLaVista;
  if (!d.otra) return d.aviso !== undefined;
  const valor = e.lastResult?.value;
  const otro = responde(d.otra);
  if (!isQuantity(valor) || !isQuantity(otro)) return otro !== undefined;
  return !mismaMedida(valor, otro) && loMide(nombreDe(e), otro) !== false;
}

/** The first reading of a button and of those beside it that comes to something, and spoils nothing further down. */
function conRespuesta(otra: Otra, e: EstadoFormula, responde: Responde): Otra | undefined {
  const { ademas, ...sola } = otra;
  const tambien = ademas && conRespuesta(ademas, e, responde);
  // what changes other formulas is not read here
  const cambiaMas = otra.en !== undefined || otra.todas || otra.grados || otra.encima;
  if (!cambiaMas && responde(otra) === undefined) return tambien;
  if (!otra.todas && !otra.grados && estropeaDebajo(otra, e)) return tambien;
  return tambien ? { ...sola, ademas: tambien } : sola;
}

/** Whether a reading measures nothing with the formula's name, where what stands there does. */
function pierdeSentido(otra: Otra, e: EstadoFormula, responde: Responde): boolean {
  const otro = responde(otra);
  return mideAlgo(e.lastResult?.value, nombreDe(e)) && isQuantity(otro) && loMide(nombreDe(e), otro) === false;
}

/**
 * Beside an answer that stands, no button leads to an error, nor to less sense; nor is anything said of a reading that nobody
 * can mean.
 */
function sinSalida({ otra: ofrecida, ...d }: Duda, e: EstadoFormula, responde: Responde): Duda[] {
  if (!ofrecida || e.lastResult?.error) return [{ ...d, ...(ofrecida && { otra: ofrecida }) }];
  const otra = conRespuesta(ofrecida, e, responde);
  if (otra && !d.aLaVista && pierdeSentido(otra, e, responde)) return [{ ...d, aLaVista: false }];
  return otra ? [{ ...d, otra }] : [];
}

/** An answer that measures nothing with a name: how its letters were read may be why. */
function noMideNada(e: EstadoFormula): boolean {
  const valor = e.lastResult?.value;
  return isQuantity(valor) && loMide(esDato(e) ? undefined : nombreDe(e), valor) === false && !esCuadrado(valor.dim);
}

/** «Calculado con b = 5» speaks of a datum: a formula that was probably misread says so before. */
function graveAntes(dudas: readonly Duda[]): readonly Duda[] {
  const deDatos = dudas.findIndex((d) => d.aLaVista && d.otra?.todas);
  if (deDatos < 0) return dudas;
  // «x» lacks its unit, or counts with an older value: that is another datum
  const esGrave = ({ aLaVista, otra }: Duda): boolean => !!aLaVista && !!otra && otra.en === undefined && !otra.encima;
  const graves = dudas.filter((d, i) => i > deDatos && esGrave(d));
  return [...new Set([...dudas.slice(0, deDatos), ...graves, ...dudas.slice(deDatos)])];
}

/**
 * The one place that decides whether the notices of a formula stay in sight when nobody looks at it. Those that are why
 * come first: of several the first is read.
 */
export function pesaDudas(
  todas: readonly Duda[],
  e: EstadoFormula,
  lee: Lee,
): { dudas: readonly Duda[]; aLaVista: boolean } {
  // what stands in the pill of an error is no notice too
  const propias = e.lastResult?.error ? todas.map((d): Duda => (d.pide ? { calla: d.calla ?? [] } : d)) : todas;
  // whether a button leads anywhere and whether its answer is another one are asked of the same calculation
  const dadas = new Map<string, Respuesta>();
  const responde: Responde = (otra) => {
    const clave = `${otra.en ?? ''} ${otra.latex}`;
    if (!dadas.has(clave)) dadas.set(clave, otraRespuesta(otra, e, lee));
    return dadas.get(clave);
  };
  // an angle in radians makes nonsense of the answer, and is told first
  const enOrden = propias.toSorted((a, b) => Number(!!b.otra?.grados) - Number(!!a.otra?.grados));
  const dudas = enOrden.flatMap((d) => sinSalida(d, e, responde));
  const quedan = new Set(dudas.filter((d) => sorprende(d, e, responde)));
  // the button of what folds folds with it
  const plegadas = dudas
    .filter((d) => !quedan.has(d))
    .map((d) => (d.otra ? { ...d, otra: { ...d.otra, alMirar: true as const } } : d));
  return {
    dudas: [...graveAntes([...quedan]), ...plegadas],
    aLaVista: quedan.size > 0 || noMideNada(e),
  };
}
