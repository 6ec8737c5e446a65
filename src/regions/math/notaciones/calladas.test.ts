import { expect, test } from 'vitest';
import { deCalladas } from '../../../../tools/notaciones.mjs';
import { FORMULA_BANK } from '../../../datos/simbolos/banco';
import type { AreaFormulas } from '../../../datos/simbolos/tipos';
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

  test.each(Object.values<AreaFormulas>(FORMULA_BANK))(
    'nor does what the program itself offers: $t',
    async ({ items }) => {
      const hablan: string[] = [];
      for (const [nombre, latex] of items) {
        const hoja = new HojaViva();
        hoja.escribe({ latex });
        await hoja.calma();
        const { dicho } = hoja.lee();
        if (dicho) hablan.push(`${nombre}: ${dicho}`);
      }
      expect(hablan).toEqual([]);
    },
  );
});
