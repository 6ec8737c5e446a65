import { describe, expect, test } from 'vitest';
import { isQuantity } from '../../../../core/evaluador/valores';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';
import { comoGrados } from '.';

const r = String.raw;

/** The sheet after the press that its last formula offers. */
function trasPulsar(hoja: readonly string[]): string[] {
  const e = alFinal(hoja, true);
  expect(notasDe(e)).toMatchObject({ aLaVista: true, otra: { grados: true } });
  const cambios = new Map(comoGrados(e).map(({ id, parche }) => [id, parche]));
  return hoja.map((latex, i) => {
    const parche = cambios.get(`f${i}`);
    return parche && 'latex' in parche ? parche.latex : latex;
  });
}

const numero = (hoja: readonly string[]): number => {
  const v = alFinal(hoja).lastResult?.value;
  return isQuantity(v) ? v.si : Number.NaN;
};

const TRIANGULO = [r`A\coloneq60`, r`B\coloneq45`, r`C\coloneq180-A-B`];
const TIRO = [r`\alpha\coloneq30`, r`y\left(x\right)\coloneq x\cdot\tan\alpha`];

describe('an angle as large as only degrees are', () => {
  test.each<[hoja: string[], vale: number]>([
    [[r`\alpha\coloneq30`, r`\sin\alpha=`], 0.5],
    [[r`\alpha\coloneq30`, r`n\coloneq\alpha+1`, r`seno\left(\alpha\right)=`], 0.5],
    [[r`\cos\left(180\degree-60\right)=`], -0.5],
    [[r`\sin\left(10+20\right)+\cos60=`], 1],
    [[r`\tan26{,}565=`], 0.5],
    [[r`\alpha\coloneq15`, r`\beta\coloneq2\alpha`, r`\sin\beta=`], 0.5],
    [[r`\alpha\coloneq60`, r`\sin\left(90-\alpha\right)=`], 0.5],
    [[r`\alpha\coloneq30`, r`h\coloneq10\cdot\sin\alpha`, 'h='], 5],
    [[r`h\left(\alpha\right)\coloneq10\cdot\tan\alpha`, r`h\left(45\right)=`], 10],
    [[...TIRO, r`y\left(\sqrt3\right)=`], 1],
    [[...TRIANGULO, r`\frac{\sin C}{\sin75\degree}=`], 1],
    [[r`\theta\coloneq90`, r`2\left(\theta-\sin\theta\right)=`], Math.PI - 2],
    [[r`\alpha\coloneq72\degree`, r`n\coloneq\frac{360}{\alpha}=`], 5],
    [[r`\alpha\coloneq120\degree`, r`L\coloneq\frac{2\pi\cdot6\cdot\alpha}{360}`, 'L='], 4 * Math.PI],
    [[r`30\degree\cdot\frac{\pi}{180}=`], Math.PI / 6],
    [[r`\alpha\coloneq30\degree`, r`\operatorname{si}\left(\alpha+10>35,1,2\right)=`], 1],
    [[r`\alpha\coloneq30\degree`, r`\operatorname{si}\left(20<\alpha<40,1,2\right)=`], 1],
    [[r`\alpha\coloneq\arctan\left(0{,}75\right)`, r`\sin\left(90-\alpha\right)=`], 0.8],
    [[r`\alpha\coloneq150\degree`, r`\beta\coloneq180-\alpha`, r`\sin\beta=`], 0.5],
    [[r`\alpha\coloneq\arctan\left(0{,}75\right)\cdot\frac{180}{\pi}`, r`\sin\alpha=`], 0.6],
    [[r`\varphi\coloneq60`, r`e^{i\cdot\varphi}+e^{-i\cdot\varphi}=`], 1],
    [[r`e^{i\cdot30}-\exp\left(150i\right)=`], Math.sqrt(3)],
  ])('%j is told, and one press leads to its value', (hoja, vale) => {
    expect(numero(trasPulsar(hoja))).toBeCloseTo(vale, 4);
  });

  test.each([
    [r`\sin\left(30\degree+1\right)=`, 'sen 30° + 1', 1.5],
    [r`2\cos\left(60^{\circ}-0{,}5\right)+3=`, 'cos 60° − 0,5', 3.5],
    [r`2\sin\left(30\degree+1\right)\cdot3=`, undefined, Number.NaN],
    [r`\sin\left(30\degree+15\right)=`, 'sen 30° + 15', 15.5],
  ])('a number behind the angle may stand outside: %s', (latex, boton, vale) => {
    const ademas = notasDe(alFinal([latex])).otra?.ademas;
    expect(ademas?.boton).toBe(boton);
    if (ademas) expect(numero([ademas.latex])).toBeCloseTo(vale, 10);
  });

  test.each<[hoja: string[], funcion: string]>([
    [[r`B\coloneq30`, r`\operatorname{tg}B=`], 'tg'],
    [[r`B\coloneq30`, r`\tan B=`], 'tan'],
    [[r`\operatorname{cotg}\left(20+15\right)=`], 'cotg'],
    [[r`\alpha\coloneq30`, r`h\coloneq10\cdot\operatorname{tg}\alpha`, 'h='], 'tg'],
  ])('%j is told by the name that was typed', (hoja, funcion) => {
    expect(notasDe(alFinal(hoja, true)).avisos[0]).toMatch(`«${funcion}» se calculó con`);
  });

  test.each([
    [r`x\coloneq5`, r`\left(\sin\left(2x\right)\right)^{\prime}=`],
    [r`x\coloneq5`, r`derivada\left(\sin\left(2x\right)\right)=`],
  ])('below %s nothing is said of the x of %s', (...hoja) => {
    expect(notasDe(alFinal(hoja, true))).toMatchObject({ avisos: [], otra: null });
  });

  test('a letter that a function is solved for has no angle', () => {
    const hoja = [r`x\coloneq5`, r`f\left(x\right)\coloneq\sin\left(2x\right)`, r`f\left(x\right)=0`];
    const e = { ...alFinal(hoja, true), _symbolic: { ok: true, texto: 'x = 0', latex: 'x=0' } as never };
    expect(notasDe(e).otra?.grados).toBeUndefined();
  });

  test('an equation without a solution may have lacked the degrees', () => {
    const hoja = [r`A\coloneq30`, r`\sin B=7\cdot\frac{\sin A}{5}`];
    const e = { ...alFinal(hoja, true), _symbolic: { ok: true, texto: 'sin solución', latex: '' } as never };
    expect(notasDe(e).otra?.grados).toBe(true);
  });

  test('beside a formula that counts with the number, a sum of angles gets no degrees', () => {
    const hoja = [r`\alpha\coloneq50`, r`n\coloneq\alpha+1`, r`\gamma\coloneq180\degree-\alpha`];
    expect(trasPulsar(hoja)).toEqual(hoja);
    expect(numero(trasPulsar(hoja.toSpliced(1, 1)))).toBeCloseTo((130 / 180) * Math.PI, 4);
  });

  test('what counts degrees by itself keeps its number', () => {
    const hoja = trasPulsar([r`\alpha\coloneq30`, r`L\coloneq\frac{2\pi\cdot6\cdot\alpha}{360}`, r`6\cdot\sin\alpha=`]);
    expect(numero(hoja)).toBeCloseTo(3);
    expect(numero(hoja.slice(0, 2))).toBeCloseTo(Math.PI);
    const triangulo = trasPulsar([...TRIANGULO, r`\sin A=`]);
    expect(numero([...triangulo.slice(0, 3), r`\sin C=`])).toBeCloseTo(Math.sin((75 * Math.PI) / 180));
  });

  test.each<[hoja: string[]]>([
    [[r`x\coloneq5\pi`, r`\cos x=`]],
    [[r`\theta\coloneq6`, r`\sin\theta=`]],
    [[r`\theta\coloneq\arccos\left(0{,}3\right)`, r`\sin\theta=`]],
    [[r`\omega\coloneq5`, r`t\coloneq3`, r`2\cos\left(\omega\cdot t\right)=`]],
    [[r`\alpha\coloneq30`, r`\sin\left(\frac{\pi\cdot\alpha}{180}\right)=`]],
    [[r`t\coloneq3`, r`x\coloneq1`, r`\sin\left(40t-20x\right)=`]],
    [[r`x\left(t\right)\coloneq3\cos\left(2t+1\right)`, r`x\left(10\right)=`]],
    [[r`f\left(x\right)\coloneq x\cdot\sin x`, r`f\left(10\right)=`]],
    [[r`x\coloneq30`, r`\int_0^{\pi}\sin x\,dx=`]],
    [[r`k\coloneq20`, r`\sum_{k=1}^9\sin k=`]],
    [[r`\sin12{,}566=`]],
    [[r`x\coloneq30`, r`\sin x=0{,}5`]],
    [[r`\alpha\coloneq30\degree`, r`\sin\left(2\alpha\right)=`]],
    [[r`\omega\coloneq30`, r`t\coloneq2`, r`e^{i\omega t}=`]],
    [[r`x\coloneq30`, r`e^{2x}+e^{i\pi}=`]],
    [[r`\varphi\coloneq30\degree`, r`e^{i\cdot\varphi}=`]],
    [[r`\alpha\coloneq\arctan\left(0{,}75\right)`, r`\alpha\cdot\frac{180}{\pi}=`]],
    [[r`\alpha\coloneq360\degree`, r`\frac{\alpha}{5}=`]],
  ])('no word where radians are meant: %j', (hoja) => {
    expect(notasDe(alFinal(hoja)).avisos.filter((a) => a.includes('radianes'))).toEqual([]);
  });
});
