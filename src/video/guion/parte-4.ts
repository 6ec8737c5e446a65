/*
 * Provides lessons 26 to 30 in Spanish, moving from statistics, regression and measurement
 * uncertainty to projectiles, friction and springs. An entry is an array read by position, icon
 * classes first and then sentences that build on earlier ones: lesson 30 raises the plane only
 * after naming the forces on the block. Quantities sit as words inside plain strings, so changing
 * one means editing prose and finding the sentences that depend on it.
 */
import type { Palabras } from './tipos';

/**
 * The ball in lesson 29 uses one consistent set of numbers: at 20 m/s, a 45° launch and g of about
 * 10 m/s² give a range of 20² / 10 = 40 m and a height of 20² × 0.5 / 20 = 10 m. A new speed
 * therefore changes both, and the 34 m range with air as well. Lesson 30 can say that wider swings
 * take the same time because an ideal spring's period depends on mass and stiffness, not on
 * amplitude.
 */
export const PARTE_4: Readonly<Record<number, Palabras>> = {
  26: [
    'fa-solid fa-chart-column',
    'Doce datos caen en su lugar. Una caja muestra los cuartiles, y una línea dice si hay datos atípicos.',
    'Para resumirlos se usa la media, y también la mediana, que no se deja arrastrar; la desviación dice cuánto se separan.',
    'Con más datos se forman clases: el histograma cuenta cuántos hay en cada una, y la ojiva los va sumando.',
    'Para lo que aún no ocurre hay leyes de probabilidad: la binomial, la normal, la de Poisson, la de Student, y treinta más.',
    'Y esta es la idea central: si se sacan promedios de muchas muestras, sus valores forman siempre una campana.',
  ],
  27: [
    'fa-solid fa-chart-line',
    'Unas medidas casi nunca caen en línea. El laboratorio halla la recta que mejor las sigue, con su margen, y debajo lo que falta en cada punto.',
    'La correlación dice si dos cosas crecen juntas: cada punto verde suma, y cada punto rojo resta.',
    'Pruebe con un arrastre: un solo dato mal medido inclina toda la recta. Si vuelve a su lugar, la recta también.',
    'Y hay un juego: mueva los dos extremos, hasta que los cuadrados ocupen lo menos posible.',
  ],
  28: [
    'fa-solid fa-plus-minus',
    'Toda medida tiene una duda. Con un péndulo se halla la gravedad: se mide el largo, y el tiempo de una ida y vuelta.',
    'Escriba la fórmula, y cada medida con su incertidumbre. El laboratorio calcula el resultado, y la suya.',
    'La tabla dice de dónde viene. Casi toda es del periodo: si quiere mejorar el experimento, mida mejor el tiempo.',
    'El resultado se escribe con orden: pida la duda con dos cifras, y el valor hasta el mismo lugar. Así se entiende en cualquier parte.',
  ],
  29: [
    'fa-solid fa-rocket',
    'La mecánica comienza con movimientos: en línea recta, en la vertical, en una parábola, y en un círculo.',
    'Un balón sale a veinte metros por segundo: cae a cuarenta metros, y sube diez. La trayectoria es simétrica.',
    'Con aire cambia todo: el alcance baja a treinta y cuatro metros, y la curva deja de ser simétrica.',
    'En cámara lenta se ven dos flechas: la velocidad, que gira y cambia, y la aceleración, que apunta hacia abajo.',
  ],
  30: [
    'fa-solid fa-angle-up',
    'Un bloque en un plano inclinado. Sobre él actúan el peso, la normal, que lo sostiene, y el rozamiento, que lo frena.',
    'El peso se descompone en dos: una parte lo empuja hacia abajo, y la otra lo aprieta contra el plano.',
    'Levante el plano. Al pasar el ángulo crítico, el rozamiento no alcanza, y el bloque desliza hasta el pie.',
    'Ahora, una masa con un resorte. Estírelo y suelte: la fuerza siempre hala hacia el centro.',
    'La masa dibuja su propia gráfica. La curva se repite, y el periodo es el tiempo de una vuelta completa.',
    'Tómela con la mano y llévela más lejos: las vueltas son más amplias, pero tardan lo mismo.',
  ],
};
