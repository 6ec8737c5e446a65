import type { Documento } from '../../../core/documento/tipos';
import { Cuadros } from '../../../math/textos/cuadros';
import type { TextRegion } from '../region';

const conCuadro = (doc: Documento): TextRegion[] =>
  [...doc.regions.values()].filter((r): r is TextRegion => r.type === 'text' && !r.pendiente && !!r.data.cuadro);

/** Tells each box its number among those of its type, in reading order. */
export function renumeraCuadros(doc: Documento): void {
  const textos = conCuadro(doc);
  if (textos.length === 0) return;
  const numeros = Cuadros.numeros(textos);
  for (const r of textos) r.ponNumero(numeros[r.id] ?? 0);
}

/** Keeps the numbers right, once for any number of changes. */
export function vigilaCuadros(doc: Documento): void {
  let pedido = false;
  const pide = (): void => {
    if (pedido) return;
    pedido = true;
    setTimeout(() => {
      pedido = false;
      renumeraCuadros(doc);
    });
  };
  doc.on('change', pide);
  doc.on('load', pide);
  // the regions of a long sheet come one after the other
  doc.on('reemplaza', pide);
  pide();
}
