/*
 * Writes the worked solution as TeX formulas with a Spanish remark under each. It follows the
 * order of a solution by hand: the forces, whether the block starts, each new direction of sliding
 * with its stops, and finally the rope. Most results are taken from the solved model rather than
 * derived again, so the formulas show how the numbers arise but do not decide the motion. `Extras`
 * tells which terms the formulas must include.
 */
import type { ModeloPlano, TramoPlano } from '../../../math/fisica/plano-inclinado';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { uds, udsTex } from '../dibujo';

const { cifTex } = LabRegion;
const { par, terminos } = TexFmt;

/** What there is beside the block. */
export interface Extras {
  conF: boolean;
  polea: boolean;
}

/**
 * Standard TeX defines \sin but not \sen, so the Spanish name is set as an operator.
 */
const SEN = '\\operatorname{sen}';

function fuerzas({ datos: d }: ModeloPlano, { conF, polea }: Extras): PasoLab[] {
  const { m, g, theta, phi, F, m2 } = d.q;
  const grados = TexFmt.grados(theta, 4);
  const [P, N] = [cifTex(d.P, 4), cifTex(d.N, 4)];
  // The numbers follow the order of the symbols in the F_m formula below: rope, force, then
  // weight. Change one order and the other must change too.
  const suma = terminos([...(polea ? [d.P2] : []), ...(conF ? [d.Fpar] : []), -d.Ppar], 4);
  return [
    {
      tex: `\\begin{aligned} P_\\parallel &= m g ${SEN}\\theta = ${P}\\,${SEN} ${grados} = ${udsTex(d.Ppar, 'N', 4)} \\\\ P_\\perp &= m g \\cos\\theta = ${P}\\cos ${grados} = ${udsTex(d.Pperp, 'N', 4)} \\end{aligned}`,
      nota: `El peso, ${uds(m * g, 'N', 4)}, se reparte: una parte tira del bloque plano abajo y la otra lo aprieta contra el plano.`,
    },
    conF
      ? {
          tex: `N = P_\\perp - F ${SEN}\\varphi = ${cifTex(d.Pperp, 4)} - ${cifTex(F)}\\,${SEN} ${TexFmt.grados(phi, 4)} = ${N}\\,\\mathrm{N}`,
          nota: 'La normal equilibra lo que aprieta el bloque contra el plano.',
        }
      : { tex: `N = P_\\perp = ${N}\\,\\mathrm{N}`, nota: 'El bloque ni se hunde en el plano ni se levanta.' },
    ...(conF || polea
      ? [
          {
            tex: `F_m = ${[polea && 'm_2 g', conF && 'F\\cos\\varphi'].filter(Boolean).join(' + ')} - P_\\parallel = ${suma} = ${udsTex(d.D, 'N', 4)}`,
            nota: `F_m es todo lo que tira a lo largo del plano menos el rozamiento; positiva, hacia arriba.${polea ? ` De la cuerda tira el peso de la masa colgante, ${uds(m2 * g, 'N', 4)}.` : ''}`,
          },
        ]
      : []),
  ];
}

/** Whether it starts to move at all. */
function arranque({ datos: d, tramos }: ModeloPlano, { conF, polea }: Extras): PasoLab[] {
  // A block launched with some speed skips this step, since static friction has no say until it
  // stops.
  if (tramos[0]!.v0 !== 0) return [];
  const tira = conF || polea ? '|F_m|' : 'P_\\parallel';
  // The sign comes from the model's own verdict, not from comparing the rounded numbers that are
  // printed.
  const signo = d.sostiene ? '\\le' : '>';
  return [
    {
      tex: `${tira} = ${udsTex(Math.abs(d.D), 'N', 4)} ${signo} \\mu_s N = ${cifTex(d.q.mus)} \\cdot ${cifTex(d.N, 4)} = ${udsTex(d.fsMax, 'N', 4)}`,
      nota: d.sostiene
        ? 'El rozamiento estático puede con ello: el bloque se queda quieto, y el rozamiento vale justo lo que hace falta, no μ_s·N.'
        : 'Es más de lo que el rozamiento estático aguanta: el bloque arranca, y desde entonces cuenta el cinético, μ_k·N.',
    },
  ];
}

const SUBE = 'el rozamiento apunta hacia ABAJO del plano (contra la velocidad) y se suma a P∥: frena más.';
const BAJA = 'el rozamiento apunta hacia ARRIBA, contra la velocidad.';

/** What friction does in a slide. Level ground has no way up, and on ice there is none. */
function comoFrena(sube: boolean, { fk, q }: ModeloPlano['datos']): string {
  // Level ground goes first because the later texts speak of up and down the plane; it therefore
  // makes its own check for missing friction.
  if (q.theta === 0) {
    return `Mientras ${sube ? 'AVANZA' : 'RETROCEDE'}: ${fk ? 'el rozamiento apunta contra la velocidad' : 'no hay rozamiento'}. Es la segunda ley de Newton (a > 0 es hacia delante).`;
  }
  if (fk === 0) {
    return 'Sin rozamiento la aceleración es la misma subiendo que bajando. Es la segunda ley de Newton a lo largo del plano (a > 0 es hacia arriba).';
  }
  return `Mientras ${sube ? 'SUBE' : 'BAJA'}: ${sube ? SUBE : BAJA} Es la segunda ley de Newton a lo largo del plano (a > 0 es hacia arriba).`;
}

/**
 * Friction opposes the motion, so `fk` is subtracted going up and added going down. With D = -10
 * N, fk = 4 N and 2 kg, the block has a = -7 going up and a = -3 coming down.
 */
function ley({ datos: d }: ModeloPlano, { sentido, a }: TramoPlano, { conF, polea }: Extras): PasoLab {
  const sube = sentido > 0;
  const signo = sube ? '-' : '+';
  // The rope gives both bodies the same acceleration, so the net force has to move both masses.
  const masa = polea ? '(m + m_2)' : 'm';
  // The textbook form in g and θ holds only when neither rope nor force acts, because only then
  // does the mass cancel out.
  const solo = !(conF || polea);
  const deLibro = solo ? `-g(${SEN}\\theta ${sube ? '+' : '-'} \\mu_k\\cos\\theta) = ` : '';
  return {
    tex: `${masa}\\,a = ${solo ? '-P_\\parallel' : 'F_m'} ${signo} \\mu_k N = ${cifTex(d.D, 4)} ${signo} ${cifTex(d.fk, 4)} \\;\\Rightarrow\\; a = ${deLibro}${udsTex(a, 'm/s^2', 4)}`,
    nota: comoFrena(sube, d),
  };
}

/**
 * Needs a ≠ 0, which the caller ensures by asking for a·v0 < 0. The distance uses the mean speed:
 * v0 = 6 and a = -3 give 2 s and 6 · 2 / 2 = 6 m, the same as v²/(2|a|).
 */
function parada({ datos: d }: ModeloPlano, { v0, a }: TramoPlano, luego: TramoPlano): PasoLab {
  const t = Math.abs(v0) / Math.abs(a);
  // Static friction balances D exactly, so it points the opposite way. With D = 0 there is nothing
  // to balance and the remark is dropped.
  const ahora = d.D
    ? ` (ahora el rozamiento vale ${uds(Math.abs(d.D), 'N', 4)} y apunta hacia ${d.D < 0 ? 'arriba' : 'abajo'})`
    : '';
  const sigue =
    luego.tipo === 'reposo'
      ? `el estático lo sostiene y se queda quieto${ahora}.`
      : d.fk
        ? 'el estático NO puede sostenerlo y arranca hacia el otro lado, con OTRA aceleración (el rozamiento cambió de sentido).'
        : 'nada lo sostiene, y vuelve con la misma aceleración.';
  return {
    tex: `t_d = \\frac{|v|}{|a|} = \\frac{${cifTex(Math.abs(v0), 4)}}{${cifTex(Math.abs(a), 4)}} = ${udsTex(t, 's', 4)},\\quad d = \\frac{v^2}{2|a|} = ${udsTex((Math.abs(v0) * t) / 2, 'm', 4)}`,
    nota: `Se detiene en s = ${uds(luego.s0, 'm', 4)}. Ahí se vuelve a mirar la condición de reposo: ${sigue}`,
  };
}

/** The first slide of each direction, and every stop. */
function deslizamientos(sol: ModeloPlano, extras: Extras): PasoLab[] {
  const vistos = new Set<number>();
  return sol.tramos.flatMap((tramo, i) => {
    // Stretches of no duration are skipped before their direction is noted, so they cannot use up
    // the explanation that a real slide needs.
    if (tramo.tipo !== 'desliza' || !(tramo.t1 > tramo.t0)) return [];
    const nuevo = !vistos.has(tramo.sentido);
    vistos.add(tramo.sentido);
    const luego = sol.tramos[i + 1];
    // A negative a·v0 means that the block is slowing down. It counts as a stop only if another
    // stretch follows, as otherwise the slide runs on to a limit. A slide that starts from rest
    // has v0 = 0 and so adds no stop.
    return [
      ...(nuevo ? [ley(sol, tramo, extras)] : []),
      ...(luego && tramo.a * tramo.v0 < 0 ? [parada(sol, tramo, luego)] : []),
    ];
  });
}

/** What the rope pulls the hanging mass with, beside its weight. */
const tira = (a: number): string =>
  a === 0
    ? 'No acelera, así que la cuerda tira de ella justo con m₂g.'
    : `Acelera hacia ${a > 0 ? 'abajo, así que la cuerda tira de ella con menos' : 'arriba, así que la cuerda tira de ella con más'} de m₂g.`;

function tension({ datos: { q }, tramos }: ModeloPlano): PasoLab {
  // Shows the first slide that lasts; a block that never slides falls back to its first stretch.
  // If the block goes up and then down with different accelerations, only the tension of the first
  // slide is worked out here.
  const { a } = tramos.find(({ tipo, t1, t0 }) => tipo === 'desliza' && t1 > t0) ?? tramos[0]!;
  return {
    tex: `T = m_2\\,(g - a) = ${cifTex(q.m2)} \\cdot (${cifTex(q.g)} - ${par(a, 4)}) = ${udsTex(q.m2 * (q.g - a), 'N', 4)}`,
    nota: `Es la segunda ley para la masa colgante. ${tira(a)}`,
  };
}

/**
 * The tension comes last because it needs the acceleration found in the slides. It is left out
 * when the motion ends at time 0.
 */
export const pasosPlano = (sol: ModeloPlano, extras: Extras): PasoLab[] => [
  ...fuerzas(sol, extras),
  ...arranque(sol, extras),
  ...deslizamientos(sol, extras),
  ...(extras.polea && sol.final.t > 0 ? [tension(sol)] : []),
];
