import type { P2 } from '../../../kits/plano/tipos';
import { tipoDe } from '../../../math/fisica/fuerzas/plantillas';
import type { Vector } from '../../../math/vectores/base/modelo';
import type { VectoresRegion } from '../region';
import { cadenaDe, cuerpoDe, type Fuerzas, fuerzasDe } from './fuerzas';
import { type MontajePuesto, montajeDe, puntosDeMontaje } from './montaje';

/** The physics of a region as it is on show: made once for all who draw it or ask about it. */
export interface Cuadro extends Fuerzas {
  region: VectoresRegion;
  /** Units of the plane for each unit of force. */
  kF: number;
  /** Where the forces meet. */
  centro: P2;
  montaje: MontajePuesto | null;
  cuerpo: ReturnType<typeof cuerpoDe>;
  cadena: ReturnType<typeof cadenaDe>;
  /** Tails in the polygon of forces, and where it ends. Null in the other views. */
  poligono: { colas: ReadonlyMap<string, P2>; fin: P2 } | null;
}

/** Where a vector starts when physics puts it nowhere else. */
export const colaPropia = (v: Vector | undefined): P2 => {
  const [x = 0, y = 0] = v?.desde ?? v?.pos ?? [];
  return [x, y];
};

/** Each force from the tip of the one before it. */
function poligonoDe(F: Fuerzas, kF: number): Cuadro['poligono'] {
  const tipo = tipoDe(F.fisica);
  if (F.fisica.vista !== 'poligono' || tipo === 'momento' || tipo === 'cadena') return null;
  const cuentan = new Map(F.lista.map((x) => [x.v.id, x.comps]));
  let fin = colaPropia(F.primera);
  const colas = new Map<string, P2>();
  for (const { v } of F.leidos) {
    colas.set(v.id, fin);
    const [x, y] = cuentan.get(v.id) ?? [0, 0];
    fin = [fin[0] + kF * x, fin[1] + kF * y];
  }
  return { colas, fin };
}

const hechos = new WeakMap<VectoresRegion, Cuadro>();

/** Null: the region shows no physics. */
export function cuadroDe(r: VectoresRegion): Cuadro | null {
  const { fisica, modo } = r._vigente();
  if (!fisica || modo !== '2d') return null;
  const leidos = r.leidos();
  const kF = r._kF();
  const antes = hechos.get(r);
  if (antes?.leidos === leidos && antes.fisica === fisica && antes.kF === kF) return antes;
  const F = fuerzasDe(fisica, leidos);
  const hecho: Cuadro = {
    ...F,
    ...{ region: r, kF, centro: colaPropia(F.primera) },
    montaje: montajeDe(F, kF),
    cuerpo: cuerpoDe(F),
    cadena: cadenaDe(F),
    poligono: poligonoDe(F, kF),
  };
  hechos.set(r, hecho);
  return hecho;
}

/** What of the scene, besides the vectors, a fitted view has to show. */
export function puntosDe(q: Cuadro): P2[] {
  const { montaje, cuerpo, fisica, centro, poligono } = q;
  const k = q.kF / q.k;
  const mas = ([x, y]: P2, F: P2): P2 => [x + k * F[0], y + k * F[1]];
  if (montaje) return puntosDeMontaje(montaje);
  if (cuerpo) {
    const trasN = mas(poligono?.fin ?? centro, cuerpo.normal);
    return [trasN, poligono ? mas(trasN, cuerpo.rozamiento) : mas(centro, cuerpo.rozamiento)];
  }
  if (fisica.vista === 'poligono') return [];
  if (fisica.plantilla === 'barra')
    return [...(fisica.barra ?? [-3, 4]).map((x): P2 => [x, 0]), fisica.pivote ?? [0, 0]];
  return fisica.plantilla === 'bote' ? [[centro[0], fisica.ancho ?? 10]] : [];
}
