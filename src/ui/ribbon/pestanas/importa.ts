import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { CintaAbierta, OpcionesBoton } from '../tipos';

interface Formato {
  acepta: string;
  svg: string;
  title: string;
  abre(file: File, app: unknown): Promise<unknown> | undefined;
}

const FORMATOS: Record<'PDF' | 'Word', Formato> = {
  PDF: {
    acepta: '.pdf,application/pdf',
    svg: 'pdf',
    title: 'Trae las páginas de un PDF a la hoja',
    abre: (file, app) => TORV.ImportarPdf?.abre(file, app),
  },
  Word: {
    acepta: '.docx',
    svg: 'word',
    title: 'Trae un documento de Word, con sus fórmulas',
    abre: (file, app) => TORV.ImportarDocx?.abre(file, app),
  },
};

/** A button that asks for a document and brings its content to the sheet. */
export function abreDocumento(cinta: CintaAbierta, nombre: keyof typeof FORMATOS): OpcionesBoton {
  const { acepta, svg, title, abre } = FORMATOS[nombre];
  const pide = (): void => {
    const entrada = el('input', { type: 'file', accept: acepta });
    entrada.addEventListener('change', async () => {
      const [file] = entrada.files ?? [];
      try {
        if (file) await abre(file, cinta.app);
      } catch (error) {
        const motivo = error instanceof Error ? error.message : String(error);
        cinta.app.toast(`No se pudo abrir «${file?.name}»: ${motivo}`, { tipo: 'bad' });
      }
    });
    entrada.click();
  };
  return { svg, label: nombre, title, alias: 'importar documento abrir', cls: 'is-row', run: pide };
}
