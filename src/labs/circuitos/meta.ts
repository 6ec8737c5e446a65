/*
 * Declares the circuits lab as one constant: its identity, its texts and its width, plus the tabs
 * gathered from the field modules.
 */
import type { MetaLab } from '../../regions/lab/tipos';
import { colores } from './campos/colores';
import { deltaY } from './campos/deltaY';
import { filtros } from './campos/filtros';
import { rcrl } from './campos/rcrl';
import { resonancia } from './campos/resonancia';
import { rlcac } from './campos/rlcac';
import { rlcdc } from './campos/rlcdc';
import { serpar } from './campos/serpar';

/**
 * `as const` keeps the literal types that `ClaveLab<typeof meta>` in lee-r.ts is built on, while
 * `satisfies` still checks the shape.
 */
export const meta = {
  id: 'circuitos',
  titulo: 'Circuitos',
  desc: 'RC, RL y RLC que se cargan, oscilan y resuenan; filtros, código de colores, redes de resistencias y el puente de Wheatstone',
  icono: 'fa-solid fa-bolt',
  grupo: 'Física',
  orden: 23,
  w: 740,
  pestanas: [rcrl, rlcdc, rlcac, resonancia, filtros, colores, serpar, deltaY],
} as const satisfies MetaLab;
