import { nameToLatex } from '../../../../core/escritura';
import { isQuantity } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { scalar } from '../../../../core/unidades/magnitud';
import { ambitoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion } from '../con-sentido';
import type { Otra } from '../lecturas';

const ANNO = 365.25 * 86_400;
/** C·i·t/12 counts the months itself, and C·i·t/360 the days. */
const DIVIDIDO = /\}\{?(?:12|36[05])(?:00)?(?!\d)/;
const PLAZO = /^(?:yr|mes|quincena|semana|d)$/;
const LETRAS = /\\[a-zA-Z]+|[a-zA-Z](?:_(?:\w|\{\w+\}))?/g;

/**
 * I = C·i·t and M = C·(1+i)^t below i := 4 % and t := 5 years: the rate is one of each year, and what the formula wants is how
 * many there are.
 */
export function interesPorPlazo(e: EstadoFormula): Otra | null {
  const { _st: s, lastResult, latex } = e;
  const expr = expresion(s);
  const valor = lastResult?.value;
  const sobra = lastResult?.errorName === 'ErrorDimensional' || (isQuantity(valor) && dimEq(valor.dim, D.tiempo));
  if (!expr || !sobra || DIVIDIDO.test(latex) || (s && 'unit' in s && s.unit)) return null;
  const datos = [...freeNames(expr).vars].map((n) => [n, valorAqui(n, e)] as const);
  const plazos = datos.filter(([, q]) => isQuantity(q) && !dimIsZero(q.dim));
  const [[nombre, plazo] = [], otro] = plazos;
  const conTasa = datos.some(([, q]) => isQuantity(q) && q.unit?.texto === 'percent');
  // 20 % of some years are years: an interest has its capital too
  if (!nombre || otro || !conTasa || datos.length < 3 || !isQuantity(plazo) || !PLAZO.test(plazo.unit?.texto ?? ''))
    return null;
  const value = valorCon(expr, conLocales(ambitoAqui(e), { [nombre]: scalar(plazo.si / ANNO) }));
  if (!isQuantity(value) || !dimIsZero(value.dim)) return null;
  const suya = nameToLatex(nombre).trim();
  const [antes, cuenta] = /^(.*?(?:\\coloneq|=))(?=.*[^\s=])(.*)$/s.exec(latex)?.slice(1) ?? ['', latex];
  const otra = cuenta!.replace(LETRAS, (l) => (l === suya ? `\\frac{${suya}}{1\\,año}` : l));
  return {
    boton: `«${nombre}» en años`,
    latex: antes + otra.replace(/\^(\\frac\{[^{}]*\}\{1\\,año\})/g, '^{$1}'),
    ayuda: 'Cuenta los años en esta fórmula',
  };
}
