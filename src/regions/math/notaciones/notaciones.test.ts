import { expect, test } from 'vitest';
import { acierta, deTabla, dibujadas, juicio, TABLAS } from '../../../../tools/notaciones.mjs';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { HojaViva } from './hoja-viva.prueba';

const dibujada = dibujadas();

// Notations of schoolbooks, each with what it must come to: `tools/notaciones.mjs` says what the columns are.
conMotor('notations of schoolbooks', () => {
  for (const tabla of TABLAS)
    for (const [i, { arriba, filas }] of deTabla(tabla).entries())
      test(`${tabla}, sheet ${i + 1}: ${filas[0]!.teclas}`, async () => {
        const lugar = arriba.join(' | ');
        const hoja = new HojaViva();
        for (const linea of arriba) hoja.escribe(dibujada(linea, lugar));
        await hoja.calma();
        const mal: string[] = [];
        for (const fila of filas) {
          hoja.escribe(dibujada(fila.teclas, lugar));
          await hoja.calma();
          const leida = hoja.lee();
          const pulsadas = (await hoja.pulsaTodos()).map((p) => ({
            bien: acierta(fila, p),
            sinValor: !!p.error || (p.si === undefined && !/[=→]/.test(p.visto)),
          }));
          const es = juicio(fila, leida, pulsadas);
          // where a reader could doubt, words in sight with a button for the other reading will do
          if (es !== 'right' && !(es === 'in sight' && !fila.leido)) mal.push(`${fila.teclas} (${es}): ${leida.visto}`);
          hoja.deshaz();
        }
        expect(mal, lugar).toEqual([]);
      });
});
