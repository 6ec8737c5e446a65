/*
 * Stores the Spanish sentences of lessons 42 to 46, which cover differential equations,
 * derivatives and integrals, warnings, example sheets and offline use. The constant is plain data
 * indexed by lesson number, with icon classes leading each array. Lengths differ, from five
 * sentences in lesson 42 to three in lesson 46, so a reader must go by the array's length.
 */
import type { Palabras } from './tipos';

/**
 * Lesson 43 can say that an earlier x = 5 does not matter because the x of a derivative is bound
 * to it, unlike the sheet variable. Its integral of 1/x needs the absolute value to cover negative
 * x, and the constant vanishes when the logarithm is differentiated back. In lesson 42 the
 * conditions come before the solution because they fix its constants and so single out one curve.
 */
export const PARTE_7: Readonly<Record<number, Palabras>> = {
  42: [
    'fa-solid fa-square-root-variable',
    'Una ecuación diferencial se resuelve al escribirla. Hay dieciséis plantillas, y también vale escribirla a mano, con primas.',
    'Póngale al lado sus condiciones: cuánto vale al comienzo, y con qué pendiente sale.',
    'El programa encuentra la solución exacta, la única que las cumple.',
    'Pulse Pasos. La tarjeta halla las raíces, arma la solución general, y con las condiciones saca las constantes.',
    'Y con Gráfica, la solución aparece dibujada debajo.',
  ],
  43: [
    'fa-solid fa-chart-area',
    'Escriba una función, y pida su derivada en un punto. La respuesta es un número.',
    'Si más arriba la x vale cinco, no importa: la derivada no la confunde con la suya.',
    'También entiende las primas, aquí la tercera derivada; y la integral entre dos límites.',
    'La integral de uno sobre x sale completa, con valor absoluto y constante. Derive el logaritmo, y vuelve a uno sobre x.',
    'Y Gauss Jordan reduce una matriz. En sus pasos se lee cada operación entre filas.',
  ],
  44: [
    'fa-solid fa-triangle-exclamation',
    'Un buen asistente avisa a tiempo. Cuando algo no cuadra, el programa dice qué pasa, y cómo se arregla.',
    'Aquí sobra un signo de las matrices. Pulse el aviso: lo explica entero, y nombra el botón que sirve.',
    'Una fila por una columna da un número, y así lo escribe.',
    'Esta matriz está casi singular. El determinante sale, con un aviso: solo tres de sus cifras son fiables.',
    'Y si algo se puede leer de dos maneras, pulse la i del resultado: dice cuál eligió, y cómo pedir la otra.',
  ],
  45: [
    'fa-solid fa-book-open',
    'Para no empezar de cero hay hojas de ejemplo. Ábralas desde la pestaña Ayuda.',
    'Cada ejemplo explica el porqué, no solo la cuenta.',
    'Y todo en ellas está vivo: cambie un número, y el resultado cambia.',
    'Guarde la suya con otro nombre. El ejemplo queda como estaba.',
  ],
  46: [
    'fa-solid fa-plane',
    '¿El salón no tiene internet? Prepare la clase antes, con una red wifi, desde la pestaña Ayuda.',
    'Elija lo que va a usar, y pulse Descargar. Espere hasta que cada parte diga guardado.',
    'Después apague la red: las fórmulas se calculan igual.',
  ],
};
