import type { Palabras } from './tipos';

export const PALABRAS_58: Palabras = [
  'fa-solid fa-square-poll-horizontal',
  'Los cuadros de colores ordenan una guía. Pulse Cuadro: hay de definición, de teorema, de ejemplo, y muchas otras formas para elegir.',
  'Para un problema resuelto, elija Ejemplo. El cuadro llega con su icono, su nombre, y el número que le toca.',
  'Haga clic en el título, y escríbalo ahí mismo.',
  'Ahora arrástrelo, y póngalo antes del otro. Los números se corrigen solos.',
  'Ponga sobre el cuadro sus fórmulas: allí también calculan. Un valor vivo lleva el resultado a la frase.',
  {
    t: 'Y al exportar a LaTeX, el cuadro sale con su título y sus colores.',
    v: 'Y al exportar a látex, el cuadro sale con su título y sus colores.',
  },
];
