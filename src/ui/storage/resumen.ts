import { EN_LINEA } from '../../core/comun/llano';
import type { Hoja, RegionRecord } from '../../core/documento';
import { BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';
import { SIMBOLO_LLANO } from '../../math/formulas/texto-llano/simbolos';

const GRUPO = '\\{([^{}]*)\\}';
const PROPIOS: Record<string, string> = { pi: 'π', degree: '°', infty: '∞', cdot: '·', times: '·', div: '÷' };

const ESTRUCTURA: readonly (readonly [RegExp, string])[] = [
  [/\{,\}/g, ','],
  ...EN_LINEA,
  [/&/g, ' '],
  [/\\lbrack(?![a-zA-Z]) ?/g, '['],
  [/\\rbrack(?![a-zA-Z]) ?/g, ']'],
  [/\\euro(?![a-zA-Z]) ?/g, '€'],
  [/\\([%$])/g, '$1'],
  [/\\(left|right)(?![a-zA-Z])/g, ''],
  [/\\coloneqq?(?![a-zA-Z])/g, ' := '],
  [/\^(\{\\circ ?\}|\\circ(?![a-zA-Z]))/g, '°'],
  [/\^(\{2\}|2)/g, '²'],
  [/\^(\{3\}|3)/g, '³'],
  // their braces would hide a fraction's own
  [new RegExp(`([_^])${GRUPO}`, 'g'), '$1$2'],
  // the command before it, as in \cdot\mathrm{e}, keeps its end
  [new RegExp(`(\\\\[a-zA-Z]+)(?=\\\\(?:operatorname|mathrm|text)${GRUPO})`, 'g'), '$1 '],
  [new RegExp(`\\\\(?:operatorname|mathrm|text)${GRUPO}`, 'g'), '$1'],
  [new RegExp(`\\\\sqrt${GRUPO}`, 'g'), '√$1'],
  // the field writes short fractions without braces
  [/\\frac(\d)(\d)/g, '$1/$2'],
  [new RegExp(`\\\\frac${GRUPO}${GRUPO}`, 'g'), '$1/$2'],
  [/\\frac(\d)\{([^{}]*)\}/g, '$1/$2'],
  [/\\[,;! ]/g, ' '],
];

/** A function keeps its name and a letter its face; a command that only shapes the formula leaves nothing. */
const orden = (_: string, nombre: string): string =>
  PROPIOS[nombre] ?? (BUILTIN_FUNCTIONS.has(nombre) ? nombre : (SIMBOLO_LLANO.get(`\\${nombre}`) ?? ''));

export const textoDeLatex = (tex: string): string =>
  ESTRUCTURA.reduce((t, [re, por]) => t.replace(re, por), tex)
    .replace(/\\([a-zA-Z]+) ?/g, orden)
    .replace(/[{}]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/** Of a long text only so much is looked at: one line is made of it. */
const PRINCIPIO = 20_000;

/** The plain text of a piece of rich text. The parser runs no scripts and loads nothing. */
function textoDeHtml(html: string): string {
  const separado = html.slice(0, PRINCIPIO).replace(/<(br|\/p|\/div|\/li|\/h[1-6]|\/td)\b/gi, ' <$1');
  return (new DOMParser().parseFromString(separado, 'text/html').body.textContent ?? '').replace(/\s+/g, ' ').trim();
}

const texto = (r: RegionRecord): string =>
  r.type === 'text' ? textoDeHtml(String(r.html ?? '')) : textoDeLatex(String(r.latex ?? ''));

/** One line that tells what is written in a sheet. */
export function resumenDeHoja(hoja: Pick<Hoja, 'regions'>, largo = 70): string {
  const escritas = hoja.regions
    .filter((r) => r.type === 'math' || r.type === 'text')
    .toSorted((a, b) => (Number(a.y) || 0) - (Number(b.y) || 0) || (Number(a.x) || 0) - (Number(b.x) || 0));
  const trozos: string[] = [];
  for (let i = 0, total = 0; i < escritas.length && total < largo; i++) {
    const t = texto(escritas[i]!);
    if (!t) continue;
    trozos.push(t);
    total += t.length + 3;
  }
  const todo = trozos.join(' · ');
  if (todo.length <= largo) return todo;
  return `${todo.slice(0, largo - 1).replace(/\s+\S*$/, '')}…`;
}
