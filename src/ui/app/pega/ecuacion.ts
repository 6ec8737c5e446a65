import { TORV } from '../../../torv';

/**
 * What stands behind each beginning and before its end. Cut by the beginnings, a page of any size is read once; a
 * pattern would look for each end through all the rest of it.
 */
const entre = (html: string, abre: string, cierra: string): string[] =>
  html
    .split(abre)
    .slice(1)
    .filter((trozo) => trozo.includes(cierra))
    .map((trozo) => trozo.slice(0, trozo.indexOf(cierra)));

const deWord = (html: string): string[] => entre(html, '<!--[if gte msEquation 12]>', '<![endif]-->');

const anotadas = (html: string): string[] =>
  entre(html, '<annotation', '</annotation>').flatMap((trozo) => {
    const fin = trozo.indexOf('>');
    return trozo.slice(0, fin).includes('encoding="application/x-tex"') ? trozo.slice(fin + 1) : [];
  });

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
  const [word, tex] = [deWord(html), anotadas(html)];
  if (word.length === 1) return TORV.OmmlLatex?.convierte(word[0]!, { decimal: '.' }).latex || null;
  return word.length === 0 && tex.length === 1 ? latexAnotado(tex[0]!) : null;
}

/** As `unaEcuacion`, when there is nothing else to read. */
export function soloEcuacion(html: string): string | null {
  const latex = unaEcuacion(html);
  if (!latex) return null;
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  for (const formula of body.querySelectorAll('math')) formula.remove();
  return body.textContent?.trim() ? null : latex;
}
