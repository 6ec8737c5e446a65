import type { Palabras } from './tipos';

export const PALABRAS_60: Palabras = [
  'fa-solid fa-font',
  'La letra también dice de qué se trata. En la pestaña Texto, abra la lista: hay ochenta y una letras, en trece grupos.',
  'Las hay para el cuaderno, para el tablero, para un diploma, redondeadas, de máquina de escribir, y de pantalla digital.',
  '¿No sabe cuál? Escriba tablero en el buscador, y elija una de las que quedan. Su título parece escrito a mano.',
  '¿Necesita letras griegas? Escriba las de siempre, y selecciónelas.',
  {
    t: 'Abra la lista de letras, y al final elija Symbol: a, b y g ya son α, β y γ.',
    v: 'Abra la lista de letras, y al final elija Symbol: a, be y ge ya son alfa, beta y gama.',
  },
];
