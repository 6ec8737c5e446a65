import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { nativo } from './nativo';

/** Prints a complete document through the shell. */
export async function imprimeHtml(html: string): Promise<void> {
  try {
    await nativo('imprimirHtml', { html, nombre: document.title || 'Torvaly' });
  } catch (error) {
    const motivo = motivoDe(error);
    TORV.App?.toast(`No se pudo abrir la impresión: ${motivo}`, { tipo: 'bad', ms: 6000 });
  }
}

/** A window that only collects what is written into it, for code that prints by writing a document. */
export function ventanaFalsa(alCerrar: (html: string) => void) {
  let html = '';
  const ventana = {
    closed: false,
    opener: null,
    document: {
      open: () => {
        html = '';
      },
      write: (...partes: string[]) => {
        html += partes.join('');
      },
      writeln: (...partes: string[]) => {
        html += `${partes.join('')}\n`;
      },
      close: () => {
        if (ventana.closed) return;
        ventana.closed = true;
        alCerrar(html);
      },
    },
    close: () => {
      ventana.closed = true;
    },
    focus: () => {},
    print: () => {},
  };
  return ventana;
}
