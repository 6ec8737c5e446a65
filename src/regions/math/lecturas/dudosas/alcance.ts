import { isQuantity } from '../../../../core/evaluador/valores';
import { conCientificas } from '../cientifica';
import { comoArgumento, comoCociente, comoCoeficiente, comoDivisor, comoExponente } from '../cociente';
import { comoUnidadesConSentido } from '../con-sentido';
import { exponenteCorto, exponenteDeEcuacion } from '../exponente-corto';
import { frecuenciaComoTiempo } from '../frecuencia';
import type { Dudosa } from '../lecturas';
import { raizCorta, raizLarga } from '../raiz-corta';
import { raicesTecleadas } from '../raiz-tecleada';
import { conSubindiceEntero, porRecurrencia } from '../recurrencia';
import { unidadFuera } from '../unidad-fuera';

const r = String.raw;

/** How far a stroke, a root, a function or an exponent reaches. */
export const alcance = {
  raizCorta: {
    lee: raizCorta,
    ejemplos: [
      [r`g\coloneq10`, r`h\coloneq2`, r`\sqrt2\,g\,h=`, 'La raíz acabó en el blanco'],
      [r`I=\frac{\sqrt{100}\,W}{4\,\Omega}=`, 'La raíz acabó en el blanco'],
      [r`v\coloneq\frac{\sqrt{2\cdot9{,}8}\,m}{s^2}\cdot5\,m`, 'La raíz acabó en el blanco'],
      [r`g\coloneq\frac{9{,}8\,m}{s^2}`, r`h\coloneq45\,m`, r`v=\sqrt2\cdot g\cdot h=`, 'La raíz acabó'],
    ],
  },
  raizTecleada: {
    // as long as its field knows how the root was typed; the law of a chain shows already how far its numbers go
    lee: ({ latex, lastResult, conRaizSuelta }) =>
      conRaizSuelta && !lastResult?.error && !/\\sqrt.*=.*\\sqrt/s.test(latex)
        ? raicesTecleadas(latex, isQuantity(lastResult?.value))
        : null,
    ejemplos: [],
  },
  raizLarga: {
    lee: raizLarga,
    ejemplos: [
      [r`\sqrt{\frac32}=`, '«√3/2» se leyó como la raíz de 3/2'],
      [r`x\coloneq3`, r`\sqrt{\frac{x}{x}}=`, '«√x/x» se leyó como la raíz de x/x'],
      [r`\sigma=\frac{\sqrt{\left(1\cdot4+4\cdot6\right)}}{20}-2{,}4^2=`, 'La raíz es solo de la suma'],
      [r`\sigma=\frac{\sqrt{\left(4-6\right)^2+\left(7-6\right)^2}}{6}=`, 'La raíz es solo de la suma'],
    ],
  },
  frecuencia: {
    lee: frecuenciaComoTiempo,
    ejemplos: [
      [r`L\coloneq0{,}1\,H`, r`C\coloneq10\,\mu F`, r`f=\frac{1}{2\pi}\cdot\sqrt{LC}=`, 'La raíz quedó fuera'],
      [r`f_0\coloneq\frac12\cdot\pi\cdot\sqrt{0{,}1\cdot10^{-5}}`, 'La raíz quedó fuera'],
      [r`k\coloneq\frac{200\,N}{m}`, r`m\coloneq2\,kg`, r`f=\frac{1}{2\pi\sqrt{\frac{k}{m}}}=`, 'La raíz quedó debajo'],
      [r`f=\frac{\frac{1}{2\pi\sqrt{200}}}{0{,}5}=`, 'La raíz quedó debajo'],
    ],
  },
  funcion: {
    lee({ latex, lastResult }) {
      const otra = comoCociente(latex, lastResult?.errorName === 'ErrorDimensional');
      if (!otra) return null;
      const boton = { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! };
      return [{ aviso: otra.aviso, otra: boton, ...(otra.aLaVista && { aLaVista: true }) }];
    },
    ejemplos: [
      [r`\ln\frac25=`, 'se leyó como ln(2/5)'],
      [r`\operatorname{sen}\frac A3=\frac{\operatorname{sen}B}{5}`, '«sen A/3» se leyó como sen(A/3)'],
      [
        r`a\coloneq7`,
        r`b\coloneq9`,
        r`C\coloneq50\degree`,
        r`a\cdot b\cdot\operatorname{sen}\frac{C}{2}=`,
        '«sen C/2» se leyó como sen(C/2)',
      ],
    ],
  },
  divisor: {
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoDivisor(latex);
      return (
        otra && [{ aviso: otra.aviso, otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! } }]
      );
    },
    ejemplos: [[r`\frac{1}{20}\,cm-\frac{1}{30}\,cm=`, '«1/20 cm» se leyó como (1/20) cm']],
  },
  unidadFuera: {
    lee({ latex, lastResult }) {
      const otra = lastResult?.needsSymbolic ? unidadFuera(latex) : null;
      const boton = otra && { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! };
      return otra && [{ aviso: otra.aviso, aLaVista: true, otra: boton! }];
    },
    ejemplos: [
      [r`\frac{x}{3}h=\frac{80km}{h}\to`, 'En «x/3 h» la unidad quedó fuera'],
      [r`\frac{h}{2}m=\frac{15\,m}{3\,m}\to`, 'En «h/2 m» la unidad quedó fuera'],
    ],
  },
  coeficiente: {
    // «1/2bh», «f(x) = 2/3x + 1»: magnitudes tell by their unit which one makes sense
    lee(e, lee) {
      const { latex, lastResult } = e;
      const otra = lastResult?.error ? null : comoCoeficiente(latex);
      if (!otra) return null;
      // «1/2(B+b)h», «5/9(F−32)»: hardly anybody means all of that below the stroke
      const seguro = /^\(/.test(otra.letras);
      const valor = lastResult?.value;
      const conUnidad = isQuantity(valor) && !valor.isDimensionless();
      if (conUnidad && (!seguro || comoUnidadesConSentido(e, lee))) return null;
      return [
        {
          aviso: otra.aviso,
          otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
          calla: ['fraccion'],
        },
      ];
    },
    ejemplos: [
      [r`12:2\left(1+2\right)=`, '«12:2(1+2)» se leyó como 12:(2·(1+2))'],
      [r`b\coloneq5`, r`h\coloneq3`, r`A\coloneq\frac{1}{2bh}=`, '«1/2bh» se leyó como 1/(2bh)'],
      [r`F\coloneq100`, r`\frac{5}{9\left(F-32\right)}=`, '«5/9(F-32)» se leyó como 5/(9(F-32))'],
      [r`f\left(x\right)\coloneq\frac{2}{3x}+1`, '«2/3x» se leyó como 2/(3x)'],
    ],
  },
  argumento: {
    // «ln 2,5·10^-3»
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoArgumento(conCientificas(latex));
      return (
        otra && [
          {
            aviso: otra.aviso,
            otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
          },
        ]
      );
    },
    ejemplos: [[r`-\ln2{,}5\cdot10^{-3}=`, 'La función tomó solo el 2,5']],
  },
  exponente: {
    // «8^1/3»
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoExponente(latex);
      const valor = lastResult?.value;
      if (!otra || (!otra.seguro && isQuantity(valor) && !valor.isDimensionless())) return null;
      return [
        {
          aviso: otra.aviso,
          ...(otra.aLaVista && { aLaVista: true }),
          otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
        },
      ];
    },
    ejemplos: [
      [r`\frac{8^1}{3}=`, 'Para elevar a la fracción escribe 8^(1/3)'],
      [r`\beta\coloneq60`, r`I\coloneq10^{-12}\cdot\frac{10^{\beta}}{10}`, '10^(β/10)'],
      [
        r`N_0\coloneq8`,
        r`t\coloneq3`,
        r`T\coloneq2`,
        r`N\coloneq N_0\cdot\frac{\left(\frac12\right)^{t}}{T}`,
        '(1/2)^(t/T)',
      ],
    ],
  },
  exponenteCorto: {
    lee(e, lee) {
      const otra = e.lastResult?.error ? null : (exponenteCorto(e.latex) ?? exponenteDeEcuacion(e, lee));
      const boton = otra && { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! };
      return otra && [{ aviso: otra.aviso, aLaVista: true, otra: boton! }];
    },
    ejemplos: [
      [
        r`p\coloneq0{,}3`,
        r`n\coloneq10`,
        r`P\left(k\right)\coloneq C\left(n,k\right)\cdot p^{k}\cdot\left(1-p\right)^{n}-k`,
        'En «(1-p)^n-k» el exponente es solo n',
      ],
      [r`a\left(n\right)\coloneq3\cdot2^{n}-1`, 'En «2^n-1» el exponente es solo n'],
      [r`a\coloneq5`, r`r\coloneq2`, r`n\coloneq6`, r`a\cdot r^{n}-1=`, 'En «r^n-1» el exponente es solo n'],
      ['2^{x}+1=16', 'En «2^x+1» el exponente es solo x'],
      [r`x\coloneq4`, '2^{x}+1=32', 'En «2^x+1» el exponente es solo x'],
      ['2^{x}-1+2^{x}+1=10', 'En «2^x-1» el exponente es solo x'],
      ['5^{2x}-1=125\\to', 'En «5^2x-1» el exponente es solo 2x'],
    ],
  },
  subindiceCorto: {
    lee(e) {
      const entera = e.lastResult?.needsSymbolic ? conSubindiceEntero(e.latex) : null;
      const funcion = entera === null ? null : porRecurrencia(entera, e);
      if (funcion === null) return null;
      const aviso = 'El subíndice acabó en la n: el término anterior se escribe a_(n-1), y el siguiente a_(n+1).';
      const ayuda = 'Escribe la sucesión con su primer término y el general. Cada término se pide con a(20) =';
      // without a first term above there is still something to fill in
      const sabida = !funcion.includes('placeholder');
      return [
        { aviso, aLaVista: true, ...(sabida && { otra: { boton: 'Definir la sucesión', latex: funcion, ayuda } }) },
      ];
    },
    ejemplos: [
      ['a_1=3', 'a_n=a_n-1+4', 'El subíndice acabó en la n'],
      ['a_{n}+1=2a_n+1', 'El subíndice acabó en la n'],
    ],
  },
} satisfies Record<string, Dudosa>;
