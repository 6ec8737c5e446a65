import type { FilaComando } from '../tipos';

export const COMPLEJOS: readonly FilaComando[] = [
  ['Re(z)', 'Parte real', 'La parte de un número complejo que no lleva i.', 'Re(3 + 4i) =', { alias: 'real' }],
  ['Im(z)', 'Parte imaginaria', 'El número que multiplica a i.', 'Im(3 + 4i) =', { alias: 'imaginaria' }],
  [
    'conj(z)',
    'Conjugado',
    'El mismo complejo con la parte imaginaria cambiada de signo.',
    'conj(3 + 4i) =',
    { alias: 'conjugado' },
  ],
  [
    'arg(z)',
    'Argumento',
    'El ángulo de un número complejo con el eje real.',
    'arg(1 + i) = deg',
    { alias: 'fase angulo' },
  ],
  ['polar(z)', 'Forma polar', 'El módulo y el ángulo en grados de un complejo.', 'polar(3 + 4i) ='],
  [
    'rect(a, b)',
    'Forma binómica',
    'El complejo a + b·i a partir de sus dos partes.',
    'rect(3, 4) =',
    { alias: 'binomica' },
  ],
  [
    'fasor(módulo, fase)',
    'Fasor',
    'El complejo que tiene ese módulo y esa fase.',
    'fasor(10, 30) =',
    { ojo: 'Una fase escrita con números sueltos son grados; con π o con su unidad, lo que diga.' },
  ],
];
