import { PX_CM } from '../../core/medidas';
import { motivoDe } from '../../kits/comun';
import { ponComoPapel } from '../../kits/dom';
import { pide, TORV } from '../../torv';
import type { Cortado } from './corta';
import { estado, falla } from './estado';
import { enHojas, pideHojas } from './hojas';
import { dejaDeEscribir, preparaExporta } from './prepara';

const ESPERA = 80;

/** Size of a printed page in cm. A free canvas is one page with all that lies on it. */
function tamanoImpreso(): { w: number; h: number } | null {
  const { sheet } = estado.app;
  if (sheet.pageMode === 'libre' && sheet._W && sheet._H) return { w: sheet._W / PX_CM, h: sheet._H / PX_CM };
  return TORV.Pagina?.doc ? TORV.Pagina.medidas() : null;
}

let acaba: (() => void) | undefined;

/** The sheet lies as it goes on paper until the printer has it. What fails there is told, and prints as it stands. */
export function soloLoImpreso(): void {
  const { sheet } = estado.app;
  // some browsers tell twice that they begin
  acaba?.();
  // from the browser's own menu nobody has closed it
  TORV.Encabezados?.cierra();
  let cortado: Cortado | undefined;
  try {
    cortado = TORV.Corta?.cortaPaginas(sheet);
  } catch (error) {
    reportError(error);
  }
  sheet.enPapel(true, cortado?.fin);
  ponTamanoDePapel();
  let junta: (() => void) | undefined;
  try {
    junta = pideHojas(sheet) ? enHojas(sheet) : TORV.Pagina?.parteFondo();
  } catch (error) {
    reportError(error);
  }
  acaba = () => {
    acaba = undefined;
    junta?.();
    cortado?.vuelve();
    sheet.enPapel(false);
    ponComoPapel(false);
  };
  // some web views never tell that they are done; while they print nobody can press anything
  for (const que of ['afterprint', 'pointerdown', 'keydown'])
    addEventListener(que, () => acaba?.(), { once: true, capture: true });
}

/** The paper's real size, so that a page of the sheet is a page of paper. */
function ponTamanoDePapel(): void {
  let estilo = document.getElementById('torv-print-page');
  if (!estilo) {
    estilo = document.createElement('style');
    estilo.id = 'torv-print-page';
    document.head.append(estilo);
  }
  try {
    const m = tamanoImpreso();
    const mm = (cm: number): string => `${Math.round(cm * 100) / 10}mm`;
    estilo.textContent = m ? `@page { size: ${mm(m.w)} ${mm(m.h)}; margin: 0; }` : '';
  } catch {
    estilo.textContent = '';
  }
}

/** Prints the sheet as it looks, without the marks of the selection or of what is being written. */
export async function imprimir(): Promise<boolean> {
  const { doc, toast } = estado.app;
  if (TORV.Android?.activo) {
    try {
      await (await import('./formatos')).imprimeHojas();
      return true;
    } catch (error) {
      return falla(error, 'No se pudo preparar la impresión');
    }
  }
  const elegidas = [...doc.selection];
  const sigue = dejaDeEscribir();
  if (elegidas.length > 0) doc.select([]);
  // The name that a PDF is offered under.
  const pagina = document.title;
  document.title = doc.title;
  const vuelve = (): void => {
    document.title = pagina;
    if (elegidas.length > 0) doc.select(elegidas);
    sigue();
  };
  addEventListener('afterprint', vuelve, { once: true });
  try {
    await Promise.all([pide('Corta'), preparaExporta(doc)]);
  } catch (error) {
    removeEventListener('afterprint', vuelve);
    vuelve();
    return falla(error, 'No se pudo preparar la impresión');
  }
  setTimeout(() => {
    try {
      print();
    } catch (error) {
      removeEventListener('afterprint', vuelve);
      vuelve();
      toast(`No se pudo abrir la ventana de impresión: ${motivoDe(error)}`, { tipo: 'bad' });
    }
  }, ESPERA);
  return true;
}
