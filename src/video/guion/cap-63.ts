import type { Palabras } from './tipos';

export const PALABRAS_63: Palabras = [
  'fa-solid fa-hand',
  '¿Se le olvidó cómo se hace algo? En la pestaña Ayuda, pulse Manual, y búsquelo con sus palabras.',
  'Muchas páginas abren el capítulo de este video que lo muestra. Hágalo pequeño, y practique mientras mira.',
  'En Ejemplos hay una hoja lista para cada tema. Y en Sin conexión, usted prepara una clase que no depende de la red.',
  'Ahora le toca a usted: haga clic en el papel, y escriba su primera fórmula. ¡Buena clase!',
];
