import type { FilaComando } from '../tipos';

const MUESTRA = 'Divide entre n − 1, como en una muestra. Para toda la población está la que acaba en p.';
const POBLACION = 'Divide entre n, como cuando los datos son toda la población.';

/** The data in a list, or one after the other. */
const deDatos = (n: string): readonly string[] => [`${n}(datos)`, `${n}(a, b, …)`];

export const ESTADISTICA: readonly FilaComando[] = [
  [deDatos('media'), 'Media', 'La suma de los datos entre cuántos son.', 'media([2, 4, 9]) ='],
  [deDatos('mediana'), 'Mediana', 'El dato del centro cuando se ponen en orden.', 'mediana([7, 1, 3]) ='],
  [deDatos('moda'), 'Moda', 'El dato que más se repite.', 'moda([1, 2, 2, 3]) ='],
  [deDatos('mediageo'), 'Media geométrica', 'La raíz n-ésima del producto de los datos.', 'mediageo([2, 8]) ='],
  [
    deDatos('mediaarm'),
    'Media armónica',
    'La inversa de la media de los inversos; sirve para velocidades y razones.',
    'mediaarm([40, 60]) =',
  ],
  [deDatos('rms'), 'Valor eficaz', 'La raíz de la media de los cuadrados.', 'rms([3, 4]) =', { alias: 'cuadratica' }],
  [
    deDatos('desv'),
    'Desviación estándar',
    'Cuánto se apartan los datos de su media.',
    'desv([2, 4, 4, 4, 5, 5, 7, 9]) =',
    { alias: 'tipica estandar', ojo: MUESTRA },
  ],
  [
    deDatos('desvp'),
    'Desviación de la población',
    'Cuánto se apartan de su media los datos de toda una población.',
    'desvp([2, 4, 4, 4, 5, 5, 7, 9]) =',
    { ojo: POBLACION },
  ],
  [
    deDatos('varianza'),
    'Varianza',
    'El cuadrado de la desviación estándar.',
    'varianza([1, 2, 3, 4]) =',
    { ojo: MUESTRA },
  ],
  [
    deDatos('varianzap'),
    'Varianza de la población',
    'El cuadrado de la desviación de la población.',
    'varianzap([1, 2, 3, 4]) =',
    { ojo: POBLACION },
  ],
  [
    deDatos('cv'),
    'Coeficiente de variación',
    'La desviación estándar entre la media: compara la dispersión de datos distintos.',
    'cv([8, 10, 12]) =',
  ],
  ['covar(x, y)', 'Covarianza', 'Si dos listas de datos crecen juntas o al revés.', 'covar([1, 2, 3], [2, 4, 7]) ='],
  [
    'correl(x, y)',
    'Correlación',
    'Cuánto se parecen a una recta dos listas de datos: de −1 a 1.',
    'correl([1, 2, 3], [2, 4, 7]) =',
  ],
  [
    'cuartil(datos, k)',
    'Cuartil',
    'El dato que deja por debajo k cuartas partes de los demás.',
    'cuartil([1, 2, 3, 4, 5], 1) =',
  ],
  [
    'decil(datos, k)',
    'Decil',
    'El dato que deja por debajo k décimas partes de los demás.',
    'decil([1, 2, 3, 4, 5], 5) =',
  ],
  [
    'percentil(datos, k)',
    'Percentil',
    'El dato que deja por debajo el k por ciento de los demás.',
    'percentil([1, 2, 3, 4, 5], 90) =',
  ],
  [
    deDatos('iqr'),
    'Rango intercuartílico',
    'La distancia entre el primer cuartil y el tercero.',
    'iqr([1, 2, 3, 4, 5]) =',
    { alias: 'intercuartilico' },
  ],
  [deDatos('recorrido'), 'Recorrido', 'La distancia entre el mayor dato y el menor.', 'recorrido([3, 9, 5]) ='],
  [
    ['frecuencias(datos)', 'frecuencias(datos, clases)'],
    'Tabla de frecuencias',
    'De cada valor, cuántas veces sale, cuántas van acumuladas, y las dos como parte del total.',
    'frecuencias([1, 1, 2, 3]) =',
  ],
  [
    deDatos('suma'),
    'Suma de una lista',
    'Suma los datos de una lista o de un vector.',
    'suma([1, 2, 3]) =',
    { ojo: 'Para sumar una fórmula que cambia con una letra está la sumatoria ∑.' },
  ],
  [deDatos('producto'), 'Producto de una lista', 'Multiplica los datos de una lista.', 'producto([2, 3, 4]) ='],
  [deDatos('cuenta'), 'Cuántos datos', 'Cuántos datos tiene una lista.', 'cuenta([4, 8, 6]) ='],
  ['largo(v)', 'Largo de una lista', 'Cuántos elementos tiene un vector o un conjunto.', 'largo([4, 8, 6]) ='],
  [deDatos('ordena'), 'Ordenar', 'Pone los datos de menor a mayor.', 'ordena([5, 2, 8]) ='],
  [
    ['arange(desde, hasta, paso)', 'arange(n): de 0 a n − 1'],
    'Lista con un paso',
    'Números que van de uno a otro de paso en paso.',
    'arange(0, 10, 2) =',
    { alias: 'secuencia rango', ojo: 'El último límite no entra en la lista.' },
  ],
  [
    'linspace(desde, hasta, cuántos)',
    'Lista repartida',
    'Números repartidos por igual entre dos límites, que entran los dos.',
    'linspace(0, 1, 5) =',
    { alias: 'secuencia' },
  ],
  [
    'logspace(a, b, cuántos)',
    'Lista de potencias',
    'Números repartidos entre 10ᵃ y 10ᵇ, cada uno el mismo número de veces el anterior.',
    'logspace(0, 3, 4) =',
    { ojo: 'Los límites son los exponentes.' },
  ],
  [
    'geomspace(desde, hasta, cuántos)',
    'Progresión geométrica',
    'Números entre dos límites, cada uno el mismo número de veces el anterior.',
    'geomspace(1, 8, 4) =',
  ],
];
