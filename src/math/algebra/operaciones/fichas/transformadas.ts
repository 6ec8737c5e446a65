/*
 * Holds the form data for the Laplace and Fourier operations. Only the Fourier series asks for a
 * variable; the other entries fix the letter in the label, so their expressions must be written in
 * t, s or x.
 */
import { type Ficha, formula, letra, numero, texto } from '../campos';

/**
 * L is text so that it can hold pi. For checking, t*e^(-2t) transforms to 1/(s + 2)^2, and x,
 * being odd, has only sine terms.
 */
export const transformadas: Ficha[] = [
  {
    id: 'laplace',
    nombre: 'Transformada de Laplace',
    descripcion: 'De una función de t, o de una ecuación diferencial entera. Lee u(t − a) como el escalón.',
    campos: [formula('expresion', 'Función de t', 'También y′′ + 3y′ + 2y.')],
    ejemplo: { expresion: 't*e^(-2t)' },
  },
  {
    id: 'laplace_inversa',
    nombre: 'Transformada inversa de Laplace',
    descripcion: 'De F(s) a f(t).',
    campos: [formula('expresion', 'Función de s')],
    ejemplo: { expresion: '(s + 3)/(s^2 + 4)' },
  },
  {
    id: 'fourier',
    nombre: 'Serie de Fourier',
    descripcion: 'Los primeros términos en el intervalo de −L a L, con sus coeficientes.',
    campos: [
      formula('expresion', 'Función'),
      letra('variable', 'Variable'),
      texto('L', 'L', 'El intervalo va de −L a L.', 'pi'),
      numero('terminos', 'Términos', '', '5'),
    ],
    ejemplo: { expresion: 'x', variable: 'x', L: 'pi', terminos: '5' },
  },
  {
    id: 'fourier_transformada',
    nombre: 'Transformada de Fourier',
    descripcion: 'De una función de x a su espectro, función de k.',
    campos: [formula('expresion', 'Función de x')],
    ejemplo: { expresion: 'e^(-x^2)' },
  },
];
