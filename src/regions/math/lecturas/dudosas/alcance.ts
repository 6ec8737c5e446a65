import { isQuantity } from '../../../../core/evaluador/valores';
import { comoUnidadesConSentido } from '../con-sentido';
import { conSubindiceEntero, porRecurrencia } from '../escrituras/recurrencia';
import { comoCociente, comoCoeficiente, comoDivisor } from '../fronteras/cociente';
import { otroAlcance } from '../fronteras/juez';
import { raicesTecleadas } from '../fronteras/raiz-tecleada';
import type { Dudosa } from '../lecturas';
import { datoConNombre } from '../unidades/numero-de-ley';
import { sinSuUnidad } from '../unidades/sin-su-unidad';
import { unidadFuera } from '../unidades/unidad-fuera';

const r = String.raw;

/** How far a stroke, a root, a function or an exponent reaches. */
export const alcance = {
  raizTecleada: {
    // as long as its field knows how the root was typed; the law of a chain shows already how far its numbers go
    lee: ({ latex, lastResult, conRaizSuelta }) =>
      conRaizSuelta && !lastResult?.error && !/\\sqrt.*=.*\\sqrt/s.test(latex)
        ? raicesTecleadas(latex, isQuantity(lastResult?.value))
        : null,
    ejemplos: [],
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

/** Any other end that makes sense where the drawn one does not, as long as no row above speaks of it. */
export const general = {
  alcance: {
    lee(e, lee) {
      const sabida =
        e.lastResult?.error ||
        Object.values(alcance).some((fila: Dudosa) => fila.lee(e, lee)?.length) ||
        // a letter that laws never leave without its unit
        sinSuUnidad(e, lee) ||
        datoConNombre(e);
      const duda = sabida ? null : otroAlcance(e, lee);
      return duda && [duda];
    },
    ejemplos: [['2^{x}+1=16', 'El exponente es solo x. Puede que quisieras 2^(x+1) = 16.']],
  },
} satisfies Record<string, Dudosa>;
