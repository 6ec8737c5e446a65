/*
 * Writes the words and formulas that go with a solved mass and spring: the result chips, the steps
 * of the solution and the closing note. All of it is chosen from the model's data, by whether the
 * mass hangs, has a damper, rubs on the table or is joined to two springs. The numbers come ready
 * from the model and are only formatted here, and the steps shared with the oscillator are
 * borrowed from that tab.
 */
import type { ModeloResorte } from '../../../math/fisica/masa-resorte';
import { type ChipLab, LabRegion, type PasoLab } from '../../../regions/lab';
import { uds, udsTex } from '../dibujo';
import { pasoEstira, pasoRitmo, pasosFreno, pasosLibres, REGIMENES } from '../oscilador/escrito';

const { cifTex } = LabRegion;

/** What two springs are together. */
export interface Resortes {
  /**
   * Anything but 'serie' is written up as two springs side by side.
   */
  res: string;
  k1: number;
  k2: number;
}

/**
 * The period and frequency shown are those of the spring alone, so their labels change to "own"
 * once a damper or dry friction takes part. The amplitude appears only without either, since
 * otherwise it does not last. At the critical damping the damped period is left out even if the
 * model gives one.
 */
export function fichas({ datos: d, final }: ModeloResorte, dos: Resortes | null): ChipLab[] {
  return [
    { rot: d.b || d.conSeco ? 'periodo propio T₀' : 'periodo T = 2π√(m/k)', txt: uds(d.T0, 's', 5), clase: 'ok' },
    ...(dos ? [{ rot: 'los dos resortes valen por uno de', txt: uds(d.k, 'N/m', 5) }] : []),
    // with so much damping that nothing swings it is still the spring's own
    { rot: d.b || d.conSeco ? 'frecuencia propia f₀' : 'frecuencia', txt: uds(d.f0, 'Hz', 5) },
    ...(d.colgado ? [{ rot: 'el peso lo estira', txt: uds(d.dl, 'm', 5) }] : []),
    ...(d.b
      ? [
          { rot: 'régimen', txt: REGIMENES[d.regimen], clase: 'ancho' },
          { rot: 'b crítico = 2√(km)', txt: uds(d.bc, 'kg/s', 5) },
          ...(d.Td && d.regimen !== 'critico' ? [{ rot: 'periodo amortiguado', txt: uds(d.Td, 's', 5) }] : []),
        ]
      : []),
    ...(final.motivo === 'reposo'
      ? [{ rot: 'se queda quieta en', txt: `t = ${uds(final.t, 's', 4)} · x = ${uds(final.x, 'm', 4)}` }]
      : []),
    ...(d.conSeco ? [{ rot: 'se sostiene si |x| no pasa de', txt: uds(d.zonaMuerta, 'm', 4) }] : []),
    ...(d.b || d.conSeco ? [] : [{ rot: 'amplitud A', txt: uds(d.A0, 'm', 5) }]),
    { rot: 'energía inicial', txt: uds(d.E0, 'J', 5), title: 'Desde el equilibrio' },
  ];
}

/**
 * k arrives already worked out and must agree with the formula written here. For 100 and 300 N/m
 * it is 30000/400 = 75 in series and 400 in parallel.
 */
function juntos({ res, k1, k2 }: Resortes, k: number): PasoLab {
  const [a, b] = [cifTex(k1), cifTex(k2)];
  return res === 'serie'
    ? {
        tex: `\\frac{1}{k} = \\frac{1}{k_1} + \\frac{1}{k_2} \\;\\Rightarrow\\; k = \\frac{k_1 k_2}{k_1 + k_2} = \\frac{${a} \\cdot ${b}}{${a} + ${b}} = ${udsTex(k, 'N/m', 5)}`,
        nota: 'Uno tras otro, los dos notan la misma fuerza y sus alargamientos se suman: juntos son más blandos que cualquiera de ellos.',
      }
    : {
        tex: `k = k_1 + k_2 = ${a} + ${b} = ${udsTex(k, 'N/m', 5)}`,
        nota: 'Uno junto a otro, los dos se estiran lo mismo y sus fuerzas se suman: juntos son más duros.',
      };
}

/**
 * The dead zone is the stretch where static friction can hold the spring: with μs = 0.3, m = 1, g
 * = 9.8 and k = 20 it reaches 0.147 m to either side. The loss per half swing and the final
 * resting place are told only if the mass moved at all, which is what a final time above zero
 * means.
 */
function seco({ datos: d, final, q }: ModeloResorte): PasoLab[] {
  return [
    {
      tex: `|k\\,x| \\le \\mu_s m g \\;\\Rightarrow\\; |x| \\le \\frac{${cifTex(q.mus)} \\cdot ${cifTex(q.m)} \\cdot ${cifTex(q.g)}}{${cifTex(d.k)}} = ${udsTex(d.zonaMuerta, 'm', 4)}`,
      nota: 'Si la masa se para ahí dentro, el rozamiento estático puede con el resorte y ya no vuelve a salir.',
    },
    ...(d.caidaSemiciclo && final.t > 0
      ? [
          {
            tex: `\\Delta A = \\frac{2\\mu_k m g}{k} = ${udsTex(d.caidaSemiciclo, 'm', 4)}`,
            nota: 'Es lo que pierde la amplitud en cada media oscilación: siempre lo mismo, y no una fracción como con el amortiguador.',
          },
        ]
      : []),
    ...(final.motivo === 'reposo' && final.t > 0
      ? [
          {
            txt: `Se queda quieta en x = ${uds(final.x, 'm', 4)}, a los ${uds(final.t, 's', 4)}${final.x ? ', y no en el centro' : ''}.`,
          },
        ]
      : []),
  ];
}

/**
 * The joining of two springs comes first, because the later steps use the k that it yields. The
 * damper's steps are also told whether sliding friction is absent, and the free ones are kept for
 * a motion that loses nothing.
 */
export function pasos(mod: ModeloResorte, dos: Resortes | null): PasoLab[] {
  const { datos: d } = mod;
  return [
    ...(dos ? [juntos(dos, d.k)] : []),
    ...(d.colgado ? [pasoEstira(d)] : []),
    pasoRitmo(d.m, d.k, d),
    ...(d.b ? pasosFreno(d, !d.fk) : []),
    ...(d.conSeco ? seco(mod) : []),
    ...(d.b || d.conSeco ? [] : pasosLibres(d)),
  ];
}

/** What friction with the table does, beside the damper or alone. */
function notaSeco({ datos: { b, fs, fk }, final }: ModeloResorte): string {
  // The order of these tests matters: without a friction force there is nothing to hold the mass,
  // and a mass that does not start needs no word on how it slides.
  if (!fs) return 'Sin gravedad la masa no aprieta la mesa, y no hay rozamiento con ella.';
  // At rest with a final time of zero: the mass was held from the first instant.
  if (final.motivo === 'reposo' && !final.t) {
    return 'El rozamiento estático puede con el resorte: la masa no llega a arrancar.';
  }
  // Static friction alone: it takes no energy while the mass slides, but can still catch it where
  // it stops.
  if (!fk) {
    return `Mientras desliza, la mesa no frena${b ? ': solo lo hace el amortiguador' : ' y no se pierde energía'}. El rozamiento estático sujeta la masa si se para cerca del equilibrio.`;
  }
  return b
    ? 'Frenan los dos: el amortiguador, más cuanto más deprisa va la masa; el rozamiento con la mesa, siempre igual. Él es quien al final la para de golpe.'
    : 'El rozamiento con la mesa no depende de la rapidez: la amplitud pierde lo mismo en cada vaivén, hasta que la masa se para de golpe y de verdad.';
}

/**
 * Dry friction is asked about before the damper, since its note also covers the two together.
 */
export function nota(mod: ModeloResorte): string {
  const { datos: d } = mod;
  if (d.conSeco) return notaSeco(mod);
  if (d.b) {
    return 'El amortiguador frena más cuanto más deprisa va la masa. Con el valor crítico vuelve al equilibrio lo antes posible sin pasarse: así cierran las puertas con brazo.';
  }
  return d.colgado
    ? 'Colgada oscila con el mismo periodo que sobre la mesa: el peso solo cambia el sitio alrededor del que lo hace.'
    : 'Tira más de la masa: llega más lejos y va más deprisa, pero tarda lo mismo. Para cambiar el periodo hay que cambiar la masa o el resorte.';
}
