import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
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
  return [{ aLaVista: true, otra: { boton: 'Son grados', latex: otro, ayuda: 'Escribe el signo de los grados' } }];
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
