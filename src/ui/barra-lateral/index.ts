import type { ClaseBarraLateral } from '../../core/paneles';
import { registra } from '../../torv';
import { Barra } from './barra';
import { definicion, paneles, quitar, registrar } from './registro';

/** The side bar: where panels register, and the bar that shows them. */
export const Palettes: ClaseBarraLateral = Object.assign(Barra, { registrar, quitar, definicion, paneles });

registra('Palettes', Palettes);
