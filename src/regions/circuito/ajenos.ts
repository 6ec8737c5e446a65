import type { Pieza } from '../../math/circuito/comun/tipos';
import { TORV } from '../../torv';
import type { CircuitoRegion } from './region';
import type { TarjetaAbierta } from './tipos';

/** What stands above the regions and a circuit asks for by its name; it may be missing. */
interface Ajenos {
  TarjetaPiezaUI: {
    Tarjeta: new (r: CircuitoRegion) => TarjetaAbierta;
    /** A part's value as people read it; empty when it cannot be read. */
    legibleDe(r: CircuitoRegion, p: Pieza): string;
  };
}

export const ajeno = <K extends keyof Ajenos>(nombre: K): Ajenos[K] | undefined =>
  (TORV as unknown as Partial<Ajenos>)[nombre];
