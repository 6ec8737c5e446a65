/*
 * Writes the words and formulas of the oscillator lab: result chips, worked steps and a closing
 * note. The model's `datos` supply the computed values and the setup supplies the inputs. The
 * damping `b` and the force decide what is shown, with zero meaning that the thing is absent.
 * Several step builders are exported and ask only for the fields they use, so they can be called
 * without a full model.
 */
import type { DatosOscilador } from '../../../math/fisica/mecanica';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab } from '../../../regions/lab';
import { comparadasTex } from '../../comun';
import { aGrados, uds, udsTex } from '../dibujo';
import type { Montaje, Oscila } from './tipos';

const { cif, cifTex } = LabRegion;
const { terminos } = TexFmt;

/**
 * The keys are the values of `regimen` in the model's data, which index this table directly.
 */
export const REGIMENES = {
  libre: 'libre (sin rozamiento)',
  sub: 'subamortiguado: oscila y se apaga',
  critico: 'crítico: vuelve lo antes posible sin oscilar',
  sobre: 'sobreamortiguado: vuelve despacio, sin oscilar',
};

/**
 * With neither damping nor force it shows period, frequency, amplitude and energy. Damping renames
 * the period and frequency as the system's own and adds its chips. A force removes amplitude and
 * energy, and adds the steady state or the resonance warning.
 */
export function fichas({ datos: d }: Oscila, { cuadro, dl, b }: Montaje): ChipLab[] {
  // This list and the next are built on every call, even when the return leaves them out, so their
  // entries must cope with data that has no damping or no force.
  const amortiguado: ChipLab[] = [
    { rot: 'régimen', txt: REGIMENES[d.regimen], clase: 'ancho' },
    { rot: 'b crítico = 2√(km)', txt: uds(d.bc, 'kg/s', 5) },
    // a value typed with ten digits misses the critical one by a hair, and oscillates once a day
    ...(d.Td === null || d.regimen === 'critico' ? [] : [{ rot: 'periodo amortiguado', txt: uds(d.Td, 's', 5) }]),
    {
      rot: 'factor de calidad Q',
      txt: cif(d.Q, 4),
      title: 'Cuántas oscilaciones, más o menos, aguanta antes de apagarse',
    },
  ];
  // `wRes` is read only when `XRes` is not null: the two are expected to be present together, and
  // the assertion rests on that.
  const estacionario: ChipLab[] = [
    { rot: 'amplitud estacionaria X', txt: uds(d.X, 'm', 5), clase: 'ok' },
    { rot: 'retraso respecto a la fuerza', txt: `${cif(aGrados(d.delta), 4)}°` },
    ...(d.XRes === null ? [] : [{ rot: 'resonancia', txt: `${uds(d.XRes, 'm', 4)} a ${uds(d.wRes!, 'rad/s', 4)}` }]),
  ];
  return [
    { rot: b ? 'periodo propio T₀' : 'periodo T', txt: uds(d.T0, 's', 5), clase: 'ok' },
    { rot: 'ω₀ = √(k/m)', txt: uds(d.w0, 'rad/s', 5) },
    { rot: b ? 'frecuencia propia f₀' : 'frecuencia', txt: uds(d.f0, 'Hz', 5) },
    ...(cuadro === 'colg' ? [{ rot: 'el peso lo estira', txt: uds(dl, 'm', 5) }] : []),
    ...(b || d.forzado ? [] : [{ rot: 'amplitud A', txt: uds(d.A0, 'm', 5) }]),
    ...(b ? amortiguado : []),
    ...(d.forzado
      ? d.resonancia
        ? [{ rot: 'resonancia', txt: 'la amplitud crece sin parar', clase: 'warn' }]
        : estacionario
      : []),
    ...(d.forzado ? [] : [{ rot: b ? 'energía inicial' : 'energía ½kA²', txt: uds(d.E0, 'J', 5) }]),
  ];
}

/** What swings by itself, and goes on. */
export function pasosLibres(d: Pick<DatosOscilador, 'A0' | 'w0' | 'fase' | 'E0'>): PasoLab[] {
  // The top speed and acceleration follow from ω₀ and A alone: with ω₀ = 5 rad/s and A = 0.1 m
  // they are 0.5 m/s and 2.5 m/s².
  return [
    {
      tex: `x(t) = A \\cos(\\omega_0 t + \\varphi) = ${cifTex(d.A0, 5)} \\cos(${terminos([[d.w0, '\\,t'], d.fase], 5)})`,
      nota: 'A y φ salen de cómo empieza: A = √(x₀² + (v₀/ω₀)²) y tan φ = −v₀/(ω₀x₀).',
    },
    {
      tex: `v_{\\text{máx}} = \\omega_0 A = ${udsTex(d.w0 * d.A0, 'm/s', 5)},\\quad a_{\\text{máx}} = \\omega_0^2 A = ${udsTex(d.w0 ** 2 * d.A0, 'm/s^2', 5)}`,
      nota: 'La rapidez es máxima en el centro, donde la aceleración es cero; en los extremos, al revés.',
    },
    { tex: `E = \\tfrac{1}{2}\\,k\\,A^2 = ${udsTex(d.E0, 'J', 5)}` },
  ];
}

/**
 * `wd` and `Td` may be missing or null; the comparison of γ with ω₀ is written all the same, and
 * only the step about the damped rhythm drops out.
 */
type Freno = Pick<DatosOscilador, 'gam' | 'w0' | 'regimen'> & { wd?: number | null; Td?: number | null };

/** What a damper makes of the motion. */
/** `solo`: nothing else slows the mass down. */
export function pasosFreno({ gam, w0, regimen, wd, Td }: Freno, solo = true): PasoLab[] {
  // The sign follows the regime that the model decided, not a new comparison of the two numbers,
  // so formula and regime chip cannot disagree.
  const signo = { libre: '<', sub: '<', critico: '=', sobre: '>' }[regimen];
  // Outside the critical case both numbers go to one call. Rounded each on its own, two close
  // values could print the same figure on both sides of a '<'.
  const [g, w] = signo === '=' ? [cifTex(gam, 5), cifTex(w0, 5)] : comparadasTex(gam, w0, 5);
  // The second step needs a damped frequency and period. With ω₀ = 5 and γ = 3 it gives ω_d = √(25
  // − 9) = 4 rad/s and T_d = 1.5708 s. The critical regime is left out even if the model supplies
  // both.
  return [
    {
      tex: `\\gamma = \\frac{b}{2m} = ${g}\\,\\mathrm{s^{-1}} ${signo} \\omega_0 = ${w}\\,\\mathrm{s^{-1}}`,
      nota: 'Si γ < ω₀ oscila; si γ = ω₀ vuelve lo antes posible; si γ > ω₀ vuelve despacio.',
    },
    ...(wd && Td && regimen !== 'critico'
      ? [
          {
            tex: `\\omega_d = \\sqrt{\\omega_0^2 - \\gamma^2} = ${udsTex(wd, 'rad/s', 5)},\\quad T_d = \\frac{2\\pi}{\\omega_d} = ${udsTex(Td, 's', 5)}`,
            nota: solo
              ? 'La amplitud baja exponencialmente: en cada oscilación se pierde siempre la misma fracción.'
              : 'El amortiguador solo quitaría en cada oscilación la misma fracción de la amplitud; la mesa quita además una cantidad fija.',
          },
        ]
      : []),
  ];
}

/** How far the weight stretches a hanging spring. */
export const pasoEstira = ({ m, g, k, dl }: Pick<Montaje, 'm' | 'g' | 'k' | 'dl'>): PasoLab => ({
  tex: `k\\,\\Delta l = m\\,g \\;\\Rightarrow\\; \\Delta l = \\frac{${cifTex(m)} \\cdot ${cifTex(g)}}{${cifTex(k)}} = ${udsTex(dl, 'm', 5)}`,
  nota: 'El peso solo baja el punto de equilibrio; alrededor de él, el resorte oscila igual que tumbado.',
});

/**
 * Writes m and k into the formula but takes the results from the model instead of working them out
 * again. For m = 2 kg and k = 50 N/m these are 5 rad/s and 1.2566 s.
 */
export const pasoRitmo = (m: number, k: number, { w0, T0 }: Pick<DatosOscilador, 'w0' | 'T0'>): PasoLab => ({
  tex: `\\omega_0 = \\sqrt{\\frac{k}{m}} = \\sqrt{\\frac{${cifTex(k)}}{${cifTex(m)}}} = ${udsTex(w0, 'rad/s', 5)},\\quad T_0 = \\frac{2\\pi}{\\omega_0} = ${udsTex(T0, 's', 5)}`,
  nota: 'El periodo no depende de la amplitud: un tirón grande tarda lo mismo que uno pequeño.',
});

/**
 * Without damping, the general formula for X divides by zero at ω_f = ω₀, because k − mω₀² is
 * zero. The resonant case therefore gets a law that grows with time: with F₀ = 1 N, m = 0.5 kg and
 * ω₀ = 2 rad/s the amplitude is 0.5t metres.
 */
const forzados = ({ datos: d }: Oscila, { F0, wf, b }: Montaje): PasoLab[] =>
  d.resonancia
    ? [
        {
          tex: `\\omega_f = \\omega_0 \\;\\Rightarrow\\; x(t) \\approx \\frac{F_0}{2\\,m\\,\\omega_0}\\,t\\,\\operatorname{sen}(\\omega_0 t)`,
          nota: 'Cada empujón llega a tiempo: la amplitud crece en proporción al tiempo.',
        },
      ]
    : [
        {
          tex: `X = \\frac{F_0}{\\sqrt{(k - m\\,\\omega_f^2)^2 + (b\\,\\omega_f)^2}} = ${udsTex(d.X, 'm', 5)}`,
          nota: b
            ? `Pasado el principio, la masa sigue a la fuerza: ${cif(Math.abs(F0))} N a ${cif(wf)} rad/s, y no a su propio ritmo.`
            : 'Sin rozamiento el movimiento propio no se apaga nunca: se suma a este, y si los dos ritmos se parecen hay pulsaciones.',
        },
      ];

/**
 * The order is that of the reasoning: where the equilibrium lies, the natural rhythm, then what
 * damping and force do to it. The free solution closes the list only when both are zero, since its
 * constant amplitude would not hold otherwise.
 */
export function pasos(mod: Oscila, montaje: Montaje): PasoLab[] {
  const { m, k, b, F0, cuadro } = montaje;
  return [
    ...(cuadro === 'colg' ? [pasoEstira(montaje)] : []),
    pasoRitmo(m, k, mod.datos),
    ...(b ? pasosFreno(mod.datos) : []),
    ...(F0 ? forzados(mod, montaje) : []),
    ...(b || F0 ? [] : pasosLibres(mod.datos)),
  ];
}

/**
 * The first test that matches wins. The force is asked about before the damping, so a damped and
 * driven mass gets the text on resonance, which mentions the damping as well.
 */
export const nota = ({ cuadro, b, F0 }: Montaje): string => {
  if (F0) {
    return 'Con una fuerza que va y viene hay dos movimientos a la vez: el propio, que el rozamiento apaga, y el que impone la fuerza, que se queda. Cerca de ω₀ una fuerza pequeña logra una amplitud enorme: es la resonancia.';
  }
  if (b) {
    return 'El amortiguador frena más cuanto más rápido va la masa, y convierte la energía mecánica en calor. Los amortiguadores de un coche se ajustan cerca del caso crítico.';
  }
  if (cuadro === 'circ') {
    return 'Mira solo la sombra del punto que gira: va deprisa por el centro y se para en los extremos. Eso es un movimiento armónico simple, y por eso aparecen ω, senos y cosenos donde nada da vueltas.';
  }
  // Reached by the free block, on the table or hanging.
  return 'La fuerza del resorte apunta siempre al equilibrio y crece con la distancia (ley de Hooke). La masa llega al centro con velocidad y se pasa: por eso oscila.';
};
