import { sinComaDeMiles } from '../../../../math/formulas/lectura-llana';
import { datosSueltos } from '../datos/punto';
import type { Duda } from '../lecturas';

/** «1,500,000/3», where the stroke begins behind the last comma. */
const PARTIDO = /(?<![\d.}])([1-9]\d{0,2}(?:,\d{3})*),\\frac\{(?=\d{3}(?!\d))/g;
/** No item of a list begins with 0 and goes on: «1,200,000» is one number there too. */
const CON_CEROS = /(?<![\d.}])[1-9]\d{0,2}(?:(?:,\d{3})+,0\d\d|,0\d\d,\d{3})(?:,\d{3})*(?!\d)/g;
/** «1,234,567» is one where there is no list. */
const FUERA = /(?<![\d.}])[1-9]\d{0,2}(?:,\d{3}){2,}(?!\d)(?!(?:(?!\\left)[\s\S])*\\right)/g;

const junta = (n: string): string => n.replaceAll(',', '');

/** A formula whose thousands and millions commas part, without them; null where there are none. */
export function sinComasDeMiles(latex: string): string | null {
  const entero = latex.replace(PARTIDO, (_, n: string) => `\\frac{${junta(n)}`).replace(CON_CEROS, junta);
  const otro = datosSueltos(entero) ? entero : entero.replace(FUERA, junta);
  // beside 1,500,000 the 250,000 is one with thousands too
  return otro === latex ? null : sinComaDeMiles(otro);
}

/** «media(1,200,000, 950,000)» has a value, though its commas have taken its numbers to pieces. */
export function enPedazos(latex: string): Duda | null {
  const [n] = latex.match(CON_CEROS) ?? [];
  if (!n) return null;
  return {
    aviso: `«${n}» se leyó como ${n.split(',').length} números. Los miles se escriben sin coma.`,
    aLaVista: true,
    otra: {
      boton: `Escribir ${junta(n)}`,
      latex: sinComasDeMiles(latex)!,
      ayuda: 'Quita las comas que separaban los miles',
    },
  };
}
