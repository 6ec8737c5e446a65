import type { P2 } from '../../../kits/plano/tipos';
import type { Modelo, OperacionVector } from '../../../math/vectores/base/modelo';
import type { PrimitivaOperacion, ResultadoVectores } from '../../../math/vectores/resultados/tipos';
import { ajeno } from '../ajenos';
import { factorDe, mapaVacio } from '../lecturas';
import type { VectoresRegion } from '../region';
import type { OpcionesVectores } from '../tipos';

interface Memoria {
  de: readonly unknown[];
  res: ResultadoVectores[];
  /** By id: of what each result was made. */
  firmas: ReadonlyMap<string, string>;
}

const memorias = new WeakMap<VectoresRegion, Memoria>();

/** Each vector in the unit in which it is drawn. */
const valoresDe = (r: VectoresRegion): OpcionesVectores['valores'] =>
  Object.assign(
    mapaVacio(),
    ...r.leidos().map(({ v, r: leido, comps, comun }) => {
      const f = factorDe(comun);
      return (
        comps && leido?.ok && { [v.id]: { comps: comps.map((c) => c * f), unidad: comun, legible: leido.legible } }
      );
    }),
  );

const porK = (p: readonly number[], k: number): number[] => p.map((x) => x * k);

/** A piece of a drawing with all its points so many times further out. */
function agranda(g: PrimitivaOperacion, k: number): PrimitivaOperacion {
  if (g.t === 'flecha' || g.t === 'segmento') return { ...g, de: porK(g.de, k), a: porK(g.a, k) };
  if (g.t === 'poligono') return { ...g, pts: g.pts.map((p) => porK(p, k)) };
  if (g.t === 'arco') return { ...g, centro: porK(g.centro, k) };
  if (g.t === 'angRecto') return { ...g, vertice: porK(g.vertice, k) };
  return { ...g, p: porK(g.p, k) };
}

/** The model with the vectors where they are drawn, for arrows `k` times as long as the axes say. */
function enSuSitio(r: VectoresRegion, m: Modelo, k: number): Modelo {
  const vectores = m.vectores.map((v) => {
    const en = porK(r.colaDe(v), 1 / k);
    return v.desde ? { ...v, desde: en } : { ...v, pos: en };
  });
  return { ...m, vectores };
}

const textosDe = ({ args, coef = [], constante = '' }: OperacionVector): string[] =>
  [...args, ...coef, constante].filter((x): x is string => typeof x === 'string' && x !== '');

/** All that the result of an operation depends on: itself, its vectors where they are drawn, and names of the sheet. */
function firmaDe(o: OperacionVector, m: Modelo, { valores, escalar }: OpcionesVectores, k: number): string {
  const propia = JSON.stringify(o);
  const suyos = m.vectores.filter((v) => propia.includes(`"${v.id}"`));
  const nombres = textosDe(o).filter((t) => !suyos.some((v) => v.id === t) && !Number.isFinite(Number(t)));
  return JSON.stringify([
    k,
    propia,
    suyos.map(({ id, nombre, color, valor, desde, pos }) => {
      const { comps, unidad } = valores[id] ?? {};
      return [nombre, color, desde, pos, comps ?? valor, unidad];
    }),
    nombres.map((n) => escalar(n)),
  ]);
}

/** Whose results nobody is to see just now. */
let callada: VectoresRegion | null = null;
export const estaCallada = (r: VectoresRegion): boolean => callada === r;

/** Runs something that draws a region: the vectors that were given, and nothing that was worked out of them. */
export function sinResultados<T>(r: VectoresRegion, fn: () => T): T {
  callada = r;
  try {
    return fn();
  } finally {
    callada = null;
  }
}

/** Whether a force is looked for: its direction is given, and how much it pulls is the answer. */
export const esIncognita = ({ modelo: { modo, fisica } }: VectoresRegion, id: string): boolean =>
  modo !== '3d' && !!fisica?.incognitas?.includes(id);

/** The results of the operations on show, computed once for all who draw or tell them. */
export function resultadosDe(r: VectoresRegion): ResultadoVectores[] {
  const m = r._vigente();
  const { operaciones } = m;
  const modulo = ajeno('VectoresResultados');
  if (!modulo || !operaciones.length || estaCallada(r)) return [];
  // Made anew with each change of a vector and each evaluation of the sheet.
  const leidos = r.leidos();
  const k = r._kF();
  const fisica = m.modo === '2d' && m.fisica;
  const de = [leidos, operaciones, k, fisica, fisica && r._mapa()?.sx];
  const antes = memorias.get(r);
  if (antes && de.every((x, i) => x === antes.de[i])) return antes.res;
  const op = { ...r.opcionesVectores(), valores: valoresDe(r) };
  const puesto = fisica ? enSuSitio(r, m, k) : m;
  const firmas = new Map(operaciones.map((o) => [o.id, firmaDe(o, puesto, op, k)]));
  // Under a finger one vector changes: only what is made of it is computed.
  const res = operaciones.map((o): ResultadoVectores => {
    const sabido = antes?.firmas.get(o.id) === firmas.get(o.id) && antes?.res.find((x) => x.id === o.id);
    if (sabido) return sabido;
    const [x] = modulo.todas({ ...puesto, operaciones: [o] }, op) as [ResultadoVectores];
    return fisica ? { ...x, geometria: x.geometria.map((g) => agranda(g, k)) } : x;
  });
  memorias.set(r, { de, res, firmas });
  return res;
}

/** The points that a fitted view has to show. */
export function puntosOps(r: VectoresRegion): P2[] {
  const puntos = resultadosDe(r).flatMap(({ ok, geometria }) =>
    ok
      ? geometria.flatMap((g): (readonly number[])[] => {
          if (g.papel === 'rejilla') return [];
          if (g.t === 'flecha' || g.t === 'segmento') return [g.de, g.a];
          if (g.t === 'poligono') return g.pts;
          // A line has no end: the point by which it is given is enough.
          return g.t === 'punto' || g.t === 'recta' ? [g.p] : [];
        })
      : [],
  );
  return puntos.filter((p) => p.every(Number.isFinite)).map(([x = 0, y = 0]) => [x, y]);
}
