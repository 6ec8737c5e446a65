import { limpiaClases, limpiaEstilo } from './estilo';
import { type OpcionesLimpia, principio, recorta } from './recorta';

/** An address that a link may have. */
export const RE_ENLACE = /^https:\/\/[^\s"'<>]{1,500}$/i;

/** An expression without the pair of angle brackets that may enclose it. */
function sinAngulos(expresion: string): string {
  const texto = expresion.replaceAll('"', '').trim();
  return /^<.*>$/s.test(texto) ? sinAngulos(texto.slice(1, -1)) : texto;
}

type Leidos = Map<string, string>;
/** Writes what an element keeps of its own. False: the element goes and its content stays. */
type Regla = (el: Element, antes: Leidos, opciones: OpcionesLimpia) => boolean;

function entero(el: Element, antes: Leidos, nombre: string, tope: number): number {
  const n = Math.max(1, Math.min(tope, Number.parseInt(antes.get(nombre) ?? '', 10) || 1));
  if (n > 1) el.setAttribute(nombre, String(n));
  return n;
}

/** Places that the merged cells of a table may take together: cells that lie over one another hold the page. */
const MAX_COMBINADAS = 40_000;
const combinadas = new WeakMap<Element, number>();

const celda: Regla = (el, antes, opciones) => {
  const huecos = entero(el, antes, 'colspan', 40) * entero(el, antes, 'rowspan', 200);
  const tabla = huecos > 1 ? el.closest('table') : null;
  if (tabla) {
    const total = (combinadas.get(tabla) ?? 0) + huecos;
    combinadas.set(tabla, total);
    if (total > MAX_COMBINADAS) for (const nombre of ['colspan', 'rowspan']) el.removeAttribute(nombre);
  }
  const formula = antes.get('data-f') ?? '';
  if (formula.startsWith('=')) el.setAttribute('data-f', recorta(formula, 'celda', opciones));
  return true;
};

const lista: Regla = (el, antes) => {
  const vineta = principio(antes.get('data-vin') ?? '', 4);
  if (vineta) el.setAttribute('data-vin', vineta);
  if (el.localName === 'ol') entero(el, antes, 'start', 99_999);
  return true;
};

const POR_TAG: Record<string, Regla> = {
  a(el, antes) {
    const href = antes.get('href')?.trim() ?? '';
    // one link inside another would be torn apart when it is read again
    if (!RE_ENLACE.test(href) || el.querySelector('a')) return false;
    el.setAttribute('href', href);
    el.setAttribute('rel', 'noopener noreferrer');
    el.setAttribute('target', '_blank');
    return true;
  },
  td: celda,
  th: celda,
  ul: lista,
  ol: lista,
  table(el, antes) {
    if (antes.get('data-repite') === '1') el.setAttribute('data-repite', '1');
    return true;
  },
};

/** What stands for more than its own text, by its class. */
const POR_CLASE: [clase: string, regla: Regla][] = [
  [
    'torv-tex',
    (el, antes, opciones) => {
      const latex = recorta(antes.get('data-latex') ?? '', 'tex', opciones);
      if (!latex) return false;
      el.setAttribute('data-latex', latex);
      if (antes.get('data-display') === 'block') el.setAttribute('data-display', 'block');
      el.textContent = latex;
      return true;
    },
  ],
  [
    'torv-vivo',
    (el, antes, opciones) => {
      const expresion = recorta(sinAngulos(antes.get('data-expr') ?? ''), 'vivo', opciones).trim();
      if (!expresion) return false;
      el.setAttribute('data-expr', expresion);
      el.textContent = '';
      return true;
    },
  ],
  [
    'torv-chk',
    (el, antes) => {
      el.setAttribute('data-done', antes.get('data-done') === '1' ? '1' : '0');
      el.textContent = '';
      return true;
    },
  ],
];

/** Leaves an element the attributes that it may keep. False when it means nothing without those it lost. */
export function limpiaAtributos(el: Element, opciones: OpcionesLimpia): boolean {
  const antes: Leidos = new Map(Array.from(el.attributes, (a) => [a.name, a.value]));
  const clases = limpiaClases(el.getAttribute('class'));
  const estilo = limpiaEstilo(el, opciones.externo);
  for (const nombre of antes.keys()) el.removeAttribute(nombre);
  if (clases) el.setAttribute('class', clases);
  if (estilo) el.setAttribute('style', estilo);
  const deTag = POR_TAG[el.localName]?.(el, antes, opciones) ?? true;
  if (el.localName !== 'span' || !clases) return deTag;
  return POR_CLASE.every(([clase, regla]) => !el.classList.contains(clase) || regla(el, antes, opciones));
}
