/*
 * Carries the Spanish text of lessons 47 to 52, a sequence on electric circuits that runs from
 * placing parts to solving with complex matrices. Each array opens with icon classes and goes on
 * in plain strings. The lessons lean on one another: the angular frequency introduced in lesson 47
 * returns in lesson 49, where voltages and currents become phasors, and lesson 52 handles
 * impedances as complex numbers.
 */
import type { Palabras } from './tipos';

/**
 * Lesson 49 follows Ohm's law: 10 V / 1000 Ω = 0.01 A, or 10 mA, so the three figures must change
 * together. The spoken value in lesson 48 is the printed form 4k7, where the letter takes the
 * place of the decimal point, giving 4.7 kΩ or 4700 Ω. The text asks for angular frequency, which
 * is 2π times the frequency in hertz: 60 Hz is about 377 rad/s. Readonly stops reassignment of
 * entries at compile time only; the object is not frozen at run time.
 */
export const PARTE_8: Readonly<Record<number, Palabras>> = {
  47: [
    'fa-solid fa-bolt',
    'En Inicio, el botón Circuito trae las piezas. Arrastre la resistencia desde la lista hasta su sitio.',
    'Con la herramienta Cable, vaya de un borne al otro. Se encienden los dos que se unen.',
    'Todo circuito necesita una tierra: desde ella se miden los voltajes. Y con una fuente alterna, escriba arriba la frecuencia angular.',
    'Cada pieza lleva su nombre y su valor al lado, como en el libro.',
    'Y en lugar de un número, la resistencia puede tomar una variable de la hoja.',
  ],
  48: [
    'fa-solid fa-id-card',
    'Haga doble clic en una pieza, y se abre su tarjeta.',
    'Escriba el valor como está impreso en ella: cuatro, ka, siete. La tarjeta dice qué entendió, y por qué.',
    'También muestra los colores de la resistencia de verdad, para buscarla en la caja.',
    'En un condensador calcula la reactancia y la impedancia; más abajo está la corriente que pasa por él.',
    'Con Hacer deslizador, el valor se mueve con la mano, y todo el circuito responde.',
  ],
  49: [
    'fa-solid fa-wave-square',
    'En corriente continua todo son números: una fuente de diez voltios, mil ohmios, y pasan diez miliamperios.',
    'Para corriente alterna cambie este selector, y escriba la frecuencia angular.',
    'Ahora cada voltaje y cada corriente es un fasor, con su tamaño y su ángulo.',
  ],
  50: [
    'fa-solid fa-list-check',
    'El circuito se resuelve mientras usted lo dibuja: al pie están sus voltajes y corrientes.',
    'Pulse Resolver, y elija El circuito resuelto: el procedimiento completo queda escrito en la hoja.',
    'Primero, la impedancia que ve la fuente. Con ella sale la corriente.',
    'Después, las potencias: lo que entrega la fuente es lo que gastan las piezas.',
    'Y al final comprueba las leyes de Kirchhoff. Cada suma da cero.',
  ],
  51: [
    'fa-solid fa-diagram-project',
    'Un ejercicio de libro: dos fuentes, dos resistencias, una bobina y un condensador.',
    'Se pide el voltaje del primer nodo. Está escrito al pie; ahora veamos de dónde sale.',
    'Pulse Ecuaciones, y elija Nodos: el programa plantea la de cada nodo, las junta en una matriz, y la resuelve.',
    'Cambie la resistencia de quinientos a mil ohmios: la matriz y los voltajes se calculan otra vez.',
    'Y el balance se cumple: la potencia que entra es la que se consume.',
  ],
  52: [
    'fa-solid fa-table-cells',
    'Las impedancias son números complejos, y en la hoja se escriben con su letra i.',
    'Póngalas en una matriz, multiplique su inversa por las corrientes, y salen todos los voltajes.',
    'El resultado viene de dos formas: con sus partes, y con tamaño y ángulo.',
    'Determinante, inversa, transpuesta conjugada y rango: funcionan igual que con números reales.',
    'Y si una matriz es delicada, el programa avisa de cuántas cifras puede fiarse.',
  ],
};
