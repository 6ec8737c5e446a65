import type { P2 } from '../../../kits/plano/tipos';
import { type CuerpoRozado, rozamientoCuerpo } from '../../../math/fisica/fuerzas/cuerpo';
import { GRAVEDAD, type Papel, papelDe } from '../../../math/fisica/fuerzas/numeros';
import { type Cadena, planoDoble } from '../../../math/fisica/fuerzas/plano-doble';
import { tipoDe } from '../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../math/fisica/fuerzas/tipos';
import { mismaDim, unidadDe } from '../../../math/vectores/base/dimension';
import type { Vector } from '../../../math/vectores/base/modelo';
import { factorDe } from '../lecturas';
import type { Leido } from '../tipos';

export interface Fuerza {
  v: Vector;
  papel: Papel;
  /** In the unit of all of them. */
  comps: P2;
  /** Own unit ÷ that unit. */
  f: number;
}

/** The vectors of a region as what they are in its physics. */
export interface Fuerzas {
  fisica: Fisica;
  /** All vectors, read or not. */
  leidos: readonly Leido[];
  /** Those that count: on show, readable and of one magnitude. */
  lista: readonly Fuerza[];
  /** The first vector, which says where the others meet. */
  primera: Vector | undefined;
  /** Names of those of another magnitude. */
  ajenas: readonly string[];
  unidad: string;
  /** From that unit to SI. */
  k: number;
}

const ESPERADA = { relativa: 'm/s', fuerza: 'N' };

/** The unit of the first vector that is a force (a velocity, on the river), else that of the first. */
function unidadComun(fisica: Fisica, vivos: readonly Leido[]): string {
  const { dim } = unidadDe(tipoDe(fisica) === 'relativa' ? ESPERADA.relativa : ESPERADA.fuerza)!;
  const suya = vivos.find(({ comun }) => comun && mismaDim(unidadDe(comun)?.dim ?? null, dim));
  return (suya ?? vivos[0])?.comun ?? '';
}

export function fuerzasDe(fisica: Fisica, leidos: readonly Leido[]): Fuerzas {
  const vivos = leidos.filter(({ v, comps }) => comps && !v.oculto);
  const unidad = unidadComun(fisica, vivos);
  const [propias, ajenas] = [vivos.filter((l) => l.comun === unidad), vivos.filter((l) => l.comun !== unidad)];
  return {
    fisica,
    leidos,
    lista: propias.map(({ v, comps, f }) => ({
      ...{ v, f, papel: papelDe(v.nombre) },
      comps: [comps![0] ?? 0, comps![1] ?? 0],
    })),
    primera: leidos[0]?.v,
    ajenas: ajenas.map(({ v }) => v.nombre || '?'),
    unidad,
    k: factorDe(unidad),
  };
}

/** What a unit is called on a badge: forces without one are bare numbers. */
export const conU = (texto: string, unidad: string): string => `${texto}${unidad && ` ${unidad}`}`;

export const largoDe = ([x, y]: P2): number => Math.hypot(x, y);

const gravedad = ({ g }: Fisica): number => (g && g > 0 ? g : GRAVEDAD);

const enSI = (F: Fuerzas, { comps: [x, y] }: Fuerza): P2 => [x * F.k, y * F.k];

/** A block on the floor or on an incline: its normal, its friction, and whether it slides. Null: nothing to tell. */
export function cuerpoDe(F: Fuerzas): CuerpoRozado | null {
  const { fisica, lista } = F;
  if (tipoDe(fisica) !== 'rozamiento' || !lista.length) return null;
  const peso = lista.find((x) => x.papel === 'w');
  const r = rozamientoCuerpo({
    theta: fisica.plantilla === 'piso' ? 0 : fisica.theta,
    haciaIzquierda: fisica.izquierda,
    muS: fisica.mu?.s,
    muK: fisica.mu?.k,
    masa: peso && largoDe(enSI(F, peso)) / gravedad(fisica),
    fuerzas: lista.map((x) => enSI(F, x)),
  });
  return r.ok ? r : null;
}

export interface DatosCadena {
  res: Cadena;
  pesos: [Fuerza, Fuerza];
}

const FALTAN = {
  polea: 'Faltan los dos pesos (w_1, el del bloque, y w_2, el de la masa que cuelga).',
  cadena: 'Faltan los dos pesos (w_1 en el plano de la izquierda y w_2 en el de la derecha).',
};

/** The two blocks of a rope set-up and what becomes of them. Null: it is none. */
export function cadenaDe(F: Fuerzas): DatosCadena | { error: string } | null {
  const { fisica, lista } = F;
  if (tipoDe(fisica) !== 'cadena') return null;
  const polea = fisica.plantilla === 'polea';
  const [a, b] = lista.filter((x) => x.papel === 'w');
  if (!a || !b) return { error: polea ? FALTAN.polea : FALTAN.cadena };
  const masa = (x: Fuerza): number => largoDe(enSI(F, x)) / gravedad(fisica);
  const res = planoDoble({
    m1: masa(a),
    m2: masa(b),
    theta1: fisica.theta ?? 0,
    theta2: polea ? 90 : (fisica.theta2 ?? 0),
    muS: fisica.mu?.s,
    muK: fisica.mu?.k,
    g: gravedad(fisica),
  });
  return res.ok ? { res, pesos: [a, b] } : { error: res.error };
}
