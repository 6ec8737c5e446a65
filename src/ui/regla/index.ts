/*
 * Gathers the ruler's public interface and registers it. Settings are kept in centimetres, and
 * tabs and sangrias hand them out as paper pixels, without the zoom. init is queued in
 * TORV._uiPend instead of being called at load.
 */
import type { Regla as TipoRegla } from '../../core/ajenos';
import { PX_CM } from '../../core/medidas';
import { registra, TORV } from '../../torv';
import { ajustes, estado, margenes, on, regla } from './estado';
import { dibujar, init, reset } from './reglas';
import { cambiarTipo, setTabs } from './tabuladores';

export const Regla: TipoRegla = {
  get sheet() {
    return regla.hoja;
  },
  init,
  normaliza: ajustes,
  margenes,
  tabs: () => ajustes().tabs.map((t) => t.cm * PX_CM),
  sangrias() {
    const { primera, sangria } = ajustes();
    return { primeraPx: primera * PX_CM, izquierdaPx: sangria * PX_CM };
  },
  tipoActivo: () => ajustes().tipo,
  cambiarTipo,
  setTabs,
  reset,
  dibujar,
  estado,
  on,
};

registra('Regla', Regla);
TORV._uiPend ??= [];
TORV._uiPend.push(init);
