import { conArticulo } from '../../../core/evaluador/unidad';
import { nombresLibres } from '../../../core/lenguaje/libres';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { nodos } from '../graficas/ecuacion-diferencial';
import type { Duda } from '../lecturas/lecturas';
import { comoEnClase } from '../lecturas/otra-lectura';
import type { EstadoFormula } from '../vista';
import { valorAqui } from './sitio';

const esSuma = (n: Nodo): boolean =>
  n.type === 'group' ? esSuma(n.arg) : n.type === 'bin' && (n.op === '+' || n.op === '-');

/** A sum that is multiplied, divided or raised. */
const juntaSuma = (n: Nodo): boolean =>
  (n.type === 'pow' && esSuma(n.base)) ||
  (n.type === 'bin' && (n.op === '*' || n.op === '/') && (esSuma(n.left) || esSuma(n.right)));

/** «(x + 2)² =», «2x + 3x =» and the determinant of [1, a; 2, 3] can be worked out with their letters; in «m·g·h =» only their values are missing. */
export function hayQueOperar(s: Sentencia | null | undefined): boolean {
  if (s?.type !== 'eval' || s.unit || s.bare) return false;
  const todos = [...nodos(s.expr)];
  const letras = todos.flatMap((n) => (n.type === 'id' && !n.unitHint ? [n.name] : []));
  const conMatriz = todos.some((n) => n.type === 'matrix');
  return letras.length > 0 && (conMatriz || new Set(letras).size < letras.length || todos.some(juntaSuma));
}

/** The same calculation as a question for the algebra engine. */
export const conLetras = (latex: string): string => (comoEnClase(latex) ?? latex).replace(/=\s*$/, '\\to ');

/** The only name of an expression, if it is one letter that was written neither upright nor alone. */
function unicaLetra(s: Sentencia | null | undefined): string | null {
  if (s?.type !== 'eval' || s.unit || s.bare || s.expr.type === 'id') return null;
  const todos = [...nodos(s.expr)];
  const nombres = todos.flatMap((n) => (n.type === 'id' ? [n] : []));
  const [{ name = '' } = {}] = nombres;
  const esAlgebra = nombres.length > 1 || todos.some((n) => n.type === 'bin' && !n.implicit) || s.expr.type === 'pow';
  // ∫ t² dt and Σ n bind their letter
  const libre = nombresLibres(s.expr).letras.has(name);
  return /^[a-zA-Z]$/.test(name) && libre && esAlgebra && nombres.every((n) => n.name === name && !n.unitHint)
    ? name
    : null;
}

/**
 * «3a + 2a =» is 5 years where a has no value, and was algebra. Of metres and seconds the answer reads the same both ways:
 * there only who looks at the formula is asked.
 */
export function unidadComoLetra(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st } = e;
  const letra = lastResult?.display ? unicaLetra(_st) : null;
  if (letra === null || !isUnit(letra) || valorAqui(letra, e) !== undefined) return null;
  // a length is measured in 2.5 m; nobody writes «4s + s» of seconds
  const deMedir = UNIDADES_DE_LETRA.has(letra) && !lastResult?.lecturas?.some((l) => l.suelta);
  if (deMedir && /[.]|\{,\}/.test(latex)) return null;
  return [
    {
      ...(!lastResult?.avisos?.length && { aviso: `«${letra}» se leyó como ${conArticulo(letra)}.` }),
      aLaVista: !deMedir,
      otra: {
        boton: 'Operar con letras',
        latex: conLetras(latex),
        ayuda: `Calcula con «${letra}» como una letra sin valor`,
        ...(deMedir && { alMirar: true }),
      },
    },
  ];
}
