import { textoLlano } from '../../a-texto';
import { ASIGNA } from '../../definiciones/forma';
import { valorAqui } from '../../definiciones/sitio';
import { cambioAMano } from '../escrituras/a-mano';
import { enMolesPorLitro } from '../escrituras/aspa-y-molar';
import { enOtraUnidad } from '../escrituras/cuenta-de-clase';
import { conPartes } from '../escrituras/porcentajes';
import type { Fallo } from '../lecturas';
import { comoFuerza, conMinusculas, enDioptrias } from '../unidades/otra-unidad';
import { sinValor } from './sin-valor';

const r = String.raw;

/** The units of a measure, written otherwise than they are here. */
export const unidades = {
  comoFuerza: {
    // «P = kg/cm²» below a pressure
    lee({ latex, e, motivo }) {
      // M = 20 kg·m measures nothing that an M may be worth
      const dato = ASIGNA.exec(latex)?.[1];
      const sinDar = dato !== undefined && sinValor(motivo) === textoLlano(dato);
      const otra = sinDar || e.lastResult?.errorName === 'ErrorDimensional' ? comoFuerza(latex) : null;
      if (!otra) return null;
      const { escrita, leida, boton } = otra;
      return {
        pide: `«${escrita}» es ${leida}`,
        boton,
        ayuda: 'Escribe la unidad de fuerza',
        latex: sinDar ? otra.latex.replace(ASIGNA, '$1\\coloneq ') : otra.latex,
      };
    },
    ejemplos: [
      [r`P\coloneq2\,bar`, r`P=\frac{kg}{cm^2}`, '«kg/cm²» es masa por superficie'],
      [r`M\coloneq20\,lb-ft`, '«lb·ft» es masa por distancia'],
      [r`M=20\,kg\cdot m`, '«kg·m» es masa por distancia'],
    ],
  },
  enMayusculas: {
    lee({ latex, e }) {
      const otra = conMinusculas(latex);
      if (!otra || valorAqui(otra.escrita, e) !== undefined) return null;
      return {
        pide: `«${otra.escrita}» no tiene valor`,
        boton: `Son ${otra.unidad}`,
        ayuda: 'Escribe la unidad con sus minúsculas',
        latex: otra.latex,
      };
    },
    ejemplos: [
      [r`l\coloneq20\,MM`, '«MM» no tiene valor'],
      [r`5\,LT+3\,L=`, '«LT» no tiene valor'],
    ],
  },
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
  unidadPedida: {
    lee({ e }, lee) {
      const latex = enOtraUnidad(e, lee);
      return latex === null
        ? null
        : {
            pide: 'para cambiar de unidad se escribe «=»',
            ayuda: 'Pone «=» delante de la unidad que se pide',
            latex,
          };
    },
    ejemplos: [
      [r`\frac{90km}{h}\frac{enm}{s}=`, 'para cambiar de unidad'],
      [r`\frac{90km}{h}a\,\frac{m}{s}=`, 'para cambiar de unidad'],
      ['2{,}5henmin=', 'para cambiar de unidad'],
    ],
  },
  porcentaje: {
    // «50 kg − 10 %»
    lee({ e, motivo }, lee) {
      const otra = motivo ? null : conPartes(e, lee);
      return otra && { pide: 'un tanto por ciento es un número', ...otra };
    },
    ejemplos: [[r`50kg-10\%=`, 'un tanto por ciento es un número']],
  },
  aMano: {
    // 273 beside a temperature
    lee: ({ e }) => cambioAMano(e),
    ejemplos: [
      [r`t\coloneq25\,ºC`, 'T=t+273=K', '«t» lleva su unidad y la cambia sola'],
      [r`T_C\coloneq25\,ºC`, r`1{,}8\cdot T_C+32=`, '«T_C» lleva su unidad y la cambia sola'],
      [r`25\degree C+273=K`, '«25 °C» lleva su unidad y la cambia sola'],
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
