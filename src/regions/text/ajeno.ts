import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import { TORV } from '../../torv';
import { rejillaDe } from './kit/rejilla';
import { enInerte } from './limpia';

/** What a clipboard from elsewhere brings, ready to be cleaned, and what the user should know of it. */
export interface Ajeno {
  html: string;
  avisos: string[];
  /** Something could not be read. */
  mal: boolean;
}

const PX: Record<string, number> = { pt: 4 / 3, cm: 96 / 2.54, in: 96, px: 1, '': 1 };

function anchoDe(el: HTMLElement): number {
  const [, n, unidad = ''] = /^([\d.]+)(px|pt|cm|in)?$/.exec(el.style.width || (el.getAttribute('width') ?? '')) ?? [];
  return Number(n ?? 0) * PX[unidad]!;
}

/** Word processors and spreadsheets measure their columns: here they are shares of the table. */
function mideColumnas(tabla: HTMLTableElement): void {
  const cols = Array.from(tabla.querySelectorAll<HTMLTableColElement>(':scope > colgroup > col'));
  let anchos = cols.flatMap((col) => Array<number>(Math.max(1, col.span)).fill(anchoDe(col)));
  const m = rejillaDe(tabla);
  if (anchos.length !== m.cols || anchos.includes(0)) {
    anchos = Array<number>(m.cols).fill(0);
    for (const [k, { c, cs }] of m.celdas.entries()) {
      if (cs === 1) anchos[c] = Math.max(anchos[c]!, anchoDe(m.els[k]!));
    }
  }
  for (const grupo of tabla.querySelectorAll(':scope > colgroup')) grupo.remove();
  if (m.cols === 0 || anchos.includes(0)) return;
  const grupo = tabla.ownerDocument.createElement('colgroup');
  for (const parte of TablaRejilla.porcentajes(anchos)) {
    const col = tabla.ownerDocument.createElement('col');
    col.style.width = `${parte}%`;
    grupo.append(col);
  }
  if (tabla.caption) tabla.caption.after(grupo);
  else tabla.prepend(grupo);
}

/** Tables from elsewhere keep their columns and how their cells are aligned. */
function preparaTablas(html: string): string {
  const raiz = /<table/i.test(html) ? enInerte(html) : null;
  for (const tabla of raiz?.querySelectorAll('table') ?? []) {
    mideColumnas(tabla);
    tabla.style.width = '';
    for (const celda of tabla.querySelectorAll<HTMLElement>('td[align], th[align]')) {
      celda.style.textAlign ||= celda.getAttribute('align')!;
    }
    for (const celda of tabla.querySelectorAll<HTMLElement>('td, th')) celda.style.width = '';
  }
  return raiz?.innerHTML ?? html;
}

const segun = (n: number, una: string, varias: string): string[] => (n === 0 ? [] : [n === 1 ? una : varias]);

/** Prepares HTML of another program or page: its formulas and tables become ours. */
export function preparaAjeno(html: string): Ajeno {
  const leido = TORV.PegadoAjeno?.prepara(html) ?? { html, web: 0, ecuaciones: 0, problemas: [], noLegibles: 0 };
  const { web, ecuaciones, problemas, noLegibles } = leido;
  const dudas = `${problemas.length} ${problemas.length === 1 ? 'parte que no se entendió' : 'partes que no se entendieron'}`;
  const convierte = 'en Word, clic derecho sobre ella → «Convertir» a ecuación de Office, y vuelve a copiar.';
  const avisos = [
    ...segun(
      ecuaciones,
      'La ecuación de Word quedó como fórmula del texto (doble clic para corregirla).',
      `Las ${ecuaciones} ecuaciones de Word quedaron como fórmulas del texto (doble clic en una para corregirla).`,
    ),
    ...segun(
      web,
      'La fórmula de la página quedó como fórmula del texto.',
      `Las ${web} fórmulas de la página quedaron como fórmulas del texto.`,
    ),
    ...(problemas.length > 0 ? [`Revisa las marcadas con «?»: ${dudas} (${problemas.slice(0, 3).join(', ')}).`] : []),
    ...segun(
      noLegibles,
      `Una ecuación es de MathType o del editor antiguo y no se puede leer: ${convierte}`,
      `${noLegibles} ecuaciones son de MathType o del editor antiguo y no se pueden leer: ${convierte}`,
    ),
    ...(/<img\b/i.test(leido.html) ? ['Las imágenes no se admiten aquí.'] : []),
  ];
  return { html: preparaTablas(leido.html), avisos, mal: problemas.length + noLegibles > 0 };
}
