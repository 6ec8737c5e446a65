import { nombreHablado } from '../../../kits/campo';
import { mathml, tex } from '../../../kits/tipografia';
import { enInerte } from '../limpia';

/** What a formula looks like hangs on nothing else. */
const claveDe = ({ dataset: { latex = '', display } }: HTMLElement): string =>
  display === 'block' ? `${latex}\u0001b` : latex;

/** Typesets the formulas under an element; those that are as they were painted are left alone. */
export function componeTex(raiz: Element | null | undefined): void {
  for (const el of raiz?.querySelectorAll<HTMLElement>('span.torv-tex') ?? []) {
    const latex = el.dataset.latex ?? '';
    const display = el.dataset.display === 'block';
    const clave = claveDe(el);
    if (el.dataset.pintado === clave && el.firstElementChild) continue;
    el.contentEditable = 'false';
    el.title = latex;
    el.role = 'math';
    el.ariaLabel = nombreHablado('Fórmula', latex);
    tex(el, latex, { display, muda: true });
    el.dataset.pintado = clave;
  }
}

const iguales = (a: Element, b: Element): boolean =>
  ['class', 'style'].every((atributo) => a.getAttribute(atributo) === b.getAttribute(atributo));

/** Runs something that writes a body anew; the formulas that it had already are not typeset again. */
export function conPintadas(raiz: Element, fn: () => void): void {
  const antes = Array.from(raiz.querySelectorAll<HTMLElement>('span.torv-tex[data-pintado]'));
  fn();
  const sueltas = new Map(antes.filter((el) => !raiz.contains(el)).map((el) => [el.dataset.pintado!, el]));
  for (const el of raiz.querySelectorAll<HTMLElement>('span.torv-tex:not([data-pintado])')) {
    const pintada = sueltas.get(claveDe(el));
    if (pintada && !raiz.contains(pintada) && iguales(pintada, el)) el.replaceWith(pintada);
  }
}

/** Clean HTML for other programs: each formula carries what they can read. */
export function conMathML(html: string): string {
  const raiz = html.includes('torv-tex') ? enInerte(html) : null;
  if (!raiz) return html;
  for (const el of raiz.querySelectorAll<HTMLElement>('span.torv-tex')) {
    const formula = mathml(el.dataset.latex ?? '', el.dataset.display === 'block');
    if (!formula) continue;
    el.innerHTML = formula;
    // a word processor would write the LaTeX behind the formula
    el.querySelector('annotation')?.remove();
  }
  return raiz.innerHTML;
}
