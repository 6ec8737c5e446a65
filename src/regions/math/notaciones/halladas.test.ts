import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { hojaCon } from './hoja-viva.prueba';

const r = String.raw;

conMotor('what an equation has found counts below it', () => {
  test.each([
    [[r`x\coloneq3`, '2x=10', r`y\coloneq x+1`], 6],
    // of plain numbers the oldest is the one that the others come to
    [[r`S\coloneq5`, r`a\coloneq\frac14`, r`b\coloneq2`, r`S=a+b\to`, r`S\cdot2=`], 4.5],
    [
      [
        r`n\coloneq2\,mol`,
        r`P\coloneq1\,atm`,
        r`V\coloneq10\,L`,
        r`T\coloneq298\,K`,
        r`M\coloneq32\,g/mol`,
        r`P\cdot V=n\cdot R\cdot T\to n`,
        r`m\coloneq n\cdot M`,
      ],
      0.0130863,
    ],
    [
      [r`x\coloneq3`, r`K_{a}\coloneq1{,}8\cdot10^{-5}`, r`K_{a}=\frac{x^2}{0{,}1-x}\to x`, r`pH\coloneq-\log x`],
      2.87528,
    ],
    [[r`t\coloneq3\,s`, r`e\coloneq40\,km`, r`v\coloneq80\,km/h`, r`e=v\cdot t\to t`, 't=min'], 1800],
    [
      [
        r`v\coloneq3\,m/s`,
        r`g\coloneq9{,}8\,m/s^2`,
        r`m\coloneq2\,kg`,
        r`h\coloneq5\,m`,
        r`m\cdot g\cdot h=\frac12\cdot m\cdot v^2\to v`,
        r`p\coloneq m\cdot v`,
      ],
      19.799,
    ],
    [[r`x\coloneq1`, r`y\coloneq7`, r`x+y=5;x-y=1\to`, r`z\coloneq x\cdot y`], 6],
    [[r`F\coloneq20\,N`, r`x\coloneq16\,cm`, r`F=k\cdot x`, r`F_2\coloneq k\cdot20\,cm`], 25],
    // a letter of an older exercise is looked for anew
    [
      [
        r`h\coloneq80\,m`,
        r`g\coloneq9{,}8\,m/s^2`,
        r`h=\frac12\cdot g\cdot t^2`,
        r`v\coloneq30\,m/s`,
        r`d\coloneq60\,m`,
        r`v^2=2\cdot a\cdot d`,
        r`v=a\cdot t`,
        't=s',
      ],
      4,
    ],
    [['5x=10', r`K_{h}=2\cdot10^{-9}=`, r`K_{h}=\frac{x^2}{0{,}2}`, r`pH\coloneq14+\log x`], 9.30103],
    [[r`t\coloneq20\,min`, r`k=\frac{\ln2}{t}=`, r`0{,}25=e^{-k\cdot t}\to t`, r`s\coloneq2\cdot t`], 4800],
    [[r`h\coloneq20\,m`, r`g\coloneq9{,}8\,m/s^2`, r`h=\frac12gt^2`, r`x\coloneq5\,m/s\cdot2t`], 20.2031],
    [
      [
        r`v\coloneq30\,m/s`,
        r`T\coloneq2\,s`,
        r`a\coloneq8\,m/s^2`,
        r`r\coloneq50\,m`,
        r`a=\frac{v^2}{r}\to v`,
        r`v=\frac{2\pi r}{T}\to T`,
        'T=s',
      ],
      15.708,
    ],
    // a letter of the sheet is no constant of physics nor the imaginary unit, where it makes sense with its value
    [[r`a\coloneq13\,cm`, r`b\coloneq5\,cm`, 'a^2=b^2+c^2', r`S\coloneq b\cdot\frac c2`], 0.003],
    [['46=40(1+i)', r`p\coloneq92\cdot(1+i)`], 105.8],
    [[r`\frac h2=2\,m`, r`f\coloneq5\cdot10^{14}\,Hz`, r`E\coloneq h\cdot f`], 3.313035e-19],
    // the letters that the rule of a function leaves open
    [[r`f(x)\coloneq a\cdot x^2-3x+1`, 'f(2)=7', 'f(1)='], 1],
    [[r`f(x)\coloneq x^3+k\cdot x`, "f'(1)=0", r`g(x)\coloneq f(x)+1`, 'g(2)='], 3],
    // nothing dissolves less than not at all
    [
      [r`K_{a}\coloneq1{,}8\cdot10^{-5}`, r`C\coloneq0{,}1`, r`K_{a}=\frac{x^2}{C-x}`, r`\alpha\coloneq\frac{x}{C}`],
      0.0133267,
    ],
    // the volume and the temperature of a law behind a measure, also below a mass m
    [[r`F\coloneq3\,N`, r`F=1000\,\frac{kg}{m^3}\cdot V\cdot9{,}8\,\frac{m}{s^2}`, 'V=L'], 3.0612e-4],
    [[r`m\coloneq3\,g`, r`\lambda\coloneq500\,nm`, r`\lambda\cdot T=0{,}0029\,m\cdot K`, 'T=K'], 5800],
    // a letter behind a number, or the e beside a measure, though a unit or a number is called so
    [[r`2T=60\,N`, r`a\coloneq\frac{T}{10\,kg}`], 3],
    [[r`T\coloneq300\,K`, r`2T+10\,N=60\,N`, r`a\coloneq\frac{T}{10\,kg}`], 2.5],
    [[r`m\coloneq2\,kg`, r`T-20\,N=m\cdot3\,m/s^2`, r`a\coloneq\frac{T}{m}`], 13],
    [[r`3g=15\,m/s^2\to g`, r`P\coloneq2\,kg\cdot g`], 10],
    [['2h=10m', r`V\coloneq2\,m^2\cdot h`], 10],
    [[r`L\coloneq4\,m`, r`3L=2h+2\,m`, r`V\coloneq2\,m^2\cdot h`], 10],
    [[r`3\,m\cdot s=12\,m^2`, r`A\coloneq s\cdot2\,m`], 8],
    [[r`N-20\,N=10\,N`, r`a\coloneq\frac{N}{10\,kg}`], 3],
    [[r`2\,atm\cdot V=3\,atm\cdot4\,L`, r`A\coloneq\frac{V}{2\,m}`], 3e-3],
    [[r`m\coloneq2\,kg`, r`2m\cdot g=39{,}2\,N`, r`P\coloneq5\,kg\cdot g`], 49],
    [[r`2V+4\,V=24\,V`, r`I\coloneq\frac{V}{5\,\Omega}`], 2],
    [[r`\frac V2=10\,V`, r`I\coloneq\frac{V}{5\,\Omega}`], 4],
    [[r`E\coloneq9\,V`, r`E=e+2\,V`, r`I\coloneq\frac{e}{10\,\Omega}`], 0.7],
    // what a line has shown with its name
    [[r`M\coloneq18\,g/mol`, r`m\coloneq80\,g`, r`m=1{,}2\,g/mL\cdot30\,mL=`, r`n\coloneq\frac{m}{M}`], 2],
    [
      [
        r`f\left(x\right)\coloneq\frac{2x^2+1}{x-3}`,
        r`m=\lim_{x\to\infty}\frac{f\left(x\right)}{x}=`,
        r`n\coloneq\lim_{x\to\infty}\left(f\left(x\right)-m\cdot x\right)`,
        'm+n=',
      ],
      8,
    ],
  ])('%j comes to %d', async (lineas, valor) => {
    const { si, error, dicho } = (await hojaCon(...lineas)).lee();
    expect(error).toBe('');
    expect(si! / valor).toBeCloseTo(1, 4);
    expect(dicho).not.toMatch(/Definir|Cambiar/);
  });

  test('a datum that changes at the top changes all that follows from it', async () => {
    const hoja = await hojaCon(r`a\coloneq10`, '2x=a', r`y\coloneq x+1`, '3z=y', r`w\coloneq z`);
    hoja.cambia(0, r`a\coloneq16`);
    await hoja.calma();
    expect(hoja.lee().si).toBe(3);
    hoja.deshaz();
    await hoja.calma();
    expect(hoja.lee().si).toBe(2);
  });

  // exercises on algebra stand below solved equations, with an x of their own
  test.each([
    [['2x=8'], r`\left(x+3\right)\left(x-3\right)=`, 7, /^x² - 9/],
    [['2x=8', '3y=9'], r`\left(x+y\right)^2=`, 49, /x² \+ 2·x·y \+ y²/],
    [['x^2=9'], '3x-2x+5=', undefined, /^x \+ 5/],
    // also below an older x
    [
      [r`x\coloneq8`, r`f\left(x\right)\coloneq x^2-4x+3`, r`f\left(x\right)=0`],
      r`f^{\prime}\left(x\right)=`,
      undefined,
      /^2·x [-−] 4/,
    ],
  ])('below %j, %s is worked out with its letters by one press', async (arriba, ejercicio, si, respuesta) => {
    const hoja = await hojaCon(...arriba, ejercicio);
    expect(hoja.lee().si).toBe(si);
    if (si === undefined) hoja.pulsaBoton(-1, 'Operar con letras');
    else {
      expect(hoja.lee().dicho).toBe('');
      expect(hoja.notas().otra).toMatchObject({ boton: 'Operar con letras', alMirar: true });
      hoja.pulsaNota();
    }
    await hoja.calma();
    expect(hoja.lee().visto).toMatch(respuesta);
  });

  test.each(['5x=', 'x+1=', r`A=x\cdot\left(x+3\right)=`])(
    'below 2x = 8, %s only asks for its value',
    async (latex) => {
      expect((await hojaCon('2x=8', latex)).notas().avisos).toEqual([]);
    },
  );

  test('the older value gives way without a word in sight, and one press brings it back', async () => {
    const hoja = await hojaCon(r`x\coloneq3`, '2x=10', r`y\coloneq x+1`);
    expect(hoja.lee().dicho).toBe('');
    expect(hoja.notas()).toMatchObject({
      avisos: ['Calculado con x = 5, de «2x = 10».'],
      otra: { boton: 'Con x = 3' },
    });
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBe(4);
  });

  test.each([
    [
      [r`\varepsilon\coloneq12\,V`, r`r\coloneq1\,\Omega`, r`R\coloneq5\,\Omega`, r`\varepsilon=I\cdot(R+r)`],
      r`V=\varepsilon-I\cdot r`,
      10,
    ],
    [[r`f\coloneq2\,Hz`, r`T\cdot f=1`, r`r\coloneq3\,m`], r`v=\frac{2\pi r}{T}`, 37.6991],
  ])('with what was found above, %j, the law %s has its data', async (arriba, ley, valor) => {
    const hoja = await hojaCon(...arriba, ley);
    expect((await hoja.pulsaTodos()).map((p) => [p.boton, Number(p.si!.toFixed(4))])).toEqual([['Cambiar', valor]]);
  });

  // a letter that is a constant too: what was found counts where the law makes sense with it, and only there
  test.each([
    [[r`V\coloneq12\,V`, r`I\coloneq3\,A`, r`V=I\cdot R`, r`U\coloneq5\,V`, r`U=I_{2}\cdot R`], /^I_2 = .*1,25 A/],
    [
      [r`v\coloneq3\,m/s`, r`p\coloneq49\,kPa`, r`p=1000\,kg/m^3\cdot9{,}8\,m/s^2\cdot h`, r`h=v\cdot t`],
      /^t = .*1,66667 s/,
    ],
    [
      [r`R\coloneq4\,\Omega`, r`P\coloneq1\,atm`, r`V\coloneq10\,L`, r`T\coloneq300\,K`, r`P\cdot V=n\cdot R\cdot T`],
      /^n = .*0,40622 mol/,
    ],
    [[r`c\coloneq4180\,J/(kg\cdot K)`, r`f\coloneq5\cdot10^{14}\,Hz`, r`c=\lambda\cdot f`], /^λ = .* m$/],
    [
      [r`c\coloneq4180\,J/(kg\cdot K)`, r`\Delta E\coloneq10{,}2\,eV`, r`\Delta E=\frac{h\cdot c}{\lambda}`],
      /^λ = c_luz.*1,2155/,
    ],
    // the first concentration of a reaction is no speed of light either
    [
      [r`c_0\coloneq0{,}8\,M`, r`c\coloneq0{,}2\,M`, r`E\coloneq2\,eV`, r`E=\frac{h\cdot c}{\lambda}`],
      /^λ = .*6,19921.* m$/,
    ],
    [[r`h\cdot f=3\,eV`], /^f = 7.*1\/s$/],
  ])('%j answers %s', async (lineas, respuesta) => {
    expect((await hojaCon(...lineas)).lee().visto).toMatch(respuesta);
  });

  test('an equation counts with the one letter that was found above, and says so; between numbers it is offered', async () => {
    const ley = await hojaCon(
      r`F\coloneq20\,N`,
      r`m\coloneq4\,kg`,
      r`F=m\cdot a`,
      r`v_{2}\coloneq30\,m/s`,
      r`v_{2}=a\cdot t`,
    );
    expect(ley.lee().visto).toMatch(/^t = .*= 6 s/);
    expect(ley.notas().avisos).toEqual(['Calculado con a = 5 m/s², de «F = m·a».']);
    const numeros = await hojaCon('2x=10', 'x+y=5');
    expect(numeros.lee().visto).toBe('y = 5 - x');
    expect(numeros.notas().otra).toMatchObject({ boton: 'Con x = 5' });
    numeros.pulsaNota();
    await numeros.calma();
    expect(numeros.lee().visto).toMatch(/^y = 0/);
  });

  test('a vector that was shown with its name counts in the equations of vectors, however many letters they ask for', async () => {
    const normal = r`n=2\cdot[3,1,1]=`;
    expect((await hojaCon(normal, r`n\cdot[x-1,y,z]=0`)).lee().visto).toBe('y = 3 - 3·x - z');
    expect((await hojaCon(normal, 'n+2=7')).lee().visto).toBe('n = 5');
    // a letter that goes away is not asked for
    expect((await hojaCon(r`n=[1,0,0]\times[0,1,0]=`, r`n\cdot[x,y,z]=5`)).lee().visto).toBe('z = 5');
  });

  test('a law below old values asks for the letter that is no constant of physics', async () => {
    const hoja = await hojaCon(
      r`g\coloneq9{,}8\,m/s^2`,
      r`t\coloneq4\,s`,
      '2x=10',
      r`h\coloneq45\,m`,
      r`h=\frac12\cdot g\cdot t^2`,
    );
    expect((await hoja.pulsaTodos()).map((p) => p.boton)).toEqual(['Cambiar', 'Resolver para t']);
  });

  test("a height that has just been calculated is offered no value of Planck's constant", async () => {
    const hoja = await hojaCon(
      r`g\coloneq9{,}8\,m/s^2`,
      r`v\coloneq5\,m/s`,
      r`h=\frac{v^2}{2\cdot g}=`,
      r`v^2=2\cdot g\cdot h`,
    );
    expect(hoja.botones(-1)).toEqual([]);
  });

  test('the parameter that «f(2) = 7» has found counts also above another exercise with that letter', async () => {
    const f = r`f\left(x\right)\coloneq a\cdot x+1`;
    const hoja = await hojaCon(f, r`f\left(2\right)=7`, r`f\left(5\right)=`, r`a\coloneq10`);
    expect(hoja.lee(2)).toMatchObject({ si: 16, error: '' });
  });

  test('a molality counts with the moles that were found last, and says so only to who asks', async () => {
    const moles = [r`n\coloneq0{,}5\,mol`, r`m\coloneq10\,g`, r`M\coloneq40\,g/mol`, r`n=\frac mM=`];
    const hoja = await hojaCon(...moles, r`m_{d}\coloneq2\,kg`, r`b=\frac{n}{m_{d}}=`);
    expect([hoja.lee().si, hoja.notas().aLaVista]).toEqual([0.125, false]);
  });

  test('a time that an arrow has asked for is meant below it, and no older one', async () => {
    const hoja = await hojaCon(
      r`g\coloneq9{,}8\,m/s^2`,
      r`t\coloneq3\,s`,
      r`h\coloneq20\,m`,
      r`h=\frac12\cdot g\cdot t^2\to t`,
      r`v=g\cdot t=`,
    );
    expect(hoja.botones(-1)).not.toContain('Con t = 3 s');
  });

  // each letter that may be asked for has its button, and no press loses a datum
  test.each([
    [
      [r`r\coloneq5\,cm`, r`C\coloneq50\,cm`, r`C=2\pi r\to r`, r`V\coloneq288\pi\,cm^3`],
      r`V=\frac43\pi r^3`,
      ['Resolver para r', 'Para V'],
    ],
    [
      [r`h\coloneq8\,cm`, r`V\coloneq1\,L`, r`S\coloneq1\,m^2`, r`V=S\cdot h\to h`, r`d\coloneq20\,m`],
      r`\tan35\degree=\frac hd`,
      ['Resolver para h', 'Para d'],
    ],
    // that units are called like its letters makes no statement of it
    [
      [r`h\coloneq20\,m`, r`g\coloneq9{,}8\,m/s^2`, r`v\coloneq5\,m/s`],
      r`v^2=2\cdot g\cdot h`,
      ['Resolver para h', 'Para v', 'Para g'],
    ],
    [
      [r`g\coloneq9{,}8\,m/s^2`, r`m\coloneq2\,kg`, r`v\coloneq3\,m/s`, r`h\coloneq20\,m`],
      r`m\cdot g\cdot h=\frac12\cdot m\cdot v^2`,
      ['Resolver para v', 'Para g', 'Para h'],
    ],
    // the time is the one of another exercise
    [
      [r`t\coloneq9\,s`, r`F\coloneq30\,N`, r`m\coloneq6\,kg`, r`F=m\cdot a`, r`v_{2}\coloneq40\,m/s`],
      r`v_{2}=a\cdot t`,
      ['Resolver para t'],
    ],
    // what a line has shown with its name is newer than the time
    [
      [r`t\coloneq30\,min`, r`m\coloneq50\,g`, r`L\coloneq334\,kJ/kg`, r`Q=m\cdot L=`, r`P\coloneq100\,W`],
      r`Q=P\cdot t`,
      ['Cambiar', 'Resolver para t', 'Cambiar todas'],
    ],
    // nor does it change a datum that stands with others in one line
    [[r`R\coloneq4\,\Omega`, r`V=24\,V,I=3\,A`], r`V=I\cdot R`, ['Resolver para R', 'Para V', 'Para I']],
    // neither the heat of another exercise nor a resistance belongs to the law
    [[r`Q\coloneq600\,kJ`, r`C\coloneq100\,\mu F`, r`V\coloneq50\,V`], r`Q=C\cdot V`, ['Resolver para Q']],
    [
      [r`R\coloneq4\,\Omega`, r`n\coloneq3\,mol`, r`P\coloneq1\,atm`, r`V\coloneq1\,L`, r`T\coloneq300\,K`],
      r`P\cdot V=n\cdot R\cdot T`,
      ['Resolver para n', 'Para P', 'Para V', 'Para T'],
    ],
    // the wavelength of another exercise is no decay constant
    [
      [r`\lambda\coloneq250\,nm`, r`N_{0}\coloneq1000`, r`N\coloneq125`, r`t\coloneq30\,s`],
      r`N=N_{0}\cdot e^{-\lambda\cdot t}`,
      ['Resolver para λ', 'Para N', 'Para N_0'],
    ],
    // a length has no sine
    [[r`r\coloneq2\,cm`, r`n\coloneq1{,}5`, r`i\coloneq40\degree`], r`\sin i=n\cdot\sin r`, ['Resolver para r']],
    // the same law with other data asks for the same letter
    [
      [r`T\coloneq300\,K`, r`V\coloneq2\,L`, r`P\coloneq1\,atm`, r`P\cdot V=n\cdot R\cdot T`, r`P\coloneq2\,atm`],
      r`P\cdot V=n\cdot R\cdot T`,
      [],
    ],
  ])('below %j the law %s offers %j', async (arriba, ley, botones) => {
    const hoja = await hojaCon(...arriba, ley);
    expect((await hoja.pulsaTodos()).map((p) => p.boton)).toEqual(botones);
  });

  test('below the letters of a rule that were found, its equations count with them', async () => {
    const hoja = await hojaCon(r`f(x)\coloneq a\cdot x^2-3x+1`, 'f(2)=7', 'f(x)=1', 'f(3)=1');
    expect(hoja.lee(2).visto).toBe('x = 0, x = 1');
    expect(hoja.lee(3).visto).toMatch(/^a = 1/);
  });

  test.each([
    [[r`F\coloneq250\,N`, r`v\coloneq3\,m/s`, r`P=75\,kW`, r`v=120\,km/h`, r`P=F\cdot v`], 'Resolver para F'],
    [
      [
        r`T\coloneq300\,K`,
        r`V\coloneq2\,L`,
        r`P\coloneq1\,atm`,
        r`P\cdot V=n\cdot R\cdot T`,
        r`n=3\,mol`,
        r`P\cdot V=n\cdot R\cdot T`,
      ],
      'Resolver para T',
    ],
    [[r`f\left(x\right)\coloneq4-x^2`, r`f\left(x\right)=x^3+k\cdot x`, r`f^{\prime}\left(1\right)=0`], undefined],
    [[r`s\left(t\right)=5t^2+2t`, r`v=\frac{s\left(3\right)-s\left(1\right)}{2}=`], undefined],
    [[r`a\coloneq443`, 'a=100', 'q=a-2p', 'q=20+3p'], 'Resolverlas juntas'],
  ])('[Cambiar todas] gives the data of %j their values, and leaves the law', async (lineas, despues) => {
    const hoja = await hojaCon(...lineas);
    hoja.pulsaBoton(-1, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.botones(-1)[0]).toBe(despues);
  });

  // where both meet is asked for, whatever older exercises called so
  test.each([
    [[], r`x=20\,m/s\cdot t`, r`x=100\,m-30\,m/s\cdot t`, /x = 40 m, t = 2 s/],
    [[r`x\coloneq3\,m`, r`t\coloneq5\,s`], r`x=20\,m/s\cdot t`, r`x=100\,m-30\,m/s\cdot t`, /x = 40 m, t = 2 s/],
    [['t\\coloneq5'], 'x=20t', 'x=100-30t', /t = 2, x = 40/],
  ])('below %j, %s and %s are solved together', async (arriba, una, otra, respuesta) => {
    const pulsadas = await (await hojaCon(...arriba, una, otra)).pulsaTodos();
    expect(pulsadas.map((p) => [p.boton, p.visto])).toEqual([['Resolverlas juntas', expect.stringMatching(respuesta)]]);
  });

  // what the letters of a system were worth before counts no more below it
  test.each([
    [[r`p\coloneq25`, r`a\coloneq100`, 'q=a-2p', 'q=20+3p'], r`p\cdot q=`, 1088],
    [[r`x\coloneq4`, r`y\coloneq6`, '2+3=', 'x+y+z=60', 'x=2y', 'z=y+20'], r`b\coloneq x\cdot y`, 200],
    [[r`x\coloneq4`, r`y\coloneq6`, 'x+y=5', 'x-y=1'], r`f\left(1\right)=`, 3],
    // false with the older values, and no length with a number
    [[r`x\coloneq9\,m`, r`t\coloneq2\,s`, r`x=5\,m/s\cdot t`, r`x=60\,m-10\,m/s\cdot t`], 'x=', 20],
  ])('below the system %j, %s has no value until it is solved', async (lineas, lee, valor) => {
    const hoja = await hojaCon(r`f\left(n\right)\coloneq n`, ...lineas);
    if (lee.startsWith('f')) hoja.escribe({ latex: r`f\left(n\right)\coloneq n\cdot x` });
    hoja.escribe({ latex: lee });
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: undefined, error: expect.stringContaining('un sistema sin resolver') });
    const [juntas, deAntes, otra] = await hoja.pulsaTodos();
    expect([juntas?.si, deAntes?.error, otra]).toEqual([valor, '', undefined]);
  });

  test.each([
    [['3x+2y=16', '5x-y=5'], 'y=', 5],
    [['3x+2y=16', '5x-y=5', r`k\coloneq3`], r`s\coloneq x+y`, 7],
    [['x+y+z=60', 'x=2y', 'z=y+20'], 'x=', 20],
    [['y=2x+1', 'y=4-x'], 'x=', 1],
    // and no metre
    [['m+n=5', 'm-n=1'], 'm=', 3],
    // a point of the last curve
    [['y=2x+1', 'y=4-x', 'x=5'], 'y=', -1, 'Dar valor a los datos'],
  ])('below %j, whose letters never had a value, %s asks for %d', async (lineas, lee, valor, boton?: string) => {
    const pulsadas = await (await hojaCon(...lineas, lee)).pulsaTodos();
    expect(pulsadas.map((p) => [p.boton, p.si])).toEqual([[boton ?? 'Resolverlas juntas', valor]]);
  });

  test('who counts with decimals that were taken for a matrix is told so, and mends the list from there', async () => {
    const hoja = await hojaCon(r`y\coloneq\left\lbrack2,1;3,9;6,2\right\rbrack`, r`media\left(y\right)=`);
    expect(hoja.notas()).toMatchObject({ aLaVista: true, otra: { boton: 'Son decimales' } });
    hoja.pulsaNota();
    await hoja.calma();
    expect([hoja.lee().si, hoja.lee().dicho]).toEqual([expect.closeTo(12.2 / 3, 9), '']);
  });

  test('two lists that are compared get their decimals by one press, from wherever they are read', async () => {
    const x = r`x\coloneq\left\lbrack0,5;1,2;1,9;2,7;3,4\right\rbrack`;
    const y = r`y\coloneq\left\lbrack1,31;2,48;3,62;5,05;6,11\right\rbrack`;
    const hoja = await hojaCon(x, y, r`r\coloneq correlacion\left(x;y\right)`, 'r^2=');
    expect([0, 1, 2, 3].map((cual) => hoja.botones(cual))).toEqual(Array(4).fill(['Son decimales']));
    hoja.pulsaNota();
    await hoja.calma();
    expect([hoja.lee().si, hoja.lee().dicho]).toEqual([expect.closeTo(0.999531, 6), '']);
  });

  test('below a mass m, a datum by m2 has no other reading, and one press gives all data their values', async () => {
    const hoja = await hojaCon(r`m\coloneq2\,kg`, r`q=\frac{35L}{m2}`, r`A=120m2`, r`V=q\cdot A=L`);
    hoja.pulsaBoton(-1, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: 4.2, dicho: '' });
    expect(hoja.lee(1).dicho).toBe('');
  });

  test('a letter that stays one in the answer is not said to be a constant', async () => {
    const avisos = async (latex: string): Promise<number> => (await hojaCon(latex)).notas().avisos.length;
    expect(await avisos(r`m\cdot g\cdot h+\frac12\cdot m\cdot v^2=100\,J`)).toBe(0);
    expect(await avisos(r`h\cdot f-2\,eV=0{,}1\,eV`)).toBe(1);
  });

  test('what an equation has found since is not said to lack its value', async () => {
    const hoja = await hojaCon(
      r`h=3\,m`,
      r`p\coloneq49000\,Pa`,
      r`\rho\coloneq1000\,kg/m^3`,
      r`g\coloneq9{,}8\,m/s^2`,
      r`p=\rho\cdot g\cdot h`,
      r`f\coloneq5\cdot10^{14}\,Hz`,
      r`E\coloneq h\cdot f=`,
    );
    expect(hoja.lee().dicho).toBe('');
  });

  test('a value that was found and does not fit is not said to be missing', async () => {
    const hoja = await hojaCon(r`F\coloneq12\,N`, r`m\coloneq3\,kg`, r`F=m\cdot a`, r`x\coloneq a+3\,m`);
    expect(hoja.lee().error).toMatch(/^No se puede sumar 4 m\/s² .* con 3 m/);
  });

  test('of several answers none is taken, and each has its button', async () => {
    const hoja = await hojaCon(r`x\coloneq7`, 'x^2-5x+6=0', r`y\coloneq x+1`);
    expect(hoja.notas().avisos).toEqual([]);
    const pulsadas = await hoja.pulsaTodos();
    expect(pulsadas.map((p) => [p.boton, p.si])).toEqual([
      ['Con x = 2', 3],
      ['Con x = 3', 4],
    ]);
    // a function takes no value from below it: the press writes above the function
    const conFuncion = await hojaCon(r`a\coloneq7`, 'a^2=9', r`f\left(x\right)\coloneq a\cdot x`, r`f\left(2\right)=`);
    expect((await conFuncion.pulsaTodos()).map((p) => p.si)).toEqual([-6, 6]);
    // an equation for another letter asks too, and takes no older value in silence
    const ley = await hojaCon(r`x\coloneq7\,m`, r`4\,m^2=x^2-3\,m\cdot x\to x`, r`t\coloneq2\,s`, r`x=v\cdot t`);
    expect((await ley.pulsaTodos()).map((p) => p.visto)).toEqual([
      expect.stringMatching(/^v = .*-0,5 m\/s/),
      expect.stringMatching(/^v = .* 2 m\/s/),
    ]);
  });

  test('what counts with a system says so once an equation that it was joined from is another one', async () => {
    const hoja = await hojaCon('2x+3y=12', 'x-y=1');
    hoja.pulsaBoton(-1, 'Resolverlas juntas');
    hoja.escribe({ latex: 'x+y=' });
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: 5, dicho: '' });
    hoja.cambia(0, '2x+3y=22');
    await hoja.calma();
    expect(hoja.botones(1)).toContain('Cambiar el sistema');
    hoja.pulsaBoton(-1, 'Cambiar el sistema');
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: 9, dicho: '' });
  });

  test('«x =» was to give no value: below its two answers 2x + 3 = 11 says nothing of an older x', async () => {
    const hoja = await hojaCon(r`x\coloneq5`, 'x^2-5x+6=0', 'x=', '2x+3=11');
    expect([hoja.lee().visto, hoja.notas().aLaVista]).toEqual([expect.stringMatching(/^x = 4/), false]);
  });

  test.each([
    [r`s^{\prime}=\frac{1}{\frac1f+\frac1s}=`, 'Es otra letra: s_2', -1],
    [r`s^{\prime}\coloneq30\,cm`, 'Poner otra letra', 2],
  ])('below %s one press makes s′ a letter in all lines, and A = s′/s has its answer', async (imagen, boton, en) => {
    const hoja = await hojaCon(r`f\coloneq10\,cm`, r`s\coloneq-15\,cm`, imagen, r`A=\frac{s^{\prime}}{s}=`);
    hoja.pulsaBoton(en, boton);
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(-2, 9);
  });

  test.each([
    [r`m\coloneq500kg`, r`h\coloneq18m`, r`m\cdot\frac{9{,}8m}{s^2}\cdot h=`, 'Son 18 m', 88200],
    [r`V\coloneq2L`, r`U\coloneq12V`, r`I=\frac{U}{4\Omega}=`, 'Son 12 V', 3],
  ])('below %s the answer to a datum that was taken for another thing mends that datum', async (...caso) => {
    const [arriba, dato, pide, boton, si] = caso;
    const hoja = await hojaCon(arriba, dato, pide);
    // where the datum is read as what its name says, there is nothing to mend
    if (hoja.lee().si !== si) hoja.pulsaBoton(-1, boton);
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(si, 6);
    expect(hoja.botones(-1).filter((b) => b.startsWith('Son'))).toEqual([]);
  });
});
