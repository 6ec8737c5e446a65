import { Document } from '../../core/documento';
import { registra } from '../../torv';
import { TARJETAS } from './tarjetas';

// for the search: what each laboratory has in its tabs and fields
for (const [id, tarjeta] of TARJETAS) if (!Document.cargado(`lab-${id}`)) Document.anuncia(`lab-${id}`, tarjeta);

declare module '../../torv' {
  interface Modulos {
    /** The whole cards of the laboratories, which `Document.laboratorios` has from then on. */
    TarjetasLabs: typeof TARJETAS;
  }
}
registra('TarjetasLabs', TARJETAS);
