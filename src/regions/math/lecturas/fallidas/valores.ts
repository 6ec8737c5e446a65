import { nombreTecleado } from '../../../../core/escritura';
import { textoLlano } from '../../a-texto';
import { fallidasDe } from '../../definiciones/fallidas';
import { enCorto } from '../../definiciones/forma';
import { esperaSusDatos, porSuLey } from '../../definiciones/por-su-ley';
import { antes, formulaDe } from '../../definiciones/sitio';
import { CAMBIA_TODAS, type EstadoFormula } from '../../vista';
import type { Fallo } from '../lecturas';
import { deSuCuadrado } from '../letras/de-su-cuadrado';
import { deSuFuncion } from '../letras/de-su-funcion';
import { deSistema } from '../letras/hallados';

const r = String.raw;

/** The definition above that cannot be read yet, and would give a name its value. */
function lineaSinLeer(nombre: string, e: EstadoFormula): string | null {
  const { nodes } = e.doc.graph;
  const [aqui, suyas] = [nodes.get(e.id)?.order, fallidasDe(e.doc)];
  for (const [id, { nombre: escrito }] of suyas ?? []) {
    const formula = formulaDe(id, e) ?? '';
    const arriba = nodes.get(id)?.order;
    if (aqui && arriba && antes(arriba, aqui) && formula.includes('\\coloneq') && textoLlano(escrito) === nombre)
      return enCorto(formula.replaceAll('\\euro', '€'));
  }
  return null;
}

/** Names whose value another formula of the sheet could give. */
export const valores = {
  sinLeer: {
    // «2·m =» below «m := 3·» and «m := 3 €», where another m would stay without a value
    lee({ e, falta }) {
      const linea = falta ? lineaSinLeer(falta, e) : null;
      return linea ? { explica: `«${linea}» no da todavía un valor a «${falta}».`, sola: true } : null;
    },
    // which lines have failed is known of a sheet with regions
    ejemplos: [],
  },
  deSistema: {
    // «x =» below 3x + 2y = 16 and 5x − y = 5
    lee({ e, falta }) {
      const sistema = falta ? deSistema(falta, e) : null;
      return sistema && { pide: sistema.dice, ...sistema.otra };
    },
    ejemplos: [],
  },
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
  sinCifras: {
    // the last digit of 7^20, which no number of the sheet has
    lee: ({ latex, motivo }) =>
      motivo?.clase === 'sin-cifras' && /=\s*$/.test(latex)
        ? {
            pide: 'es un número demasiado grande para «=»',
            boton: 'Hallarlo exacto',
            ayuda: 'Con «→» cuentan todas sus cifras',
            latex: latex.replace(/=\s*$/, '\\to '),
          }
        : null,
    ejemplos: [[r`mod\left(7^{20},10\right)=`, 'demasiado grande']],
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
