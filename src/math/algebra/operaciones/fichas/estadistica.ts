/*
 * Holds the form data of the statistics operations: what to ask for, the closed choices with their
 * Spanish labels, and an example that can be checked by hand. In a choice the object key is the
 * stored value and the text beside it is only what the user reads, so labels can be reworded
 * freely but keys cannot.
 */
import { eleccion, type Ficha, numero, renglones, texto } from '../campos';

/**
 * The meaning of some fields depends on another one: the parameters are a single comma-separated
 * string whose order follows the chosen distribution, and x is a value in most modes but an area
 * in 'inversa'. The normal example, 0, 1 with x = 1.96, accumulates about 0.975. The eight data of
 * the first example have mean 61/8 = 7.625, with median and mode 8. The four pairs of the
 * regression give the line y = 1.94x + 0.15.
 */
export const estadistica: Ficha[] = [
  {
    id: 'estadistica_descriptiva',
    nombre: 'Estadística descriptiva',
    descripcion: 'Media, mediana, moda, cuartiles, varianza y desviación de una lista de datos.',
    alInstante: true,
    campos: [renglones('datos', 'Datos', 'Separados por comas, espacios o renglones.')],
    ejemplo: { datos: '5, 7, 8, 8, 9, 10, 6, 8' },
  },
  {
    id: 'distribucion',
    nombre: 'Distribuciones de probabilidad',
    descripcion: 'Normal, binomial, Poisson, t de Student, ji cuadrado y F, con la gráfica y la cola sombreada.',
    campos: [
      eleccion('tipo', 'Distribución', {
        normal: 'Normal',
        binomial: 'Binomial',
        poisson: 'Poisson',
        t: 't de Student',
        chi2: 'Ji cuadrado',
        F: 'F de Snedecor',
        exponencial: 'Exponencial',
        uniforme: 'Uniforme',
        geometrica: 'Geométrica',
        hipergeometrica: 'Hipergeométrica',
      }),
      texto(
        'parametros',
        'Parámetros',
        'normal: media, desviación · binomial: n, p · Poisson y exponencial: λ · t y ji²: grados de libertad · F: gl₁, gl₂ · uniforme: a, b · geométrica: p · hipergeométrica: N, K, n',
        '0, 1',
      ),
      numero('x', 'Valor x', '', '1.96'),
      eleccion(
        'cola',
        'Qué probabilidad',
        {
          acumulada: 'Acumulada, P(X ≤ x)',
          derecha: 'Cola derecha, P(X > x)',
          entre: 'Entre dos valores',
          puntual: 'Puntual, P(X = x)',
          inversa: 'Inversa: la x que deja esa área a la izquierda',
        },
        '«entre» usa también el segundo valor. «puntual» solo tiene sentido en las discretas. En la «inversa», el valor x es el área, entre 0 y 1.',
      ),
      numero('x2', 'Segundo valor (si «entre»)'),
    ],
    ejemplo: { tipo: 'normal', parametros: '0, 1', x: '1.96', cola: 'acumulada', x2: '' },
  },
  {
    id: 'regresion',
    nombre: 'Ajustar una curva a unos datos',
    descripcion: 'Por mínimos cuadrados: recta, parábola, exponencial…, con R².',
    campos: [
      renglones('datos', 'Datos', 'Un par (x, y) en cada renglón: 1, 2.1.'),
      eleccion('tipo', 'Curva', {
        lineal: 'Recta',
        cuadratica: 'Parábola',
        cubica: 'Cúbica',
        exponencial: 'Exponencial',
        logaritmica: 'Logarítmica',
        potencial: 'Potencial',
      }),
    ],
    ejemplo: { datos: '1, 2.1\n2, 3.9\n3, 6.2\n4, 7.8', tipo: 'lineal' },
  },
];
