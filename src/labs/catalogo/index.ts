import { Document } from '../../core/documento';
import { traeArchivo } from '../../regions/base/carga';
import { BREVES } from './breves';

const CODIGO = import.meta.glob(['../*/index.ts', '!./index.ts', '!../comun/index.ts']);

/** Each folder of laboratories is one, called like its `id`. Its card comes with the page, its code with the first region. */
for (const [id, tarjeta] of BREVES) {
  const trae = CODIGO[`../${id}/index.ts`];
  if (trae && !Document.hay(`lab-${id}`)) {
    Document.registraPendiente(`lab-${id}`, () => traeArchivo(`labs/${id}`, trae), tarjeta);
  }
}
