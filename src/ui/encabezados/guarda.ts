import type { Hf } from '../../core/ajenos';
import type { VistaHoja } from '../../core/servicios';
import { TORV } from '../../torv';

/** Makes a record the sheet's header and footer, or takes them away, as one step to undo. */
export function guarda(hf: Hf | null, label = 'Encabezado y pie de página'): void {
  TORV.Pagina?.set({ hf: hf ?? undefined }, { label });
}

/** Says why nothing of it is seen. False where there are pages. */
export function sinPaginas(hoja: VistaHoja): boolean {
  if (hoja.pageMode !== 'libre') return false;
  const porque = 'El lienzo libre no tiene páginas: elige un tamaño de papel en Diseño → Diseño de página.';
  hoja.app.toast(porque, { tipo: 'warn', ms: 5000 });
  return true;
}
