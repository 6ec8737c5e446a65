/*
 * Lists the algebra commands as plain data: how each is written, a title, a sentence on what it
 * does, an example to type, and sometimes extra options. Nothing is computed here. The rows go
 * from rewriting one expression to solving equations and systems.
 */
import type { FilaComando } from '../tipos';

/**
 * Position gives each text its role, so keep the order within a row. The first entry is a list
 * when a command has several forms, as solve does, with a note after the colon. Each example ends
 * in « =». An alias string holds one or more words parted by spaces, written without accents, and
 * `ojo` warns of a likely slip.
 */
export const ALGEBRA: readonly FilaComando[] = [
  [
    'factor(expresión)',
    'Factorizar',
    'Escribe un polinomio o un número entero como producto de factores.',
    'factor(x^2 - 5x + 6) =',
  ],
  [
    'expand(expresión)',
    'Desarrollar',
    'Multiplica los paréntesis y agrupa los términos.',
    'expand((x + 2)^3) =',
    { alias: 'expandir' },
  ],
  [
    'simplify(expresión)',
    'Simplificar',
    'Busca la forma más corta de una expresión.',
    'simplify((x^2 - 1)/(x - 1)) =',
    { alias: 'reducir' },
  ],
  [
    'apart(expresión)',
    'Fracciones parciales',
    'Descompone una fracción algebraica en suma de fracciones sencillas.',
    'apart(1/(x^2 - 1)) =',
    { alias: 'parciales descomponer' },
  ],
  [
    'together(expresión)',
    'Común denominador',
    'Junta una suma de fracciones en una sola.',
    'together(1/x + 1/(x + 1)) =',
    { alias: 'juntar denominador' },
  ],
  [
    'cancel(expresión)',
    'Cancelar factores',
    'Quita de una fracción los factores que se repiten arriba y abajo.',
    'cancel((x^2 - 4)/(x - 2)) =',
    { alias: 'cancelar' },
  ],
  [
    'trigsimp(expresión)',
    'Simplificar trigonometría',
    'Acorta una expresión con las identidades trigonométricas.',
    'trigsimp(sen(x)^2 + cos(x)^2) =',
    { alias: 'identidades trigonometrica' },
  ],
  [
    ['solve(ecuación, x)', 'solve(ecuación, ecuación, x, y): un sistema'],
    'Resolver una ecuación',
    'Halla los valores de la incógnita que cumplen la ecuación, o los de un sistema.',
    'solve(x^2 - 5x + 6 = 0, x) =',
    {
      tipo: 'comando',
      alias: 'ecuacion cuadratica raices',
      ojo: 'Dentro de los paréntesis la ecuación lleva su signo =.',
    },
  ],
  [
    'despejar(ecuación, letra)',
    'Despejar una letra',
    'Deja una letra de la fórmula sola a un lado, con los pasos.',
    'despejar(v = v_0 + a*t, t) =',
    { alias: 'aislar', ojo: 'Entre dos letras que se multiplican escribe el punto: a·t, no at.' },
  ],
  [
    'linsolve(ecuación, ecuación, x, y)',
    'Sistema lineal',
    'Resuelve un sistema de ecuaciones de primer grado.',
    'linsolve(x + y = 5, x - y = 1, x, y) =',
    { alias: 'sistema', ojo: 'Primero van las ecuaciones y después las incógnitas.' },
  ],
];
