import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { hojaCon } from '../notaciones/hoja-viva.prueba';

const r = String.raw;

const MOLES = [r`M=\frac{40\,g}{mol}`, r`n=\frac mM`];
const DISUELTO = [r`m=10\,g`, r`V=250\,mL`];
const CONO = [r`h=\sqrt{g^2-r^2}`, r`V=\frac13\pi r^2h`, r`r=3\,cm`, r`g=5\,cm`];

conMotor('laws that follow from each other, above their data', () => {
  test.each([
    [[...MOLES, r`c=\frac nV`, ...DISUELTO, 'c='], '1 mol/L'],
    [[...MOLES, r`c=\frac nV`, r`pH=-\log c`, ...DISUELTO, 'pH='], '0'],
    // without their laws the h is an hour, and the V a volt
    [[...CONO, 'V='], '37,6991 cm³'],
    [[r`I=\frac{\varepsilon}{R+r}`, 'V=IR', r`\varepsilon=9\,V`, r`r=0{,}5\,\Omega`, r`R=4\,\Omega`, 'V='], '8 V'],
    // what asks may be a calculation, or a law that has to be solved
    [[...MOLES, ...DISUELTO, r`c=\frac nV=`], '1 mol/L'],
    [['P=mg', 'E=dVg', 'm=2kg', r`d=1000\,kg/m^3`, r`V=1\,L`, r`g=10\,m/s^2`, 'P-E='], '10 N'],
    [['E=mc^2', r`E=9\cdot10^{13}\,J`, 'm='], 'm = E/c² = 0,00100139 kg'],
    [[r`R=\frac{U}{I_1}`, r`V=I\cdot R`, r`U=6\,V`, r`I_1=2\,A`, r`V=12\,V`, 'I='], 'I = V/R = 4 A'],
  ])('%j: one press gives the data their values, and leads to %s', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    await hoja.daValores();
    expect(hoja.lee().visto).toMatch(new RegExp(`^${vale}(?: |$)`));
  });

  test('with its data given by «:=» the last law is offered, and brings the one before it', async () => {
    const datos = [r`M\coloneq40\,g/mol`, r`m\coloneq10\,g`, r`V\coloneq250\,mL`];
    const hoja = await hojaCon(r`n=\frac mM`, r`c=\frac nV`, ...datos, 'c=');
    expect(hoja.botones(-1)).toEqual(['Usar c = n/V']);
    hoja.pulsaBoton(-1, 'Usar c = n/V');
    await hoja.calma();
    expect(hoja.lee().visto).toBe('1 mol/L');
  });

  test.each([
    // V = I·R = 12 V could do with the R of gases
    [[r`V=I\cdot R=12\,V`, r`Q=I\cdot t`, r`Q=60\,C`, r`t=20\,s`, 'I='], 'Dar valor a los datos'],
    [['PV=nRT', r`P\coloneq1\,atm`, r`V\coloneq10\,L`, r`T\coloneq300\,K`, 'n='], 'Usar PV = nRT'],
  ])('%j offers [%s], by the law whose data are given', async (lineas, boton) => {
    expect((await hojaCon(...lineas)).botones(-1)).toEqual([boton]);
  });

  test.each([
    // below its data each law counts where it stands: a second one would give another exercise its value
    [
      [r`m\coloneq12\,kg`, r`g\coloneq9{,}8\,m/s^2`, r`\mu\coloneq0{,}25`, r`N=m\cdot g`, r`F_r=\mu\cdot N`, 'F_r='],
      'Cambiar todas',
    ],
    // «n =» has a button of its own, and would lose it
    [[r`n=\frac mM`, r`c=\frac nV`, r`m\coloneq10\,g`, r`M\coloneq40\,g/mol`, r`V\coloneq250\,mL`, 'n=', 'c='], ''],
  ])('no law is written a second time at the foot of %j', async (lineas, boton) => {
    expect((await hojaCon(...lineas)).botones(-1).join()).toBe(boton);
  });

  test.each([
    [['a=b', 'b=a', 'c=5', 'a='], '«a» no tiene valor'],
    // the h of a cone that somebody has asked about is not that of a photon
    [[CONO[0]!, ...CONO.slice(2), '2r=', r`E=h\cdot f`, r`f=5\cdot10^{14}\,Hz`, 'E='], '3,31304×10⁻¹⁹ J'],
    // once «h =» has its law, the line above gives the A its value
    [[r`A=2\cdot b\cdot h=20`, 'b=5', 'h='], 'h = 2'],
    [[r`E=\frac12\,mv^2=100\,J`, r`m=2\,kg`, 'v='], 'v = -10 m/s, v = 10 m/s'],
    [[r`E=\frac12\,mv^2=100\,J`, r`m=2\,kg`, 'v=', r`t=5\,s`, r`P=\frac Et=`], '20 W'],
    // without its dot the R waits for its datum too, and is not that of gases
    [['V=IR=12\\,V', r`R=4\,\Omega`, 'I='], 'I = V/R = 3 A'],
    // v = d/t waits for its data, and is no question for the v of the law above it
    [[r`n=\frac cv=1{,}5`, r`v=\frac dt`, r`d=100\,m`, r`t=20\,s`, 'v='], '5 m/s'],
    // what a law is worth is read as any other datum: its point parts thousands
    [[r`E=m\cdot g\cdot h=196.000\,J`, r`m=2000\,kg`, r`g=9{,}8\,m/s^2`, 'h='], 'h = E/(g·m) = 10 m'],
    // the g was given for that law, which rounds its height
    [[r`h=\frac12gt^2=45\,m`, r`t=3\,s`, r`g\coloneq9{,}8\,m/s^2`, 'g=', r`v=\sqrt{2gh}=`], '29,6985 m/s'],
    // behind a number those are metres, below a mass too
    [[r`m\coloneq2kg`, r`P=2\cdot b+2\cdot h=20m`, 'b=6m', 'h='], 'h = P/2 - b = 4 m'],
    // the constant has answered
    [[r`n=\frac cv=1{,}5`, r`v=2\cdot10^8\,m/s`, 'c='], '299792458 m/s'],
  ])('%j comes to %s', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    await hoja.daValores();
    expect(hoja.lee().visto).toBe(vale);
  });

  test.each([
    [r`V=I\cdot R=`, '12\\,V', '20\\,V', ['R=4\\,\\Omega', 'I='], ['R=2\\,\\Omega', 'I='], 'I = V/R = 10 A'],
    // W and C are letters of the sheet by then, and units all the same
    [r`P=\frac Wt=`, '30W', '45W', ['W=600J', 't='], ['W=900J', 't='], 't = W/P = 20 s'],
    [r`Q=C\cdot V=`, '10C', '20C', ['V=5V', 'C='], ['V=5V', 'C='], 'C = Q/V = 4 F'],
    // the same current, of a newer voltage
    [r`V=I\cdot R=`, '12\\,V', '15\\,V', ['R=4\\,\\Omega', 'I='], ['R=5\\,\\Omega', 'I='], 'I = V/R = 3 A'],
    [
      r`E=m\cdot g\cdot h=`,
      '196\\,J',
      '98\\,J',
      ['m=2\\,kg', 'g=9{,}8\\,m/s^2', 'h='],
      ['m=4\\,kg', 'h='],
      'h = E/(g·m) = 2,5 m',
    ],
    // no system, and nothing that cannot be read
    [r`P=\frac FS=`, '20000\\,Pa', '50000\\,Pa', ['F=600\\,N', 'S='], ['F=1000\\,N', 'S='], 'S = F/P = 0,02 m²'],
    [r`A=\frac{bh}2=`, '24\\,cm^2', '30\\,cm^2', ['b=8\\,cm', 'h='], ['b=5\\,cm', 'h='], 'h = 2·A/b = 12 cm'],
    // the same perimeter, below its newer side
    ['P=2\\cdot a+2\\cdot b=', '22', '22', ['b=5', 'a='], ['b=3', 'a='], 'a = 8'],
    // the second one has its law on a line of its own
    ['W=', r`F\cdot d=60\,J`, '400\\,J', ['F=20\\,N', 'd='], ['F=50\\,N', r`W=F\cdot d`, 'd='], '8 m'],
  ])(
    '%s%s is answered, and then %s: the second exercise by its own law',
    async (ley, una, otra, antes, luego, vale) => {
      const hoja = await hojaCon(ley + una, ...antes);
      await hoja.daValores();
      for (const latex of [ley + otra, ...luego]) hoja.escribe({ latex });
      await hoja.calma();
      await hoja.daValores();
      expect(hoja.lee().visto).toBe(vale);
    },
  );

  test('in y = 3x = 6V the V is that of the sheet: y is a letter of algebra', async () => {
    const hoja = await hojaCon(r`V\coloneq2`, 'y=3x=6V', 'x=');
    hoja.pulsaBoton(-1, 'Usar 3x = 6 V');
    await hoja.calma();
    expect(hoja.lee().visto).toBe('x = 4');
  });

  test('«h =» above I := 5A is offered its law, A = b·h = 3 cm²: that current stays one', async () => {
    const hoja = await hojaCon(r`A=b\cdot h=3cm^2`, r`b\coloneq 2cm`, 'h=', r`I\coloneq 5A`, r`I\cdot 2s=`);
    hoja.pulsaBoton(2, 'Usar b·h = 3 cm²');
    await hoja.calma();
    expect([hoja.lee(2).visto, hoja.lee().visto]).toEqual(['h = A/b = 1,5 cm', '10 C']);
  });

  test('below the I of another exercise V = I·R = 20 V gives that V; who works out the same one goes on calculating', async () => {
    const hoja = await hojaCon(r`V=I\cdot R=12\,V`, r`R=4\,\Omega`, 'I=');
    await hoja.daValores();
    for (const valor of ['12', '20']) hoja.escribe({ latex: r`V=I\cdot R=${valor}\,V` });
    await hoja.calma();
    expect([hoja.botones(-2), hoja.botones(-1)]).toEqual([['V := I·R = 12 V'], ['V := 20 V']]);
  });
});
