import { Evaluator } from '../../core/evaluador';
import { isQuantity } from '../../core/evaluador/valores';
import { textoLlano } from './a-texto';
import { valorAqui } from './asigna';
import type { Duda, Lee } from './lecturas';
import type { EstadoFormula } from './vista';

/** What a pocket calculator and a teacher's phrase mean: percentages of what stands before them, degrees, «en m/s». */

const NUMERO = String.raw`\d+(?:(?:\{,\}|\.)\d+)?`;
const MAS_PARTE = new RegExp(
  String.raw`^(.*(?:\\coloneq|=))?\s*(${NUMERO}|\\?[a-zA-Z]+(?:_(?:\w|\{\w+\}))?)\s*([+-])\s*(${NUMERO}\\%)\s*(=?)\s*$`,
);

/** «80 − 15 % =», which took 0,15 away. */
export function parteDeLoAnterior(e: EstadoFormula): Duda[] | null {
  const [, antes = '', base, signo, parte, fin] = MAS_PARTE.exec(e.latex) ?? [];
  if (!base || !e.lastResult?.avisos?.length) return null;
  const valor = /^\d/.test(base) ? Number(base.replace('{,}', '.')) : valorAqui(textoLlano(base), e);
  const suelto = typeof valor === 'number' ? valor !== 1 : isQuantity(valor) && valor.isDimensionless() && !valor.unit;
  if (!suelto) return null;
  const latex = `${antes}${base}\\cdot\\left(1${signo}${parte}\\right)${fin}`;
  const [n, total] = [parte!.replace('\\%', ''), base].map((t) => t.replace(/\{,\}|\./, ','));
  const boton = `${signo === '+' ? 'Sumar' : 'Restar'} el ${n} % de ${/^\d/.test(base) ? total : textoLlano(base)}`;
  return [{ aLaVista: true, otra: { boton, latex, ayuda: 'El tanto por ciento se contó como un número' } }];
}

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
