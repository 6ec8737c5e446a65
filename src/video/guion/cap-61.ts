import type { Palabras } from './tipos';

export const PALABRAS_61: Palabras = [
  'fa-solid fa-book',
  'Una guía abre con encabezado y portada; los cuadros de colores guardan la idea y el ejemplo, y las fórmulas calculan en la hoja, con sus unidades.',
  'Una guía tiene la definición, con la idea; después, un ejemplo resuelto, con sus unidades; al lado, gráfica y tabla; y al final, ejercicios para el estudiante.',
  'Quien mueve el deslizador cambia el ángulo: en la gráfica el punto lo sigue, y la tabla guarda valores para comparar. Así el estudiante ve qué cambia y cuánto.',
  'Compruebe el resultado por otro camino: con otra fórmula, que da lo mismo; con un laboratorio; o bien con el circuito, si el tema es la electricidad.',
  'Al exportar, pulse la tarjeta del taller: cada resultado es una raya para responder. La versión resuelta es la página web, la que usted guarda para corregir.',
];
