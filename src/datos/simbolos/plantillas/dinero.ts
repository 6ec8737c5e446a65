/*
 * Holds the money templates as plain data, from percentages to loan payments. The rows all carry
 * example values and a result, so the tests evaluate each formula and nombres can build a recipe
 * for it.
 */
import type { FuentePlantillas } from '../tipos';
import { TITULOS } from './titulos';

/**
 * Where the percent sign is in the template, the rate is typed as 15 and not as 0.15: 200·(1 +
 * 15%) = 230. The rows that ask for a percentage multiply by 100 instead and give a bare number.
 * The loan payment needs the rate twice, before the number of payments: 1000·10% / (1 − 1.1⁻¹) =
 * 1100. A rate of 0 makes that divisor zero, and also the one in the doubling time, where ln(1) =
 * 0.
 */
export const DINERO: FuentePlantillas = {
  id: 'dinero',
  t: TITULOS.dinero,
  ic: '\\%',
  kw: 'porcentaje descuento aumento interes simple compuesto prestamo cuota capital regla tres proporcion dinero finanzas',
  filas: [
    [
      'Subir un porcentaje',
      '#?\\cdot\\left(1+#?\\%\\right)',
      'La cantidad y el tanto por ciento: un precio con su IVA.',
      '200 | 15',
      '230',
    ],
    ['Rebajar un porcentaje', '#?\\cdot\\left(1-#?\\%\\right)', 'La cantidad y el descuento.', '200 | 15', '170'],
    ['Qué porcentaje es', '100\\cdot\\frac{#?}{#?}', 'La parte y el total.', '30 | 120', '25'],
    [
      'Cambio en porcentaje',
      '100\\cdot\\frac{#?-#?}{#?}',
      'El valor nuevo, el viejo y otra vez el viejo.',
      '250 | 200 | 200',
      '25',
    ],
    ['Regla de tres', '\\frac{#?\\cdot#?}{#?}', 'Si a 3 les tocan 12, a 5 les tocan 12·5 entre 3.', '12 | 5 | 3', '20'],
    [
      'Reparto proporcional',
      '#?\\cdot\\frac{#?}{#?+#?}',
      'Lo que se reparte, la parte de uno, y las partes de los dos.',
      '90 | 2 | 2 | 1',
      '60',
    ],
    [
      'Interés simple',
      '#?\\cdot#?\\%\\cdot#?',
      'El capital, el tanto por ciento al año y los años.',
      '1000 | 5 | 3',
      '150',
    ],
    [
      'Capital con interés compuesto',
      '#?\\cdot\\left(1+#?\\%\\right)^{#?}',
      'El capital, el tanto por ciento de cada período y cuántos períodos.',
      '1000 | 5 | 2',
      '1102.5',
    ],
    [
      'Valor de hoy',
      '\\frac{#?}{\\left(1+#?\\%\\right)^{#?}}',
      'Lo que hay que poner ahora para tener esa cantidad: la cantidad, el tanto por ciento y los períodos.',
      '1102.5 | 5 | 2',
      '1000',
    ],
    [
      'Cuota de un préstamo',
      '\\frac{#?\\cdot#?\\%}{1-\\left(1+#?\\%\\right)^{-#?}}',
      'El préstamo, el tanto por ciento de cada cuota dos veces y cuántas cuotas.',
      '1000 | 10 | 10 | 1',
      '1100',
    ],
    [
      'Tiempo para doblar',
      '\\frac{\\ln\\left(2\\right)}{\\ln\\left(1+#?\\%\\right)}',
      'Los períodos que tarda en doblarse un capital con ese tanto por ciento.',
      '100',
      '1',
    ],
    ['Precio sin impuesto', '\\frac{#?}{1+#?\\%}', 'El precio final y el impuesto.', '58 | 16', '50'],
  ],
};
