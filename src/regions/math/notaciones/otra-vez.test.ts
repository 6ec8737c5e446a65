import { expect, test } from 'vitest';
import { numeroEscrito } from '../../../core/comun/bloque';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { HojaViva, hojaCon } from './hoja-viva.prueba';

const r = String.raw;

// A law, and what each of its letters is worth in a first exercise and in a second one. What is the same in both is given once.
const LEYES = r`
v=\frac dt | v = 5; 8 m/s | d = 100; 240 m | t = 20; 30 s
v=v_{0}+a\cdot t | v = 13; 30 m/s | v_{0} = 5; 5 m/s | a = 2; 2.5 m/s^2 | t = 4; 10 s
x=x_{0}+v\cdot t | x = 50; 38 m | x_{0} = 10; 20 m | v = 5; 6 m/s | t = 8; 3 s
h=\frac12\cdot g\cdot t^2 | h = 45; 20 m | g = 10; 10 m/s^2 | t = 3; 2 s
F=m\cdot a | F = 6; 28 N | m = 2; 7 kg | a = 3; 4 m/s^2
P=m\cdot g | P = 686; 490 N | m = 70; 50 kg | g = 9.8; 9.8 m/s^2
W=F\cdot d | W = 100; 240 J | F = 20; 30 N | d = 5; 8 m
P=\frac Wt | P = 30; 60 W | W = 600; 900 J | t = 20; 15 s
E=\frac12\cdot m\cdot v^2 | E = 9; 100 J | m = 2; 2 kg | v = 3; 10 m/s
E=m\cdot g\cdot h | E = 196; 245 J | m = 2; 5 kg | g = 9.8; 9.8 m/s^2 | h = 10; 5 m
p=m\cdot v | p = 6; 35 kg\cdot m/s | m = 2; 5 kg | v = 3; 7 m/s
F=k\cdot x | F = 20; 70 N | k = 200; 350 N/m | x = 0.1; 0.2 m
P=\frac FS | P = 50; 200 Pa | F = 100; 600 N | S = 2; 3 m^2
P=d\cdot g\cdot h | P = 30000; 200000 Pa | d = 1000; 1000 kg/m^3 | g = 10; 10 m/s^2 | h = 3; 20 m
T=2\pi\cdot\sqrt{\frac Lg} | T = 2; 4 s | L = 1; 4 m | g = 9.8696; 9.8696 m/s^2
f=\frac1T | f = 2; 50 Hz | T = 0.5; 0.02 s
v=\lambda\cdot f | v = 340; 1500 m/s | \lambda = 2; 5 m | f = 170; 300 Hz
V=I\cdot R | V = 12; 30 V | I = 2; 3 A | R = 6; 10 \Omega
P=V\cdot I | P = 24; 1150 W | V = 12; 230 V | I = 2; 5 A
P=I^2\cdot R | P = 24; 90 W | I = 2; 3 A | R = 6; 10 \Omega
E=K\cdot\frac Q{d^2} | E = 3e5; 6.75e5 N/C | Q = 3e-6; 3e-6 C | K = 9e9; 9e9 N\cdot m^2/C^2 | d = 0.3; 0.2 m
F=K\cdot\frac{q\cdot Q}{d^2} | F = 0.6; 4.5 N | K = 9e9; 9e9 N\cdot m^2/C^2 | q = 2e-6; 4e-6 C | d = 0.3; 0.2 m | Q = 3e-6; 5e-6 C
Q=m\cdot c\cdot\Delta T | Q = 62700; 81000 J | m = 0.5; 2 kg | c = 4180; 900 J/(kg\cdot K) | \Delta T = 30; 45 K
a=\frac{v^2}r | a = 2; 5 m/s^2 | v = 10; 20 m/s | r = 50; 80 m
N=N_{0}\cdot e^{-k\cdot t} | N = 606.5307; 2706.706 | N_{0} = 1000; 20000 | k = 0.1; 0.1 | t = 5; 20
m=\frac{M\cdot I\cdot t}{n\cdot F} | I = 10; 5 A | m = 10; 5 g | M = 96.5; 96.5 g/mol | t = 2000; 2000 s | n = 2; 2 | F = 96500; 96500 C/mol
d=\frac mV | d = 2; 2.7 g/cm^3 | m = 100; 270 g | V = 50; 100 cm^3
M=\frac nV | M = 0.25; 2 mol/L | n = 0.5; 3 mol | V = 2; 1.5 L
n=\frac mM | n = 2; 2.5 mol | m = 36; 100 g | M = 18; 40 g/mol
P_{1}\cdot V_{1}=P_{2}\cdot V_{2} | P_{1} = 0.8; 3 atm | V_{1} = 5; 10 L | P_{2} = 2; 1 atm | V_{2} = 2; 30 L
\frac{V_{1}}{T_{1}}=\frac{V_{2}}{T_{2}} | V_{1} = 3; 4 L | T_{1} = 300; 280 K | V_{2} = 4; 5 L | T_{2} = 400; 350 K
P\cdot V=n\cdot R\cdot T | T = 300; 601.3617 K | P = 2; 3 atm | V = 5; 5 L | n = 0.4062191; 0.303972 mol
x=\sqrt{K\cdot c} | x = 0.002; 0.006 | K = 4e-5; 4e-5 | c = 0.1; 0.9
G=H-T\cdot S | G = 70; 20 kJ | H = 100; 80 kJ | T = 300; 500 K | S = 0.1; 0.12 kJ/K
I=C\cdot r\cdot t | I = 300; 400 | C = 2000; 5000 | r = 0.03; 0.04 | t = 5; 2
M=C\cdot\left(1+r\right)^t | M = 2420; 6050 | C = 2000; 5000 | r = 0.1; 0.1 | t = 2; 2
B=I-C | B = 400; 700 | I = 900; 1500 | C = 500; 800
C=F+v\cdot q | C = 1100; 2300 | F = 500; 800 | v = 20; 15 | q = 30; 100
p=\frac Qh | p = 25; 30 | Q = 200; 900 | h = 8; 30
`;

const enTex = (numero: string): string => numero.replace('.', '{,}').replace(/e(.*)/, '\\cdot10^{$1}');

const ORDENES = ['data above the law', 'data below it', 'data in one line above it', 'data in one line below it'];

const LEIDAS = ['=', '\\coloneq'].flatMap((igual) =>
  LEYES.trim()
    .split('\n')
    .map((fila) => {
      const [ley = '', ...letras] = fila.split(' | ');
      const datos = letras.map((letra) => {
        const [, nombre = '', uno = '', dos = '', unidad = ''] = /^(.+) = (\S+); (\S+)(?: (.+))?$/.exec(letra)!;
        const da = (numero: string): string => `${nombre}${igual}${enTex(numero)}${unidad && `\\,${unidad}`}`;
        return { nombre, uno: da(uno), dos: da(dos), valeAntes: Number(uno), vale: Number(dos) };
      });
      return { igual, ley, datos };
    }),
);

/** The letters that another exercise gives anew, two of them first: what this one asks for, and what the next one does. */
function porTurno<T extends { uno: string; dos: string }>(
  datos: readonly T[],
  turno: number,
): { cambian: T[]; a: T; b: T } {
  const cambian = datos.filter(({ uno, dos }) => uno !== dos);
  return { cambian, a: cambian[turno % cambian.length]!, b: cambian[(turno + 1) % cambian.length]! };
}

/**
 * Each law is asked for another of its letters in the first exercise, and for the next one in the second, whose data stand where
 * people write them.
 */
const casos = LEIDAS.flatMap(({ igual, ley, datos }, i) => {
  const turno = i % (LEIDAS.length / 2);
  const { cambian, a, b } = porTurno(datos, turno);
  const primero = [...datos.flatMap((d) => (d === a ? [] : d.uno)), ley, `${a.nombre}=`];
  // data in one line need their units: between plain numbers a law may look for any of them
  const conUnidades = datos.every(({ dos }) => dos.includes('\\,')) && !/Delta/.test(ley);
  return [0, 1 + (turno % (conUnidades ? 3 : 1))].map((orden) => {
    const suyos = (orden < 2 ? cambian : datos).flatMap((d) => (d === b ? [] : d.dos));
    const dados = orden < 2 ? suyos : [suyos.join(',\\,')];
    const segundo = [...(orden % 2 ? [ley, ...dados] : [...dados, ley]), `${b.nombre}=`];
    return { igual, ley, orden: ORDENES[orden], nombres: `${a.nombre}, ${b.nombre}`, primero, segundo, vale: b.vale };
  });
});

/** The same with the law and its own datum in one line, V = I·R = 12 V, in both exercises. */
const conSuValor = LEIDAS.flatMap(({ igual, ley, datos }, i) => {
  const suyo = datos.find(({ nombre }) => ley.startsWith(`${nombre}=`));
  if (!suyo) return [];
  const otros = datos.filter((d) => d !== suyo);
  const { cambian, a, b } = porTurno(otros, i);
  const con = (dado: string): string => `${ley}=${dado.slice(suyo.nombre.length + igual.length)}`;
  const ejercicios = [
    { lineas: [con(suyo.uno), ...otros.flatMap((d) => (d === a ? [] : d.uno)), `${a.nombre}=`], vale: a.valeAntes },
    { lineas: [con(suyo.dos), ...cambian.flatMap((d) => (d === b ? [] : d.dos)), `${b.nombre}=`], vale: b.vale },
  ];
  return { igual, ley, nombres: `${a.nombre}, ${b.nombre}`, ejercicios };
});

function esperaRespuesta(hoja: HojaViva, vale: number): void {
  const { visto, dicho } = hoja.lee();
  const numeros = visto.match(/-?\d+(?:[,/]\d+)?(?:×10[⁻⁰¹²³⁴-⁹]+)?/g) ?? [];
  expect(numeros.map((n) => numeroEscrito(n) / vale)).toContainEqual(expect.closeTo(1, 3));
  expect(dicho).not.toContain('de antes');
}

conMotor('the same law once more, asked for another letter', () => {
  test.each(casos)('$ley: $nombres, by «$igual», $orden', async ({ igual, primero, segundo, vale }) => {
    const hoja = new HojaViva();
    for (const ejercicio of [primero, segundo]) {
      for (const latex of ejercicio) hoja.escribe({ latex });
      await hoja.calma();
      if (igual === '=') await hoja.daValores();
    }
    const enLinea = segundo.findIndex((latex) => latex.includes(',\\,'));
    if (igual !== '=' && enLinea >= 0) {
      hoja.pulsaBoton(primero.length + enLinea, 'Separarlos');
      await hoja.calma();
    }
    // with data that count it says that the value is an older one, and one press leads to the right one
    if ((igual !== '=' || enLinea >= 0) && hoja.lee().dicho) hoja.pulsaNota();
    await hoja.calma();
    esperaRespuesta(hoja, vale);
  });

  test.each(conSuValor)('$ley with its value: $nombres, by «$igual»', async ({ igual, ejercicios }) => {
    const hoja = new HojaViva();
    for (const { lineas, vale } of ejercicios) {
      for (const latex of lineas) hoja.escribe({ latex });
      await hoja.calma();
      if (igual === '=') await hoja.daValores();
      // where all its data count, the press beside the question answers it
      const [boton] = hoja.botones(-1);
      if (boton) hoja.pulsaBoton(-1, boton);
      await hoja.calma();
      esperaRespuesta(hoja, vale);
    }
  });

  // what is right is quiet: a datum of the exercise, and the law that is false only with the older letter
  const CAIDA = [r`g\coloneq10\,m/s^2`, r`t\coloneq3\,s`, r`h\coloneq45\,m`, r`h=\frac12\cdot g\cdot t^2`];
  test.each([
    [[...CAIDA, 't='], '3 s'],
    [[...CAIDA.slice(0, 3), CAIDA[3]!, r`m\coloneq2\,kg`, 't='], '3 s'],
    [[r`L\coloneq5`, r`P\coloneq4L`, 'P='], '20'],
  ])('%j: %s, and no word', async (lineas, visto) => {
    expect((await hojaCon(...lineas)).lee()).toMatchObject({ visto, dicho: '' });
  });

  test('a law that is false only with the letter of another exercise is not called so', async () => {
    const antes = [...CAIDA.slice(0, 2), r`h\coloneq\frac12\cdot g\cdot t^2`];
    const hoja = await hojaCon(...antes, r`h\coloneq20\,m`, CAIDA[3]!, 't=');
    expect(hoja.lee(-2).visto).toBe('');
    expect((await hoja.pulsaTodos()).map((p) => p.visto)).toEqual(['t = -2 s, t = 2 s']);
  });

  test.each([
    // an N that does not count yet is not solved with the older one
    [['n=2', r`N=n\cdot N_{A}=`], [r`N=1{,}80664\cdot10^{24}`, r`N=n\cdot N_{A}`, 'n='], '3 mol'],
    // behind their numbers these letters are units too
    [['s=3', 'y=25+3s', 'y='], ['s=4', 'y='], '37'],
    [['L=5', 'P=4L='], ['P=4L', 'L=8', 'P='], '32'],
    // behind 35 kg the m is no mass
    [[r`v=\frac dt=5\,m/s`, r`d=100\,m`, 't='], [r`m=5\,kg`, r`p=m\cdot v=35\,kg\cdot m/s`, 'v='], '7 m/s'],
    // a distance is called like a number
    [[r`e=v\cdot t=180\,km`, r`t=3\,h`, 'v='], [r`v=80\,km/h`, r`t=2\,h`, r`e=v\cdot t`, 'e='], '160 km'],
  ])('%j, then %j: all data together come to %s', async (primero, segundo, visto) => {
    const hoja = await hojaCon(...primero);
    await hoja.daValores();
    for (const latex of segundo) hoja.escribe({ latex });
    await hoja.calma();
    await hoja.daValores();
    expect(hoja.lee()).toMatchObject({ visto: expect.stringContaining(visto), dicho: '' });
  });
});
