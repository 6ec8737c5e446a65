import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { hojaCon } from '../notaciones/hoja-viva.prueba';

const r = String.raw;

conMotor('an equation that was solved in a system below it', () => {
  test.each([[['p=3h', r`p+12=2\left(h+12\right)`]], [[r`x_1=80\cdot t`, r`x_2=300-120\cdot t`, 'x_1=x_2']]])(
    '%j stays one where the data of the next exercise get their values',
    async (lineas) => {
      const hoja = await hojaCon(...lineas);
      hoja.pulsaBoton(-1, 'Resolverlas juntas');
      await hoja.calma();
      const sistema = hoja.lee().visto;
      expect(hoja.lee(0).dicho).toBe('');
      for (const latex of [r`t=15\,min`, r`v=100\,km/h`, r`d=v\cdot t=`]) hoja.escribe({ latex });
      await hoja.calma();
      hoja.pulsaBoton(-1, 'Cambiar todas');
      await hoja.calma();
      expect(hoja.lee().visto).toContain('25 km');
      for (const i of lineas.slice(0, -1).keys()) expect(hoja.lee(i)).toMatchObject({ si: undefined, dicho: '' });
      expect(hoja.lee(lineas.length - 1).visto).toBe(sistema);
    },
  );
});
