import { otroAlcance } from '../fronteras/juez';
import type { Fallo } from '../lecturas';

const r = String.raw;

/** How far a fraction, a function or an exponent reaches. */
export const alcance = {
  otro: {
    // «m_2·g/m_1+m_2», «F−µ·m·g/m», and «arccos a²+b²−c²/2ab», which is of a 9
    lee({ e, motivo }, lee) {
      const { aviso, otra } = (e.lastResult?.errorName && !motivo && otroAlcance(e, lee)) || {};
      return otra ? { pide: aviso!, ...otra } : null;
    },
    ejemplos: [
      [
        r`v_1\coloneq\frac{10\,m}{s}`,
        r`v_2\coloneq\frac{20\,m}{s}`,
        r`t\coloneq4\,s`,
        r`a=v_2-\frac{v_1}{t}=`,
        'El numerador es solo v_1. Puede que quisieras a = (v_2-v_1)/t.',
      ],
    ],
  },
} satisfies Record<string, Fallo>;
