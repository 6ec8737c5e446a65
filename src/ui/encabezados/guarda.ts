import type { Hf } from '../../core/ajenos';
import { TORV } from '../../torv';

/** Makes a record the sheet's header and footer, or takes them away, as one step to undo. */
export function guarda(hf: Hf | null, label = 'Encabezado y pie de página'): void {
  TORV.Pagina?.set({ hf: hf ?? undefined }, { label });
}
