import { F } from '../../kit/escenario';

/** What comes nearest to the fonts of a group, accents included, until the one that is meant has arrived. */
const PARECIDA: Readonly<Record<string, string>> = {
  'Máquina y código': F.mono,
  'Digitales (LCD)': F.mono,
  'De libro': F.serif,
  Caligráficas: F.serif,
  Símbolos: F.main,
};

/** One of the fonts that the program brings for texts: the browser fetches it with the first letter that is drawn. */
export const letraDe = (familia: string, grupo = ''): string => `"${familia}", ${PARECIDA[grupo] ?? F.sans}`;

const pedidas = new Set<string>();

/** Fetches fonts before the sentence that shows them. */
export function adelanta(familias: readonly string[]): void {
  for (const familia of familias) {
    if (pedidas.has(familia)) continue;
    pedidas.add(familia);
    document.fonts.load(`20px "${familia}"`, 'aá').catch(() => pedidas.delete(familia));
  }
}

export const MICHROMA = letraDe('Michroma');
