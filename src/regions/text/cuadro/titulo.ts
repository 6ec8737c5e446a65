import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import { Cuadros } from '../../../math/textos/cuadros';
import { ponCaret } from '../cursor';
import type { TextRegion } from '../region';
import type { Partes } from './elementos';

/** With Ctrl these are formats, which a title has none of; or the browser would show the source of the page. */
const DE_FORMATO = /^[biunk]$/i;

const alFinal = (texto: HTMLElement): void => ponCaret(texto, texto.childNodes.length);

function escribe(r: TextRegion, texto: HTMLElement): void {
  const { cuadro } = r;
  if (!cuadro) return;
  if ((texto.textContent ?? '').length > Cuadros.TOPE_TITULO) {
    texto.textContent = Cuadros.limpiaTitulo(texto.textContent);
    alFinal(texto);
  }
  r.escribe({ cuadro: { ...cuadro, titulo: Cuadros.limpiaTitulo(texto.textContent) } });
}

/** The title is written where it stands: plain text, with its formulas between dollar signs while one writes. */
export function creaTitulo(r: TextRegion): HTMLElement {
  const texto = el('span', {
    class: 'torv-cq-txt',
    contenteditable: 'plaintext-only',
    spellcheck: 'true',
    role: 'textbox',
    dataset: { placeholder: 'Escribe un título…' },
    aria: { label: 'Título del cuadro' },
    onfocus: () => {
      const { titulo = '' } = r.cuadro ?? {};
      if (texto.textContent === titulo && !texto.firstElementChild) return;
      texto.textContent = titulo;
      alFinal(texto);
    },
    onblur: () => {
      r.commitNow();
      r.pintaTituloCuadro();
    },
    oninput: (ev) => {
      // nothing is touched while an accent is being composed
      if (!(ev as InputEvent).isComposing) escribe(r, texto);
    },
    oncompositionend: () => escribe(r, texto),
    onkeydown: (ev) => {
      if (ev.isComposing) return;
      ev.stopPropagation();
      if (ev.key === 'Escape') {
        texto.textContent = r.cuadro?.titulo ?? '';
        escribe(r, texto);
        texto.blur();
      } else if (ev.key === 'Enter' || ev.key === 'Tab') {
        r.cuerpo.focus({ preventScroll: true });
        ponCaret(r.cuerpo.firstElementChild ?? r.cuerpo, 0);
      } else if (!(ev.ctrlKey || ev.metaKey) || ev.altKey || !DE_FORMATO.test(ev.key)) return;
      ev.preventDefault();
    },
    ondrop: (ev) => ev.preventDefault(),
    // the browser's menu knows spelling
    oncontextmenu: (ev) => ev.stopPropagation(),
  });
  return texto;
}

/** Icon, label with its number, and the title with its formulas drawn. */
export function pintaTitulo(r: TextRegion, { ico, rot, txt }: Partes, numero: number): void {
  const { cuadro } = r;
  if (!cuadro) return;
  const { icono } = Cuadros.tipo(cuadro.tipo);
  ico.className = `torv-cq-ico ${icono || 'is-vacio'}`;
  const rotulo = Cuadros.rotulo(cuadro, numero);
  rot.textContent = rotulo && cuadro.titulo ? `${rotulo}.` : rotulo;
  if (txt !== document.activeElement) {
    txt.replaceChildren(
      ...Cuadros.trozos(cuadro.titulo).map((t) => {
        if ('t' in t) return t.t;
        const formula = el('span', { class: 'torv-cq-tex' });
        tex(formula, t.tex, {});
        return formula;
      }),
    );
  }
  r.el?.classList.toggle('cq-tit-vacio', !rotulo && !cuadro.titulo);
}
