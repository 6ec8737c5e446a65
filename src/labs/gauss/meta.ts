/*
 * Describes the Gauss-Jordan lab as plain data: its title and its five tabs, each with its help
 * text, its search words and the fields it shows. Nothing is computed here. The code of a tab
 * reads a field by its key `k`, and values are text, so '0' and '1' stand for a checkbox that is
 * off or on. The fields for the system, the step and the number format are constants of their own
 * because several tabs list them, while the inverse tab has its own matrix and its own step.
 */
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

/**
 * One equation per line, with the solution x = 2, y = 3, z = -1. The defaults of the practice tab
 * fit this system: row 2 plus 3/2 times row 1 gives -3 + 3 = 0, -1 + 3/2 = 1/2, 2 - 3/2 = 1/2 and
 * -11 + 12 = 1, which is the row that the prediction's placeholder shows. Changing the example
 * makes those defaults pointless.
 */
const EJEMPLO = '2x + y - z = 8\n-3x - y + 2z = -11\n-2x + y + 2z = -3';

/**
 * The same object stands in the step, practice and geometry tabs, so an edit here reaches all
 * three. `satisfies` checks the shape against `CampoLab`, while `as const` keeps the key as the
 * literal 'gsis' and not just a string.
 */
const gsis = {
  k: 'gsis',
  rot: 'sistema (una ecuación por renglón, o filas «a, b | c»)',
  tipo: 'area',
  def: EJEMPLO,
  ancho: 'ancho',
  ph: '2x + y - z = 8\nx - y = 1',
  ayuda:
    'Escribe las ecuaciones como en el tablero (2x + y − z = 8; valen 1/2x y 1,5y) o las filas de la matriz aumentada: 2, 1, −1 | 8. Las mismas en todas las pestañas.',
} as const satisfies CampoLab;

/**
 * Step 0 is the starting matrix, before any operation. The inverse tab reduces another matrix and
 * counts its steps under `gki`, so that neither position disturbs the other.
 */
const gk = { k: 'gk', rot: 'paso n.º', deVista: true, def: '0' } as const satisfies CampoLab;

/**
 * In each option the first text is the value that is kept and the second is what the user reads,
 * so `def` must be one of the first ones.
 */
const gnum = {
  k: 'gnum',
  rot: 'números',
  deVista: true,
  tipo: 'sel',
  def: 'frac',
  opciones: [
    ['frac', 'fracciones exactas'],
    ['dec', 'decimales'],
  ],
} as const satisfies CampoLab;

/**
 * Several texts here must match the practice code. The values of `gop` become the `tipo` of an
 * operation as they are, and the ids in `gboton` are the ones that its buttons carry and its
 * `pulsa` tells apart. `gj` is hidden for a scaling and `gf` for a swap, the cases in which they
 * are not read. `ghist` and `gveredicto` have a condition that is always false: they are not for
 * typing but hold the operations done and the last message between one drawing and the next.
 */
export const meta = {
  id: 'gauss',
  titulo: 'Gauss-Jordan',
  corto: 'Gauss-Jordan',
  desc: 'Eliminación de Gauss-Jordan con la matriz aumentada hasta la identidad: paso a paso con fracciones, hazlo tú con pistas, la geometría de las rectas, la inversa y ejercicios',
  icono: 'fa-solid fa-stairs',
  grupo: 'Álgebra',
  orden: 4,
  w: 680,
  pestanas: [
    {
      id: 'pasos',
      nombre: 'Paso a paso',
      ayuda:
        'La matriz aumentada [A | b] se lleva a [I | x] columna por columna: primero el pivote se convierte en 1 y luego se hacen 0 los demás de su columna. Haz CLIC en el tablero para avanzar un paso (o usa ◀ ▶). A la izquierda la matriz de antes, a la derecha la de después; en amarillo el pivote y en azul la fila que cambia.',
      busca:
        'sistema de ecuaciones lineales eliminación gaussiana matriz aumentada ampliada escalonada reducida identidad operaciones elementales de fila',
      dibujo: 'plano',
      campos: [
        gsis,
        gk,
        gnum,
        { k: 'gpiv', rot: 'pivoteo parcial (la fila de mayor valor)', tipo: 'chk', def: '0', ancho: 'medio' },
      ],
    },
    {
      id: 'practica',
      nombre: 'Hazlo tú',
      ayuda:
        'Tú decides: elige la operación y sus filas, y pulsa ▶ Aplicar en el tablero. Si escribes cómo crees que queda la fila, se verifica. 💡 Pista dice qué operación toca según el método; ↶ deshace. Clic sobre una fila la elige como Fᵢ. La meta: la identidad a la izquierda.',
      busca: 'practicar operaciones de fila ejercicio interactivo verificar paso',
      dibujo: 'plano',
      campos: [
        gsis,
        {
          k: 'gop',
          rot: 'operación',
          tipo: 'sel',
          def: 'suma',
          ancho: 'medio',
          opciones: [
            ['suma', 'Fᵢ → Fᵢ + k·Fⱼ (sumar un múltiplo de otra)'],
            ['escala', 'Fᵢ → k·Fᵢ (multiplicar la fila)'],
            ['intercambio', 'Fᵢ ↔ Fⱼ (intercambiar)'],
          ],
        },
        { k: 'gi', rot: 'fila i', def: '2' },
        { k: 'gj', rot: 'fila j', def: '1', si: (lab) => lab.val('gop') !== 'escala' },
        { k: 'gf', rot: 'k (p. ej. 3/2; −1; 0,5)', def: '3/2', si: (lab) => lab.val('gop') !== 'intercambio' },
        { k: 'gpred', rot: 'predice la fila nueva (opcional)', def: '', ancho: 'medio', ph: '0, 1/2, 1/2 | 1' },
        gnum,
        { k: 'ghist', rot: 'operaciones hechas', def: '', si: () => false },
        { k: 'gveredicto', rot: 'veredicto', def: '', si: () => false },
        {
          k: 'gboton',
          rot: 'tablero',
          tipo: 'botones',
          sinRotulo: true,
          enDibujo: true,
          opciones: [
            ['aplicar', '▶ Aplicar'],
            ['deshacer', '↶ Deshacer'],
            ['pista', '💡 Pista'],
            ['reiniciar', '⟲ Reiniciar'],
          ],
        },
      ],
    },
    {
      id: 'geometria',
      nombre: 'Geometría',
      ayuda:
        'Con 2 incógnitas cada ecuación es una RECTA y la solución es donde se cortan. Cada operación de fila cambia las rectas (a trazos, las de antes)… pero el punto de corte NO se mueve: por eso el método no cambia la solución. Clic para avanzar. Al final las rectas son x = … y y = …',
      busca: 'rectas punto de corte interpretación geométrica sistema 2x2',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [gsis, gk, gnum],
    },
    {
      id: 'inversa',
      nombre: 'Inversa',
      ayuda:
        'Se pone la identidad a la derecha de A y se hace Gauss-Jordan: cuando a la izquierda queda la identidad, a la derecha queda A⁻¹. Si no se llega a la identidad, A es singular (det = 0). Clic para avanzar.',
      busca: 'matriz inversa método de gauss jordan A|I identidad singular determinante',
      dibujo: 'plano',
      campos: [
        {
          k: 'gA',
          rot: 'matriz A (una fila por renglón)',
          tipo: 'area',
          def: '2, 1, 1\n1, 3, 2\n1, 0, 0',
          ancho: 'medio',
          ph: '2, 1\n5, 3',
        },
        { k: 'gki', rot: 'paso n.º', deVista: true, def: '0' },
        gnum,
      ],
    },
    {
      id: 'ejercicios',
      nombre: 'Ejercicios',
      ayuda:
        'Un sistema al azar con solución ENTERA. Resuélvelo en el cuaderno (o en «Hazlo tú»: marca «llevarlo a las otras pestañas») y escribe tu respuesta para verificarla.',
      busca: 'ejercicio aleatorio practicar sistema solución entera verificar respuesta',
      dibujo: null,
      campos: [
        {
          k: 'en',
          rot: 'incógnitas',
          tipo: 'sel',
          def: '3',
          opciones: [
            ['2', '2 (x, y)'],
            ['3', '3 (x, y, z)'],
            ['4', '4 (x, y, z, w)'],
          ],
        },
        { k: 'esem', rot: 'ejercicio n.º', def: '1' },
        { k: 'eresp', rot: 'tu respuesta (x, y, z…)', def: '', ph: '2, -1, 3' },
        { k: 'ever', rot: 'mostrar la solución', tipo: 'chk', def: '0' },
        { k: 'ellevar', rot: 'llevarlo a las otras pestañas', tipo: 'chk', def: '0', ancho: 'medio' },
      ],
    },
  ],
} as const satisfies MetaLab;
