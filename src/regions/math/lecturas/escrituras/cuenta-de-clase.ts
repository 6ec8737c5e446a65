import { unidadEnFormula } from '../../../../core/escritura';
import { enFrase } from '../../../../core/evaluador/frase';
import { isQuantity } from '../../../../core/evaluador/valores';
import { contiene } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { format } from '../../../../core/unidades/formato';
import type { Quantity } from '../../../../core/unidades/tipos';
import { preguntada } from '../../definiciones/de-quien';
import { formulaDe, resultadoAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';

/** What a pocket calculator and a teacher's phrase mean: degrees, «en m/s». */

const ARCO = /^a(?:sin|cos|tan|cot|sec|csc)2?$/;

const esArco = (n: Nodo): boolean => n.type === 'call' && ARCO.test(n.name);

const FACTOR = String.raw`\\frac\{180(?:\\degree)?\}\{\\pi\}`;
const VECES = String.raw`(?:\\cdot|\\times|\\,)*\s*`;
/** arctg(3/4)·180/π, as a calculator that counts in radians is brought to tell degrees. */
const A_GRADOS: readonly [RegExp, string][] = [
  [new RegExp(`(?<=[)}])${VECES}${FACTOR}`), ''],
  [new RegExp(`${FACTOR}${VECES}(?=[^\\s=])`), ''],
  [new RegExp(String.raw`\\frac\{(.+?)${VECES}180\}\{\\pi\}`), '$1'],
  [new RegExp(String.raw`\\frac\{180${VECES}(.+)\}\{\\pi\}`), '$1'],
];

/** The formula without that factor; null where it has none. */
function sinFactorDeGrados(latex: string): string | null {
  for (const [forma, como] of A_GRADOS) if (forma.test(latex)) return latex.replace(forma, como);
  return null;
}

/** θ = arcsen(sen 40°/1,5) is an angle in radians: a class reads it in degrees. */
export function radianesEnGrados(e: EstadoFormula, lee: Lee): Duda | null {
  const valor = e.lastResult?.value;
  const esAngulo = isQuantity(valor) && valor.unit?.texto === 'rad' && dimEq(valor.dim, D.angulo);
  if (!esAngulo || /rad(?![a-z])/.test(e.latex)) return null;
  const { id, s } = preguntada(e);
  if (s?.type === 'equation' || !nodosDe(s).some((n) => contiene(n, esArco))) return null;
  const escrita = formulaDe(id, e) ?? e.latex;
  const sola = sinFactorDeGrados(escrita);
  const ayuda = 'Escribe el resultado en grados';
  const enGrados = (latex: string): string => `${latex.replace(/=\s*$/, '')}=${unidadEnFormula('deg')}`;
  const son = (q: Quantity): string => `Son ${enFrase(format(q, { sig: 6, unidad: 'deg' }).texto)}`;
  if (sola === null) {
    const otra = { boton: son(valor), latex: enGrados(e.latex), ayuda };
    return { aviso: 'El ángulo sale en radianes.', aLaVista: true, otra };
  }
  const { value } = resultadoAqui(lee(sola), { id, doc: e.doc });
  if (!isQuantity(value)) return null;
  const otra = { boton: son(value), latex: enGrados(sola), ayuda, ...(id !== e.id && { en: id }) };
  return { aviso: 'Multiplicado por 180/π, el ángulo sigue contando como radianes.', aLaVista: true, otra };
}

/** «90 km/h en m/s =», «2,5 h en min =» and «90 km/h a m/s =», where the words ran into the unit. */
const FORMAS: readonly [RegExp, string][] = [
  [/^(.*\d.*?)(?:\\,)*\\frac\{en(?:\\,)*([^{}]+)\}(\{.+\})=\s*$/, '$1=\\frac{$2}$3'],
  [/^(.*\d.*?)(?:\\,)*en(?:\\,)*([^=]+)=\s*$/, '$1=$2'],
  [/^(.*\d.*?)(?:\\,)*a(?:\\,)+([^=]+)=\s*$/, '$1=$2'],
  [/^(.*\d.*?)(?:\\,)*\\frac\{a(?:\\,)*([^{}]+)\}(\{.+\})=\s*$/, '$1=\\frac{$2}$3'],
];

/** Such a phrase is short, and in a very long formula looking for it would take seconds. */
const MAS_LARGA = 200;

/** The same as a conversion, when both measure the same. */
export function enOtraUnidad(e: EstadoFormula, lee: Lee): string | null {
  const { latex } = e;
  if (latex.length > MAS_LARGA || latex.includes('\\coloneq')) return null;
  for (const [forma, como] of FORMAS) {
    // «kg/m3», as a keyboard writes it
    const otro = forma.test(latex)
      ? latex.replace(forma, como).replace(/(?<=[a-z]m|(?<![a-z])m)([23])(?=[}=]|$)/g, '^$1')
      : null;
    const leida = otro === null ? null : lee(otro);
    if (leida?.type !== 'eval' || !leida.unit) continue;
    const { value, error } = resultadoAqui(leida, e);
    if (!error && isQuantity(value)) return otro;
  }
  return null;
}
