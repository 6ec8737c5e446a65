import type { Hoja, RegionRecord } from '../../core/documento';
import { formulaEscrita } from '../../math/formulas/texto-llano/escrita';

/** Of a long text only so much is looked at: one line is made of it. */
const PRINCIPIO = 20_000;

/** The plain text of a piece of rich text. The parser runs no scripts and loads nothing. */
function textoDeHtml(html: string): string {
  const separado = html.slice(0, PRINCIPIO).replace(/<(br|\/p|\/div|\/li|\/h[1-6]|\/td)\b/gi, ' <$1');
  return (new DOMParser().parseFromString(separado, 'text/html').body.textContent ?? '').replace(/\s+/g, ' ').trim();
}

const texto = (r: RegionRecord): string =>
  r.type === 'text' ? textoDeHtml(String(r.html ?? '')) : formulaEscrita(String(r.latex ?? ''));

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
