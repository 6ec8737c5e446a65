/*
 * Describes the mechanics lab to the rest of the program: its id, titles, icon, place and width,
 * and its tabs with their fields.
 */
import type { MetaLab } from '../../regions/lab/tipos';
import { cicloide } from './campos/cicloide';
import { circular } from './campos/circular';
import { doppler } from './campos/doppler';
import { inclinado } from './campos/inclinado';
import { masaresorte } from './campos/masaresorte';
import { ondas } from './campos/ondas';
import { oscilador } from './campos/oscilador';
import { pendulos } from './campos/pendulos';
import { rectilineo } from './campos/rectilineo';
import { parabolico, vertical } from './campos/tiro';

/**
 * The constant assertion keeps the tab ids as literal types, on which the typing of the lab's
 * methods rests, while satisfies still checks the shape.
 */
export const meta = {
  id: 'fisica',
  titulo: 'Mecánica y ondas',
  desc: 'Movimientos que se animan con sus vectores, sus gráficas y su energía: del carrito en línea recta al péndulo doble',
  icono: 'fa-solid fa-person-running',
  grupo: 'Física',
  orden: 19,
  w: 600,
  pestanas: [
    rectilineo,
    vertical,
    parabolico,
    circular,
    oscilador,
    pendulos,
    ondas,
    doppler,
    cicloide,
    inclinado,
    masaresorte,
  ],
} as const satisfies MetaLab;
