import { NUMEROS, nombresDe } from '../definiciones/incognitas';
import {
  dadaConIgual,
  ecuacion,
  formulaDe,
  type Igualdad,
  type NodoHoja,
  nodosAntes,
  type Sitio,
  valorAqui,
} from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import type { Duda } from './lecturas';
import { comoEnClase } from './otra-lectura';

const letrasDe = ({ left, right }: Igualdad, e: Sitio): string[] =>
  [...new Set([left, right].flatMap((n) => nombresDe(n, e)))].filter((n) => !NUMEROS.has(n));

/** «r: 2x + y = 5» without the name of the line: in a system it would divide. */
const sinNombre = (latex: string): string => (/:|\\equiv/.test(latex) ? comoEnClase(latex) : null) ?? latex;

/**
 * «x + y = 5» and below it «x − y = 1»: who writes a system one equation a line is offered to solve them together, where
 * both ask for the same letters and nothing else says what these are.
 */
export function ecuacionesJuntas(e: EstadoFormula): Duda[] | null {
  const propia = ecuacion(e._st);
  const letras = propia && e.lastResult?.needsSymbolic ? letrasDe(propia, e) : [];
  if (!propia || letras.length < 2 || letras.length > 3) return null;
  if (letras.some((l) => valorAqui(l, e) !== undefined || dadaConIgual(l, e))) return null;
  const piden = ({ statement }: NodoHoja): boolean => {
    const suya = ecuacion(statement);
    const suyas = suya ? letrasDe(suya, e) : [];
    return suyas.length === letras.length && suyas.every((l) => letras.includes(l));
  };
  const arriba = nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]);
  const desde = arriba.findLastIndex((n) => !piden(n)) + 1;
  const suyas = arriba.slice(desde);
  // y = 2x + 1 and y = 3 − x are two lines to draw
  const hayEcuacion = [propia, ...suyas.map((n) => ecuacion(n.statement)!)].some(({ left }) => left.type !== 'id');
  const escritas = suyas.map((n) => formulaDe(n.id, e));
  if (suyas.length !== letras.length - 1 || !hayEcuacion || escritas.includes(null)) return null;
  return [
    {
      aviso: suyas.length > 1 ? 'Con las de arriba forma un sistema' : 'Con la de arriba forma un sistema',
      aLaVista: true,
      otra: {
        boton: 'Resolverlas juntas',
        latex: `\\begin{cases}${[...escritas, e.latex].map((l) => sinNombre(l!)).join('\\\\')}\\end{cases}`,
        ayuda: 'Escribe aquí el sistema; las de arriba se quedan como están',
      },
    },
  ];
}
