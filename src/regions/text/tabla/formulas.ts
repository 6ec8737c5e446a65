/*
 * Computes the formulas in table cells and swaps each between its value and its source as the
 * caret comes and goes. `saleCelda` stores a text that begins with «=» in `data-f`, and
 * `entraCelda` writes it back for editing. `recalculaFormulas` runs one `Pasada` over a text,
 * which follows formulas into the cells that they read, and `muestra` paints the results. Full
 * readings stay in `leidos` after the pass, for `textoDeCelda`. Events of the sheet lead to
 * `alDia` of its texts through `vigilaFormulas`.
 */
import type { MapaDom } from '../../../core/ajenos';
import { nombreSinValor } from '../../../core/comun/errores';
import { mayorDe, menorDe } from '../../../core/comun/mayor';
import { coma as conComa } from '../../../core/comun/texto';
import type { Documento } from '../../../core/documento/tipos';
import { Evaluator } from '../../../core/evaluador';
import { cifras, format } from '../../../core/unidades/formato';
import { Quantity } from '../../../core/unidades/tipos';
import { motivoDe } from '../../../kits/comun';
import { repinta } from '../../../kits/dom';
import { leeMedidas } from '../../../math/formulas/lectura-llana';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { type Direccion, type NumerosDeLinea, TablaRejilla } from '../../../math/textos/tabla-rejilla';
import { SITIO } from '../kit/atomos';
import { textoPlano } from '../kit/plano';
import { rejillaDe } from '../kit/rejilla';
import { TOPES_TEXTO } from '../limpia';
import type { TextRegion } from '../region';
import { di } from './di';
import { exactoDe, sinDuda } from './exacto';
import { type Celda, ponCaretEnCelda, tablaDe } from './lugar';

/** What a cell shows, why it failed, and the value as other cells read it: with all its digits. */
interface Hecho {
  texto: string;
  error?: string;
  nota?: string;
  /**
   * Left out when the value is no `Quantity` or the formula failed; other cells then read `texto`.
   */
  exacto?: string;
}

const SIG = 6;
const CON_FORMULA = 'td[data-f], th[data-f]';

/**
 * These never get an empty list: `total` fails before that, or PROMEDIO would divide 0 by 0. So
 * CONTAR over no numbers is an error too, not 0.
 */
const FUNCIONES: Record<string, (xs: readonly number[]) => number> = {
  SUMA: (xs) => xs.reduce((a, b) => a + b, 0),
  PROMEDIO: (xs) => xs.reduce((a, b) => a + b, 0) / xs.length,
  MIN: (xs) => menorDe(xs),
  MAX: (xs) => mayorDe(xs),
  CONTAR: (xs) => xs.length,
  PRODUCTO: (xs) => xs.reduce((a, b) => a * b, 1),
};

/**
 * MIN and MAX are missing because they are already keys of `FUNCIONES`, and an unknown name passes
 * through unchanged.
 */
const NOMBRES: Record<string, string> = {
  SUM: 'SUMA',
  MEDIA: 'PROMEDIO',
  AVERAGE: 'PROMEDIO',
  COUNT: 'CONTAR',
  PRODUCT: 'PRODUCTO',
};

const DIRECCIONES: Record<string, Direccion> = {
  arriba: 'arriba',
  above: 'arriba',
  abajo: 'abajo',
  below: 'abajo',
  izquierda: 'izquierda',
  left: 'izquierda',
  derecha: 'derecha',
  right: 'derecha',
};

/**
 * Finds B2 or AB12, but not part of a longer word, nor a name with a parenthesis right after it,
 * which is a call.
 */
const RE_CELDA = /(?<![\p{L}\d_])[A-Z]{1,2}[1-9]\d*(?![\p{L}\d_(])/u;

/** Cells have no names here, as they do in a spreadsheet: who writes B2 is told what there is. */
function sinNombres(cuerpo: string, error: unknown): string {
  const [celda] = RE_CELDA.exec(cuerpo) ?? [];
  // The advice is given only when the error is about this very name or a range such as B2:B5 was
  // written. Otherwise the name may be a value of the sheet, and the real reason is told.
  if (!celda || !(nombreSinValor(error) === celda || cuerpo.includes(`${celda}:`))) return motivoDe(error);
  return `en esta tabla las celdas no tienen nombres como ${celda}. Escribe =SUMA(arriba) o =PROMEDIO(izquierda); las fórmulas con ${celda} van en una «Hoja de cálculo».`;
}

/**
 * The whole formula must be one call with one word in it: «SUMA(arriba)*2» does not match and is
 * computed as an expression.
 */
const RE_LINEA = /^(\w+)\s*\(\s*(\w+)\s*\)$/;

/** «SUMA(arriba)» and the like, in any of their spellings. */
export function funcionDeLinea(cuerpo: string): { funcion: string; dir: Direccion } | null {
  const [, nombre = '', hacia = ''] = RE_LINEA.exec(cuerpo) ?? [];
  const mayor = nombre.toUpperCase();
  // Traced: «average(LEFT)» becomes AVERAGE, then PROMEDIO, with the direction izquierda.
  const funcion = NOMBRES[mayor] ?? mayor;
  const dir = DIRECCIONES[hacia.toLowerCase()];
  return dir && Object.hasOwn(FUNCIONES, funcion) ? { funcion, dir } : null;
}

const enPalabras = ({ celdas }: MapaDom, k: number): string =>
  `la fila ${celdas[k]!.f + 1}, columna ${celdas[k]!.c + 1}`;

const leidos = new WeakMap<Element, string>();

/** What a cell holds, for sums and sorting: values of the program with all their digits. */
export function textoDeCelda(celda: Element): string {
  // The attribute is asked first because an entry outlives the formula: once that is gone, the
  // words of the cell count again. While a formula is edited, this gives its value and not its
  // source.
  const suyo = celda.hasAttribute('data-f') ? leidos.get(celda) : undefined;
  if (suyo !== undefined) return suyo;
  const texto = textoPlano(celda).trim();
  const vivo = celda.querySelector<HTMLElement>('span.torv-vivo');
  // A live value is read with all its digits only when it is all that the cell holds; with words
  // beside it, the text counts as shown.
  const solo = vivo?.dataset.exacto && texto === vivo.dataset.txt?.trim();
  return solo ? vivo.dataset.exacto! : texto;
}

/** One pass over the formulas of a text: each is computed once, after those that it reads. */
class Pasada {
  /**
   * Three states: no entry is not yet asked for, null is being computed, and a `Hecho` is done.
   * Null is how a circle is noticed.
   */
  private readonly hechos = new Map<Celda, Hecho | null>();
  private readonly mapas = new Map<HTMLTableElement, MapaDom>();

  constructor(private readonly r: TextRegion) {}

  de(celda: Celda): Hecho {
    // A null passes this test and would be computed again without end, so `numeros` must look for
    // null before it calls this.
    const hecho = this.hechos.get(celda);
    if (hecho) return hecho;
    this.hechos.set(celda, null);
    const nuevo = this.evalua(celda);
    this.hechos.set(celda, nuevo);
    leidos.set(celda, nuevo.exacto ?? nuevo.texto);
    return nuevo;
  }

  private evalua(celda: Celda): Hecho {
    const formula = (celda.dataset.f ?? '').trim();
    // Drops the «=». A lone «=» shows an empty cell and is no error.
    const cuerpo = formula.slice(1).trim();
    if (!cuerpo) return { texto: '' };
    const linea = funcionDeLinea(cuerpo);
    return linea ? this.total(celda, linea.funcion, linea.dir) : this.expresion(formula, cuerpo);
  }

  private expresion(formula: string, cuerpo: string): Hecho {
    try {
      const { graph } = this.r.doc;
      const orden = this.r.order();
      // Names are looked up and the value computed at the place of this text in the order of the
      // sheet.
      const valor = graph.evalAt(orden, leeMedidas(cuerpo, graph.scopeFor(orden), graph));
      if (!(valor instanceof Quantity)) return { texto: comaEnTexto(Evaluator.valueText(valor, { sig: SIG })) };
      return { texto: comaEnTexto(format(valor, { sig: SIG }).texto), exacto: exactoDe(valor) };
    } catch (error) {
      const motivo = sinNombres(cuerpo, error);
      return { texto: '—', error: `No se pudo calcular «${formula}»: ${motivo}` };
    }
  }

  private total(celda: Celda, funcion: string, dir: Direccion): Hecho {
    const linea = this.numeros(celda, dir);
    const falla = (error: string): Hecho => ({ texto: '—', error });
    if ('error' in linea) return falla(linea.error);
    const { xs, unidad, hasta } = linea;
    if (xs.length === 0) {
      const parada = hasta ? ` (se para en ${hasta}, que es texto)` : '';
      return falla(`No hay números hacia «${dir}» de esta celda${parada}.`);
    }
    // The numbers come without their unit: 2 m by 3 m would give 6 with «m» behind it.
    if (funcion === 'PRODUCTO' && unidad) {
      return falla(
        `PRODUCTO con unidades («${unidad}») daría otra unidad: usa una fórmula de la hoja, que sí multiplica unidades.`,
      );
    }
    const n = FUNCIONES[funcion]!(xs);
    const nota = `${xs.length} celda${xs.length === 1 ? '' : 's'}${hasta ? `; se para en ${hasta}` : ''}`;
    if (funcion === 'CONTAR') return { texto: String(n), nota, exacto: String(n) };
    const escrito = cifras(n, SIG);
    // A point is kept only when the line has no comma and some typed cell has digits around a
    // point.
    const texto = linea.coma || !this.conPunto(celda, dir) ? conComa(escrito) : escrito;
    // The cell may show «3,375 m», while others read «3.375e+0 m», or «3,375e+0 m» when the line
    // uses commas.
    return { texto: `${texto} ${unidad}`.trim(), nota, exacto: sinDuda(n, unidad, linea.coma) };
  }

  /** Whoever types 2.5 reads 2.5 in the total too; what the program writes has a comma. */
  private conPunto(celda: Celda, dir: Direccion): boolean {
    const tabla = tablaDe(celda);
    if (!tabla) return false;
    const m = this.mapa(tabla);
    return TablaRejilla.linea(m, m.de(celda), dir).some(({ k }) => {
      const otra = m.els[k]!;
      return otra.dataset.f === undefined && !otra.querySelector('span.torv-vivo') && /\d\.\d/.test(textoPlano(otra));
    });
  }

  private mapa(tabla: HTMLTableElement): MapaDom {
    const m = this.mapas.get(tabla) ?? rejillaDe(tabla);
    this.mapas.set(tabla, m);
    return m;
  }

  private numeros(celda: Celda, dir: Direccion): NumerosDeLinea | { error: string } {
    const tabla = tablaDe(celda);
    if (!tabla) return { error: 'La celda no está en una tabla.' };
    const m = this.mapa(tabla);
    const k = m.de(celda);
    if (k < 0) return { error: 'La celda no está en la tabla.' };
    let circulo = '';
    const items = TablaRejilla.linea(m, k, dir).map(({ k: otra, corta }) => {
      const el = m.els[otra]!;
      const donde = enPalabras(m, otra);
      // a cell that waits for this one
      if (this.hechos.get(el) === null) circulo ||= donde;
      // The order matters: a waiting cell must not be asked again. For the others, `de` also fills
      // `leidos`, so the text read below is of this pass.
      const mal = el.dataset.f !== undefined && (this.hechos.get(el) === null || !!this.de(el).error);
      return { texto: textoDeCelda(el), mal, corta, donde };
    });
    const linea = TablaRejilla.numerosDeLinea(items);
    // The circle is blamed only when the line failed at that very cell; one that lies beyond the
    // end of the line does no harm.
    if (circulo && 'error' in linea && linea.donde === circulo) {
      return { error: `Esta celda y la de ${circulo} se calculan una con otra: cambia una de las dos.` };
    }
    return linea;
  }
}

/** Writes a value where the cell's words stand: bold totals stay bold. */
function escribeTexto(celda: Element, texto: string): void {
  let donde = celda;
  // In `<b>12</b>` the text goes into the `b`. With two or more child nodes the descent stops, and
  // all of them are replaced.
  while (donde.childNodes.length === 1 && donde.firstElementChild && donde.firstElementChild.localName !== 'br') {
    donde = donde.firstElementChild;
  }
  donde.textContent = texto;
  if (!texto) donde.append(document.createElement('br'));
}

/** Shows a result; whether anything changed for the eye. */
function muestra(celda: Celda, { texto, error, nota }: Hecho): boolean {
  celda.title = error ?? `Fórmula: ${celda.dataset.f}${nota ? ` · ${nota}` : ''}`;
  // The cell now shows its source, and writing would wipe what is being typed; the result waits in
  // `data-valor`.
  if (celda.classList.contains('is-f-edit')) {
    const cambia = celda.dataset.valor !== texto;
    celda.dataset.valor = texto;
    return cambia;
  }
  // Compared before the class and the text are touched, or nothing would ever seem to change.
  const cambia = celda.textContent !== texto || celda.classList.contains('is-f-bad') !== !!error;
  celda.classList.toggle('is-f-bad', !!error);
  if (celda.textContent !== texto) escribeTexto(celda, texto);
  return cambia;
}

/** Computes the formulas in the cells of a text anew; true when one shows something else. */
export function recalculaFormulas(r: TextRegion): boolean {
  const celdas = Array.from(r.cuerpo.querySelectorAll<Celda>(CON_FORMULA));
  if (celdas.length === 0) return false;
  const pasada = new Pasada(r);
  // `map` and not `some`, which would stop at the first change and leave the cells after it
  // unpainted.
  return celdas.map((celda) => muestra(celda, pasada.de(celda))).includes(true);
}

/** The caret comes into a cell: its formula can be edited. */
export function entraCelda(celda: Celda | null): void {
  // A second entry would save the formula itself as the value, so a cell already in editing is
  // left alone.
  if (celda?.dataset.f === undefined || celda.classList.contains('is-f-edit')) return;
  celda.dataset.valor = celda.textContent ?? '';
  escribeTexto(celda, celda.dataset.f);
  celda.classList.add('is-f-edit');
  ponCaretEnCelda(celda);
}

const SOLO_TEXTO = 'span.torv-tex, span.torv-vivo, span.torv-chk, table, ul, ol';

/** Takes the formula of a cell away; what it shows stays as words. */
export function sueltaFormula(celda: Celda): void {
  for (const atributo of ['data-f', 'data-valor', 'title']) celda.removeAttribute(atributo);
  celda.classList.remove('is-f-bad', 'is-f-edit');
  if (!celda.className) celda.removeAttribute('class');
}

/** The caret leaves a cell: a text that begins with «=» is its formula. True when the cell changed by it. */
export function saleCelda(celda: Celda | null): boolean {
  if (!celda) return false;
  const antes = celda.dataset.f;
  const texto = (celda.textContent ?? '').replaceAll(SITIO, '').replaceAll('\u00A0', ' ').trim();
  celda.classList.remove('is-f-edit');
  celda.removeAttribute('data-valor');
  const formula = texto.startsWith('=') && !celda.querySelector(SOLO_TEXTO);
  // The cell still shows its source here, even when false is answered for an unchanged formula;
  // the next recalculation puts the value back.
  if (formula && texto.length <= TOPES_TEXTO.celda) {
    celda.dataset.f = texto;
    return antes !== texto;
  }
  if (formula) {
    di(`Una fórmula de celda tiene como mucho ${TOPES_TEXTO.celda} letras: esta se queda como texto.`, 'warn');
  }
  // Reached when the text is no formula or is too long for one: an earlier formula is dropped, and
  // only then has the cell changed.
  if (antes !== undefined) sueltaFormula(celda);
  return antes !== undefined;
}

const vigilados = new WeakSet<Documento>();

/** Keeps the cells of all texts up to date with the sheet. */
export function vigilaFormulas(doc: Documento): void {
  // One pair of listeners per document, however often this is called.
  if (vigilados.has(doc)) return;
  vigilados.add(doc);
  const pide = repinta(() => {
    for (const r of doc.regions.values()) if (r.type === 'text' && 'alDia' in r) (r as TextRegion).alDia();
  });
  doc.on('result', pide);
  doc.on('change', pide);
}
