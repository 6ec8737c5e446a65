import { freeNames } from '../../../../core/lenguaje/nombres';
import { enCorto } from '../../definiciones/forma';
import { dadaConIgual, ecuacion, formulaDe, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** «y = x³ − 3x» above, and y(2) or y′ here: a press makes it the function that the formula takes it for. */
export function reglaEscrita(f: string | null, e: EstadoFormula): Duda | null {
  const dada = f !== null && valorAqui(f, e) === undefined ? dadaConIgual(f, e) : undefined;
  const regla = ecuacion(dada?.statement)?.right;
  const [x, otra] = regla ? [...freeNames(regla).vars].filter((n) => valorAqui(n, e) === undefined) : [];
  const [cabeza, cuerpo, ...mas] = (dada && formulaDe(dada.id, e)?.split('=')) ?? [];
  if (!x || x.length > 1 || otra || !cuerpo?.trim() || mas.length > 0) return null;
  const latex = `${cabeza!.trim()}\\left(${x}\\right)\\coloneq ${cuerpo.trim()}`;
  const ayuda = 'Define la función donde está escrita';
  return {
    aviso: `«${f}» está escrita con «=», y no como una función.`,
    pide: true,
    aLaVista: true,
    otra: { boton: enCorto(latex), ayuda, latex, en: dada!.id },
  };
}
