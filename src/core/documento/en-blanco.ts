import type { DisenoPagina } from '../ajenos';
import type { Meta } from './tipos';

interface Contenido {
  readonly regions: { readonly size: number } | { readonly length: number };
  readonly meta?: Meta;
}

/** Nothing in the sheet that anybody would miss: neither a region nor a header or footer. */
export function enBlanco({ regions, meta }: Contenido): boolean {
  const cuantas = 'size' in regions ? regions.size : regions.length;
  return cuantas === 0 && !(meta?.pagina as DisenoPagina | undefined)?.hf;
}
