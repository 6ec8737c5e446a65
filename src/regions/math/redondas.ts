import { letrasMolares } from '../../core/evaluador/molar';
import { unidadesDeNumeros } from '../../core/grafo/medidas';
import type { Resultado } from '../../core/grafo/tipos';
import { recorre } from '../../core/lenguaje/arbol';
import { BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';
import { nodosDe } from '../../core/lenguaje/nombres';
import type { Sentencia } from '../../core/lenguaje/tipos';
import { bonito } from '../../core/unidades/formato';
import { isUnit } from '../../core/unidades/lee';

/** Units as they may stand in a formula: «uF» and «μF». */
export const comoSeEscriben = (nombres: readonly string[]): string[] => [
  ...new Set(nombres.flatMap((n) => [n, bonito(n).replace('Omega', 'Ω')])),
];

/** In an equation «m» may be a letter of its own; «cm» apart from its number is none. */
const apartadas = (s: Sentencia): string[] =>
  [...unidadesDeNumeros(s)].flatMap(([nombre, aparte]) => (aparte && nombre.length > 1 ? nombre : []));

/** The words of a formula that were read as units. */
export function unidadesLeidas(sentencia: Sentencia | null, resultado: Resultado | null): string[] {
  if (!sentencia || !resultado) return [];
  if (resultado.needsSymbolic) return comoSeEscriben(apartadas(sentencia));
  const nombres = [...(resultado.unidades ?? [])];
  if (nombres.includes('mol')) nombres.push(...letrasMolares(sentencia));
  const destino = 'unit' in sentencia && !resultado.error ? sentencia.unit : null;
  if (destino) recorre(destino, (n) => void (n.type === 'id' && isUnit(n.name) && nombres.push(n.name)));
  return comoSeEscriben(nombres);
}

/** The functions of a formula that have no command of their own: promedio, raiz. Of one letter are those of textbooks. */
export function funcionesEnLetras(s: Sentencia | null): string[] {
  const nombres = new Set<string>();
  for (const lado of nodosDe(s))
    recorre(lado, (n) => {
      if (n.type === 'call' && n.rawName && n.rawName.length > 1 && BUILTIN_FUNCTIONS.has(n.name))
        nombres.add(n.rawName);
      return undefined;
    });
  return [...nombres];
}
