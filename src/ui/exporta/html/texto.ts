import type { Region } from '../../../core/documento/tipos';
import { escapaXml } from '../../../kits/dom';
import { divDeTexto, htmlDe, valorVivo } from '../texto';
import { callaTexto } from './calla';
import { kx, raya } from './formula';

const ANCHO_VIVO = 70;

function valor(r: Region, expr: string | undefined): string {
  const dado = valorVivo(r, expr);
  return dado ? (dado.latex && kx(dado.latex)) || escapaXml(dado.texto) : '—';
}

function sinRespuestas(raiz: Element): void {
  for (const celda of raiz.querySelectorAll('[data-f]')) celda.innerHTML = raya(ANCHO_VIVO);
  callaTexto(raiz);
}

/** The words of a text region for a page by itself. */
export function textoHTML(r: Region, taller: boolean): string {
  const raiz = divDeTexto(htmlDe(r));
  for (const vivo of raiz.querySelectorAll<HTMLElement>('.torv-vivo')) {
    vivo.removeAttribute('contenteditable');
    vivo.innerHTML = taller ? raya(ANCHO_VIVO) : valor(r, vivo.dataset.expr);
  }
  for (const formula of raiz.querySelectorAll<HTMLElement>('.torv-tex')) {
    const { latex = '', display } = formula.dataset;
    formula.removeAttribute('contenteditable');
    formula.innerHTML = kx(latex, display === 'block');
  }
  for (const caja of raiz.querySelectorAll<HTMLElement>('.torv-chk')) {
    caja.textContent = caja.dataset.done === '1' ? '☑ ' : '☐ ';
  }
  if (taller) sinRespuestas(raiz);
  return raiz.innerHTML;
}
