import type { Modelo, Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { TORV } from '../../../torv';
import { avisa } from '../avisa';
import { CICLO } from '../modelo/colores';
import { nuevoVector } from '../modelo/nuevo';
import { PLANTILLAS } from '../modelo/plantillas';
import { libre, tomados } from '../nombres';
import { unidadDeNuevos } from '../plano/escala';
import { muestraVentana } from '../plano/vista';
import type { VectoresRegion } from '../region';

/** What new vectors are, one after the other. In space each can be told from the axes and from those before it. */
const INICIOS = {
  '2d': [
    [3, 4],
    [4, -2],
    [-2, 3],
    [-3, -3],
    [5, 1],
    [1, 5],
  ],
  '3d': [
    [0, 3, 4],
    [2, -3, 4],
    [1, 3, -4],
    [4, -1, -3],
    [-2, 4, 1],
    [-1, -3, 4],
  ],
};
const DE_MAS = { '2d': [3, 4], '3d': [3, 4, 2] };

function inicio({ modelo: { modo, vectores } }: VectoresRegion, unidad: string): string {
  const textos = INICIOS[modo].map((c) => T.textoCart(c, unidad));
  return textos.find((t) => !vectores.some((v) => v.valor === t)) ?? T.textoCart(DE_MAS[modo], unidad);
}

export type NuevoVector = Partial<Vector> & { base?: string; comps?: readonly number[] };

export function agregaVector(r: VectoresRegion, o: NuevoVector = {}): Vector {
  const m = r._copia();
  const nombre = o.nombre ?? r.nombreNuevo(o.base);
  const unidad = unidadDeNuevos(r);
  const valor = o.valor ?? (o.comps ? T.textoCart(o.comps, unidad) : inicio(r, unidad));
  const desde = o.desde ?? (m.modo === '3d' ? [0, 0, 0] : [0, 0]);
  const v = nuevoVector(m, { ...o, nombre, valor, desde });
  r.selId = v.id;
  r._guarda({ ...m, vectores: [...m.vectores, v] }, `Añadir el vector ${nombre}`);
  if (r.herramienta === 'nuevo') r.eligeHerramienta('sel');
  // once the sheet has read it, and if it is still there
  void r.pintada().then(() => r.aseguraVisible(v.id));
  return v;
}

const NOMBRE = /^[A-Za-z\u0370-\u03FF][A-Za-z\d]*(?:_\{?[A-Za-z\d]+\}?)?$/;

/** Draws a vector that the sheet defines above the region. */
export async function pideDeHoja(r: VectoresRegion, escrito?: string): Promise<Vector | null> {
  const respuesta =
    escrito ??
    (await TORV.App?.prompt({
      title: 'Dibujar un vector de la hoja',
      label:
        'El nombre del vector en la hoja (F_2) o una fórmula que dé un vector (2·F_1 − F_3). Tiene que estar definido ENCIMA de esta región:',
      value: '',
      ok: 'Dibujar',
    }));
  const texto = respuesta?.trim();
  if (!texto) return null;
  const nombre = NOMBRE.test(texto) ? T.plano(texto) : r.nombreNuevo('w');
  return agregaVector(r, { nombre, valor: texto, deHoja: true, desde: [0, 0] });
}

/** A vector of a lesson; `base` is the letter that its name is made of. */
interface DeLeccion {
  base: string;
  valor: string;
  desde?: number[];
  color?: string;
  ver?: Partial<Vector['ver']>;
}

/** Begins the region again with the vectors of a lesson. `resto` is what their ids are needed for. */
export function empieza(
  r: VectoresRegion,
  { nombre: leccion, vectores }: { nombre: string; vectores: readonly DeLeccion[] },
  resto: (ids: string[]) => Partial<Modelo>,
): void {
  const m: Modelo = { ...r._copia(), vectores: [], operaciones: [], fisica: null };
  const usados = tomados(r, false);
  for (const [k, { base, valor, desde, color = CICLO[k % CICLO.length], ver }] of vectores.entries()) {
    const v = nuevoVector(m, { nombre: libre(base, usados), valor, desde, color });
    m.vectores.push({ ...v, ver: { ...v.ver, ...ver } });
  }
  r.selId = null;
  r._guarda({ ...m, ...resto(m.vectores.map((v) => v.id)) }, `Plantilla «${leccion}»`);
  const nombres = m.vectores.map((v) => v.nombre).join(', ');
  avisa(`Plantilla «${leccion}»: ${nombres} quedan definidos en la hoja. (Ctrl+Z la quita.)`, 'ok', 5000);
}

export function aplicaPlantilla(r: VectoresRegion, id: string): void {
  const p = PLANTILLAS.find((x) => x.id === id);
  if (!p) return;
  // A physics scene may have put them away.
  const ejes = r.modelo.fisica ? { ejes: true, rejilla: true } : {};
  empieza(r, p, () => ({ vista: { ...r._copia().vista, ...ejes, unidadEje: '', ...p.vista } }));
  muestraVentana(r);
}
