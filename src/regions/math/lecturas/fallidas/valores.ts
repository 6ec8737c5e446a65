import { nombreTecleado } from '../../../../core/escritura';
import { enCorto } from '../../definiciones/forma';
import { esperaSusDatos, porSuLey } from '../../definiciones/por-su-ley';
import { CAMBIA_TODAS } from '../../vista';
import type { Fallo } from '../lecturas';
import { deSuCuadrado } from '../letras/de-su-cuadrado';
import { deSuFuncion } from '../letras/de-su-funcion';

const r = String.raw;

/** Names whose value another formula of the sheet could give. */
export const valores = {
  deCuadrado: {
    // «σ = √σ² =» below σ² = 24/6 =
    lee({ e, falta }, lee) {
      const dado = falta ? deSuCuadrado(e, lee) : null;
      return dado && dado.nombre === falta ? { pide: `«${falta}» no tiene valor`, ...dado.otra } : null;
    },
    ejemplos: [],
  },
  deFuncion: {
    // P = U·I·cos φ = below cos φ = 0,85, which is an equation for φ
    lee({ e, falta }) {
      const dado = falta ? deSuFuncion(falta, e) : null;
      return (
        dado && {
          pide: `«${nombreTecleado(falta!)}» no tiene valor`,
          boton: `Usar ${enCorto(dado.escrita)}`,
          ayuda: 'Con «=» la fórmula de arriba es una ecuación: pulsa para que dé valor al ángulo',
          latex: dado.escrita.replace('=', '\\coloneq '),
          en: dado.en,
        }
      );
    },
    ejemplos: [],
  },
  deLey: {
    // «E_c =» below E_c = ½ m v²
    lee({ e, falta }) {
      const dada = falta ? porSuLey(falta, e) : null;
      return (
        dada && {
          pide: `«${falta}» no tiene valor`,
          ayuda: 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo',
          ...dada,
        }
      );
    },
    ejemplos: [],
  },
  sinDatos: {
    // «E_p =» below E_p = m·g·h, with its data in the same way
    lee: ({ e, falta }) =>
      falta && esperaSusDatos(falta, e)
        ? { pide: `«${falta}» no tiene valor`, boton: 'Dar valor a los datos', ayuda: CAMBIA_TODAS, todas: true }
        : null,
    ejemplos: [
      ['m=5kg', r`p=m\cdot2`, 'p=', '«p» no tiene valor'],
      [r`\frac1f=\frac1p+\frac1q`, 'f=10cm', 'p=15cm', 'q=', '«q» no tiene valor'],
      ['PV=nRT', 'P=2atm', 'V=10L', 'T=300K', 'n=', '«n» no tiene valor'],
    ],
  },
} satisfies Record<string, Fallo>;
