import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { hojaCon } from './hoja-viva.prueba';

const r = String.raw;

conMotor('what is said beside a value that hangs on a found one', () => {
  // the older value of the letter gave way above, also where the formula fails as it is drawn
  test.each([
    [
      [r`v\coloneq3\,m/s`, r`2v=4\cdot10^6\,m/s\to v`, r`m\coloneq9{,}11\cdot10^{-31}\,kg`],
      [r`q\coloneq1{,}6\cdot10^{-19}\,C`, r`B\coloneq0{,}003\,T`, r`R=\frac{m\cdot v}{q}\cdot B=mm`],
      ['Son 3,796 mm', 3.79583e-3],
    ],
    [
      [r`V\coloneq100\,V`, r`2V=30\,m^3\to V`],
      [r`u\coloneq11\,V`, r`\frac{u}{230}\,V=\%`],
      ['Son 4,783 %', 0.0478261],
    ],
    // the blank before the V has ended the fraction
    [[r`V\coloneq12\,V`], [r`u\coloneq11\,V`, r`\frac{u}{230}V=\%`], ['Son 4,783 %', 0.0478261]],
    [
      [r`A\coloneq21\,m^2`, r`2A=6\,m^2\to A`, r`F\coloneq140\,N`, r`2F=40\,N\to F`, r`m\coloneq7\,kg`],
      [r`2m=10\,kg\to m`, r`\frac{F\cdot A}{2}\,m^2=N`],
      ['Son 30 N', 30],
    ],
  ])('below %j, %j is worth what its button promises', async (arriba, lineas, [boton, valor]) => {
    const pulsadas = await (await hojaCon(...arriba, ...lineas)).pulsaTodos();
    expect(pulsadas.map((p) => [p.boton, Number(p.si!.toPrecision(6))])).toContainEqual([boton, valor]);
  });

  const ENERGIA = [r`m\coloneq2\,kg`, r`v\coloneq3\,m/s`, r`h\coloneq5\,m`, r`m\cdot g\cdot h=\frac12\cdot m\cdot v^2`];
  test.each([
    [[r`P\coloneq m\cdot g=`], 19.6],
    // through a definition, and through what another equation has found with it
    [[r`P\coloneq m\cdot g`, r`W\coloneq P\cdot h`], 98],
    [[r`h=\frac12\cdot g\cdot t^2`, r`v_f=g\cdot t=`], 9.89949],
  ])('a g that came out in doubt is doubted in %j too, and the same press mends it', async (debajo, valor) => {
    const hoja = await hojaCon(...ENERGIA, ...debajo);
    for (const i of debajo.keys())
      expect(hoja.lee(i + 4).dicho).toMatch(/Calculado con g = 0,9 m\/s².* g = 9,8 m\/s²$/);
    const [pulsada] = await hoja.pulsaTodos();
    expect(pulsada!.si).toBeCloseTo(valor, 4);
  });

  const CAIDA = [r`t\coloneq15\,s`, r`h\coloneq20\,m`];
  test.each([
    // an equation has found a g only for want of the one that was given
    [r`g=9{,}8\,m/s^2`, [r`v=g\cdot t=`, r`p=2\,kg\cdot v=`], /todavía no tienen? valor Cambiar todas$/, 294],
    [r`g\coloneq9{,}8\,m/s^2`, [r`v=g\cdot t=`, r`p=2\,kg\cdot v=`], /de antes, t = 15 s Resolver para t$/, 39.598],
  ])('below a fall with %s, %j say what their equation lacks', async (g, debajo, dicho, valor) => {
    const hoja = await hojaCon(...CAIDA, g, r`h=\frac12\cdot g\cdot t^2`, ...debajo);
    for (const i of debajo.keys()) expect(hoja.lee(i + 4).dicho).toMatch(dicho);
    expect((await hoja.pulsaTodos()).at(-1)!.si).toBeCloseTo(valor, 3);
  });

  test('an answer that was chosen by hand is doubted wherever it counts, once its equation has others', async () => {
    const hoja = await hojaCon(r`c\coloneq5`, r`x^2-c\cdot x+6=0`, '2x=', r`y\coloneq x+1`, '2y=');
    hoja.pulsaBoton(2, 'Con x = 3');
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: 8, dicho: '' });
    hoja.cambia(0, r`c\coloneq7`);
    await hoja.calma();
    expect(hoja.lee().dicho).toBe('Calculado con x = 3 Con x = 1 Con x = 6');
    expect((await hoja.pulsaTodos()).map((p) => p.si)).toEqual([4, 14]);
  });

  test('below an equation that lacks a datum, the value of another exercise says that it is one', async () => {
    const arriba = [r`P\coloneq2\,atm`, r`u=v\cdot a`, r`n=\frac{36\,g}{18\,g/mol}=`, r`V\coloneq44{,}8\,L`];
    const hoja = await hojaCon(...arriba, r`T\coloneq298\,K`, r`P\cdot V=n\cdot R\cdot T`, 'P=mmHg');
    expect(hoja.lee().dicho).toBe('Calculado con el valor de antes, P = 2 atm Usar P·V = n·R·T');
    expect((await hoja.pulsaTodos()).map((p) => p.visto)).toEqual(['829,658 mmHg']);
  });

  test('where nothing says which letter an equation asks for, no press chooses one', async () => {
    const arriba = [r`m\coloneq2\,kg`, r`v\coloneq3\,m/s`, r`p=m\cdot v=`, r`E\coloneq50\,J`];
    const hoja = await hojaCon(...arriba, r`E=\frac12\cdot m\cdot v^2`, r`p\coloneq m\cdot v`);
    expect(hoja.lee().dicho).toMatch(/de antes, m = 2 kg$/);
  });

  test('beside the side of a triangle that was found no speed of light is offered', async () => {
    const hoja = await hojaCon(r`a\coloneq3`, r`b\coloneq4`, r`c^2=a^2+b^2\to c`, 'p=a+b+c=');
    expect((await hoja.pulsaTodos()).map((p) => [p.boton, p.si])).toEqual([['Definir «p»', 12]]);
    const sola = await hojaCon(r`a\coloneq3\,cm`, r`b\coloneq4\,cm`, 'c^2=a^2+b^2', 'c=');
    expect(await sola.pulsaTodos()).toEqual([]);
    expect(sola.lee().dicho).toMatch(/negativo\)$/);
  });

  test.each([
    [[], 12],
    [[r`v_2\coloneq3\,m/s`], 48],
  ])(
    'the v′ after a collision gets one letter for all lines, by one press, beside a v₁ and %j',
    async (otra, valor) => {
      const masas = [r`m_1\coloneq2\,kg`, r`m_2\coloneq4\,kg`, r`v_1\coloneq6\,m/s`, ...otra];
      const momento = r`m_1\cdot v_1${otra.length > 0 ? r`+m_2\cdot v_2` : ''}`;
      const ley = r`v^{\prime}\coloneq\frac{${momento}}{m_1+m_2}=`;
      const hoja = await hojaCon(
        ...masas,
        ley,
        r`E\coloneq\frac12\cdot\left(m_1+m_2\right)\cdot\left(v^{\prime}\right)^2=`,
      );
      hoja.pulsaBoton(-2, 'Poner otra letra');
      await hoja.calma();
      expect(hoja.lee()).toMatchObject({ si: valor, dicho: '' });
    },
  );

  test('a v′ is not offered the v_f of the exercise above', async () => {
    const masas = [r`v_f\coloneq20\,m/s`, r`m_1\coloneq2\,kg`, r`m_2\coloneq3\,kg`, r`v_1\coloneq6\,m/s`];
    const ley = r`v^{\prime}=\frac{m_1\cdot v_1}{m_1+m_2}=`;
    const hoja = await hojaCon(...masas, ley, r`E=\frac12\cdot\left(m_1+m_2\right)\cdot\left(v^{\prime}\right)^2=`);
    expect((await hoja.pulsaTodos()).map((p) => p.si)).not.toContain(1000);
  });

  test.each([
    [[r`T_f\coloneq300\,K`, r`T^{\prime}\coloneq450\,K`, r`\frac{T^{\prime}}{T_f}=`], 1.5],
    [[r`T_1\coloneq200\,K`, r`T_f\coloneq300\,K`, r`T^{\prime}\coloneq450\,K`, r`\frac{T^{\prime}}{T_f}=`], 1.5],
    [[r`s\coloneq30\,cm`, r`f^{\prime}\coloneq20\,cm`, r`P=\frac{1}{f^{\prime}}=`], 5],
  ])('a datum with its mark becomes a letter of its own, which is read below: %j', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    const cual = lineas.findIndex((l) => l.includes(r`^{\prime}\coloneq`));
    hoja.pulsaBoton(cual, 'Poner otra letra');
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 9);
  });

  test('a pendulum that tells the g of another planet is right, and so is what follows from it', async () => {
    const hoja = await hojaCon(
      r`l\coloneq1\,m`,
      r`T\coloneq3{,}3\,s`,
      r`T=2\pi\sqrt{\frac lg}`,
      r`m\coloneq2\,kg`,
      r`P\coloneq m\cdot g=`,
    );
    expect([hoja.lee(2).dicho, hoja.lee().dicho, hoja.lee().si!.toFixed(4)]).toEqual(['', '', '7.2504']);
  });
});
