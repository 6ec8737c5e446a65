/*
 * Supplies the Spanish sentences for lessons 19 to 25, a tour of interactive laboratories on
 * numbers, vectors, calculus, volumes, differential equations, matrices, logic and conics. Looking
 * up a number returns one array, with icon classes at index 0 and sentences from index 1 on. The
 * sentences here are all plain strings with their quantities written as words, so no entry carries
 * a t and v pair. Order within an array has meaning: lesson 23 goes from the profile to the region
 * under it, then turns it, slices it into discs and ends with the integral.
 */
import type { Palabras } from './tipos';

/**
 * Redo the arithmetic whenever a figure changes. Lesson 20 factors 48 as 2^4 × 3 and 180 as 2^2 ×
 * 3^2 × 5, and the shared factors give 2^2 × 3 = 12. Lesson 22 promises four decimals of the root
 * of two in three Newton steps, which holds from a start of 1: 1.5, 1.4167, 1.41422. Lesson 23
 * gives 8π for the root of x turned about its axis, which agrees with π times the integral of x
 * from 0 to 4, or π × 16 / 2. Lesson 22 also names four ideas and then explains them in that
 * order, so reorder both together.
 */
export const PARTE_3: Readonly<Record<number, Palabras>> = {
  19: [
    'fa-solid fa-flask',
    'La pestaña Laboratorios trae veintisiete, cada uno con su tema: números, álgebra, lógica, geometría, cálculo, datos, física, y química.',
    'Cada uno es una tarjeta en la hoja. Sus pestañas separan los temas: aquí, límites, integral, Newton y otros.',
    'Basta con que escriba un dato: el dibujo y el resultado cambian en ese momento.',
    'El dibujo se mueve arrastrando. Haga clic en él, y se acerca con la rueda del ratón; o bien, con dos dedos.',
    'Y debajo está el desarrollo, paso a paso, como se escribiría en el tablero.',
  ],
  20: [
    'fa-solid fa-calculator',
    'Con los números se empieza. Cuarenta y ocho y ciento ochenta se parten en factores, y el máximo común divisor son los que comparten.',
    'Una fracción se ve como parte de una barra. Al simplificar, cambian los números, y la parte es la misma.',
    'El triángulo de Pascal suma cada número con su vecino. Coloree los impares, y aparece otro dibujo.',
    'Los números complejos se ven en el plano: las tres raíces cúbicas de ocho forman un triángulo.',
    'Y las potencias giran: cada una está más lejos del centro, y un octavo de vuelta más allá.',
    'En finanzas se compara el interés simple con el compuesto. En cinco años, el segundo deja doscientos dieciséis pesos más por cada mil.',
  ],
  21: [
    'fa-solid fa-arrow-trend-up',
    'Un vector dice cuánto y hacia dónde. Este avanza cuatro a la derecha, y uno hacia arriba.',
    'Para hallar la suma, se completa el paralelogramo: la diagonal es el resultado.',
    'El producto vectorial mide el área que encierran los dos.',
    'De un triángulo bastan tres datos; deje vacío lo demás. El laboratorio halla los lados, los ángulos y el área, con la ley que usó.',
    'Tres de sus puntos notables están siempre en una recta. Arrastre un vértice, y compruébelo.',
  ],
  22: [
    'fa-solid fa-chart-area',
    'El laboratorio de cálculo muestra cuatro ideas con dibujos: la derivada, la integral, el método de Newton, y la serie de Taylor.',
    'La derivada es una pendiente: la secante une dos puntos, y cuando se juntan, queda la tangente.',
    'La integral es un área: con rectángulos por la izquierda falta, por la derecha sobra, y en medio está la exacta.',
    'El método de Newton baja por la tangente hasta el eje, y repite. En tres pasos halla la raíz de dos con cuatro decimales.',
    'La serie de Taylor imita una función con un polinomio: cerca de cero, casi no se distinguen.',
  ],
  23: [
    'fa-solid fa-compact-disc',
    'Para calcular el volumen de un jarrón se empieza por su perfil. Este es la raíz de equis, y debajo queda una región plana.',
    'Hágala girar alrededor del eje, y la región barre un sólido.',
    'El laboratorio lo corta en discos, y el volumen es la suma de todos ellos.',
    'El desarrollo va al lado: el radio, el área del disco, y la integral, que da ocho pi.',
  ],
  24: [
    'fa-solid fa-chart-line',
    'Muchas leyes dicen cómo cambia algo. Se conoce la pendiente, y se busca la curva. La computadora avanza a pasos: Euler, Heun, o Runge y Kutta.',
    'Compare los métodos: con dos pasos, Euler se queda corto, y el de cuatro pendientes casi no falla.',
    'El campo de pendientes muestra todas a la vez, y la solución se dibuja siguiéndolas.',
    'Con dos ecuaciones se ven presas y depredadores: suben y bajan, y vuelven al comienzo.',
    'Y hay funciones que nacieron de estas ecuaciones, como los polinomios de Legendre.',
  ],
  25: [
    'fa-solid fa-shapes',
    'Una matriz transforma una figura: la estira y la inclina. El determinante dice cuántas veces creció su área.',
    'La eliminación de Gauss se practica a mano: usted escribe la operación, pulsa aplicar, y el laboratorio hace la cuenta.',
    'En lógica, la tabla de verdad muestra cuándo se cumple una promesa. Los conjuntos se ven con sus diagramas.',
    'Y las cónicas se dibujan como en el patio: dos clavos, una cuerda tensa, y sale una elipse.',
  ],
};
