import { unidadEnFormula } from '../../../../core/escritura';
import { soloUnidades } from '../../../../core/evaluador/corrientes';
import { nombreTex } from '../../../../core/evaluador/muestra';
import { isQuantity } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { scalar } from '../../../../core/unidades/magnitud';
import type { Quantity, Unit } from '../../../../core/unidades/tipos';
import { comoSeEscribe, textoLlano } from '../../a-texto';
import { ambitoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';
import { factorAMano } from '../unidades/factor-a-mano';

/**
 * Changes of unit that people calculate, t + 273 or v/3,6: the letter has its unit here and changes it by itself, so the
 * number would count twice.
 */

interface AMano {
  nombre: string;
  latex: string;
}

const ESCALAS = ['K', 'degC', 'degF'];

const sonIguales = (a: Unit, b: Unit): boolean => a.factor === b.factor && a.offset === b.offset;

/** The measure of a plain number in a unit, in SI. */
const enSi = (n: number, u: Unit): number => n * u.factor + u.offset;

/** Where the number that the letter has in its own unit comes to the same measure in the other one. */
function otraUnidad({ si, dim, unit }: Quantity, calculado: number, candidatas: readonly Unit[]): Unit | undefined {
  return candidatas.find(
    (u) => dimEq(u.dim, dim) && !sonIguales(u, unit!) && Math.abs(enSi(calculado, u) - si) < 0.004 * Math.abs(si),
  );
}

/** The whole formula is such a change: «T = t + 273 =», «v/3,6 = m/s». */
function todaEntera(e: EstadoFormula): AMano | null {
  const { _st: s, latex } = e;
  if (!s || (s.type !== 'eval' && s.type !== 'define') || !s.expr) return null;
  const [nombre, otro] = freeNames(s.expr).vars;
  const q = nombre !== undefined && !otro && s.expr.type !== 'id' ? valorAqui(nombre, e) : undefined;
  if (!isQuantity(q) || !q.unit || q.isDimensionless() || nombre === undefined) return null;
  // what stands behind «=» may be a measure, or a letter with a letter for its exponent
  const escrita = s.type === 'eval' && s.unit ? soloUnidades(s.unit, []) : '';
  if (escrita === null) return null;
  const escalas = dimEq(q.dim, D.temperatura) ? ESCALAS : [];
  const candidatas = (escrita ? [escrita] : escalas).map((u) => parseUnit(u));
  if (candidatas.length === 0) return null;
  const propio = scalar((q.si - q.unit.offset) / q.unit.factor);
  const ambito = conLocales(ambitoAqui(e), { [nombre]: propio });
  const value = valorCon(s.expr, ambito);
  if (!isQuantity(value) || !value.isDimensionless()) return null;
  const unidad = otraUnidad(q, value.si, candidatas);
  if (!unidad) return null;
  const lados = latex.split(/(=|\\coloneq\s*)/);
  const seDefine = s.type === 'define';
  const cabeza = lados.slice(0, seDefine ? 2 : -3).join('');
  const destino = seDefine ? '' : `=${unidadEnFormula(unidad.texto).replace(/^\\,/, '')}`;
  return { nombre, latex: `${cabeza}${nombreTex(nombre)}${destino}` };
}

const MAS_273 =
  /((?:[a-zA-Z]|\\(?:theta|tau))(?:_(?:\w|\{[^{}]*\}))?)\s*[+-]\s*273(?:\{,\}1[56])?(?:(?:\\,)*(?:K|\\mathrm\{K\}))?(?![\d{}]*[\d,])/g;

/** «T = t =» and «T = t = K», which would be an equation between three letters. */
const SOLA = /^((?:[^=]*=)?\s*(?:[a-zA-Z]|\\(?:theta|tau))(?:_(?:\w|\{[^{}]*\}))?\s*=)\s*K?\s*$/;

/**
 * T₂ + 273 among other things: the letter alone is the absolute temperature. `sinError`: 300 K − 273 K is a difference, and
 * only a value in °C has such a number added.
 */
function entreOtras(e: EstadoFormula, sinError = false): AMano | null {
  let nombre = '';
  const latex = e.latex.replace(MAS_273, (todo, letra: string) => {
    const q = valorAqui(textoLlano(letra), e);
    if (!isQuantity(q) || !dimEq(q.dim, D.temperatura) || (sinError && !q.unit?.offset)) return todo;
    nombre ||= textoLlano(letra);
    return letra;
  });
  if (!nombre) return null;
  return { nombre, latex: latex.replace(SOLA, '$1\\mathrm{K}') };
}

const ESCRITA_MAS_273 =
  /((?:\d|\{,\})+(?:\\,|\s)*(?:\\degree|[°º])\s*C)\s*\+\s*273(?:\{,\}1[56])?(?:(?:\\,)*(?:K|\\mathrm\{K\}))?(?![\d{}]*[\d,])/;

/** 25 °C + 273, with the temperature as it was given. */
function escrita({ latex }: EstadoFormula): AMano | null {
  const [todo, medida] = ESCRITA_MAS_273.exec(latex) ?? [];
  return todo && medida
    ? { nombre: comoSeEscribe(medida), latex: latex.replace(todo, medida).replace(/=\s*$/, '=\\mathrm{K}') }
    : null;
}

const ayuda = 'Quita de la fórmula el cambio de unidad, que aquí se hace solo';

/** 273 is no temperature, and 9,8 kg are no newtons; beside a value, the change has spoilt it. */
export function cambiadaDosVeces(e: EstadoFormula, lee: Lee): Duda | null {
  const { error, errorName, needsSymbolic } = e.lastResult ?? {};
  if (!e.lastResult || needsSymbolic || (error && errorName !== 'ErrorDimensional')) return null;
  const hallado = todaEntera(e) ?? entreOtras(e, !error) ?? escrita(e);
  if (!hallado) {
    const { numero, latex } = (!error && factorAMano(e, lee)) || {};
    const aviso = `«${numero}» cambia la unidad, y aquí eso se hace solo: así se cambió dos veces.`;
    return latex ? { aviso, aLaVista: true, otra: { boton: `Quitar ${numero}`, latex, ayuda } } : null;
  }
  const pide = `«${hallado.nombre}» lleva su unidad y la cambia sola`;
  const otra = { boton: 'Quitar el cambio', latex: hallado.latex, ayuda };
  return { aviso: `${pide}: con ese número se cambió dos veces.`, pide, aLaVista: true, otra };
}
