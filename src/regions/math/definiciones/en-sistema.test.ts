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

conMotor('a system below older values of its letters', () => {
  const casos = [
    ...['xy', 'ab', 'pq'].flatMap((l) => [
      [l, l],
      [l, l[0]!],
      [l, l[1]!],
    ]),
  ] as [string, string][];
  test.each(casos)(
    'of %s, where %s has one, is what each press beside its equations leads to',
    async (letras, viejas) => {
      const [x, y] = letras;
      const escritas = [...[...viejas].map((l, i) => String.raw`${l}\coloneq${i + 1}`), `${x}+${y}=10`];
      const pulsables = (await hojaCon(...escritas)).botones(-1);
      for (const boton of [null, ...pulsables]) {
        const hoja = await hojaCon(...escritas);
        if (boton) hoja.pulsaBoton(-1, boton);
        await hoja.calma();
        hoja.escribe({ latex: `2${x}+${y}=16` });
        await hoja.calma();
        hoja.pulsaBoton(-1, 'Resolverlas juntas');
        await hoja.calma();
        expect(hoja.lee().visto.split(', ').sort()).toEqual([`${x} = 6`, `${y} = 4`]);
        // no other x above it, nor a press for one
        expect(hoja.lee(-2).visto).not.toMatch(/= \d+$/);
        expect(hoja.botones(-2)).toEqual([]);
      }
    },
  );
});

conMotor('a datum below a law that was asked for a letter', () => {
  test('is no system with it, be its unit called like its name', async () => {
    const exercise = [
      r`I\coloneq2\,A`,
      r`R\coloneq10\,\Omega`,
      r`V\coloneq50\,V`,
      r`V=I\cdot R`,
      r`V=I\cdot R\to R`,
      'V=12V',
    ];
    expect((await hojaCon(...exercise)).botones(-1)).not.toContain('Resolverlas juntas');
  });
});

conMotor('a law of the market below an older price', () => {
  const dicho = async (...lineas: string[]) => {
    const hoja = await hojaCon(...lineas);
    return { ...hoja.notas(), boton: hoja.botones(-1).at(-1) };
  };
  test.each([
    [r`p\coloneq50`, 'Q_d=8250-325p', 'p'],
    [r`p\coloneq50`, 'D=8250-325p', 'p'],
    [r`p\coloneq2`, 'Q_o=-500+100p', 'p'],
    [r`Q\coloneq60`, 'P=100-2Q', 'Q'],
  ])('%s above %s: less than nothing is no amount, and one press leads to the law', async (precio, ley, letra) => {
    const { avisos, aLaVista, boton } = await dicho(precio, ley);
    expect([avisos[0], aLaVista, boton]).toEqual([
      expect.stringMatching(`^«${letra}» entró con su valor de más arriba`),
      true,
      `Con la letra ${letra}`,
    ]);
  });
  test.each([
    [r`p\coloneq20`, 'Q_d=8250-325p'],
    [r`p\coloneq50`, 'Q_d=8250-325p='],
    [r`t\coloneq5`, 'x=20-5t'],
    [r`p\coloneq3`, 'q=4-2p'],
  ])('%s above %s is in no doubt', async (...hoja) => expect((await dicho(...hoja)).avisos).toEqual([]));
});
