import type { RegionTexto } from '../../core/ajenos';
import type { Documento } from '../../core/documento/tipos';
import { enOrdenDeLectura } from '../../core/grafo/filas';

export { cambia, seCalcula } from './cambia';
export { type Indice, indice, lugarDe, rangoDe } from './indice';
export { marca } from './marca';
export { acerca, cercaDeVista, muestraTexto } from './vista';

/** The texts of a sheet in reading order. */
export function textos(doc: Documento): RegionTexto[] {
  const lista = [...doc.regions.values()].filter(
    (r): r is RegionTexto => r.type === 'text' && (r as Partial<RegionTexto>).cuerpo?.isConnected === true,
  );
  return enOrdenDeLectura(lista, (r) => [r.y, r.x]);
}
