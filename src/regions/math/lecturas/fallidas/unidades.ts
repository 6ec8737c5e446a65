import { enMolesPorLitro } from '../escrituras/aspa-y-molar';
import type { Fallo } from '../lecturas';
import { numerosConUnidad } from '../unidades/numeros-con-unidad';
import { reglaSinUnidades } from '../unidades/regla-sin-unidades';

const r = String.raw;

/** Units that are missing, or written otherwise than they are here. */
export const unidades = {
  numeros: {
    lee: ({ e }) => numerosConUnidad(e),
    ejemplos: [
      ['F=5\\cdot9{,}8=N', 'a los números les falta su unidad'],
      ['m\\coloneq5', 'a\\coloneq2', 'F\\coloneq m\\cdot a=N', 'a los números les falta su unidad'],
      [r`v=\frac{100}{9{,}58}=\frac{10{,}44\,m}{s}`, 'a los números les falta su unidad'],
    ],
  },
  regla: {
    // h(t) below h(t) := 20t − 5t² and t := 2 s
    lee: ({ e }, lee) => reglaSinUnidades(e, lee),
    ejemplos: [
      [
        r`t\coloneq2\,s`,
        r`h\left(t\right)\coloneq20t-5t^2`,
        r`h\left(t\right)=`,
        'la fórmula de «h» no lleva unidades',
      ],
      [
        r`s\left(t\right)\coloneq5t^2+2t`,
        r`v\coloneq s^{\prime}\left(3\,s\right)`,
        'la fórmula de «s» no lleva unidades',
      ],
    ],
  },
  molar: {
    // «0,5 M» without an M
    lee({ latex, falta }) {
      const molar = falta === 'M' ? enMolesPorLitro(latex) : null;
      return molar === null
        ? null
        : {
            pide: 'la concentración se escribe en mol/L',
            ayuda: 'Cambia «M» por «mol/L» en esta fórmula',
            latex: molar,
          };
    },
    ejemplos: [['3M=', 'se escribe en mol/L']],
  },
} satisfies Record<string, Fallo>;
