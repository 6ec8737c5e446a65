/*
 * Builds example sheets on algebra, functions, vectors and units, with two on basic physics and
 * unit conversion among them. A builder returns a title and regions with their places on the page;
 * formulas are strings in the sheet's own notation, where `:=` defines a name, a final `=` asks
 * for the value and `->` hands the line to the algebra engine. Regions of one sheet work together
 * through those names, so renaming one means changing every string that uses it. The places are a
 * first layout: after loading, `acomodaHoja` pushes apart what overlaps at its real size.
 */
import { Programa } from '../../../math/programa/bloques';
import type { Hojas } from '../tipos';
import { cabeza, columna, f, fx, grafica, gris, hoja, resuelve, texto } from './piezas';

/**
 * Membership in P decides, so P has to reach as far as the numbers that are tried. With the trial
 * value 9: it is not in P and is not 1, so the answer is "compuesto"; 1 falls through to the last
 * branch.
 */
const CLASIFICA = `P := {2, 3, 5, 7, 11, 13}
si n ∈ P
  devolver "primo"
si no, si n ∉ {1}
  devolver "compuesto"
si no
  devolver "ni primo ni compuesto"`;

/**
 * The keys are the ids of the catalogue. The values are functions, so a sheet, and the program
 * that `conjuntos` has parsed, is made only when it is asked for, and anew each time.
 */
export const ALGEBRA: Hojas = {
  // `y` and `w` come after the spread so that they replace those of the heading. The results can
  // be checked by hand: the union is {1, 2, 3, 4, 5, 7, 8}, the intersection {1, 3, 5}, the
  // difference {2, 4}, and 7 lies in B alone, so the «or» holds.
  conjuntos: () =>
    hoja(
      'Conjuntos, lógica y Venn',
      {
        ...cabeza(
          'Conjuntos y lógica',
          'Los símbolos están en la cinta, en Matemáticas → Conjuntos y lógica, y también se escriben por su nombre: al teclear «pert» se ofrece ∈. venn(A, B, x) dibuja el diagrama y dice dónde cae x.',
        ),
        y: 30,
        w: 680,
      },
      columna(
        60,
        180,
        45,
        'A := \\{1, 2, 3, 4, 5\\}',
        'B := \\{1, 3, 5, 7, 8\\}',
        'A\\cup B =',
        'A\\cap B =',
        'A\\setminus B =',
        '7\\in A\\lor 7\\in B =',
      ),
      f(330, 270, 'venn(A, B, 7) ='),
      {
        type: 'programa',
        x: 60,
        y: 470,
        prog: Programa.programaDe({ nombre: 'clasifica', params: ['n'], codigo: CLASIFICA }),
        prueba: { n: '9' },
        verTraza: true,
      },
    ),

  // The slider's `name` is the m of the formula; that is the whole link between them. At the start
  // F = 5 · 9.8 = 49 N, just under 5 kgf, because a kgf counts with 9.80665 m/s².
  newton: () =>
    hoja(
      'Segunda ley de Newton',
      cabeza('Segunda ley de Newton', 'Mueve el deslizador de m y la fuerza cambia sola.'),
      { type: 'slider', x: 48, y: 180, name: 'm', value: 5, min: 1, max: 20, step: 0.5, unit: 'kg' },
      f(470, 180, 'a := 9.8"m/s^2"'),
      f(48, 250, 'F := m*a ='),
      f(48, 306, 'F = "kgf"'),
      gris(48, 366, 'Prueba a escribir 3 km + 5 s = y lee el aviso.', 420),
    ),

  // The first two lines are one sum with and without a unit asked for: 4 + 0.23 + 0.0127 = 4.2427
  // m, or 424.27 cm. Likewise 72 km/h is 20 m/s, and 2.5 kN over 3 m gives 7.5 kJ.
  unidades: () =>
    hoja(
      'Unidades mezcladas',
      cabeza(
        'Sumar lo que parece que no se puede',
        'La unidad se escribe detrás del número, y la hoja convierte sola. Una unidad detrás del «=» pide el resultado en ella.',
      ),
      columna(
        48,
        220,
        56,
        '4"m" + 23"cm" + 0.5"in" =',
        '4"m" + 23"cm" + 0.5"in" = "cm"',
        '72"km/h" = "m/s"',
        '1"atm" = "kPa"',
        '100"degC" = "degF"',
        '1"hp" = "W"',
      ),
      columna(400, 220, 56, '470"µF" =', '2.5"kN"*3"m" = "kJ"', '\\sqrt{16"m^2"} ='),
    ),

  // `texto` takes HTML, so its signs are written `&lt;` and `&gt;`, while the formula below has
  // them plain. x is negative on purpose: -4 takes the first piece, -x, and gives 4.
  especiales: () =>
    hoja(
      'Funciones especiales',
      cabeza('Funciones especiales', 'Las de la ingeniería y las de la teoría de números.'),
      columna(48, 220, 56, 'H(3) =', 'H(-3) =', 'piso(3.7) =', 'techo(3.2) =', 'signo(-5) ='),
      columna(400, 220, 56, 'comb(10, 3) =', 'perm(5, 2) =', 'fib(30) =', '\\phi =', '\\phi^2 - \\phi - 1 ='),
      texto(48, 510, '<code>trozos(x&lt;0, -x, x&gt;=0, x)</code> es el valor absoluto:'),
      f(48, 616, 'x := -4'),
      f(260, 616, 'trozos(x < 0, -x, x \\ge 0, x) ='),
    ),

  // f is defined in a region of its own and the first plot only names it, so editing that formula
  // changes the curve. The parametric curve runs t up to 6.2832, a full turn, which is what closes
  // it.
  graficas: () =>
    hoja(
      'Gráficas',
      cabeza('Gráficas', 'Cuatro clases de trazo. La curva se dibuja de nuevo cuando cambia su fórmula.'),
      f(48, 220, 'f(x) := x^3 - 3x'),
      grafica([48, 280, 340, 260], [-3, 3, -4, 4], [fx('f(x)')]),
      grafica([420, 280, 340, 260], [-1.5, 3.5, -1.6, 1.6], [{ tipo: 'polar', expr: '1+cos(t)', variable: 't' }], {
        iguales: true,
      }),
      grafica(
        [48, 570, 340, 260],
        [-1.2, 1.2, -1.2, 1.2],
        [{ tipo: 'param', expr: 'cos(3*t)', expr2: 'sin(2*t)', variable: 't', t0: 0, t1: 6.2832 }],
      ),
      grafica(
        [420, 570, 340, 260],
        [-3.9, 3.9, -2.5, 2.5],
        [{ tipo: 'implicita', expr: 'x^2+y^2-4', variable: 'x', variable2: 'y' }],
        { iguales: true },
      ),
    ),

  // The system is chosen to come out whole: det(A) = -1, and x = [2; 3; -1], so A·x gives back [8;
  // -11; -3]. For u and v the dot product is 4 - 10 + 18 = 12 and the cross product [27; 6; -13].
  matrices: () =>
    hoja(
      'Álgebra lineal',
      cabeza(
        'Álgebra lineal',
        'Las matrices se escriben con la plantilla de la pestaña Matemáticas, o celda a celda con la región Matriz.',
      ),
      f(48, 210, 'A := [2, 1, -1; -3, -1, 2; -2, 1, 2]'),
      f(430, 210, 'b := [8; -11; -3]'),
      columna(48, 350, 70, '\\det(A) =', 'tr(A) =', 'rank(A) ='),
      f(430, 350, 'inv(A) ='),
      f(48, 580, 'x := inv(A)*b'),
      f(48, 650, 'x ='),
      f(430, 650, 'A*x ='),
      gris(
        48,
        740,
        'A·x tiene que devolver b. Los valores propios, la diagonalización o Gauss paso a paso están en un bloque Resolver en modo «Operaciones».',
      ),
      f(48, 810, 'u := [1; 2; 3]'),
      f(260, 810, 'v := [4; -5; 6]'),
      f(48, 910, 'dot(u, v) ='),
      f(300, 910, 'norm(u) ='),
      f(560, 890, 'cross(u, v) ='),
    ),

  // The Argand plot has its numbers written out in `datos` and does not name z_1 or z_2, so
  // changing those formulas means changing the string too. By hand: the product is 11 - 2i, the
  // quotient -1 + 2i and (1 + i)^8 = 16.
  complejos: () =>
    hoja(
      'Números complejos',
      cabeza(
        'Números complejos',
        'Con escribir i, la hoja trabaja con complejos, y cada resultado se ve a la vez en forma rectangular y polar.',
      ),
      columna(
        48,
        200,
        56,
        'z_1 := 3 + 4i =',
        'z_2 := 1 - 2i =',
        'z_1*z_2 =',
        '{z_1}/{z_2} =',
        '\\left|z_1\\right| =',
        'conj(z_1) =',
      ),
      columna(500, 200, 56, '\\sqrt{-9} =', '(1 + i)^8 =', '{-1 + \\sqrt{1 - 4}}/{2} =', 'fasor(10, 53.13) ='),
      grafica(
        [48, 540, 470, 330],
        [-6, 7, -3.5, 4.8],
        [{ tipo: 'argand', datos: '3+4i; 1-2i; -2+i; 2i', label: 'z', grosor: 2.2 }],
        { titulo: 'Plano de Argand', leyenda: false, rejilla: true, iguales: true },
      ),
      gris(
        540,
        540,
        'La raíz de un número negativo sin unidades es imaginaria. Con unidades la hoja sigue avisando: √(−4 m²) no significa nada.',
        230,
      ),
    ),

  // The plot repeats the first two components of a, b and a + b as plain numbers, 3,4 and 1,-2 and
  // 4,2; keep them in step with the formulas. The products are a·b = 3 - 8 + 0 = -5 and a × b =
  // [8; -6; -10], and the last line gives -6 N·m along z.
  columnas: () =>
    hoja(
      'Vectores',
      cabeza(
        'Vectores',
        'Un vector es una columna y se escribe [3; 4]. «·» es el producto escalar y «×», el vectorial.',
      ),
      f(48, 200, 'a := [3; 4; 0]'),
      f(230, 200, 'b := [1; -2; 2]'),
      f(430, 200, 'a + b ='),
      f(430, 280, '3*a ='),
      f(430, 360, 'a*b ='),
      f(430, 416, 'a\\times b ='),
      f(430, 496, 'norm(a) ='),
      grafica(
        [48, 560, 424, 330],
        [-4.5, 8.5, -3.8, 5.5],
        [{ tipo: 'vector', datos: '3,4; 1,-2; 4,2', label: 'v', grosor: 2.4 }],
        { titulo: 'Los vectores y su suma', leyenda: false, rejilla: true, iguales: true },
      ),
      gris(490, 560, 'El momento r × F sale en N·m y no en julios: el julio es del producto escalar, el trabajo.', 230),
      f(490, 780, '[0; 2"m"; 0]\\times[3"N"; 0; 0] ='),
    ),

  // The wide gaps in `y` leave room for the worked steps, since the layout pass moves things down
  // but never up. In the second block 20 + 15t - 4,9t² = 0 gives t ≈ 4,07 and t ≈ -1,00, the two
  // times that the text speaks of. The formulary names no variable, as it solves for every letter.
  despejar: () =>
    hoja(
      'Despejar fórmulas',
      cabeza(
        'Despejar, viendo qué se hace',
        'Las tres maneras están en Resolver → Ecuaciones y sistemas. «Pasos» guarda lo que va en el tablero.',
      ),
      texto(
        48,
        200,
        '<b>1. Paso a paso.</b> Cambia la letra que se despeja y cambia el camino. Con √(x + 6) = x salen dos candidatos y uno no cumple la ecuación: es una solución extraña, y lo explica.',
      ),
      resuelve(48, 260, 'despejar_pasos', { expresion: 'v = v_0 + a t', variable: 't' }),
      texto(
        48,
        700,
        '<b>2. Con los datos puestos.</b> Una piedra se lanza hacia arriba a 15 m/s desde 20 m. Salen dos tiempos y solo uno tiene sentido físico: la hoja da los dos y dice cuál es positivo, sin elegir.',
      ),
      resuelve(48, 790, 'despejar_calcular', {
        expresion: 'y = y_0 + v_0 t - 4,9 t^2',
        variable: 't',
        valores: 'y = 0, y_0 = 20, v_0 = 15',
      }),
      texto(
        48,
        1250,
        '<b>3. El formulario.</b> La misma fórmula, despejada para cada letra. Los subíndices llevan guion bajo, v_0, porque v0 se puede leer como v·0.',
      ),
      resuelve(48, 1320, 'despejar_formulario', { expresion: 'v^2 = v_0^2 + 2 a (x - x_0)' }),
    ),

  // The order of the list is not the order on the page: the Solve blocks come first but stand
  // lowest, and the layout pass sorts by height. The equation has the roots 2 and 3, the same
  // factors as in (x - 2)(x - 3), and the line with ± gives -2 and -4.
  resolver: () =>
    hoja(
      'Resolver ecuaciones',
      { type: 'solve', x: 48, y: 470, w: 560, given: ['x^{2}-5x+6=0'], find: 'x' },
      { type: 'solve', x: 48, y: 760, w: 560, given: ['2A+3B-\\frac{1}{2}C=D'], find: 'A' },
      cabeza(
        'Álgebra',
        'Acabada en →, una línea va al motor de álgebra. El bloque Resolver de abajo da además los pasos, la comprobación, una gráfica y un resultado que se puede poner en la hoja.',
      ),
      columna(48, 220, 56, 'x^2 - 5x + 6 = 0 ->', '{-6\\pm\\sqrt{6^2 - 4*1*8}}/{2} =', 'v = v_0 + a*t ->'),
      columna(430, 220, 56, '(x - 2)(x - 3) ->', '{x^2 - 1}/{x - 1} ->'),
      gris(
        48,
        400,
        'Las operaciones con nombre, como factorizar, Laplace o los métodos numéricos, están en un bloque Resolver en modo «Operaciones».',
      ),
    ),
};
