import { Evaluator } from '../../../../core/evaluador';
import { isQuantity } from '../../../../core/evaluador/valores';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { D, dimEq, dimPow } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { arriba, sumandos } from '../../../../math/formulas/dato-llano';
import { ambitoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor } from '../con-sentido';
import type { Lee, Remedio } from '../lecturas';
import { conUnidadTras } from './dato-sin-unidad';

/** What a place is counted in, by the unit of the sheet's time. */
const LONGITUD: Readonly<Record<string, string>> = { s: 'm', h: 'km' };
const TIEMPO = D.tiempo.indexOf(1);

/** x := 500 − 30t below t := 6 s: as a place, which its name tells, each of its numbers has one unit that fits. */
export function leyDeNumeros(e: EstadoFormula, lee: Lee): Remedio | null {
  const { _st: s, lastResult } = e;
  if (lastResult?.errorName !== 'ErrorDimensional' || !s || !('expr' in s) || !s.expr) return null;
  const nombre = s.type === 'define' ? s.name : s.type === 'eval' ? s.nombre : undefined;
  const da = ['m', 'm/s'].indexOf((nombre && letraDeLey(nombre)?.mide[0]) || '');
  const [letra = '', otra] = freeNames(s.expr).vars;
  const t = valorAqui(letra, e);
  const cuenta = isQuantity(t) && dimEq(t.dim, D.tiempo) ? (t.unit?.texto ?? '') : '';
  const longitud = LONGITUD[cuenta];
  if (da < 0 || otra !== undefined || !longitud) return null;
  const ambito = ambitoAqui(e);
  // t² + 3t is 1·t² + 3·t, and t + 3 a later moment
  const sola = new RegExp(`(?<=[=+-]|\\\\coloneq)\\s*(?=${letra}(?:\\^\\d)?\\s*(?:[=+-]|$))`, 'g');
  let latex = /^[a-zA-Z]$/.test(letra) && e.latex.includes(`${letra}^`) ? e.latex.replace(sola, '1\\cdot ') : e.latex;
  for (const i of sumandos(s.expr).keys()) {
    const leida = lee(latex);
    const termino = leida && 'expr' in leida && leida.expr && sumandos(leida.expr)[i];
    if (!termino) return null;
    const value = valorCon(termino, ambito);
    const veces = isQuantity(value) ? value.dim[TIEMPO]! : -1;
    const [numero, mas] = arriba(termino).filter((n) => n.type === 'num');
    if (!isQuantity(value) || !numero || mas || ![0, 1, 2].includes(veces)) return null;
    if (!dimEq(value.dim, dimPow(D.tiempo, veces))) return null;
    const entre = ['', `/${cuenta}`, `/${cuenta}^2`, `/${cuenta}^3`][veces + da]!;
    const con = conUnidadTras(latex, leida, numero, `${longitud}${entre}`);
    if (con === null) return null;
    latex = con;
  }
  const { value } = Evaluator.runStatement(lee(latex), ambito);
  if (!isQuantity(value) || !dimEq(value.dim, parseUnit(da ? 'm/s' : 'm').dim)) return null;
  return {
    pide: 'a los números les falta su unidad',
    boton: botonDeValor(value),
    ayuda: 'Pone detrás de cada número la suya',
    latex,
  };
}
