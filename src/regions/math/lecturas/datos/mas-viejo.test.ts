import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../../../math/formulas/latex';
import '../remedios';
import '../..';
import { Document } from '../../../../core/documento';
import type { MathRegion } from '../../region';
import { notasDe } from '../../vista';

beforeEach(() => vi.stubGlobal('requestAnimationFrame', () => 0));
afterEach(() => vi.unstubAllGlobals());

const r = String.raw;

function hoja(lineas: readonly string[]): MathRegion[] {
  const doc = new Document();
  const regiones = lineas.map(
    (latex, i) => doc.add({ type: 'math', x: 100, y: 50 * i, latex }) as unknown as MathRegion,
  );
  doc.recompute();
  return regiones;
}
const avisa = (f: MathRegion): string | undefined => {
  const { avisos, aLaVista } = notasDe(f);
  return aLaVista ? avisos.find((a) => a.startsWith('Calculado con')) : undefined;
};

const VIAJE = [r`v_A\coloneq3\,m/s`, r`v_B\coloneq2\,m/s`, r`d\coloneq60\,m`, r`t\coloneq5\,s`];

test.each([
  [[...VIAJE, r`t=\frac{d}{v_A}+v_B=min`, r`x_A=v_A\cdot t=m`], 'el valor de antes, t = 5 s:'],
  [[r`x\coloneq5`, r`x\coloneq3+`, '2x='], 'el valor de antes, x = 5:'],
  [[r`x\coloneq5`, r`x=3{,}4{,}5`, '2x='], 'el valor de antes, x = 5:'],
  [[r`x\coloneq5`, r`x\coloneq3+`, r`y\coloneq2x`], 'el valor de antes, x = 5:'],
  [[r`x\coloneq5`, r`x\coloneq3+`, r`y\coloneq2x`, r`z\coloneq3y`, '2z='], 'el valor de antes, x = 5:'],
  [[r`s\coloneq5\,m`, r`2s=16\,m`, r`A=s^2=`], 'el valor de antes, s = 5 m:'],
  [[r`f\left(x\right)\coloneq x^2`, r`f\left(x\right)\coloneq2x+`, r`f\left(3\right)=`], 'la «f» de antes:'],
  [[r`a\coloneq2`, r`f\left(x\right)\coloneq a\cdot x^2`, r`a\coloneq5`, r`f\left(3\right)=`], 'la «f» de antes:'],
  [
    [r`v\coloneq20`, r`h\left(t\right)\coloneq v\cdot t-5t^2`, r`v\coloneq30`, r`h\left(t\right)=0`],
    'la «h» de antes:',
  ],
])('%j: the last line says that it counts with the older value', (lineas, vale) => {
  expect(avisa(hoja(lineas).at(-1)!)).toMatch(`Calculado con ${vale}`);
});

test('below an m that nobody finished «2·m» says that it took the metre, and what is written as a measure stays quiet', () => {
  const [, p, z, d] = hoja([r`m=3\cdot`, r`p\coloneq2\cdot m=`, r`z\coloneq3p=`, r`d\coloneq5\,m`]);
  for (const f of [p!, z!])
    expect(notasDe(f)).toMatchObject({ aLaVista: true, avisos: [expect.stringMatching('como unidad')] });
  expect(notasDe(d!).aLaVista).toBeFalsy();
});

test.each([
  // of another letter, above the value, or with a newer one below
  [[r`x\coloneq5`, r`z\coloneq3+`, '2x=']],
  [[r`x\coloneq3+`, r`x\coloneq5`, '2x=']],
  [[r`x\coloneq5`, r`x\coloneq3+`, r`x\coloneq7`, '2x=']],
  [[r`x\coloneq5`, '2x=', r`x\coloneq3+`, '3=']],
  // the newer x is no datum of the function
  [[r`a\coloneq2`, r`f\left(x\right)\coloneq a\cdot x^2`, r`x\coloneq5`, r`f\left(3\right)=`]],
  // the s is a second
  [[r`s\coloneq5\,m`, r`2s=16\,m`, r`v\coloneq\frac{3\,m}{s}`, r`w\coloneq2v`, '2w=']],
  // laws, and what explains a letter
  [[r`m\coloneq2\,kg`, r`a\coloneq3\,m/s^2`, r`F\coloneq20\,N`, r`F=m\cdot a`, '2F=']],
  [[r`v\coloneq5\,m/s`, r`t\coloneq2\,s`, r`v=\frac{d}{t}`, r`v\cdot t=`]],
])('%j: nothing to say', (lineas) => {
  expect(hoja(lineas).map(avisa)).toEqual(lineas.map(() => undefined));
});

test('once the line is finished, or gone, nobody speaks of it', () => {
  const [, rota, ultima] = hoja([r`x\coloneq5`, r`x\coloneq3+`, '2x=']);
  const { doc } = ultima!;
  rota!.commit({ latex: r`x\coloneq3+1` });
  doc.recompute();
  expect([avisa(ultima!), ultima!.lastResult!.display!.texto]).toEqual([undefined, '8']);
  doc.history.undo();
  doc.recompute();
  expect(avisa(ultima!)).toBeDefined();
  doc.remove(rota!.id);
  doc.recompute();
  expect(avisa(ultima!)).toBeUndefined();
});

test.each([
  // the r is that of another exercise until somebody says that it is looked for
  [
    [r`r\coloneq4\,cm`, r`A=\pi r^2=`, r`V\coloneq500\,cm^3`, r`V=\frac43\pi\cdot r^3`, 'r=cm'],
    'el valor de antes, r = 4 cm:',
  ],
  // nobody gives a volume and changes it at once
  [[r`r\coloneq4\,cm`, r`V\coloneq500\,cm^3`, r`V=\frac43\pi\cdot r^3`, 'r=cm'], 'el valor de antes, r = 4 cm:'],
  // but once it has served
  [[r`r\coloneq4\,cm`, r`V\coloneq500\,cm^3`, r`m=V\cdot2\,g/cm^3=`, r`V=\frac43\pi\cdot r^3`, 'r=cm'], undefined],
  // nor does it hold once «V = 500 cm³» counts
  [
    [r`r\coloneq4\,cm`, r`V\coloneq268\,cm^3`, r`V=500\,cm^3`, r`V=\frac43\pi\cdot r^3`, 'r=cm'],
    'el valor de antes, r = 4 cm:',
  ],
  // the law above the last datum is of the same exercise, and so is its v₀
  [
    [
      r`v_0\coloneq20\,m/s`,
      r`v=v_0-9{,}8\,m/s^2\cdot t`,
      r`t\coloneq1\,s`,
      r`0=v_0-9{,}8\,m/s^2\cdot t`,
      r`v_0\cdot t=`,
    ],
    undefined,
  ],
  // the equation holds
  [[r`r\coloneq4\,cm`, r`V\coloneq268\,cm^3`, r`V=\frac43\pi\cdot r^3`, 'r=cm'], undefined],
])('%j: below an equation whose letters all have a value', (lineas, vale) => {
  const regiones = hoja(lineas);
  const error = 'Todas las letras tienen ya un valor.';
  const motivo = { clase: 'que-letra', letra: 'V', conValor: ['V', 'r'] };
  const ley = regiones.at(-2)!;
  ley._symbolicPedido = ley.latex;
  ley.onSymbolic({ ok: false, error, motivo });
  const dice = avisa(regiones.at(-1)!);
  if (vale) expect(dice).toMatch(`Calculado con ${vale}`);
  else expect(dice).toBeUndefined();
});
