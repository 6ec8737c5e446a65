import { registra } from '../../../torv';
import { llena } from '../marco';
import type { CintaPropia } from '../tipos';
import './diseno';
import './mates';
import './labs';
import './unidades';
import './constantes';
import './ver';
import './ayuda';

/**
 * The groups of the ribbon's other tabs, which come after the start: nobody sees them before a press. Each file registers
 * those of its tab; `inicio` comes with the ribbon, `texto` with the first text region.
 */
export const PestanasCinta = {
  /** Fills the tabs that have stood empty until now; one for which this page has nothing goes. */
  completa(cinta: CintaPropia): void {
    for (const [id, boton] of cinta.tabs) {
      if (llena(cinta, id) || id === 'texto') continue;
      if (cinta.tab === id) cinta.showTab('inicio');
      boton.remove();
      cinta.tabs.delete(id);
    }
    cinta.sync();
    cinta._pintaFlechas();
  },
};

declare module '../../../torv' {
  interface Modulos {
    PestanasCinta: typeof PestanasCinta;
  }
}
registra('PestanasCinta', PestanasCinta);
