import { F } from '../../kit/escenario';

/** What comes nearest to the fonts of a group, until the one that is meant has arrived. */
const PARECIDA: Readonly<Record<string, string>> = {
  'Tablero y manuscrita': F.math,
  Escolares: F.main,
  'Máquina y código': F.mono,
  'Digitales (LCD)': F.mono,
  'De libro': F.serif,
  Caligráficas: F.math,
  Símbolos: F.main,
};

/** One of the fonts that the program brings for texts: the browser fetches it with the first letter that is drawn. */
export const letraDe = (familia: string, grupo = ''): string => `"${familia}", ${PARECIDA[grupo] ?? F.sans}`;

export const MICHROMA = letraDe('Michroma');
