import { TORV } from '../../../torv';

const RE_WORD = /<!--\[if gte msEquation 12\]>([\s\S]*?)<!\[endif\]-->/g;
const RE_ANOTADA = /<annotation[^>]*encoding="application\/x-tex"[^>]*>([\s\S]*?)<\/annotation>/g;

function latexAnotado(crudo: string): string {
  const texto = crudo
    .replace(/<[^>]*>/g, '')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&')
    .trim();
  return /^\{\\displaystyle([\s\S]*)\}$/.exec(texto)?.[1]?.trim() ?? texto;
}

/** The one equation that some HTML holds, or null when it holds none or several. */
export function unaEcuacion(html: string): string | null {
  const [word, anotadas] = [[...html.matchAll(RE_WORD)], [...html.matchAll(RE_ANOTADA)]];
  if (word.length === 1) return TORV.OmmlLatex?.convierte(word[0]![1]!, { decimal: '.' }).latex || null;
  return word.length === 0 && anotadas.length === 1 ? latexAnotado(anotadas[0]![1]!) : null;
}

/** As `unaEcuacion`, when there is nothing else to read. */
export function soloEcuacion(html: string): string | null {
  const latex = unaEcuacion(html);
  if (!latex) return null;
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  for (const formula of body.querySelectorAll('math')) formula.remove();
  return body.textContent?.trim() ? null : latex;
}
