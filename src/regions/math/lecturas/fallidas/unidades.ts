import { enMolesPorLitro } from '../escrituras/aspa-y-molar';
import type { Fallo } from '../lecturas';
import { enDioptrias } from '../unidades/otra-unidad';
import { sinValor } from './sin-valor';

const r = String.raw;

/** The units of a measure, written otherwise than they are here. */
export const unidades = {
  dioptrias: {
    // a lens of 5 D
    lee({ latex, motivo }) {
      const otra = /^(?:D|dp)$/.test(sinValor(motivo) ?? '') ? enDioptrias(latex) : null;
      if (!otra) return null;
      return {
        pide: `«${sinValor(motivo)}» no tiene valor`,
        boton: 'Son dioptrías',
        ayuda: 'Escribe la unidad, dpt',
        latex: otra,
      };
    },
    ejemplos: [
      [r`P\coloneq-2{,}5D`, '«D» no tiene valor'],
      [r`2\,dp=`, '«dp» no tiene valor'],
    ],
  },
  molar: {
    // «0,5 M» without an M
    lee({ latex, motivo }) {
      const molar = sinValor(motivo) === 'M' ? enMolesPorLitro(latex) : null;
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
