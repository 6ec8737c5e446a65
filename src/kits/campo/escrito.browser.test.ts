import { beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { type Campo, enfocaCampo, ponValor, tuvoRaizSuelta } from '.';
import { nuevo, preparaCampo, pulsa } from './campo.prueba';

let mf: Campo;

beforeAll(preparaCampo);
beforeEach(() => {
  mf = nuevo();
  enfocaCampo(mf);
});

const r = String.raw;

describe('typed quantities, lists and corrections, and the formula they write', () => {
  test.each([
    // units, definitions, relations
    ['v := 3 m/s', r`v\coloneq\frac{3\,m}{s}`],
    ['2 km/h =', r`\frac{2\,km}{h}=`],
    ['12 N/2 m + 1', r`\frac{12\,N}{2\,m}+1`],
    ['v/4,5 Ω=', r`\frac{v}{4{,}5\,\Omega}=`],
    ['12 km/1,5 min=', r`\frac{12\,km}{1{,}5\,min}=`],
    ['(9 m-3 m)/2 s=', r`\frac{\left(9\,m-3\,m\right)}{2\,s}=`],
    ['(9 m-3 m)/2 v=', r`\frac{\left(9\,m-3\,m\right)}{2}v=`],
    // of what there is so much
    ['10 g CaCO3·1 mol CaCO3/100 g CaCO3=', r`10\,g\,CaCO3\cdot\frac{1\,mol\,CaCO3}{100\,g\,CaCO3}=`],
    ['1 mol CuSO4·5H2O/249,7 g CuSO4·5H2O=', r`\frac{1\,mol\,CuSO4\cdot5H2O}{249{,}7\,g\,CuSO4\cdot5H2O}=`],
    ['23 g Na+/1 mol Na+=', r`\frac{23\,g\,Na^{+}}{1\,mol\,Na^{+}}=`],
    ['96 g SO4^2-/1 mol SO4^2-·2', r`\frac{96\,g\,SO4^{2-}}{1\,mol\,SO4^{2-}}\cdot2`],
    ['H^++OH^-->H_2O', r`H^{+}+OH^{-}\to H_2O`],
    ['1 mol/74 g Ca(OH)2=', r`\frac{1\,mol}{74\,g\,Ca\left(OH\right)2}=`],
    ['37 kg de HCl/100 kg de disolución=', r`\frac{37\,kg\,de\,HCl}{100\,kg\,de\,disolución}=`],
    ['1 m/9.8 m/s^2 + 1', r`\frac{1\,m}{\frac{9.8\,m}{s^2}}+1`],
    ['1/2 m v^2', r`\frac12\,mv^2`],
    ['2x/3 m', r`\frac{2x}{3}m`],
    ['72 km/h = m/s', r`\frac{72\,km}{h}=\frac{m}{s}`],
    ['9.8 m/s/s * 2 s', r`\frac{\frac{9.8\,m}{s}}{s}\cdot2\,s`],
    ['F_x<=3%', r`F_{x}\le3\%`],
    ['x^2->', r`x^2\to`],
    ["y''+4y'=0, y(0)=1", r`y^{\doubleprime}+4y^{\prime}=0,y\left(0\right)=1`],
    // the comma is decimal where it cannot separate
    ['3,5*2', r`3{,}5\cdot2`],
    ["3'25+10'5=", r`3{,}25+10{,}5=`],
    ["30º15'20''=", r`30\degree15^{\prime}20^{\doubleprime}=`],
    ["f'2", r`f^{\prime}2`],
    ["m·v'²/2=", r`m\cdot\frac{\left(v^{\prime}\right)^2}{2}=`],
    ["2λ_1'^2+y''^3=", r`2\left(\lambda_1^{\prime}\right)^2+\left(y^{\doubleprime}\right)^3=`],
    ["15'²=", '15^2='],
    ["2Δt'²=", r`2\left(\Delta t^{\prime}\right)^2=`],
    ["f'''(x)+y''''=", r`f^{\prime\prime\prime}\left(x\right)+y^{\prime\prime\prime\prime}=`],
    ['C(1+0,05)^3=', r`C\left(1+0{,}05\right)^3=`],
    ['P(1,05)=', r`P\left(1{,}05\right)=`],
    ['C(5,0)+max(10,0,5)=', r`C\left(5,0\right)+max\left(10,0,5\right)=`],
    // «media» is a value of the sheet too
    ['media(7,5)=', r`media\left(7,5\right)=`],
    ['c:=(0,7-0,1)/2,5', r`c\coloneq\frac{\left(0{,}7-0{,}1\right)}{2{,}5}`],
    ['log(sqrt(K*0,1))', r`\log\left(\sqrt{\left(K\cdot0{,}1\right)}\right)`],
    ['u:=(-1,2)', r`u\coloneq\left(-1,2\right)`],
    ['x:=(-1,5)+2', r`x\coloneq\left(-1{,}5\right)+2`],
    ['x:=(1,5)/2', r`x\coloneq\frac{\left(1{,}5\right)}{2}`],
    ['(-2,5)+(-1,5)', r`\left(-2{,}5\right)+\left(-1{,}5\right)`],
    ['x:=(1,5)*2', r`x\coloneq\left(1{,}5\right)\cdot2`],
    ['q(12,8)*2', r`q\left(12,8\right)\cdot2`],
    ['P:=(1,2)', r`P\coloneq\left(1,2\right)`],
    ['2(1,5+x)', r`2\left(1{,}5+x\right)`],
    ['sqrt(1/9,8)+2', r`\sqrt{\left(\frac{1}{9{,}8}\right)}+2`],
    ['P:=(1/2,3/4)', r`P\coloneq\left(\frac12,\frac34\right)`],
    ['r:=(1,05/1,02-1)*2', r`r\coloneq\left(\frac{1{,}05}{1{,}02}-1\right)\cdot2`],
    ['x=(50/3,6)*2', r`x=\left(\frac{50}{3{,}6}\right)\cdot2`],
    ['f(1/2,3)', r`f\left(\frac12,3\right)`],
    ['2^0,5', r`2^{0{,}5}`],
    ['g(1,2)+acos(0,5)', r`g\left(1{,}2\right)+acos\left(0{,}5\right)`],
    ['f(1,2)', r`f\left(1,2\right)`],
    // a letter that multiplies
    ['f(x):=x(4,5-x)', r`f\left(x\right)\coloneq x\left(4{,}5-x\right)`],
    ['f(x):=x(4,5/2-x)', r`f\left(x\right)\coloneq x\left(\frac{4{,}5}{2}-x\right)`],
    ['3+x(1+14,25/12-x)=2', r`3+x\left(1+\frac{14{,}25}{12}-x\right)=2`],
    ['f(4,5/2-1)', r`f\left(4,\frac52-1\right)`],
    ['A(x)=2x(1,5)', r`A\left(x\right)=2x\left(1{,}5\right)`],
    ['p(200-2,5p)', r`p\left(200-2{,}5p\right)`],
    ['x((4,5-x)/2)', r`x\left(\frac{\left(4{,}5-x\right)}{2}\right)`],
    ['12=I(1,5+2,5)', r`12=I\left(1{,}5+2{,}5\right)`],
    ['I(1,5+2,5)=12', r`I\left(1{,}5+2{,}5\right)=12`],
    ['12=f(1,2)', r`12=f\left(1,2\right)`],
    ['B(10,0,5)', r`B\left(10,0,5\right)`],
    ['h(4,5)=', r`h\left(4,5\right)=`],
    ['C(3,-2)', r`C\left(3,-2\right)`],
    ['v(1,2,-1)', r`v\left(1,2,-1\right)`],
    ['P:=(1,2)', r`P\coloneq\left(1,2\right)`],
    ['1,5,2', '1,5,2'],
    // beside a comma with a blank, those between digits are decimal
    ['q(1,5, 2)=', r`q\left(1{,}5,\,2\right)=`],
    ['q(2, 1,5, 12,25)=', r`q\left(2,\,1{,}5,\,12{,}25\right)=`],
    ['max(0,5, x)', r`max\left(0{,}5,\,x\right)`],
    ['max(-1,5, -2,5)', r`max\left(-1{,}5,\,-2{,}5\right)`],
    ['suma(-1,5, +2,5)', r`suma\left(-1{,}5,\,+2{,}5\right)`],
    ['suma(1; 2,5/1,6)', r`suma\left(1;\frac{2{,}5}{1{,}6}\right)`],
    // also where a stroke or an exponent had ended at the comma
    ['max(2,5/1,6; 1)', r`max\left(\frac{2{,}5}{1{,}6};1\right)`],
    ['max(8 m/1,6 min; 1)', r`max\left(\frac{8\,m}{1{,}6\,min};1\right)`],
    ['q(2^1,5, 8/1,6, 1)', r`q\left(2^{1{,}5},\,\frac{8}{1{,}6},\,1\right)`],
    ['max(2, x/1,6)', r`max\left(2,\,\frac{x}{1{,}6}\right)`],
    ['q(1; 3/4, 2)', r`q\left(1;\frac34,\,2\right)`],
    ['max(1,2, (1,5+6,5)/1,6)', r`max\left(1{,}2,\,\frac{\left(1{,}5+6{,}5\right)}{1{,}6}\right)`],
    ['f((1,2); (3,4))', r`f\left(\left(1,2\right);\left(3,4\right)\right)`],
    ['f((1,2;3,4);(5,6;7,8))', r`f\left(\left(1,2;3,4\right);\left(5,6;7,8\right)\right)`],
    ['max(9.8/6.3,7.3)', r`max\left(\frac{9.8}{6.3},7.3\right)`],
    ['log(2,9(1,2+1))', r`\log\left(2{,}9\left(1{,}2+1\right)\right)`],
    ['∫_1,4/2', r`\int_{\frac{1{,}4}{2}}`],
    ['max(4,5/2; 1)', r`max\left(\frac{4{,}5}{2};1\right)`],
    ['max(4,5/2,5, 1)', r`max\left(\frac{4{,}5}{2{,}5},\,1\right)`],
    ['max(1; 5/2,5)', r`max\left(1;\frac{5}{2{,}5}\right)`],
    ['max(1,4,5/2; 3)', r`max\left(1,4,\frac52;3\right)`],
    ['integral(4,5x/2;x;0;2)', r`integral\left(\frac{4{,}5x}{2};x;0;2\right)`],
    ['q(1, 5, 2)', r`q\left(1,\,5,\,2\right)`],
    ['q(1,2,3, 4)', r`q\left(1,2,3,\,4\right)`],
    ['q(1, 2,3,4)', r`q\left(1,\,2,3,4\right)`],
    ['mcm(12,8, 4)', r`mcm\left(12,8,4\right)`],
    ['[1,5, 2]', r`\left\lbrack1{,}5,\,2\right\rbrack`],
    ['[1,2; 3, 4; 5,6]', r`\left\lbrack1,2;3,\,4;5,6\right\rbrack`],
    ['{2, 1,5}', r`\left\lbrace2,\,1{,}5\right\rbrace`],
    ['[1,2;3,4]', r`\left\lbrack1,2;3,4\right\rbrack`],
    ['{1,2}', r`\left\lbrace1,2\right\rbrace`],
    ['{1,21;4,95;3}', r`\left\lbrace1{,}21;4{,}95;3\right\rbrace`],
    // a blank between digits parts thousands or values
    ['12 500*2', r`12500\cdot2`],
    ['1 000 000,5', '1000000{,}5'],
    ['3,141 592 65', '3{,}14159265'],
    ['12 5000', r`12\,5000`],
    ['3 1/2+5 7', r`3\frac12+5\,7`],
    ['12 500/2', r`\frac{12500}{2}`],
    ['6,626 070 10^-34', r`6{,}626070\,10^{-34}`],
    ['suma(5,5 7 8)', r`suma\left(5,5\,7\,8\right)`],
    ['suma(150 160 170)', r`suma\left(150\,160\,170\right)`],
    ['suma(12 500; 13 200)', r`suma\left(12500;13200\right)`],
    ['suma(12 500, 1,5)', r`suma\left(12500,\,1{,}5\right)`],
    ['max(12 500/2; 3)', r`max\left(\frac{12500}{2};3\right)`],
    ['[10 000 -2 1/2]', r`\left\lbrack10000\,-2\frac12\right\rbrack`],
    ['[1/2 3/4]', r`\left\lbrack\frac12\,\frac34\right\rbrack`],
    // a bar behind an event is none of an absolute value
    [
      'P(B|A)=(P(B)*P(A|B))/P(A)',
      r`P\left(B|A\right)=\frac{\left(P\left(B\right)\cdot P\left(A|B\right)\right)}{P\left(A\right)}`,
    ],
    ['|P(A^c|B)-P(+|B)|*2', r`\left|P\left(A^{c}|B\right)-P\left(+|B\right)\right|\cdot2`],
    ['P(|x|<2|a|)', r`P\left(\left|x\right|<2|a|\right)`],
    ['P(x<|a|)+f(2|x|)', r`P\left(x<\left|a\right|\right)+f\left(2\left|x\right|\right)`],
    ['p(2|x/2|+1)', r`p\left(2\left|\frac{x}{2}\right|+1\right)`],
    ['P(-1.5|x/2|)', r`P\left(-1.5\left|\frac{x}{2}\right|\right)`],
    ['P(X=2|Y)', r`P\left(X=2|Y\right)`],
    // one that nothing closes ends with its own parentheses
    ['2*(1-f(x|y))=', r`2\cdot\left(1-f\left(x\left|y\right|\right)\right)=`],
    ['2*(|x-1)⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨Backspace⟩', r`2\cdot\left(x-1\right)`],
    ['3*(|(8-3)*5|+(-3))=', r`3\cdot\left(\left|\left(8-3\right)\cdot5\right|+\left(-3\right)\right)=`],
    ['(|log(10)-3|+1)*2=', r`\left(\left|\log(10)-3\right|+1\right)\cdot2=`],
    // corrections on the way
    ['x^2⟨Backspace⟩3+1', r`x^3+1`],
    ['alpha⟨Backspace⟩b', 'b'],
    ['3,5⟨Backspace⟩⟨Backspace⟩+1', '3+1'],
    ['a/b⟨Backspace⟩⟨Backspace⟩*c', r`a\cdot c`],
    ['v*t=⟨Home⟩2⟨End⟩m', r`2v\cdot t=m`],
    [r`\alpha x`, r`\alpha x`],
    // the last sign goes first, wherever it stands
    ['72km/h=m/s⟨End⟩⟨Backspace⟩min', r`\frac{72km}{h}=\frac{m}{min}`],
    ['x^2+y^(1/2)⟨End⟩⟨Backspace⟩3', r`x^2+y^{\left(\frac13\right)}`],
    ['sqrt(2a)⟨End⟩⟨Backspace⟩b', r`\sqrt{\left(2b\right)}`],
    // over a selection
    ['a+b⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩^2', r`\left(a+b\right)^2`],
    ['a+b⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩(^2', r`\left(a+b\right)^2`],
    ['a+b⟨Shift>⟩⟨ArrowLeft⟩⟨/Shift⟩^2', r`a+b^2`],
    ['a+b⟨Shift>⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩⟨/Shift⟩/2', r`\frac{a+b}{2}`],
    // a blank between two units
    ['4 J/(kg K)', r`\frac{4\,J}{\left(kg\,K\right)}`],
    ['k m N=', r`k\,m\,N=`],
    ['5 N m⟨End⟩', r`5\,N\,m`],
    ['E total+kg', 'Etotal+kg'],
    ['12n cuota=', r`12n\,cuota=`],
    // divided by a measure, where what stands above has a value
    ['d/90 km/h=', r`\frac{d}{90\,\frac{km}{h}}=`],
    ['d/90km/h=', r`\frac{d}{\frac{90km}{h}}=`],
    ['v/6 s^2⟨End⟩', r`\frac{v}{6\,s^2}`],
    ['x^2/40 m=', r`\frac{x^2}{40\,m}=`],
    ['d/40 s+1', r`\frac{d}{40\,s}+1`],
    ['4186 J/kg K=', r`\frac{4186\,J}{kg\,K}=`],
    ['x/6 s=', r`\frac{x}{6}s=`],
    ['(ω-0)/40 s=', r`\frac{\left(\omega-0\right)}{40\,s}=`],
    ['0,693/8 min=', r`\frac{0{,}693}{8\,min}=`],
    ['ln(2)/30 min=', r`\frac{\ln\left(2\right)}{30\,min}=`],
    ['T_1/2=8 min', r`T_{\frac12}=8\,min`],
    ['x_1/2:=8', r`x_{\frac12}\coloneq8`],
    ['x_1/2=8', r`\frac{x_1}{2}=8`],
    ['T_1/2+1', r`\frac{T_1}{2}+1`],
    ['Q=c*Delta T=', r`Q=c\cdot\Delta T=`],
    ['Q/Delta T=', r`\frac{Q}{\Delta T}=`],
    ['√Delta +b', r`\sqrt{\Delta}+b`],
    // the sheet has such a name, also beside a d₁
    ['k=3/d_1/2=', r`k=\frac{3}{d_{\frac12}}=`],
    ['k:=2d_1/2⟨ArrowRight⟩⟨Enter⟩', r`k\coloneq2d_{\frac12}`],
    ['d_1/2:=8', r`d_{\frac12}\coloneq8`],
    ['10/2,5 min=', r`\frac{10}{2{,}5}\,min=`],
    ['v/2 x^2=', r`\frac{v}{2}x^2=`],
    ['2 h 30 min=', r`2\,h\,30\,min=`],
    ['n R 273 K=', r`nR\,273\,K=`],
    ['sqrt[3](27)+1', r`\sqrt[3]{\left(27\right)}+1`],
    // an index ends where a factor begins, unless a name or a word goes on
    ['a_0t+½m_1gh^2', r`a_0t+\frac12m_1gh^2`],
    ['a_0cos(60º)+m_0e^(-λt)', r`a_0\cos\left(60\degree\right)+m_0e^{\left(-\lambda t\right)}`],
    ['m_ac_eΔT+F_xcosα', r`m_{a}c_{e}\Delta T+F_{x}\cos\alpha`],
    ['a_0xt+T_1max+E_cA=', r`a_{0x}t+T_{1max}+E_{cA}=`],
    ['a_0t:=3', r`a_{0t}\coloneq3`],
    ['log_2x', r`\log_2x`],
    ['arcsenh(2)+cotgh(2)', r`\operatorname{arcsenh}\left(2\right)+\operatorname{cotgh}\left(2\right)`],
    ['cotg(h)+arccos(h)', r`\operatorname{cotg}\left(h\right)+\arccos\left(h\right)`],
    ['log_2.5(8)', r`\log_{2.5}\left(8\right)`],
    ['log_12.5(8)', r`\log_{12.5}\left(8\right)`],
    // a letter behind a word of the sheet says which one it is; before it, it multiplies
    ['cuotas=5', 'cuotas=5'],
    ['2+cuotas/3=', r`2+\frac{cuotas}{3}=`],
    ['2+xcuota=', r`2+x\cdot cuota=`],
    // an acidity is one name, and so is what is measured of a substance
    ['2+pKa/2=', r`2+\frac{pKa}{2}=`],
    ['mNaOH=8', 'mNaOH=8'],
    ['2+mNaOH=', r`2+m\cdot NaOH=`],
    // a Greek letter and its index, typed in one go
    ['μr:=0,4', r`\mu_{r}\coloneq0{,}4`],
    ['ρagua·g+ρgh=', r`\rho_{agua}\cdot g+\rho gh=`],
    ['ωf=ωi+αt', r`\omega_{f}=\omega_{i}+\alpha t`],
    ['F=μc·ρagua+λf', r`F=\mu_{c}\cdot\rho_{agua}+\lambda f`],
    // a number before several factors with a power, and no law
    ['1/2mx^2+4/3πr^3=', r`\frac{1}{2}mx^2+\frac{4}{3}\pi r^3=`],
    ['1/4πr^2+1/2x^2=', r`\frac{1}{4\pi r^2}+\frac{1}{2x^2}=`],
    ['1/2m*x^2=', r`\frac{1}{2}m\cdot x^2=`],
    ['4/3π·r^3=', r`\frac{4}{3}\pi\cdot r^3=`],
    ['1/2L·√(T/x)', r`\frac{1}{2L}\cdot\sqrt{\left(\frac{T}{x}\right)}`],
    // one number below a stroke, and one measure
    ['3*10^8/6*10^14=', r`3\cdot\frac{10^8}{6\cdot10^{14}}=`],
    ['3/2*10^5=', r`\frac32\cdot10^5=`],
    ['9 km/1 km 5 m=', r`\frac{9\,km}{1\,km\,5\,m}=`],
    // what follows the power of a unit below, and a function behind a number
    ['9,8 N/m^2 sen 30º', r`\frac{9{,}8\,N}{m^2}\operatorname{sen}30\degree`],
    ['9,8 N/m^2 (1-x)', r`\frac{9{,}8\,N}{m^2}\left(1-x\right)`],
    ['5 sen 40º/sen 60º', r`5\,\frac{\operatorname{\mathrm{sen}}40\degree}{\operatorname{sen}60\degree}`],
    ['5 N/2 km min^-1=', r`\frac{5\,N}{2\,km\,min^{-1}}=`],
    ['1/f=1/30 m+1/15 m=', r`\frac{1}{f}=\frac{1}{30\,m}+\frac{1}{15\,m}=`],
    ['x/2=y/3;x+y=10', r`\frac{x}{2}=\frac{y}{3};x+y=10`],
    ['[1/2;x^2;3]', r`\left\lbrack\frac12;x^2;3\right\rbrack`],
    ['5 kg/1,5^2 m^2=', r`\frac{5\,kg}{1{,}5^2\,m^2}=`],
    ['5 km/½ min=', r`\frac{5\,km}{\frac12\,min}=`],
    ['5 km/(2+½) min=', r`\frac{5\,km}{\left(2+\frac12\right)\,min}=`],
    ['3 km 5 m/min=', r`\frac{3\,km\,5\,m}{min}=`],
    // a root typed without a parenthesis ends before the next one, and a number alone before a stroke
    ['∛8·27⟨ArrowRight⟩+∜16', r`\sqrt[3]{8\cdot27}+\sqrt[4]{16}`],
    ['∛3V/4π⟨ArrowRight⟩⟨ArrowRight⟩=', r`\sqrt[3]{\frac{3V}{4\pi}}=`],
    ['∛27 km^3=', r`\sqrt[3]{27\,km^3}=`],
    ['∛(8)+1=', r`\sqrt[3]{\left(8\right)}+1=`],
    ['∛V/4π⟨ArrowRight⟩⟨ArrowRight⟩=', r`\sqrt[3]{\frac{V}{4\pi}}=`],
    ['∛8/2=', r`\frac{\sqrt[3]{8}}{2}=`],
    ['³√8+∛x⟨ArrowRight⟩=', r`\sqrt[3]{8}+\sqrt[3]{x}=`],
    ['√16+3√9=', r`\sqrt{16}+3\sqrt9=`],
    ['√a/√b=', r`\frac{\sqrt{a}}{\sqrt{b}}=`],
    ['sqrt 3/2+1/√2+1', r`\frac{\sqrt3}{2}+\frac{1}{\sqrt2}+1`],
    ['√x+1/√x', r`\sqrt{x}+\frac{1}{\sqrt{x}}`],
    // below a stroke too the line goes on above a sum
    ['1/√1-v²/c²', r`\frac{1}{\sqrt{1-\frac{v^2}{c^2}}}`],
    ['3x/2√9-4x²+1', r`\frac{3x}{2\sqrt{9-4x^2+1}}`],
    ['y/√2+x/√2', r`\frac{y}{\sqrt2}+\frac{x}{\sqrt2}`],
    ['1/√2-cos x', r`\frac{1}{\sqrt2}-\cos x`],
    ['1/σ√2π·e^-x²/2', r`\frac{1}{\sigma\sqrt{2\pi}}\cdot e^{-\frac{x^2}{2}}`],
    // where a power of e ends
    ['e^-λ·λ^k/k!=', r`e^{-\lambda}\cdot\frac{\lambda^{k}}{k!}=`],
    ['λ^k·e^-λ/k!=', r`\lambda^{k}\cdot\frac{e^{-\lambda}}{k!}=`],
    ['e^-λ·t=', r`e^{-\lambda\cdot t}=`],
    ['e^-2·2^3/3!=', r`e^{-2}\cdot\frac{2^3}{3!}=`],
    ['e^-0,5·t+1', r`e^{-0{,}5\cdot t}+1`],
    ['e^-0,5⟨ArrowRight⟩·t', r`e^{-0{,}5}\cdot t`],
    ['e^2·x', r`e^2\cdot x`],
    ['e^-ln2·t/T+1', r`e^{-\ln2\cdot\frac{t}{T}}+1`],
    ['e^-ln(2)·t+1', r`e^{-\ln\left(2\right)\cdot t}+1`],
    ['3^2x-1+10^3x', r`3^{2x}-1+10^3x`],
    // and a function behind a factor ends it too
    ['e^-x²cosx+e^-x^2sen2x', r`e^{-x^2}\cos x+e^{-x^2}\operatorname{\mathrm{sen}}2x`],
    ['e^-0,5tcos3t+t^2sent', r`e^{-0{,}5t}\cos3t+t^2\operatorname{sen}t`],
    ['e^-x/2cos3x', r`e^{-\frac{x}{2}}\cos3x`],
    ['e^2cosx+e^x²cosh x', r`e^{2\cos x}+e^{x^2}\cosh x`],
    ['√(2+√3)', r`\sqrt{\left(2+\sqrt3\right)}`],
    ['√3²+4² m=', r`\sqrt{3^2+4^2}\,m=`],
    ['√9 m²+16 m²=', r`\sqrt{9\,m^2+16\,m^2}=`],
    ['√2·d=', r`\sqrt{2}\cdot d=`],
    ['1/(√2·F_a⟨ArrowRight⟩·d)=', r`\frac{1}{\left(\sqrt{2}\cdot F_{a}\cdot d\right)}=`],
    ['1/(√2·F·cosd)=', r`\frac{1}{\left(\sqrt{2}\cdot F\cdot\cos d\right)}=`],
    ['1/(√2·F_a⟨ArrowRight⟩·cosd)=', r`\frac{1}{\left(\sqrt{2}\cdot F_{a}\cdot\cos d\right)}=`],
    ['√2·9,8 m/5 m=', r`\sqrt{2\cdot\frac{9{,}8\,m}{5\,m}}=`],
    // the numbers of a chain follow the step before them
    ['T=2π√L/g=2π√1/9,8=', r`T=2\pi\sqrt{\frac{L}{g}}=2\pi\sqrt{\frac{1}{9{,}8}}=`],
    ['T=√L/√g=√1/√9,8=', r`T=\frac{\sqrt{L}}{\sqrt{g}}=\frac{\sqrt1}{\sqrt{9{,}8}}=`],
    ['I=√P/R=√100 W/4 Ω=', r`I=\sqrt{\frac{P}{R}}=\sqrt{\frac{100\,W}{4\,\Omega}}=`],
    ['x=5·2^-t/T=8 m^3/s·2^-9 h/3 h=', r`x=5\cdot2^{-\frac{t}{T}}=\frac{8\,m^3}{s}\cdot2^{-\frac{9\,h}{3\,h}}=`],
    ['x=e^-t/RC·a=e^-4/2·3·5=', r`x=e^{-\frac{t}{RC}}\cdot a=e^{-\frac{4}{2\cdot3}}\cdot5=`],
    ['x=e^-t/T·a=e^-2·5=', r`x=e^{-\frac{t}{T}}\cdot a=e^{-2}\cdot5=`],
    ['x=√(3k/m)=√3/5·10^-2=', r`x=\sqrt{\left(\frac{3k}{m}\right)}=\sqrt{\frac{3}{5\cdot10^{-2}}}=`],
    ['f=1/2π√LC=1/2π·√0,1·0,001=', r`f=\frac{1}{2\pi\sqrt{LC}}=\frac{1}{2\pi\cdot\sqrt{0{,}1\cdot0{,}001}}=`],
    ['h=v²/(2g)=20²/2·9,8+1=', r`h=\frac{v^2}{\left(2g\right)}=\frac{20^2}{2\cdot9{,}8}+1=`],
    ['c=Q/mT=5000 J/2 kg·30 K=', r`c=\frac{Q}{mT}=\frac{5000\,J}{2\,kg\cdot30\,K}=`],
    [
      'T=F/(2·sen α)=10/2·sen 30º=',
      r`T=\frac{F}{\left(2\cdot\operatorname{sen}\alpha\right)}=\frac{10}{2\cdot\operatorname{sen}30\degree}=`,
    ],
    ['x=a/(2·cosb)=6/2·cos5=', r`x=\frac{a}{\left(2\cdot\cos b\right)}=\frac{6}{2\cdot\cos5}=`],
    ['n=a/bT=5 N/2 N·m/mol·K·9 K=', r`n=\frac{a}{bT}=\frac{5\,N}{2\,N\cdot\frac{m}{mol\cdot K}\cdot9\,K}=`],
    ['n=a/bT=5/2 N·m/mol·K·9 K=', r`n=\frac{a}{bT}=\frac{5}{2\,N\cdot\frac{m}{mol\cdot K}\cdot9\,K}=`],
    ['x=a/mv=6/9 kg·10^6 m=', r`x=\frac{a}{mv}=\frac{6}{9\,kg\cdot10^6\,m}=`],
    ['R=ρL/A=5·100/2·10^-6=', r`R=\frac{\rho L}{A}=5\cdot\frac{100}{2\cdot10^{-6}}=`],
    ['X=1/ωC=1/2π·50·10^-5=', r`X=\frac{1}{\omega C}=\frac{1}{2\pi\cdot50\cdot10^{-5}}=`],
    ['a=(b-c)/(d+f)=20-5/3+1=', r`a=\frac{\left(b-c\right)}{\left(d+f\right)}=\frac{20-5}{3+1}=`],
    // but not what the step before does not tell
    ['p=a/b=20/80·100=', r`p=\frac{a}{b}=\frac{20}{80}\cdot100=`],
    ['x=ab/cd=6/2·8/4=', r`x=\frac{ab}{cd}=\frac{6}{2}\cdot\frac84=`],
    ['E=p²/2m=1/2·m·x²=', r`E=\frac{p^2}{2m}=\frac12\cdot m\cdot x^2=`],
    ['x=a/2b=9 m/3 J·3 J=', r`x=\frac{a}{2b}=\frac{9\,m}{3\,J\cdot3\,J}=`],
    ['(1/√1-v²/c²-1)·c', r`\left(\frac{1}{\sqrt{1-\frac{v^2}{c^2}}}-1\right)\cdot c`],
    ['Σ_(k=1)^3 k+Σ_x', r`\sum_{k=1}^3k+\Sigma_{x}`],
    ['2^3t+5^2m', r`2^{3t}+5^2m`],
    ['sen θ/2+sen θ/1,33', r`\operatorname{sen}\frac{\theta}{2}+\frac{\operatorname{sen}\theta}{1{,}33}`],
    ['sen A/5=sen 30º/4', r`\frac{\operatorname{sen}A}{5}=\frac{\operatorname{\mathrm{sen}}30\degree}{4}`],
    ['1/x=1/30 km+1/15 km⟨End⟩', r`\frac{1}{x}=\frac{1}{30\,km}+\frac{1}{15\,km}`],
    ['9 N/m^2·37%/36,5 N/m=', r`\frac{9\,N}{m^2}\cdot\frac{37\%}{\frac{36{,}5\,N}{m}}=`],
    ['e^-d/10 km=', r`e^{-\frac{d}{10\,km}}=`],
    ['cuota/90 km=', r`\frac{cuota}{90\,km}=`],
    ['lim x→0^+ 1/x=', r`\lim_{x\to0^{+}}\frac{1}{x}=`],
    ['π(2,5)²', r`\pi\left(2{,}5\right)^2`],
    // vectors as books write them
    ['a=(2,3,-1)', r`a=\left(2,3,-1\right)`],
    ['a=(√2,1)', r`a=\left(\sqrt{2},1\right)`],
    ['a=(2,5, -1,5)', r`a=\left(2{,}5,-1{,}5\right)`],
    // the comma behind an exponent parts two values, unless a digit follows
    ['y=x^2,x=3', r`y=x^2,x=3`],
    ['(5/3,6)^2', r`\left(\frac{5}{3{,}6}\right)^2`],
    // operators of one sign
    ['∫1/x dx', r`\int\frac{1}{x}dx`],
    // the upper limit ends where the integrand begins
    ['∫_0^1x^2dx=', r`\int_0^1x^2dx=`],
    ['∫_0^2(x+1)dx=', r`\int_0^2\left(x+1\right)dx=`],
    ['∫_0^1√x=', r`\int_0^1\sqrt{x}=`],
    ['∫_0^πxdx=', r`\int_0^{\pi}xdx=`],
    ['∫_0^2pi xdx=', r`\int_0^{2\pi}xdx=`],
    ['∫_1^e1/xdx=', r`\int_1^{e}\frac{1}{x}dx=`],
    ['∫_a^bf(x)dx=', r`\int_{a}^{b}f\left(x\right)dx=`],
    ['∑_k=1^10k^2=', r`\sum_{k=1}^{10}k^2=`],
    ['∑_k=1^2n k=', r`\sum_{k=1}^{2n}\,k=`],
    // and may have a power or a fraction
    ['∑_k=1^n^2 k=', r`\sum_{k=1}^{n^2}\,k=`],
    ['∫_0^2^3xdx=', r`\int_0^{2^3}xdx=`],
    ['∫_0^π/2 xdx=', r`\int_0^{\frac{\pi}{2}}xdx=`],
    ['x/x^2→y', r`\frac{x}{x^2}\to y`],
    // a base or a decimal
    ['log(8,2)', r`\log\left(8,2\right)`],
    ['log(2.5*8,2)', r`\log\left(2.5\cdot8,2\right)`],
    ['log(3,2e-5)', r`\log\left(3{,}2e-5\right)`],
    ['log(1,8*10^-5)', r`\log\left(1{,}8\cdot10^{-5}\right)`],
    ['log(3,2*10)', r`\log\left(3{,}2\cdot10\right)`],
    ['log(0,1/0,2)=', r`\log\left(\frac{0{,}1}{0{,}2}\right)=`],
    ['log(2,5/1,25)', r`\log\left(\frac{2{,}5}{1{,}25}\right)`],
    ['log(2,5·10^-3', r`\log\left(2{,}5\cdot10^{-3}\right)`],
    ['log(2,5 x 10^3', r`\log\left(2{,}5\times10^3\right)`],
    ['log((2,5+1)*3)', r`\log\left(\left(2{,}5+1\right)\cdot3\right)`],
    ['log(7,5+2,5)', r`\log\left(7{,}5+2{,}5\right)`],
    ['log(x+2,43)+log(x+2,5)', r`\log\left(x+2{,}43\right)+\log\left(x+2,5\right)`],
    ['log(8,4x+15,7)', r`\log\left(8{,}4x+15{,}7\right)`],
    ['lg(2,5)+redondea(3,7)', r`lg\left(2{,}5\right)+redondea\left(3{,}7\right)`],
    ['redondea(3,14159,2)', r`redondea\left(3{,}14159,2\right)`],
    ['máximo(150 160 170)', r`máximo\left(150\,160\,170\right)`],
    ['log(8/2,2)', r`\log\left(\frac82,2\right)`],
    ['log(0,05)+log(1,05)', r`\log\left(0{,}05\right)+\log\left(1{,}05\right)`],
    // parentheses that nobody sees are no steps for the caret
    ['sqrt(2gh)⟨Backspace⟩t', r`\sqrt{\left(2gt\right)}`],
    ['sqrt(2a)+1⟨Home⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩b', r`\sqrt{\left(2a\right)}b+1`],
    ['sqrt(2a)*b⟨ArrowLeft⟩⟨ArrowLeft⟩⟨ArrowLeft⟩+1', r`\sqrt{\left(2a+1\right)}\cdot b`],
    ['1/(2a)⟨Home⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨ArrowRight⟩⟨Backspace⟩', r`1\left(2a\right)`],
  ])('%s', async (texto, latex) => {
    await pulsa(texto);
    expect(mf.value).toBe(latex);
  });
});

test.each([
  [r`\cos\left(\placeholder{}\right)`, '60=', r`\cos\left(60\right)=`],
  [
    r`\operatorname{\mathrm{sen}}\left(\placeholder{}\right)`,
    '1/2=',
    r`\operatorname{\mathrm{sen}}\left(\frac12\right)=`,
  ],
  [r`\sin\left(\placeholder{}\right)`, '30°*2', r`\sin\left(30\degree\right)\cdot2`],
  [r`\sin\left(\placeholder{}\right)`, '30°/2', r`\frac{\sin\left(30\degree\right)}{2}`],
  [r`\sin\left(\placeholder{}\right)`, '30*2', r`\sin\left(30\cdot2\right)`],
  [r`\cos\left(\placeholder{}\right)`, '180°-45°=', r`\cos\left(180\degree-45\degree\right)=`],
  [r`\operatorname{resuelve}\left(\placeholder{}\right)`, 'x=2', r`\operatorname{\mathrm{resuelve}}\left(x=2\right)`],
  [r`\int_{\placeholder{}}^{\placeholder{}}x`, 'x^2 3', r`\int_{x^2}^3x`],
  [r`\int_{\placeholder{}}^{\placeholder{}}x`, '0^2', r`\int_0^2x`],
])('in a template %s the keys %s', async (plantilla, teclas, latex) => {
  mf.insert(plantilla, { selectionMode: 'placeholder' });
  await pulsa(teclas);
  expect(mf.value).toBe(latex);
});

test.each([
  ['f("pi de Ana",2)=', r`f\left(\text{“pi de Ana”},2\right)=`],
  ['f("Ana⟨ArrowRight⟩)=', r`f\left(\text{“Ana”}\right)=`],
  ['f("a  b")/f("c")=', r`\frac{f\left(\text{“a \nobreakspace b”}\right)}{f\left(\text{“c”}\right)}=`],
  ['f("A⟨Backspace⟩⟨Backspace⟩5)=', r`f\left(5\right)=`],
  ['f("A⟨Delete⟩n")=', r`f\left(\text{“An”}\right)=`],
  ['f("A⟨Control>⟩a⟨/Control⟩3+4=', '3+4='],
  ['f(«Ana»;««tú» y»)=', r`f\left(\text{“Ana”};\text{“«tú» y”}\right)=`],
])('quotes open a text where an argument begins: %s', async (teclas, latex) => {
  await pulsa(teclas);
  expect(mf.value).toBe(latex);
});

test('a text keeps its blanks in a field that takes it again', async () => {
  await pulsa('f("a  b   c")=');
  const escrita = mf.value;
  mf.value = '';
  ponValor(mf, escrita);
  await pulsa('3⟨Backspace⟩');
  expect(mf.value).toBe(escrita);
  expect(escrita.match(/\\nobreakspace/g)).toHaveLength(3);
});

test.each([
  ['√16+9=', true],
  ['√16⟨ArrowRight⟩+9=', false],
  ['sqrt(16)+9=', false],
])('after %s somebody may ask where the root ends: %s', async (teclas, suelta) => {
  await pulsa(teclas);
  expect(tuvoRaizSuelta(mf)).toBe(suelta);
});

test('a key of the screen writes the sign of degrees too', async () => {
  mf.insert(r`\sin\left(\placeholder{}\right)`, { selectionMode: 'placeholder' });
  await pulsa('30');
  mf.insert(r`^{\circ}`, { selectionMode: 'after' });
  await pulsa('*2');
  expect(mf.value).toBe(r`\sin\left(30^{\circ}\right)\cdot2`);
});
