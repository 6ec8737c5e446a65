import { isQuantity } from '../../core/evaluador/valores';
import type { Dim, Unit } from '../../core/unidades/tipos';
import { motivoDe } from '../../kits/comun';
import type { P3 } from '../../kits/proyeccion3d/tipos';
import { type LecturaVector, Vectores } from '../../math/vectores/base';
import { modulo, R3 } from '../../math/vectores/base/aritmetica';
import { magnitudComun, mismaDim, oNada } from '../../math/vectores/base/dimension';
import { pareja } from '../../math/vectores/base/pareja';
import { LabRegion, leeVectores, type VectorCampo } from '../../regions/lab';
import type { VectoresLab } from '.';
import type { meta } from './meta';

type Clave = (typeof meta)['pestanas'][number]['campos'][number]['k'];

export interface VectorLeido {
  /** In the written unit. */
  v: number[];
  /** Where it is applied, in the same unit. */
  de: number[] | null;
  u: string;
  lec: LecturaVector;
}

const falta = (rot: string): Error => new Error(`Falta «${rot}».`);

/** The vector of a field with `n` components; without it, two or three. Null for an empty one, which only some may be. */
export function leeV(lab: VectoresLab, k: Clave, n?: number): VectorLeido;
export function leeV(lab: VectoresLab, k: Clave, n: number | undefined, opcional: boolean): VectorLeido | null;
export function leeV(lab: VectoresLab, k: Clave, n?: number, opcional = false): VectorLeido | null {
  const texto = lab.val(k).trim();
  if (!texto) {
    if (opcional) return null;
    throw falta(lab.rotDe(k));
  }
  const lec = Vectores.lee(texto, { evalua: (t) => lab.evalua(t), ...(n && { n }) });
  if (!lec.ok) throw new Error(`«${lab.rotDe(k)}»: ${lec.error}`);
  return { v: lec.valores, de: lec.desde ?? null, u: lec.unidad, lec };
}

/** A vector of space; one written with two components lies on the floor. */
export const leeV3 = (lab: VectoresLab, k: Clave): VectorLeido & { v: P3 } => {
  const { lec, ...leido } = leeV(lab, k);
  return { ...leido, v: R3(leido.v), lec: { ...lec, n: 3, comps: R3(lec.comps), valores: R3(lec.valores) } };
};

export interface Comun {
  vals: number[][];
  /** Null when they are of different magnitudes, and each keeps its own unit. */
  u: string | null;
  comun: boolean;
}

/** Several vectors in one unit, so that 3 km and 500 m are 3 and 0.5. */
export function enComun(lista: readonly VectorLeido[]): Comun {
  const { una, otra } = magnitudComun(lista.map(({ lec }) => lec));
  if (otra >= 0) return { vals: lista.map(({ v }) => v), u: null, comun: false };
  const ref = lista[una]?.lec;
  const factor = ref?.factor ?? 1;
  const vals = lista.map(({ v, lec }) => {
    // what is in that unit already keeps the digits that were typed
    const suyo = lec.factor === factor ? lec.valores : lec.comps.map((c) => Number((c / factor).toPrecision(15)));
    return v.length === 3 ? R3(suyo) : suyo;
  });
  return { vals, u: ref?.unidad ?? '', comun: true };
}

/** The angle between two vectors in degrees; NaN beside one without length. */
export const angEntre = (a: readonly number[], b: readonly number[]): number => pareja(a, b).angulo ?? Number.NaN;

interface Entrada {
  v: number[];
  d: Dim | null;
  unit: Unit | null;
}

/** The rows of the list, by their names. */
export interface ListaLeida {
  vecs: Record<string, P3>;
  vecsSI: Record<string, Entrada>;
  unidades: Record<string, string>;
  orden: string[];
  colores: Record<string, string>;
  /** One of them leaves the plane. */
  espacial: boolean;
}

const NOMBRE = /^[A-Za-z]\w*$/;
const PLANO = 1e-12;

function compruebaNombre(n: string, fila: number, vistos: readonly string[]): void {
  if (!n) throw new Error(`El vector ${fila} no tiene nombre.`);
  if (!NOMBRE.test(n)) throw new Error(`El nombre «${n}» debe empezar por letra (A, B, F1, u…).`);
  if (vistos.includes(n)) throw new Error(`Hay dos vectores llamados «${n}».`);
}

function leeFila(lab: VectoresLab, n: string, { c }: VectorCampo): Entrada {
  const mags = c.map((escrito, i) => {
    const texto = escrito.trim();
    if (!texto) return { si: 0, dim: null, unit: null };
    try {
      return Vectores.leeMagnitud(texto, { evalua: (t) => lab.evalua(t) });
    } catch (error) {
      throw new Error(`«${texto}» (${n}${'xyz'[i]}): ${motivoDe(error)}`, { cause: error });
    }
  });
  const conUnidad = mags.filter(({ unit }) => unit);
  const ref = conUnidad.find(({ si }) => si !== 0) ?? conUnidad[0] ?? mags.find(({ dim }) => oNada(dim));
  const [d, unit] = [ref?.dim ?? null, ref?.unit ?? null];
  const otra = mags.find((m) => !(m.si === 0 && !m.unit) && !mismaDim(m.dim, d));
  if (otra) {
    const suya = (m: typeof otra | undefined): string => m?.unit?.texto || 'sin unidad';
    throw new Error(
      `Las componentes de «${n}» no son de la misma magnitud (${suya(ref)} y ${suya(otra)}): una flecha no puede medir newtons en un eje y metros en otro.`,
    );
  }
  return { v: mags.map(({ si }) => si), d, unit };
}

export function leeLista(lab: VectoresLab): ListaLeida {
  const L: ListaLeida = { vecs: {}, vecsSI: {}, unidades: {}, orden: [], colores: {}, espacial: false };
  for (const [i, fila] of leeVectores(lab.val('vs')).entries()) {
    const n = fila.n.trim();
    compruebaNombre(n, i + 1, L.orden);
    const leido = leeFila(lab, n, fila);
    const factor = leido.unit?.factor ?? 1;
    const v = R3(leido.v.map((x) => Number((x / factor).toPrecision(15))));
    L.vecs[n] = v;
    L.vecsSI[n] = leido;
    L.unidades[n] = leido.unit?.texto ?? '';
    L.orden.push(n);
    L.colores[n] = LabRegion.tok(`--${fila.k || 'accent'}`, '#1F4FB5');
    L.espacial ||= Math.abs(v[2]) > PLANO * modulo(v);
  }
  if (!L.orden.length) throw new Error('La lista está vacía: añade un vector.');
  return L;
}

/** A number or quantity of the sheet, for expressions that use it beside the vectors. Units are none: kA is no kiloampere. */
export function escalarDe(lab: VectoresLab, nombre: string): { si: number; dim: Dim | null } | null {
  try {
    const v = lab.evalua(nombre);
    const suyo = isQuantity(v) && (lab.doc.graph.esVariable(nombre) || !oNada(v.dim));
    return suyo ? { si: v.si, dim: v.dim } : null;
  } catch {
    return null;
  }
}
