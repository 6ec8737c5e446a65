import { fichaDe } from '../../datos/piezas-circuito';
import { ponEstilo } from '../../kits/dom';
import type { Pieza } from '../../math/circuito/comun/tipos';
import { conSub } from '../../math/circuito/hoja/piezas';
import type { CircuitoRegion } from '../../regions/circuito/region';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { interpreta } from './lee';
import { Tarjeta } from './tarjeta';

ponEstilo(estilo);

export const TarjetaPiezaUI = {
  Tarjeta,
  /** A part's value as people read it; empty when it cannot be read. */
  legibleDe: (r: CircuitoRegion, p: Pieza): string =>
    fichaDe(p.tipo).papel === null ? '' : interpreta(r, p, p.valor).legible,
  conSub,
};

declare module '../../torv' {
  interface Modulos {
    TarjetaPiezaUI: typeof TarjetaPiezaUI;
  }
}
registra('TarjetaPiezaUI', TarjetaPiezaUI);
