import type { Region } from '../../core/documento/tipos';
import { isQuantity } from '../../core/evaluador/valores';
import { aliasGriego } from '../../core/lenguaje/griegas';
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

/** A control may be called ω: every formula reads and writes that name as omega. */
const deFormula = (name: string): string => aliasGriego(name) ?? name;

/** The regions that define a name, however it is written, in reading order. */
export const quienesDefinen = ({ doc: { graph } }: Region, name: string): string[] =>
  graph.quienesDefinen(deFormula(name));

export const seDaOtraVez = (name: string): string => `«${name}» se define otra vez más abajo`;

/** Null where the region is the first to define the name: it takes it from nobody. */
export function valorDeArriba(r: Region, name: string): ValorDeArriba | null {
  if (quienesDefinen(r, name).indexOf(r.id) < 1) return null;
  let valor: unknown;
  try {
    valor = r.doc.graph.scopeFor(r.id).get(deFormula(name));
  } catch {
    // that line says itself what is wrong with it
  }
  if (!isQuantity(valor)) return { texto: '', value: Number.NaN, unit: '' };
  const { texto, valor: value, unidadCruda: unit } = format(valor);
  return { texto: comaEnTexto(texto), value, unit };
}

/** Calls when a value from above may have come, gone or changed. The answer ends it. */
export function vigilaArriba(r: Region, nombres: () => readonly string[], alCambiar: () => void): () => void {
  const { id, doc } = r;
  const mira = porFotograma(alCambiar);
  const callan = [
    doc.on('change', mira),
    doc.on('result', (otra) => {
      if (otra.id !== id && nombres().some((n) => quienesDefinen(r, n).includes(otra.id))) mira();
    }),
  ];
  return () => {
    for (const calla of callan) calla();
  };
}
