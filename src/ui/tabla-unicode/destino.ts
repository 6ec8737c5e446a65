import type { RegionTexto } from '../../core/ajenos';
import type { Region } from '../../core/documento/tipos';
import { escribeEnCampo } from '../../kits/dom';
import type { Ficha, SimbolosUnicode } from '../../math/formulas/simbolos-unicode';
import type { Aplicacion } from '../app/app';
import { activeMathField, campoLlanoActivo, editorActivo, regionOf, textoActivo } from '../app/inserta/campos';

/** Where a sign will be written, and what that place is called. */
export type Destino = { rotulo: string } & (
  | { tipo: 'campo' | 'codigo'; el: HTMLElement }
  | { tipo: 'codigo'; r: Region }
  | { tipo: 'texto'; r: RegionTexto; rango: Range | null }
  | { tipo: 'formula' | 'ninguno' }
);

const CELDA = 'la celda de Python';

function enTexto(r: RegionTexto, rotulo: string): Destino {
  r.guardaRango();
  // the key that closes the window still reaches the text, which would remember that place instead
  return { tipo: 'texto', rotulo, r, rango: r._rango?.cloneRange() ?? null };
}

/** The place in which the user is writing, or else the region that is chosen. Before anything takes the focus. */
export function destino(app: Aplicacion): Destino {
  const campo = campoLlanoActivo();
  const editor = editorActivo() ?? (regionOf(app, campo)?.type === 'code' ? campo : null);
  if (editor) return { tipo: 'codigo', rotulo: CELDA, el: editor };
  if (campo) return { tipo: 'campo', rotulo: 'la casilla donde está el cursor', el: campo };
  const texto = textoActivo(app) as RegionTexto | null;
  if (texto) return enTexto(texto, 'el texto');
  const [elegida] = app.doc.selected();
  if (elegida?.type === 'code') return { tipo: 'codigo', rotulo: CELDA, r: elegida };
  if (elegida?.type === 'text' && !elegida.pendiente) return enTexto(elegida as RegionTexto, 'el texto elegido');
  return activeMathField(app)
    ? { tipo: 'formula', rotulo: 'la fórmula donde está el cursor' }
    : { tipo: 'ninguno', rotulo: 'una fórmula nueva en la hoja' };
}

export function escribe(
  app: Aplicacion,
  d: Destino,
  ficha: Ficha,
  { paraDestino }: Pick<typeof SimbolosUnicode, 'paraDestino'>,
): void {
  const { texto } = paraDestino(ficha, d.tipo);
  if (d.tipo === 'texto') {
    d.r._rango = d.rango;
    d.r.restauraGuardado();
    d.r.insertaTexto(texto);
    return;
  }
  if ('r' in d) d.r.focus();
  const campo = 'el' in d ? d.el : d.tipo === 'codigo' ? (editorActivo() ?? campoLlanoActivo()) : null;
  if (campo?.isConnected) escribeEnCampo(campo, texto);
  else app.insertLatex(texto, { source: 'unicode' });
}
