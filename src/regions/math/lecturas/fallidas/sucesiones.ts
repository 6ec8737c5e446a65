import { AST } from '../../../../core/lenguaje';
import { enCorto } from '../../definiciones/forma';
import { esFuncionAqui } from '../../definiciones/sitio';
import { conPrimerTermino, deRecurrencia } from '../escrituras/recurrencia';
import { comoFuncionDeN, terminoDeFuncion } from '../escrituras/sucesion';
import { terminoGeneral } from '../escrituras/termino-general';
import type { Fallo } from '../lecturas';

const r = String.raw;

/** The terms of a sequence. */
export const sucesiones = {
  subindice: {
    lee({ latex, falta }) {
      const otra = comoFuncionDeN(latex, falta);
      return (
        otra && {
          pide: `los términos de una sucesión se escriben ${otra.termino}`,
          ayuda: 'Escribe los subíndices entre paréntesis en todas las fórmulas que la usan',
          latex: otra.latex,
        }
      );
    },
    ejemplos: [
      [r`a_n\coloneq2n+1`, 'se escriben a(n)'],
      [r`b_{k}\coloneq3^k`, 'se escriben b(k)'],
    ],
  },
  recurrencia: {
    // «a₂₀» below aₙ = aₙ₋₁ + 3
    lee: ({ e, mensaje, falta }) =>
      falta && !esFuncionAqui(falta[0]!, e) && deRecurrencia(falta, e)
        ? { explica: `Falta definir la sucesión: pulsa «Definirla» en su fórmula. ${mensaje}`, sola: true }
        : null,
    ejemplos: [],
  },
  sinFin: {
    lee({ motivo, e }) {
      const funciones = motivo?.clase === 'sin-fin' ? AST.statementReads(e._st).funcs : [];
      const [f, otra] = [...funciones].filter((n) => esFuncionAqui(n, e));
      const entera = f && !otra ? conPrimerTermino(f, e) : null;
      return (
        entera && {
          pide: `«${f}(n)» no dice dónde empieza`,
          boton: 'Poner su primer término',
          ayuda: 'Escribe arriba la sucesión con una llave: sus primeros términos y el general',
          ...entera,
        }
      );
    },
    // a line is written as its region has it
    ejemplos: [],
  },
  general: {
    // «a₅» below aₙ = 2n + 1 and a value of n
    lee({ falta, e }) {
      const dado = terminoGeneral(falta, e);
      return (
        dado && {
          pide: `«${falta}» no tiene valor`,
          boton: `Usar ${enCorto(dado.escrita)}`,
          ayuda: 'Hace de la fórmula de arriba una función que da todos sus términos',
          latex: dado.latex,
          en: dado.en,
        }
      );
    },
    // a line is written as its region has it
    ejemplos: [],
  },
  termino: {
    // «a₁₀» and Σ aₙ below a(n) := 3n − 1
    lee({ latex, mensaje, e, falta }) {
      const termino = terminoDeFuncion(latex, falta, e);
      if (!termino) return null;
      const { sucesion: a, indice, cual, latex: otro } = termino;
      if (otro === null)
        return {
          explica: `Para calcular sus términos, escribe ${a}(${indice}) := … donde dice ${a}_${indice} = …. ${mensaje}`,
        };
      return {
        pide: `el término ${cual} se escribe ${a}(${cual})`,
        ayuda: 'Escribe los subíndices entre paréntesis en esta fórmula',
        latex: otro,
      };
    },
    ejemplos: [
      [r`a\left(n\right)\coloneq3n-1`, 'a_{10}=', 'el término 10 se escribe a(10)'],
      [r`a\left(n\right)\coloneq3n-1`, r`\sum_{n=1}^{10}a_n=`, 'el término n se escribe a(n)'],
      [r`a\left(n\right)\coloneq3n-1`, r`a_n=5+3\left(n-1\right)`, 'a_{10}=', 'escribe a(n) := … donde dice a_n'],
    ],
  },
} satisfies Record<string, Fallo>;
