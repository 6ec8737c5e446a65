import { enInerte } from './inerte';

/** Of this length, in characters of HTML, a text is still pleasant to type in. */
const LARGO = 30_000;
/** A list or a table stays whole until it is so long. */
const LARGO_SEGUIDO = 60_000;
/** The letters of a cell that count for the width of its column. */
const [ESTRECHA, ANCHA] = [4, 40];

/** Pieces in groups of about the length of a text. `vale`: whether one may end after a piece. */
function* grupos(piezas: Iterable<string>, vale: (n: number) => boolean = () => true): Generator<string> {
  let [partes, largo, n]: [string[], number, number] = [[], 0, 0];
  for (const pieza of piezas) {
    partes.push(pieza);
    largo += pieza.length;
    if (largo >= LARGO && vale(n)) {
      yield partes.join('');
      [partes, largo] = [[], 0];
    }
    n++;
  }
  if (partes.length > 0) yield partes.join('');
}

/** An element with something else inside it. */
function con(el: Element, dentro: string, atributos: Readonly<Record<string, string>> = {}): string {
  const marco = el.cloneNode(false) as Element;
  for (const [nombre, valor] of Object.entries(atributos)) marco.setAttribute(nombre, valor);
  const cierre = `</${el.localName}>`;
  return marco.outerHTML.slice(0, -cierre.length) + dentro + cierre;
}

/** Each piece of a numbered list goes on counting. */
function* deLista(lista: Element): Generator<string> {
  let numero = Number(lista.getAttribute('start') ?? 1);
  const items = Array.from(lista.children);
  let hasta = 0;
  const piezas = (function* () {
    for (const item of items) {
      hasta++;
      yield item.outerHTML;
    }
  })();
  let antes = 0;
  for (const dentro of grupos(piezas)) {
    yield con(lista, dentro, lista.localName === 'ol' && numero > 1 ? { start: String(numero) } : {});
    numero += hasta - antes;
    antes = hasta;
  }
}

/** The widths that the columns take by what stands in them: the pieces of a table stand below each other like one. */
function columnas(tabla: HTMLTableElement): string {
  const anchos: number[] = [];
  for (const { cells } of tabla.rows) {
    let c = 0;
    for (const celda of cells) {
      const largo = celda.colSpan > 1 ? 0 : (celda.textContent?.length ?? 0);
      anchos[c] = Math.min(ANCHA, Math.max(ESTRECHA, largo, anchos[c] ?? 0));
      for (let k = 1; k < celda.colSpan; k++) anchos[c + k] ??= ESTRECHA;
      c += celda.colSpan;
    }
  }
  const total = anchos.reduce((a, b) => a + b, 0);
  return `<colgroup>${anchos.map((w) => `<col style="width:${((100 * w) / total).toFixed(2)}%;">`).join('')}</colgroup>`;
}

/** Each piece of a table has its heading. No merged cell is cut, and no table whose cells calculate with others. */
function* deTabla(tabla: HTMLTableElement): Generator<string> {
  if (tabla.querySelector('[data-f], table')) {
    yield tabla.outerHTML;
    return;
  }
  const filas = Array.from(tabla.tBodies).flatMap((t) => Array.from(t.rows));
  let hasta = 0;
  const alcanza = filas.map((fila, f) => {
    hasta = Math.max(hasta, ...Array.from(fila.cells, (celda) => f + celda.rowSpan));
    return hasta;
  });
  const html = (el: Element | null | undefined): string => el?.outerHTML ?? '';
  const cols = html(tabla.querySelector(':scope > colgroup')) || columnas(tabla);
  let titulo = html(tabla.caption);
  for (const dentro of grupos(
    filas.map((fila) => fila.outerHTML),
    (f) => alcanza[f]! <= f + 1,
  )) {
    yield con(tabla, `${titulo}${cols}${html(tabla.tHead)}<tbody>${dentro}</tbody>`);
    titulo = '';
  }
}

/**
 * A text in pieces in which one can type: the whole of a book, or of a table of thousands of rows, would hold the page
 * with each key. Whoever shows them cleans them.
 */
export function enPartes(html: string): string[] {
  const raiz = html.length > LARGO_SEGUIDO ? enInerte(html) : null;
  if (!raiz) return [html];
  const partes: string[] = [];
  let sueltos: string[] = [];
  const cierra = (): void => {
    partes.push(...grupos(sueltos));
    sueltos = [];
  };
  for (const hijo of Array.from(raiz.childNodes)) {
    const marco = raiz.ownerDocument.createElement('div');
    marco.append(hijo);
    const texto = marco.innerHTML;
    const el = hijo instanceof Element && texto.length > LARGO_SEGUIDO ? hijo : null;
    if (el && /^(?:[uo]l|table)$/.test(el.localName)) {
      cierra();
      partes.push(...(el.localName === 'table' ? deTabla(el as HTMLTableElement) : deLista(el)));
    } else sueltos.push(texto);
  }
  cierra();
  return partes;
}
