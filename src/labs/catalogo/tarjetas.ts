import type { Tarjeta } from '../../core/documento';
import { tarjetaDeLab } from '../../regions/lab/ficha';
import type { MetaLab } from '../../regions/lab/tipos';

const METAS = import.meta.glob<MetaLab>('../*/meta.ts', { eager: true, import: 'meta' });

/**
 * The cards of all laboratories, in the order of the ribbon. The build runs this file and puts what it exports in its
 * place: a laboratory's description comes with its code.
 */
export const TARJETAS: [id: string, tarjeta: Tarjeta][] = Object.values(METAS)
  .sort((a, b) => (a.orden ?? Infinity) - (b.orden ?? Infinity) || a.id.localeCompare(b.id))
  .map((meta) => [meta.id, tarjetaDeLab(meta)]);
