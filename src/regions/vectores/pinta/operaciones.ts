import type { P2 } from '../../../kits/plano/tipos';
import type { ResultadoVectores } from '../../../math/vectores-resultados/tipos';
import { ajeno } from '../ajenos';
import { factorDe, mapaVacio } from '../lecturas';
import type { OpcionesVectores, RegionVectores } from '../tipos';

interface Memoria {
  leidos: unknown;
  operaciones: unknown;
  res: ResultadoVectores[];
}

const memorias = new WeakMap<RegionVectores, Memoria>();

/** Each vector in the unit in which it is drawn. */
const valoresDe = (r: RegionVectores): OpcionesVectores['valores'] =>
  Object.assign(
    mapaVacio(),
    ...r.leidos().map(({ v, r: leido, comps, comun }) => {
      const f = factorDe(comun);
      return (
        comps && leido?.ok && { [v.id]: { comps: comps.map((c) => c * f), unidad: comun, legible: leido.legible } }
      );
    }),
  );

/** The results of the operations on show, computed once for all who draw or tell them. */
export function resultadosDe(r: RegionVectores): ResultadoVectores[] {
  const m = r._vigente();
  const { operaciones } = m;
  const modulo = ajeno('VectoresResultados');
  if (!modulo || !operaciones.length) return [];
  // Made anew with each change of a vector and each evaluation of the sheet.
  const leidos = r.leidos();
  const antes = memorias.get(r);
  if (antes?.leidos === leidos && antes.operaciones === operaciones) return antes.res;
  const res = modulo.todas(m, { ...r.opcionesVectores(), valores: valoresDe(r) });
  memorias.set(r, { leidos, operaciones, res });
  return res;
}

/** The points that a fitted view has to show. */
export function puntosOps(r: RegionVectores): P2[] {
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
