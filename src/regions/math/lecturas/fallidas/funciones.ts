import { letrasDe } from '../../../../core/lenguaje/letras';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { enLetras } from '../../../../math/algebra/sympy/tareas/en-letras';
import { textoLlano } from '../../a-texto';
import { conLetras } from '../../definiciones/letras';
import { esFuncionAqui } from '../../definiciones/sitio';
import { comoAqui } from '../escrituras/de-otro-libro';
import { conNombreDeAqui } from '../escrituras/de-otro-programa';
import type { Fallo } from '../lecturas';

const r = String.raw;

/** Functions of other programs, and what they are called here. */
const DE_FUERA = [
  [/(?<![a-zA-Z])int(?=\\left\()/, 'integral', 'int(…) es la parte entera: una integral se escribe integral(…)'],
  [/\\?(?<![a-zA-Z])lim(?=\\left\()/, 'limite', 'un límite se escribe limite(…)'],
] as const;

/** What functions and their inverses are called here. */
export const funciones = {
  deOtroLibro: {
    lee({ latex, e }) {
      const { latex: otra, pide, boton } = comoAqui(latex, e) ?? {};
      return otra && pide ? { pide, boton: boton!, ayuda: 'Cambia solo esta fórmula', latex: otra } : null;
    },
    ejemplos: [
      [
        r`u\coloneq\left\lbrack1;2;3\right\rbrack`,
        r`\left\lbrack u,u,u\right\rbrack=`,
        'el producto mixto se escribe u·(u×u)',
      ],
      [r`f\left(x\right)\coloneq x^5`, r`\frac{df}{dx}=`, 'la derivada se escribe f′(x)'],
      [r`f\left(x\right)\coloneq x^5`, r`f^{\left(4\right)}\left(x\right)=`, 'la derivada se escribe f′′′′(x)'],
    ],
  },
  deFuera: {
    lee({ latex }) {
      const fuera = /,\s*\\?[a-z]+\s*,/.test(latex) ? DE_FUERA.find(([f]) => f.test(latex)) : undefined;
      if (!fuera) return null;
      const [de, a, pide] = fuera;
      return { pide, ayuda: `Escribe «${a}» en esta fórmula`, latex: latex.replace(de, a) };
    },
    ejemplos: [
      [r`int\left(x^2,x,0,3\right)=`, 'una integral se escribe integral(…)'],
      [r`lim\left(\frac{1}{x},x,2\right)=`, 'un límite se escribe limite(…)'],
    ],
  },
  deOtroPrograma: {
    // «DESVEST(x)», «PROMEDIO(x)»
    lee({ latex, falta }) {
      const otro = conNombreDeAqui(latex, falta);
      return (
        otro && {
          pide: `«${otro.escrita}» se llama aquí «${otro.suya}»`,
          boton: `Es ${otro.suya}`,
          ayuda: 'Escribe el nombre que tiene aquí la función',
          latex: otro.latex,
        }
      );
    },
    ejemplos: [
      [r`x\coloneq\left\lbrack4;6;8\right\rbrack`, r`desvest\left(x\right)=`, '«desvest» se llama aquí «desv»'],
      [r`PROMEDIO\left(4\right)=`, '«PROMEDIO» se llama aquí «promedio»'],
    ],
  },
  conLetras: {
    // det(A) below A := [1, a; 2, 3], f(2) below f(x) := ax + b
    lee({ latex, e, falta }) {
      const { vars = [], funcs = [] } = e._st?.type === 'eval' && /=\s*$/.test(latex) ? freeNames(e._st.expr) : {};
      const deRegla = falta !== null && ![...vars].some((n) => n === falta || letrasDe(n)?.includes(falta));
      const nombre =
        [...vars].find((n) => enLetras(n, e)) ?? (deRegla ? [...funcs].find((f) => esFuncionAqui(f, e)) : undefined);
      return nombre === undefined
        ? null
        : {
            pide: `«${nombre}» tiene letras sin valor`,
            boton: 'Operar con letras',
            ayuda: 'Calcula con las letras tal como están',
            latex: conLetras(latex),
          };
    },
    ejemplos: [
      [r`A\coloneq\left\lbrack1,a;2,3\right\rbrack`, r`\det\left(A\right)=`, '«A» tiene letras sin valor'],
      [r`f\left(x\right)\coloneq ax^2+bx+2`, r`f\left(2\right)=`, '«f» tiene letras sin valor'],
    ],
  },
  inversa: {
    // «f⁻¹(3)» has no value among numbers: the algebra engine solves f(y) = 3
    lee({ latex, motivo }) {
      const [sola, f] =
        /^(?:y\s*=\s*)?([a-zA-Z])\^\{(?:-1|\\left\(-1\\right\))\}\\left\([^()]*\\right\)\s*=\s*$/.exec(latex) ?? [];
      return sola && motivo?.clase === 'funcion-elevada'
        ? {
            pide: `la inversa de «${f}» se halla despejando`,
            boton: 'Hallarla',
            ayuda: 'Pone «→» en lugar de «=»',
            latex: conLetras(latex),
          }
        : null;
    },
    ejemplos: [
      [r`f\left(x\right)\coloneq2x`, r`f^{-1}\left(x\right)=`, 'se halla despejando'],
      [r`f\left(x\right)\coloneq2x`, r`f^{\left(-1\right)}\left(x\right)=`, 'se halla despejando'],
    ],
  },
  elevada: {
    // «f²(3)»
    lee({ latex, motivo }) {
      const [todo, f, n, x] = /(?<![a-zA-Z\\])([a-zA-Z])\^(\d|\{\d+\})(\\left\([^()]*\\right\))/.exec(latex) ?? [];
      return todo && motivo?.clase === 'funcion-elevada'
        ? {
            pide: `el exponente de «${f}» va detrás del paréntesis`,
            boton: 'Ponerlo',
            ayuda: `Eleva el valor de ${f}`,
            latex: latex.replace(todo, `${f}${x}^${n}`),
          }
        : null;
    },
    ejemplos: [[r`f\left(x\right)\coloneq2x`, r`f^2\left(3\right)=`, 'va detrás del paréntesis']],
  },
  inversaDentro: {
    // «f(f⁻¹(3))»: the inverse's value is the solution of f(x) = 3
    lee({ latex, mensaje, motivo }) {
      const [, f, y] = /([a-zA-Z])\^\{(?:-1|\\left\(-1\\right\))\}\\left\(([^()]*)\\right\)/.exec(latex) ?? [];
      if (!f || motivo?.clase !== 'funcion-elevada') return null;
      const valor = /^-?[\d{},.]+$/.test(y!) ? textoLlano(y!) : 'y';
      return { explica: `La inversa de «${f}» se halla despejando: escribe ${f}(x) = ${valor}. ${mensaje}` };
    },
    ejemplos: [[r`f\left(x\right)\coloneq2x`, r`1+f^{-1}\left(3\right)=`, 'escribe f(x) = 3']],
  },
} satisfies Record<string, Fallo>;
