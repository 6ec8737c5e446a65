/*
 * Builds the sheets on data, statistics, probability and Python, with one function per sheet.
 * Formulas, tables, charts and code are placed at fixed coordinates, and they share values through
 * names defined on the sheet, such as d, h or area. Charts of raw data take their numbers as text
 * instead, which is why FILA is kept apart and used for both the formula and the charts.
 */
import type { Hojas } from '../tipos';
import { cabeza, columna, f, fx, grafica, gris, hoja, texto } from './piezas';

/**
 * Ten values between 11 and 20 that add up to 150, so their mean is 15. They must be separated by
 * single spaces: the charts take the text as it is, and the matrix formula turns each space into a
 * comma.
 */
const FILA = '12 15 11 18 14 15 20 13 15 17';

export const DATOS: Hojas = {
  // All the measures read d. Its mean is 5 and its squared deviations add up to 32, so dividing by
  // 8 gives σ = 2 and dividing by 7 gives s ≈ 2,138, which makes the difference between stdp and
  // std visible. The function in steps at the end does not use d.
  notas: () =>
    hoja(
      'Estadística descriptiva',
      cabeza('Las notas de un curso', 'Los datos se guardan una vez, en d, y todas las medidas salen de ahí.'),
      f(48, 200, 'd := [2; 4; 4; 4; 5; 5; 7; 9]'),
      texto(260, 200, '<b>Centro</b>: media, mediana y moda.', 200),
      columna(260, 252, 56, 'mean(d) =', 'median(d) =', 'moda(d) ='),
      texto(480, 200, '<b>Dispersión</b>: s divide entre n − 1 y σ, entre n.', 250),
      columna(480, 252, 56, 'std(d) =', 'stdp(d) =', 'cv(d) ='),
      texto(48, 430, '<b>Posición</b>: cuartiles, deciles y percentiles, interpolando entre los datos.'),
      f(48, 484, 'cuartil(d, 1) ='),
      f(260, 484, 'cuartil(d, 3) ='),
      f(480, 484, 'iqr(d) ='),
      f(48, 544, 'percentil(d, 90) ='),
      f(260, 544, 'decil(d, 3) ='),
      f(480, 544, 'recorrido(d) ='),
      texto(
        48,
        612,
        '<b>La tabla de frecuencias</b>: el valor, f, F, fr y Fr. frecuencias(d, 3) agrupa los datos en tres clases.',
      ),
      f(48, 668, 'frecuencias(d) ='),
      texto(48, 800, '<b>Y una función a trozos</b>, escrita con escalones y dibujada como cualquiera.'),
      f(48, 856, 'f(x) := 2heaviside(x - 1) + 3pulso(x, 2, 4) - rampa(x - 5)'),
      grafica([48, 916, 480, 300], [-1, 7, -2.5, 6], [fx('f(x)')]),
      gris(552, 916, 'Un pulso son dos escalones restados, y una rampa es x·H(x).', 220),
    ),

  // The table and the graph both call h, so editing that formula changes them together. From 0 to
  // 4 by 0,5 there are nine rows; at t = 2 the height is 20,4 and the speed 0,4, close to the top
  // of the flight, which fits below the view's limit of 24.
  tabla: () =>
    hoja(
      'Tabla y estadística',
      cabeza('Tabla de valores', 'La tabla recorre una variable y calcula sus columnas.'),
      f(48, 200, 'h(t) := 20t - 4.9t^2'),
      {
        type: 'table',
        x: 48,
        y: 250,
        variable: 't',
        from: 0,
        to: 4,
        step: 0.5,
        columns: [
          { head: 't', expr: 't' },
          { head: 'h', expr: 'h(t)' },
          { head: 'v', expr: 'deriv(h(t), t, t)' },
        ],
      },
      {
        type: 'plot',
        x: 48,
        y: 640,
        w: 420,
        h: 280,
        traces: [{ tipo: 'fx', expr: 'h(t)', variable: 't' }],
        view: { x0: 0, x1: 4.5, y0: -2, y1: 24, auto: true },
      },
    ),

  // The formula x and the three frequency charts are filled from FILA, so a change there keeps
  // them in step when the sheet is built. The views are set for these numbers: 9 to 22 covers the
  // data, and the cumulative chart goes up to 11 because there are ten values. Longer or wider
  // data needs new views.
  descriptiva: () =>
    hoja(
      'Estadística descriptiva',
      cabeza(
        'Estadística descriptiva',
        'Los datos van en una matriz de una fila. Cambia un número y se recalcula todo.',
      ),
      f(48, 210, `x := [${FILA.replaceAll(' ', ', ')}]`),
      f(48, 300, 'length(x) ='),
      f(300, 300, '\\min(x) ='),
      f(520, 300, '\\max(x) ='),
      f(48, 376, 'mean(x) ='),
      f(300, 376, 'median(x) ='),
      f(560, 376, 'sum(x) ='),
      f(48, 452, 'std(x) ='),
      f(300, 452, 'var(x) ='),
      gris(
        48,
        540,
        'Abajo están dibujados los mismos datos. Los cuartiles y las tablas de frecuencias con todas sus columnas salen de un bloque Resolver en modo «Operaciones», área Estadística.',
      ),
      grafica(
        [48, 620, 340, 280],
        [9, 22, 0, 4],
        [
          { tipo: 'histograma', datos: FILA, clases: 5 },
          { tipo: 'poligono', datos: FILA, clases: 5 },
        ],
      ),
      grafica([408, 620, 340, 280], [9, 22, 0, 11], [{ tipo: 'ojiva', datos: FILA, clases: 5 }]),
      gris(
        48,
        920,
        'A la izquierda, el histograma y el polígono de frecuencias; a la derecha, la ojiva, que acumula. Sin «clases», su número sale de la regla de Sturges.',
      ),
    ),

  // Six heads in ten throws give p = 210/1024 ≈ 0,205. The normal curve is shaded from −1 to 1,
  // the same limits as the first integral of φ, about 0,683; the second integral gives about 0,95.
  // In the traces par1 and par2 are the mean and deviation for the normal, but the number of
  // trials and the probability for the binomial. The binomial view starts at −0,5 to leave room
  // around the bar at 0.
  probabilidad: () =>
    hoja(
      'Probabilidad',
      cabeza(
        'Probabilidad',
        'Contar sale al momento; las distribuciones están en un bloque Resolver en modo «Operaciones».',
      ),
      f(48, 210, '5! ='),
      f(220, 210, 'comb(10, 3) ='),
      f(480, 210, 'perm(10, 3) ='),
      texto(
        48,
        290,
        'Se lanzan diez monedas. La probabilidad de que salgan justo seis caras es C(10, 6)·0,5¹⁰, la binomial.',
      ),
      f(48, 420, 'p := comb(10, 6)*0.5^10'),
      f(430, 420, 'p ='),
      f(48, 496, 'p*100 ='),
      texto(48, 570, 'La campana de Gauss, con μ = 0 y σ = 1:', 360),
      f(48, 660, '\\phi(z) := {1}/{\\sqrt{2\\pi}}*e^{-z^2/2}'),
      grafica(
        [430, 500, 318, 240],
        [-4, 4, 0, 0.45],
        [{ tipo: 'distribucion', dist: 'normal', par1: 0, par2: 1, desde: -1, hasta: 1 }],
      ),
      grafica(
        [430, 760, 318, 240],
        [-0.5, 10.5, 0, 0.28],
        [{ tipo: 'distribucion', dist: 'binomial', par1: 10, par2: 0.5 }],
      ),
      f(48, 760, '\\int_{-1}^{1}\\phi(z)\\,dz ='),
      f(48, 836, '\\int_{-1.96}^{1.96}\\phi(z)\\,dz ='),
    ),

  // The outputs are stored with the code and must be kept in agreement with it by hand: 9,8·3²/2 =
  // 44,1. The formula area*2 refers to the cell's name, which carries the value left in resultado,
  // and not to the Python variable that happens to share the word.
  python: () =>
    hoja(
      'Python en la hoja',
      cabeza(
        'Python de verdad',
        'Lo que el código deja en «resultado» lo usan las demás fórmulas, con el nombre que lleva la celda. Pulsa ▶ para ejecutarlo.',
      ),
      {
        type: 'code',
        x: 48,
        y: 220,
        w: 560,
        h: 250,
        name: 'area',
        lang: 'python',
        code: `import numpy as np
from scipy import integrate

# de 0 a 3 s, la velocidad de una caída libre
v = lambda t: 9.8*t
area, error = integrate.quad(v, 0, 3)
print('distancia:', np.round(area, 3), 'm')
resultado = area`,
        outputs: { stdout: 'distancia: 44.1 m\n', resultado: 44.1 },
      },
      f(640, 240, 'area*2 ='),
    ),
};
