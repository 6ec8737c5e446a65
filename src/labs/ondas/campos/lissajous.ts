/*
 * Describes the form of the Lissajous figures and the behaviour of its two rows of buttons. The
 * buttons keep no value of their own: pressing one writes into the frequency or phase fields, and
 * the lit one is found by reading those fields back. A value typed by hand therefore lights the
 * matching button too. The tables above the form serve both directions, so a new ratio or phase is
 * added in one place.
 */
import type { LabRegion } from '../../../regions/lab';
import type { Opcion, PestanaLab } from '../../../regions/lab/tipos';

/** Ratios with a button each. */
const RELACIONES: readonly (readonly [valor: string, fy: number, fx: number])[] = [
  ['1a1', 1, 1],
  ['2a1', 2, 1],
  ['1a2', 1, 2],
  ['3a1', 3, 1],
  ['3a2', 3, 2],
  ['4a3', 4, 3],
  ['5a4', 5, 4],
];

/** Almost simple ones, whose figure turns. */
const CASI = {
  casi: { fx: '1', fy: '1.01', dice: 'Frecuencias casi iguales' },
  casi2: { fx: '1.01', fy: '2', dice: 'Frecuencias casi 2 : 1' },
} as const;

/**
 * Strings, because the same values are button keys, field contents and, with a degree sign,
 * labels.
 */
const DESFASES = ['0', '45', '90', '135', '180'] as const;

/** An angle in degrees, from 0 to less than a turn. */
export const reduceGrados = (g: number): number => ((g % 360) + 360) % 360;

/**
 * A field half typed or wrong must not break the buttons. NaN fails every comparison made with it
 * below, so no button is lit.
 */
const leido = (lab: LabRegion, k: string): number => {
  try {
    return lab.numero(k);
  } catch {
    return Number.NaN;
  }
};

/**
 * Writes both frequencies and returns the sentence that tells of the change; an unknown key
 * returns null and leaves the fields alone.
 */
function ponRelacion(lab: LabRegion, valor: string): string | null {
  // `hasOwn` keeps inherited names such as "toString" from passing for a key of the table.
  const casi = Object.hasOwn(CASI, valor) ? CASI[valor as keyof typeof CASI] : null;
  if (casi) {
    lab.pon('lfx', casi.fx);
    lab.pon('lfy', casi.fy);
    return casi.dice;
  }
  const fila = RELACIONES.find(([suyo]) => suyo === valor);
  if (!fila) return null;
  // The table holds fy before fx, as the ratio is read; swapping them would turn 3 : 2 into 2 : 3.
  const [, fy, fx] = fila;
  lab.pon('lfy', fy);
  lab.pon('lfx', fx);
  return `Relación fᵧ : fₓ = ${fy} : ${fx}`;
}

/** The same ratio counts at any scale; what turns is told by its very numbers. */
function relacionActiva(lab: LabRegion): string | null {
  const [fx, fy] = [leido(lab, 'lfx'), leido(lab, 'lfy')];
  // Besides NaN this rejects 0, since two zero frequencies would satisfy the products below for
  // every ratio.
  if (!(fx > 0 && fy > 0)) return null;
  // Exact equality, and before the simple ratios: 1 and 1.01 light the button, while 2 and 2.02,
  // the same ratio, do not.
  const casi = Object.entries(CASI).find(([, c]) => Number(c.fx) === fx && Number(c.fy) === fy);
  if (casi) return casi[0];
  // Cross products avoid a division: fy = 4.5 and fx = 3 give 4.5 · 2 − 3 · 3 = 0 and light 3 : 2.
  // The tolerance only absorbs rounding and grows with the frequencies; 1.01 against 1 misses 1 :
  // 1 by 0.01, far beyond it.
  return RELACIONES.find(([, Fy, Fx]) => Math.abs(fy * Fx - fx * Fy) <= 3e-12 * Math.max(fx, fy))?.[0] ?? null;
}

function ponDesfase(lab: LabRegion, valor: string): string | null {
  // The cast only widens the type so that `includes` accepts any string. A value outside the list
  // changes nothing.
  if (!(DESFASES as readonly string[]).includes(valor)) return null;
  lab.pon('ldel', valor);
  return `Desfase δ = ${valor}°`;
}

const desfaseActivo = (lab: LabRegion): string | null => {
  // Whole turns are removed first: 405 lights 45 and −180 lights 180, while −45 becomes 315 and
  // lights none.
  const g = reduceGrados(leido(lab, 'ldel'));
  return DESFASES.find((d) => Math.abs(Number(d) - g) < 1e-9) ?? null;
};

/**
 * The starting values agree with the buttons: fₓ = 2 and fᵧ = 3 light 3 : 2, and δ = 90 lights
 * 90°. `lrel` and `ldelb` have no default because their state comes from `activo`. The two nearly
 * simple ratios are written out by hand in the options, so their keys must match those of `CASI`,
 * and their texts its numbers.
 */
export const lissajous = {
  id: 'lissajous',
  nombre: 'Figuras de Lissajous',
  ayuda:
    'Un punto que oscila a la vez en horizontal, x(t) = Aₓ·sen(2π fₓ t), y en vertical, y(t) = Aᵧ·sen(2π fᵧ t + δ), como en un osciloscopio X-Y. Arrastra las asas Aₓ y Aᵧ del rectángulo y gira la perilla de la esquina para cambiar el desfase. La relación de frecuencias se lee contando toques: nₓ con un lado horizontal y nᵧ con uno vertical, nₓ / nᵧ = fᵧ / fₓ. Con 1 : 1 sale una recta, una elipse o una circunferencia, y su corte con el eje vertical da el desfase: sen δ = y₀ / Aᵧ. Con frecuencias casi iguales la figura gira despacio.',
  busca:
    'Lissajous osciloscopio XY X-Y oscilaciones perpendiculares MAS perpendiculares composición de movimientos armónicos relación de frecuencias desfase diferencia de fase elipse circunferencia tangencias Bowditch',
  dibujo: 'plano',
  dibujoAntes: true,
  iguales: true,
  leyenda: false,
  vistaPlegada: true,
  alto: true,
  campos: [
    {
      k: 'lAx',
      rot: 'amplitud Aₓ (cm)',
      def: '4',
      ancho: 'medio',
      ayuda:
        'La amplitud del movimiento horizontal (también se arrastra el asa del lado derecho del rectángulo). En un osciloscopio serían divisiones.',
    },
    {
      k: 'lAy',
      rot: 'amplitud Aᵧ (cm)',
      def: '3',
      ancho: 'medio',
      ayuda: 'La amplitud del movimiento vertical (también se arrastra el asa del lado de arriba).',
    },
    {
      k: 'lfx',
      rot: 'frecuencia fₓ (Hz)',
      def: '2',
      ancho: 'medio',
      ayuda: 'La frecuencia de la señal horizontal. Se admiten decimales y expresiones (sqrt(2)).',
    },
    { k: 'lfy', rot: 'frecuencia fᵧ (Hz)', def: '3', ancho: 'medio', ayuda: 'La frecuencia de la señal vertical.' },
    {
      k: 'lrel',
      rot: 'relación fᵧ : fₓ',
      tipo: 'botones',
      ancho: 'ancho',
      opciones: [
        ...RELACIONES.map(([valor, fy, fx]): Opcion => [valor, `${fy} : ${fx}`, `fᵧ = ${fy} Hz y fₓ = ${fx} Hz`]),
        ['casi', '1 : 1,01', 'fₓ = 1 Hz y fᵧ = 1,01 Hz: casi iguales, la elipse gira despacio'],
        ['casi2', '2 : 1,01', 'fₓ = 1,01 Hz y fᵧ = 2 Hz: casi 2 : 1, el ocho gira despacio'],
      ],
      alPulsar: ponRelacion,
      activo: relacionActiva,
    },
    {
      k: 'ldel',
      rot: 'desfase δ (°, y adelantada)',
      def: '90',
      ayuda: 'El desfase de y respecto de x, en grados (también se gira con la perilla de la esquina del dibujo).',
    },
    {
      k: 'ldelb',
      rot: 'desfase δ',
      tipo: 'botones',
      ancho: 'ancho',
      opciones: DESFASES.map((d): Opcion => [d, `${d}°`]),
      alPulsar: ponDesfase,
      activo: desfaseActivo,
    },
    { k: 'lfig', rot: 'figura completa (tenue)', tipo: 'chk', def: '1' },
    { k: 'ltang', rot: 'tangencias con el rectángulo', tipo: 'chk', def: '1' },
    { k: 'lsen', rot: 'señales x(t) e y(t) a los lados', tipo: 'chk', def: '1' },
    { k: 'lmed', rot: '1 : 1: ejes de la elipse y corte y₀', tipo: 'chk', def: '1' },
  ],
} as const satisfies PestanaLab;
