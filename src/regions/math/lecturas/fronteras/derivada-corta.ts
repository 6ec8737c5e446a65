import { contiene } from '../../../../core/lenguaje/arbol';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { cortaTermino } from '../../../../math/formulas/latex/cortes';
import { enFrase } from '../../definiciones/forma';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const esDerivada = (n: Nodo): n is Extract<Nodo, { type: 'call' }> => n.type === 'call' && n.name === 'Derivative';

/** The terms of a sum as they are written. */
const terminos = (n: Nodo): Nodo[] =>
  n.type === 'bin' && (n.op === '+' || n.op === '-') ? [...terminos(n.left), n.right] : [n];

const ultimoFactor = (n: Nodo): Nodo => (n.type === 'bin' && n.op === '*' ? ultimoFactor(n.right) : n);

const D = String.raw`(?:d|\\partial|\\mathrm\{d\})`;
const POTENCIA = String.raw`(?:\^\{?\d\}?)?`;
const OPERADOR = new RegExp(
  String.raw`^(.*\\frac\{${D}${POTENCIA}\}\{${D}\s*[a-zA-Z]${POTENCIA}\})(.+?)(\s*(?:=|\\to)\s*)?$`,
);

/** d/dx x² + 5x derives x² alone. */
export function derivadaCorta({ latex, _st }: EstadoFormula): Duda | null {
  const [expr] = _st?.type === 'equation' ? [] : nodosDe(_st);
  if (!expr) return null;
  const suyos = terminos(expr);
  const k = suyos.findIndex((t) => esDerivada(ultimoFactor(t)));
  const [cuerpo, variable] = k < 0 ? [] : (ultimoFactor(suyos[k]!) as Extract<Nodo, { type: 'call' }>).args;
  const resto = suyos.slice(k + 1);
  if (!cuerpo || cuerpo.type === 'group' || variable?.type !== 'id') return null;
  // d/dx x² + d/dx 5x goes term by term
  if (!resto.some((t) => freeNames(t).vars.has(variable.name)) || resto.some((t) => contiene(t, esDerivada)))
    return null;
  const [, antes, todo, final = ''] = OPERADOR.exec(latex) ?? [];
  if (!antes || !todo) return null;
  return {
    aviso: `«d/d${variable.name}» es solo de ${enFrase(cortaTermino(latex, antes.length).txt)}.`,
    aLaVista: true,
    otra: {
      boton: 'Derivarlo todo',
      latex: `${antes}\\left(${todo}\\right)${final}`,
      ayuda: 'Encierra la suma entre paréntesis',
    },
  };
}
