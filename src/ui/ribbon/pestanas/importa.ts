import { conModulo } from '../../../core/modulos';
import type { CintaAbierta, OpcionesBoton } from '../tipos';

const FORMATOS = {
  PDF: { svg: 'pdf', title: 'Trae las páginas de un PDF a la hoja', modulo: 'ImportarPdf' },
  Word: { svg: 'word', title: 'Trae un documento de Word, con sus fórmulas', modulo: 'ImportarDocx' },
} as const;

/** A button that asks for a document and brings its content to the sheet. */
export function abreDocumento({ app }: CintaAbierta, nombre: keyof typeof FORMATOS): OpcionesBoton {
  const { svg, title, modulo } = FORMATOS[nombre];
  const run = (): void => conModulo(modulo, (importador) => importador.elige(app));
  return { svg, label: nombre, title, alias: 'importar documento abrir', cls: 'is-row', run };
}
