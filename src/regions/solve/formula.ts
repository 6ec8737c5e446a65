import { el, porFotograma } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { comaEnTex } from '../../math/formulas/texfmt/coma';

/** One or several runs of words, and nothing else. */
const PALABRAS = /^(?:\\text\{(?:[^{}\\]|\\[{}$&#_%])*\}\s*)+$/;
const RENGLONES = /^\\begin\{array\}\{l\}(.*)\\end\{array\}$/s;

/** Words run on over several lines, which typeset ones do not. */
function prosa(latex: string): string[] | null {
  const renglones = (RENGLONES.exec(latex)?.[1] ?? latex).split('\\\\').map((r) => r.trim());
  if (!renglones.every((r) => PALABRAS.test(r))) return null;
  return renglones.map((r) => r.replace(/\\text\{|(?<!\\)\}\s*/g, '').replace(/\\([{}$&#_%])/g, '$1'));
}

const HUECO = /\\(?:begin|left)(?![a-z])|\\(?:end|right)(?![a-z])|\\q?quad(?![a-z])|\\.|[{}]/g;

/** What wide blanks part: «x = 2,» and «x = 3», each of which stays whole on its line. */
function partes(latex: string): string[] {
  const todas: string[] = [];
  let hondura = 0;
  let desde = 0;
  for (const { 0: signo, index } of latex.matchAll(HUECO)) {
    if (signo === '{' || signo === '\\begin' || signo === '\\left') hondura++;
    else if (signo === '}' || signo === '\\end' || signo === '\\right') hondura--;
    else if (signo.endsWith('quad') && hondura === 0) {
      todas.push(latex.slice(desde, index));
      desde = index + signo.length;
    }
  }
  return [...todas, latex.slice(desde)].filter((p) => p.trim());
}

export function pintaLatex(donde: HTMLElement, latex: string, display = false): HTMLElement {
  const palabras = prosa(latex);
  if (palabras) {
    donde.replaceChildren(...palabras.map((p) => el('div', null, p)));
    return donde;
  }
  const estilo = display ? '\\displaystyle ' : '';
  const trozos = partes(latex);
  if (trozos.length < 2) tex(donde, estilo + comaEnTex(latex));
  else {
    donde.classList.add('torv-solve-partes');
    donde.replaceChildren(
      ...trozos.map((t) => {
        const parte = el('span');
        tex(parte, estilo + comaEnTex(t));
        return parte;
      }),
    );
  }
  return donde;
}

/** Smaller than this it is better to scroll. */
const MENOR = 0.68;

/** All formulas of the page at once: to measure each after writing the one before would lay out the page every time. */
function encoge(cajas: readonly HTMLElement[]): void {
  const deOtroAncho = cajas.filter((c) => c.dataset.ancho !== String(c.clientWidth));
  for (const c of deOtroAncho) c.style.removeProperty('--encoge');
  const medidas = deOtroAncho.map((c) => [c, c.clientWidth, c.scrollWidth] as const);
  for (const [caja, ancho, largo] of medidas) {
    caja.dataset.ancho = String(ancho);
    if (largo > ancho + 1) caja.style.setProperty('--encoge', String(Math.max(MENOR, (ancho - 1) / largo)));
  }
}

const cambiados = new Set<Element>();
const ajusta = porFotograma(() => {
  const cajas = [...cambiados].flatMap((r) => [...r.querySelectorAll<HTMLElement>('.torv-solve-encoge')]);
  cambiados.clear();
  encoge(cajas);
});
let vigila: ResizeObserver | undefined;

/** Writes the wide formulas of a result a little smaller, so that they fit. */
export function cabenEn(resultado: HTMLElement): void {
  vigila ??= new ResizeObserver((crecen) => {
    for (const { target } of crecen) cambiados.add(target);
    ajusta();
  });
  // it grows with every answer and with the steps that open
  vigila.observe(resultado);
}
