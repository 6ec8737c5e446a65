import { describe, expect, test } from 'vitest';
import { provoca } from '../../../../tools/fallos';
import { el } from '../../../kits/dom';
import { limpiaCuerpo, sanitizeHTML, TOPES_TEXTO } from '.';

const FORMULA = '<span class="torv-tex" data-latex="x^2">x^2</span>';

/** What goes in, what comes out. */
const CASOS: [caso: string, html: string, limpio: string][] = [
  // what runs, loads or covers
  [
    'programs and what loads',
    '<p onclick="x()" id="a">a<script>x()</script><img src=x onerror=x()><svg><a/></svg></p>',
    '<p>a</p>',
  ],
  [
    'a form that gives its fields for its own children',
    '<form><input name=localName><fieldset name=childNodes></fieldset><fieldset name=childNodes></fieldset><img src=x onerror=x()></form>a',
    'a',
  ],
  ['a form that cannot be asked to go', '<form><input name=remove>b</form>a', 'a'],
  [
    'markup that ends in another place when read again',
    '<svg></p><style><b id="</style><img src=x onerror=x()>">',
    '<p></p>"&gt;',
  ],
  ['raw text stays text', '<xmp><img src=x onerror=alert(1)></xmp>', '&lt;img src=x onerror=alert(1)&gt;'],
  [
    'styles out of the list',
    '<p style="position:fixed;inset:0;text-align:center;float:left">a</p>',
    '<p style="text-align:center;">a</p>',
  ],
  [
    'addresses in styles',
    '<p style="background:url(https://x.es/a);color:#3b6ea5">a</p>',
    '<p style="color:rgb(59, 110, 165);">a</p>',
  ],
  [
    'links that are none',
    '<a href="javascript:x()">a</a><a href="http://x.es">b</a><a href="https://x.es/a\'b">c</a>',
    'abc',
  ],
  [
    'a link',
    '<a href="https://x.es/a" onclick="x()">a</a>',
    '<a href="https://x.es/a" rel="noopener noreferrer" target="_blank">a</a>',
  ],
  ['comments', 'a<!-- b -->c', 'ac'],
  // elements
  [
    'other names',
    '<strong>a</strong><em>b</em><del>c</del><font color="red">d</font>',
    '<b>a</b><i>b</i><s>c</s><span>d</span>',
  ],
  ['unwrapped', '<nav><p>a</p><p>b</p></nav><label>c</label>', '<p>a</p><p>b</p>c'],
  ['words do not run together', '<dl><dt>Masa</dt><dd>5 kg</dd></dl>', '<p>Masa</p><p>5 kg</p>'],
  ['lines of code', '<pre><code>a\n  b</code></pre>', '<p style="white-space:pre-wrap;"><code>a\n  b</code></p>'],
  // blocks where they may stand
  ['paragraphs in paragraphs', '<div><div>a</div>b<div>c</div></div>', '<p>a</p><p>b</p><p>c</p>'],
  [
    'a heading inside a link',
    '<a href="https://x.es"><h3>a</h3></a>',
    '<h3><a href="https://x.es" rel="noopener noreferrer" target="_blank">a</a></h3>',
  ],
  ['lines of a heading', '<h2><div>a</div><div>b</div></h2>', '<h2>a<br>b</h2>'],
  ['a list in a list', '<ul><li>a</li><ul><li>b</li></ul></ul>', '<ul><li>a<ul><li>b</li></ul></li></ul>'],
  ['items without a list', '<li>a</li><li>b</li>', '<ul><li>a</li><li>b</li></ul>'],
  // classes, styles
  [
    'classes',
    `<table class="torv-tt is-fija torv-cell-sel torv-tt-a-b"><tbody><tr><td>a</td></tr></tbody></table>`,
    '<table class="torv-tt"><tbody><tr><td>a</td></tr></tbody></table>',
  ],
  [
    'at most twelve',
    `<p class="${Array.from({ length: 14 }, (_, i) => `torv-st-a${i}`).join(' ')}">a</p>`,
    `<p class="${Array.from({ length: 12 }, (_, i) => `torv-st-a${i}`).join(' ')}">a</p>`,
  ],
  [
    'lengths',
    '<p style="margin-left:-12.5px;line-height:1.5">a</p>',
    '<p style="margin-left:-12.5px;line-height:1.5;">a</p>',
  ],
  [
    'values out of form',
    '<p style="line-height:1.125;border-top:3.5px solid;font-family:Arial;display:flex">a</p>',
    '<p style="border-top-style:solid;">a</p>',
  ],
  [
    'fonts of the list',
    '<span style="font-family:var(--mono)">a</span>',
    '<span style="font-family:var(--mono);">a</span>',
  ],
  [
    'bullets',
    `<ul style='list-style-type:"★ "'><li>a</li></ul><ul style='list-style-type:"abcde"'><li>a</li></ul>`,
    '<ul style="list-style-type:&quot;★ &quot;;"><li>a</li></ul><ul><li>a</li></ul>',
  ],
  // what stands for more than its text
  [
    'a typeset formula',
    '<span class="torv-tex" data-latex="x^2" title="x" contenteditable="false"><i>x</i>2</span>',
    FORMULA,
  ],
  ['a formula without its text', '<span class="torv-tex">x</span>', 'x'],
  [
    'live values keep comparisons',
    '<span class="torv-vivo" data-expr="si(m>=2,1,0)">1</span>',
    '<span class="torv-vivo" data-expr="si(m>=2,1,0)"></span>',
  ],
  [
    'live values in angle brackets',
    '<span class="torv-vivo" data-expr="< m >">1</span>',
    '<span class="torv-vivo" data-expr="m"></span>',
  ],
  ['an empty live value is its text', '<span class="torv-vivo" data-expr="<>">12</span>', '12'],
  [
    'a task',
    '<span class="torv-chk" data-done="si" role="checkbox">x</span>',
    '<span class="torv-chk" data-done="0"></span>',
  ],
  [
    'cells',
    '<table><tbody><tr><td colspan="3" rowspan="1" data-f="=A1" width="9">a</td><td data-f="A1" colspan="99">b</td></tr></tbody></table>',
    '<table><tbody><tr><td colspan="3" data-f="=A1">a</td><td colspan="40">b</td></tr></tbody></table>',
  ],
  ['the start of a list', '<ol start="4" type="a"><li>a</li></ol>', '<ol start="4"><li>a</li></ol>'],
];

/** As this browser writes it: some write «>» in attributes as it is. */
function escrito(html: string): string {
  const raiz = el('div');
  raiz.innerHTML = html;
  return raiz.innerHTML;
}

test.each(CASOS)('%s', (_, html, limpio) => expect(sanitizeHTML(html)).toBe(escrito(limpio)));

const AJENOS: typeof CASOS = [
  ['a bold wrapper that is not bold', '<b style="font-weight:normal"><p>a</p></b>', '<p>a</p>'],
  ['bold in other scripts only', "<b style='mso-bidi-font-weight:normal'>a</b>", '<b>a</b>'],
  [
    'emphasis by style',
    '<span style="font-weight:700;font-style:italic;color:#111">x</span>',
    '<span><i><b>x</b></i></span>',
  ],
  ['a chemical formula', 'H<span style="vertical-align:sub;font-size:0.6em">2</span>O', 'H<span><sub>2</sub></span>O'],
  [
    'the look of the other page',
    '<p style="font-size:11pt;background-color:#fff;margin-top:0px;text-align:center">a</p>',
    '<p style="text-align:center;">a</p>',
  ],
];
test.each(AJENOS)('from elsewhere: %s', (_, html, limpio) =>
  expect(sanitizeHTML(html, { externo: true })).toBe(limpio),
);

test('depth is bounded, and what lies deeper keeps its words and lines', () => {
  const hondo = `${'<span>'.repeat(40)}<div>uno</div><div>dos<script>x</script></div>${'</span>'.repeat(40)}`;
  const raiz = el('div');
  raiz.innerHTML = sanitizeHTML(hondo);
  expect(raiz.innerHTML).toContain('uno<br>dos');
  expect(raiz.querySelectorAll('span')).toHaveLength(31);
});

test('what is too long is cut and told, and no notice stops the cleaning', () => {
  provoca(/aviso de un texto recortado/);
  const notas: string[] = [];
  const largo = TOPES_TEXTO.tex + 1;
  const html = `<span class="torv-tex" data-latex="${'x'.repeat(largo - 1)}😀"></span>`;
  const recorta = (nota: string): void => {
    notas.push(nota);
    throw new Error('x');
  };
  const limpio = sanitizeHTML(html, { recorta });
  expect(notas).toEqual([`una fórmula del texto tenía ${largo + 1} caracteres y se admiten ${largo - 1}`]);
  expect(limpio).toContain(`>${'x'.repeat(largo - 1)}</span>`);
});

test('the body of a text is cleaned as its HTML is, and stays as it was', () => {
  const cuerpo = el('div');
  cuerpo.innerHTML = `<div>a <b>b</b><span class="torv-tex" data-latex="x^2" data-pintado="x"><i>x</i></span></div>`;
  const antes = cuerpo.innerHTML;
  expect(limpiaCuerpo(cuerpo)).toBe(`<p>a <b>b</b>${FORMULA}</p>`);
  expect(cuerpo.innerHTML).toBe(antes);
});

describe('any HTML', () => {
  const TAGS =
    'p div h1 h4 ul ol li b i span a font table tbody tr td th caption blockquote pre code hr br nav dl dt figure section small center xmp marquee button'.split(
      ' ',
    );
  const TEXTOS = ['a', ' ', 'b c', '\n', '&lt;img&gt;', '&nbsp;'];

  function azar(semilla: number): () => number {
    let s = semilla;
    return () => {
      s = (s * 1103515245 + 12345) % 2147483648;
      return s / 2147483648;
    };
  }
  function arbol(r: () => number, hondo: number): string {
    const uno = <T>(lista: T[]): T => lista[Math.floor(r() * lista.length)]!;
    return Array.from({ length: 1 + Math.floor(r() * 3) }, () => {
      if (hondo === 0 || r() < 0.3) return uno(TEXTOS);
      const tag = uno(TAGS);
      const extra = tag === 'a' ? ' href="https://x.es"' : r() < 0.2 ? ' class="torv-st-a" style="color:#111"' : '';
      return `<${tag}${extra}>${arbol(r, hondo - 1)}${r() < 0.9 ? `</${tag}>` : ''}`;
    }).join('');
  }

  test('cleaning twice is cleaning once, and no word is lost', () => {
    const letras = (html: string): string => {
      const raiz = document.implementation.createHTMLDocument('').createElement('div');
      raiz.innerHTML = html;
      for (const sobra of raiz.querySelectorAll('button')) sobra.remove();
      return (raiz.textContent ?? '').replace(/[ \n]/g, '');
    };
    for (let semilla = 1; semilla <= 800; semilla++) {
      const html = arbol(azar(semilla * 7919), 5);
      const una = sanitizeHTML(html);
      // a blank at the end keeps the cleaner from remembering it
      expect(sanitizeHTML(`${una} `), `${semilla}: ${html}`).toBe(`${una} `);
      expect(letras(una), `${semilla}: ${html}`).toBe(letras(html));
    }
  });
});

test('a text with more lines than a call takes nodes is cleaned whole', () => {
  const html = `<section>${'a<br>'.repeat(160_000)}</section>`;
  expect(sanitizeHTML(html)).toBe(`<p>${'a<br>'.repeat(160_000)}</p>`);
});
