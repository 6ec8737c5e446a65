/*
 * Turns a panel of controls into content blocks: one formula for each definition, under the
 * panel's title if it has one.
 */
import type { Bloque } from '../../core/documento/contenido';
import { nombreTex } from '../../core/evaluador/muestra';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { definiciones } from '../../math/controles/valores';
import { definida } from '../../math/formulas/exporta-tex';
import type { ControlesRegion } from './region';

/** The names that the panel defines, with their values. */
export function contenido({ items, ahora }: ControlesRegion): Bloque[] {
  const formulas = definiciones(items).map((d): Bloque => {
    const tex = 'texto' in d ? texto(d.name, d.texto) : definida(d.name, d.valor, d.unidad);
    return { es: 'formula', tex };
  });
  // A panel that defines nothing gives no blocks, not even its title.
  if (formulas.length === 0) return [];
  const titulo: Bloque[] = ahora.titulo ? [{ es: 'texto', como: 'rotulo', trozos: [ahora.titulo] }] : [];
  return [...titulo, ...formulas];
}

/**
 * The text is escaped, since characters such as % or _ have a meaning in TeX.
 */
const texto = (name: string, dice: string): string => `${nombreTex(name)} := \\text{«${texEscapa(dice)}»}`;
