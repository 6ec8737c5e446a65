import { textoDestino, unidadLimpia } from '../../../../core/evaluador/destino';
import { isQuantity } from '../../../../core/evaluador/valores';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { quantity } from '../../../../core/unidades/magnitud';
import { ambitoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor } from '../con-sentido';
import type { Remedio } from '../lecturas';
import { enRedonda } from '../limpieza';

const PARTES = /^(?:([^=]*?)(?:\\coloneq|=))?([^=]+)=([^=]+)$/;
const SOLO_NUMERO = /^\s*(?:\d|\{,\}|\.)+\s*$/;
/** What was worked out already stands before its unit. */
const NUMERO_DELANTE = /^((?:\s|\\,|\\frac\{)*)(?:\d|\{,\})+(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?(?:\s|\\,|\\cdot)*/;
const NUMERO_DICHO = /(?<![\d^-])\d+(?:\.\d+)?·(?:10\^\(?-?\d+\)?·)?/;

/** «F = 5·9,8 = N», as pupils write who leave the units of the data out: a press gives the number that one. */
export function numerosConUnidad(e: EstadoFormula): Remedio | null {
  const { latex, lastResult, _st: s } = e;
  // «V = m³» below V := 3 is another matter
  const pide = (s?.type === 'eval' || s?.type === 'define') && s.unit && s.expr && s.expr.type !== 'id' ? s : null;
  if (lastResult?.errorName !== 'ErrorDimensional' || !pide) return null;
  const [, nombre = '', cuenta = '', pedida = ''] = PARTES.exec(latex.replace('\\coloneq', '=')) ?? [];
  const llanas = [...freeNames(pide.expr).vars].every((n) => {
    const v = valorAqui(n, e);
    return n === 'pi' || (isQuantity(v) && dimIsZero(v.dim));
  });
  const value = valorCon(pide.expr!, ambitoAqui(e));
  if (!llanas || !cuenta || !isQuantity(value) || !dimIsZero(value.dim)) return null;
  // v = 100/9,58 = 10,44 m/s
  const unidad = pedida.replace(NUMERO_DELANTE, '$1');
  // 2 t = kg below a number t: tonnes may be meant
  const pedidaEn = parseUnit(unidadLimpia(textoDestino(pide.unit!).replace(NUMERO_DICHO, '')));
  if ([...freeNames(pide.expr).vars].some((n) => isUnit(n) && dimEq(parseUnit(n).dim, pedidaEn.dim))) return null;
  const escrita = /\\mathrm|[^\x20-\x7f]/.test(unidad) ? unidad : enRedonda(unidad);
  const numero = SOLO_NUMERO.test(cuenta) ? cuenta : `\\left(${cuenta}\\right)`;
  return {
    pide: 'a los números les falta su unidad',
    boton: botonDeValor(quantity(value.si, pedidaEn)),
    ayuda: 'Pone la unidad detrás de la cuenta',
    latex: nombre ? `${nombre}\\coloneq${numero}\\,${escrita}` : `${numero}\\,${escrita}=`,
  };
}
