import { tarjetaDe } from '../../core/documento/registro';
import type { Region } from '../../core/documento/tipos';
import { RegionDesconocida } from '../../regions/base';

const mayuscula = (t: string): string => t.charAt(0).toUpperCase() + t.slice(1);

export const nombreDeTipo = (tipo: string): string => {
  const nombre = tarjetaDe(tipo)?.nombre;
  return nombre ? mayuscula(nombre) : `Región «${tipo}»`;
};

/** What the teacher calls a region: «Gráfica 3D», «Laboratorio «Óptica»». */
export function nombreDe(r: Region): string {
  const lab = /^lab-(.+)$/.exec(r.type);
  if (lab) return `Laboratorio «${tarjetaDe(r.type)?.laboratorio?.titulo ?? lab[1]}»`;
  return r instanceof RegionDesconocida ? `Región de tipo «${r.type}»` : nombreDeTipo(r.type);
}
