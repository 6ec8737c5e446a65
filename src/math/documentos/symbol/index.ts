import { registra } from '../../../torv';
import { SIGNOS, TECLAS } from './tabla';

export interface OpcionesSymbol {
  /** Also the letters of Spanish, as the font does: «ñ» is one of its brackets. */
  todo?: boolean;
}

export interface InformeSymbol {
  texto: string;
  /** Letters that are another character now. */
  cambiados: number;
  /** Left as they were: what they draw exists in no other font. */
  privados: string[];
}

const DE_ESPANOL = /[\p{L}¿¡«»]/u;

/** Typed signs and those of Latin-1. A no-break space is never a key: the font draws a euro there. */
function enAlcance(c: string, { todo }: OpcionesSymbol): boolean {
  if (c >= '!' && c <= '~') return true;
  return c > '\u00a0' && c <= '\u00fe' && (todo || !DE_ESPANOL.test(c));
}

/** What the Symbol font would draw for a text, in characters that every font shows. */
function informe(texto: string | null | undefined, opciones: OpcionesSymbol = {}): InformeSymbol {
  const privados: string[] = [];
  let cambiados = 0;
  const convertido = (texto ?? '').replace(/[!-~\u00a1-\u00fe]/g, (c) => {
    const signo = enAlcance(c, opciones) ? SIGNOS.get(c) : undefined;
    if (signo === null) privados.push(c);
    if (!signo || signo === c) return c;
    cambiados++;
    return signo;
  });
  return { texto: convertido, cambiados, privados };
}

function deSymbol(texto: string, opciones: OpcionesSymbol = {}): string {
  const teclaDe = (signo: string): string => {
    const tecla = TECLAS.get(signo);
    return tecla && enAlcance(tecla, opciones) ? tecla : signo;
  };
  return texto.replace(/[^\s\d]/g, teclaDe);
}

/** The Symbol font as a conversion to real characters, and back. One letter gives one. */
export const Symbol = {
  informe,
  deSymbol,
  deLetra: (texto: string): string => informe(texto, { todo: true }).texto,
};

declare module '../../../torv' {
  interface Modulos {
    Symbol: typeof Symbol;
  }
}
registra('Symbol', Symbol);
