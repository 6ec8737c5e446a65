import { type Entrada, entradasDe } from '../../paleta/entradas';
import { nombreDeClase } from '../pinta/estilo';
import type { ClaseObjeto, ObjetoPlano } from '../tipos';

export type EntradaPaleta = Entrada<ClaseObjeto>;

/** Loose texts are captions that their owner writes by the dozen. */
const seEstiliza = (o: ObjetoPlano): boolean => o.id !== undefined && (o.tipo !== 'texto' || !!o.nombre || !!o.grupo);

/** What the palette offers for these objects. */
export const candidatosPaleta = (objs: readonly ObjetoPlano[]): EntradaPaleta[] =>
  entradasDe(objs.filter(seEstiliza), (o) => o.nombre, nombreDeClase);
