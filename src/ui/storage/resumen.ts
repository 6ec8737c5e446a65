import type { Hoja, RegionRecord } from '../../core/documento';

const GRUPO = '\\{([^{}]*)\\}';
const PASOS: [RegExp, string][] = [
  [/\\coloneqq?(?![a-zA-Z])/g, ' := '],
  [/\\(cdot|times)(?![a-zA-Z]) ?/g, '·'],
  [/\\div(?![a-zA-Z])/g, '÷'],
  // the field writes short fractions without braces
  [/\\frac(\d)(\d)/g, '$1/$2'],
  [new RegExp(`\\\\frac${GRUPO}${GRUPO}`, 'g'), '$1/$2'],
  [/\\frac(\d)\{([^{}]*)\}/g, '$1/$2'],
  [new RegExp(`\\\\sqrt${GRUPO}`, 'g'), '√$1'],
  [new RegExp(`\\\\(?:operatorname|mathrm|text)${GRUPO}`, 'g'), '$1'],
  [/\\pi(?![a-zA-Z])/g, 'π'],
  [/\\theta(?![a-zA-Z])/g, 'θ'],
  [/\\alpha(?![a-zA-Z])/g, 'α'],
  [/\\Delta(?![a-zA-Z])/g, 'Δ'],
  [/\\[,;! ]/g, ' '],
  [/\\(left|right)(?![a-zA-Z])/g, ''],
  [/\\[a-zA-Z]+/g, ''],
  [/\^(\{2\}|2)/g, '²'],
  [/\^(\{3\}|3)/g, '³'],
  [/[{}]/g, ''],
  [/\s+/g, ' '],
];

export const textoDeLatex = (tex: string): string => PASOS.reduce((t, [re, por]) => t.replace(re, por), tex).trim();

/** The plain text of a piece of rich text. The parser runs no scripts and loads nothing. */
export function textoDeHtml(html: string): string {
  const separado = html.replace(/<(br|\/p|\/div|\/li|\/h[1-6]|\/td)\b/gi, ' <$1');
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
