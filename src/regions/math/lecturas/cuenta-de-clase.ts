import { unidadEnFormula } from '../../../core/escritura';
import { Evaluator } from '../../../core/evaluador';
import { enFrase } from '../../../core/evaluador/frase';
import { isQuantity } from '../../../core/evaluador/valores';
import { recorre } from '../../../core/lenguaje/arbol';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../core/unidades/dimension';
import { format } from '../../../core/unidades/formato';
import { ultimoAntes } from '../definiciones/asigna';
import type { EstadoFormula } from '../vista';
import type { Duda, Lee } from './lecturas';

/** What a pocket calculator and a teacher's phrase mean: degrees, «en m/s». */

const SENO =
  /(\\(?:sin|cos|tan|cot|sec|csc|operatorname\{(?:\\mathrm\{)?(?:sen|tg|ctg|cotg|cosec)\}?\})\s*(?:\\left\()?)(\d{2,4})(?=\s*(?:$|[-+=})]|\\(?:right\)|cdot|times|sin|cos|tan|operatorname)))/g;

/** «sen 30 =», counted in radians. */
export function enGrados({ latex, lastResult }: EstadoFormula): Duda[] | null {
  const otro = latex.replace(SENO, (todo, antes: string, n: string) =>
    Number(n) < 10 || Number(n) > 3600 ? todo : `${antes}${n}\\degree `,
  );
  if (otro === latex || !lastResult?.avisos?.length) return null;
  return [{ otra: { boton: 'Son grados', latex: otro, ayuda: 'Escribe el signo de los grados' } }];
}

const ARCO = /^a(?:sin|cos|tan|cot|sec|csc)2?$/;

function tieneArco(s: Sentencia | null | undefined): boolean {
  let hay = false;
  if (s && 'expr' in s && s.expr) recorre(s.expr, (n) => void (hay ||= n.type === 'call' && ARCO.test(n.name)));
  return hay;
}

/** The formula that gives a name its value, where the name alone is asked for: «θ =». */
function definicionDe({ _st: s, id, doc }: EstadoFormula): Sentencia | null | undefined {
  const nombre = s?.type === 'eval' && s.expr.type === 'id' ? s.expr.name : null;
  return nombre === null ? s : ultimoAntes({ id: id!, doc: doc! }, (n) => n.writes === nombre)?.statement;
}

/** θ = arcsen(sen 40°/1,5) is an angle in radians: a class reads it in degrees. */
export function radianesEnGrados(e: EstadoFormula): Duda[] | null {
  const valor = e.lastResult?.value;
  const esAngulo = isQuantity(valor) && valor.unit?.texto === 'rad' && dimEq(valor.dim, D.angulo);
  if (!esAngulo || /rad(?![a-z])/.test(e.latex) || !tieneArco(definicionDe(e))) return null;
  const grados = enFrase(format(valor, { sig: 6, unidad: 'deg' }).texto);
  const ayuda = 'Escribe el resultado en grados';
  const latex = `${e.latex.replace(/=\s*$/, '')}=${unidadEnFormula('deg')}`;
  return [{ aviso: 'El ángulo sale en radianes.', aLaVista: true, otra: { boton: `Son ${grados}`, latex, ayuda } }];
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
export function enOtraUnidad({ latex, doc, id }: EstadoFormula, lee: Lee): string | null {
  if (!doc || id === undefined || latex.length > MAS_LARGA || latex.includes('\\coloneq')) return null;
  for (const [forma, como] of FORMAS) {
    // «kg/m3», as a keyboard writes it
    const otro = forma.test(latex)
      ? latex.replace(forma, como).replace(/(?<=[a-z]m|(?<![a-z])m)([23])(?=[}=]|$)/g, '^$1')
      : null;
    const leida = otro === null ? null : lee(otro);
    if (leida?.type !== 'eval' || !leida.unit) continue;
    const { value, error } = Evaluator.runStatement(leida, doc.graph.scopeFor(id));
    if (!error && isQuantity(value)) return otro;
  }
  return null;
}
