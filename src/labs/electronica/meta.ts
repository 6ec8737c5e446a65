/*
 * Describes the op-amp lab as data: its texts, its fields with their defaults, and the conditions
 * that tie a field to a circuit, a model or a wave. The conditions are small functions that read
 * the current fields, so they follow each change without any state of their own. The one active
 * part is the handler of the circuit field, which sets a fitting input from a table when another
 * circuit is chosen.
 */
import { type ClaveOpAmp, OpAmp } from '../../math/circuito/opamp';
import type { LabRegion } from '../../regions/lab';
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * The conditions only read fields, so they ask for nothing but `val`.
 */
type Lab = Pick<LabRegion, 'val'>;
/**
 * Builds a condition: true while field `k` holds one of the values. con('modo', 'real') thus ties
 * GBW and the slew rate to the real model.
 */
const con =
  (k: string, ...valores: string[]) =>
  (lab: Lab): boolean =>
    valores.includes(lab.val(k));
const continua = con('forma', 'continua');
/**
 * Any shape but the constant one has an amplitude and a frequency.
 */
const alterna = (lab: Lab): boolean => !continua(lab);
/**
 * The circuits set by the pair R₁ and R₂; with the defaults of 1 kΩ and 10 kΩ the inverter has a
 * gain of -10.
 */
const dosResistencias = con('cfg', 'inversor', 'noinversor', 'sumador', 'restador', 'schmitt');

/**
 * The circuits offered, and their order, come from OpAmp.CONFIGS. One that is added there appears
 * in the list by itself, but gets a starting input only with a row in ENTRADAS.
 */
const CONFIGS = Object.keys(OpAmp.CONFIGS) as ClaveOpAmp[];

/** An input that shows what each circuit is for: its shape and amplitude. */
const ENTRADAS: Readonly<Record<string, readonly [forma: string, A: string]>> = {
  seguidor: ['seno', '1'],
  inversor: ['seno', '1'],
  noinversor: ['seno', '0.8'],
  sumador: ['seno', '0.5'],
  restador: ['seno', '0.5'],
  integrador: ['cuadrada', '1'],
  derivador: ['triangular', '1'],
  comparador: ['seno', '1'],
  // with less its thresholds are never reached
  schmitt: ['seno', '3'],
};

/**
 * `as const` keeps the keys and options as literal types, which the region class takes through
 * `typeof meta`, while `satisfies` still checks the shape. The defaults are strings as a user
 * would type them, some with a unit.
 */
export const meta = {
  id: 'electronica',
  titulo: 'Electrónica',
  desc: 'El amplificador operacional: seguidor, inversor, no inversor, sumador, restador, integrador, derivador, comparador y Schmitt, ideal o real (ancho de banda y slew rate), con generador y osciloscopio',
  icono: 'fa-solid fa-microchip',
  grupo: 'Física',
  orden: 24,
  w: 640,
  pestanas: [
    {
      id: 'opamp',
      nombre: 'Amplificadores operacionales',
      ayuda:
        'El amplificador operacional amplifica la diferencia entre sus dos entradas con una ganancia enorme; con realimentación negativa se comporta como manda la red de resistencias (ideal: v₊ = v₋, y por sus entradas no entra corriente). Su salida nunca pasa de los rieles ±V_sat: si la fórmula pide más, se recorta. El modelo «real» añade lo que limita a uno de verdad: el ancho de banda (GBW dividido por la ganancia de ruido) y la velocidad máxima de la salida (slew rate).',
      busca:
        'amplificador operacional op-amp opamp inversor no inversor seguidor de tensión sumador restador diferencial integrador derivador comparador Schmitt histéresis saturación slew rate GBW ancho de banda',
      dibujo: 'plano',
      dibujoAntes: true,
      grafica: true,
      leyenda: false,
      campos: [
        {
          k: 'cfg',
          rot: 'montaje',
          tipo: 'sel',
          def: 'inversor',
          opciones: CONFIGS.map((id) => [id, OpAmp.CONFIGS[id].nombre] as const),
          ayuda:
            'Al elegir un montaje se pone una entrada que enseña lo suyo (una cuadrada en el integrador, un triángulo en el derivador, una amplitud que cruce los umbrales del Schmitt); luego se cambia a gusto.',
          // Runs when the circuit changes, with the new one already in `cfg`. It overwrites shape,
          // amplitude and offset, whatever was typed there before; the other fields are left
          // alone.
          alCambiar(lab) {
            const entrada = ENTRADAS[lab.val('cfg')];
            // A circuit without a row in the table keeps the input it finds.
            if (!entrada) return;
            lab.pon('forma', entrada[0]);
            // Chosen to fit the default parts: 0.8 V in the non-inverting circuit gives 11 · 0.8 =
            // 8.8 V, within the rails of 12 V, and 3 V in the Schmitt passes its thresholds of
            // 12/11 = 1.09 V.
            lab.pon('A', entrada[1]);
            // An offset left from before would spoil that: with 2 V more, the same non-inverting
            // circuit would be asked for 30.8 V.
            lab.pon('off', '0');
          },
        },
        {
          k: 'modo',
          rot: 'modelo',
          tipo: 'sel',
          ancho: 'ancho',
          def: 'ideal',
          opciones: [
            ['ideal', 'ideal (v₊ = v₋, con saturación)'],
            ['real', 'real (ancho de banda y slew rate)'],
          ],
        },
        { k: 'Vsat', rot: 'V_sat (V)', def: '12' },
        { k: 'GBW', rot: 'GBW (MHz)', def: '1', si: con('modo', 'real') },
        { k: 'SR', rot: 'slew rate (V/µs)', def: '0.5', si: con('modo', 'real') },
        { k: 'R1', rot: 'R₁ (Ω)', def: '1 kΩ', si: dosResistencias },
        { k: 'R2', rot: 'R₂ (Ω)', def: '10 kΩ', si: dosResistencias },
        { k: 'Rf', rot: 'R_f (Ω)', def: '10 kΩ', si: con('cfg', 'sumador') },
        { k: 'R', rot: 'R (Ω)', def: '10 kΩ', si: con('cfg', 'integrador', 'derivador') },
        { k: 'C', rot: 'C (µF)', def: '0.1', si: con('cfg', 'integrador', 'derivador') },
        {
          k: 'Rfi',
          rot: 'R_f en paralelo con C (Ω; vacío = sin R_f)',
          ph: 'sin R_f',
          si: con('cfg', 'integrador'),
        },
        { k: 'Rs', rot: 'R_s en serie con C (Ω)', def: '1 kΩ', si: con('cfg', 'derivador') },
        { k: 'Vref', rot: 'V_ref (V)', def: '0', si: con('cfg', 'comparador', 'schmitt') },
        {
          k: 'forma',
          rot: 'generador',
          tipo: 'sel',
          def: 'seno',
          opciones: [
            ['seno', 'seno'],
            ['cuadrada', 'cuadrada'],
            ['triangular', 'triangular'],
            ['continua', 'continua'],
          ],
        },
        { k: 'A', rot: 'amplitud A (V)', def: '1', si: alterna },
        { k: 'f', rot: 'frecuencia f (Hz)', def: '1000', si: alterna },
        { k: 'off', rot: 'desplazamiento (V)', def: '0' },
        { k: 'V2', rot: 'entrada v₂, continua (V)', def: '0.5', si: con('cfg', 'sumador', 'restador') },
        {
          k: 'per',
          rot: 'periodos en el osciloscopio',
          tipo: 'sel',
          def: '3',
          opciones: [
            ['2', '2'],
            ['3', '3'],
            ['5', '5'],
            ['10', '10'],
          ],
        },
      ],
    },
  ],
} as const satisfies MetaLab;
