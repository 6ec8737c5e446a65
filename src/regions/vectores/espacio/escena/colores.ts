import { rgbaDe } from '../../../../kits/color';
import type { ObjetoEscena } from '../../../../kits/escena3d/tipos';
import { contraste, enTema, esOscuro } from '../../../../math/vectores/pulido/color';
import { COLORES } from '../../../../math/vectores/resultados/colores';

/** One colour for each role of the scene, as on white paper. */
export const TINTA = {
  x: COLORES.compX,
  y: COLORES.compY,
  z: COLORES.compZ,
  arco: COLORES.angulo,
  operacion: COLORES.resultante,
  negativo: '#b8322a',
  mano: '#7c3aed',
  angulo: '#b45309',
  area: '#0f5f73',
  nota: '#334155',
  auxiliar: '#64748b',
  caja: 'rgba(100,116,139,.65)',
  guia: 'rgba(71,85,105,.7)',
  recto: 'rgba(60,70,90,.75)',
} as const;

/** The arrows of results. */
export const GROSOR_OP = { resultante: 3.2, otra: 2.4 };

export function conAlfa(color: string, alfa: number): string {
  const rgba = rgbaDe(color);
  return rgba ? `rgba(${rgba.slice(0, 3).join()},${Number((rgba[3] * alfa).toFixed(3))})` : color;
}

/** On a dark paper arrows can be read and lines keep the contrast that they have on white. Faces stay as they are. */
export function enPapel(o: ObjetoEscena, papel: string): ObjetoEscena {
  if (!o.color || !esOscuro(papel) || o.tipo === 'superficie' || o.tipo === 'poligono') return o;
  const minimo = o.tipo === 'vector' ? 4.5 : Math.min(3, contraste(o.color, '#ffffff') || 3);
  return { ...o, color: enTema(o.color, papel, minimo) };
}
