import type { MetaLab } from '../../regions/lab/tipos';
import { rcrl } from './campos/rcrl';
import { rlcdc } from './campos/rlcdc';

export const meta = {
  id: 'circuitos',
  titulo: 'Circuitos',
  desc: 'RC, RL y RLC que se cargan, oscilan y resuenan; filtros, código de colores, redes de resistencias y el puente de Wheatstone',
  icono: 'fa-solid fa-bolt',
  grupo: 'Física',
  orden: 23,
  w: 640,
  pestanas: [rcrl, rlcdc],
} as const satisfies MetaLab;
