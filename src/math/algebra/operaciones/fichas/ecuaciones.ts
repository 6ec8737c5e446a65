/*
 * Describes the operations that solve equations, isolate letters and solve systems or
 * inequalities, as data. The same system can be entered in two ways, as lines of equations or as a
 * coefficient matrix with its constants, and the entries differ in the method applied to it.
 * Fields and one sample system are shared among entries, so an edit to a shared constant reaches
 * all of them.
 */
import { eleccion, type Ficha, formula, letra, matriz, renglones, texto } from '../campos';

const ecuacion = formula('expresion', 'Ecuación');
/**
 * The key is variable, in the singular, for one letter. The systems use variables, in the plural,
 * for a list, and samples must keep the two apart.
 */
const incognita = letra('variable', 'Incógnita');
const ecuaciones = renglones('ecuaciones', 'Ecuaciones', 'Una en cada renglón.');
/**
 * Letters are separated by spaces here, unlike the constants of deMatriz, which are separated by
 * commas.
 */
const incognitas = texto('variables', 'Incógnitas', 'Separadas por espacios. Vacío: todas las letras.');
/**
 * Its solution is x = 1, y = 3: 2 + 3 = 5 and 1 − 9 = −8. The Gauss-Jordan, Cramer and
 * inverse-matrix entries share it, so their results can be compared.
 */
const SISTEMA = '2x + y = 5\nx - 3y = -8';

/**
 * Exported as well as used by sistema_lineal_js. In the sample, semicolons separate the rows of A
 * and commas its columns; b needs one constant per row, in the same order as the rows. The sample
 * '2, 1; 1, -3' with '5, -8' is the system in SISTEMA written as a matrix.
 */
export const deMatriz = [
  matriz('A', 'Matriz de coeficientes'),
  texto('b', 'Términos independientes', 'Uno por ecuación, separados por comas.'),
];

/**
 * Only the two entries whose ids end in _js set alInstante. The despejar entries share the key
 * expresion for the formula, but despejar_formulario has no letter field because it isolates each
 * letter in turn. In despejar_calcular the data arrive as one string of name = value pairs; with
 * v_0 = 0 the sample reduces to 20 = 4.9·t^2, so t is about 2.02.
 */
export const ecuacionesYSistemas: Ficha[] = [
  {
    id: 'resolver',
    nombre: 'Resolver una ecuación',
    descripcion: 'Todas las soluciones de una ecuación, de cualquier tipo.',
    campos: [ecuacion, incognita],
    ejemplo: { expresion: 'x^2 - 5x + 6 = 0', variable: 'x' },
  },
  {
    id: 'despejar',
    nombre: 'Despejar una letra',
    descripcion: 'Deja una letra sola en un lado de la fórmula.',
    campos: [formula('expresion', 'Fórmula'), letra('variable', 'Letra que se despeja')],
    ejemplo: { expresion: 'P*V = n*R*T', variable: 'T' },
  },
  {
    id: 'despejar_pasos',
    nombre: 'Despejar paso a paso',
    descripcion: 'Como en la pizarra: la misma operación en los dos lados, una cada vez.',
    campos: [formula('expresion', 'Fórmula'), letra('variable', 'Letra que se despeja')],
    ejemplo: { expresion: 'v^2 = v_0^2 + 2*a*d', variable: 'd' },
  },
  {
    id: 'despejar_calcular',
    nombre: 'Despejar y calcular con los datos',
    descripcion: 'Despeja la letra que se busca, sustituye los datos y da el resultado.',
    campos: [
      formula('expresion', 'Fórmula'),
      letra('variable', 'Letra que se busca'),
      texto('valores', 'Datos conocidos', 'Nombre = valor, separados por comas: v_0 = 0, a = 9.8.'),
    ],
    ejemplo: { expresion: 'd = v_0*t + a*t^2/2', variable: 't', valores: 'd = 20, v_0 = 0, a = 9.8' },
  },
  {
    id: 'despejar_formulario',
    nombre: 'Despejar todas las letras de una fórmula',
    descripcion: 'Hace el formulario completo: cada letra en función de las demás.',
    campos: [formula('expresion', 'Fórmula')],
    ejemplo: { expresion: 'E = m*v^2/2' },
  },
  {
    id: 'sistema',
    nombre: 'Resolver un sistema de ecuaciones',
    descripcion: 'Lineal o no, con todas sus soluciones.',
    campos: [ecuaciones, incognitas],
    ejemplo: { ecuaciones: 'x^2 + y^2 = 25\nx + y = 7', variables: 'x y' },
  },
  {
    id: 'sistema_lineal_js',
    nombre: 'Sistema lineal con números (al instante)',
    descripcion: 'A partir de la matriz de coeficientes. Avisa cuando la matriz no deja cifras fiables.',
    alInstante: true,
    campos: deMatriz,
    ejemplo: { A: '2, 1; 1, -3', b: '5, -8' },
  },
  {
    id: 'sistema_gj_js',
    nombre: 'Sistema por Gauss-Jordan paso a paso',
    descripcion: 'Con la matriz aumentada y fracciones exactas: cada operación de filas y cómo queda la matriz.',
    alInstante: true,
    campos: [
      renglones(
        'ecuaciones',
        'Ecuaciones o matriz aumentada',
        'Una ecuación en cada renglón (2x + y = 5) o una fila de la matriz (2, 1 | 5).',
      ),
      eleccion('numeros', 'Números', { fracciones: 'Con fracciones', decimales: 'Con decimales' }),
    ],
    ejemplo: { ecuaciones: 'x + y + z = 6\n2x - y + z = 3\nx + 2y - z = 2', numeros: 'fracciones' },
  },
  {
    id: 'sistema_gauss',
    nombre: 'Sistema por Gauss-Jordan, exacto',
    descripcion: 'Elimina incógnitas con operaciones de filas. Admite letras en los coeficientes.',
    campos: [ecuaciones, incognitas],
    ejemplo: { ecuaciones: SISTEMA, variables: 'x y' },
  },
  {
    id: 'sistema_cramer',
    nombre: 'Sistema por la regla de Cramer',
    descripcion: 'Cada incógnita como cociente de dos determinantes.',
    campos: [ecuaciones, incognitas],
    ejemplo: { ecuaciones: SISTEMA, variables: 'x y' },
  },
  {
    id: 'sistema_matricial',
    nombre: 'Sistema con la matriz inversa',
    descripcion: 'Lo escribe como A·x = b y calcula x = A⁻¹·b.',
    campos: [ecuaciones, incognitas],
    ejemplo: { ecuaciones: SISTEMA, variables: 'x y' },
  },
  {
    id: 'desigualdad',
    nombre: 'Resolver una inecuación',
    descripcion: 'Los intervalos donde se cumple una desigualdad.',
    campos: [formula('expresion', 'Inecuación'), incognita],
    ejemplo: { expresion: 'x^2 - 4 > 0', variable: 'x' },
  },
];
