import { LETREROS } from '../../labs/catalogo/letreros';
import type { OpcionesLab } from './lab';

const letreros = new Map(LETREROS);

/** The head of a laboratory's card as the program has it, with one of its tabs open. */
export function letreroLab(id: string, pestana: string): Pick<OpcionesLab, 'titulo' | 'icono' | 'pestanas' | 'activa'> {
  const suyo = letreros.get(id);
  const activa = suyo?.pestanas.find(([una]) => una === pestana)?.[1];
  if (!suyo || !activa) throw new Error(`No hay una pestaña «${pestana}» en el laboratorio «${id}»`);
  return { titulo: suyo.titulo, icono: suyo.icono, pestanas: suyo.pestanas.map(([, nombre]) => nombre), activa };
}
