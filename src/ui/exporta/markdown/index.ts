/*
 * Writes the sheet as one Markdown text: `recorre` takes the document through an `Escritor` that
 * says how words, blocks and labels look, and the parts it returns are joined by blank lines under
 * the title.
 */
import type { Escritor } from '../../../core/documento/contenido';
import type { Documento } from '../../../core/documento/tipos';
import { recorre } from '../pasada';
import { CuadrosDeHoja } from '../texto';
import { bloqueMd } from './bloques';
import { escMd, trozoMd } from './escapa';
import { htmlAMd } from './texto';

/** The sheet in Markdown, with its formulas between dollar signs. */
export function toMarkdown(doc: Documento): string {
  const cuadros = new CuadrosDeHoja(doc);
  const escritor: Escritor = {
    formato: 'md',
    texto: (r) => cuadros.pon(r, 'markdown', htmlAMd(r), trozoMd),
    bloque: bloqueMd,
    rotulo: (dice) => `*${escMd(dice)}*`,
  };
  const partes = recorre(doc, escritor).map((r) => r.partes.join('\n\n'));
  return `${[`# ${escMd(doc.title)}`, ...partes].join('\n\n')}\n`;
}
