import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;

const EMPUJE = [r`F\coloneq20\,N`, r`m\coloneq4\,kg`, r`F=m\cdot a`, 'a='];

conMotor('a letter that a formula above was to give another value', () => {
  test.each([
    [[r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, 'A='], 60],
    // its data come after it, also where the law has looked for one of them until then, or was read as units
    [[r`A\coloneq54`, r`A=\frac{b\cdot h}{2}`, r`b\coloneq12`, r`h\coloneq10`, 'A='], 60],
    [[r`T\coloneq25`, r`T=20+\frac t3`, r`t\coloneq30`, 'T='], 30],
    [[r`v_{1}\coloneq5\,m/s`, r`v_{1}=\frac dt`, r`d\coloneq100\,m`, r`t\coloneq10\,s`, 'v_{1}=km/h'], 10],
    // with a constant of physics
    [[r`E\coloneq6\,J`, r`E=h\cdot f`, r`f\coloneq3\cdot10^{18}\,Hz`, 'E='], 1.98782e-15],
    // it stands there once more for a newer mass, and has found another a by the force of the exercise before
    [[...EMPUJE, r`m\coloneq10\,kg`, r`F=m\cdot a`, 'F='], 50],
    [[...EMPUJE, r`F=m\cdot a`, r`m\coloneq10\,kg`, 'F='], 50],
    // the older value was found
    [[r`x+y=3;x-y=-1\to`, 'y=3x+1', r`x\coloneq4`, 'y='], 13],
    // so with what is calculated with it
    [[r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, r`V\coloneq5A`, 'W=2V='], 600],
    [[r`v\coloneq5`, r`v=a\cdot t`, r`m\coloneq2`, r`a\coloneq10`, r`t\coloneq2`, r`E\coloneq\frac12mv^2=`], 400],
  ])('%j says that it counts with the older value, and one press leads to %d', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, .* Usar /);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 6);
    expect(hoja.lee().dicho).not.toContain('de antes');
  });

  const AREA = [r`b\coloneq4\,cm`, r`h\coloneq6\,cm`];
  test.each([
    [[...AREA, r`A=b\cdot\frac h2=`, r`b\coloneq10\,cm`, r`h\coloneq3\,cm`, 'A='], 0.0015],
    [[...AREA, r`A\coloneq b\cdot\frac h2`, r`h\coloneq3\,cm`, 'A=mm^2'], 0.0006],
    [[r`A\coloneq12`, r`C\coloneq4`, r`M=A\cdot C`, r`C\coloneq5`, 'M='], 60],
    [[r`A\coloneq12`, r`C\coloneq4`, r`M\coloneq A\cdot C=48`, r`C\coloneq5`, 'M='], 60],
    [[...AREA, r`A=b\cdot h=mm^2`, r`h\coloneq5\,cm`, 'A=mm^2'], 0.002],
  ])('%j: its data were given anew, and one press leads to %d', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, .* Usar [AM]/);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 6);
    expect(hoja.lee().dicho).toBe('');
  });

  test.each([
    // it goes on from its own value, it was given by hand, or nothing changes
    [r`x\coloneq1`, r`y\coloneq x+1`, r`x\coloneq y`, 'y='],
    [r`x\coloneq1`, r`y\coloneq3`, r`x\coloneq4`, 'y='],
    [r`x\coloneq1`, r`y\coloneq x+1`, r`x\coloneq1`, 'y='],
    // the radius is an interest now
    [r`r\coloneq6\,cm`, r`h\coloneq8\,cm`, r`V=\pi r^2\cdot h=`, r`r\coloneq5\%`, 'V='],
    // the newer one has a name of its own
    [r`V\coloneq12`, r`R\coloneq4`, r`I\coloneq\frac VR=`, r`R\coloneq6`, r`I_2\coloneq\frac VR=`, 'I='],
    [r`V\coloneq12`, r`R\coloneq4`, r`I_1=\frac VR=`, r`R\coloneq6`, r`I_2=\frac VR=`, 'I_1='],
    // no law, but a value asked for in amperes
    [r`I_1\coloneq90\,mA`, r`I_2\coloneq90\,mA`, r`I_2-I_1=\,\mathrm{A}`, 'I_1='],
    // who counts with the first one may mean it
    [r`m\coloneq2\,kg`, r`F\coloneq m\cdot3\,m/s^2`, r`m\coloneq5\,kg`, r`a\coloneq\frac Fm=`],
  ])('%s, %s, %s, %s: the older value is meant', async (...lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  const COCHE = [r`m\coloneq1200\,kg`, r`v\coloneq20\,m/s`, r`t\coloneq8\,s`, r`a\coloneq\frac vt`];
  const OTRO = [r`m\coloneq900\,kg`, r`v\coloneq15\,m/s`, r`t\coloneq5\,s`];
  const PARED = [...AREA, r`A=\frac{b\cdot h}2=`, r`V=A\cdot3\,cm=`, r`b\coloneq10\,cm`, r`h\coloneq5\,cm`];
  test.each([
    [[...COCHE, r`F\coloneq m\cdot a=`, ...OTRO, r`F=m\cdot a=`], 2700],
    [[...COCHE, r`x\coloneq\frac12a\cdot t^2`, ...OTRO, r`x\coloneq\frac12a\cdot t^2`], 37.5],
    [[...PARED, r`V=A\cdot3\,cm=`], 0.000075],
    // an equation has found the current
    [
      [
        r`V\coloneq12\,V`,
        r`R\coloneq4\,\Omega`,
        'V=IR',
        r`P=I\cdot5\,V=`,
        r`V\coloneq24\,V`,
        r`R\coloneq6\,\Omega`,
        r`P=I\cdot5\,V=`,
      ],
      20,
    ],
  ])('%j counts with a letter of another exercise, and one press leads to %d', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/Calculado con el valor de antes, .* Usar /);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 9);
    expect(hoja.lee().dicho).not.toContain('de antes');
  });

  test.each([
    // the momentum of another car, with the same acceleration
    [[...COCHE, r`F\coloneq m\cdot a`, ...OTRO, r`p\coloneq m\cdot a\cdot t`]],
    // with the same acceleration, another mass
    [[...COCHE, r`F\coloneq m\cdot a`, r`m\coloneq900\,kg`, r`t\coloneq5\,s`, r`F\coloneq m\cdot a`]],
    // the newer speed and time are those of another acceleration
    [[...COCHE, r`F\coloneq m\cdot a`, ...OTRO, r`b\coloneq\frac vt`, r`F\coloneq m\cdot a`]],
    // savings, and what is added to them later
    [
      [
        r`C\coloneq2000`,
        r`i\coloneq0{,}03`,
        r`M\coloneq C(1+i)`,
        r`C\coloneq500`,
        r`i\coloneq0{,}02`,
        r`K\coloneq M+C`,
      ],
    ],
  ])('%j: the older result is used on purpose', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  test('F = m·a goes on asking for its own value first', async () => {
    const hoja = await hojaCon(...COCHE, r`F\coloneq m\cdot a`, ...OTRO, r`F=m\cdot a`, 'F=');
    expect(hoja.botones(-1)).toEqual(['Cambiar todas']);
  });

  const GASES = [r`V\coloneq5\,L`, r`T\coloneq300\,K`, 'PV=nRT', r`M\coloneq18\,g/mol`];
  const MAQUINA = [r`T_{c}\coloneq500\,K`, r`n=\frac{300\,K}{T_{c}}=`, r`W=n\cdot2\,kJ=`, r`T_{c}\coloneq600\,K`];
  const CAIDA = [
    r`m\coloneq2\,kg`,
    r`v\coloneq4\,m/s`,
    r`E_{c}\coloneq\frac12m\cdot v^2`,
    r`h\coloneq\frac{E_{c}}{m\cdot9{,}8\,m/s^2}`,
  ];
  test.each([
    [[...MAQUINA, 'W='], 1000],
    [[r`C\coloneq2400`, r`I\coloneq0{,}05\cdot C`, r`T\coloneq C+I`, r`C\coloneq3000`, 'T='], 3150],
    // an equation has found what it counts with, and is solved again
    [[r`P\coloneq1\,atm`, ...GASES, r`m=n\cdot M=`, r`P\coloneq2\,atm`, 'm='], 0.00731196],
    [[r`d\coloneq30\,m`, r`d=v\cdot10\,s\to v`, r`p=2\,kg\cdot v=`, r`d\coloneq50\,m`, 'p='], 10],
    // «r = 6» has to count first
    [[r`r\coloneq5`, r`A=\pi r^2=`, 'r=6', 'A='], 36 * Math.PI],
  ])('%j: what it hangs on has newer data, and one press leads to %d', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.notas().avisos[0]).toMatch(/^Calculado con el valor de antes, .*: los datos de «.*» son más nuevos\.$/);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 6);
    expect(hoja.lee().dicho).toBe('');
  });

  test.each([
    // the newer datum belongs to the second state of the same gas
    [[r`P\coloneq1\,atm`, ...GASES, r`m=n\cdot M=`, r`P\coloneq2\,atm`, r`V=\frac{nRT}P=`, 'm=']],
    // it goes on from the answer, is another magnitude, or changes nothing: the mass goes away
    [[r`x\coloneq1`, r`y\coloneq x+1`, r`z\coloneq2y`, r`x\coloneq z`, 'z=']],
    [[r`r\coloneq6\,cm`, r`A=\pi r^2=`, r`V=A\cdot8\,cm=`, r`r\coloneq5\%`, 'V=']],
    [[...CAIDA, r`m\coloneq3\,kg`, 'h=']],
  ])('%j: the answer is meant as it is', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  const SAL = [r`K\coloneq1{,}8\cdot10^{-10}`, 'K=s^2'];
  const OTRA_SAL = r`K\coloneq4\cdot10^{-12}`;
  test('the answers of an equation with older data are not offered, nor does the chosen one count without a word', async () => {
    const hoja = await hojaCon(...SAL, 's=');
    const [, positiva] = hoja.botones(-1);
    expect(positiva).toBe('Con s = 1,34164×10⁻⁵');
    hoja.pulsaBoton(-1, positiva!);
    await hoja.calma();
    for (const latex of [OTRA_SAL, 's=']) hoja.escribe({ latex });
    await hoja.calma();
    for (const una of [hoja, await hojaCon(...SAL, OTRA_SAL, 's=')]) {
      expect(una.botones(-1)).toEqual(['Usar K = s²']);
      una.pulsaBoton(-1, 'Usar K = s²');
      await una.calma();
      expect(una.lee().visto).toBe('s = -2e-6, s = 2e-6');
    }
    const conElla = await hojaCon(...SAL, OTRA_SAL, 'q=2s=');
    expect(conElla.lee().dicho).toBe('los datos de «K = s²» son más nuevos Usar K = s²');
  });

  test('where nature takes one of two answers, it says that the height is newer', async () => {
    const LEY = r`h=\frac12\cdot9{,}8\,m/s^2\cdot t^2`;
    for (const pide of ['t=', r`9{,}8\,m/s^2\cdot t=`]) {
      const hoja = await hojaCon(r`h\coloneq20\,m`, LEY, r`h\coloneq45\,m`, pide);
      expect(hoja.notas().avisos[0]).toMatch(/^Calculado con .*: los datos de «h = .*» son más nuevos\.$/);
      expect(hoja.notas().otra?.boton).toMatch(/^Usar h = /);
    }
  });

  const [V, D, T] = [r`v\coloneq5\,m/s`, r`d\coloneq100\,m`, r`t\coloneq10\,s`];
  const GAS = [r`V\coloneq5\,L`, r`n\coloneq1\,mol`];
  test.each([
    // the letter stands inside the law, above its data, among them or below
    [[V, r`d=v\cdot t`, D, T, 'v='], 'Usar d = v·t', 'v = d/t = 10 m/s'],
    [[V, D, T, r`d=v\cdot t`, 'v='], 'Usar d = v·t', 'v = d/t = 10 m/s'],
    [[r`T\coloneq300\,K`, 'PV=nRT', r`P\coloneq2\,atm`, ...GAS, 'T='], 'Usar PV = nRT', '121,866 K'],
    // it has answered another exercise, with that v
    [[V, r`d\coloneq30\,m`, r`d=v\cdot t`, D, T, 'v='], 'Usar d = v·t', 'v = d/t = 10 m/s'],
    // a period is no temperature
    [[r`T\coloneq2\,s`, 'PV=nRT', r`P\coloneq2\,atm`, ...GAS, 'T='], 'Usar PV = nRT', '121,866 K'],
    [[V, r`d=v\cdot t`, D, T, 'v=km/h'], 'Usar d = v·t', '36 km/h'],
    // the law has found it with older data, some of which are new
    [[r`d\coloneq30\,m`, T, r`d=v\cdot t`, D, 'v='], 'Usar d = v·t', 'v = d/t = 10 m/s'],
    [[V, r`d\coloneq30\,m`, T, r`d=v\cdot t\to v`, D, 'v='], 'Usar d = v·t', 'v = d/t = 10 m/s'],
    // two pressures that differ by little are two
    [
      [r`P\coloneq1\,atm`, 'PV=nRT', r`n\coloneq0{,}1\,mol`, r`V\coloneq2{,}5\,L`, r`T\coloneq298\,K`, 'P='],
      'Usar PV = nRT',
      '99108,4 Pa',
    ],
    // with «=» the data and the law get what they lack by one press
    [[r`R\coloneq4\,\Omega`, r`I=2\,A`, r`V=10\,V`, 'V=IR', 'R='], 'Cambiar todas', 'R = V/I = 5 Ω'],
    [[r`I\coloneq3\,A`, r`V\coloneq12\,V`, 'P=VI', r`V=220\,V`, r`P=1100\,W`, 'I='], 'Cambiar todas', 'I = P/V = 5 A'],
    [[...EMPUJE, r`m=10\,kg`, r`F=m\cdot a`, 'F='], 'Cambiar todas', '50 N'],
  ])('%j answers with the value of another exercise, and [%s] leads to %s', async (lineas, boton, vale) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, /);
    expect(hoja.notas().otra?.boton).toBe(boton);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().visto).toContain(vale);
    expect(hoja.lee().dicho).not.toContain('de antes');
  });

  test.each([
    // the law holds, has no new datum for one of its letters, or has answered with that v
    [[V, r`d\coloneq50\,m`, T, r`d=v\cdot t`, 'v=']],
    [[T, V, r`d=v\cdot t`, D, 'v=']],
    [[V, T, r`d=v\cdot t=`, D, 'v=km/h']],
    [[V, D, r`d=v\cdot t`, T, 'v=']],
    // another distance with the speed that was found
    [[r`d\coloneq30\,m`, T, r`d=v\cdot t`, r`d\coloneq2\,v\cdot t`, 'v=']],
    // the law has a new datum, which gives another force with that mass
    [[r`m\coloneq2\,kg`, r`a\coloneq3\,m/s^2`, 'F=ma', r`a\coloneq5\,m/s^2`, 'm=']],
    // V = I·R says nothing of the litres
    [[r`V\coloneq5\,L`, r`I\coloneq2\,A`, r`R\coloneq4\,\Omega`, r`I\cdot R=V`, 'V=L']],
  ])('%j: the value is meant', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  const [FUERZA, OHM] = [r`F=m\cdot a`, r`V=I\cdot R`];
  const [M2, A3, F10] = [r`m\coloneq2\,kg`, r`a\coloneq3\,m/s^2`, r`F\coloneq10\,N`];
  const [V12, R4, I2, R10] = [r`V\coloneq12\,V`, r`R\coloneq4\,\Omega`, r`I\coloneq2\,A`, r`R\coloneq10\,\Omega`];
  const [BOYLE, BOTELLA] = [
    r`P_1\cdot V_1=P_2\cdot V_2`,
    [r`P_1\coloneq1\,atm`, r`V_1\coloneq2\,L`, r`P_2\coloneq4\,atm`],
  ];
  const PENDULO = r`T=2\pi\sqrt{\frac Lg}`;
  const GLOBO = [r`P\coloneq1\,atm`, r`n\coloneq0{,}2\,mol`, r`T\coloneq298\,K`];
  const TAMPON = [r`p_{a}\coloneq4{,}74`, r`c\coloneq0{,}1`, r`s\coloneq0{,}1`, r`p=p_{a}+\log(\frac sc)=`];
  test.each([
    // a line that counts with what the law has found is no law for it
    [[M2, F10, FUERZA, r`t\coloneq3\,s`, r`v\coloneq a\cdot t=`, r`F\coloneq20\,N`, 'a='], 'a = F/m = 10 m/s²'],
    [[V12, R4, 'V=IR', r`P\coloneq VI=`, r`V\coloneq24\,V`, 'I='], 'I = V/R = 6 A'],
    // the law stands above the data of both exercises, the first of which was solved by it or not
    [[OHM, V12, R4, r`V=I\cdot R\to I`, I2, R10, 'V='], '20 V'],
    [[OHM, V12, R4, I2, R10, 'V='], '20 V'],
    [[FUERZA, M2, A3, r`F\coloneq m\cdot a=`, r`F\coloneq30\,N`, r`m\coloneq5\,kg`, 'a='], 'a = F/m = 6 m/s²'],
    // the g that one pendulum has told is not that of the next one
    [
      [r`L\coloneq1\,m`, r`T\coloneq2\,s`, `${PENDULO}\\to g`, PENDULO, r`L\coloneq2\,m`, r`T\coloneq4\,s`, 'g='],
      'g = 4·π²·L/T² = 4,9348 m/s²',
    ],
    // with the same R, the second voltage is all that is new
    [[V12, R4, r`V=I\cdot R\to I`, r`V=I\cdot R=20\,V`, 'I='], 'I = V/R = 5 A'],
    [[V12, I2, r`V=I\cdot R\to R`, r`V=I\cdot R=24\,V`, 'I='], 'I = V/R = 4 A'],
    [[M2, r`E\coloneq4\,J`, r`E=\frac12mv^2\to v`, r`E\coloneq100\,J`, 'v='], 'v = -10 m/s, v = 10 m/s'],
    // units are called like its letters
    [
      [r`P\coloneq30\,W`, r`W\coloneq600\,J`, r`P=\frac Wt\to t`, r`P=\frac Wt=60\,W`, r`W\coloneq900\,J`, 't='],
      't = W/P = 15 s',
    ],
    [[M2, r`v\coloneq3\,m/s`, r`p\coloneq mv=`, M2, r`p=m\cdot v=10\,kg\cdot m/s`, 'v='], 'v = p/m = 5 m/s'],
    // below it stands another one, which has no new datum, or has them all
    [[OHM, r`P=V\cdot I`, V12, R4, r`V=I\cdot R\to I`, r`P\coloneq V\cdot I=`, I2, R10, 'V='], '20 V'],
    [[V12, R4, OHM, 'P=VI', r`P\coloneq80\,W`, r`V\coloneq20\,V`, 'I='], 'I = P/V = 4 A'],
    // the arrow has found the letter that stands alone, or with a distance called e
    [[M2, A3, r`F=m\cdot a\to F`, r`m\coloneq4\,kg`, 'F='], '12 N'],
    [[r`v\coloneq15\,m/s`, r`e\coloneq30\,m`, r`v=\frac et\to t`, r`e\coloneq60\,m`, 't='], 't = e/v = 4 s'],
    // what was calculated differs as soon as one sees it
    [[...TAMPON, r`c\coloneq0{,}102`, r`s\coloneq0{,}098`, 'p='], '4,72263'],
    [[V12, R4, OHM, r`V\coloneq12{,}02\,V`, 'I='], 'I = V/R = 3,005 A'],
    // the data of the second exercise stand in one line, and one of them is what the law has found in the first
    [[...BOTELLA, BOYLE, r`P_1=2\,atm,V_1=3\,L,V_2=1\,L`, BOYLE, 'P_2='], 'P_2 = P_1·V_1/V_2 = 6 atm'],
    [[...GLOBO, 'PV=nRT', r`V=10\,L,n=1\,mol,T=300\,K`, 'PV=nRT', 'P='], 'P = R·T·n/V = 249434 Pa'],
    [[F10, M2, FUERZA, r`F=30\,N,a=\frac{3\,m}{s^2}`, FUERZA, 'm='], 'm = F/a = 10 kg'],
  ])('%j answers with the value of another exercise, and one press leads to %s', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, .* Usar /);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().visto).toBe(vale);
  });

  test.each([
    // the law has found its I with that V, also where they stand without a dot, or its F is the same again
    [[OHM, V12, R4, r`V=I\cdot R\to I`, R10, 'V=']],
    [['V=IR', V12, R4, r`V=IR\to I`, R10, 'V=']],
    [[V12, R4, 'V=IR', R10, 'V=']],
    // somebody has written the result of his data, and rounded it
    [[M2, A3, r`F=m\cdot a=5\,N`, 'a=']],
    [[M2, A3, r`F=m\cdot a\to F`, r`m\coloneq3\,kg`, r`a\coloneq2\,m/s^2`, 'F=']],
    // the newer mass comes of that force, or the voltage is the newest
    [[M2, A3, r`F=m\cdot a\to F`, r`m\coloneq\frac{F}{5\,m/s^2}`, 'F=']],
    [[OHM, R4, I2, V12, 'V=']],
  ])('%j: its own value is meant', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  const [PRESION, NERNST] = [r`P=P_{0}+d\cdot g\cdot h`, r`E=E_{0}-\frac{0{,}059}{n}\cdot\log(Q)`];
  const [P0, DENSIDAD, HONDO] = [r`P_{0}\coloneq1\,atm`, r`d\coloneq1000\,kg/m^3`, r`h\coloneq3\,m`];
  test.each([
    // the g is missing, also where the older letter was another magnitude, and a unit
    [[r`P\coloneq2\,atm`, PRESION, P0, DENSIDAD, HONDO, 'P=']],
    [[r`P\coloneq1500\,W`, PRESION, r`P_{0}=1\,atm`, r`d=1000\,kg/m^3`, r`h=3\,m`, 'P=']],
    [[r`E\coloneq1{,}1\,V`, NERNST, r`E_{0}\coloneq0{,}8\,V`, r`n\coloneq2`, r`Q\coloneq0{,}01`, 'E=']],
  ])('%j: the law cannot be counted, and the older value says so', async (lineas) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, /);
    expect(hoja.notas().otra).toBeNull();
  });

  test.each([
    // the law asks for its h or its a, holds with the usual g, or is older than the value
    [[r`P\coloneq2\,atm`, PRESION, P0, DENSIDAD, 'P=']],
    [[r`F\coloneq20\,N`, r`F=m\cdot a`, r`m\coloneq4\,kg`, 'F=']],
    [[r`P\coloneq49\,N`, r`P=m\cdot g`, r`m\coloneq5\,kg`, 'P=']],
    [[PRESION, P0, DENSIDAD, HONDO, r`P\coloneq2\,atm`, 'P=']],
    // with the same force, another mass
    [[...EMPUJE, 'F=']],
    [[...EMPUJE, r`m\coloneq10\,kg`, r`F=m\cdot a`, 'a=', 'F=']],
    [[r`F\coloneq20\,N`, r`m\coloneq4\,kg`, r`F=m\cdot a\to a`, r`m\coloneq10\,kg`, r`F=m\cdot a`, 'a=']],
    // it has found its x, and the metres are another exercise's
    [[r`y\coloneq7`, 'y=3x+1', r`x\coloneq5\,m`, 'y=']],
  ])('%j: the value was given for that law', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  test.each([
    // the law holds
    [r`A\coloneq60`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, 'A='],
    // it asked for the a, which came of that force
    [r`F\coloneq20\,N`, r`m\coloneq4\,kg`, r`F=m\cdot a`, r`m\coloneq10\,kg`, 'F='],
    // the value is newer, or the law is solved for another letter
    [r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, r`A\coloneq54`, 'A='],
    [r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}\to h`, 'A='],
  ])('%s, %s, %s, %s, %s: nothing to say', async (...lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });
});

const GAS = [r`P_1\cdot V_1=P_2\cdot V_2`, r`P_1\coloneq1\,atm`, r`V_1\coloneq10\,L`, r`V_2\coloneq4\,L`];
conMotor('a letter with a number below it is what a law of the sheet calls so, and counts nothing', () => {
  test.each([
    [[...GAS, 'P_2='], ['Usar P_1·V_1 = P_2·V_2']],
    [[r`P_1\coloneq1\,atm`, 'P_2='], ['Definir «P_2»']],
    [['P_5=', 'P_5='], ['Cambiar']],
  ])('%j: %j', async (lineas, botones) => {
    expect((await hojaCon(...lineas)).botones(-1)).toEqual(botones);
  });
});
