import type { ServiciosApp } from '../../core/servicios';
import { registra } from '../../torv';
import { abierta, abre, cierra } from './ventana';

/** Finding and replacing in all texts of the sheet. */
export const BuscarUI = {
  abre,
  cierra,
  abierta,
  hayTextos: (app: ServiciosApp): boolean => [...app.doc.regions.values()].some((r) => r.type === 'text'),
};

registra('BuscarUI', BuscarUI);
