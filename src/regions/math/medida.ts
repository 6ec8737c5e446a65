import { Evaluator } from '../../core/evaluador';
import { type Dudosa, medidasDudosas } from '../../core/evaluador/medidas';
import { conArticulo } from '../../core/evaluador/unidad';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import type { Quantity } from '../../core/unidades/tipos';
import { mideComo } from '../../math/formulas/unidad-de-variable';
import { type Sitio, valorAqui } from './asigna';
import { botonDeValor, tieneSentido } from './con-sentido';
import type { Duda, Lee } from './lecturas';
import type { EstadoFormula } from './vista';

/** A unit's letter that is a variable too was taken for one of the two. */
const LETRA_DOBLE = 'La letra es a la vez una unidad y una variable de la hoja: pulsa si querías la otra';

const igual = (a: Quantity, b: Quantity): boolean =>
  Math.abs(a.si - b.si) <= 1e-9 * Math.abs(a.si) && a.dim.every((e, i) => e === b.dim[i]);

/** A number, what parts it from its unit, and the words of that; a fraction or a parenthesis may open between them. */
const TRAS_NUMERO = /(?<=[\d})½¼¾])(\\,)?((?:\\frac\{|\\left\()*)(?=\\Omega|\\mu|[a-zA-Z])/g;
const PALABRA = /\\(?:Omega|mu\s?[a-zA-Z]*)(?![a-zA-Z])|\\[a-zA-Z]+|[a-zA-Z]+/g;

/** The first words of a text as the units that they are. */
function enRedonda(latex: string, cuantas: number): string {
  let faltan = cuantas;
  return latex.replace(PALABRA, (palabra) => {
    if (faltan === 0 || /^\\(?!Omega|mu)/.test(palabra)) return palabra;
    faltan--;
    return `\\mathrm{${palabra}}`;
  });
}

/** The formulas that write one of its measures the other way: as a unit, or as the sheet's letters behind a dot. */
function* escritas(latex: string, cuantas: number): Generator<string> {
  for (const { 0: hueco, 2: abre = '', index } of latex.matchAll(TRAS_NUMERO)) {
    const [antes, detras] = [latex.slice(0, index), latex.slice(index + hueco.length)];
    yield cuantas > 0 ? `${antes}\\,${abre}${enRedonda(detras, cuantas)}` : `${antes}\\cdot ${abre}${detras}`;
  }
}

/** Below which letters the reading changed, and how the notice calls them. */
function nombres({ medida, unidades, otras }: Dudosa, e: Sitio): string[] {
  const suyos = medida.simbolos.slice(0, Math.max(unidades, otras)).map((s) => s.nombre);
  return [...new Set(suyos)].filter((n) => valorAqui(n, e) !== undefined);
}

const soloNumero = (v: Valor | undefined): boolean => isQuantity(v) && v.isDimensionless();

/**
 * Whether words about two readings stay in sight: where the other one makes sense too. Who left a blank behind the number
 * wrote a measure, and is surprised only where letters multiply letters, or where the letter is a plain number.
 */
function sorprende(d: Dudosa, valor: Quantity, otro: Quantity, nombre: string | undefined, e: Sitio): boolean {
  if (igual(valor, otro) || !tieneSentido(otro, nombre)) return false;
  const loDice = nombre !== undefined && mideComo(nombre, valor) !== true && mideComo(nombre, otro) === true;
  if (loDice || !tieneSentido(valor, nombre)) return true;
  const { simbolos, aparte } = d.medida;
  if (d.unidades === 0) return aparte || e._st?.type === 'define' || simbolos[0]!.nombre.length > 1;
  const unidad = simbolos.slice(0, d.unidades);
  if (unidad.length === 1) return soloNumero(valorAqui(unidad[0]!.nombre, e)) || unidad[0]!.nombre === 'l';
  return unidad.every((s) => s.exponente > 0 && valorAqui(s.nombre, e) !== undefined);
}

/** «h := 5 m» below a mass m, «500mg» below m and g: what stands behind a number was taken for one of two things. */
export function dosLecturas(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, lastResult, id, doc, latex } = e;
  if (!s || !lastResult || lastResult.error || lastResult.needsSymbolic || id === undefined || !doc) return null;
  const ambito = doc.graph.scopeFor(id);
  const nombre = typeof lastResult.writes === 'string' ? lastResult.writes : undefined;
  const calcula = (otra: typeof s | null): Valor | undefined =>
    otra ? Evaluator.runStatement(otra, ambito).value : undefined;
  const dudas = medidasDudosas(s, ambito).flatMap((d): Duda[] => {
    const letras = nombres(d, e);
    const [valor, otro] = [lastResult.value, calcula(d.sentencia)];
    const seMide = isQuantity(valor) && isQuantity(otro);
    const aLaVista = seMide && sorprende(d, valor, otro, nombre, e);
    if (letras.length === 0 || (d.unidades === 0 && !aLaVista)) return [];
    const escrita = seMide
      ? [...escritas(latex, d.otras)].find((l) => {
          const v = calcula(lee(l));
          return isQuantity(v) && igual(v, otro);
        })
      : undefined;
    const [letra] = letras;
    return [
      {
        ...(d.unidades > 0 && { aviso: `«${letra}» se leyó como ${conArticulo(letra!)}, no como tu variable.` }),
        aLaVista,
        ...(escrita && { otra: { boton: botonDeValor(otro as Quantity), latex: escrita, ayuda: LETRA_DOBLE } }),
      },
    ];
  });
  return dudas.length > 0 ? dudas : null;
}
