/*
 * Builds the one graph that `cual` selects, against time from the solved model. The samples come
 * from a single `serie` call and give every curve its `ys`, while the matching `f` asks the model
 * for the value at an exact time. Both must describe the same quantity, or the curve and its
 * function would disagree.
 */
import type { EnergiaPlano } from '../../../math/fisica/plano-inclinado';
import type { GraficaLab } from '../../../regions/lab';
import { grafica, nivel } from '../dibujo';
import type { Cuadro } from './tipos';

const INTERVALOS = 400;

export function graficaPlano(cual: string, { sol, tf, K, conF }: Cuadro): GraficaLab {
  const mu = sol.serie(tf, INTERVALOS);
  const { N, fsMax, fk } = sol.datos;
  // Once the block has reached a limit, the exact acceleration and friction are given as 0, from
  // the instant of arrival on. Coming to rest is excluded, since static friction may still act
  // there.
  const enBorde = (t: number): boolean => sol.final.motivo !== 'reposo' && t >= sol.tFin;
  const comun = { T: K, xs: mu.t };
  const una = (clave: string, ylab: string, ys: number[], f: (t: number) => number, color: string, nombre: string) =>
    grafica({ ...comun, clave, ylab, series: [{ ys, f, color, nombre }] });
  if (cual === 'v') return una('pv', 'v (m/s)', mu.v, (t) => sol.estado(t).v, K.v, 'v(t)');
  if (cual === 'a') return una('pa', 'a (m/s²)', mu.a, (t) => (enBorde(t) ? 0 : sol.estado(t).a), K.ac, 'a(t)');
  if (cual === 'f') {
    // Friction has a sign, so each limit is drawn on both sides of zero. At 0 the mirrored line is
    // left out, as it would lie on the first.
    const guias = [['μ_s·N', fsMax, 'dash'] as const, ['μ_k·N', fk, 'dot'] as const].flatMap(([nombre, y, estilo]) => [
      nivel(`g${nombre}`, [0, tf], y, K.s, { estilo, nombre, leyenda: true }),
      ...(y ? [nivel(`g-${nombre}`, [0, tf], -y, K.s, { estilo, nombre: `−${nombre}` })] : []),
    ]);
    return grafica({
      ...comun,
      clave: 'pf',
      ylab: 'f (N)',
      series: [{ ys: mu.f, f: (t) => (enBorde(t) ? 0 : sol.estado(t).f), color: K.f, nombre: 'f(t) (+ hacia arriba)' }],
      extra: guias,
      extraY: N ? [fsMax, -fsMax] : [],
      leyenda: true,
    });
  }
  if (cual === 'E') {
    // One key picks both the samples and the exact value, which keeps them in step.
    const de = (k: Exclude<keyof EnergiaPlano, 'E'>, color: string, nombre: string, estilo?: string) => ({
      ys: mu[k],
      f: (t: number) => sol.energia(t)[k],
      color,
      nombre,
      estilo,
    });
    return grafica({
      ...comun,
      clave: 'pE',
      ylab: 'E (J)',
      series: [
        de('K', K.neta, 'cinética K'),
        de('U', K.sup, 'potencial U'),
        de('Q', K.f, 'calor Q'),
        ...(conF ? [de('W', K.F, 'trabajo de F', 'dot')] : []),
        de('total', K.tinta, conF ? 'K + U + Q − W_F' : 'total K + U + Q', 'dash'),
      ],
      leyenda: true,
    });
  }
  // Whatever other value `cual` has ends up here, as position.
  return una('ps', 's (m)', mu.s, (t) => sol.estado(t).s, K.a, 's(t)');
}
