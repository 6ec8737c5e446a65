import { Document, type Tarjeta } from '../core/documento';
import { traeArchivo } from './base/carga';

/**
 * Each folder here that has a card is a region type, called like the folder. The cards come with the page; a type's code
 * comes with the first region that needs it.
 */
const TARJETAS = import.meta.glob<Tarjeta>('./*/tarjeta.ts', { eager: true, import: 'tarjeta' });
const CODIGO = import.meta.glob(['./*/index.ts', '!./base/index.ts', '!./math/index.ts']);

for (const [ruta, tarjeta] of Object.entries(TARJETAS)) {
  const tipo = ruta.split('/')[1]!;
  const trae = CODIGO[`./${tipo}/index.ts`];
  if (trae && !Document.hay(tipo)) {
    Document.registraPendiente(tipo, () => traeArchivo(`regions/${tipo}`, trae), tarjeta);
  }
}

/** The types that nearly every sheet has: their code is fetched as soon as the page has nothing else to do. */
export const adelanta = (): Promise<void> =>
  Document.asegura(Document.tarjetas().flatMap(([tipo, { frecuente }]) => (frecuente ? tipo : [])));
