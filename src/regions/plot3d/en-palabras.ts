import { numEs } from '../../core/comun/texto';
import { plantillaDe } from './plantillas';
import type { DatosPlot3D, Trazo3D } from './tipos';

const CON_DOS = new Set(['sup', 'param']);

function trazo(t: Trazo3D): string {
  const { nombre, campos } = plantillaDe(t.tipo);
  const formulas = campos.map((c) => `${c.nombre} ${t[c.campo]}`).join(', ');
  const tramo = (variable: string, a: number, b: number): string => `${variable} de ${numEs(a)} a ${numEs(b)}`;
  const tramos = t.tipo === 'puntos' || t.tipo === 'corte' ? [] : [tramo(t.u, t.u0, t.u1)];
  if (CON_DOS.has(t.tipo)) tramos.push(tramo(t.v, t.v0, t.v1));
  return [t.label, nombre, formulas, ...tramos].filter(Boolean).join(', ');
}

/** A chart in space for who cannot see it. */
export const enPalabras = ({ traces, opts }: DatosPlot3D): string =>
  ['Gráfica 3D', opts.titulo, ...traces.filter((t) => t.visible).map(trazo)].filter(Boolean).join('. ');
