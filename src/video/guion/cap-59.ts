import type { Palabras } from './tipos';

export const PALABRAS_59: Palabras = [
  'fa-solid fa-heading',
  'Con un encabezado, su guía parece un documento. En Diseño pulse Encabezado, y elija Escribir en el encabezado.',
  'Escriba el título. Con la barra póngalo en negrita, cámbiele el color, y elija otra letra, más ancha.',
  'Pulse Diseño: hay adornos por materias, y este parece un osciloscopio. Añada el escudo de su colegio, pulse Aplicar, y mire cómo queda.',
  'Para las páginas, pulse Numerar, y al final del menú, Formato. Elija dónde va el número, y cómo se escribe: en romanos. Cada página recibe el suyo.',
  'Si un cuadro tapa el encabezado, o queda cortado entre dos páginas, pulse Encajar: cada uno vuelve a su sitio.',
];
