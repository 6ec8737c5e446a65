import { nombreTecleado } from '../../../../core/escritura';
import { enCorto } from '../../definiciones/forma';
import { esperaSusDatos, porSuLey } from '../../definiciones/por-su-ley';
import { CAMBIA_TODAS } from '../../vista';
import type { Fallo } from '../lecturas';
import { deSuCuadrado } from '../letras/de-su-cuadrado';
import { deSuFuncion } from '../letras/de-su-funcion';
import { sinValor } from './sin-valor';

const r = String.raw;

/** Names whose value another formula of the sheet could give. */
export const valores = {
  deCuadrado: {
    // «σ = √σ² =» below σ² = 24/6 =
    lee({ e, motivo }, lee) {
      const nombre = sinValor(motivo);
      const dado = nombre === null ? null : deSuCuadrado(e, lee);
      if (!dado || dado.nombre !== nombre) return null;
      return { pide: `«${nombre}» no tiene valor`, ...dado.otra };
    },
    ejemplos: [],
  },
  deFuncion: {
    // P = U·I·cos φ = below cos φ = 0,85, which is an equation for φ
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      const dado = nombre === null ? null : deSuFuncion(nombre, e);
      return (
        dado && {
          pide: `«${nombreTecleado(nombre!)}» no tiene valor`,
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
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      const dada = nombre === null ? null : porSuLey(nombre, e);
      return (
        dada && {
          pide: `«${nombre}» no tiene valor`,
          ayuda: 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo',
          ...dada,
        }
      );
    },
    ejemplos: [],
  },
  sinDatos: {
    // «E_p =» below E_p = m·g·h, with its data in the same way
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      return nombre !== null && esperaSusDatos(nombre, e)
        ? {
            pide: `«${nombre}» no tiene valor`,
            boton: 'Dar valor a los datos',
            ayuda: CAMBIA_TODAS,
            todas: true,
          }
        : null;
    },
    ejemplos: [
      ['m=5kg', r`p=m\cdot2`, 'p=', '«p» no tiene valor'],
      [r`\frac1f=\frac1p+\frac1q`, 'f=10cm', 'p=15cm', 'q=', '«q» no tiene valor'],
      ['PV=nRT', 'P=2atm', 'V=10L', 'T=300K', 'n=', '«n» no tiene valor'],
    ],
  },
} satisfies Record<string, Fallo>;
