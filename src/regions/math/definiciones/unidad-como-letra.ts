import { conArticulo } from '../../../core/evaluador/unidad';
import { nombresLibres } from '../../../core/lenguaje/libres';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { nodos } from '../graficas/ecuacion-diferencial';
import type { Duda } from '../lecturas/lecturas';
import type { EstadoFormula } from '../vista';
import { conLetras } from './letras';
import { valorAqui } from './sitio';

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
  const deMedir = UNIDADES_DE_LETRA.has(letra) && !lastResult?.avisos?.some((a) => a.lectura?.suelta);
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
