import { contiene } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { cortaEnRelacion, cortaTermino } from '../../../../math/formulas/latex/cortes';
import { enFrase } from '../../definiciones/forma';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const esDerivada = (n: Nodo): n is Extract<Nodo, { type: 'call' }> => n.type === 'call' && n.name === 'Derivative';

/** The terms of a sum as they are written. */
const terminos = (n: Nodo): Nodo[] =>
  n.type === 'bin' && (n.op === '+' || n.op === '-') ? [...terminos(n.left), n.right] : [n];

const ultimoFactor = (n: Nodo): Nodo => {
  if (n.type === 'neg') return ultimoFactor(n.arg);
  return n.type === 'bin' && n.op === '*' ? ultimoFactor(n.right) : n;
};

const D = String.raw`(?:d|\\partial|\\mathrm\{d\})`;
const POTENCIA = String.raw`(?:\^\{?\d\}?)?`;
const OPERADOR = new RegExp(String.raw`^.*\\frac\{(${D}${POTENCIA})\}\{(${D}\s*(?:[a-zA-Z]|\\[a-z]+)${POTENCIA})\}`);

/** dx² or dθ, in words. */
const diferencial = (tex: string): string => enFrase(tex.replace('\\partial', 'd')).replace(' ', '');

/** d/dx x² + 5x derives x² alone. */
export function derivadaCorta({ latex, _st }: EstadoFormula): Duda | null {
  // d/dx x² + 5x = 0 is solved as it stands; y = d/dx x² + 5x says what y is
  const dice = _st?.type === 'equation' && _st.left.type === 'id' ? _st.right : null;
  const [expr] = _st?.type === 'equation' ? [dice] : nodosDe(_st);
  if (!expr) return null;
  const suyos = terminos(expr);
  const k = suyos.findIndex((t) => esDerivada(ultimoFactor(t)));
  const [cuerpo, variable] = k < 0 ? [] : (ultimoFactor(suyos[k]!) as Extract<Nodo, { type: 'call' }>).args;
  const resto = suyos.slice(k + 1);
  if (!cuerpo || variable?.type !== 'id' || resto.length === 0) return null;
  // d/dx x² + d/dx 5x goes term by term
  if (resto.some((t) => contiene(t, esDerivada))) return null;
  // d/dx y + x asks for the function y
  if (cuerpo.type === 'id' && cuerpo.name !== variable.name) return null;
  const [antes, arriba, abajo] = OPERADOR.exec(latex) ?? [];
  if (!antes || !arriba || !abajo) return null;
  const { txt: suyo } = cortaTermino(latex, antes.length);
  // the parentheses of d/dx (x²) + 5x say how far it goes; those of a fraction are drawn by nobody
  if (cuerpo.type === 'group' && !suyo.startsWith('\\frac')) return null;
  const { txt: todo, fin } = cortaEnRelacion(latex, antes.length);
  return {
    aviso: `«${diferencial(arriba)}/${diferencial(abajo)}» es solo de ${enFrase(suyo)}.`,
    aLaVista: true,
    otra: {
      boton: 'Derivarlo todo',
      latex: `${antes}\\left(${todo}\\right)${latex.slice(fin)}`,
      ayuda: 'Encierra la suma entre paréntesis',
    },
  };
}
