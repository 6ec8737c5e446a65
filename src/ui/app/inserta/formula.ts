import type { Region } from '../../../core/documento/tipos';
import { type Campo, enfocaCampo, teclea } from '../../../kits/campo';
import { escribeEnCampo, focoHondo } from '../../../kits/dom';
import { latexAtexto } from '../../../math/formulas/texto-llano';
import type { Aplicacion } from '../app';
import { activeMathField, campoLlanoActivo, editorActivo, regionOf, textoActivo } from './campos';

const NO_LLANO =
  'Esa tecla escribe una fórmula, y esta casilla se escribe en texto llano. Usa los símbolos (∪, ∩, →, ¬…) o tecléalo a mano.';
const NO_CELDA =
  'Esa tecla escribe una fórmula de la hoja; una celda se escribe en texto llano. Usa los símbolos o tecléalo a mano.';

const noSePuede = (app: Aplicacion, aviso: string): void => void app.toast(aviso, { tipo: 'info', ms: 4600 });

/** Writes in a field of text what the LaTeX stands for there, or says why it cannot be written. */
function enCampoDeTexto(app: Aplicacion, campo: HTMLElement, latex: string): void {
  const suyo = regionOf(app, campo)?.enTexto?.(campo, latex);
  const texto = suyo?.texto ?? latexAtexto(latex);
  // sqrt() waits for its argument
  const cursor = suyo?.cursor ?? (texto?.endsWith('()') ? texto.length - 1 : undefined);
  if (texto) escribeEnCampo(campo, texto, cursor);
  else noSePuede(app, NO_LLANO);
}

/** Keys of one or two characters are typed, so that the field's own rules apply. */
const seTeclea = (latex: string, tecleado: boolean): boolean => tecleado && latex.length <= 2 && !latex.includes('\\');

function enCampoSuelto(campo: Campo, latex: string, tecleado: boolean): void {
  if (seTeclea(latex, tecleado)) {
    enfocaCampo(campo, latex);
    return;
  }
  campo.insert(latex, {
    insertionMode: 'replaceSelection',
    selectionMode: /#[?@0]/.test(latex) ? 'placeholder' : 'after',
    focus: true,
    silenceNotifications: true,
  });
  campo.dispatchEvent(new Event('input', { bubbles: true }));
}

function escribeEnRegion(r: Region, campo: Campo, latex: string, tecleado: boolean): void {
  if (!seTeclea(latex, tecleado)) {
    r.insert?.(latex);
    return;
  }
  r.focus();
  teclea(campo, latex);
  r._onInput?.();
}

/** Writes where the user is typing: a plain field, a chosen cell, the active formula, else a new one. */
export function insertLatex(app: Aplicacion, latex: string, { typed = false } = {}): Region | null {
  const deTexto = campoLlanoActivo() ?? editorActivo();
  if (deTexto) {
    enCampoDeTexto(app, deTexto, latex);
    return null;
  }
  const texto = textoActivo(app);
  if (texto?.insert) {
    texto.insert(latex);
    return texto;
  }
  const rejilla = focoHondo()?.closest('.torv-hc-rejilla') ?? null;
  const hoja = rejilla && regionOf(app, rejilla);
  if (hoja?.editaCelda) {
    const texto = hoja.enTexto?.(rejilla!, latex)?.texto ?? latexAtexto(latex);
    if (texto) hoja.editaCelda(texto);
    else noSePuede(app, NO_CELDA);
    return null;
  }
  const campo = activeMathField(app) as Campo | null;
  const region = campo && regionOf(app, campo);
  if (campo && !region?.insert) {
    enCampoSuelto(campo, latex, typed);
    return null;
  }
  if (campo && region) {
    escribeEnRegion(region, campo, latex, typed);
    return region;
  }
  const nueva = app.doc.add({ type: 'math', ...app.sheet.insertPoint(), latex: '' });
  app.sheet.clearCrosshair();
  nueva.insert?.(latex);
  return nueva;
}

/** A new formula at a point, ready to type, with its first key if there was one. */
export function createMathAt(app: Aplicacion, x: number, y: number, tecla?: string): Region {
  const region = app.doc.add({ type: 'math', x, y, latex: '' });
  app.sheet.clearCrosshair();
  if (tecla && region.typeKey) region.typeKey(tecla);
  else region.focus();
  return region;
}

/** Always a new formula, whatever has the focus. */
export function insertFormula(app: Aplicacion, latex: string, nombre?: string): Region {
  const region = app.doc.add({ type: 'math', ...app.sheet.insertPoint(), latex, ...(nombre && { nombre }) });
  app.doc.apartaDebajo(region);
  app.sheet.clearCrosshair();
  app.sheet.scrollToRegion(region);
  return region;
}

export function insertUnit(app: Aplicacion, latex: string): void {
  if (campoLlanoActivo() || textoActivo(app) || activeMathField(app) || app.sheet.crosshair)
    app.insertLatex(latex, { source: 'unidades' });
  else {
    app.toast(
      'Pulsa dentro de una fórmula, o en un sitio vacío de la hoja, y vuelve a pulsar la unidad: se escribe ahí.',
      { tipo: 'info', ms: 4600 },
    );
  }
}

/** An editing command of the formula field: move, delete, select. */
export function mathCommand(app: Aplicacion, comando: string): void {
  const campo = activeMathField(app) as Campo | null;
  if (!campo) return;
  campo.focus();
  campo.executeCommand(comando as never);
}
