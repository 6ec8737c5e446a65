import { coma } from '../../../core/comun/texto';
import { TarjetaVector as T } from '../../../math/tarjeta-vector';
import { autoEscala, escalaFuerzas as deBarra, serie125 } from '../../../math/vectores-pulido/escala';
import { ajeno } from '../ajenos';
import { avisa } from '../avisa';
import { interpretaEn, textoDe } from '../lecturas';
import type { EscalaFuerzas, RegionVectores } from '../tipos';

/** Scenes whose forces have a scale of their own, chosen by the drawing… */
const AUTOMATICA = new Set(['cadena', 'polea', 'plano', 'piso']);
/** …and those whose axes measure the arrows unless somebody says otherwise. */
const A_MANO = new Set(['semaforo', 'nudo', 'bote']);

export const doceCifras = (q: number): string => coma(String(Number(q.toPrecision(12))));

/** The largest force, in the unit of the first vector that has one. */
function mayorFuerza(r: RegionVectores): { F: number; unidad: string } {
  let F = 0;
  let unidad = '';
  for (const v of r.modelo.vectores) {
    // A template's first drawing is scaled like the second.
    const leido = r._lect[v.id] ?? (v.deHoja ? null : interpretaEn('2d', textoDe(v)));
    if (!leido?.ok) continue;
    F = Math.max(F, Math.hypot(leido.comps[0] ?? 0, leido.comps[1] ?? 0));
    unidad ||= leido.unidad;
  }
  return { F, unidad: unidad || 'N' };
}

function automatica(r: RegionVectores, F: number): number | null {
  const M = r._mapa();
  if (!M || !(F > 0)) return null;
  const alto = M.caja.y1 - M.caja.y0;
  const fuerzas = ajeno('VectoresFisicaUI')?.fuerzasEscala(r, M);
  const q = fuerzas
    ? autoEscala(fuerzas, M.sy, { minPx: 30, capPx: Math.max(90, 0.42 * alto) })
    : serie125((F * M.sy) / 90);
  return q ?? 1;
}

/** The scale of forces, from what is saved: it does not jump under the pointer. Null: arrows as long as the axes say. */
export function escalaFuerzas(r: RegionVectores): EscalaFuerzas | null {
  const { fisica, modo, vista } = r.modelo;
  if (!fisica || modo !== '2d') return null;
  const { plantilla, escalaF, barra } = fisica;
  const esBarra = plantilla === 'barra';
  if (!esBarra && !AUTOMATICA.has(plantilla) && !A_MANO.has(plantilla)) return null;
  const { F, unidad: unidadF } = mayorFuerza(r);
  const largo = barra ? barra[1] - barra[0] : vista.xmax - vista.xmin;
  const q = escalaF ?? (esBarra ? deBarra(F, largo).q : AUTOMATICA.has(plantilla) ? automatica(r, F) : null);
  if (!q) return null;
  const unidadPos = esBarra ? (fisica.unidadPos ?? 'm') : 'u';
  return {
    q,
    k: 1 / q,
    texto: `1 ${unidadPos} ↔ ${doceCifras(q)} ${unidadF}`,
    manual: escalaF !== undefined,
    unidadF,
    unidadPos,
    montaje: !esBarra,
    velocidades: plantilla === 'bote',
  };
}

/** Whether the region shows the box of the scale. */
export const conEscala = ({ modelo: { fisica, modo } }: RegionVectores): boolean =>
  !!fisica && modo === '2d' && fisica.plantilla !== 'libre';

/** Whether the axes measure nothing, so that the scene is drawn without their numbers. */
export function esMontaje({ modelo: { fisica, modo } }: RegionVectores): boolean {
  if (!fisica || modo !== '2d') return false;
  const { plantilla, escalaF = 1 } = fisica;
  return AUTOMATICA.has(plantilla) || (A_MANO.has(plantilla) && escalaF !== 1);
}

/** Sets the scale by hand; an empty text gives it back to the drawing. */
export function ponEscala(r: RegionVectores, q: number | string | null): EscalaFuerzas | null {
  const { fisica } = r.modelo;
  if (!fisica) return null;
  const { escalaF: _, ...resto } = fisica;
  const bote = fisica.plantilla === 'bote';
  const que = bote ? 'Escala de las velocidades: ' : 'Escala de las fuerzas: ';
  if (q === null || q === '') {
    r.cambiaModelo({ fisica: resto }, `${que}${bote ? '1:1 (la de los ejes)' : 'automática'}`);
    return r.escalaFuerzas();
  }
  const n = typeof q === 'number' ? q : T.num(q);
  if (!(n > 0) || !Number.isFinite(n)) {
    avisa('La escala tiene que ser un número positivo: cuántos newtons ocupa una unidad del dibujo (por ejemplo, 20).');
    return null;
  }
  const escalaF = Number(n.toPrecision(12));
  const unidad = r.escalaFuerzas()?.unidadF ?? (bote ? 'km/h' : 'N');
  r.cambiaModelo({ fisica: { ...resto, escalaF } }, `${que}${doceCifras(escalaF)} ${unidad} por unidad`);
  return r.escalaFuerzas();
}
