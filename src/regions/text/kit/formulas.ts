import { nombreHablado } from '../../../kits/campo';
import { mathml, tex } from '../../../kits/tipografia';
import { enInerte } from '../limpia';

/** Typesets the formulas under an element; those that are as they were painted are left alone. */
export function componeTex(raiz: Element | null | undefined): void {
  for (const el of raiz?.querySelectorAll<HTMLElement>('span.torv-tex') ?? []) {
    const latex = el.dataset.latex ?? '';
    const display = el.dataset.display === 'block';
    const clave = display ? `${latex}\u0001b` : latex;
    if (el.dataset.pintado === clave && el.firstElementChild) continue;
    el.contentEditable = 'false';
    el.title = latex;
    el.role = 'math';
    el.ariaLabel = nombreHablado('Fórmula', latex);
    tex(el, latex, { display, muda: true });
    el.dataset.pintado = clave;
  }
}

/** Clean HTML for other programs: each formula carries what they can read. */
export function conMathML(html: string): string {
  const raiz = html.includes('torv-tex') ? enInerte(html) : null;
  if (!raiz) return html;
  for (const el of raiz.querySelectorAll<HTMLElement>('span.torv-tex')) {
    const formula = mathml(el.dataset.latex ?? '', el.dataset.display === 'block');
    if (formula) el.innerHTML = formula;
  }
  return raiz.innerHTML;
}
