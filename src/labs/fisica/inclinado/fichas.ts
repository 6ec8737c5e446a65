/*
 * Turns a solved incline model into the Spanish text that goes with the drawing: result chips, a
 * table of stretches and one explanatory note. The model's stretches drive the wording. Chips
 * leave out those with no duration, then use the direction and acceleration of the rest to name
 * and compute what is shown. The exported functions only read the model, so they can be called in
 * any order.
 */
import { type ModeloPlano, PlanoInclinado, type TramoPlano } from '../../../math/fisica/plano-inclinado';
import { type ChipLab, LabRegion, type TablaLab } from '../../../regions/lab';
import { uds } from '../dibujo';

const { cif } = LabRegion;

/** What the block does in a stretch. On level ground nothing goes up or down. */
function verbo({ tipo, sentido }: TramoPlano, th: number): string {
  if (tipo === 'reposo') return 'se queda quieto';
  const [arriba, abajo] = th > 0 ? ['sube', 'baja'] : ['avanza', 'retrocede'];
  return sentido > 0 ? arriba! : abajo!;
}

/** Stretches that last. */
const vividos = ({ tramos }: ModeloPlano): TramoPlano[] => tramos.filter(({ t0, t1 }) => t1 > t0);

/**
 * Builds a Spanish list: three stretches may give "sube, baja y se queda quieto". With just one,
 * the joined head is an empty string, which `filter(Boolean)` drops so that no stray " y "
 * appears. When no stretch lasts, the text says that the block is at the edge.
 */
function queHace(sol: ModeloPlano): string {
  const hace = vividos(sol).map((tramo) => verbo(tramo, sol.datos.q.theta));
  const ultimo = hace.pop();
  return ultimo ? [hace.join(', '), ultimo].filter(Boolean).join(' y ') : 'está en el borde';
}

/** A value that each slide has of its own; with one slide only, just that. */
function porTramo(
  sol: ModeloPlano,
  rot: string,
  unidad: string,
  de: (t: TramoPlano) => number,
  title?: string,
): ChipLab[] {
  const todos = vividos(sol).filter(({ tipo }) => tipo === 'desliza');
  // `pide` keeps the bare name even when `rot` gains the direction, so chips of one quantity share
  // it whichever way the block slides.
  return todos.map((tramo) => ({
    rot: todos.length > 1 ? `${rot} cuando ${verbo(tramo, sol.datos.q.theta)}` : rot,
    pide: rot,
    txt: uds(de(tramo), unidad, 5),
    title,
  }));
}

/** Where it goes is for who solves it to find. */
const ACABA = 'el movimiento acaba en';

export function fichas(sol: ModeloPlano): ChipLab[] {
  const { datos: d, tramos, final } = sol;
  const { m2, g, F } = d.q;
  const [primero] = tramos;
  const desliza = vividos(sol).some(({ tipo }) => tipo === 'desliza');
  // A finite end time gives the reason, the time and the speed of arrival; otherwise the block
  // stops for good and only the place matters.
  const llega: ChipLab[] = Number.isFinite(final.t)
    ? [
        { rot: `${PlanoInclinado.MOTIVOS[final.motivo]} en`, pide: ACABA, txt: uds(final.t, 's', 5) },
        { rot: 'y entonces va a', txt: uds(Math.abs(final.v), 'm/s', 5) },
      ]
    : [{ rot: 'se para en', pide: ACABA, txt: `s = ${uds(final.s, 'm', 4)}` }];
  // Newton's second law for the hanging mass, which goes down as the block goes up: m2 = 2, g = 10
  // and a = 3 give 14 N, and at rest 20 N.
  const tension = (a: number): number => m2 * (g - a);
  const deCuerda = desliza
    ? porTramo(sol, 'tensión de la cuerda', 'N', ({ a }) => tension(a))
    : [{ rot: 'tensión de la cuerda', txt: uds(tension(0), 'N', 5) }];
  return [
    { rot: 'el bloque', txt: queHace(sol), clase: 'ok' },
    ...porTramo(sol, 'aceleración', 'm/s²', ({ a }) => a, 'Positiva hacia arriba del plano'),
    ...(desliza ? llega : []),
    { rot: 'normal N', txt: uds(d.N, 'N', 5) },
    primero!.tipo === 'reposo'
      ? {
          rot: 'rozamiento f_s',
          pide: 'rozamiento',
          txt: `${uds(Math.abs(primero!.f), 'N', 4)} de ${uds(d.fsMax, 'N', 4)} posibles`,
        }
      : { rot: 'rozamiento f_k = μ_k·N', pide: 'rozamiento', txt: uds(d.fk, 'N', 5) },
    ...(m2 > 0 && final.t > 0 ? deCuerda : []),
    ...(m2 > 0 || F > 0
      ? []
      : [{ rot: 'ángulo límite θ_c = arctan μ_s', txt: `${cif(d.thc, 4)}°`, title: 'Desde aquí desliza solo' }]),
  ];
}

/** What follows what, where it is more than one thing. */
export function tabla({ tramos, final, datos }: ModeloPlano): TablaLab | undefined {
  // One stretch alone would only repeat the chips.
  if (tramos.length < 2) return undefined;
  return {
    cab: ['tramo', 'de t (s)', 'a t (s)', 's (m)', 'v (m/s)', 'a (m/s²)', 'f (N)'],
    filas: tramos.map((tramo) => {
      const { tipo, t0, t1, s0, v0, a, f } = tramo;
      return [
        tipo === 'reposo' ? 'quieto' : verbo(tramo, datos.q.theta),
        cif(t0, 4),
        Number.isFinite(t1) ? cif(Math.min(t1, final.t), 4) : '—',
        cif(s0, 4),
        cif(v0, 4),
        cif(a, 4),
        cif(f, 4),
      ];
    }),
  };
}

export function nota({ datos: { q, D }, tramos }: ModeloPlano): string {
  const [primero, segundo] = tramos;
  // Rest is tested first, then rope or force, because the remarks after those hold only when
  // weight and friction act alone.
  if (primero!.tipo === 'reposo') {
    // what pulls up the plane harder than the weight pulls down is held from below
    const alInclinar =
      D > 0
        ? 'Aquí apunta hacia abajo del plano, y mengua al inclinarlo: el peso va sujetando más.'
        : 'Crece al inclinar el plano, hasta que ya no da más.';
    return `El rozamiento estático no vale μ_s·N: ese es su máximo. Vale lo justo para que el bloque no se mueva. ${alInclinar}`;
  }
  if (q.m2 > 0 || q.F > 0) return 'El rozamiento se opone siempre al deslizamiento, tire quien tire.';
  if (segundo?.tipo === 'desliza') {
    return q.muk
      ? 'Sube frenado por el peso y el rozamiento juntos; baja empujado por el peso y frenado por el rozamiento. Por eso baja con menos aceleración, y vuelve a pasar por donde salió más despacio.'
      : 'Sin rozamiento no se pierde energía: vuelve a pasar por donde salió con la misma rapidez.';
  }
  return 'La masa no decide si desliza ni con qué aceleración: el peso y el rozamiento crecen igual con ella. Pruébalo.';
}
