/*
 * Describes the waves lab as plain data: its identity, its place in the menu and its two tabs;
 * `satisfies` checks it against MetaLab without widening the literal types.
 */
import type { MetaLab } from '../../regions/lab/tipos';
import { cubeta } from './campos/cubeta';
import { lissajous } from './campos/lissajous';

export const meta = {
  id: 'ondas',
  titulo: 'Ondas e interferencia',
  desc: 'Cubeta de dos fuentes que se arrastran (interferencia, líneas nodales y ventrales, coherencia, una sonda y la pantalla que se expone) y figuras de Lissajous del osciloscopio X-Y',
  icono: 'fa-solid fa-water',
  grupo: 'Física',
  orden: 20,
  w: 640,
  pestanas: [cubeta, lissajous],
} as const satisfies MetaLab;
