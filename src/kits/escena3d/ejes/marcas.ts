import { coma } from '../../comun';
import { enPasos, type Marca, marcas, pasoBonito } from '../../proyeccion3d/marcas';
import type { Cuadro3D, P3 } from '../tipos';
import type { Tramo } from './visible';

const decadaDe = (paso: number): number => Math.floor(Math.log10(paso) + 1e-9);

/** What is written at a mark when the axes share a step: no needless zeros, a true minus sign, a decimal comma. */
export function rotuloPaso(v: number, paso: number): string {
  if (Math.abs(v) < paso * 1e-9) return '0';
  const decimales = Math.min(100, Math.max(0, -decadaDe(paso)));
  return coma(String(Number(v.toFixed(decimales))).replaceAll('-', '−'));
}

/** The marks of a range for a step that was chosen before. */
export function marcasConPaso(min: number, max: number, paso: number, rapido = false): Marca[] {
  const digito = Math.round(paso / Number(`1e${decadaDe(paso)}`));
  const sub = rapido ? 1 : digito === 2 ? 4 : 5;
  return enPasos(min, max, { paso, sub }, 900, (v, mayor) =>
    mayor ? { v, tipo: 'mayor', rotulo: rotuloPaso(v, paso) } : { v, tipo: 'menor', rotulo: '' },
  );
}

/** Pixels per unit where the scene is looked at. Grid and axes count with it alike, so that their steps agree. */
export function pixelesPorUnidad(c: Cuadro3D, en?: P3): number {
  return c.cam.escalaEn(en ?? c.cam.vista().centro);
}

/** The step that the three axes share. */
const pasoDe = (c: Cuadro3D): number => pasoBonito(1000 / pixelesPorUnidad(c), 1000, 58).paso;

/** The marks of a range, from the step that the axes share or else from one of its own. */
export function marcasDe(c: Cuadro3D, [min, max]: Tramo, menores: boolean): Marca[] {
  if (c.pasoComun) {
    const todas = marcasConPaso(min, max, pasoDe(c), c.rapido);
    return menores ? todas : todas.filter((m) => m.tipo === 'mayor');
  }
  return marcas(min, max, (max - min) * pixelesPorUnidad(c), { menores, maxMayores: 30, tope: 400 });
}
