import { nameToLatex } from '../../../../core/escritura';
import { Evaluator } from '../../../../core/evaluador';
import { CONSTANTES, NOMBRE_PROPIO } from '../../../../core/evaluador/constantes';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { soloAbajo } from '../../../../core/evaluador/variables';
import { conLocales } from '../../../../core/grafo/ambito';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import { dimEq } from '../../../../core/unidades/dimension';
import type { Quantity } from '../../../../core/unidades/tipos';
import { ambitoAqui, resultadoAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { nombreDe } from '../con-sentido';
import type { Lee } from '../lecturas';
import { loMide } from './letras-de-libro';

export interface Tapada {
  nombre: string;
  fisica: Quantity;
  /** The sheet's value; a definition further down has none here. */
  suya: Valor | undefined;
}

export const botonDeConstante = (tapadas: readonly Tapada[]): { boton: string; ayuda: string } => ({
  boton: 'Es la constante',
  ayuda: tapadas.map(({ nombre }) => CONSTANTES[nombre]!.desc).join('. '),
});

/**
 * The constants that a formula speaks of where the sheet has something else by their letter: PV = nRT below R := 5 Ω. Only
 * with them the answer measures something, or what it is called by.
 */
export function constantesTapadas(e: EstadoFormula): Tapada[] {
  const { _st, lastResult } = e;
  if (!_st || !lastResult || lastResult.needsSymbolic) return [];
  const { value: valor, error } = lastResult;
  const nombre = nombreDe(e);
  if (!error && (!isQuantity(valor) || loMide(nombre, valor) !== false)) return [];
  const ambito = ambitoAqui(e);
  // nRT is three letters
  const letras = (n: string): string[] => (valorAqui(n, e) === undefined && letrasDe(n)) || [n];
  const nombres = new Set(nodosDe(_st).flatMap((n) => [...freeNames(n).vars].flatMap(letras)));
  // h alone asks for no constant
  if (error && nombres.size < 2) return [];
  const tapadas = [...nombres].flatMap((n): Tapada[] => {
    const [suya, fisica] = [valorAqui(n, e), constanteFisica(n)];
    // R·(1/4 − 1/9) is something of the same kind as R
    if (isQuantity(valor) && isQuantity(suya) && dimEq(valor.dim, suya.dim)) return [];
    return fisica && (suya ? !isFn(suya) : soloAbajo(n, ambito)) ? [{ nombre: n, fisica, suya }] : [];
  });
  const cuadran = (cuales: readonly Tapada[]): boolean => {
    const fisicas = Object.fromEntries(cuales.map((t) => [t.nombre, t.fisica]));
    const { value } = Evaluator.runStatement(_st, conLocales(ambito, fisicas));
    return isQuantity(value) && loMide(nombre, value) !== false;
  };
  const solas = tapadas.filter((t) => cuadran([t]));
  // h·c/λ below a height and a heat
  return solas.length > 0 || tapadas.length < 2 || !cuadran(tapadas) ? solas : tapadas;
}

/** The formula with those constants by their other names; null where it would not say the same. */
export function conSuOtroNombre(e: EstadoFormula, tapadas: readonly Tapada[], lee: Lee): string | null {
  const otros = new Map(
    tapadas.flatMap(({ nombre: n }) => (NOMBRE_PROPIO[n] ? [[n, nameToLatex(NOMBRE_PROPIO[n])]] : [])),
  );
  if (otros.size === 0 || otros.size < tapadas.length) return null;
  const latex = e.latex.replace(
    /\\(?:mathrm|text|operatorname)\{[^{}]*\}|\\[a-zA-Z]+|_(?:\w|\{[^{}]*\})|([a-zA-Z])(?!_)/g,
    (todo, letra: string | undefined, en: number) => {
      const otro = letra && otros.get(letra);
      // mc² is m·c²
      return otro ? (/(?<!\\[a-zA-Z]*)[a-zA-Z]$/.test(e.latex.slice(0, en)) ? `\\cdot ${otro}` : otro) : todo;
    },
  );
  const s = lee(latex);
  const { value } = s ? resultadoAqui(s, e) : {};
  return isQuantity(value) && loMide(nombreDe(e), value) !== false ? latex : null;
}
