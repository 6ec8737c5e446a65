import type { LabRegion } from '../../regions/lab';
import type { MetaLab } from '../../regions/lab/tipos';
import { campoPar, FAM_MUESTREO, FAM_PROB, LEYES, leyDe } from './parametros';

type Lab = Pick<LabRegion, 'val'>;
const discreta = (lab: Lab): boolean => !!leyDe(lab, FAM_PROB).disc;

const PROB = ['10', '0.4', ''] as const;
const POBLACION = ['1', '', ''] as const;

export const meta = {
  id: 'estadistica',
  titulo: 'Estadística y probabilidad',
  corto: 'Estadística',
  desc: 'Media, mediana, cuartiles y datos agrupados; 34 distribuciones con su probabilidad; recta de regresión, recuentos y el teorema central del límite',
  icono: 'fa-solid fa-chart-column',
  grupo: 'Datos',
  orden: 14,
  w: 660,
  pestanas: [
    {
      id: 'descriptiva',
      nombre: 'Descriptiva',
      ayuda:
        'Los datos de una muestra, separados por espacios o punto y coma. Debajo, el diagrama de caja: arrastra un dato y mira quién se mueve más, la media o la mediana.',
      busca:
        'media mediana moda varianza desviación típica estándar cuartiles percentiles histograma diagrama de caja bigotes atípicos frecuencias',
      dibujo: 'plano',
      grafica: true,
      iguales: false,
      campos: [
        {
          k: 'datos',
          rot: 'datos',
          tipo: 'area',
          ancho: 'largo',
          def: '4 7 5 6 6 8 5 7 6 9 5 6 7 3 6 8 7 10 6 5',
          ph: '4 7 5 6 6 8',
        },
        {
          k: 'cmet',
          rot: 'cuartiles',
          tipo: 'sel',
          def: 'inc',
          ancho: 'medio',
          opciones: [
            ['inc', 'como las hojas de cálculo'],
            ['pos', 'posición (n + 1)·p'],
            ['tukey', 'medianas de las dos mitades'],
          ],
        },
        { k: 'nclas', rot: 'barras', ph: 'auto', ancho: 'corto' },
      ],
    },
    {
      id: 'agrupada',
      nombre: 'Datos agrupados',
      ayuda:
        'Una clase por renglón: desde, hasta y cuántos hay. Salen la media, la mediana, la moda y los cuartiles con las fórmulas de datos agrupados.',
      busca: 'tabla de frecuencias intervalos marca de clase ojiva polígono mediana moda interpolación',
      dibujo: 'plano',
      iguales: false,
      campos: [
        {
          k: 'clases',
          rot: 'desde, hasta, frecuencia',
          tipo: 'area',
          ancho: 'medio',
          def: '150 155 4\n155 160 9\n160 165 15\n165 170 12\n170 175 7\n175 180 3',
          ph: '150 155 4\n155 160 9',
        },
        {
          k: 'ggraf',
          rot: 'gráfica',
          deVista: true,
          tipo: 'sel',
          def: 'hist',
          ancho: 'medio',
          opciones: [
            ['hist', 'histograma y polígono'],
            ['ojiva', 'ojiva (acumulada)'],
          ],
        },
        { k: 'gper', rot: 'percentil (%)', ph: 'opcional' },
      ],
    },
    {
      id: 'probabilidad',
      nombre: 'Probabilidad',
      ayuda:
        'Elige una distribución y sus parámetros: sale la probabilidad de un valor, de llegar hasta él, de pasarlo y de un intervalo. Arrastra los puntos del eje para mover los límites.',
      busca:
        'distribución normal binomial Poisson exponencial t Student chi cuadrado densidad acumulada campana tipificar tabla Z valor crítico cuantil',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'dist', rot: 'distribución', tipo: 'sel', def: 'binomial', ancho: 'medio', grupos: LEYES },
        campoPar(0, FAM_PROB, PROB),
        campoPar(1, FAM_PROB, PROB),
        campoPar(2, FAM_PROB, PROB),
        {
          k: 'kx',
          rot: 'valor x',
          def: '4',
          ancho: 'corto',
          rotDin: (lab: Lab) => (discreta(lab) ? 'valor k' : 'valor x'),
          ayudaDin: (lab: Lab) =>
            discreta(lab)
              ? 'El valor k del que se quieren P(X = k) y P(X ≤ k). Una variable discreta solo toma enteros.'
              : 'El punto x donde se miden la densidad f(x) y la acumulada P(X ≤ x).',
        },
        { k: 'ka', rot: 'entre a', ph: 'opcional', ancho: 'corto' },
        { k: 'kb', rot: 'y b', ph: 'opcional', ancho: 'corto' },
        {
          k: 'kq',
          rot: 'x con P(X ≤ x) =',
          ph: 'opcional',
          ancho: 'corto',
          ayuda: 'Al revés: escribe una probabilidad (0,95 o 95 %) y sale el valor que la deja a su izquierda.',
        },
      ],
    },
    {
      id: 'regresion',
      nombre: 'Regresión lineal',
      ayuda:
        'Un par x, y por renglón, con los decimales con punto. Sale la recta de mínimos cuadrados con la tabla de la que se calcula a mano.',
      busca: 'recta de regresión correlación Pearson mínimos cuadrados nube de puntos predicción',
      dibujo: 'plano',
      iguales: false,
      campos: [
        {
          k: 'pares',
          rot: 'pares x, y',
          tipo: 'area',
          ancho: 'medio',
          def: '1, 52\n2, 55\n3, 61\n4, 66\n5, 68\n6, 75\n7, 79',
          ph: '1, 2\n2, 4\n3, 5',
        },
        { k: 'xp', rot: 'predecir en x =', ph: 'vacío = no' },
      ],
    },
    {
      id: 'combinatoria',
      nombre: 'Combinatoria',
      ayuda: 'De cuántas maneras se pueden elegir r elementos entre n, según importe el orden y se puedan repetir.',
      busca: 'combinaciones variaciones permutaciones factorial número combinatorio triángulo de Pascal nCr nPr',
      campos: [
        { k: 'n', rot: 'n (elementos)', def: '5' },
        { k: 'r', rot: 'r (se eligen)', def: '3' },
        {
          k: 'que',
          rot: 'contar',
          tipo: 'sel',
          def: 'todo',
          ancho: 'medio',
          opciones: [
            ['todo', 'todo'],
            ['C', 'combinaciones'],
            ['P', 'variaciones (permutaciones de n en r)'],
            ['VR', 'variaciones con repetición'],
            ['CR', 'combinaciones con repetición'],
            ['F', 'permutaciones: n!'],
          ],
        },
      ],
    },
    {
      id: 'muestreo',
      nombre: 'Muestreo (TCL)',
      ayuda:
        'Se sacan n datos de una población y se hace su media. ¿Cómo se reparte esa media? Sube n y mira cómo la curva roja se estrecha y se vuelve campana, sea cual sea la azul.',
      busca:
        'teorema central del límite distribución de la media muestral error estándar intervalo simulación ley de los grandes números',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'mdist', rot: 'población', tipo: 'sel', def: 'exponencial', ancho: 'medio', grupos: LEYES },
        campoPar(0, FAM_MUESTREO, POBLACION),
        campoPar(1, FAM_MUESTREO, POBLACION),
        campoPar(2, FAM_MUESTREO, POBLACION),
        { k: 'mn', rot: 'tamaño de la muestra n', def: '30' },
        { k: 'ma', rot: 'la media entre a', def: '0.8', ancho: 'corto' },
        { k: 'mb', rot: 'y b', def: '1.2', ancho: 'corto' },
        {
          k: 'msim',
          rot: 'sacar de verdad',
          tipo: 'sel',
          def: '0',
          opciones: [
            ['0', 'ninguna muestra'],
            ['100', '100 muestras'],
            ['1000', '1000 muestras'],
            ['5000', '5000 muestras'],
          ],
        },
        { k: 'msem', rot: 'sorteo n.º', def: '1', ancho: 'corto', si: (lab: Lab) => Number(lab.val('msim')) > 0 },
      ],
    },
  ],
} as const satisfies MetaLab;
