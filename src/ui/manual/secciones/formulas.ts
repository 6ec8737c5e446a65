/*
 * Holds the chapter on writing formulas, from notation and units to solving, matrices and error
 * messages. Most bodies are strings made when the module loads, but the section calcula gives a
 * function, which runs when the window builds its articles. That section draws its tables from
 * EJEMPLOS_CALCULO, so its rows change with that data and not here. Links made with ejemplo, ver
 * and video only carry an id or a number; the window's click handler decides what they open.
 */
import { EJEMPLOS_CALCULO } from '../../../datos/ejemplos-calculo';
import { aparte, c, capitulo, clave, demo, ejemplo, k, tabla, tambien, ver, video } from './piezas';

/**
 * In calcula each area becomes a heading and a table; the first item of a row is skipped, the
 * written formula goes through c, and the result is inserted as it is, so it may hold markup but
 * must be valid HTML. The links sin-red and reactiva point outside this chapter, which works
 * because ver looks ids up in the joined list. No id here begins with circuito or vectores, so
 * capitulo leaves subscript digits as typed. The demo f(4) gives 16 - 12 = 4, and p changes branch
 * at x = 0.
 */
export const FORMULAS = capitulo(
  'Escribir fórmulas',
  [
    'escribir',
    'fa-square-root-variable',
    'Cómo se escribe cada cosa',
    tabla(
      ['Se teclea', 'Sale'],
      [c('a*b'), 'a · b, para multiplicar'],
      [c('a/b'), 'una fracción, para dividir; la flecha → sale de ella'],
      [c('x^2'), 'una potencia: x al cuadrado'],
      [c('x_0'), 'un subíndice'],
      [c('sqrt'), 'una raíz cuadrada'],
      [c('alpha, pi, omega'), 'letras griegas: α, π, ω'],
      [c('f(x) := x^2 - 3x'), 'una función; después, f(2) ='],
      [c('[1, 2; 3, 4]'), 'una matriz: la coma separa columnas y el punto y coma, filas'],
      [c('[3; 4]'), 'un vector en columna'],
      [c('{1, 2, 3}'), 'un conjunto'],
      [c('abs(x)'), '|x|, el valor absoluto'],
      [c('5!'), 'un factorial'],
      [c('sen(30°)'), 'el seno de un ángulo en grados; sin «°» son radianes'],
      [c('log(x), ln(x), log(8, 2)'), 'el logaritmo decimal, el natural y el de base 2'],
      [c('350 · 20%'), 'un porcentaje'],
      [c('3.2·10^5'), 'notación científica; también 3.2e5'],
    ) +
      aparte(
        'El decimal se escribe con punto o con coma: 2.5 o 2,5. Dentro de una función la coma separa datos, y ahí va mejor el punto: max(1.5, 5).',
      ) +
      tambien('exponente superíndice elevado griego ecuación'),
  ],
  [
    'unidades',
    'fa-ruler',
    'Unidades',
    `<p>Se escriben detrás del número, y la hoja convierte sola.</p>
    ${demo('4 m + 23 cm =', '72 km/h = m/s', '2.5 kN · 3 m = kJ', '100 degC = degF')}
    <p>Una unidad detrás del «=» pide el resultado en ella. Si sumas metros con segundos, la hoja lo dice en vez de dar un número.</p>
    <p>La pestaña <b>Unidades</b> las tiene ordenadas, con su nombre completo.</p>
    ${aparte('Una letra suelta puede ser unidad y variable a la vez: m, s, g, V. Si defines m := 5 kg, desde ahí manda tu variable. Un subíndice, m_1, evita la duda.')}
    ${tambien('convertir conversión velocidad aceleración energía presión densidad magnitudes')}
    <p>${ejemplo('unidades', 'Abrir el ejemplo')} · ${video(6, 'verlo en el video')}</p>`,
  ],
  [
    'decimales',
    'fa-hashtag',
    'Decimales, fracciones y notación científica',
    `<p>El resultado sale con seis cifras significativas, y la parte entera, completa. Para cambiarlo, clic derecho en la fórmula:</p>
    <ul><li><b>Decimales</b>: cuántos decimales o cuántas cifras se ven.</li><li><b>Forma del número</b>: decimal, fracción exacta, notación científica o de ingeniería.</li></ul>
    ${clave('Solo cambia lo que se ve: la hoja sigue calculando con todas las cifras.')}
    <p>Para redondear de verdad, ${c('round(x, 2)')}.</p>`,
  ],
  [
    'constantes',
    'fa-atom',
    'Constantes de la naturaleza',
    `<p>La pestaña <b>Constantes</b> pone c, G, h, R, N<sub>A</sub> y muchas más con su valor y su unidad. Al pulsar una se escribe en la fórmula que estés editando.</p><p>${video(7, 'Verlo en el video')}.</p>`,
  ],
  [
    'exacto',
    'fa-arrow-right-long',
    'Resultados exactos, con letras',
    `<p>Acaba la línea en ${c('→')} (se teclea ->) y contesta el motor de álgebra.</p>
    ${demo('x^2 - 5x + 6 = 0 →', 'v = v_0 + a·t →', 'factor(x^3 - 8) =')}
    <p>El resultado lleva el botón <b>Pasos</b>, que dice cómo se llegó. La primera vez tarda unos segundos, porque el motor arranca; después es inmediato. Antes de usarlo en un aula ${ver('sin-red', 'sin internet')}, prepáralo.</p>
    ${clave('Una letra que ya tiene valor deja de ser letra. Para resolver en x, no definas x más arriba.')}
    <p>${video(11, 'Lo simbólico con →, en el video')}.</p>${tambien('simplificar simbólico regla de tres proporción')}`,
  ],
  [
    'calcula',
    'fa-bolt',
    'Todo lo que resuelve solo',
    () =>
      `${EJEMPLOS_CALCULO.map(
        ([area, filas]) =>
          `<h3>${area}</h3>${tabla(['Se escribe', 'Sale'], ...filas.map(([, escrita, sale]) => [c(escrita), sale]))}`,
      ).join('')}<p>${ejemplo('superpoderes', 'Abrirlos todos en una hoja')}.</p>`,
  ],
  [
    'resolver',
    'fa-equals',
    'Resolver con todos los pasos',
    `<p><b>Matemáticas → Resolver</b> pone un bloque en la hoja. Tiene dos modos:</p>
    <ul><li><b>Ecuaciones</b>: escribe una o varias y di qué buscas.</li><li><b>Operaciones</b>: elige en una lista de más de cien, de factorizar a Runge-Kutta, y llena sus campos.</li></ul>
    <p>«Pasos» guarda el método, con la comprobación al final. El resultado se puede pasar a la hoja.</p>
    <p>${ejemplo('resolver', 'Ecuaciones')} · ${ejemplo('despejar', 'despejar fórmulas')} · ${ejemplo('edo', 'ecuaciones diferenciales')} · ${video(10, 'video')}</p>${tambien('ecuación segundo grado cuadrática inecuación desigualdad incógnita')}`,
  ],
  [
    'funciones',
    'fa-stairs',
    'Funciones, y funciones a trozos',
    `${demo('f(x) := x^2 - 3x', 'f(4) =', 'p(x) := trozos(x<0, -x, x>=0, x)')}
    <p>Para verla mientras la escribes, <b>Matemáticas → A trozos</b> pone una tarjeta con un renglón por tramo y su gráfica.</p>
    <p>${ejemplo('escalon', 'El escalón, paso a paso')} · ${video(13, 'video')}</p>${tambien('función por partes por tramos')}`,
  ],
  [
    'matrices',
    'fa-table-cells',
    'Matrices y sistemas',
    `<p>Defínela y úsala: ${c('A := [2, 1; 5, 3]')}, ${c('det(A) =')}, ${c('inv(A)·b =')}. <b>Matriz editable</b> la deja escribir celda a celda.</p>
    <p>Para un sistema, lo más claro es el laboratorio <b>Gauss-Jordan</b>: cada toque hace una operación de filas.</p>
    <p>${ejemplo('matrices', 'Álgebra lineal')} · ${ejemplo('lab-gauss', 'Gauss-Jordan')} · ${video(14, 'video')}</p>${tambien('sistema de ecuaciones gauss')}`,
  ],
  [
    'errores',
    'fa-triangle-exclamation',
    'Cuando una fórmula se queja',
    '<p>El error sale escrito junto a la fórmula. Estos son los más corrientes:</p>' +
      tabla(
        ['Dice', 'Qué hacer'],
        ['«…» todavía no tiene un valor', 'defínelo más arriba, o revisa que se escriba igual'],
        ['No se puede sumar … con …', 'las unidades no encajan: falta o sobra una'],
        [
          'un aviso sobre cómo leyó un nombre',
          'escribe el signo · entre dos letras que se multiplican, o un subíndice si es un nombre solo',
        ],
        ['calculando…', 'es el motor de álgebra; sigue escribiendo mientras contesta'],
      ) +
      `<p>Deshacer, ${k('Ctrl', 'Z')}, funciona siempre. Si la duda es de orden, lee ${ver('reactiva', 'cómo se recalcula la hoja')}.</p>`,
  ],
);
