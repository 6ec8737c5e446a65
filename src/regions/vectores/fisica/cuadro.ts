import type { P2 } from '../../../kits/plano/tipos';
import type { Vector } from '../../../math/vectores/modelo';
import { tipoDe } from '../../../math/vectores-fisica/plantillas';
import type { RegionVectores } from '../tipos';
import { cadenaDe, cuerpoDe, type Fuerzas, fuerzasDe } from './fuerzas';
import { type MontajePuesto, montajeDe } from './montaje';

/** The physics of a region as it is on show: made once for all who draw it or ask about it. */
export interface Cuadro extends Fuerzas {
  region: RegionVectores;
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

const hechos = new WeakMap<RegionVectores, Cuadro>();

/** Null: the region shows no physics. */
export function cuadroDe(r: RegionVectores): Cuadro | null {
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

/** What a fitted view of a rope set-up has to show: the drawing, and the normals over it. */
export function puntosDe({ montaje, cadena, kF, k }: Cuadro): P2[] {
  if (!montaje) return [];
  const { g, mundo } = montaje;
  const res = cadena && 'res' in cadena ? cadena.res : null;
  const normales = res ? [res.normal1, res.normal2] : [];
  const puntas = g.bloques.map(({ CM }, i): P2 => {
    const [x, y] = normales[i] ?? [0, 0];
    return [CM[0] + (x * kF) / k, CM[1] + (y * kF) / k];
  });
  const bloques = g.bloques.flatMap((b) => b.esquinas);
  return [...g.cuerpo, g.O, ...bloques, ...(g.colgante?.esquinas ?? []), ...puntas].map(mundo);
}
