/*
 * Chooses and builds the graph that goes with the oscillator. Curves against time take their
 * points from the samples in `mu`, and a marker at an exact time asks `mod.estado`. The phase
 * portrait reuses the time graph with positions as abscissas, while the resonance curve has
 * frequency on its axis and is computed apart from the run. The plain position graph also gets
 * guide lines that depend on the regime.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Mecanica } from '../../../math/fisica/mecanica';
import type { GraficaLab, ObjetoPlano } from '../../../regions/lab';
import { linea } from '../../comun';
import { energias, enTiempo, grafica, nivel, serie, type Toma } from '../dibujo';
import type { Tinta } from '../tipos';
import type { Montaje, Oscila } from './tipos';

/** Frequencies for the whole curve, and how many thicken towards its peak on each side. */
const [PASOS, JUNTO] = [400, 45];

/** Equal steps would walk over a narrow peak: there are more of them around it, the peak itself among them. */
function frecuencias({ datos: { w0, gam, wRes } }: Oscila, hasta: number): number[] {
  // Without a resonance frequency in the data the points gather around ω₀. Without damping there
  // is no natural width, so 2% of ω₀ stands in for it.
  const pico = wRes ?? w0;
  const ancho = gam > 0 ? gam : 0.02 * w0;
  // The offsets grow by a quarter each time, from about 0.012 widths at j = 0, through one width
  // at j = 20, to about 212 at j = 44. They are dense at the peak and thin out away from it.
  const cerca = Array.from({ length: JUNTO }, (_, j) => ancho * 1.25 ** (j - 20));
  const todas = [
    ...Array.from({ length: PASOS + 1 }, (_, i) => (hasta * i) / PASOS),
    pico,
    ...cerca.flatMap((d) => [pico - d, pico + d]),
  ];
  // The far offsets fall outside the axis and are dropped. The numeric comparator matters: the
  // default sort compares as text and would put 10 before 9, making the line run back and forth.
  return todas.filter((w) => w >= 0 && w <= hasta).sort((a, b) => a - b);
}

function resonancia(mod: Oscila, T: Tinta, { m, k, b, F0, wf }: Montaje): GraficaLab {
  const { w0, XRes } = mod.datos;
  const X = (w: number): number => Mecanica.amplitudForzada(m, k, b, F0, w);
  // The axis goes past both the natural and the driving frequency: with ω₀ = 5 and ω_f = 10 it
  // ends at 15, with ω_f = 20 at 26.
  const hasta = Math.max(3 * w0, 1.3 * wf);
  const ahora = X(wf);
  // The ceiling for a curve that may go to infinity. With F₀ = 2 N and k = 50 N/m the second term
  // is 0.24 m; if the current amplitude is 0.2 m, the third wins with 0.4 and the ceiling is 0.42.
  // A current amplitude that is not finite is left out, or the ceiling would be useless.
  const tope = 1.05 * Math.max(XRes ?? 0, (6 * Math.abs(F0)) / k, Number.isFinite(ahora) ? 2 * ahora : 0);
  const xs = frecuencias(mod, hasta);
  // Values over the ceiling, infinity included, become NaN rather than being cut to the ceiling,
  // which would draw a false plateau.
  const ys = xs.map((w) => (X(w) <= tope ? X(w) : Number.NaN));
  const natural = linea(
    'w0',
    [
      [w0, 0],
      [w0, tope],
    ],
    T.s,
    { grosor: 1.2, estilo: 'dash', nombre: 'ω₀', seleccionable: false, leyenda: false },
  );
  return grafica({
    T,
    xs,
    xRango: [0, hasta],
    series: [{ ys, color: T.a, nombre: 'X(ω_f)' }],
    extra: [natural],
    xlab: 'ω_f (rad/s)',
    ylab: 'X (m)',
    clave: 'res',
    // The marker ignores time, as it shows the driving frequency in use; with an infinite
    // amplitude there is no point to mark.
    tray: () => (Number.isFinite(ahora) ? [wf, ahora] : null),
  });
}

/** What the position stays within, or settles to. */
function guias({ mod, mu }: Toma<Oscila>, T: Tinta): ObjetoPlano[] {
  // The cases are tried in order: a decaying envelope if the model gives one, then the steady
  // amplitude of a driven motion, then ±A for a free one. Resonance, and damping without an
  // envelope, get no lines.
  const { envolvente, forzado, resonancia, regimen, X, A0, gam } = mod.datos;
  const lados = (hazla: (signo: 1 | -1, id: string) => ObjetoPlano) => [hazla(1, 'guia1'), hazla(-1, 'guia2')];
  const rango = [0, mod.tf] as const;
  if (envolvente !== null) {
    // With a starting value of 0.1 m and γ = 0.5 s⁻¹, the pair stands at ±0.0368 m after 2 s.
    return lados((signo, id) =>
      linea(
        id,
        mu.t!.map((t): P2 => [t, signo * envolvente * Math.exp(-gam * t)]),
        T.s,
        {
          grosor: 1.2,
          estilo: 'dash',
          nombre: 'envolvente',
          seleccionable: false,
          leyenda: false,
        },
      ),
    );
  }
  if (forzado && !resonancia) {
    return lados((signo, id) => nivel(id, rango, signo * X, T.s, { nombre: 'amplitud estacionaria' }));
  }
  if (forzado || regimen !== 'libre') return [];
  return lados((signo, id) =>
    nivel(id, rango, signo * A0, T.s, { grosor: 1, estilo: 'dot', nombre: signo > 0 ? 'A' : '−A' }),
  );
}

/** The energies of a hanging mass: the weight has one of its own. */
function colgadas(t: Toma<Oscila>, T: Tinta, { m, g, k, dl }: Montaje): GraficaLab {
  // x is measured upwards from equilibrium, so the stretch is dl − x and the weight's energy is
  // negative below it. Since k·dl = mg, the terms in x cancel in the sum: with mg = 10 N, k = 100
  // N/m, dl = 0.1 m and x = 0.05 m, 0.125 + 0.5 J equals the constant 0.5 J plus ½kx² = 0.125 J.
  const partes = {
    Ec: (_x: number, v: number) => (m * v * v) / 2,
    elastica: (x: number) => (k * (dl - x) ** 2) / 2,
    peso: (x: number) => m * g * x,
  };
  const todo = (x: number, v: number): number => partes.Ec(x, v) + partes.elastica(x) + partes.peso(x);
  // The same energy function serves the sampled curve and the value at any time, so both agree.
  // The samples of x and vx are paired by index and must have equal length.
  const una = (E: (x: number, v: number) => number, color: string, nombre: string, grosor?: number) => ({
    ys: t.mu.x!.map((x, i) => E(x, t.mu.vx![i]!)),
    f: (s: number) => {
      const { x, vx } = t.mod.estado(s);
      return E(x, vx);
    },
    color,
    nombre,
    grosor,
  });
  const series = [
    una(partes.Ec, T.a, 'Ec'),
    una(partes.elastica, T.ac, 'Ep elástica'),
    una(partes.peso, T.w, 'Ep gravitatoria'),
    una(todo, T.v, 'Em', 2.6),
  ];
  return enTiempo(t, T, 'Ecolg', 'E (J)', series, { leyenda: true });
}

/**
 * A name that matches no case gives the position graph, so a misspelt one raises no error. The
 * hanging mass labels its coordinate y although the data still call it x.
 */
export function graficaOscilador(cual: string, t: Toma<Oscila>, T: Tinta, montaje: Montaje): GraficaLab {
  const n = montaje.cuadro === 'colg' ? 'y' : 'x';
  if (cual === 'v') return enTiempo(t, T, 'v', 'v (m/s)', [serie(t, 'vx', T.v, 'v(t)')]);
  if (cual === 'a') return enTiempo(t, T, 'a', 'a (m/s²)', [serie(t, 'ax', T.ac, 'a(t)')]);
  if (cual === 'res') return resonancia(t.mod, T, montaje);
  if (cual === 'E') {
    if (montaje.cuadro === 'colg') return colgadas(t, T, montaje);
    return enTiempo(t, T, 'E', 'E (J)', energias(t, T, 'Ec = ½mv²', 'Ep = ½kx²'), { leyenda: true });
  }
  if (cual === 'fase') {
    const xs = t.mu.x!;
    // Time is replaced on the horizontal axis by the sampled positions, in the order of the run,
    // so the line follows the motion. The range is widened to include 0, which keeps the
    // equilibrium in sight.
    return enTiempo(t, T, 'fase', 'v (m/s)', [{ ys: t.mu.vx!, color: T.a, nombre: `v(${n})` }], {
      xs,
      xRango: [Math.min(0, ...xs), Math.max(0, ...xs)],
      xlab: `${n} (m)`,
      tray: (s) => {
        const { x, vx } = t.mod.estado(s);
        return [x, vx];
      },
    });
  }
  const extra = guias(t, T);
  // The heights of the guide lines are handed over separately from the lines themselves; a gap in
  // a line counts as height 0, and objects of another type add nothing.
  const alturas = extra.flatMap((o) => (o.tipo === 'linea' ? o.pts.map((p) => p?.[1] ?? 0) : []));
  return enTiempo(t, T, 'x', `${n} (m)`, [serie(t, 'x', T.a, `${n}(t)`)], { extra, extraY: alturas });
}
