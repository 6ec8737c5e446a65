import { Symbol as LetraSymbol } from '../../math/documentos/symbol';
import { enSymbol } from '../../regions/text/kit/symbol';

/** The plain text of a body, with the places of its letters in the page. */
export interface Indice {
  /** Formulas and other atoms are U+FFFC; blocks and breaks end with a line break. */
  texto: string;
  trozos: Trozo[];
  opacos: { el: Element; pos: number }[];
}

export interface Trozo {
  nodo: Text;
  ini: number;
}

const OPACO = 'span.torv-tex, span.torv-vivo, span.torv-chk, span.torv-tab';
const BLOQUE = /^(?:p|h[1-4]|li|blockquote|td|th|caption|div|tr|ul|ol|table|pre)$/;

/** With `symbol`, text in the Symbol font counts as what it shows. */
export function indice(cuerpo: HTMLElement, { symbol = false } = {}): Indice {
  const trozos: Trozo[] = [];
  const opacos: Indice['opacos'] = [];
  // Joined once: whoever asks a text that is still growing for its end has it copied each time.
  const partes: string[] = [];
  let largo = 0;
  const pon = (parte: string): void => {
    if (!parte) return;
    partes.push(parte);
    largo += parte.length;
  };
  const cierra = (): void => {
    if (!partes.at(-1)?.endsWith('\n')) pon('\n');
  };
  const entra = (padre: Node, griega: boolean): void => {
    for (let nodo = padre.firstChild; nodo; nodo = nodo.nextSibling) {
      if (nodo instanceof Text) {
        trozos.push({ nodo, ini: largo });
        pon(symbol && griega ? LetraSymbol.deLetra(nodo.data) : nodo.data);
      } else if (nodo instanceof HTMLElement) {
        if (nodo.localName === 'br') pon('\n');
        else if (nodo.matches(OPACO)) {
          opacos.push({ el: nodo, pos: largo });
          pon('\uFFFC');
        } else {
          const bloque = BLOQUE.test(nodo.localName);
          if (bloque && largo > 0) cierra();
          entra(nodo, enSymbol(nodo, griega));
          if (bloque) cierra();
        }
      }
    }
  };
  entra(cuerpo, false);
  return { texto: partes.join(''), trozos, opacos };
}

/** The last piece that begins at a position or before it. */
function hasta({ trozos }: Indice, pos: number): number {
  let [a, b] = [0, trozos.length];
  while (a < b) {
    const m = (a + b) >> 1;
    if (trozos[m]!.ini <= pos) a = m + 1;
    else b = m;
  }
  return a - 1;
}

/** The piece that holds the letter at a position. */
export function trozoDe(i: Indice, pos: number): Trozo | null {
  // empty texts share the place of their neighbour
  for (let n = hasta(i, pos); n >= 0; n--) {
    const trozo = i.trozos[n]!;
    if (pos < trozo.ini + trozo.nodo.length) return trozo;
    if (trozo.nodo.length > 0) return null;
  }
  return null;
}

/** What stands from one position to another; null when it begins or ends with no letter. */
export function rangoDe(i: Indice, a: number, b: number): Range | null {
  const [primero, ultimo] = [trozoDe(i, a), trozoDe(i, b - 1)];
  if (!primero || !ultimo || b <= a) return null;
  const rango = document.createRange();
  rango.setStart(primero.nodo, a - primero.ini);
  rango.setEnd(ultimo.nodo, b - ultimo.ini);
  return rango;
}

/** Where a range stands in the plain text. */
export function lugarDe({ texto, trozos }: Indice, rango: Range): [number, number] {
  const punto = (nodo: Node, donde: number, otro: () => number): number => {
    const trozo = trozos.find((t) => t.nodo === nodo);
    return trozo ? trozo.ini + donde : otro();
  };
  const a = punto(rango.startContainer, rango.startOffset, () => {
    return trozos.find((t) => rango.comparePoint(t.nodo, 0) >= 0)?.ini ?? texto.length;
  });
  const b = punto(rango.endContainer, rango.endOffset, () => {
    const ultimo = trozos.findLast((t) => rango.comparePoint(t.nodo, t.nodo.length) <= 0);
    return ultimo ? ultimo.ini + ultimo.nodo.length : 0;
  });
  return [a, Math.max(a, b)];
}
