/** A label and the text of each field. */
type Ejemplo<K extends string> = readonly [nombre: string, valores: Readonly<Record<K, string>>];

/**
 * The texts use the decimal comma and prefixes that leeResistencia reads. The first set balances
 * because 100·600 = 200·300 = 60000; with R4 at 500 the products are 50000 and 60000, so R5
 * carries current.
 */
export const EJEMPLOS_PUENTE: readonly Ejemplo<'R1' | 'R2' | 'R3' | 'R4' | 'R5'>[] = [
  ['equilibrado', { R1: '100', R2: '200', R3: '300', R4: '600', R5: '50' }],
  ['sin equilibrar', { R1: '100', R2: '200', R3: '300', R4: '500', R5: '50' }],
  ['galga extensométrica', { R1: '350', R2: '350', R3: '350', R4: '350,7', R5: '10k' }],
  ['todas iguales', { R1: '1k', R2: '1k', R3: '1k', R4: '1k', R5: '1k' }],
];

/**
 * The round rows undo each other: 20, 30, 50 add up to 100 and give 10, 6, 15.
 */
export const EJEMPLOS_KENNELLY: {
  readonly d2y: readonly Ejemplo<'ab' | 'bc' | 'ca'>[];
  readonly y2d: readonly Ejemplo<'a' | 'b' | 'c'>[];
} = {
  d2y: [
    ['números redondos', { ab: '20', bc: '30', ca: '50' }],
    ['tres iguales', { ab: '30', bc: '30', ca: '30' }],
    ['comerciales', { ab: '2,2k', bc: '3,3k', ca: '4,7k' }],
  ],
  y2d: [
    ['números redondos', { a: '10', b: '6', c: '15' }],
    ['tres iguales', { a: '10', b: '10', c: '10' }],
    ['comerciales', { a: '100', b: '220', c: '330' }],
  ],
};
