import { isQuantity, type Valor } from '../../core/evaluador/valores';
import { AST } from '../../core/lenguaje';
import { dimEq } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/lee';
import { formulaDe, ultimoAntes, valorAqui } from './asigna';
import type { Duda } from './lecturas';
import type { EstadoFormula } from './vista';

const GRADOS = /(?:\\,)*(?:\\degree\s*|\\mathrm\{°)([CF])\}?/g;

/** A definition in degrees as one of a difference of degrees. */
export const enIncremento = (latex: string): string =>
  latex.replace(GRADOS, (_, escala: string) => `\\,\\mathrm{Δ°${escala}}`);

const CALOR = parseUnit('J/(kg*K)').dim;
const esCalorEspecifico = (v: Valor | undefined): boolean => isQuantity(v) && dimEq(v.dim, CALOR);

/**
 * A temperature entered a product as an absolute one, and was a difference: its name begins with Δ, or it multiplies a
 * specific heat, which no gas law has. The press changes it where it stands.
 */
export function incrementos(e: EstadoFormula): Duda[] | null {
  const { _st, lastResult, doc } = e;
  if (!_st || !doc || !lastResult?.lecturas?.some((l) => l.absoluta)) return null;
  const nombres = [...AST.statementReads(_st).vars];
  const valores = new Map(nombres.map((n) => [n, valorAqui(n, e)]));
  const conCalor = [...valores.values()].some(esCalorEspecifico);
  for (const [nombre, v] of valores) {
    if (!isQuantity(v) || !v.unit?.offset || !(conCalor || nombre.startsWith('Delta'))) continue;
    const en = ultimoAntes(e, (n) => [n.writes].flat().includes(nombre))?.id;
    const latex = en === undefined ? null : formulaDe(en, e);
    if (latex === null || enIncremento(latex) === latex) return [{ aLaVista: true }];
    const grados = `${v.value()} Δ°${v.unit.texto.includes('F') ? 'F' : 'C'}`;
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así donde tiene su valor';
    return [{ aLaVista: true, otra: { boton: `Son ${grados}`, latex: enIncremento(latex), ayuda, en: en! } }];
  }
  return null;
}
