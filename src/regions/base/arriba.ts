import type { Region } from '../../core/documento/tipos';
import { isQuantity } from '../../core/evaluador/valores';
import { format } from '../../core/unidades/formato';
import { porFotograma } from '../../kits/dom';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';

/** What a name is worth above the region that defines it again. */
export interface ValorDeArriba {
  /** As people read it; empty for what is no number, such as a function. */
  texto: string;
  value: number;
  unit: string;
}

/** Null where the region is the first to define the name: it takes it from nobody. */
export function valorDeArriba({ id, doc: { graph } }: Region, name: string): ValorDeArriba | null {
  if (graph.quienesDefinen(name).indexOf(id) < 1) return null;
  let valor: unknown;
  try {
    valor = graph.scopeFor(id).get(name);
  } catch {
    // that line says itself what is wrong with it
  }
  if (!isQuantity(valor)) return { texto: '', value: Number.NaN, unit: '' };
  const { texto, valor: value, unidadCruda: unit } = format(valor);
  return { texto: comaEnTexto(texto), value, unit };
}

/** Calls when a value from above may have come, gone or changed. The answer ends it. */
export function vigilaArriba({ id, doc }: Region, nombres: () => readonly string[], alCambiar: () => void): () => void {
  const mira = porFotograma(alCambiar);
  const callan = [
    doc.on('change', mira),
    doc.on('result', (r) => {
      if (r.id !== id && nombres().some((n) => doc.graph.quienesDefinen(n).includes(r.id))) mira();
    }),
  ];
  return () => {
    for (const calla of callan) calla();
  };
}
