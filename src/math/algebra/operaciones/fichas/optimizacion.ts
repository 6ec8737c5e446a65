/*
 * Holds the form data for optimisation, from linear programs to constrained searches. A linear
 * program is one block of text, with the objective on its first line and the constraints below,
 * while the other entries split function, variables and constraints into separate fields. Optional
 * inputs appear in the examples as empty strings, so that an example has a key for every field.
 */
import { eleccion, type Ficha, formula, letra, renglones, texto } from '../campos';

/**
 * Shared by both linear entries, so they read the same notation and a problem typed for one can be
 * pasted into the other.
 */
const problema = renglones(
  'problema',
  'Problema',
  'En el primer renglón el objetivo («max z = 3x + 5y»); debajo, una restricción en cada uno, con ≤, ≥ o =.',
);
/**
 * The optimum is the vertex x = 2, y = 6, where 2y ≤ 12 and 3x + 2y ≤ 18 both hold with equality,
 * and there z = 6 + 30 = 36.
 */
const PROBLEMA = 'max z = 3x + 5y\nx ≤ 4\n2y ≤ 12\n3x + 2y ≤ 18';

/**
 * The examples have answers that are easy to check: x^3 - 3x has a maximum of 2 at x = -1 and a
 * minimum of -2 at x = 1, and x*y with x + y = 10 peaks at 25 when both are 5. The numerical
 * example starts at 0, 0 rather than at the field's default 1, 1, because that point is already
 * its minimum and the search would have nowhere to go. The key is 'variable' in the extrema entry
 * but 'variables' in the two after it.
 */
export const optimizacion: Ficha[] = [
  {
    id: 'lineal_grafico',
    nombre: 'Programación lineal con dos incógnitas (método gráfico)',
    descripcion: 'Los vértices de la región factible, su dibujo y el óptimo.',
    alInstante: true,
    campos: [problema],
    ejemplo: { problema: PROBLEMA },
  },
  {
    id: 'lineal_scipy',
    nombre: 'Programación lineal (vértices)',
    descripcion: 'Con cualquier número de incógnitas y resultados exactos.',
    campos: [problema],
    ejemplo: { problema: 'max z = 5x + 4y + 3w\n2x + 3y + w ≤ 5\n4x + y + 2w ≤ 11\n3x + 4y + 2w ≤ 8' },
  },
  {
    id: 'extremos',
    nombre: 'Máximos y mínimos de una función',
    descripcion:
      'Puntos críticos (también donde f′ no existe) y qué es cada uno. Con un intervalo, los extremos ABSOLUTOS. Con varias variables («x y»), ∇f = 0 y la hessiana: máximo, mínimo o silla.',
    campos: [
      formula('expresion', 'Función'),
      letra(
        'variable',
        'Variable',
        'Una letra, o varias separadas por espacios (x y) para una función de varias variables.',
      ),
      texto('a', 'Intervalo, desde (opcional)', 'Déjalo vacío para los extremos relativos.'),
      texto('b', 'Intervalo, hasta (opcional)'),
    ],
    ejemplo: { expresion: 'x^3 - 3x', variable: 'x', a: '', b: '' },
  },
  {
    id: 'lagrange',
    nombre: 'Multiplicadores de Lagrange',
    descripcion: 'Máximos y mínimos de una función cuando sus variables cumplen una o varias igualdades.',
    campos: [
      formula('expresion', 'Función'),
      renglones('restricciones', 'Restricciones', 'Una igualdad en cada renglón.'),
      letra('variables', 'Variables', 'Separadas por espacios.', 'x y'),
    ],
    ejemplo: { expresion: 'x*y', restricciones: 'x + y = 10', variables: 'x y' },
  },
  {
    id: 'optimo_numerico',
    nombre: 'Optimización numérica (para lo que no sale exacto)',
    descripcion:
      'Busca el óptimo paso a paso desde un punto de partida, con restricciones o sin ellas. Comprueba que el punto las cumpla y avisa de que el óptimo es LOCAL.',
    campos: [
      formula('expresion', 'Función'),
      letra('variables', 'Variables', 'Separadas por espacios.', 'x y'),
      eleccion('sentido', 'Buscar', { minimo: 'El mínimo', maximo: 'El máximo' }),
      renglones('restricciones', 'Restricciones (opcional, una por renglón)', 'Con ≤, ≥ o =.'),
      texto(
        'inicial',
        'Punto de partida',
        'Los valores en el orden de las variables («1, 1») o con nombre («x=1, y=1»).',
        '1, 1',
      ),
    ],
    ejemplo: {
      expresion: '(1-x)^2 + 100*(y - x^2)^2',
      variables: 'x y',
      sentido: 'minimo',
      restricciones: '',
      inicial: '0, 0',
    },
  },
];
