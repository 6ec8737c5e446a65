import { TORV } from '../../../torv';
import { DISENOS, type EntradaDiseno, esClasico } from './clasicos';

export interface CategoriaGaleria {
  id: string;
  nombre: string;
  disenos: (EntradaDiseno & { cat: string })[];
}

/** A drawn design, when the gallery is there and has it. */
export const adorno = (id: string) => TORV.EncabezadoAdornos?.DISENOS.find((d) => d.id === id) ?? null;

/** The design that is drawn: an unknown one stays in the file and is a thin line here. */
export const disenoQueSePinta = (id: string): string => (esClasico(id) || adorno(id) ? id : 'linea');

/** All designs by category, the classic ones first. */
export function galeria(): CategoriaGaleria[] {
  const clasicos = { id: 'clasicos', nombre: 'Clásicos', disenos: DISENOS.map((d) => ({ ...d, cat: 'clasicos' })) };
  const adornos = TORV.EncabezadoAdornos;
  if (!adornos) return [clasicos];
  const categorias = new Map<string, CategoriaGaleria>([['clasicos', clasicos]]);
  for (const { id, nombre } of adornos.CATEGORIAS) {
    if (id && !categorias.has(id)) categorias.set(id, { id, nombre: nombre || id, disenos: [] });
  }
  const otros: CategoriaGaleria = { id: 'otros', nombre: 'Otros', disenos: [] };
  for (const { id, nombre, desc, cat } of adornos.DISENOS) {
    if (esClasico(id)) continue;
    const suya = categorias.get(cat) ?? otros;
    suya.disenos.push({ id, nombre: nombre || id, desc, cat: suya.id });
  }
  return [...categorias.values(), otros].filter(({ disenos }) => disenos.length > 0);
}
