/*
 * Gives the Spanish text of lessons 31 to 35, covering waves, optics, electric fields, circuits,
 * and then heat, gases, planets and the elements. A lookup by lesson number yields icon classes
 * followed by plain sentences. Several of them point at a picture with words such as arriba, abajo
 * or estas líneas, so they make sense only beside the matching drawing and in the order given.
 */
import type { Palabras } from './tipos';

/**
 * The lens in lesson 32 has its object at 15 cm and its image at 30 cm, so 1/15 + 1/30 = 1/10 and
 * the focal length is 10 cm; moving one distance moves the other. Its mirror gives a real image of
 * half size, which happens with the object at three focal lengths and the image at one and a half.
 * In lesson 35, halving the volume doubles the pressure only at constant temperature, since
 * pressure times volume then stays fixed.
 */
export const PARTE_5: Readonly<Record<number, Palabras>> = {
  31: [
    'fa-solid fa-wave-square',
    'Un péndulo parece sencillo. El fantasma sigue la fórmula del libro, que vale para ángulos pequeños. El de verdad se va atrasando.',
    'Arriba, una onda que viaja. Abajo, una cuerda de guitarra: sus nodos se quedan quietos, y el resto sube y baja.',
    'Una ambulancia alcanza sus propias ondas. Delante, la onda se acorta, y el sonido es más agudo; detrás, más grave.',
    'Dos gotas en un estanque. Sobre estas líneas las ondas se suman, y sobre estas otras el agua queda quieta.',
    'Y si un punto oscila a la vez de lado y de arriba abajo, dibuja una figura que delata sus frecuencias.',
  ],
  32: [
    'fa-solid fa-glasses',
    'Un espejo de afeitar junta la luz. Se siguen cuatro rayos desde la punta del objeto, y todos vuelven a un mismo punto.',
    'Allí se forma la imagen: real, invertida, y de la mitad del tamaño.',
    'Con una lente pasa algo parecido. Tres rayos la atraviesan, y se cruzan al otro lado.',
    'El objeto está a quince centímetros, y la imagen sale a treinta. Las distancias se leen en el dibujo, y en el resultado.',
    'Y hay más: la refracción, que parte un lápiz; el prisma, con sus colores; el banco, con las lentes que usted quiera; la difracción, y después, los espectros.',
  ],
  33: [
    'fa-solid fa-bolt',
    'Ponga las cargas en el plano: escríbalas, o arrástrelas. En cuanto se mueven, el campo se dibuja otra vez.',
    'Las líneas dicen hacia dónde empujaría el campo a una carga positiva.',
    'Elija un punto. La carga positiva lo aleja, la negativa lo atrae, y el campo total es la suma de los dos.',
    'El potencial se ve en colores, con curvas de nivel: sobre cada una, el voltaje es el mismo.',
  ],
  34: [
    'fa-solid fa-microchip',
    'Un condensador se carga: los puntos muestran la corriente, que empieza fuerte, y se detiene cuando está lleno.',
    'En corriente alterna los puntos van y vienen. Cambie la frecuencia, y hay una en la que la corriente es máxima.',
    'Un filtro separa lo grave de lo agudo. La gráfica marca su frecuencia de corte.',
    'Tres resistencias en fila llevan la misma corriente. Y los colores de sus bandas dicen cuánto valen.',
    'En el laboratorio de electrónica, un amplificador convierte una señal pequeña en otra diez veces mayor.',
  ],
  35: [
    'fa-solid fa-temperature-half',
    'Cinco termómetros miden lo mismo con números distintos. Las líneas señalan cuándo hierve el agua, y cuándo se congela.',
    'Comprima un gas a la mitad de su espacio: la presión sube al doble, porque las moléculas golpean más.',
    'Cada planeta tiene su distancia y su año. Póngalos en una gráfica, y todos caen en una misma línea.',
    'La misma persona pesa menos en Marte. Su masa es igual: lo que cambia es la gravedad.',
    'Y la tabla periódica está completa. Busque el hierro, haga clic, y aparece todo lo que se sabe de él.',
  ],
};
