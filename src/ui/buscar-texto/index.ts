import type { ServiciosApp } from '../../core/servicios';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { abierta, abre, cierra } from './ventana';

ponEstilo(estilo, 'pantallas');

/** Finding and replacing in all texts of the sheet. */
export const BuscarUI = {
  abre,
  cierra,
  abierta,
  hayTextos: (app: ServiciosApp): boolean => [...app.doc.regions.values()].some((r) => r.type === 'text'),
};

registra('BuscarUI', BuscarUI);
