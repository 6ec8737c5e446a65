import { coma } from '../../../core/comun/texto';
import type { Lectura } from '../../../math/vectores/base/modelo';
import { autoEscala, escalaFuerzas as deBarra, serie125 } from '../../../math/vectores/pulido/escala';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import { avisa } from '../avisa';
import { enComun, interpretaEn, textoDe } from '../lecturas';
import type { VectoresRegion } from '../region';
import type { EscalaFuerzas, Leido, MapaPlano } from '../tipos';

/** Scenes whose forces have a scale of their own, chosen by the drawing… */
const AUTOMATICA = new Set(['cadena', 'polea', 'plano', 'piso']);
/** …and those whose axes measure the arrows unless somebody says otherwise. */
const A_MANO = new Set(['semaforo', 'nudo', 'bote']);

export const doceCifras = (q: number): string => coma(String(Number(q.toPrecision(12))));

/** The readings of the vectors as they are saved: while one is dragged, its own text tells them. */
export function leidosGuardados(r: VectoresRegion): Leido[] {
  const { modelo } = r;
  const ahora = new Map(r.ahora.vectores.map((v) => [v.id, v]));
  const lect = modelo.vectores.map((v): [string, Lectura | undefined] => {
    const enMano = ahora.get(v.id) ?? v;
    const sabida = enMano === v || textoDe(enMano) === textoDe(v) ? r._lect[v.id] : undefined;
    return [v.id, sabida ?? (v.deHoja ? undefined : interpretaEn('2d', textoDe(v)))];
  });
  return enComun(modelo, Object.fromEntries(lect.flatMap(([id, l]) => (l ? [[id, l]] : []))));
}

/** The largest force, in the unit of the first vector that has one. */
export function mayorFuerza(r: VectoresRegion): { F: number; unidad: string } {
  const vivos = leidosGuardados(r).filter((l) => l.comps && !l.v.oculto);
  const unidad = vivos.find((l) => l.comun)?.comun ?? '';
  const propios = vivos.filter((l) => l.comun === unidad);
  return {
    F: Math.max(0, ...propios.map(({ comps }) => Math.hypot(comps![0] ?? 0, comps![1] ?? 0))),
    unidad: unidad || 'N',
  };
}

/** What the drawing would choose in a frame; 1 when nothing is to be seen. */
export function escalaEn(r: VectoresRegion, M: MapaPlano): number {
  const alto = M.caja.y1 - M.caja.y0;
  const fuerzas = ajeno('VectoresFisicaUI')?.fuerzasEscala(r, M);
  const { F } = mayorFuerza(r);
  const q = fuerzas?.length
    ? autoEscala(fuerzas, M.sy, { minPx: 30, capPx: Math.max(90, 0.42 * alto) })
    : F > 0
      ? serie125((F * M.sy) / 90)
      : 1;
  return q ?? 1;
}

function automatica(r: VectoresRegion): number | null {
  const M = r._mapa();
  return M && escalaEn(r, M);
}

function calculaEscala(r: VectoresRegion): EscalaFuerzas | null {
  const { fisica, vista } = r.modelo;
  if (!fisica) return null;
  const { plantilla, escalaF, barra } = fisica;
  const esBarra = plantilla === 'barra';
  if (!esBarra && !AUTOMATICA.has(plantilla) && !A_MANO.has(plantilla)) return null;
  const { F, unidad: unidadF } = mayorFuerza(r);
  const largo = barra ? barra[1] - barra[0] : vista.xmax - vista.xmin;
  const q = escalaF ?? (esBarra ? deBarra(F, largo).q : AUTOMATICA.has(plantilla) ? automatica(r) : null);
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

const sabidas = new WeakMap<VectoresRegion, { de: readonly unknown[]; escala: EscalaFuerzas | null }>();

/**
 * The scale of forces, from what is saved: it does not jump under the pointer. Null: arrows as long as the axes say. A
 * frame asks for it with every vector.
 */
export function escalaFuerzas(r: VectoresRegion): EscalaFuerzas | null {
  const { fisica, modo, vista, vectores } = r.modelo;
  if (!fisica || modo !== '2d') return null;
  const M = r._mapa();
  const de = [fisica, vista, vectores, r._lect, M?.sx, M?.sy, M && M.caja.y1 - M.caja.y0, ajeno('VectoresFisicaUI')];
  const antes = sabidas.get(r);
  if (antes && de.every((x, i) => x === antes.de[i])) return antes.escala;
  const escala = calculaEscala(r);
  sabidas.set(r, { de, escala });
  return escala;
}

/** What a new vector is measured in: in a scene of forces, as they are, which may be bare numbers. */
export function unidadDeNuevos(r: VectoresRegion): string {
  const escala = r.escalaFuerzas();
  if (!escala) return r.modelo.vista.unidadEje;
  const vivos = leidosGuardados(r).filter((l) => l.comps && !l.v.oculto);
  return vivos.length && !vivos.some((l) => l.comun) ? '' : escala.unidadF;
}

/** Whether the region shows the box of the scale. */
export const conEscala = ({ modelo: { fisica, modo } }: VectoresRegion): boolean =>
  !!fisica && modo === '2d' && fisica.plantilla !== 'libre';

/** Whether the axes measure nothing, so that the scene is drawn without their numbers. */
export function esMontaje({ modelo: { fisica, modo } }: VectoresRegion): boolean {
  if (!fisica || modo !== '2d') return false;
  const { plantilla, escalaF = 1 } = fisica;
  return AUTOMATICA.has(plantilla) || (A_MANO.has(plantilla) && escalaF !== 1);
}

/** Sets the scale by hand; an empty text gives it back to the drawing. */
export function ponEscala(r: VectoresRegion, q: number | string | null): EscalaFuerzas | null {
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
  const { unidad } = mayorFuerza(r);
  r.cambiaModelo({ fisica: { ...resto, escalaF } }, `${que}${doceCifras(escalaF)} ${unidad} por unidad`);
  return r.escalaFuerzas();
}
