import type { AreaComandos, FilaComando } from '../tipos';
import { ALGEBRA } from './algebra';
import { CALCULO } from './calculo';
import { COMPLEJOS } from './complejos';
import { CONJUNTOS } from './conjuntos';
import { CONTEO } from './conteo';
import { ESTADISTICA } from './estadistica';
import { MATRICES } from './matrices';
import { NUMEROS } from './numeros';
import { POTENCIAS } from './potencias';
import { SERIES } from './series';
import { TRANSFORMADAS } from './transformadas';
import { TRIGONOMETRIA } from './trigonometria';
import { TROZOS } from './trozos';
import { UNIDADES } from './unidades';
import { VECTORES } from './vectores';

interface Area extends AreaComandos {
  filas: readonly FilaComando[];
  /** Areas of the operations catalogue whose operations are shown here. */
  operaciones: readonly string[];
}

/** Id of the area with the lines of the plot command. */
export const DE_GRAFICAS = 'graficas';

const area = (id: string, nombre: string, filas: readonly FilaComando[], operaciones = ''): Area => ({
  id,
  nombre,
  filas,
  operaciones: operaciones.split(' ').filter(Boolean),
});

export const AREAS: readonly Area[] = [
  area('algebra', 'Álgebra y ecuaciones', ALGEBRA, 'algebra ecuaciones'),
  area('calculo', 'Derivadas, integrales y límites', CALCULO, 'calculo numerico optimizacion'),
  area('series', 'Sumas y series', SERIES, 'series'),
  area('transformadas', 'Ecuaciones diferenciales y transformadas', TRANSFORMADAS, 'edo transformadas'),
  area('matrices', 'Matrices y sistemas lineales', MATRICES, 'lineal'),
  area('vectores', 'Vectores y campos', VECTORES, 'vectorial'),
  area('numeros', 'Números y redondeo', NUMEROS, 'aritmetica'),
  area('potencias', 'Potencias, raíces y logaritmos', POTENCIAS),
  area('trigonometria', 'Trigonometría', TRIGONOMETRIA, 'trigonometria'),
  area('estadistica', 'Listas y estadística', ESTADISTICA, 'estadistica'),
  area('conteo', 'Combinatoria', CONTEO, 'combinatoria'),
  area('trozos', 'Funciones a trozos y escalones', TROZOS, 'trozos'),
  area('complejos', 'Complejos y fasores', COMPLEJOS, 'complejos'),
  area('conjuntos', 'Conjuntos y lógica', CONJUNTOS, 'conjuntos logica relaciones'),
  area('unidades', 'Unidades y magnitudes', UNIDADES, 'unidades'),
  area(DE_GRAFICAS, 'Gráficas', []),
];
