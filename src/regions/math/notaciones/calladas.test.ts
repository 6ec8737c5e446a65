import { expect, test } from 'vitest';
import { deCalladas } from '../../../../tools/notaciones.mjs';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { HojaViva } from './hoja-viva.prueba';

conMotor('right lines on full sheets need no word', () => {
  for (const { titulo, lineas } of deCalladas())
    test(titulo, async () => {
      const hoja = new HojaViva();
      for (const latex of lineas) hoja.escribe({ latex });
      await hoja.calma();
      const hablan = lineas.flatMap((latex: string, i: number) => {
        const { dicho } = hoja.lee(i);
        return dicho ? [`${latex}: ${dicho}`] : [];
      });
      expect(hablan).toEqual([]);
    });
});
