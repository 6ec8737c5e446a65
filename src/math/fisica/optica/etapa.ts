import { type Dioptrio, type ElementoOptico, EPS, type ObjetoEtapa, type Sentido } from './tipos';

/** What one element makes of what it sees. */
export interface Etapa {
  i: number;
  /** Its place in the list of elements. */
  idx: number;
  tipo: ElementoOptico['tipo'];
  x: number;
  s: Sentido;
  /** Which way the light leaves. */
  sSale: Sentido;
  /** To the object, above 0 when it is real; and to the image, above 0 when that is. */
  p: number;
  q: number;
  /** NaN when object or image is infinitely far. */
  m: number;
  xImg: number;
  hImg: number;
  /** How the rays rise that leave in parallel. */
  thSale?: number;
  n1?: number;
  n2?: number;
  objetoVirtual: boolean;
  imagenReal: boolean;
}

/** The media before and behind a surface, and its radius, for light that travels this way. */
export const enSuSentido = (e: Dioptrio, s: Sentido): { n1: number; n2: number; R: number } =>
  s > 0 ? { n1: e.n1, n2: e.n2, R: e.R } : { n1: e.n2, n2: e.n1, R: -e.R };

/** 1/q. */
function inversaImagen(e: Exclude<ElementoOptico, { tipo: 'pantalla' }>, s: Sentido, inversaP: number): number {
  if (e.tipo === 'lente') return 1 / e.f - inversaP;
  if (e.tipo === 'espejo') return 2 / e.R - inversaP;
  const { n1, n2, R } = enSuSentido(e, s);
  return ((n2 - n1) / R - n1 * inversaP) / n2;
}

export function etapa(
  e: Exclude<ElementoOptico, { tipo: 'pantalla' }>,
  s: Sentido,
  obj: ObjetoEtapa,
  idx = e.i,
): Etapa {
  const sSale = (e.tipo === 'espejo' ? -s : s) as Sentido;
  const medios = e.tipo === 'dioptrio' ? enSuSentido(e, s) : null;
  const p = obj.inf ? Number.POSITIVE_INFINITY : s * (e.x - obj.x);
  const comun = {
    i: e.i,
    idx,
    tipo: e.tipo,
    x: e.x,
    s,
    sSale,
    p,
    ...(medios && { n1: medios.n1, n2: medios.n2 }),
    objetoVirtual: p < -EPS,
  };
  if (!obj.inf && Math.abs(p) < EPS) return { ...comun, q: 0, m: 1, xImg: e.x, hImg: obj.h, imagenReal: false };
  const inversa = inversaImagen(e, s, obj.inf ? 0 : 1 / p);
  // the ray through the vertex is bent by a surface, and by nothing else
  const dobla = medios ? medios.n1 / medios.n2 : 1;
  if (Math.abs(inversa) < 1e-12) {
    const infinita = Number.POSITIVE_INFINITY;
    const thSale = (obj.inf ? obj.th : -obj.h / p) * dobla;
    return { ...comun, q: infinita, m: Number.NaN, xImg: infinita, hImg: Number.NaN, thSale, imagenReal: false };
  }
  const q = 1 / inversa;
  const m = obj.inf ? Number.NaN : (-q / p) * dobla;
  return {
    ...comun,
    q,
    m,
    xImg: e.x + sSale * q,
    hImg: obj.inf ? obj.th * q * dobla : m * obj.h,
    imagenReal: q > EPS,
  };
}
