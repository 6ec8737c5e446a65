import { copiaTexto } from '../../../kits/dom';
import { CircuitikzExport } from '../../../math/circuito/circuitikz-export';
import { TORV } from '../../../torv';
import type { CircuitoRegion } from '../region';

/** The drawing in LaTeX: a whole document, or what goes into one. */
export function tex({ modelo, evaluado: { valores, textos, res } }: CircuitoRegion, standalone: boolean): string {
  const vigentes = modelo.piezas.filter((p) => valores[p.id] && textos[p.id] === p.valor);
  const leidos = Object.assign(Object.create(null), Object.fromEntries(vigentes.map((p) => [p.id, valores[p.id]])));
  return CircuitikzExport.tex(modelo, { resultados: res?.ok ? res : null, standalone, leidos });
}

const COPIADO = {
  solo: 'Copiado solo el circuitikz: péguelo en su documento; el preámbulo que necesita va al principio, en un comentario.',
  todo: 'Copiado el esquema en CircuiTikZ: es un documento entero, compílelo tal cual con pdflatex o lualatex.',
};

export async function copiaTex(r: CircuitoRegion, solo: boolean): Promise<void> {
  const bien = await copiaTexto(tex(r, !solo));
  const texto = bien ? COPIADO[solo ? 'solo' : 'todo'] : 'No se pudo copiar al portapapeles.';
  TORV.App?.toast(texto, { tipo: bien ? 'ok' : 'warn', ms: 4200 });
}
