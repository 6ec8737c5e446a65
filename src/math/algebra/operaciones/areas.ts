import type { Ficha } from './campos';
import { algebra } from './fichas/algebra';
import { aritmetica } from './fichas/aritmetica';
import { calculo } from './fichas/calculo';
import { combinatoria } from './fichas/combinatoria';
import { complejos } from './fichas/complejos';
import { conjuntos, logica, relaciones } from './fichas/conjuntos';
import { ecuacionesYSistemas } from './fichas/ecuaciones';
import { edo } from './fichas/edo';
import { estadistica } from './fichas/estadistica';
import { algebraLineal } from './fichas/lineal';
import { numericos } from './fichas/numerico';
import { optimizacion } from './fichas/optimizacion';
import { series } from './fichas/series';
import { transformadas } from './fichas/transformadas';
import { trigonometria } from './fichas/trigonometria';
import { trozos } from './fichas/trozos';
import { unidades } from './fichas/unidades';
import { vectorial } from './fichas/vectorial';

export interface Area {
  id: string;
  nombre: string;
  /** A class of the icon font. */
  icono: string;
  fichas: readonly Ficha[];
}

const area = (id: string, nombre: string, icono: string, fichas: readonly Ficha[]): Area => ({
  id,
  nombre,
  icono,
  fichas,
});

/** The catalogue in the order in which it is shown. */
export const AREAS: readonly Area[] = [
  area('aritmetica', 'Aritmética y números', 'fa-calculator', aritmetica),
  area('algebra', 'Álgebra', 'fa-superscript', algebra),
  area('ecuaciones', 'Ecuaciones y sistemas', 'fa-equals', ecuacionesYSistemas),
  area('trigonometria', 'Trigonometría y triángulos', 'fa-ruler-combined', trigonometria),
  area('lineal', 'Álgebra lineal', 'fa-table-cells', algebraLineal),
  area('optimizacion', 'Optimización y programación lineal', 'fa-chart-area', optimizacion),
  area('combinatoria', 'Combinatoria y conteo', 'fa-dice', combinatoria),
  area('calculo', 'Cálculo', 'fa-square-root-variable', calculo),
  area('trozos', 'Funciones a trozos y escalones', 'fa-stairs', trozos),
  area('series', 'Series y sucesiones', 'fa-list-ol', series),
  area('transformadas', 'Transformadas', 'fa-wave-square', transformadas),
  area('edo', 'Ecuaciones diferenciales', 'fa-timeline', edo),
  area('vectorial', 'Cálculo vectorial', 'fa-arrows-up-down-left-right', vectorial),
  area('numerico', 'Métodos numéricos', 'fa-gauge-high', numericos),
  area('conjuntos', 'Conjuntos y diagramas de Venn', 'fa-circle-half-stroke', conjuntos),
  area('logica', 'Lógica y tablas de verdad', 'fa-table-list', logica),
  area('relaciones', 'Relaciones y funciones', 'fa-diagram-project', relaciones),
  area('complejos', 'Complejos y fasores', 'fa-circle-nodes', complejos),
  area('estadistica', 'Estadística y probabilidad', 'fa-chart-simple', estadistica),
  area('unidades', 'Unidades y magnitudes', 'fa-scale-balanced', unidades),
];
