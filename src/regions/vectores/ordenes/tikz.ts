import { copiaTexto } from '../../../kits/dom';
import { trae } from '../ajenos';
import { avisa } from '../avisa';
import { tex } from '../pinta/imagen';
import type { VectoresRegion } from '../region';

/** Copies the drawing in TikZ: a whole document, or the picture alone. */
export async function copiaTex(r: VectoresRegion, solo = false): Promise<void> {
  await trae('tikz');
  const texto = tex(r, !solo);
  if (!texto) {
    avisa('Falta el exportador de TikZ de vectores en esta versión.');
    return;
  }
  const copiado = await copiaTexto(texto);
  if (!copiado) avisa('No se pudo copiar al portapapeles.', 'warn', 4200);
  else if (solo) {
    avisa(
      'Copiado solo el tikzpicture: péguelo en su documento; el preámbulo que necesita va al principio, en un comentario.',
      'ok',
      4200,
    );
  } else {
    avisa(
      'Copiados los vectores en TikZ: es un documento entero, compílelo tal cual con pdflatex o lualatex.',
      'ok',
      4200,
    );
  }
}
