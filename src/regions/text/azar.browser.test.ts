import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { TextRegion } from '.';
import '.';
import { VINETAS } from './catalogo';
import { limpiaCuerpo, sanitizeHTML } from './limpia';

const INICIO =
  '<h2>Uno <span class="torv-tex" data-latex="a+b">a+b</span> dos</h2><p>tres <b>cuatro</b> cinco</p>' +
  '<ul><li>seis</li><li>siete<ul><li>ocho</li></ul></li></ul><p>nueve <span class="torv-tex" data-latex="x">x</span></p>';

function azar(semilla: number): (n: number) => number {
  let s = semilla;
  return (n) => {
    s = (s * 1103515245 + 12345) % 2147483648;
    return Math.floor((s / 2147483648) * n);
  };
}

type Accion = (r: TextRegion, hasta: (n: number) => number) => void;
const teclea =
  (orden: string, valor?: string): Accion =>
  () =>
    document.execCommand(orden, false, valor);

const ACCIONES: Record<string, Accion> = {
  escribe: teclea('insertText', 'ñu '),
  intro: teclea('insertParagraph'),
  borra: teclea('delete'),
  suprime: teclea('forwardDelete'),
  negrita: (r) => r.cmd('bold'),
  color: (r) => r.aplicaInline('color', 'var(--bad)'),
  sinColor: (r) => r.aplicaInline('color', ''),
  tamano: (r) => r.aplicaInline('font-size', '24px'),
  centra: (r) => r.aplicaBloque('text-align', 'center'),
  titulo: (r) => r.aplicaEstiloNombre('torv-st-titulo'),
  parrafo: (r) => r.aplicaEstiloNombre('torv-st-cuerpo'),
  lista: (r, hasta) => r.aplicaLista(VINETAS.filter((v) => !v.personal)[hasta(14)]!),
  sinLista: (r) => r.quitaLista(),
  entra: (r) => r.cmd('indent'),
  sale: (r) => r.cmd('outdent'),
  limpia: (r) => r.limpiaFormato(),
  pega: (r) => r.pegaDatos('<p>pe</p><ul><li>ga</li></ul><p>do</p>', ''),
  formula: (r) => r.insertaHTML('<span class="torv-tex" data-latex="x">x</span>'),
};

/** Chooses something, or only puts the caret somewhere, outside formulas. */
function elige(r: TextRegion, hasta: (n: number) => number): void {
  const largo = r.cuerpo.textContent!.length;
  r.ponCaretEn(hasta(largo));
  const { anchorNode, anchorOffset } = getSelection()!;
  if (hasta(2)) return;
  r.ponCaretEn(hasta(largo));
  getSelection()!.extend(anchorNode!, anchorOffset);
}

test('any edits: what is saved is what is seen, and every step goes back and comes again', () => {
  const layer = el('div', { style: { position: 'relative', width: '600px', height: '400px' } });
  document.body.replaceChildren(layer);
  for (let semilla = 1; semilla <= 60; semilla++) {
    const hasta = azar(semilla * 7919);
    const doc = new Document({ layer });
    const r = doc.add({ type: 'text', x: 0, y: 0, w: 400, html: INICIO }) as unknown as TextRegion;
    r.focus();
    const hecho: string[] = [];
    const textos = [r.data.html];
    for (let i = 0; i < 14; i++) {
      const nombre = Object.keys(ACCIONES)[hasta(Object.keys(ACCIONES).length)]!;
      hecho.push(nombre);
      elige(r, hasta);
      ACCIONES[nombre]!(r, hasta);
      r.commitNow();
      const donde = `${semilla}: ${hecho.join(' ')}`;
      if (r.data.html !== textos.at(-1)) textos.push(r.data.html);
      expect(r.htmlLimpio(), donde).toBe(r.data.html);
      expect(sanitizeHTML(`${r.data.html} `), donde).toBe(`${r.data.html} `);
      expect(r.cuerpo.querySelector(':scope > :not(p, h1, h2, h3, ul, ol, blockquote, hr, table)'), donde).toBeNull();
    }
    const donde = `${semilla}: ${hecho.join(' ')}`;
    const pasa = (texto: string): void => {
      expect(r.data.html, donde).toBe(texto);
      if (texto) expect(limpiaCuerpo(r.cuerpo), donde).toBe(texto);
    };
    for (const texto of textos.toReversed().slice(1)) {
      doc.history.undo();
      pasa(texto);
    }
    for (const texto of textos.slice(1)) {
      doc.history.redo();
      pasa(texto);
    }
    doc.load(null);
  }
});
