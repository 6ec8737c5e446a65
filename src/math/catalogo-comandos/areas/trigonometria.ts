/*
 * Holds the help rows for trigonometric and hyperbolic functions as plain data, with no logic of
 * its own. A row gives, in order, how the call is written, its name, a one-sentence description
 * and an example to type, then optionally an object whose `ojo` warns of a common slip. The texts
 * are Spanish because they are meant for display. Two warnings about units are shared by many
 * rows, so a change to either shows in all of them.
 */
import type { FilaComando } from '../tipos';

/**
 * For functions that take an angle: sen(30°) is 0.5, while sen(30) means 30 radians and gives
 * about −0.988.
 */
const RADIANES = 'Un número sin unidad son radianes; para grados escribe el signo °, como en sen(30°).';
/**
 * For functions that return an angle: arcsen(1/2) is π/6, about 0.5236, and reads 30 with deg.
 * This is why the examples of these rows end in "= deg".
 */
const ANGULO = 'El resultado es un ángulo en radianes; para verlo en grados escribe deg detrás del signo =.';

/**
 * The position of each text gives its meaning, so swapping two strings would still compile if both
 * places are typed as strings. The ranges quoted for the inverses tell which of many angles is
 * returned: arccot(−1) is 135° and not −45°, because its range runs from 0° to 180°. The example
 * atan2(1, -1) also gives 135°, the point being (−1, 1).
 */
export const TRIGONOMETRIA: readonly FilaComando[] = [
  ['sen(x)', 'Seno', 'El seno de un ángulo.', 'sen(30°) =', { ojo: RADIANES }],
  ['cos(x)', 'Coseno', 'El coseno de un ángulo.', 'cos(60°) =', { ojo: RADIANES }],
  ['tan(x)', 'Tangente', 'La tangente de un ángulo: el seno entre el coseno.', 'tan(45°) =', { ojo: RADIANES }],
  ['cot(x)', 'Cotangente', 'La inversa de la tangente: el coseno entre el seno.', 'cot(45°) =', { ojo: RADIANES }],
  ['sec(x)', 'Secante', 'Uno entre el coseno del ángulo.', 'sec(60°) =', { ojo: RADIANES }],
  ['csc(x)', 'Cosecante', 'Uno entre el seno del ángulo.', 'csc(30°) =', { ojo: RADIANES }],
  ['arcsen(x)', 'Arco seno', 'El ángulo, entre −90° y 90°, cuyo seno es x.', 'arcsen(1/2) = deg', { ojo: ANGULO }],
  ['arccos(x)', 'Arco coseno', 'El ángulo, entre 0° y 180°, cuyo coseno es x.', 'arccos(1/2) = deg', { ojo: ANGULO }],
  [
    'arctan(x)',
    'Arco tangente',
    'El ángulo, entre −90° y 90°, cuya tangente es x.',
    'arctan(1) = deg',
    { ojo: ANGULO },
  ],
  [
    'arccot(x)',
    'Arco cotangente',
    'El ángulo, entre 0° y 180°, cuya cotangente es x.',
    'arccot(1) = deg',
    { ojo: ANGULO },
  ],
  ['arcsec(x)', 'Arco secante', 'El ángulo, entre 0° y 180°, cuya secante es x.', 'arcsec(2) = deg', { ojo: ANGULO }],
  [
    'arccsc(x)',
    'Arco cosecante',
    'El ángulo, entre −90° y 90°, cuya cosecante es x.',
    'arccsc(2) = deg',
    { ojo: ANGULO },
  ],
  [
    'atan2(y, x)',
    'Ángulo de un punto',
    'El ángulo que forma con el eje x la dirección del punto (x, y), en la vuelta entera.',
    'atan2(1, -1) = deg',
    { ojo: 'Primero va la y y después la x.' },
  ],
  ['senh(x)', 'Seno hiperbólico', 'La mitad de eˣ menos e⁻ˣ.', 'senh(1) ='],
  ['cosh(x)', 'Coseno hiperbólico', 'La mitad de eˣ más e⁻ˣ.', 'cosh(1) ='],
  ['tanh(x)', 'Tangente hiperbólica', 'El seno hiperbólico entre el coseno hiperbólico.', 'tanh(1) ='],
  ['coth(x)', 'Cotangente hiperbólica', 'Uno entre la tangente hiperbólica.', 'coth(1) ='],
  ['sech(x)', 'Secante hiperbólica', 'Uno entre el coseno hiperbólico.', 'sech(1) ='],
  ['csch(x)', 'Cosecante hiperbólica', 'Uno entre el seno hiperbólico.', 'csch(1) ='],
  ['argsenh(x)', 'Argumento del seno hiperbólico', 'El número cuyo seno hiperbólico es x.', 'argsenh(1) ='],
  [
    'argcosh(x)',
    'Argumento del coseno hiperbólico',
    'El número positivo cuyo coseno hiperbólico es x.',
    'argcosh(2) =',
  ],
  ['argtanh(x)', 'Argumento de la tangente hiperbólica', 'El número cuya tangente hiperbólica es x.', 'argtanh(1/2) ='],
  [
    'argcoth(x)',
    'Argumento de la cotangente hiperbólica',
    'El número cuya cotangente hiperbólica es x.',
    'argcoth(2) =',
  ],
  [
    'argsech(x)',
    'Argumento de la secante hiperbólica',
    'El número positivo cuya secante hiperbólica es x.',
    'argsech(1/2) =',
  ],
  ['argcsch(x)', 'Argumento de la cosecante hiperbólica', 'El número cuya cosecante hiperbólica es x.', 'argcsch(2) ='],
  ['grados(x)', 'Ángulo en grados', 'Muestra en grados un ángulo que está en radianes.', 'grados(pi/6) ='],
  [
    'radianes(x)',
    'Ángulo en radianes',
    'Muestra en radianes un ángulo que está en grados.',
    'radianes(180) =',
    { ojo: 'Aquí un número sin unidad son grados.' },
  ],
];
