import { expect, test } from 'vitest';
import { acierta, deLecciones, dibujadas } from '../../../../tools/notaciones.mjs';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { HojaViva, type Leida } from './hoja-viva.prueba';

const dibujada = dibujadas();
type Fila = ReturnType<typeof deLecciones>[number]['filas'][number];

// Whole lessons, a formula below the other as a class writes them. Data with «=» alone get their values by one press.
conMotor('lessons', () => {
  for (const { titulo, filas } of deLecciones())
    test(`lesson: ${titulo}`, async () => {
      const hoja = new HojaViva();
      for (const { teclas } of filas) hoja.escribe(dibujada(teclas, `# ${titulo}`));
      await hoja.calma();
      const mal = (vale: (fila: Fila, leida: Leida) => boolean): string[] =>
        filas.flatMap((fila: Fila, i: number) => {
          const leida = hoja.lee(i);
          return !fila.luego.pide || vale(fila, leida)
            ? []
            : [`${fila.teclas} [${fila.luego.pide}]: ${leida.si ?? ''} ${leida.visto}`];
        });
      // what waits for its data has to say so
      const alEscribir = mal((fila, leida) =>
        fila.pide ? acierta(fila, leida) : !!leida.dicho || acierta(fila.luego, leida),
      );
      expect(alEscribir).toEqual([]);
      await hoja.daValores();
      expect(mal(({ luego }, leida) => acierta(luego, leida))).toEqual([]);
    });
});
