import { expect, test } from 'vitest';
import { valueText } from '../../../../core/evaluador/muestra';
import { alFinal } from '../../hoja.prueba';
import { notasDe, type Vista, vistaDe } from '../../vista';

const r = String.raw;

/** The first button beside the last formula, and what that comes to once it was pressed. */
function pulsa(hoja: readonly string[]): [boton: string, vale: string] | null {
  const e = alFinal(hoja, true);
  const { boton, cambia } =
    vistaDe(e, { eligiendoUnidad: false, hayMotor: true })?.cambia ?? ({} as Vista['cambia'] & {});
  const otra = notasDe(e).otra ?? { boton, ...(cambia as { latex?: string; en?: string }) };
  if (!otra.boton || !otra.latex) return null;
  const en = otra.en ?? `f${hoja.length - 1}`;
  const { value } = alFinal(hoja.map((l, i) => (`f${i}` === en ? otra.latex! : l))).lastResult!;
  return [otra.boton, valueText(value!)];
}

test.each([
  [[r`q_2\coloneq-3\,\mu C`, r`F\coloneq\frac{5{,}4}{9}=`, r`E\coloneq\frac{F}{q_2}=`], 'Son 0,6 N', '-200000 V/m'],
  [[r`P\coloneq4\,kW`, r`\omega\coloneq160`, r`M=\frac{P}{\omega}=`], 'Son 160 rad/s', '25 N·m'],
  [[r`P\coloneq4\,kW`, r`\omega\coloneq2\cdot80=`, r`M=\frac{P}{\omega}=N\cdot m`], 'Son 160 rad/s', '25 N·m'],
  [[r`K_a\coloneq10^{-5}`, r`c\coloneq0{,}1\,M`, r`x\coloneq\sqrt{K_a\cdot c}=`], 'K_a en mol/L', '0.001 mol/L'],
  [[r`n\coloneq0{,}5`, r`M\coloneq44\,\frac{g}{mol}`, r`m=n\cdot M=g`], 'Son 0,5 mol', '22 g'],
  [[r`n\coloneq0{,}5`, r`M\coloneq44\,\frac{g}{mol}`, r`m\coloneq n\cdot M`], 'Son 0,5 mol', '22 g'],
  // in the unit that the others have, or that such a number is given in
  [[r`m\coloneq49`, r`M\coloneq98\,\frac{g}{mol}`, r`n=\frac{m}{M}=`], 'm en g', '0.5 mol'],
  [[r`a\coloneq3\,cm`, r`b\coloneq4`, r`S=a\cdot b=`], 'Son 4 cm', '12 cm²'],
  [[r`d\coloneq1{,}2`, r`V\coloneq2\,L`, r`m=d\cdot V=`], 'Son 1,2 g/cm³', '2.4 kg'],
  [
    [r`\rho\coloneq0{,}0172`, r`L\coloneq20\,m`, r`S\coloneq2\,mm^2`, r`R=\rho\cdot\frac{L}{S}=`],
    'Son 0,0172 Ω·mm²/m',
    '0.172 Ω',
  ],
  [[r`P\coloneq4\,kW`, r`t\coloneq5`, r`E\coloneq P\cdot t=kWh`], 'Son 5 h', '20 kWh'],
  [[r`n\coloneq2\,mol`, r`N\coloneq n\cdot6{,}022\cdot10^{23}=`], 'Son 6,022×10²³ mol⁻¹', '1.2044×10^24'],
  // one letter means one thing in a formula
  [[r`M\coloneq\frac{98g}{mol}`, r`\frac{0{,}1\,M}{2}+0{,}1\,M\cdot3=`], 'Son mol/L', '0.35 mol/L'],
  // a power factor is a datum too
  [[r`U\coloneq400\,V`, r`\cos\varphi=0{,}85`, r`x=U\cdot\cos\varphi=`], 'Usar cos(φ) = 0,85', '340 V'],
])('%j: one press gives the datum its unit or its value', (hoja, boton, vale) => {
  expect(pulsa(hoja)).toEqual([boton, vale]);
});

const RYDBERG = r`R\coloneq1{,}097\cdot10^7\,\frac{1}{m}`;

test.each([
  [[r`f\coloneq50\,Hz`, r`E\coloneq4{,}44\cdot f\cdot200\cdot0{,}01\,Wb=`]],
  [[RYDBERG]],
  [[RYDBERG, r`\frac{1}{\lambda}=R\cdot\left(\frac{1}{2^2}-\frac{1}{3^2}\right)=`]],
  [[r`n\coloneq2`, r`R_1\coloneq4\,\Omega`, r`R=n\cdot R_1=`]],
  [[r`R\coloneq1{,}097\cdot10^7\cdot\frac{1}{m}`]],
  [[r`n\coloneq5`, r`a\coloneq3\,m`, r`P=n\cdot a=`]],
  [[r`\eta\coloneq0{,}8`, r`P\coloneq4\,kW`, r`P_u=\eta\cdot P=`]],
  [[r`N\coloneq50`, r`m\coloneq4\,kg`, r`M=N\cdot m=`]],
])('%j has its units: no word and no button', (hoja) => {
  expect(notasDe(alFinal(hoja, true))).toMatchObject({ aLaVista: false, otra: null });
});

// a letter behind a number is the unit, or the sheet's: words stay in sight where only the other one is what the name says
test.each([
  [r`g\coloneq9{,}8\,\frac{m}{s^2}`, r`d\coloneq13{,}6\,\frac{g}{cm^3}`, false],
  [r`V\coloneq3\,L`, r`E\coloneq0{,}34\,V`, false],
  [r`m\coloneq5\,kg`, r`\lambda\coloneq0{,}5\,m`, false],
  [r`m\coloneq5\,kg`, r`q\coloneq2{,}5\,\frac{m}{s}`, false],
  [r`N\coloneq6`, r`F=m\cdot a=3\,N\cdot2=`, false],
  [r`N\coloneq6`, r`F1\coloneq3\,N`, false],
  [r`N\coloneq6`, r`F\coloneq\left\lbrack3;4\right\rbrack\,N`, false],
  [r`N\coloneq6`, r`3\,N+5\,N=`, false],
  [r`N\coloneq6`, r`3\,N=`, true],
  [r`m\coloneq5\,kg`, r`M\coloneq20\,N\cdot m`, false],
  [r`s\coloneq4\,m`, r`d\coloneq2\,s`, true],
  [r`m\coloneq5\,kg`, r`M\coloneq3\,m`, true],
  [r`L\coloneq4\,m`, r`P\coloneq4\,L`, true],
])('below %s, %s has words in sight: %s', (dato, latex, aLaVista) => {
  expect(notasDe(alFinal([dato, latex], true))).toMatchObject({
    avisos: [expect.stringContaining('se leyó')],
    aLaVista,
  });
});

test('a name that every object has is one that no book has', () => {
  const definida = [r`\operatorname{constructor}\coloneq3`, r`\operatorname{constructor}+1=`];
  for (const hoja of [definida.slice(0, 1), definida]) expect(pulsa(hoja)).toBeNull();
});
