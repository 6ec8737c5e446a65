/*
 * Declares as plain data what the card offers: its tabs, the fields of each with their starting
 * values, the help texts and the kind of drawing. No calculation happens here. The ids and keys
 * are the contract with the rest: a tab id selects the solver, a field key is what the solvers
 * pass to val, and the field type decides which texts are checked again for doubtful commas.
 * Renaming one of them therefore means changing its readers too. Starting values are strings,
 * written as a user would type them.
 */
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * Used by both tabs for systems, so the key and the choices are the same in each. The first item
 * of every option is the stored value and the second is what is read on screen; the default has to
 * be one of the stored values.
 */
const metodo = {
  k: 'smet',
  rot: 'método',
  tipo: 'sel',
  def: 'gauss',
  opciones: [
    ['gauss', 'Gauss-Jordan'],
    ['cramer', 'Cramer'],
  ],
} as const;

/**
 * Starting list for the tab of operations: n is the name used in expressions and t the text as
 * typed, one row per line. With the starting expression A*B + 2*C it gives A*B = [2 1; 4 3], plus
 * [4 0; 0 4], which is [6 1; 4 7].
 */
const MATRICES = [
  { n: 'A', t: '1, 2\n3, 4' },
  { n: 'B', t: '0, 1\n1, 0' },
  { n: 'C', t: '2, 0\n0, 2' },
];

/**
 * The const assertion keeps ids and keys as literal types, from which the class derives the names
 * it accepts, while satisfies still checks the shape. Checkboxes hold '1' or '0' as text, and piv
 * appears in two tabs under one key. The values of fig must be keys of the table of figures. The
 * defaults give round answers: x = 2, y = 1 for two unknowns, (5, 3, -2) for three planes, and
 * eigenvalues 2 and 5.
 */
export const meta = {
  id: 'algebra',
  titulo: 'Álgebra lineal',
  corto: 'Álgebra lineal',
  desc: 'Determinantes, Gauss-Jordan paso a paso, sistemas (con planos en 3D), transformaciones del plano, valores propios y operaciones con matrices',
  icono: 'fa-solid fa-table-cells',
  grupo: 'Álgebra',
  orden: 3,
  w: 640,
  pestanas: [
    {
      id: 'matriz',
      nombre: 'Matriz',
      ayuda:
        'Una fila por línea, valores separados por comas o espacios (valen sqrt(2), pi/4 o nombres de la hoja). Salen el determinante con su desarrollo, la traza, el rango, la transpuesta, la adjunta, la inversa y la escalonada reducida paso a paso.',
      busca: 'determinante inversa rango traza transpuesta adjunta cofactores escalonada',
      dibujo: null,
      campos: [
        { k: 'A', rot: 'matriz A', tipo: 'area', def: '2, 1, -1\n-3, -1, 2\n-2, 1, 2', ancho: 'medio' },
        { k: 'verPasos', rot: 'pasos de Gauss-Jordan', tipo: 'chk', def: '1' },
        {
          k: 'piv',
          rot: 'pivoteo numérico (fila de mayor valor; más estable)',
          tipo: 'chk',
          def: '0',
          ayuda: 'Sin marcar, se hace como en el cuaderno: solo se cambian filas cuando el pivote es cero.',
        },
      ],
    },
    {
      id: 'sistema',
      nombre: 'Sistema Ax = b',
      ayuda:
        'Coeficientes en A (una ecuación por línea) y términos independientes en b. Gauss-Jordan sobre la matriz ampliada, con cada operación de fila; Cramer si es cuadrado. Con dos incógnitas se dibujan las rectas; con tres, usa la pestaña «Sistema 3×3».',
      busca: 'sistema de ecuaciones lineales cramer rouché frobenius rectas compatible incompatible',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'SA', rot: 'coeficientes A', tipo: 'area', def: '2, 1\n1, -1', ancho: 'medio' },
        { k: 'Sb', rot: 'términos b', tipo: 'lista', def: '5, 1' },
        metodo,
        {
          k: 'piv',
          rot: 'pivoteo numérico',
          tipo: 'chk',
          def: '0',
          ayuda: 'Marcado: se elige la fila de mayor valor (más estable). Sin marcar: como en el cuaderno.',
        },
      ],
    },
    {
      id: 'sistema3',
      nombre: 'Sistema 3×3',
      ayuda:
        'Tres ecuaciones con tres incógnitas: cada ecuación es un PLANO. Solución única = los tres planos se cortan en un punto; infinitas = comparten una recta (o un plano); ninguna = no hay punto común a los tres.',
      busca: 'tres planos en el espacio intersección sistema 3x3',
      dibujo: '3d',
      campos: [
        { k: 'S3A', rot: 'coeficientes A', tipo: 'area', def: '1, 1, 1\n0, 2, 5\n2, 5, -1', ancho: 'medio' },
        { k: 'S3b', rot: 'términos b', tipo: 'lista', def: '6, -4, 27' },
        metodo,
      ],
    },
    {
      id: 'transformacion',
      nombre: 'Transformación',
      ayuda:
        'La matriz [a b; c d] manda e₁ a (a, c) y e₂ a (b, d): arrastra esas dos puntas en el plano y mira cómo se deforma la figura. |det| es el factor de área (se calculan las dos áreas); det < 0 invierte la orientación.',
      busca: 'transformación lineal del plano rotación reflexión homotecia cizalla factor de área',
      dibujo: 'plano',
      iguales: true,
      leyenda: true,
      campos: [
        { k: 'ta', rot: 'a', def: '2' },
        { k: 'tb', rot: 'b', def: '1' },
        { k: 'tc', rot: 'c', def: '0.5' },
        { k: 'td', rot: 'd', def: '1.5' },
        {
          k: 'fig',
          rot: 'figura',
          tipo: 'sel',
          def: 'casa',
          opciones: [
            ['cuadrado', 'cuadrado unitario'],
            ['triangulo', 'triángulo'],
            ['casa', 'casita'],
            ['flecha', 'flecha'],
            ['circulo', 'circunferencia'],
          ],
        },
        { k: 'verProp', rot: 'direcciones propias', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'propios',
      nombre: 'Valores propios',
      ayuda:
        'det(A − λI) = 0 da el polinomio característico; sus raíces son los valores propios y (A − λI)v = 0 da los vectores. Se dice la multiplicidad de cada λ y si A es diagonalizable. En 2×2 se dibujan las direcciones propias: sobre ellas A solo estira.',
      busca: 'autovalores autovectores vectores propios polinomio característico diagonalizar eigen',
      dibujo: 'plano',
      iguales: true,
      leyenda: true,
      campos: [{ k: 'PA', rot: 'matriz A (2×2 o 3×3)', tipo: 'area', def: '4, 1\n2, 3', ancho: 'medio' }],
    },
    {
      id: 'operaciones',
      nombre: 'Operaciones',
      ayuda:
        'Añade, edita o quita matrices con su nombre y escribe cualquier expresión con ellas: A*B (o A B), 2A - B, A^T, A^-1, A^3, det(A), |A|, tr(A), inv(A)*B, (A+B)*C, rango(A), rref(A), I(3)… Los números pueden ser variables de la hoja.',
      busca: 'producto de matrices suma multiplicar potencia expresión',
      dibujo: null,
      campos: [
        { k: 'mats', rot: 'matrices', tipo: 'matrices', def: JSON.stringify(MATRICES) },
        { k: 'expr', rot: 'expresión', tipo: 'txt', def: 'A*B + 2*C', ancho: 'medio' },
      ],
    },
  ],
} as const satisfies MetaLab;
