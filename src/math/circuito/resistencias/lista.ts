import { motivoDe } from '../../../kits/comun';
import { leeResistencia, normaliza } from './lee';
import { conUnidad } from './numeros';
import { seriesDe } from './series';

/** «;», lines, a comma with a blank, the «y» before the last one, and dashes: no resistance is below 0. */
const SEPARA = /[;\r\n]|,\s|\s+[yY]\s+|\s+[-−–—]\s+|(?<=[\d\p{L}])[-−–—](?=\d)(?<![\d.,][eE]-)/u;

/** What blanks may part into thousands. */
const CON_BLANCOS = /(?<![\d.,])[1-9]\d{0,2}(?: \d{3})+(?![\d.,])/g;
const cifras = (n: string): number => n.replace(/0+$/, '').length;

interface Lista {
  partes: string[];
  /** What could be one resistance as well as several. */
  dudosa: string | null;
}

/**
 * How many of some groups of digits are one number: «4 700» and «10 000» are, since no number begins with 0 and parts have
 * two digits. «47 100» is two. Where something else separates, parts of a finer series are one as well.
 */
function juntos(grupos: readonly string[], separados: boolean): number {
  for (let k = grupos.length; k > 1; k--) {
    const n = grupos.slice(0, k).join('');
    const ceros = grupos.slice(1, k).every((g) => g.startsWith('0'));
    if (ceros || cifras(n) <= 2 || (separados && seriesDe(Number(n)).length > 0)) return k;
  }
  return 1;
}

function parteLista(escrito: string): Lista {
  const trozos = normaliza(escrito)
    .split(SEPARA)
    .map((t) => t.trim())
    .filter(Boolean);
  const separados = trozos.length > 1;
  // who writes «10 000» parts thousands with blanks elsewhere too
  const conMiles = separados || / 0\d\d(?!\d)/.test(escrito);
  let dudosa = !separados && /^\d+,\d+$/.test(trozos[0] ?? '') ? trozos[0]! : null;
  const une = (m: string): string => {
    const grupos = m.split(' ');
    const k = juntos(grupos, separados);
    const [uno, resto] = [grupos.slice(0, k), grupos.slice(k).join(' ')];
    if (k > 1 && (!conMiles || cifras(uno.join('')) > 2) && !uno[1]!.startsWith('0')) dudosa ??= uno.join(' ');
    return uno.join('') + (resto && ` ${resto.replace(CON_BLANCOS, une)}`);
  };
  const partes = trozos.flatMap((t) => t.replace(CON_BLANCOS, une).split(/(?<![/+*∥])\s+(?=[.,]?\d|R\d)/));
  return { partes, dudosa };
}

/** The values of a typed list, each as it was written but for the blanks between its thousands. */
export const partesLista = (texto: string): string[] => parteLista(texto).partes;

const VARIOS_CON_COMA = /\d,\d+,\d/;

/** Several resistances, separated by «;», by lines, by a comma and a blank, by blanks or dashes. */
export function leeLista(texto: string): number[] {
  if (!texto.trim()) {
    throw new Error('Escribe las resistencias, separadas por «;» o por coma y espacio: 100; 220; 4,7k.');
  }
  return partesLista(texto).map((trozo, i) => {
    try {
      return leeResistencia(trozo);
    } catch (error) {
      const porque = VARIOS_CON_COMA.test(trozo)
        ? `«${trozo}» no es un número. Para separar resistencias usa «;» o coma y espacio («100, 220»): la coma pegada a una cifra es la coma decimal.`
        : motivoDe(error);
      throw new Error(`La ${i + 1}.ª de la lista: ${porque}`);
    }
  });
}

/** What to tell whoever may have meant several resistances where one was read; null for most lists. */
export function avisoLista(texto: string): string | null {
  const { dudosa } = parteLista(texto);
  if (dudosa === null) return null;
  return `«${dudosa}» se ha leído como una sola resistencia, de ${conUnidad(leeResistencia(dudosa), 'Ω', 12)}. Si son varias, sepáralas con «;».`;
}
