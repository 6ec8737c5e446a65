import type { P2 } from '../../../kits/plano/tipos';
import { ajeno, type ResultadoDibujado } from '../ajenos';
import type { RegionVectores } from '../tipos';

interface Memoria {
  firma: string;
  res: ResultadoDibujado[];
}

const memorias = new WeakMap<RegionVectores, Memoria>();

/** The results of the operations on show, computed once for all who draw them in a frame. */
export function resultadosDe(r: RegionVectores): ResultadoDibujado[] {
  const m = r._vigente();
  const modulo = ajeno('VectoresResultados');
  if (!modulo || !m.operaciones.length) return [];
  const opciones = r.opcionesVectores();
  const firma = JSON.stringify([m.operaciones, m.vectores, opciones.valores]);
  const antes = memorias.get(r);
  if (antes?.firma === firma) return antes.res;
  let res: ResultadoDibujado[] = [];
  try {
    res = modulo.todas(m, opciones);
  } catch (error) {
    console.error('operaciones de vectores', r.id, error);
  }
  memorias.set(r, { firma, res });
  return res;
}

/** The points that a fitted view has to show. */
export function puntosOps(r: RegionVectores): P2[] {
  const puntos = resultadosDe(r).flatMap(({ ok, geometria }) =>
    ok
      ? geometria.flatMap((g): (readonly number[])[] => {
          if (g.t === 'flecha' || g.t === 'segmento') return [g.de, g.a];
          if (g.t === 'poligono') return g.pts;
          // A line has no end: the point by which it is given is enough.
          return g.t === 'punto' || g.t === 'recta' ? [g.p] : [];
        })
      : [],
  );
  return puntos.filter((p) => p.every(Number.isFinite)).map(([x = 0, y = 0]) => [x, y]);
}
