import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';

const ofrece = (hoja: string[]): string | undefined => {
  const { otra } = notasDe(alFinal(hoja, true));
  return otra?.boton === 'Resolverlas juntas' ? otra.latex : undefined;
};

test('two equations one below the other can be a system', () => {
  expect(ofrece(['x+y=5', 'x-y=1'])).toBe('\\begin{cases}x+y=5\\\\x-y=1\\end{cases}');
  // lines have names
  expect(ofrece(['r:2x+y=5', 's:x-y=1'])).toBe('\\begin{cases}2x+y=5\\\\x-y=1\\end{cases}');
  expect(ofrece(['3x=2y=z', 'x+y+z=55'])).toBe('\\begin{cases}3x=2y\\\\2y=z\\\\x+y+z=55\\end{cases}');
  expect(ofrece(['x+y+z=55', '3x=2y=z'])).toBe('\\begin{cases}x+y+z=55\\\\3x=2y\\\\2y=z\\end{cases}');
  expect(ofrece(['x+y+z=6', 'x-y+z=2', '2x+y-z=1'])).toContain('x-y+z=2');
  // a law that stands there with its value
  expect(ofrece(['d=\\frac mV=2\\,g/cm^3', 'm=8\\,kg-V\\cdot2\\,kg/L'])).toContain('{cases}\\frac mV=2\\,g/cm^3\\\\m=');
});

const r = String.raw;

test.each<[hoja: string[], letras: string]>([
  // one of them lacks a letter
  [['x+y+z=100', '20x+15y+10z=1600', 'x=2z'], ''],
  // given letters, with a unit of their name or without
  [[r`m_1\coloneq3\,kg`, r`m_2\coloneq2\,kg`, r`m_1\cdot9{,}8-T=m_1\cdot a`, r`T-m_2\cdot9{,}8=m_2\cdot a`], ''],
  [[r`\tan48\degree=\frac hx`, r`\tan32\degree=\frac{h}{x+25}`], ''],
  // two bodies on one road: the letter behind a number and a point is no unit
  [[r`x=20\cdot t`, r`x=100-30\cdot t`], ''],
  // a side of twice the other one, and no years
  [['b=2a', '2a+2b=36'], ''],
  // below another one that nobody has solved
  [['a+b=5', 'a-b=1', 'x+y=7', 'x-y=2'], ''],
  [['F=m\\cdot a', 'x+y=7', 'x-y=2'], ''],
  // older values are no answer to them
  [[r`x\coloneq3`, r`y\coloneq7`, 'x+y=5', 'x-y=1'], 'x,y'],
  [[r`a\coloneq3\,m`, r`n\coloneq7`, 'a+n=300', r`8\cdot a+5\cdot n=2100`], 'a,n'],
  [['T=5+2=', '2T+a=12', 'T-a=3'], 'T,a'],
  [[r`x\coloneq3`, 'x+y+z=100', '20x+15y+10z=1600', 'x=2z'], 'x,y,z'],
  [
    [
      r`T\coloneq300\,K`,
      '2+3=',
      r`m_1\coloneq3\,kg`,
      r`m_2\coloneq2\,kg`,
      r`m_1\cdot9{,}8-T=m_1\cdot a`,
      r`T-m_2\cdot9{,}8=m_2\cdot a`,
    ],
    'T,a',
  ],
  // an older price, an older current, older lengths
  [[r`p\coloneq25`, '2+3=', r`a\coloneq100`, 'q=a-2p', 'q=20+3p'], 'p,q'],
  [[r`I_2\coloneq3\,A`, r`12=4\cdot I_1+2\cdot(I_1+I_2)`, r`6=3\cdot I_2+2\cdot(I_1+I_2)`], 'I_{1},I_{2}'],
  [
    [r`x_1\coloneq3\,m`, r`t\coloneq5\,s`, '2+3=', r`x_1=20\,m/s\cdot t`, r`x_2=100\,m-30\,m/s\cdot t`, 'x_1=x_2'],
    'x_{1},t,x_{2}',
  ],
  [[r`a\coloneq7`, r`b\coloneq9`, '2+3=', 'b=2a', '2a+2b=36'], 'b,a'],
  // which letters are units is asked of both together
  [[r`F_1+F_2=600\,N`, r`F_1\cdot2\,m=F_2\cdot1\,m`], ''],
  // the letters in the rule of f
  [
    [
      r`f\left(x\right)\coloneq x^3+a\cdot x^2+b\cdot x+c`,
      r`f^{\prime}\left(-1\right)=0`,
      r`f^{\prime}\left(3\right)=0`,
      r`f\left(0\right)=2`,
    ],
    '',
  ],
  // what a differential equation leaves open
  [[r`f^{\prime}\left(x\right)=2x`, r`f\left(0\right)=3`], ''],
  [[r`y^{\prime\prime}=-y`, r`y\left(0\right)=3`, r`y^{\prime}\left(0\right)=1`], ''],
])('%j is one system', (hoja, letras) => {
  const propias = hoja.filter((l) => !/coloneq|F=|a[+-]b=[51]|=$/.test(l));
  expect(ofrece(hoja)).toBe(`\\begin{cases}${propias.join('\\\\')}\\end{cases}${letras && `\\to ${letras}`}`);
});

test.each([
  [['x+y=5', 'x+z=1']],
  // the last one has its answer by itself
  [['x_1=80t', 'x_2=300-70t', '80t=300-70t']],
  [['x+y=5', '2+3=', 'x-y=1']],
  [['y=2x+1', 'y=3-x']],
  [['x+y=5', 'x-y=1', 'x+2y=7']],
  [['3x=5', '2x=1']],
  [['F=m\\cdot a', 'P=F\\cdot v']],
  // each is found by itself, one after the other
  [
    [
      r`I\coloneq5\,A`,
      r`P\coloneq7\,W`,
      '2+3=',
      r`V\coloneq12\,V`,
      r`R\coloneq4\,\Omega`,
      r`V=I\cdot R`,
      r`P=V\cdot I`,
    ],
  ],
  [[r`T\coloneq4\,s`, '2+3=', r`v\coloneq340\,m/s`, r`f\coloneq170\,Hz`, r`v=\lambda\cdot f`, r`f=\frac1T`]],
  // a law in its three forms
  [[r`v\coloneq3\,m/s`, r`t\coloneq5\,s`, r`d\coloneq8\,m`, '2+3=', r`v=\frac dt`, r`t=\frac dv`, r`d=v\cdot t`]],
  // areas and lengths in their units
  [[r`r\coloneq5\,cm`, r`\pi\cdot r^2=cm^2`, r`2\cdot\pi\cdot r=cm`]],
  // who checks an answer looks for nothing
  [[r`x\coloneq3`, r`y\coloneq2`, 'x+y=5', 'x-y=1']],
  [['a+b=5', 'x+y=7']],
  [[r`f\left(x\right)\coloneq x^2+k`, r`f\left(1\right)=5`, r`f\left(2\right)=5`]],
])('%s: nobody is told so', (hoja) => {
  expect(ofrece(hoja)).toBeUndefined();
});
