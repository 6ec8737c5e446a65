import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { leeFormula } from '../lectura';
import { claveDe, otroAlcance } from './juez';

const r = String.raw;

/** How a formula at the end of a sheet may have been meant, and a way to compare it with another writing. */
function meant(...hoja: string[]) {
  const e = alFinal(hoja);
  const lee = (latex: string) => leeFormula(latex, (n) => e.doc!.graph.isFunction(n)).sentencia;
  const clave = (latex: string | undefined) => (latex === undefined ? undefined : claveDe(lee(latex)!));
  return { otra: clave(otroAlcance(e, lee)?.otra?.latex), clave };
}

test.each([
  [
    r`P\left(x\right)\coloneq C\left(n,x\right)\cdot p^{x}\cdot q^{n}-x`,
    r`P\left(x\right)\coloneq C\left(n,x\right)\cdot p^{x}\cdot q^{n-x}`,
  ],
  [r`C\left(5,2\right)\cdot0{,}3^2\cdot0{,}7^5-2=`, r`C\left(5,2\right)\cdot0{,}3^2\cdot0{,}7^{5-2}=`],
  [r`a_{n}\coloneq a_1\cdot r^{n}-1`, r`a_{n}\coloneq a_1\cdot r^{n-1}`],
  [r`a_5\coloneq a_1\cdot r^5-1`, r`a_5\coloneq a_1\cdot r^{5-1}`],
  [r`a_{n}=3\cdot\left(\frac12\right)^{n}-1`, r`a_{n}=3\cdot\left(\frac12\right)^{n-1}`],
  [r`\left(1-p\right)^{k}-1\cdot p=`, r`\left(1-p\right)^{k-1}\cdot p=`],
  [r`p\cdot\left(1-p\right)^{k}-1=`, r`p\cdot\left(1-p\right)^{k-1}=`],
  [r`\eta\coloneq1-\frac{1}{r^{\gamma}}-1`, r`\eta\coloneq1-\frac{1}{r^{\gamma-1}}`],
  [
    r`T\coloneq T_1\cdot\left(\frac{P_2}{P_1}\right)^{\gamma}-\frac{1}{\gamma}`,
    r`T\coloneq T_1\cdot\left(\frac{P_2}{P_1}\right)^{\frac{\gamma-1}{\gamma}}`,
  ],
  [
    r`T_1\cdot\frac{\left(\frac{P_2}{P_1}\right)^{\left(\gamma-1\right)}}{\gamma}=`,
    r`T_1\cdot\left(\frac{P_2}{P_1}\right)^{\frac{\gamma-1}{\gamma}}=`,
  ],
  [
    r`a\left(n\right)\coloneq\left(-1\right)^{n}+\frac{1}{n}`,
    r`a\left(n\right)\coloneq\frac{\left(-1\right)^{n+1}}{n}`,
  ],
  [r`x^{n}+\frac{1}{\left(n+1\right)}=`, r`\frac{x^{n+1}}{\left(n+1\right)}=`],
  [r`q-\frac{p}{p}\cdot100=`, r`\frac{q-p}{p}\cdot100=`],
  [r`-b+\sqrt{\frac{D}{2a}}=`, r`\frac{-b+\sqrt{D}}{2a}=`],
  [r`y=\operatorname{sen}2\cdot\alpha`, r`y=\operatorname{sen}\left(2\cdot\alpha\right)`],
  [
    r`A\cdot\operatorname{sen}2\cdot\pi\cdot f\cdot t=`,
    r`A\cdot\operatorname{sen}\left(2\cdot\pi\cdot f\cdot t\right)=`,
  ],
  [r`x=A\cdot\cos\omega\cdot t=`, r`x=A\cdot\cos\left(\omega\cdot t\right)=`],
  [r`A\cdot\cos\omega\cdot t+\varphi=`, r`A\cdot\cos\left(\omega\cdot t+\varphi\right)=`],
  [r`A\coloneq r^2\cdot\operatorname{sen}\frac n2=`, r`A\coloneq r^2\cdot\frac{\operatorname{sen}n}{2}=`],
  [r`x=-\frac b2\cdot a=`, r`x=-\frac{b}{2\cdot a}=`],
  [r`\frac b2\cdot a=`, undefined],
  [r`C\cdot\left(1+\frac{r}{12}\right)^{12}\cdot t=`, r`C\cdot\left(1+\frac{r}{12}\right)^{12\cdot t}=`],
  [r`\left(1+\frac{0{,}04}{4}\right)^4\cdot3=`, r`\left(1+\frac{0{,}04}{4}\right)^{4\cdot3}=`],
  [r`1000\cdot e^{0{,}05}\cdot2=`, r`1000\cdot e^{0{,}05\cdot2}=`],
  [r`5\cdot\left(1-e^{-0{,}2}\cdot3\right)=`, r`5\cdot\left(1-e^{-0{,}2\cdot3}\right)=`],
  ['a_5=3\\cdot2^5-1=', 'a_5=3\\cdot2^{5-1}='],
  [r`3\cdot2^{n}-1=`, r`3\cdot2^{n-1}=`],
  ['10^3x=', '10^{3x}='],
  [r`C=1000\cdot\left(1+i\right)^2n=`, r`C=1000\cdot\left(1+i\right)^{2n}=`],
  [r`\left(a+1\right)^2t=`, r`\left(a+1\right)^{2t}=`],
  [r`\left(\frac32\right)^2x=\frac{81}{16}`, r`\left(\frac32\right)^{2x}=\frac{81}{16}`],
  [r`\lim_{x\to\infty}\left(1+\frac1x\right)^2x=`, r`\lim_{x\to\infty}\left(1+\frac1x\right)^{2x}=`],
  [
    r`\lim_{x\to\infty}\left(\frac{\left(2x+1\right)}{\left(2x-1\right)}\right)^3x=`,
    r`\lim_{x\to\infty}\left(\frac{\left(2x+1\right)}{\left(2x-1\right)}\right)^{3x}=`,
  ],
  [
    r`lim\left(x\to\infty\right)\left(1+\frac{1}{x}\right)^2x=`,
    r`lim\left(x\to\infty\right)\left(1+\frac{1}{x}\right)^{2x}=`,
  ],
  [r`a\cdot r^{n}-1=`, r`a\cdot r^{n-1}=`],
  [r`\lim_{x\to0}\frac{\left(1+3x\right)^2}{x}=`, r`\lim_{x\to0}\left(1+3x\right)^{\frac{2}{x}}=`],
  [r`\lim_{x\to0}\frac{\left(\cos x\right)^1}{x^2}=`, r`\lim_{x\to0}\left(\cos x\right)^{\frac{1}{x^2}}=`],
  [r`k\coloneq A\cdot e^{-\frac{E_{a}}{R}}\cdot T`, r`k\coloneq A\cdot e^{-\frac{E_{a}}{R\cdot T}}`],
  [r`C\coloneq\left(-1\right)^{i}+j\cdot M`, r`C\coloneq\left(-1\right)^{i+j}\cdot M`],
  [r`c\coloneq10^{pH}-14`, r`c\coloneq10^{pH-14}`],
  [r`\eta\coloneq1-\left(\frac{V_1}{V_2}\right)^{\gamma}-1`, r`\eta\coloneq1-\left(\frac{V_1}{V_2}\right)^{\gamma-1}`],
  [r`y=n\cdot x^{n}-1`, r`y=n\cdot x^{n-1}`],
  [r`\frac{8^1}{3}=`, r`8^{\frac{1}{3}}=`],
  [r`1+\frac{2x^{-1}}{2}`, r`1+2x^{-\frac{1}{2}}`],
  [r`\frac{\left(a+b\right)^1}{2}`, r`\left(a+b\right)^{\frac{1}{2}}`],
  [r`\frac{27^2}{3}=`, r`27^{\frac{2}{3}}=`],
  [r`\frac{8^{-2}}{3}=`, r`8^{-\frac{2}{3}}=`],
  [r`\frac{8^2}{2}=`, undefined],
  [r`\frac{10^2}{3}=`, undefined],
  [r`7^{20}\bmod10=`, undefined],
  [r`\frac{5\cdot8^2}{3}=`, undefined],
  // the x of a rational equation stands below its strokes
  [r`\frac1x+\frac{1}{2x}=3`, undefined],
  [r`\frac{2}{3x}-\frac{5}{x-1}=1`, undefined],
  [r`\frac{x}{3}+\frac{1}{2x}=5`, r`\frac{x}{3}+\frac12x=5`],
  // an integral that diverges has answered
  [r`\int_0^1\frac{1}{1-x}dx=`, undefined],
  [r`\int_0^2\frac{x^2+1}{x}dx=`, undefined],
  [r`\int_0^4\frac{1}{2x}dx=`, r`\int_0^4\frac{1}{2}xdx=`],
  [r`m=y_2-\frac{y_1}{x_2}-x_1=`, r`m=\frac{y_2-y_1}{x_2-x_1}=`],
  [r`m=y2-\frac{y1}{x2}-x1=`, r`m=\frac{y2-y1}{x2-x1}=`],
  [r`x_2=-b-\frac{\sqrt{\Delta}}{2a}=`, r`x_2=\frac{-b-\sqrt{\Delta}}{2a}=`],
  [r`x=-3+\frac{\sqrt5}{2}=`, undefined],
  // letters beside a fraction of numbers
  [r`\frac{4}{3\pi r^3}`, r`\frac{4}{3}\pi r^3`],
  [r`\frac{1}{2\left(B+b\right)h}=`, r`\frac{1}{2}\left(B+b\right)h=`],
  [r`\frac{n}{2\left(a_1+a_{n}\right)}=`, r`\frac{n}{2}\left(a_1+a_{n}\right)=`],
  [r`\frac{6}{2\left(1+2\right)}=`, r`\frac{6}{2}\left(1+2\right)=`],
  [r`\frac{2{,}5}{3x}+1`, r`\frac{2{,}5}{3}x+1`],
  [r`\frac{x^3}{4}`, undefined],
  [r`\frac{x^1y}{4}`, undefined],
  // a function without parentheses before a stroke
  [r`\cos\frac{\pi}{3}=`, undefined],
  [r`\ln\frac12=`, undefined],
  [r`\ln\frac{V_2}{V_1}=`, undefined],
  [r`\frac{\ln2}{T}=`, undefined],
  [r`\ln\left(\frac{2}{T}\right)=`, undefined],
  // every step of a chain
  [r`N=N_0\cdot\frac{2^{t}}{T}=8\cdot\frac{2^{15}}{5}=`, r`N=N_0\cdot2^{\frac{t}{T}}=8\cdot2^{\frac{15}{5}}=`],
  [r`x=\frac{a^{m}}{n}=\frac{8^2}{3}=`, r`x=a^{\frac{m}{n}}=8^{\frac{2}{3}}=`],
  [r`80\cdot\frac{0{,}5^{24}}{8}=`, r`80\cdot0{,}5^{\frac{24}{8}}=`],
  [r`100\cdot\frac{2^{-6}}{2}=`, r`100\cdot2^{-\frac{6}{2}}=`],
  [r`N_0\cdot\frac{2^{t}}{3}=`, r`N_0\cdot2^{\frac{t}{3}}=`],
  [r`12\cdot\frac{e^{-3}}{2}=`, r`12\cdot e^{-\frac{3}{2}}=`],
  [r`\frac{1{,}05^6}{12}=`, r`1{,}05^{\frac{6}{12}}=`],
  [r`\frac{\frac{N_0}{2^{t}}}{T}=`, r`\frac{N_0}{2^{\frac{t}{T}}}=`],
  [r`\frac{\frac{800}{2^{24}}}{8}=`, r`\frac{800}{2^{\frac{24}{8}}}=`],
  [r`\frac{\frac{64}{2^3}}{4}=`, undefined],
  // what is called so is never negative, nor so far from its mean
  [r`R=9-\frac{2}{0{,}02}=`, r`R=\frac{9-2}{0{,}02}=`],
  [r`\eta=800-\frac{600}{800}=`, r`\eta=\frac{800-600}{800}=`],
  [r`z=182-\frac{170}{8}=`, r`z=\frac{182-170}{8}=`],
  [r`vm=50+\frac{70}{2}=`, r`vm=\frac{50+70}{2}=`],
])('%s may have been meant as %s', (latex, otro) => {
  const { otra, clave } = meant(latex);
  expect(otra).toBe(clave(otro));
});

test.each([
  r`S\coloneq a_1\cdot\frac{\left(r^{n}-1\right)}{\left(r-1\right)}`,
  r`a_{n}\coloneq3^{n}-1`,
  r`a_{n}\coloneq2^{n}+1`,
  r`f\left(x\right)\coloneq3\cdot2^{x}-1`,
  r`\left(1+i\right)^{n}-1=`,
  r`C\cdot\left(1+i\right)^{n}-C=`,
  r`y\coloneq3x^2-2x+1`,
  r`x^2+y^2-2=`,
  r`a_1\cdot x^2-1=`,
  r`e^{x}-1=`,
  r`2^{x}+\frac12=`,
  r`2^{n}+\frac{1}{n}=`,
  r`\left(1+\frac{1}{12}\right)^2\cdot t=`,
  r`\left(1+\frac{1}{2}\right)^2\cdot3^2=`,
  r`e^{-0{,}5}\cdot\frac{2^3}{3!}=`,
  r`e^{-2{,}5}\cdot2{,}5=`,
  r`a_4=3\cdot2^5-1=`,
  r`2\cdot10^3x=`,
  r`f\left(x\right)\coloneq\left(x+1\right)^2x`,
  r`\left(m-1\right)^2x=m+1`,
  r`\lim_{x\to0}\frac{\left(1+x\right)^2-1}{x}=`,
  r`\lim_{x\to0}\frac{\left(x+2\right)^2}{x}=`,
  r`\frac{0{,}5^3}{3}=`,
  r`\frac{2^{-6}}{2}=`,
  r`\frac{10^{12}}{10}=`,
  r`e^{-0{,}5}\cdot\frac{0{,}5^3}{6}=`,
  r`\frac{1}{\left(2x\right)}`,
  r`\frac{1}{2\pi}\sqrt2`,
  r`\frac{2}{3^3}`,
  r`\frac12x`,
  r`\frac{a}{2b}`,
  r`f\left(x\right)\coloneq\frac1x+1`,
  r`f\left(x\right)\coloneq x^2+1-\frac1x`,
  r`x+\frac1x-2=0`,
  r`T=2\pi\sqrt{\frac{I}{m\cdot g\cdot d}}`,
  r`T=2\pi\sqrt{\frac{m}{k_1+k_2}}`,
  r`f=\frac{1}{2L}\sqrt{\frac{F}{\mu}}`,
  r`V=V_0\cdot e^{-\frac{t}{RC}}`,
  r`v=\frac{m\cdot g}{b}\cdot\left(1-e^{-\frac{b\cdot t}{m}}\right)`,
  r`I=\frac{V}{R}\left(1-e^{-\frac{R\cdot t}{L}}\right)`,
  r`x=A\cdot e^{-\frac{b\cdot t}{2\cdot m}}\cdot\cos\left(\omega\cdot t\right)`,
  r`P=P_0\cdot e^{-\frac{M\cdot g\cdot h}{R\cdot T}}`,
  r`y=v_0\operatorname{sen}\theta t-\frac12gt^2`,
  r`r=2-\frac52=`,
  r`z=12-\frac62=`,
  r`z=3-\frac x2`,
  r`v=50+\frac{70}{2}=`,
  r`x_m=x_0+\frac d2=`,
  // numbers that only look like a law, or like a root
  r`2^3\cdot5^4-3=`,
  r`\frac{5\cdot8^3}{12}=`,
  r`\frac{8^2}{6}=`,
  r`\frac{4^{-1}}{9}=`,
  r`\frac{0{,}5^2}{0{,}2\cdot0{,}5}=`,
  r`3-\frac{8+1-5}{4}=`,
  r`\sqrt{\frac33}=`,
])('%s is what it says', (latex) => expect(meant(latex).otra).toBeUndefined());

// laws of books, typed in a hurry: with data or without, with subscripts or digits
test.each([
  [r`R=R_1\cdot\frac{R_2}{R_1}+R_2=`, r`R=R_1\cdot\frac{R_2}{R_1+R_2}=`],
  [r`C=C1\cdot\frac{C2}{C1}+C2=`, r`C=C1\cdot\frac{C2}{C1+C2}=`],
  [r`R=4\cdot\frac64+6=`, r`R=4\cdot\frac{6}{4+6}=`],
  [r`\mu=m_1\cdot\frac{m_2}{m_1}+m_2=`, r`\mu=m_1\cdot\frac{m_2}{m_1+m_2}=`],
  [r`f=s\cdot\frac{p}{s}+p=`, r`f=s\cdot\frac{p}{s+p}=`],
  [r`q=f\cdot\frac pp-f=`, r`q=f\cdot\frac{p}{p-f}=`],
  [r`\cos C=a^2+b^2-\frac{c^2}{2}\cdot a\cdot b=`, r`\cos C=\frac{a^2+b^2-c^2}{2\cdot a\cdot b}=`],
  [r`\cos C=5^2+6^2-\frac{7^2}{2}\cdot5\cdot6=`, r`\cos C=\frac{5^2+6^2-7^2}{2\cdot5\cdot6}=`],
  [r`P=p\cdot q^{k}-1=`, r`P=p\cdot q^{k-1}=`],
  [r`c=C\cdot\frac i1-\left(1+i\right)^{-n}=`, r`c=C\cdot\frac{i}{1-\left(1+i\right)^{-n}}=`],
  [r`e^{x}+e^{-\frac x2}=`, r`\frac{e^{x}+e^{-x}}{2}=`],
  [r`z=x-\frac{\frac{\mu}{\sigma}}{\sqrt{n}}=`, r`z=\frac{x-\mu}{\frac{\sigma}{\sqrt{n}}}=`],
  [r`C=\frac{n!}{k!}\cdot\left(n-k\right)!=`, r`C=\frac{n!}{k!\cdot\left(n-k\right)!}=`],
  // between plain numbers they are sums like others
  [r`4\cdot\frac64+6=`, undefined],
])('%s is the law %s', (latex, otro) => {
  const { otra, clave } = meant(latex);
  expect(otra).toBe(clave(otro));
});

// nobody divides a letter by itself in a sum, nor anything by 1 before a part of it: rises and errors, geometric series, dilution
test.each([
  [r`p\coloneq80`, r`q\coloneq92`, r`q-\frac pp=\%`, r`\frac{q-p}{p}=\%`],
  [r`92-\frac{80}{80}=\%`, r`\frac{92-80}{80}=\%`],
  [r`a\coloneq5`, r`r\coloneq0{,}5`, r`S\coloneq\frac a1-r=`, r`S\coloneq\frac{a}{1-r}=`],
  [r`P=\frac{20000}{1}-0{,}2=`, r`P=\frac{20000}{1-0{,}2}=`],
  [
    r`\alpha\coloneq0{,}2`,
    r`c\coloneq0{,}1`,
    r`K=c\cdot\frac{\alpha^2}{1}-\alpha=`,
    r`K=c\cdot\frac{\alpha^2}{1-\alpha}=`,
  ],
  [r`x=\frac{n_{s}}{n_{s}}+n_{d}`, r`x=\frac{n_{s}}{n_{s}+n_{d}}`],
  // these are sums
  [r`20-\frac55=`, undefined],
  [r`1+2+\frac33=`, undefined],
  [r`\frac11+\frac12+\frac13=`, undefined],
  [r`\frac{x^2}{1}+\frac{y^2}{4}=1`, undefined],
])('%s … %s: a stroke that nobody would draw', (...hoja) => {
  const { otra, clave } = meant(...(hoja.slice(0, -1) as string[]));
  expect(otra).toBe(clave(hoja.at(-1)));
});

// without units only the law tells where it ends
const DATOS = [r`R\coloneq1000`, r`C\coloneq0{,}001`, r`t\coloneq2`, r`L\coloneq4`, r`m\coloneq3`, r`b\coloneq0{,}5`];
test.each([
  r`V\coloneq5\cdot\left(1-e^{-\frac{t}{RC}}\right)`,
  r`i=5\cdot\left(1-e^{-\frac{R\cdot t}{L}}\right)=`,
  r`v=20\cdot e^{-\frac{b\cdot t}{m}}=`,
  r`x=3\cdot e^{-\frac{b\cdot t}{2\cdot m}}\cdot\cos\left(2\cdot t\right)=`,
  r`T=2\pi\sqrt{\frac{m}{R+L}}=`,
  r`T=2\pi\sqrt{\frac{L}{m\cdot b}}=`,
  r`f=\frac{1}{2L}\sqrt{\frac{R}{m}}=`,
])('%s is what it says below plain numbers', (latex) => expect(meant(...DATOS, latex).otra).toBeUndefined());

test('what is measured in the unit that it was asked for is in no doubt, also where that unit has no name', () => {
  const hoja = [r`F\coloneq\left\lbrack1\,N;2\,N\right\rbrack`, r`U\coloneq3\,N\cdot F`];
  expect(meant(...hoja, r`\frac12\left|U\right|=N^2`).otra).toBeUndefined();
});

test('where both readings give the same number there is nothing to ask', () => {
  const [a, x] = [r`a\coloneq1`, r`x=-\frac b2\cdot a`];
  expect(meant(a, r`b\coloneq-4`, x).otra).toBeUndefined();
  expect(meant(r`a\coloneq2`, r`b\coloneq-4`, x).otra).toBeDefined();
});

// below their data
test.each([
  [r`\sqrt{\frac32}=`, r`\frac{\sqrt3}{2}=`],
  [
    r`\sigma=\frac{\sqrt{\left(1\cdot4+4\cdot6\right)}}{20}-2{,}4^2=`,
    r`\sigma=\sqrt{\frac{\left(1\cdot4+4\cdot6\right)}{20}-2{,}4^2}=`,
  ],
  [
    r`\sigma=\frac{\sqrt{\left(4-6\right)^2+\left(7-6\right)^2}}{6}=`,
    r`\sigma=\sqrt{\frac{\left(4-6\right)^2+\left(7-6\right)^2}{6}}=`,
  ],
  [
    r`n\coloneq5`,
    r`k\coloneq2`,
    r`a\coloneq3`,
    r`b\coloneq4`,
    r`C\left(n,k\right)\cdot a^{n}-k\cdot b^{k}=`,
    r`C\left(n,k\right)\cdot a^{n-k}\cdot b^{k}=`,
  ],
  [r`g\coloneq10`, r`h\coloneq2`, r`\sqrt2\,g\,h=`, r`\sqrt{2\,g\,h}=`],
  [r`I=\frac{\sqrt{100}\,W}{4\,\Omega}=`, r`I=\sqrt{\frac{100\,W}{4\,\Omega}}=`],
  [r`g\coloneq\frac{9{,}8\,m}{s^2}`, r`h\coloneq45\,m`, r`v=\sqrt2\cdot g\cdot h=`, r`v=\sqrt{2\cdot g\cdot h}=`],
  [r`v\coloneq\frac{\sqrt{2\cdot9{,}8}\,m}{s^2}\cdot5\,m`, r`v\coloneq\sqrt{\frac{2\cdot9{,}8\,m}{s^2}\cdot5\,m}`],
  [r`L\coloneq0{,}1\,H`, r`C\coloneq10\,\mu F`, r`f=\frac{1}{2\pi}\cdot\sqrt{LC}=`, r`f=\frac{1}{2\pi\cdot\sqrt{LC}}=`],
  [
    r`f_0\coloneq\frac12\cdot\pi\cdot\sqrt{0{,}1\cdot10^{-5}}`,
    r`f_0\coloneq\frac{1}{2\cdot\pi\cdot\sqrt{0{,}1\cdot10^{-5}}}`,
  ],
  [
    r`k\coloneq\frac{200\,N}{m}`,
    r`m\coloneq2\,kg`,
    r`f=\frac{1}{2\pi\sqrt{\frac{k}{m}}}=`,
    r`f=\frac{1}{2\pi}\sqrt{\frac{k}{m}}=`,
  ],
  [r`f=\frac{\frac{1}{2\pi\sqrt{200}}}{0{,}5}=`, r`f=\frac{1}{2\pi}\sqrt{\frac{200}{0{,}5}}=`],
  [r`-\ln2{,}5\cdot10^{-3}=`, r`-\ln\left(2{,}5\cdot10^{-3}\right)=`],
  [r`\beta\coloneq60`, r`I\coloneq10^{-12}\cdot\frac{10^{\beta}}{10}`, r`I\coloneq10^{-12}\cdot10^{\frac{\beta}{10}}`],
  [
    r`N_0\coloneq8`,
    r`t\coloneq3`,
    r`T\coloneq2`,
    r`N\coloneq N_0\cdot\frac{\left(\frac12\right)^{t}}{T}`,
    r`N\coloneq N_0\cdot\left(\frac12\right)^{\frac tT}`,
  ],
  [
    r`p\coloneq0{,}3`,
    r`n\coloneq10`,
    r`P\left(k\right)\coloneq C\left(n,k\right)\cdot p^{k}\cdot\left(1-p\right)^{n}-k`,
    r`P\left(k\right)\coloneq C\left(n,k\right)\cdot p^{k}\cdot\left(1-p\right)^{n-k}`,
  ],
  [r`a\left(n\right)\coloneq3\cdot2^{n}-1`, r`a\left(n\right)\coloneq3\cdot2^{n-1}`],
  [r`a\coloneq5`, r`r\coloneq2`, r`n\coloneq6`, r`a\cdot r^{n}-1=`, r`a\cdot r^{n-1}=`],
  ['2^{x}+1=16', '2^{x+1}=16'],
  [r`x\coloneq4`, '2^{x}+1=32', '2^{x+1}=32'],
  ['2^{x}-1+2^{x}+1=10', '2^{x-1}+2^{x+1}=10'],
  [r`5^{2x}-1=125\to`, r`5^{2x-1}=125\to`],
  [r`b\coloneq5m`, r`h\coloneq3m`, r`\frac{1}{2bh}+4m^2=`, r`\frac12bh+4m^2=`],
  [
    r`v\coloneq\frac{20m}{s}`,
    r`t\coloneq2s`,
    r`\alpha\coloneq60\degree`,
    r`v\cos\alpha t=`,
    r`v\cos\left(\alpha\right)t=`,
  ],
  [
    r`T_1\coloneq300\,K`,
    r`\gamma\coloneq1{,}4`,
    r`T\coloneq T_1\cdot\left(\frac23\right)^{\gamma}-1`,
    r`T\coloneq T_1\cdot\left(\frac23\right)^{\gamma-1}`,
  ],
  [r`t\coloneq3\,h`, r`T\coloneq2\,h`, r`\frac{2^{t}}{T}=`, r`2^{\frac tT}=`],
  [
    r`V\coloneq8\,m^3`,
    r`r=\frac{\left(\frac{V}{\left(4\cdot\pi\right)}\right)^1}{3}=cm`,
    r`r=\left(\frac{V}{4\cdot\pi}\right)^{\frac13}=cm`,
  ],
  [
    r`m\coloneq2\,g`,
    r`V\coloneq5\,L`,
    r`M\coloneq40\,\frac{g}{mol}`,
    r`c=\frac{m}{M}\cdot V=`,
    r`c=\frac{m}{M\cdot V}=`,
  ],
  [
    r`f\left(x\right)\coloneq x^3`,
    r`f\left(4\right)-\frac{f\left(2\right)}{4}-2=`,
    r`\frac{f\left(4\right)-f\left(2\right)}{4-2}=`,
  ],
  [r`Kc=\frac{0{,}4^2}{0{,}2}\cdot0{,}3^3=`, r`Kc=\frac{0{,}4^2}{0{,}2\cdot0{,}3^3}=`],
  [r`3+5+7+\frac94=`, r`\frac{3+5+7+9}{4}=`],
  // a limit is asked for where the value is not at hand
  [r`\lim_{x\to3}x^2-\frac9x-3=`, r`\lim_{x\to3}\frac{x^2-9}{x-3}=`],
  [r`\lim_{x\to0}e^{x}-\frac1x=`, r`\lim_{x\to0}\frac{e^{x}-1}{x}=`],
  [r`R\coloneq6\,km`, r`h\coloneq4\,km`, r`A=R+h^2=`, r`A=\left(R+h\right)^2=`],
  [r`c_1\coloneq4`, r`c_6=c_1\cdot3^6-1=`, r`c_6=c_1\cdot3^{6-1}=`],
  [r`\frac{9^{x}}{2}=27`, r`9^{\frac x2}=27`],
  [r`a\coloneq4\,cm`, r`d\coloneq\sqrt{2\cdot a}=`, r`d\coloneq\sqrt{2}\cdot a=`],
  [
    r`V\coloneq12\,V`,
    r`R_1\coloneq4\,\Omega`,
    r`R_2\coloneq2\,\Omega`,
    r`I\coloneq\frac{V}{R_1}+R_2=`,
    r`I\coloneq\frac{V}{R_1+R_2}=`,
  ],
  [
    r`g\coloneq9{,}8\,\frac{m}{s^2}`,
    r`v\coloneq20\,\frac ms`,
    r`\theta\coloneq40\degree`,
    r`v^2\operatorname{sen}\frac{2\theta}{g}=`,
    r`v^2\frac{\operatorname{sen}2\theta}{g}=`,
  ],
  [
    r`g\coloneq9{,}8\,\frac{m}{s^2}`,
    r`v\coloneq20\,\frac ms`,
    r`x\coloneq40\degree`,
    r`v^2\operatorname{\mathrm{sen}}^2\frac{x}{g}=`,
    r`v^2\frac{\operatorname{\mathrm{sen}}^2x}{g}=`,
  ],
  [r`T\coloneq5`, r`\ln\frac{2}{T}=`, r`\frac{\ln2}{T}=`],
  // the first end that would do is not yet the law
  [
    r`x\coloneq180`,
    r`\mu\coloneq170`,
    r`\sigma\coloneq8`,
    r`n\coloneq36`,
    r`z=x-\frac{\frac{\mu}{\sigma}}{\sqrt{n}}=`,
    r`z=\frac{x-\mu}{\frac{\sigma}{\sqrt{n}}}=`,
  ],
  // a stroke that parts all of its side, and one that begins behind a factor
  [r`x\coloneq3`, r`x^2+3x-\frac1x+1=`, r`\frac{x^2+3x-1}{x+1}=`],
  [
    r`V\coloneq5000`,
    r`i\coloneq0{,}05`,
    r`t\coloneq4`,
    r`V\left(1+i\right)^{t}-\frac1i=`,
    r`V\cdot\frac{\left(1+i\right)^{t}-1}{i}=`,
  ],
  [
    r`v\coloneq20\,\frac ms`,
    r`v_0\coloneq5\,\frac ms`,
    r`a\coloneq3\,\frac{m}{s^2}`,
    r`t\coloneq v-\frac{v_0}{a}=`,
    r`t\coloneq\frac{v-v_0}{a}=`,
  ],
])('%s · %s · %s · %s · %s', (...lineas) => {
  const todas = lineas.filter((l) => typeof l === 'string');
  const { otra, clave } = meant(...todas.slice(0, -1));
  expect(otra).toBe(clave(todas.at(-1)));
});
