import { VectoresTabla as T } from '../../../math/vectores/tabla';
import type { Columna, PlanDeColumnas } from '../../../math/vectores/tabla/columnas';
import type { FilaVector } from '../../../math/vectores/tabla/filas';

/** The header of each column, and what it is. */
export const COL: Readonly<Record<Columna, readonly [rotulo: string, titulo: string]>> = {
  elige: ['', 'Elegir para operar'],
  color: ['', 'Color'],
  nombre: ['Nombre', 'Nombre del vector en la hoja'],
  x: ['x', 'Componente x'],
  y: ['y', 'Componente y'],
  z: ['z', 'Componente z'],
  unidad: ['Unidad', 'Unidad de las componentes y del módulo'],
  mod: ['Módulo', 'Módulo: al cambiarlo, la dirección se conserva'],
  theta: ['θ', 'Ángulo desde +x: al cambiarlo, el módulo se conserva'],
  phi: ['φ', 'Ángulo desde +z: 0° hacia arriba, 180° hacia abajo'],
  alfa: ['α', 'Ángulo con el eje x'],
  beta: ['β', 'Ángulo con el eje y'],
  gamma: ['γ', 'Ángulo con el eje z'],
  plegar: ['', 'Más ángulos'],
  ver: ['Ver', 'Ver en el dibujo'],
  borrar: ['', 'Borrar'],
};

const CORTOS: Partial<Record<Columna, string>> = { nombre: 'Nom.', unidad: 'Ud.', mod: 'Mód.' };

/** The header of a column as it fits. */
export const rotuloDe = (plan: PlanDeColumnas, c: Columna): string =>
  (plan.modo === 'compacta' && CORTOS[c]) || COL[c][0];

export type Campo = 'nombre' | 'x' | 'y' | 'z' | 'unidad' | 'mod' | 'theta' | 'phi';
const EDITA: readonly Columna[] = ['nombre', 'x', 'y', 'z', 'unidad', 'mod', 'theta', 'phi'];
export const seEdita = (c: Columna): c is Campo => EDITA.includes(c);

const COMPONENTES: readonly Columna[] = ['x', 'y', 'z'];
const ANGULOS: readonly Columna[] = ['theta', 'phi', 'alfa', 'beta', 'gamma'];

function numeroDe(f: FilaVector, c: Columna): number | null {
  if (!f.comps) return null;
  const k = COMPONENTES.indexOf(c);
  return k >= 0 ? (f.comps[k] ?? null) : f[c as 'mod' | 'theta' | 'phi' | 'alfa' | 'beta' | 'gamma'];
}

/** Room of a cell, by its column and the frame round its field, which is thin in a narrow table. */
export const anchoDe = (plan: PlanDeColumnas, c: Columna): number =>
  (plan.anchos[c] ?? 404) + (plan.modo === 'compacta' ? 2 : -4);

/** What a cell shows. */
export function textoDe(f: FilaVector, c: Columna, plan: PlanDeColumnas): string {
  if (c === 'nombre') return f.nombre;
  if (c === 'unidad') return f.comps ? f.unidad : '—';
  const x = numeroDe(f, c);
  const deLeer = !seEdita(c);
  const texto = T.fmtCabe(x, anchoDe(plan, c) - (deLeer ? 8 : 0), ANGULOS.includes(c));
  return deLeer && x !== null ? `${texto}°` : texto;
}

/** The same number with all its digits; empty when there is none. */
export function enteroDe(f: FilaVector, c: Columna): string {
  const x = c === 'nombre' || c === 'unidad' ? null : numeroDe(f, c);
  return x === null ? '' : T.fmt(x, 12) + (ANGULOS.includes(c) ? '°' : '');
}

/** Why a vector's numbers cannot be written here; empty when they can. */
export function motivo(f: FilaVector, valor: string): string {
  if (f.deHoja) return 'Lo define la hoja: cámbielo allí.';
  if (!f.comps) return `No se entiende: ${f.error}`;
  return f.depende
    ? `Usa variables de la hoja («${valor}»): cámbielas allí o escriba sus componentes en la tarjeta.`
    : '';
}
