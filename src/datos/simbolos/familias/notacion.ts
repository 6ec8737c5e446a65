/*
 * Two families of written notation: intervals with coordinates, and functions with sequences. They
 * are constant rows of LaTeX, name and meaning, which the names module turns into items, tooltips
 * and accessible labels. The order of the two here has no effect, since the list that gathers the
 * families decides it.
 */
import type { FuenteSimbolos } from '../tipos';

/**
 * The bracket states whether an end belongs to the interval: square includes it, round leaves it
 * out, and infinity takes the round one. Tooltips add the LaTeX only when it starts with a
 * backslash and has at most 24 characters, so «Menores que a», with 22, shows it and «Toda la
 * recta», with 27, doesn't.
 */
export const INTERVALOS: FuenteSimbolos = {
  id: 'intervalos',
  t: 'Intervalos y coordenadas',
  ic: '[a,b)',
  kw: 'intervalo abierto cerrado coordenada punto plano espacio pendiente recta',
  filas: [
    ['\\left(a,b\\right)', 'Intervalo abierto', 'Los números entre a y b, sin ellos. Solo se escribe.'],
    [
      '\\left[a,b\\right]',
      'Intervalo cerrado',
      'Los números entre a y b, con ellos. En una cuenta, la hoja lo lee como un vector.',
    ],
    ['\\left(a,b\\right]', 'Abierto por la izquierda', 'Sin a y con b. Solo se escribe.'],
    ['\\left[a,b\\right)', 'Abierto por la derecha', 'Con a y sin b. Solo se escribe.'],
    ['\\left(-\\infty,a\\right)', 'Menores que a', 'Todos los números por debajo de a. Solo se escribe.'],
    ['\\left(a,\\infty\\right)', 'Mayores que a', 'Todos los números por encima de a. Solo se escribe.'],
    ['\\left[a,\\infty\\right)', 'Desde a', 'El número a y todos los mayores. Solo se escribe.'],
    ['\\left(-\\infty,\\infty\\right)', 'Toda la recta', 'Cualquier número real. Solo se escribe.'],
    ['\\left(x,y\\right)', 'Punto del plano', 'Su distancia a los dos ejes. Solo se escribe.'],
    ['\\left(x,y,z\\right)', 'Punto del espacio', 'Sus tres coordenadas. Solo se escribe.'],
    ['\\left(r,\\theta\\right)', 'Coordenadas polares', 'La distancia al centro y el ángulo. Solo se escribe.'],
    ['x_{1}', 'Primera x', 'La x del primer punto, o la primera solución.'],
    ['x_{2}', 'Segunda x', 'La x del segundo punto, o la segunda solución.'],
    ['y_{1}', 'Primera y', 'La y del primer punto.'],
    ['y_{2}', 'Segunda y', 'La y del segundo punto.'],
    ['m_{t}', 'Pendiente de la tangente', 'La derivada de la función en ese punto.'],
  ],
};

/**
 * No row here starts with a backslash, so their tooltips carry just the name and the meaning, and
 * none is taught as a spoken command. The derivatives use double quotes because the prime is an
 * apostrophe. Several meanings tell the user what to type instead, such as f(g(x)) for the
 * composition.
 */
export const FUNCIONES: FuenteSimbolos = {
  id: 'funciones',
  t: 'Funciones y sucesiones',
  ic: 'f(x)',
  kw: 'funcion inversa compuesta sucesion progresion termino razon polinomio',
  filas: [
    ['f(x)', 'Función de x', 'Lo que vale f en x. Para definirla escribe f(x) := x².'],
    ['g(x)', 'Otra función de x', 'Lo que vale g en x.'],
    ['f(x,y)', 'Función de dos variables', 'Lo que vale f en el punto (x, y).'],
    ["f'(x)", 'Derivada de f', 'La hoja la calcula si f está definida más arriba.'],
    ["f''(x)", 'Segunda derivada de f', 'La hoja la calcula si f está definida más arriba.'],
    ['f^{-1}(x)', 'Función inversa', 'La que deshace lo que hace f. Solo se escribe.'],
    ['(f\\circ g)(x)', 'Función compuesta', 'Primero g y después f. Solo se escribe; para calcular escribe f(g(x)).'],
    ['P(x)', 'Polinomio P', 'Un nombre de función como otro cualquiera.'],
    ['Q(x)', 'Polinomio Q', 'Un nombre de función como otro cualquiera.'],
    ['a_{n} x^{n}', 'Término de un polinomio', 'El coeficiente y la potencia.'],
    ['a_{1}', 'Primer término', 'Donde empieza la sucesión.'],
    ['a_{n}', 'Término general', 'El que ocupa el lugar n.'],
    ['a_{n+1}', 'Término siguiente', 'El que va después del general. Solo se escribe.'],
    ['S_{n}', 'Suma de n términos', 'La de los n primeros de la sucesión.'],
    ['S_{\\infty}', 'Suma de todos', 'La de una sucesión que no termina. Solo se escribe.'],
  ],
};
