/** What would tell an answer to who looks into a handout, or has it read aloud. */
const DELATORES = ['title', 'aria-label', 'aria-description', 'aria-valuenow', 'aria-valuetext'];
const DE_TEXTO = ['data-expr', 'data-exacto', 'data-txt', 'data-f', 'data-valor'];
const DICE = /<(?:title|desc)\b|\b(?:title|aria-\w+)=/;

export function callaTexto(raiz: Element): void {
  for (const nodo of raiz.querySelectorAll('*')) for (const a of [...DELATORES, ...DE_TEXTO]) nodo.removeAttribute(a);
}

/** A picture without its description, which tells what was worked out in it; the screen keeps it. */
export function callaDibujo(html: string): string {
  if (!DICE.test(html)) return html;
  const molde = document.createElement('template');
  molde.innerHTML = html;
  for (const nodo of molde.content.querySelectorAll('title, desc')) nodo.remove();
  for (const nodo of molde.content.querySelectorAll('*')) for (const a of DELATORES) nodo.removeAttribute(a);
  return molde.innerHTML;
}
