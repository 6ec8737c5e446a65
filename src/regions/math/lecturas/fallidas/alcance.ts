import { anguloSolo } from '../angulo-solo';
import { comoCoeficiente, comoExponente } from '../cociente';
import { unidadDebajo } from '../con-sentido';
import { exponenteCorto } from '../exponente-corto';
import type { Fallo } from '../lecturas';

const r = String.raw;

/** How far a fraction, a function or an exponent reaches. */
export const alcance = {
  coeficiente: {
    // «h_0 + v_0 t − 1/2gt²»
    lee({ latex, e }) {
      const otra = e.lastResult?.errorName === 'ErrorDimensional' ? comoCoeficiente(latex) : null;
      return (
        otra && {
          pide: `«${otra.letras}» se leyó debajo de la fracción`,
          boton: `Es ${otra.unidad}`,
          ayuda: 'Deja debajo de la fracción solo el número',
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`b\coloneq5m`, r`h\coloneq3m`, r`\frac{1}{2bh}+4m^2=`, '«bh» se leyó debajo de la fracción']],
  },
  argumento: {
    // «x = v_0 cos α t»
    lee({ e }, lee) {
      const latex = anguloSolo(e, lee);
      return latex === null
        ? null
        : {
            pide: 'la función tomó también lo que sigue al ángulo',
            boton: 'Solo el ángulo',
            ayuda: 'Pone el ángulo entre paréntesis, y lo demás lo multiplica',
            cambia: { latex },
          };
    },
    ejemplos: [
      [
        r`v\coloneq\frac{20m}{s}`,
        r`t\coloneq2s`,
        r`\alpha\coloneq60\degree`,
        r`v\cos\alpha t=`,
        'la función tomó también lo que sigue al ángulo',
      ],
    ],
  },
  divisor: {
    lee: ({ e }, lee) => unidadDebajo(e, lee),
    ejemplos: [
      [
        r`m\coloneq5\,kg`,
        r`F\coloneq20\,N`,
        r`A\coloneq3\,m^2`,
        r`F\cdot\frac{A}{2}m^2=N`,
        'se leyó fuera de la fracción',
      ],
    ],
  },
  exponente: {
    // «T_1·(V_1/V_2)^γ−1», «(1/2)^t/T» below t := 3 h
    lee({ latex, e }) {
      const otra = e.lastResult?.errorName ? (exponenteCorto(latex) ?? comoExponente(latex)) : null;
      return (
        otra && {
          pide: 'el exponente acabó antes',
          boton: `Es ${otra.unidad}`,
          ayuda: otra.ayuda!,
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [
      [
        r`T_1\coloneq300\,K`,
        r`\gamma\coloneq1{,}4`,
        r`T\coloneq T_1\cdot\left(\frac23\right)^{\gamma}-1`,
        'el exponente acabó antes',
      ],
      [r`t\coloneq3\,h`, r`T\coloneq2\,h`, r`\frac{2^{t}}{T}=`, 'el exponente acabó antes'],
      [
        r`V\coloneq8\,m^3`,
        r`r=\frac{\left(\frac{V}{\left(4\cdot\pi\right)}\right)^1}{3}=cm`,
        'el exponente acabó antes',
      ],
    ],
  },
} satisfies Record<string, Fallo>;
