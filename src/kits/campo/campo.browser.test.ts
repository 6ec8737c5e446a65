import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { segundos } from '../../../tools/calma.mjs';
import { otroTurno } from '../../../tools/fotogramas';
import { SISTEMAS, tecladoEspanol } from '../../../tools/muertas';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { tecladoDeTelefono } from '../../../tools/telefono';
import { ajustaCampo, antesDelCursor, type Campo, enfocaCampo, inserta, irAHueco, muestra, ponValor, teclea } from '.';
import { nuevo, preparaCampo, pulsa } from './campo.prueba';
import { sumidero } from './nucleo';

const { tecleaCon, tecleaElevado } = tecladoEspanol(cdp);

/** Until the signs of a formula have their places on a busy machine. */
const DIBUJADA = { timeout: segundos(10) };

let mf: Campo;

beforeAll(preparaCampo);
beforeEach(() => {
  mf = nuevo();
  enfocaCampo(mf);
});

const r = String.raw;

test('what is pasted between two «*» is a factor, and they are no «**»', () => {
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', '3');
  teclea(mf, '2*');
  sumidero(mf)!.dispatchEvent(new ClipboardEvent('paste', { clipboardData }));
  teclea(mf, '*5');
  expect(mf.value).toBe(r`2\cdot3\cdot5`);
});

describe('typed text and the formula it writes', () => {
  test.each([
    // powers, subscripts, roots and fractions end as on paper
    ['2^10=', r`2^{10}=`],
    ['x^2+1', r`x^2+1`],
    ['e^x->', r`e^{x}\to`],
    ['1/x->', r`\frac{1}{x}\to`],
    ['x^2, y', r`x^2,y`],
    ['x^2,5', r`x^{2{,}5}`],
    ['e^x+1', r`e^{x}+1`],
    ['p^k*q^(n-k)-e^-k*t', r`p^{k}\cdot q^{\left(n-k\right)}-e^{-k\cdot t}`],
    ['3e^-0,5t+x^2t', r`3e^{-0{,}5t}+x^2t`],
    ['e^2*t', r`e^2\cdot t`],
    ['e^(-t/tau)*2', r`e^{\left(-\frac{t}{\tau}\right)}\cdot2`],
    ['v_0*t', r`v_0\cdot t`],
    ['x_1^2+y', r`x_1^2+y`],
    ['sqrt(2)*pi', r`\sqrt{\left(2\right)}\cdot\pi`],
    [
      'sqrt(2+7)^2*3+sqrt(2+7)^(1/2)+3=',
      r`\sqrt{\left(2+7\right)^2}\cdot3+\sqrt{\left(2+7\right)^{\left(\frac12\right)}}+3=`,
    ],
    ['sqrt(5)^2+1', r`\sqrt{\left(5\right)}^2+1`],
    ['sqrt(2pi)(3+1)', r`\sqrt{\left(2\pi\right)}\left(3+1\right)`],
    ['e^(-t)(1+t)', r`e^{\left(-t\right)}\left(1+t\right)`],
    ['1/(2a)(b+c)', r`\frac{1}{\left(2a\right)\left(b+c\right)}`],
    ['2cos(x)^2/4', r`\frac{2\cos\left(x\right)^2}{4}`],
    ['log(I/1,8)+log(x^0,5)', r`\log\left(\frac{I}{1{,}8}\right)+\log\left(x^{0{,}5}\right)`],
    ['log(sen(x^1,5))', r`\log\left(\operatorname{sen}\left(x^{1{,}5}\right)\right)`],
    ['10V∠π/4+2∠30/5', r`10V\angle\frac{\pi}{4}+\frac{2\angle30}{5}`],
    ['10V∠pi/3', r`10V\angle\frac{\pi}{3}`],
    ['beta/2,8', r`\frac{\beta}{2{,}8}`],
    ['(a+2^0,5)', r`\left(a+2^{0{,}5}\right)`],
    ['d(a+1,5)+q(1,5)+x^2(1,5+a)', r`d\left(a+1{,}5\right)+q\left(1,5\right)+x^2\left(1{,}5+a\right)`],
    ['k atan(x)', r`k\,atan\left(x\right)`],
    ['(1,5)^2', r`\left(1{,}5\right)^2`],
    ['p i+N DeltaPhi=', r`p\,i+N\Delta\Phi=`],
    ['v*ln(2)t/3', r`v\cdot\frac{\ln\left(2\right)t}{3}`],
    ['sin 2x/3', r`\sin\frac{2x}{3}`],
    ['2sen pi/2=', r`2\operatorname{sen}\frac{\pi}{2}=`],
    ['cos^2 x/2=', r`\cos^2\frac{x}{2}=`],
    ['v^2 sen 2theta/g=', r`v^2\frac{\operatorname{sen}2\theta}{g}=`],
    ['v^2 sen^2 x/2g=', r`v^2\frac{\operatorname{\mathrm{sen}}^2x}{2g}=`],
    ['sen i/sen r=', r`\frac{\operatorname{sen}i}{\operatorname{sen}r}=`],
    ['1/cos x+1', r`\frac{1}{\cos x}+1`],
    ['cos 2pi t/T=', r`\cos\frac{2\pi t}{T}=`],
    ['F cos 30°/m=', r`\frac{F\cos30\degree}{m}=`],
    // nobody writes a letter over itself below a function or a root, but over the same with an index
    ['ln x/x+1', r`\frac{\ln x}{x}+1`],
    ['x-log_2⟨ArrowRight⟩2x/(1+x^2)=', r`x-\frac{\log_22x}{\left(1+x^2\right)}=`],
    ['f(t):=√t/t^2', r`f\left(t\right)\coloneq\frac{\sqrt{t}}{t^2}`],
    ['2·ln x/ln 2+1', r`2\cdot\frac{\ln x}{\ln2}+1`],
    ['ln I/(1+ln b)', r`\frac{\ln I}{\left(1+\ln b\right)}`],
    ['√a/cosh x=', r`\frac{\sqrt{a}}{\cosh x}=`],
    ['√a/12+√S/4π=', r`\frac{\sqrt{a}}{12}+\sqrt{\frac{S}{4\pi}}=`],
    ['√L/L_0', r`\sqrt{\frac{L}{L_0}}`],
    ['-ln N/N_0/k=', r`-\frac{\ln\frac{N}{N_0}}{k}=`],
    ["ln T/T'+ln V/Vm", r`\ln\frac{T}{T^{\prime}}+\ln\frac{V}{Vm}`],
    // an order is no factor of what it is about
    [
      'lim(x->2) (x^2-4)(x+1)/(x-2)',
      r`lim\left(x\to2\right)\frac{\left(x^2-4\right)\left(x+1\right)}{\left(x-2\right)}`,
    ],
    ['lim(x->0) sen x/2', r`lim\left(x\to0\right)\operatorname{sen}\frac{x}{2}`],
    ['derivada de (x+1)/x', r`derivadade\frac{\left(x+1\right)}{x}`],
    ['integral de (x+1)/x', r`\int de\frac{\left(x+1\right)}{x}`],
    ['1/(2a)*3', r`\frac{1}{\left(2a\right)}\cdot3`],
    ['1/(a+1/b_2)=', r`\frac{1}{\left(a+\frac{1}{b_2}\right)}=`],
    ['x+y=6, 2x-y=3', 'x+y=6,2x-y=3'],
    ['A\\B=', r`A\setminus B=`],
    // what nothing closed up there takes nothing from the line
    ['e^(x⟨ArrowRight⟩⟨ArrowRight⟩,y)=', r`e^{\left(x\right)},y)=`],
    ['x^(1/2)=3', r`x^{\left(\frac12\right)}=3`],
    ['0.5/(1-1.05^(-2))=', r`\frac{0.5}{\left(1-1.05^{\left(-2\right)}\right)}=`],
    ['0.5/(2)+1.05^(2)+3=', r`\frac{0.5}{\left(2\right)}+1.05^{\left(2\right)}+3=`],
    // a decimal before a parenthesis that holds a fraction
    ['3.14*(10/2)^2=', r`3.14\cdot\left(\frac{10}{2}\right)^2=`],
    ['1250,50*(1+0,03/12)^24=', r`1250{,}50\cdot\left(1+\frac{0{,}03}{12}\right)^{24}=`],
    ['(0,5+(2)*3)^2=', r`\left(0{,}5+\left(2\right)\cdot3\right)^2=`],
    ['2.5(3/4)+1=', r`2.5\left(\frac34\right)+1=`],
    ['7,5/(2 + 3)=', r`\frac{7{,}5}{\left(2+3\right)}=`],
    ['1,05^(12⟨ArrowRight⟩*3=', r`1{,}05^{\left(12\right)}\cdot3=`],
    ['2,5*3+4⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩(1+⟨ArrowRight⟩)/2', r`2{,}5\cdot\frac{\left(1+3\right)}{2}+4`],
    ['3 . 4 + 2 . (1+x) =', r`3\cdot4+2\cdot\left(1+x\right)=`],
    ['2,5^2⟨Home⟩(⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩)', r`\left(2{,}5\right)^2`],
    ['(a/b_2)+c', r`\left(\frac{a}{b_2}\right)+c`],
    ['f(a/b,c)', r`f\left(\frac{a}{b},c\right)`],
    ['3/4+1/2=', r`\frac34+\frac12=`],
    ['1/R_1+1/R_2=', r`\frac{1}{R_1}+\frac{1}{R_2}=`],
    ['1/cd+x^2d', r`\frac{1}{cd}+x^2d`],
    ['a/b/c', r`\frac{\frac{a}{b}}{c}`],
    ['1/2e-3', r`\frac{1}{2e-3}`],
    ['x_0 + v_0 t + 1/2 a t^2 =', r`x_0+v_0t+\frac12at^2=`],
    ['(-b+sqrt(b^2-4a*c))/(2a)', r`\frac{\left(-b+\sqrt{\left(b^2-4a\cdot c\right)}\right)}{\left(2a\right)}`],
    ['f_1(x)', r`f_1\left(x\right)`],
    ['2^3^2', r`2^{3^2}`],
    ['3*x**2+1', r`3\cdot x^2+1`],
    ['2**3**2', r`2^{3^2}`],
    ['k/r**2', r`\frac{k}{r^2}`],
    ['2**⟨Backspace⟩3*4=', r`2\cdot3\cdot4=`],
    ['2**3⟨Backspace⟩⟨Backspace⟩4=', r`2\cdot4=`],
    ['x^n/n!', r`\frac{x^{n}}{n!}`],
    ['3 1/2=', r`3\frac12=`],
    ['1 500/3=', r`\frac{1500}{3}=`],
    ['2+1 000 000/4=', r`2+\frac{1000000}{4}=`],
    ['2/3 x 4 km x 5=', r`\frac23\times4\,km\times5=`],
    ['vd x altura+3 x +2', r`vd\times altura+3x+2`],
    ['d x h+sen x 2', r`d\times h+\operatorname{sen}x\,2`],
    ['b) 2/5', r`b)\;\frac25`],
    ['b) sen 30', r`b)\;\operatorname{sen}30`],
    ['Total: 12+5=', r`Total:\;12+5=`],
    ['Total: =17', 'Total:=17'],
    ['largo : 2=', 'largo:2='],
    ['h:=20 m⟨ArrowLeft⟩⟨Backspace⟩⟨Backspace⟩45', r`h\coloneq45\,m`],
    ['h:=20 m⟨ArrowLeft⟩⟨Backspace⟩⟨Backspace⟩⟨Backspace⟩45', r`h\coloneq45m`],
    ['20 Ω⟨ArrowLeft⟩⟨Backspace⟩5', r`25\,\Omega`],
    ['5 km-3 m=⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩⟨Backspace⟩+3', r`5\,km+3\,m=`],
    ['20 µm⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩5', r`25\,\mu m`],
    ['2·10^3 m⟨ArrowLeft⟩⟨Backspace⟩5', r`2\cdot10^5\,m`],
    ['2,3^3–1,5/6^2', r`2{,}3^3-\frac{1{,}5}{6^2}`],
    ['4^1,5∙3/2', r`4^{1{,}5}\cdot\frac32`],
    ['0,5 kg c_2 (60-20)', r`0{,}5\,kg\,c_2\left(60-20\right)`],
    ['20% de precio=', r`20\%de\,precio=`],
    ['3 ⟨Backspace⟩45/2', r`\frac{45}{2}`],
    // a comma put in afterwards
    ['2·25=⟨ArrowLeft⟩⟨ArrowLeft⟩,', r`2\cdot2{,}5=`],
    [
      'media(15, 25)⟨Home⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩,',
      r`media\left(1{,}5,\,25\right)`,
    ],
    ['1,25⟨ArrowLeft⟩,', r`1{,}2{,}5`],
    // a decimal written behind the one that it replaces
    [
      'media(5, 2,3)⟨ArrowLeft⟩1,75⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩⟨Backspace⟩⟨Backspace⟩',
      r`media\left(5,\,1{,}75\right)`,
    ],
    // an end typed anew in the middle, and what stood behind it
    ['(5·2+3)·4=⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩⟨ArrowLeft⟩⟨ArrowLeft⟩)', r`\left(5\cdot2\right)+3\cdot4=`],
    // what is deleted to be written anew takes nothing along
    ['25^3=⟨Home⟩⟨Delete⟩⟨Delete⟩1,5', r`1{,}5^3=`],
    ['125^3=⟨Home⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨Delete⟩', r`12^3=`],
    ['a^2+b⟨Home⟩⟨Delete⟩⟨Delete⟩', '+b'],
    ['2(3+1)=⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩⟨Backspace⟩7', r`2\left(7\right)=`],
    ['3^25⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩⟨Control>⟩x⟨/Control⟩2', r`3^2`],
    ['3^25⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩⟨Backspace⟩⟨Backspace⟩', '3'],
    ['x_1^25⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩⟨Backspace⟩⟨Home⟩⟨Enter⟩', 'x_1'],
    ['3^2⟨Shift>⟩⟨ArrowLeft⟩⟨/Shift⟩⟨Backspace⟩⟨Home⟩2*⟨Enter⟩', r`2\cdot3`],
    ['a_1^2+b⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩⟨End⟩*2⟨Enter⟩', r`a_1+b\cdot2`],
    ['3^2⟨Backspace⟩4+5^⟨Tab⟩', r`3^4+5^{}`],
    ['5^⟨ArrowRight⟩+3^2⟨Backspace⟩4⟨Tab⟩', r`5^{}+3^4`],
    ['sen^2(x)+1', r`\operatorname{\mathrm{sen}}^2\left(x\right)+1`],
    // operators written as words
    ['int x^2 dx', r`\int x^2dx`],
    ['int 1/sqrt(x+1) dx', r`\int\frac{1}{\sqrt{\left(x+1\right)}}dx`],
    ['int int x dxdy', r`\int\int xdxdy`],
    ['int int x/ydxdy', r`\int\int\frac{x}{y}dxdy`],
    ['int q/d^2 dr', r`\int\frac{q}{d^2}dr`],
    ['integral_0^3 f(x) dx=', r`\int_0^3f\left(x\right)dx=`],
    ['sum_(i=1)^10 i^2=', r`\sum_{i=1}^{10}i^2=`],
    ['sum_i=1^n i', r`\sum_{i=1}^{n}i`],
    ['sum_i=1^5⟨ArrowRight⟩(1,5i)', r`\sum_{i=1}^5\left(1{,}5i\right)`],
    ['lim x->0 (e^(0,3x)-1)/x', r`\lim_{x\to0}\frac{\left(e^{\left(0{,}3x\right)}-1\right)}{x}`],
    ['A:=2sum k = 1 10 k', r`A\coloneq2\sum_{k=1}^{10}k`],
    ['lim x->0 sen(x)/x', r`\lim_{x\to0}\frac{\operatorname{\mathrm{sen}}\left(x\right)}{x}`],
    ['lim_(x->0) x/2', r`\lim_{x\to0}\frac{x}{2}`],
    ['lim x->0+ 1/x', r`\lim_{x\to0+}\frac{1}{x}`],
    ['raiz 2 +1', r`\sqrt2+1`],
    ['4/seno 30°=', r`\frac{4}{\operatorname{sen}30\degree}=`],
    ['seno := 3', r`seno\coloneq3`],
    // the sheet has a function of its own called so
    ['tangente 2=', r`tangente\,2=`],
    ['tangente a la curva', 'tangentealacurva'],
    ['2sqrt 3 x', r`2\sqrt3x`],
    ['sqrt x^2+7 x', r`\sqrt{x^2+7}x`],
    ['int sqrt x^2+4 dx', r`\int\sqrt{x^2+4}dx`],
    ['sqrt a^2+b^2-2ab cos C', r`\sqrt{a^2+b^2-2ab\cos C}`],
    ['sqrt a^2+b^2-2ab⟨ArrowRight⟩ cos C', r`\sqrt{a^2+b^2-2ab}\cos C`],
    ['sqrt 9+16-2*3*4 cos 60°', r`\sqrt{9+16-2\cdot3\cdot4\cos60\degree}`],
    ['integral := 3', r`integral\coloneq3`],
    ['sum(x)', r`sum\left(x\right)`],
    ['2H_2+O_2->2H_2O', r`2H_2+O_2\to2H_2O`],
    ['x_1y_2-x_2y_1', r`x_1y_2-x_2y_1`],
    ['d/dx(x^2)', r`\frac{d}{dx}\left(x^2\right)`],
    ['∂/∂x(x^2)', r`\frac{\partial}{\partial x}\left(x^2\right)`],
    ['d^2/dx^2(x^3)', r`\frac{d^2}{dx^2}\left(x^3\right)`],
    ['x=2 y=3', r`x=2\,y=3`],
    ['x := 2 y_1 := 3', r`x\coloneq2\,y_1\coloneq3`],
    ['y = 2 x + 1', 'y=2x+1'],
    ['sen30°+cos60°=', r`\operatorname{sen}30\degree+\cos60\degree=`],
    ['log1000=', r`\log1000=`],
    ['log10(100)=', r`\log_{10}\left(100\right)=`],
    ['log_2(8)=', r`\log_2\left(8\right)=`],
    // names stay names
    ['factor(x)', r`factor\left(x\right)`],
    ['altura', 'altura'],
    ['costo', 'costo'],
    ['piso', 'piso'],
    ['seno(x)', r`seno\left(x\right)`],
    ['5min', '5min'],
    ['5!=', '5!='],
    // words that are symbols
    ['2pir', r`2\pi r`],
    ['2pirh+3pifL', r`2\pi rh+3\pi fL`],
    ['1+pinn^2', r`1+\pi nn^2`],
    ['1+pista', r`1+pista`],
    ['pinn', r`pinn`],
    ['2sen^2x=3cos^2x', r`2\operatorname{\mathrm{sen}}^2x=3\cos^2x`],
    ['x(t):=A sen(omega t)', r`x\left(t\right)\coloneq A\operatorname{sen}\left(\omega t\right)`],
    ['Acos(t)+acos(x)', r`A\cos\left(t\right)+acos\left(x\right)`],
    ['cos^2(x)+1', r`\cos^2\left(x\right)+1`],
    ['ln|x|', r`\ln\left|x\right|`],
    ['|[3,4]|=', r`\left|\left\lbrack3,4\right\rbrack\right|=`],
    ['log10(100)', r`\log_{10}\left(100\right)`],
    ['Delta T:=mu_0', r`\Delta T\coloneq\mu_0`],
    ['mu0+alpha 2+pi2', r`\mu_0+\alpha2+\pi2`],
    ['epsilon_0', r`\varepsilon_0`],
  ])('%s', async (texto, latex) => {
    await pulsa(texto);
    expect(mf.value).toBe(latex);
  });
});

/** One key of a Spanish keyboard; `text` is what the system writes for it. */
async function tecla(key: string, code: string, text?: string): Promise<void> {
  const datos = { key, code, text };
  await cdp().send('Input.dispatchKeyEvent', { type: text ? 'keyDown' : 'rawKeyDown', ...datos });
  await cdp().send('Input.dispatchKeyEvent', { type: 'keyUp', key, code });
}

test.each([
  ['sen²30º', r`\operatorname{\mathrm{sen}}^230\degree`],
  ['5²3+x¹⁰y', '5^23+x^{10}y'],
  ['10⁻³2', '10^{-3}2'],
  ['v₀t+m²/3', r`v_0t+\frac{m^2}{3}`],
])('what follows the small digits of %s stands on the line', (texto, latex) => {
  ponValor(mf, '');
  teclea(mf, texto);
  expect(mf.value).toBe(latex);
});

test.each([
  // a function that stands right behind letters
  ['pqsenθ+2senθ=', r`pq\operatorname{sen}\theta+2\operatorname{sen}\theta=`],
  ['ncos30º=', r`n\cos30\degree=`],
  ['catalog(x)', r`catalog\left(x\right)`],
  // the sheet has q₁, q₂ and x₂
  ['nq1q2/3=', r`\frac{nq_1q_2}{3}=`],
  ['x2:=5+3 m2', r`x_2\coloneq5+3\,m2`],
  // the 2 has no logarithm of its own to be the base of
  ['log2+log5=', r`\log2+\log5=`],
  ['log8/log2=', r`\frac{\log8}{\log2}=`],
  ['log2(8)=', r`\log_2\left(8\right)=`],
  ['ln2/λ+ln5/2=', r`\frac{\ln2}{\lambda}+\ln\frac52=`],
  // nobody squares the root of a sum
  ['√(x-y)²+4²=', r`\sqrt{\left(x-y\right)^2+4^2}=`],
  ['√(3 N)²+(4 N)²=', r`\sqrt{\left(3\,N\right)^2+\left(4\,N\right)^2}=`],
  ['√(3 N)²+(4 N)²+2·3 N·4 N=', r`\sqrt{\left(3\,N\right)^2+\left(4\,N\right)^2+2\cdot3\,N\cdot4\,N}=`],
  ['c=√(a)^2+b^2-1=', r`c=\sqrt{\left(a\right)^2+b^2-1}=`],
  ['√(2x)²+4=', r`\sqrt{\left(2x\right)}^2+4=`],
])('%s means what it does in a book', (texto, latex) => {
  ponValor(mf, '');
  teclea(mf, texto);
  expect(mf.value).toBe(latex);
});

test('the dead circumflex and the accents of a Spanish keyboard', async () => {
  const potencia = async (...siguiente: [string, string, string]): Promise<string> => {
    ponValor(mf, 'x');
    await tecla('Dead', 'BracketLeft');
    await tecla(...siguiente);
    teclea(mf, '1');
    return mf.value;
  };
  expect(await potencia('â', 'KeyA', 'â')).toBe('x^{a1}');
  expect(await potencia('²', 'Digit2', '²')).toBe('x^{21}');
  // a system that cannot join the two signs writes both for one key
  expect(await potencia('(', 'Digit8', '^')).toBe('x^1');
  ponValor(mf, '');
  for (const letra of 'piñ') await tecla(letra, letra === 'ñ' ? 'Semicolon' : `Key${letra.toUpperCase()}`, letra);
  await tecla('Dead', 'Quote');
  await tecla('ó', 'KeyO', 'ó');
  await tecla('n', 'KeyN', 'n');
  expect(mf.value).toBe('piñón');
  // the key beside the left Shift, and a minus where other keyboards have the slash
  ponValor(mf, 'x');
  await tecla('<', 'IntlBackslash', '<');
  await tecla('-', 'Slash', '-');
  await tecla('2', 'Digit2', '2');
  await tecla('º', 'Backquote', 'º');
  expect(mf.value).toBe(r`x<-2\degree`);
});

describe.each(SISTEMAS)('the circumflex waits for the next key on %s', (sistema) => {
  test.each([
    ['10^12=', '10^{12}='],
    ['2^0,5+10^-3 m', r`2^{0{,}5}+10^{-3}\,m`],
    ['e^(1/2)', r`e^{\left(\frac12\right)}`],
    ['x^a+2^x', 'x^{a}+2^{x}'],
    ['3*10^8/6*10^14=', r`3\cdot\frac{10^8}{6\cdot10^{14}}=`],
    ['área^2', 'área^2'],
  ])('%s', async (texto, latex) => {
    await tecleaCon(sistema, texto);
    expect(mf.value).toBe(latex);
  });
});

test('Firefox raises all of an exponent too, though it tells the joined sign by itself', async () => {
  await pulsa('1,5');
  await tecleaElevado('1');
  await pulsa('2=');
  expect(mf.value).toBe('1{,}5^{12}=');
});

test.each([
  ['5 1/2=', r`5\frac12=`],
  ['2,5 x 4 . 3=', r`2{,}5\times4\cdot3=`],
  ['max(1,5, 2,5)=', r`max\left(1{,}5,\,2{,}5\right)=`],
])('a phone, whose keys have no names, keeps what the blanks of %s say', async (texto, latex) => {
  await tecladoDeTelefono(cdp).escribe(texto);
  expect(mf.value).toBe(latex);
});

test('no key is lost between the first press and the field', async () => {
  const abre = (ev: KeyboardEvent): void => {
    ev.preventDefault();
    mf = nuevo();
    enfocaCampo(mf, ev.key);
  };
  mf.blur();
  document.body.replaceChildren();
  window.addEventListener('keydown', abre, { once: true });
  await pulsa('pi*r^2=');
  expect(mf.value).toBe(r`\pi\cdot r^2=`);
});

test('the text before the caret keeps its groups open', () => {
  const casos: [string, string][] = [
    ['factor(x^2', r`factor\left(x^{2`],
    ['2+a/b', r`2+\frac{a}{b`],
    ['e^(1/x', r`e^{\left(\frac{1}{x`],
    ['v_ma', 'v_{ma'],
    ['sqrt(x)', r`\sqrt{\left(x\right)`],
  ];
  for (const [texto, latex] of casos) {
    ponValor(mf, '');
    teclea(mf, texto);
    expect(antesDelCursor(mf)).toBe(latex);
  }
  ponValor(mf, '');
  inserta(mf, r`\begin{pmatrix}#?&#?\\#?&#?\end{pmatrix}`);
  for (const texto of ['1', '2,5', '3']) {
    teclea(mf, texto);
    irAHueco(mf);
  }
  teclea(mf, 'a/b');
  expect(antesDelCursor(mf)).toBe(r`\begin{pmatrix}1&2{,}5\\3&\frac{a}{b`);
});

test('templates and their holes', () => {
  inserta(mf, r`\sum_{k=#?}^{#?}#?`);
  for (const texto of ['1', '10', 'k^2']) {
    teclea(mf, texto);
    irAHueco(mf);
  }
  teclea(mf, '+1');
  expect(mf.value).toBe(r`\sum_{k=1}^{10}k^2+1`);
  expect(irAHueco(mf)).toBe(false);
  ponValor(mf, r`\frac{\placeholder{}}{\placeholder{}}`);
  mf.position = 0;
  for (const sentido of [1, 1, 1, -1] as const) irAHueco(mf, sentido);
  teclea(mf, 'x');
  expect(mf.value).toBe(r`\frac{\placeholder{}}{x}`);
  // whole equations typed into a template that brings its own «=»
  ponValor(mf, '');
  inserta(mf, r`\begin{cases}#?=#?\\#?=#?\end{cases}`);
  for (const texto of ['R_1=5', '2x==3']) {
    teclea(mf, texto);
    irAHueco(mf);
  }
  expect(mf.value).toBe(r`\begin{cases}R_1=5\\ 2x==3\end{cases}`);
  ponValor(mf, 'a+b');
  mf.selection = { ranges: [[0, 3]] };
  inserta(mf, r`\sqrt{#0}`);
  expect(mf.value).toBe(r`\sqrt{a+b}`);
});

test.each([
  ['1/2', r`\frac12\,\mathrm{kg}`],
  ['10^-3', r`10^{-3}\,\mathrm{kg}`],
  ['5 m/2', r`\frac{5\,m}{2\,\mathrm{kg}}`],
  ['1/0,5', r`\frac{1}{0{,}5\,\mathrm{kg}}`],
])('the key of a unit behind %s puts it where a typed one goes', async (texto, latex) => {
  await pulsa(texto);
  inserta(mf, r`\,\mathrm{kg}`);
  expect(mf.value).toBe(latex);
});

test('an edit leaves the exponents of upright units where they were', () => {
  for (const [latex, editado] of [
    [r`9.8\,\mathrm{m/s^2}`, r`9.8\,\mathrm{m}/\mathrm{s}^2+1`],
    [r`3\,\mathrm{kg\cdot m^{2}}`, r`3\,\mathrm{kg}\cdot\mathrm{m}^2+1`],
    [r`3\,\mathrm{km/h}`, r`3\,\mathrm{km/h}+1`],
  ] as const) {
    ponValor(mf, latex);
    expect(muestra(mf, latex)).toBe(true);
    teclea(mf, '+1');
    expect(mf.value).toBe(editado);
  }
});

test('writing by program sends no input event, and a formula is known again after the field rewrites it', async () => {
  let avisos = 0;
  mf.addEventListener('input', () => avisos++);
  ponValor(mf, r`v\coloneq 3`);
  inserta(mf, '+1');
  expect(muestra(mf, r`v\coloneq 3`)).toBe(false);
  ponValor(mf, r`v\coloneq 3`);
  expect(muestra(mf, r`v\coloneq 3`)).toBe(true);
  // what is typed afterwards is told after all that came before
  teclea(mf, '2');
  await vi.waitFor(() => expect(avisos).toBeGreaterThan(0));
  expect(avisos).toBe(1);
});

test('a field left behind does not take the focus when the next one goes away at once', async () => {
  const otro = document.createElement('math-field') as Campo;
  ajustaCampo(otro);
  document.body.append(otro);
  await expect.poll(() => otro.shadowRoot?.querySelector('[part=keyboard-sink]')).toBeTruthy();
  enfocaCampo(mf);
  enfocaCampo(otro);
  otro.remove();
  await otroTurno();
  expect(document.activeElement).toBe(document.body);
});

test('a press in a formula with a web address opens no page', async () => {
  const abre = vi.spyOn(window, 'open').mockReturnValue(null);
  ponValor(mf, r`\href{https://otra.example/}{xxxxxx}`);
  await userEvent.click(mf);
  expect(abre).not.toHaveBeenCalled();
});

test('wherever a double press chooses something, what is typed then is kept', async () => {
  for (let x = 2; x < 90; x += 6) {
    ponValor(mf, r`s\coloneq30\,cm`);
    await userEvent.dblClick(mf, { position: { x, y: 12 } });
    teclea(mf, '5');
    expect(mf.getValue('latex-expanded')).toBe(mf.value.replace(r`\coloneq`, r`\mathrel{:=}`));
  }
});

test.each([
  [r`12{,}5+a`, 1, 0.75, r`12{,}5`],
  [r`12{,}5+a`, 2, 0.25, r`12{,}5`],
  [r`12{,}5+a`, 2, 1.15, r`12{,}5`],
  [r`12{,}5+a`, 2, 1.4, r`12{,}5`],
  ['3+7=', 3, 0.25, '7'],
  ['3+7=', 1, 0.25, '3'],
  [r`a\coloneq12`, 8, 0.25, '12'],
  ['7^2', 3, 0.25, '2'],
  [r`5+\cos x`, 3, 0.25, r`\cos`],
  [r`3\,km`, 3, 0.25, 'km'],
  ['F=gb', 3, 0.25, 'g'],
])(
  'a double press in %s on sign %i, as long as a hand takes, chooses the whole number or name',
  async (latex, i, parte, elegido) => {
    ponValor(mf, latex);
    const { left, width, top, height } = await vi.waitUntil(() => mf.getElementInfo(i)?.bounds, DIBUJADA);
    const campo = mf.getBoundingClientRect();
    const position = { x: left + parte * width - campo.left, y: top + height / 2 - campo.top };
    await userEvent.dblClick(mf, { position, delay: 60 });
    await expect.poll(() => mf.getValue(mf.selection)).toBe(elegido);
    // the field would take the next one for a third press
    await new Promise((sigue) => setTimeout(sigue, 510));
  },
);

test.each([
  [r`5\,kg`, 3, ''],
  ['1234', 2, '1234'],
])('a finger that taps first on the first sign of %s and then on sign %i chooses «%s»', async (latex, i, elegido) => {
  ponValor(mf, latex);
  const cajas = await vi.waitUntil(() => {
    const dos = [1, i].map((n) => mf.getElementInfo(n)?.bounds);
    return dos.every((caja) => !!caja) && dos;
  }, DIBUJADA);
  // no finger is on it
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  for (const { left, width, top, height } of cajas) {
    const punto = { clientX: left + width / 2, clientY: top + height / 2, button: 0, pointerType: 'touch' };
    mf.dispatchEvent(new PointerEvent('pointerdown', punto));
  }
  await new Promise((sigue) => setTimeout(sigue, 50));
  expect(mf.getValue(mf.selection)).toBe(elegido);
});

test('what is typed before the second press was answered is not chosen', async () => {
  ponValor(mf, '12=');
  const { left, top, height } = await vi.waitUntil(() => mf.getElementInfo(1)?.bounds, DIBUJADA);
  const punto = { clientX: left + 2, clientY: top + height / 2, button: 0 };
  // no hand is on it
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  for (let i = 0; i < 2; i++) mf.dispatchEvent(new PointerEvent('pointerdown', punto));
  teclea(mf, '7');
  await new Promise((sigue) => setTimeout(sigue, 50));
  expect(mf.selectionIsCollapsed).toBe(true);
});

test('a deleted unit takes along the thin space that came with it', async () => {
  for (const [unidad, borra] of [
    [r`\mathrm{g}`, 1],
    [r`\mathrm{km}`, 2],
  ] as const) {
    ponValor(mf, '7');
    inserta(mf, r`\,${unidad}`);
    for (let i = 0; i < borra; i++) mf.executeCommand('deleteBackward');
    await Promise.resolve();
    teclea(mf, '3');
    expect(mf.value).toBe('73');
  }
  // a blank between two things that were typed stays
  ponValor(mf, r`2h\,3`);
  mf.executeCommand('deleteBackward');
  await Promise.resolve();
  teclea(mf, '4');
  expect(mf.value).toBe(r`2h\,4`);
});

test('the caret blinks without an animation, for which the browser would draw the page all the time', async () => {
  const seVe = (): string =>
    getComputedStyle(mf.shadowRoot!.querySelector('.ML__caret')!, '::after').getPropertyValue('visibility');
  // the clock begins anew with the next focus, and then goes on only here
  const boton = document.createElement('button');
  document.body.append(boton);
  boton.focus();
  paraElReloj(['setInterval', 'clearInterval']);
  mf = nuevo();
  enfocaCampo(mf);
  const late = async (): Promise<string> => {
    await pasan(525);
    return seVe();
  };
  // the first beats only take note of the caret
  for (let i = 0; i < 3 && (await late()) === 'visible'; i++);
  expect([seVe(), await late(), await late()]).toEqual(['hidden', 'visible', 'hidden']);
  // a transition of the field ends by itself
  const movidas = mf.shadowRoot!.getAnimations().filter((una) => !(una instanceof CSSTransition));
  expect(movidas).toEqual([]);
  await pulsa('a');
  await pasan(0);
  expect(seVe()).toBe('visible');
});
