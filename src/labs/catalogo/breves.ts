import type { Tarjeta } from '../../core/documento';
import { TARJETAS } from './tarjetas';

/** The cards without what only the search reads, which is most of them. The build treats this file like the other. */
export const BREVES: [id: string, tarjeta: Tarjeta][] = TARJETAS.map(([id, { laboratorio, ...tarjeta }]) => [
  id,
  { ...tarjeta, laboratorio: laboratorio && { ...laboratorio, pestanas: [], busca: '' } },
]);
