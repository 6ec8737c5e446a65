import { lista } from '../../../core/comun/texto';
import type { Documento } from '../../../core/documento/tipos';
import { nombreDe, nombreDeTipo } from '../nombres';
import { ordenadas } from '../pasada';

/** Names places of the paper as who wrote the sheet knows them. */
export function lugares(doc: Documento | null): (el: Element) => string {
  const orden = doc ? ordenadas(doc) : [];
  return (el) => {
    const region = el.closest<HTMLElement>('.torv-region');
    if (!region) return el.closest('.torv-hf') ? 'el encabezado o el pie' : 'el papel de la hoja';
    const k = orden.findIndex((r) => r.id === region.dataset.id);
    if (k >= 0) return `la región n.º ${k + 1} (${nombreDe(orden[k]!)})`;
    const { type } = region.dataset;
    return `una región (${type ? nombreDeTipo(type) : 'sin tipo'})`;
  };
}

/** Tells which regions could not be drawn. */
export function avisoDeFuera(nombres: readonly string[], motivo: string): string {
  const una = nombres.length === 1;
  const [salio, ella, esa] = una ? ['No salió', 'ella', 'esa región'] : ['No salieron', 'ellas', 'esas regiones'];
  return `${salio} ${lista(nombres)}: el calco no pudo con ${ella} («${motivo}»). El resto de la hoja sí salió; para llevar ${esa}, usa «PDF de texto» o «Imprimir».`;
}
