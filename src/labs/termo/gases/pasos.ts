/*
 * Writes the solution step by step, as TeX with notes, from a state that is already calculated.
 * Only the work and the wrong answer got by using degrees are computed here. `pasos` sends the
 * ideal gas to its own sequence; the other laws give the temperatures in kelvin, the law solved
 * and filled in, the work if it is Boyle's, and n at the end. States hold SI values, and
 * `enUnidades` brings them to the tab's units.
 */
import { Gases } from '../../../math/fisica/gases';
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { type EstadoTab, enUnidades } from './estado';
import { simboloT, unidadTex } from './unidades';

const { trabajoIsotermico } = Gases;
const { cif, cifTex } = LabRegion;

/**
 * The braces round the comma keep TeX from setting a space after it, as it would after a
 * punctuation mark.
 */
const RTEX = '8{,}314\\ \\tfrac{\\text{J}}{\\text{mol} \\cdot \\text{K}}';
const [PA, M3, K, MOL] = ['\\ \\text{Pa}', '\\ \\text{m}^3', '\\ \\text{K}', '\\ \\text{mol}'];

/** R and n are written shorter than they are calculated with. */
const MAS_CIFRAS =
  'La cuenta lleva más cifras que las escritas (R = 8,314463): las últimas de la tuya pueden ser otras.';

const MOTIVO =
  'Las leyes de los gases miden la temperatura desde el cero absoluto (−273,15 °C). En °C el 0 es solo el hielo fundiéndose: un cociente con °C da un resultado falso (y con 0 °C, una división entre cero).';

/** A temperature in the chosen scale, and what that is in kelvin. */
function enKelvin(e: EstadoTab, nombre: string, T: number): string {
  // In kelvin there is nothing to convert, so the value is written once.
  if (e.uT === 'K') return `${nombre} = ${cifTex(T, 6)}${K}`;
  const escrita = enUnidades(e).T({ P: 0, V: 0, T });
  // Only °C shows the sum, with a negative reading in brackets: −10 °C becomes (−10) + 273,15 =
  // 263,15 K. Another scale goes straight to the result.
  const cuenta =
    e.uT === 'C' ? `${escrita < 0 ? `\\left(${cifTex(escrita, 6)}\\right)` : cifTex(escrita, 6)} + 273{,}15 = ` : '';
  return `${nombre} = ${cifTex(escrita, 6)}\\ \\text{${simboloT(e.uT)}} = ${cuenta}${cifTex(T, 6)}${K}`;
}

function delIdeal(e: EstadoTab): PasoLab[] {
  const { inc, s1, n, uP, uV, uT } = e;
  const u = enUnidades(e);
  // All four are already known, the unknown too, so each formula below can be written out in full
  // and `inc` picks the one to show.
  const [P, V, T, N] = [cifTex(s1.P, 6) + PA, cifTex(s1.V, 4) + M3, cifTex(s1.T, 6) + K, cifTex(n, 4) + MOL];
  const enP = uP === 'Pa' ? '' : ` = ${cifTex(u.P(s1), 5)}${unidadTex(uP)}`;
  const enT = uT === 'K' ? '' : ` = ${cifTex(u.T(s1), 5)}\\ \\text{${simboloT(uT)}}`;
  const despejada = {
    P: `P = \\frac{nRT}{V} = \\frac{${N} \\cdot ${RTEX} \\cdot ${T}}{${V}} = ${P}${enP}`,
    V: `V = \\frac{nRT}{P} = \\frac{${N} \\cdot ${RTEX} \\cdot ${T}}{${P}} = ${V} = ${cifTex(u.V(s1), 5)}${unidadTex(uV)}`,
    T: `T = \\frac{PV}{nR} = \\frac{${P} \\cdot ${V}}{${N} \\cdot ${RTEX}} = ${T}${enT}`,
    n: `n = \\frac{PV}{RT} = \\frac{${P} \\cdot ${V}}{${RTEX} \\cdot ${T}} = ${N}`,
  };
  // When T is the unknown, the step to kelvin is left out: it would give the answer away before
  // the formula.
  return [
    ...(inc === 'T'
      ? []
      : [
          {
            tex: enKelvin(e, 'T', s1.T),
            nota: 'La temperatura SIEMPRE en kelvin: la ley mide desde el cero absoluto.',
          },
        ]),
    {
      tex: 'PV = nRT',
      nota: 'Con R = 8,314 J/(mol·K) todo va en el SI: 1 atm = 101 325 Pa, 1 L = 10⁻³ m³ (y Pa·m³ = J).',
    },
    { tex: despejada[inc!], nota: `Se despeja la incógnita y se sustituye en el SI. ${MAS_CIFRAS}` },
  ];
}

/** What one would get who forgets the kelvin; nothing where it would be right, or could not be worked out. */
function conGrados(e: EstadoTab, k: 'V' | 'P'): string {
  // Multiplies by the ratio of the readings in degrees instead of kelvin. With 2 L going from 20
  // °C to 40 °C it gives 4 L, while the true volume is about 2,136 L.
  const { s1, s2, uT } = e;
  const u = enUnidades(e);
  const [t1, t2] = [u.T(s1), u.T(s2)];
  // In kelvin the ratio is right, and a first reading of 0 would be a division by zero.
  if (uT === 'K' || t1 === 0) return '';
  const [falso, cierto] = [u[k](s1) * (t2 / t1), u[k](s2)];
  // When the temperature does not change both ratios are 1 and there is no mistake to show.
  if (Math.abs(falso - cierto) <= 1e-9 * Math.abs(cierto)) return '';
  return ` Con ${simboloT(uT)} tal cual saldría ${cif(falso, 4)} ${k === 'V' ? e.uV : e.uP}: ¡falso!`;
}

/** What is said of a quantity that falls, stays or rises. */
const segun = (antes: number, luego: number, [baja, igual, sube]: readonly [string, string, string]): string =>
  Math.abs(luego - antes) <= 1e-9 * antes ? igual : luego < antes ? baja : sube;

function deLaLey(e: EstadoTab): PasoLab[] {
  const { s1, s2, uP, uV } = e;
  const u = enUnidades(e);
  // Pressures and volumes may stay in the tab's units because their units cancel in the ratios.
  // Temperatures must be in kelvin, since a shifted zero does not cancel.
  const [P1, P2] = [s1, s2].map((s) => cifTex(u.P(s), 5) + unidadTex(uP));
  const [V1, V2] = [s1, s2].map((s) => cifTex(u.V(s), 5) + unidadTex(uV));
  const [T1, T2] = [s1, s2].map((s) => cifTex(s.T, 6) + K);
  switch (e.ley) {
    case 'boyle':
      return [
        {
          tex: 'P_1 V_1 = P_2 V_2 \\;\\Rightarrow\\; P_2 = \\frac{P_1 V_1}{V_2}',
          nota: 'Ley de Boyle-Mariotte (T y n constantes).',
        },
        {
          tex: `P_2 = \\frac{${P1} \\cdot ${V1}}{${V2}} = ${P2}`,
          nota: segun(s1.V, s2.V, [
            'Menos volumen y la misma temperatura: las moléculas chocan más a menudo con el émbolo y la presión sube.',
            'El volumen no cambia, y la presión tampoco.',
            'Más volumen y la misma temperatura: los choques contra el émbolo se espacian y la presión baja.',
          ]),
        },
      ];
    // The note joins two parts: what the molecules do, chosen by how T changes, and the false
    // volume that degrees would give, which may be empty. Gay-Lussac does the same with the
    // pressure.
    case 'charles':
      return [
        {
          tex: '\\frac{V_1}{T_1} = \\frac{V_2}{T_2} \\;\\Rightarrow\\; V_2 = V_1 \\cdot \\frac{T_2}{T_1}',
          nota: 'Ley de Charles (P y n constantes).',
        },
        {
          tex: `V_2 = ${V1} \\cdot \\frac{${T2}}{${T1}} = ${V2}`,
          nota: `${segun(s1.T, s2.T, [
            'Al enfriar, las moléculas van más despacio y el émbolo baja hasta que la presión vuelve a ser la de las pesas.',
            'La temperatura no cambia, y el volumen tampoco.',
            'Al calentar, las moléculas van más rápido y el gas empuja el émbolo hasta que la presión vuelve a ser la de las pesas.',
          ])}${conGrados(e, 'V')}`,
        },
      ];
    case 'gay':
      return [
        {
          tex: '\\frac{P_1}{T_1} = \\frac{P_2}{T_2} \\;\\Rightarrow\\; P_2 = P_1 \\cdot \\frac{T_2}{T_1}',
          nota: 'Ley de Gay-Lussac (V y n constantes).',
        },
        {
          tex: `P_2 = ${P1} \\cdot \\frac{${T2}}{${T1}} = ${P2}`,
          nota: `${segun(s1.T, s2.T, [
            'El émbolo está trabado: las moléculas más lentas chocan menos veces y menos fuerte, y la presión baja.',
            'La temperatura no cambia, y la presión tampoco.',
            'El émbolo está trabado: las moléculas más rápidas chocan más veces y más fuerte, y la presión sube.',
          ])}${conGrados(e, 'P')}`,
        },
      ];
    // Only the combined law gets here, because `pasos` has already returned for the ideal gas.
    default:
      return [
        {
          tex: '\\frac{P_1 V_1}{T_1} = \\frac{P_2 V_2}{T_2} \\;\\Rightarrow\\; P_2 = P_1 \\cdot \\frac{V_1}{V_2} \\cdot \\frac{T_2}{T_1}',
          nota: 'Ley combinada (solo n constante): junta Boyle (el cociente de volúmenes) y Gay-Lussac (el de temperaturas).',
        },
        { tex: `P_2 = ${P1} \\cdot \\frac{${V1}}{${V2}} \\cdot \\frac{${T2}}{${T1}} = ${P2}` },
      ];
  }
}

function trabajo({ s1, s2, n }: EstadoTab): PasoLab {
  // P₁V₁ stands for the nRT of the written formula. At 101 325 Pa, going from 1 L to 2 L, that is
  // 101,325 J · ln 2, about 70,2 J; a compression makes the logarithm, and so W, negative. If W is
  // 0 the remark about rounding is left out.
  const W = trabajoIsotermico(s1.P, s1.V, s2.V);
  return {
    tex: `W = nRT \\ln\\frac{V_2}{V_1} = ${cifTex(n, 4)}${MOL} \\cdot ${RTEX} \\cdot ${cifTex(s1.T, 6)}${K} \\cdot \\ln ${cifTex(s2.V / s1.V, 4)} = ${cifTex(W, 5)}\\ \\text{J}`,
    nota: `Trabajo hecho POR el gas (el área bajo la isoterma): ${segun(s1.V, s2.V, [
      'negativo, porque al comprimirlo es el émbolo quien trabaja sobre el gas (y el baño se lleva ese calor para que T no cambie).',
      'ninguno, porque el émbolo no se mueve.',
      'positivo, el gas empuja el émbolo y toma del baño el calor que gasta.',
    ])}${W ? ` ${MAS_CIFRAS}` : ''}`,
  };
}

export function pasos(e: EstadoTab): PasoLab[] {
  const { ley, s1, s2, n, uT } = e;
  if (ley === 'ideal') return delIdeal(e);
  // Boyle keeps T constant, so T₂ would only repeat T₁.
  const temperaturas = [enKelvin(e, 'T_1', s1.T), ...(ley === 'boyle' ? [] : [enKelvin(e, 'T_2', s2.T)])];
  return [
    {
      tex: `\\begin{array}{l}${temperaturas.join(' \\\\ ')}\\end{array}`,
      nota: uT === 'K' ? 'Ya está en kelvin: la escala que empieza en el cero absoluto.' : MOTIVO,
    },
    ...deLaLey(e),
    ...(ley === 'boyle' ? [trabajo(e)] : []),
    {
      tex: `n = \\frac{P_1 V_1}{R T_1} = \\frac{${cifTex(s1.P, 6)}${PA} \\cdot ${cifTex(s1.V, 4)}${M3}}{${RTEX} \\cdot ${cifTex(s1.T, 6)}${K}} = ${cifTex(n, 4)}${MOL}`,
      nota: 'PV = nRT en el SI (1 atm = 101 325 Pa, 1 L = 10⁻³ m³). n no cambia: el gas no entra ni sale.',
    },
  ];
}
