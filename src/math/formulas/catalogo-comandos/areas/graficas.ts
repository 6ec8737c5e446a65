import type { MasFicha } from '../tipos';

/** A line of the plot command with its name. */
export type FilaGrafica = readonly [n: string, linea: string, rot: string, desc: string, mas?: MasFicha];

export const GRAFICAS: readonly FilaGrafica[] = [
  ['plot', 'sin(x)', 'Una función', 'La curva y = f(x): basta escribir la fórmula en x.', { alias: 'curva' }],
  [
    'plot varias',
    'sin(x); cos(x)',
    'Varias curvas',
    'Cada fórmula separada por un punto y coma es una curva.',
    { alias: 'comparar' },
  ],
  [
    'plot tramo',
    'x^2 - 3 [-3, 3] rojo',
    'Un tramo con su color',
    'Entre corchetes va el intervalo; detrás, el color y el trazo por su nombre.',
    { alias: 'intervalo color estilo trazos grueso' },
  ],
  [
    'plot polar',
    'r = 1 + cos(θ)',
    'Curva polar',
    'La distancia al origen según el ángulo θ.',
    { alias: 'cardioide polares' },
  ],
  [
    'plot parametrica',
    '(cos(t), sin(2t))',
    'Curva paramétrica',
    'Las dos coordenadas del punto según el parámetro t.',
    { alias: 'parametricas lissajous' },
  ],
  [
    'plot implicita',
    'x^2 + y^2 = 25',
    'Curva implícita',
    'Los puntos que cumplen una ecuación en x y en y.',
    { alias: 'circunferencia ecuacion' },
  ],
  [
    'plot puntos',
    '0,0; 1,1; 2,4; 3,9',
    'Nube de puntos',
    'Las parejas x,y separadas por un punto y coma.',
    { alias: 'datos dispersion' },
  ],
  ['plot area', 'area: x^2 [0, 3]', 'Área bajo la curva', 'Rellena entre la curva y el eje x.', { alias: 'integral' }],
  [
    'plot riemann',
    'riemann: x^2 [0, 3], n=8',
    'Suma de Riemann',
    'Los rectángulos que aproximan el área; n dice cuántos.',
    { alias: 'rectangulos integral' },
  ],
  [
    'plot campo',
    'campo: -y, x',
    'Campo de vectores',
    'Una flecha en cada punto con esas componentes.',
    { alias: 'flechas' },
  ],
];
