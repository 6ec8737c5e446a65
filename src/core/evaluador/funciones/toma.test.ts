import { expect, test } from 'vitest';
import { lugarEn, tomaDatos } from '../../../kits/coma-decimal';
import { ALIAS, BUILTIN_FUNCTIONS, COMANDOS } from '../../lenguaje/funciones';
import { queToma } from './toma';

/** What a comma between two digits does behind each function, by all the names that a blank would part. */
const CLASES = {
  enteros: `gcd mcd lcm mcm comb combinaciones binomial binom nCr perm permutaciones variaciones nPr PR PCR VR CR`,
  datos: `min mín Min minimo mínimo max máx Max maximo máximo sum suma prod producto mean media promedio median mediana moda mode
    mediageo mediageometrica mediageométrica mediaarm mediaarmonica mediaarmónica rms eficaz std desv desviacion desviación
    stdp desvp var varianza varp varianzap cv iqr recorrido cuenta count length largo longitud ordena sort ordenar
    cuartil decil percentil`,
  log: 'log Log',
  redondeo: 'round redondea redondear redondeo',
  lista: `atan2 arctan2 raizn mod Mod resto cociente quot covar covarianza correl correlacion correlación frecuencias
    arange linspace logspace geomspace heaviside Heaviside escalon escalón pulso polar rect fasor
    det determinante inv inversa tr traza trace rank rg rango transpose transpuesta traspuesta ctranspose identidad identity
    eye diag menor menores cofactor cofactores adj adjunta rref escalonada eigen autovalores resolver solve norm norma dot
    escalar cross cruz vectorial proy proyeccion proyección angulo ángulo cardinal card partes`,
  // functions of functions, whose boxes the parser knows
  ninguna: 'trozos si if deriv integ root lim Derivative Integral Limit Sum Product venn Venn',
};

function claseDe(escrito: string): string {
  const toma = queToma(escrito);
  if (!toma) return 'ninguna';
  if (toma.enteros) return 'enteros';
  return tomaDatos(toma) ? 'datos' : lugarEn(toma);
}

test('every written name of every function says what it takes; all others take one number', () => {
  const nombres = [...BUILTIN_FUNCTIONS, ...ALIAS.keys()].filter((n) => !COMANDOS.has(n));
  const esperada = new Map(Object.entries(CLASES).flatMap(([c, ns]) => ns.split(/\s+/).map((n) => [n, c] as const)));
  expect([...esperada.keys()].filter((n) => !nombres.includes(n))).toEqual([]);
  expect(nombres.map((n) => [n, claseDe(n)])).toEqual(nombres.map((n) => [n, esperada.get(n) ?? 'suelto']));
});
